#include <nlohmann/json.hpp>
#include <set>

#include "board/MatchRecipe.h"
#include "creatures/EnemyDefinition.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "creatures/MonsterDefinition.h"
#include "creatures/ProjectileDefinition.h"
#include "economy/DailyChestDefinition.h"
#include "engine/EngineTypes.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "levels/GoalManager.h"
#include "levels/LevelDataManager.h"
#include "levels/LootListDefinition.h"
#include "levels/LootTable.h"
#include "levels/MapData.h"
#include "levels/TilesetManager.h"
#include "objects/kinds/EggNestChestMap.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "start/GameTypes.h"
#include "tests/TestPaths.h"
#include "tests/engine/EngineTest.h"
#include "text/LanguageManager.h"
#include "text/Terms.h"

namespace Quorlan::Velmora {

namespace {

using Names = std::set<std::string, std::less<>>;

enum class Kind { Thing, ThingOrLoot, Term, Level, Tip, Cinematic, Template, Sound };

struct Reference {
    const char* sheet;
    std::vector<const char*> columns;
    Kind kind;
};

const std::vector<const char*> k_thingSheets = {
    "_Data_Object Definitions",          "_Data_Object Definitions - Event", "_Data_Monster Definitions",
    "_Data_Monster Definitions - Event", "_Data_Enemy Definitions",
};

const std::vector<Reference> k_thingReferences = {
    {"", {"Key - Name", "Key - Name - Plural", "Key - Desc", "Key - Chain", "Key - Text2"}, Kind::Term},
    {"", {"Win Proxy", "Level Egg Home Proxy", "LEHP_T2"}, Kind::Thing},
    {"", {"On Tap: Create", "Harvest Loot", "Loot Spawn Nearby", "Break: Breaks Into"}, Kind::ThingOrLoot},
    {"", {"Lifetime / Tap / Harvest: On Die", "Level End Loot Swap"}, Kind::ThingOrLoot},
    {"", {"Defeated: Loot 1", "Defeated: Loot 2", "Chain Bonus Loot Drop"}, Kind::ThingOrLoot},
    {"", {"On Selected: Game Tip"}, Kind::Tip},
    {"", {"On Tap: Audio", "SFX Unique Appear", "Destroyed SFX", "Loot Spawn SFX"}, Kind::Sound},
};

const std::vector<Reference> k_references = {
    {"_Data_Combos", {"Match Input Item", "Default Output"}, Kind::Thing},
    {"_Data_Combos", {"Chance Item 1", "Chance Item 2", "Chance Item 3", "Chance Item 4"}, Kind::ThingOrLoot},
    {"_Data_Combos - Event", {"Match Input Item", "Default Output"}, Kind::Thing},
    {"_Data_Loot Lists", {"Item 1", "Item 2", "Item 3", "Item 4", "Item 5"}, Kind::Thing},
    {"_Data_Levels", {"Key - Banner", "Key - Map Name Override"}, Kind::Term},
    {"_Data_Levels", {"Level Completion: Prefab Needed", "Goal Reward Prefab"}, Kind::Thing},
    {"_Data_Levels", {"Basic Reward Egg", "Rare Reward Egg", "Elite Reward: Egg Nest"}, Kind::Thing},
    {"_Data_Levels", {"Exalted Reward: Egg Nest", "Free Coin 1", "Free Reward Chance 1"}, Kind::Thing},
    {"_Data_Levels", {"Free Reward Chance 2", "Premium Loot", "Progress Reward 1"}, Kind::Thing},
    {"_Data_Levels", {"Level Start Tip", "Tome Tip"}, Kind::Tip},
    {"_Data_Goals", {"Level ID"}, Kind::Level},
    {"_Data_Goals", {"Key - Text", "Key - Help"}, Kind::Term},
    {"_Data_Goals", {"Object Target Prefab Name", "Icon Prefab"}, Kind::Thing},
    {"_Data_Dialogs", {"Speaker Prefab", "Focal Object Prefab"}, Kind::Thing},
    {"_Data_Dialogs", {"Key - Header", "Key - Body"}, Kind::Term},
    {"_Data_Dialogs", {"Cinematics ID"}, Kind::Cinematic},
    {"_Data_Dialogs", {"Show In World Map After Level"}, Kind::Level},
    {"_Data_Shouts", {"Loc Key"}, Kind::Term},
    {"_Data_Catalog - Build", {"Prefab", "Build Site Prefab"}, Kind::Thing},
    {"_Data_Catalog - Shop", {"Prefab", "Required Discovery"}, Kind::Thing},
    {"_Data_TimedShop", {"Loot or Prefab ID"}, Kind::ThingOrLoot},
    {"_Data_Catalog - Dragon Gems", {"Icon Prefab", "Bundle Item 1"}, Kind::Thing},
    {"_Data_DailyChests", {"Chest ID"}, Kind::Thing},
    {"_Data_EggNestChestMap", {"Egg", "Nest", "Chest", "Vault"}, Kind::Thing},
    {"_Data_DailyQuests", {"Requested Item ID"}, Kind::Thing},
    {"_Data_DailyQuests", {"Reward 1 ID", "Bonus Reward ID"}, Kind::ThingOrLoot},
    {"_Data_Projectiles", {"Prefab"}, Kind::Thing},
    {"_Data_Projectiles", {"SFX - Chamber", "SFX - Loop", "SFX - Shoot", "SFX - Hit"}, Kind::Sound},
};

const Names k_sounds = {
#define CLIP(name) #name,
#define BUNDLE(name) #name,
#include "fx/SoundFields.inc"
#undef CLIP
#undef BUNDLE
};

/// The content as it was built.
class PackTest : public EngineTest {
  protected:
    PackTest() {
        UseBuiltContent();
        Engine::Templates::Load();
        for (const char* sheet : k_thingSheets) m_things.merge(Column(sheet, "Prefab"));
        m_loot = Column("_Data_Loot Tables", "Loot Table Name");
        m_loot.merge(Column("_Data_Loot Tables - Event", "Loot Table Name"));
        m_levels = Column("_Data_Levels", "Level ID");
        m_tips = Column("_Data_Dialogs", "Dialog ID");
        m_cinematics = Column("_Data_Cinematics", "Cinematics ID");
    }

