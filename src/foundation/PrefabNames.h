/*
 * Holds the names under which object templates are looked up, as compile-time constants without
 * any code. PrefabDB inherits them, and a name takes effect when it is passed to a lookup such as
 * PrefabDB::GetPrefab or Globals::CreateFromPrefab. The compiler checks the constant but not its
 * text: a wrong text builds, and shows up as a report and a null template at run time. A constant
 * can be renamed along with its uses, while its text must change together with the template.
 */
#pragma once

#include <array>

namespace Quorlan::Velmora {

/// The given names of object templates, also of those that nothing asks for. Code takes them from here, as
/// `PrefabDB::kPrefabName_Root`; only names with a colour, size or level in them are put together in place.
struct PrefabNames {
    /// Loot tables; a won level takes one for the life that grows on its empty tiles.
    static constexpr std::array kPrefabNames_DeathToLife{
        "Loot_DeathToLife_Flowers1_1x1",
        "Loot_DeathToLife_Trees1_1x1",
        "Loot_DeathToLife_Stones1_1x1",
        "Loot_DeathToLife_Misc1_1x1",
    };
    /// By reward index: the plain star comes last.
    static constexpr std::array kPrefabNames_FallenStars{
        "Fallen_Star_1", "Fallen_Star_2", "Fallen_Star_3", "Fallen_Star_4", "Fallen_Star_5", "Fallen_Star_0",
    };
    /// By tier.
    static constexpr std::array kPrefabNames_LootOrbs{
        "Loot_Orb_1_Root", "Loot_Orb_2_Root", "Loot_Orb_3_Root",
        "Loot_Orb_4_Root", "Loot_Orb_5_Root", "Loot_Orb_6_Root",
    };
    /// By strength.
    static constexpr std::array kPrefabNames_LifeParticles{
        "Life_Particle_1_Root", "Life_Particle_2_Root", "Life_Particle_3_Root",
        "Life_Particle_4_Root", "Life_Particle_5_Root",
    };
    // Has the word Dynamic where the names in kPrefabNames_LifeParticles have a number. It isn't
    // in that array, so no strength index leads to it.
    static constexpr const char* kPrefabName_DynamicLifeParticle = "Life_Particle_Dynamic_Root";

