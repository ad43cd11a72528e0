/*
 * Runs the popup that shows one tournament and acts on it through a single button. ShowPopup reads
 * one of three kinds of entry into table_, name_ and schedule_, works out the state, then prepares
 * the pages, which ask for the tournament through Subject. Later news goes into schedule_, and
 * UpdateInfo derives _tournyState from it; that state picks both the button's text and what a
 * click does. Ticket counts come back separately, through a signal.
 */
#include "tournament/details/tournament/tournament_information_popup.h"

#include <algorithm>

#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/send.h"
#include "net/session/way_back.h"
#include "pc/link/messages/lifetime.h"
#include "tournament/model/currencies.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/registration/confirmation_popup.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

using ConfirmPanel = ConfirmationPopup::E_PANEL_TYPE;

const ui::PopupClass<Tournament_InformationPopup> information_row(ui::PopupType::Tournament_MTT_Information);
// It knows the lists' newer record, too, with which nobody opens it now.
const ui::Opener by_newer_record{
    ui::PopupType::Tournament_MTT_Information,
    "Tournament/popup_instantiate_fullscreen_Tournament_MTT_Information",
    ui::key::Boxed<std::shared_ptr<const packets::_s_mtt_list_info>>("tour_normal_info")};

// What the button shows in one state; is_main selects the "button-main" style instead of "button".
struct ButtonFace {
    State state;
    const char* term;
    const char* leads_to;  // a second term, where the first only names the state
    bool is_main = false;
};
// Rows whose second term is "common_close" belong to states in which OnClickRegist does nothing
// but close the popup, so the two must be changed together.
constexpr ButtonFace kButtonFaces[] = {
    {State::Announced, "mtt_list_announced", "common_close"},
    {State::Register, "common_registering", nullptr, true},
    {State::Unregister, "common_unregister", nullptr},
    {State::Late_Reg, "mtt_list_lr", nullptr, true},
    {State::Enter, "mtt_list_enter", "tinfo_to_table", true},
    {State::BustOut, "common_out", "infopopup_tap_watch"},
    {State::Observe, "mtt_list_running", "infopopup_tap_watch"},
    {State::Finish, "common_out", "common_close"},
    {State::Pause, "mtt_list_pause", "common_close"},
    {State::Invitational, "multiday_mtt_btn_invitational", "common_close"},
};

// A table window hears only of its own tournament.
bool RepliesArrive(int32 tournament) { return !app::ProcessRole::IsChild() || IsTableOpen(tournament); }

// The model waits for the reply, since the popup closes when the question is sent.
void ConfirmWithinLimit(const ui::ClubTournamentEntry& entry, int32 club, bool re_entry) {
    packets::P_MTT_Registration_Limit_REQ request;
    // The limit is asked for buy-in and fee as one sum: 4,500,000 and 500,000 are sent as
    // 5,000,000.
    request.buyin = engine::CappedSum(entry->buyin, entry->fee);
    request.currency =
        CurrencyOf(entry->tour_type == packets::tour::_e_tour_type::mtt_game_poker_chip).currency;
    // The lambda copies the entry, the club and the flag, and holds nothing of the popup, which
    // may be gone when the reply comes.
    session::Send(request, TournamentManager::Instance().Get(),
                  [=](const packets::P_MTT_Registration_Limit_RES& reply) {
                      // With an error code the confirmation doesn't open, and nothing is shown
                      // from here.
                      if (reply.errCd != packets::_e_lcs_err_t::no_error) return;
                      ui::ShowTournamentConfirmPopup(int(ConfirmPanel::Panel_Confirm), club, entry, re_entry);
                  });
}

}  // namespace

void Tournament_InformationPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    InfoPage::FollowPager(*_screenSwipe_Main);
    // The structure panel is closed as soon as the pager starts to move, so that it doesn't stay
    // open over another page.
    _screenSwipe_Main->MoveStarted.Add(this, [this](int) { _mttStructure->ClosePopup(); });
    TournamentManager::Instance()->RegistrationsChanged.Add(this, &Tournament_InformationPopup::UpdateInfo);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTicketBuyin, this,
                                                &Tournament_InformationPopup::OnTicketCheck);
    // The ticket count is asked for again after the connection is restored, as the earlier request
    // may have had no answer.
    session::WayBack::Instance()->Restored.Add(this, &Tournament_InformationPopup::AskForTickets);
}

// --- Opening

bool Tournament_InformationPopup::ShowPopup() {
    // An opening without a usable entry ends here, before any text or page has been touched.
    if (!ReadEntry()) return false;
    SetTournamentTitle(fmt::format("{} - {}", table_.tournament, name_));
    // The state comes before the pages, because Subject hands it to them.
    UpdateInfo();
    const auto* panel = GetParam().GetObject<E_PANEL_TYPE>("panel");
    ShowPages(panel ? *panel : E_PANEL_TYPE::Info);

    HideNotice();
    // The notice appears just for a registration whose author is 1; without a registration it
    // stays hidden.
    const auto* registration = TournamentManager::Instance()->GetRegistInfo(table_.tournament);
    if (registration && registration->author == 1) SetNotice(app::FillTerm("clubgame_ingame_player_accept"));

    // Cleared before asking, so that the count of a former tournament isn't shown until the reply
    // comes, or for good if none does.
    _textTicketCount->Clear();
    AskForTickets();
    return InstantiatePopup::ShowPopup();
}

