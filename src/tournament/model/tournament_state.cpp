/*
 * Works out which state a tournament shows to this player, and how that state moves on as time
 * passes. ScheduleOf brings the different list entries into one Schedule, StandingIn reads the
 * player's side from TournamentManager, and StateOf combines both with the time under the rules of
 * the view that asks. Advance then takes a state already shown and moves it on by the clock, and
 * says whether to reload or close. The functions keep nothing between calls, so the caller holds
 * the shown state.
 */
#include "tournament/model/tournament_state.h"

#include "app/text/server_time.h"
#include "app/text/term.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/lobby/tournament/registration.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using engine::FromUnixSeconds;
using engine::UtcTime;
using Server = packets::tour::_e_state;
using Late = packets::tour::_e_lr_state;

bool OffersLateEntry(const Schedule& schedule) {
    return schedule.lr_type == Late::time || schedule.lr_type == Late::blind;
}

// Before the start that means: it was called off.
bool IsOver(Server state) { return state == Server::end || state == Server::crash || state == Server::stop; }

bool TellsCause(Rules rules) { return rules == Rules::Popup || rules == Rules::Section; }

// Only meaningful for a registered player, since an outsider would come out as BustOut.
State InOrOut(const Standing& standing) { return standing.playing ? State::Enter : State::BustOut; }

// Late entry by blind is open whatever may_re_enter says, while late entry by time needs it.
// StandingIn sets it for a player without a registration. The moment of late_end itself still
// counts as open.
State ForOutsider(const Schedule& schedule, const Standing& standing, UtcTime now) {
    const bool may_enter =
        schedule.lr_type == Late::blind || (schedule.lr_type == Late::time && standing.may_re_enter);
    return may_enter && now <= schedule.late_end ? State::Late_Reg : State::Observe;
}

State BeforeStart(const Schedule& schedule, const Standing& standing, UtcTime now, Rules rules) {
    // This comes first, so that a tournament that was called off isn't shown as invitational or
    // open.
    if (IsOver(schedule.state)) return TellsCause(rules) ? State::Abnormal : State::Finish;
    if (schedule.by_invitation) return State::Invitational;
    switch (schedule.state) {
        case Server::view:
            return State::Announced;
        case Server::reg:
            if (standing.registered) return State::Unregister;
            return rules == Rules::Section && TimesOf(schedule, now).InLastHour() ? State::RegistAlert
                                                                                  : State::Register;
        case Server::play:
            // The server can report play although the start, by our time, is still ahead. Its word
            // counts then, and the player is treated as after the start.
            return standing.registered ? InOrOut(standing) : ForOutsider(schedule, standing, now);
        case Server::pause:
            return State::Pause;
        case Server::wait:
            return rules == Rules::Order ? State::Unknown : State::Wait;
        default:
            return State::Unknown;
    }
}

State AfterStart(const Schedule& schedule, const Standing& standing, UtcTime now, Rules rules) {
    // After the start an end is normal, so Abnormal also needs the schedule's flag here, unlike
    // before the start.
    if (IsOver(schedule.state))
        return TellsCause(rules) && schedule.abnormal ? State::Abnormal : State::Finish;
    if (schedule.state == Server::wait) return State::Wait;
    if (schedule.state == Server::pause) return State::Pause;
    if (schedule.by_invitation) return standing.registered ? InOrOut(standing) : State::Observe;
    if (!standing.registered) return ForOutsider(schedule, standing, now);
    // Only a registered player who is out can come back, and only with a re-entry left and before
    // late_end. If one condition fails, he gets Enter or BustOut.
    const bool may_return =
        !standing.playing && standing.may_re_enter && OffersLateEntry(schedule) && now < schedule.late_end;
    return may_return ? State::Late_Reg : InOrOut(standing);
}

