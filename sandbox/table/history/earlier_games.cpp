/*
 * Makes up the games a user is to have played earlier and keeps them with the user. EarlierGames
 * fills the list on its first call, alternating ring tables and tournaments, and one EarlierGame
 * builds one entry: it opens a record from its HandSetting, then Play deals hand after hand
 * through PlayAlone and files them with AddHand. Play moves the number and time of that setting
 * on, so an EarlierGame serves for a single game.
 */
#include <fmt/format.h>

#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/world.h"
#include "sandbox/table/history/played_games.h"
#include "sandbox/table/house_players.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int32 kEarlierGames = 40, kInOneSession = 26;

struct EarlierTournament {
    int32 game_type;
    _e_si_no kind;
    const char* name;
    size_t seats;
    int32 rank;
    int64 prize, bounty;
    const char* ticket = "";
};

constexpr EarlierTournament kEarlierTournaments[] = {
    {2, _e_si_no::HO_TOURNEY, "Friday Bounty", 6, 3, 18'500'000, 2'500'000},
    {3, _e_si_no::HO_TOURNEY_PNG, "5K", 3, 1, 2'500'000, 0},
    {1, _e_si_no::HO_TOURNEY, "Six-Max 10K", 6, 5, 0, 0},
    {2, _e_si_no::HO_TOURNEY, "Sunday Satellite", 9, 2, 0, 0, "Sunday ticket"},
    {10, _e_si_no::HO_TOURNEY_SECOND, "Chip Derby", 9, 11, 42'000, 0},
};

class EarlierGame {
public:
    EarlierGame(User& user, int32 index) : user_(user), index_(index) {
        // Up to index 26, which lies 740 minutes back, the games are 25 minutes apart. From there
        // on each is another 600 minutes further away, so index 27 lies 1365 minutes back.
        const int64 minutes_ago = 90 + 25 * index + 600 * std::max(index - kInOneSession, 0);
        setting_ = {.number = 800'000'001 + index * 100,
                    .time = user.world.clock.Utc() - minutes_ago * 60 - index * 7,
                    .table_number = 800 + index,
                    .table_name = fmt::format("Table {}", 800 + index)};
    }

    PlayedGame AtRingTable(const Tables::Option& option) {
        setting_.kind = option._si_no;
        setting_.currency = GameOf(option._si_no).currency;
        setting_.stakes = {option._sb, option._bb, AnteOf(option)};
        // The index goes in negated, so that it can't meet the numbers from 1 up that FileHand
        // gives.
        PlayedGame game{RecordOfGame(setting_, -index_)};
        Play(game, size_t(option._maxPlayerCnt), GameOf(option._si_no).IsAllInOrFold() ? 8 : 100);
        return game;
    }

    PlayedGame In(const EarlierTournament& tournament) {
        setting_.table_name = tournament.name;
        setting_.kind = tournament.kind;
        setting_.currency = _e_currency::tq_chip;
        setting_.stakes = {200, 400, 50};
        PlayedGame game{RecordOfGame(setting_, -index_)};
        // These values replace what RecordOfGame derived from the setting. AddHand leaves the
        // winnings of a tournament alone, so the prize is still there after Play.
        _s_game_history_data& record = game.record;
        record.game_type = tournament.game_type;
        record.rank = tournament.rank;
        record.winloss = tournament.prize;
        record.bounty_winloss = tournament.bounty;
        record.is_bounty_tour = tournament.bounty > 0;
        record.str_info = tournament.ticket;
        if (!record.str_info.empty()) record.currency = _e_currency::ticket;
        record.png_multiple = tournament.game_type == 3 ? 5 : 0;
        record.png_insurance = tournament.game_type == 3;
        Play(game, tournament.seats, 30);
        return game;
    }

private:
    void Play(PlayedGame& game, size_t seats, int64 stack_in_blinds) {
        std::vector<const User*> users{&user_};
        while (users.size() < seats)
            users.push_back(&AccountOf(
                user_.world, HousePlayers()[(size_t(index_) + users.size()) % HousePlayers().size()]));
        int64 bounty = game.record.bounty_winloss;
        // Yields 23, 9 or 16 hands: index 0 gives 4 + 19, index 1 gives 4 + 26 % 21. That stays
        // below the 100 hand numbers set aside for a game.
        for (int count = 4 + (index_ * 7 + 19) % 21; count > 0; --count) {
            // Filled anew for every hand, as PlayAlone overwrites it. With 100 blinds the seats
            // begin with 80, 100 and 120 in turn.
            std::vector<int64_t> stacks;
            for (size_t seat = 0; seat < seats; ++seat)
                stacks.push_back(setting_.stakes.big_blind * stack_in_blinds * int64(4 + seat % 3) / 5);
            setting_.dealer = count % int(seats);
            PlayedHand hand =
                PlayAlone(setting_, users, stacks, user_.world.seed ^ uint64_t(setting_.number));
            // The bounty is paid once, with the first hand the user wins; the exchange leaves 0
            // for the rest.
            if (bounty > 0 && hand.At(0).won > 0)
                hand.notes.prizes.push_back({0, _e_game_log_code::bounty_winner, std::exchange(bounty, 0)});
            AddHand(game, user_, std::make_shared<PlayedHand>(std::move(hand)));
            ++setting_.number;
            setting_.time += 53;
        }
    }

    User& user_;
    const int32 index_;
    HandSetting setting_;
};

}  // namespace

std::vector<PlayedGame>& EarlierGames(User& user) {
    auto& games = user.parts.Get<std::vector<PlayedGame>>();
    size_t rings = 0, tournaments = 0;
    // Once the list is full the loop doesn't run, so later calls return the same games with the
    // same times.
    for (auto index = int32(games.size()); index < kEarlierGames; ++index) {
        EarlierGame game(user, index);
        games.push_back(index % 2 == 0
                            ? game.AtRingTable(user.world.options[rings++ % RingGames().size()])
                            : game.In(kEarlierTournaments[tournaments++ % std::size(kEarlierTournaments)]));
    }
    return games;
}

}  // namespace sandbox
