/*
 * Runs the view of one tournament: it works out the state from the entry, the player's standing
 * and the clock, and lets the button act on that state. Show resets everything for a new entry,
 * and Follow subscribes to the detail. Details reach TakeDetail, which writes them into the shared
 * entry and calls UpdateInfo; that sets the state and restarts a tick that moves it on between
 * pushes. SetMTTState is where a new state reaches the page, the button and the tickets. Hiding
 * stops the subscription and both routines.
 */
#include "tournament/info/popup/mtt_info_pane.h"

#include "app/sound/sound_manager.h"
#include "app/text/server_time.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/model/currencies.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {
namespace {

using ServerState = packets::tour::_e_state;

// Of the confirmation popup.
constexpr int kPanelConfirm = 0, kPanelCancelConfirm = 3;
constexpr int kActionSound = 87;

// The server's state that a shown one implies, where the clock alone can lead to it.
ServerState Implied(State state) {
    switch (state) {
        case State::Register:
        case State::RegistAlert:
        case State::Unregister:
            return ServerState::reg;
        case State::Observe:
        case State::Late_Reg:
        case State::Enter:
            return ServerState::play;
        default:
            return ServerState::none;
    }
}

}  // namespace

void MTT_InfoPane::OnCreated() {
    InfoPage::FollowPager(*_screenSwipe_Main);
    // The structure panel covers the pages, so it is hidden as soon as the pager moves.
    _screenSwipe_Main->MoveStarted.Add(this, [this](int) { _mttStructure->ClosePopup(); });
    _page_info->DetailChanged.Add(this, &MTT_InfoPane::TakeDetail);
    _page_info->StructureWanted.Add(this, &MTT_InfoPane::OnClickMttStructureButton);
    // The button is covered while a request for this tournament is under way. With no entry there
    // is nothing to wait for.
    ui::BusyCover::Attach(btn_regist->GetObject(), [this] {
        return _listInfo && lobby::IsUnderWay(session::Wish::Tournament(TournamentID()));
    });

    const auto model = TournamentManager::Instance();
    model->RegistrationsChanged.Add(this, &MTT_InfoPane::UpdateInfo);
    model->OnUpdateTicketCountDelegate.Add(this, [this](const TournamentManager::Tickets& tickets) {
        // Ticket counts are broadcast, also while no tournament is shown. Which tickets count
        // depends on the entry's cost, ticket name and currency.
        if (!_listInfo) return;
        const MTT_ListInfo& entry = *_listInfo;
        SetTicketCount(TournamentManager::AbleTicketCount(entry.Cost(), tickets, entry.is_holdem_pub,
                                                          entry.buyin_ticket_name, entry.is2ndCurrencyTour));
    });
}

void MTT_InfoPane::OnShown() {
    UpdateInfo();
    Follow();
}

void MTT_InfoPane::OnHidden() {
    _page_info->Follow(false);
    mCorDoUpdateTime.Stop();
    mCorUpdateInfoPage.Stop();
}

// --- The tournament

void MTT_InfoPane::Show(std::shared_ptr<MTT_ListInfo> entry, E_PANEL_TYPE panel) {
    _listInfo = std::move(entry);
    // UpdateInfo keeps the former state when it can't tell a new one, so without this reset the
    // last tournament's state could stay.
    _curTournyState = State::Unknown;
    tickets_.reset();
    enter_guard_.Clear();
    reloaded_start_.reset();
    // Stops the former tournament's tick, which reads _listInfo without a test, before a null
    // entry can reach it.
    OnHidden();
    _mttStructure->ClosePopup();
    const auto pages = _screenSwipe_Main->GetObject().GetAllBelow<InfoPage>(true);
    // Pages are initialised for a null entry too, so that they let go of the former tournament.
    for (const auto& page : pages) page->Init(*this);
    _obj_bottom->Hide();
    if (!_listInfo) return;

    _text_tournament_no_value->Set(std::to_string(TournamentID()));
    _text_tournament_title_value->Set(_listInfo->data->name);
    _obj_iconPokerChip->Show(_listInfo->is2ndCurrencyTour);
    _page_info->Update_GameSpeed(_listInfo->data->icon);
    SetTags();
    UpdateInfo();

    // A panel number beyond the pages opens the last one: with five pages, 7 becomes 4. The layout
    // must hold at least one page, or the upper bound would lie below the lower.
    const int place = std::clamp(int(panel), 0, int(pages.size()) - 1);
    _screenSwipe_Main->GoTo(place);
    pages[size_t(place)]->OnPage();
    Follow();
    if (TournamentID() > 0) TournamentManager::REQ_TicketList();
}