    // Other.
    static constexpr const char* kPrefabName_TomeTipWindow = "TomeTipContainer";
    // Several texts from here on differ from their constants in wording or word order. To find
    // what belongs to a template, search for the text and not for the constant's name.
    static constexpr const char* kPrefabName_Tutorial_GoalStar = "Tutorial_GoalStar";
    static constexpr const char* kPrefabName_GoToCampIcon = "Tutorial_GoToCamp";
    static constexpr const char* kPrefabName_TapArrow = "TapArrow_Root";
    static constexpr const char* kPrefabName_DoubleTapArrow = "DoubleTapArrow_Root";
    static constexpr const char* kPrefabName_SpeechBubbleWithDragon = "Icon_SpeechWithDragon";
    static constexpr const char* kPrefabName_ScreenshotSetCapture = "ScreenshotSetCapture";
    static constexpr const char* kPrefabName_ImmuneLand = "NGUI_InWorld_ImmuneLand";
    // Differs from the text above by its ending alone. Without "_Popup" it would still be a listed
    // name, so a mix-up can bring the wrong template without a report.
    static constexpr const char* kPrefabName_ImmuneLand_Popup = "NGUI_InWorld_ImmuneLand_Popup";
    static constexpr const char* kPrefabName_KeyObject_Popup = "NGUI_InWorld_KeyObject_Popup";
    static constexpr const char* kPrefabName_DragonCrimson1 = "Dragon_Crimson_1_Root";
    static constexpr const char* kPrefabName_InWorld_Confirmation = "NGUI_InWorld_Confirmation";
    static constexpr const char* kPrefabName_DropTargetInfo = "DropTarget_Root";
    static constexpr const char* kPrefabName_BlueUseArrow = "BlueUseArrow_Root";
    // The constant ends in ArrowDown, the text has DownArrow.
    static constexpr const char* kPrefabName_GreenArrowDown = "GreenDownArrow_Root";
    // The same text as the first entry of kPrefabNames_LootOrbs, at index 0. If the template gets
    // another name, both places must change.
    static constexpr const char* kPrefabName_LootOrb1 = "Loot_Orb_1_Root";
    static constexpr const char* kPrefabName_GroundGrid = "SkewedGrid";
    // Globals::CreateNewRoot creates its object from this template. If the name can't be found,
    // that function reports it and returns null.
    static constexpr const char* kPrefabName_Root = "Root";
    static constexpr const char* kPrefabName_LifeEssence = "Life_Essence_Root";
    static constexpr const char* kPrefabName_CellSide_BrownRock = "CellSide_BrownRock";
    static constexpr const char* kPrefabName_Lock = "Lock";
    static constexpr const char* kPrefabName_CategoryMysteryEggs = "Category_MysteryEggs_Root";
    // Ends in a number without "_Root", while "Loot_Orb_1_Root" and others have both. The ending
    // follows no general rule, so don't add or drop it by pattern.
    static constexpr const char* kPrefabName_PurpleStar = "Purple_Star_1";
    static constexpr const char* kPrefabName_HomeInfo_HealLand = "HomeInfo_HealLand";
    // The text shares no word with the constant, so a search for points won't find the template's
    // name.
    static constexpr const char* kPrefabName_Points = "TriPhase_6_Root";
    static constexpr const char* kPrefabName_DragonPower = "LevelInfo_DragonPowerIcon";
    static constexpr const char* kPrefabName_Time = "LevelInfo_Time";
    // One of three texts that end in "Fog_Goal". The other two, for plain fog and the cloud
    // dungeon, stand with the fog names further down.
    static constexpr const char* kPrefabName_PremiumLand_FogArea = "FloatingTextPro_PremiumLand_Fog_Goal";
    static constexpr const char* kPrefabName_TNS = "NGUI_TNS";
    static constexpr const char* kPrefabName_GameObject_RedTarget = "RedTarget";

    // Meters above things on the board.
    static constexpr const char* kPrefabName_ProgressBar_InWorldHarvest =
        "NGUI_InWorld_ProgressMeter_Harvest";
    // The meters in this group share the start "NGUI_InWorld_ProgressMeter_" in their texts. The
    // constants are less regular: some put an underscore after InWorld and some don't.
    static constexpr const char* kPrefabName_ProgressBar_InWorldBuild = "NGUI_InWorld_ProgressMeter_Build";
    static constexpr const char* kPrefabName_ProgressBar_InWorld_HP_Normal =
        "NGUI_InWorld_ProgressMeter_HP_Normal";
    static constexpr const char* kPrefabName_ProgressBar_InWorld_DeadeningTile =
        "NGUI_InWorld_ProgressMeter_DeadeningTile";
    static constexpr const char* kPrefabName_ProgressBar_InWorld_HealLand =
        "NGUI_InWorld_ProgressMeter_HealLand";
    static constexpr const char* kPrefabName_ProgressBar_InWorldSleep = "NGUI_InWorld_ProgressMeter_Sleep";
    static constexpr const char* kPrefabName_ProgressBar_InWorldEmit = "NGUI_InWorld_ProgressMeter_Emit";
    // This constant and the next leave out InWorld, but their texts contain it like those of the
    // other meters.
    static constexpr const char* kPrefabName_ProgressBar_AlarmBonus = "NGUI_InWorld_ProgressMeter_AlarmBonus";
    static constexpr const char* kPrefabName_ProgressBar_Fog = "NGUI_InWorld_ProgressMeter_Fog";

