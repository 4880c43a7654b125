#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "text/LanguageListener.h"

namespace Quorlan::Engine {
class Label;
}

namespace Quorlan::Velmora {

/// Remembers which number a label shows. The text is only its picture, written as the player's language does.
class ShownNumber : public Engine::Component, public LanguageListener {
  public:
    static void Show(Engine::Label& label, std::int32_t number);
    /// None for a text that is no number.
    static std::optional<std::int32_t> Of(const Engine::Label& label);

    void OnLanguageChanged() override;

  private:
    std::int32_t m_number = 0;
    std::string m_text;
};

}  // namespace Quorlan::Velmora
