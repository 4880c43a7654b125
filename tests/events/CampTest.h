#pragma once

#include <string>

#include "board/Board.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "foundation/MatchObjectDefinition.h"
#include "foundation/VLConsts.h"
#include "framework/storage/IPersistencyService.h"
#include "game/QLServices.h"
#include "objects/DrawnObject.h"
#include "tests/game/WholeGameTest.h"

namespace Quorlan::Velmora {

/// A player who comes to his camp now and then. The game is killed and started anew for each visit.
class CampTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";

    CampTest() {
        Engine::Time::SetLocalOffsetSeconds(0);
        SetHour(0, 12);
    }

    static void VisitCamp() { Start(k_camp); }
    static void SetHour(int day, int hour) {
        constexpr double k_midnight = 1780272000;
        Engine::Time::SetWallClock(k_midnight + (day * 24 + hour) * 3600.0);
    }
    /// From the next start on.
    static void SwitchClocksOn() {
        QLServices::GetDB().SetBool(VLConsts::SETTINGS__KEY__ALARM_BONUSES_ENABLED, true, true);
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
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
};

}  // namespace Quorlan::Velmora
