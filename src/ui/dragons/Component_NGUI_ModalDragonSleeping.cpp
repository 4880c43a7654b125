/*
 * Drives the dialog about the dragons' sleep, from opening it to paying for an early waking. Open
 * takes the state and discounts from the game and passes them to Init, which lays out the dialog;
 * RefreshInfo later changes only time, bar and cost. Waking goes through a purchase confirmation,
 * whose callback checks the state again before it charges. The shop button leads to the build tab,
 * or to the home if the player is elsewhere.
 */
#include "ui/dragons/Component_NGUI_ModalDragonSleeping.h"

#include "creatures/QLDragonSleepingController.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/scene/SceneObject.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Sleep = QLDragonSleepingController;

void Component_NGUI_ModalDragonSleeping::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalDragonSleeping>& type) {
    using Self = Component_NGUI_ModalDragonSleeping;
    type.Required("WakeNowButton", &Self::WakeNowButton);
    type.Required("ShopButton", &Self::ShopButton);
    type.Required("WakeNowText", &Self::WakeNowText);
    type.Required("DragonSleepingIcon", &Self::DragonSleepingIcon);
    type.Required("DragonAwakeIcon", &Self::DragonAwakeIcon);
    type.Required("WakeNowCostLabel", &Self::WakeNowCostLabel);
    type.Required("TimeToAwakeLabel", &Self::TimeToAwakeLabel);
    type.Required("ProgressFill", &Self::ProgressFill);
    type.Required("DescriptionLabel", &Self::DescriptionLabel);
    type.Required("Pips", &Self::Pips);
    type.Required("SmallBestHome", &Self::SmallBestHome);
    type.Required("LargeBestHome", &Self::LargeBestHome);
    type.Required("AlarmIcon", &Self::AlarmIcon);
    type.Required("HomeDiscountcontainer", &Self::HomeDiscountcontainer);
    type.Required("AlarmDiscountcontainer", &Self::AlarmDiscountcontainer);
    type.Required("HomeDiscountLabel", &Self::HomeDiscountLabel);
    type.Required("AlarmDiscountLabel", &Self::AlarmDiscountLabel);
    type.Required("HomeLevelLabel", &Self::HomeLevelLabel);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("OnWakeNowClicked", &Self::OnWakeNowClicked);
    type.Method("OnShopClicked", &Self::OnShopClicked);
    type.Method("OnTabLeft", &Self::OnTabLeft);
    type.Method("OnTabRight", &Self::OnTabRight);
}

void Component_NGUI_ModalDragonSleeping::Open() {
    // Laid out before it is shown, so buttons and discounts from an earlier opening are not seen.
    Init(LevelDataManager::GetIdOfBestHome(), PrefabDB::kPrefabName_AlarmBonus_1,
         LevelDataManager::GetBestHomeDiscount(), QLAlarmClockManager::totalSleepReduction,
         Sleep::AreDragonsSleeping());
    m_transitioner->Show();
}

void Component_NGUI_ModalDragonSleeping::Init(const std::string& bestHomeId, const std::string& alarmId,
                                              std::int32_t homeDiscount, std::int32_t alarmDiscount,
                                              bool areDragonsSleeping) {
    // Of the box for homes, with and without the one for alarm clocks beside it.
    constexpr float k_xBesideAlarm = -150;
    // Both are local x positions: with no alarm discount the home box moves from -150 to 46, as
    // the place beside it is empty.
    constexpr float k_xAlone = 46;

    // Two sets that exclude each other: asleep there is the button to wake them with its text,
    // awake there is the shop button.
    WakeNowButton->SetActive(areDragonsSleeping);
    WakeNowText->SetActive(areDragonsSleeping);
    DragonSleepingIcon->SetActive(areDragonsSleeping);
    ShopButton->SetActive(!areDragonsSleeping);
    DragonAwakeIcon->SetActive(!areDragonsSleeping);

    SmallBestHome->ShowObject(PrefabDB::GetPrefab(bestHomeId), {.moves = false});
    LargeBestHome->ShowObject(PrefabDB::GetPrefab(bestHomeId), {.moves = false});
    AlarmIcon->ShowObject(PrefabDB::GetPrefab(alarmId), {.moves = false});
    // The minus sign is added here, so discounts are passed as positive percentages: 10 becomes
    // "-10%".
    HomeDiscountLabel->SetText("-" + std::to_string(homeDiscount) + "%");
    AlarmDiscountLabel->SetText("-" + std::to_string(alarmDiscount) + "%");
    const MatchObjectDefinition* home = MatchObjectDefinition::Find(bestHomeId);
    // Without a definition for the home the label is emptied, so that no level from an earlier
    // opening remains.
    HomeLevelLabel->SetText(home ? home->GetVisibleLevelText() : "");

    AlarmDiscountcontainer->SetActive(alarmDiscount > 0);
    // Starts from the present position, so that only x changes and the rest of the layout is kept.
    Engine::Vec3 place = HomeDiscountcontainer->LocalPosition();
    place.x = alarmDiscount > 0 ? k_xBesideAlarm : k_xAlone;
    HomeDiscountcontainer->SetLocalPosition(place);
}

