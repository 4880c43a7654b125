#include <algorithm>
#include <cstdlib>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/OwnedMonsterManager.h"
#include "economy/Currencies.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/VictoryChestManager.h"
#include "foundation/EnumText.h"
#include "foundation/PrefabDB.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Stats.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

using Things = std::multiset<std::string>;

/// Comes to the camp anew with each visit.
constexpr const char* k_visitor = "Duze_Ship";

/// All that a player would miss, at one moment.
struct Belongings {
    /// Of purses, chests, dragons and rewards that wait.
    Things everywhere;
    /// Where the player is; empty on the world map.
    std::string level;
    Things board;

    /// A board that isn't there can't be compared.
    bool Agrees(const Belongings& other) const {
        return everywhere == other.everywhere && (level != other.level || board == other.board);
    }
};

std::string Difference(const Things& before, const Things& after) {
    std::string text;
    const auto list = [&text](const Things& from, const Things& what, const char* sign) {
        std::vector<std::string> rest;
        std::ranges::set_difference(from, what, std::back_inserter(rest));
        for (const std::string& thing : rest) text += sign + thing;
    };
    list(before, after, "\n  lost: ");
    list(after, before, "\n  new: ");
    return text;
}

/// A finger that presses whatever it meets, in every scene, while the program is killed again and again. The
/// law: whenever the game starts, the player has exactly what he had at some moment of the play before.
/// PLAYED_SEED=N in the environment is another play.
class PlayedAnywhereTest : public WholeGameTest {
  protected:
    static int Random(int count) { return static_cast<int>(Engine::Random::Int(0, count - 1)); }
    template <class Items>
    static auto AnyOf(const Items& items) {
        return items[static_cast<std::size_t>(Random(static_cast<int>(items.size())))];
    }

