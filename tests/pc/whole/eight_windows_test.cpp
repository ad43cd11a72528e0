// The random player in eight windows. The referee does most of the judging.
#include <fmt/ranges.h>

#include "engine/base/files.h"
#include "sandbox/server/world.h"
#include "tests/harness/log/errors.h"
#include "tests/pc/whole/sitting/pc_sitting.h"

namespace pc {
namespace {

using table::InFull;
using table::NumberFromEnvironment;

uint64_t Seed() { return uint64_t(NumberFromEnvironment("TABLE_SEED", 1)); }

TEST(EightWindows, RandomPlay) {
    const int hands = NumberFromEnvironment("TABLE_HANDS", InFull() ? 2000 : 80);
    // Who stands up just as a hand begins is still told of his blind and cards. The table says that nobody
    // has that seat, and plays on.
    harness::AllowError("SeatInfo == null");
    PcSitting sitting("house quick", Seed());
    sitting.player.habits.tables = 8;
    sitting.PlayUntil(
        "the hands", [&] { return sitting.referee->hands >= hands; }, 30.0 * hands);
    if (sitting.GoesOn()) sitting.GoHome();
    fmt::print("{} hands, {} s, {} agreements\n", sitting.referee->hands,
               sitting.Sandbox().clock.Now().count() / 1000, sitting.referee->agreements);
    if (InFull()) fmt::print("{}\n{}\n", sitting.player.deeds, sitting.referee->crossings);

    EXPECT_EQ(sitting.most_windows, 8);
    EXPECT_GT(sitting.referee->agreements, 20 * hands);
    for (const auto& [refusal, count] : sitting.referee->crossings)
        EXPECT_LE(count, 2 + hands / 200) << refusal;
    std::vector<std::string> deeds{"open holdem", "open omaha", "open aof", "fold",           "check",
                                   "call",        "all-in",     "leave",    "raise by slider"};
    if (InFull()) {
        deeds.insert(deeds.end(), {"sit out", "come back", "add chips", "stand up", "move table"});
        for (const std::string offer : {"care", "runs", "insurance", "straddle"})
            deeds.insert(deeds.end(), {offer + " taken", offer + " refused", offer + " timed out"});
    }
    for (const std::string& deed : deeds) EXPECT_TRUE(sitting.player.deeds.contains(deed)) << deed;
}

const std::vector<std::string> kCrossingAfterMishaps{
    "Buyin_RES not_sitdown",       // its time has run on while the window was gone
    "Seat_RES not_empty_seat",     // a seat that was left in mid-hand looks free to who comes back
    "Straddle_RES not_your_turn",  // a new window plays what has waited for it, offers too
};

// Here windows are starting, moving to other tables or holding offers when it happens.
TEST(EightWindows, WithMishaps) {
    const int mishaps = NumberFromEnvironment("TABLE_MISHAPS", InFull() ? 100 : 4);
    PcSitting sitting("house quick", Seed());
    sitting.player.habits.tables = 3;
    sitting.referee->also_crossing = kCrossingAfterMishaps;
    table::Fingers dice(Seed());
    for (int done = 0; done < mishaps && sitting.GoesOn(); ++done) {
        sitting.Wait(10 + 0.1 * double(dice.Below(200)));
        sitting.plays = sitting.referee->compares = false;
        // The last is a cut: the login after it opens the tables of killed windows again.
        if ((mishaps - done) % 2 == 1 || sitting.WindowCount() == 0)
            sitting.CutLink();
        else
            sitting.Windows().Kill(*sitting.Window(1 + int(dice.Below(size_t(sitting.WindowCount())))));
        sitting.Wait(8);  // the old windows say for 5 s that they will close
        sitting.plays = sitting.referee->compares = true;
    }
    if (sitting.GoesOn()) sitting.GoHome();
    EXPECT_GE(sitting.referee->hands, mishaps);
}

// All clocks run, and he can only be at one table at a time.
TEST(EightWindows, NoTurnAndNoOfferPassesUnseen) {
    const int rounds = NumberFromEnvironment("TABLE_MISHAPS", InFull() ? 60 : 3);
    PcSitting sitting("house quick", Seed());
    sitting.player.habits.tables = 4;
    sitting.has_two_eyes = true;
    sitting.referee->also_crossing = kCrossingAfterMishaps;
    for (int done = 0; done < rounds && sitting.GoesOn(); ++done) {
        sitting.Wait(60);
        sitting.plays = sitting.referee->compares = false;
        if (done % 2 == 0)
            sitting.CutLink();
        else
            sitting.CutRelays();
        sitting.Wait(8);
        sitting.plays = sitting.referee->compares = true;
    }
    if (sitting.GoesOn()) sitting.Wait(60);
    EXPECT_GT(sitting.referee->hands, 5 * rounds);
}

// Who did what, and what the desktop looks like in the end.
std::pair<std::string, std::string> ShortVisit() {
    PcSitting sitting("house quick", 3);
    sitting.player.habits.tables = 3;
    sitting.Wait(40);
    return {fmt::format("{} {}", sitting.player.deeds, sitting.referee->agreements),
            engine::ReadFile(sitting.ShotOfDesktop("visit")).value()};
}

TEST(EightWindows, ARunRepeatsExactly) {
    const auto first = ShortVisit(), second = ShortVisit();
    EXPECT_NE(first.first.find("buy in"), std::string::npos) << first.first;
    EXPECT_EQ(first.first, second.first);
    EXPECT_TRUE(first.second == second.second) << "the pictures differ";
}

}  // namespace
}  // namespace pc