    // Daily quests.
    static constexpr const char* kPrefabName_DailyQuest_Ship = "Duze_Ship";
    // The texts of this group have no common start, so the constants' names are what holds the
    // daily quest templates together.
    static constexpr const char* kPrefabName_DailyQuest_ProgressOverlay = "NGUI_InWorld_DailyQuest_Progress";
    static constexpr const char* kPrefabName_DailyQuest_Rucksack = "QuestGiver_Rucksack";
    // The same text as the plain rucksack with "_Bonus" added. The two are separate templates, and
    // losing the ending would give the plain one without a report.
    static constexpr const char* kPrefabName_DailyQuest_Rucksack_Bonus = "QuestGiver_Rucksack_Bonus";
    static constexpr const char* kPrefabName_DailyQuest_ItemTrail_FX = "ItemTrailFX";
    static constexpr const char* kPrefabName_DailyQuest_ItemHit_FX = "ItemHitFX";

    // Board objects.
    static constexpr const char* kPrefabName_LifeFlower2 = "Dreamflower_2";
    // The digit in the constant is the digit in the text, here and in the line above. The numbers
    // start at 2, so they are not indexes.
    static constexpr const char* kPrefabName_LifeFlower3 = "Dreamflower_3";

    // Highlights.
    static constexpr const char* kPrefabName_GreenHighlight_Iso = "Highlight_SelectedObject";
    // The text contains a space, which is part of the name. With an underscore in its place the
    // lookup would ask for something else.
    static constexpr const char* kPrefabName_HighlightCircle_Iso = "Highlight Circle";
    // The constant names no size, but the text does: 1x1. The larger sizes exist here for blue,
    // brown and yellow.
    static constexpr const char* kPrefabName_HighlightRed_Iso = "Highlight_Red1x1";
    // The three coloured sets have the same pattern: "Highlight_", the colour, then the size, as
    // in "Highlight_" + "Blue" + "1x1". Code that puts such a name together depends on that order
    // and on the missing underscore between colour and size.
    static constexpr const char* kPrefabName_HighlightBlue_1x1 = "Highlight_Blue1x1";
    static constexpr const char* kPrefabName_HighlightBlue_1x2 = "Highlight_Blue1x2";
    // 2x1 and 1x2 are separate names, so the order of the two numbers matters when a name is put
    // together.
    static constexpr const char* kPrefabName_HighlightBlue_2x1 = "Highlight_Blue2x1";
    static constexpr const char* kPrefabName_HighlightBlue_2x2 = "Highlight_Blue2x2";
    // There is a 3x2 but no 2x3 in the three sets. A name composed for 2x3 has no counterpart
    // among these constants.
    static constexpr const char* kPrefabName_HighlightBlue_3x2 = "Highlight_Blue3x2";
    static constexpr const char* kPrefabName_HighlightBlue_3x3 = "Highlight_Blue3x3";
    // The circles have a pattern of their own: a space after Highlight and an underscore before
    // the colour. They are listed in size 1x1 alone.
    static constexpr const char* kPrefabName_HighlightBlueCircle_1x1 = "Highlight Circle_Blue1x1";
    // Brown has the same six sizes and one circle as blue. A size added to one colour should be
    // added to the others if code swaps the colour within a name.
    static constexpr const char* kPrefabName_HighlightBrown_1x1 = "Highlight_Brown1x1";
    static constexpr const char* kPrefabName_HighlightBrown_1x2 = "Highlight_Brown1x2";
    static constexpr const char* kPrefabName_HighlightBrown_2x1 = "Highlight_Brown2x1";
    static constexpr const char* kPrefabName_HighlightBrown_2x2 = "Highlight_Brown2x2";
    static constexpr const char* kPrefabName_HighlightBrown_3x2 = "Highlight_Brown3x2";
    static constexpr const char* kPrefabName_HighlightBrown_3x3 = "Highlight_Brown3x3";
    static constexpr const char* kPrefabName_HighlightBrownCircle_1x1 = "Highlight Circle_Brown1x1";
    // The last of the three sets; it differs from the blue and brown ones in the colour word
    // alone.
    static constexpr const char* kPrefabName_HighlightYellow_1x1 = "Highlight_Yellow1x1";
    static constexpr const char* kPrefabName_HighlightYellow_1x2 = "Highlight_Yellow1x2";
    static constexpr const char* kPrefabName_HighlightYellow_2x1 = "Highlight_Yellow2x1";
    static constexpr const char* kPrefabName_HighlightYellow_2x2 = "Highlight_Yellow2x2";
    static constexpr const char* kPrefabName_HighlightYellow_3x2 = "Highlight_Yellow3x2";
    static constexpr const char* kPrefabName_HighlightYellow_3x3 = "Highlight_Yellow3x3";
    static constexpr const char* kPrefabName_HighlightYellowCircle_1x1 = "Highlight Circle_Yellow1x1";

