// Live events. The leagues are made up, around today; their satellites, their past and the leader board are
// the schedule's own tournaments.
#include <fmt/format.h>

#include "engine/base/files.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/web/event_history.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/schedule/programme.h"
#include "sandbox/tournament/schedule/time_attack.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int64_t kLiveDay = 86'400;
using Words5 = std::array<const char*, 5>;  // EN, TC, SC, KO, JP

// The days are offsets from the present day, so the leagues keep their distance from today
// whenever the program runs.
struct League {
    int32 number;
    Words5 name, memo;
    const char* picture;
    int first_day, last_day;  // from today
};
// Numbers must run from 1 without gaps and in this order, because EventDescription looks for a
// league at its number minus 1. The first league also lends its dates to RunningEvents and
// TournamentLeaders, and PastLeagues borrows the pictures of the other two.
constexpr League kLeagues[] = {
    {1,
     {"Harbour Festival", "海港撲克節", "海港扑克节", "하버 페스티벌", "ハーバーフェスティバル"},
     {"Two weeks of poker by the sea.", "為期兩週的海濱撲克盛會。", "为期两周的海滨扑克盛会。",
      "바닷가에서 펼쳐지는 2주간의 포커 축제.", "海辺で楽しむ2週間のポーカー。"},
     "harbour.png",
     -5,
     9},
    {2,
     {"Alpine Open", "阿爾卑斯公開賽", "阿尔卑斯公开赛", "알파인 오픈", "アルパインオープン"},
     {"Deep stacks, high up in the mountains.", "高山之上的深籌碼賽事。", "高山之上的深筹码赛事。",
      "높은 산에서 즐기는 딥스택.", "山の上のディープスタック。"},
     "alpine.png",
     30,
     36},
    {3,
     {"Desert Nights", "沙漠之夜", "沙漠之夜", "데저트 나이츠", "デザートナイツ"},
     {"The programme will follow.", "賽程稍後公布。", "赛程稍后公布。", "일정은 추후 공개됩니다.",
      "日程は後日発表します。"},
     "desert.png",
     80,
     84},
};

// Here league is a League number, not an index into kLeagues. The vector of tags is what keeps the
// table below from being constexpr.
struct LeagueEvent {
    int32 number, league;
    Words5 title;
    int first_day, last_day;
    std::vector<int32_t> tags;
};
// EventsOfLeague sends events in this order. EventDescription takes the first with the number
// asked for, so a number must not occur twice, even in different leagues.
const LeagueEvent kLeagueEvents[] = {
    {13,
     1,
     {"Main Event", "主賽事", "主赛事", "메인 이벤트", "メインイベント"},
     4,
     9,
     {kSatelliteTag, kSeriesTag}},
    {11, 1, {"Opening Cup", "開幕盃", "开幕杯", "오프닝 컵", "オープニングカップ"}, -4, -3, {kDailyTag}},
    {12,
     1,
     {"Bounty Regatta", "賞金帆船賽", "赏金帆船赛", "바운티 레가타", "バウンティレガッタ"},
     -1,
     2,
     {kBountyTag}},
    {21,
     2,
     {"Summit Omaha", "巔峰奧馬哈", "巅峰奥马哈", "서밋 오마하", "サミットオマハ"},
     30,
     32,
     {kOmahaTag}},
    {22, 2, {"High Roller", "豪客賽", "豪客赛", "하이롤러", "ハイローラー"}, 33, 36, {}},
};

