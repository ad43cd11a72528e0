/*
 * Lets a random player use the client for a given number of steps and exits with 0 if nothing went
 * wrong, 1 for a fault and 2 if a number is missing. Faults come from the error log, from the
 * onlooker after a frame and from exceptions of a step; they all land in one string, and the loop
 * ends once it is filled. The steps are then written to a file that a tour can repeat. If the
 * client crashes during the loop, a signal handler prints them instead.
 */
#include <fmt/format.h>
#include <unistd.h>

#include <csignal>

#include "engine/base/files.h"
#include "engine/data/numbers.h"
#include "studio/debug.h"
#include "tests/harness/log/become_window.h"
#include "tests/harness/log/errors.h"
#include "tests/monkey/monkey.h"
#include "tests/monkey/onlooker.h"

namespace {

// Global because a signal handler gets nothing but the signal's number. It is null outside the
// loop in Play.
const std::string* steps_so_far = nullptr;

void PrintStepsAndDie(int signal) {
    constexpr std::string_view kEnd = "FAILED: the client has crashed in the last of these steps\n";
    if (steps_so_far) std::ignore = write(STDOUT_FILENO, steps_so_far->data(), steps_so_far->size());
    std::ignore = write(STDOUT_FILENO, kEnd.data(), kEnd.size());
    // With the default handler back in place, the raised signal ends the process as a crash, so a
    // caller sees that instead of an ordinary exit.
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

bool Play(int64_t steps, uint64_t seed, bool pc) {
    const std::string prefix = pc ? "pc-" : "";
    std::string fault;  // the first
    const harness::ErrorWatch watch([&fault](const std::string& text) {
        if (fault.empty()) fault = text;
    });
    // A press in the last moment of a turn, when the server asks for the next round's already.
    harness::AllowError("[Cmd_P_Select_RES] ErrorCode(not_match_table_state)");
    {
        harness::Playthrough play(fmt::format("{}monkey-{}", prefix, seed), seed,
                                  pc ? harness::Device::kPc : harness::Device::kPhone);
        harness::Onlooker onlooker(play, [&fault](const std::string& what) {
            if (fault.empty()) fault = what;
        });
        play.after_each_frame = [&onlooker] { onlooker.AfterFrame(); };
        harness::Monkey monkey(play, seed);
        steps_so_far = &monkey.Script();
        try {
            for (int64_t step = 0; step < steps && fault.empty(); ++step) monkey.Step();
        } catch (const std::exception& error) {
            fault = error.what();
        }
        // The script belongs to the monkey, which dies with this block; a later crash must not
        // follow the pointer.
        steps_so_far = nullptr;

        const std::filesystem::path file = play.Shot("last").replace_filename(prefix + "steps.txt");
        engine::WriteFile(file, monkey.Script());
        if (!fault.empty()) fmt::print("{}", monkey.Script());
        const auto pressed =
            std::ranges::count_if(monkey.Presses(), [](const auto& row) { return row.second > 0; });
        fmt::print("{} different widgets were pressed. Once more: ./test --tour {}\n", pressed,
                   file.string());
    }
    // Read only after the block: the watch outlives the playthrough, so an error that is logged
    // while that is torn down still counts.
    if (!fault.empty()) fmt::print("FAILED: {}\n", fault);
    return fault.empty();
}

}  // namespace

int main(int count, char** arguments) {
    harness::become_window(count, arguments);
    if (count > 1 && arguments[1] == std::string_view("--help")) {
        fmt::print("Usage: monkey STEPS SEED [--pc] [--verbose]\n\nUses the client at random.\n");
        return 0;
    }
    const auto steps = count > 2 ? engine::ReadNumber<int64_t>(arguments[1]) : std::nullopt;
    const auto seed = count > 2 ? engine::ReadNumber<int64_t>(arguments[2]) : std::nullopt;
    if (!steps || !seed) {
        fmt::print(stderr, "The monkey needs a number of steps and a seed.\n");
        return 2;
    }
    // Both numbers exist only if count is above 2, so arguments + 3 is at most the end. With no
    // options the range is empty.
    const auto given = [&](std::string_view option) {
        return std::find(arguments + 3, arguments + count, option) != arguments + count;
    };
    studio::QNDebug::showLog = given("--verbose");
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGILL, SIGBUS}) std::signal(signal, PrintStepsAndDie);
    return Play(*steps, *seed, given("--pc")) ? 0 : 1;
}
