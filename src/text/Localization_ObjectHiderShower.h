#pragma once

#include "engine/scene/ComponentType.h"
#include "text/LanguagePoller.h"

namespace Quorlan::Velmora {

/// Shows its object in English only, in all other languages only, or as told.
class Localization_ObjectHiderShower : public LanguagePoller {
  public:
    bool m_showInEnglish = false;
    bool m_showInNonEnglish = true;

    static void Describe(Engine::TypeDescriber<Localization_ObjectHiderShower>& type);

  private:
    void UpdateForNewLanguage() override;

    bool m_hidItsObject = false;
};

}  // namespace Quorlan::Velmora
