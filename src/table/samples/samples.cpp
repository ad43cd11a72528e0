// A table in the middle of a hand, for those who draw its parts: "./run --screen HoldemGameTable".
#include "table/samples/samples.h"

#include "engine/ui/layout.h"
#include "table/chips/chips_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/seats/seat_ring.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace table {
namespace {

using packets::_e_si_no;

// Makes one of up to eight opponents, each with chips, a bet of 600 and unnamed cards. The index
// must be 1 to 8, since it reads the names at index - 1; 0 is the player's own seat.
SeatPtr Opponent(const TableInfo& table, int32 index) {
    constexpr const char* kNames[] = {"Nadia", "Ito",    "Marlowe",   "Sable",
                                      "Kwon",  "Okafor", "Lindqvist", "Reyes"};
    const auto seat = std::make_shared<SeatInfo>();
    seat->mUserInfo = std::make_shared<UserInfo>();
    seat->mUserInfo->_userNumber = 1000 + index;
    seat->mUserInfo->_nickName = kNames[index - 1];
    seat->mUserInfo->_avatarIndex = int16(index);
    // Stacks differ by seat: seat 1 has 8,450 and seat 3 has 25,350.
    seat->mUserInfo->_chips = 8'450'00 * index;
    seat->mGCKey = table.mGCKey;
    seat->mRealSeatIndex = index;
    seat->mState = packets::_e_seat_state_t::SD_SITPLAY;
    seat->mIsInPlay = true;
    seat->mBettingValue = 600'00;
    // The number of cards comes from the table's game type, so that has to be right before
    // opponents are made.
    seat->mHoleCardList.resize(size_t(CardDefine::GetHoleCardCount(table.mGameType)));
    return seat;
}

}  // namespace

// Turns the basic record into a full table and draws it. Between 2 and 9 seats make sense: seat 0
// is the player's and there are eight names for the rest.
HoldemGameTable& ShowSampleTable(_e_si_no game, int32 seats) {
    engine::Object& canvas = *ui::PopupManager::Instance()->GetPopupController()->GetObject().Parent();
    // The controller is built once and found again on later calls, so several sample tables can
    // share it.
    auto pool = canvas.GetBelow<GameTableController>();
    if (!pool) {
        pool = engine::Layouts::Build<GameTableController>(canvas);
        pool->GetObject().SetSiblingIndex(1);  // above the ground, below the program's popups
    }

    const TablePtr table = OpenSampleTable();
    table->mType = TableInfo::ETableType::NLH;
    table->mName = "Harbour 12";
    table->mSiNumber = game;
    table->mMaxPlayer = seats;
    table->mRingType = TableCommonFuction::GetSeatRingType(seats, TableCommonFuction::IsAOFGame(game));
    // Takes hold of the player's seat before the list is emptied. The shared pointer keeps it
    // alive until it is added again through the view, which would otherwise meet a list that
    // already has it.
    const SeatPtr mine = table->GetMySeatInfo();
    table->mSeatInfoList.clear();
    // The basic record is for Hold'em with two cards. Omaha needs pot limit and two more cards,
    // and both must be in place before the seats are drawn.
    if (TableCommonFuction::IsPLOGame(game)) {
        table->mGameType = packets::_e_game_limit::pot_limit;
        mine->mHoleCardList.insert(mine->mHoleCardList.end(), {Card("Qh"), Card("Js")});
    }

    // The cast isn't checked at run time, so the controller has to create a HoldemGameTable for
    // this kind of record.
    auto& view = static_cast<HoldemGameTable&>(*pool->SetTable(table));
    // The last seat deals: with six seats that is seat 5.
    table->mDealerRealSeatIndex = seats - 1;
    view.AddSeat(mine);
    for (int32 index = 1; index < seats; ++index) view.AddSeat(Opponent(*table, index));
    view._seatRing->UpdateUISeat();
    // Runs after all the seats are in, because the bets to lay out are those of the seated
    // players.
    view._chipController->ArrangeBettingChips(table);
    view.UpdateUIHandNumber(84210336);
    view.UpdateUIViewerCount(3);
    view.UpdateUITotalPot(4'350'00, table->mMoneyType, 0);
    // The table's button wants plain card values, so the hand is converted: two for Hold'em, four
    // for Omaha.
    std::vector<int32> cards;
    for (const Card& card : mine->mHoleCardList) cards.push_back(card.Value());
    pool->GetMultiTableButton(table->mIndex)->SetCard(cards);
    return view;
}

namespace {

void ShowFinalTable() {
    HoldemGameTable& view = ShowSampleTable(_e_si_no::HO_TOURNEY, 9);
    // The flag is set before the colour is refreshed, so the refresh already finds a final table.
    view.GetTableInfo()->mTourIsFinalTable = true;
    view.UpdateUITableColor();
    view.ShowAddOnButton(true, false);
    view.PlayFinalTableFX();
}

// The same table at 2, 4, 6 and 9 seats shows how each ring is laid out.
const ui::PopupSample kTableSamples[] = {
    {"HoldemGameTable", [] { ShowSampleTable(_e_si_no::HO_NORMAL, 6); }},
    {"HoldemGameTable2", [] { ShowSampleTable(_e_si_no::HO_NORMAL, 2); }},
    {"HoldemGameTable9", [] { ShowSampleTable(_e_si_no::HO_NORMAL, 9); }},
    {"HoldemGameTableOmaha", [] { ShowSampleTable(_e_si_no::OM_NORMAL, 6); }},
    {"HoldemGameTableFinal", ShowFinalTable},
    {"SidePotUI",
     [] {
         // The third pot is zero, which shows how the display copes with an empty one between two
         // others.
         ShowSampleTable(_e_si_no::HO_NORMAL, 6).ShowSidePotUI(true, {2'400'00, 1'350'00, 0, 600'00});
     }},
    {"HoldemGameTableAof", [] { ShowSampleTable(_e_si_no::HO_AOF, 4); }},
};

}  // namespace
}  // namespace table