// These rules compare server states by their order in the enum, so that order must hold. Late
// entry goes by late_open and not by late_end. ScheduleOf doesn't fill late_open, so the caller
// has to set it.
State ByOlderRules(const Schedule& schedule, const Standing& standing, UtcTime now, bool club) {
    if (now < schedule.start) {
        if (schedule.by_invitation) return State::Invitational;
        if (standing.registered) return State::Unregister;
        const bool open = club ? schedule.state != Server::view : schedule.state >= Server::reg;
        return open ? State::Register : State::Announced;
    }
    if (schedule.state == Server::pause) return State::Pause;
    if (schedule.state >= Server::end) return State::Finish;
    const bool late = schedule.late_open && !schedule.by_invitation;
    if (!standing.registered) return late ? State::Late_Reg : State::Observe;
    if (late && !standing.playing && standing.may_re_enter) return State::Late_Reg;
    return club && !late ? State::BustOut : InOrOut(standing);
}

// A row is content with one player, the other rules ask for min_players. With 4 players and a
// minimum of 6, a popup finds too few and a row doesn't.
bool TooFew(const Schedule& schedule, Rules rules) {
    return schedule.players < (rules == Rules::Row ? 1 : schedule.min_players);
}

// The start has come for one who could have registered.
Tick StartsWithout(State shown, const Schedule& schedule, UtcTime now, Rules rules) {
    // With too few players the shown state stays, and a popup closes. Otherwise the tournament
    // runs, and the player sees Late_Reg up to late_end and Observe after it. The start is
    // reported in both cases.
    const bool few = TooFew(schedule, rules);
    const State running = now <= schedule.late_end ? State::Late_Reg : State::Observe;
    return {.state = few ? shown : running,
            .reload = rules != Rules::Section,
            .starts = true,
            .closes = few && rules == Rules::Popup};
}

}  // namespace

// The late period is given in seconds after the start: a start at 1000 with lr_time 600 ends it at
// 1600. The sum is made in 64 bits, so it can't overflow a narrower field. A day of a multi-day
// tournament that can't be bought into counts as by invitation.
Schedule ScheduleOf(const MTT_ListInfo& entry) {
    return {.state = entry.data->state,
            .registration = FromUnixSeconds(entry.time_start_reg),
            .start = FromUnixSeconds(entry.start_time),
            .late_end = FromUnixSeconds(int64(entry.start_time) + entry.lr_time),
            .end = FromUnixSeconds(entry.end_time),
            .lr_type = entry.lr_type,
            .by_invitation = entry.data->is_multi_day_tour && !entry.is_multi_day_buyin,
            .abnormal = entry.is_abnormal,
            .players = entry.data->reg_players};
}

Schedule ScheduleOf(const packets::_s_list_info& entry) {
    return ScheduleOf(MTT_ListInfo(entry, false, false));
}

// A club's entry fills only these four fields, and the others keep the defaults of Schedule.
Schedule ScheduleOf(const packets::_s_club_list_info& entry) {
    return {.state = entry.state,
            .start = FromUnixSeconds(entry.time),
            .late_end = FromUnixSeconds(int64(entry.time) + entry.lr_time),
            .lr_type = entry.lr_type};
}

// Without a registration the third value is true, and ForOutsider depends on that to offer late
// entry by time.
Standing StandingIn(int32 tournament) {
    const TournamentManager& model = *TournamentManager::Instance();
    return {model.IsRegistTournament(tournament), model.IsPlayingTournament(tournament),
            model.IsPossibleReEntry(tournament)};
}

State StateOf(const Schedule& schedule, const Standing& standing, UtcTime now, Rules rules) {
    if (rules == Rules::Older || rules == Rules::OlderClub)
        return ByOlderRules(schedule, standing, now, rules == Rules::OlderClub);
    // The moment of the start itself already counts as after it.
    return now < schedule.start ? BeforeStart(schedule, standing, now, rules)
                                : AfterStart(schedule, standing, now, rules);
}

State StateOf(const MTT_ListInfo& entry, Rules rules) {
    return StateOf(ScheduleOf(entry), StandingIn(entry.data->tournament_id), app::GetCurrentUTCTime(), rules);
}

