/*
 * Checks the parts around a machine: how the list of machines is arranged, how results in pieces
 * are joined, which bet comes first, what holds when the machine rests, and how requests are
 * repeated. The first tests feed plain values to functions. PlayedMachineTest builds a machine
 * from data of its own and plays the server's part by handing it the result. The last test lets
 * the client talk to scripted answers.
 */
#include "engine/http/scripted_http.h"
#include "engine/ui/testing.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/developer/slot_rest_client.h"
#include "slots/host/list/slot_rows.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/slot_game_asset.h"
#include "slots/host/play/slot_game_player.h"
#include "tests/harness/log/errors.h"
#include "tests/net/session/recording_host.h"

namespace slots {
namespace {

using packets::_e_slot_icon_type;
using packets::_e_slot_poster_type;
using packets::_e_state;

// "CA G1 D": the large posters by their letters, each row of small ones by the number of its machines.
std::string Rows(std::string_view machines, const std::vector<int32>& tags = {}) {
    Machines all;
    for (const char letter : machines) {
        packets::_s_slot_info& machine = all.emplace_back();
        machine.slot_title = std::string(1, letter);
        const bool large = letter >= 'A' && letter <= 'Z';
        // Capitals are large posters, small letters small ones of the same kind. The mask makes
        // both capitals, and three letters share a kind: 'a' gives 1, 'G' gives 3, and 'x' would
        // give 8 but is held at 4. A '?' has no kind.
        machine.slot_poster_type = large ? _e_slot_poster_type::Special : _e_slot_poster_type::Basic;
        // A to C are new, D to F featured, G to I hot, all others normal.
        machine.slot_icon_type = letter == '?'
                                     ? _e_slot_icon_type::none
                                     : _e_slot_icon_type(std::min(1 + ((letter & ~32) - 'A') / 3, 4));
    }
    std::string text;
    for (const SlotListData& row : ArrangeMachines(all, tags))
        text += row.isSmallType ? std::to_string(row.slot_Infos.size())
                                : std::string(row.slot_Infos.front().slot_title);
    return text;
}

TEST(SlotListTest, SmallPostersFollowEachKindOfLargeOnes) {
    // Large ones of a kind come in reverse order, then small ones in rows of up to six: 14 of them
    // fill 6, 6 and 2. Machines without a kind are left out. Tags pick kinds counted from 0, so
    // {0, 2} keeps new and hot: A, a row with a and g, then G.
    const struct {
        const char* machines;
        std::vector<int32> tags;
        const char* rows;
    } cases[] = {{"ACDLxxxxxxxxxxxxxx", {}, "CA6D6L2"},
                 {"xxxxxxx", {}, "61"},
                 {"AC", {}, "CA"},
                 {"?a?", {}, "1"},
                 {"", {}, ""},
                 {"ADGLadgl", {0, 2}, "A2G"},
                 {"ADGLadgl", {3}, "L1"},
                 {"aD", {2}, ""}};
    for (const auto& row : cases) EXPECT_EQ(Rows(row.machines, row.tags), row.rows) << row.machines;
}

TEST(SlotPlayTest, AResultInPiecesIsWholeWithTheLastOne) {
    ResultPieces pieces;
    // "-" stands for a result that isn't complete yet.
    const auto add = [&](_e_state state, const char* text) {
        packets::P_SLOT_SPIN_RES reply;
        reply.state = state;
        reply.res_json = text;
        return pieces.Add(reply).value_or("-");
    };
    EXPECT_EQ(add(_e_state::start, "a"), "-");
    EXPECT_EQ(add(_e_state::start_end, "whole"), "whole");
    EXPECT_EQ(add(_e_state::none, "x"), "-");
    EXPECT_EQ(add(_e_state::proceeding, "b"), "-");
    // The "a" from the very beginning is still there: neither the whole result in between nor the
    // piece with state none has touched it.
    EXPECT_EQ(add(_e_state::end, "c"), "abc");
    EXPECT_EQ(add(_e_state::start, "d"), "-");
    // The new start has dropped the old pieces, or this would be "abcde".
    EXPECT_EQ(add(_e_state::end, "e"), "de");
}

TEST(SlotPlayTest, TheFirstBetSuitsTheBalance) {
    const std::vector<int64> bets{100, 200, 500};
    // 60,000 is 300 times the bet of 200, and enough for it. 50,000 is 250 times, and leads to the
    // next lower one.
    EXPECT_EQ(KRVSlotGameLoader::ChooseFirstBet(bets, 60'000), 200);
    EXPECT_EQ(KRVSlotGameLoader::ChooseFirstBet(bets, 50'000), 100);
    EXPECT_EQ(KRVSlotGameLoader::ChooseFirstBet(bets, 1'000'000), 500);
    // A bet of 0 isn't chosen even with an empty purse; the smallest real one is. Without any bets
    // the answer is 0.
    EXPECT_EQ(KRVSlotGameLoader::ChooseFirstBet({0, 100}, 0), 100);
    EXPECT_EQ(KRVSlotGameLoader::ChooseFirstBet({}, 5), 0);
}

class PlayedMachineTest : public testing::Test, protected engine::TestScreen {
protected:
    // The asset must be initialized before the machine is built from it, and the balance is set
    // before play begins. The second at the end brings the machine to rest, where the tests start.
    PlayedMachineTest() {
        SlotGameAsset::Initialize("1008");
        KRVSlotGameLoader::Data data;
        data.enterData.bets = {1'000};
        data.enterData.bet = data.betData.bet = 1'000;
        data.enterData.syms = {5, 5, 5, 2, 2, 2, 7, 7, 7};
        for (int i = 0; i < 3; ++i) data.enterData.reels.push_back("5,2,7,6,3,8,5,7,4,6,1,7,5,3,6,9");
        data.slotMachine = SlotGameAsset::BuildMachine(canvas);
        machine = data.slotMachine.Get();
        player = &canvas.Add<KRVSlotGamePlayer>();
        KRVSlotMyInfo::SetBothCoins(10'000);
        player->Play(data, [] {});
        world.StepFor(1);
    }

    void StopWithoutWin() {
        SpinData result;
        result.syms = {5, 5, 5, 2, 2, 2, 7, 7, 7};
        // The 10,000 from the start less one bet of 1,000.
        result.coin = 9'000;
        machine->StopSpin(result);
        world.StepFor(10);
    }

    session::RecordingHost host;
    // Both live on the canvas and are just borrowed here.
    SlotMachine* machine = nullptr;
    KRVSlotGamePlayer* player = nullptr;
};

TEST_F(PlayedMachineTest, AtRestTheServersBalanceHolds) {
    machine->StartSpin();
    world.StepFor(0.2);
    // Added to what is left after the bet, these would make 9,500. At rest the server's 9,000 must
    // replace that, in both places.
    machine->OnEarnCoins.Raise(500);  // what the server knew already
    KRVSlotMyInfo::serverCoin = 9'000;
    StopWithoutWin();
    EXPECT_EQ(KRVSlotMyInfo::Coin(), 9'000);
    EXPECT_EQ(machine->Info().coins, 9'000);
}

TEST_F(PlayedMachineTest, ANoticeWaitsForTheMachineToRest) {
    ASSERT_TRUE(player->IsAtRest());
    int told = 0;
    machine->StartSpin();
    world.StepFor(0.2);
    // The two notices add different amounts, so the sum tells who was called: 1 is the later one
    // alone, 100 the first alone, 101 both.
    player->TellAtRest(PlayNotice::Maintenance, [&] { told += 100; });
    player->TellAtRest(PlayNotice::Ended, [&] { told += 1; });
    EXPECT_EQ(told, 0);

    StopWithoutWin();
    EXPECT_EQ(told, 1);  // the graver one alone
}

// The same request goes out again where that helps, and the end is always heard of.
TEST(SlotRestClientTest, TriesAgainAndThenSaysWhy) {
    // A retry of 3 means up to four requests, the first and three more. Status 500 uses them all.
    // An answer that says no, such as ret 7, is an answer, and isn't asked for again.
    const struct {
        int status;
        const char* body;
        int retry;
        size_t requests;
        int64 ret;
        const char* error;
    } cases[] = {{500, "", 3, 4, 1, "Error 500"},
                 {200, "", 0, 1, 1, "Json parsing error (200)"},
                 {200, R"({"ret":0})", 3, 1, 0, ""},
                 {200, R"({"ret":7,"error":"refused"})", 3, 1, 7, "refused"}};
    harness::AllowError("slot server");
    for (const auto& row : cases) {
        // A new screen and server for each row, so that the requests are counted from 0.
        engine::TestScreen screen;
        engine::ScriptedHttp http;
        http.Answer("server", [&](const engine::HttpRequest&) {
            return engine::ScriptedHttp::Status(row.status, row.body);
        });
        int ends = 0;
        KRVSlotRestClient& client = screen.canvas.Add<KRVSlotRestClient>();
        const auto on_end = [&](const KRVSlotClientResponse& response) {
            ++ends;
            EXPECT_EQ(response.ret, row.ret);
            if (row.status == 200) EXPECT_EQ(response.error, row.error);
        };
        client.Post("http://server", {{"req", "spin"}}, on_end, row.retry);
        screen.world.StepFor(5);
        EXPECT_EQ(http.Requests().size(), row.requests);
        // However many requests went out, the caller hears of the end once.
        EXPECT_EQ(ends, 1);
    }
}

}  // namespace
}  // namespace slots
