#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/friends/FriendListTab.h"

namespace Quorlan::Velmora {

/// What waits for an answer: gifts first, then those who ask to become friends. A row goes once the backend
/// has the answer.
class Component_NGUI_InboxTab : public FriendListTab {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_InboxTab>& type);

    void Init(const std::vector<QLGiftRequestModel>& gifts,
              const std::vector<QLFriendRequestModel>& friendRequests);
    void ShowErrorMessage() override;
    void OnCollectAllClicked();

  private:
    void OnAcceptGiftClicked(Row& row);
    void Collect(Row& row, std::function<void()> failed);
    void OnGiftDeclined(Row& row);
    void AnswerRequest(Row& row, std::int32_t response, const char* eventType,
                       std::function<void()> then = {});
    void OnFriendAccepted(Row& row);
    void OnFriendBlocked(Row& row);
    std::function<void()> Failed(Row& row);
    void RemoveItem(Row& row);
    void UpdateCounts();

    /// Two marks that tell how much waits; both are hidden until then.
    Engine::Handle<Engine::SceneObject> PipContainer;
    Engine::Handle<Engine::Label> PipValue;
    Engine::Handle<Engine::SceneObject> PipContainerButton;
    Engine::Handle<Engine::Label> PipValueButton;

    Engine::Handle<Engine::SceneObject> NoNewMessagesContainer;
    Engine::Handle<Engine::Button> CollectAllButton;
    Engine::Handle<Engine::Label> GiftLeft;
};

}  // namespace Quorlan::Velmora
