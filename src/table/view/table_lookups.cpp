/*
 * Turns a table's key into the objects that draw and run it, and offers actions built on those
 * look-ups. The path leads from the key to the TableInfo, from its mIndex to the GameTable that
 * the controller holds, and from there to a part of the HoldemGameTable or to a seat. A step that
 * finds nothing makes the look-up return null, so callers test the result and not the steps
 * between. The money functions choose between the buy-in popup and the no-money box. They take
 * kept offers out of the TableInfo as they use them, so that none is put to the player twice.
 */
#include "table/screen/table_lookups.h"

#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/seat_requests.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "table/modes/streaming_table_panel.h"
#include "table/screen/chip_demand.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/popup/lasting.h"

namespace table::TableCommonFuction {
namespace {

using engine::Ref;
using ui::PopupManager;

constexpr int kButtonSound = 0;
using ShopTab = ui::enums::ShopPopup::E_TAB_TYPE;

// Takes a pointer to the member, so that the test for a missing view is written once for the part
// look-ups below.
template <class Part>
Ref<Part> PartOf(int64 gcKey, Ref<Part> HoldemGameTable::*part) {
    const Ref<HoldemGameTable> view = GetHoldemGameTable(gcKey);
    return view ? (*view).*part : Ref<Part>();
}

// Places without a PlayerSeat are left out, so loops over the result need no null test. Without a
// ring the loop's condition fails at once and the list is empty.
std::vector<Ref<PlayerSeat>> DrawnSeats(int64 gcKey) {
    std::vector<Ref<PlayerSeat>> seats;
    const Ref<SeatRing> ring = GetSeatRing(gcKey);
    for (int32 index = 0; ring && index < ring->GetSeatCount(); ++index)
        if (const Ref<PlayerSeat> seat = ring->GetPlayerSeat(index)) seats.push_back(seat);
    return seats;
}

// An offer for players who have gone broke says the same as the no-money box, and more.
bool IsAllinOfferDue(const TableInfo& table) {
    // Both places are asked because ShowAllinMoney empties the first as it opens the second.
    return table.IngameAllinMoneyInfo ||
           PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::AllinMoney);
}

}  // namespace

// --- Look-ups

Ref<GameTableController> GetGameTableController() { return GameTableController::Current(); }

// The index that finds the view comes from the TableInfo, so without one the controller isn't even
// asked.
Ref<GameTable> GetGameTable(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    const Ref<GameTableController> tables = table ? GetGameTableController() : nullptr;
    return tables ? tables->GetTable(table->mIndex) : nullptr;
}

Ref<HoldemGameTable> GetHoldemGameTable(int64 gcKey) {
    // A GameTable of another kind makes the cast yield null, just as a missing one does, so
    // callers need a single test for both.
    return dynamic_cast<HoldemGameTable*>(GetGameTable(gcKey).Get());
}

Ref<MultiTableButton> GetMultiTableButton(int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    const Ref<GameTableController> tables = table ? GetGameTableController() : nullptr;
    return tables ? tables->GetMultiTableButton(table->mIndex) : Ref<MultiTableButton>();
}

Ref<TablePopupController> GetTablePopupController(int64 gcKey) {
    const Ref<GameTable> view = GetGameTable(gcKey);
    return view ? view->_tablePopupController : nullptr;
}

Ref<NHPLOFXController> GetFXController(int64 gcKey) { return PartOf(gcKey, &HoldemGameTable::_fxController); }
Ref<NHPLOInputController> GetInputController(int64 gcKey) {
    return PartOf(gcKey, &HoldemGameTable::_inputController);
}
Ref<ChipsController> GetChipsController(int64 gcKey) {
    return PartOf(gcKey, &HoldemGameTable::_chipController);
}
Ref<CardDealingController> GetCardDealingController(int64 gcKey) {
    return PartOf(gcKey, &HoldemGameTable::_cardDealingController);
}
Ref<StreamingTablePanel> GetStreamingTablePanel(int64 gcKey) {
    return PartOf(gcKey, &HoldemGameTable::_streamingTablePanel);
}
Ref<engine::Object> GetTransformCommunityGroup(int64 gcKey) {
    return PartOf(gcKey, &HoldemGameTable::_trCommunityBubble);
}
Ref<SeatRing> GetSeatRing(int64 gcKey) { return PartOf(gcKey, &HoldemGameTable::_seatRing); }

Ref<PlayerSeat> GetMyPlayerSeat(int64 gcKey) {
    const Ref<SeatRing> ring = GetSeatRing(gcKey);
    return ring ? ring->GetMyPlayerSeat() : nullptr;
}

Ref<PlayerSeat> GetPlayerSeat(int64 gcKey, int32 displayIndex) {
    const Ref<SeatRing> ring = GetSeatRing(gcKey);
    return ring ? ring->GetPlayerSeat(displayIndex) : nullptr;
}

