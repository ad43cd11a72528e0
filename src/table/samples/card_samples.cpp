// Cards and chips at the moments that are hard to catch in play.
#include "table/cards/player_hole_cards.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_info.h"
#include "table/samples/samples.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "ui/popup/popup_sample.h"

namespace table {
namespace {

using enum RunItTwiceBoard;
using packets::_e_si_no;

// Writes the cards into the seat's record and lets the hand redraw itself from there. The record
// is found by real seat, the view by display seat, and both must exist. An empty list leaves the
// seat without cards.
PlayerHoleCards& Reveal(HoldemGameTable& view, int32 realIndex, std::vector<Card> cards) {
    const SeatPtr seat = view.GetTableInfo()->GetSeatInfoByRealSeatIndex(realIndex);
    seat->mHoleCardList = std::move(cards);
    PlayerHoleCards& hand = *view._seatRing->GetPlayerSeat(seat->mDisplaySeatIndex)->_playerHoleCards;
    hand.Refresh();
    return hand;
}

// Clears the chips, redraws the first board from the record and returns its animation controller,
// so that a scene can go on from the flop.
CommunityCardAniController& Flop(HoldemGameTable& view) {
    view._chipController->Reset();
    view._cardDealingController->RefreshCommunityCard(First);
    return *view._cardDealingController->GetCommunityCardAniController();
}

void Showdown(HoldemGameTable& view) {
    CommunityCardAniController& board = Flop(view);
    board.PlayTurnAnimation(Card("7s"), First, true);
    board.PlayRiverAnimation(Card("Tc"), First, false, true);
    Reveal(view, 2, {Card("Ad"), Card("7h")});
    PlayerHoleCards& mine = Reveal(view, 0, {Card("Ks"), Card("Kh")});
    // The board is Kd 7c 2h 7s Tc. Places 2 and 4 are left out, so Kd, 7c and 7s light up; with
    // the two kings in hand they make kings full of sevens.
    for (int32 i = 0; i < 5; ++i)
        view._cardDealingController->ShowSelectEffect(First, i, true, i != 2 && i != 4);
    for (int32 i = 0; i < 2; ++i) mine.ShowSelectEffect(i, true, true);
    view.AddShowdownResultObject(mine.GetObject());
    int32 index = 0;
    // The last two digits are hundredths, so 24'650'00 is 24,650. The index grows with each pot
    // and fills places 0 to 2.
    for (const int64 pot : {24'650'00, 3'200'00, 900'00})
        view._chipController->UpdateUIPotKRV(index++, pot, MoneyType::Gold, 0, false);
}

void ThreeRuns(HoldemGameTable& view) {
    CommunityCardAniController& board = Flop(view);
    // Turn and river of each run, indexed by the board's enum value, so First, Second and Third
    // must be 0, 1 and 2. No card repeats one of the flop or of another run.
    constexpr const char* kRuns[][2] = {{"9s", "Ac"}, {"3d", "Jh"}, {"Td", "8c"}};
    for (const RunItTwiceBoard run : {First, Second, Third}) {
        board.PlayTurnAnimation(Card(kRuns[int(run)][0]), run, true);
        board.PlayRiverAnimation(Card(kRuns[int(run)][1]), run, true, true);
    }
    view._chipController->HidePot();
    view._chipController->UpdateUIPotKRV(0, 8'450'00, MoneyType::Gold, 0, false);
    view._seatRing->GetMyPlayerSeat()->_playerHoleCards->PlayHandMadeAnimation(0, 3, 0, false);
    // Empty hands for these four leave seats 0 and 2 as the ones with cards.
    for (const int32 seat : {1, 3, 4, 5}) Reveal(view, seat, {});
    Reveal(view, 2, {Card("Ad"), Card("Th"), Card("7h"), Card("6d")});
}

void Rabbit(HoldemGameTable& view) {
    Flop(view).ShowRabbitCommunityCard({Card("Kc").Value(), Card("4d").Value()});
    // Set before Reveal, whose Refresh then draws the hand from a record that is already folded.
    view.GetTableInfo()->GetMySeatInfo()->mIsFoldedInGame = true;
    Reveal(view, 0, {Card("Ks"), Card("Kh")});
}

// A new table draws itself from its record once more, shortly after it is shown.
void Show(_e_si_no game, void (*scene)(HoldemGameTable&)) {
    // Six seats are needed, because the scenes reach for real seats up to 5. The view is captured
    // by reference and has to live until the delay is over.
    HoldemGameTable& view = ShowSampleTable(game, 6);
    view.After(0.4, [&view, scene] { scene(view); });
}

const ui::PopupSample kCardSamples[] = {
    {"TableShowdown", [] { Show(_e_si_no::HO_NORMAL, Showdown); }},
    {"TableThreeRuns", [] { Show(_e_si_no::OM_NORMAL, ThreeRuns); }},
    {"TableRabbit", [] { Show(_e_si_no::HO_NORMAL, Rabbit); }},
};

}  // namespace
}  // namespace table