    // Alarm bonuses.
    static constexpr const char* kPrefabName_AlarmBonus_0 = "Alarm_Bonus_0";
    // The numbers run from 0 to 2, so the third bonus has the number 2.
    static constexpr const char* kPrefabName_AlarmBonus_1 = "Alarm_Bonus_1";
    static constexpr const char* kPrefabName_AlarmBonus_2 = "Alarm_Bonus_2";

    // Fog and cloud dungeon.
    static constexpr const char* kPrefabName_CloudDungeon_Key = "Key_Cloud_Dungeon";
    // This text and the next start with "MysticCloud_" and don't mention the dungeon, unlike their
    // constants.
    static constexpr const char* kPrefabName_CloudDungeon_LockAndClouds = "MysticCloud_LockAndCloudsImage";
    static constexpr const char* kPrefabName_CloudDungeon_HowToUnlock = "MysticCloud_HowToUnlock";
    static constexpr const char* kPrefabName_FogPurple = "Fog_Purple";
    static constexpr const char* kPrefabName_FogGold = "Fog_Gold";
    // Cloud and Dungeon are parted by an underscore here and in the key's name, but written as one
    // word in "FloatingTextPro_CloudDungeon_Fog_Goal". One spelling can't be derived from the
    // other.
    static constexpr const char* kPrefabName_Fog_CloudDungeon = "Fog_Cloud_Dungeon";
    static constexpr const char* kPrefabName_FogArea = "FloatingTextPro_Fog_Goal";
    // The dungeon's part stands in the middle of the text, before "Fog_Goal", though it comes last
    // in the constant. Adding an ending to the plain fog text wouldn't give this name.
    static constexpr const char* kPrefabName_FogArea_CloudDungeon = "FloatingTextPro_CloudDungeon_Fog_Goal";

    // Dialogs.
    static constexpr const char* kPrefabName_Modal_1Button = "ModalDialogGeneric1Button";
    // The text ends in "FocalObj", shorter than the constant. Apart from that ending it equals the
    // text of the one-button dialog above.
    static constexpr const char* kPrefabName_Modal_1ButtonFocalObject = "ModalDialogGeneric1ButtonFocalObj";
    static constexpr const char* kPrefabName_Modal_2Button = "ModalDialogGeneric2Button";
    // A separate template from the starter pack's confirmation below, whose text has "StarterPack"
    // in the middle.
    static constexpr const char* kPrefabName_Modal_ConfirmPurchase = "ModalDialogConfirmPurchase";
    static constexpr const char* kPrefabName_Modal_ConfirmStarterPackPurchase =
        "ModalDialogConfirmStarterPackPurchase";

