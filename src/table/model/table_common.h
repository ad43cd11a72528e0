// What every step, command and view asks about a table's record. The look-ups of its views, and what needs
// them, stand in table/screen/table_lookups.h.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/game_kind.h"
#include "handeval/hand_evaluator.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/seating.h"
#include "table/model/seat_sides.h"
#include "table/model/types.h"

namespace table {

enum class Equity { None, Win, Loss, Tie };

// One seat's chance at a showdown.
struct PlayerEquity {
    int32 _displaySeatIndex = 0;
    uint16 _equity = 0;  // hundredths of a percent
    Equity _type = Equity::None;
};

namespace TableCommonFuction {

// --- Records by the table's key. Null, or false, where the table or the seat is missing.
TablePtr GetTableInfo(int64 gcKey);
SeatPtr GetMyPlayerSeatInfo(int64 gcKey);
SeatPtr GetSeatInfo(int64 gcKey, int32 realSeatIndex);
// The record that the entry packet speaks of, filled from it. It is made and registered if there is none.
TablePtr EnterTable(const packets::P_Table_Enter_Start_INFO& info, int64 gcKey);

bool IsAOFHeadsUp(int64 gcKey);
bool IsMaxBuyin(int64 gcKey);  // the player's stack is as large as a buy-in may be
constexpr bool IsMaxBuyinChannel(int64) { return false; }
bool HasCard(int64 gcKey);  // the player takes part in this hand
bool IsResultState(int64 gcKey);
bool IsShowBBChip(int64 gcKey);
bool IsBadBeatCareUserInfo(int64 gcKey, int32 displayIndex);
int32 GetCardDeckIndex(int64 gcKey);  // the cards' back

// --- Kinds of game
using app::IsAOFGame;
using app::IsPLOGame;
using app::IsPNGGame;
using app::IsRingGame;
using app::IsTableCurrencyPokerChip;
using app::IsTounamentGame;
bool IsRingGame(int64 gcKey);
bool IsPLOGame(int64 gcKey);
// Unlike the test of the game kind alone, these also know tournaments that are played for poker chips.
bool IsTableCurrencyPokerChip(const TableInfo& tableInfo);
bool IsTableCurrencyPokerChip(const TablePtr& tableInfo);
bool IsTableCurrencyPokerChip(int64 gcKey);
packets::_e_currency GetTableCurrency(const TablePtr& tableInfo);
bool CanAffordBuyIn(const TableInfo& tableInfo);  // the smallest one

// --- The ring. The server's seat numbers are turned so that the player sits at the bottom.
SeatRingType GetSeatRingType(int32 seatCount, bool isAOF);
int32 GetSeatCount(SeatRingType ringType);
int32 GetMyDisplaySeatIndex(SeatRingType ringType);
int32 GetRealToDisplaySeatOffset(SeatRingType ringType, int32 myPlayerRealSeat);
// A seat number that the table doesn't have is returned as it is: it never becomes another player's seat.
int32 ConvertToDisplaySeatIndex(int32 realSeat, const TableInfo& tableInfo);
int32 ConvertToDisplaySeatIndex(int32 realSeat, const TablePtr& tableInfo);
// Display indices run clockwise, so the first card goes to the one after the dealer's.
int32 GetFirstCardDeaingSeatIndex(int32 dealerButtonIndex, SeatRingType ringType);
// Open-face tables draw the player in place 0.
constexpr int32 GetRealToDisplaySeatOffset_OFC(SeatRingType, int32 myPlayerRealSeat) {
    return -myPlayerRealSeat;
}
int32 ConvertToDisplaySeatIndex_OFC(int32 realSeat, const TablePtr& tableInfo);

inline UIDirection GetUIDirection(SeatRingType ringType, int32 displayIndex) {
    return SeatSide(SeatUse::Ui, ringType, displayIndex);
}
inline UIDirection GetPlayerSeatDiretion(SeatRingType ringType, int32 seatIndex,
                                         bool /*isHorizontal*/ = false) {
    return SeatSide(SeatUse::Seat, ringType, seatIndex);
}
// How far along their way to the pot a seat's chips turn.
float GetWayPointRate(SeatRingType ringType, int32 seatIndex);

// --- Open tables
int32 GetMaxTableCount();
int32 GetEmptyTableCount();
// The slot for one more table, or -1. showPopup: the player is then told of the limit.
int32 GetEmptyTableIndex(bool isMTT, bool showPopup);
// Whether that tournament, or with tournamentID 0 that table, is open already.
bool CheckOpenedTable(packets::_e_si_no siNumber, int32 tableNumber, int32 tournamentID, bool showMsg);
// Asks the server to change the setting; the table follows when the answer comes.
void ToggleShowBBChip(int64 gcKey);
// The lobby's home page puts the kind of game first that the player has entered last.
void RememberMainItemOrder(const TableInfo& tableInfo);

// --- Once his hand is over, the player stays, leaves, or changes tables. His last choice counts.
void SetLeavesAfterHand(TableInfo& table, bool leaves);
bool MovesAfterHand(int64 gcKey);  // and may still take it back
// In place of what he has read of it before. An empty term only ends that.
void TellAfterHand(std::string_view term);

// --- Moving to another table of the same game. The wish is stored until the player has left the seat.
constexpr const char* PLAYERPREF_KEY_RESERVE_MOVETABLE = "KEY_RESERVE_MOVETABLE";
void Send_RingGame_Table_Move_GS_Info_REQ(int64 gcKey);  // the player's wish, or its end
bool IsHeldByHand(const TableInfo& table, const SeatInfo& seat);
void StandUpToMove(int64 gcKey, SeatInfo& seat);
void RequestTableMove(const TableInfo& tableInfo);  // asks the lobby server for the other table now
// A seat, chips or another table are on their way. Nothing of these may begin meanwhile: a seat at a table
// that is being left would play on without him.
bool IsTableBusy(int64 gcKey);
std::vector<int64> ReadPlayerPref_ReserveMoveTable();
void AddPlayerPref_ReserveMoveTable(int64 gcKey);
void RemovePlayerPref_ReserveMoveTable(int64 gcKey);
void ClearPlayerPref_ReserveMoveTable();
bool IsReserveMoveTable(int64 gcKey);

// --- Hands
std::string GetResultHandString(packets::_e_pkhand result);
int32 GetHandIndex(packets::_e_pkhand hand);  // as CardDefine::Hands
std::string GetRITString(packets::_e_rit ritType, bool isBubble);
// The player's best hand with the first cards of a board; nothing before the flop.
std::optional<handeval::_s_rank_res> CalcMyRank(int64 gcKey, int32 boardIndex, int32 communityCardOpenCount);
// Sorts the lowest chance first, and says of each whether it leads, ties or trails.
void SortEquity(std::vector<PlayerEquity>& list);

// --- What can't be done goes to the verbose log; the player sees nothing.
void ShowQaExceptionPopup(std::string_view msg);
// "Failed to [Cmd_P_Ante_INFO] FxController == null"
void ReportMissing(std::string_view who, std::string_view part);

}  // namespace TableCommonFuction
}  // namespace table
