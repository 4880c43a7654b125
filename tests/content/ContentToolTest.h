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

struct ToolOutcome {
    int code;
    std::string messages;
};

/// Runs one of the build's content tools. The shell gets the paths as variables, and so reads nothing in
/// them.
inline ToolOutcome RunContentTool(const std::string& tool, const std::filesystem::path& in,
                                  const std::filesystem::path& out) {
    setenv("TOOL", (TestPaths::Build() + "/bin/" + tool).c_str(), 1);
    setenv("IN", in.c_str(), 1);
    setenv("OUT", out.c_str(), 1);
    FILE* pipe = popen(R"("$TOOL" "$IN" "$OUT" 2>&1)", "r");
    std::string messages;
    std::array<char, 256> piece{};
    while (fgets(piece.data(), piece.size(), pipe)) messages += piece.data();
    return {pclose(pipe), messages};
}

/// A tool, with a folder of sources of the test's own.
class ContentToolTest : public testing::Test {
  protected:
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

    ToolOutcome Run() { return RunContentTool(m_tool, m_folder / "in", m_folder / "out"); }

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
