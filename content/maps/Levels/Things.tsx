<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" name="Things" tilewidth="64" tileheight="64" tilecount="160" columns="8">
 <image source="../pictures/Things.svg" width="512" height="1280"/>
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
 <tile id="64">
  <properties>
   <property name="prefab" value="Bush_2"/>
  </properties>
 </tile>
 <tile id="65">
  <properties>
   <property name="prefab" value="Bush_3"/>
  </properties>
 </tile>
 <tile id="66">
  <properties>
   <property name="prefab" value="Ember_1"/>
  </properties>
 </tile>
 <tile id="67">
  <properties>
   <property name="prefab" value="Ember_2"/>
  </properties>
 </tile>
 <tile id="68">
  <properties>
   <property name="prefab" value="Ember_3"/>
  </properties>
 </tile>
 <tile id="69">
  <properties>
   <property name="prefab" value="Ember_4"/>
  </properties>
 </tile>
 <tile id="70">
  <properties>
   <property name="prefab" value="Green_Tree_1"/>
  </properties>
 </tile>
 <tile id="71">
  <properties>
   <property name="prefab" value="Green_Tree_2"/>
  </properties>
 </tile>
 <tile id="72">
  <properties>
   <property name="prefab" value="Green_Tree_3"/>
  </properties>
 </tile>
 <tile id="73">
  <properties>
   <property name="prefab" value="Green_Tree_4"/>
  </properties>
 </tile>
 <tile id="74">
  <properties>
   <property name="prefab" value="Withered_Oak_1"/>
  </properties>
 </tile>
 <tile id="75">
  <properties>
   <property name="prefab" value="Lighthouse_1"/>
  </properties>
 </tile>
 <tile id="76">
  <properties>
   <property name="prefab" value="Lighthouse_2"/>
  </properties>
 </tile>
 <tile id="77">
  <properties>
   <property name="prefab" value="Lighthouse_3"/>
  </properties>
 </tile>
 <tile id="78">
  <properties>
   <property name="prefab" value="Lighthouse_4"/>
  </properties>
 </tile>
 <tile id="79">
  <properties>
   <property name="prefab" value="Dragon_Portal_Shard_Harvester"/>
  </properties>
 </tile>
 <tile id="80">
  <properties>
   <property name="prefab" value="Dragon_Portal_Shard_Defender"/>
  </properties>
 </tile>
 <tile id="81">
  <properties>
   <property name="prefab" value="Dragon_Portal_Shard_Zoomer"/>
  </properties>
 </tile>
 <tile id="82">
  <properties>
   <property name="prefab" value="Dragon_Portal_Random"/>
  </properties>
 </tile>
 <tile id="83">
  <properties>
   <property name="prefab" value="Dragon_Portal_Harvester"/>
  </properties>
 </tile>
 <tile id="84">
  <properties>
   <property name="prefab" value="Dragon_Portal_Builder"/>
  </properties>
 </tile>
 <tile id="85">
  <properties>
   <property name="prefab" value="Dragon_Portal_Defender"/>
  </properties>
 </tile>
 <tile id="86">
  <properties>
   <property name="prefab" value="Dragon_Portal_Zoomer"/>
  </properties>
 </tile>
 <tile id="87">
  <properties>
   <property name="prefab" value="RainbowFlower_Seeds"/>
  </properties>
 </tile>
 <tile id="88">
  <properties>
   <property name="prefab" value="Hero_DragonSkull"/>
  </properties>
 </tile>
 <tile id="89">
  <properties>
   <property name="prefab" value="Monument_2"/>
  </properties>
 </tile>
 <tile id="90">
  <properties>
   <property name="prefab" value="Monument_3"/>
  </properties>
 </tile>
 <tile id="91">
  <properties>
   <property name="prefab" value="GoldStorage_2"/>
  </properties>
 </tile>
 <tile id="92">
  <properties>
   <property name="prefab" value="StoneStorage_2"/>
  </properties>
 </tile>
 <tile id="93">
  <properties>
   <property name="prefab" value="MonsterHouse_2"/>
  </properties>
 </tile>
 <tile id="94">
  <properties>
   <property name="prefab" value="MonsterHouse_3"/>
  </properties>
 </tile>
 <tile id="95">
  <properties>
   <property name="prefab" value="CloudyMountain_1"/>
  </properties>
 </tile>
 <tile id="96">
  <properties>
   <property name="prefab" value="PileOfRiches_2"/>
  </properties>
 </tile>
 <tile id="97">
  <properties>
   <property name="prefab" value="Fruit_Grapes"/>
  </properties>
 </tile>
 <tile id="98">
  <properties>
   <property name="prefab" value="Fruit_Pear"/>
  </properties>
 </tile>
 <tile id="99">
  <properties>
   <property name="prefab" value="Fruit_Banana"/>
  </properties>
 </tile>
 <tile id="100">
  <properties>
   <property name="prefab" value="Fruit_Pineapple"/>
  </properties>
 </tile>
 <tile id="101">
  <properties>
   <property name="prefab" value="Dragon_Green_0"/>
  </properties>
 </tile>
 <tile id="102">
  <properties>
   <property name="prefab" value="Dragon_Wood_0"/>
  </properties>
 </tile>
 <tile id="103">
  <properties>
   <property name="prefab" value="Dragon_Spotted_0"/>
  </properties>
 </tile>
 <tile id="104">
  <properties>
   <property name="prefab" value="Dragon_Sharp_0"/>
  </properties>
 </tile>
 <tile id="105">
  <properties>
   <property name="prefab" value="Dragon_Nature_0"/>
  </properties>
 </tile>
 <tile id="106">
  <properties>
   <property name="prefab" value="Dragon_Ice_0"/>
  </properties>
 </tile>
 <tile id="107">
  <properties>
   <property name="prefab" value="Dragon_Sun_0"/>
  </properties>
 </tile>
 <tile id="108">
  <properties>
   <property name="prefab" value="Dragon_Moon_0"/>
  </properties>
 </tile>
 <tile id="109">
  <properties>
   <property name="prefab" value="Dragon_Crimson_Nest"/>
  </properties>
 </tile>
 <tile id="110">
  <properties>
   <property name="prefab" value="Dragon_Rock_Nest"/>
  </properties>
 </tile>
 <tile id="111">
  <properties>
   <property name="prefab" value="Dragon_Grass_Nest"/>
  </properties>
 </tile>
 <tile id="112">
  <properties>
   <property name="prefab" value="Dragon_Green_Nest"/>
  </properties>
 </tile>
 <tile id="113">
  <properties>
   <property name="prefab" value="Mystery_Egg_1_Nest"/>
  </properties>
 </tile>
 <tile id="114">
  <properties>
   <property name="prefab" value="Dragon_Crimson_2_Root"/>
  </properties>
 </tile>
 <tile id="115">
  <properties>
   <property name="prefab" value="Dragon_Rock_1_Root"/>
  </properties>
 </tile>
 <tile id="116">
  <properties>
   <property name="prefab" value="Dragon_Rock_2_Root"/>
  </properties>
 </tile>
 <tile id="117">
  <properties>
   <property name="prefab" value="Dragon_Grass_1_Root"/>
  </properties>
 </tile>
 <tile id="118">
  <properties>
   <property name="prefab" value="Dragon_Grass_2_Root"/>
  </properties>
 </tile>
 <tile id="119">
  <properties>
   <property name="prefab" value="Dragon_Green_1_Root"/>
  </properties>
 </tile>
 <tile id="120">
  <properties>
   <property name="prefab" value="Dragon_Green_2_Root"/>
  </properties>
 </tile>
 <tile id="121">
  <properties>
   <property name="prefab" value="Fallen_Star_2"/>
  </properties>
 </tile>
 <tile id="122">
  <properties>
   <property name="prefab" value="Fallen_Star_3"/>
  </properties>
 </tile>
 <tile id="123">
  <properties>
   <property name="prefab" value="Magic_Coin_4_Root"/>
  </properties>
 </tile>
 <tile id="124">
  <properties>
   <property name="prefab" value="Stone_2_Root"/>
  </properties>
 </tile>
 <tile id="125">
  <properties>
   <property name="prefab" value="Stone_3_Root"/>
  </properties>
 </tile>
 <tile id="126">
  <properties>
   <property name="prefab" value="Life_Orb_3_Root"/>
  </properties>
 </tile>
 <tile id="127">
  <properties>
   <property name="prefab" value="Premium_1_Root"/>
  </properties>
 </tile>
 <tile id="128">
  <properties>
   <property name="prefab" value="Treasure_Gem_1"/>
  </properties>
 </tile>
 <tile id="129">
  <properties>
   <property name="prefab" value="Purple_Star_1"/>
  </properties>
 </tile>
 <tile id="130">
  <properties>
   <property name="prefab" value="ChestOfStones_1"/>
  </properties>
 </tile>
 <tile id="131">
  <properties>
   <property name="prefab" value="NullSkull1"/>
  </properties>
 </tile>
 <tile id="132">
  <properties>
   <property name="prefab" value="NullSkull2"/>
  </properties>
 </tile>
 <tile id="133">
  <properties>
   <property name="prefab" value="Idol_Kattryx"/>
  </properties>
 </tile>
 <tile id="134">
  <properties>
   <property name="prefab" value="Idol_Gromblin"/>
  </properties>
 </tile>
 <tile id="135">
  <properties>
   <property name="prefab" value="Premium_2_Root"/>
  </properties>
 </tile>
 <tile id="136">
  <properties>
   <property name="prefab" value="Dragon_Nature_Chest"/>
  </properties>
 </tile>
 <tile id="137">
  <properties>
   <property name="prefab" value="Dragon_Ice_Chest"/>
  </properties>
 </tile>
 <tile id="138">
  <properties>
   <property name="prefab" value="Dragon_Moon_Chest"/>
  </properties>
 </tile>
</tileset>
