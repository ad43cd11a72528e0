// Real hands, in which one packet after the other comes with an impossible seat, card or amount.
#include <fmt/ranges.h>

#include <regex>

#include "engine/base/log.h"
#include "sandbox/server/tap.h"
#include "sandbox/server/world.h"
#include "sandbox/table/plans.h"
#include "tests/harness/log/errors.h"
#include "tests/table/whole/player/comparison.h"
#include "tests/table/whole/sitting/sitting.h"
#include "tests/table/whole/spoiler.h"

namespace table {
namespace {

using packets::Packet;

// Fields of which the client has nothing to say.
const std::regex kUnused(
    // It doesn't read them,
    "AII_Premium_INFO|AII_Propose_INFO.(premium|totalPremium)|AII_Propose_RES|Login_INFO|CardHand_INFO|"
    "Select_CMD._byte_seatIdx|_long_betPotChip|_long_bbc_Chip|returnDataList.returnChip|"
    "Select_INFO.rSelect._long_maxRaiseChip|Result_INFO.resultList.userChip|"
    "Jackpot_INFO.datas.seatIdx|(Board|^Jackpot)_Prize_INFO.list_data.seat_index|"
    "RIT_CONFIRM_INFO.proposeSeatIdx|userData.player_title_bounty_chip|"
    // or only for a winner, a turn, an answer or a game that this packet doesn't have.
    "CardHiPos|RIT_PROPOSE_INFO.confirmSeatIdx|Table_Data_INFO.(png_|rTD)|"
    // It only compares them, or hands them back.
    "LEVEL_UP_INFO|potIdx|Blind_CMD|"
    // They stand for nobody or nothing.
    "Table_Data_INFO.(dealer|sblind|bblind)SeatIdx|ratholingChip low");

class ImpossibleTest : public testing::Test, public Sitting {
protected:
    ImpossibleTest() : Sitting("house quick") {
        referee->minds_refusals = false;
        player.habits = {.tables = 1, .calls_down = true, .wants_offers = false};
        Sandbox().parts.Get<sandbox::Tap>().from_table = [this](const Packet& real) { return Pass(real); };
    }
    ~ImpossibleTest() override { Sandbox().parts.Get<sandbox::Tap>() = {}; }

    // Each scene is played again until its packets have no case left.
    void Play(const std::string& game, int seats, const std::vector<std::string>& scenes) {
        player.habits.games = {fmt::format("{} {}", game, seats_ = seats)};
        for (const std::string& scene : scenes) {
            for (size_t before = SIZE_MAX, rounds = 0;
                 std::exchange(before, spoiler_.tried.size()) != spoiler_.tried.size();) {
                ASSERT_NO_FATAL_FAILURE(PlayScene(scene));
                if (!InFull() && ++rounds == 2) break;
            }
        }
        for (size_t before = 0; std::exchange(before, spoiler_.tried.size()) != spoiler_.tried.size();)
            ASSERT_NO_FATAL_FAILURE(EnterAgain());
        GoHome();
    }

    Spoiler spoiler_;

private:
    void PlayScene(const std::string& scene) {
        auto& plans = Sandbox().parts.Get<sandbox::TablePlans>().hands;
        ASSERT_TRUE(PlayUntil("the table", [] { return !OpenTables().empty(); }));
        Scenario("bring " + scene);
        spoils_ = true;
        // The client may have skipped the news of its own seat, or the offer to buy in.
        const auto has_begun = [&] { return Settle(), plans.empty(); };
        for (int tries = 0; tries < 20 && !Until(has_begun, 20); ++tries)
            if (!spoiled_) SendTableAgain();
        ASSERT_TRUE(PlayUntil("the scene " + scene, has_begun));
        const int64_t hand = Truth().hand;
        // The whole table is sent once in mid-hand.
        ASSERT_TRUE(
            PlayUntil("the first turn", [&] { return Settle(), Truth().turn >= 0 || Truth().hand != hand; }));
        ASSERT_TRUE(PlayUntil("its step", [&] { return Settle(), !spoiled_; }));
        SendTableAgain();
        ASSERT_TRUE(PlayUntil("the end of " + scene, [&] { return Settle(), Truth().hand != hand; }));

        // The table plays on, and is right again once it has been sent anew.
        spoils_ = false;
        ASSERT_TRUE(PlayUntil("the last step", [&] { return Settle(), !spoiled_; }));
        SendTableAgain();
        ExpectTruth();
    }

    // The packets that open a table come again with a new link.
    void EnterAgain() {
        for (const bool spoils : {true, false}) {
            spoils_ = spoils;
            referee->compares = false;
            Do("sandbox drop links\nwait 3");
            ASSERT_TRUE(PlayUntil("the entry", [&] { return Settle(), !spoiled_; }));
        }
        ExpectTruth();
    }

    void ExpectTruth() {
        referee->compares = true;
        const int before = referee->agreements;
        ASSERT_TRUE(PlayUntil("a screen that is right", [&] { return referee->agreements > before; }));
    }

    void SendTableAgain() {
        const bool spoils = std::exchange(spoils_, false);  // what comes during the pause is dropped unread
        Do("pause\nwait 0.5\nresume");
        spoils_ = spoils;
        Wait(0.5);
    }

    sandbox::TableTruth Truth() {
        const std::vector<Stage> tables = OpenTables();
        return tables.empty() ? sandbox::TableTruth()
                              : sandbox::TruthOf(Sandbox(), int32(tables[0].table->mNumber), Player().number);
    }

    // One at a time, so that the log's lines have one cause.
    const Packet* Pass(const Packet& real) {
        if (!spoils_ || spoiled_ || !(spoiled_ = spoiler_.Spoil(real, seats_))) return &real;
        if (NumberFromEnvironment("TABLE_SAYS", 0)) std::cerr << spoiler_.last << '\n';
        referee->compares = logged_ = false;
        rested_ = 0;
        return spoiled_.get();
    }

    // In each frame: when the spoiled packet has been played, the log must have told of it.
    void Settle() {
        if (!spoiled_) return;
        const std::vector<Stage> tables = OpenTables();
        rested_ = tables.empty() || tables[0].view->_fxController->IsResting() ? rested_ + 1 : 0;
        if (rested_ < 20) return;
        spoiled_ = nullptr;
        EXPECT_TRUE(logged_ || std::regex_search(spoiler_.last, kUnused)) << "Not logged: " << spoiler_.last;
    }

    std::unique_ptr<Packet> spoiled_;
    bool spoils_ = false, logged_ = false;
    int seats_ = 0, rested_ = 0;
    const std::shared_ptr<void> listening_ = engine::ListenToLog(
        [this](const engine::LogEvent& line) { logged_ |= line.kind != engine::LogKind::Info; });
};

TEST_F(ImpossibleTest, IsLoggedAndTheTablePlaysOn) {
    harness::AllowError("Logical Exception");  // a step misses what the packet before didn't bring
    Play("holdem ante", 6,
         {"show", "straddle", "timechip", "emoji", "calltime", "levelup", "propose", "thrice", "care",
          "payout", "insurance house", "badbeat", "settle"});
    Play("aof", 4, {"bingo", "jackpot", "piggy"});
    EXPECT_GT(spoiler_.tried.size(), InFull() ? 200u : 50u);
    fmt::print("{} cases\n", spoiler_.tried.size());
}

}  // namespace
}  // namespace table
