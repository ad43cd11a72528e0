/*
 * Draws the player's own hole cards on buttons and, on a click, asks the panel to show one or all
 * of them, then plays the opening on the seat and hides the group. The cards are drawn again when
 * streaming mode changes. Clicks are measured against the time at which the group was last shown.
 */
#include "table/input/show_card_button_group.h"

#include "app/delegate_manager.h"
#include "app/real_time.h"
#include "app/streaming_mode.h"
#include "table/cards/player_hole_cards.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_seat.h"

namespace table {

void ShowCardButtonGroup::OnCreated() {
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::ChangedStreamingMode, this,
                                                  &ShowCardButtonGroup::Set);
}

void ShowCardButtonGroup::OnShown() { shown_at_ = app::QNRealTime::time(); }

void ShowCardButtonGroup::Set() {
    const SeatPtr seat = MySeat();
    const size_t count = seat ? seat->mHoleCardList.size() : 0;
    // Single-card buttons need a hand of exactly two cards. With four there is just the button for
    // all, and with any other count, or without a seat, no button is active.
    _btn1st->SetActive(count == 2);
    _btn2nd->SetActive(count == 2);
    _btnAll->SetActive(count == 2 || count == 4);

    // An audience sees the backs only.
    const bool covered = app::StreamingMode::Instance()->IsStreamingMode();
    const auto draw = [&](const engine::Ref<CardBase>& card, size_t index) {
        card->Show(index < count);
        // The seat may be null here, but then count is 0 and each index returns before the hand is
        // read.
        if (index >= count) return;
        card->SetGCKey(Panel().GetGCKey());
        const Card& own = seat->mHoleCardList[index];
        covered || own.IsBack() ? card->DisplayCardBack() : card->DisplayCard(own.Value());
    };
    draw(_1stCard, 0);
    draw(_2ndCard, 1);
    for (size_t i = 0; i < _allCards.size(); ++i) draw(_allCards[i], i);
}

// They come to the place of "Check / Fold" as the last one folds, and what is shown can't be taken back.
void ShowCardButtonGroup::ClickButton(int index) {
    constexpr double kToSee = 1;  // seconds
    if (app::QNRealTime::time() - shown_at_ < kToSee) return;
    if (!Panel().OnClickShowCard(index)) return;
    if (const auto seat = TableCommonFuction::GetMyPlayerSeat(Panel().GetGCKey()))
        seat->_playerHoleCards->PlayOpenCardAnimation(true, true, index);
    Show(false);
}

}  // namespace table
