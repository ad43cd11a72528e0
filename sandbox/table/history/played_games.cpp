/*
 * Files finished hands into a user's games and answers the searches of the game history. FileHand
 * finds or opens the game a hand belongs to, with RecordOfGame for the record and AddHand for its
 * sums. The answers all start from GamesOf, which joins these games with the earlier ones, then
 * filter by type, day or number and cut out a page where one is asked for.
 */
#include "sandbox/table/history/played_games.h"

#include "engine/data/dates.h"
#include "net/packets/lobby/system/profile.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

// The length of "yyyy-MM-dd", the part of a start date that tells the day.
constexpr size_t kDayLetters = 10;

// The newest first.
std::vector<PlayedGame*> GamesOf(User& user) {
    // The first list runs from the oldest on, so inserting at the front turns it round; the
    // earlier games are in order already. The pointers hold only until one of the lists grows.
    std::vector<PlayedGame*> games;
    for (PlayedGame& game : user.parts.Get<PlayedGames>().games) games.insert(games.begin(), &game);
    for (PlayedGame& game : EarlierGames(user)) games.push_back(&game);
    return games;
}

// A search for a game for gold finds its twin for poker chips too.
bool IsFoundBy(int32 search, int32 game_type) {
    // A game of type 10 is compared as 2, so a search for 2 finds both types. 0 finds every game.
    static const std::map<int32, int32> kTwins{{103, 101}, {106, 102}, {105, 104}, {10, 2}};
    return search == 0 || search == (kTwins.contains(game_type) ? kTwins.at(game_type) : game_type);
}

// Indices count from 0 and pages from 1: with 20 rows, index 19 is on page 1 and 20 on page 2.
// With no rows the test ends before the division.
bool IsOnPage(int64 index, int64 page, int64 rows) { return rows > 0 && index / rows + 1 == page; }

P_User_Last_PlayTime_RES LastPlayTime(User& user, const P_User_Last_PlayTime_REQ& request) {
    P_User_Last_PlayTime_RES reply;
    reply.game_type = request.game_type;
    for (const PlayedGame* game : GamesOf(user)) {
        if (!IsFoundBy(request.game_type, game->record.game_type)) continue;
        // The first match is the newest game, and the time is that of its first hand.
        reply.last_playtime =
            engine::DateText(engine::FromUnixSeconds(game->hands.front()->time), "yyyy-MM-dd HH:mm:ss");
        break;
    }
    return reply;
}

P_Game_History_Depth_1_RES GamesOfDay(User& user, const P_Game_History_Depth_1_REQ& request) {
    P_Game_History_Depth_1_RES reply;
    int64 found = 0;
    for (const PlayedGame* game : GamesOf(user)) {
        const _s_game_history_data& record = game->record;
        if (record.start_date.substr(0, kDayLetters) != request.date) continue;
        if (!IsFoundBy(request.search_type, record.game_type)) continue;
        // Counts the games that passed the filters, on the page or not, so this test must stay the
        // last.
        if (!IsOnPage(found++, request.page_cnt, request.line_cnt)) continue;
        // A copy, so that the wording for this user doesn't reach the stored record.
        _s_game_history_data& shown = reply.datas.emplace_back(record);
        shown.table_nm = Say(user, record.table_nm);
        shown.str_info = Say(user, record.str_info);
    }
    return reply;
}

Json HandsOfGame(User& user, const WebCall& call) {
    for (const PlayedGame* game : GamesOf(user)) {
        if (game->record.num_1 != call.Number("num1") || game->record.num_2 != call.Number("num2")) continue;
        if (game->hands.front()->IsTournament() != (call.Number("p") == 2)) break;
        Json list = Json::array();
        for (int64 i = 0; i < std::ssize(game->hands); ++i) {
            if (!IsOnPage(i, call.Number("page"), call.Number("page_rows"))) continue;
            // Hands are kept oldest first but listed newest first: of 23 hands, `i` = 0 is
            // `hands[22]`.
            list.push_back(LobbyLogOf(*game->hands.rbegin()[i], user));
            if (i == 0 && game->loses_a_log) list.back().erase("list");
        }
        return {{"list", list}};
    }
    return {{"result", 1}};
}

const Answers<User> played_games_rows{Answer<P_User_Last_PlayTime_REQ>(LastPlayTime),
                                      Answer<P_Game_History_Depth_1_REQ>(GamesOfDay)};
const Routes played_games_routes{UserService("/handhistory", 1, HandsOfGame),
                                 UserService("/handhistory", 2, HandsOfGame)};

}  // namespace

_s_game_history_data RecordOfGame(const HandSetting& first, int32_t index) {
    _s_game_history_data record;
    record.game_type = int32(first.kind);
    // In Korean time, so the day by which games are searched and hands are grouped is the Korean
    // one.
    record.start_date =
        engine::DateText(engine::ToKorea(engine::FromUnixSeconds(first.time)), "yyyy-MM-dd HH:mm:ss");
    record.table_no = record.num_1 = first.table_number;
    record.num_2 = index;
    record.si_no = first.kind;
    record.table_nm = first.table_name;
    record.currency = first.currency;
    if (!first.IsTournament()) return record;
    record.game_type = first.kind == _e_si_no::HO_TOURNEY_PNG ? 3 : first.IsForPokerChips() ? 10 : 2;
    record.currency = first.IsForPokerChips() ? _e_currency::poker_chip : _e_currency::gold;
    // Marks a tournament that still runs; FileHand looks for this value.
    record.rank = -1;
    if (first.tournament) record.num_1 = first.tournament;
    return record;
}

void AddHand(PlayedGame& game, const User& user, const std::shared_ptr<const PlayedHand>& hand) {
    game.hands.push_back(hand);
    game.record.hand_cnt = int32(game.hands.size());
    // Chips won in a tournament hand aren't winnings of the game, so they are left out of the
    // record.
    if (hand->IsTournament()) return;
    const auto& own = *std::ranges::find(hand->players, &user, &PlayedHand::Player::user);
    game.record.stake_info = hand->StakesText();
    game.record.winloss += own.Gain();
    // Relies on the order of the codes: those before `jackpot_hand` count as bad-beat jackpot
    // prizes.
    for (const HandNotes::Prize& prize : hand->notes.prizes)
        if (prize.seat == own.seat && prize.kind < _e_game_log_code::jackpot_hand)
            game.record.bad_beat_jackpot_prize += prize.chips;
}

void FileHand(User& user, const std::shared_ptr<const PlayedHand>& hand) {
    auto& games = user.parts.Get<PlayedGames>().games;
    const _s_game_history_data record = RecordOfGame(*hand, int32(games.size()) + 1);
    // A ring hand joins the game at its table if that began on the same day, so the first hand
    // after midnight opens a new one. A tournament with a rank no longer matches, and a further
    // hand in it starts another game.
    const auto game = std::ranges::find_if(games, [&](const PlayedGame& earlier) {
        if (hand->tournament) return earlier.record.num_1 == hand->tournament && earlier.record.rank == -1;
        return earlier.record.table_no == record.table_no &&
               earlier.record.start_date.starts_with(record.start_date.substr(0, kDayLetters));
    });
    AddHand(game == games.end() ? games.emplace_back(PlayedGame{record}) : *game, user, hand);
}

}  // namespace sandbox
