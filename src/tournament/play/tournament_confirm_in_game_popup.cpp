/*
 * Confirms a buy-in or a re-entry for a table and chooses the way in which it is bought. Fill
 * turns the popup's bag and the table's state into an offer, and the panel's Buy hands the chosen
 * quote to Confirm. That writes the quote onto the table, then requests the buy-in, looks for the
 * player's location first, or leaves a re-entry to the lobby. While a re-entry requested at the
 * table is unanswered, is_buying_ stays set on the closed popup; a refusal or a long silence then
 * brings the offer back with the same bag.
 */
#include "tournament/play/tournament_confirm_in_game_popup.h"

#include "commands/boxes.h"
#include "net/session/network_manager.h"
#include "platform_sdk/services/gps_manager.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/model/tournament_joints.h"
#include "table/popups/buy_in_request.h"
#include "table/screen/chip_demand.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/parts/leave_table.h"
#include "tournament/result/result_parts.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentConfirmInGamePopup> confirm_in_game_row(
    ui::PopupType::Tournament_ConfirmInGame);

void InGameOfferPanel::Buy() { GetObject().GetAbove<TournamentConfirmInGamePopup>()->Confirm(quote_); }

// One who can pay a single entry sees what two would cost.
bool InGameOfferPanel::MayDouble(const Means& means) const {
    return QuoteOf(offer_, means, {.ticket = true}).Payable();
}

void TournamentConfirmInGamePopup::OnCreated() {
    TablePopupBase::OnCreated();
    TournamentManager::Instance()->ReEntryRefused.Add(this, &TournamentConfirmInGamePopup::OnRefused);
    // The event names a table by its key, and one for another table must leave this popup's wait
    // as it is.
    TournamentManager::Instance()->ReEntered.Add(this, [this](packets::int64 gcKey) {
        if (gcKey == mGCKey) is_buying_ = false;
    });
}

// He may have asked for it again before the answer to the first request had come.
void TournamentConfirmInGamePopup::OnFrame() {
    const table::TablePtr table = Table();
    // A re-entry is left out here: it has its own wait, which ends through ReEntered, OnRefused or
    // the timeout.
    if (!_isReEntry && !IsClose() && table && table->IsMyPlayerInTable()) CloseAnswered();
}

// The table still shows that he is out, and has nothing else that would let him try again.
void TournamentConfirmInGamePopup::OnRefused(packets::int64 gcKey) {
    // The key is compared first, so that a refusal at another table doesn't clear the flag. The
    // exchange then lets only one refusal through for each request: a timeout after a refusal, or
    // after ReEntered, does nothing.
    if (gcKey != mGCKey || !std::exchange(is_buying_, false)) return;
    if (const table::TablePtr table = Table()) table->mTourOffersReEntry = true;
    // The call keeps its own copies of the key and the bag, and looks the table up again when it
    // runs. It takes mTourOffersReEntry back even if it opens nothing, and opens the popup only if
    // that flag was still set and the player is still out.
    table::AskOnceRead(gcKey, [popups = Controller(), gcKey, bag = GetParam()] {
        const table::TablePtr table = table::TableCommonFuction::GetTableInfo(gcKey);
        const bool is_offered = table && std::exchange(table->mTourOffersReEntry, false);
        if (popups && is_offered && table->mTourIsMyPlayEnd)
            popups->OpenPopup(ui::PopupType::Tournament_ConfirmInGame, bag);
    });
}

// Without one, he could only leave the table.
void TournamentConfirmInGamePopup::AwaitAnswer() {
    constexpr double kPatience = 61;  // so long, no second entry is bought
    constexpr const char* kSilence = "re-entry";
    const auto give_up = [self = engine::Ref(this)] {
        if (self) self->OnRefused(self->mGCKey);
    };
    // The countdown of an earlier request must not end this one. If he asked again after 50
    // seconds and the old call were still there, it would give up the new request after only 11.
    Controller()->CancelCalls(kSilence);
    Controller()->After(kPatience, give_up, engine::CallClock::Real, kSilence);
}

