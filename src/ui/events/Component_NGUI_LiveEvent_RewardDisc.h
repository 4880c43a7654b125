#pragma once

#include <functional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "foundation/PrefabDB.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// A reward above the end of its tier.
class Component_NGUI_LiveEvent_RewardDisc : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_LiveEvent_RewardDisc>& type) {
        DescribeDisc(type);
    }

    void SetRewardIcon(const std::string& rewardId) {
        rewardIcon->ShowObject(PrefabDB::GetPrefab(rewardId),
                               {.moves = false, .renderQueueModifier = RenderQueueModifierID::BACK});
    }
    void ShowCompleted(bool isCompleted) { tickImage->SetActive(isCompleted); }
    /// The tier that the player works on.
    void Highlight(bool isCurrent) { highlight->SetActive(isCurrent); }

    std::function<void()> clickCallback;
    void OnClick() {
        if (clickCallback) clickCallback();
    }

  protected:
    template <class Disc>
    static void DescribeDisc(Engine::TypeDescriber<Disc>& type) {
        type.Required("rewardIcon", &Disc::rewardIcon);
        type.Required("tickImage", &Disc::tickImage);
        type.Required("highlight", &Disc::highlight);
        type.Method("OnClick", &Disc::OnClick);
    }

    Engine::Handle<Component_NGUI_DrawnObjectIcon> rewardIcon;
    Engine::Handle<Engine::SceneObject> tickImage;
    Engine::Handle<Engine::SceneObject> highlight;
};

}  // namespace Quorlan::Velmora
