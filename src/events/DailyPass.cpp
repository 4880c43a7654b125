#include "events/DailyPass.h"

#include <algorithm>

#include "economy/Currencies.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/ShopSaveManager.h"
#include "foundation/Ticks.h"
#include "fx/Sounds.h"
#include "save/SaveSet.h"
#include "ui/quests/Component_NGUI_ModalCollectDailyGems.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int64_t k_ticksOfADay = 24 * 3600 * Ticks::k_perSecond;

std::optional<SaveData_DailyPass>& Pass() {
    return ShopSaveManager::Data().m_dailyPass;
}

/// Midnights since then, on the clock that the player sees.
std::int64_t DaysAgo(std::int64_t localTicks) {
    return Ticks::LocalNow() / k_ticksOfADay - localTicks / k_ticksOfADay;
}

/// Since the pass was touched last.
std::int32_t NewlyMissed(const SaveData_DailyPass& pass) {
    // The clock may have been set by years.
    const std::int64_t most = pass.TotalDaysStartedWith;
    return static_cast<std::int32_t>(std::clamp<std::int64_t>(DaysAgo(pass.LastUpdatedTime) - 1, 0, most));
}

bool HasDaysLeft(const SaveData_DailyPass& pass) {
    return pass.DaysLeftToCollect > NewlyMissed(pass);
}

}  // namespace

const SaveData_DailyPass* DailyPass::Instance() {
    if (!Pass()) return nullptr;
    // Should the clock be wrong, the days are back with the right one.
    const bool isAllMissed = Pass()->DaysLeftToCollect > 0 && !HasDaysLeft(*Pass());
    return isAllMissed ? nullptr : &*Pass();
}

std::int32_t DailyPass::DaysMissed() {
    return Pass()->TotalDaysStartedWith - Pass()->DaysCollected - Pass()->DaysLeftToCollect;
}

bool DailyPass::HasGemsToCollectToday() {
    return Pass() && DaysAgo(Pass()->LastCollectedTime) != 0 && HasDaysLeft(*Pass());
}

void DailyPass::WriteOffMissedDays() {
    Pass()->DaysLeftToCollect -= NewlyMissed(*Pass());
    Pass()->LastUpdatedTime = Ticks::LocalNow();
}

void DailyPass::Start(const PremiumCurrencyPackDefinition& pack) {
    Pass() = SaveData_DailyPass{.GemsPerDay = pack.NumberOfGems,
                                .TotalDaysStartedWith = pack.SubscriptionDays,
                                .DaysLeftToCollect = pack.SubscriptionDays,
                                .CreationTime = Ticks::LocalNow(),
                                .LastUpdatedTime = Ticks::LocalNow()};
}

void DailyPass::Lengthen(std::int32_t days, std::int32_t most) {
    if (Pass()->TotalDaysStartedWith + days >= most) {
        Pass()->TotalDaysStartedWith = Pass()->DaysLeftToCollect = most;
        Pass()->DaysCollected = 0;
    } else {
        Pass()->TotalDaysStartedWith += days;
        Pass()->DaysLeftToCollect += days;
    }
}

void DailyPass::GrantNewPass(const PremiumCurrencyPackDefinition& pack) {
    if (Instance()) {
        GuiManager::ErrorMessage("The player has a Daily Pass already; [" + pack.StoreProductID +
                                 "] changes nothing.");
        return;
    }
    if (!pack.IsSubscription()) {
        GuiManager::ErrorMessage(
            "Trying to init a Daily Pass with a PremiumCurrencyDef that isn't a subscription.");
    }
    Start(pack);
    ShowDailyGemsCollectedDialogAndTryGiveGems();
}

void DailyPass::CRM_CreditDailyGemPack() {
    constexpr std::int32_t k_days = 30;
    constexpr std::int32_t k_most = 60;
    const auto& packs = PremiumCurrencyPackDefinition::Definitions;
    const auto pack = std::ranges::find(packs, k_days, &PremiumCurrencyPackDefinition::SubscriptionDays);
    if (pack == packs.end()) {
        GuiManager::ErrorMessage("Trying to credit a Daily Gems Pack, but could not find the definition.");
        return;
    }
    if (Instance()) {
        WriteOffMissedDays();
        Lengthen(k_days, k_most);
    } else {
        Start(*pack);
    }
    TryGiveTodaysGems();
    SaveSet::SaveNow();
}

void DailyPass::TryGiveTodaysGems() {
    if (!HasGemsToCollectToday()) return;
    WriteOffMissedDays();
    Currencies::Credit(CurrencyID::Premium, Pass()->GemsPerDay, EnumEconEarnType::DAILY, nullptr);
    ++Pass()->DaysCollected;
    --Pass()->DaysLeftToCollect;
    Pass()->LastCollectedTime = Pass()->LastUpdatedTime = Ticks::LocalNow();
    SaveSet::SaveNow();
    Sounds::Play(&AudioManager::SFX_CollectDailyGems);
}

void DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems() {
    if (!Instance()) return;
    TryGiveTodaysGems();
    if (auto* dialog = InterfaceParts::Find<Component_NGUI_ModalCollectDailyGems>()) dialog->Show();
}

void DailyPass::AfterLoad() {
    if (Pass() && Pass()->DaysLeftToCollect < 1) Pass().reset();
}

void DailyPass::Debug_ClearDailyPass() {
    Pass().reset();
}
void DailyPass::Debug_SetDaysLeft(std::int32_t numDaysLeft) {
    if (Pass()) Pass()->DaysLeftToCollect = numDaysLeft;
}
void DailyPass::Debug_SetTodayAsNotCollected() {
    if (Pass() && !HasGemsToCollectToday()) Pass()->LastCollectedTime = Ticks::LocalNow() - k_ticksOfADay;
}

}  // namespace Quorlan::Velmora
