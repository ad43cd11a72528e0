/*
 * Draws a hand as columns of rows. `EntriesOf` decides what a column holds, `NextRow` takes a row
 * of the class that fits each entry's kind, and the row then fills itself through `UpdateInfo`.
 */
#include "handhistory/rows/street_columns.h"

#include "handhistory/rows/action_rows.h"
#include "handhistory/rows/showdown_rows.h"
#include "ui/widgets/parts/row_pool.h"

namespace handhistory {
namespace {

StreetRow& NextRow(ui::RowPool& rows, StreetEntry::Kind kind) {
    // No default label, so a compiler that checks switches can report a new kind; until it gets a
    // case it would be drawn as an action.
    switch (kind) {
        case StreetEntry::Kind::Antes:
            return rows.Next<Item_HandHistory_ante>();
        case StreetEntry::Kind::WinRate:
            return rows.Next<Item_HandHistory_winrate>();
        case StreetEntry::Kind::Care:
            return rows.Next<Item_HandHistory_badbeat>();
        case StreetEntry::Kind::Showdown:
            return rows.Next<Item_HandHistory_showdown>();
        case StreetEntry::Kind::BadBeatJackpot:
            return rows.Next<Item_HandHistory_showdown_bbj>();
        case StreetEntry::Kind::Action:
            break;
    }
    return rows.Next<Item_HandHistory_action>();
}

}  // namespace

void StreetColumns::Draw(const ShownHand& shown) {
    for (size_t street = 0; street < _textPots.size(); ++street) {
        // Pots count streets, not columns: pot 0 is that of pre-flop, which stands in column 1.
        const BettingRound& round = shown.hand.rounds.at(street);
        _textPots[street]->Set(shown.Amount(round.pot));
        _textPots[street]->Show(round.dealt);
    }
    for (size_t column = 0; column < kColumns; ++column) {
        ui::RowPool rows(*_columns.at(column));
        for (const StreetEntry& entry : EntriesOf(shown.hand, column, shown.win_rates))
            NextRow(rows, entry.kind).UpdateInfo(shown, entry);
    }
}

}  // namespace handhistory
