// Registering and cancelling, for gold and for poker chips alike.
#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/network_manager.h"
#include "platform_sdk/services/local_push_manager.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/table_lookups.h"
#include "tournament/model/offer.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/parts/open_screens.h"
#include "tournament/registration/mtt_confirm_popup.h"
#include "tournament/registration/quick_entry.h"
#include "ui/openers/games.h"

namespace tournament {
namespace {

using namespace packets;
using commands::For;
using Code = _e_lcs_err_t;
using Panel = MTT_ConfirmPopup::E_PANEL_TYPE;
using Type = tour::_e_tour_type;

void CloseConfirmation() { ui::PopupManager::Instance()->ClosePopup(ui::PopupType::MTT_ConfirmPopup); }

template <class Reply>
void ShowPanel(Panel panel, const Reply& reply, int32 start = 0) {
    ui::ShowTournamentConfirmPopup(int(panel), reply.tour_no, reply.tour_name, false, start);
}

void OpenSitAndGo(int32 tournament) {
    // The entry is taken out of `wanted`, not just read, so a second answer about the same
    // tournament finds nothing and opens no second table. It is gone even if no place is found
    // below.
    auto wanted = TournamentManager::Instance()->wanted.extract(tournament);
    const std::optional<int32> place = wanted ? PlaceForTournament(true) : std::nullopt;
    if (!place) return;
    wanted.mapped().has_seat = true;
    OpenTable(*place, wanted.mapped());
}

void ShowTableOf(int64 gc_key) {
    if (table::PcLobby) return table::PcLobby->Send_P_Table_Focus_REQ_PC(gc_key);
    if (const auto open = table::TableCommonFuction::GetTableInfo(gc_key)) table::ShowTable(open->mIndex);
}

// The new place takes the tournament's open table, also where the lobby has bought it. `gc_key`: of the table
// that has asked, or 0.
void EnterAgain(const TournamentTable& table, int64 gc_key) {
    CloseConfirmation();
    // Noted before gc_key is overwritten. Say the lobby asks with 0 and KeyOfTable finds 17:
    // from_lobby stays true, so table 17 is also brought to the front. A table that asks with its
    // own 17 isn't shown again.
    const bool from_lobby = gc_key == 0;
    if (from_lobby) gc_key = KeyOfTable(table.tournament);
    if (gc_key != 0) {
        // The table is told of the re-entry before the session is asked to enter again with the
        // new seat's server, game, tournament and club.
        table::TableCommonFuction::OnReEntry(gc_key);
        if (from_lobby) ShowTableOf(gc_key);
        return session::NetworkManager::Instance()->tables.EnterAgain(
            gc_key, {table.game_server, table.game, table.tournament, table.club});
    }
    // No table of the tournament is open from here on. Without a game server there is nowhere to
    // connect a new one, so nothing opens.
    if (table.game_server == 0) return;
    // Index 0 is a valid place; a negative one means that none is free.
    if (const int32 place = table::TableCommonFuction::GetEmptyTableIndex(true, true); place >= 0)
        OpenTable(place, table);
}

template <class Reply>
void OnRegistered(std::shared_ptr<const Reply> kept) {
    // Handles each successful registration: the list and the popups come first, then what the type
    // of tournament needs. A sit-and-go opens its table, an MTT gets a local push and then a
    // re-entry or the confirmation, and other types stop after the list.
    const Reply& reply = *kept;
    // This code is a success that still depends on the club's host. Until he accepts, the
    // registration is marked as waiting and its entry and re-entry counts are kept as 0.
    const bool waits_for_host = reply.errCd == Code::no_error_value_1;
    if (waits_for_host) ShowHostNotice("clubgame_ingame_host_accept");
    TournamentManager::Instance()->AddRegistList(reply.tour_no, reply.table_no, waits_for_host,
                                                 waits_for_host ? 0 : reply.entry_no,
                                                 waits_for_host ? 0 : reply.re_entry_cnt);
    UpdateInfoPopup();
    TournamentManager::AskForMeans();
    if (reply.tour_type == Type::sng_game) return OpenSitAndGo(reply.tour_no);
    if (reply.tour_type != Type::mtt_game && reply.tour_type != Type::mtt_game_poker_chip) return;

    orvane::LocalPushManager::Instance()->SetTournamentLocalPush(
        reply.tour_name, reply.tour_no, reply.relay_start_time,
        app::GameSettingManager::Instance()->IsNightNotification());
    // An entry number above 1 is a re-entry: entry 2 goes straight back to the table and sees no
    // confirmation panel. While the host has yet to accept, the panel is shown instead.
    if (!waits_for_host && reply.entry_no > 1) return EnterAgain(TableOf(reply), reply.relay_gc_key);
    // The shared pointer is handed on, so the reply can outlive this handler. It has to be kept
    // before UseQuickEntry may be called below.
    if (reply.quick_enter_gs_no != 0) KeepQuickEntry(kept);
    ShowPanel(waits_for_host ? Panel::Panel_AuthRegistration : Panel::Panel_Registration, reply,
              reply.relay_start_time);
    // Between two scenes nothing opens that would lead there.
    if (!ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::MTT_ConfirmPopup)) UseQuickEntry();
}

// Whoever didn't know it asks again: the answer to the first request has never come.
template <class Reply>
void OnAlreadyIn(const Reply& refusal) {
    // Turns a refusal for being registered already into the success that was missed, by filling in
    // a copy and sending it through OnRegistered. A child process, a tournament being played and a
    // refusal without a number get the plain error instead.
    const auto model = TournamentManager::Instance();
    const bool knows = app::ProcessRole::IsChild() || model->IsPlayingTournament(refusal.tour_no);
    if (knows || refusal.tour_no == 0)
        return void(app::ShowError(refusal.errCd, "Cmd_P_MTT_Registration_RES"));
    // The copy keeps the code already_buyin, so OnRegistered doesn't take it for one that waits
    // for a host.
    const auto missed = std::make_shared<Reply>(refusal);
    const auto* last = model->GetRegistInfo(refusal.tour_no);  // then this is a re-entry
    // If the last known entry was 2, this one is 3 and OnRegistered treats it as a re-entry.
    // Without a record it is 1, which leads to the confirmation panel.
    missed->entry_no = int8(last ? last->last_entry_no + 1 : 1);
    const bool has_begun = engine::FromUnixSeconds(refusal.relay_start_time) <= app::GetCurrentUTCTime();
    const auto wanted = model->wanted.find(refusal.tour_no);  // nothing if a PC's window has asked
    if (has_begun && wanted != model->wanted.end()) {         // he sits there
        // The refusal is completed with the game and server remembered when the player asked. A
        // server other than 0 then makes OnRegistered keep the quick entry. The entry in `wanted`
        // is only read and stays there.
        missed->si_no = wanted->second.game;
        missed->quick_enter_gs_no = wanted->second.game_server;
    }
    OnRegistered<Reply>(missed);
}

void TellThatItIsTooLate() {
    commands::TellTerm("-7007", [] {
        // Popups and list stay untouched until the player has confirmed the box.
        CloseConfirmation();
        ui::PopupManager::Instance()->ClosePopup(ui::PopupType::MTT_InfoPopup);
        RefreshTournamentList();
    });
}

// Builds the handlers that gold and poker chips share; registration_rows adds to each the code
// that only it treats differently.
template <class Reply>
commands::RowOf<Reply> Registration() {
    // ShowError only logs these three.
    const auto refuse = [](const Reply& reply) {
        CloseConfirmation();
        // The code itself is the key of the text: a code of -12 would look up the term "-12".
        commands::TellTerm(std::to_string(int32(reply.errCd)));
    };
    return For<Reply>()
        .First([](const Reply& reply) {
            // The first answer was only late, and this one is to the second question.
            const bool is_known = reply.tour_no != 0 && !IsAsked(reply.tour_no) &&
                                  reply.errCd == Code::already_buyin && !app::ProcessRole::IsChild();
            // Returns before EndRegistration, so a late duplicate neither ends the registration
            // nor raises ReEntryRefused.
            if (is_known) return true;
            EndRegistration(reply.tour_no);
            // The table that asked learns of the refusal by its key. When registration has closed,
            // this signal is left out.
            if (!Succeeded(reply.errCd) && reply.errCd != Code::end_rate_registation)
                TournamentManager::Instance()->ReEntryRefused.Raise(reply.relay_gc_key);
            return false;
        })
        .On(Code::buyin_duplicate_cid,
            [](const Reply& reply) {
                commands::TellTerm(reply.tour_type == Type::sng_game ? "krv_ci_block_sng"
                                                                     : "krv_ci_block_mtt");
            })
        .On(Code::buyin_hando_chogwa_dbuyin,
            [] {
                ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_mtt_doublebuyin_over"),
                                                             2.5, app::Toast::Icon::Fail);
            })
        .On(Code::already_buyin, OnAlreadyIn<Reply>)
        .On(Code::buyin_hando_chogwa, CloseConfirmation)
        .On(Code::no_tour_struct_no, refuse)
        .On(Code::poker_chip_mtt_gold, refuse)
        .On(Code::gold_mtt_poker_chip, refuse)
        .On(Code::no_error_value_2, UpdateInfoPopup)
        .Does(OnRegistered<Reply>);
}