    // Interface items.
    static constexpr const char* kPrefabName_NGUI_BuildMenu_Scroll_Item = "NGUI_BuildMenu_Scroll_Item";
    static constexpr const char* kPrefabName_NGUI_ShopMenu_Scroll_Item = "NGUI_ShopMenu_Scroll_Item";
    static constexpr const char* kPrefabName_NGUI_TimedShopMenu_Scroll_Item =
        "NGUI_TimedShopMenu_Scroll_Item";
    static constexpr const char* kPrefabName_NGUI_TimedShopMenu_Mystery_Item =
        "NGUI_TimedShopMenu_Mystery_Item";
    // The text contains "Scroll" although the constant doesn't.
    static constexpr const char* kPrefabName_NGUI_BringHomeMenuItem = "NGUI_BringHomeMenu_Scroll_Item";
    // The menu's text says "PremiumCurrency", its scroll item's text below says "PremiumMenu".
    // Neither can be made from the other by adding an ending.
    static constexpr const char* kPrefabName_NGUI_PremiumMenu = "NGUI_PremiumCurrency_Menu";
    static constexpr const char* kPrefabName_NGUI_PremiumMenuScrollItem = "NGUI_PremiumMenu_Scroll_Item";
    // From here to the starter pack icon, the constants carry NGUI but the texts don't. A search
    // for templates by the "NGUI_" start misses these four.
    static constexpr const char* kPrefabName_NGUI_PremiumCauldron = "PremiumPack_Large";
    // The same text as kPrefabName_Currency_Premium, so both constants lead to one template. A
    // change to that template shows in both uses, and a new name must be entered in both places.
    static constexpr const char* kPrefabName_NGUI_PremiumDrawnIconGem = "Premium_1_Root";
    static constexpr const char* kPrefabName_NGUI_PremiumLandDrawnIcon = "PremLand1_DialogImg_Root";
    static constexpr const char* kPrefabName_NGUI_Bundle_StarterPackDrawnIcon = "Bundle_StarterPack_UI_Icon";
    static constexpr const char* kPrefabName_NGUI_DiscoveryScrollItem = "NGUI_ItemDiscovered_Scroll_Item";
    // Writes "ScrollItem" as one word, while the entries before and after it have "Scroll_Item".
    static constexpr const char* kPrefabName_NGUI_DragonBookScrollItem = "NGUI_DragonBook_ScrollItem";
    static constexpr const char* kPrefabName_NGUI_RewardScrollItem = "NGUI_RewardMenu_Scroll_Item";

    // Reward chests.
    static constexpr const char* kPrefabName_RewardChest_Free = "Reward_Chest_Free";
    static constexpr const char* kPrefabName_RewardChest_Elite = "Reward_Chest_Elite";
    static constexpr const char* kPrefabName_RewardChest_Exalted = "Reward_Chest_Exalted";

    // World map.
    static constexpr const char* kPrefabName_WorldMap_StarSet = "MapLevel_StarSet";
    static constexpr const char* kPrefabName_WorldMap_StarPair = "MapLevel_StarPair";
    // The ending is "_worldv2", in lower case and without an underscore before v2. The same text
    // without it is the pair above.
    static constexpr const char* kPrefabName_WorldMap_StarPair_v2 = "MapLevel_StarPair_worldv2";
    static constexpr const char* kPrefabName_WorldMap_LevelInProgressText = "WorldMapText-InProgress";
    // The three indicators share "NextLevel_" at the front and "_Indicator" at the end, with the
    // kind of node in between.
    static constexpr const char* kPrefabName_v2Node_NextNodeFX_Normal = "NextLevel_Normal_Indicator";
    static constexpr const char* kPrefabName_v2Node_NextNodeFX_Challenge = "NextLevel_Callenge_Indicator";
    static constexpr const char* kPrefabName_v2Node_NextNodeFX_Dazurev = "NextLevel_Dazurev_Indicator";
    // The numbers in this set run from 0 to 2 and the last entry ends in "Complete". A win count
    // can therefore not be put into the text for the mastered state.
    static constexpr const char* kPrefabName_ChallengeTrophy_NoWins = "ChallengeTrophy_0";
    static constexpr const char* kPrefabName_ChallengeTrophy_1_Win = "ChallengeTrophy_1";
    static constexpr const char* kPrefabName_ChallengeTrophy_2_Wins = "ChallengeTrophy_2";
    static constexpr const char* kPrefabName_ChallengeTrophy_ChallengeMastered = "ChallengeTrophy_Complete";
    // Here the mastered state is number 3, so the four texts differ in one digit. The spaces and
    // the hyphen are part of the names.
    static constexpr const char* kPrefabName_Worldv2_ChallengeTrophy_NoWins = "World v2 Challenge Node - 0";
    static constexpr const char* kPrefabName_Worldv2_ChallengeTrophy_1_Win = "World v2 Challenge Node - 1";
    static constexpr const char* kPrefabName_Worldv2_ChallengeTrophy_2_Wins = "World v2 Challenge Node - 2";
    static constexpr const char* kPrefabName_Worldv2_ChallengeTrophy_ChallengeMastered =
        "World v2 Challenge Node - 3";

