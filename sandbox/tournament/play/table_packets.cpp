/*
 * Turns the books of a tournament and its entries into the packets shown at its tables. The
 * functions take the books as const, fill a packet and leave the sending to the caller. Names of
 * tournaments, tickets and honours pass through Say for the user who will read them. RewardOf is
 * the largest: it fills in the place and the terms of a re-entry itself and leaves prize, honours,
 * bounties and time attack to the helpers above it.
 */
#include "sandbox/tournament/play/table_packets.h"

#include <fmt/format.h>

#include "sandbox/lobby/wording.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/server/user.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {

using namespace packets;

namespace {

constexpr size_t kRanksInBreak = 50, kPreysShown = 30;  // more wouldn't fit into a frame

void AddPrize(P_TGM_Reward_NOTI& reward, const TournamentTerms& terms, const Entry& entry) {
    const Prize& prize = entry.prize;
    // A ticket goes before money: with both, only the ticket is shown. With neither, the fields
    // keep their defaults.
    if (prize.ticket) {
        reward.first_type = TicketsFor(terms.currency);
        reward.first_amount = 1;
        reward.first_name = Say(*entry.user, TicketName(prize.ticket));
    } else if (prize.money) {
        reward.first_type = terms.currency;
        reward.first_amount = prize.money;
    }
}

void AddHonours(P_TGM_Reward_NOTI& reward, const Entry& entry) {
    constexpr int32 kBadge = 3, kFrame = 4;  // as the client numbers them
    if (entry.badge == 0) return;
    reward.item_category_1 = kBadge;
    reward.item_name_1 = Say(*entry.user, "Champion's badge");
    reward.item_img_code_1 = entry.badge;
    // A frame is looked at only when there is a badge, so it can take the second place without
    // leaving the first one empty.
    if (entry.frame == 0) return;
    reward.item_category_2 = kFrame;
    reward.item_name_2 = Say(*entry.user, "Champion's frame");
    reward.item_img_code_2 = entry.badge;
    reward.item_lv_2 = entry.frame;
}

void AddBounties(P_TGM_Reward_NOTI& reward, const TournamentTerms& terms, const Entry& entry) {
    reward.total_preys_count = int16(entry.preys.size());
    for (const auto& [prey, paid] : entry.preys) {
        reward.bounty_prize += paid;
        // The loop goes on past the limit because the sum has to cover every prey: with 35 of
        // them, 30 are listed, but the count says 35 and the prize adds up all 35.
        if (reward.preys.size() == kPreysShown) continue;
        const User& user = *prey->user;
        reward.preys.push_back(
            {user.number, user.nickname, user.picture, paid, prey->number, {}, user.country});
    }
    // Has to follow the loop, whose sum it subtracts. Of 900 won, with 700 paid for preys, 200
    // remain.
    reward.win_bounty_prize = entry.bounties_won - reward.bounty_prize;  // the winner's own
    if (terms.bounty) reward.bounty_type = terms.currency;
}

void AddTimeAttack(P_TGM_Reward_NOTI& reward, const Tournament& book, const Entry& entry) {
    reward.is_png_insurance = entry.stake.insured;
    reward.is_png_png_ticket = entry.stake.tickets > 0;
    const auto attack = entry.user->parts.Get<TimeAttack>().Info(book.now());
    reward.png_ta_point_cur = attack.cur_point;
    reward.png_ta_point_max = attack.rank_point;
    // Filled in only while rank_point isn't zero; otherwise the field keeps its default.
    if (attack.rank_point) reward.png_ta_point = TimeAttack::PointsFor(book.terms.buy_in, entry.place);
}

// A single table's name ends with its number, which clients cut off; that of a pick-and-go is its channel.
std::string NumberedName(const Tournament& book, const std::string& name) {
    const bool is_channel = book.terms.kind == TournamentTerms::Kind::PickAndGo;
    // A pick-and-go keeps only the first word: "Alpha Six" with number 12 becomes "Alpha 12". In a
    // name without a space, find gives npos and substr keeps the whole name.
    return fmt::format("{} {}", is_channel ? name.substr(0, name.find(' ')) : name, book.number);
}

}  // namespace