    static void UseBuiltContent() {
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        LanguageManager::Initialize();
    }

    static Names Column(const char* sheet, const char* column) {
        Names names;
        for (const ExcelRow& row : ExcelTextDatabase({sheet}).Rows) {
            if (row.HasValue(column)) names.insert(row[column].String());
        }
        return names;
    }

    bool Exists(Kind kind, const std::string& name) const {
        switch (kind) {
            case Kind::Thing:
                return m_things.contains(name);
            case Kind::ThingOrLoot:
                return m_things.contains(name) || m_loot.contains(name) || name.starts_with("#LevelLoot_");
            case Kind::Term:
                return Terms::Find(name) != nullptr;
            case Kind::Level:
                return m_levels.contains(name);
            case Kind::Tip:
                return m_tips.contains(name);
            case Kind::Cinematic:
                return m_cinematics.contains(name);
            case Kind::Template:
                return Engine::Templates::Exists(name);
            case Kind::Sound:
                return k_sounds.contains(name);
        }
        return false;
    }

    void ExpectReferences(const char* sheet, const Reference& reference) const {
        for (const ExcelRow& row : ExcelTextDatabase({sheet}).Rows) {
            for (const char* column : reference.columns) {
                const std::string name = row[column].String();
                if (name.empty()) continue;
                EXPECT_TRUE(Exists(reference.kind, name))
                    << sheet << ": \"" << name << "\" under \"" << column << "\" does not exist; "
                    << row.ToString();
            }
        }
    }

    Names m_things;
    Names m_loot;
    Names m_levels;
    Names m_tips;
    Names m_cinematics;
};

void CollectSprites(const Engine::Json& node, Names& sprites) {
    if (!node.is_structured()) return;
    for (const auto& [key, value] : node.items()) {
        if (key == "sprite" && value.is_string()) sprites.insert(value.get<std::string>());
        CollectSprites(value, sprites);
    }
}

Names DrawnSprites() {
    Names sprites;
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(TestPaths::Source() + "/content/art")) {
        sprites.insert(file.path().stem().string());
    }
    return sprites;
}

}  // namespace

TEST_F(PackTest, WhatSheetsNameExists) {
    for (const char* sheet : k_thingSheets) {
        for (const Reference& reference : k_thingReferences) ExpectReferences(sheet, reference);
    }
    for (const Reference& reference : k_references) ExpectReferences(reference.sheet, reference);
}

FogGroupID FogAt(const MapData& map, QLIndex cell) {
    const TiledTile* tile = map.Fog.Get(cell);
    return tile ? tile->FogGroup : FogGroupID::NONE;
}

