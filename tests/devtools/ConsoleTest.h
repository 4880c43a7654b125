#pragma once

#include "devtools/ConsoleCommands.h"
#include "devtools/DeveloperConsole.h"
#include "engine/core/DebugSwitches.h"
#include "engine/scene/World.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {

/// Types into the console of the running game, as a developer would.
class ConsoleTest : public WholeGameTest {
  protected:
    static void PressKey(const char* key) {
        Engine::Input::PressKey(key);
        Engine::Input::ReleaseKey(key);
        Run(3);
    }
    static void Open() {
        if (DeveloperConsole::IsShowing()) return;
        PressKey("Backquote");
        Run(20);
    }
    static void Type(const char* text) {
        Open();
        Engine::Input::Type(text);
        Run(2);
    }
    static void Enter(const char* line) {
        Type(line);
        PressKey("Return");
    }
    static DeveloperConsole& Console() { return *Engine::World::Find<DeveloperConsole>(); }
    static std::string Line() {
        return Engine::World::FindObject("ConsoleTextField")->GetComponent<Engine::TextEntry>()->Value();
    }
};

}  // namespace Quorlan::Velmora
