#include "ui/shops/Component_NGUI_UberShop.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "economy/ShopStock.h"
#include "economy/TimedShop.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/DailyQuestManager.h"
#include "foundation/VLConsts.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "text/FormatTimeSpan.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using UberShop = Component_NGUI_UberShop;

int UberShop::currentTabIndex = UberShop::TimedShopTab;
const StaticState::Registration UberShop::s_resetTab(StaticState::Lifetime::Process, "the shop's tab",
                                                     [] { currentTabIndex = TimedShopTab; });

namespace {

/// The player went shopping: nobody needs to ask for it any longer.
void HideSpendBanner(int tabIndex) {
    if (!InLevel_UIEventHandler::Exists()) return;
    const InLevel_UIEventHandler& hud = *InLevel_UIEventHandler::Instance();
    if (tabIndex == UberShop::EggTab) hud.Obj_EggButtonSpendBannerTransitioner->HideImmediate();
    if (tabIndex == UberShop::BuildTab) hud.Obj_BuildButtonSpendBannerTransitioner->HideImmediate();
}

ShopStock::Count CountTab(int tabIndex) {
    if (!Game::InLevelOrHome()) return {};
    switch (tabIndex) {
        case UberShop::TimedShopTab: {
            if (!Game::InAHomeArea() || !TimedShop::IsOpen()) return {};
            return {true, TimedShop::TimedShopCount()};
        }
        case UberShop::EggTab:
            return ShopStock::CountShop(ShopButtonID::EggShop);
        case UberShop::ChestTab:
            return ShopStock::CountShop(ShopButtonID::ChestShop);
        case UberShop::BuildTab:
            return ShopStock::CountBuildings();
        default:
            return {true, 0};
    }
}

/// Null for pages that aren't counted.
const char* StoreTypeOfTab(int tabIndex) {
    switch (tabIndex) {
        case UberShop::EggTab:
            return VLConsts::STORE_TYPE__EGG;
        case UberShop::ChestTab:
            return VLConsts::STORE_TYPE__SHOP;
        case UberShop::BuildTab:
            return VLConsts::STORE_TYPE__BUILD;
        default:
            return nullptr;
    }
}

/// The camera doesn't go after what is bought while the player has fixed it.
bool IsBehindTheShop(const DrawnObject& bought) {
    const Engine::Vec3 pixel = CameraManager::Camera()->WorldToScreen(bought.DrawnCenter());
    return CameraManager::Instance()->isLocked && Engine::InterfaceInput::WidgetAt(pixel.XY());
}

void ReportOpening(int tabIndex) {
    const char* type = StoreTypeOfTab(tabIndex);
    if (!type) return;
    const bool isEventShop = tabIndex == UberShop::ChestTab && Game::InAnEventArea();
    QLAnalyticsHelper::SendStoreFunnelEvent(type, VLConsts::STORE_FUNNEL_EVENT_TYPE__STORE_OPEN, nullptr, -1,
                                            isEventShop ? AnalyticsWords::EVENT_DATA_VALUE__SCREEN_EVENT
                                                        : QLAnalyticsHelper::GetCurrentShopScreenId());
}

}  // namespace

void Component_NGUI_UberShop_Tab::Describe(Engine::TypeDescriber<Component_NGUI_UberShop_Tab>& type) {
    type.Required("SelectedSprite", &Component_NGUI_UberShop_Tab::SelectedSprite);
    type.Required("Arrow", &Component_NGUI_UberShop_Tab::Arrow);
    type.Field("LockedContainer", &Component_NGUI_UberShop_Tab::LockedContainer);
    type.Required("Icon", &Component_NGUI_UberShop_Tab::Icon);
}

void Component_NGUI_UberShop_Tab::SetSelected(bool isSelected) {
    SelectedSprite->SetActive(isSelected);
    Arrow->SetActive(isSelected);
}

void Component_NGUI_UberShop_Tab::SetIsDisabled(bool isDisabled) {
    if (LockedContainer) LockedContainer->SetActive(isDisabled);
    Icon->SetActive(!isDisabled);
}

void UberShop::Describe(Engine::TypeDescriber<UberShop>& type) {
    type.Required("TabButtons", &UberShop::TabButtons);
    type.Required("m_pages", &UberShop::m_pages);
    type.Required("DuzeCountdownText", &UberShop::DuzeCountdownText);
    type.Method("Show", &UberShop::Show);
    type.Method("OnTabClicked", &UberShop::OnTabClicked);
    type.Method("CloseShopClicked", &UberShop::CloseShopClicked);
}

