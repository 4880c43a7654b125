#include <array>
#include <cctype>
#include <map>
#include <memory>
#include <sstream>
#include <string>
#include <vector>

#include "board/Component_FilledWithDeath.h"
#include "creatures/Enemy.h"
#include "creatures/Shouts.h"
#include "economy/Currencies.h"
#include "levels/Goal.h"
#include "levels/GoalManager.h"
#include "levels/LevelDataManager.h"
#include "save/SaveData_Level.h"
#include "tests/objects/PlayedBoardTest.h"

namespace Quorlan::Velmora {
namespace {

struct Scene {
    const char* deed;
    /// The top row first: "." is living land, "#" dead. One "@" is dropped onto its like, which are "A" on
    /// living land and "a" on dead, or onto "+", dead land beside them. "D" is a dragon that is sent to "T",
    /// a tree, or "I", an imp. "$" is a coin.
    std::vector<std::string> rows;
    /// This may win the level.
    std::string gives;
    /// To a dragon: it also comes to whoever taps on what is to be done, and forgets it when the game ends.
    bool isOrder = false;
};

struct Hand {
    const char* name;
    float seconds;
    /// Before it lets go.
    float rest;
};
constexpr std::array k_hands{Hand{"slowly", 0.5f, 0.5f}, Hand{"quickly", 0.1f, 0},
                             Hand{"quickly, then hesitating", 0.1f, 0.5f}, Hand{"at once", 0, 0}};

enum class Event { Nothing, Save, Question, Touch, Kill };

/// To do a deed.
struct Way {
    Hand hand = k_hands.front();
    bool taps = false;
    int framesPerSecond = 60;
    /// That comes in between, so long after the hand has let go.
    Event event = Event::Nothing;
    float secondsBefore = 0;
    bool wins = false;
    /// Which of the equal ones.
    std::size_t taken = 0;
    std::size_t target = 0;

    float Frame() const { return 1 / static_cast<float>(framesPerSecond); }
    std::string ToString() const {
        std::ostringstream text;
        text << (taps ? "by taps" : hand.name) << ", at " << framesPerSecond << " frames a second, "
             << EnumText::Of(event) << " after " << secondsBefore << " s" << (wins ? ", as the win" : "")
             << ", " << taken << " onto " << target;
        return text.str();
    }
};

/// However it is done, and whatever comes in between: things, land, goals, points and purses are the same
/// afterwards. A calm hand does each deed first, then chance looks for a way that leads elsewhere.
class SameDeedSameResultTest : public PlayedBoardTest {
  protected:
    static constexpr const char* k_coin = "Magic_Coin_1_Root";

    SameDeedSameResultTest() {
        EnemyDefinition::LoadEnemyDefs();
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        Shouts::LoadShouts();
        LootTable::SetLevelLootPrefix("Grasslands_");
        // Nobody does anything by himself.
        Monster::Cheat_AllAutonomyOn = false;
        dynamic_cast<EnemyDefinition&>(Kind(k_imp)).IdleTimeRange = {1000, 1000};
        LevelDataManager::LoadLevelData();
        GoalManager::LoadGoals();
        // One of each type.
        LevelData::Goals& goals = data.ActiveStarGoals;
        for (const std::unique_ptr<Goal>& goal : GoalManager::AllGoals) {
            if (std::ranges::find(goals, goal->GoalType, &Goal::GoalType) == goals.end())
                goals.push_back(goal.get());
        }
    }
    ~SameDeedSameResultTest() override { Monster::Cheat_AllAutonomyOn = true; }

    Way AnyWay(const Scene& scene) {
        constexpr std::array k_framesPerSecond{60, 30, 12};
        return {.hand = k_hands[Draw(k_hands.size())],
                .taps = scene.isOrder && Draw(2) == 0,
                .framesPerSecond = k_framesPerSecond[Draw(k_framesPerSecond.size())],
                .event = static_cast<Event>(Draw(scene.isOrder ? 4 : 5)),
                .secondsBefore = static_cast<float>(Draw(10)) / 10,
                .wins = Draw(2) == 0,
                .taken = Draw(2),
                .target = Draw(2)};
    }
    std::string Play(const Scene& scene, const Way& way) {
        data.LevelCompletion_PrefabName = way.wins ? scene.gives : "";
        data.LevelCompletion_PrefabAmount = 1;
        Currencies::SetCurrencyAmount(CurrencyID::Emblems, 0, false);
        GoalManager::ResetCurrentGoals();
        Enter(scene);
        LayOut(scene);
        StartPlaying();
        Do(way);
        Pass(way.secondsBefore, way.Frame());
        if (way.event == Event::Save) m_visit->GetSaveDataObject();
        if (way.event == Event::Question) m_visit->TryWinByWhatMerges();
        if (way.event == Event::Touch) {
            for (const Cell* cell : board->DeadCells) cell->DeathComponent()->TryShowMeterFromPlayerTouch();
        }
        if (way.event == Event::Kill) Restart(scene);
        WaitUntilAllLiesStill(way.Frame());
        return Result();
    }

  private:
    static constexpr const char* k_imp = "Dazurev_1_Root";

