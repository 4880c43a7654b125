#include "levels/ChallengeShopTutorial.h"

#include <algorithm>

#include "game/Game.h"
#include "levels/Level.h"
#include "ui/Neighbours.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/shops/ShopList.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_tip = "Tip_Challenge_Levels_Shop";

bool WasTipRead() {
    return std::ranges::find(TomeTip::TipsShownBefore, k_tip) != TomeTip::TipsShownBefore.end();
}
bool IsTipShowing() {
    return Level::Display && Level::Display->isTipShowing();
}

}  // namespace

void ChallengeShopTutorial::TryStart() {
    if (m_wasTried || !Game::CurrentLevel->ActivePausers.empty()) return;
    m_wasTried = true;
    if (WasTipRead() || !InterfaceParts::Find<Component_NGUI_UberShop>()) return;
    // Some players want no tips.
    if (Neighbours::Tell(Neighbours::ShowGameTip, k_tip)) m_state = State::ShowingGameTip;
}

void ChallengeShopTutorial::Update(Component_NGUI_UITransition& ground) {
    const bool isShopOpen = InterfaceParts::IsShowing<Component_NGUI_UberShop>();
    switch (m_state) {
        case State::ShowingGameTip:
            if (IsTipShowing()) break;
            m_state = WasTipRead() ? State::ShowShopButton : State::Disabled;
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
