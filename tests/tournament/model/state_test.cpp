/*
 * Checks how a tournament's state follows from its schedule, the player's standing and the time.
 * StateOf works it out afresh under a set of rules, one for each place that shows it, while
 * Advance moves on a state that is already shown when the clock passes a limit. Both are fed from
 * tables of cases that share one fixed start, with times given in seconds from it. The last test
 * sets real time zones to show that durations don't depend on them and that the printed date does.
 */
#include <gmock/gmock.h>

#include "tests/harness/play_test.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/tournament_state.h"

namespace tournament {
namespace {

using enum State;
using Server = packets::tour::_e_state;
using Late = packets::tour::_e_lr_state;

constexpr int64 kStart = 1'700'000'000;
// kOut leaves the third field at its default, which still permits a re-entry; kOutForGood takes
// that away. Both are registered and no longer playing.
constexpr Standing kOutside{}, kIn{true, true}, kOut{true, false}, kOutForGood{true, false, false};

engine::UtcTime At(int64 after_start) { return engine::FromUnixSeconds(kStart + after_start); }

// Registration opens two hours before the start, and closes ten minutes after it.
Schedule Planned(Server state, Late late = Late::time) {
    // Nine players against a minimum of two let the tournament start. Cases about too few players
    // change that number.
    return {.state = state,
            .registration = At(-7200),
            .start = At(0),
            .late_end = At(600),
            .lr_type = late,
            .players = 9,
            .min_players = 2};
}

// Works on its own copy, so one base schedule can serve several cases with a single field changed.
Schedule Changed(Schedule schedule, auto Schedule::*field, auto value) {
    schedule.*field = value;
    return schedule;
}

TEST(TournamentState, FollowsFromTheRecordTheClockAndTheRegistration) {
    const Schedule open = Planned(Server::reg), running = Planned(Server::play);
    // Many cases sit on a limit. At -3600 the section still says Register, and at -3599 the last
    // hour has begun. Late entry lasts through second 600, but a re-entry has to come by 599. The
    // server's word can also beat the clock: a running tournament counts as started at -5.
    const struct {
        const char* what;
        Schedule schedule;
        Standing standing;
        int now;
        State row, order, section;  // the popup's is the row's, but it also says what was called off
    } cases[] = {
        {"announced", Planned(Server::view), kOutside, -9000, Announced, Announced, Announced},
        {"an hour ahead", open, kOutside, -3600, Register, Register, Register},
        {"the last hour", open, kOutside, -3599, Register, Register, RegistAlert},
        {"registered", open, kIn, -1, Unregister, Unregister, Unregister},
        {"the start counts as started", open, kIn, 0, Enter, Enter, Enter},
        {"held ahead", Planned(Server::wait), kIn, -5, Wait, Unknown, Wait},
        {"held", Planned(Server::wait), kIn, 5, Wait, Wait, Wait},
        {"called off ahead", Planned(Server::crash), kIn, -5, Finish, Finish, Abnormal},
        {"or over", Planned(Server::end), kOutside, -5, Finish, Finish, Abnormal},
        {"the server is early", running, kOutside, -5, Late_Reg, Late_Reg, Late_Reg},
        {"and the player is out", running, kOut, -5, BustOut, BustOut, BustOut},
        {"the last late second", running, kOutside, 600, Late_Reg, Late_Reg, Late_Reg},
        {"too late", running, kOutside, 601, Observe, Observe, Observe},
        {"no late entry", Planned(Server::play, Late::none), kOutside, 5, Observe, Observe, Observe},
        {"by level", Planned(Server::play, Late::blind), kOutside, 5, Late_Reg, Late_Reg, Late_Reg},
        {"re-entry", running, kOut, 599, Late_Reg, Late_Reg, Late_Reg},
        {"re-entry ends a second earlier", running, kOut, 600, BustOut, BustOut, BustOut},
        {"no re-entry left", running, kOutForGood, 5, BustOut, BustOut, BustOut},
        {"late entry was closed", Planned(Server::play, Late::end), kOut, 5, BustOut, BustOut, BustOut},
        {"paused", Planned(Server::pause), kIn, 5, Pause, Pause, Pause},
        {"over", Planned(Server::end), kIn, 5, Finish, Finish, Finish},
        {"broken off", Changed(Planned(Server::end), &Schedule::abnormal, true), kIn, 5, Finish, Finish,
         Abnormal},
        {"a final", Changed(open, &Schedule::by_invitation, true), kIn, -5, Invitational, Invitational,
         Invitational},
        {"a final takes no late entries", Changed(running, &Schedule::by_invitation, true), kOutside, 5,
         Observe, Observe, Observe},
    };
    for (const auto& c : cases) {
        const auto state = [&](Rules rules) { return StateOf(c.schedule, c.standing, At(c.now), rules); };
        EXPECT_EQ(state(Rules::Row), c.row) << c.what;
        // Derives the popup's value from two columns: "called off ahead" has Finish in its row and
        // Abnormal in its section, so the popup has to say Abnormal.
        EXPECT_EQ(state(Rules::Popup), c.section == Abnormal ? Abnormal : c.row) << c.what;
        EXPECT_EQ(state(Rules::Order), c.order) << c.what;
        EXPECT_EQ(state(Rules::Section), c.section) << c.what;
    }
}

TEST(TournamentState, TheOlderPopupGoesByWhatItsPageSaysOfLateEntry) {
    // The two differ just in the late_open flag, which the older rules follow instead of the
    // closing time: late entry is still offered at 9000, far beyond 600, and without the flag it
    // is refused at 5.
    const Schedule closed = Planned(Server::play), late = Changed(closed, &Schedule::late_open, true);
    const struct {
        Schedule schedule;
        Standing standing;
        int now;
        // The club's rules part from the plain ones in two cases: a state of none already allows
        // registration, and a player who is in without late entry being open counts as out.
        State plain, club;
    } cases[] = {
        {Planned(Server::none), kOutside, -5, Announced, Register},
        {Planned(Server::view), kOutside, -5, Announced, Announced},
        {Planned(Server::view), kIn, -5, Unregister, Unregister},
        {Planned(Server::pause), kIn, 5, Pause, Pause},
        {Planned(Server::wait), kIn, 5, Finish, Finish},
        {closed, kOutside, 5, Observe, Observe},
        {late, kOutside, 9000, Late_Reg, Late_Reg},
        {late, kOut, 5, Late_Reg, Late_Reg},
        {late, kOutForGood, 5, BustOut, BustOut},
        {late, kIn, 5, Enter, Enter},
        {closed, kIn, 5, Enter, BustOut},
    };
    for (const auto& c : cases) {
        // Prints the index of the failing case. This needs c to be a reference into the array, as
        // the address of a copy would give no index.
        EXPECT_EQ(StateOf(c.schedule, c.standing, At(c.now), Rules::Older), c.plain) << &c - cases;
        EXPECT_EQ(StateOf(c.schedule, c.standing, At(c.now), Rules::OlderClub), c.club) << &c - cases;
    }
}

TEST(TournamentState, MovesOnWithTheClock) {
    // With no players the minimum of two is missed, so this one can't start when its time comes.
    const Schedule open = Planned(Server::reg), empty = Changed(open, &Schedule::players, 0);
    // Flags left out of a Tick are false. The schedule may be older than the clock: it still says
    // reg at second 0, yet Register turns into Late_Reg with a reload. With no players the state
    // stays, and only under the popup's rules does it also close.
    const struct {
        State shown;
        Schedule schedule;
        int now;
        Rules rules;
        Tick next;
    } cases[] = {
        {Announced, open, -7201, Rules::Row, {Announced}},
        {Announced, open, -7200, Rules::Row, {Register}},
        {Register, open, -1, Rules::Row, {Register}},
        {Register, open, 0, Rules::Row, {Late_Reg, true, true}},
        {Register, open, 601, Rules::Popup, {Observe, true, true}},
        {RegistAlert, open, 0, Rules::Section, {Late_Reg, false, true}},
        {Register, empty, 0, Rules::Row, {Register, true, true}},
        {Register, empty, 0, Rules::Popup, {Register, true, true, true}},
        {Register, empty, 0, Rules::Section, {Register, false, true}},
        {Register, Planned(Server::wait), 0, Rules::Section, {Wait, true}},
        {Unregister, open, 0, Rules::Row, {Enter}},
        {Unregister, Planned(Server::wait), 0, Rules::Row, {Wait, true}},
        {Late_Reg, open, 600, Rules::Row, {Late_Reg}},
        {Late_Reg, open, 601, Rules::Popup, {Observe}},
        {Late_Reg, Planned(Server::play, Late::end), 5, Rules::Row, {Observe}},
        {Invitational, empty, 0, Rules::Row, {Observe}},
        {Invitational, empty, 0, Rules::Popup, {Invitational, false, false, true}},
        {Wait, open, -1, Rules::Row, {Wait}},
        {Wait, open, 0, Rules::Row, {Wait, true}},
    };
    const auto all = [](const Tick& tick) {
        return std::tuple(tick.state, tick.reload, tick.starts, tick.closes);
    };
    // The standing is kOutside even where Unregister is shown, and that still leads to Enter: the
    // step goes by the shown state, not by the standing.
    for (const auto& c : cases)
        EXPECT_EQ(all(Advance(c.shown, c.schedule, kOutside, At(c.now), c.rules)), all(c.next)) << &c - cases;
}

class TournamentTimes : public harness::PlayTest {
protected:
    // The zone belongs to the whole process, so it is put back here, which also happens when a
    // check ends the test early. tzset makes the C library read the variable again.
    ~TournamentTimes() override {
        unsetenv("TZ");
        tzset();
    }
};

TEST_F(TournamentTimes, AreTheSameInEveryZoneAndOnlyTheDateIsLocal) {
    // The sign in this notation is turned round: CET-1 is one hour ahead of UTC.
    constexpr const char* kBerlin = "CET-1CEST,M3.5.0,M10.5.0/3";
    // The start is in UTC and the shown text is local. With "IST-5:30", 18:45 on the last of
    // December becomes 00:15 on the first of January.
    const struct {
        const char *zone, *start, *shown;
    } cases[] = {
        {kBerlin, "2024-03-31 00:30:00", "03/31 01:30"},
        {kBerlin, "2024-03-31 01:30:00", "03/31 03:30"},  // the clocks go forward during the wait
        {kBerlin, "2024-10-27 00:30:00", "10/27 02:30"},
        {kBerlin, "2024-10-27 01:30:00", "10/27 02:30"},  // and back: the same time of day once more
        {"IST-5:30", "2024-12-31 18:45:00", "01/01 00:15"},
        {"LHST-10:30LHDT-11,M10.1.0,M4.1.0", "2024-10-05 16:00:00", "10/06 03:00"},  // by half an hour
    };
    for (const auto& c : cases) {
        setenv("TZ", c.zone, 1);
        tzset();
        const engine::UtcTime start = *engine::ReadDate(c.start);
        MTT_ListInfo entry;
        entry.data->state = Server::reg;
        entry.start_time = int32(engine::UnixSeconds(start));
        // More than a day, so the span for late entry can run across a change of the clocks.
        entry.lr_time = 26 * 3600;
        const Schedule schedule = ScheduleOf(entry);
        // For the start at 01:30 UTC on 31 March, now is 00:31, before the change. Local clocks go
        // from 01:31 to 03:30, which looks like 119 minutes, but 59 have to come out.
        const engine::UtcTime now = start - std::chrono::minutes(59);
        const Times times = TimesOf(schedule, now);
        EXPECT_EQ(std::tuple(times.to_start, times.to_late_end, times.running),
                  std::tuple(59 * 60, 26 * 3600 + 59 * 60, 0))
            << c.start;
        // Those 59 minutes lie within the last hour. Counted by local clocks, the case above would
        // still say Register.
        EXPECT_EQ(StateOf(schedule, kOutside, now, Rules::Section), RegistAlert) << c.start;
        EXPECT_EQ(DateIn("krv_mds_tournament", schedule.start), c.shown);
    }
}

}  // namespace
}  // namespace tournament
