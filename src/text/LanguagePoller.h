#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "text/LanguageListener.h"

namespace Quorlan::Velmora {

/// Keeps a piece of the scene in step with the language: it looks which one is spoken when it is created
/// and, if it is told to poll, every 21st frame.
class LanguagePoller : public Engine::Component, public LanguageListener {
  public:
    bool m_pollForLanguageUpdate = false;

    void OnCreate() override { CheckLanguage(); }
    void OnUpdate() override;
    void OnLanguageChanged() override;

  protected:
    virtual void UpdateForNewLanguage() = 0;

  private:
    void CheckLanguage();

    static constexpr int k_pollEveryNUpdates = 20;
    int m_currentPollStep = 0;
    std::string m_thisObjectsMostRecentLanguageCode;
};

}  // namespace Quorlan::Velmora