bool IsShowTable(int64 gcKey) {
    // In a table window the window's focus decides and the key isn't looked at.
    if (Window) return Window->IsFocus();
    const Ref<GameTable> view = GetGameTable(gcKey);
    return view && view->IsShow();
}

// --- Actions

void CloseAllPopup() {
    // Finished popups are closed even when there is no table. The rest goes through the controller
    // of the one table that GetTableInfo gives when it is called without a key.
    ui::CloseFinishedPopups();
    const TablePtr first = TableInfoManager::Instance()->GetTableInfo();
    if (const auto popups = first ? GetTablePopupController(first->mGCKey) : nullptr) popups->CloseAllPopup();
}

void ApplyTableOptions(const TablePtr& tableInfo, const packets::P_Option_INFO& info) {
    // Applied before the look-up of the controller, so the options are kept even when nothing can
    // be drawn yet. In that case the tracking below is left out too.
    tableInfo->Apply(info);
    const Ref<GameTableController> tables = GetGameTableController();
    if (!tables) return;
    if (tables->GetTable(tableInfo->mIndex))
        tables->RefreshTable(tableInfo);
    else
        tables->SetTable(tableInfo);

    // The index is the game type plus 1, so -1 falls on "Unknown", 0 on "NLH" and 4 on "MTT", the
    // last entry. A new game type needs its name at the matching place, or the index runs past the
    // array.
    constexpr const char* kGameNames[] = {"Unknown", "NLH", "PLO", "OFC", "SNG", "MTT"};
    const auto game = GameTableController::GetGameType(info.si_no, info.tour_type);
    orvane::TrackingManager::Tracking_Game_First(kGameNames[int(game) + 1]);
}

void AddChips(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    // Past this test the click is heard, even if the table is at its maximum buy-in and no popup
    // follows.
    if (!seat || seat->IsEmpty() || IsTableBusy(gcKey)) return;
    app::SoundManager::Instance()->PlaySound(kButtonSound);
    const auto popups = GetTablePopupController(gcKey);
    // Chips still on their way count as the player's own: 800 on the table and 200 to come open
    // the popup with 1,000.
    const int64 chips = seat->mUserInfo->_chips + seat->mChipsToCome;
    if (popups && !IsMaxBuyin(gcKey)) popups->ShowBuyinPopup(gcKey, BuyInType::AddChips, chips, 0, 0);
}

// There are three answers: covered, not covered, and nullopt for a table without a streaming
// panel. A caller must not read nullopt as false.
std::optional<bool> IsHandCovered(int64 gcKey) {
    const auto panel = GetStreamingTablePanel(gcKey);
    return panel ? std::optional(panel->mIsOn) : std::nullopt;
}

void CoverHand(int64 gcKey, bool covered) {
    if (const auto panel = GetStreamingTablePanel(gcKey)) panel->StreammingHandProtecterToggle(covered);
}

void ShowStreamedHand(int64 gcKey, std::string_view term) {
    if (const auto panel = GetStreamingTablePanel(gcKey)) panel->SetHandText(term);
}

void ToggleHideUserChips(bool hide, int64 gcKey) {
    for (const Ref<PlayerSeat>& seat : DrawnSeats(gcKey)) {
        // A drawn seat may have no seat info, or nobody sitting in it. Both are skipped.
        const UserPtr user = seat->mSeatInfo ? seat->mSeatInfo->mUserInfo : nullptr;
        if (!user) continue;
        // Stored on the user besides being handed to the panel, so that the choice outlasts this
        // one drawing.
        user->_hideChips = hide;
        seat->_playerStatusPanel->DisplayChips(gcKey, user->_chips, hide);
    }
}

void HideUserBountyDetail(int64 gcKey) {
    for (const Ref<PlayerSeat>& seat : DrawnSeats(gcKey)) seat->_playerStatusPanel->ShowBountyDetail(false);
}

void OnReEntry(int64 gcKey) {
    // Cleared before the event is raised, so that listeners already find the player in play. They
    // are told even when the table has no popup controller.
    if (const TablePtr table = GetTableInfo(gcKey)) table->mTourIsMyPlayEnd = false;
    tournament::TournamentManager::Instance()->ReEntered.Raise(gcKey);
    const auto popups = GetTablePopupController(gcKey);
    if (!popups) return;
    popups->EndQuestions();
    popups->ClosePopup(ui::PopupType::TournamentFinish);
}

void AwaitSeat(int64 gcKey, bool awaits) {
    constexpr double kAnswerDue = 10;  // seconds: no other table's turn may pass unseen for a silent server
    session::UnderWay& under_way = session::NetworkManager::Instance()->under_way;
    // Ended in both cases. With awaits true the wait then begins afresh with its full 10 seconds;
    // with false it is simply over.
    under_way.End(session::Wish::Seat(gcKey));
    if (awaits) under_way.Begin(session::Wish::Seat(gcKey), kAnswerDue);
}

