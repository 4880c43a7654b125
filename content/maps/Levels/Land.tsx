<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" name="Land" tilewidth="64" tileheight="64" tilecount="16" columns="8">
 <image source="Land.svg" width="512" height="128"/>
 <tile id="0">
  <properties>
   <property name="prefab" value="Cell_Meadow"/>
  </properties>
 </tile>
 <tile id="1">
  <properties>
   <property name="prefab" value="Cell_Clover"/>
  </properties>
 </tile>
 <tile id="2">
  <properties>
   <property name="prefab" value="Cell_Path"/>
  </properties>
 </tile>
 <tile id="3">
  <properties>
   <property name="prefab" value="Cell_Sand"/>
  </properties>
 </tile>
 <tile id="4">
  <properties>
   <property name="prefab" value="Cell_Dock"/>
  </properties>
 </tile>
 <tile id="5">
  <properties>
   <property name="prefab" value="Cell_Sticky"/>
  </properties>
 </tile>
 <tile id="15">
  <properties>
   <property name="cameraStart" value="x"/>
  </properties>
 </tile>
</tileset>
