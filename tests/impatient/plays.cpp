/*
 * Runs a batch of seeded plays and gathers one Result for each, at the same index as its play.
 * RunPlays gives RunApart two callbacks: one calls Run and packs its Result into a string, the
 * other unpacks that string and prints a fault. Inside Run, a logged error and a thrown exception
 * end up in the same fault text.
 */
#include "tests/impatient/plays.h"

#include <fmt/format.h>

#include "engine/base/files.h"
#include "tests/harness/log/errors.h"
#include "tests/impatient/apart.h"
#include "tests/impatient/player.h"

namespace impatient {
namespace {

Result Run(const Play& one, const Options& options) {
    const std::string prefix = options.pc ? "pc-" : "";
    Result result;
    // The first error stays. The catch below respects it too, so an exception that follows from a
    // logged error doesn't hide it.
    const harness::ErrorWatch watch([&result](const std::string& text) {
        if (result.fault.empty()) result.fault = text;
    });
    harness::AllowError("[Cmd_P_Select_RES] ErrorCode(not_match_table_state)");
    std::string folder = fmt::format("{}impatient-{}", prefix, one.name);
    // With pc set, a play named a "b c" gets the folder pc-impatient-a-b-c.
    std::erase(folder, '"');
    std::ranges::replace(folder, ' ', '-');
    harness::Playthrough play(folder, one.seed, options.pc ? harness::Device::kPc : harness::Device::kPhone);
    Player player(play, one.seed);
    try {
        result.answer = one.act(player);
    } catch (const std::exception& error) {
        if (result.fault.empty()) result.fault = error.what();
    }
    // A play without a fault leaves neither picture nor steps unless keep is set.
    if (result.fault.empty() && !options.keep) return result;
    const std::filesystem::path picture = options.pc ? play.ShotOfDesktop("last") : play.Shot("last");
    const std::filesystem::path steps = std::filesystem::path(picture).replace_filename(prefix + "steps.txt");
    engine::WriteFile(steps, player.Script());
    if (!result.fault.empty()) result.fault += "\n    " + steps.string();
    return result;
}

}  // namespace

std::vector<Result> RunPlays(const std::vector<Play>& plays, const Options& options) {
    constexpr char kBetween = '\0';  // fault and answer
    std::vector<Result> results(plays.size());
    const auto work = [&](int number) {
        const Result result = Run(plays[number], options);
        // An empty fault still puts the separator first, so done finds it at 0 and takes the rest
        // as the answer.
        return result.fault + kBetween + result.answer;
    };
    const auto done = [&](int number, const std::string& told) {
        const size_t end = told.find(kBetween);  // none where the process has crashed
        // Without a separator, all the text becomes the fault.
        results[number] = {told.substr(0, end), end == told.npos ? "" : told.substr(end + 1)};
        if (results[number].fault.empty()) return;
        fmt::print("FAILED {}: {}\n", plays[number].name, results[number].fault);
        std::fflush(stdout);
    };
    RunApart(int(plays.size()), options.jobs, work, done);
    return results;
}

int64_t CountFailed(const std::vector<Result>& results) {
    return std::ranges::count_if(results, [](const Result& result) { return !result.fault.empty(); });
}

}  // namespace impatient