    static Things LootOf(DrawnObject& object) {
        Things names;
        if (!object.HasCategory(CategoryID::LootOrbs)) return names;
        const LootBundle& loot = object.CustomLootBundle();
        for (int i = 0; i < loot.Count(); ++i)
            names.insert(loot.GetPrefabAtIndex(i)->TemplateName() + " in an orb");
        return names;
    }
    static Belongings Look() {
        Belongings now;
        // Chalices and lives come with time.
        for (const CurrencyID currency :
             {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Premium, CurrencyID::Booster_Shovel,
              CurrencyID::Booster_Bomb, CurrencyID::Booster_Swapper}) {
            // Rewards are chosen until "Done".
            const std::int32_t undecided = currency == CurrencyID::Premium ? Currencies::s_undecidedGems : 0;
            now.everywhere.insert(std::to_string(Currencies::GetCurrencyAmount(currency) + undecided) + " " +
                                  EnumText::Of(currency));
        }
        for (const auto& [id, dragon] : OwnedMonsterManager::OwnedMonsters)
            now.everywhere.insert(dragon.m_prefabName);
        // The one that "Take it home!" shows is the player's at "Done".
        SaveData_PlayerData kept;
        VictoryChestManager::OnSave(kept);
        for (const SaveData_VictoryChest& chest : kept.victoryChestsInventory)
            now.everywhere.insert("slot with " + chest.m_chestPrefabName);
        if (const auto rewards = QLSaveLoad::LoadBringHomeData()) {
            for (const SaveData_DrawnObject& reward : rewards->m_drawnObjectsData)
                now.everywhere.insert(reward.m_prefabName + " on its way");
        }
        if (!Game::CurrentLevel) return now;
        now.level = Game::CurrentLevel->ID();
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (!object->ShouldSaveToLevelFile() || object->Definition->PrefabName == k_visitor) continue;
            Things things = LootOf(*object);
            const std::string& only = things.size() == 1 ? *things.begin() : object->Definition->PrefabName;
            // The next goal of a chain may be met already as the game starts, and gives its star.
            if (only.find("_Star_") != std::string::npos) continue;
            things.insert(object->Definition->PrefabName);
            now.board.merge(things);
        }
        return now;
    }

    void Play(int frames) {
        for (; frames > 0; --frames) {
            Run(1);
            ++framesPlayed;
            if (!IsPlaying()) continue;
            Belongings now = Look();
            if (moments.empty() || !moments.back().Agrees(now) || moments.back().level != now.level)
                moments.push_back(std::move(now));
        }
    }

    // --- what a finger does ---
    void Touch(Engine::Vec2 from, Engine::Vec2 to) {
        Engine::Input::Press(1, from);
        Play(2);
        for (const float part : {0.3f, 0.7f, 1.0f}) {
            if (from == to) break;
            Engine::Input::Move(1, from + (to - from) * part);
            Play(2);
        }
        Engine::Input::Release(1, to);
        Play(2);
    }
    void PressAButton() {
        std::vector<Engine::Vec2> places;
        for (const Engine::Button* button : Engine::World::FindAll<Engine::Button>()) {
            const auto* widget = button->Object().GetComponent<Engine::Widget>();
            const Engine::Camera* camera = Engine::Camera::ForLayer(button->Object().Layer());
            const bool isForDevelopers = button->Object().Name() == "Console Button";
            if (!widget || !camera || isForDevelopers) continue;
            const Engine::Vec2 place = camera->WorldToScreen(widget->WorldPoint({0.5f, 0.5f})).XY();
            if (Engine::InterfaceInput::WidgetAt(place) == widget) places.push_back(place);
        }
        if (places.empty()) return;
        const Engine::Vec2 place = AnyOf(places);
        Touch(place, place);
    }
    void TouchTheBoard() {
        const DrawnObject::List things = DrawnObject::GetAllDrawnObjects();
        if (things.empty()) return PressAButton();
        const auto pixelOf = [](Engine::Vec2 place) {
            constexpr float k_aboveFoot = 0.4f;
            return Engine::Camera::Main()->WorldToScreen({place.x, place.y + k_aboveFoot, 0}).XY();
        };
        const DrawnObject* thing = AnyOf(things);
        const Engine::Vec2 from = pixelOf(thing->Position2D());
        const DrawnObject::List* alike = DrawnObject::DrawnObjectLists.Find(thing->Definition);
        // Often to one of its own kind, as players do.
        if (Random(3) == 0) {
            Touch(from, from);
        } else if (alike && Random(3) > 0) {
            Touch(from, pixelOf(AnyOf(*alike)->Position2D()));
        } else {
            Touch(from, pixelOf(AnyOf(Board::Instance()->AllCells)->Center()));
        }
    }
    void GoBack() {
        Game::TEST_SimulateAndroidBackButtonPress = true;
        Play(10);
    }
    void WinOrLose() {
        if (!Game::InAwayLevel()) return;
        Random(2) == 0 ? Game::LevelCompleted() : Game::Defeated();
    }
    void GoSomewhere() {
        static const std::vector<std::string> k_places{"Level_Home",
                                                       "Level_Home",
                                                       "Level_Start_1",
                                                       "Level_Challenge_1",
                                                       "Level_Event_Lantern_1",
                                                       "Level_Event_ScorePuzzle_1"};
        Game::Instance->LoadLevel(AnyOf(k_places));
        Play(60);
    }

    void DoSomething() {
        const int chance = Random(100);
        if (chance < 45) {
            PressAButton();
        } else if (chance < 88) {
            TouchTheBoard();
        } else if (chance < 91) {
            GoBack();
        } else if (chance < 93) {
            GoSomewhere();
        } else if (chance < 95) {
            WinOrLose();
        } else {
            Play(Random(90));
        }
    }

    /// Perhaps at a moment that was just saved.
    void Kill() {
        if (Random(3) == 0) SaveSet::SaveNow();
        Play(1);
        static const std::vector<std::string> k_seasons{"ancient_games", "lantern_festival", "ancient_games",
                                                        ""};
        season = AnyOf(k_seasons);
        Load();
        const Belongings now = Look();
        const bool isKnown =
            std::ranges::any_of(moments, [&now](const Belongings& moment) { return moment.Agrees(now); });
        EXPECT_TRUE(isKnown) << "unlike any moment; since the last one, in \"" << moments.back().level
                             << "\" and now in \"" << now.level
                             << "\":" << Difference(moments.back().everywhere, now.everywhere)
                             << (now.level == moments.back().level
                                     ? Difference(moments.back().board, now.board)
                                     : "");
        moments = {now};
    }

    /// Somebody who has come some way, and can pay for things.
    static void BecomeAPlayer() {
        Load("Level_Home");
        for (const auto& [id, level] : LevelDataManager::LevelData) {
            if (level->IsAHomeArea || level->IsEventLevel() || Random(2) == 0) continue;
            level->TimesWon = 1;
            QLSaveLoad::SaveLevelStats(level->GetSaveDataObject(), id);
        }
        Game::TutorialOn = false;
        for (const CurrencyID currency : {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Premium})
            Currencies::SetCurrencyAmount(currency, 400, true);
        for (const char* kind :
             {"Dreamflower_1", "Fruit_Tree_1", "Magic_Coin_1_Root", "Magic_Coin_3_Root", "Stone_1_Root",
              "Stone_3_Root", "Treasure_Chest", "Dragon_Crimson_0", "Life_Orb_1_Root",
              "Dragon_Crimson_1_Root", "Treasure_Gem_1", "Victory_Chest_T1"}) {
            for (int i = 0; i < 4; ++i) DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kind), {});
        }
        SaveSet::SaveNow();
    }

    int framesPlayed = 0;
    std::vector<Belongings> moments;
};

TEST_F(PlayedAnywhereTest, NothingIsLostOrDoubledWhereverItIsKilled) {
    constexpr double k_someDay = 1780315200;
    constexpr int k_aMinute = 3600;
    Engine::Time::SetWallClock(k_someDay);
    const char* asked = std::getenv("PLAYED_SEED");
    const std::string seed = asked ? asked : "1";
    SCOPED_TRACE("PLAYED_SEED=" + seed);
    Engine::Random::Seed(std::stoull(seed));
    BecomeAPlayer();
    while (framesPlayed < k_aMinute && !HasFailure()) {
        Play(60);
        for (int deeds = Random(80); deeds > 0 && !Game::IsShuttingDown; --deeds) DoSomething();
        Kill();
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
