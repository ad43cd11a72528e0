/*
 * Drives a random player through many windows from the test's own process. After each frame the
 * referee does his work, and while `plays` is set, every kFramesPerMove-th frame brings a move:
 * first in the lobby, which may open a table, then in the windows. Each window's process keeps a
 * player of its own, gets the habits with each move and answers what it has done, which is summed
 * up here.
 */
#include "tests/pc/whole/sitting/pc_sitting.h"

#include "tests/pc/whole/sitting/tables_in_windows.h"
#include "tests/table/whole/player/comparison.h"

namespace harness {

// What crosses to a window. A new habit has to be added here, or the players there don't hear of
// it.
void Carry(Parcel& parcel, table::RandomPlayer::Habits& habits) {
    parcel(habits.tables, habits.games, habits.sits, habits.calls_down, habits.answers, habits.wanders,
           habits.wants_offers);
}

}  // namespace harness

namespace pc {
namespace {

using harness::TableWindow;
using table::RandomPlayer;

constexpr int kMovesToOpen = 40;  // the lobby opens one table in 5 s

void Arrange(const std::string& line) {
    RandomPlayer::Arrange(harness::Playthrough::Current().Sandbox(), line);
}

// In a window. Answers the deeds of this move. Only the first seed counts.
std::map<std::string, int> MoveHere(const RandomPlayer::Habits& habits, uint64_t seed) {
    // Static, so that the player in this process remembers from one move to the next what he was
    // about.
    static RandomPlayer player(
        [](const std::string& line) {
            // Arrange needs the sandbox of the current playthrough, so the window asks the test's
            // process to do it.
            harness::TestProcess().Ask([](std::string it) { Arrange(it); }, line);
        },
        seed);
    player.habits = habits;
    player.Move();
    // Emptied with each answer, as the caller adds the counts up and would count a deed twice.
    return std::exchange(player.deeds, {});
}

}  // namespace

// The windows' seeds count up from the shifted one, so sittings with seeds 1 and 2 start 2^32
// apart and don't share any.
PcSitting::PcSitting(const std::string& scenario, uint64_t seed)
    : Sitting(scenario, seed, harness::Device::kPc), next_seed_(seed << 32), fingers_(seed) {
    // This must come first: it replaces `look`, and the counting below wraps what it finds there.
    WatchWindows(*referee, *this);
    referee->look = [this, look = referee->look] {
        const auto all = look();
        most_windows = std::max(most_windows, int(all.size()));
        return all;
    };
    // The referee goes on even when `plays` is off. Frames are counted only while it is on.
    after_each_frame = [this] {
        referee->AfterFrame();
        if (plays && has_two_eyes) unseen.AfterFrame();
        if (plays && ++frames_ % RandomPlayer::kFramesPerMove == 0) Move();
    };
}

int32_t PcSitting::TableNumberIn(TableWindow& window) {
    const auto looks = window.Ask([] { return table::LookAtTables(); });
    return looks.empty() ? 0 : looks.front().number;
}

// With two eyes, he also looks at another table now and then.
void PcSitting::Move() {
    MoveInLobby();
    const auto windows = Windows().Living();
    if (has_two_eyes && !windows.empty() && fingers_.Chance(4))
        Windows().BringToFront(fingers_.OneOf(windows)->handle);
    // Asked after the change above, so that he acts at the table he has just turned to.
    const auto in_front = Windows().InFront();
    for (const auto& window : windows)
        if (!has_two_eyes || window == in_front) MoveIn(*window);
}

void PcSitting::MoveInLobby() {
    if (fingers_.PressAnywhere("btn_DualType_Right") || fingers_.PressAnywhere("btn_single")) return;
    // One window before and two now: the awaited one has come, and patience drops to 0. Otherwise
    // it goes down by one, from 40 to 39.
    patience_ = std::exchange(open_, WindowCount()) < WindowCount() ? 0 : std::max(patience_ - 1, 0);
    if (patience_ > 0 || WindowCount() >= player.habits.tables) return;

    const std::vector<std::string>& games = player.habits.games;
    // The games take turns: with two of them, the fourth table (3 % 2 = 1) gets the second.
    const std::string game =
        games.empty() ? RandomPlayer::Game(next_game_) : games[next_game_ % games.size()];
    Arrange("table " + game);
    // Without that button he goes to the list first. The game stays the same for the next move.
    if (!fingers_.PressAnywhere("_btn_enterGroup"))
        return void(fingers_.PressAnywhere("_btnTableList_holdem"));
    // "holdem 6" counts as "open holdem".
    ++player.deeds["open " + game.substr(0, game.find(' '))];
    ++next_game_;
    patience_ = kMovesToOpen;
}

void PcSitting::MoveIn(TableWindow& window) {
    const auto move = [](auto... how) { return MoveHere(how...); };
    for (const auto& [deed, count] : window.Ask(move, player.habits, ++next_seed_)) {
        player.deeds[deed] += count;
        player.last_deeds.push_back(fmt::format("{} in window {}", deed, window.handle));
        if (player.last_deeds.size() > 12) player.last_deeds.pop_front();
    }
}

}  // namespace pc