// A place that is booked counts first. Who is still in has the current rank. Who is out is counted
// from the bottom: of 10 entries, the one with out_as 1 is 10th and the one with out_as 2 is 9th.
// If an 11th enters, they drop to 11th and 10th.
int32_t PlaceSoFar(const Tournament& book, const Entry& entry) {
    if (entry.place) return entry.place;
    return entry.IsIn() ? RankOf(book, *entry.user) : int32(book.entries().size()) + 1 - entry.out_as;
}

P_TGM_Tour_Data_Info TournamentData(const Tournament& book, User& reader) {
    P_TGM_Tour_Data_Info data;
    data.buyin = book.terms.buy_in;
    data.fee = book.terms.fee;
    data.prize_guarantee = book.terms.guarantee;
    data.tour_name = Say(reader, book.terms.name);
    if (book.terms.IsSingleTable()) data.tour_name = NumberedName(book, data.tour_name);
    data.mtt_sit_out_block_lv = book.terms.sit_out_level;
    return data;
}

P_TGM_Level_NOTI LevelOf(const Tournament& book) {
    // At the last level the next one is the same level again, so the blinds are never looked up
    // beyond kLastLevel.
    const int level = book.Level(), next_level = std::min(level + 1, kLastLevel);
    const Blinds now = BlindsAt(level), next = BlindsAt(next_level);
    // A break comes next in two cases: add-ons are sold and this is level late_levels, or the
    // terms have a break at the moment when this level's clock runs out.
    const bool add_ons_next = book.terms.add_ons > 0 && level == book.terms.late_levels;
    P_TGM_Level_NOTI push;
    push._tour_no = book.number;
    // _curInterval is what is left of the current level, while the other two intervals are the
    // length of a whole level.
    push._levelInfo = {
        ._curLevel = level,
        ._curSB = now.small,
        ._curBB = now.big,
        ._curAnte = now.ante,
        ._curInterval = book.SecondsToNextLevel(),
        .curBlindInterval = LevelSeconds(book.terms),
        ._nextLevel = next_level,
        ._nextSB = next.small,
        ._nextBB = next.big,
        ._nextAnte = next.ante,
        ._nextInterval = LevelSeconds(book.terms),
        .nextIsBreakTime = add_ons_next || IsBreak(book.terms, book.now() + book.SecondsToNextLevel())};
    return push;
}

P_Registration_CMD RegistrationOffer(const Tournament& book, bool is_open) {
    P_Registration_CMD offer;
    offer.show_btn = is_open;
    offer.buyin = book.terms.buy_in;
    offer.fee = book.terms.fee;
    offer.d_buyin_yn = book.terms.double_entry;
    offer.start_chip = book.terms.chips;
    return offer;
}

// The type depends on the time to decide and on the rebuys left. With 20 seconds and two left it
// is end_rebuy_double, with 20 seconds and one left end_rebuy_single, and with no seconds
// play_rebuy_single, however many are left. With none left isOn is false, so read that before the
// type.
P_TGM_Rebuy_CMD RebuyOffer(const Tournament& book, const Entry& entry, int seconds) {
    using enum _e_mtt_rebuy_type;
    const int left = book.RebuysLeft(entry);
    P_TGM_Rebuy_CMD offer;
    offer.isOn = offer.is_single_buyin = left > 0;
    offer.is_double_buyin = seconds > 0 && left > 1;
    offer.rebuy_ty = offer.is_double_buyin      ? end_rebuy_double
                     : seconds > 0 && left == 1 ? end_rebuy_single
                                                : play_rebuy_single;
    offer.rebuy_currency = book.terms.buy_in;
    offer.add_chips = offer.play_rebuy_allow_chips = book.terms.chips;
    offer.end_rebuy_remain_times = seconds;
    offer.rebuy_cnt = entry.rebuys;
    offer.rebuy_max_cnt = book.terms.rebuys;
    return offer;
}

_e_mtt_addon_type AddOnType(const TournamentTerms& terms) {
    return terms.add_ons > 1 ? _e_mtt_addon_type::d_addon : _e_mtt_addon_type::s_addon;
}