bool TournamentConfirmInGamePopup::Fill() {
    // Shown again, the popup no longer waits for an earlier re-entry, so its own flag and the
    // table's are both cleared before the new offer is drawn.
    is_buying_ = false;
    const table::TablePtr table = Table();
    if (!table) return false;
    table->mTourAwaitsReEntry = false;
    const auto reward = Boxed<table::TablePopupController::Reward>("Rewardinfo");
    // The reward may be null. The offer then counts as one without a pub ticket, and the ticket's
    // name and number are left at their defaults.
    const bool pub = reward && reward->is_holdem_pub;
    _isReEntry = Boxed<bool>("isReEntry");

    InGameOfferPanel::Particulars particulars{
        .name = table::NameOf(*table),
        .bubble_protection = Boxed<bool>("isBubble"),
        .title = "common_buy-in",
        .re_entries = std::pair(int(Number("curReEntryCount")), int(Number("maxReEntryCount")))};
    if (pub) {
        particulars.ticket_name = reward->holdem_pub_ticket_name;
        particulars.tickets = reward->holdem_pub_ticket_cnt;
    }
    _offerPanel->ShowOffer(
        {.table = {.game = table->mSiNumber, .tournament = table->mTourIndex, .table = int32(table->mNumber)},
         .buyin = Number("buyin"),
         .fee = Number("fee"),
         .starting_chips = Number("startChips"),
         .buyin_type = int(Boxed<packets::tour::_e_buyin_type>("buyinType")),
         .allows_double = Boxed<bool>("doubleBuyin"),
         .is_holdem_pub = pub,
         .re_entry = _isReEntry},
        std::move(particulars));
    return true;
}

void TournamentConfirmInGamePopup::Confirm(const Quote& quote) {
    const table::TablePtr table = Table();
    if (!table || IsClose()) return;
    // The choice has to be on the table before any request, because RequestBuyIn is given nothing
    // but the table.
    table->mBuyinType = packets::_e_buyin_t::buyin;
    table->mDoubbleBuyin = quote.entries;
    table->mUseTicket = quote.tickets > 0;
    // The popup stays open while the location is sought; the routine closes it afterwards and
    // sends the request itself.
    if (!_isReEntry && table->mIsGPSRestriction)
        return void(mCorDoRegistrationREQ.Restart(*this, DoRegistrationREQ()));

    CloseAnswered();
    const bool linked = table::Window || session::NetworkManager::Instance()->tables.IsConnectedGSKey(mGCKey);
    // A re-entry is requested at the table only if there is a window or a connection for it and
    // players are still there. A connected table with 0 players gives false, for example, and the
    // entry goes through the lobby below.
    is_buying_ = _isReEntry && linked && table->GetPlayerCount() > 0;
    table->mTourAwaitsReEntry = is_buying_;
    if (is_buying_) AwaitAnswer();
    if (!_isReEntry || is_buying_) return table::RequestBuyIn(*table);
    // The table has been broken up or has lost its session, so the lobby buys the entry.
    TournamentManager::Instance()->ReserveReEntryInfo(table->mIndex, table->mSiNumber, table->mTourIndex,
                                                      int32(table->mNumber), quote.tickets > 0,
                                                      quote.entries);
    LeaveTable(mGCKey);
}

// The table wants to know where the player is.
engine::Routine TournamentConfirmInGamePopup::DoRegistrationREQ() {
    const auto place = orvane::GPSManager::Instance();
    if (place->CheckEnableGPS()) {
        place->LoadGPSInfo();
        while (!place->isLoadComplete && !place->isTimeout) co_await engine::Seconds(0.1);
    }
    // The table is fetched anew, as the wait above may have taken a while. CloseAnswered runs even
    // if the table has gone, and if it returns false, nothing is requested.
    const table::TablePtr table = Table();
    if (!CloseAnswered() || !table) co_return;
    // Reached with no location after a timeout, or when GPS is off and nothing was loaded before.
    // The popup is already closed, so the player gets a message instead of a request.
    if (!place->isLoadComplete) co_return void(commands::TellTerm("clubgame_gps_load_error"));
    table->mGpsType = packets::_e_gps::gps;
    table::RequestBuyIn(*table);
}

void TournamentConfirmInGamePopup::OnClickCancel() {
    if (CloseAnswered() && _isReEntry) LeaveTable(mGCKey);
}

}  // namespace tournament
