/*
 * Receives the support desk's calls and passes the unread count on to subscribed components. The
 * desk reaches the methods by the names given in Describe. Subscriptions hold a handle to their
 * component, so one whose component is gone is skipped when a count arrives and dropped at the
 * next unsubscribe.
 */
#include "backend/QLHelpshiftDelegate.h"

#include "backend/PushNotificationService.h"
#include "backend/QLServices.h"
#include "engine/core/Log.h"
#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

void QLHelpshiftDelegate::Describe(Engine::TypeDescriber<QLHelpshiftDelegate>& type) {
    // These strings are what the desk calls, so renaming a method must leave them unchanged.
    type.Method("newConversationStarted", &QLHelpshiftDelegate::newConversationStarted);
    type.Method("didReceiveUnreadMessagesCount", &QLHelpshiftDelegate::didReceiveUnreadMessagesCount);
    type.Method("helpshiftSessionEnded", &QLHelpshiftDelegate::helpshiftSessionEnded);
}

void QLHelpshiftDelegate::newConversationStarted(std::string /*newConversationMessage*/) {
    // So that the desk's answers can arrive while the game is closed.
    QLServices::GetPushNotification().Register();
}

void QLHelpshiftDelegate::didReceiveUnreadMessagesCount(std::string countString) {
    const std::int32_t count = Numbers::ParseInt(countString).value_or(0);
    // A listener may leave while it is told.
    const std::vector<Subscription> listeners = onNotificationCountChanged;
    // Walks the copy, so a callback may subscribe or unsubscribe without breaking the loop. One
    // added during the round first hears the next count.
    for (const Subscription& subscription : listeners) {
        if (subscription.listener) subscription.callback(count);
    }
}

void QLHelpshiftDelegate::helpshiftSessionEnded() {
    Engine::Log::Info("The visit to the support desk ended.");
}

void QLHelpshiftDelegate::SubscribeToNotificationCountChange(Engine::Component& listener, CallBack callback) {
    // Duplicates aren't filtered: a component that subscribes twice is called twice per count, and
    // one unsubscribe removes both.
    onNotificationCountChanged.push_back({&listener, std::move(callback)});
}

void QLHelpshiftDelegate::UnsubscribeToNotificationCountChange(const Engine::Component& listener) {
    std::erase_if(onNotificationCountChanged, [&listener](const Subscription& subscription) {
        return !subscription.listener || subscription.listener.Get() == &listener;
    });
}

}  // namespace Quorlan::Velmora
