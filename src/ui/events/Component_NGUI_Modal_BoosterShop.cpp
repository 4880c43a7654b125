#include "ui/events/Component_NGUI_Modal_BoosterShop.h"

#include <string>

#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

namespace {

struct Look {
    const char* sprite;
    const char* name;
    const char* description;
};

/// By booster.
constexpr Look k_looks[] = {
    {"", "", ""},
    {"Icon_Shovel", "Interface/Booster_Shovel", "Interface/Booster_Shovel_Desc"},
    {"Icon_Bomb", "Interface/Booster_Bomb", "Interface/Booster_Bomb_Desc"},
    {"Icon_Swapper", "Interface/Booster_Swapper", "Interface/Booster_Swapper_Desc"},
};

}  // namespace

void Component_NGUI_Modal_BoosterShop::Describe(
    Engine::TypeDescriber<Component_NGUI_Modal_BoosterShop>& type) {
    using Self = Component_NGUI_Modal_BoosterShop;
    type.Required("header", &Self::header);
    type.Required("description", &Self::description);
    type.Required("icons", &Self::icons);
    type.Required("labelCostOfOne", &Self::labelCostOfOne);
    type.Required("labelCostOfBundle", &Self::labelCostOfBundle);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("ClosePopup", &Self::ClosePopup);
    type.Method("OnPurchaseSingleClicked", &Self::OnPurchaseSingleClicked);
    type.Method("OnPurchaseBundleClicked", &Self::OnPurchaseBundleClicked);
}

void Component_NGUI_Modal_BoosterShop::Show(QLBoosterType booster) {
    m_booster = booster;
    const Look& look = k_looks[static_cast<int>(booster)];
    header->SetText(ScriptLocalization::Get(look.name));
    description->SetText(ScriptLocalization::Get(look.description));
    for (const auto& icon : icons) icon->SetSprite(Engine::Sprite::Find(look.sprite));
    labelCostOfOne->SetText(std::to_string(Boosters::CostOfOne(booster)));
    labelCostOfBundle->SetText(std::to_string(Boosters::CostOfBundle(booster)));
    m_transitioner->Show();
}

void Component_NGUI_Modal_BoosterShop::OnPurchaseSingleClicked() {
    // It fades: a second tap must not pay a second time.
    if (!m_transitioner->IsShowing()) return;
    Boosters::BuyOne(m_booster);
    ClosePopup();
}

void Component_NGUI_Modal_BoosterShop::OnPurchaseBundleClicked() {
    if (!m_transitioner->IsShowing()) return;
    Boosters::BuyBundle(m_booster);
    ClosePopup();
}

}  // namespace Quorlan::Velmora
