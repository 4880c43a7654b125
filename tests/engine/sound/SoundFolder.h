#pragma once

#include <unistd.h>

#include <cstdint>
#include <filesystem>
#include <fstream>
#include <string>

#include "engine/resources/Resources.h"

/// A content folder with silent sounds of the lengths a test asks for.
class SoundFolder {
  public:
    SoundFolder()
        : m_root(std::filesystem::temp_directory_path() / ("sounds_" + std::to_string(::getpid()))) {
        std::filesystem::create_directories(m_root / "sounds");
    }
    ~SoundFolder() { std::filesystem::remove_all(m_root); }

    void Add(const std::string& name, float seconds) { AddFile(name + ".wav", SilentWave(seconds)); }
    void AddFile(const std::string& fileName, const std::string& content) {
        std::ofstream(m_root / "sounds" / fileName, std::ios::binary) << content;
        Quorlan::Engine::Resources::SetRoot(m_root.string());
    }

    /// The content of a sound file.
    static std::string SilentWave(float seconds) {
        const auto samples = static_cast<std::uint32_t>(seconds * 8000);
        return "RIFF" + Number(36 + samples, 4) + "WAVEfmt " + Number(16, 4) + Number(1, 2) + Number(1, 2) +
               Number(8000, 4) + Number(8000, 4) + Number(1, 2) + Number(8, 2) + "data" + Number(samples, 4) +
               std::string(samples, '\x80');
    }

  private:
    static std::string Number(std::uint32_t number, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i) text += static_cast<char>(number >> (8 * i));
        return text;
    }

    std::filesystem::path m_root;
};
