/*
 * Fills a definition from one sheet row. LoadRowBaseData calls the Read methods in turn, then
 * attaches the match recipe and builds the template for every second row. Identity comes first,
 * because the later steps use PrefabName in their reports and lookups. A field whose value is left
 * out mostly keeps the default from the class, and many of those defaults carry a meaning, such as
 * -1 for "not for sale". Loot, sounds and custom functions are resolved from names to pointers
 * here, but the basic-attack projectile is kept as a name.
 */
#include <algorithm>

#include "board/MatchRecipe.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Debug.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/Rarity.h"
#include "foundation/SheetReferences.h"
#include "objects/kinds/DiscoveryChain.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"
#include "text/LanguageManager.h"

namespace Quorlan::Velmora {

namespace {

/// All other columns may be left out of a sheet.
constexpr const char* k_requiredColumns[] = {
    "iLvl",
    "Can Drag",
    "Can Select",
    "Strength",
    "Saves",
    "Visible Level",
    "On Selected: Game Tip",
    "Sort Order",
    "Key - Name",
    "Key - Name - Plural",
    "Hide Selection Info and Highlight",
    "Creation Score",
    "On Tap: Num Taps",
    "Rarity",
    "Disc Reward Level",
    "SFX Unique Appear",
    "On Created: Custom Function",
    "On Destroyed: Custom Function",
    "HP",
    "Destroyed SFX",
};

}  // namespace

// Meant to run once on a fresh definition: categories are appended, and the chain counts each kind
// added. The caller should have checked that the name is free.
void MatchObjectDefinition::LoadRowBaseData(const ExcelRow& row) {
    // Looks up the required columns before any field is filled; the results aren't used.
    for (const char* column : k_requiredColumns) row.Item(column);
    ReadIdentity(row);
    ReadChain(row);
    ReadPlacement(row);
    ReadTaps(row);
    ReadHarvestAndSpawns(row);
    ReadLifeAndFight(row);
    ReadWorth(row);
    ReadTakingHome(row);
    ReadCustomCalls(row);

    // The class name needs its namespace here, because inside this class MatchRecipe means the
    // member. The definition gets its own copy of the recipe, and without one the member stays
    // null, which is what Matchable() tests.
    if (const Velmora::MatchRecipe* recipe = Velmora::MatchRecipe::MatchRecipes.Find(PrefabName)) {
        MatchRecipe = std::make_shared<const Velmora::MatchRecipe>(*recipe);
    } else if (DEBUG::PrintNoMatchRecipeWarning) {
        Globals::LogDebugMessage("Build Match Object Definition for [" + PrefabName +
                                 "]. It has no recipes to match into. Is this okay?");
    }

    // Every second template is built now, the others when they are first needed: half the wait at each time.
    static int s_rowsRead = 0;
    // The count is shared by all rows, so row 1 waits, row 2 builds, row 3 waits and so on.
    // PrefabName must be filled by now. Prefab() keeps its result, so a template built here isn't
    // looked up again later.
    if (++s_rowsRead % 2 == 0) Prefab();
}

void MatchObjectDefinition::ReadIdentity(const ExcelRow& row) {
    row.Read("Prefab", PrefabName);
    row.Read("Key - Name", m_locKey_Name);
    row.Read("Key - Name - Plural", m_locKey_NamePlural);
    row.ReadIfColumn("Key - Desc", m_locKey_Description);
    row.ReadIfColumn("Key - Action", m_locKey_Action);
    row.ReadIfColumn("Key - Text2", m_locKey_Text2);
    // Needs the name key from above. The English text is stored once and doesn't follow the
    // player's language.
    EnglishName = LanguageManager::GetEnglish(m_locKey_Name);

    row.Read("iLvl", ItemLevel);
    row.Read("Visible Level", VisibleLevel);
    // The array is dereferenced without a test, so the check for a value has to come first.
    if (row.HasValue("Categories")) ParseCategories(*row["Categories"].StringArray());
    // Points into the shared table of rarities, which keeps ownership; it stays null when the cell
    // is empty.
    if (row.HasValue("Rarity")) Rarity = Velmora::Rarity::Rarities.Find(row["Rarity"].Enum<RarityID>());
    row.ReadIfColumn("UI?", IsUIKindOfObject);
    row.Read("On Selected: Game Tip", Selected_GameTip);
    row.ReadIfColumn("On Created: Dialog ID", OnCreatedDialogID);
}

void MatchObjectDefinition::ParseCategories(const std::vector<std::string>& names) {
    for (const std::string& name : names) Categories.push_back(Globals::GetEnumValue<CategoryID>(name));
}

// A kind without a chain key leaves early. It keeps ChainPosition at -1 and is never
// prediscovered, whatever the row says, since that column is read only for kinds with a key.
void MatchObjectDefinition::ReadChain(const ExcelRow& row) {
    row.ReadIfValue("Disc Reward Level", DiscoveryRewardLevel);
    row.Read("Sort Order", CollectionBookSortOrder);
    row.ReadIfColumn("Key - Chain", m_locKey_Chain);
    if (m_locKey_Chain.empty()) return;

    HasChain = true;
    EnglishChainName = LanguageManager::GetEnglish(m_locKey_Chain);
    row.Read("Chain Order", ChainPosition);
    // AddToChain reads HasChain, EnglishChainName and ChainPosition from this object, so all three
    // must be set before the call.
    ChainObj = DiscoveryChain::AddToChain(*this);
    if (!ChainObj) {
        // A refused kind goes on as one without a chain, so HasChain is true only together with a
        // ChainObj. Its Prediscovered value is still read below.
        HasChain = false;
        EnglishChainName.clear();
    }
    row.Read("Prediscovered?", Prediscovered);
    if (Prediscovered) m_discoveryState = DiscoveryItemStateID::Discovered;
}

void MatchObjectDefinition::ReadPlacement(const ExcelRow& row) {
    row.ReadIfValue("W", WidthInTiles);
    row.ReadIfValue("H", HeightInTiles);
    row.ReadIfValue("ZPush", ZPush);
    row.Read("Saves", Saves);
    row.Read("Can Drag", Draggable);
    row.Read("Can Select", Selectable);
    // From here on a draggable object is also selectable. Both flags have to be read before this
    // test.
    if (Draggable && !Selectable) {
        Report("Object " + PrefabName +
               " is set to be draggable but not selectable. This makes no sense. Temporarily letting it be "
               "selectable. Please fix the definition.");
        Selectable = true;
    }
    row.Read("Hide Selection Info and Highlight", HideInfoAndHighlight);
    row.ReadIfValue("Is Egg", IsEgg);
    row.ReadIfValue("Is Dead", IsDeadThing);
    row.ReadIfColumn("Immune to Death Component", ImmuneToDeathComponent);

    // The sheet names the exception and the field the rule, so the value is turned round. Starting
    // from false puts kinds without this column on the grid.
    bool isOffGrid = false;
    row.ReadIfColumn("Off-Grid", isOffGrid);
    RequiresCellPlacement = !isOffGrid;
    row.ReadIfColumn("Allow Drop Far Out Of Bounds", CanDropFarOutOfBounds);
    // Only reported; the flag keeps its value. The test needs RequiresCellPlacement from just
    // above.
    if (CanDropFarOutOfBounds && RequiresCellPlacement) {
        Report("Object " + PrefabName +
               " has CanDropFarOutOfBounds set true, but it isn't an off-grid object.");
    }
    row.ReadIfColumn("On Creation: Keep At Birth Point", KeepAtBirthPoint);
    row.ReadIfColumn("On Created by Other Object: Spawn at Root", SpawnAtSpawnersRoot);
    row.ReadIfColumn("Can Spawn Directly", CanSpawnDirectly);
}

void MatchObjectDefinition::ReadTaps(const ExcelRow& row) {
    auto behavior = std::make_shared<const OnTapBehaviorDefinition>(row);
    // Kept only if it does something, so a null TapBehavior means that a tap has no behaviour.
    if (behavior->HasBehaviors()) TapBehavior = std::move(behavior);
    NumTaps = row["On Tap: Num Taps"].RangeI().value_or(RangeI());
    // The upper end decides: a range of 0 to 0 means endless taps, 1 to 3 means a limit.
    InfiniteTaps = NumTaps.Max < 1;
    row.ReadIfColumn("Tap Confirm?", ConfirmOnTap);
    row.ReadIfColumn("On Tap: Gem Cost", OnTapGemCost);
    row.ReadIfColumn("Tap Arrow?", ShowTapArrowBeforeFirstTap);
    // Hours become seconds: 1.5 gives 5400. An empty cell leaves -1, which means no lock.
    if (row.HasValue("Unlock Hours")) TimedUnlockSeconds = row["Unlock Hours"].Float() * 60 * 60;
}

void MatchObjectDefinition::ReadHarvestAndSpawns(const ExcelRow& row) {
    row.ReadIfValue("Max Concurrent Harvesters", MaxConcurrentHarvesters);
    // The other harvest columns count only with loot. Without it the charges stay 0 and the
    // seconds 0. If the loot is named but can't be found, they are still read and HarvestLoot is
    // null.
    if (row.HasValue("Harvest Loot")) {
        ReadNeededLoot(row, "Harvest Loot", "Harvest Loot", HarvestLoot);
        row.Read("Harvest Seconds", HarvestSeconds);
        row.Read("Harvest Charges", HarvestCharges);
        row.Read("Harvest Timeout Seconds", HarvestTimeoutSeconds);
        row.Read("Harvest Requires Dead Land", HarvestRequiresDeadLand);
        row.Read("Stop Home Harvest?", PreventHomeAutonomyHarvest);
        row.ReadIfColumn("On Harvest: Shrink", ShrinkWithHarvest);
    }
    row.ReadIfColumn("Non Catalog Build Seconds", BuildTime_NonCatalog);
    // SpawnsObjects() asks only whether this object exists, so it is made just for rows that name
    // loot to spawn.
    if (row.HasValue("Loot Spawn Nearby"))
        SpawnDefinition = std::make_shared<const SpawnBehaviorDefinition>(row);
}

// Call it only when the cell has a value, or an empty cell would be reported as a failure. The
// loot must be null beforehand, because a null afterwards is the sign that the lookup failed.
void MatchObjectDefinition::ReadNeededLoot(const ExcelRow& row, const char* column, const char* what,
                                           LootTable*& loot) const {
    SheetReferences::ReadLoot(row, column, loot);
    if (loot) return;
    Report(std::string("Object was supposed to have ") + what +
           ", but there was a problem. Loot Requested: " + row[column].String() +
           " in object: " + PrefabName);
}

void MatchObjectDefinition::ReadLifeAndFight(const ExcelRow& row) {
    row.ReadIfColumn("Lifetime Range", LifetimeRange);
    row.ReadIfColumn("Insta-Death on Die", InstaDeathOnDie);
    SheetReferences::ReadLoot(row, "Lifetime / Tap / Harvest: On Die", DeathLootTable);
    SheetReferences::ReadLoot(row, "Level End Loot Swap", TransformOnLevelWinLootTable);

    row.ReadIfValue("HP", StartingHP);
    // A running maximum over the rows loaded so far. It starts at 1, so kinds without HP, at -1,
    // can't pull it down, and it is never below 1.
    s_maxStartingHPFound = std::max(s_maxStartingHPFound, StartingHP);
    // The HP has to be read before this test. The effect name is kept even when the report is
    // made.
    if (row.ReadIfValue("Destroyed VFX", DieVFXPrefabName) && StartingHP < 1) {
        Report("Object Definition for " + PrefabName +
               " has value for Destroyed VFX, but has no HP defined.");
    }
    SheetReferences::ReadSound(row, "Destroyed SFX", SFX_Destroyed, SFX_Bundle_Destroyed);
    row.ReadIfValue("Can Steal", Stealable);
    if (row.HasValue("Break: Breaks Into")) {
        ReadNeededLoot(row, "Break: Breaks Into", "Break Loot", BreaksInto);
        row.Read("Enemy Breakable", EnemyBreakable);
        row.Read("Dragon Breakable", DragonBreakable);
        // An object that breaks gives exactly two pieces unless the row has its own range.
        BreakIntoCountRange = row["Break: Count Range"].RangeI().value_or(RangeI(2, 2));
    }

    // Only the name is stored; ProjectileDef_BasicAttack() looks it up when somebody asks.
    row.ReadIfColumn("Projectile ID: Basic Attack", m_projectileID);
    row.ReadIfColumn("Attack Initiation Range", AttackInitiationRange);
    row.ReadIfColumn("Attack Distance Range", AttackDistanceRange);
    SheetReferences::ReadLoot(row, "Defeated: Loot 1", OnDefeated_Loot1);
    // The count range belongs to the second loot and stays unset without it.
    if (row.HasValue("Defeated: Loot 2")) {
        SheetReferences::ReadLoot(row, "Defeated: Loot 2", OnDefeated_Loot2);
        row.Read("Defeated: Loot 2 Drop Count Range", OnDefeated_Loot2CountRange);
    }
}

void MatchObjectDefinition::ReadWorth(const ExcelRow& row) {
    row.Read("Strength", Strength);
    row.ReadIfColumn("Uses Dynamic Strength", UsesDynamicStrength);
    row.ReadIfColumn("Float Register 2", FloatRegister2);
    row.ReadIfColumn("Float Register 3", FloatRegister3);
    row.ReadIfValue("Stores Currency Enum", CurrencyTypeStored);
    row.Read("Creation Score", CreationScore);
    row.ReadIfValue("Track Creation in Home Levels", TrackCreationInHomeLevels);
    SheetReferences::ReadLoot(row, "Chain Bonus Loot Drop", ChainBonusLootTable);
    // The two selling rules are read only for a kind with a price. Without one the base value
    // stays -1, and Sellable() says no.
    if (row.ReadIfValue("Sell Value", m_baseSellValue)) {
        row.Read("Confirm Sell?", ConfirmSell);
        // An empty cell leaves NONE, so no category holds back the sale.
        if (row["Stop Sell if Last of Category"].HasValue()) {
            row.Read("Stop Sell if Last of Category", PreventSellIfLastInThisCategory);
        }
    }
    // The gem cost matters only with a chance to duplicate, so it stays 0 for the others.
    if (row.ReadIfValue("Dupe Chance", m_dupeChance)) row.Read("Dupe Cost", DupeCostGems);
}

void MatchObjectDefinition::ReadTakingHome(const ExcelRow& row) {
    if (row.ReadIfValue("Bring Home Cost", TakeHomeCost)) {
        row.Read("Force Home?", ForceIntoTakeHomeList);
        // A cost of 0 can be taken home for nothing, a negative one rules it out. An empty cell
        // leaves it ruled out as well.
        CanTakeHome = TakeHomeCost >= 0;
    }
    row.ReadIfColumn("DAPL", DisallowAsPrefabLoot);
    // Looked up at once, unlike the kind's own template, which may wait until its first use.
    if (row.HasValue("Win Proxy")) WinProxyPrefab = PrefabDB::GetPrefab(row["Win Proxy"].String());
    // The second tier and the power it takes go with the first proxy and are ignored without it.
    if (row.ReadIfColumn("Level Egg Home Proxy", LEVEL_EGG_HomeProxy)) {
        row.Read("LEHP_T2", LEVEL_EGG_HomeProxy_Tier2);
        row.Read("Egg Proxy - Min DP", LEVEL_EGG_Proxy_MinDragonPower);
    }
}

void MatchObjectDefinition::ReadCustomCalls(const ExcelRow& row) {
    // Names become function pointers while loading, so an event later calls its hook without a
    // search by name.
    Event_CreatedFunction = CustomCalls::FindHook(row["On Created: Custom Function"].String());
    Event_DestroyedFunction = CustomCalls::FindDestroyedHook(row["On Destroyed: Custom Function"].String());
    // This column isn't among the required ones, so it is asked for first; the two above are
    // required and are read directly.
    if (row.HasColumn("Adjacent Tile Restored Callback")) {
        Event_AdjacentTileRestored = CustomCalls::FindHook(row["Adjacent Tile Restored Callback"].String());
    }
    SheetReferences::ReadClip(row, "SFX Unique Appear", SFX_UniqueAppearByMatchingSound);
}

}  // namespace Quorlan::Velmora