// Returns the key of a text, or null if nothing keeps the player out. Fullness matters only in
// states that could let him in, and a max_player of 0 sets no limit. With 100 of 100 places taken
// an outsider gets "-7005", and a registered player gets null.
const char* WhyClosed(const MTT_ListInfo& entry) {
    // Only the server knows whether a second entry needs a free place.
    const bool is_full = entry.max_player > 0 && entry.data->reg_players >= entry.max_player &&
                         !StandingIn(entry.data->tournament_id).registered;
    switch (StateOf(entry, Rules::Popup)) {
        case State::Register:
        case State::Late_Reg:
        case State::Wait:
            return is_full ? "-7005" : nullptr;
        case State::Observe:
        case State::BustOut:
            return "-7007";
        case State::Finish:
            return "tournament_closed";
        case State::Abnormal:
            return "common_tourney_cancle";
        default:
            return nullptr;
    }
}

// Makes one step at most in a call, so Announced first becomes Register, and a later call deals
// with the start.
Tick Advance(State shown, const Schedule& schedule, const Standing& standing, UtcTime now, Rules rules) {
    if (shown == State::Announced) return {schedule.registration <= now ? State::Register : shown};
    if (shown == State::Late_Reg) {
        // A row also ends late entry at once if the schedule offers none, without waiting for
        // late_end.
        const bool over = schedule.late_end < now || (rules == Rules::Row && !OffersLateEntry(schedule));
        return {over ? State::Observe : shown};
    }
    if (now < schedule.start) return {shown};

    // While the server holds the start back, each call asks for a reload, since only new data can
    // end the wait.
    const Tick held{.state = State::Wait, .reload = true};
    switch (shown) {
        case State::Register:
        case State::RegistAlert:
            return schedule.state == Server::wait ? held : StartsWithout(shown, schedule, now, rules);
        case State::Unregister:
            return schedule.state == Server::wait ? held : Tick{State::Enter};
        case State::Invitational:
            // Too few players leave the invitation standing, and only a popup closes. A row skips
            // this test.
            if (rules != Rules::Row && TooFew(schedule, rules))
                return {.state = shown, .closes = rules == Rules::Popup};
            return {standing.playing ? State::Enter : State::Observe};
        case State::Wait:
            return held;
        default:
            return {shown};
    }
}

// Fractions of a second are cut off and spans in the past become 0. If the start is 90.7 seconds
// ahead, the time to it is 90 and the time since it is 0. Very distant dates stop at the largest
// int32 instead of wrapping.
Times TimesOf(const Schedule& schedule, UtcTime now) {
    const auto whole = [](engine::Ticks span) {
        const int64 seconds = std::chrono::duration_cast<std::chrono::seconds>(span).count();
        return int32(std::clamp<int64>(seconds, 0, std::numeric_limits<int32>::max()));
    };
    return {whole(schedule.registration - now), whole(schedule.start - now), whole(schedule.late_end - now),
            whole(now - schedule.start)};
}

// Any other decision gives null, so the caller must test for it before looking up a text.
const char* DecisionTerm(packets::tour::_e_apply decision) {
    using enum packets::tour::_e_apply;
    return decision == calcel    ? "clubgame_mtt_cancel_host"
           : decision == reject  ? "clubgame_ingame_host_reject"
           : decision == approve ? "clubgame_ingame_host_accept"
                                 : nullptr;
}

// The time is turned into the player's local time first. The term receives month, day, hour and
// minute in that order, each with at least two digits, so 7 becomes "07".
std::string DateIn(std::string_view term, UtcTime time) {
    const engine::DateParts date = engine::PartsOf(engine::ToLocal(time));
    const auto two = [](int number) { return fmt::format("{:02}", number); };
    return app::FillTerm(term, two(date.month), two(date.day), two(date.hour), two(date.minute));
}

}  // namespace tournament
