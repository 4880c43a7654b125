#pragma once

#include <functional>
#include <ostream>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// A screen that StandardDialogsTest opens at several sizes and in each language. Any test file adds its own:
///
///     const Screen s_settings("settings", [] { return ShowScreen("NGUI_SettingsDialog"); });
///
/// The function puts the screen into the state worth looking at and returns its object. One that only asks
/// for a dialog of the queue returns nothing. It finds an interface, a small board, all definitions and full
/// purses.
class Screen {
  public:
    template <class F>
    Screen(std::string name, F open) : name(std::move(name)) {
        if constexpr (std::is_void_v<std::invoke_result_t<F>>) {
            this->open = [open]() -> Engine::SceneObject* { return open(), nullptr; };
        } else {
            this->open = open;
        }
        AddToTable();
    }

    static const std::vector<Screen>& All();

    std::string name;
    /// Null for a dialog of the queue.
    std::function<Engine::SceneObject*()> open;

  private:
    void AddToTable() const;
};

/// For the tests' messages.
inline void PrintTo(const Screen& screen, std::ostream* out) {
    *out << screen.name;
}

/// Makes the template among the dialogs of the interface and fades it in, if it can fade.
Engine::SceneObject* ShowScreen(const std::string& templateName);
/// For screens that name one.
void LoadLevels();

}  // namespace Quorlan::Velmora
