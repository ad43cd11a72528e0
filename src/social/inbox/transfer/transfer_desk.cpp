/*
 * Carries one transfer at a time from Send to the event that reports its end. busy_ and receiver_
 * describe the transfer under way, and patience_ holds the timer that gives it up. An answer, a
 * new login or 30 seconds without an answer ends the wait, and the player leaving ends it without
 * the event.
 */
#include "social/inbox/transfer/transfer_desk.h"

#include "app/lives.h"
#include "commands/boxes.h"
#include "lobby/home/gold_transfer.h"
#include "lobby/model/after_login.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"

namespace social {
namespace {

using enum packets::_e_lcs_err_t;

// The table has two uses: it gives the text for a refusal, and MayTryAgain takes every code in it
// as final. A new row therefore also makes the gold popups close on that code.
constexpr std::pair<packets::_e_lcs_err_t, const char*> kRefusals[] = {
    {transfer_mincoin_error, "c_coin_mingold_err"}, {transfer_kr, "krv_location_cant_coinsend"},
    {transfer_view_off, "c_coin_disable_status"},   {transfer_maintenance, "c_con_maintanance_guide"},
    {transfer_no_gold, "c_coin_error_txt"},
};

void AskForBalances() { session::SendQuietly(packets::P_Get_Balance_REQ()); }

void TellRefusal(packets::_e_lcs_err_t code) {
    if (code == db_error) return commands::Tell("DB Error.");
    for (const auto& [refusal, term] : kRefusals)
        if (refusal == code) return commands::TellTerm(term);
    app::ShowError(code, "Cmd_P_Gold_Transfer_RES");
}

}  // namespace

bool MayTryAgain(packets::_e_lcs_err_t refusal) {
    return std::ranges::count(kRefusals, refusal, &std::pair<packets::_e_lcs_err_t, const char*>::first) == 0;
}

// Answers don't outlive their link.
void TransferDesk::OnCreated() {
    lobby::AfterEachLogin(*this, [this] {
        if (busy_) GiveUp();
    });
    // Unlike GiveUp this raises no event and shows no message. It also cancels a notice that
    // GiveUp has just scheduled, since that shares patience_.
    app::PlayerGone.Add(this, [this] {
        busy_ = false;
        CancelCall(patience_);
    });
}

// Nobody knows whether a transfer was made whose answer is missing. The player looks before sending again.
void TransferDesk::GiveUp() {
    busy_ = false;
    CancelCall(patience_);
    packets::P_Gold_Transfer_RES unknown;
    // This code is in kRefusals, so MayTryAgain says no and the waiting popup closes. TellRefusal
    // isn't run on it; the player gets the text about the unsure outcome a second later.
    unknown.errCd = transfer_no_gold;
    lobby::TransferEnded.Raise(unknown);
    AskForBalances();
    patience_ = After(1, [] { commands::TellTerm("transfer_unsure"); });
}

bool TransferDesk::Send(packets::int64 receiver, packets::int64 amount, packets::_e_currency currency) {
    if (busy_ || receiver <= 0 || amount <= 0) return false;
    busy_ = true;
    // Kept so that OnAnswer can match the answer to this transfer.
    receiver_ = receiver;
    packets::P_Gold_Transfer_REQ request;
    request.recv_user_no = receiver;
    request.gold = amount;
    request.currency_type = currency;
    session::Send(request);
    constexpr double kPatience = 30;  // seconds
    patience_ = After(
        kPatience, [this] { GiveUp(); }, engine::CallClock::Real);
    return true;
}

// An answer may come after its transfer was given up. It must not pass for that of the next one.
void TransferDesk::OnAnswer(const packets::P_Gold_Transfer_RES& reply) {
    // While waiting for receiver 7, an answer that names 7 or 0 ends the transfer. One that names
    // 5 still has its refusal told or the balances renewed, but the desk stays busy.
    const bool awaited = busy_ && (reply.recv_user_no == receiver_ || reply.recv_user_no == 0);
    if (!Succeeded(reply.errCd)) TellRefusal(reply.errCd);
    if (Succeeded(reply.errCd) || reply.errCd == transfer_no_gold) AskForBalances();
    if (!awaited) return;
    // Cleared before the event, so that a listener finds the desk free again.
    busy_ = false;
    CancelCall(patience_);
    lobby::TransferEnded.Raise(reply);
}

}  // namespace social
