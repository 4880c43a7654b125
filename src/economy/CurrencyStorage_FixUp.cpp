#include "economy/CurrencyStorage_FixUp.h"

#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "framework/storage/IPersistencyService.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_fixExecuted = "sttg/homecapvaluefixexecuted";

}  // namespace

void CurrencyStorage_FixUp::OnStart() {
    forceFix = !QLServices::GetDB().GetBool(k_fixExecuted);
}

void CurrencyStorage_FixUp::OnUpdate() {
    if (!Game::InAHomeArea() || Game::IsSimulationPaused()) return;
    m_secondsBetweenChecks.Update(Engine::Time::Delta());
    if (forceFix) {
        forceFix = false;
        CheckStorage();
        QLServices::GetDB().SetBool(k_fixExecuted, true);
    } else if (m_secondsBetweenChecks.Done()) {
        CheckStorage();
        m_secondsBetweenChecks.Reset();
    }
}

void CurrencyStorage_FixUp::CheckStorage() {
    CheckCoinStorageForType(CategoryID::CoinStorage, CurrencyID::Emblems);
    CheckCoinStorageForType(CategoryID::StoneStorage, CurrencyID::Stone);
}

void CurrencyStorage_FixUp::CheckCoinStorageForType(CategoryID storageCategory, CurrencyID currency) {
    const DrawnObject::List* storages = DrawnObject::CategoryObjects.Find(storageCategory);
    if (!storages) return;
    std::int32_t expected = Globals::CurrencyBaseStorageAmounts.Item(currency);
    for (const DrawnObject* storage : *storages) {
        // One that was sold has taken its room along.
        if (!storage->IsDying()) expected += static_cast<std::int32_t>(storage->Definition->Strength);
    }
    const std::int32_t cap = Currencies::CurrencyCaps.Item(currency);
    if (expected != cap) {
        Globals::LogDebugMessage(EnumText::Of(currency) + " storage check. Have: " + std::to_string(cap) +
                                 " [should have: " + std::to_string(expected) + "]");
    }
    Currencies::MakeSureCapIsAtLeast(currency, expected);
}

}  // namespace Quorlan::Velmora
