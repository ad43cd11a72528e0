/*
 * Keeps the registry of machines and reads the short texts in which their strips and lines are
 * written. RegisterMachine objects fill the registry while the program starts, and the lookups
 * then hand out pointers into it. Features are sought in the machine first and then among the
 * common ones.
 */
#include "sandbox/slots/machine.h"

#include <fmt/ranges.h>

#include <charconv>
#include <stdexcept>

namespace sandbox::slots {
namespace {

// Built on first use, because the machines register from other files in no fixed order before
// main.
std::map<int32, Machine>& Registered() {
    static std::map<int32, Machine> machines;
    return machines;
}

template <class Test>
const Feature* FindAny(const Machine& machine, Test test) {
    // The machine's own features come first, so one with the same name or cheat_id replaces the
    // common one.
    for (const auto* features : {&machine.features, &CommonFeatures()})
        for (const Feature& feature : *features)
            if (test(feature)) return &feature;
    return nullptr;
}

}  // namespace

RegisterMachine::RegisterMachine(Machine machine) {
    if (machine.strips.size() != size_t(machine.columns))
        throw std::logic_error(fmt::format("machine {} needs a strip for each reel", machine.id));
    // emplace keeps the first machine of an id and drops a later one without a word.
    Registered().emplace(machine.id, std::move(machine));
}

const std::map<int32, Machine>& AllMachines() { return Registered(); }

const Machine* FindMachine(int64 id) {
    const auto machine = Registered().find(int32(id));
    return machine == Registered().end() ? nullptr : &machine->second;
}

const Feature* FindFeature(const Machine& machine, std::string_view name) {
    return FindAny(machine, [&](const Feature& feature) { return feature.name == name; });
}

const Feature* FindFeature(const Machine& machine, int32 cheat_id) {
    return FindAny(machine, [&](const Feature& feature) { return feature.cheat_id == cheat_id; });
}

// In rising order: the list of machines takes the front as the smallest bet.
const std::vector<int64>& TotalBets() {
    static const std::vector<int64> bets{1'000,   2'000,   5'000,   10'000,    20'000,    50'000,
                                         100'000, 200'000, 500'000, 1'000'000, 2'000'000, 5'000'000};
    return bets;
}

Strip ReadStrip(std::string_view text) {
    Strip strip;
    const char* at = text.data();
    const char* const end = at + text.size();
    while (at < end) {
        int32 symbol = 0, times = 1;
        // "1 7 3x3 5" gives 1 7 3 3 3 5. Numbers are parted by exactly one blank.
        at = std::from_chars(at, end, symbol).ptr;
        if (at < end && *at == 'x') at = std::from_chars(at + 1, end, times).ptr;
        strip.insert(strip.end(), size_t(times), symbol);
        if (at < end && *at++ != ' ') throw std::logic_error("a strip is numbers and blanks");
    }
    return strip;
}

Lines ReadLines(std::string_view text) {
    // Starts with one line, and each blank opens the next: "111 000" gives {1,1,1} and {0,0,0}. A
    // row is a single digit.
    Lines lines(1);
    for (const char row : text) row == ' ' ? void(lines.emplace_back()) : lines.back().push_back(row - '0');
    return lines;
}

// Parted by commas, so ReadStrip doesn't take it back.
string StripText(const Strip& strip) { return fmt::format("{}", fmt::join(strip, ",")); }

}  // namespace sandbox::slots