// The other pages, the clocks and the button need the detail too.
void MTT_InfoPane::Follow() {
    // Show may run while the pane is hidden. Nothing is followed then, and OnShown calls this
    // again.
    if (!_listInfo || !IsActive()) return;
    _page_info->Follow(true);
    if (!_page_info->GetObject().Active()) _page_info->REQ_DetailInfo();
}

void MTT_InfoPane::ShowNothing() { Show(nullptr); }

InfoSubject MTT_InfoPane::Subject() const {
    if (!_listInfo) return {};
    // Game, bounty and level come from the detail, so they hold real values only once it has
    // arrived.
    const MTT_InfoPage_Info::Detail& detail = _page_info->MTT_DetailData();
    return {.tournament = TournamentID(),
            .game = CurrencyOf(_listInfo->is2ndCurrencyTour).GameOf(detail.game_type),
            .state = _curTournyState,
            .bounty = detail.update_data.is_p_bounty,
            .level = detail.update_data.Current_Level,
            .prize_icon = _listInfo->data->icon_type,
            .game_server = _listInfo->data->gs_no};
}

// The detail is newer than the list that the entry came from.
void MTT_InfoPane::TakeDetail() {
    if (!_listInfo) return;
    const MTT_InfoPage_Info::Detail& detail = _page_info->MTT_DetailData();
    _listInfo->data->state = detail.update_data.state;
    _listInfo->data->reg_players = detail.update_data.join_user_cnt;
    // A time of 0 means that the detail doesn't tell it, so the entry keeps what it has.
    if (detail.start_time > 0) _listInfo->start_time = detail.start_time;
    if (detail.update_data.end_time > 0) _listInfo->end_time = detail.update_data.end_time;
    UpdateInfo();
    if (_curTournyState == State::Abnormal) _listInfo->is_abnormal = true;  // also once its start has passed

    // Pushes carry no start time. One that says "playing" ahead of it means that the start was moved.
    const engine::UtcTime start = CurrentSchedule().start;
    // If "playing" arrives at 19:50 for a start of 20:00, the detail is asked for again. The
    // exchange stands last, so the start is noted only when the other tests hold, and a second
    // push with the same start asks for nothing.
    if (detail.update_data.state == ServerState::play && start > app::GetCurrentUTCTime() &&
        std::exchange(reloaded_start_, start) != start)
        mCorUpdateInfoPage.Restart(*this, UpdateInfoPage());
}

// --- Its state

Schedule MTT_InfoPane::CurrentSchedule() const {
    // Needs an entry; callers test for one first. The minimum of players is taken from the detail,
    // not from the list.
    Schedule schedule = ScheduleOf(*_listInfo);
    schedule.min_players = _page_info->MTT_DetailData().min_player;
    return schedule;
}

void MTT_InfoPane::UpdateInfo() {
    if (!_listInfo) return;
    const Schedule schedule = CurrentSchedule();
    const engine::UtcTime now = app::GetCurrentUTCTime();
    const State state = StateOf(schedule, StandingIn(TournamentID()), now, rules_);
    // Unknown means that the state can't be told at present, so the shown one stays.
    SetMTTState(state == State::Unknown ? _curTournyState : state);
    ShowTimes(schedule, now);
    // Restarting replaces a running tick, so there is never a second one.
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());
}

void MTT_InfoPane::SetMTTState(State state) {
    _curTournyState = state;
    // Only forwards, and only as far as the clock can tell: the entry is read as the server's word again.
    ServerState& known = _listInfo->data->state;
    // Showing Late_Reg implies play, so an entry at an earlier value, from view on, becomes play.
    // One already at play or beyond is left alone.
    if (known >= ServerState::view && known < Implied(state)) known = Implied(state);
    _page_info->Update_state(state);
    ShowButton();
    ShowTickets();
}

