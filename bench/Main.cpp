// Runs the benchmarks. What the game says meanwhile goes to a file, so that the figures stand alone.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <filesystem>

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    if (!std::freopen((program.string() + ".log").c_str(), "w", stderr)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