    // Floating texts.
    static constexpr const char* kPrefabName_ObjectLabel1 = "FloatingTextPro_ObjectLabel1";
    // The text ends in an underscore, so an ending can be appended directly: adding "X" gives
    // "FloatingTextPro_InfoNormal_X". Adding another underscore would ask for a different name.
    static constexpr const char* kPrefabName_TextInfoNormal_Base = "FloatingTextPro_InfoNormal_";
    static constexpr const char* kPrefabName_TextDragonPowerUp = "FloatingTextPro_DragonPower_Up";

    // Particle effects.
    static constexpr const char* kPrefabName_Particles_HitByLifeParticle = "ParticleRoot_LifeParticleHit";
    static constexpr const char* kPrefabName_Particles_TileRestored = "ParticleRoot_TileRestored";
    static constexpr const char* kPrefabName_Particles_MatchLow = "ParticleRoot_MatchLow";
    static constexpr const char* kPrefabName_Particles_GoalCompleteUI = "ParticleRoot_GoalCompleteUI";
    static constexpr const char* kPrefabName_Particles_GoalProgressUI = "ParticleRoot_GoalProgressUI";
    static constexpr const char* kPrefabName_Particles_HarvestActivity = "ParticleRoot_HarvestActivity";
    static constexpr const char* kPrefabName_Particles_LevelCompleteHeadline =
        "ParticleRoot_LevelCompleteHeadline";
    // The one text among these particle effects that starts with "Particles_" and not with
    // "ParticleRoot_". A prefix shared by the whole group would miss it.
    static constexpr const char* kPrefabName_ParticlesDeadLevel = "Particles_DeadLevel";
    static constexpr const char* kPrefabName_ParticlesLevelNewlyCompleted = "ParticleRoot_MapLoc_Unlocked";
    // The second map's burst has the plain text plus "_JustBurst", so the two are separate
    // templates.
    static constexpr const char* kPrefabName_ParticlesLevelNewlyCompleted_Mapv2 =
        "ParticleRoot_MapLoc_Unlocked_JustBurst";
    static constexpr const char* kPrefabName_ParticlesUnSummon = "ParticleRoot_UnSummon";
    static constexpr const char* kPrefabName_ParticlesObjectBeingSmashedLooping =
        "ParticleRoot_ObjectBeingSmashed_Root";
    static constexpr const char* kPrefabName_ParticlesSmashedWood = "ParticleRoot_Smashed_Wood_Root";
    // The text names gray rock, which the constant leaves out. Like the wood and the looping smash
    // effect it also ends in "_Root", unlike the rest of this group.
    static constexpr const char* kPrefabName_ParticlesSmashedRock = "ParticleRoot_Smashed_RockGray_Root";
    static constexpr const char* kPrefabName_ParticlesTileDeadeningInProgress =
        "ParticleRoot_TileDeadeningInProgress";
    // Goes with the "InProgress" text above: one name for the tile while it is deadening, one for
    // the tile once deadened.
    static constexpr const char* kPrefabName_ParticlesTileDeadened = "ParticleRoot_TileDeadened";
    static constexpr const char* kPrefabName_ParticlesLevelDying = "ParticleRoot_LevelIsDying";
    static constexpr const char* kPrefabName_Particles_HitEnemyWithLifeParticle =
        "ParticleRoot_LifeParticleHitEnemy";
    // The cleared fog has three variants. The dungeon's adds an ending to this text, but the
    // premium one puts its word before "FogCleared", so no single pattern yields all three.
    static constexpr const char* kPrefabName_Particles_FogCleared = "ParticleRoot_FogCleared";
    static constexpr const char* kPrefabName_Particles_FogCleared_CloudDungeon =
        "ParticleRoot_FogCleared_CloudDungeon";
    static constexpr const char* kPrefabName_Particles_PremiumFogCleared = "ParticleRoot_PremiumFogCleared";
    static constexpr const char* kPrefabName_Particles_SpeedUp = "ParticleRoot_SpeedUp";
    static constexpr const char* kPrefabName_Particles_SellOrTrash = "ParticleRoot_SellOrTrash";
    static constexpr const char* kPrefabName_Particles_EarthImpact = "ParticleRoot_EarthImpact";
    static constexpr const char* kPrefabName_Particles_Zzz = "ParticleRoot_Zzz";
    static constexpr const char* kPrefabName_Particles_ChimneySmoke = "ParticleRoot_ChimneySmoke";
    static constexpr const char* kPrefabName_Particles_OpenChest1 = "ParticleRoot_OpenChest1";
    // The constant speaks of a monster, the text of an action.
    static constexpr const char* kPrefabName_Particles_UserDirectedMonster =
        "ParticleRoot_UserDirectedAction";
    static constexpr const char* kPrefabName_Particles_ChestUnlock = "ParticleRoot_ChestUnlock";
    // A burst in the constant is a pulse in the text.
    static constexpr const char* kPrefabName_Particles_NeighborHealBurst = "ParticleRoot_NeighborHealPulse";
    static constexpr const char* kPrefabName_Particles_WinObjectParticles = "ParticleRoot_WinObject";
    static constexpr const char* kPrefabName_Particles_LevelLootOrb = "ParticleRoot_LevelLootOrb";
    static constexpr const char* kPrefabName_Particles_UIStarSlam = "ParticleRoot_StarSlam";
    static constexpr const char* kPrefabName_Particles_BuildActivity = "ParticleRoot_BuildActivity";
    static constexpr const char* kPrefabName_Particles_SpawnLife = "ParticleRoot_SpawnLife";
    static constexpr const char* kPrefabName_Particles_ShopBuyImpact = "ParticleRoot_ShopBuyImpact";
    // This text and the next end in "Purchase", not in "Explosion" as their constants do. A search
    // for explosion finds the constants but not the templates.
    static constexpr const char* kPrefabName_Particles_GemExplosion = "ParticleRoot_GemPurchase";
    static constexpr const char* kPrefabName_Particles_ChaliceExplosion = "ParticleRoot_ChalicePurchase";
    static constexpr const char* kPrefabName_Particles_AdRewardImpact = "ParticleRoot_AdRewardImpact";
    static constexpr const char* kPrefabName_Particles_KeyholeUnlock =
        "ParticleRoot_KeyholeUnlock_CloudDungeon";
    // Unlike the unlock effect above, this text doesn't end in "_CloudDungeon".
    static constexpr const char* kPrefabName_Particles_KeyholdPendingUnlock =
        "ParticleRoot_KeyholePendingMatch";