engine::Routine MTT_InfoPane::DoUpdateTime() {
    for (;;) {
        co_await engine::Seconds(0.1);
        // Read anew in each round, because TakeDetail may have moved the start since the last one.
        const Schedule schedule = CurrentSchedule();
        const engine::UtcTime now = app::GetCurrentUTCTime();
        const Tick tick = Advance(_curTournyState, schedule, StandingIn(TournamentID()), now, rules_);
        // Ends the tick for good, so CalledOff is raised once and not ten times a second.
        if (tick.closes) co_return CalledOff.Raise();
        // The button and tickets are redrawn just on a change, and before ShowTimes, which picks
        // its texts by the state.
        if (tick.state != _curTournyState) SetMTTState(tick.state);
        ShowTimes(schedule, now);
        // Once for each start: what happens after that is pushed.
        if (tick.reload && std::exchange(reloaded_start_, schedule.start) != schedule.start)
            mCorUpdateInfoPage.Restart(*this, UpdateInfoPage());
    }
}

engine::Routine MTT_InfoPane::UpdateInfoPage() {
    // Gives the server a moment after the start before it is asked.
    co_await engine::Seconds(rules_ == Rules::Section ? 2 : 3);
    _page_info->REQ_DetailInfo();
}

// --- The button

void MTT_InfoPane::OnClickRegist() {
    if (!_listInfo) return;
    app::SoundManager::Instance()->PlaySound(kActionSound);
    switch (_curTournyState) {
        case State::Observe:
        case State::Enter:
        case State::BustOut:
            return EnterTournament();
        case State::Unregister:
            return ui::Show_MTT_ConfirmPopup(kPanelCancelConfirm, TournamentID(), _listInfo->data->name,
                                             false, 0, _listInfo->is2ndCurrencyTour, onRefresh);
        case State::Pause:
        case State::Invitational:
            return OnClickMttStructureButton();
        case State::Wait:
            // Wait serves two kinds of player: the registered go in, the others are asked to
            // confirm an entry.
            return StandingIn(TournamentID()).registered ? EnterTournament() : ShowConfirmPopup();
        case State::Register:
        case State::RegistAlert:
        case State::Late_Reg:
            return ShowConfirmPopup();
        // States such as Announced, Finish and Abnormal have nothing to do; ActionOf dims their
        // button as well.
        default:
            return;
    }
}

// Price and kind of game stand in the detail. Where it got lost, it is asked for again first.
void MTT_InfoPane::WithDetail(void (MTT_InfoPane::*action)()) {
    _page_info->REQ_DetailInfo([pane = engine::Ref(this), action](const auto&) {
        // By the time of the reply the pane may be gone or hidden, and a popup or table must not
        // open then. Otherwise the action starts over and now finds the detail.
        if (pane && pane->IsActive()) ((*pane).*action)();
    });
}

void MTT_InfoPane::ShowConfirmPopup() {
    if (!_page_info->HasDetail()) return WithDetail(&MTT_InfoPane::ShowConfirmPopup);
    ui::Show_MTT_ConfirmPopup(
        kPanelConfirm, std::make_shared<const MTT_InfoPage_Info::Detail>(_page_info->MTT_DetailData()),
        _listInfo, TournamentManager::Instance()->IsReEntryTournament(TournamentID()), onRefresh);
}

void MTT_InfoPane::EnterTournament() {
    // Tested before the guard is taken; otherwise the repeated call after the reply could be
    // refused because of the first one.
    if (!_page_info->HasDetail()) return WithDetail(&MTT_InfoPane::EnterTournament);
    if (!enter_guard_.Take()) return;
    const InfoSubject subject = Subject();
    const TournamentTable table{
        .game = subject.game, .game_server = subject.game_server, .tournament = subject.tournament};
    // Only Enter leads to the player's own seat; the other states open a table to watch.
    _curTournyState == State::Enter ? GoToSeat(table) : GoToTable(table);
}

void MTT_InfoPane::OnClickMttStructureButton() {
    if (!_page_info->HasDetail()) return WithDetail(&MTT_InfoPane::OnClickMttStructureButton);
    _mttStructure->UpdateInfo(_page_info->MTT_DetailData().step_no, TournamentID(),
                              _listInfo->is2ndCurrencyTour);
}

}  // namespace tournament
