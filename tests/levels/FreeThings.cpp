#include "tests/levels/FreeThings.h"

#include "board/Board.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "economy/ShopSaveManager.h"
#include "events/DailyPass.h"
#include "events/DailyQuestManager.h"
#include "events/VictoryChestManager.h"
#include "levels/Goal.h"
#include "ui/shops/Component_NGUI_PremiumLand.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

bool FreeThings::TakeOne() {
    return TakeGoldenLand() || TakeVictoryChest() || TakeGems() || HelpDuze();
}

bool FreeThings::TakeGems() {
    for (const PremiumCurrencyPackDefinition& pack : PremiumCurrencyPackDefinition::Definitions) {
        const bool isTaken = pack.IsSubscription() ? DailyPass::Instance() != nullptr
                                                   : ShopSaveManager::HardCoinEverPurchased(pack);
        if (!pack.IsCurrencyPack || isTaken) continue;
        PremiumPackGrant::GrantPack(pack);
        return true;
    }
    if (!DailyPass::HasGemsToCollectToday()) return false;
    DailyPass::TryGiveTodaysGems();
    return true;
}

bool FreeThings::TakeGoldenLand() {
    for (const auto& [group, fog] : Board::Instance()->m_fogMap->FogAreas) {
        if (!fog->IsPremium() || !fog->FogGoal()->m_completed) continue;
        fog->Tapped();
        InterfaceParts::Find<Component_NGUI_PremiumLand>()->Event_PurchaseButtonPressed();
        return true;
    }
    return false;
}

bool FreeThings::TakeVictoryChest() {
    for (std::int32_t slot = 0; slot < static_cast<std::int32_t>(VictoryChestManager::chestCount); ++slot) {
        switch (VictoryChestManager::Slot(slot).GetState()) {
            case VictoryChestState::Ready:
                VictoryChestManager::CollectChest(slot);
                return true;
            case VictoryChestState::Locked:
                if (!VictoryChestManager::CanStartUnlocking()) break;
                VictoryChestManager::StartUnlocking(slot);
                return true;
            default:
                break;
        }
    }
    return false;
}

bool FreeThings::HelpDuze() {
    if (!DailyQuestManager::IsVisible() || !DailyQuestManager::HasQuest()) return false;
    if (DailyQuestManager::ShouldShowCompleteQuestButton()) {
        DailyQuestManager::CompleteQuest();
        return true;
    }
    if (DailyQuestManager::GetCountOfRequestedItemAvailableInCamp() == 0) return false;
    DailyQuestManager::CollectAvailableItemsFromCamp();
    return true;
}

}  // namespace Quorlan::Velmora