void SendSitout(int64 gcKey) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    if (!seat || seat->IsSitout() || GetTableInfo(gcKey)->mType != TableInfo::ETableType::NLH) return;
    // Without cards the request goes out at once. With cards the input controller's own button
    // handler takes over, as if the player had pressed it.
    if (!HasCard(gcKey)) return RequestSitout(gcKey, *seat);
    if (const auto input = GetInputController(gcKey)) input->OnClickSitoutButton();
}

// --- Money

void AskForBuyIn(TableInfo& tableInfo, const packets::P_Buyin_CMD& info) {
    const int64 gcKey = tableInfo.mGCKey;
    tableInfo.SetBuyinRange(info);
    if (AwaitsChips(gcKey)) return;
    if (CanAffordBuyIn(tableInfo)) {
        if (const auto popups = GetTablePopupController(gcKey))
            popups->ShowBuyinPopup(gcKey, BuyInType::BuyIn, 0, info.timeCount, info.ratholingRemainTime);
        return;
    }
    packets::P_Buyin_REQ decline;
    decline._byte_buyinTy = packets::_e_buyin_t::cancel;
    // Nothing is declined for a player who isn't in the table.
    if (tableInfo.IsMyPlayerInTable()) session::SendTo(gcKey, decline);
    if (!IsAllinOfferDue(tableInfo)) ShowNoMoneyBox(tableInfo);
}

void ShowBuyInPopup(TableInfo& tableInfo) {
    // The exchange empties mBuyinInfo before the question is put, so a kept command is used once
    // and a second call does nothing.
    if (const auto kept = std::exchange(tableInfo.mBuyinInfo, nullptr)) AskForBuyIn(tableInfo, *kept);
}

void ShowNoMoneyBox(const TableInfo& tableInfo) {
    const bool chips = IsTableCurrencyPokerChip(tableInfo.mSiNumber);
    const std::string text = engine::Terms::Text(chips ? "rebuy_public_pokerchip" : "rebuy_public");
    // Captures chips by value, because the box is answered after this function has returned. For
    // poker chips the button isn't looked at; otherwise only Ok leads to a shop.
    const auto go_to_shop = [chips](int button) {
        if (chips) return ui::ShowIngameShopPopup(ShopTab::POKERCHIP);
        if (button != ui::MessageBoxPopup::Ok) return;
        if (Window) return Window->Send_P_Shop_Open_REQ_PC(Window->GCKey(), int(ShopTab::DIAMOND));
        ui::ShowIngameShopPopup(ShopTab::SPECIAL);
    };
    const Ref<GameTable> view = GetGameTable(tableInfo.mGCKey);
    // Without a view there is no table controller to show the box, so the program's own box serves
    // then too.
    if (!view || view->IsInFront())
        return void(PopupManager::Instance()->ShowMessageBox(
            ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, go_to_shop, text, {}, {}, {}, ui::TextAnchor::Left));
    // The player reads it where it belongs. It may also end with its table.
    const auto answered = [go_to_shop](int button, int64) {
        // Tested here as well, since the poker chip branch of go_to_shop ignores the button. A box
        // that ends along with its table must not open the shop.
        if (button == ui::MessageBoxPopup::Ok) go_to_shop(button);
    };
    view->_tablePopupController->ShowMessageBox(ui::TableMessageBoxPopup::E_MESSAGEBOX_TYPE::OK, answered,
                                                text, tableInfo.mGCKey);
}

void ShowAllinMoney(TableInfo& tableInfo) {
    // Taken out before the popup opens, so a second call finds nothing and returns.
    const auto gift = std::exchange(tableInfo.IngameAllinMoneyInfo, nullptr);
    if (!gift) return;
    ui::ShowAllinMoneyPopup(gift->type, gift->balance, gift->nickname, gift->product_num,
                            gift->product_expire_dt, gift->allin_guard, tableInfo.mGCKey);
}

void ShowAddChipsCancelled() {
    PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("addchip_cancel_more"), 2,
                                             app::Toast::Icon::Fail);
}

// The player must have a seat at this table, as the seat info is followed without a test.
void ShowChipsToCome(const TableInfo& tableInfo) {
    const std::string chips =
        app::DisplayChipText(tableInfo.GetMySeatInfo()->mChipsToCome, tableInfo.mMoneyType);
    PopupManager::Instance()->ShowToastPopup(app::FillTerm("addchip_next_hand", chips), 2.5,
                                             app::Toast::Icon::Info);
}

void RequestBalance(bool wait) {
    // A table window asks through its Window, and wait then has no effect.
    if (Window) return Window->Send_P_Get_Balance_REQ_PC(Window->GCKey(), 0, 0);
    wait ? session::Send(packets::P_Get_Balance_REQ()) : session::SendQuietly(packets::P_Get_Balance_REQ());
}

// ShowError is handed the code whether or not it is a failure. True means failed, so a caller can
// stop on it directly.
bool Failed(packets::_e_gcs_err_t code, std::string_view command) {
    app::ShowError(code, command);
    return !packets::Succeeded(code);
}

}  // namespace table::TableCommonFuction
