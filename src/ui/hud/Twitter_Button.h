#pragma once

#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// Leads to what players show each other. Hidden until somebody shows its container.
class Twitter_Button : public Singleton<Twitter_Button> {
  public:
    static void Describe(Engine::TypeDescriber<Twitter_Button>& type);

    Engine::Handle<Engine::SceneObject> ButtonContainerObj;

    void Event_Pressed();
    void OnStart() override;

  private:
    static constexpr const char* k_TWITTER = "Twitter";
    static constexpr const char* k_HASHTAG = "#velmora";

    static void Twitter_Confirmed();
};

}  // namespace Quorlan::Velmora
