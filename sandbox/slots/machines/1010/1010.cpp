#include "sandbox/slots/spin.h"

// Twenty to Gold: a clock of one hour. From :40 on, one reel may be full of wilds; from :50 on, more often.
// Each alarm clock on the reels pushes it by a minute, at most to the next of these.
//
// Symbols: 1 to 5 the workshop, 6 to 9 letters, 10 wild, 11 alarm clock, which also starts free spins.
// Extras: the clock in milliseconds as the reels stop, the alarm clocks of this spin, the reel full of wilds
// or -1.
namespace sandbox::slots {
namespace {

constexpr int32 kWild = 10, kAlarm = 11, kAlarmsToFreeSpins = 3;
constexpr size_t kTime = 0, kAlarms = 1, kReel = 2;
constexpr int64 kMinute = 60'000, kGold = 40 * kMinute, kWhiteGold = 50 * kMinute, kHour = 60 * kMinute;
// The player's clock runs on for a minute after a result has been shown, and then waits for the next spin.
constexpr int64 kLongestWait = 90'000;

int64 NextLimit(int64 time) {
    return time < kGold ? kGold : time < kWhiteGold ? kWhiteGold : kWhiteGold + kHour;
}
int64 InHour(int64 time) { return time > kHour ? time - kHour : time; }

int32 DrawnFreeSpins(const State& state) { return state.free_total - state.free_remained; }

// The alarm clocks of the last spin have arrived, and the hand has run on.
void Advance(State& state) {
    int64& time = state.extras[kTime];
    const int64 pushed = std::min(NextLimit(time), time + state.extras[kAlarms] * kMinute);
    time = InHour(pushed + std::min(state.idle, kLongestWait));
    state.extras[kAlarms] = 0;
}

void Tick(Spin& spin) {
    // From the first free spin on the clock stands still. The alarm clocks that bring them don't push it.
    const int32 alarms = spin.Count(kAlarm);
    if (spin.is_paid || DrawnFreeSpins(spin.state) == 1) Advance(spin.state);
    const int64 time = spin.Value(kTime);
    spin.Value(kAlarms) = spin.is_paid && alarms < kAlarmsToFreeSpins ? alarms : 0;
    spin.Value(kReel) = -1;
    const int32 one_in = time < kGold || time >= kHour ? 0 : time < kWhiteGold ? 5 : 3;
    if (one_in == 0 || spin.Roll(one_in) != 0) return;
    const int32 reel = 1 + spin.Roll(spin.machine.columns - 1);
    if (std::ranges::count(spin.Column(reel), kAlarm) > 0) return;
    spin.Fill(reel, std::vector<int32>(size_t(spin.rows), kWild));
    spin.Value(kReel) = reel;
}

void AdvanceBeforeEntry(State& state) {
    if (DrawnFreeSpins(state) == 0) Advance(state);
}

// The clock is set just before it, and the reels show an alarm clock.
template <int64 kBefore>
void SetClock(Spin& spin) {
    spin.DrawUntil([&] { return spin.Count(kAlarm) == 1; });
    spin.Value(kAlarms) = 0;
    spin.Value(kTime) = kBefore;
}

const RegisterMachine machine1010({
    .id = 1010,
    .title = "Twenty to Gold",
    .strips =
        {ReadStrip("4 5 6 7 8 9 1 7 8 2 7 9 11 7 8 5 9 5 4 6 9 3 4 6 8 9 2 8 5 1 7 8 1 3 4 6 2 3 9 6"),
         ReadStrip("7 6 8 4 2 8 2 8 5 9 1 8 4 3 5 9 5 4 11 6 4 8 9 11 3 9 6 7 1 7 9 6 7 3 7 9 2 1 6 10 8 5"),
         ReadStrip("9 8 7 4 3 4 1 7 8 9 4 2 8 6 9 4 1 2 6 1 2 8 5 7 5 7 9 5 3 9 10 6 7 5 11 8 6 8 9 3 6"),
         ReadStrip("9 5 8 3 4 7 5 11 1 9 7 2 6 2 9 8 4 1 6 11 7 1 6 5 8 6 7 3 7 5 10 8 9 4 9 8 4 6 9 8 3 2"),
         ReadStrip("5 4 3 6 4 1 4 8 9 7 6 3 6 8 9 5 9 8 6 3 5 1 6 5 1 7 8 9 7 2 8 7 2 9 2 8 9 4 11 7")},
    .free_strips =
        {ReadStrip("8 7 8 7 6 5 8 7 5 1 6 9 4 9 6 8 7 3 7 9 2 1 2 4 9 6 5 4 6 8 3 4 8 5 2 9 3 9 1"),
         ReadStrip("4 3 6 8 7 5 10 8 2 4 9 3 7 9 5 1 6 7 9 6 1 9 2 1 9 4 3 4 8 10 9 8 6 8 5 7 2 5 7 8 6"),
         ReadStrip("10 6 9 2 9 1 9 6 5 4 8 10 8 2 6 7 10 7 9 2 4 3 8 1 7 3 7 8 3 8 4 6 1 7 5 8 5 9 5 4 9 6"),
         ReadStrip("5 4 9 3 8 2 6 4 8 2 7 4 8 1 7 5 1 9 7 8 6 3 10 9 7 2 3 9 7 8 9 5 9 6 10 5 1 6 4 8 6"),
         ReadStrip("6 8 9 6 8 7 2 9 6 3 7 2 9 3 9 7 8 1 6 1 10 5 8 4 5 7 8 3 4 5 9 7 5 4 1 4 6 8 2 9")},
    .pays = {{10, {0, 0, 700, 3'600, 15'000}},
             {1, {0, 0, 500, 2'100, 8'000}},
             {2, {0, 0, 450, 1'600, 6'000}},
             {3, {0, 0, 400, 1'400, 5'000}},
             {4, {0, 0, 300, 1'000, 3'600}},
             {5, {0, 0, 300, 1'000, 3'600}},
             {6, {0, 0, 150, 550, 2'200}},
             {7, {0, 0, 150, 550, 2'200}},
             {8, {0, 0, 110, 380, 1'500}},
             {9, {0, 0, 110, 380, 1'500}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kAlarm,
    .free_spins = {0, 0, 8, 12, 20},
    .extras = {20 * kMinute, 0, -1},
    .features = {{"gold", 201, 0, SetClock<kGold - kMinute>},
                 {"whitegold", 202, 0, SetClock<kWhiteGold - kMinute>},
                 {"hour", 203, 0, SetClock<kHour - kMinute / 2>}},
    .shape = Tick,
    .enter = AdvanceBeforeEntry,
});

}  // namespace
}  // namespace sandbox::slots
