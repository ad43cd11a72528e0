/*
 * Plays the slot server's machines and checks that its results add up and that the client's info
 * class reads the same wins, strips and features from them. Player works directly on a Play,
 * without a connection, and after each checked spin compares its running books with those of a
 * fresh entry. SlotServerTest goes through packets instead. There `uuid`, `coins` and `total_bet`
 * are copied into new requests, so a test has to bring them up to date after each reply that
 * changes them, or the server refuses what follows.
 */
#include "tests/sandbox/server/server_test.h"

#include "net/packets/core/json.h"
#include "net/packets/lobby/slot/slots.h"
#include "sandbox/slots/play.h"
#include "sandbox/slots/spin.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "tests/harness/log/errors.h"

// The slot server, and whether the client's own reading of its results agrees with them.
namespace sandbox::slots {
namespace {

using ::slots::SlotMachineInfo;

constexpr int64 kBet = 10'000;

// Unwraps a reply's text, in which `ret` must be 0; a text without it counts as -1 and fails.
// After a failure the caller goes on with a default record.
template <class Record>
Record Result(const std::string& text) {
    const engine::Json json = engine::ReadJson(text);
    EXPECT_EQ(json.value("ret", -1), 0) << text;
    const auto record = packets::FromJson<Record>(json.value("data", engine::Json()));
    EXPECT_TRUE(record) << text;
    return record.value_or(Record());
}

// A strip is a list with commas and no brackets; with brackets added it reads as a JSON array, and
// an empty strip gives no numbers.
std::vector<int32> Numbers(const std::string& strip) {
    std::vector<int32> numbers;
    for (const auto& number : engine::ReadJson("[" + strip + "]")) numbers.push_back(number);
    return numbers;
}

// A player at a machine who keeps books like the client.
class Player {
public:
    // A chip is worth 1,000 coins, so this buys enough for 100 million lost bets and no run ends
    // for want of money. The info takes its grid from `play`, which must therefore be declared
    // before it.
    Player(World& world, int32 machine)
        : play(PlayAt(world.GetUser(1001), *FindMachine(machine))),
          info(play.machine.columns, play.machine.rows, {}, {}) {
        play.user.Add(_e_currency::poker_chip, 1'000'000'000);
        play.BuyIn(1'000'000'000);
        info.SetData(play.Entry());
        info.SetData(play.SetBet(kBet));
    }

    // `cheat` forces a feature and must be the name of one that this machine has; without it the
    // draw is free.
    void Spin(const std::string& cheat = {}) {
        P_SLOT_SPIN_REQ request = play.NewSpin();
        if (!cheat.empty()) request.cheat_id = FindFeature(play.machine, cheat)->cheat_id;
        // Balance and state are read before the spin, because it changes both. From 1,000,000 with
        // a win of 3,000, a paid spin leaves 993,000 and a free one 1,003,000.
        const int64 before = play.coins;
        const bool is_free = play.IsInFeature();
        const auto taken = play.TakeSpin(request);
        ASSERT_TRUE(taken) << cheat;
        // The way through JSON gives the info just what a client would read, so a member lost in
        // writing shows up here.
        result = *packets::FromJson<SpinData>(packets::ToJson(*taken));
        // A result without several grids is a single grid.
        const int32 grids = std::max(int32(result.multi_result.size()), 1);
        info.SetData(result, grids, info.ReelColumn, info.ReelRow, false);
        spins++;
        won += result.earn;

        EXPECT_EQ(result.coin, before + result.earn - (is_free ? 0 : kBet));
        EXPECT_EQ(info.GetSpinResult().WinCoinsTotal, result.earn) << cheat;
        const size_t reels = info.GetReels().size();  // a feature may have a grid of its own
        ASSERT_EQ(reels == 0 ? result.syms.size() : result.syms.size() % reels, 0);
        for (size_t reel = 0; reel < reels; ++reel) ExpectOnStrip(reel);
        // Only now, since the symbols above were drawn from the strips that were in force. The
        // strips of ordinary play come back last, or the next ones would replace them.
        info.UpdateNextReels();
        if (info.IsFreespinEnd) info.RestoreReelsBeforeFreeGames();
        ExpectSameAtEntry();
    }
    // Whoever comes back finds what was in progress.
    void ExpectSameAtEntry() {
        SlotMachineInfo again(info.ReelColumn, info.ReelRow, {}, {});
        again.SetData(play.Entry());
        // At the last free spin the running info still knows their total, but an entry no longer
        // reports free spins that are over.
        EXPECT_EQ(again.FreespinTotalCount, info.IsFreespinEnd ? 0 : info.FreespinTotalCount);
        EXPECT_EQ(again.IsFreespin, info.IsFreespin);
        EXPECT_EQ(again.IsRespin, info.IsRespin);
        EXPECT_EQ(again.LinkRespinRemainCount, info.LinkRespinRemainCount);
        EXPECT_EQ(again.IsFreeChoiceStart, info.IsFreeChoiceStart);
        EXPECT_EQ(again.GetSyms(), info.GetSyms());
        EXPECT_EQ(again.extras, info.extras);
        constexpr int32 kOwlOracle = 1082;  // whose sum begins with what has brought the free spins
        if (info.IsStackedTotalWin && play.machine.id != kOwlOracle)
            EXPECT_EQ(again.TotalWinCoins, info.TotalWinCoins);
    }
    void FinishFeature() {
        // The limit keeps a feature that never ends from hanging the test; it fails below instead.
        for (int i = 0; play.IsInFeature() && i < 500; ++i) Spin();
        EXPECT_FALSE(play.IsInFeature());
    }

    Play& play;
    SlotMachineInfo info;
    SpinData result;
    int64 spins = 0, won = 0;

private:
    // A reel's symbols are one column of the grid, so they lie as many cells apart as there are
    // reels. The strip is doubled because a reel is a ring: on 1,2,3,4 a reel may show 4,1,2,
    // which is found only in 1,2,3,4,1,2,3,4.
    void ExpectOnStrip(size_t reel) {
        std::vector<int32> strip = Numbers(info.GetReels()[reel]);
        strip.insert(strip.end(), strip.begin(), strip.end());
        std::vector<int32> shown;
        for (size_t cell = reel; cell < result.syms.size(); cell += info.GetReels().size())
            shown.push_back(result.syms[cell]);
        EXPECT_TRUE(std::search(strip.begin(), strip.end(), shown.begin(), shown.end()) != strip.end())
            << "reel " << reel;
    }
};

class SlotServerTest : public ServerTest {
protected:
    // Requests differ in their members, so only those that exist are filled. The values are those
    // of the moment of the call: a request built before `coins` or `total_bet` changes carries the
    // old ones.
    template <class Request>
    Request About(uint32 machine) {
        Request request;
        if constexpr (requires { request.bet_bit; }) request.bet_bit = uint64(total_bet);
        request.user_no = 1001;
        request.slot_id = machine;
        if constexpr (requires { request.uuid; }) request.uuid = uuid;
        if constexpr (requires { request.inplay_bit; }) request.inplay_bit = uint64(coins);
        return request;
    }
    // Takes over the session's uuid and the balance for later requests. It expects success, so
    // tests of a refused entry ask directly.
    EnterData Enter(LightClient& client, uint32 machine) {
        const auto entry = Ask<P_SLOT_ENTER_RES>(client, About<P_SLOT_ENTER_REQ>(machine));
        EXPECT_EQ(entry.err, _e_lcs_err_t{});
        uuid = entry.uuid;
        coins = int64(entry.inplay_bit);
        return Result<EnterData>(entry.res_json);
    }

    string uuid;
    int64 coins = 0, total_bet = 0;
};

TEST_F(SlotServerTest, EveryResultAddsUp) {
    for (const auto& [id, machine] : AllMachines()) {
        SCOPED_TRACE(id);
        Player player(world, id);
        // Stops at the first failure, as the books would differ in every spin after it.
        for (int i = 0; i < 3'000 && !HasFailure(); ++i) {
            // A pending choice has to be answered before the next spin. The options take turns,
            // and the info must learn of the answer as well.
            if (player.info.IsFreeChoiceStart) {
                P_SLOT_CHOICE_REQ choice;
                choice.choice = i % 3;
                player.info.Update(player.play.Choose(choice).value());
            }
            player.Spin();
        }
    }
}

TEST_F(SlotServerTest, PlaysEachFeatureWhenAskedTo) {
    struct Case {
        const char* feature;
        bool (*happened)(const SlotMachineInfo& info);
    };
    using Info = const SlotMachineInfo&;
    using Grade = ::slots::WinGrade;
    const auto has_jackpots = [](const Machine& machine) {
        // The loop below asks for grades 0 to 3, so a machine with fewer than four jackpots is
        // left out.
        return machine.jackpot_symbol >= 0 && machine.jackpots.size() > 3;
    };
    for (const auto& [id, machine] : AllMachines()) {
        SCOPED_TRACE(id);
        Player player(world, id);
        // Some machines need several results for a win.
        for (const auto& [feature, grade] : {std::pair("loss", Grade::None),
                                             {"win", Grade::Normal},
                                             {"mini", Grade::Mini},
                                             {"big", Grade::Big},
                                             {"epic", Grade::Epic}}) {
            SCOPED_TRACE(feature);
            // The grade is that of everything won from here until the feature is over, not of the
            // first result alone.
            const int64 before = player.won;
            player.Spin(feature);
            player.FinishFeature();
            EXPECT_EQ(::slots::SlotMachineUtils::GetWinGrade(player.won - before, kBet), grade);
        }
        player.Spin("free");
        EXPECT_TRUE(player.info.IsFreespinStart || machine.free_spins.empty());
        player.FinishFeature();
        for (int32 grade = 0; has_jackpots(machine) && grade < 4; ++grade) {
            player.Spin("jackpot" + std::to_string(grade));
            EXPECT_EQ(player.info.GetSpinResult().JackpotGrade, grade);
            player.FinishFeature();
        }
    }
    const Case special[] = {
        {"capped", [](Info info) { return info.IsMaxWin; }},
        {"link", [](Info info) { return info.IsLinkRespinStart; }},
        {"respin", [](Info info) { return info.IsRespinStart; }},
        {"respins", [](Info info) { return info.IsStackedTotalWin; }},
        {"tumble", [](Info info) { return info.IsRespinStart; }},
        {"wheel", [](Info info) { return info.GetSpinResult().GetFeatureWinInfo(2) != nullptr; }},
        {"nudge", [](Info info) { return info.GetExtraValue(1) > 0; }},
        {"bigsymbol", [](Info info) { return info.GetSyms()[6] == 1 && info.GetSyms()[8] == 1; }},
    };
    const auto Play = [&](Player& player, const Case& wanted) {
        SCOPED_TRACE(wanted.feature);
        player.Spin(wanted.feature);
        // Asked before the feature is played out, because further spins overwrite what the info
        // says about this one.
        EXPECT_TRUE(wanted.happened(player.info));
        player.FinishFeature();
    };
    Player player(world, 9001);
    for (const Case& wanted : special) Play(player, wanted);
    // The first feature isn't finished on purpose: the second trigger falls inside the free spins
    // and has to add to them.
    player.Spin("free");
    player.Spin("free");
    EXPECT_TRUE(player.info.IsExtraSpin);
}

// Forcing a loss is no promise. Where every draw wins, the server reports an error and still hands
// out a result that pays.
TEST_F(SlotServerTest, SaysSoIfNoDrawCanLose) {
    harness::ExpectError("No draw brings a loss now");
    Player player(world, 1101);
    player.Spin("free");
    player.Spin("loss");  // the scatters lie on the first reels, and are wild now
    EXPECT_GT(player.result.earn, 0);
}

// A machine that draws numbers, and one on which a multiplier is a feature that no forced win may use.
TEST_F(SlotServerTest, ServesMachinesOfOtherKinds) {
    // Without columns and rows there are no symbols to compare. The action stores how many numbers
    // were picked in the state's first extra, and its return value says whether the act was one it
    // knows.
    const Machine numbers{.id = 9101,
                          .columns = 0,
                          .rows = 0,
                          .extras = Extras(List<int64>(2)),
                          .features = {{"win", 2, 0, [](Spin& spin) { spin.AddPay(3 * spin.bet, 1, 0); }}},
                          .act = [](State& state, const P_SLOT_SPECIAL_REQ& request, SpecialData&) {
                              state.extras[0] = int64(request.extras.size());
                              return request.act == "pick";
                          }};
    Play keno(world.GetUser(1001), numbers);
    keno.user.Add(_e_currency::poker_chip, 1'000);
    keno.BuyIn(1'000);
    keno.SetBet(kBet);
    P_SLOT_SPECIAL_REQ pick;
    pick.act = "pick";
    pick.extras = {7, 12, 33};
    EXPECT_TRUE(keno.Act(pick));
    P_SLOT_SPIN_REQ spin = keno.NewSpin();
    // The number of the "win" feature above, which pays three bets, here 30,000. The 3 in the
    // extras comes from the three picked numbers and has outlasted the action.
    spin.cheat_id = 2;
    const auto drawn = keno.TakeSpin(spin);
    ASSERT_TRUE(drawn);
    EXPECT_EQ(drawn->earn, 3 * kBet);
    EXPECT_EQ(drawn->extras.at(0), 3);
    spin.bet_bit = 1;
    EXPECT_FALSE(keno.TakeSpin(spin)) << "that isn't the player's bet";

    Machine towers = *FindMachine(1008);
    // A copy with an id of its own, so that the player's state at the original machine isn't used
    // for it.
    towers.id = 9102;
    towers.multipliers = {2, 3};
    Play tower(world.GetUser(1001), towers);
    tower.BuyIn(1'000'000);
    tower.SetBet(kBet);
    // The request is used again after its bet was set to 1, so the right one has to be put back.
    spin.bet_bit = uint64(kBet);
    for (const auto& [feature, grade] :
         {std::pair("mini", ::slots::WinGrade::Mini), {"big", ::slots::WinGrade::Big}}) {
        spin.cheat_id = FindFeature(towers, feature)->cheat_id;
        const auto won = tower.TakeSpin(spin);
        ASSERT_TRUE(won);
        // The forced grade must come from the pays themselves; a drawn multiplier of 2 or 3 could
        // lift a win into another grade.
        EXPECT_EQ(won->allwins_mul, 0);
        EXPECT_EQ(::slots::SlotMachineUtils::GetWinGrade(won->earn, kBet), grade) << won->earn;
    }
}

TEST_F(SlotServerTest, PaysBackLessThanItTakes) {
    for (const int32 id : {1008, 1043, 1057, 1069, 9001}) {
        Player player(world, id);
        int64 paid = 0;
        for (int i = 0; i < 60'000; ++i) {
            if (player.info.IsFreeChoiceStart) {
                P_SLOT_CHOICE_REQ choice;
                choice.choice = 1;
                player.info.Update(player.play.Choose(choice).value());
            }
            // Asked before TakeSpin, which may begin or end a feature. Spins inside one cost
            // nothing, so only the others count as paid.
            paid += player.play.IsInFeature() ? 0 : kBet;
            const auto result = player.play.TakeSpin(player.play.NewSpin());
            player.won += result->earn;
            // Player::Spin and its checks are passed over here, so the sum and this flag, which
            // the loop asks at its start, are kept by hand.
            player.info.IsFreeChoiceStart = result->free_choice > 0;
        }
        // Winning 570 million for 600 million paid gives 95. The bounds are wide because even
        // 60,000 spins scatter.
        const int64 percent = player.won * 100 / paid;
        RecordProperty("percent" + std::to_string(id), int(percent));
        EXPECT_GT(percent, 75) << id;
        EXPECT_LT(percent, 105) << id;
    }
}

TEST_F(SlotServerTest, TakesAPlayerFromTheListAndBack) {
    auto client = LogIn();
    const auto list = Ask<P_SLOT_INFO_LIST_RES>(*client, P_SLOT_INFO_LIST_REQ());
    EXPECT_EQ(std::ranges::count(list.slot_infos, 1008u, &_s_slot_info::slot_id), 1);
    // Machine 9001 can be entered but isn't offered in the list.
    EXPECT_EQ(std::ranges::count(list.slot_infos, 9001u, &_s_slot_info::slot_id), 0);
    const int64 chips = world.GetUser(1001).Has(_e_currency::poker_chip).amount;

    EXPECT_EQ(Enter(*client, 1008).bets, TotalBets());
    auto buy_in = About<P_SLOT_BUYIN_REQ>(1008);
    // One chip more than the player owns must be refused, so the purchase below still starts from
    // the full amount.
    buy_in.deposit_pokerchip = uint64(chips) + 1;
    EXPECT_EQ(Ask<P_SLOT_BUYIN_RES>(*client, buy_in).err, _e_lcs_err_t::slot_req_error);
    buy_in.deposit_pokerchip = 100;
    const auto bought = Ask<P_SLOT_BUYIN_RES>(*client, buy_in);
    EXPECT_EQ(bought.inplay_bit, 100'000u);
    EXPECT_EQ(bought.after_pokerchip, uint64(chips - 100));
    coins = 100'000;

    auto bet = About<P_SLOT_BET_REQ>(1008);
    bet.bet_bit = 2'000;
    // Set only after the request was built, for the spins that follow: they must name the bet now
    // in force.
    total_bet = 2'000;
    const auto raised = Result<BetData>(Ask<P_SLOT_BET_RES>(*client, bet).res_json);
    EXPECT_EQ(raised.bet, 2'000);
    const auto listed = std::ranges::find(list.slot_infos, 1008u, &_s_slot_info::slot_id);
    // 2,000 is twice the lowest bet, and the jackpot grows in proportion.
    EXPECT_EQ(raised.progs.at(0), int64(listed->jackpot) * 2) << "the list shows that of the lowest bet";

    Scenario("slot parts 3\nslot free loss");
    client->Send(About<P_SLOT_SPIN_REQ>(1008));
    std::string text;
    P_SLOT_SPIN_RES part;
    // The answer comes in three parts. Only all of them joined in order are readable JSON, so
    // nothing is parsed before the last.
    for (const _e_state state : {_e_state::start, _e_state::proceeding, _e_state::end}) {
        part = Next<P_SLOT_SPIN_RES>(*client);
        EXPECT_EQ(part.state, state);
        text += part.res_json;
    }
    const auto result = Result<SpinData>(text);
    EXPECT_TRUE(result.free_start);
    EXPECT_EQ(result.coin, int64(part.after_bit));
    // 100,000 less the bet of 2,000, plus what was won.
    EXPECT_EQ(result.coin, 98'000 + result.earn);

    // Who isn't up to date is refused, and finds everything again by entering.
    EXPECT_EQ(Ask<P_SLOT_SPIN_RES>(*client, About<P_SLOT_SPIN_REQ>(1008)).err,
              _e_lcs_err_t::slot_inplay_missmatch_error);
    // A player with a game in progress at one machine can't enter another.
    EXPECT_EQ(Ask<P_SLOT_ENTER_RES>(*client, About<P_SLOT_ENTER_REQ>(9001)).err,
              _e_lcs_err_t::slot_loss_other_games_error);
    const EnterData again = Enter(*client, 1008);
    EXPECT_EQ(again.free_remained, result.free_remained);
    EXPECT_EQ(again.syms, result.syms);
    EXPECT_EQ(coins, result.coin);

    const auto left = Ask<P_SLOT_LEAVE_RES>(*client, About<P_SLOT_LEAVE_REQ>(1008));
    // Coins go back as whole chips: 98,500 would give 98, and the rest is dropped.
    EXPECT_EQ(left.after_pokerchip, uint64(chips - 100 + result.coin / 1'000));
    EXPECT_EQ(Ask<P_SLOT_SPIN_RES>(*client, About<P_SLOT_SPIN_REQ>(1008)).err,
              _e_lcs_err_t::slot_not_exsits_error);
}

TEST_F(SlotServerTest, AnswersChoicesAndActions) {
    auto client = LogIn();
    // Bought directly at the server, so the entry after it must report these coins.
    PlayAt(world.GetUser(1001), *FindMachine(9001)).BuyIn(1'000);
    Enter(*client, 9001);
    auto bet = About<P_SLOT_BET_REQ>(9001);
    bet.bet_bit = 5'000;
    total_bet = 5'000;
    EXPECT_EQ(Result<BetData>(Ask<P_SLOT_BET_RES>(*client, bet).res_json).buy.list.size(), 2u);

    // Gives nothing if the server refuses, and leaves `coins` alone then. Otherwise the new
    // balance is taken over, or the next request would be refused as out of date.
    const auto Spin = [&](const std::string& feature, const std::string& buy = {}) {
        auto request = About<P_SLOT_SPIN_REQ>(9001);
        if (!feature.empty()) request.cheat_id = FindFeature(*FindMachine(9001), feature)->cheat_id;
        request.buy = buy;
        const auto reply = Ask<P_SLOT_SPIN_RES>(*client, request);
        if (reply.err != _e_lcs_err_t{}) return std::optional<SpinData>();
        coins = int64(reply.after_bit);
        return std::optional(Result<SpinData>(reply.res_json));
    };
    EXPECT_EQ(Spin("choice")->free_choice, 3);
    EXPECT_FALSE(Spin("")) << "the choice comes first";
    auto choice = About<P_SLOT_CHOICE_REQ>(9001);
    // The three options are 0 to 2, so this is the first number beyond them. The refusal leaves
    // the choice open for the next attempt.
    choice.choice = 3;
    EXPECT_EQ(Ask<P_SLOT_CHOICE_RES>(*client, choice).err, _e_lcs_err_t::slot_req_error);
    choice.choice = 0;
    EXPECT_EQ(Result<ChoiceData>(Ask<P_SLOT_CHOICE_RES>(*client, choice).res_json).free_total, 5);
    // Five free spins were chosen, so the first of them leaves four.
    for (int left = 4; left >= 0; --left) EXPECT_EQ(Spin("loss")->free_remained, left);

    Spin("pick");
    auto pick = About<P_SLOT_SPECIAL_REQ>(9001);
    pick.act = "pick";
    // Three picks are granted, and the reply counts down those left; a fourth is refused.
    for (const int64 left : {2, 1, 0})
        EXPECT_EQ(Result<SpecialData>(Ask<P_SLOT_SPECIAL_RES>(*client, pick).res_json).extras.at(0), left);
    EXPECT_EQ(Ask<P_SLOT_SPECIAL_RES>(*client, pick).err, _e_lcs_err_t::slot_req_error);

    const int64 before = coins;
    const auto bought = Spin("", "free");
    ASSERT_TRUE(bought);
    EXPECT_TRUE(bought->free_start);
    // The price is 60 bets, 300,000 coins, taken in place of the ordinary bet. What the spin wins
    // is added on top.
    EXPECT_EQ(coins, before - 60 * 5'000 + bought->earn);
}

TEST_F(SlotServerTest, TellsPlayersThatTheyMustStop) {
    auto client = LogIn();
    Enter(*client, 1008);
    Scenario("slot maintain 1008");
    // The player is told first and the change of the list is announced after that; the messages
    // are taken in this order.
    EXPECT_EQ(Next<P_SLOT_UN_PROCEED_INFO>(*client).uuid, uuid);
    Next<P_SLOT_INFO_LIST_RENEWAL_INFO>(*client);
    const auto list = Ask<P_SLOT_INFO_LIST_RES>(*client, P_SLOT_INFO_LIST_REQ());
    for (const _s_slot_info& info : list.slot_infos) EXPECT_EQ(info.is_maintenance, info.slot_id == 1008);
    EXPECT_EQ(Ask<P_SLOT_ENTER_RES>(*client, About<P_SLOT_ENTER_REQ>(1008)).err,
              _e_lcs_err_t::slot_under_maintenance_error);
    // Maintenance stops new entries, but whoever is still inside can leave.
    EXPECT_EQ(Ask<P_SLOT_LEAVE_RES>(*client, About<P_SLOT_LEAVE_REQ>(1008)).err, _e_lcs_err_t{});

    Scenario("slot limit");
    EXPECT_EQ(Next<P_SLOT_LOSS_LIMIT_INFO>(*client).loss_limit_type, _e_loss_limit_type::Excess);
    EXPECT_NE(Ask<P_SLOT_LOSS_LIMIT_RES>(*client, P_SLOT_LOSS_LIMIT_REQ()).loss_limite_block_end_date, "");
    EXPECT_THROW(Scenario("slot unheard-of"), ScenarioError);
}

}  // namespace
}  // namespace sandbox::slots
