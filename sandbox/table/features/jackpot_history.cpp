/*
 * Keeps a world's jackpot hands in one list and answers web requests from it. JackpotHistory fills
 * the list with made-up house hands on first use, and every handler reaches it through that
 * function. The winner lists filter it by kind of game and turn the hands into packets, while
 * HandRecord finds a single hand by its number and tells it as rows of log codes. The number goes
 * out as a winner's stage and comes back as the stage asked for. The list has to stay newest
 * first, because the handlers rely on its order.
 */
#include "sandbox/table/features/jackpot_history.h"

#include <fmt/format.h>

#include "engine/data/dates.h"
#include "net/packets/web/jackpots.h"
#include "sandbox/lobby/jackpots.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/scenes.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;
using Log = _e_game_log_code;

// The kinds of game take turns, the newest hand first.
JackpotHand EarlierHand(World& world, size_t index) {
    // With three kinds of game, index 7 gives turn 2 and the second kind: each turn goes once
    // through all the kinds before the next, older one begins.
    const size_t turn = index / RingGames().size();
    const Tables::Option& option = world.options[index % RingGames().size()];
    const bool all_in_or_fold = GameOf(option._si_no).IsAllInOrFold();
    PlannedHand scene = SceneCalled(all_in_or_fold ? "jackpot" : "badbeat");
    // Pot-limit games are played with four hole cards and the others with two, so the scene's
    // hands are brought to the size that fits the game.
    for (Cards* cards : {&scene.hero, &scene.rival})
        cards->resize(option._gameLimitTy == _e_game_limit::pot_limit ? 4 : 2);
    const int64 pool = world.parts.Get<JackpotPools>().pools[option._si_no];
    // The share of the pool is worked out first, then varied by turn so that the prizes differ:
    // turn 0 gives 100%, turn 1 gives 137%, turn 2 gives 113% (74 % 61 = 13). The factor stays
    // between 100% and 160%. The pool is only read here, not reduced.
    const int64 prize = pool * JackpotPools::kRate / 10'000 * (100 + int64(turn * 37 % 61)) / 100;
    // Neighbouring kinds and turns start at different house players. The rival is the next one in
    // the list, and both indexes wrap around at its end.
    const size_t player = index % RingGames().size() + turn * 5;
    const User& hero = AccountOf(world, HousePlayers()[player % HousePlayers().size()]);
    const User& rival = AccountOf(world, HousePlayers()[(player + 1) % HousePlayers().size()]);
    // Hands lie two hours apart, and index 0 is already two hours old. A higher index therefore
    // means an older hand, although its number is higher too.
    JackpotHand hand{option, 900'000'001 + int64(index), fmt::format("Table {}", 900 + turn * 7 % 40),
                     world.clock.Utc() - 7'200 * int64(index + 1), scene.board};
    if (all_in_or_fold) {
        hand.players = {{&hero, 0, scene.hero, Log::jackpot_winner, prize}, {&rival, 2, scene.rival}};
    } else {
        // The winner of a bad beat is the player whose hand lost, so the hero comes first with
        // half and the rival, who took the pot, gets a quarter.
        hand.players = {{&hero, 0, scene.hero, Log::bad_beat_jackpot_winner, prize / 2},
                        {&rival, 2, scene.rival, Log::bad_beat_jackpot_opponent, prize / 4}};
    }
    return hand;
}

// Fills the fields that both kinds of winner packet share; BadBeats adds its own afterwards. The
// hand needs at least one player, since the first one is taken as the winner.
template <class Winner>
Winner WinnerOf(const JackpotHand& hand, User& asker) {
    const JackpotHand::Player& player = hand.players.front();
    Winner winner;
    winner.no = int32(hand.time / 60);  // clients take a higher one for a newer win
    winner.user_flag = player.user == &asker;
    winner.nick = player.user->nickname;
    winner.img = player.user->picture;
    winner.country = player.user->country;
    // HandRecord looks a hand up by this value, so it has to be the hand's number.
    winner.stage = int32(hand.number);
    winner.stake = fmt::format("{}/{}", hand.option._sb, hand.option._bb);
    winner.reg_date = engine::DateText(engine::FromUnixSeconds(hand.time), "yyyy-MM-dd HH:mm:ss");
    winner.jackpot_reward = player.prize;
    winner.comm_card = CardsText(hand.board);
    winner.hand_card = CardsText(player.cards);
    winner.table_name = Say(asker, hand.table_name);
    return winner;
}

// The pointers lead into the history itself and keep its order. Adding a hand at the front of a
// deque leaves them valid, but dropping the last one ends the pointer to it, so they are used
// within one request and not kept.
std::vector<const JackpotHand*> HandsOf(World& world, int64 kind) {
    std::vector<const JackpotHand*> hands;
    for (const JackpotHand& hand : JackpotHistory(world))
        if (int64(hand.option._si_no) == kind) hands.push_back(&hand);
    return hands;
}

// The values arrive as search_type. One that isn't listed here filters and sorts nothing, just
// like kLatest.
enum Search { kLatest = 1, kThisWeek, kOwn, kBiggest };

std::vector<const JackpotHand*> Found(User& user, const KRV_JACKPOT_USER_LIST_REQ& request) {
    constexpr int64 kWeek = 7 * 86'400;
    auto hands = HandsOf(user.world, request.si_no);
    // A hand exactly a week old still counts as this week's. For kOwn only the first player
    // matters: somebody who got a smaller share of a bad beat doesn't find that hand among his
    // own.
    std::erase_if(hands, [&](const JackpotHand* hand) {
        if (request.search_type == kThisWeek) return hand->time < user.world.clock.Utc() - kWeek;
        return request.search_type == kOwn && hand->players.front().user != &user;
    });
    // A stable sort keeps equal prizes in the order they had, newest first.
    if (request.search_type == kBiggest)
        std::ranges::stable_sort(hands, std::greater(),
                                 [](const JackpotHand* hand) { return hand->players.front().prize; });
    return hands;
}

KRV_JACKPOT_USER_LIST_RES Winners(User& user, const KRV_JACKPOT_USER_LIST_REQ& request) {
    const auto hands = Found(user, request);
    // Pages count from 1, and a lower number is taken as 1. With 26 hands and 20 rows, page 2
    // starts at index 20 and holds six rows. A page past the end, or a row count of zero or less,
    // gives an empty list.
    const size_t rows = size_t(std::max(request.page_rows, 0));
    const size_t first = size_t(std::max(request.page, 1) - 1) * rows;
    KRV_JACKPOT_USER_LIST_RES reply;
    for (size_t i = first; i < std::min(first + rows, hands.size()); ++i)
        reply.list.push_back(WinnerOf<JACKPOT_USER_INFO>(*hands[i], user));
    return reply;
}

// HandsOf keeps the newest first, so its front is the answer. A kind of game without winners gets
// the reply with nothing filled in.
KRV_NEWLY_JACKPOT_USERINFO_RES NewestWinner(User& user, const KRV_NEWLY_JACKPOT_USERINFO_REQ& request) {
    KRV_NEWLY_JACKPOT_USERINFO_RES reply;
    const auto hands = HandsOf(user.world, request.si_no);
    if (hands.empty()) return reply;
    const JackpotHand::Player& player = hands.front()->players.front();
    reply.nick = player.user->nickname;
    reply.img = player.user->picture;
    reply.country = player.user->country;
    reply.jackpot_reward = player.prize;
    return reply;
}

KRV_BBJ_JACKPOT_USER_LIST_RES BadBeats(User& user, const KRV_BBJ_JACKPOT_USER_LIST_REQ& request) {
    KRV_BBJ_JACKPOT_USER_LIST_RES reply;
    for (const JackpotHand* hand : HandsOf(user.world, request.si_no)) {
        auto winner = WinnerOf<BBJ_JACKPOT_USER_INFO>(*hand, user);
        winner.si_no = request.si_no;
        winner.user_no = hand->players.front().user->number;
        winner.max_player = hand->option._maxPlayerCnt;
        // Counts everybody but the first player, including those whose share is zero.
        winner.reward_other_cnt = int32(hand->players.size()) - 1;
        for (size_t i = 1; i < hand->players.size(); ++i) winner.reward_other += hand->players[i].prize;
        reply.list.push_back(winner);
    }
    return reply;
}

Json WinnerRow(Log code, int64 user, const std::string& text, const std::string& second = {},
               int sub_code = 0) {
    return {{"ui_no", user}, {"c_no", int(code)}, {"cs_no1", sub_code}, {"cs_no2", 0},
            {"str1", text},  {"str2", second},    {"str3", ""},         {"str4", ""}};
}

// The first player of a bad beat won the jackpot with a losing hand, so his row has to say that he
// lost the showdown. The other players who get such a row are shown as winners of it.
Json MadeHandRow(const JackpotHand& hand, const JackpotHand::Player& player) {
    const bool lost = player.part == Log::bad_beat_jackpot_winner;
    const std::string top = CardsText(BestFive(player.cards, hand.board)).substr(0, 1);
    Json row = WinnerRow(lost ? Log::showdown_lose_show_info : Log::showdown_win_info_1, player.user->number,
                         player.user->nickname, top);
    row["cs_no2"] = int(HandCode(MadeHand(player.cards, hand.board)));
    row["str4"] = top;
    return row;
}

Json HandRecord(User& user, const WebCall& call) {
    const auto& history = JackpotHistory(user.world);
    const auto hand = std::ranges::find(history, call.Number("stage"), &JackpotHand::number);
    // A number that isn't in the history, such as one of a hand that has since been dropped, gets
    // a result code in place of a list.
    if (hand == history.end()) return {{"result", 1}};
    // Gold prizes are written in hundreds: 12,345 becomes "123", the rest being cut off. Other
    // currencies stay as they are.
    const int64 unit = GameOf(hand->option._si_no).currency == _e_currency::gold ? 100 : 1;

    Json rows = {WinnerRow(Log::stage_start, 0, std::to_string(hand->number)),
                 WinnerRow(Log::stage_dealer_info, 0, Say(user, hand->table_name))};
    std::string flags;
    for (const auto& [who, seat, cards, part, prize] : hand->players) {
        rows.push_back(WinnerRow(Log::stage_start_gamer_info, who->number, who->nickname, {},
                                 int(_e_game_log_subcode::seat_1) + seat));
        rows.push_back(WinnerRow(Log::deal_pocket_info, who->number, who->nickname, CardsText(cards)));
        // One entry for each player, joined by commas, as in "7:0:KR,9:0:US".
        flags += fmt::format("{}{}:0:{}", flags.empty() ? "" : ",", who->number, who->country);
    }
    rows.push_back(WinnerRow(Log::board_card_info, 0, CardsText(hand->board)));
    rows.push_back(WinnerRow(Log::user_img_Info, 0, flags));
    for (const JackpotHand::Player& player : hand->players) {
        // Whoever has no part in the jackpot gets no result rows. The rest of a bad beat's players
        // get their prize but no made hand, as those who folded have no cards in the record.
        if (player.part == Log::none) continue;
        if (player.part != Log::bad_beat_jackpot_rest_of_player) rows.push_back(MadeHandRow(*hand, player));
        rows.push_back(WinnerRow(player.part, player.user->number, player.user->nickname,
                                 std::to_string(player.prize / unit)));
    }
    return {{"list", rows}};
}

const Routes routes{
    UserService<KRV_JACKPOT_USER_LIST_REQ>("/jackpothistory", Winners),
    UserService<KRV_NEWLY_JACKPOT_USERINFO_REQ>("/jackpothistory", NewestWinner),
    UserService<KRV_BBJ_JACKPOT_USER_LIST_REQ>("/jackpothistory", BadBeats),
    UserService("/handhistory", 3, HandRecord),
};

}  // namespace

// The starting hands are pushed in the order of their index, which is newest first, and each kind
// of game gets kEarlierJackpots of them. EarlierHand mustn't call this function, or it would find
// the list still empty and start over.
std::deque<JackpotHand>& JackpotHistory(World& world) {
    auto& history = world.parts.Get<std::deque<JackpotHand>>();
    if (history.empty())
        for (size_t i = 0; i < RingGames().size() * kEarlierJackpots; ++i)
            history.push_back(EarlierHand(world, i));
    return history;
}

}  // namespace sandbox
