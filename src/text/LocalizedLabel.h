#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "text/LanguageListener.h"

namespace Quorlan::Velmora {

/// Keeps the label of its object showing a fixed term, in the language that is spoken. Switch it off to set
/// the label's text yourself.
class LocalizedLabel : public Engine::Component, public LanguageListener {
  public:
    static void Describe(Engine::TypeDescriber<LocalizedLabel>& type);

    const std::string& Term() const { return m_term; }
    void SetTerm(const std::string& term);

    void OnEnable() override { Show(); }
    void OnLanguageChanged() override;

  private:
    void Show();

    std::string m_term;
};

}  // namespace Quorlan::Velmora
