#include "levels/ChallengeShopTutorial.h"

#include "game/Game.h"
#include "game/InputManager.h"
#include "levels/Level.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/shops/ShopList.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr GameTipTypeID k_tip = GameTipTypeID::Tip_Challenge_Levels_Shop;

}  // namespace

void ChallengeShopTutorial::TryStart() {
    // Nothing is taken out of the player's hand.
    if (m_wasTried || !Game::CurrentLevel->ActivePausers.empty() || InputManager::MainActionDown()) return;
    m_wasTried = true;
    if (TomeTip::EverShown(k_tip) || !InterfaceParts::Find<Component_NGUI_UberShop>()) return;
    // Some players want no tips.
    if (TomeTip::ShowGameTip(k_tip)) m_state = State::ShowingGameTip;
}

void ChallengeShopTutorial::Update(Component_NGUI_UITransition& ground) {
    const bool isShopOpen = InterfaceParts::IsShowing<Component_NGUI_UberShop>();
    switch (m_state) {
        case State::ShowingGameTip:
            if (TomeTip::AnyTutorialShowing()) break;
            m_state = TomeTip::EverShown(k_tip) ? State::ShowShopButton : State::Disabled;
            if (m_state == State::Disabled) break;
            ClearShop();
            ground.Show(false);
            break;
        case State::ShowShopButton:
            if (!isShopOpen) break;
            m_state = State::ShopIsOpen;
            ground.HideWithParams(false);
            break;
        case State::ShopIsOpen:
            if (!isShopOpen) End(ground);
            break;
        case State::Disabled:
            break;
    }
}

void ChallengeShopTutorial::End(Component_NGUI_UITransition& ground) {
    if (!IsRunning()) return;
    m_state = State::Disabled;
    ground.HideWithParams(false);
    ClearShop();
}

void ChallengeShopTutorial::ClearShop() {
    const Engine::SceneObject* root = GuiManager::UIRoot();
    for (ShopList* page : root->GetComponentsBelow<ShopList>(Engine::Search::InactiveToo)) page->ClearGrid();
}

}  // namespace Quorlan::Velmora
