// PackArt <source folder> <out folder>
// Each folder of SVG drawings becomes an atlas: texture pages, and a JSON file that tells what lies where.
// A drawing that lies in no such folder becomes a picture of its own. docs/art.md tells how to add a picture.
#include <algorithm>
#include <atomic>
#include <exception>
#include <functional>
#include <iostream>
#include <mutex>
#include <set>
#include <thread>

#include "PackArt/Atlas.h"

namespace fs = std::filesystem;

namespace {

// Calls `work` with 0 to count - 1 on all cores; the first exception comes out at the end.
void InParallel(size_t count, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    std::mutex mutex;
    std::exception_ptr failure;
    const auto run = [&] {
        for (size_t i = next++; i < count; i = next++) {
            try {
                work(i);
            } catch (...) {
                const std::scoped_lock lock(mutex);
                if (!failure) failure = std::current_exception();
            }
        }
    };
    {
        std::vector<std::jthread> threads;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            threads.emplace_back(run);
    }
    if (failure) std::rethrow_exception(failure);
}

// A picture that was renamed or taken away leaves nothing behind.
void RemoveStaleFiles(const std::set<std::string>& written, const fs::path& out) {
    std::vector<fs::path> stale;
    for (const auto& entry : fs::directory_iterator(out)) {
        const fs::path extension = entry.path().extension();
        if ((extension == ".json" || extension == k_pictureExtension) &&
            !written.contains(entry.path().filename().string()))
            stale.push_back(entry.path());
    }
    for (const fs::path& file : stale) fs::remove(file);
}

void PackArt(const fs::path& source, const fs::path& out) {
    const fs::file_time_type toolTime = fs::last_write_time("/proc/self/exe");
    std::set<std::string> written;
    std::vector<Atlas> atlases;
    for (const auto& entry : fs::directory_iterator(source)) {
        if (!entry.is_directory()) continue;
        Atlas atlas(entry.path());
        if (const auto files = atlas.FilesUpToDate(out, toolTime))
            written.insert(files->begin(), files->end());
        else
            atlases.push_back(std::move(atlas));
    }
    Atlas singles(source);

    std::vector<Sprite*> sprites;
    for (Atlas& atlas : atlases)
        for (Sprite& sprite : atlas.sprites) sprites.push_back(&sprite);
    for (Sprite& sprite : singles.sprites) sprites.push_back(&sprite);
    InParallel(sprites.size(), [&](size_t i) { sprites[i]->Render(); });

    fs::create_directories(out);
    std::vector<std::vector<std::string>> files(atlases.size());
    InParallel(atlases.size(), [&](size_t i) { files[i] = atlases[i].Write(out); });

    for (const auto& names : files) written.insert(names.begin(), names.end());
    for (const Sprite& sprite : singles.sprites) {
        const std::string name = sprite.name + k_pictureExtension;
        sprite.image.Write(out / name);
        written.insert(name);
    }
    RemoveStaleFiles(written, out);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: PackArt <source folder> <out folder>\n";
        return 2;
    }
    try {
        PackArt(argv[1], argv[2]);
    } catch (const std::exception& problem) {
        std::cerr << "error: " << problem.what() << '\n';
        return 1;
    }
    return 0;
}
