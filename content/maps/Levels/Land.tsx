<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" name="Land" tilewidth="64" tileheight="64" tilecount="24" columns="8">
 <image source="../pictures/Land.svg" width="512" height="192"/>
 <tile id="0">
  <properties>
   <property name="prefab" value="Cell_Meadow_1"/>
  </properties>
 </tile>
 <tile id="1">
  <properties>
   <property name="prefab" value="Cell_Meadow_2"/>
  </properties>
 </tile>
 <tile id="2">
  <properties>
   <property name="prefab" value="Cell_Grass_1"/>
  </properties>
 </tile>
 <tile id="3">
  <properties>
   <property name="prefab" value="Cell_Grass_2"/>
  </properties>
 </tile>
 <tile id="4">
  <properties>
   <property name="prefab" value="Cell_Grass_3"/>
  </properties>
 </tile>
 <tile id="5">
  <properties>
   <property name="prefab" value="Cell_Grass_4"/>
  </properties>
 </tile>
 <tile id="6">
  <properties>
   <property name="prefab" value="Cell_Grove_1"/>
  </properties>
 </tile>
 <tile id="7">
  <properties>
   <property name="prefab" value="Cell_Grove_2"/>
  </properties>
 </tile>
 <tile id="8">
  <properties>
   <property name="prefab" value="Cell_Marble"/>
  </properties>
 </tile>
 <tile id="9">
  <properties>
   <property name="prefab" value="Cell_Marble_Sticky"/>
  </properties>
 </tile>
 <tile id="10">
  <properties>
   <property name="prefab" value="Cell_Steppe_1"/>
  </properties>
 </tile>
 <tile id="11">
  <properties>
   <property name="prefab" value="Cell_Steppe_2"/>
  </properties>
 </tile>
 <tile id="12">
  <properties>
   <property name="prefab" value="Cell_Heath_1"/>
  </properties>
 </tile>
 <tile id="13">
  <properties>
   <property name="prefab" value="Cell_Heath_2"/>
  </properties>
 </tile>
 <tile id="14">
  <properties>
   <property name="prefab" value="Cell_Shore_1"/>
  </properties>
 </tile>
 <tile id="15">
  <properties>
   <property name="prefab" value="Cell_Shore_2"/>
  </properties>
 </tile>
 <tile id="23">
  <properties>
   <property name="cameraStart" value="x"/>
  </properties>
 </tile>
</tileset>
