// Makes every sound of the game from the recipes in content/sounds: SynthesiseSounds <recipes> <out folder>.
// An effect becomes <out>/<name>.wav, a score <out>/<name>.ogg. docs/sounds.md shows how to write a recipe.

#include <atomic>
#include <fstream>
#include <functional>
#include <iostream>
#include <mutex>
#include <thread>

#include "SynthesiseSounds/Effect.h"
#include "SynthesiseSounds/SoundFile.h"

namespace {

namespace fs = std::filesystem;
// Lies among the recipes but holds no sounds, so SynthesiseAll reads it first and leaves it out of
// the list.
constexpr const char* k_instruments = "instruments.json";
using Job = std::function<void()>;

nlohmann::json ReadFile(const fs::path& file) {
    std::ifstream stream(file);
    try {
        // The last argument allows comments in the recipes. A file that can't be opened reads as
        // empty and fails here too.
        return nlohmann::json::parse(stream, nullptr, true, true);
    } catch (const nlohmann::json::exception& error) {
        throw std::runtime_error(file.filename().string() + ": " + error.what());
    }
}

// Reads the whole recipe now, so that a mistake shows before anything is written; returns what makes the
// sound.
std::vector<Job> PlanSound(Recipe recipe, const std::string& name, const Instruments& instruments,
                           const fs::path& out) {
    if (recipe.Has("sections")) {
        // The job keeps references to the instruments and, through the recipe, to the parsed JSON,
        // so both must live until RunAll returns. It is mutable because reading a recipe marks its
        // fields as read.
        return {[=, &instruments]() mutable {
            WriteVorbis(out / (name + ".ogg"), RenderScore(recipe, instruments, name));
        }};
    }
    // Must come before ReadEffect, which ends with Finish and would complain about "series" as an
    // unknown field.
    const std::vector<float> series = ReadSeries(recipe);
    const Effect effect = ReadEffect(recipe, instruments);
    if (series.empty()) return {[=] { WriteWave(out / (name + ".wav"), RenderEffect(effect, 0, name)); }};
    std::vector<Job> jobs;
    for (std::size_t i = 0; i < series.size(); ++i) {
        // For "coin" with the series "0 4 7" this makes coin_1, coin_2 and coin_3, the last one
        // seven semitones up.
        const std::string clip = name + "_" + std::to_string(i + 1);
        jobs.push_back([=, transpose = series[i]] {
            WriteWave(out / (clip + ".wav"), RenderEffect(effect, transpose, clip));
        });
    }
    return jobs;
}

// Returns whether all went well.
bool RunAll(const std::vector<Job>& jobs) {
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> good = true;
    std::mutex outputLock;
    const auto work = [&] {
        // The counter is shared and atomic, so each job goes to exactly one worker, and a worker
        // that finishes early takes the next.
        for (std::size_t i = next++; i < jobs.size(); i = next++) {
            try {
                // An exception that left the thread would end the whole program; caught here, it
                // costs only this sound and the exit code.
                jobs[i]();
            } catch (const std::exception& error) {
                const std::lock_guard lock(outputLock);
                std::cerr << error.what() << "\n";
                good = false;
            }
        }
    };
    std::vector<std::jthread> workers;
    // The number of cores is 0 when it isn't known.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back(work);
    // Destroying the threads waits for them, so the result is complete when it is read.
    workers.clear();
    return good;
}

bool SynthesiseAll(const fs::path& folder, const fs::path& out) {
    const Instruments instruments(ReadFile(folder / k_instruments), k_instruments);
    std::map<std::string, nlohmann::json> files;
    for (const auto& entry : fs::directory_iterator(folder)) {
        const std::string name = entry.path().filename().string();
        if (entry.path().extension() == ".json" && name != k_instruments)
            files[name] = ReadFile(entry.path());
    }
    std::vector<Job> jobs;
    std::map<std::string, std::string> places;
    for (const auto& [file, content] : files) {
        Recipe all(content, file);
        for (const std::string& name : all.FieldNames()) {
            // All sounds go into one folder, so a name may occur only once across the files. The
            // map keeps the first entry, which tells where the name was used before.
            const auto [place, isNew] = places.emplace(name, file);
            if (!isNew) all.Fail("\"" + name + "\" is already in " + place->second);
            std::vector<Job> more = PlanSound(all.Child(name), name, instruments, out);
            // Scores take longest and go first, or the last one would keep a single core busy at the end.
            jobs.insert(more.size() == 1 && content[name].contains("sections") ? jobs.begin() : jobs.end(),
                        more.begin(), more.end());
        }
    }
    // Stands after all the planning, so a mistake found there leaves the old sounds alone.
    // Everything in the folder goes, including sounds whose recipe is gone.
    fs::remove_all(out);
    fs::create_directories(out);
    return RunAll(jobs);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: SynthesiseSounds <folder with recipes> <out folder>\n";
        return 2;
    }
    try {
        return SynthesiseAll(argv[1], argv[2]) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
