#pragma once

#include <functional>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/SideAnchor.h"

namespace Quorlan::Velmora {

/// What the world map and the levels show of the live event: its button, what announces it, and the offers
/// after its end. Once a second it looks whether anything has changed.
class EventHud : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<EventHud>& type);

    /// The world map stands, or a level has been loaded.
    void Begin();
    void UpdateEventButton();

    void EventButtonClicked();
    /// On the event's island: how far the player is, or nothing.
    void ToggleEventInfoPanel();

    /// Nothing else speaks to the player just now, and his finger rests.
    static bool HasPlayersAttention();
    /// Whoever has something to offer lets tips go first.
    static bool MayAnnounce();
    /// Who would leave a level that costs something to come back to is told so, and may stay.
    static void LeaveFor(std::function<void()> event);
    /// Healed land opens the shop of the event's island, and then its chests.
    static bool IsShopUnlocked();
    static bool IsGachaUnlocked();

  private:
    void BeginEventLevel();
    Engine::Task EventStatusChecker();
    Engine::Task PollForReconnection();
    static void UpdateTimedEventOfferButton();
    static void CheckForGachaShopUnlock();
    static void CheckToShowEventTeasers();
    static void ShowEventTeaser();
    static void ShowEventDialog();
    static void EventConfirmationCancelled();

    Engine::Handle<Engine::SideAnchor> m_buttons;
};

}  // namespace Quorlan::Velmora
