// Pots, the winning cards, and hands that are run several times.
#include "engine/base/log.h"
#include "table/cards/player_hole_cards.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/hand_displayer.h"
#include "table/seats/seat_ring.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "table/view/pot_display.h"
#include "table/view/rit_replay.h"

namespace table {

using engine::Object;
using engine::Ref;

// The amount is stored at once and only its drawing waits for the delay.
void HoldemGameTable::UpdateUITotalPot(int64 potValue, MoneyType moneyType, float delay) {
    _pots->SetTotal(potValue, moneyType, delay);
}

void HoldemGameTable::UpdateUIPot() {
    if (!mTableInfo) return;
    // This redraws the last total that was set, it does not fetch a new one. It serves when the
    // way amounts are written has changed.
    _pots->Redraw();
    _chipController->UpdateUIChipText();
}

void HoldemGameTable::ToggleMyChips(bool sits, int32 place) {
    if (_chipController) _chipController->ToggleMyPlayerSeat(sits, place);
}

// Only showing is refused in that state. Hiding goes through at any time, so side pots already on
// screen can still be removed.
void HoldemGameTable::ShowSidePotUI(bool isShow, const std::vector<int64>& potList) {
    // The pots are being paid.
    if (isShow && _fxController->GetState() == FXController::FXState::Rusult) return;
    _pots->ShowSidePots(isShow, potList);
}

void HoldemGameTable::ShowPotTextTooltip(bool isShow, int64 potValue, Ref<Object> trLink,
                                         ChipCategory chipCategory) {
    _pots->ShowTooltip(isShow, potValue, trLink, chipCategory);
}

void HoldemGameTable::UpdateUIWinnerHand(bool isShow, packets::_e_pkhand hand,
                                         packets::_e_pcard_in_hand handDetail, bool isRit) {
    if (isRit)
        _handDisplayer->DisplayHand_RIT(isShow, hand, handDetail, IsShow());
    else
        _handDisplayer->DisplayHand(isShow, hand, handDetail, IsShow());
}

// The positions count the hole cards first, then the board's.
void HoldemGameTable::ShowSelectEffect(packets::_e_game_limit gameType, Ref<PlayerHoleCards> holCards,
                                       const std::vector<uint8_t>& hiPosList, RunItTwiceBoard board,
                                       int64 returnHiChips, bool isShowdown, bool isMyFold) {
    // With two hole cards, positions 0 and 1 are the hand and the board starts at 2. With four,
    // the board starts at 4.
    const int hole = CardDefine::GetHoleCardCount(gameType);
    // A position past the last board card matches nothing in the loops below, so it is only
    // logged. The check stands before the early return and so also covers hands that win nothing.
    for (const int position : hiPosList)
        if (position >= hole + CardDefine::MAX_COMMUNITY_CARD_COUNT)
            engine::LogWarning("ShowSelectEffect: a hand has no card {}", position);
    if (returnHiChips == 0 || !holCards) return;
    const auto is_best = [&](int position) { return std::ranges::count(hiPosList, position) > 0; };
    holCards->HideSelectEffect();
    // At showdown the last flag tells whether the card belongs to the winning hand. Before it, the
    // hole cards are all treated alike, by whether the player has folded.
    for (int card = 0; card < hole; ++card)
        holCards->ShowSelectEffect(card, true, isShowdown ? is_best(card) : !isMyFold);
    // Board cards are looked up behind the hole cards: with four of those, the first board card is
    // position 4. Before showdown the whole board counts as best.
    for (int card = 0; card < CardDefine::MAX_COMMUNITY_CARD_COUNT; ++card)
        _cardDealingController->ShowSelectEffect(board, card, true, !isShowdown || is_best(hole + card));
}

void HoldemGameTable::HideSelectEffect() { _seatRing->HideSelectEffect(); }

void HoldemGameTable::AddShowdownResultObject(Ref<Object> node) {
    // A node that is already lifted must not be recorded again, or the showdown layer would be
    // stored as its home. One without a parent could not be put back.
    if (!node || !node->Parent() || node->Parent() == _goShowdownResultBG.Get()) return;
    // Parent and place are noted before SetParent below changes them.
    lifted_.push_back({node, node->Parent(), node->SiblingIndex()});
    _goShowdownResultBG->SetActive(true);  // first, or the node would be hidden for a moment
    node->SetParent(*_goShowdownResultBG);
}

// Backwards, so that each finds its siblings as it left them.
void HoldemGameTable::ClearShowdownResultObject() {
    // Say A at place 0 and then B are lifted: B is noted at 0 too, as A has gone. Putting back B
    // and then A, both at 0, gives A, B again; the other order would give B, A.
    for (; !lifted_.empty(); lifted_.pop_back()) {
        const auto [node, parent, place] = lifted_.back();
        // Nodes that are gone, have lost their old parent or were moved elsewhere in the meantime
        // are dropped from the list without being touched.
        if (!node || !parent || node->Parent() != _goShowdownResultBG.Get()) continue;
        node->SetParent(*parent);
        node->SetSiblingIndex(place);
    }
    _goShowdownResultBG->SetActive(false);
}

void HoldemGameTable::ProcessRit(RitReplay::Result ritInfo) { _ritReplay->Play(std::move(ritInfo)); }
void HoldemGameTable::StopAnimationRit() { _ritReplay->StopBoards(); }
bool HoldemGameTable::IsPlayingRit() const { return _ritReplay->IsPlaying(); }
bool HoldemGameTable::IsPlayAnimationRitCardOpen() const { return _ritReplay->IsDealing(); }
app::Street HoldemGameTable::RitStreet() const { return _ritReplay->Street(); }
int HoldemGameTable::RitBoardIndex() const { return _ritReplay->BoardIndex(); }

}  // namespace table
