// What the pane says in each state: on its button, about tickets and on its clocks.
#include <algorithm>

#include "app/text/durations.h"
#include "app/text/term.h"
#include "app/ui_util.h"
#include "table/model/table_info.h"
#include "table/screen/game_table_controller.h"
#include "tournament/info/popup/mtt_info_pane.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using app::FillTerm;

// Main has a style of its own. Plain and Dim share the ordinary one, but a Dim button can't be
// clicked.
enum class ActionLook { Main, Plain, Dim };
struct Action {
    State state;
    // A key for FillTerm, not the words themselves.
    const char* term;
    ActionLook look;
};
// A state without a row here falls back to the dimmed waiting text in ActionOf, so a new clickable
// state needs an entry.
constexpr Action kActions[] = {
    {State::Announced, "mtt_list_announced", ActionLook::Dim},
    {State::Register, "common_registering", ActionLook::Main},
    {State::RegistAlert, "common_registering", ActionLook::Main},
    {State::Observe, "infopopup_tap_watch", ActionLook::Plain},
    {State::BustOut, "infopopup_tap_watch", ActionLook::Plain},
    {State::Late_Reg, "infopopup_tap_addregister", ActionLook::Main},
    {State::Unregister, "common_cancel", ActionLook::Plain},
    {State::Enter, "mtt_list_enter", ActionLook::Main},
    {State::Finish, "common_quit", ActionLook::Dim},
    {State::Abnormal, "mtt_state_abnormal", ActionLook::Dim},
    {State::Pause, "infopopup_tap_fixedpause", ActionLook::Plain},
    {State::Invitational, "infopopup_tap_fixedpause", ActionLook::Plain},
    {State::Wait, "mtt_list_registering", ActionLook::Main},
};

const Action& ActionOf(State state) {
    // Static, because the function returns a reference that must outlive the call.
    static constexpr Action kNone{State::Unknown, "common_wait", ActionLook::Dim};
    const auto found = std::ranges::find(kActions, state, &Action::state);
    return found == std::end(kActions) ? kNone : *found;
}

// False whenever a link is missing: no controller, no active table or no table information.
bool IsShownAtTable(int32 tournament) {
    const auto tables = table::GameTableController::Current();
    const auto shown = tables ? tables->GetActiveTable() : nullptr;
    const auto info = shown ? shown->GetTableInfo() : nullptr;
    return info && info->mTourIndex == tournament;
}

// A caption, a large time or date below it, and a line below that.
struct ClockFace {
    std::string caption, main, note;
    // The colours default to white, so FaceOf can leave them out.
    const char* color = "#FFFFFF";
    const char* note_color = "#FFFFFF";
};

// Depends on its arguments alone. The values returned stand in the order of ClockFace's fields:
// caption, main, note, color, note_color. An empty face blanks the texts that an earlier state
// left.
ClockFace FaceOf(State state, const Schedule& schedule, const Times& times, const std::string& name,
                 bool section) {
    constexpr const char *kRunning = "#F5C744", *kOver = "#D0D0D0";
    const auto span = app::GetTimeStringDayHourMinSeconds_Digit;
    const auto date = [](engine::UtcTime time) { return DateIn("infopopup_timetext", time); };
    switch (state) {
        case State::Announced:
            return {FillTerm("infopopup_prearranged"), date(schedule.start),
                    FillTerm("infopopup_registration", date(schedule.registration))};
        case State::Register:
        case State::RegistAlert:
        case State::Unregister:
            // Before the start the large text counts down and the date stands below it; in the
            // last hour the countdown turns green.
            return {FillTerm(section ? "infopopup_remaintime" : "mtt_info_time1"), span(times.to_start),
                    date(schedule.start), times.InLastHour() ? "#7be066" : "#FFFFFF"};
        case State::Invitational:
            return {FillTerm("infopopup_prearranged"), date(schedule.start), "", "#8fd0ff"};
        case State::Late_Reg:
            // Two clocks run here: the large one shows the time played, the note the time left for
            // late entry.
            return {FillTerm("common_progresstime"), span(times.running),
                    FillTerm("infopopup_addtime") + " " + span(times.to_late_end), kRunning, "#ffa8a8"};
        case State::Observe:
        case State::Enter:
        case State::BustOut:
            return {FillTerm("common_progresstime"), span(times.running), "", kRunning};
        case State::Wait:
            return {FillTerm("mtt_info_time7"), span(times.to_start), "", "#ffa04d"};
        case State::Finish:
        case State::Abnormal:
            if (schedule.end == engine::UtcTime()) return {};  // no server has told it
            return {FillTerm("infopopup_endtime"),
                    DateIn(section ? "infopopup_timetext" : "krv_mds", schedule.end), "", kOver};
        case State::Pause:
            // The section has a fixed line about the next day, while the popup names the
            // tournament that ended and puts the next check in large type.
            if (section)
                return {FillTerm("infopopup_main_nextcheck"), FillTerm("mtt_multiday_tryout_clear"), "",
                        kOver};
            return {name + " " + FillTerm("common_quit"), FillTerm("infopopup_main_nextcheck"), "", kOver};
        default:
            return {};
    }
}

}  // namespace

