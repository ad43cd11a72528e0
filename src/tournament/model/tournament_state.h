// What a tournament is to the player at one moment, for every row, popup and pane:
//
//     const Schedule schedule = ScheduleOf(*entry);
//     state_ = StateOf(schedule, StandingIn(id), app::GetCurrentUTCTime(), Rules::Popup);
//     ...and in each tick:
//     const Tick tick = Advance(state_, schedule, StandingIn(id), now, Rules::Popup);
//     const Times times = TimesOf(schedule, now);
//
// All reckoning is in UTC. Only what is shown as a date is local, by the zone's rules for that instant.
#pragma once

#include <string>
#include <string_view>

#include "engine/data/dates.h"
#include "net/packets/shared/enums.h"

namespace packets {
struct _s_club_list_info;
struct _s_list_info;
namespace tour {
enum class _e_apply : uint8;
}
}  // namespace packets

namespace tournament {

using packets::int32;
using packets::int64;
struct MTT_ListInfo;

// What screens show. It is not the server's tour::_e_state.
enum class State {
    Unknown = -1,  // the records don't say: keep what is shown
    Announced,     // registration isn't open yet
    Register,
    Observe,     // it runs without the player
    Late_Reg,    // it runs, and the player may still enter, or enter again
    Unregister,  // the player is registered, and the start is ahead
    Enter,       // it runs, and the player is in
    Finish,
    BustOut,  // it runs, and the player is out
    Pause,
    Invitational,  // a later day of a multi-day tournament, which nobody buys into
    RegistAlert,   // Register in the last hour; Section only
    Abnormal,      // it was called off, or broken off; Popup and Section
    Wait,          // the server holds the start
};

// Screens differ in small things.
enum class Rules {
    Row,        // the badge of a list row
    Order,      // sorting by state
    Popup,      // the phone's information popup
    Section,    // the PC lobby's information pane
    Older,      // the older information popup. It has neither Wait nor Unknown
    OlderClub,  // the same for a club's tournament
};

struct Schedule {
    packets::tour::_e_state state{};  // the server's
    engine::UtcTime registration, start, late_end, end;
    packets::tour::_e_lr_state lr_type{};
    bool by_invitation = false;  // a day of a multi-day tournament without buy-in
    bool abnormal = false;
    int32 players = 0;  // registered
    // These two come with the detail: set them where it is known.
    int32 min_players = 0;
    bool late_open = false;  // the older rules go by this, and not by late_end
};
Schedule ScheduleOf(const MTT_ListInfo& entry);
Schedule ScheduleOf(const packets::_s_list_info& entry);
Schedule ScheduleOf(const packets::_s_club_list_info& entry);

// The player's part in it.
struct Standing {
    bool registered = false;
    bool playing = false;
    bool may_re_enter = true;
};
Standing StandingIn(int32 tournament);  // asks the TournamentManager

State StateOf(const Schedule& schedule, const Standing& standing, engine::UtcTime now, Rules rules);
// With the player's registrations, by the servers' clock.
State StateOf(const MTT_ListInfo& entry, Rules rules);

// Why nobody can enter any more, as a term. Null while the player still can, or has.
const char* WhyClosed(const MTT_ListInfo& entry);

// What the passing of time alone makes of a shown state. For Row, Popup and Section.
struct Tick {
    State state;
    bool reload = false;  // stop ticking, and ask the server again in a few seconds
    bool starts = false;  // it was open for registration until now, and isn't held
    bool closes = false;  // too few have registered: the popup closes
};
Tick Advance(State shown, const Schedule& schedule, const Standing& standing, engine::UtcTime now,
             Rules rules);

// Whole seconds, never negative.
struct Times {
    int32 to_registration = 0;
    int32 to_start = 0;
    int32 to_late_end = 0;
    int32 running = 0;

    bool InLastHour() const { return to_start < 3600; }
    bool InLastDay() const { return to_start < 86400; }
};
Times TimesOf(const Schedule& schedule, engine::UtcTime now);

// What tells the player of a club host's decision about his entry. Null for one that isn't known.
const char* DecisionTerm(packets::tour::_e_apply decision);

// The term's text with the local month, day, hour and minute, of two digits each.
std::string DateIn(std::string_view term, engine::UtcTime time);

}  // namespace tournament
