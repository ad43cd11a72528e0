/*
 * Draws a small table with its players around it. Each fill first clears the seats, then chooses
 * the cloth and the number of places, and puts each player with a valid seat number on the rail.
 * Seats are built when first needed and used again afterwards.
 */
#include "lobby/lists/rings/mini_table_view.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/game_setting_manager.h"
#include "app/settings/cloths.h"
#include "engine/ui/layout.h"
#include "engine/ui/surface.h"

namespace lobby {
namespace {

// From the middle of a table with round ends. `way` runs once around it, from 0 to 1, and begins at the
// bottom.
engine::Vec2 PointOnRail(engine::Vec2 size, float way) {
    // A size of 300 by 100 gives radius 50, straight 100 and bend 157. For a `way` of 0.25 the
    // length is 178.5, which is a quarter turn into the bend, so the point is (-150, 0), the left
    // end.
    const float radius = size.y / 2, straight = std::max(size.x - size.y, 0.f) / 2;
    const float bend = std::numbers::pi_v<float> * radius;
    const float side = way < 0.5f ? -1 : 1;
    const float length =
        std::min(way, 1 - way) * 2 * (2 * straight + bend);  // the right half mirrors the left
    // Up to here the point is on the bottom edge; past the bend it is on the top edge, going back
    // to the middle.
    if (length <= straight) return {side * length, -radius};
    if (length >= straight + bend) return {side * (2 * straight + bend - length), radius};
    const float angle = (length - straight) / radius;
    return {side * (straight + radius * std::sin(angle)), -radius * std::cos(angle)};
}

// As the table itself will look.
const char* ClothOf(Felt felt) {
    const auto settings = app::GameSettingManager::Instance();
    const bool tournament = felt == Felt::Tournament || felt == Felt::OmahaTournament;
    return app::ClothStyle(tournament                  ? settings->GetTrTableImageIndex()
                           : felt == Felt::AllInOrFold ? settings->GetAofTableImageIndex()
                                                       : settings->GetTableImageIndex());
}

}  // namespace

void MiniTableView::SetTablePlayerInfo(const TablePlayers& list_info_, int playerCount, bool isTournaTable,
                                       app::Game si_no_) {
    initPos();
    const Felt felt = ServiceOf(si_no_).felt;
    // For these games the service decides on the felt. For the others, such as a tournament table
    // with 6 places, isTournaTable does.
    const bool named = ServiceOf(si_no_).IsRing() || felt == Felt::OmahaTournament ||
                       (felt == Felt::Tournament && playerCount == 9);
    ShowFelt(named ? felt : isTournaTable ? Felt::Tournament : Felt::Holdem);

    // Any other number counts as 2, and players with seat numbers beyond the count are left out.
    const int count = playerCount == 4 || playerCount == 6 || playerCount == 9 ? playerCount : 2;
    // Backwards: of two players who claim one seat, the first gets it.
    for (auto player = list_info_.rbegin(); player != list_info_.rend(); ++player)
        if (player->seat_idx >= 0 && player->seat_idx < count)
            SeatAt(player->seat_idx, count).SetPlayerInfo(*player, si_no_);
}

void MiniTableView::SetTablePlayerInfo(const TablePlayers& list_info_, int playerCount,
                                       SECTION_TYPE section_type_, packets::tour::_e_state state_) {
    initPos();
    initTable();
    // Here the section decides first: PNG has 3 places whatever playerCount says, and the others
    // have 6 or 9.
    const int count = section_type_ == SECTION_TYPE::PNG ? 3 : playerCount == 6 ? 6 : 9;
    for (const auto& player : list_info_)
        if (player.seat_idx >= 0 && player.seat_idx < count)
            SeatAt(player.seat_idx, count).SetPlayerInfo(player, state_);
}

// Seats are only hidden, so that the next fill can use them again.
void MiniTableView::initPos() {
    for (const auto& player : players_) player->Clear();
}

void MiniTableView::ShowFelt(Felt felt) {
    // Has to keep the order of Felt's values, because the loop below turns each index into a Felt.
    const engine::Ref<engine::Object> felts[] = {obj_holdemTable, obj_PLOTable, obj_AOFTable, obj_tournaTable,
                                                 obj_PLO_tournaTable};
    for (int i = 0; i < int(std::size(felts)); ++i)
        if (felts[i]) felts[i]->SetActive(Felt(i) == felt);
    if (cloth_) cloth_->SetActive(felt != Felt::None);
    if (cloth_ && felt != Felt::None) cloth_->Get<engine::Surface>()->SetStyle(ClothOf(felt));
}

// Clockwise from the bottom. An even number of seats is turned by half a place, to use the picture's width.
MiniTablePlayer& MiniTableView::SeatAt(int index, int count) {
    engine::Object& rail = seats ? *seats : GetObject();
    // Also builds the seats before this one, so that a seat's place in players_ is its index.
    while (int(players_.size()) <= index)
        players_.push_back(engine::Layouts::Build<MiniTablePlayer>(rail, false));
    // Of 9 seats, the first is at 0, the bottom middle. Of 2 seats, they are at 0.25 and 0.75, the
    // left and right ends.
    const float way = (float(index) + (count % 2 == 0 ? 0.5f : 0)) / float(count);
    // Set on each call, since the same seat has another place when the count or the rail's size
    // changes.
    players_[index]->GetObject().SetAnchoredPosition(PointOnRail(rail.Size(), way));
    return *players_[index];
}

}  // namespace lobby
