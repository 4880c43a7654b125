<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" name="Things" tilewidth="64" tileheight="64" tilecount="64" columns="8">
 <image source="../pictures/Things.svg" width="512" height="512"/>
 <tile id="0">
  <properties>
   <property name="IsFiller" value="x"/>
  </properties>
 </tile>
 <tile id="1">
  <properties>
   <property name="prefab" value="Berry_Basket_1"/>
  </properties>
 </tile>
 <tile id="2">
  <properties>
   <property name="prefab" value="Bones 1"/>
  </properties>
 </tile>
 <tile id="3">
  <properties>
   <property name="prefab" value="Boulder_1"/>
  </properties>
 </tile>
 <tile id="4">
  <properties>
   <property name="prefab" value="Boulder_2"/>
  </properties>
 </tile>
 <tile id="5">
  <properties>
   <property name="prefab" value="Bush_1"/>
  </properties>
 </tile>
 <tile id="6">
  <properties>
   <property name="prefab" value="Cracked_Stone_1"/>
  </properties>
 </tile>
 <tile id="7">
  <properties>
   <property name="prefab" value="DailyChestPlinth_Root"/>
  </properties>
 </tile>
 <tile id="8">
  <properties>
   <property name="prefab" value="Dazurev_Cave_1"/>
  </properties>
 </tile>
 <tile id="9">
  <properties>
   <property name="prefab" value="Dragon_Crimson_0"/>
  </properties>
 </tile>
 <tile id="10">
  <properties>
   <property name="prefab" value="Dragon_Crimson_1_Root"/>
  </properties>
 </tile>
 <tile id="11">
  <properties>
   <property name="prefab" value="Dragon_Grass_0"/>
  </properties>
 </tile>
 <tile id="12">
  <properties>
   <property name="prefab" value="Dragon_Portal_Shard"/>
  </properties>
 </tile>
 <tile id="13">
  <properties>
   <property name="prefab" value="Dragon_Rock_0"/>
  </properties>
 </tile>
 <tile id="14">
  <properties>
   <property name="prefab" value="Dreamflower_1"/>
  </properties>
 </tile>
 <tile id="15">
  <properties>
   <property name="prefab" value="Dreamflower_2"/>
  </properties>
 </tile>
 <tile id="16">
  <properties>
   <property name="prefab" value="Dreamflower_3"/>
  </properties>
 </tile>
 <tile id="17">
  <properties>
   <property name="prefab" value="Dreamflower_4"/>
  </properties>
 </tile>
 <tile id="18">
  <properties>
   <property name="prefab" value="Dreamflower_5"/>
  </properties>
 </tile>
 <tile id="19">
  <properties>
   <property name="prefab" value="Dreamflower_6"/>
  </properties>
 </tile>
 <tile id="20">
  <properties>
   <property name="prefab" value="Fallen_Star_0"/>
  </properties>
 </tile>
 <tile id="21">
  <properties>
   <property name="prefab" value="Fallen_Star_1"/>
  </properties>
 </tile>
 <tile id="22">
  <properties>
   <property name="prefab" value="Fruit_Raspberry"/>
  </properties>
 </tile>
 <tile id="23">
  <properties>
   <property name="prefab" value="Fruit_Tree_1"/>
  </properties>
 </tile>
 <tile id="24">
  <properties>
   <property name="prefab" value="Fruit_Tree_2"/>
  </properties>
 </tile>
 <tile id="25">
  <properties>
   <property name="prefab" value="Fruit_Tree_3"/>
  </properties>
 </tile>
 <tile id="26">
  <properties>
   <property name="prefab" value="Fruit_Tree_4"/>
  </properties>
 </tile>
 <tile id="27">
  <properties>
   <property name="prefab" value="Fruit_Tree_5"/>
  </properties>
 </tile>
 <tile id="28">
  <properties>
   <property name="prefab" value="Fruit_Tree_6"/>
  </properties>
 </tile>
 <tile id="29">
  <properties>
   <property name="prefab" value="GoldStorage_1"/>
  </properties>
 </tile>
 <tile id="30">
  <properties>
   <property name="prefab" value="Healing_Statue_1"/>
  </properties>
 </tile>
 <tile id="31">
  <properties>
   <property name="prefab" value="Key_Shard_1"/>
  </properties>
 </tile>
 <tile id="32">
  <properties>
   <property name="prefab" value="LEVEL_EGG"/>
  </properties>
 </tile>
 <tile id="33">
  <properties>
   <property name="prefab" value="Life_Orb_1_Root"/>
  </properties>
 </tile>
 <tile id="34">
  <properties>
   <property name="prefab" value="Life_Orb_2_Root"/>
  </properties>
 </tile>
 <tile id="35">
  <properties>
   <property name="prefab" value="Magic_Coin_1_Root"/>
  </properties>
 </tile>
 <tile id="36">
  <properties>
   <property name="prefab" value="Magic_Coin_2_Root"/>
  </properties>
 </tile>
 <tile id="37">
  <properties>
   <property name="prefab" value="Magic_Coin_3_Root"/>
  </properties>
 </tile>
 <tile id="38">
  <properties>
   <property name="prefab" value="MonsterHouse_1"/>
  </properties>
 </tile>
 <tile id="39">
  <properties>
   <property name="prefab" value="Monument_1"/>
  </properties>
 </tile>
 <tile id="40">
  <properties>
   <property name="prefab" value="Mushroom_1"/>
  </properties>
 </tile>
 <tile id="41">
  <properties>
   <property name="prefab" value="Mushroom_2"/>
  </properties>
 </tile>
 <tile id="42">
  <properties>
   <property name="prefab" value="Mushroom_3"/>
  </properties>
 </tile>
 <tile id="43">
  <properties>
   <property name="prefab" value="Mushroom_4"/>
  </properties>
 </tile>
 <tile id="44">
  <properties>
   <property name="prefab" value="Mushroom_5"/>
  </properties>
 </tile>
 <tile id="45">
  <properties>
   <property name="prefab" value="Mushroom_Cap"/>
  </properties>
 </tile>
 <tile id="46">
  <properties>
   <property name="prefab" value="ScorePuzzle_Generator"/>
  </properties>
 </tile>
 <tile id="47">
  <properties>
   <property name="prefab" value="Seed_Pod_1"/>
  </properties>
 </tile>
 <tile id="48">
  <properties>
   <property name="prefab" value="StoneStorage_1"/>
  </properties>
 </tile>
 <tile id="49">
  <properties>
   <property name="prefab" value="Stone_1_Root"/>
  </properties>
 </tile>
 <tile id="50">
  <properties>
   <property name="prefab" value="Stone_Brick_1"/>
  </properties>
 </tile>
 <tile id="51">
  <properties>
   <property name="prefab" value="Stone_Brick_2"/>
  </properties>
 </tile>
 <tile id="52">
  <properties>
   <property name="prefab" value="Stone_Brick_3"/>
  </properties>
 </tile>
 <tile id="53">
  <properties>
   <property name="prefab" value="Stone_Brick_4"/>
  </properties>
 </tile>
 <tile id="54">
  <properties>
   <property name="prefab" value="Stone_Brick_5"/>
  </properties>
 </tile>
 <tile id="55">
  <properties>
   <property name="prefab" value="Sun_Key_1"/>
  </properties>
 </tile>
 <tile id="56">
  <properties>
   <property name="prefab" value="TomeTip_Root"/>
  </properties>
 </tile>
 <tile id="57">
  <properties>
   <property name="prefab" value="Treasure_Chest"/>
  </properties>
 </tile>
 <tile id="58">
  <properties>
   <property name="prefab" value="Treasure_Chest_2"/>
  </properties>
 </tile>
 <tile id="59">
  <properties>
   <property name="prefab" value="Withered_Flower_1"/>
  </properties>
 </tile>
 <tile id="60">
  <properties>
   <property name="prefab" value="Withered_Tree_1"/>
  </properties>
 </tile>
 <tile id="61">
  <properties>
   <property name="prefab" value="Gold_Chest_1"/>
  </properties>
 </tile>
 <tile id="62">
  <properties>
   <property name="prefab" value="Lantern_1"/>
  </properties>
 </tile>
 <tile id="63">
  <properties>
   <property name="prefab" value="Lantern_Stall_1"/>
  </properties>
 </tile>
</tileset>
