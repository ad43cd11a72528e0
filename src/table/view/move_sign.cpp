/*
 * Shows the sign once a move has been under way for 0.7 seconds without a break, by pushing the
 * due time ahead in each frame that has no move.
 */
#include "table/view/move_sign.h"

#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/screen/holdem_game_table.h"

namespace table {

void MoveSign::OnFrame() {
    constexpr double kSoon = 0.7;  // seconds
    const double now = engine::World::Get().clock.RealTime();
    const int64 gcKey = GetObject().GetAbove<HoldemGameTable>()->mGCKey;
    const SeatPtr seat = TableCommonFuction::GetMyPlayerSeatInfo(gcKey);
    const auto wish = session::Wish::OtherTable(gcKey);
    const bool moves =
        (seat && seat->mIsStandingUp) || session::NetworkManager::Instance()->under_way.Has(wish);
    // If the last frame without a move was at 10.0, the sign is due at 10.7. A move that ends
    // before then is never announced.
    if (!moves) comes_at_ = now + kSoon;
    sign_->SetActive(now >= comes_at_);
}

}  // namespace table
