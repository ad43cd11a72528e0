// Hands that the sandbox really deals, read back from both of its logs.
#include <fmt/format.h>

#include "handhistory/model/lobby_reply.h"
#include "handhistory/model/read_hand.h"
#include "sandbox/lobby/settings.h"
#include "sandbox/table/history/played_games.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "sandbox/web/routes.h"
#include "tests/sandbox/table/evening.h"
#include "tests/sandbox/tournament/entrant.h"

namespace handhistory {
namespace {

using sandbox::kLobbyHandNumbers;
using sandbox::evening::Evening;
using sandbox::evening::kPlayer;
using Kind = Action::Kind;

// Fetches the hand through the web route, so the JSON on the way is tested too. The user's session
// key has to match the one in the request's body. The user must have a played game already,
// because back() is taken without a check.
Hand NewestOfLobby(sandbox::User& user, bool tournament) {
    const auto& game = user.parts.Get<sandbox::PlayedGames>().games.back().record;
    user.session_key = "key";
    sandbox::HttpRequest request{.method = "POST", .path = "/handhistory"};
    request.body = fmt::format("p={}&userNo={}&loginSessionKey=key&num1={}&num2={}&page_rows=1&page=1",
                               tournament ? 2 : 1, kPlayer, game.num_1, game.num_2);
    const auto records = ReadHandRecords(engine::ReadJson(sandbox::Answer(user.world, request, "").body));
    return ReadLobbyHand(records.at(0), game.game_type, kPlayer);
}

// Without what only one of the dialects tells.
Hand Shared(Hand hand) {
    // The two logs need agree on a number only modulo kLobbyHandNumbers. Played::Expect reduces
    // the table's own number in the same way.
    hand.number %= kLobbyHandNumbers;
    // ExpectSame compares the lists element by element, so both need one order of players,
    // whatever order their logs had.
    std::ranges::sort(hand.players, {}, &ActionUserInfo::user_no);
    for (ActionUserInfo& player : hand.players) {
        if (player.user_no != kPlayer) player.change.reset();
        // A made hand is compared for winners alone; a loser's is blanked on both sides.
        if (!player.won) player.made = {};
        player.insurance.reset();
    }
    // An all-in among the blinds is an ante that took a whole stack. It has to go from both hands,
    // or the lists would differ in length.
    std::erase_if(hand.blinds, [](const Action& action) { return action.kind == Kind::AllIn; });
    for (BettingRound& round : hand.rounds)
        std::erase_if(round.actions, [](const Action& action) { return action.kind == Kind::Insurance; });
    return hand;
}

// Both hands must have been through Shared first. The parts are compared one at a time so that a
// failure names the part that differs.
void ExpectSame(const Hand& a, const Hand& b) {
    EXPECT_EQ(
        std::tie(a.number, a.time, a.small_blind, a.big_blind, a.omaha, a.antes, a.viewer_was_cared_for),
        std::tie(b.number, b.time, b.small_blind, b.big_blind, b.omaha, b.antes, b.viewer_was_cared_for));
    EXPECT_TRUE(a.players == b.players);
    EXPECT_TRUE(a.blinds == b.blinds);
    EXPECT_TRUE(a.rounds == b.rounds);
    EXPECT_TRUE(a.runs == b.runs);
    EXPECT_TRUE(a.bad_beat_jackpot == b.bad_beat_jackpot);
    EXPECT_EQ(a.board, b.board);
    EXPECT_EQ(a.showdown, b.showdown);
}

// Against the hand as the table's rules played it, which no log has touched.
class Played {
public:
    // Keeps a reference to the table's current hand, so the table must have one and it must
    // outlive this object. Compare therefore uses it as a temporary, before the table moves on.
    Played(const sandbox::PokerTable& table, packets::_e_currency money)
        : play_(*table.hand()),
          stakes_(table.stakes),
          unit_(UnitOf(table.currency())),
          money_unit_(UnitOf(money)) {}

