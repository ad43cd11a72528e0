/*
 * Works out from the books what a client at a tournament's table should know and sends it what has
 * changed. Each topic, a packet id or a notice, has one number in told_ that sums up what the
 * client was last told; IsNews stores the new number and says whether it differs. TellNews can
 * therefore be repeated without sending the same thing twice, and it tells the tale afresh after
 * Forget. The guest needs its table before anything is told.
 */
#include "sandbox/tournament/play/guest.h"

#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/play/floor.h"
#include "sandbox/tournament/play/table_packets.h"
#include "sandbox/tournament/play/tournament_table.h"

namespace sandbox {

using namespace packets;
using Notice = tour::e_notice_type;

// A topic that was never told is in state 0.
bool Guest::IsNews(uint32_t topic, int64_t state) { return std::exchange(told_[topic], state) != state; }

void Guest::Notify(Notice notice) const {
    P_TGM_Notice_NOTI push;
    push._tournament_id = table->book().number;
    push._code = notice;
    watcher.Send(push);
}

void Guest::NotifyOnce(Notice notice) {
    if (IsNews(uint32_t(notice))) Notify(notice);
}

void Guest::TellNews() {
    const Tournament& book = table->book();
    // Has to be read before the first IsNews, which adds to told_ and would leave the map no
    // longer empty.
    const bool knows_nothing = told_.empty();
    // The tournament's name is in the player's language.
    if (IsNews(P_TGM_Tour_Data_Info::kPid, LanguageOf(watcher.user)))
        watcher.Send(TournamentData(book, watcher.user));
    if (knows_nothing) TellLevel();
    if (IsNews(P_TGM_State_Info::kPid, int64(book.state()))) {
        P_TGM_State_Info info;
        info.state = book.state();
        watcher.Send(info);
    }
    TellStandings();
    TellOffers();
    if (!book.HasStarted()) return;
    if (!book.IsRunning()) {
        // Waits for the table to be at rest, so that the end isn't announced in the middle of a
        // hand.
        if (table->IsAtRest()) NotifyOnce(Notice::game_end);
        return;
    }
    TellStart();
    TellMilestones();
    TellBreak();
}

void Guest::TellLevel() {
    // The first level is told again at the start, when its clock begins to run.
    const Tournament& book = table->book();
    // Level and start share one number: level 1 is 2 before the start and 3 after it, so the start
    // alone is news.
    if (IsNews(P_TGM_Level_NOTI::kPid, book.Level() * 2 + book.HasStarted())) watcher.Send(LevelOf(book));
}

// The countdown, and then the start. Who comes later gets neither.
void Guest::TellStart() {
    const Floor& floor = table->floor();
    P_TGM_GameStart_NOTI start;
    start.tour_state = table->book().state();
    start._remain_secs = floor.SecondsToFirstHand();
    start.isStart = floor.HasBegun();
    if (start.isStart) NotifyOnce(Notice::game_start);
    // Has to be worked out before IsNews overwrites the old state. The countdown is state 1 and
    // the start is 0, the same as never told, so only a client that was there for the countdown
    // gets the start. A single table doesn't show the countdown but still records it.
    const bool is_shown = start.isStart ? told_[start.kPid] != 0 : !table->book().terms.IsSingleTable();
    if (IsNews(start.kPid, !start.isStart) && is_shown) watcher.Send(start);
}

void Guest::TellStandings() {
    const Tournament& book = table->book();
    P_TGM_Player_Info field;
    field.reg_players = int32(book.entries().size());
    field.remain_players = book.Remaining();
    // Both counts in one number, the registered in the upper 32 bits, so a change in either is
    // news.
    if (IsNews(field.kPid, int64{field.reg_players} << 32 | field.remain_players)) watcher.Send(field);
    P_TGM_Rank_INFO own;
    own.rank = entry ? RankOf(book, watcher.user) : 0;
    // A spectator's rank is 0, which equals a topic never told, so nothing is sent for it.
    if (IsNews(own.kPid, own.rank)) watcher.Send(own);
}

// On the bubble the state of HFH_start is one more than the last hand's number, so each further
// hand is news; off the bubble it is 0, so HFH_end goes only to a client that was told of
// HFH_start.
void Guest::TellMilestones() {
    const Tournament& book = table->book();
    if (book.terms.IsSingleTable() || !book.IsClosed()) return;
    if (book.terms.late_levels) NotifyOnce(Notice::LR_end);
    if (book.terms.rebuys) NotifyOnce(Notice::Rebuy_end);

    // After each hand: clients take the banner away when the next one begins.
    if (book.IsOnBubble() ? table->IsAtRest() && IsNews(uint32_t(Notice::HFH_start), 1 + table->LastHand())
                          : IsNews(uint32_t(Notice::HFH_start), 0))
        Notify(book.IsOnBubble() ? Notice::HFH_start : Notice::HFH_end);
    if (book.Remaining() <= book.PaidPlaces()) NotifyOnce(Notice::in_the_money);

    using Final = P_TGM_Enter_Final_Table_INFO;
    // IsNews comes last, so that the final table counts as told only when the other conditions
    // hold.
    if (book.TableCount() > 1 || book.terms.stop_level || table->index() != 1 || !IsNews(Final::kPid)) return;
    Final final;
    final.event_ty =
        table->floor().FinalTableIsNew() ? Final::Event_t::stage_start : Final::Event_t::table_enter;
    watcher.Send(final);
}

void Guest::TellOffers() {
    const Tournament& book = table->book();
    if (book.terms.kind == TournamentTerms::Kind::SitAndGo) {
        const bool has_room = book.TakesEntries() && book.Remaining() < book.terms.seats;
        const P_Registration_CMD offer = RegistrationOffer(book, has_room && !entry);
        // One is added so that a hidden button, state 1, still differs from never told and is
        // sent.
        if (IsNews(offer.kPid, 1 + offer.show_btn)) watcher.Send(offer);
    }
    if (!entry) return;

    const P_TGM_Rebuy_CMD rebuy = RebuyOffer(book, *entry, table->SecondsToRebuy(*entry));
    // Each rebuy made and each change in the kind of offer is news. No offer is state 0, so a
    // client that never had one isn't told that it is off.
    if (IsNews(rebuy.kPid, rebuy.isOn ? entry->rebuys * 10 + int(rebuy.rebuy_ty) : 0)) watcher.Send(rebuy);

    P_TGM_Addon_CMD add_on;
    add_on._use = add_on.addon_limit = book.MayAddOn(*entry);
    add_on._type = add_on._use ? AddOnType(book.terms) : _e_mtt_addon_type::no;
    if (IsNews(add_on.kPid, add_on._use)) watcher.Send(add_on);

    P_TGM_Mtt_Sit_Out_Block_CNT_INFO sat_out;
    sat_out.cur_cnt = entry->sat_out;
    sat_out.max_cnt = kHandsToSitOut;
    if (book.terms.sit_out_level && IsNews(sat_out.kPid, 1 + entry->sat_out)) watcher.Send(sat_out);
}

// Once the table is cleared: its clearing would take the break's panel away again.
void Guest::TellBreak() {
    P_TGM_BreakTime_NOTI rest;
    rest._info.breakTime = table->book().BreakLeft();
    // Leaves before IsNews, so the break stays untold and a later call can still tell it.
    if (rest._info.breakTime > 0 && table->hand()) return;
    if (!IsNews(rest.kPid, rest._info.breakTime > 0)) return;
    if (rest._info.breakTime > 0) return watcher.Send(rest);
    // Erased rather than sent here, because the level may go out between hands only; the next
    // TellLevel finds it to be news.
    told_.erase(P_TGM_Level_NOTI::kPid);  // the level's clock has stood still
}

}  // namespace sandbox