    std::size_t Draw(std::size_t count) {
        return static_cast<std::size_t>(m_chance.Int(0, static_cast<std::int64_t>(count) - 1));
    }
    void Enter(const Scene& scene) {
        BeginBoard(static_cast<int>(scene.rows[0].size()), static_cast<int>(scene.rows.size()));
        m_visit = std::make_unique<Level>("Test", data);
        Game::CurrentLevel = m_visit.get();
    }
    void LayOut(const Scene& scene) {
        static const std::map<char, const char*> k_kinds{
            {'@', A},     {'A', A},     {'B', B}, {'D', "Dragon_Crimson_1_Root"}, {'T', "Fruit_Tree_4"},
            {'I', k_imp}, {'$', k_coin}};
        m_taken.clear();
        m_targets.clear();
        m_targetLand = nullptr;
        for (Cell* cell : board->AllCells) {
            const char letter = scene.rows[board->Height() - 1 - cell->YIndex()][cell->XIndex()];
            if (letter == '#' || letter == '+' || std::islower(letter)) cell->MakeDead(1);
            if (letter == '+') m_targetLand = cell;
            const auto kind = k_kinds.find(static_cast<char>(std::toupper(letter)));
            if (kind == k_kinds.end()) continue;
            DrawnObject& thing = *DrawnObject::Create(kind->second);
            thing.SetRootPosition(cell->Center());
            if (thing.RequiresCellPlacement())
                thing.OccupyMetaCell(board->GetMetaCell(cell->XIndex(), cell->YIndex(), 1, 1));
            const bool isTaken = letter == '@' || letter == 'D';
            if (kind->second != B) (isTaken ? m_taken : m_targets).push_back(&thing);
        }
        WaitUntilAllLiesStill();
    }
    void StartPlaying() {
        m_visit->LoadComplete = true;
        m_visit->LoadComplete_StartPlaying();
    }
    void Do(const Way& way) const {
        const auto pixelOf = [&](const DrawnObject::List& things, std::size_t index) {
            return finger->PixelOf(things[index % things.size()]->DrawnCenter().XY());
        };
        const Engine::Vec2 target =
            m_targetLand ? finger->PixelOf(m_targetLand->Center()) : pixelOf(m_targets, way.target);
        if (way.taps || m_taken.empty()) {
            for (int taps = 0; taps < 2; ++taps) Touch(target, target, 0, 0, way.Frame());
        } else {
            Touch(pixelOf(m_taken, way.taken), target, way.hand.seconds, way.hand.rest, way.Frame());
        }
    }
    /// With what a save holds now.
    void Restart(const Scene& scene) {
        const SaveData_Level record = m_visit->GetSaveDataObject();
        SaveData_Level::CurrentLoadedData = std::make_unique<SaveData_Level>(record);
        Enter(scene);
        SaveData_Level::DisposeLoadedData();
        m_visit->Points = record.m_currentPoints;
        m_visit->LevelComplete = record.m_levelComplete;
        StartPlaying();
    }
    std::string Result() const {
        std::ostringstream result;
        for (const auto& [kind, count] : CountAll()) result << count << ' ' << kind << '\n';
        for (int y = board->Height() - 1; y >= 0; --y) {
            for (int x = 0; x < board->Width(); ++x) result << (board->GetCell(x, y)->Dead() ? '#' : '.');
            result << '\n';
        }
        for (const Goal* goal : data.ActiveStarGoals)
            result << EnumText::Of(goal->GoalType) << ' ' << goal->TimesDoneSoFar << '\n';
        result << m_visit->Points << " points, " << Currencies::GetCurrencyAmount(CurrencyID::Emblems)
               << " coins";
        return result.str();
    }

    std::unique_ptr<Level> m_visit;
    DrawnObject::List m_taken;
    DrawnObject::List m_targets;
    const Cell* m_targetLand = nullptr;
    Engine::Random::Source m_chance{1};
};

TEST_F(SameDeedSameResultTest, HoweverItIsDone) {
    constexpr int k_waysOfEach = 30;
    const Scene scenes[] = {
        {"a merge", {"@.....", "......", "..AA..", ".....@"}, B},
        {"a merge on dead land", {"@.....", "......", "..aa..", ".....@"}, B},
        {"a merge in the midst of dead land", {"@.....", "..###.", "..aa..", ".###.@"}, B},
        {"a merge beside dead land", {"@.....", "@..+..", "..aa..", "......"}, B},
        {"a merge of five", {"@.....", "..aa..", "..aa..", ".....@"}, B},
        {"a chain", {"@.....", "..BB..", "..AA..", ".....@"}, C},
        {"a chain on dead land", {"@.....", ".B##..", "..aa##", ".B##.@"}, C},
        {"a harvest", {".D....", "......", "...T..", "......"}, A, true},
        {"a fight", {".D....", "......", "...I..", "......"}, k_coin, true},
        {"a coin", {"......", "......", "...$..", "......"}, ""},
    };
    for (const Scene& scene : scenes) {
        const std::string expected = Play(scene, {});
        EXPECT_THAT(expected, testing::HasSubstr(scene.gives)) << scene.deed;
        for (int i = 0; i < k_waysOfEach; ++i) {
            const Way way = AnyWay(scene);
            EXPECT_EQ(Play(scene, way), expected) << scene.deed << ", " << way.ToString();
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