    // Wants a hand that Shared has trimmed: its number is reduced, and insurance actions, which
    // have no counterpart among the table's deeds, are gone. The two ASSERTs come first because
    // the checks below look up players by user number and dereference what they find.
    void Expect(const Hand& hand) const {
        ASSERT_EQ(hand.number, play_.number() % kLobbyHandNumbers);
        ASSERT_EQ(hand.players.size(), play_.hand().Players().size());
        EXPECT_EQ(hand.board, AsCards(play_.hand().Board()));
        int64 antes = 0;
        for (const sandbox::Hand::Player& player : play_.hand().Players()) {
            ExpectPlayer(hand, player);
            antes += player.ante;
        }
        // The sum is divided, not each ante. Three antes of 50 in gold make 150 / 100 = 1, whereas
        // dividing one by one would give 0.
        EXPECT_EQ(hand.antes, antes / unit_);
        for (size_t street = 0; street < hand.rounds.size(); ++street)
            ExpectRound(hand.rounds[street], street);
        const auto& runs = play_.hand().Runs();
        // The rules keep a run even when there is a single board, but a hand that was read lists
        // runs only from two upwards. One run must therefore read as none.
        ASSERT_EQ(hand.runs.size(), runs.size() > 1 ? runs.size() : 0);
        for (size_t i = 0; i < hand.runs.size(); ++i) {
            EXPECT_EQ(hand.runs[i].board, AsCards(runs[i].board));
            ASSERT_EQ(hand.runs[i].wins.size(), runs[i].shares.size());
            for (const auto& [seat, chips] : runs[i].shares)
                EXPECT_EQ(hand.runs[i].WinOf(UserAt(seat))->amount, chips / unit_);
        }
    }

private:
    // Chips of a gold table are hundredths, while the logs' readers answer whole units: 1,250
    // becomes 12, the rest being dropped. Other currencies are taken as they are.
    static int64 UnitOf(packets::_e_currency currency) {
        return currency == packets::_e_currency::gold ? 100 : 1;
    }
    static Cards AsCards(const sandbox::Cards& cards) { return {cards.begin(), cards.end()}; }
    // The rules know seats and the logs know users; this is the bridge between them.
    int64 UserAt(int seat) const { return play_.SeatOf(play_.hand().At(seat)).user->number; }

    void ExpectPlayer(const Hand& hand, const sandbox::Hand::Player& player) const {
        const ActionUserInfo& read = *hand.Find(UserAt(player.seat));
        const bool seen = play_.LiesOpen(player) || read.user_no == kPlayer;
        // A card that the viewer couldn't see reads as 52, so a hidden hand keeps its size: two
        // unseen cards are {52, 52}, not an empty list.
        EXPECT_EQ(read.cards, seen ? AsCards(player.cards) : Cards(player.cards.size(), 52));
        EXPECT_EQ(read.folded, player.folded);
        EXPECT_EQ(read.win, play_.hand().Won(player.seat) / unit_);
        // Prizes of other kinds are passed over here. Bounties are paid in the tournament's money
        // rather than its chips, hence money_unit_ below: with gold, 5,000 reads as 50 even where
        // the stacks are not divided.
        int64 bounties = 0;
        for (const auto& [seat, kind, amount] : play_.notes.prizes)
            bounties += seat == player.seat && kind == packets::_e_game_log_code::bounty_winner ? amount : 0;
        EXPECT_EQ(read.bounty, bounties / money_unit_);
        // Only the viewer's change is left after Shared. At a gold table, 500 paid and 1,200 won
        // make (1,200 - 500) / 100 = 7.
        if (read.user_no == kPlayer)
            EXPECT_EQ(read.change, (play_.hand().Won(player.seat) + player.granted - player.paid) / unit_);
    }

