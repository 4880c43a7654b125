/*
 * Serves texts by name from two maps: paths found by Open and texts handed in through Provide.
 * Load asks the provided texts first and reads a file only when its text is wanted.
 */
#include "engine/resources/TextResources.h"

#include <filesystem>
#include <map>

#include "engine/core/Files.h"

namespace Quorlan::Engine::TextResources {

namespace {

namespace fs = std::filesystem;

struct Index {
    std::map<std::string, std::string, std::less<>> files;
    std::map<std::string, std::string, std::less<>> provided;
};

Index& TheIndex() {
    static Index index;
    return index;
}

}  // namespace

void Open(const std::string& contentFolder) {
    // Drops the provided texts too, so Provide has to come after Open to have an effect.
    TheIndex() = {};
    // Both folders share one set of names. Since emplace keeps what is there, a sheet hides a map
    // of the same name.
    for (const char* kind : {"sheets", "maps"}) {
        const fs::path folder = fs::path(contentFolder) / kind;
        if (!fs::is_directory(folder)) continue;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file()) continue;
            const fs::path name = entry.path().lexically_relative(folder).replace_extension();
            TheIndex().files.emplace(name.generic_string(), entry.path().string());
        }
    }
}

std::optional<std::string> Load(std::string_view name) {
    const Index& index = TheIndex();
    if (const auto found = index.provided.find(name); found != index.provided.end()) return found->second;
    if (const auto found = index.files.find(name); found != index.files.end())
        return Files::Read(found->second);
    return std::nullopt;
}

void Provide(std::string_view name, std::string text) {
    // A later text replaces an earlier one of the same name.
    TheIndex().provided.insert_or_assign(std::string(name), std::move(text));
}

}  // namespace Quorlan::Engine::TextResources
