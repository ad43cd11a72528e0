/*
 * Shows a tournament's clock, price, player counts and prize pool, and passes its state on to the
 * popup. A list entry can fill the page early through Preview; the reply to the detail request
 * then replaces that, and later pushes change the moving figures. These paths meet in schedule_,
 * which a routine reads five times a second to draw the clock. Since the state in schedule_
 * decides how counts and times are written, it has to be set before they are shown.
 */
#include "tournament/details/tournament/information_info_panel.h"

#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/dates.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/send.h"
#include "tournament/details/tournament/tournament_information_popup.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {
namespace {

using engine::FromUnixSeconds;
using ListedState = packets::tour::_e_state;

// Relies on the order of the enum: reg and the states before it count as not yet started.
bool IsAhead(ListedState state) { return state <= ListedState::reg; }
bool HasStopped(ListedState state) { return state == ListedState::end || state == ListedState::pause; }

bool HasLateEntry(const Schedule& schedule) {
    using packets::tour::_e_lr_state;
    return schedule.lr_type == _e_lr_state::time || schedule.lr_type == _e_lr_state::blind;
}

// The three texts of the clock with their colours. The middle text has no colour of its own here.
struct ClockLines {
    std::string prefix, time, suffix;
    const char* color = ink::kPlain;
    const char* suffix_color = ink::kPlain;
};

std::string DayAndTime(engine::UtcTime time) {
    const engine::DateParts date = engine::PartsOf(engine::ToLocal(time));
    return app::FillTerm("mtt_info_left_time", date.month, date.day,
                         fmt::format("{:02}:{:02}", date.hour, date.minute));
}

// Picks the clock's texts by state. Before the start it counts down, adding the start time while
// registration is open and the time registration opens before that. In play it shows the time run
// and what is left of late entry, with 0 once that has closed. After a stop it gives the local end
// time, and other states show zeros.
ClockLines LinesOf(const Schedule& schedule, const Times& times) {
    using app::FillTerm;
    if (IsAhead(schedule.state))
        return {FillTerm("mtt_info_time1"), app::GetTimeStringHour(times.to_start),
                schedule.state == ListedState::reg ? DayAndTime(schedule.start)
                                                   : fmt::format("({} : {})", FillTerm("mtt_info_time4"),
                                                                 DayAndTime(schedule.registration))};
    if (schedule.state == ListedState::play)
        return {FillTerm("common_progresstime"), app::GetTimeStringHour(times.running),
                LateEntryText(schedule.late_open ? times.to_late_end : 0), "#8fd0ff", "#ffa8a8"};
    if (!HasStopped(schedule.state)) return {.time = "00:00:00"};
    const engine::DateParts end = engine::PartsOf(engine::ToLocal(schedule.end));
    return {
        FillTerm("mtt_info_time3"),
        fmt::format("({} {}, {:02}:{:02})", app::GetMonthOfString(end.month), end.day, end.hour, end.minute),
        "", "#D0D0D0"};
}

}  // namespace

void Information_InfoPanel::OnCreated() {
    InfoPage::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentDetailUpdate, this,
                                                &Information_InfoPanel::slot_OnUpdateList);
}

// The result is dereferenced unchecked, so this page must stand below a
// Tournament_InformationPopup.
Tournament_InformationPopup& Information_InfoPanel::Popup() const {
    return *GetObject().GetAbove<Tournament_InformationPopup>();
}

// --- The stream

void Information_InfoPanel::Forget() {
    // An empty schedule has the default start time, which Req_info takes to mean that no times are
    // known yet.
    schedule_ = {};
    bounties_ = false;
    _gameInfo->GetObject().SetActive(false);
    _goMttStructureBtn->Hide();
    _textLiveEventPrizePool->Hide();
    _textPrizePool->Show();
    for (const auto& image : _imageMoneyType) image->Set(PriceIcon(Subject()));
}

void Information_InfoPanel::Req_info() {
    // If times are known already, the clock runs at once instead of waiting for the reply.
    if (schedule_.start != engine::UtcTime()) mCorDoUpdateTime.Restart(*this, DoUpdateTime());
    // A child process sends no request, so it shows what Preview gave it. Req_End makes the same
    // check, so no end is sent for a request that wasn't made.
    if (app::ProcessRole::IsChild()) return;
    packets::P_MTT_Detail_Info_REQ request;
    request.tour_no = tournamentID;
    session::Send(request);
}

void Information_InfoPanel::Req_End() {
    if (app::ProcessRole::IsChild()) return;
    packets::P_MTT_Detail_Info_End_REQ request;
    request.tour_no = tournamentID;
    session::SendQuietly(request);
}

void Information_InfoPanel::slot_OnUpdateList(const studio::QNVariant& bag) {
    // Both kinds of record arrive by the same signal, and each is looked up under its own key and
    // this tournament's number.
    if (const auto* reply = RecordOf<packets::P_MTT_Detail_Info_RES>(bag, "info_res", tournamentID))
        UpdateInfo(*reply);
    if (const auto* push = RecordOf<packets::P_MTT_Detail_Change_INFO>(bag, "change_Info", tournamentID))
        UpdateChangeInfo(push->detailChange);
}

