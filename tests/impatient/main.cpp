// impatient PLAYS SEED [--pc] [--verbose]: see README.md.
#include <fmt/format.h>

#include "engine/base/files.h"
#include "engine/data/numbers.h"
#include "studio/debug.h"
#include "tests/harness/log/become_window.h"
#include "tests/harness/log/errors.h"
#include "tests/impatient/player.h"

namespace {

// Answers what goes wrong, or nothing.
std::string FaultOf(uint64_t seed, bool pc) {
    const std::string prefix = pc ? "pc-" : "";
    std::string fault;  // the first
    const harness::ErrorWatch watch([&fault](const std::string& text) {
        if (fault.empty()) fault = text;
    });
    harness::AllowError("[Cmd_P_Select_RES] ErrorCode(not_match_table_state)");
    harness::Playthrough play(fmt::format("{}impatient-{}", prefix, seed), seed,
                              pc ? harness::Device::kPc : harness::Device::kPhone);
    impatient::Player player(play, seed);
    try {
        player.Play();
    } catch (const std::exception& error) {
        if (fault.empty()) fault = error.what();
    }
    if (fault.empty()) return {};
    const std::filesystem::path picture = pc ? play.ShotOfDesktop("last") : play.Shot("last");
    const std::filesystem::path steps = std::filesystem::path(picture).replace_filename(prefix + "steps.txt");
    engine::WriteFile(steps, player.Script());
    return fmt::format("{}\n    {}", fault, steps.string());
}

}  // namespace

int main(int count, char** arguments) {
    harness::become_window(count, arguments);
    const auto plays = count > 2 ? engine::ReadNumber<int64_t>(arguments[1]) : std::nullopt;
    const auto seed = count > 2 ? engine::ReadNumber<int64_t>(arguments[2]) : std::nullopt;
    if (!plays || !seed) {
        fmt::print(stderr, "Usage: impatient PLAYS SEED [--pc] [--verbose]\n");
        return 2;
    }
    const auto given = [&](std::string_view option) {
        return std::find(arguments + 3, arguments + count, option) != arguments + count;
    };
    studio::QNDebug::showLog = given("--verbose");
    int failed = 0;
    for (int64_t play = 0; play < *plays; ++play) {
        const std::string fault = FaultOf(uint64_t(*seed + play), given("--pc"));
        if (fault.empty()) continue;
        ++failed;
        fmt::print("FAILED {}: {}\n", *seed + play, fault);
        std::fflush(stdout);
    }
    fmt::print("{} plays, {} failed\n", *plays, failed);
    return failed == 0 ? 0 : 1;
}