template <class Reply>
void OnCancelled(const Reply& reply) {
    // The registration goes whatever the type. Only the two MTT types also lose their local push
    // and get a panel, matching what OnRegistered set up for them.
    TournamentManager::Instance()->RemoveRegistList(reply.tour_no);
    if (reply.tour_type == Type::mtt_game || reply.tour_type == Type::mtt_game_poker_chip) {
        orvane::LocalPushManager::Instance()->CancelTournamentLocalPush(reply.tour_no);
        ShowPanel(Panel::Panel_Registration_cancel, reply);
    }
    TournamentManager::AskForMeans();
    if (table::PcLobby) table::PcLobby->FocusLobby();
}

// Whoever was asked twice has given the seat up the first time.
template <class Reply>
void OnNothingToCancel(const Reply& reply) {
    const auto popup = ui::PopupManager::Instance()->Find<MTT_ConfirmPopup>();
    // The first request has already succeeded, so this refusal is treated as that success and the
    // list, push and panel are brought up to date. Asked only once, the player sees the error.
    if (popup && popup->WasAskedTwice()) return OnCancelled(reply);
    app::ShowError(reply.errCd, "Cmd_P_MTT_Registration_Cancel_RES");
}

template <class Reply>
commands::Row Cancellation() {
    return For<Reply>()
        .First([](const Reply&) {
            // The popup hears of every answer, success or refusal, before a handler for the code
            // looks at it or replaces its panel.
            if (const auto popup = ui::PopupManager::Instance()->Find<MTT_ConfirmPopup>()) popup->OnAnswer();
        })
        .On(Code::tour_start_1minute,
            [](const Reply& reply) { ShowPanel(Panel::Panel_Registration_cancel_error, reply); })
        .On(Code::no_error_value_2)
        .On(Code::no_buyin_cancel, OnNothingToCancel<Reply>)
        .Does(OnCancelled<Reply>);
}

