#include "ui/shops/Modal_TimedBundle.h"

#include <algorithm>

#include "analytics/AnalyticsWords.h"
#include "analytics/QLAnalyticsHelper.h"
#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "economy/BundleData.h"
#include "economy/Currencies.h"
#include "economy/IBundleService.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "economy/Purchase.h"
#include "economy/ShopSaveManager.h"
#include "foundation/VelmoraAppConfig.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/OfferChests.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using Words = AnalyticsWords;

namespace {

/// Players of an A/B test pay other prices.
std::int32_t PriceOf(const BundleData& bundle) {
    const std::int32_t state = VelmoraAppConfig::PREMIUM_TIMED_BUNDLE_CHESTS_STATE();
    // The test is over, but its chest still stands in the camp.
    const bool isLeftOver =
        state == 0 && bundle.EnableConfig.EnableAction == BundleEnableAction::FALL_FROM_SKY;
    return bundle.Config.GemCost + (isLeftOver ? 0 : 100 * state - 100);
}

}  // namespace

void Modal_TimedBundle::Describe(Engine::TypeDescriber<Modal_TimedBundle>& type) {
    type.Required("drawnObjectIcons", &Modal_TimedBundle::drawnObjectIcons);
    type.Required("names", &Modal_TimedBundle::names);
    type.Required("m_drawnCurrencyIcon", &Modal_TimedBundle::m_drawnCurrencyIcon);
    type.Required("timer", &Modal_TimedBundle::timer);
    type.Required("buttonLabel", &Modal_TimedBundle::buttonLabel);
    type.Required("transitioner", &Modal_TimedBundle::transitioner);
    type.Method("OnPurchase", &Modal_TimedBundle::OnPurchase);
}

void Modal_TimedBundle::Show(const BundleData& bundle) {
    if (bundle.BundleItems.empty()) return;
    bundleId = bundle.ID;
    m_costsGems = bundle.Config.PurchaseType == BundlePurchaseType::GEM;
    m_price = m_costsGems ? PriceOf(bundle) : 0;
    ShowItems(bundle);
    m_drawnCurrencyIcon->Object().SetActive(m_costsGems);
    if (m_costsGems) {
        m_drawnCurrencyIcon->ShowObject(Currencies::IconPrefab(CurrencyID::Premium), {.moves = false});
        buttonLabel->SetText(TextFormat::Grouped(m_price));
    } else if (const PremiumCurrencyPackDefinition* pack = GetCurrencyDefinition()) {
        buttonLabel->SetText(pack->LocalizedCost());
    }
    transitioner->Show();
}

void Modal_TimedBundle::ShowItems(const BundleData& bundle) {
    std::vector<std::pair<const MatchObjectDefinition*, int>> counts;
    for (const BundleItem& item : bundle.BundleItems) {
        const MatchObjectDefinition* thing = MatchObjectDefinition::Find(item.BundleItemID);
        if (!thing) continue;
        const auto known = std::ranges::find(counts, thing, [](const auto& count) { return count.first; });
        if (known == counts.end()) {
            counts.emplace_back(thing, 1);
        } else {
            ++known->second;
        }
    }
    for (std::size_t slot = 0; slot < names.size(); ++slot) {
        const bool isUsed = slot < counts.size();
        drawnObjectIcons[slot]->Object().Parent()->SetActive(isUsed);
        if (!isUsed) continue;
        const auto& [thing, count] = counts[slot];
        names[slot]->SetText(thing->Name() + (count > 1 ? " x" + std::to_string(count) : ""));
        drawnObjectIcons[slot]->ShowObject(thing->Prefab(), {.moves = false});
    }
}

const PremiumCurrencyPackDefinition* Modal_TimedBundle::GetCurrencyDefinition() const {
    return bundleId == "starter_pack_bundle"
               ? PremiumCurrencyPackDefinition::GetStarterPackDefinition()
               : PremiumCurrencyPackDefinition::GetTimedBundleChestDefinition(bundleId);
}

void Modal_TimedBundle::OnPurchase() {
    // It fades: a second tap must not pay a second time.
    if (!transitioner->IsShowing()) return;
    Hide();
    if (m_costsGems) {
        BuyForGems();
    } else if (const PremiumCurrencyPackDefinition* pack = GetCurrencyDefinition()) {
        PremiumPackGrant::GrantPack(*pack);
    }
}

void Modal_TimedBundle::BuyForGems() {
    const PremiumCurrencyPackDefinition* pack = GetCurrencyDefinition();
    if (!pack) return;
    // The other one may be bought again while its time runs.
    const bool isChest = pack->IsTimedBundle();
    if (!isChest && !VelmoraAppConfig::REMOTE_TIMED_BUNDLES_ENABLED()) return;
    const Purchase purchase{.Currency = CurrencyID::Premium,
                            .Cost = m_price,
                            .SpendType = EnumEconSpendType::BUY_BUNDLE,
                            .PlaceOutsideLevels = Purchase::k_worldMap};
    const PurchaseResult result = purchase.Make([&] {
        if (!isChest)
            return PremiumPackGrant::DeliverBundle(*QLServices::GetBundleService().GetBundle(bundleId));
        ShopSaveManager::PurchasedTimedBundleChest(pack->SaveID);
        return true;
    });
    if (result == PurchaseResult::NotAffordable) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        SendEvent(Words::EVENT_DATA_VALUE__OFFER_PURCHASE_FAIL);
    } else if (isChest) {
        SendEvent(Words::EVENT_DATA_VALUE__OFFER_PURCHASE_SUCCESS);
        OfferChests::UnlockTimedChest(*pack);
    }
}

void Modal_TimedBundle::SendEvent(const char* step) const {
    const TimerData* countdown = QLServices::GetTimerService().GetTimer(bundleId);
    QLAnalyticsHelper::SendTimedBundleEvent(Words::EVENT_DATA_VALUE__OFFER_TIMED_BUNDLE, step, bundleId,
                                            countdown ? countdown->RemainingTime : 0);
}

void Modal_TimedBundle::OnUpdate() {
    const TimerData* countdown = QLServices::GetTimerService().GetTimer(bundleId);
    if (countdown && countdown->Status != EnumTimerStatus::EXPIRED) {
        timer->SetText(
            TextFormat::Replaced(ScriptLocalization::Get("Script/Daily_Quest _Giver_UI_TimeLeft"), "{0}",
                                 FormatCountdown(static_cast<std::int64_t>(countdown->RemainingTime))));
    } else if (transitioner->IsShowing()) {
        Hide();
    }
}

}  // namespace Quorlan::Velmora
