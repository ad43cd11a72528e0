/*
 * Sorts the seats of a table into the slots of the popups, and passes a player's looks to a
 * portrait and the drawn multiple to the table view.
 */
#include "tournament/spin/game/spin_seats.h"

#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

std::array<table::SeatPtr, kSpinSeats> SpinSlotsOf(const table::TableInfo& table) {
    std::array<table::SeatPtr, kSpinSeats> slots;
    // Slot 0 is kept free for the player. Sitting at seat 1, the player gets slot 0, while seats 0
    // and 2 get slots 1 and 2. An empty seat uses up a slot too; a spectator's table fills from
    // slot 0.
    size_t next = table.GetMySeatInfo() ? 1 : 0;
    for (size_t index = 0; index < kSpinSeats; ++index) {
        table::SeatPtr seat = table.GetSeatInfoByRealSeatIndex(int(index));
        if (seat && !seat->mUserInfo) seat = nullptr;
        if (seat && seat->mIsMySeat)
            slots[0] = seat;
        else if (next < kSpinSeats)
            slots[next++] = seat;
    }
    return slots;
}

void ShowSpinPlayer(ui::PlayerPortrait& portrait, const table::UserInfo& user) {
    portrait.GetObject().SetActive(true);
    portrait.SetAvatar(user._avatarImageName);
    portrait.SetFrame(user._frameIdx, user._framelv);
}

void ShowSpinOnTable(int64_t gcKey, int multiple, int64_t prize) {
    if (const auto view = table::TableCommonFuction::GetHoldemGameTable(gcKey))
        view->ShowSpinAndGoUI(true, multiple, prize, false);
}

}  // namespace tournament