    void ExpectRound(const BettingRound& round, size_t street) const {
        using enum packets::_e_select_flag;
        // Both all-in flags become one kind, because a hand that was read doesn't tell them apart.
        // A flag that isn't listed makes at() throw, so a new sort of deed fails the test instead
        // of slipping by.
        static const std::map<packets::_e_select_flag, Kind> kKinds{
            {CO_BTN_FOLD, Kind::Fold},        {CO_BTN_CHECK, Kind::Check}, {CO_BTN_CALL, Kind::Call},
            {CO_BTN_BET, Kind::Bet},          {CO_BTN_RAISE, Kind::Raise}, {CO_BTN_ALLIN, Kind::AllIn},
            {CO_BTN_ALLIN_RAISE, Kind::AllIn}};
        // Whole lists are compared, so an action that is missing, added or out of order fails as
        // surely as a wrong amount.
        std::vector<std::tuple<int64, Kind, int64>> played, read;
        for (const auto& deed : play_.deeds())
            if (size_t(deed.street) == street)
                played.emplace_back(UserAt(deed.seat), kKinds.at(deed.flag), deed.added / unit_);
        for (const Action& action : round.actions)
            read.emplace_back(action.user_no, action.kind, action.amount);
        EXPECT_EQ(read, played);
        // A street that was never dealt has no pot to check, and neither is the one before the
        // flop checked here.
        if (round.dealt && street > 0) EXPECT_EQ(round.pot, PotBefore(street) / unit_);
    }

    // Nobody has paid more by then than in the whole hand: the rest came back.
    int64 PotBefore(size_t street) const {
        // Adds up what each player had put in before the street. If one bets 500 and the other can
        // call only 300, the first has paid 300 in the end, so the pot is min(500, 300) + 300 =
        // 600. The same limit corrects a blind that is counted in full although a short stack
        // couldn't cover it.
        int64 pot = 0;
        for (const sandbox::Hand::Player& player : play_.hand().Players()) {
            using Blind = sandbox::Hand::Blind;
            int64 paid =
                player.ante + (play_.notes.straddle.seat == player.seat ? play_.notes.straddle.chips : 0);
            if (player.blind != Blind::None)
                paid += player.blind == Blind::Small ? stakes_.small_blind : stakes_.big_blind;
            // `added` is what the deed itself put in, not the level it reached, so the deeds can
            // simply be summed.
            for (const auto& deed : play_.deeds())
                paid += deed.seat == player.seat && size_t(deed.street) < street ? deed.added : 0;
            pot += std::min(paid, player.paid);
        }
        return pot;
    }

    const sandbox::HandInPlay& play_;
    const sandbox::Hand::Stakes stakes_;
    const int64 unit_, money_unit_;  // they differ in a tournament, whose chips are no money
};

// Answers the hand that has just ended as the table tells it. Nothing if the player sat it out.
std::optional<Hand> Compare(const packets::P_Hnd_Hst_Data& log, const sandbox::PokerTable& table,
                            packets::_e_currency money) {
    const Hand hand = ReadTableHand(log, int32(table.option()._si_no), kPlayer);
    EXPECT_FALSE(hand.broken);
    // This has to come before the lobby is asked: its newest game may be an earlier hand when the
    // viewer sat this one out.
    if (!hand.Own()) return {};
    SCOPED_TRACE(hand.number);
    ExpectSame(Shared(hand),
               Shared(NewestOfLobby(table.world().GetUser(kPlayer), table.TournamentNumber() != 0)));
    // Agreement of the two logs alone would miss a mistake that they share, so the hand is also
    // held against the table's own state.
    Played(table, money).Expect(Shared(hand));
    // The hand goes back untrimmed, so callers can still look at insurance and other things that
    // Shared removes.
    return hand;
}

// Reads the log and the table right after one hand, while the table still holds that hand. Outside
// tournaments chips and money are the same currency, so the table's own is passed for both.
std::optional<Hand> PlayAndCompare(Evening& evening) {
    evening.Play(1);
    return Compare(evening.guest->Last<packets::P_Hnd_Hst_Stage_End_Info>().data, evening.table(),
                   evening.table().currency());
}

// Compares each hand of a tournament when its log is sent, before the table lets its losers go.
class Chronicler : public sandbox::Entrant {
public:
    using Entrant::Entrant;