// One text per language, in the order of Words5; {0} becomes the league's name and {1} its memo.
// They are parsed at run time, so a stray brace or a {2} would compile but throw when the text is
// asked for.
constexpr Words5 kEventText = {
    "<b>{0}</b>\n{1}\n\nDoors open at noon, and cards are in the air at two. Everybody begins with 50,000 "
    "chips, "
    "and levels last 40 minutes.\n\nBring an identity card, and your ticket if you have won one online.",
    "<b>{0}</b>\n{1}\n\n中午開放入場，下午兩點開賽。起始籌碼 50,000，每級 40 "
    "分鐘。\n\n請攜帶身分證件及線上贏得的門票。",
    "<b>{0}</b>\n{1}\n\n中午开放入场，下午两点开赛。起始筹码 50,000，每级 40 "
    "分钟。\n\n请携带身份证件及线上赢得的门票。",
    "<b>{0}</b>\n{1}\n\n정오에 입장하고 오후 2시에 시작합니다. 시작 칩은 50,000, 레벨은 40분입니다.\n\n"
    "신분증과 온라인에서 획득한 티켓을 지참하세요.",
    "<b>{0}</b>\n{1}\n\n正午開場、14時開始です。開始チップは50,000、レベルは40分です。\n\n"
    "身分証と、オンラインで獲得したチケットをお持ちください。"};

// Gives midnight UTC. At second 200,000 the day is 2, so an offset of -1 gives 86,400. Dividing
// first is what drops the time of day.
int64_t DayFromToday(World& world, int days) { return (world.clock.Utc() / kLiveDay + days) * kLiveDay; }

P_Live_Event_RES RunningEvents(User& user, const P_Live_Event_REQ&) {
    constexpr int32 kLeaderBoard = 1, kLiveEvent = 2, kRakeRace = 3;
    P_Live_Event_RES reply;
    // All three types get the same period, that of the first league.
    for (const int32 type : {kLeaderBoard, kLiveEvent, kRakeRace})
        reply.list.push_back({type, 1, DayFromToday(user.world, kLeagues[0].first_day),
                              DayFromToday(user.world, kLeagues[0].last_day)});
    return reply;
}

P_Live_Event_Info_RES Leagues(User& user, const P_Live_Event_Info_REQ&) {
    P_Live_Event_Info_RES reply;
    // Names, pictures and memos go out as parallel lists with one item per language, so the single
    // picture is repeated five times.
    for (const League& league : kLeagues)
        reply.list.push_back({league.number,
                              {league.name.begin(), league.name.end()},
                              List<string>(league.name.size(), league.picture),
                              DayFromToday(user.world, league.first_day),
                              DayFromToday(user.world, league.last_day),
                              {league.memo.begin(), league.memo.end()}});
    return reply;
}

Json EventsOfLeague(User& user, const WebCall& call) {
    const auto day = [&](int days) { return UtcText(DayFromToday(user.world, days)).substr(0, 10); };
    Json list = Json::array();
    for (const LeagueEvent& event : kLeagueEvents) {
        if (event.league != call.Number("groupno")) continue;
        Json langs = Json::array();
        // The size before the push gives the language number, from 1 for English to 5 for
        // Japanese, which is also how EventDescription reads lang.
        for (const char* title : event.title)
            langs.push_back({{"lang", langs.size() + 1},
                             {"title", title},
                             {"period", day(event.first_day) + "~" + day(event.last_day)},
                             {"img0", ""}});
        // The state is 1 before the first day, 2 from the first day through the last, and 3
        // afterwards. Event 13 starts in 4 days and gets 1, event 12 runs from -1 to 2 and gets 2,
        // event 11 ended at -3 and gets 3.
        list.push_back({{"no", event.number},
                        {"state", event.first_day > 0   ? 1
                                  : event.last_day >= 0 ? 2
                                                        : 3},
                        {"tags", fmt::format("{}", fmt::join(event.tags, ","))},
                        {"langs", langs}});
    }
    return {{"list", list}};
}

Json EventDescription(User&, const WebCall& call) {
    const auto event = std::ranges::find(kLeagueEvents, call.Number("no"), &LeagueEvent::number);
    // An unknown number has to leave here, since event then points past the end of the table.
    if (event == std::end(kLeagueEvents)) return {{"result", -1}};
    const League& league = kLeagues[event->league - 1];
    // A language outside 1 to 5 goes to the nearest end: 0 gives the English text and 9 the
    // Japanese one.
    const size_t language = size_t(std::clamp<int64_t>(call.Number("lang"), 1, 5) - 1);
    return {{"img1", league.picture},
            {"con",
             fmt::format(fmt::runtime(kEventText[language]), league.name[language], league.memo[language])}};
}

