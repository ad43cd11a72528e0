/*
 * Plays whole hands in a simulated world and checks the offers, prizes and records that come with
 * them. Most tests build an Evening from scenario text, where a bring line arranges what the next
 * hand shall show, let the guest answer its buy-in with Guest::Play, and then run the hand with
 * Evening::Play. What happened is read from the last packet of each kind that the guest kept, from
 * the table itself or from the web answers. Tests that depend on time step the world's clock
 * themselves.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "net/packets/game/features.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/lobby/system/limits.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/lobby/settings.h"
#include "sandbox/scenario/words.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/features/jackpot_history.h"
#include "sandbox/table/ring_table.h"
#include "sandbox/table/scenes.h"
#include "sandbox/table/truth.h"
#include "sandbox/web/routes.h"
#include "tests/sandbox/table/evening.h"

namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;
using evening::Evening;
using evening::Flag;
using evening::Guest;
using evening::kPlayer;

// The conservation check itself sits in Evening::Play, which compares the sum of chips at each
// step. This test supplies the variety: 50 hands with a quick house and 200 with a wild one at
// each table. The expectations at the end hold for all the tables together, not for each one.
TEST(TableFeaturesTest, ChipsAreConservedAtEveryKindOfTableWhateverBecomesOfTheOffers) {
    std::set<std::pair<uint32, Guest::Mood>> answered;
    std::set<uint32> seen;
    for (const char* table : {"holdem 3", "holdem 9 ante", "holdem-chips 2", "omaha 2", "omaha 6 ante",
                              "omaha-chips 9", "aof 2", "aof 4", "aof-chips 6 ante"}) {
        SCOPED_TRACE(table);
        Evening evening(fmt::format("table {}", table));
        evening.world.GetUser(kPlayer).parts.Get<Settings>().document =
            R"({"run_it_multi_time":1,"all_in_insurance":1,"stradle":1})";
        evening.guest->mood = Guest::Any;
        ASSERT_NO_FATAL_FAILURE(evening.Play(50));
        RunScenario(evening.world, "house wild", "test");
        ASSERT_NO_FATAL_FAILURE(evening.Play(200));
        // Must happen inside the loop, since the evening and its guest are gone at the end of each
        // round.
        answered.merge(evening.guest->answered);
        for (const auto& [pid, packet] : evening.guest->last) seen.insert(pid);
    }
    // The four kinds that go through Reply are proposing and confirming to run it twice, bad beat
    // care and insurance. With three moods each that makes 12 pairs.
    EXPECT_EQ(answered.size(), 4u * 3u) << "each offer taken, refused and ignored";
    for (const uint32 pid :
         {P_RIT_Result_INFO::kPid, P_AII_Payout_INFO::kPid, P_AII_Mandatory_INFO::kPid, P_Straddle_INFO::kPid,
          P_Auto_Settle_INFO::kPid, P_Bingo_Board_Prize_INFO::kPid, P_AoF_Omaha_Jackpot_Prize_INFO::kPid,
          P_Emoji_INFO::kPid, P_Time_Chip_Use_INFO::kPid, P_LEVEL_UP_INFO::kPid})
        EXPECT_TRUE(seen.contains(pid)) << EntryName(pid, false) << " never came by itself";
}

TEST(TableFeaturesTest, EverySceneComesAboutInTheNextHand) {
    struct Case {
        std::vector<const char*> tables;
        const char* scene;
        uint32 brings;
    };
    // Scenes are tried only at the tables of their group: twelve at two betting tables and five at
    // two others, 34 evenings in all.
    const std::vector<const char*> betting{"holdem", "omaha"}, aof{"aof", "aof-chips"};
    for (const auto& [tables, scene, brings] :
         std::vector<Case>{{betting, "propose", P_RIT_Result_INFO::kPid},
                           {betting, "thrice", P_RIT_Result_INFO::kPid},
                           {betting, "twice house", P_RIT_Result_INFO::kPid},
                           {betting, "care", P_Bad_Beat_Care_INFO::kPid},
                           {betting, "insurance", P_AII_Premium_INFO::kPid},
                           {betting, "payout", P_AII_Payout_INFO::kPid},
                           {betting, "badbeat", P_Bad_Beat_Jackpot_INFO::kPid},
                           {betting, "settle", P_Auto_Settle_INFO::kPid},
                           {betting, "straddle", P_Straddle_INFO::kPid},
                           {betting, "show", P_Show_Rabbit_Card_INFO::kPid},
                           {betting, "calltime", P_Call_Time_Start_INFO::kPid},
                           {betting, "timechip", P_Time_Chip_Use_INFO::kPid},
                           {aof, "jackpot", P_Jackpot_Prize_INFO::kPid},
                           {aof, "piggy", P_AoF_Omaha_Jackpot_Prize_INFO::kPid},
                           {aof, "bingo", P_Bingo_Board_Prize_INFO::kPid},
                           {aof, "emoji", P_Emoji_INFO::kPid},
                           {aof, "levelup", P_LEVEL_UP_INFO::kPid}}) {
        for (const char* table : tables) {
            Evening evening(fmt::format("table {}\nbring {}", table, scene));
            // Answers the buy-in offer before the clock moves, so the guest has chips when the
            // hand with the scene is dealt.
            evening.guest->Play();
            // Changes the ring directly instead of sending a request. It has to come after the
            // buy-in is answered and before the hand is played.
            if (std::string_view(scene).ends_with("house")) evening.table().ring().seats[2].sits_out = true;
            evening.Play(1);
            EXPECT_TRUE(evening.guest->last.contains(brings)) << scene << " at " << table;
        }
    }
}

TEST(TableFeaturesTest, WhoIsSettledLearnsTheLimit) {
    // Stands in for the user's lobby connection and keeps only the limit; the cast gives null for
    // other packets. It is declared before the evening so that it outlives the world, which holds
    // a pointer to it.
    struct Lobby : Receiver {
        void Send(const packets::Packet& packet) override {
            if (const auto* info = dynamic_cast<const P_Betting_Limit_INFO*>(&packet))
                limit = info->ring_gold;
        }
        void Close() override {}
        int64 limit = 0;
    } lobby;
    Evening evening("table holdem\nbring settle");
    evening.world.GetUser(kPlayer).lobby = &lobby;
    evening.guest->Play();
    evening.Play(1);
    EXPECT_EQ(lobby.limit, evening.guest->Last<P_Auto_Settle_INFO>().table_chip);
}

// The arranged hand leaves nine outs, the spades without the king, queen, nine and five. The text
// is compared as a whole, so their order matters too.
TEST(TableFeaturesTest, InsuranceNamesTheTrueOutsAndPaysTheirOdds) {
    Evening evening("table holdem\nbring payout");
    evening.guest->Play();
    evening.Play(1);
    const auto terms = evening.guest->Last<P_AII_Propose_CMD>().insurDataList.at(0);
    EXPECT_EQ(CardsText({terms.outsLoseCardList.begin(), terms.outsLoseCardList.end()}),
              "As Js Ts 8s 7s 6s 4s 3s 2s");
    const int64 premium = terms.potChip / 40;
    // With a pot of 400'000 the premium is 10'000, and the stack changes by 30'000 - 10'000 =
    // 20'000.
    EXPECT_EQ(evening.guest->Last<P_AII_Payout_INFO>().payoutDataList.at(0).changeChip, 3 * premium - premium)
        << "nine outs, less what was owed for the turn";
}

TEST(TableFeaturesTest, AnOfferIsMadeAgainToWhoComesBackAndWrongAnswersAreRefused) {
    Evening evening("table holdem\nbring insurance");
    Guest& guest = *evening.guest;
    guest.mood = Guest::Ignores;
    // A guest that ignores offers still buys in and makes its moves, so the hand gets as far as
    // the insurance offer, which then stays open.
    while (!guest.last.contains(P_AII_Propose_CMD::kPid)) {
        guest.Play();
        evening.world.clock.Step(100ms);
    }
    guest.Close();
    evening.world.clock.Step(5s);
    // A second client for the same user. The guest is closed but not destroyed, and from here on
    // the test answers by hand.
    TableClient back(evening.world, kPlayer, evening.number);
    const auto offer = back.WaitFor<P_AII_Propose_CMD>();
    EXPECT_EQ(offer.timeCount, 10);

    const auto insure = [&](int64 premium, List<uint16> outs) {
        P_AII_Propose_REQ request;
        request.isBuy = true;
        request.premium = premium;
        request.excludeCardValList = outs;
        return back.Ask<P_AII_Propose_RES>(request).errCd;
    };
    const auto& terms = offer.insurDataList.at(0);
    // The wrong answers come first because none of them may use up the offer. Only the one
    // accepted near the end closes it, and the same request sent again is then out of turn.
    EXPECT_EQ(insure(100, {}), Code::invalid_outs_count);
    EXPECT_EQ(insure(100, {uint16(ReadCard("2c"))}), Code::not_exist_card);
    EXPECT_EQ(insure(terms.potChip / 30, {terms.outsLoseCardList[0]}), Code::overflow_max_chip);
    EXPECT_EQ(back.Ask<P_RIT_CONFIRM_RES>(P_RIT_CONFIRM_REQ()).errCd, Code::not_your_turn);
    EXPECT_EQ(back.Ask<P_Time_Chip_Use_RES>(P_Time_Chip_Use_REQ()).errCd, Code::time_chip_use_state);
    EXPECT_EQ(back.Ask<P_Bingo_Board_Reset_RES>(P_Bingo_Board_Reset_REQ()).errCd, Code::invalid_table_option);
    EXPECT_EQ(insure(100, terms.outsLoseCardList), Code::no_error);
    EXPECT_EQ(insure(100, terms.outsLoseCardList), Code::not_your_turn);
    // Six wrong answers and the repeated one.
    EXPECT_EQ(evening.world.parts.Get<Refusals>().count, 7);
}

TEST(TableFeaturesTest, ATimeChipMakesTheTurnLonger) {
    Evening evening("table holdem 2");
    Guest& guest = *evening.guest;
    guest.Play();
    // Guest::Play isn't called after this, because it would answer the turn at once and leave
    // nothing to time.
    guest.WaitFor<P_Select_CMD>();
    EXPECT_EQ(guest.Ask<P_Time_Chip_Use_RES>(P_Time_Chip_Use_REQ()).ingame_time_chip_count, 2);
    // RingTableTest sees a turn run out after 15 seconds; with the chip it lasts 30. The queue is
    // cleared at 29, so the first packet after that must be the move made when time runs out.
    evening.world.clock.Step(29s);
    EXPECT_EQ(TruthOf(evening.world, evening.number, kPlayer).turn, guest.seat);
    guest.arrived.clear();
    evening.world.clock.Step(1s);
    EXPECT_EQ(guest.arrived.at(0).As<P_Select_INFO>().seatIdx, guest.seat);
}

TEST(TableFeaturesTest, TheHistoryKeepsFoldedCardsSecretAndKnowsTheJackpotHand) {
    Evening evening("table holdem\nbring badbeat");
    evening.guest->Play();
    evening.Play(1);
    int open = 0;
    // Counts the card rows that show something other than "b b", which is how hidden cards are
    // written. Exactly two hands may be open.
    for (const auto& row : evening.guest->Last<P_Hnd_Hst_Stage_End_Info>().data.data_list)
        open += row.logCode == _e_game_log_code::hnd_hst_card_summary && row.str_2 != "b b";
    EXPECT_EQ(open, 2);

    // Set directly on the user, so that it matches the loginSessionKey sent in both web requests
    // below.
    evening.guest->user.session_key = "key";
    HttpRequest request{.method = "POST", .path = "/handhistory"};
    request.body =
        fmt::format("p=3&userNo={}&loginSessionKey=key&stage={}", kPlayer, evening.table().LastHand());
    const Json rows = engine::ReadJson(Answer(evening.world, request, "").body).at("list");
    const auto winner =
        std::find_if(rows.begin(), rows.end(), [](const Json& row) { return row["c_no"] == 250; });
    // Has to be an ASSERT, since the next line dereferences the iterator.
    ASSERT_NE(winner, rows.end());
    EXPECT_EQ((*winner)["ui_no"], kPlayer);

    request.path = "/jackpothistory";
    request.headers["content-type"] = "application/json";
    request.body = Json{{"p", 3}, {"userNo", kPlayer}, {"loginSessionKey", "key"}, {"si_no", 101}}.dump();
    const Json winners = engine::ReadJson(Answer(evening.world, request, "").body).at("list");
    ASSERT_EQ(winners.size(), 1 + kEarlierJackpots) << "the user, and the house before";
    EXPECT_EQ(winners[0]["stage"], evening.table().LastHand());
}

TEST(TableFeaturesTest, ATableThatNobodyUsesIsRemoved) {
    Evening evening("table omaha");
    evening.guest->Play();
    evening.Play(1);
    evening.table().OnLeave(*evening.guest);
    evening.world.clock.Step(31min);
    EXPECT_EQ(evening.world.tables.At(evening.number), nullptr);
    // The table's chips must have gone back to their owners. The starting sum was taken in the
    // table's own currency, so this works only for a table that plays for gold.
    EXPECT_EQ(AllChips(evening.world, _e_currency::gold), evening.chips);
}

}  // namespace
}  // namespace sandbox