    // Hooks into the packets to the player, because by the time Play returns the table may already
    // have dropped those who lost. The tables here are taken to be poker tables without a check.
    // It reads book_, which PlayUntilOut sets before it moves the clock.
    void Send(const packets::Packet& packet) override {
        Entrant::Send(packet);
        const auto* end = dynamic_cast<const packets::P_Hnd_Hst_Stage_End_Info*>(&packet);
        if (!end) return;
        const sandbox::Table* table = user.world.tables.At(table_number);
        if (auto hand =
                Compare(end->data, static_cast<const sandbox::PokerTable&>(*table), book_->terms.currency))
            hands.push_back(std::move(*hand));
    }

    void PlayUntilOut(std::string_view words) {
        using namespace std::chrono_literals;
        sandbox::RunScenario(user.world, fmt::format("house quick\ntournament quick {} level 15", words),
                             "test");
        // Must happen before the first step of the clock, since Send needs the tournament's
        // currency at the end of the first hand. at(0) throws if the scenario entered the player
        // nowhere.
        book_ = sandbox::Schedule::Of(user.world).EnteredBy(user).at(0);
        for (int step = 0; results.empty() && !testing::Test::HasFailure(); ++step) {
            // At half a second a step this allows 10,000 seconds of the sandbox's time, so a
            // tournament that never ends fails instead of hanging the run.
            ASSERT_LT(step, 20'000);
            user.world.clock.Step(500ms);
            // A seat may be held while the player is at no table, at the start or after a move.
            // Without connecting again it would never be dealt in.
            if (!IsAtTable() && !user.held_seats.empty())
                Connect(book_->number, user.held_seats.begin()->second.tableNo);
            Play();
        }
    }

    std::vector<Hand> hands;

private:
    const sandbox::Tournament* book_ = nullptr;
};

// Agrees in advance to several boards, insurance and straddles, so that random play brings their
// rows into the logs.
constexpr char kTakesAllOffers[] = R"({"run_it_multi_time":1,"all_in_insurance":1,"stradle":1})";

TEST(DialectsTest, BothTellEveryHandAsItWasPlayed) {
    int hands = 0, several_boards = 0, timed = 0;
    for (const char* table : {"holdem 3", "holdem 9 ante", "holdem-chips 2", "holdem 4", "omaha 2",
                              "omaha 6 ante", "omaha-chips 9", "aof 2", "aof 4", "aof-chips 6 ante"}) {
        SCOPED_TRACE(table);
        Evening evening(fmt::format("table {}", table));
        evening.guest->user.parts.Get<sandbox::Settings>().document = kTakesAllOffers;
        evening.guest->mood = sandbox::evening::Guest::Any;
        // Ten tables of 125 hands make 1,250 at most, and over 1,000 are required below; the rest
        // is room for hands that the guest sits out. The first failure ends the loop, as later
        // hands would only bury it.
        for (int i = 0; i < 125 && !HasFailure(); ++i) {
            if (i == 50) sandbox::RunScenario(evening.world, "house wild", "test");
            const auto hand = PlayAndCompare(evening);
            if (!hand) continue;
            ++hands;
            several_boards += !hand->runs.empty();
            timed += std::ranges::any_of(hand->rounds[0].actions, &Action::time_chips);
        }
    }
    // Floors for how often the rare cases came up. Without them the test could pass with no hand
    // that had several boards or time chips.
    EXPECT_GT(hands, 1'000);
    EXPECT_GT(several_boards, 0);
    EXPECT_GT(timed, 0);
}

TEST(DialectsTest, BothTellEveryHandOfATournamentAsItWasPlayed) {
    constexpr const char* kTournaments[] = {"20 seats 9 bounty",
                                            "12 seats 4 omaha chips bounty",
                                            "9 seats 9 bounty stack 500",
                                            "13 rebuy addon",
                                            "sng 6",
                                            "sng 9 omaha",
                                            "spin multiple 10",
                                            "spin multiple 2"};
    int hands = 0, with_antes = 0, with_bounties = 0, all_in_for_ante = 0;
    // Runs each entry four times, 32 tournaments in all. Seeds 0 to 7 play freely, from 8 on the
    // player is careful, and from 16 on the house is wild as well: seed 17 is entry 17 % 8 = 1,
    // careful and wild.
    for (uint64_t seed = 0; seed < 4 * std::size(kTournaments) && !HasFailure(); ++seed) {
        const char* words = kTournaments[seed % std::size(kTournaments)];
        SCOPED_TRACE(fmt::format("seed {}: {}", seed, words));
        sandbox::World world(seed, 1'700'000'000);
        Chronicler player(world, kPlayer);
        player.careful = seed >= std::size(kTournaments);  // so it stays until the blinds eat it up
        if (seed >= 2 * std::size(kTournaments)) sandbox::RunScenario(world, "house wild", "test");
        player.PlayUntilOut(words);
        EXPECT_FALSE(player.hands.empty());
        for (const Hand& hand : player.hands) {
            ++hands;
            with_antes += hand.antes > 0;
            with_bounties += std::ranges::any_of(hand.players, &ActionUserInfo::bounty);
            // A blind of 0 beside antes belongs to a player whom the ante left nothing to post.
            all_in_for_ante += hand.antes > 0 && std::ranges::count(hand.blinds, 0, &Action::amount) > 0;
        }
    }
    EXPECT_GT(hands, 200);
    EXPECT_GT(with_antes, 20);
    EXPECT_GT(with_bounties, 5);
    EXPECT_GT(all_in_for_ante, 0);
}

TEST(DialectsTest, BothTellWhatTheFeaturesAdded) {
    // Each scene is arranged to bring about one feature, and `told` checks that the feature shows
    // in the hand. PlayAndCompare only proves that the logs agree, which they would also do if it
    // had not happened.
    const struct {
        const char *table, *scene;
        bool (*told)(const Hand&);
    } kCases[] = {
        {"holdem", "thrice",
         [](const Hand& hand) { return hand.runs.size() == 3 && hand.WinRates().size() == 2; }},
        {"omaha", "care-loses",
         [](const Hand& hand) { return hand.viewer_was_cared_for && hand.Own()->care > 0; }},
        {"holdem", "payout", [](const Hand& hand) { return hand.Own()->insurance.value().payout > 0; }},
        {"holdem", "badbeat",
         [](const Hand& hand) { return hand.bad_beat_jackpot.at(0).user_no == kPlayer; }},
        {"aof", "jackpot", [](const Hand& hand) { return hand.Own()->jackpot > 0; }},
        {"aof-chips", "bingo", [](const Hand& hand) { return hand.Own()->bingo > 0; }},
    };
    for (const auto& [table, scene, told] : kCases) {
        SCOPED_TRACE(scene);
        Evening evening(fmt::format("table {}\nbring {}", table, scene));
        evening.guest->user.parts.Get<sandbox::Settings>().document =
            R"({"run_it_multi_time":1,"all_in_insurance":1})";
        std::optional<Hand> hand;
        // Stops at the first hand that the guest takes part in; hands it sits out come back empty
        // and are played past, ten at most.
        for (int i = 0; i < 10 && !hand; ++i) hand = PlayAndCompare(evening);
        EXPECT_TRUE(hand && told(*hand));
    }
}

// These hands come from records and not from a table in play, so the two logs are compared with
// each other and Played has no part in it.
TEST(DialectsTest, BothTellTheHandsOfEarlierGames) {
    Evening evening("table holdem");
    sandbox::User& user = evening.guest->user;
    for (const sandbox::PlayedGame& game : sandbox::EarlierGames(user)) {
        for (const auto& played : game.hands) {
            SCOPED_TRACE(played->number);
            // The log is wrapped as the web's answer would be, a "list" with one entry, which is
            // the form that ReadHandRecords takes.
            const auto records =
                ReadHandRecords({{"list", engine::Json::array({LobbyLogOf(*played, user)})}});
            const Hand lobby = ReadLobbyHand(records.at(0), game.record.game_type, kPlayer);
            ExpectSame(Shared(lobby),
                       Shared(ReadTableHand(TableLogOf(*played, user), int32(played->kind), kPlayer)));
            // The viewer's own entry is at 0 in these records. The win is compared without
            // dividing, because tournament chips have no hundredths.
            if (played->IsTournament()) EXPECT_EQ(lobby.Own()->win, played->At(0).won);
        }
    }
}

}  // namespace
}  // namespace handhistory