HttpReply LeaguePicture(const WebCall& call) {
    // Any folders in the last part are dropped and only the file name is looked up. The call must
    // have at least one part.
    const auto name = std::filesystem::path(call.parts.back()).filename();
    const auto picture = engine::ReadFile(engine::ContentFolder() / "art/live-events" / name);
    return picture ? HttpReply{.kind = "image/png", .body = *picture} : HttpReply{.status = 404};
}

// --- The past

bool IsPlayedOut(const Tournament& one) {
    // A paused tournament counts as well, as its day of play is done. EndOfPlay and PastPrizes
    // have their own treatment for one that goes on later.
    return (one.IsOver() && !one.cancelled()) || one.state() == Tournament::State::pause;
}

// Those for gold: the service has no word for a list in another currency. Group 0 is all of them.
std::vector<const Tournament*> PastOf(World& world, int64_t group) {
    std::vector<const Tournament*> past;
    for (const Tournament* one : Schedule::Of(world).All(Schedule::Kind::Scheduled)) {
        const bool turbo = one->terms.speed != TournamentTerms::Speed::normal;
        // The sum 1 + turbo is 1 at normal speed and 2 at any other, so groups 1 and 2 divide what
        // group 0 holds. Another group number gives an empty list.
        if (IsPlayedOut(*one) && !one->terms.ForPokerChips() && (group == 0 || group == 1 + turbo))
            past.push_back(one);
    }
    return past;
}

// While end() is 0, the end is worked out from the levels: with stop_level 13 it is the end of
// level 12, counted from the start.
int64_t EndOfPlay(const Tournament& one) {
    return one.end() ? one.end() : EndOfLevel(one.terms, one.start(), one.terms.stop_level - 1);
}
int32 StepOf(const Tournament& one) { return one.terms.stop_level ? 10 : 0; }

KRV_EVENTHISTORY_GROUPLIST_RES PastLeagues(User& user, const KRV_EVENTHISTORY_GROUPLIST_REQ&) {
    KRV_EVENTHISTORY_GROUPLIST_RES reply;
    for (const int32 number : {1, 2}) {
        const auto past = PastOf(user.world, number);
        // An empty group is left out of the reply. The test is also needed for std::ranges::min
        // below, which is undefined on an empty range.
        if (past.empty()) continue;
        EVENTHISTORY_GROUPLIST& group = reply.list.emplace_back();
        group.group_no = number;
        group.group_title = Say(user, number == 1 ? "Classic Series" : "Turbo Series");
        // The group number serves as an index here, not as a league number: group 1 shows
        // alpine.png and group 2 desert.png.
        group.group_img = kLeagues[number].picture;
        // The projection makes min compare start times and not pointers, so this is the earliest
        // start in the group.
        group.start_date = UtcText(std::ranges::min(past, {}, &Tournament::start)->start());
        group.end_date = UtcText(user.world.clock.Utc());
        group.total_tno = int32(past.size());
        for (const Tournament* one : past) {
            group.total_value += one->Pool();
            group.total_enroll += int32(one->entries().size());
        }
    }
    return reply;
}

KRV_EVENTHISTORY_LIST_RES PastTournaments(User& user, const KRV_EVENTHISTORY_LIST_REQ& request) {
    KRV_EVENTHISTORY_LIST_RES reply;
    for (const Tournament* one : PastOf(user.world, request.groupNo)) {
        // The three lists of the reply are tied together by tno. A tournament without a winner has
        // no row in first_user_list, so rows cannot be matched by position.
        reply.tour_list.push_back({.tno = one->number,
                                   .title = Say(user, one->terms.name),
                                   .end_date = UtcText(EndOfPlay(*one)),
                                   .buyin = one->terms.Price(),
                                   .enroll = int32(one->entries().size()),
                                   .step_no = StepOf(*one),
                                   .user_flag = one->LastEntryOf(user) != nullptr,
                                   .ticket_no = one->terms.prize_ticket});
        reply.prize_list.push_back({.tno = one->number, .total_value = one->Pool()});
        if (const Entry* winner = one->Winner())
            reply.first_user_list.push_back({.tno = one->number,
                                             .uno = winner->user->number,
                                             .nickname = winner->user->nickname,
                                             .img = winner->user->picture});
    }
    return reply;
}

