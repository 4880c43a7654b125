#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

/// A folder for one test's files; it goes with the test.
class TestFolder {
  public:
    TestFolder() { std::filesystem::create_directories(m_path); }
    ~TestFolder() { std::filesystem::remove_all(m_path); }

    std::string Path(const std::string& name = "") const { return (m_path / name).string(); }
    void Write(const std::string& name, std::string_view text) const {
        std::filesystem::create_directories((m_path / name).parent_path());
        std::ofstream(m_path / name, std::ios::binary) << text;
    }

  private:
    static inline int s_count = 0;
    const std::filesystem::path m_path =
        std::filesystem::temp_directory_path() /
        ("velmora-test-" + std::to_string(::getpid()) + "-" + std::to_string(++s_count));
};
