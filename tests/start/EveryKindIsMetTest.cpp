#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <vector>

#include "foundation/ExcelTextDatabase.h"
#include "foundation/LoadedXmlData.h"
#include "levels/MapData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

const std::string k_levelLoot = "#LevelLoot_";

/// What the game makes by itself, by the start of its name.
const std::map<std::string, const char*> k_madeByCode{
    {"Alarm_Bonus_", "from reminders that were kept"},
    {"Bones 1", "left by what dies"},
    {"Dazurev_", "sent by a level's scenario, and by caves"},
    {"Dragon_Friend_0_Fragment", "a gift of friends"},
    {"Energy_1", "energy that didn't fit"},
    {"Enemy_Spawn_Nexus_", "an imp on its way"},
    {"Fog_", "hides land"},
    {"Gold_Vault_1", "the starter pack"},
    {"Idol_", "in bundles"},
    {"Key_Cloud_Dungeon", "tells which key lifts the fog"},
    {"LEVEL_EGG", "stands for one of the level's eggs"},
    {"Life_Essence", "life that was left over"},
    {"Life_Particle_", "life that was left over"},
    {"Loot_Orb_", "holds what finds no room"},
    {"Magic_Coin_Overflow", "coins that didn't fit"},
    {"Monument_2", "dragons build it from the first"},
    {"Monument_3", "dragons build it from the second"},
    {"Mystery_Egg_1_Nest", "in bundles"},
    {"Nexus_Dazurev", "an imp on its way"},
    {"NullSkull", "left by what dies"},
    {"ProgressionDupe_Case_", "a second one of what was just merged"},
    {"Purple_Star_1", "falls after a win"},
    {"QuestGiver_Rucksack", "Duze's thanks"},
    {"Reward_Chest_", "a choice after a win"},
    {"Stone_Overflow", "stone that didn't fit"},
    {"TimedBundleChest_", "an offer that falls from the sky"},
    {"Victory_Chest_", "for a level's stars"},
};

/// Follows what leads from one name in the content to the next: a kind to whatever it drops, breaks into or
/// merges into, a loot table to its entries.
class Paths {
  public:
    Paths() {
        for (const auto& file : std::filesystem::directory_iterator(k_content / "sheets"))
            ReadSheet(file.path().stem().string());
    }

    void Meet(const std::string& name) {
        if (!m_met.insert(name).second) return;
        if (name.starts_with(k_levelLoot)) {
            for (const auto& [other, next] : m_next) {
                if (other.ends_with("_" + name.substr(k_levelLoot.size()))) Meet(other);
            }
        }
        const auto next = m_next.find(name);
        if (next == m_next.end()) return;
        for (const std::string& other : std::vector(next->second)) Meet(other);
    }
    void MeetAllThatIsGiven() {
        for (const std::string& name : m_given) Meet(name);
    }
    bool IsMet(const std::string& name) const { return m_met.contains(name); }

    static inline const std::filesystem::path k_content = TestPaths::Build() + "/content";

  private:
    static std::vector<std::string> NamesIn(const ExcelRow& row, const std::string& header) {
        // These ask for a thing, or show it, and don't give it.
        static const std::set<std::string> asks{"Level Completion: Prefab Needed", "Required Discovery",
                                                "Icon Prefab"};
        if (asks.contains(header) || !row.HasValue(header)) return {};
        return row[header].StringArray().value_or(std::vector<std::string>{});
    }

    void ReadSheet(const std::string& sheet) {
        const ExcelTextDatabase database({sheet});
        const auto speaksOf = [&](const char* what) { return sheet.find(what) != std::string::npos; };
        if (speaksOf("Goals") || speaksOf("Dialogs") || speaksOf("Cinematics") || database.Headers.empty())
            return;
        const bool isChained = speaksOf("Definitions") || speaksOf("_Loot ") || speaksOf("Combos");
        for (const ExcelRow& row : database.Rows) {
            const std::string& first = row[database.Headers.front()].String();
            for (const std::string& header : database.Headers) {
                for (const std::string& name : NamesIn(row, header)) {
                    if (!isChained) {
                        m_given.push_back(name);
                    } else if (name != first) {
                        m_next[first].push_back(name);
                    }
                }
            }
        }
    }

    std::map<std::string, std::vector<std::string>> m_next;
    std::vector<std::string> m_given;
    std::set<std::string> m_met;
};

void MeetWhatStandsOnMaps(Paths& paths) {
    for (const auto& file : std::filesystem::directory_iterator(Paths::k_content / "maps/Levels")) {
        if (file.path().extension() != ".tmx") continue;
        const MapData map(LoadedXmlData("Levels/" + file.path().stem().string()));
        for (int x = 0; x < map.m_widthInCells; ++x) {
            for (int y = 0; y < map.m_heightInCells; ++y) {
                const TiledTile* tile = map.Entities.Get({x, y});
                if (tile && tile->Prefab) paths.Meet(tile->Prefab->TemplateName());
            }
        }
    }
}

void MeetWhatEventsGive(Paths& paths) {
    static const std::regex text("\"([^\"]*)\"");
    for (const auto& file : std::filesystem::directory_iterator(Paths::k_content / "events")) {
        std::ifstream stream(file.path());
        const std::string content{std::istreambuf_iterator<char>(stream), {}};
        for (std::sregex_iterator match(content.begin(), content.end(), text), end; match != end; ++match)
            paths.Meet((*match)[1]);
    }
}

class EveryKindIsMetTest : public WholeGameTest {};

// Whatever was drawn, named and translated waits for a player somewhere.
TEST_F(EveryKindIsMetTest, SomethingLeadsToEachKind) {
    Load();
    Paths paths;
    paths.MeetAllThatIsGiven();
    MeetWhatStandsOnMaps(paths);
    MeetWhatEventsGive(paths);
    std::vector<std::string> kinds;
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
        if (kind->IsUIKindOfObject) continue;
        kinds.push_back(name);
        for (const auto& [start, reason] : k_madeByCode) {
            if (name.starts_with(start)) paths.Meet(name);
        }
    }
    ASSERT_GT(kinds.size(), 300u);
    for (const std::string& kind : kinds) {
        EXPECT_TRUE(paths.IsMet(kind))
            << kind
            << ": no map, merge, loot, shop, quest, event or reward leads to it. Put it somewhere, or "
            << "name it above if the game makes it by itself.";
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
