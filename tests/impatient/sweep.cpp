/*
 * Plays errands with things going wrong and counts the failures. A first round without mishaps
 * yields the requests that an errand makes; from these a second round is built, one play for each
 * chosen request and each chosen mishap that can meet it. The words given are sorted into three
 * sets beforehand, and an empty set leaves its kind unrestricted.
 */
#include "tests/impatient/sweep.h"

#include <fmt/ranges.h>

#include <set>
#include <sstream>

#include "tests/impatient/errands.h"
#include "tests/impatient/mishap.h"
#include "tests/impatient/player.h"
#include "tests/impatient/plays.h"

namespace impatient {
namespace {

constexpr const char* kNotMet = "not met";

struct Choice {
    std::set<std::string> errands, requests, mishaps;  // empty: all
};

bool Takes(const std::set<std::string>& chosen, const std::string& name) {
    return chosen.empty() || chosen.contains(name);
}

// A word that names no errand and no mishap is taken for a request, unchecked. A misspelt word
// alone therefore fits no request, leaves no plays and makes Sweep answer false.
Choice ReadChoice(const std::vector<std::string>& words, const std::vector<Errand>& errands) {
    Choice choice;
    for (const std::string& word : words) {
        if (std::ranges::count(errands, word, &Errand::name) > 0)
            choice.errands.insert(word);
        else if (std::ranges::count(kMishaps, word, &Mishap::name) > 0)
            choice.mishaps.insert(word);
        else
            choice.requests.insert(word);
    }
    return choice;
}

}  // namespace

bool Sweep(const std::vector<std::string>& words, const Options& options) {
    std::vector<Errand> errands = AllErrands(options.pc);
    const Choice choice = ReadChoice(words, errands);
    std::erase_if(errands, [&](const Errand& errand) { return !Takes(choice.errands, errand.name); });

    // What an errand asks for, it tells itself: it is played once without a mishap.
    std::vector<Play> rehearsals, plays;
    // The plays keep references to elements of errands, so the vector must not change until both
    // rounds are over.
    for (const Errand& errand : errands)
        rehearsals.push_back({errand.name, 1, [&errand](Player& player) {
                                  // The names are joined with spaces here and split at them below,
                                  // so a request's name can't contain one.
                                  return fmt::format("{}", fmt::join(player.Play(errand), " "));
                              }});
    const std::vector<Result> rehearsed = RunPlays(rehearsals, options);
    // Relies on RunPlays giving its results in the order of the plays: rehearsed[i] belongs to
    // errands[i].
    for (size_t i = 0; i < errands.size(); ++i) {
        const Errand& errand = errands[i];
        std::istringstream requests(rehearsed[i].answer);
        for (std::string request; requests >> request;)
            for (const Mishap& mishap : kMishaps)
                if (Takes(choice.requests, request) && Takes(choice.mishaps, mishap.name) &&
                    mishap.CanMeet(request))
                    plays.push_back({fmt::format("\"{}\" {} {}", errand.name, request, mishap.name), 1,
                                     [&errand, &mishap, request](Player& player) {
                                         // The request is captured by value, as the loop's
                                         // variable takes the next name before the play runs.
                                         return player.Play(errand, request, mishap) ? "" : kNotMet;
                                     }});
    }
    const std::vector<Result> results = RunPlays(plays, options);
    const int64_t failed = CountFailed(rehearsed) + CountFailed(results);
    // Failed rehearsals count as failures but not as plays, so "0 plays, 1 failed" is possible.
    fmt::print("{} plays, {} failed", plays.size(), failed);
    if (const auto missed = std::ranges::count(results, kNotMet, &Result::answer))
        fmt::print(", in {} the request didn't come", missed);
    fmt::print("\n");
    // A choice that leaves nothing to play is no success.
    return failed == 0 && !plays.empty();
}

}  // namespace impatient
