#pragma once

#include <string>

#include "backend/QLServices.h"
#include "board/Board.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "framework/storage/IPersistencyService.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/start/WholeGameTest.h"
#include "ui/quests/Modal_TimedBonus.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

/// A player who comes to his camp now and then. The game is killed and started anew for each visit.
class CampTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";

    CampTest() {
        Engine::Time::SetLocalOffsetSeconds(0);
        SetHour(0, 12);
    }

    static void VisitCamp() {
        Start(k_camp);
        // Nothing comes unasked.
        Game::CurrentLevel->Data().WindLootData.reset();
    }
    static void SetHour(int day, int hour) {
        constexpr double k_midnight = 1780272000;
        Engine::Time::SetWallClock(k_midnight + (day * 24 + hour) * 3600.0);
    }
    static void Put(const std::string& kind, int count) {
        for (int i = 0; i < count; ++i) DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kind), {});
        Run(2);
    }
    static DrawnObject::List All(const std::string& kind) {
        const auto* all = DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(kind));
        return all ? *all : DrawnObject::List();
    }
    static void MakeRoom() {
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->Definition->Draggable) object->DestroyDrawnObject();
        }
        Run(2);
    }
    // --- alarm clocks ---
    static constexpr const char* k_alarm = "Alarm_Bonus_0";

    /// From the next start on.
    static void SwitchClocksOn() {
        QLServices::GetDB().SetBool(VLConsts::SETTINGS__KEY__ALARM_BONUSES_ENABLED, true, true);
    }
    /// As if the camp had so many goals, all reached.
    static void SetStars(std::size_t stars) {
        LevelData& camp = Game::CurrentLevel->Data();
        Goal* goal = camp.GoalChain(GoalChainID::A).front();
        goal->m_completed = true;
        camp.ChainGoals.Item(GoalChainID::A, LevelData::Goals(stars, goal));
        for (const GoalChainID chain : {GoalChainID::B, GoalChainID::C}) camp.ChainGoals.Item(chain, {});
    }
    static void ReachStars(std::size_t stars) {
        SetStars(stars);
        QLAlarmClockManager::OnStarCountUpdated();
        Run(3);
    }
    /// Of the first alarm, and then the player tries to take it again.
    static void TakeOffer() {
        All(k_alarm).front()->TriggerTapBehavior();
        auto* dialog = InterfaceParts::Find<Modal_TimedBonus>();
        dialog->Event_PurchaseButtonPressed();
        dialog->Event_PurchaseButtonPressed();
        Run(3);
    }

    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
};

}  // namespace Quorlan::Velmora
