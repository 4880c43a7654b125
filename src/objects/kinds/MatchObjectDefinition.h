#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/sound/AudioClip.h"
#include "foundation/CategoryID.h"
#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Ranges.h"
#include "foundation/SheetInSteps.h"
#include "foundation/UberDictionary.h"
#include "objects/taps/CustomCalls.h"

namespace Quorlan::Velmora {

class DiscoveryChain;
class DrawnObject;
class LootTable;
class MatchRecipe;
class MetaCell;
class MonsterDefinition;
class OnTapBehaviorDefinition;
class ProjectileDefinition;
class Rarity;
class SpawnBehaviorDefinition;

enum class MatchObjectDefinitionTypeID : std::int32_t { Base, Monster, Enemy };
enum class DiscoveryItemStateID : std::int32_t {
    NONE,
    Undiscovered,
    JustDiscoveredAndUnlockable,
    Discovered
};

/// All that is known of one kind of board object: an item, chest, egg, building, dragon or enemy. One row of
/// the definition sheets each; the fields are the row's, named by what they mean to the game.
class MatchObjectDefinition {
  public:
    /// By template name, in the order of the sheets. They live as long as the game.
    static UberDictionary<std::string, MatchObjectDefinition*> Definitions;
    /// Template names of the kinds that were tapped at least once.
    static std::vector<std::string> TapArrow_EverTappedList;
    /// As for a new player.
    static void ResetDiscoveries();
    static std::int32_t s_maxStartingHPFound;

    static constexpr float k_firstTimeDupeChanceBonus = 0.1f;

    /// Null for an unknown name, without a report.
    static MatchObjectDefinition* Find(std::string_view prefabName);

    /// Reads the next rows of the object sheets; the data load calls it once a frame.
    static LoadProgress LoadMatchObjectDefs();
    static void CleanUpAfterLoad();
    /// Reports a name that is taken. Loaders ask before they read a row: a row that will be dropped must not
    /// take a place in a chain.
    static bool IsNewDefinition(const std::string& prefabName);
    static void AddDefinitionToDictionary(std::unique_ptr<MatchObjectDefinition> definition);

    MatchObjectDefinition() = default;
    MatchObjectDefinition(const MatchObjectDefinition&) = delete;
    virtual ~MatchObjectDefinition();

    /// Fills the fields that all kinds have.
    void LoadRowBaseData(const ExcelRow& row);

    // --- identity and texts ---
    std::string PrefabName;
    MatchObjectDefinitionTypeID Type = MatchObjectDefinitionTypeID::Base;
    std::string EnglishName;
    std::string m_locKey_Name;
    std::string m_locKey_NamePlural;
    std::string m_locKey_Description;
    std::string m_locKey_Chain;
    std::string m_locKey_Action;
    std::string m_locKey_Text2;
    const Velmora::Rarity* Rarity = nullptr;
    std::vector<CategoryID> Categories;
    std::int32_t ItemLevel = 1;
    /// As the player reads it; below 1 there is none.
    std::int32_t VisibleLevel = -1;
    /// An object that belongs to the interface.
    bool IsUIKindOfObject = false;
    std::string Selected_GameTip;
    std::string OnCreatedDialogID;

    // --- discovery ---
    bool HasChain = false;
    std::string EnglishChainName;
    /// From 1.
    std::int32_t ChainPosition = -1;
    std::shared_ptr<DiscoveryChain> ChainObj;
    DiscoveryItemStateID m_discoveryState = DiscoveryItemStateID::Undiscovered;
    /// New players know it.
    bool Prediscovered = false;
    std::int32_t DiscoveryRewardLevel = 0;
    std::int32_t CollectionBookSortOrder = 0;

