/*
 * Answers questions about the rankings of venues and of their players, and lets scenarios change
 * which venue the players belong to. A schedule number holds both the kind of ranking and how many
 * periods ago it was; WhoIsAt turns it, a rank and the world's moves into a venue or player.
 * PlaceAt and PlayerAt build rows from that, and the answers either page through the ranks or
 * search them for one account. Membership is the one thing stored per user, and it decides whether
 * the user appears among the players.
 */
#include "sandbox/profile/rankings/venues.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/data/text.h"
#include "net/packets/lobby/ranking/venues.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/profile/rankings/people.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"

namespace sandbox {
namespace {

using namespace packets;

// A venue's account number is this plus its index, so the 48 venues take 900001 to 900048.
constexpr uint64 kFirstVenue = 900'001;
constexpr int kPlayers = 120;
constexpr const char* kNames[] = {"The Lantern",  "Full House", "Harbour Room",   "Blue Felt",
                                  "River Street", "The Kettle", "Nine of Hearts", "Copper Bell",
                                  "달빛 홀덤",    "Old Mill",   "The Signal",     "Paper Moon"};
constexpr const char* kQuarters[] = {"Harbour", "Old town", "Station", "Riverside"};
constexpr int kVenues = std::size(kNames) * std::size(kQuarters);

// Names change fastest and the quarter changes every twelve venues: 17 is name 5 in quarter 1,
// "The Kettle Old town". The index must stay below kVenues, or the quarter would be read past its
// array.
std::string NameOf(int venue) {
    return fmt::format("{} {}", kNames[size_t(venue) % std::size(kNames)],
                       kQuarters[size_t(venue) / std::size(kNames)]);
}
std::string AddressOf(int venue) {
    return fmt::format("{} Bridge Street, {}", 3 + venue * 2, kQuarters[size_t(venue) / std::size(kNames)]);
}

// --- Periods. Their numbers say whom they rank and how long ago.

constexpr int kPastPeriods = 9;
using Kind = _e_rank_type;
bool OfPlayers(Kind kind) { return kind == Kind::user_month || kind == Kind::user_week; }
bool OfWeeks(Kind kind) { return kind == Kind::place_week || kind == Kind::user_week; }
// The kind times 100 plus the periods gone by. BeforeOf and WhoIsAt split it again with % 100 and
// / 100, so the count has to stay below 100.
uint64 NumberOf(Kind kind, int before) { return uint64(kind) * 100 + uint64(before); }
int BeforeOf(uint64 schedule) { return int(schedule % 100); }

PeriodTexts TimeOf(const World& world, Kind kind, int before) {
    return PeriodOf(world, OfWeeks(kind) ? _e_ranking_date_type::_week_ : _e_ranking_date_type::_month_,
                    before);
}
// The text must be a readable date, as the result of ReadDate is used without a test. The callers
// here pass only what PeriodOf wrote.
uint64 UnixTime(const std::string& utc) { return uint64(engine::UnixSeconds(*engine::ReadDate(utc))); }
// Cuts the title out of the start's text: "2026-05-11 00:00:00" becomes "Week of 2026-05-11" for a
// week and "2026-05" for a month. The format is known only at run time because Say picks the
// wording, which must keep its {} for the date to show.
std::string TitleOf(User& user, Kind kind, int before) {
    const std::string start = TimeOf(user.world, kind, before).start;
    return OfWeeks(kind) ? fmt::format(fmt::runtime(Say(user, "Week of {}")), start.substr(0, 10))
                         : start.substr(0, 7);
}

// --- Places

int LengthOf(Kind kind) { return OfPlayers(kind) ? kPlayers : kVenues; }
// Adding 3 flattens the top: the first has 24691358025 points, and the second four fifths of that
// instead of half.
uint64 PointsAt(uint64 rank) { return 987'654'321'00 / (rank + 3); }
// Who has that rank: everybody stands there once, since 7 divides neither number.
int WhoIsAt(const World& world, uint64 schedule, uint64 rank) {
    const int moves = const_cast<World&>(world).parts.Get<RankingMoves>().count;
    // The kind inside the schedule number sets how many there are, 120 players or 48 venues. Each
    // move shifts the whole circle by one, so seven moves lift everybody one rank and send the
    // first to the last.
    return int((rank * 7 + schedule + uint64(moves)) % uint64(LengthOf(Kind(schedule / 100))));
}

// Ranks start at 1, since the prize is 5000000 divided by the rank: the fourth gets 1250000.
_s_place_rank_info PlaceAt(const World& world, uint64 schedule, uint64 rank) {
    const int venue = WhoIsAt(world, schedule, rank);
    return {kFirstVenue + uint64(venue),
            PointsAt(rank),
            rank,
            5'000'000 / rank,
            "",
            NameOf(venue),
            AddressOf(venue)};
}

_s_user_rank_info PlayerAt(User& viewer, uint64 schedule, uint64 rank) {
    const int who = WhoIsAt(viewer.world, schedule, rank);
    // Position 40 is kept for the viewer, but only while they belong to a venue. Otherwise the
    // ranked player of that index stands there, and the viewer is nowhere in the list.
    const User& user =
        who == 40 && viewer.parts.Get<Membership>().venue ? viewer : RankedPlayer(viewer.world, who);
    return {uint64(user.number),
            PointsAt(rank),
            rank,
            rank <= 10 ? 11 - rank : 0,
            kFirstVenue + uint64(who % kVenues),
            user.picture,
            user.nickname,
            Say(viewer, "Venue final"),
            1,
            rank <= 10 ? 3u : 0u};
}

// Four kinds with ten periods each, the running one first, make 40 schedules. All are built before
// the page is cut out, because total_size needs the whole count.
P_PUB_Schedule_Lists_RES Schedules(User& user, const P_PUB_Schedule_Lists_REQ& request) {
    auto reply = Echo<P_PUB_Schedule_Lists_RES>(request);
    std::vector<_s_schedule_info> all;
    for (const Kind kind : {Kind::place_month, Kind::user_month, Kind::place_week, Kind::user_week})
        for (int before = 0; before <= kPastPeriods; ++before) {
            const PeriodTexts time = TimeOf(user.world, kind, before);
            all.push_back({NumberOf(kind, before), kind, UnixTime(time.start), UnixTime(time.end),
                           TitleOf(user, kind, before)});
        }
    reply.total_size = uint32(all.size());
    // Pages count from 1, and page 0 is treated as the first. Page 3 with size 15 starts at entry
    // 30 and holds the last 10.
    for (size_t i = size_t(std::max(request.page - 1, 0)) * request.size;
         i < all.size() && reply.schedules.size() < request.size; ++i)
        reply.schedules.push_back(all[i]);
    return reply;
}

P_PUB_Rank_List_RES Ranking(User& user, const P_PUB_Rank_List_REQ& request) {
    constexpr int kRenewedAfter = 20;  // seconds
    auto reply = Echo<P_PUB_Rank_List_RES>(request);
    const auto total = uint64(LengthOf(request.type));
    // The dates and the length follow the type in the request, but who stands where follows the
    // kind in schedule_id, so the two have to agree.
    const PeriodTexts time = TimeOf(user.world, request.type, BeforeOf(request.schedule_id));
    reply.total_size = uint32(total);
    reply.total_prize = 100'000'000;
    reply.start_time = UnixTime(time.start);
    reply.end_time = UnixTime(time.end);
    // Tells the client that the answer holds for 20 seconds by the world's clock.
    reply.expire_time = uint64(user.world.clock.Utc() + kRenewedAfter);
    reply.title = TitleOf(user, request.type, BeforeOf(request.schedule_id));
    // Page 3 with size 20 begins at rank 41; for venues it ends at 48, as the loop also stops at
    // the total.
    const uint64 first = uint64(request.page - 1) * request.size + 1;
    for (uint64 rank = first; rank < first + request.size && rank <= total; ++rank)
        if (OfPlayers(request.type))
            reply.users.push_back(PlayerAt(user, request.schedule_id, rank));
        else
            reply.places.push_back(PlaceAt(user.world, request.schedule_id, rank));
    return reply;
}

// The rank of a given venue is found by trying all ranks. The reply starts out as "no data", and
// only a match clears that.
P_PUB_Rank_Place_Unit_RES OwnVenue(User& user, const P_PUB_Rank_Place_Unit_REQ& request) {
    auto reply = Echo<P_PUB_Rank_Place_Unit_RES>(request);
    reply.err = _e_lcs_err_t::common_db_no_data;
    for (uint64 rank = 1; rank <= uint64(kVenues); ++rank) {
        const _s_place_rank_info place = PlaceAt(user.world, request.schedule_id, rank);
        if (place.user_no != request.place_user_no) continue;
        reply.err = {};
        reply.rank = uint32(rank);
        reply.point = place.point;
        reply.reward_prize = place.reward_prize;
        reply.pub_name = place.pub_name;
        reply.pub_addr = place.pub_address;
    }
    return reply;
}

// Works like OwnVenue over the 120 players. A user without a venue is not among them, so asking
// for their own place gives common_db_no_data.
P_PUB_Rank_User_Unit_RES OwnPlace(User& user, const P_PUB_Rank_User_Unit_REQ& request) {
    auto reply = Echo<P_PUB_Rank_User_Unit_RES>(request);
    reply.err = _e_lcs_err_t::common_db_no_data;
    for (uint64 rank = 1; rank <= uint64(kPlayers); ++rank) {
        const _s_user_rank_info row = PlayerAt(user, request.schedule_id, rank);
        if (row.user_no != request.user_no) continue;
        reply.err = {};
        reply.rank = uint32(rank);
        reply.point = row.point;
        reply.reward_ticket_count = row.reward_ticket;
        reply.reward_ticket_name = row.ticket_name;
        reply.img = row.image;
        reply.nick_name = row.nick_name;
    }
    return reply;
}

P_PUB_Rank_Place_Search_RES Search(User& user, const P_PUB_Rank_Place_Search_REQ& request) {
    auto reply = Echo<P_PUB_Rank_Place_Search_RES>(request);
    // Length is counted in characters and not bytes, which matters for the Korean names. The error
    // also keeps the loop below from starting, so a word that is too short finds nothing.
    if (engine::CountCharacters(request.search_word) < 2) reply.err = _e_lcs_err_t::size_less_than_two;
    for (uint64 rank = 1; rank <= uint64(kVenues) && Succeeded(reply.err); ++rank) {
        const _s_place_rank_info place = PlaceAt(user.world, request.schedule_id, rank);
        // The match is on any part of the name and minds upper and lower case. Results come in
        // order of rank.
        if (place.pub_name.find(request.search_word) != std::string::npos) reply.places.push_back(place);
    }
    return reply;
}

// --- One venue

P_PUB_Place_Detail_Info_RES Detail(User& user, const P_PUB_Place_Detail_Info_REQ& request) {
    auto reply = Echo<P_PUB_Place_Detail_Info_RES>(request);
    const int venue = int(request.pub_user_no - kFirstVenue);
    // NameOf and AddressOf use the index without a test, so a number outside the venues has to
    // leave here.
    if (request.pub_user_no < kFirstVenue || venue >= kVenues) {
        reply.err = _e_lcs_err_t::does_not_exist_user;
        return reply;
    }
    reply.pub_name = NameOf(venue);
    reply.pub_addr = AddressOf(venue);
    reply.pub_addr_detail = Say(user, "2nd floor");
    reply.phone = fmt::format("02-555-{:04}", 1000 + venue);
    reply.introduction = Say(user,
                             "Two tables of hold'em every evening from six, a tournament on Saturdays, and "
                             "tea for those who fold.");
    // A venue stands once in each ranking, so two kinds with three finished periods give six
    // entries.
    for (const Kind kind : {Kind::place_month, Kind::place_week})
        for (int before = 1; before <= 3; ++before)
            for (uint64 rank = 1; rank <= uint64(kVenues); ++rank) {
                const _s_place_rank_info place = PlaceAt(user.world, NumberOf(kind, before), rank);
                if (place.user_no == request.pub_user_no)
                    reply.rank_infos.push_back({NumberOf(kind, before), TitleOf(user, kind, before), kind,
                                                uint32(rank), place.point, place.reward_prize});
            }
    return reply;
}

P_PUB_Place_Detail_Info_Past_History_RES Shares(User& user,
                                                const P_PUB_Place_Detail_Info_Past_History_REQ& request) {
    auto reply = Echo<P_PUB_Place_Detail_Info_Past_History_RES>(request);
    // Stays 0 when the venue is not in that ranking, and then every share is 0 too.
    uint64 prize = 0;
    for (uint64 rank = 1; rank <= uint64(kVenues); ++rank)
        if (const auto place = PlaceAt(user.world, request.schedule_id, rank);
            place.user_no == request.pub_user_no)
            prize = place.reward_prize;
    // The sum of 1/1 to 1/12, so that the twelve shares together come to about the whole prize. Of
    // 5000000 the first gets 1611240 and the second 805620.
    constexpr double kParts = 3.1032;  // of 1/1 to 1/12
    for (uint32 rank = 1; rank <= 12; ++rank) {
        // The asking user is put fifth. The others are 11 indices apart and span fewer than 250,
        // so none of them appears twice.
        const User& player =
            rank == 5 ? user : RankedPlayer(user.world, int(rank * 11 + request.schedule_id));
        reply.history_list.push_back({rank, uint64(player.number), player.nickname, 4'200 / rank,
                                      uint64(double(prize) / kParts / rank)});
    }
    return reply;
}

P_PUB_Ranking_List_RES Running(User& user, const P_PUB_Ranking_List_REQ& request) {
    auto reply = Echo<P_PUB_Ranking_List_RES>(request);
    // Only the running period of the two venue rankings, each with its present leader; the
    // players' rankings are not listed.
    for (const Kind kind : {Kind::place_week, Kind::place_month}) {
        const PeriodTexts time = TimeOf(user.world, kind, 0);
        const _s_place_rank_info first = PlaceAt(user.world, NumberOf(kind, 0), 1);
        _s_ranking_info info{NumberOf(kind, 0), kind, UnixTime(time.end), UnixTime(time.start),
                             TitleOf(user, kind, 0)};
        info.total_prize = 100'000'000;
        info.name = first.pub_name;
        info.point = first.point;
        info.pub_user_no = first.user_no;
        info.pub_address = first.pub_address;
        reply.ranking_list.push_back(std::move(info));
    }
    return reply;
}

P_PUB_User_Info_RES WhereTheyBelong(User& user, const P_PUB_User_Info_REQ& request) {
    auto reply = Echo<P_PUB_User_Info_RES>(request);
    User* asked = user.world.FindUser(int64(request.user_no));
    reply.place_user_no = asked ? uint64(asked->parts.Get<Membership>().venue) : 0;
    // An unknown account and one without a venue both end up with 0 and get the same error.
    if (!reply.place_user_no) reply.err = _e_lcs_err_t::does_not_exist_user;
    return reply;
}

const Answers<User> venue_rows{
    Answer<P_PUB_Schedule_Lists_REQ>(Schedules),
    Answer<P_PUB_Rank_List_REQ>(Ranking),
    Answer<P_PUB_Rank_Place_Unit_REQ>(OwnVenue),
    Answer<P_PUB_Rank_User_Unit_REQ>(OwnPlace),
    Answer<P_PUB_Rank_Place_Search_REQ>(Search),
    Answer<P_PUB_Place_Detail_Info_REQ>(Detail),
    Answer<P_PUB_Place_Detail_Info_Past_History_REQ>(Shares),
    Answer<P_PUB_Ranking_List_REQ>(Running),
    Answer<P_PUB_User_Info_REQ>(WhereTheyBelong),
};

// --- What scenarios can say

Action TellPlayers(_e_noti_type type, int64 venue) {
    return [=](World& world) {
        // Only players with a lobby connection are changed and told; the others keep the
        // membership they had. The loop sees the users as const, so each is looked up again by
        // number to be written to.
        for (const auto& [number, user] : world.users()) {
            if (!user.lobby) continue;
            // Set before the notice goes out, so that whatever the client asks next already meets
            // the new membership.
            world.FindUser(number)->parts.Get<Membership>().venue = venue;
            P_PUB_NOTIFY notice;
            notice.user_no = uint64(number);
            notice.place_user_no = uint64(venue);
            notice.type = type;
            world.FindUser(number)->Send(notice);
        }
    };
}

const Words venue_words{
    {"venue", "joined | changed | left | refused    what becomes of the players' membership",
     [](Arguments& arguments) -> Action {
         // Joining and changing both name the venue with index 5, number 900006. Leaving and being
         // refused store 0, which PlayerAt and WhereTheyBelong read as no venue.
         if (arguments.Take("joined")) return TellPlayers(_e_noti_type::pub_join, int64(kFirstVenue) + 5);
         if (arguments.Take("changed"))
             return TellPlayers(_e_noti_type::place_info_modify, int64(kFirstVenue) + 5);
         if (arguments.Take("left")) return TellPlayers(_e_noti_type::place_withdrawal, 0);
         if (arguments.Take("refused")) return TellPlayers(_e_noti_type::join_reject, 0);
         throw ScenarioError("joined, changed, left or refused?");
     }},
};

}  // namespace

// Gives the web history in the same reply type as the lobby's boards, with venues standing in as
// the finishers. A dateType of 1 means weeks and anything else months; the running period is left
// out because the count starts at 1.
KRV_RANKING_HISTORYLIST_RES PastVenuePeriods(User& user, const KRV_RANKING_HISTORYLIST_REQ& request) {
    const Kind kind = request.dateType == 1 ? Kind::place_week : Kind::place_month;
    KRV_RANKING_HISTORYLIST_RES reply;
    for (int before = 1; before <= kPastPeriods; ++before) {
        HISTORYLIST_Info period;
        period.rhno = int32(NumberOf(kind, before));
        period.title = TitleOf(user, kind, before);
        period.start_time = TimeOf(user.world, kind, before).start;
        period.end_time = TimeOf(user.world, kind, before).end;
        period.rank_type = kVenueRankings;
        reply.ranking_list.push_back(period);
        for (uint64 rank = 1; rank <= 3; ++rank) {
            const _s_place_rank_info place = PlaceAt(user.world, NumberOf(kind, before), rank);
            HISTORYUSER_Info best;
            // Ties the finisher to its period, as the two lists are sent side by side.
            best.rhno = period.rhno;
            best.uno = int64(place.user_no);
            best.rank = int32(rank);
            best.nickname = place.pub_name;
            reply.rank_list.push_back(best);
        }
    }
    return reply;
}

}  // namespace sandbox
