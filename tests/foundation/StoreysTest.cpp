/*
 * Holds the source tree to the layers drawn in docs/architecture.md. The picture is read into
 * numbers, 0 on top, and each include between two of its folders is then compared by number: a
 * file may reach level or down, not up. While the files are walked, the links made by headers are
 * gathered, and at the end these are searched for loops between folders.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "tests/TestPaths.h"

namespace {

namespace fs = std::filesystem;

/// Folders of src/ and their storey, 0 on top, as the picture in docs/architecture.md has them.
std::map<std::string, int> ReadPicture(std::map<std::string, int>& storeys) {
    std::map<std::string, int> folders;
    std::ifstream file(TestPaths::Source() + "/docs/architecture.md");
    std::string line;
    while (std::getline(file, line) && line != "```storeys") continue;
    while (std::getline(file, line) && line != "```") {
        std::istringstream words(line);
        std::string storey, folder;
        words >> storey;
        // The size is taken before the name goes in, so the first line of the picture gets 0, the
        // next 1, and so on down.
        const int number = static_cast<int>(storeys.size());
        storeys[storey] = number;
        while (words >> folder) folders[folder] = number;
    }
    return folders;
}

/// "ui/toolkit" where the picture has it by itself, else "ui".
std::string FolderOf(const std::string& path, const std::map<std::string, int>& folders) {
    // For "ui/toolkit/Button.h" this is "ui/toolkit". For "ui/Button.h" there is no second slash,
    // so it is the whole path, which is no folder of the picture, and "ui" is returned.
    const std::string room = path.substr(0, path.find('/', path.find('/') + 1));
    return folders.contains(room) ? room : path.substr(0, path.find('/'));
}

using Includes = std::map<std::string, std::set<std::string>>;

/// The folders from `folder` back to itself, if the headers lead there.
bool LeadsBack(const Includes& includes, const std::string& folder, const std::string& goal,
               std::set<std::string>& seen) {
    const auto found = includes.find(folder);
    if (found == includes.end()) return false;
    for (const std::string& next : found->second) {
        // The goal is compared before `seen` is asked, so the way home is always noticed. `seen`
        // stops the search from circling for ever in a loop that doesn't contain the goal.
        if (next == goal || (seen.insert(next).second && LeadsBack(includes, next, goal, seen))) return true;
    }
    return false;
}

TEST(StoreysTest, FilesKnowOnlyTheirOwnStoreyAndThoseBelow) {
    std::map<std::string, int> storeys;
    const std::map<std::string, int> folders = ReadPicture(storeys);
    ASSERT_FALSE(folders.empty());
    // The slash at the end matters: cutting off this length leaves paths that start with the
    // folder name, as those in the includes do.
    const std::string source = TestPaths::Source() + "/src/";
    // Just quoted names with a folder in them match, so library headers in angle brackets are
    // passed over.
    const std::regex include("^#include \"([^\"]+/[^\"]+)\"");
    Includes ofHeaders;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(source)) {
        const bool isHeader = entry.path().extension() == ".h";
        if (!isHeader && entry.path().extension() != ".cpp") continue;
        const std::string path = entry.path().string().substr(source.size());
        const std::string folder = FolderOf(path, folders);
        ASSERT_TRUE(folders.contains(folder)) << path << ": docs/architecture.md doesn't show its folder.";
        const int storey = folders.at(folder);
        std::ifstream file(entry.path());
        std::smatch match;
        for (std::string line; std::getline(file, line);) {
            if (!std::regex_search(line, match, include)) continue;
            const std::string target = FolderOf(match[1], folders);
            // Links within one folder are left out, or nearly every folder would seem to lead back
            // to itself.
            if (!folders.contains(target) || target == folder) continue;
            if (isHeader) ofHeaders[folder].insert(target);
            // Rules open screens, but none needs one to be understood.
            const bool opensScreen =
                !isHeader && storey == storeys["rules"] && folders.at(target) == storeys["screens"];
            // Larger numbers stand lower, so a target must have the same number or a larger one.
            // Headers don't share the exception for screens.
            EXPECT_TRUE(opensScreen || folders.at(target) >= storey)
                << path << " includes " << match[1] << ", which stands above it. Move what it needs down, or "
                << (isHeader ? "declare the name alone." : "let the one above do this part.");
        }
    }
    // Includes that go level are allowed, so folders of one storey could still need each other in
    // a ring. Sources are not counted, since nothing is built on top of them.
    for (const auto& [folder, targets] : ofHeaders) {
        std::set<std::string> seen;
        EXPECT_FALSE(LeadsBack(ofHeaders, folder, folder, seen))
            << "The headers of " << folder << " lead back to " << folder
            << ". Declare a name instead of including its header.";
    }
}

}  // namespace