KRV_EVENTHISTORY_INFO_RES PastInformation(User& user, const KRV_EVENTHISTORY_INFO_REQ& request) {
    KRV_EVENTHISTORY_INFO_RES reply;
    const Tournament* one = Schedule::Of(user.world).Find(request.tourNo);
    // An unknown number gives an empty list and no error.
    if (!one) return reply;
    const TournamentTerms& terms = one->terms;
    // An add-on and a rebuy are both priced at the buy-in, and a rebuy brings the starting chips
    // again. Both break times are 0 unless the tournament rests hourly. The fields must be named
    // in the order of their declaration, as C++ demands.
    reply.list.push_back({.tno = one->number,
                          .end_time = UtcText(EndOfPlay(*one)),
                          .buyin = terms.Price(),
                          .enroll = int32(one->entries().size()),
                          .step_no = StepOf(*one),
                          .total_value = one->Pool(),
                          .start_chip = terms.chips,
                          .si_no = int32(terms.Game()),
                          .min_register = terms.min_players,
                          .max_register = terms.max_players,
                          .blindup_sec = LevelSeconds(terms),
                          .break_time1 = terms.RestsHourly() ? kBreakAtMinute : 0,
                          .break_time2 = terms.RestsHourly() ? kBreakMinutes : 0,
                          .num_reentry = terms.re_entries,
                          .reentry_count = terms.re_entries,
                          .enable_addon = terms.add_ons > 0,
                          .num_addon = terms.add_ons,
                          .chip_addon = terms.AddOnChips(),
                          .gold_addon = terms.buy_in,
                          .enable_rebuyin = terms.rebuys > 0,
                          .num_rebuyin = terms.rebuys,
                          .chip_rebuyin = terms.chips,
                          .gold_rebuyin = terms.buy_in,
                          .ticket_no = terms.prize_ticket});
    return reply;
}

KRV_EVENTHISTORY_BLIND_RES PastBlinds(User& user, const KRV_EVENTHISTORY_BLIND_REQ& request) {
    KRV_EVENTHISTORY_BLIND_RES reply;
    const Tournament* one = Schedule::Of(user.world).Find(request.tourNo);
    // Testing one in the condition means that an unknown tournament gives no levels. The blinds
    // depend on the level alone; the tournament decides only how long a level lasts.
    for (int level = 1; one && level <= kLastLevel; ++level) {
        const Blinds blinds = BlindsAt(level);
        reply.list.push_back({.level = level,
                              .sb_amt = blinds.small,
                              .bb_amt = blinds.big,
                              .ante = blinds.ante,
                              .interval_sec = LevelSeconds(one->terms)});
    }
    return reply;
}

KRV_EVENTHISTORY_PRIZE_RES PastPrizes(User& user, const KRV_EVENTHISTORY_PRIZE_REQ& request) {
    KRV_EVENTHISTORY_PRIZE_RES reply;
    const Tournament* one = Schedule::Of(user.world).Find(request.tourNo);
    if (!one) return reply;
    for (const Entry* entry : one->Standings()) {
        const Prize& prize = entry->prize;
        // A ticket won is sent as one piece of the currency ticket, and money in the tournament's
        // own currency.
        EVENTHISTORY_PRIZE row{.rank = entry->place,
                               .nickname = entry->user->nickname,
                               .currency = int32(prize.ticket ? _e_currency::ticket : one->terms.currency),
                               .value = prize.ticket ? 1 : prize.money,
                               .valuestr = Say(user, TicketName(prize.ticket)),
                               .user_flag = entry->user == &user};
        if (one->terms.stop_level && entry->IsIn()) {  // goes on to the next day, with these chips
            // This overwrites the prize set above: a player still in with 85,000 chips is sent
            // with rank 0, currency tq_chip and value 85000.
            row.rank = 0;
            row.currency = int32(_e_currency::tq_chip);
            row.value = entry->stack;
        }
        reply.list.push_back(row);
    }
    return reply;
}