void Component_NGUI_ModalDragonSleeping::RefreshInfo(const std::string& timeToAwake, float fractionComplete,
                                                     std::int32_t gemCostToWake) {
    constexpr float k_fullWidth = 868;
    TimeToAwakeLabel->SetText(timeToAwake);
    // A fraction of 0.25 gives 217 of 868; parts of a unit are cut off. Nothing is clamped here,
    // so callers must keep the fraction between 0 and 1. Asleep it is the part of the countdown
    // still left, so the bar shrinks as time passes.
    ProgressFill->SetWidth(static_cast<float>(static_cast<std::int32_t>(fractionComplete * k_fullWidth)));
    WakeNowCostLabel->SetText(std::to_string(gemCostToWake));
}

// The index must be 0, 1 or 2, as it goes into the array unchecked.
void Component_NGUI_ModalDragonSleeping::ShowDescriptionAtIndex(std::int32_t index) {
    const std::string descriptions[] = {Script::Sleeping_Time_Popup_Desc1(),
                                        Script::Sleeping_Time_Popup_Desc2(),
                                        Script::Sleeping_Time_Popup_Desc3()};
    _pageIndex = index;
    DescriptionLabel->SetText(descriptions[index]);
    // Each pip is set anew, so the one for the former page is emptied as well. With index 1 the
    // second pip is the full one.
    for (std::size_t i = 0; i < Pips.size(); ++i) {
        Pips[i]->SetSpriteName(static_cast<std::int32_t>(i) == index ? "MasteryInfoPipFull"
                                                                     : "MasteryInfoPip");
    }
}

void Component_NGUI_ModalDragonSleeping::OnWakeNowClicked() {
    // This dialog goes first, to leave the screen to the confirmation; cancelling there does not
    // bring it back, since no callback is given for it.
    m_transitioner->Hide();
    GuiManager::ShowModal_PurchaseConfirmation(Script::Dialog_WakeAll_Title(), Script::Dialog_WakeAll_Body(),
                                               CurrencyID::Premium, Sleep::GetAwakeNowCost(), true,
                                               OnAwakeSpendConfirmed, nullptr,
                                               LevelDataManager::GetIdOfBestHome(), false);
}

// Passed as a plain function without an object, so it does not depend on this dialog still being
// there.
void Component_NGUI_ModalDragonSleeping::OnAwakeSpendConfirmed() {
    // They may have woken while the player thought about it.
    if (!Sleep::AreDragonsSleeping()) return;
    // The cost is read anew at the moment of confirming, not carried over from the confirmation.
    const Purchase wakingUp{CurrencyID::Premium, Sleep::GetAwakeNowCost(), std::nullopt};
    const auto wakeAll = [] {
        Sleep::AwakeAllDragons();
        return true;
    };
    // The waking is handed to Make as a function and not done here. Of the results only
    // NotAffordable gets an answer; the others pass without a message.
    if (wakingUp.Make(wakeAll) == PurchaseResult::NotAffordable)
        Currencies::ShowNotEnoughPremiumCurrency(false);
}

void Component_NGUI_ModalDragonSleeping::OnShopClicked() {
    // The shop is opened only in a home area. From elsewhere the player is sent home first, and
    // the shop does not open by itself afterwards.
    if (Game::InAHomeArea()) {
        if (auto* shop = InterfaceParts::Find<Component_NGUI_UberShop>()) {
            shop->Show();
            shop->ShowBuildTab();
        }
    } else {
        Game::Instance->Request_LoadHome(false);
    }
    // Hidden on both paths, even if no shop was found.
    m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
