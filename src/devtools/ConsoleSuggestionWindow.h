#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchListener.h"

namespace Quorlan::Velmora {

/// A list of names below the developer console, of which some fit in at a time. The mouse wheel moves it, and
/// so does the selection, which is always in view.
class ConsoleSuggestionWindow : public Engine::Component, public Engine::TouchListener {
  public:
    static void Describe(Engine::TypeDescriber<ConsoleSuggestionWindow>& type);

    /// A name was clicked.
    std::function<void(std::size_t index)> onPick;

    void Show(const std::string& title, const std::vector<std::string>& names,
              std::optional<std::size_t> selected);

    void OnCreate() override;
    bool OnScroll(float amount) override;

  private:
    void ScrollToDisplaySelected(std::size_t selected);
    std::size_t LastStart() const;

    Engine::Handle<Engine::Label> m_title;
    /// From above.
    std::vector<Engine::Handle<Engine::Label>> m_rows;
    Engine::Color m_autocompleteSelectedColor{0, 1, 0, 1};

    std::size_t m_count = 0;
    std::size_t m_first = 0;
    std::optional<std::size_t> m_selected;
};

}  // namespace Quorlan::Velmora
