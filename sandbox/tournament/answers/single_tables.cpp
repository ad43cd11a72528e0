// The list of sit-and-goes, and the pages that they have in common with pick-and-goes.
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "sandbox/lobby/game_servers.h"
#include "sandbox/tournament/answers/in_language.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/schedule/entrants.h"

namespace sandbox {
namespace {

using namespace packets;
using Kind = Schedule::Kind;

// Both fields of the request are sets of bits, so a client can ask for several bands at once. A
// buy-in of 30'000 is 300 coins, band 2: a request with buyin 3 (1 and 2) takes it, one with 4
// doesn't, and one with 0 takes nothing.
bool PassesFilter(const TournamentTerms& terms, const P_SNG_List_Start_REQ& request) {
    // The division drops the remainder, so 10'099 still counts as 100 coins and stays in the
    // lowest band.
    const int64_t coins = terms.buy_in / 100;
    const int band = coins <= 100 ? 1 : coins <= 500 ? 2 : coins <= 5'000 ? 4 : 8;
    return (request.buyin & band) && (request.tour_game_type & (terms.omaha ? 2 : 1));
}

// Of each option, the game that is filling.
P_SNG_List_Change_INFO SitAndGoWindow(User& user, const P_SNG_List_Start_REQ& request) {
    // The vector holds pointers and belongs to this function, so erasing from it and sorting it
    // leave the schedule as it was.
    std::vector<Tournament*> filling = Schedule::Of(user.world).All(Kind::SitAndGo);
    std::erase_if(filling,
                  [&](auto* one) { return one->HasStarted() || !PassesFilter(one->terms, request); });
    // WindowOf cuts a section out of this list, so the order has to be settled first. Sorting by
    // option keeps a row's place independent of the order in the schedule.
    std::ranges::sort(filling, {}, [](const Tournament* one) { return one->terms.option; });
    // Counted once for the whole window rather than for each row. The at() below would throw for
    // an option without an entry; it relies on the games listed here, which haven't started, being
    // among those that AttendanceOf counts.
    const std::map<int32, Attendance> attendance = AttendanceOf(user.world, Kind::SitAndGo);
    P_SNG_List_Change_INFO push;
    for (const Tournament* one : WindowOf(request, push, filling, kGeneralRowsInAFrame)) {
        _s_list_info& row = push.datas.emplace_back(InLanguageOf(user, GeneralRow(*one, user)));
        row.reg_players = one->terms.seats;  // the client reads the size of the table here
        row.sng_player_cnt = attendance.at(one->terms.option).players;
        row.sng_table_cnt = attendance.at(one->terms.option).tables;
    }
    // Taken from the filtered list and not from the rows sent, so a window beyond the end of the
    // list isn't mistaken for a filter that matches nothing.
    push.is_view_none = filling.empty();
    return push;
}

void SitAndGoList(User& user, const P_SNG_List_Start_REQ& request) {
    // The reply is sent before the view is started, so no push of the list can get ahead of it.
    user.Send(P_SNG_List_Start_RES());
    // The request is copied into the lambda, since the view may call it after this handler has
    // returned. The user is held by reference and must outlive the view.
    Views::Start<P_SNG_List_Change_INFO>(user, 0, [&user, request] { return SitAndGoWindow(user, request); });
}

// The buy-in is paid at the table. With all that are filling open already, another one opens.
P_SNG_Info_RES FindSitAndGo(User& user, const P_SNG_Info_REQ& request) {
    Schedule& schedule = Schedule::Of(user.world);
    std::vector<Tournament*> games = schedule.All(Kind::SitAndGo);
    // Games that have started are kept on purpose: even when none is free, one of them can lend
    // its terms to a new table. The amount asked for may be the buy-in alone or the full Price().
    std::erase_if(games, [&](const Tournament* one) {
        return one->terms.omaha || one->terms.seats != request.max_player ||
               (one->terms.buy_in != request.buyin && one->terms.Price() != request.buyin);
    });
    P_SNG_Info_RES reply;
    // This refusal means that no game of this size and price is in the schedule, not that the
    // tables are full.
    if (games.empty()) {
        reply.errCd = _e_lcs_err_t::sng_no_table;
        return reply;
    }
    // table_list holds table numbers, not tournament numbers, hence the conversion. A table named
    // there is passed over even if it still takes entries.
    const auto free = std::ranges::find_if(games, [&](const Tournament* one) {
        return one->TakesEntries() && !std::ranges::count(request.table_list, TableNumberOf(*one));
    });
    const TournamentTerms& terms = games.front()->terms;
    // The new game starts opens_before after the present time: with 600 there, 600 from now. Both
    // branches give a reference to a game in the schedule, not a copy.
    const Tournament& game =
        free != games.end() ? **free : schedule.Add(terms, user.world.clock.Utc() + terms.opens_before);
    // One number serves as the game server's, as the tournament's and as the source of the port.
    reply.gs_no = reply.tour_id = game.number;
    reply.ip = kGameServerAddress;
    reply.port = PortOf(game.number);
    reply.table_no = TableNumberOf(game);
    return reply;
}

// The two requests name their lists differently. These overloads hide that from OwnGames, which
// picks one by the type of the request; another request type would need its own. An empty list
// asks for nothing.
bool IsAskedFor(const P_PNG_MY_List_REQ& request, int32 game) {
    return std::ranges::count(request.png_list, game) > 0;
}
bool IsAskedFor(const P_MTT_KRV_MY_SNG_Lists_Start_REQ& request, int32 game) {
    return std::ranges::count(request.sng_list, game) > 0;
}

template <class Request, class Reply>
auto OwnGames(Kind kind) {
    // A game is left out once the user's last entry is no longer in, even if others play on.
    // LastEntryOf is used without a test for null, which relies on EnteredBy giving only
    // tournaments where the user has an entry.
    return Answer<Request>([kind](User& user, const Request& request) {
        Reply reply;
        for (const Tournament* one : Schedule::Of(user.world).EnteredBy(user))
            if (one->terms.kind == kind && !one->IsOver() && one->LastEntryOf(user)->IsIn() &&
                IsAskedFor(request, one->number))
                reply.datas.emplace_back(InLanguageOf(user, GeneralRow(*one, user))).reg_players =
                    one->terms.seats;
        return reply;
    });
}

// Here and in the table's detail, reg_players is the size of the table.
template <class Request, class Reply>
auto TablesOfBuyIn(Kind kind) {
    // Here the buy-in must match exactly, without the fee, whereas FindSitAndGo also accepts the
    // full price. Games that neither run nor take entries are left out.
    return Answer<Request>([kind](User& user, const Request& request) {
        Reply reply;
        for (const Tournament* one : Schedule::Of(user.world).All(kind)) {
            if (one->terms.buy_in != request.buyin || !(one->IsRunning() || one->TakesEntries())) continue;
            // The initializers must stay in the order in which the record declares its fields.
            // start_time is 0 until the game has started, and running_time is Played() times 1000,
            // so 90 is sent as 90000.
            reply.datas.push_back({.si_no = one->terms.Game(),
                                   .tour_no = one->number,
                                   .table_no = TableNumberOf(*one),
                                   .reg_players = one->terms.seats,
                                   .remain_players = one->Remaining(),
                                   .start_time = one->HasStarted() ? int32(one->start()) : 0,
                                   .state = one->state(),
                                   .running_time = one->Played() * 1000,
                                   .table_name = Say(user, one->terms.name),
                                   .gs_no = one->number});
        }
        return reply;
    });
}

template <class Request, class Reply>
auto TablePreview() {
    return Answer<Request>([](User& user, const Request& request) {
        // An unknown number, or a tournament of several tables, gets the echoed reply without rows
        // and without an error.
        auto reply = Echo<Reply>(request);
        const Tournament* game = Schedule::Of(user.world).Find(request.tour_no);
        if (!game || !game->terms.IsSingleTable()) return reply;
        // Before the start, the players get consecutive places instead of seats: the number of
        // rows so far is 0 for the first, 1 for the second. Entries that are out add no row, so
        // they leave no gap.
        for (const Entry& entry : game->entries())
            if (entry.IsIn())
                reply.datas.push_back(
                    {.seat_idx = game->HasStarted() ? entry.seat : int32(reply.datas.size()),
                     .userName = entry.user->nickname,
                     .country_flag = entry.user->country,
                     .chip = entry.stack,
                     .user_no = entry.user->number});
        return reply;
    });
}

// Sit-and-goes and pick-and-goes share this filler, so it may use only what both push types have.
const auto kFillGameDetail = [](auto& push, const Tournament& game, const auto&, User& user) {
    const TournamentTerms& terms = game.terms;
    P_SNG_Detail_Info& data = push.data;
    push.rank = RankOf(game, user);
    // The assignment replaces the whole record, so a field set in data earlier would be lost. The
    // average spreads all starting chips over those left: 1500 chips, 9 seats and 4 players give
    // 3375. The max() avoids a division by zero when nobody remains. Indexing the attendance with
    // [] gives 0 players for an option without an entry, where at() would throw.
    data = {.state = game.state(),
            .remain_players = game.Remaining(),
            .reg_players = terms.seats,
            .name = Say(user, terms.name),
            .buyin = terms.buy_in,
            .fee = terms.fee,
            .start_chips = terms.chips,
            .si_no = terms.Game(),
            .speed = terms.speed,
            .avg_chips =
                game.HasStarted() ? terms.chips * terms.seats / std::max(game.Remaining(), 1) : terms.chips,
            .time_start = game.HasStarted() ? int32(game.start()) : 0,
            .Blinds_up = LevelSeconds(terms),
            .prize_pool = game.Pool(),
            .sng_player_cnt = AttendanceOf(user.world, terms.kind)[terms.option].players,
            .last_level = kLastLevel,
            .level_1_bb = BlindsAt(1).big};
};

const auto kFillGameRanking = [](auto& push, const Tournament& game, const auto& request, const User&) {
    for (const auto& [entry, rank] : WindowOf(request, push, RanksOf(game))) {
        auto& row = push.datas.emplace_back();
        row.user_name = entry->user->nickname;
        row.flag = entry->user->country;
        // Ranks are 0 before the start, so the position in the list stands in. The row has been
        // added already and counts itself: with s_idx 20, the first row gets 21.
        row.ranking = game.HasStarted() ? rank : int32(request.s_idx + std::ssize(push.datas));
        row.stack = entry->stack;
        // Only one kind of row may have the prize fields; the check at compile time lets the same
        // filler serve rows without them.
        if constexpr (requires { row.curreny_1; }) SetPrize(row, game.terms, entry->prize);
    }
};

const auto kFillGamePrizes = [](auto& push, const Tournament& game, const auto& request, const User&) {
    // The window limits the rows alone; prize_pool is the pool of the whole game.
    push.datas = WindowOf(request, push, PrizeRows(game));
    push.prize_pool = game.Pool();
};

// The levels come from the same BlindRows for both kinds, and the antes are then cleared for
// pick-and-goes. This changes the reply's own rows, not the structure behind them.
const auto kFillGameBlinds = [](auto& reply, const Tournament& game) {
    reply.datas = BlindRows(game);
    if (game.terms.kind == Kind::PickAndGo)
        for (_s_blind& level : reply.datas) level.ante = 0;
};

// The start and the end of a page or list name the same push type, so a change to one row must be
// made in its partner too. Requests handled with Answer, OwnGames, TablesOfBuyIn, TablePreview or
// AnswerAbout have no such partner here, apart from the sit-and-go list, whose view SitAndGoList
// starts itself.
const Answers<User> single_tables_rows{
    Answer<P_SNG_List_Start_REQ>(SitAndGoList),
    EndOfList<P_SNG_List_End_REQ, P_SNG_List_End_RES, P_SNG_List_Change_INFO>(),
    OwnGames<P_MTT_KRV_MY_SNG_Lists_Start_REQ, P_MTT_KRV_MY_SNG_Lists_Start_RES>(Kind::SitAndGo),
    OwnGames<P_PNG_MY_List_REQ, P_PNG_MY_List_RES>(Kind::PickAndGo),
    TablesOfBuyIn<P_PC_Ver_SNG_Table_Info_REQ, P_PC_Ver_SNG_Table_Info_RES>(Kind::SitAndGo),
    TablesOfBuyIn<P_PC_Ver_PNG_Table_Info_REQ, P_PC_Ver_PNG_Table_Info_RES>(Kind::PickAndGo),
    TablePreview<P_PC_Ver_SNG_Table_Detail_Info_REQ, P_PC_Ver_SNG_Table_Detail_Info_RES>(),
    TablePreview<P_PC_Ver_PNG_Table_Detail_Info_REQ, P_PC_Ver_PNG_Table_Detail_Info_RES>(),
    Answer<P_SNG_Info_REQ>(FindSitAndGo),

    StartOfPage<P_SNG_Detail_Start_REQ, P_SNG_Detail_Start_RES, P_SNG_Detail_Change_INFO>(kFillGameDetail),
    StartOfPage<P_PNG_Detail_Start_REQ, P_PNG_Detail_Start_RES, P_PNG_Detail_Change_INFO>(kFillGameDetail),
    EndOfPage<P_SNG_Detail_End_REQ, P_SNG_Detail_End_RES, P_SNG_Detail_Change_INFO>(),
    EndOfPage<P_PNG_Detail_End_REQ, P_PNG_Detail_End_RES, P_PNG_Detail_Change_INFO>(),
    StartOfPage<P_SNG_Ranking_Start_REQ, P_SNG_Ranking_Start_RES, P_SNG_Ranking_Change_INFO>(
        kFillGameRanking),
    StartOfPage<P_PNG_Ranking_Start_REQ, P_PNG_Ranking_Start_RES, P_PNG_Ranking_Change_INFO>(
        kFillGameRanking),
    EndOfPage<P_SNG_Ranking_End_REQ, P_SNG_Ranking_End_RES, P_SNG_Ranking_Change_INFO>(),
    EndOfPage<P_PNG_Ranking_End_REQ, P_PNG_Ranking_End_RES, P_PNG_Ranking_Change_INFO>(),
    StartOfPage<P_SNG_Prize_Start_REQ, P_SNG_Prize_Start_RES, P_SNG_Prize_Change_INFO>(kFillGamePrizes),
    StartOfPage<P_PNG_Prize_Start_REQ, P_PNG_Prize_Start_RES, P_PNG_Prize_Change_INFO>(kFillGamePrizes),
    EndOfPage<P_SNG_Prize_End_REQ, P_SNG_Prize_End_RES, P_SNG_Prize_Change_INFO>(),
    EndOfPage<P_PNG_Prize_End_REQ, P_PNG_Prize_End_RES, P_PNG_Prize_Change_INFO>(),
    AnswerAbout<P_SNG_Blinds_REQ, P_SNG_Blinds_RES>(kFillGameBlinds),
    AnswerAbout<P_PNG_Blinds_REQ, P_PNG_Blinds_RES>(kFillGameBlinds),
};

}  // namespace
}  // namespace sandbox
