/*
 * Lets a referee in the test's process judge tables that are drawn in other processes. `look`
 * gathers the tables of all living windows and notes which window shows which table; `compare`
 * sends the truth to that window and gets the differences back. So a table can be compared only
 * after a look that has found it.
 */
#include "tests/pc/whole/sitting/tables_in_windows.h"

#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/table/whole/player/comparison.h"
#include "tests/table/whole/player/referee.h"

namespace harness {

void Carry(Parcel& parcel, sandbox::TableTruth::Player& player) {
    parcel(player.user, player.stack, player.bet, player.care, player.plays, player.folded, player.cards);
}

void Carry(Parcel& parcel, sandbox::TableTruth& truth) {
    parcel(truth.seats, truth.own_seat, truth.is_watched, truth.hand, truth.total_pot, truth.pots,
           truth.boards, truth.dealer, truth.turn, truth.turn_left, truth.posting, truth.over);
}

}  // namespace harness

namespace pc {

void WatchWindows(table::Referee& referee, harness::Playthrough& play) {
    using WindowOfTable = std::map<int32_t, std::shared_ptr<harness::TableWindow>>;
    // Shared by both functions, which outlive this call.
    const auto window_of_table = std::make_shared<WindowOfTable>();
    referee.look = [window_of_table, &play] {
        std::vector<table::TableLook> all;
        // Windows close and tables move, so nothing is kept from the look before.
        window_of_table->clear();
        for (const auto& window : play.Windows().Living()) {
            for (const table::TableLook& look : window->Ask([] { return table::LookAtTables(); })) {
                all.push_back(look);
                (*window_of_table)[look.number] = window;
            }
        }
        return all;
    };
    referee.compare = [window_of_table](int32_t number, const sandbox::TableTruth& truth) {
        return window_of_table->at(number)->Ask([](auto... what) { return table::DifferencesAt(what...); },
                                                number, truth);
    };
}

}  // namespace pc