void UberShop::Show() {
    if (Object().IsActive()) return;
    if (Game::InAChallengeArea() && Game::CurrentLevel->TryWinByWhatMerges()) return;
    // Else a double click would buy what comes up where the button was.
    Engine::InterfaceInput::DropSecondClick();
    BouncingArrow::Disable(HelpArrowTypeID::ShopButton);
    int tabIndex = currentTabIndex;
    if (!GetIsActiveAtIndex(tabIndex)) {
        tabIndex = 0;
        while (!GetIsActiveAtIndex(tabIndex)) ++tabIndex;
    }
    // Only the gem store has something. It comes alone: a window that opens it at once could never be left.
    if (tabIndex == GemTab) {
        Component_NGUI_PremiumCurrencyMenu::Open(false);
        return;
    }
    Object().SetActive(true);
    // Its tabs would lie on the place's name.
    if (InLevel_UIEventHandler::Exists()) InLevel_UIEventHandler::Instance()->HideBanner();
    RefreshAllPips();
    for (int other = 0; other < NumTabs; ++other) TabButtons[other]->SetSelected(false);
    SetTabActive(tabIndex, true);
}

void UberShop::OnTabClicked(int tabIndex) {
    if (tabIndex != currentTabIndex && GetIsActiveAtIndex(tabIndex)) {
        for (int other = 0; other < NumTabs; ++other) TabButtons[other]->SetSelected(false);
        SetTabActive(tabIndex, true);
        if (tabIndex != GemTab) currentTabIndex = tabIndex;
    }
    FireBaseManager::onEventByEventID(Game::Instance && Game::Instance->m_mostRecentLevelID == "Level_Home"
                                          ? "First_HomeScene_ShopBtn"
                                          : "First_CheckpointScene_ShopBtn");
}

void UberShop::SetTabActive(int tabIndex, bool isActive) {
    TabButtons[tabIndex]->SetSelected(isActive && tabIndex != GemTab);
    if (!isActive) return;
    const bool wasOpen = tabIndex != GemTab && m_pages[tabIndex]->Object().IsActive();
    HidePages();
    if (tabIndex == GemTab) {
        Component_NGUI_PremiumCurrencyMenu::Open(true);
        return;
    }
    m_pages[tabIndex]->Open();
    HideSpendBanner(tabIndex);
    if (!wasOpen) ReportOpening(tabIndex);
}

void UberShop::HidePages() {
    for (const auto& page : m_pages) page->Hide();
}

void UberShop::CloseShopClicked() {
    // Nor is the button meant that lay behind the close box.
    Engine::InterfaceInput::DropSecondClick();
    HidePages();
    Object().SetActive(false);
    // What was bought stands above the middle, where the shop left it in view.
    if (CameraManager::Exists()) CameraManager::Instance()->FollowInTheMiddle();
    // The gem store would cover the words, and leads back here.
    if (InterfaceParts::IsShowing<Component_NGUI_PremiumCurrencyMenu>()) return;
    for (const auto& [thing, say] : std::exchange(m_unsaid, {})) {
        if (thing) say(*thing);
    }
}

void UberShop::SayWhereSeen(const DrawnObject& thing, const Words& say) {
    auto* shop = InterfaceParts::Find<UberShop>();
    if (!shop || !shop->Object().IsActive() || !IsBehindTheShop(thing)) return say(thing);
    const auto isAboutIt = [&thing](const auto& unsaid) { return unsaid.first.Get() == &thing; };
    // Who reads that it is new knows that he has got it.
    if (std::ranges::none_of(shop->m_unsaid, isAboutIt)) shop->m_unsaid.emplace_back(&thing, say);
}

void UberShop::RefreshAllPips() {
    for (int tabIndex = 0; tabIndex < NumTabs; ++tabIndex) {
        const ShopStock::Count count = CountTab(tabIndex);
        TabButtons[tabIndex]->SetIsDisabled(!count.isActive);
        if (auto* button = TabButtons[tabIndex]->Object().GetComponent<Component_NGUI_ShopButton>())
            button->SetPipStatus(count.affordable);
    }
}

bool UberShop::GetIsActiveAtIndex(int tabIndex) {
    return CountTab(tabIndex).isActive;
}
std::int32_t UberShop::GetPipCountAtIndex(int tabIndex) {
    return CountTab(tabIndex).affordable;
}
std::int32_t UberShop::GetPipCountOfAll() {
    std::int32_t all = 0;
    for (int tabIndex = 0; tabIndex < NumTabs; ++tabIndex) all += GetPipCountAtIndex(tabIndex);
    return all;
}

void UberShop::OnUpdate() {
    const std::int64_t untilNewThings = DailyQuestManager::GetTimeRemaining();
    DuzeCountdownText->SetText(FormatShortCountdown(untilNewThings));
    // They come with the next visit: whoever stays in the camp is promised nothing more.
    DuzeCountdownText->Object().Parent()->SetActive(untilNewThings > 0);
    if (m_news.HasNews()) RefreshAllPips();
}

}  // namespace Quorlan::Velmora
