#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>
#include "tests/TestPaths.h"

namespace Quorlan::Velmora {

/// Runs one of the build's content tools on a folder of sources of the test's own.
class ContentToolTest : public testing::Test {
  protected:
    struct Outcome {
        int code;
        std::string messages;
    };

    explicit ContentToolTest(const std::string& tool)
        : m_tool(tool),
          m_folder(std::filesystem::temp_directory_path() / (tool + "_" + std::to_string(::getpid()))) {}

    void SetUp() override { std::filesystem::remove_all(m_folder); }
    void TearDown() override { std::filesystem::remove_all(m_folder); }

    void Write(const std::string& file, const std::string& text) {
        const std::filesystem::path path = m_folder / "in" / file;
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary) << text;
    }

    Outcome Run() {
        const std::string command = TestPaths::Build() + "/bin/" + m_tool + " '" +
                                    (m_folder / "in").string() + "' '" + (m_folder / "out").string() +
                                    "' 2>&1";
        FILE* pipe = popen(command.c_str(), "r");
        std::string messages;
        std::array<char, 256> piece{};
        while (fgets(piece.data(), piece.size(), pipe)) messages += piece.data();
        return {pclose(pipe), messages};
    }

    std::string Read(const std::string& name) {
        std::ifstream in(m_folder / "out" / name, std::ios::binary);
        std::stringstream text;
        text << in.rdbuf();
        return text.str();
    }

    std::string m_tool;
    std::filesystem::path m_folder;
};

}  // namespace Quorlan::Velmora
