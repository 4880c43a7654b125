#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Files.h"
#include "engine/core/StoredSettings.h"
#include "engine/drive/Frame.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "tests/engine/EngineTest.h"
#include "text/LanguageManager.h"

namespace Quorlan::Velmora {

/// A fresh engine for each test, at a fixed moment and with only the content that the test provides.
class GameTest : public EngineTest {
  protected:
    /// Noon, UTC, of a day in 2026.
    static constexpr double k_noon = 1780315200;

    GameTest() {
        Engine::Time::SetWallClock(k_noon);
        Engine::Time::SetLocalOffsetSeconds(0);
        Engine::Files::SetDataFolder((m_content / "data").string());
        Engine::StoredSettings::Reload();
        std::filesystem::create_directories(m_content);
        Engine::Resources::SetRoot(m_content.string());
    }
    ~GameTest() override { std::filesystem::remove_all(m_content); }

    /// Whole frames, with input and tweens, as the program runs them.
    static void RunFrames(int frames = 1, float seconds = 1 / 60.0f) {
        for (int i = 0; i < frames; ++i) Engine::RunFrame(seconds);
    }

    /// All developer errors since the last call; one that no test takes fails it.
    static std::vector<std::string> TakeErrors() { return Engine::DeveloperErrors::Take(); }

    void ProvideFile(const std::string& folder, const std::string& name, std::string_view text) {
        std::filesystem::create_directories(m_content / folder);
        Engine::Files::WriteAtomically((m_content / folder / name).string(), text);
        Engine::Resources::SetRoot(m_content.string());
    }
    /// A data sheet; each line gets the ending that shipped sheets have.
    void ProvideSheet(const std::string& name, std::string_view lines) {
        std::string text;
        for (const char letter : lines) text += letter == '\n' ? "\r\n" : std::string(1, letter);
        ProvideFile("sheets", name + ".txt", text);
    }

    /// Empty object templates of these names.
    static void ProvidePrefabs(std::initializer_list<const char*> names) {
        for (const std::string name : names) Engine::Templates::LoadText("{\"" + name + "\": {}}", "test");
    }
    /// English texts by term.
    void ProvideTerms(std::string_view json) {
        ProvideFile("texts", "languages.json", R"([{"name": "English", "code": "en"}])");
        ProvideFile("texts", "en.json", json);
        LanguageManager::Initialize();
    }

  private:
    const std::filesystem::path m_content =
        std::filesystem::temp_directory_path() / ("velmora-content-" + std::to_string(getpid()));
};

}  // namespace Quorlan::Velmora