P_GENERAL_Rank_Change_NOTI ClimbOf(const Entry& entry) {
    P_GENERAL_Rank_Change_NOTI news;
    if (entry.climbed == 0) return news;
    for (const Board& board : BoardsOf(_e_ranking_rank_type::_mtt_)) {
        // The entry keeps the number of places gained, so the old rank is worked out backwards:
        // now 5th after climbing 3 means 8th before. A rank of 0 means that the user isn't on the
        // board, which is then left out.
        const uint32 now = RankOn(board, *entry.user), before = now + uint32(entry.climbed);
        if (now != 0 && board.status == _e_ranking_status_type::_start_)
            news.rank_change_info_list.push_back({board.id, board.title, board.type, before, now,
                                                  ScoreAt(board, before), ScoreAt(board, now)});
    }
    return news;
}

P_TGM_Reward_NOTI RewardOf(const Tournament& book, const Entry& entry) {
    using Paid = tour::_e_buyin_type;
    using Pay = TournamentTerms::Pay;
    const TournamentTerms& terms = book.terms;
    P_TGM_Reward_NOTI reward;
    reward.tournament_name = Say(*entry.user, terms.name);
    // Rank 0 stands for an entry whose place isn't settled because its player may come back. With
    // one re-entry allowed, entry number 1 may do so and number 2 may not; once the books take no
    // more entries, nobody may.
    const bool may_enter_again = book.TakesEntries() && entry.number <= terms.re_entries;
    reward.rank = may_enter_again ? 0 : PlaceSoFar(book, entry);
    reward.winning_hand = entry.last_cards;
    reward.is_mtt_end = !book.IsRunning();
    reward.is_bubble_protection = book.IsProtected(entry);
    reward.is_bubble_protection_tour = terms.bubble_protection;
    AddPrize(reward, terms, entry);
    AddHonours(reward, entry);
    AddBounties(reward, terms, entry);
    if (terms.kind == TournamentTerms::Kind::PickAndGo) AddTimeAttack(reward, book, entry);

    // What a re-entry would be.
    reward.re_entry_cnt = int8(terms.re_entries);
    reward.entry_no = int8(entry.number);
    reward.buyin = terms.buy_in;
    reward.fee = terms.fee;
    reward.start_game_chip = terms.chips;
    reward.isEnableDoubleBuyin = terms.double_entry;
    // The order decides: MoneyOrTicket wins even if the terms name a ticket, a ticket wins over
    // poker chips, and gold is what remains.
    reward.buyin_type = terms.pay == Pay::MoneyOrTicket ? Paid::all
                        : terms.ticket                  ? Paid::ticket
                        : terms.ForPokerChips()         ? Paid::poker_chip
                                                        : Paid::gold;
    reward.is_holdem_pub = terms.pay == Pay::NamedTicket;
    if (reward.is_holdem_pub) {
        reward.holdem_pub_ticket_name = Say(*entry.user, TicketName(terms.ticket));
        reward.holdem_pub_ticket_cnt = TicketsHeld(*entry.user, terms.ticket);
    }
    return reward;
}

P_TGM_Break_Time_Info_RES StandingsInBreak(const Tournament& book, int table) {
    P_TGM_Break_Time_Info_RES reply;
    reply.table_no = TableNumberOf(book, table);
    for (const auto& [entry, rank] : RanksOf(book)) {
        // Stopping here relies on RanksOf listing those still in before those who are out.
        if (!entry->IsIn()) break;
        const MTT_InGame_Rank_Change row{.user_name = entry->user->nickname,
                                         .user_no = entry->user->number,
                                         .seatIdx = uint8(entry->seat),
                                         .flag = entry->user->country,
                                         .ranking = rank,
                                         .stack = entry->stack,
                                         .entry_no = uint8(entry->number),
                                         .bounty_cnt = entry->bounties_won};
        if (reply.rank_list_data.size() < kRanksInBreak) reply.rank_list_data.push_back(row);
        // Not limited like the list above, so the loop has to run on past it: a player at this
        // table who is 60th still gets a row here.
        if (entry->table == table) reply.table_list_data.push_back(row);
    }
    return reply;
}

}  // namespace sandbox