    // Currencies.
    static constexpr const char* kPrefabName_Currency_Emblems = "Magic_Coin_1_Root";
    static constexpr const char* kPrefabName_Currency_Stone = "Stone_1_Root";
    // The same text as kPrefabName_NGUI_PremiumDrawnIconGem; keep the two alike when the
    // template's name changes.
    static constexpr const char* kPrefabName_Currency_Premium = "Premium_1_Root";
    // Has no "_Root", unlike the emblem, stone and premium names. An ending added to the whole
    // group would break this one.
    static constexpr const char* kPrefabName_Currency_Energy = "Energy_1";
    static constexpr const char* kPrefabName_Currency_StoneOverflow = "Stone_Overflow";
    // Belongs to Emblems: both texts say "Magic_Coin". The constants use two words for the one
    // currency.
    static constexpr const char* kPrefabName_Currency_CoinsOverflow = "Magic_Coin_Overflow";
    // The particles for a currency's counter are not among these constants. Their names are
    // written out in PrefabDB.cpp, in the table s_currencyHitUIParticles.
    static constexpr const char* kPrefabName_Currency_Life = "Icon_Currency_Life";

    // Level win.
    static constexpr const char* kPrefabName_Win_QualityStamp_Good = "NGUI Container - Quality Stamp - Good";
    static constexpr const char* kPrefabName_Win_QualityStamp_Great =
        "NGUI Container - Quality Stamp - Great";
    // The three stamps differ in the last word alone. The spaces around the hyphens belong to the
    // text.
    static constexpr const char* kPrefabName_Win_QualityStamp_Epic = "NGUI Container - Quality Stamp - Epic";

