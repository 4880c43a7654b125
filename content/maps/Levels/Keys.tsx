<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" name="Keys" tilewidth="64" tileheight="64" tilecount="16" columns="8">
 <image source="../pictures/Keys.svg" width="512" height="128"/>
 <tile id="0">
  <properties>
   <property name="KeyObject" value="Key_A"/>
  </properties>
 </tile>
 <tile id="1">
  <properties>
   <property name="KeyObject" value="Key_B"/>
  </properties>
 </tile>
 <tile id="2">
  <properties>
   <property name="KeyObject" value="Key_C"/>
  </properties>
 </tile>
 <tile id="3">
  <properties>
   <property name="KeyObject" value="Key_D"/>
  </properties>
 </tile>
 <tile id="4">
  <properties>
   <property name="KeyObject" value="Key_E"/>
  </properties>
 </tile>
 <tile id="5">
  <properties>
   <property name="KeyObject" value="Key_F"/>
  </properties>
 </tile>
 <tile id="6">
  <properties>
   <property name="KeyObject" value="Key_G"/>
  </properties>
 </tile>
 <tile id="7">
  <properties>
   <property name="KeyObject" value="Key_H"/>
  </properties>
 </tile>
 <tile id="8">
  <properties>
   <property name="KeyObject" value="Key_I"/>
  </properties>
 </tile>
 <tile id="9">
  <properties>
   <property name="KeyObject" value="Key_J"/>
  </properties>
 </tile>
 <tile id="10">
  <properties>
   <property name="KeyObject" value="Key_K"/>
  </properties>
 </tile>
 <tile id="11">
  <properties>
   <property name="KeyObject" value="Key_L"/>
  </properties>
 </tile>
 <tile id="12">
  <properties>
   <property name="KeyObject" value="Key_M"/>
  </properties>
 </tile>
 <tile id="13">
  <properties>
   <property name="KeyObject" value="Key_N"/>
  </properties>
 </tile>
</tileset>