std::string MTT_InfoPane::GetButtonString() const {
    if (_curTournyState == State::Unregister && rules_ == Rules::Section)
        return FillTerm("common_unregister");
    // Matches the click: a registered player enters and reads the waiting text, while others read
    // the registering text and get the confirmation.
    if (_curTournyState == State::Wait && StandingIn(TournamentID()).registered)
        return FillTerm("mtt_list_wait");
    return FillTerm(ActionOf(_curTournyState).term);
}

void MTT_InfoPane::ShowButton() {
    using Server = packets::tour::_e_state;
    const bool section = rules_ == Rules::Section;
    const Server server = _listInfo->data->state;
    // The section goes by the server's state and the popup by the shown one, so for the same
    // tournament one may hide the button area before the other does.
    const bool over = section ? server == Server::end || server == Server::crash || server == Server::stop
                              : std::ranges::count(std::array{State::Finish, State::Abnormal, State::Pause},
                                                   _curTournyState) > 0;
    _obj_bottom->Show(!over);

    const ActionLook look = ActionOf(_curTournyState).look;
    // A Main button in the section gets "pc-button-main"; a Dim one in the popup gets "button".
    const std::string style =
        std::string(section ? "pc-" : "") + (look == ActionLook::Main ? "button-main" : "button");
    btn_regist->SetStyle(style);
    // Also disabled while the active table already belongs to this tournament, as the click would
    // lead nowhere new.
    btn_regist->SetInteractable(look != ActionLook::Dim && !IsShownAtTable(TournamentID()));
    _text_btnState_value->SetStyle(style);
    const MTT_ListInfo& entry = *_listInfo;
    // A price appears just where a click can cost money: in the section, on a Main button, for a
    // player not yet playing. Free and ticket-only tournaments show none.
    const bool priced = section && look == ActionLook::Main && !StandingIn(TournamentID()).playing &&
                        entry.data->buyin > 0 && !entry.is_holdem_pub &&
                        !IsTicketOnly(entry.data->buyin_type);
    std::string words = GetButtonString();
    if (priced) words += " · " + CurrencyOf(entry.is2ndCurrencyTour).Exact(entry.Cost());
    if (_curTournyState == State::Enter) words += " · " + FillTerm("tinfo_to_table");
    _text_btnState_value->Set(words);
}

void MTT_InfoPane::SetTicketCount(int32 count) {
    // Kept even if no entry is shown; Show clears it, so a count doesn't carry over to the next
    // tournament.
    tickets_ = count;
    if (_listInfo) ShowTickets();
}

void MTT_InfoPane::ShowTickets() {
    const MTT_ListInfo& entry = *_listInfo;
    const int type = entry.data->buyin_type;
    // An unknown count is treated as 0 for the wording, but the Show call below keeps the line
    // hidden until a count has come.
    const int32 count = tickets_.value_or(0);
    const bool only_tickets = entry.is_holdem_pub || IsTicketOnly(type);
    // With 0 tickets the line still shows where tickets are the sole way in, since the player must
    // know. Where money works too, it takes at least one ticket and a multi-day buy-in.
    const bool may_use = only_tickets || (!IsMoneyOnly(type) && count > 0 && entry.is_multi_day_buyin);
    const bool too_late = std::ranges::count(std::array{State::Observe, State::Enter, State::BustOut,
                                                        State::Finish, State::Abnormal, State::Pause},
                                             _curTournyState) > 0;
    _text_ableTicket_value->Show(tickets_ && may_use && !too_late);

    // Narrower than the rule set: a holdem pub entry in the section is worded as in the popup.
    const bool section = rules_ == Rules::Section && !entry.is_holdem_pub;
    const char* none = section ? "game_buyin_popup_noticket" : "krv_none_tickets";
    const std::string words = FillTerm(count != 0 ? "krv_can_tickets" : none, count);
    const bool own_label = entry.is_holdem_pub || (count != 0 && !section);
    const std::string label = FillTerm(own_label ? "tournament_info_krv" : "tournament_info_ticket");
    // The label in brackets marks tournaments that take tickets only; others get the bare words.
    _text_ableTicket_value->Set(only_tickets ? fmt::format("[{}] {}", label, words) : words);
}

void MTT_InfoPane::SetTags() { _text_tournament_tags->Set(TagLine(_listInfo->data->tag_list)); }

std::string TagLine(const packets::List<int32>& tags) {
    std::string line;
    for (const int32 id : tags) {
        const std::string name = TournamentManager::Instance()->GetTagName(id);
        // A tag without a name is left out, "#" included. One name is itself a term key and is
        // translated. Each tag ends in a space, so the line does too.
        if (!name.empty()) line += fmt::format("#{} ", name == "holdempub_tag_key" ? FillTerm(name) : name);
    }
    return line;
}

void MTT_InfoPane::ShowTimes(const Schedule& schedule, engine::UtcTime now) {
    const auto color = app::UIUtil::ColorByHex;
    // Reads _curTournyState, so a new state must be set before this is called.
    const ClockFace face = FaceOf(_curTournyState, schedule, TimesOf(schedule, now), _listInfo->data->name,
                                  rules_ == Rules::Section);
    _page_info->Update_MainTime(face.main, color(face.color));
    // Caption and main time share one colour; the note has its own.
    _page_info->Update_SubTime(face.caption, face.note, color(face.color), color(face.note_color));
}

}  // namespace tournament