    // --- on the board ---
    std::int32_t WidthInTiles = 1;
    std::int32_t HeightInTiles = 1;
    float ZPush = 0;
    /// Without it the object stands anywhere, off the grid.
    bool RequiresCellPlacement = true;
    bool CanDropFarOutOfBounds = false;
    bool KeepAtBirthPoint = false;
    bool SpawnAtSpawnersRoot = false;
    bool CanSpawnDirectly = true;
    bool Saves = false;
    bool Draggable = false;
    bool Selectable = false;
    bool HideInfoAndHighlight = false;
    bool IsEgg = false;
    bool IsFog = false;
    bool IsDeadThing = false;
    bool ImmuneToDeathComponent = false;
    std::shared_ptr<const Velmora::MatchRecipe> MatchRecipe;

    // --- taps ---
    std::shared_ptr<const OnTapBehaviorDefinition> TapBehavior;
    RangeI NumTaps;
    bool InfiniteTaps = false;
    bool ConfirmOnTap = false;
    std::int32_t OnTapGemCost = 0;
    bool EverTapped = false;
    bool ShowTapArrowBeforeFirstTap = false;
    /// Below 0 there is no time lock.
    float TimedUnlockSeconds = -1;

    // --- harvest and work ---
    LootTable* HarvestLoot = nullptr;
    float HarvestSeconds = 0;
    float HarvestTimeoutSeconds = 0;
    /// 0 never runs out.
    std::int32_t HarvestCharges = 0;
    std::int32_t MaxConcurrentHarvesters = 1;
    bool HarvestRequiresDeadLand = false;
    bool PreventHomeAutonomyHarvest = false;
    bool ShrinkWithHarvest = false;
    float BuildTime_NonCatalog = 0;
    std::shared_ptr<const SpawnBehaviorDefinition> SpawnDefinition;

    // --- life, fight and death ---
    std::optional<RangeF> LifetimeRange;
    bool InstaDeathOnDie = false;
    LootTable* DeathLootTable = nullptr;
    LootTable* TransformOnLevelWinLootTable = nullptr;
    std::int32_t StartingHP = -1;
    bool Stealable = false;
    bool EnemyBreakable = false;
    bool DragonBreakable = false;
    LootTable* BreaksInto = nullptr;
    std::optional<RangeI> BreakIntoCountRange;
    std::string DieVFXPrefabName;
    const Engine::AudioClip* SFX_Destroyed = nullptr;
    Engine::AudioClips SFX_Bundle_Destroyed;
    LootTable* OnDefeated_Loot1 = nullptr;
    LootTable* OnDefeated_Loot2 = nullptr;
    std::optional<RangeI> OnDefeated_Loot2CountRange;
    float AttackInitiationRange = 0;
    std::optional<RangeF> AttackDistanceRange;

    // --- worth ---
    float Strength = 0;
    bool UsesDynamicStrength = false;
    /// What a kind's own behaviour makes of them; a dragon home: minutes of sleep, discount in percent.
    float FloatRegister2 = 0;
    float FloatRegister3 = 0;
    CurrencyID CurrencyTypeStored = CurrencyID::NONE;
    std::int32_t CreationScore = 0;
    bool TrackCreationInHomeLevels = false;
    LootTable* ChainBonusLootTable = nullptr;
    /// Below 0 it can't be sold.
    std::int32_t m_baseSellValue = -1;
    bool ConfirmSell = false;
    CategoryID PreventSellIfLastInThisCategory = CategoryID::NONE;
    std::int32_t DupeCostGems = 0;
    float m_dupeChance = 0;

    // --- taking home ---
    bool CanTakeHome = false;
    std::int32_t TakeHomeCost = 0;
    bool ForceIntoTakeHomeList = false;
    bool DisallowAsPrefabLoot = false;
    ObjectTemplate WinProxyPrefab = nullptr;
    std::string LEVEL_EGG_HomeProxy;
    std::string LEVEL_EGG_HomeProxy_Tier2;
    std::int32_t LEVEL_EGG_Proxy_MinDragonPower = 0;

    // --- custom calls; null for none ---
    CustomCalls::Hook Event_CreatedFunction = nullptr;
    CustomCalls::DestroyedHook Event_DestroyedFunction = nullptr;
    CustomCalls::Hook Event_AdjacentTileRestored = nullptr;
    const Engine::AudioClip* SFX_UniqueAppearByMatchingSound = nullptr;

