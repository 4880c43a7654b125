#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "economy/ShopSaveManager.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Panel.h"
#include "events/DailyPass.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptLocalization.h"
#include "text/TextFormat.h"
#include "ui/quests/Component_NGUI_ModalDailyPassConfirm.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using GemPackRow = Component_NGUI_PremiumMenuScrollItem;
using GemStore = Component_NGUI_PremiumCurrencyMenu;

namespace {

bool IsSoldOut(const PremiumCurrencyPackDefinition& pack) {
    return (pack.LimitToOne && ShopSaveManager::HardCoinEverPurchased(pack)) ||
           (pack.IsSubscription() && DailyPass::Instance());
}

}  // namespace

void GemPackRow::Describe(Engine::TypeDescriber<GemPackRow>& type) {
    type.Required("m_button", &GemPackRow::m_button);
    type.Required("m_mainIcon", &GemPackRow::m_mainIcon);
    type.Required("m_premiumCurrencyAmount", &GemPackRow::m_premiumCurrencyAmount);
    type.Required("m_productName", &GemPackRow::m_productName);
    type.Required("m_cost", &GemPackRow::m_cost);
    type.Required("names", &GemPackRow::names);
    type.Required("drawnObjectIcons", &GemPackRow::drawnObjectIcons);
    type.Required("m_bonusObjectLabel", &GemPackRow::m_bonusObjectLabel);
    type.Required("m_sizzleLabelObj", &GemPackRow::m_sizzleLabelObj);
    type.Required("m_sizzleLabel", &GemPackRow::m_sizzleLabel);
    type.Required("m_starEmblem", &GemPackRow::m_starEmblem);
    type.Required("m_soldOut", &GemPackRow::m_soldOut);
    type.Method("Event_Pressed", &GemPackRow::Event_Pressed);
}

void GemPackRow::SetInfo(const PremiumCurrencyPackDefinition& pack) {
    m_packDefinition = &pack;
    m_mainIcon->ShowObject(pack.IconPrefab, {.moves = false});
    ShowBonusItems();
    Refresh();
}

void GemPackRow::Refresh() {
    const PremiumCurrencyPackDefinition& pack = *m_packDefinition;
    m_cost->SetText(pack.LocalizedCost());
    m_productName->SetText(pack.LocalizedProductName());
    const std::string gems = TextFormat::Grouped(pack.NumberOfGems);
    m_premiumCurrencyAmount->SetText(pack.IsSubscription()
                                         ? std::to_string(pack.SubscriptionDays) + " " +
                                               ScriptLocalization::Get("Script/Days") + " x " + gems
                                         : "+" + gems);
    SetSoldOutAndSpecialStateIfApplicable();
}

void GemPackRow::ShowBonusItems() {
    std::size_t slot = 0;
    for (const BundleItem& item : m_packDefinition->BundleItems) {
        const MatchObjectDefinition* thing = MatchObjectDefinition::Find(item.BundleItemID);
        if (!thing || slot >= names.size()) continue;
        names[slot]->SetText(item.Amount > 1 ? "x" + std::to_string(item.Amount) : "");
        drawnObjectIcons[slot]->ShowObject(thing->Prefab(), {.moves = false});
        drawnObjectIcons[slot]->Object().Parent()->SetActive(true);
        ++slot;
    }
    m_bonusObjectLabel->SetActive(slot > 0);
}

void GemPackRow::SetSoldOutAndSpecialStateIfApplicable() {
    const bool isSoldOut = IsSoldOut(*m_packDefinition);
    const std::string& sizzle = m_packDefinition->SizzleTextLocKey;
    m_sizzleLabelObj->SetActive(!isSoldOut && !sizzle.empty());
    if (!sizzle.empty()) m_sizzleLabel->SetText(ScriptLocalization::Get(sizzle));
    const bool isSpecial = m_packDefinition->LimitToOne || m_packDefinition->IsSubscription();
    m_starEmblem->SetActive(isSpecial);
    if (isSpecial) m_button->SetDefaultColor(k_colorDarkPurple);
    m_soldOut->SetActive(isSoldOut);
    if (isSoldOut) m_button->SetEnabled(false);
}

