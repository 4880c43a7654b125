#pragma once

#include <cstdint>

#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// The higher one wins the spot.
enum class HUDButtonSharedSpotIDs : std::int32_t { NONE, Discovery, Ad, DailyGems };

/// A button that shares a spot of the screen with others. It is a child of the spot.
class IHUDSpotButton {
  public:
    virtual ~IHUDSpotButton() = default;
    virtual HUDButtonSharedSpotIDs SpotID() const = 0;
    virtual bool WantsToShow() const = 0;
};

/// A spot in which one button shows at a time. Whoever changes what a button wants calls
/// UpdateButtonVisibility; only a new day comes by itself.
class HUDButtonSpotManager : public Singleton<HUDButtonSpotManager> {
  public:
    HUDButtonSharedSpotIDs GetButtonThatShouldBeShowing() const;
    void UpdateButtonVisibility() const { ShowOnly(GetButtonThatShouldBeShowing()); }
    void HideAll() const { ShowOnly(HUDButtonSharedSpotIDs::NONE); }

    void OnEnable() override { StartTask("new day", FollowTheClock()); }

  private:
    Engine::Task FollowTheClock();
    void ShowOnly(HUDButtonSharedSpotIDs id) const;
};

}  // namespace Quorlan::Velmora
