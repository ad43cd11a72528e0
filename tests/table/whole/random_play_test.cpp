// The random player at four tables. The referee does most of the judging.
#include <fmt/ranges.h>
#include <malloc.h>

#include "engine/core/world.h"
#include "sandbox/server/world.h"
#include "sandbox/web/platform/reports.h"
#include "tests/table/whole/sitting/sitting.h"

namespace table {
namespace {

// A count of what the client holds at one moment, taken by the constructor. Two of them are
// compared to find growth.
struct Memory {
    size_t objects = 0, routines = 0, heap_kb = 0;  // the heap is the sandbox's too

    explicit Memory(engine::World& world) : routines(world.routines.Count()) {
        // Counts in passing: after the increment objects is at least 1, so the callback answers
        // false for each object.
        const auto count = [&](engine::Object&) { return ++objects == 0; };
        for (engine::Object* root : world.Roots()) root->Walk(count);
        world.Detached().Walk(count);
        const struct mallinfo2 heap = mallinfo2();
        // Bytes in use from malloc's arenas, plus the blocks that it has mapped separately.
        heap_kb = (heap.uordblks + heap.hblkhd) / 1024;
    }
};

// Plays them in four parts, and answers the memory after each.
std::vector<Memory> Play(Sitting& sitting, int hands, bool goes_home) {
    std::vector<Memory> memory;
    for (int part = 1; part <= 4; ++part) {
        // The referee's count runs on through the parts, so the goals rise: 20, 40, 60 and 80 for
        // 80 hands. Multiplying before dividing makes the last goal exactly hands.
        const auto played = [&] { return sitting.referee->hands >= hands * part / 4; };
        // Each part may take the time of all hands at 30 seconds each. If it fails, fewer than
        // four measurements are returned, which ExpectNoGrowth notices by the size.
        if (!sitting.PlayUntil("the hands", played, 30.0 * hands)) break;
        // Done before measuring, so that the tables are closed and what they held isn't counted as
        // growth.
        if (goes_home) sitting.GoHome();
        sitting.Sandbox().parts.Get<sandbox::Reports>() = {};  // the sandbox keeps thousands
        const Memory& now = memory.emplace_back(sitting.Client());
        fmt::print("{} hands, {} s, {} agreements: {} objects, {} routines, {} KB\n", sitting.referee->hands,
                   sitting.Sandbox().clock.Now().count() / 1000, sitting.referee->agreements, now.objects,
                   now.routines, now.heap_kb);
    }
    if (InFull()) fmt::print("{}\n{}\n", sitting.player.deeds, sitting.referee->crossings);
    // Even an unavoidable refusal must stay rare. The limit holds for each text by itself: 2 for
    // 80 hands, 12 for 2000.
    for (const auto& [refusal, count] : sitting.referee->crossings)
        EXPECT_LE(count, 2 + hands / 200) << refusal;
    return memory;
}

// Pools and caches fill in the first half. An object, a routine or 2 KB for each hand would show.
void ExpectNoGrowth(const std::vector<Memory>& memory, size_t hands) {
    ASSERT_EQ(memory.size(), 4u);
    // Entry 1 is taken after half of the hands and entry 3 after all, so hands / 2 hands lie
    // between them. For 2000 hands the limits are 1000 objects, 50 routines and 2000 KB.
    EXPECT_LT(memory[3].objects, memory[1].objects + hands / 2);
    EXPECT_LT(memory[3].routines, memory[1].routines + 50);
    EXPECT_LT(memory[3].heap_kb, memory[1].heap_kb + 2 * hands / 2);
}

void ExpectDeeds(const RandomPlayer& player, const std::vector<std::string>& deeds) {
    for (const std::string& deed : deeds) EXPECT_TRUE(player.deeds.contains(deed)) << deed;
}

// The same seed starts the player and, in WithMishaps, the dice, so TABLE_SEED chooses another
// course for both.
uint64_t Seed() { return uint64_t(NumberFromEnvironment("TABLE_SEED", 1)); }

TEST(RandomPlay, FromTableToTable) {
    const int hands = NumberFromEnvironment("TABLE_HANDS", InFull() ? 2000 : 80);
    Sitting sitting("house quick", Seed());
    const std::vector<Memory> memory = Play(sitting, hands, true);

    // Guards against a referee that hardly ever compares and so finds nothing: 80 hands need more
    // than 1600 agreements, counted per table and look.
    EXPECT_GT(sitting.referee->agreements, 20 * hands);
    ExpectDeeds(sitting.player,
                {"open holdem", "open omaha", "open aof", "open holdem-chips", "open omaha-chips",
                 "open aof-chips", "fold", "check", "call", "all-in", "raise by slider", "raise by preset",
                 "raise by keypad", "double press", "leave"});
    // The deeds below are too rare to be demanded of a short run.
    if (!InFull()) return;
    ExpectDeeds(sitting.player,
                {"reserve a fold", "reserve all-in", "sit out", "come back", "add chips", "stand up",
                 "move table", "turn timed out"});
    for (const std::string offer : {"care", "runs", "insurance", "straddle"})
        ExpectDeeds(sitting.player, {offer + " taken", offer + " refused", offer + " timed out"});
    ExpectNoGrowth(memory, size_t(hands));
}

// Here the player has offers, side pots and several boards in hand when it happens.
TEST(RandomPlay, WithMishaps) {
    const int hands = NumberFromEnvironment("TABLE_HANDS", InFull() ? 500 : 30);
    Sitting sitting("house quick", Seed());
    Fingers dice(Seed());
    while (sitting.referee->hands < hands && sitting.GoesOn()) {
        // A roll of 37 waits 4 + 3.7 = 7.7 seconds, so the mishap falls on different moments of a
        // hand.
        sitting.Wait(4 + 0.1 * double(dice.Below(100)));
        // During the mishap the player mustn't act and the screen may differ from the sandbox.
        // Comparing starts again right after it; what is still wrong then has the referee's grace
        // to recover.
        sitting.plays = sitting.referee->compares = false;
        sitting.Do(dice.Chance(50) ? "sandbox drop links\nwait 3" : "pause\nwait 2\nresume\nwait 0.5");
        sitting.plays = sitting.referee->compares = true;
        // Ends a run in which mishaps keep hands from being played: 30 hands get 1800 seconds on
        // the sandbox's clock.
        ASSERT_LT(sitting.Sandbox().clock.Now(), std::chrono::seconds(60 * hands))
            << "hardly a hand is played";
    }
    sitting.GoHome();
}

// What grows with a table's hands would be freed by leaving it.
TEST(RandomPlay, AtTheSameTables) {
    if (!InFull()) GTEST_SKIP() << "takes minutes";
    const int hands = NumberFromEnvironment("TABLE_HANDS", 2000);
    Sitting sitting("house quick", Seed());
    // The player must stay at its tables, and Play is told not to go home, so whatever a table
    // gathers over its hands is still there when memory is measured.
    sitting.player.habits.wanders = false;
    ExpectNoGrowth(Play(sitting, hands, false), size_t(hands));
    sitting.GoHome();
}

}  // namespace
}  // namespace table