/// Each fog can be cleared, and what stands there comes to light whole.
void ExpectSoundFog(const MapData& map, const LevelData& level) {
    std::set<FogGroupID> withKeyhole;
    map.Keyholes.Enumerate([&](QLIndex cell, const TiledTile* keyhole) {
        if (keyhole && FogAt(map, cell) != keyhole->FogGroup) withKeyhole.insert(keyhole->FogGroup);
    });
    map.Fog.Enumerate([&](QLIndex cell, const TiledTile*) {
        const FogGroupID group = FogAt(map, cell);
        EXPECT_TRUE(group == FogGroupID::NONE || level.FogGoals.ContainsKey(group) ||
                    withKeyhole.contains(group))
            << "Nothing clears the fog " << EnumText::Of(group) << " of " << level.LevelID;
    });
    map.Entities.Enumerate([&](QLIndex cell, const TiledTile* tile) {
        const auto* thing =
            tile && tile->Prefab ? MatchObjectDefinition::Find(tile->Prefab->TemplateName()) : nullptr;
        if (!thing) return;
        const QLIndex end = cell + QLIndex{thing->WidthInTiles, thing->HeightInTiles};
        QLIndex::Enumerate(cell, end, [&](QLIndex covered) {
            EXPECT_EQ(FogAt(map, covered), FogAt(map, cell))
                << thing->PrefabName << " at " << cell.ToString() << " of " << level.LevelID
                << " lies under two fogs";
        });
    });
}

/// All loaders in the order of the game's own load; a report of theirs fails the test. They only need the
/// names of templates, so plain ones stand in for all but the sounds.
TEST_F(PackTest, LoadsWithoutAnError) {
    const std::vector<std::string> templates = Engine::Templates::Names();
    Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
    UseBuiltContent();
    RegisterGameTypes();
    Engine::Templates::LoadText(*Engine::Resources::ReadText("templates", "audio"), "audio.json");
    for (const std::string& name : templates) {
        if (!Engine::Templates::Exists(name)) Engine::Templates::LoadText("{\"" + name + "\": {}}", "test");
    }

    Globals::Init();
    EXPECT_NE(TilesetManager::Instance().GetTileset("Land"), nullptr);
    LootTable::LoadLootTables();
    LootListDefinition::LoadPredefinedBundles();
    MatchRecipe::LoadRecipes();
    Engine::Templates::Create("AudioManagerP");
    while (MatchObjectDefinition::LoadMatchObjectDefs().loadState == 0) {
    }
    ProjectileDefinition::LoadProjectileDefinitions();
    while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
    EnemyDefinition::LoadEnemyDefs();
    EnemyScenarioDefinition::LoadEnemyScenarioDefs();
    LevelDataManager::LoadLevelData();
    EXPECT_EQ(LevelDataManager::LevelData.Count(), static_cast<int>(m_levels.size()));
    GoalManager::LoadGoals();
    EggNestChestMap::Load();
    DailyChestDefinition::LoadDailyChestDefinitions();
    EXPECT_EQ(MatchObjectDefinition::Definitions.Count(), static_cast<int>(m_things.size()));
    for (const auto& [name, thing] : MatchObjectDefinition::Definitions)
        EXPECT_EQ(thing->DescriptionShort_Base().find('{'), std::string::npos) << name;

    for (const std::string& level : m_levels) {
        std::vector<std::string> additions;
        for (const char* addition : {" - Add PL2", " - Add PL3", " - Add PL4", " - Add PL5"}) {
            if (level == Globals::k_homeLevelID) additions.push_back("Levels/" + level + addition);
        }
        const MapData map(LoadedXmlData("Levels/" + level), additions);
        EXPECT_GT(map.m_widthInCells, 0) << level;
        ExpectSoundFog(map, *LevelDataManager::GetLevelData(level));
    }
}

TEST_F(PackTest, EveryLanguageCanBeChosen) {
    const auto languages = nlohmann::json::parse(*Engine::Resources::ReadText("texts", "languages"));
    EXPECT_EQ(LanguageManager::ChoosableLanguages().size(), languages.size())
        << "text/LanguageManager.cpp doesn't say what each of them calls itself.";
}

/// An entry that names a later table would be taken for a thing.
TEST_F(PackTest, LootTablesNameThingsAndEarlierTables) {
    Names earlier;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Loot Tables"}).Rows) {
        for (const char* column : {"Default Item", "Item 1", "Item 2", "Item 3", "Item 4", "Item 5"}) {
            const std::string name = row[column].String();
            EXPECT_TRUE(name.empty() || m_things.contains(name) || earlier.contains(name))
                << "\"" << name << "\" in " << row.ToString();
        }
        earlier.insert(row["Loot Table Name"].String());
    }
}