// An entry earns ten points for each one that it has outlasted.
Json TournamentLeaders(User& user, const WebCall&) {
    constexpr int kListed = 50, kPaid = 10;
    constexpr int64_t kFirstPrize = 1'000'000'00;
    // The key is the user's number, so the points of a player's several entries add up in one row.
    std::map<int64_t, std::pair<const User*, int64_t>> points;
    for (const Tournament* one : PastOf(user.world, 0))
        for (const Entry& entry : one->entries()) {
            // An entry without a place must be skipped, or the formula would favour it: among 100
            // entries, place 0 would earn 1,000 points and the winner only 990.
            if (entry.place == 0) continue;
            points[entry.user->number].first = entry.user;
            // Of 100 entries, the winner gets 990 points and the last one 0. The cast keeps the
            // subtraction signed.
            points[entry.user->number].second += 10 * (int64_t(one->entries().size()) - entry.place);
        }
    std::vector<std::pair<const User*, int64_t>> leaders;
    for (const auto& [number, leader] : points) leaders.push_back(leader);
    // The sort puts the most points first. Being stable, it leaves players with equal points in
    // the order of the map, the lower user number first.
    std::ranges::stable_sort(leaders, std::greater(), [](const auto& leader) { return leader.second; });

    // Each rank gets a tenth of the first prize less than the one before: rank 1 has 100,000,000,
    // rank 4 has 70,000,000 and rank 10 has 10,000,000. Other ranks, with 0 among them, get
    // currency -1.
    const auto standing = [&](int rank, const User& player, int64_t earned) -> Json {
        const bool paid = rank >= 1 && rank <= kPaid;
        return {{"r", rank},
                {"n", player.nickname},
                {"cc", player.country},
                {"p", std::to_string(earned)},
                {"c", paid ? int(_e_currency::gold) : -1},
                {"v", paid ? std::to_string(kFirstPrize * (kPaid + 1 - rank) / kPaid) : ""}};
    };
    // The asking user's own row forms the top level of the reply. It starts with rank 0 and no
    // points, and stays so if the user is not among the leaders.
    Json reply = standing(0, user, 0), list = Json::array();
    int rank = 0;
    for (const auto& [player, earned] : leaders) {
        // The rank goes up for each leader, also beyond the 50 that are listed, so a user in place
        // 73 still gets that rank in the reply.
        if (++rank <= kListed) list.push_back(standing(rank, *player, earned));
        if (player == &user) reply = standing(rank, user, earned);
    }
    reply["start"] = UtcText(DayFromToday(user.world, kLeagues[0].first_day));
    reply["end"] = UtcText(DayFromToday(user.world, kLeagues[0].last_day));
    reply["list"] = list;
    return reply;
}

const Answers<User> live_events_rows{
    Answer<P_Live_Event_REQ>(RunningEvents),
    Answer<P_Live_Event_Info_REQ>(Leagues),
};

// The first three services under /event are told apart by a number, the others by their request
// type. Both picture paths lead to the same handler.
const Routes live_events_routes{
    UserService("/event", 1, TournamentLeaders),
    UserService("/event", 3, EventsOfLeague),
    UserService("/event", 4, EventDescription),
    UserService<KRV_EVENTHISTORY_GROUPLIST_REQ>("/event", PastLeagues),
    UserService<KRV_EVENTHISTORY_LIST_REQ>("/event", PastTournaments),
    UserService<KRV_EVENTHISTORY_INFO_REQ>("/event", PastInformation),
    UserService<KRV_EVENTHISTORY_BLIND_REQ>("/event", PastBlinds),
    UserService<KRV_EVENTHISTORY_PRIZE_REQ>("/event", PastPrizes),
    Page("GET *-liveevent/*", LeaguePicture),
    Page("GET *-tourseries/*", LeaguePicture),
};

}  // namespace
}  // namespace sandbox
