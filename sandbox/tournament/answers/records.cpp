/*
 * Turns a tournament and its terms into the rows that the lobby's answers send, and works out the
 * orders, counts and ranks they need. Small helpers fill the parts that several rows share, and
 * the public functions add what is special to each list. Nothing is stored between calls, so each
 * row shows the state at the moment it is built. Wording is left untranslated here; callers pass
 * the finished rows through InLanguageOf.
 */
#include "sandbox/tournament/answers/records.h"

#include "sandbox/server/user.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/schedule.h"

namespace sandbox {

using namespace packets;

namespace {

// Each feature is one bit: add-ons and a bounty at turbo speed give 1 + 4 + 8 = 13. The two speed
// bits can't both be set, as speed holds a single value.
int32 IconBits(const TournamentTerms& terms) {
    return (terms.add_ons ? 1 : 0) | (terms.rebuys ? 2 : 0) | (terms.bounty ? 4 : 0) |
           (terms.speed == _e_bliend_up_speed::turbo ? 8 : 0) |
           (terms.speed == _e_bliend_up_speed::hyper_turbo ? 16 : 0);
}

int32 PrizeIcon(const TournamentTerms& terms) {
    constexpr int32 kMoney = 401, kSatelliteTicket = 406;
    return terms.prize_ticket ? kSatelliteTicket : kMoney;
}

// None means that money and tickets both will do.
uint8 BuyInType(const TournamentTerms& terms) {
    using enum TournamentTerms::Pay;
    if (terms.pay == MoneyOrTicket) return uint8(_e_currency::none);
    if (terms.pay == Money) return uint8(terms.currency);
    // Reached by all the remaining ways to pay, named tickets and qualification included.
    return uint8(TicketsFor(terms.currency));
}

// The pool and the bounties are sent as one sum here, whereas the detail page shows them apart.
_s_mtt_list_public_info PublicPart(const Tournament& tournament) {
    const TournamentTerms& terms = tournament.terms;
    return {.name = terms.name,
            .gs_no = tournament.number,
            .icon_type = PrizeIcon(terms),
            .state = tournament.state(),
            .reg_players = int32(tournament.entries().size()),
            .tournament_id = tournament.number,
            .buyin_type = BuyInType(terms),
            .buyin = terms.buy_in,
            .fee = terms.fee,
            .icon = IconBits(terms),
            .is_bubble_protection = terms.bubble_protection,
            .is_multi_day_tour = terms.HasStages(),
            .total_prize = tournament.Pool() + tournament.BountyPool(),
            .tag_list = terms.tags};
}

template <class Row>
void SetWinner(Row& row, const Tournament& tournament) {
    // Set before the early return, so that a cancelled tournament without a winner is still marked
    // as such.
    row.is_abnormally = tournament.cancelled();
    const Entry* winner = tournament.Winner();
    if (!winner) return;
    row.win_nick = winner->user->nickname;
    row.win_img = winner->user->picture;
    row.win_user_flag = winner->user->country;
}

// What the open list and the user's own have in common.
template <class Row>
Row ListedRow(const Tournament& tournament) {
    const TournamentTerms& terms = tournament.terms;
    Row row;
    row.data = PublicPart(tournament);
    row.start_time = int32(tournament.start());
    row.time_start_reg = int32(tournament.OpensAt());
    row.remain_players = tournament.Remaining();
    row.max_player = terms.max_players;
    row.tour_color = uint8(terms.featured);
    row.lr_type = LateKind(tournament);
    row.lr_bi_type = uint8(terms.late_levels);
    row.lr_time = LateSeconds(tournament);
    row.is_multi_day_buyin = terms.stop_level != 0;
    row.is_holdem_pub = terms.pay == TournamentTerms::Pay::NamedTicket;
    row.d_buyin_yn = terms.double_entry;
    row.is_p_bounty = terms.bounty;
    SetPrizeTickets(row, tournament);
    return row;
}

}  // namespace

_s_list_info GeneralRow(const Tournament& tournament, const User& viewer) {
    const TournamentTerms& terms = tournament.terms;
    const Entry* own = tournament.LastEntryOf(viewer);
    // The user may have no entry, so the pointer is checked first. Being in isn't enough, as that
    // can be true before the start; the tournament has to be running as well.
    const bool plays = own && own->IsIn() && tournament.IsRunning();
    // Designated initializers have to follow the order in which the struct declares its fields, so
    // a new one must go in its proper place. Fields not named keep their defaults.
    _s_list_info row{.si_no = terms.Game(),
                     .gs_no = tournament.number,
                     .game_option_No = terms.option,
                     .tournament_id = tournament.number,
                     .table_no = TableNumberOf(tournament),
                     .icon_type = PrizeIcon(terms),
                     .name = terms.name,
                     .icon = IconBits(terms),
                     .buyin = terms.buy_in,
                     .fee = terms.fee,
                     .reg_players = int32(tournament.entries().size()),
                     .remain_players = tournament.Remaining(),
                     .time_start = int32(tournament.start()),
                     .time_start_reg = int32(tournament.OpensAt()),
                     .time_end = int32(tournament.end()),
                     .state = tournament.state(),
                     .late_reg_yn = terms.late_levels > 0,
                     .d_buyin_yn = terms.double_entry,
                     .startchip = terms.chips,
                     .lr_type = LateKind(tournament),
                     .lr_bi_value = uint8(terms.late_levels),
                     .lr_time = LateSeconds(tournament),
                     .prize_pool = tournament.Pool() + tournament.BountyPool(),
                     .max_players = terms.max_players,
                     .buyin_type = BuyInType(terms),
                     .is_sng_play = plays && terms.IsSingleTable(),
                     .is_mtt_play = plays && !terms.IsSingleTable(),
                     .tour_color = uint8(terms.featured),
                     .is_start = tournament.HasStarted(),
                     .is_multi_day_tour = terms.HasStages(),
                     .is_multi_day_buyin = terms.stop_level != 0,
                     .sng_player_cnt = terms.IsSingleTable() ? tournament.Remaining() : 0,
                     .sng_table_cnt = terms.IsSingleTable() ? 1 : 0};
    SetWinner(row, tournament);
    return row;
}

_s_mtt_list_info OpenRow(const Tournament& tournament) {
    auto row = ListedRow<_s_mtt_list_info>(tournament);
    row.buyin_ticket_name = TicketName(tournament.terms.ticket);
    // Only the highest mark used here, 3, puts a row on top, and only while it can be entered.
    // Both flags get the same value.
    row.top_option = row.is_top_pc = tournament.terms.featured == 3 && tournament.TakesEntries();
    return row;
}

_s_mtt_my_list_info OwnRow(const Tournament& tournament) {
    auto row = ListedRow<_s_mtt_my_list_info>(tournament);
    row.end_time = int32(tournament.end());
    SetWinner(row, tournament);
    return row;
}

_s_mtt_list_result_info ResultRow(const Tournament& tournament) {
    _s_mtt_list_result_info row{.data = PublicPart(tournament), .end_time = int32(tournament.end())};
    SetWinner(row, tournament);
    SetPrizeTickets(row, tournament);
    return row;
}

std::vector<Tournament*> OnOffer(World& world) {
    std::vector<Tournament*> all = Schedule::Of(world).All(Schedule::Kind::Scheduled);
    // Running tournaments stay in, as only finished ones are removed. The stable sort keeps the
    // schedule's order among equal starts.
    std::erase_if(all, std::mem_fn(&Tournament::IsOver));
    std::ranges::stable_sort(all, {}, &Tournament::start);
    return all;
}

std::map<int32_t, Attendance> AttendanceOf(World& world, TournamentTerms::Kind kind) {
    std::map<int32_t, Attendance> all;
    for (const Tournament* game : Schedule::Of(world).All(kind)) {
        if (game->IsOver()) continue;
        all[game->terms.option].players += game->Remaining();
        // The comparison adds 1 or 0, so a game with nobody left doesn't count as a table. Three
        // games of one option with 3, 1 and 0 players give 4 players at 2 tables.
        all[game->terms.option].tables += game->Remaining() > 0;
    }
    return all;
}

tour::_e_lr_state LateKind(const Tournament& tournament) {
    if (tournament.terms.late_levels == 0) return tour::_e_lr_state::none;
    // Before the start this is time even if entries are not being taken; end needs both a start
    // and closed entries.
    return tournament.HasStarted() && !tournament.TakesEntries() ? tour::_e_lr_state::end
                                                                 : tour::_e_lr_state::time;
}

int32_t LateSeconds(const Tournament& tournament) {
    // The length of the late period counted from the start, not the time that is left of it.
    return int32(tournament.LateUntil() - tournament.start());
}

// Ticket 0 means none and gives an empty name. Any other number has to be known to TicketKindOf,
// as its result is dereferenced unchecked.
wstring TicketName(int32_t ticket) { return ticket ? TicketKindOf(ticket)->name : ""; }

int32_t StageDepth(const Tournament& tournament) {
    constexpr int32 kFirstDay = 10, kFinal = 0;
    return tournament.terms.stop_level ? kFirstDay : kFinal;
}

std::vector<_s_blind> BlindRows(const Tournament& tournament) {
    const TournamentTerms& terms = tournament.terms;
    std::vector<_s_blind> rows;
    const auto add = [&](_s_blind row) {
        // Counts break rows too, so it moves ahead of the level. With the first break after level
        // 4, that level has index 3, the break 4 and level 5 index 5.
        row.dp_index = int32(rows.size());
        rows.push_back(row);
    };
    int64_t begins = tournament.start();
    for (int level = 1; level <= kLastLevel; ++level) {
        const auto [small, big, ante] = BlindsAt(level);
        add({.level = level, .sb = small, .bb = big, .ante = ante, .interval = LevelSeconds(terms)});
        // A break is listed behind the level in which it falls.
        const int64_t ends = EndOfLevel(terms, tournament.start(), level);
        // A level that takes longer than its playing time contains a break: with levels of 600
        // seconds, one from 1'000 to 1'900 lasts 900 and gets a break row. The exchange also moves
        // begins on to the next level, so it must stay in the part that is evaluated first. No
        // break is listed behind the last level.
        if (ends - std::exchange(begins, ends) > LevelSeconds(terms) && level < kLastLevel)
            add({.level = level, .interval = kBreakMinutes * 60, .break_time = true});
    }
    return rows;
}

std::vector<_s_prize_info> PrizeRows(const Tournament& tournament) {
    const std::vector<Prize> prizes = tournament.Prizes();
    std::vector<_s_prize_info> rows;
    for (size_t i = 0; i < prizes.size(); ++i) {
        // Equal prizes in a row share one line: 100, 50, 50, 20 gives the places 1, 2 to 3, and 4.
        // The test for 0 keeps the look back inside the list and makes sure rows.back() exists
        // below.
        if (i == 0 || prizes[i] != prizes[i - 1]) {
            rows.push_back({.ranking = int32(i + 1)});
            SetPrize(rows.back(), tournament.terms, prizes[i]);
        }
        rows.back().ranking_end = int32(i + 1);
    }
    return rows;
}

std::vector<Ranked> RanksOf(const Tournament& tournament) {
    std::vector<Ranked> ranks;
    for (const Entry* entry : tournament.Standings()) {
        const bool plays = entry->IsIn() && tournament.HasStarted();
        // Players still in have no final place yet, so they get their position in the standings.
        // This needs Standings to list them ahead of those who are out. Before the start, and for
        // those out, the entry's own place is used.
        ranks.push_back({entry, plays ? int32(ranks.size() + 1) : entry->place});
    }
    return ranks;
}

// Compares addresses, so just the user's last entry counts. Without an entry nothing matches and
// the result is 0, which callers can send as no rank.
int32_t RankOf(const Tournament& tournament, const User& user) {
    const Entry* own = tournament.LastEntryOf(user);
    for (const auto& [entry, rank] : RanksOf(tournament))
        if (entry == own) return rank;
    return 0;
}

}  // namespace sandbox