// Takes the first entry that is there, in the order list, club, newer record. A key that holds a
// null pointer counts as missing, so the next kind is tried.
bool Tournament_InformationPopup::ReadEntry() {
    const studio::QNVariant& bag = GetParam();
    const auto* listed = bag.GetObject<ui::TournamentEntry>("tour_info");
    const auto* of_club = bag.GetObject<ui::ClubTournamentEntry>("club_info");
    const auto* newer = bag.GetObject<std::shared_ptr<const packets::_s_mtt_list_info>>("tour_normal_info");
    _item = listed ? *listed : nullptr;
    _clubListitem = of_club && !_item ? *of_club : nullptr;

    if (_item) {
        table_ = {_item->si_no, _item->gs_no, _item->tournament_id, _item->table_no};
        name_ = _item->name;
        schedule_ = ScheduleOf(*_item);
    } else if (const auto& entry = _clubListitem) {
        // The club's number comes from the bag, not from the entry. The other two kinds leave the
        // club at its default.
        table_ = {entry->si_no, entry->gs_no, entry->tour_no, entry->table_no, bag.GetInt("club_no")};
        name_ = entry->name;
        schedule_ = ScheduleOf(*entry);
    } else if (newer && *newer) {
        const packets::_s_mtt_list_public_info& data = (*newer)->data;
        const bool for_chips = data.buyin_type == int(packets::_e_currency::poker_chip);
        // The newer record gives no table number here, and its game is chosen by whether the
        // buy-in is paid in poker chips. Both entry pointers stay null in this case.
        table_ = {CurrencyOf(for_chips).holdem, data.gs_no, data.tournament_id};
        name_ = data.name;
        schedule_ = ScheduleOf(MTT_ListInfo(**newer, for_chips));
    } else {
        // Both entry pointers are null now, while table_, name_ and schedule_ keep their former
        // values.
        return false;
    }
    return true;
}

void Tournament_InformationPopup::ShowPages(E_PANEL_TYPE first) {
    _mttStructure->ClosePopup();
    const auto pages = GetObject().GetAllBelow<InfoPage>(true);
    // Init hides each page and makes it forget the former tournament. The preview has to come
    // after it, or Forget could wipe it out again.
    for (const auto& page : pages) page->Init(*this);
    if (_item) _page_info->Preview(*_item);
    _screenSwipe_Main->GoTo(int(E_PANEL_TYPE::Info));
    // Init has left this page inactive, so it is switched on here, which also starts its stream.
    _page_info->OnPage();

    // In a table window that has no table of this tournament open, the other pages would wait for
    // replies that don't come. They leave the pager and the tabs go, so that the first page stands
    // alone.
    if (!RepliesArrive(table_.tournament)) {
        infoTabs->Hide();
        for (const auto& page : pages)
            if (page != _page_info) _screenSwipe_Main->TakeOut(page->GetObject());
    }
    // A jump still waiting from an earlier opening would otherwise move the pager under the new
    // tournament. Info needs no jump, and values from MAX on are ignored.
    mCorGoToPage.Stop();
    if (first > E_PANEL_TYPE::Info && first < E_PANEL_TYPE::MAX)
        mCorGoToPage.Restart(*this, GoToPageSoon(first));
}

// The first page's detail has arrived by then, which the button needs.
engine::Routine Tournament_InformationPopup::GoToPageSoon(E_PANEL_TYPE page) {
    co_await engine::Seconds(0.3);
    _screenSwipe_Main->GoTo(int(page));
}

// --- What it knows

InfoSubject Tournament_InformationPopup::Subject() const {
    // Built anew at each call, so pages see the current state. The level stays at -1 and at_table
    // at false, since this popup doesn't set them.
    return {.tournament = table_.tournament,
            .club = table_.club,
            .game = table_.game,
            .state = _tournyState,
            .bounty = _page_info->HasBounties(),
            .game_server = table_.game_server,
            .older = true};
}

// These three answer from the list entry alone, so they are false for a club entry and for the
// newer record.
bool Tournament_InformationPopup::IsMultiDayTourny() const { return _item && _item->is_multi_day_tour; }
bool Tournament_InformationPopup::IsAllowMultiDayBuyIn() const { return _item && _item->is_multi_day_buyin; }
bool Tournament_InformationPopup::IsBubbleProtection() const { return _item && _item->is_bubble_protection; }

void Tournament_InformationPopup::SetLateRegTime(bool isLrTime_) {
    // SetStartTime and SetPlayers just store their values. Call them before this or SetState if
    // the button should reflect them at once.
    schedule_.late_open = isLrTime_;
    UpdateInfo();
}

