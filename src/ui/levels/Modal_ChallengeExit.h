#pragma once

#include <functional>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Asks a player who wants to leave a challenge whether more time or the shop would help.
class Modal_ChallengeExit : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_ChallengeExit>& type) {
        type.Method("OnShopClicked", &Modal_ChallengeExit::OnShopClicked);
        type.Method("OnBuyTimeClicked", &Modal_ChallengeExit::OnBuyTimeClicked);
        type.Method("OnExitAnywayClicked", &Modal_ChallengeExit::OnExitAnywayClicked);
        type.Method("OnCancelClicked", &Modal_ChallengeExit::OnCancelClicked);
    }

    void Init(std::function<void()> shopClicked, std::function<void()> timeClicked,
              std::function<void()> exitClicked) {
        onShopClicked = std::move(shopClicked);
        onTimeClicked = std::move(timeClicked);
        onExitClicked = std::move(exitClicked);
    }
    void OnShopClicked() { Choose(onShopClicked); }
    void OnBuyTimeClicked() { Choose(onTimeClicked); }
    void OnExitAnywayClicked() { Choose(onExitClicked); }
    void OnCancelClicked() { Object().SetActive(false); }

  private:
    void Choose(const std::function<void()>& action) {
        Object().SetActive(false);
        if (action) action();
    }

    std::function<void()> onShopClicked;
    std::function<void()> onTimeClicked;
    std::function<void()> onExitClicked;
};

}  // namespace Quorlan::Velmora