// The tournament's number goes along: the answer may come when another one is shown.
void OnTicketCheck(const P_Buyin_Ticket_Check_RES& reply) {
    // The reply doesn't say which kind of tournament asked, so both signals are sent with the same
    // content and listeners compare tour_no.
    for (const app::ESignal signal : {app::ESignal::GetTicketBuyin, app::ESignal::GetSngTicketBuyin})
        app::SignalManager::Instance()->Emit(signal, "result", reply.result, "tour_no", reply.tour_no);
}

void OnTicketRefusal(const P_Buyin_Ticket_Check_RES& reply) {
    // A refusal carries no "result", so a listener must not count on finding one in the bag.
    app::SignalManager::Instance()->Emit(app::ESignal::GetTicketBuyin, "tour_no", reply.tour_no);
}

// Completes the shared registration and cancellation handlers for both currencies. A late
// registration is explained only for gold, a lack of chips only for poker chips.
const commands::Rows registration_rows{
    Registration<P_MTT_Registration_RES>().On(Code::end_rate_registation, TellThatItIsTooLate),
    Registration<P_MTT_Registration_Poker_Chip_RES>().On(
        Code::lack_gold_tournaments, [] { commands::TellTerm("buyin_lacks_poker_chips"); }),
    Cancellation<P_MTT_Registration_Cancel_RES>(),
    Cancellation<P_MTT_Registration_Cancel_Poker_Chip_RES>(),
    For<P_MTT_Registration_Limit_RES>().On(Code::orvane_loss_limite_ls_err,
                                           [] { commands::TellTerm("error_common_info"); }),
    For<P_Buyin_Ticket_Check_RES>().OnError(OnTicketRefusal).Does(OnTicketCheck),
};

}  // namespace
}  // namespace tournament
