// Records, kinds of game, open tables and the move to another one.
#include "table/model/table_common.h"

#include <fmt/ranges.h>

#include <charconv>

#include "app/account/account_manager.h"
#include "app/constants.h"
#include "app/game_setting_manager.h"
#include "app/inbox_counters.h"
#include "app/process_role.h"
#include "app/settings/change_setting.h"
#include "app/text/message_box.h"
#include "app/text/term.h"
#include "app/toast_back.h"
#include "app/toasts.h"
#include "engine/content/terms.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "studio/debug.h"
#include "table/model/game_kinds.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"

namespace table::TableCommonFuction {
namespace {

using packets::_e_si_no;
using packets::tour::_e_tour_type;
using session::Wish;

// Finds table records by key, answers questions about them, and carries out the player's wish to
// change tables. The look-ups return null or false for a missing table, so callers can chain them
// without tests of their own. A wish to move lives in the stored preferences as a list of keys,
// while the choice to leave is a flag on the record, and the functions here keep the two from
// holding at once. A move starts with the stored wish, then either waits for the hand, stands the
// player up, or asks for the other table directly if he has no seat.
void Tell(app::Words text) { app::MessageBox::Wanted().Raise({.text = std::move(text)}); }

// A tournament number takes precedence over the table number. Without one, the kind none matches
// the table number alone, and another kind must match as well.
bool IsOpenHere(_e_si_no siNumber, int32 tableNumber, int32 tournamentID) {
    const auto tables = TableInfoManager::Instance();
    if (tournamentID != 0) return tables->IsExistTourNumbur(siNumber, tournamentID);
    if (siNumber == _e_si_no::none) return tables->IsExistTableNumbur(tableNumber);
    return tables->IsExistTableNumbur(siNumber, tableNumber);
}

// In one step, since the windows of the PC program share the list.
void SetMoveReserved(int64 gcKey, bool reserved) {
    // Reading, changing and writing belong together: if another window wrote in between, its key
    // would be lost.
    engine::StoredPreferences().InOneStep([=] {
        std::vector<int64> keys = ReadPlayerPref_ReserveMoveTable();
        // The erase works on the local copy and tells whether the key was there. With "5,7"
        // stored, reserving 7 finds it, so true equals true and the stored text stays as it is.
        // Removing 7 goes on and writes "5".
        if ((std::erase(keys, gcKey) > 0) == reserved) return;
        if (reserved) keys.push_back(gcKey);
        // Removing the last key writes an empty text, which reads back as no keys.
        engine::StoredPreferences().SetText(PLAYERPREF_KEY_RESERVE_MOVETABLE,
                                            fmt::to_string(fmt::join(keys, ",")));
    });
}

}  // namespace

// --- Records

TablePtr GetTableInfo(int64 gcKey) {
    const auto tables = TableInfoManager::Instance();  // empty while the program quits
    return tables ? tables->GetTableInfoByGCKey(gcKey) : nullptr;
}

SeatPtr GetMyPlayerSeatInfo(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    return table ? table->GetMySeatInfo() : nullptr;
}

SeatPtr GetSeatInfo(int64 gcKey, int32 realSeatIndex) {
    const TablePtr table = GetTableInfo(gcKey);
    return table ? table->GetSeatInfoByRealSeatIndex(realSeatIndex) : nullptr;
}

// A known record is filled again in place, so pointers held elsewhere keep seeing the current
// table. Only a new record is registered and given kept wishes; a repeated entry returns earlier
// and leaves its flags alone.
TablePtr EnterTable(const packets::P_Table_Enter_Start_INFO& info, int64 gcKey) {
    const TablePtr known = GetTableInfo(gcKey);
    const TablePtr table = known ? known : std::make_shared<TableInfo>();
    const auto before = table->mNumber;
    table->Apply(info, gcKey);
    // The same key may now stand for another table number. The wishes at the key are ended before
    // those kept for the new number are taken up below.
    if (table->mNumber != before) TableInfoManager::EndWishesAt(gcKey);
    if (known) return table;
    TableInfoManager::Instance()->AddTableInfo(table);
    const auto wishes = TableInfoManager::Instance()->TakeWishes(int32(table->mNumber));
    // This wish goes back into the preferences under the new key, while the others become flags on
    // the record.
    if (wishes.moves) AddPlayerPref_ReserveMoveTable(gcKey);
    table->mPcIsExitAfterHandEnd = wishes.leaves;
    table->mPcIsExitAfterHandEndAllTable = wishes.leaves_everywhere;
    table->mAofIsAutoChipDown = wishes.takes_off_excess;
    table->mPcIsSitoutAllTable = TableInfoManager::Instance()->sits_out_everywhere;
    return table;
}

bool IsAOFHeadsUp(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    return table && table->mRingType == SeatRingType::HeadsUpAof;
}

bool IsMaxBuyin(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    // Chips bought during the hand count already: a stack of 150 with 50 to come reaches a maximum
    // of 200. The table needs no test of its own, since the seat was found through it.
    return seat && seat->mUserInfo &&
           seat->mUserInfo->_chips + seat->mChipsToCome >= GetTableInfo(gcKey)->mMaxBuyinValue;
}

bool HasCard(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    return seat && seat->mIsInPlay;
}

bool IsResultState(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    return table && table->mIsResultState;
}

bool IsShowBBChip(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    return table && table->mIsShowBBChip;
}

bool IsBadBeatCareUserInfo(int64 gcKey, int32 displayIndex) {
    const TablePtr table = GetTableInfo(gcKey);
    const SeatPtr seat = table ? table->GetSeatInfoDisplaySeatIndex(displayIndex) : nullptr;
    return seat && seat->IsBadBeatCareChip();
}

int32 GetCardDeckIndex(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    // Without a record the default back is used. A bounty tournament has its own back, which
    // overrides the player's chosen one.
    if (!table) return app::CARD_DECK_DEFALUT;
    return table->mTourIsBountyTounament ? app::CARD_DECK_BOUNTY : app::GetCurrentCardDeck();
}

// --- Kinds of game

bool IsRingGame(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    return table && IsRingGame(table->mSiNumber);
}

bool IsPLOGame(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    return table && IsPLOGame(table->mSiNumber);
}

bool IsTableCurrencyPokerChip(const TableInfo& tableInfo) {
    // The kind of game doesn't settle it for tournaments, so the tournament's type is asked as
    // well.
    return IsTableCurrencyPokerChip(tableInfo.mSiNumber) ||
           tableInfo.mTourType == _e_tour_type::mtt_game_poker_chip;
}

bool IsTableCurrencyPokerChip(const TablePtr& tableInfo) {
    return tableInfo && IsTableCurrencyPokerChip(*tableInfo);
}

bool IsTableCurrencyPokerChip(int64 gcKey) { return IsTableCurrencyPokerChip(GetTableInfo(gcKey)); }

packets::_e_currency GetTableCurrency(const TablePtr& tableInfo) {
    return IsTableCurrencyPokerChip(tableInfo) ? packets::_e_currency::poker_chip
                                               : packets::_e_currency::gold;
}

bool CanAffordBuyIn(const TableInfo& tableInfo) {
    using enum packets::_e_currency;
    // A balance equal to the smallest buy-in is enough.
    return app::AccountManager::Instance()->GetCurrency(
               IsTableCurrencyPokerChip(tableInfo.mSiNumber) ? poker_chip : gold) >= tableInfo.mMinBuyinValue;
}

// --- Open tables

int32 GetMaxTableCount() {
    return app::ProcessRole::isMultiClient ? app::MAX_TABLECOUNT_PC : app::MAX_TABLECOUNT;
}

int32 GetEmptyTableCount() {
    // The PC lobby counts the tables of the whole program; without it the local manager's count is
    // used.
    return GetMaxTableCount() -
           (PcLobby ? PcLobby->GetOpenedTableCount() : TableInfoManager::Instance()->GetTableCount());
}

int32 GetEmptyTableIndex(bool isMTT, bool showPopup) {
    const int32 index =
        PcLobby ? PcLobby->GetEmptyTableIndex() : TableInfoManager::Instance()->GetEmptyTableIndex();
    // The popup needs both a full house and the caller's wish. The separate text for multi-table
    // tournaments is used only with a PC lobby.
    if (index == -1 && showPopup)
        Tell(app::Say(PcLobby && isMTT ? "gamewindow_limit_mtt" : "gamewindow_limit", GetMaxTableCount()));
    return index;
}

bool CheckOpenedTable(_e_si_no siNumber, int32 tableNumber, int32 tournamentID, bool showMsg) {
    // This path ends here, so showMsg has no effect on it: an open tournament table is brought to
    // the front instead. A found key of -1 still counts as open, but there is no window to focus
    // yet.
    if (PcLobby && tournamentID != 0) {
        const std::optional<int64> gcKey = PcLobby->FindTournamentTable(tournamentID);
        if (gcKey && *gcKey != -1) PcLobby->Send_P_Table_Focus_REQ_PC(*gcKey);
        return gcKey.has_value();
    }
    const bool open =
        PcLobby ? PcLobby->IsOpenedTable(tableNumber) : IsOpenHere(siNumber, tableNumber, tournamentID);
    if (open && showMsg) Tell(app::Say("multi_already_enter"));
    return open;
}

void ToggleShowBBChip(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    if (!table) return;
    // The setting belongs to the family of games, not to one table, so the change concerns the
    // other tables of that family too.
    const GameFamily& family = KindOf(table->mSiNumber).family;
    app::RequestSettingChange(family.show_bb_key, !family.shows_bb(*app::GameSettingManager::Instance()));
}

void RememberMainItemOrder(const TableInfo& tableInfo) {
    // Kinds that match none of the cases below leave the stored number untouched.
    const auto remember = [](int order) { engine::StoredPreferences().SetInteger("MAINITEM_ORDER", order); };
    if (tableInfo.mSiNumber == _e_si_no::HO_NORMAL) remember(0);
    if (tableInfo.mSiNumber != _e_si_no::HO_TOURNEY) return;
    if (tableInfo.mTourType == _e_tour_type::png_game) remember(1);
    if (tableInfo.mTourType == _e_tour_type::sng_game) remember(2);
}

// --- After the hand

void SetLeavesAfterHand(TableInfo& table, bool leaves) {
    // Leaving and moving exclude each other, so choosing to leave drops the stored move. Taking it
    // back also clears the flag for all tables, or that would still stand for this one.
    table.mPcIsExitAfterHandEnd = leaves;
    if (leaves)
        RemovePlayerPref_ReserveMoveTable(table.mGCKey);
    else
        table.mPcIsExitAfterHandEndAllTable = false;
}

bool MovesAfterHand(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    // Once the request to stand up is out, the stored wish remains but can't be taken back, hence
    // the test of mIsStandingUp.
    return seat && !seat->mIsStandingUp && IsReserveMoveTable(gcKey);
}

void TellAfterHand(std::string_view term) {
    // Shared by all tables: it holds the last text shown, so a new message from any table replaces
    // the one before.
    static std::string told;
    app::TakeToastBack.Raise(told);
    told = term.empty() ? "" : engine::Terms::Text(term);
    if (!told.empty()) app::Toast::Wanted().Raise({told, 2, app::Toast::Icon::Check});
}

// --- Moving to another table

void Send_RingGame_Table_Move_GS_Info_REQ(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    if (!table) return;
    // The same command sets the wish and takes it back. This test must come before the next one,
    // which silently ignores a wish that can no longer be withdrawn.
    if (MovesAfterHand(gcKey)) {
        RemovePlayerPref_ReserveMoveTable(gcKey);
        return TellAfterHand("after_hand_stays");
    }
    if (IsReserveMoveTable(gcKey)) return;
    if (IsTableBusy(gcKey))
        return app::Toast::Wanted().Raise(
            {engine::Terms::Text("movetable_error_multi"), 2, app::Toast::Icon::Info});
    // Stored before anything is sent, because the later steps look for the wish to know that the
    // player is moving and not just standing up.
    AddPlayerPref_ReserveMoveTable(gcKey);
    SetLeavesAfterHand(*table, false);
    const SeatPtr seat = table->GetMySeatInfo();
    // A mere spectator has no seat to give up, so the lobby server can be asked at once.
    if (!seat) return RequestTableMove(*table);
    // The steps of the player's fold and of the result act on the wish.
    if (IsHeldByHand(*table, *seat)) return TellAfterHand("after_hand_moves");
    StandUpToMove(gcKey, *seat);
}

// Who has folded may go. But a server may keep his chips until the hand is over, and the next table's buy-in
// may need them.
bool IsHeldByHand(const TableInfo& table, const SeatInfo& seat) {
    // Between hands nothing holds him. During one, a folded player whose balance is 50 must wait
    // if the smallest buy-in is 100, but may go with 100.
    if (!table.IsPlayState()) return false;
    return seat.mIsFoldedInGame ? !CanAffordBuyIn(table) : seat.mIsInPlay;
}

// The seat stays on the screen until the server's push has had its turn, and a second request would be
// refused.
void StandUpToMove(int64 gcKey, SeatInfo& seat) {
    // Sets the flag and returns its former value in one go, so a second call sends nothing.
    if (std::exchange(seat.mIsStandingUp, true)) return;
    packets::P_Seat_REQ standUp;
    // The server needs its own seat number here, not the display index.
    standUp._byte_seatIdx = int8(seat.mRealSeatIndex);
    standUp._byte_actSeatState = packets::_e_seat_state_t::SD_SITDOWN;
    session::SendTo(gcKey, standUp);
}

bool IsTableBusy(int64 gcKey) {
    const session::UnderWay& under_way = session::NetworkManager::Instance()->under_way;
    return under_way.Has(Wish::Seat(gcKey)) || under_way.Has(Wish::Chips(gcKey)) ||
           under_way.Has(Wish::OtherTable(gcKey));
}

void RequestTableMove(const TableInfo& tableInfo) {
    // Begin both tests and marks the request as under way. If it refuses, nothing is sent, so
    // repeated calls don't ask for two tables.
    if (!session::NetworkManager::Instance()->under_way.Begin(Wish::OtherTable(tableInfo.mGCKey),
                                                              session::RelaySessions::kLongestMove))
        return;
    packets::P_RingGame_Table_Move_GS_Info_REQ request;
    request.si_no = tableInfo.mSiNumber;
    request.gameOptinNo = tableInfo.mGameOptionNumber;
    request.relay_client_key = int32(tableInfo.mGCKey);
    session::Send(request);
}

std::vector<int64> ReadPlayerPref_ReserveMoveTable() {
    const std::string stored = engine::StoredPreferences().GetText(PLAYERPREF_KEY_RESERVE_MOVETABLE);
    std::vector<int64> keys;
    for (std::string_view rest = stored; !rest.empty();) {
        const std::string_view piece = rest.substr(0, rest.find(','));
        // Drops the piece and its comma. The last piece has no comma, so the length is capped: for
        // "12,7" it removes three characters, then one.
        rest.remove_prefix(std::min(piece.size() + 1, rest.size()));
        int64 key = 0;
        const auto [end, error] = std::from_chars(piece.begin(), piece.end(), key);
        // The whole piece must be a number. From "12,7x,9" only 12 and 9 are returned, as the
        // parse of "7x" stops before its end.
        if (error == std::errc() && end == piece.end()) keys.push_back(key);
    }
    return keys;
}

void AddPlayerPref_ReserveMoveTable(int64 gcKey) { SetMoveReserved(gcKey, true); }

void RemovePlayerPref_ReserveMoveTable(int64 gcKey) { SetMoveReserved(gcKey, false); }

void ClearPlayerPref_ReserveMoveTable() {
    // Ends the wishes of all tables at once, those of other windows included.
    engine::StoredPreferences().Delete(PLAYERPREF_KEY_RESERVE_MOVETABLE);
}

bool IsReserveMoveTable(int64 gcKey) {
    // Reads the stored text afresh on each call, so a change made by another window is seen.
    return std::ranges::count(ReadPlayerPref_ReserveMoveTable(), gcKey) > 0;
}

// --- Reports

void ShowQaExceptionPopup(std::string_view msg) { studio::QNDebug::LogErr("Logical Exception", "{}", msg); }

void ReportMissing(std::string_view who, std::string_view part) {
    ShowQaExceptionPopup(fmt::format("Failed to [{}] {} == null", who, part));
}

}  // namespace table::TableCommonFuction
