// impatient PLAYS SEED, impatient sweep [WORD...]: see README.md.
#include <fmt/format.h>

#include "engine/data/numbers.h"
#include "studio/debug.h"
#include "tests/harness/log/become_window.h"
#include "tests/impatient/player.h"
#include "tests/impatient/plays.h"
#include "tests/impatient/sweep.h"

namespace {

using namespace impatient;

int PrintUsage() {
    fmt::print(stderr,
               "Usage: impatient PLAYS SEED [OPTION...]\n"
               "       impatient sweep [WORD...] [OPTION...]\n"
               "Options: --pc, --jobs NUMBER, --keep, --verbose\n");
    // Sets a wrong call apart from failed plays, which end with 1.
    return 2;
}

// Each number from seed on is both the name and the seed of a play: 3 plays from 10 are 10, 11 and
// 12. One that fails can thus be run alone, as with "1 11" and the same options.
bool PlayErrands(int64_t count, int64_t seed, const Options& options) {
    std::vector<Play> plays;
    for (int64_t number = seed; number < seed + count; ++number)
        plays.push_back({std::to_string(number), uint64_t(number), [](Player& player) {
                             player.Play();
                             return std::string();
                         }});
    const int64_t failed = CountFailed(RunPlays(plays, options));
    fmt::print("{} plays, {} failed\n", count, failed);
    return failed == 0;
}

}  // namespace

int main(int count, char** arguments) {
    // Has to come first: in a process that the lobby has started as a window this doesn't return,
    // and the arguments are the lobby's, not options for the loop below.
    harness::become_window(count, arguments);
    Options options;
    std::vector<std::string> words;
    // Options may stand anywhere among the words. --jobs takes the next argument, or 1 if that is
    // no number; as the last argument it counts as a word itself.
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "--pc")
            options.pc = true;
        else if (word == "--keep")
            options.keep = true;
        else if (word == "--verbose")
            studio::QNDebug::showLog = true;
        else if (word == "--jobs" && i + 1 < count)
            options.jobs = int(engine::ReadNumber<int64_t>(arguments[++i]).value_or(1));
        else
            words.push_back(word);
    }
    // Comes before the words are counted, as a sweep takes any number of them.
    if (!words.empty() && words[0] == "sweep")
        return Sweep({words.begin() + 1, words.end()}, options) ? 0 : 1;
    if (words.size() != 2) return PrintUsage();
    const auto plays = engine::ReadNumber<int64_t>(words[0]), seed = engine::ReadNumber<int64_t>(words[1]);
    if (!plays || !seed) return PrintUsage();
    return PlayErrands(*plays, *seed, options) ? 0 : 1;
}