/// Each is told once, so the second level would begin without a word.
TEST_F(PackTest, NoTwoLevelsBeginWithTheSameTip) {
    Names told;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Levels"}).Rows) {
        const std::string tip = row["Level Start Tip"].String();
        EXPECT_TRUE(tip.empty() || told.insert(tip).second) << tip << " in " << row.ToString();
    }
}

/// Two chains of one English name would become one, and a chain begins with its first kind.
TEST_F(PackTest, ChainsAreWholeAndBeginWithTheirFirstKind) {
    std::map<std::string, std::vector<int>> chains;
    for (const char* sheet : k_thingSheets) {
        for (const ExcelRow& row : ExcelTextDatabase({sheet}).Rows) {
            if (!row.HasValue("Key - Chain")) continue;
            std::vector<int>& chain = chains[*Terms::Find(row["Key - Chain"].String())];
            chain.push_back(row["Chain Order"].Int32());
            EXPECT_EQ(chain.size(), static_cast<std::size_t>(chain.back())) << row.ToString();
        }
    }
    EXPECT_GT(chains.size(), 10u);
}

TEST_F(PackTest, LiveEventsNameWhatExists) {
    const std::map<std::string, Kind> kinds = {
        {"RewardObjectID", Kind::Thing}, {"PrefabName", Kind::Thing},
        {"RewardId", Kind::Thing},       {"object_id", Kind::Thing},
        {"level_name", Kind::Level},     {"event_localized_name_key", Kind::Term}};
    const Names drawn = DrawnSprites();
    const std::function<void(const Engine::Json&)> check = [&](const Engine::Json& node) {
        if (!node.is_structured()) return;
        for (const auto& [key, value] : node.items()) {
            check(value);
            if (key == "CurrencyToPrefabNameDict") {
                for (const std::string thing : value) EXPECT_TRUE(Exists(Kind::Thing, thing)) << thing;
            }
            const std::string name = value.is_string() ? value.get<std::string>() : "";
            if (name.empty()) continue;
            const auto kind = kinds.find(key);
            if (kind != kinds.end()) {
                EXPECT_TRUE(Exists(kind->second, name)) << key << ": " << name;
            }
            if (key == "ResourceIcon" || key.ends_with("_sprite_name")) {
                EXPECT_TRUE(drawn.contains(name)) << key << ": " << name;
            }
        }
    };
    for (const std::string& file : Engine::Resources::Names("events")) {
        SCOPED_TRACE(file);
        check(Engine::Json::parse(*Engine::Resources::ReadText("events", file)));
    }
}

TEST_F(PackTest, EveryThingHasATemplateAndEverySpriteIsDrawn) {
    for (const std::string& thing : m_things) EXPECT_TRUE(Exists(Kind::Template, thing)) << thing;
    const Names drawn = DrawnSprites();
    for (const std::string& name : Engine::Templates::Names()) {
        Names sprites;
        ASSERT_NO_THROW(CollectSprites(Engine::Templates::Merge({{"extends", name}}), sprites)) << name;
        for (const std::string& sprite : sprites) {
            EXPECT_TRUE(drawn.contains(sprite)) << "template " << name << " shows " << sprite;
        }
    }
}

/// With the components, sprites, sounds and references that it names.
TEST_F(PackTest, EveryTemplateCanBeMade) {
    Engine::RegisterEngineTypes();
    RegisterGameTypes();
    for (const std::string& name : Engine::Templates::Names()) {
        EXPECT_NE(Engine::Templates::Look(name), nullptr) << name;
    }
}

TEST_F(PackTest, MapsAreMadeOfKnownThings) {
    for (const std::string& name : Engine::Resources::Names("maps")) {
        if (!name.starts_with("Levels/") || name.starts_with("Levels/Level_")) continue;
        const LoadedXmlData file(name);
        const XmlDataItem* tileset = file.Data().GetFirstElementWithName("tileset");
        ASSERT_NE(tileset, nullptr) << name;
        for (const XmlDataItem& tile : tileset->DataItems.Item("tile")) {
            const XmlDataItem& property =
                *tile.GetFirstElementWithName("properties")->GetFirstElementWithName("property");
            if (property.Attribute("name") != "prefab") continue;
            const std::string& prefab = property.Attribute("value");
            EXPECT_TRUE(Exists(name == "Levels/Land" ? Kind::Template : Kind::Thing, prefab))
                << name << ": " << prefab;
        }
    }
    for (const std::string& level : m_levels) {
        EXPECT_TRUE(Engine::Resources::FindPath("maps", "Levels/" + level)) << level << " has no map";
    }
}

}  // namespace Quorlan::Velmora
