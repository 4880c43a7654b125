#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Tells the cloud how far players come: what each does for the first time. Most events are sent once in the
/// life of an installation; before the cloud's part is ready none is, and none counts as sent.
class FireBaseManager : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<FireBaseManager>& type);

    static inline Engine::Handle<FireBaseManager> Instance;
    static inline std::string dependencyStatus = "unavailable";
    static inline bool initOk = false;

    static void onEventByEventID(const std::string& eventID);
    static void onEventByEventIDByLabel(const std::string& eventID, const std::string& parameter,
                                        const std::string& value);

    /// A counter in the stored settings.
    static std::int32_t GameNum();
    static void GameNum(std::int32_t number);

    void OnCreate() override;
    void OnStart() override;

  private:
    void init();
    static void InitializeFirebase();
};

}  // namespace Quorlan::Velmora
