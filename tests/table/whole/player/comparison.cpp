/*
 * Compares what a table's screen shows with the sandbox's true state and returns the differences
 * as text. Differences builds a Comparison, whose constructor runs the checks and gathers what it
 * finds in `wrong`. Amounts are compared as formatted text and cards as numbers. LookAtTables and
 * DifferencesAt both go through OpenTables, so they know only tables whose stage has a view.
 */
#include "tests/table/whole/player/comparison.h"

#include <fmt/ranges.h>

#include "table/model/table_info_manager.h"
#include "table/screen/popup_kinds.h"
#include "table/view/pot_display.h"

namespace table {
namespace {

using sandbox::TableTruth;

// A value above CARD_BLANK is cut down to it, so that different values past that limit compare as
// equal.
std::vector<int> Values(const std::vector<Card>& cards) {
    std::vector<int> values;
    for (const Card& card : cards) values.push_back(std::min<int>(card.Value(), packets::CARD_BLANK));
    return values;
}

class Comparison {
public:
    Comparison(const Stage& screen, const TableTruth& truth) : screen_(screen), truth_(truth) {
        for (int32 seat = 0; seat < screen.table->GetSeatMaxCount(); ++seat) CompareSeat(seat);
        const SeatPtr own = screen.table->GetMySeatInfo();
        Same("own seat", own ? own->mRealSeatIndex : -1, truth.own_seat);
        const ActionControls& buttons = *screen.input->_actionControls;
        // The first test matters when nobody is to act and the player has no seat: a turn of -1
        // would equal an own seat of -1, and buttons would be expected.
        Same("action buttons", buttons.IsActive() && buttons.IsShowButtons(),
             truth.turn >= 0 && truth.turn == truth.own_seat);
        if (!truth.over && truth.hand != 0) CompareHand();
    }
    std::string wrong;

private:
    void CompareSeat(int32 seat) {
        const auto found = truth_.seats.find(seat);
        Same("emptiness", screen_.SeatView(seat)->IsEmtpy(), found == truth_.seats.end(), seat);
        if (found == truth_.seats.end()) return;

        const TableTruth::Player& player = found->second;
        const std::string stack = screen_.SeatView(seat)->_playerStatusPanel->ShownChips();
        // A pick-and-go hides the stacks until it begins. An empty stack may be a word, but no other amount.
        const bool hidden = screen_.popups->IsShowPopup(ui::PopupType::PickAndGoMatching);
        // With a true stack of 0, a shown word or "0" passes, but "1500" has a digit from 1 to 9
        // and is reported against the empty text.
        if (!hidden && (player.stack > 0 || stack.find_first_of("123456789") != stack.npos))
            Same("stack", stack, Text(player.stack), seat);
        if (truth_.over) return;
        Same("bet", screen_.chips->ShownBet(screen_.DisplayIndex(seat)), Text(player.bet + player.care),
             seat);
        const std::vector<int> cards = Values(screen_.HoleCards(seat)->ShownCards());
        const bool hidden_cards = seat == truth_.own_seat && screen_.table->HidesOwnCards();
        // His own cards go unchecked after a fold, while another player's must have left the
        // table.
        if (!player.folded && !hidden_cards) Same("cards", cards, player.cards, seat);
        if (player.folded && seat != truth_.own_seat) Same("folded cards", cards, {}, seat);
    }

    void CompareHand() {
        const std::vector<int64_t>& pots = truth_.pots;
        Same("total pot", screen_.view->_pots->ShownTotal(), Text(truth_.total_pot));
        int64 dead = truth_.total_pot;  // antes and dead blinds lie in the middle from the start
        // With a total of 350 and bets of 100 and 200 the middle holds 50, which is the main pot
        // for as long as the truth lists no pots.
        for (const auto& [seat, player] : truth_.seats) dead -= player.bet;
        Same("main pot", screen_.chips->ShownPot(0), Text(pots.empty() ? dead : pots[0]));
        Same("side pot", screen_.chips->ShownPot(1), Text(pots.size() < 2 ? 0 : pots[1]));
        Same("board", Values(screen_.dealer->ShownCards()), truth_.boards[0]);
        Same("dealer", screen_.ring->ShownDealer(), screen_.DisplayIndex(truth_.dealer));
        Same("turn", screen_.ring->ShownTurn(), truth_.turn < 0 ? -1 : screen_.DisplayIndex(truth_.turn));
    }

    // Zero becomes the empty text, so a missing side pot or bet must show nothing.
    std::string Text(int64 amount) const {
        return amount ? ChipText(screen_.gcKey, amount, screen_.table->mMoneyType) : "";
    }
    template <class T>
    void Same(const char* what, const T& shown, const T& true_one, int32 seat = -1) {
        // A mismatch reads like "seat 3's bet: shown '200', true '250'"; without a seat number the
        // first part is left out.
        if (shown == true_one) return;
        if (seat >= 0) wrong += fmt::format("seat {}'s ", seat);
        wrong += fmt::format("{}: shown '{}', true '{}'\n", what, shown, true_one);
    }

    const Stage& screen_;
    const TableTruth& truth_;
};

}  // namespace

std::vector<Stage> OpenTables() {
    std::vector<Stage> tables;
    for (int32 slot = 1; slot <= TableCommonFuction::GetMaxTableCount(); ++slot) {
        const TablePtr table = TableInfoManager::Instance()->GetTableInfo(slot);
        if (!table) continue;
        const Stage stage("A test", table->mGCKey, nullptr, 0);
        // Callers use `view` without testing it, so a stage without one must not get into the
        // list.
        if (stage.view) tables.push_back(stage);
    }
    return tables;
}

std::vector<TableLook> LookAtTables() {
    std::vector<TableLook> looks;
    for (const Stage& screen : OpenTables()) {
        const FXController& sequencer = *screen.view->_fxController;
        looks.push_back({int32(screen.table->mNumber), sequencer.GetState(), sequencer.IsResting()});
    }
    return looks;
}

std::string DifferencesAt(int32 table_number, const TableTruth& truth) {
    for (const Stage& screen : OpenTables())
        if (int32(screen.table->mNumber) == table_number) return Differences(screen, truth);
    return "the table has no screen\n";
}

std::string Differences(const Stage& screen, const TableTruth& truth) {
    if (screen.table->mTourIsMyPlayEnd) return {};  // his result covers the table
    return Comparison(screen, truth).wrong;
}

}  // namespace table
