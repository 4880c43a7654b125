#include "engine/core/Log.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/Files.h"
#include "tests/engine/TestFolder.h"

using namespace Quorlan::Engine;

TEST(LogTest, NeverGrowsBeyondTwoFilesAndKeepsTheLatestLines) {
    const TestFolder folder;
    const std::string path = folder.Path("log.txt");
    Log::SetFile(path);
    Log::SetQuiet(true);
    const std::string line(99'999, '.');
    for (int i = 0; i < 50; ++i) Log::Info(line);
    Log::Info("the end");
    Log::SetQuiet(false);
    Log::SetFile("");
    EXPECT_LE(std::filesystem::file_size(path), 2'100'000u);
    EXPECT_LE(std::filesystem::file_size(path + ".old"), 2'100'000u);
    EXPECT_TRUE(Files::Read(path)->ends_with("the end\n"));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.Path()), {}), 2);
}
