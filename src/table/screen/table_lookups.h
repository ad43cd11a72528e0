// A table's views by its key, and the small actions that need them. Every look-up is empty where the table
// isn't open. The other half of this namespace, about records, stands in table/model/table_common.h.
#pragma once

#include "engine/core/component.h"
#include "table/model/table_common.h"

namespace table {

class CardDealingController;
class ChipsController;
class GameTable;
class GameTableController;
class HoldemGameTable;
class MultiTableButton;
class NHPLOFXController;
class NHPLOInputController;
class PlayerSeat;
class SeatRing;
class StreamingTablePanel;
class TablePopupController;

namespace TableCommonFuction {

engine::Ref<GameTableController> GetGameTableController();
engine::Ref<GameTable> GetGameTable(int64 gcKey);
engine::Ref<HoldemGameTable> GetHoldemGameTable(int64 gcKey);
engine::Ref<MultiTableButton> GetMultiTableButton(int64 gcKey);
engine::Ref<TablePopupController> GetTablePopupController(int64 gcKey);
engine::Ref<NHPLOFXController> GetFXController(int64 gcKey);
engine::Ref<NHPLOInputController> GetInputController(int64 gcKey);
engine::Ref<ChipsController> GetChipsController(int64 gcKey);
engine::Ref<CardDealingController> GetCardDealingController(int64 gcKey);
engine::Ref<StreamingTablePanel> GetStreamingTablePanel(int64 gcKey);
engine::Ref<engine::Object> GetTransformCommunityGroup(int64 gcKey);  // the layer of the chat bubbles
engine::Ref<SeatRing> GetSeatRing(int64 gcKey);
engine::Ref<PlayerSeat> GetMyPlayerSeat(int64 gcKey);
engine::Ref<PlayerSeat> GetPlayerSeat(int64 gcKey, int32 displayIndex);

// The player is looking at it: it is the phone's front table, or its window has the focus.
bool IsShowTable(int64 gcKey);
void CloseAllPopup();  // the program's, the message boxes, and those of the first table

// Copies the options into the record, and makes the table's view or refreshes the one that there is.
void ApplyTableOptions(const TablePtr& tableInfo, const packets::P_Option_INFO& info);

void AddChips(int64 gcKey);  // opens the buy-in popup, unless the stack is at the maximum
// The panel of a streamed window: what covers the player's cards on the table, and the name of his hand.
std::optional<bool> IsHandCovered(int64 gcKey);  // nothing without that panel
void CoverHand(int64 gcKey, bool covered);
void ShowStreamedHand(int64 gcKey, std::string_view term);
void ToggleHideUserChips(bool hide, int64 gcKey);
void HideUserBountyDetail(int64 gcKey);
// He has asked for a seat or for chips: a box or an answer is on its way, and counts already.
void AwaitSeat(int64 gcKey, bool awaits);
void OnReEntry(int64 gcKey);   // he has a new place there: nothing more is asked about the one before
void SendSitout(int64 gcKey);  // at once, or from the next hand on if the player holds cards

// --- Money
// Answers the server's demand for a buy-in: with the popup, or by declining when the account can't pay.
void AskForBuyIn(TableInfo& tableInfo, const packets::P_Buyin_CMD& info);
void ShowBuyInPopup(TableInfo& tableInfo);  // the same for a demand that the record has kept, if any
// Says that the account holds too little for this table. Closing the box opens the shop.
void ShowNoMoneyBox(const TableInfo& tableInfo);
void ShowAllinMoney(TableInfo& tableInfo);  // the offer that waits for the hand's result, if any
void ShowAddChipsCancelled();               // the toast for chips that would take the stack above the maximum
void ShowChipsToCome(const TableInfo& tableInfo);  // the one for chips that were bought during a hand
// Asks the lobby server for all balances. wait: with the overlay that blocks input.
void RequestBalance(bool wait);

// Tells the player of a game server's error, or logs it if it is one of the silent ones. True for both.
bool Failed(packets::_e_gcs_err_t code, std::string_view command);

}  // namespace TableCommonFuction
}  // namespace table
