/*
 * Plays whole evenings, in levels and in the camp, and measures whether there was enough to do.
 * Play looks at where the game is on each round: in the camp it calls LookAfterTheCamp, in a level
 * PlayLevel, and on the map it chooses where to go next. All three write into one Evening, which
 * the test prints and hands to Judge. The engine's clock drives everything: it ends the evening,
 * sorts moves into minutes and is set forward between evenings. Some members outlast an evening,
 * such as the levels lost and the count of evenings without a goal.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <iomanip>
#include <iostream>
#include <iterator>
#include <map>
#include <set>

#include "board/Board.h"
#include "board/FogMap.h"
#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "economy/QLDailyChestsManager.h"
#include "economy/TimedShop.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "foundation/Globals.h"
#include "levels/Goal.h"
#include "levels/GoalManager.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "tests/levels/CampPlayer.h"
#include "tests/levels/JourneyTest.h"
#include "tests/levels/LevelChoice.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"

namespace Quorlan::Velmora {
namespace {

using CampStyle = CampPlayer::Style;

/// What one evening had to offer.
struct Evening {
    // A minute with fewer moves than this is quiet; exactly 5 is still busy.
    static constexpr float k_busyMoves = 5;

    int levelsWon = 0;
    int levelsLost = 0;
    /// By the minute, in levels and in the camp.
    std::vector<float> moves;
    int campMoves = 0;
    double campSeconds = 0;
    int landOpened = 0;
    int goalsMet = 0;
    /// That he had never seen.
    std::vector<std::string> newKinds;
    std::int32_t earned = 0;
    std::int32_t spent = 0;
    std::int32_t gems = 0;
    std::int32_t dragonPower = 0;
    /// All that he has, from levels and camp.
    int stars = 0;

    int QuietMinutes() const {
        return static_cast<int>(
            std::ranges::count_if(moves, [](float count) { return count < k_busyMoves; }));
    }
    // The longest row of quiet minutes, where a busy one sets the count back to 0. For 6, 2, 3, 7,
    // 1 moves it is 2, though QuietMinutes gives 3.
    int LongestQuiet() const {
        int longest = 0;
        int now = 0;
        for (const float count : moves) {
            now = count < k_busyMoves ? now + 1 : 0;
            longest = std::max(longest, now);
        }
        return longest;
    }
    float CampMovesAMinute() const {
        constexpr double k_minute = 60;
        // Less than a minute in the camp counts as a whole one, so a short visit gives no wild
        // rate and no visit doesn't divide by zero. 3 moves in 20 seconds give 3, and 30 moves in
        // 120 seconds give 15.
        return static_cast<float>(campMoves * k_minute / std::max(campSeconds, k_minute));
    }
};

constexpr const char* k_heads =
    "evening | won | lost | moves/min in camp | quiet min | longest | land | goals | power | stars | "
    "new kinds | earned | spent | gems";

// Widths follow the words in k_heads, so a changed heading needs its width changed here. The first
// column, the number of the evening, is missing because the test prints it itself.
std::ostream& operator<<(std::ostream& out, const Evening& evening) {
    return out << std::setw(3) << evening.levelsWon << " | " << std::setw(4) << evening.levelsLost << " | "
               << std::setw(17) << std::fixed << std::setprecision(1) << evening.CampMovesAMinute() << " | "
               << std::setw(9) << evening.QuietMinutes() << " | " << std::setw(7) << evening.LongestQuiet()
               << " | " << std::setw(4) << evening.landOpened << " | " << std::setw(5) << evening.goalsMet
               << " | " << std::setw(5) << evening.dragonPower << " | " << std::setw(5) << evening.stars
               << " | " << std::setw(9) << evening.newKinds.size() << " | " << std::setw(6) << evening.earned
               << " | " << std::setw(5) << evening.spent << " | " << std::setw(4) << evening.gems;
}

/// Somebody who plays each evening: levels while there is energy, the camp in between. Levels and camp are
/// really played; the clock on the wall moves with them.
class EveningsTest : public JourneyTest {
  protected:
    static constexpr double k_someEvening = 1780336800;

    Evening Play(CampStyle style, float minutes) {
        // What belongs to one evening is set back here, while wantsLevel, choice and withoutGoal
        // carry over from the last. Part of a minute at the end gets no entry of its own: 8.5
        // minutes make 8.
        now = {};
        hasPlayedAll = false;
        now.moves.resize(static_cast<std::size_t>(minutes));
        begin = Engine::Time::Utc();
        end = begin + minutes * 60;
        coins = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
        // Known kinds and goals met are taken before the first move, since what is new is found by
        // comparing with them afterwards.
        const std::set<std::string> known = KnownKinds();
        const int met = GoalsMet();
        CampPlayer player(style);
        while (Engine::Time::Utc() < end && !HasFatalFailure()) {
            if (Game::InAHomeArea()) {
                LookAfterTheCamp(player, style);
            } else if (!Game::InWorld()) {
                // Neither in the camp nor on the map means that a level is loaded.
                PlayLevel(style);
            } else if (LevelData* level =
                           IsOpen(Globals::k_homeLevelID) && !wantsLevel ? nullptr : choice.Next()) {
                // Cleared as soon as a level is entered, so that back on the map he goes to the
                // camp first, if that is open.
                wantsLevel = false;
                Enter(level->LevelID);
            } else {
                // Coming here while he wants a level means that there was none to choose. Energy
                // is looked at too, so that a lack of it isn't taken for having played everything.
                // Once this is set, LookAfterTheCamp no longer leaves for the map.
                hasPlayedAll = wantsLevel && Currencies::CanAfford(CurrencyID::Energy, k_energyForALevel);
                Enter(Globals::k_homeLevelID);
            }
        }
        // Both sides have to be sorted for this, which a std::set is by itself.
        std::ranges::set_difference(KnownKinds(), known, std::back_inserter(now.newKinds));
        now.goalsMet = GoalsMet() - met;
        // This is what he holds at the end, not what he gained, and so are power and stars; only
        // goals are a difference.
        now.gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);
        now.dragonPower = Monster::TryGetCampDragonPower();
        now.stars = LevelDataManager::TotalStarsEarned();
        // The test calls Start for the next evening, so what was done in this one is written to
        // the save first.
        SaveSet::SaveNow();
        return now;
    }

    /// By name.
    static std::set<std::string> KnownKinds() {
        std::set<std::string> names;
        for (const auto& [prefab, kind] : MatchObjectDefinition::Definitions) {
            if (kind->m_discoveryState != DiscoveryItemStateID::Undiscovered) names.insert(kind->Name());
        }
        return names;
    }

    static const LevelData& Camp() { return *LevelDataManager::GetLevelData(Globals::k_homeLevelID); }
    static int GoalsMet() {
        // Who is somewhere else has them only in his save.
        GoalManager::InitActiveGoalsWithSaveFileData(Globals::k_homeLevelID);
        return Camp().GoalsCompleteInAllChains();
    }
    /// As the camp shows them, with how far each has come.
    static std::vector<std::string> OpenGoals() {
        std::vector<std::string> goals;
        for (const Goal* goal : Camp().ActiveStarGoals) {
            if (!goal->m_completed) goals.push_back(goal->Text() + ": " + goal->CountLabelText());
        }
        return goals;
    }

    static void Tell(const char* subject, const std::vector<std::string>& things) {
        std::cout << subject << ":";
        for (const std::string& thing : things) std::cout << " " << thing << ";";
        std::cout << std::endl;
    }

    /// What there is most of in the camp, to see what takes it over.
    static std::vector<std::string> MostCommonThings() {
        if (!Game::InAHomeArea()) return {};
        std::map<std::string, int> counts;
        for (const DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
            if (thing->Definition->RequiresCellPlacement) ++counts[thing->Definition->Name()];
        }
        std::vector<std::pair<int, std::string>> kinds;
        // The count comes first in the pair so that sorting goes by number. Things that are
        // equally common are then ordered by name, backwards.
        for (const auto& [name, count] : counts) kinds.emplace_back(count, name);
        std::ranges::sort(kinds, std::greater());
        constexpr std::size_t k_some = 5;
        // Taking the smaller size matters: resize to 5 alone would fill up a shorter list with
        // empty entries.
        kinds.resize(std::min(kinds.size(), k_some));
        std::vector<std::string> texts;
        for (const auto& [count, name] : kinds) texts.push_back(name + ": " + std::to_string(count));
        return texts;
    }

    /// As one who has just won the level that opens it.
    static void ComeToTheCamp() {
        Load(Globals::k_homeLevelID);
        for (const auto& [id, level] : LevelDataManager::LevelData) {
            // Levels are marked as won in the order of the container, including the one that has a
            // home area among its children, and there it stops. Each is written to the save, since
            // Start comes after it.
            level->TimesWon = 1;
            QLSaveLoad::SaveLevelStats(level->GetSaveDataObject(), id);
            if (std::ranges::any_of(level->Children, &LevelData::IsAHomeArea)) break;
        }
        SaveSet::SaveNow();
        Start();
    }

    void Judge(const Evening& evening, int number) {
        // Prints as well as expects, so a shortfall can be found beside the table with its
        // evening. The expectation isn't fatal, so the remaining questions are still asked.
        const auto expect = [number](bool isGood, const std::string& shortcoming) {
            if (!isGood) std::cout << "falls short on evening " << number << ": " << shortcoming << std::endl;
            EXPECT_TRUE(isGood) << shortcoming;
        };
        constexpr int k_longestQuiet = 10;
        // Ten quiet minutes in a row are still accepted, eleven are not. An evening of 8 minutes
        // can't fail here.
        expect(evening.LongestQuiet() <= k_longestQuiet, "nearly nothing to do for too long");
        expect(!evening.newKinds.empty() || evening.landOpened + evening.goalsMet > 0, "nothing new is met");
        constexpr int k_longEnough = 3;
        // Counts evenings in a row and begins again with any goal met. Two without one pass, the
        // third falls short, and so does each one after it until a goal is met.
        withoutGoal = evening.goalsMet > 0 ? 0 : withoutGoal + 1;
        expect(withoutGoal < k_longEnough,
               "no goal was in reach for " + std::to_string(withoutGoal) + " evenings");
        expect(!OpenGoals().empty(), "the camp has nothing left to ask for");
        // At least half of what came in has to be spent: with 100 earned, 50 is enough and 49
        // isn't. An evening without any coins passes.
        expect(evening.spent * 2 >= evening.earned,
               "coins pile up: things are too dear, or not worth having");
    }

  private:
    static constexpr std::int32_t k_energyForALevel = 2;

    void PlayLevel(CampStyle style) {
        // A challenge waits behind its intro, so it has to be started there, and its countdown has
        // to run out before the first move.
        if (Game::CurrentLevel->Data().IsChallenge) {
            InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
            constexpr int k_countdown = 60 * 4;
            Run(k_countdown);
        }
        SkipTip();
        const double from = Engine::Time::Utc();
        // Who has failed once listens to what the level tells.
        const LevelData& level = Game::CurrentLevel->Data();
        // Twice the time for a good result, but never below 1200: a target of 500 still gives
        // 1200, one of 700 gives 1400. It is added to the time already on the level's clock, so a
        // level that was begun before gets the full patience as well.
        const float patience = std::max(1200.0f, 2 * level.TimeTarget_Good);
        // Chance is for a player without a plan on a level he has neither lost nor left. The other
        // styles always play levels by plan.
        const bool isCareless =
            style == CampStyle::NoPlan && level.TimesLost + level.TimesExitedWithoutEnd == 0;
        const LevelPlayer::Result result =
            LevelPlayer(isCareless ? LevelPlayer::Style::Chance : LevelPlayer::Style::Plan)
                .Play(Game::CurrentLevel->PlayerTime() + patience);
        const double seconds = Engine::Time::Utc() - from;
        // Only the total of moves is known, so it is spread evenly over the seconds played. 90
        // moves in 60 seconds are 1.5 each second; if the level began in the middle of a minute,
        // that minute and the next get 45 each. When no time has passed the loop doesn't run, and
        // nothing is divided by zero.
        for (double second = 0; second < seconds; second += 1)
            Count(from + second, static_cast<float>(result.moves / seconds));
        // Running out of patience counts as lost too, as anything but a win does.
        ++(result.isWon ? now.levelsWon : now.levelsLost);
        if (!result.isWon) {
            choice.WasLost(level.LevelID);
            std::cout << "not won: " << level.LevelID << ", after " << std::lround(result.seconds)
                      << " seconds" << std::endl;
        }
        // Still open means that patience ran out before the level did. Nobody else would leave it
        // then, so the map is asked for here, after the level is marked for deletion.
        if (Game::CurrentLevel && !Game::CurrentLevel->IsOver()) {
            // Next time he begins anew.
            Game::Instance->DeleteCurrentLevel = true;
            Game::Instance->Request_LoadWorldMap();
        }
        GoBackToTheMap();
    }

    void LookAfterTheCamp(CampPlayer& player, CampStyle style) {
        // How long he stays without finding a move before he would rather play a level.
        const double patience = style == CampStyle::Impatient ? 15 : 60;
        constexpr double k_longestVisit = 600;
        const double came = Engine::Time::Utc();
        // Begins with the arrival, so a camp without any move bores him after the same patience.
        double lastMove = came;
        QLDailyChestsManager::TryClaimChest();
        int fogs = Board::Instance()->m_fogMap->FogAreas.Count();
        while (Engine::Time::Utc() < end) {
            const double from = Engine::Time::Utc();
            CloseWhatIsOpen();
            const bool hasMoved = player.Move();
            LevelPlayer::Wait(1);
            NoteCoins();
            const int fogsLeft = Board::Instance()->m_fogMap->FogAreas.Count();
            // Land is counted in areas of fog that are gone since the last look: from 5 to 3 adds
            // 2.
            now.landOpened += fogs - fogsLeft;
            fogs = fogsLeft;
            // Time goes by even when no move was found, so waiting lowers the camp's moves per
            // minute.
            now.campSeconds += Engine::Time::Utc() - from;
            if (hasMoved) {
                ++now.campMoves;
                Count(from, 1);
                lastMove = Engine::Time::Utc();
            }
            const bool isBored = lastMove + patience < Engine::Time::Utc();
            const bool longsForMore = came + k_longestVisit < Engine::Time::Utc();
            // Without enough energy, or with no level left to play, he stays in the camp until the
            // evening ends, however bored he is.
            const bool mayGo = !hasPlayedAll && Currencies::CanAfford(CurrencyID::Energy, k_energyForALevel);
            if ((isBored || longsForMore) && mayGo) {
                // Has to be set before he reaches the map, or Play would send him straight back to
                // the camp.
                wantsLevel = true;
                Game::Instance->Request_LoadWorldMap();
                while (!Game::InWorld()) Run(1);
                Run(120);
                return;
            }
        }
    }

    // Sees the balance only, so coming and going between two calls cancel out: 30 earned and 10
    // spent count as 20 earned. It is called in the camp, so coins from a level show up with the
    // first move after it.
    void NoteCoins() {
        const std::int32_t left = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
        (left > coins ? now.earned : now.spent) += std::abs(left - coins);
        coins = left;
    }
    void Count(double moment, float moves) {
        const auto minute = static_cast<std::size_t>((moment - begin) / 60);
        // A level may go on after the evening should have ended; moves in those minutes have no
        // entry and are dropped.
        if (minute < now.moves.size()) now.moves[minute] += moves;
    }

    Evening now;
    double begin = 0;
    double end = 0;
    std::int32_t coins = 0;
    // Kept from evening to evening, so it goes on knowing which levels were lost.
    LevelChoice choice;
    /// So many evenings in a row.
    int withoutGoal = 0;
    // Set when he leaves the camp to play, and read on the map to choose between a level and the
    // camp.
    bool wantsLevel = false;
    /// With all their stars.
    bool hasPlayedAll = false;
};

/// tools/simulate_evenings lets it play whole evenings, by each kind of player.
TEST_F(EveningsTest, EachHasEnoughToDo) {
    // Without EVENINGS this is one evening of 8 minutes by the player with a plan. With it, PLAYER
    // and MINUTES have to be set as well, since both are read without asking whether they are
    // there. SEED stands on its own and is 1 if missing.
    const char* asked = std::getenv("EVENINGS");
    const std::string player = asked ? std::getenv("PLAYER") : "plan";
    const int evenings = asked ? std::atoi(asked) : 1;
    const float minutes = asked ? std::strtof(std::getenv("MINUTES"), nullptr) : 8;
    // Any other word than these two gives the player without a plan.
    const CampStyle style = player == "plan"    ? CampStyle::Plan
                            : player == "haste" ? CampStyle::Impatient
                                                : CampStyle::NoPlan;
    Engine::Time::SetWallClock(k_someEvening);
    const char* seed = std::getenv("SEED");
    Engine::Random::Seed(seed ? std::strtoull(seed, nullptr, 10) : 1);
    // When evenings are asked for, he begins at the start of the journey; the short default begins
    // with the camp already reached, as most of its time would otherwise go into levels.
    if (asked) {
        Start();
    } else {
        ComeToTheCamp();
    }
    Game::TutorialOn = false;
    std::cout << k_heads << std::endl;
    for (int evening = 1; evening <= evenings && !HasFatalFailure(); ++evening) {
        const Evening result = Play(style, minutes);
        std::cout << std::setw(7) << evening << " | " << result << "\nminutes:";
        for (const float moves : result.moves) std::cout << " " << std::lround(moves);
        std::cout << std::endl;
        Tell("new", result.newKinds);
        // Stays empty when the evening ended in a level or on the map.
        Tell("most", MostCommonThings());
        Tell("open goals", OpenGoals());
        Judge(result, evening);
        // Counted from the end of play, so evenings of 90 minutes begin at the same hour each day,
        // while shorter ones begin earlier each time. Start comes after the clock is set, so the
        // game begins with the night already past.
        constexpr double k_untilTomorrow = 22.5 * 3600;
        Engine::Time::SetWallClock(Engine::Time::Utc() + k_untilTomorrow);
        Start();
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
