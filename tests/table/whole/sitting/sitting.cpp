/*
 * Sets up a game for a random player and drives it until a condition holds. The constructor enters
 * the lobby, runs the scenario, pays the player and notes all chips; then it hooks the referee,
 * the watch for unseen calls and the player into each frame. PlayUntil waits on those frames, and
 * Fail turns a fault into a test failure, which by default makes GoesOn false and so ends further
 * waiting. GoHome empties the tables and compares the chips with those noted at the start.
 */
#include "tests/table/whole/sitting/sitting.h"

#include <fmt/ranges.h>

#include "app/settings/change_setting.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/poker_table.h"
#include "tests/table/whole/player/comparison.h"

namespace table {

using packets::_e_currency;

constexpr int kMostPictures = 5;

// The fallback is for an unset variable only; std::stoi throws on text that doesn't start with a
// number.
int NumberFromEnvironment(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::stoi(text) : otherwise;
}

// Also while a hand that the player has left goes on with his chips.
static bool HasSeat(sandbox::World& sandbox, const sandbox::User& player) {
    return std::ranges::any_of(sandbox.tables.All(), [&](const auto& open) {
        // Tables of other kinds give null here and are passed over.
        const auto* table = dynamic_cast<const sandbox::PokerTable*>(open.second.table.get());
        return table && std::ranges::count(table->ring().seats, &player, &sandbox::Seat::user) > 0;
    });
}

bool InFull() { return NumberFromEnvironment("TABLE_IN_FULL", 0) != 0; }

Sitting::Sitting(const std::string& scenario, uint64_t seed, harness::Device device)
    : Playthrough(testing::UnitTest::GetInstance()->current_test_info()->test_suite_name(), seed, device),
      player(Sandbox(), seed) {
    EnterLobby();
    Scenario(scenario);
    sandbox::PayPrize(Player(), _e_currency::gold, 50'000'000'000);
    sandbox::PayPrize(Player(), _e_currency::poker_chip, 500'000'000);
    app::RequestSettingChange("stradle", 1);
    Wait(1);
    // Noted after the prizes are paid, or GoHome would find them as a difference.
    chips_at_start_ = AllChips();
    referee.emplace(Sandbox(), Player().number, [this](const std::string& fault) { Fail(fault); });
    // The referee comes before the player, so it judges the frame before the player's next deed
    // changes anything.
    after_each_frame = [this] {
        referee->AfterFrame();
        unseen.AfterFrame();
        if (plays) player.AfterFrame();
    };
}

std::vector<int64_t> Sitting::AllChips() {
    return {sandbox::AllChips(Sandbox(), _e_currency::gold),
            sandbox::AllChips(Sandbox(), _e_currency::poker_chip)};
}

void Sitting::Fail(const std::string& fault) {
    ADD_FAILURE() << fmt::format("After {} ms: {}\nThe player's last deeds: {}",
                                 Sandbox().clock.Now().count(), fault, player.last_deeds);
    // From the sixth fault on, the text is still reported but no picture is taken.
    if (++faults_ > kMostPictures) return;
    const std::string name = fmt::format("failed-{}", faults_);
    std::cout << "The screen: " << (IsPc() ? ShotOfWindows(name) : Shot(name)) << '\n';
}

bool Sitting::GoesOn() const {
    static const bool in_any_case = NumberFromEnvironment("TABLE_GOES_ON", 0);
    return in_any_case || !testing::Test::HasFailure();
}

bool Sitting::PlayUntil(const std::string& what, const std::function<bool()>& holds, double seconds) {
    // A failure also ends the wait, so the answer comes from GoesOn: it can be false although the
    // condition holds.
    if (Until([&] { return holds() || !GoesOn(); }, seconds)) return GoesOn();
    Fail("waited in vain for " + what);
    return false;
}

void Sitting::GoHome() {
    // With a goal of no tables the player leaves those it has, which needs plays to be on. The old
    // goal is restored at the end, also after a failure.
    const int tables = std::exchange(player.habits.tables, 0);
    const bool left =
        PlayUntil("the tables to close", [&] { return IsPc() ? WindowCount() == 0 : OpenTables().empty(); });
    // The chips of a hand that was left come back when it ends.
    if (left && PlayUntil("the seats to be given up", [&] { return !HasSeat(Sandbox(), Player()); })) {
        Wait(5);
        EXPECT_EQ(BalanceDifference(), "");
        EXPECT_EQ(AllChips(), chips_at_start_);
    }
    player.habits.tables = tables;
}

}  // namespace table