void GemPackRow::Event_Pressed() {
    auto* menu = Object().GetComponentAbove<GemStore>();
    if (menu->IsClosing() || IsSoldOut(*m_packDefinition)) return;
    QLAnalyticsHelper::SendStoreFunnelIAPEvent(VLConsts::STORE_TYPE__IAP,
                                               VLConsts::STORE_FUNNEL_EVENT_TYPE__ITEM_CLICKED,
                                               m_packDefinition, QLAnalyticsHelper::GetCurrentShopScreenId());
    auto* confirmation = InterfaceParts::Find<Component_NGUI_ModalDailyPassConfirm>();
    if (m_packDefinition->IsSubscription() && confirmation) {
        confirmation->ShowForSubscription(*m_packDefinition);
    } else {
        PremiumPackGrant::GrantPack(*m_packDefinition);
    }
    menu->HideMenu();
}

void GemStore::Describe(Engine::TypeDescriber<GemStore>& type) {
    type.Required("m_menuTransitionScript", &GemStore::m_menuTransitionScript);
    type.Required("m_grid", &GemStore::m_grid);
    type.Required("m_backdrop", &GemStore::m_backdrop);
    type.Required("m_whereGemsAre", &GemStore::m_whereGemsAre);
    type.Method("TriggerMenu", &GemStore::TriggerMenu);
    type.Method("HideMenu", &GemStore::HideMenu);
}

void GemStore::Open(bool isRevealedFromShop) {
    if (auto* menu = InterfaceParts::Find<GemStore>()) {
        menu->TriggerMenu(isRevealedFromShop);
    } else {
        GuiManager::ErrorMessage("Had a problem instantiating the Dragon Gem menu.");
    }
}

void GemStore::TriggerMenu(bool isRevealedFromShop) {
    auto* shop = InterfaceParts::Find<Component_NGUI_UberShop>();
    const bool isShopOpen = shop && shop->Object().IsActive();
    isRevealedViaShop = isRevealedFromShop || isShopOpen;
    m_menuTransitionScript->Show();
    if (NGUI_MenuItems.empty()) AddAllMenuItems();
    for (const auto& row : NGUI_MenuItems) row->Refresh();
    m_whereGemsAre->SetActive(NGUI_MenuItems.empty());
    FireBaseManager::onEventByEventID("add_store_click");
    FireBaseManager::onEventByEventID(Game::InWorld() ? "First_MapScene_DiamondShop"
                                                      : "First_HomeScene_DiamondShop");
    Sounds::Play(&AudioManager::SFX_OpenSpecialMenu);
    if (isShopOpen) shop->CloseShopClicked();
}

void GemStore::CoverWhatLiesBehind(bool cover) {
    const Engine::SceneObject* parent = Object().Parent();
    auto* panel = parent ? parent->GetComponent<Engine::Panel>() : nullptr;
    if (!panel) return;
    panel->SetTakesTouches(cover);
    if (cover) GuiManager::StretchBackdropSpriteAcrossScreen(*m_backdrop, *panel);
}

void GemStore::AddAllMenuItems() {
    for (const PremiumCurrencyPackDefinition& pack : PremiumCurrencyPackDefinition::Definitions) {
        if (!pack.IsCurrencyPack || IsSoldOut(pack)) continue;
        GemPackRow* row =
            Engine::Templates::CreateChild(PrefabDB::kPrefabName_NGUI_PremiumMenuScrollItem, *m_grid)
                ->GetComponent<GemPackRow>();
        row->SetInfo(pack);
        NGUI_MenuItems.push_back(row);
    }
}

void GemStore::HideMenu() {
    if (IsClosing()) return;
    m_menuTransitionScript->Hide();
    if (!isRevealedViaShop) return;
    if (auto* shop = InterfaceParts::Find<Component_NGUI_UberShop>()) shop->Show();
}

}  // namespace Quorlan::Velmora
