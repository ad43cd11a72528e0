/*
 * Runs the registered measurements and prints each result, and can also write them all as JSON.
 * MEASURE creates Measurement objects, whose constructors fill a map before main begins; main then
 * walks the map and calls those that the prefixes select. The clocks that the measurements use are
 * defined here too.
 */
#include <fmt/core.h>

#include <cstdio>
#include <ctime>
#include <limits>
#include <nlohmann/json.hpp>

#include "benchmarks/bench.h"
#include "tests/harness/log/become_window.h"

namespace bench {
namespace {

std::map<std::string, std::function<double()>>& Measurements() {
    // Created on first use, because the constructors that fill it run during static
    // initialization, whose order across source files isn't fixed. Being a map, it also runs the
    // measurements in order of their names.
    static std::map<std::string, std::function<double()>> all;
    return all;
}

// A fixed loop, so that numbers of different machines can be compared.
double CalibrationMs() {
    return BestMs([] {
        uint64_t state = 1;
        for (int i = 0; i < 20'000'000; ++i) {
            state = state * 6364136223846793005u + 1442695040888963407u;
            asm volatile("" : "+r"(state));  // or compilers take several steps at once
        }
    });
}

}  // namespace

Measurement::Measurement(std::string name, std::function<double()> run) {
    // When a name is registered twice, emplace keeps the first.
    Measurements().emplace(std::move(name), std::move(run));
}

double ThreadMs() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return now.tv_sec * 1e3 + now.tv_nsec / 1e6;
}

double BestMs(const std::function<void()>& run, int runs) {
    double best = std::numeric_limits<double>::max();
    for (int i = 0; i < runs; ++i) {
        // Time on the clock, waits included, unlike ThreadMs.
        const auto start = std::chrono::steady_clock::now();
        run();
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        best = std::min(best, taken.count());
    }
    return best;
}

}  // namespace bench

// bench [--json FILE] [PREFIX]...   With prefixes, only the measurements whose names begin so.
int main(int argc, char** argv) {
    if (harness::become_window) harness::become_window(argc, argv);

    std::string json_file;
    std::vector<std::string> prefixes;
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        if (word == "--help") {
            fmt::print("Usage: bench [--json FILE] [PREFIX...]\n\nSee ./bench --help\n");
            return 0;
        }
        // As the last word, with no file after it, --json is taken for a prefix.
        if (word == "--json" && i + 1 < argc)
            json_file = argv[++i];
        else
            prefixes.push_back(word);
    }

    // Keeps the order of insertion, so the file lists the results as they were printed.
    nlohmann::ordered_json results;
    const auto report = [&](const std::string& name, double value) {
        fmt::print("{:32} {:10.4f}\n", name, value);
        // Shows each figure as soon as it is known, even when the output goes to a pipe.
        std::fflush(stdout);
        results[name] = value;
    };
    // Runs whatever the prefixes are, so every set of results has its yardstick.
    report("calibration_ms", bench::CalibrationMs());
    const auto wanted = [&](const std::string& name) {
        return prefixes.empty() ||
               std::any_of(prefixes.begin(), prefixes.end(),
                           [&](const std::string& prefix) { return name.starts_with(prefix); });
    };
    // An exception from a measurement isn't caught, so it ends the program before any JSON is
    // written.
    for (const auto& [name, run] : bench::Measurements())
        if (wanted(name)) report(name, run());

    if (json_file.empty()) return 0;
    std::FILE* file = std::fopen(json_file.c_str(), "w");
    if (!file) {
        fmt::print(stderr, "bench: can't write {}\n", json_file);
        return 1;
    }
    fmt::print(file, "{}\n", results.dump(2));
    // Buffered text may only reach the disk here, so a failure to close counts as a failure to
    // write.
    return std::fclose(file) == 0 ? 0 : 1;
}
