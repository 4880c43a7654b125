#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// Hears from the support desk: new conversations, how many answers nobody has read, the end of a visit.
class QLHelpshiftDelegate : public Singleton<QLHelpshiftDelegate> {
  public:
    using CallBack = std::function<void(std::int32_t)>;

    static void Describe(Engine::TypeDescriber<QLHelpshiftDelegate>& type);

    // --- called by the desk, by name ---
    void newConversationStarted(std::string newConversationMessage);
    /// What isn't a number counts as 0.
    void didReceiveUnreadMessagesCount(std::string countString);
    void helpshiftSessionEnded();

    /// The callback is heard for as long as the component that asks for it lives.
    void SubscribeToNotificationCountChange(Engine::Component& listener, CallBack callback);
    void UnsubscribeToNotificationCountChange(const Engine::Component& listener);

  private:
    struct Subscription {
        Engine::Handle<Engine::Component> listener;
        CallBack callback;
    };

    std::vector<Subscription> onNotificationCountChanged;
};

}  // namespace Quorlan::Velmora