void Tournament_InformationPopup::SetState(packets::tour::_e_state state_) {
    schedule_.state = state_;
    UpdateInfo();
}

void Tournament_InformationPopup::UpdateInfo() {
    // The clock is read only during this call, so a state that depends on the time changes at the
    // next call, not at the moment itself.
    _tournyState = StateOf(schedule_, StandingIn(table_.tournament), app::GetCurrentUTCTime(),
                           _clubListitem ? Rules::OlderClub : Rules::Older);
    const auto face = std::ranges::find(kButtonFaces, _tournyState, &ButtonFace::state);
    // A state without a row, such as Unknown, leaves the button's text and style as they were,
    // though _tournyState has already changed.
    if (face == std::end(kButtonFaces)) return;
    const char* style = face->is_main ? "button-main" : "button";
    btn_regist->SetStyle(style);
    _text_btnState_value->SetStyle(style);
    // Enter, for example, shows the texts of "mtt_list_enter" and "tinfo_to_table" with a dot
    // between them, while Register shows one text alone.
    _text_btnState_value->Set(app::FillTerm(face->term) +
                              (face->leads_to ? " · " + app::FillTerm(face->leads_to) : ""));
}

void Tournament_InformationPopup::AskForTickets() {
    // A tournament without a number, as in the sample, has nothing to ask about.
    if (table_.tournament <= 0 || !RepliesArrive(table_.tournament)) return;
    packets::P_Buyin_Ticket_Check_REQ request;
    request.tour_no = table_.tournament;
    request.table_no = table_.table;
    request.cnt = 1;
    // Sent without a callback: the answer arrives as the GetTicketBuyin signal, in OnTicketCheck.
    session::Send(request);
}

void Tournament_InformationPopup::OnTicketCheck(const studio::QNVariant& bag) {
    // The tournament's number is compared because an answer may still belong to the one shown
    // before. A bag without "result" is ignored rather than read as a count.
    if (bag.IsExistKey("result") && bag.GetInt("tour_no") == table_.tournament)
        SetTicketCount(bag.GetInt("result"));
}

void Tournament_InformationPopup::SetTicketCount(int32 count) {
    _textTicketCount->Set(fmt::format("{} x{}", app::FillTerm("mtt_info_availbleticket"), count));
}

void Tournament_InformationPopup::SetNotice(std::string_view notice_) {
    _goNoticeBack->Show();
    _textNotice->Set(notice_);
}

void Tournament_InformationPopup::ShowStructure(int32 structNo) {
    _mttStructure->UpdateInfo(structNo, table_.tournament, CurrencyOf(table_.game).IsPokerChip());
}

// --- The button

void Tournament_InformationPopup::OnClickRegist() {
    // A second click while the popup is closing would otherwise send or open the same thing twice.
    if (IsClose()) return;
    switch (_tournyState) {
        case State::Register:
        case State::Late_Reg:
            ShowConfirmation();
            break;
        case State::Unregister:
            ui::Show_MTT_ConfirmPopup(int(ConfirmPanel::Panel_Registration_cancelConfirm), table_.tournament,
                                      name_, false, 0, CurrencyOf(table_.game).IsPokerChip(),
                                      ui::OnRefresh());
            break;
        case State::Enter:
        case State::BustOut:
        case State::Observe:
            // If the table can't be entered, the popup stays open so that the player can try
            // again.
            if (!EnterTournament()) return;
            break;
        default:
            break;
    }
    // Reached by each other path, including the states that have no action of their own.
    ClosePopup();
}

void Tournament_InformationPopup::ShowConfirmation() {
    const bool re_entry = TournamentManager::Instance()->IsReEntryTournament(table_.tournament);
    if (_item) {
        // The entry is shared with whoever opened the popup, so a copy takes the newer state,
        // start and player count, and the confirmation doesn't show the old list values.
        const auto now = std::make_shared<packets::_s_list_info>(*_item);
        now->state = schedule_.state;
        now->time_start = int32(GetTourStartTime());
        now->reg_players = schedule_.players;
        ui::ShowTournamentConfirmPopup(int(ConfirmPanel::Panel_Confirm), now, re_entry);
    }
    // A club entry is passed on unchanged, and the server checks its limit before the confirmation
    // opens.
    if (_clubListitem) ConfirmWithinLimit(_clubListitem, table_.club, re_entry);
}

bool Tournament_InformationPopup::EnterTournament() {
    // Outside a table window, the result of GoToTable decides whether the popup closes.
    if (!app::ProcessRole::IsChild()) return GoToTable(table_);
    // A table window leaves the opening to the lobby process and reports success once the message
    // is sent, without waiting for an outcome.
    Send_P_MTT_Open_Table_REQ_PC({session::LobbyProcess->WindowKey(), table_.game_server, table_.game,
                                  table_.table, table_.tournament, table_.club});
    return true;
}

}  // namespace tournament