    // Enemies.
    static constexpr const char* kPrefabName_EnemyNexus0 = "Enemy_Spawn_Nexus_0_Root";
    // These four constants keep the "_Root" of their texts, while kPrefabName_EnemyNexus0 drops
    // it. The numbers run from 1 to 4, so a index that starts at 0 needs 1 added.
    static constexpr const char* kPrefabName_Enemy_Dazurev_1_Root = "Dazurev_1_Root";
    static constexpr const char* kPrefabName_Enemy_Dazurev_2_Root = "Dazurev_2_Root";
    static constexpr const char* kPrefabName_Enemy_Dazurev_3_Root = "Dazurev_3_Root";
    static constexpr const char* kPrefabName_Enemy_Dazurev_4_Root = "Dazurev_4_Root";

    // Duplicate offers.
    static constexpr const char* kPrefabName_BundleTimeDownMeter = "NGUI_InWorld_TimedownMeter";
    // The plain meter's text with "_Dupe" added. Without the ending the lookup asks for the plain
    // meter.
    static constexpr const char* kPrefabName_BundleTimeDownMeter_Dupe = "NGUI_InWorld_TimedownMeter_Dupe";
    // The case without a size is a name of its own, and the sized ones below add an underscore and
    // the size to it: "ProgressionDupe_Case" + "_1x2".
    static constexpr const char* kPrefabName_ProgressionDupeCase = "ProgressionDupe_Case";
    static constexpr const char* kPrefabName_ProgressionDupeCase_1x1 = "ProgressionDupe_Case_1x1";
    static constexpr const char* kPrefabName_ProgressionDupeCase_1x2 = "ProgressionDupe_Case_1x2";
    static constexpr const char* kPrefabName_ProgressionDupeCase_2x2 = "ProgressionDupe_Case_2x2";
    // The sizes are the six of the highlights, but 2x1 comes after 2x2 here. Choose by name and
    // don't rely on the order of the lines.
    static constexpr const char* kPrefabName_ProgressionDupeCase_2x1 = "ProgressionDupe_Case_2x1";
    static constexpr const char* kPrefabName_ProgressionDupeCase_3x2 = "ProgressionDupe_Case_3x2";
    static constexpr const char* kPrefabName_ProgressionDupeCase_3x3 = "ProgressionDupe_Case_3x3";

    // Leaderboards.
    static constexpr const char* kPrefabName_Leaderboard_PlayerItem = "QLLeaderboard_PlayerItem";
    static constexpr const char* kPrefabName_Leaderboard_RewardDiamondItem =
        "QLLeaderboard_RewardDiamondItem";
    static constexpr const char* kPrefabName_Leaderboard_RewardPlatinumItem =
        "QLLeaderboard_RewardPlatinumItem";
    // The five rewards are separate constants and not an array, so code has to pick the rank by
    // name. The rank is the one part in which their texts differ.
    static constexpr const char* kPrefabName_Leaderboard_RewardGoldItem = "QLLeaderboard_RewardGoldItem";
    static constexpr const char* kPrefabName_Leaderboard_RewardSilverItem = "QLLeaderboard_RewardSilverItem";
    static constexpr const char* kPrefabName_Leaderboard_RewardBronzeItem = "QLLeaderboard_RewardBronzeItem";
};

}  // namespace Quorlan::Velmora
