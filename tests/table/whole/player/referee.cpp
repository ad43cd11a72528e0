/*
 * Compares what the client shows at its tables with what the sandbox knows, while a test plays.
 * AfterFrame estimates how many packets the client hasn't read yet, and on every fifth frame that
 * can read it checks for a new refusal and looks at the tables. For a table, Count adds to the
 * statistics and Judge looks for faults, both on a Watched record that tables_ carries from one
 * look to the next. Faults leave through report_.
 */
#include "tests/table/whole/player/referee.h"

#include "engine/core/world.h"
#include "sandbox/server/tap.h"
#include "sandbox/server/world.h"
#include "sandbox/table/refusals.h"
#include "tests/table/whole/player/comparison.h"

namespace table {
namespace {

using sandbox::TableTruth;
using State = FXController::FXState;

// Judge counts frames in steps of kBetweenLooks and meets a limit by equality, so these limits,
// and grace too, must be multiples of 5.
constexpr int kBetweenLooks = 5, kLongestBusy = 120 * 60, kLongestHand = 600 * 60;  // frames

constexpr std::string_view kCrossings[] = {
    "Buyin_RES buyin_overflow_chip",                  // the stack has grown
    "Chip_Down_Setting_RES chip_down_min_max_error",  // or shrunk
    "Show_PCard_Open_RES invalid_table_state",        // the next hand has just begun
    "Seat_RES cant_sitout",                           // the same
    "Blind_RES not_your_turn",                        // it was asked for as the player stood up
};

}  // namespace

Referee::Referee(sandbox::World& sandbox, int64_t user, Report report)
    : look(LookAtTables),
      compare(DifferencesAt),
      sandbox_(sandbox),
      user_(user),
      report_(std::move(report)),
      sent_(sandbox.parts.Get<sandbox::Tap>().sent) {}

void Referee::AfterFrame() {
    const auto& tap = sandbox_.parts.Get<sandbox::Tap>();
    const bool reads = !engine::World::Get().Suspended() && sandbox_.clock.Now() >= tap.held_until;
    // Packets sent count even in a frame that can't read. With none unread, three sent in a
    // reading frame leave 0 + 3 - 1 = 2. The floor of 0 keeps idle frames from saving up credit.
    unread_ = std::max<int64_t>(unread_ + tap.sent - std::exchange(sent_, tap.sent) - reads, 0);
    if (!reads) return;
    if (++frames_ % kBetweenLooks != 0) return;
    const auto& refusals = sandbox_.parts.Get<sandbox::Refusals>();
    // The count is taken over before minds_refusals is asked, so refusals that were ignored aren't
    // reported once it is on again.
    if (std::exchange(refusals_, refusals.count) != refusals.count && minds_refusals) {
        if (std::ranges::count(kCrossings, refusals.last) + std::ranges::count(also_crossing, refusals.last) >
            0)
            ++crossings[refusals.last];
        else
            report_("A request was refused: " + refusals.last);
    }

    std::map<int64_t, Watched> open;
    for (const TableLook& screen : look()) {
        const int32 number = screen.number;
        const TableTruth truth = sandbox::TruthOf(sandbox_, number, user_);
        Watched& table = open[number] = tables_[number];
        Count(screen, truth, table);
        Judge(screen, truth, table);
    }
    // Tables that are no longer shown drop out here; one that is opened again starts with fresh
    // counters.
    tables_ = std::move(open);
}

void Referee::Count(const TableLook& screen, const TableTruth& truth, Watched& table) {
    const bool pays = screen.state == State::Rusult || screen.state == State::RunItMultiTime;
    // Counts the look at which the paying has ended, so a result that stays through many looks
    // adds 1.
    results += std::exchange(table.pays, pays) && !pays;
    if (truth.own_seat >= 0 && !truth.seats.at(truth.own_seat).cards.empty())
        hands += std::exchange(table.played_hand, truth.hand) != truth.hand;
    most_pots = std::max(most_pots, truth.pots.size());
}

void Referee::Judge(const TableLook& screen, const TableTruth& truth, Watched& table) {
    const auto lasts = [](int& frames, bool holds, int limit) {
        frames = holds ? frames + kBetweenLooks : 0;
        // Equality and not >=, so a fault that goes on is reported once until it has gone and come
        // back.
        return frames == limit;
    };
    if (lasts(table.busy, !screen.resting, kLongestBusy))
        report_(fmt::format("Hand {}: the sequencer hangs in state {}", truth.hand, int(screen.state)));
    const bool same_hand = std::exchange(table.hand, truth.hand) == truth.hand;
    if (lasts(table.same_hand, same_hand && truth.hand != 0, kLongestHand))
        report_(fmt::format("Hand {} doesn't end", truth.hand));

    const bool comparable = compares && unread_ == 0 && truth.is_watched && !truth.posting && screen.resting;
    // A look that can't be compared counts as not wrong and so ends a streak. With a grace of 30,
    // the sixth wrong look in a row reports.
    const std::string wrong = comparable ? compare(screen.number, truth) : "";
    agreements += comparable && wrong.empty();
    if (lasts(table.wrong, !wrong.empty(), grace)) report_(fmt::format("Hand {}:\n{}", truth.hand, wrong));
}

}  // namespace table
