<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" name="Fog" tilewidth="64" tileheight="64" tilecount="96" columns="8">
 <image source="../pictures/Fog.svg" width="512" height="768"/>
 <tile id="0">
  <properties>
   <property name="Fog" value="A"/>
  </properties>
 </tile>
 <tile id="1">
  <properties>
   <property name="Fog" value="B"/>
  </properties>
 </tile>
 <tile id="2">
  <properties>
   <property name="Fog" value="C"/>
  </properties>
 </tile>
 <tile id="3">
  <properties>
   <property name="Fog" value="D"/>
  </properties>
 </tile>
 <tile id="4">
  <properties>
   <property name="Fog" value="E"/>
  </properties>
 </tile>
 <tile id="5">
  <properties>
   <property name="Fog" value="F"/>
  </properties>
 </tile>
 <tile id="6">
  <properties>
   <property name="Fog" value="G"/>
  </properties>
 </tile>
 <tile id="7">
  <properties>
   <property name="Fog" value="H"/>
  </properties>
 </tile>
 <tile id="8">
  <properties>
   <property name="Fog" value="I"/>
  </properties>
 </tile>
 <tile id="9">
  <properties>
   <property name="Fog" value="J"/>
  </properties>
 </tile>
 <tile id="10">
  <properties>
   <property name="Fog" value="K"/>
  </properties>
 </tile>
 <tile id="11">
  <properties>
   <property name="Fog" value="L"/>
  </properties>
 </tile>
 <tile id="12">
  <properties>
   <property name="Fog" value="M"/>
  </properties>
 </tile>
 <tile id="13">
  <properties>
   <property name="Fog" value="N"/>
  </properties>
 </tile>
 <tile id="14">
  <properties>
   <property name="Fog" value="O"/>
  </properties>
 </tile>
 <tile id="15">
  <properties>
   <property name="Fog" value="P"/>
  </properties>
 </tile>
 <tile id="16">
  <properties>
   <property name="Fog" value="Q"/>
  </properties>
 </tile>
 <tile id="17">
  <properties>
   <property name="Fog" value="R"/>
  </properties>
 </tile>
 <tile id="18">
  <properties>
   <property name="Fog" value="S"/>
  </properties>
 </tile>
 <tile id="19">
  <properties>
   <property name="Fog" value="T"/>
  </properties>
 </tile>
 <tile id="20">
  <properties>
   <property name="Fog" value="U"/>
  </properties>
 </tile>
 <tile id="21">
  <properties>
   <property name="Fog" value="V"/>
  </properties>
 </tile>
 <tile id="22">
  <properties>
   <property name="Fog" value="W"/>
  </properties>
 </tile>
 <tile id="23">
  <properties>
   <property name="Fog" value="X"/>
  </properties>
 </tile>
 <tile id="24">
  <properties>
   <property name="Fog" value="Y"/>
  </properties>
 </tile>
 <tile id="25">
  <properties>
   <property name="Fog" value="Z"/>
  </properties>
 </tile>
 <tile id="26">
  <properties>
   <property name="Fog" value="A2"/>
  </properties>
 </tile>
 <tile id="27">
  <properties>
   <property name="Fog" value="B2"/>
  </properties>
 </tile>
 <tile id="28">
  <properties>
   <property name="Fog" value="C2"/>
  </properties>
 </tile>
 <tile id="29">
  <properties>
   <property name="Fog" value="D2"/>
  </properties>
 </tile>
 <tile id="30">
  <properties>
   <property name="Fog" value="E2"/>
  </properties>
 </tile>
 <tile id="31">
  <properties>
   <property name="Fog" value="F2"/>
  </properties>
 </tile>
 <tile id="32">
  <properties>
   <property name="Fog" value="G2"/>
  </properties>
 </tile>
 <tile id="33">
  <properties>
   <property name="Fog" value="H2"/>
  </properties>
 </tile>
 <tile id="34">
  <properties>
   <property name="Fog" value="I2"/>
  </properties>
 </tile>
 <tile id="35">
  <properties>
   <property name="Fog" value="J2"/>
  </properties>
 </tile>
 <tile id="36">
  <properties>
   <property name="Fog" value="K2"/>
  </properties>
 </tile>
 <tile id="37">
  <properties>
   <property name="Fog" value="L2"/>
  </properties>
 </tile>
 <tile id="38">
  <properties>
   <property name="Fog" value="M2"/>
  </properties>
 </tile>
 <tile id="39">
  <properties>
   <property name="Fog" value="N2"/>
  </properties>
 </tile>
 <tile id="40">
  <properties>
   <property name="Fog" value="O2"/>
  </properties>
 </tile>
 <tile id="41">
  <properties>
   <property name="Fog" value="P2"/>
  </properties>
 </tile>
 <tile id="42">
  <properties>
   <property name="Fog" value="Q2"/>
  </properties>
 </tile>
 <tile id="43">
  <properties>
   <property name="Fog" value="R2"/>
  </properties>
 </tile>
 <tile id="44">
  <properties>
   <property name="Fog" value="S2"/>
  </properties>
 </tile>
 <tile id="45">
  <properties>
   <property name="Fog" value="T2"/>
  </properties>
 </tile>
 <tile id="46">
  <properties>
   <property name="Fog" value="U2"/>
  </properties>
 </tile>
 <tile id="47">
  <properties>
   <property name="Fog" value="V2"/>
  </properties>
 </tile>
 <tile id="48">
  <properties>
   <property name="Fog" value="W2"/>
  </properties>
 </tile>
 <tile id="49">
  <properties>
   <property name="Fog" value="X2"/>
  </properties>
 </tile>
 <tile id="50">
  <properties>
   <property name="Fog" value="Y2"/>
  </properties>
 </tile>
 <tile id="51">
  <properties>
   <property name="Fog" value="Z2"/>
  </properties>
 </tile>
 <tile id="52">
  <properties>
   <property name="Fog" value="A3"/>
  </properties>
 </tile>
 <tile id="53">
  <properties>
   <property name="Fog" value="B3"/>
  </properties>
 </tile>
 <tile id="54">
  <properties>
   <property name="Fog" value="C3"/>
  </properties>
 </tile>
 <tile id="55">
  <properties>
   <property name="Fog" value="D3"/>
  </properties>
 </tile>
 <tile id="56">
  <properties>
   <property name="Fog" value="E3"/>
  </properties>
 </tile>
 <tile id="57">
  <properties>
   <property name="Fog" value="F3"/>
  </properties>
 </tile>
 <tile id="58">
  <properties>
   <property name="Fog" value="G3"/>
  </properties>
 </tile>
 <tile id="59">
  <properties>
   <property name="Fog" value="H3"/>
  </properties>
 </tile>
 <tile id="60">
  <properties>
   <property name="Fog" value="I3"/>
  </properties>
 </tile>
 <tile id="61">
  <properties>
   <property name="Fog" value="J3"/>
  </properties>
 </tile>
 <tile id="62">
  <properties>
   <property name="Fog" value="K3"/>
  </properties>
 </tile>
 <tile id="63">
  <properties>
   <property name="Fog" value="L3"/>
  </properties>
 </tile>
 <tile id="64">
  <properties>
   <property name="Fog" value="M3"/>
  </properties>
 </tile>
 <tile id="65">
  <properties>
   <property name="Fog" value="N3"/>
  </properties>
 </tile>
 <tile id="66">
  <properties>
   <property name="Fog" value="O3"/>
  </properties>
 </tile>
 <tile id="67">
  <properties>
   <property name="Fog" value="P3"/>
  </properties>
 </tile>
 <tile id="68">
  <properties>
   <property name="Fog" value="Q3"/>
  </properties>
 </tile>
 <tile id="69">
  <properties>
   <property name="Fog" value="R3"/>
  </properties>
 </tile>
 <tile id="70">
  <properties>
   <property name="Fog" value="S3"/>
  </properties>
 </tile>
 <tile id="71">
  <properties>
   <property name="Fog" value="T3"/>
  </properties>
 </tile>
 <tile id="72">
  <properties>
   <property name="Fog" value="U3"/>
  </properties>
 </tile>
 <tile id="73">
  <properties>
   <property name="Fog" value="V3"/>
  </properties>
 </tile>
 <tile id="74">
  <properties>
   <property name="Fog" value="W3"/>
  </properties>
 </tile>
 <tile id="75">
  <properties>
   <property name="Fog" value="X3"/>
  </properties>
 </tile>
 <tile id="76">
  <properties>
   <property name="Fog" value="Y3"/>
  </properties>
 </tile>
 <tile id="77">
  <properties>
   <property name="Fog" value="Z3"/>
  </properties>
 </tile>
 <tile id="78">
  <properties>
   <property name="Fog" value="Key_A"/>
  </properties>
 </tile>
 <tile id="79">
  <properties>
   <property name="Fog" value="Key_B"/>
  </properties>
 </tile>
 <tile id="80">
  <properties>
   <property name="Fog" value="Key_C"/>
  </properties>
 </tile>
 <tile id="81">
  <properties>
   <property name="Fog" value="Key_D"/>
  </properties>
 </tile>
 <tile id="82">
  <properties>
   <property name="Fog" value="Key_E"/>
  </properties>
 </tile>
 <tile id="83">
  <properties>
   <property name="Fog" value="Key_F"/>
  </properties>
 </tile>
 <tile id="84">
  <properties>
   <property name="Fog" value="Key_G"/>
  </properties>
 </tile>
 <tile id="85">
  <properties>
   <property name="Fog" value="Key_H"/>
  </properties>
 </tile>
 <tile id="86">
  <properties>
   <property name="Fog" value="Key_I"/>
  </properties>
 </tile>
 <tile id="87">
  <properties>
   <property name="Fog" value="Key_J"/>
  </properties>
 </tile>
 <tile id="88">
  <properties>
   <property name="Fog" value="Key_K"/>
  </properties>
 </tile>
 <tile id="89">
  <properties>
   <property name="Fog" value="Key_L"/>
  </properties>
 </tile>
 <tile id="90">
  <properties>
   <property name="Fog" value="Key_M"/>
  </properties>
 </tile>
 <tile id="91">
  <properties>
   <property name="Fog" value="Key_N"/>
  </properties>
 </tile>
</tileset>