    // --- what follows from the fields ---
    /// Looked up on first use; a missing template is reported and gives null.
    ObjectTemplate Prefab() const;
    const ProjectileDefinition* ProjectileDef_BasicAttack() const;
    std::int32_t AreaInTiles() const { return WidthInTiles * HeightInTiles; }
    MonsterDefinition* AsMonsterDef();
    bool IsAMonsterDef() const { return Type == MatchObjectDefinitionTypeID::Monster; }
    bool HasCategory(CategoryID category) const;
    bool HasVisibleLevel() const { return VisibleLevel > 0; }
    bool HasDiscoveryBonus() const { return DiscoveryRewardLevel > 0; }
    bool IsWonder() const { return !HasVisibleLevel() && ChainPosition > 4; }
    /// Dead things are sold at home only.
    bool Sellable() const;
    std::int32_t SellValue() const { return Sellable() ? m_baseSellValue : 0; }
    bool Matchable() const { return MatchRecipe != nullptr; }
    bool HarvestIsExhaustible() const { return HarvestCharges > 0; }
    bool SpawnsObjects() const { return SpawnDefinition != nullptr; }
    bool DiesAfterTimeout() const { return LifetimeRange.has_value(); }
    bool IsDecayObject() const { return TransformOnLevelWinLootTable != nullptr; }
    bool HasHP() const { return StartingHP > 0; }
    bool Shoots() const { return ProjectileDef_BasicAttack() != nullptr; }
    bool HasDupeChance() const { return m_dupeChance > 0; }
    /// A little higher until the kind is discovered.
    float DupeChance() const;
    float GetStrength() const { return Strength; }

    // --- texts in the current language ---
    std::string Name() const;
    std::string NamePlural() const;
    std::string ChainName() const;
    std::string ActionText() const;
    std::string Text2() const;
    /// With "{AMOUNT}" and "{MINUTES}" as the sheet has them: the room of a storage, the sleep in a home.
    std::string DescriptionShort_Base() const;
    std::string InfoPanelHeadlineText() const;
    /// Empty without a visible level.
    std::string GetVisibleLevelText() const;
    std::string GetVisibleLevelTextShortParenthetical() const;

    // --- making objects ---
    DrawnObject* CreateInstance() const;
    /// What one merge gives, drawn anew at each call; empty, with a report, when the kind doesn't merge.
    std::vector<ObjectTemplate> GetMatchOutputList() const;
    /// An occupied meta-cell is reported and gives null.
    DrawnObject* CreateInMetaCell(const MetaCell& target, bool isLevelLoad = false,
                                  bool isFromFreshMapData = false) const;
    DrawnObject* CreateInMetaCell_SwoopFrom(const MetaCell& target, Engine::Vec2 from,
                                            bool isLevelLoad = false) const;

  private:
    void ReadIdentity(const ExcelRow& row);
    void ReadChain(const ExcelRow& row);
    void ReadPlacement(const ExcelRow& row);
    void ReadTaps(const ExcelRow& row);
    void ReadHarvestAndSpawns(const ExcelRow& row);
    /// Reports what it can't find: `what` says for what the object needs it.
    void ReadNeededLoot(const ExcelRow& row, const char* column, const char* what, LootTable*& loot) const;
    void ReadLifeAndFight(const ExcelRow& row);
    void ReadWorth(const ExcelRow& row);
    void ReadTakingHome(const ExcelRow& row);
    void ReadCustomCalls(const ExcelRow& row);
    void ParseCategories(const std::vector<std::string>& names);
    std::string VisibleLevelText(const char* term) const;
    void Report(const std::string& problem) const;

    std::string m_projectileID;
    mutable const ProjectileDefinition* m_projectile = nullptr;
    mutable ObjectTemplate prefab = nullptr;
    mutable bool prefabIsLoad = false;
};

}  // namespace Quorlan::Velmora