// --- What it shows

void Information_InfoPanel::Preview(const packets::_s_list_info& entry) {
    schedule_ = ScheduleOf(entry);
    schedule_.end = FromUnixSeconds(entry.time_end);
    // Late entry counts as open whenever the tournament has it. ShowTimes closes it if its end has
    // already passed.
    schedule_.late_open = HasLateEntry(schedule_);
    Popup().SetLateRegTime(schedule_.late_open);
    ShowBuyIn(entry.buyin, entry.fee);
    // Before the start ShowFigures prints its first number alone, so the registered players are
    // passed there in place of the remaining ones.
    ShowFigures(IsAhead(entry.state) ? entry.reg_players : entry.remain_players, entry.reg_players,
                entry.prize_pool);
}

void Information_InfoPanel::UpdateInfo(const packets::P_MTT_Detail_Info_RES& reply) {
    const packets::P_MTT_Lobby_Detail_Data& detail = reply.detailData;
    _structNo = detail.step_no;
    schedule_.registration = FromUnixSeconds(detail.time_start_reg);
    schedule_.start = FromUnixSeconds(detail.time_start);
    // lr_time is a length in seconds from the start: a start at 18:00 with 5400 ends late entry at
    // 19:30. The cast makes the sum 64 bits wide.
    schedule_.late_end = FromUnixSeconds(int64(detail.time_start) + detail.lr_time);
    schedule_.lr_type = detail.lr_type;
    schedule_.late_open = HasLateEntry(schedule_);
    Popup().SetStartTime(schedule_.start);
    Popup().SetLateRegTime(schedule_.late_open);
    Popup().SetTournamentTitle(fmt::format("{} - {}", reply.tour_no, detail.tournament_name));

    _goMttStructureBtn->Show(detail.is_multi_day_tour);
    _gameInfo->UpdateInfo(detail, Subject(), Popup().IsBubbleProtection());
    ShowBuyIn(detail.buyin, detail.buyin_fee);
    // A live event's payout is described in words instead of an amount, except in a multi-day
    // tournament, which keeps the number.
    const bool described = detail.live_event_payout && !detail.is_multi_day_tour;
    _textPrizePool->Show(!described);
    _textLiveEventPrizePool->Show(described);
    _textLiveEventPrizePool->Set(detail.prize_title);
    // Comes last because it restarts the clock, which needs the times set above.
    UpdateChangeInfo(reply.detail_updateData);
}

void Information_InfoPanel::UpdateChangeInfo(const packets::P_MTT_Lobby_Detail_Update_Data& update) {
    // The state must be stored before ShowFigures and the clock routine, as both choose their text
    // by it.
    schedule_.state = update.state;
    schedule_.end = FromUnixSeconds(update.end_time);
    bounties_ = update.is_p_bounty;
    Popup().SetState(update.state);
    Popup().SetPlayers(update.join_user_cnt);
    _gameInfo->UpdateChangeInfo(update);
    ShowFigures(update.remain_user_cnt, update.join_user_cnt, update.prize_pool);
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());
}

void Information_InfoPanel::ShowBuyIn(int64 buyin, int64 fee) {
    _textBuyIn->Show(buyin != 0);
    _textBuyInFreeroll->Show(buyin == 0);
    // The text is set for a freeroll too, but is hidden then.
    _textBuyIn->Set(PriceText(Subject(), engine::CappedSum(buyin, fee)));
}

void Information_InfoPanel::ShowFigures(int32 remaining, int32 joined, int64 prize_pool) {
    // With 40 of 100 players left this reads "40/100" in play and "100" after a stop. Before the
    // start it is the first number alone.
    _textAllUserCount->Set(IsAhead(schedule_.state)      ? std::to_string(remaining)
                           : HasStopped(schedule_.state) ? std::to_string(joined)
                                                         : fmt::format("{}/{}", remaining, joined));
    _textPrizePool->Set(PriceText(Subject(), prize_pool));
}

engine::Routine Information_InfoPanel::DoUpdateTime() {
    // Draws once at once and then every 0.2 seconds. The loop has no end of its own, so stopping
    // it is up to the slot that holds it.
    for (;; co_await engine::Seconds(0.2)) ShowTimes();
}

void Information_InfoPanel::ShowTimes() {
    const engine::UtcTime now = app::GetCurrentUTCTime();
    // Late entry closes at the very second of late_end. Clearing the flag keeps the popup from
    // being told again on each later pass.
    if (schedule_.state == ListedState::play && schedule_.late_open && schedule_.late_end <= now) {
        schedule_.late_open = false;
        Popup().SetLateRegTime(false);
    }
    const ClockLines lines = LinesOf(schedule_, TimesOf(schedule_, now));
    _textPrefixTime->Set(lines.prefix);
    _textTime->Set(lines.time);
    _textSuffixTime->Set(lines.suffix);
    Paint({_textPrefixTime}, lines.color);
    Paint({_textSuffixTime}, lines.suffix_color);
}

void Information_InfoPanel::OnClickMttStructureButton() { Popup().ShowStructure(_structNo); }

}  // namespace tournament
