#include <fmt/format.h>
#include <gtest/gtest.h>

#include "net/packets/game/features.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/run_it_twice.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/lobby/settings.h"
#include "sandbox/scenario/words.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/ring_table.h"
#include "sandbox/table/scenes.h"
#include "sandbox/table/truth.h"
#include "sandbox/web/routes.h"
#include "tests/sandbox/table/table_client.h"

namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;
using Flag = _e_select_flag;

constexpr int64 kUser = 1001;

// Sits down, plays, and takes, refuses or ignores every offer. It follows the stacks as a client does, by
// adding to them what it is told.
class Guest : public TableClient {
public:
    Guest(World& world, int32 table, const Tables::Option& option)
        : TableClient(world, kUser, table), option_(option) {
        P_Seat_REQ request;
        request._byte_isAdd = 1;
        request._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
        const auto taken = TruthOf(world, table, kUser).seats;
        while (taken.contains(request._byte_seatIdx)) ++request._byte_seatIdx;
        seat = request._byte_seatIdx;
        Ask(request);
    }

    void Play() {
        while (!arrived.empty()) {
            const Arrived packet = arrived.front();
            arrived.pop_front();
            last[packet.pid] = packet;
            FollowStacks(packet);
            AnswerByItself(packet);
            React(packet);
        }
    }

    template <class Packet>
    Packet Last() const {
        return last.at(Packet::kPid).template As<Packet>();
    }

    enum Mood { Takes, Refuses, Ignores, Any } mood = Takes;
    int seat;
    std::map<int, int64> stacks;
    std::map<uint32, Arrived> last;  // of each kind
    std::set<std::pair<uint32, Mood>> answered;

private:
    template <class Packet, class Function>
    static void On(const Arrived& packet, Function function) {
        if (packet.pid == Packet::kPid) function(packet.As<Packet>());
    }

    void FollowStacks(const Arrived& packet) {
        On<P_Table_Data_INFO>(packet, [&](auto table) {
            for (auto& data : table.seatDataList) stacks[data.byte_seatIdx] = data.userData.userChip;
        });
        On<P_Buyin_INFO>(packet, [&](auto info) { stacks[info.seat] = info.userChip; });
        On<P_Ante_INFO>(packet, [&](auto info) {
            for (auto& ante : info.seatDataList) stacks[ante.seatIdx] -= ante.postedAnteChip;
        });
        On<P_Blind_INFO>(packet, [&](auto info) { stacks[info.seatIdx] -= info.rBlind._long_betChip; });
        On<P_Straddle_INFO>(packet, [&](auto info) { stacks[info.SeatIdx] -= info.account; });
        On<P_Select_INFO>(packet, [&](auto info) {
            stacks[info.seatIdx] -= info.rSelect._long_betChip + info.rSelect._long_raiseChip;
        });
        On<P_ChipTable_INFO>(packet, [&](auto info) {
            for (auto& back : info.returnDataList) stacks[back.returnSeatIdx] += back.returnChip;
        });
        On<P_AII_Payout_INFO>(packet, [&](auto info) {
            for (auto& payout : info.payoutDataList) stacks[payout.seatIdx] += payout.changeChip;
        });
        On<P_Result_INFO>(packet, [&](auto info) {
            std::map<int, int64_t> won;
            for (auto& pot : info.potReturnList)
                for (auto& share : pot.returnChipList) won[share.seat] += share.chip;
            for (auto& player : info.resultList)
                stacks[player.seatIdx] += player.bbc_Chip ? player.bbc_Chip : won[player.seatIdx];
        });
        On<P_RIT_Result_INFO>(packet, [&](auto info) {
            for (auto& board : info.handDataList)
                for (auto& winner : board.resultList) stacks[winner.seatIdx] += winner.returnHiChip;
        });
        On<P_Auto_Settle_INFO>(packet, [&](auto info) { stacks[info.seatIdx] -= info.settle_chip; });
    }

    template <class Request, class Fill>
    void Reply(Fill fill) {
        const Mood now = mood == Any ? Mood(random_() % 3) : mood;
        answered.insert({Request::kPid, now});
        Request request;
        fill(request, now == Takes);
        if (now != Ignores) Ask(request);
    }

    void React(const Arrived& packet) {
        On<P_Table_State_INFO>(packet, [&](auto info) { state_ = info._uint_tableState; });
        On<P_Select_CMD>(packet, [&](auto offer) { Move(offer._rSelect); });
        On<P_Buyin_CMD>(packet, [&](auto offer) {
            P_Buyin_REQ request;
            request._byte_buyinTy = _e_buyin_t::buyin;
            request._long_buyinCurrency =
                offer.max - (mood == Any ? int64(random_() % uint64(offer.max - offer.min)) : 0);
            Ask(request);
        });
        On<P_Straddle_CMD>(packet, [&](auto offer) {
            if (offer.SeatIdx != seat) return;
            const bool all = !offer.is_straddle_butt_activ || random_() % 4 == 0;
            if (mood == Any && random_() % 2) return;
            P_Straddle_REQ request;
            request.action = all ? 2 : 1;
            request.account = all ? offer.no_look_allin_account : offer.straddle_account;
            Ask(request);
        });
        On<P_RIT_PROPOSE_CMD>(packet, [&](auto offer) {
            if (offer.proposeSeatIdx != seat) return;
            Reply<P_RIT_PROPOSE_REQ>(
                [&](auto& request, bool yes) { request.ritTy = _e_rit(yes ? 2 + random_() % 2 : 0); });
        });
        On<P_RIT_CONFIRM_CMD>(packet, [&](auto offer) {
            if (offer.confirmSeatIdx == seat)
                Reply<P_RIT_CONFIRM_REQ>([](auto& request, bool yes) { request.isAccept = yes; });
        });
        On<P_Bad_Beat_Care_CMD>(packet, [&](auto offer) {
            if (offer.SeatIdx == seat)
                Reply<P_Bad_Beat_Care_REQ>([](auto& request, bool yes) { request.isAccept = yes; });
        });
        On<P_AII_Propose_CMD>(packet, [&](auto offer) {
            for (const auto& pot : offer.insurDataList) {
                Reply<P_AII_Propose_REQ>([&](auto& request, bool yes) {
                    request.potIdx = pot.potIdx;
                    request.isBuy = yes;
                    request.premium = pot.potChip / 40;
                    request.excludeCardValList =
                        pot.outsLoseCardList.empty() ? pot.outsChopCardList : pot.outsLoseCardList;
                });
            }
        });
        On<P_Result_INFO>(packet, [&](auto) {
            if (option_._gameOptionTy != _e_game_option::allin_or_fold || mood != Any) return;
            P_Chip_Down_Setting_REQ request;
            request.is_auto = true;
            request.setting_chip = stacks[seat] - option_._maxBuyinChip;
            if (request.setting_chip > 0) Ask(request);
        });
    }

    // As much as it may, unless it plays by chance.
    void Move(const P_Select& offer) {
        std::vector<Flag> flags;
        for (const Flag flag : {Flag::CO_BTN_FOLD, Flag::CO_BTN_CHECK, Flag::CO_BTN_CALL, Flag::CO_BTN_BET,
                                Flag::CO_BTN_RAISE, Flag::CO_BTN_ALLIN, Flag::CO_BTN_ALLIN_RAISE})
            if (Has(offer._int_btnFlags, flag)) flags.push_back(flag);
        P_Select_REQ request;
        request._uint_tableState = state_;
        request._uint_btnFlags =
            mood == Any && random_() % 2 ? flags[random_() % flags.size()] : flags.back();
        request._long_betChip =
            request._uint_btnFlags == Flag::CO_BTN_CALL ? offer._long_betChip : offer._long_maxRaiseChip;
        Ask(request);
    }

    const Tables::Option& option_;
    std::mt19937_64 random_{3};
    _e_table_state_t state_{};
};

// A world with one table, as the scenario's "table" line wants it, and the guest at it.
struct Evening {
    explicit Evening(const std::string& scenario) {
        RunScenario(world, "house quick\n" + scenario, "test");
        number = world.tables.Find(*world.parts.Get<NextTable>().option, {});
        for (const auto currency : {_e_currency::gold, _e_currency::poker_chip})
            world.GetUser(kUser).Add(currency, 100'000'000'000);
        chips = AllChips(world, table().currency());
        guest = std::make_unique<Guest>(world, number, table().option());
    }

    PokerTable& table() { return static_cast<PokerTable&>(*world.tables.At(number)); }

    // Until so many more hands have ended.
    void Play(int hands) {
        const int64 last = table().LastHand() + hands;
        for (int steps = 0; table().LastHand() < last || table().HandRuns(); ++steps) {
            ASSERT_LT(steps, 400 * hands) << "hand " << table().LastHand() << " hangs";
            world.clock.Step(900ms);
            std::string news;
            for (const Arrived& packet : guest->arrived) news += " " + EntryName(packet.pid, false);
            guest->Play();
            ASSERT_EQ(AllChips(world, table().currency()), chips)
                << "hand " << table().LastHand() << ":" << news;
            const TableTruth truth = TruthOf(world, number, kUser);
            for (const auto& [index, seat] : truth.seats) ASSERT_GE(seat.stack, 0) << "seat " << index;
            // Blinds that nobody can call come back before the cards are dealt.
            if (truth.posting || (truth.turn < 0 && !truth.over)) continue;
            for (const auto& [index, seat] : truth.seats)
                ASSERT_EQ(guest->stacks[index], seat.stack) << "seat " << index << " in hand " << truth.hand;
        }
        EXPECT_EQ(world.parts.Get<Refusals>().count, 0) << world.parts.Get<Refusals>().last;
    }

    World world{7, 1'700'000'000};
    int32 number;
    int64 chips;
    std::unique_ptr<Guest> guest;
};

TEST(TableFeaturesTest, ChipsAreConservedAtEveryKindOfTableWhateverBecomesOfTheOffers) {
    std::set<std::pair<uint32, Guest::Mood>> answered;
    std::set<uint32> seen;
    for (const char* table : {"holdem 3", "holdem 9 ante", "holdem-chips 2", "omaha 2", "omaha 6 ante",
                              "omaha-chips 9", "aof 2", "aof 4", "aof-chips 6 ante"}) {
        SCOPED_TRACE(table);
        Evening evening(fmt::format("table {}", table));
        evening.world.GetUser(kUser).parts.Get<Settings>().document =
            R"({"run_it_multi_time":1,"all_in_insurance":1,"stradle":1})";
        evening.guest->mood = Guest::Any;
        ASSERT_NO_FATAL_FAILURE(evening.Play(50));
        RunScenario(evening.world, "house wild", "test");
        ASSERT_NO_FATAL_FAILURE(evening.Play(200));
        answered.merge(evening.guest->answered);
        for (const auto& [pid, packet] : evening.guest->last) seen.insert(pid);
    }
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
            evening.guest->Play();
            if (std::string_view(scene).ends_with("house")) evening.table().ring().seats[2].sits_out = true;
            evening.Play(1);
            EXPECT_TRUE(evening.guest->last.contains(brings)) << scene << " at " << table;
        }
    }
}

TEST(TableFeaturesTest, InsuranceNamesTheTrueOutsAndPaysTheirOdds) {
    Evening evening("table holdem\nbring payout");
    evening.guest->Play();
    evening.Play(1);
    const auto terms = evening.guest->Last<P_AII_Propose_CMD>().insurDataList.at(0);
    EXPECT_EQ(CardsText({terms.outsLoseCardList.begin(), terms.outsLoseCardList.end()}),
              "As Js Ts 8s 7s 6s 4s 3s 2s");
    const int64 premium = terms.potChip / 40;
    EXPECT_EQ(evening.guest->Last<P_AII_Payout_INFO>().payoutDataList.at(0).changeChip, 3 * premium - premium)
        << "nine outs, less what was owed for the turn";
}

TEST(TableFeaturesTest, AnOfferIsMadeAgainToWhoComesBackAndWrongAnswersAreRefused) {
    Evening evening("table holdem\nbring insurance");
    Guest& guest = *evening.guest;
    guest.mood = Guest::Ignores;
    while (!guest.last.contains(P_AII_Propose_CMD::kPid)) {
        guest.Play();
        evening.world.clock.Step(100ms);
    }
    guest.Close();
    evening.world.clock.Step(5s);
    TableClient back(evening.world, kUser, evening.number);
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
    EXPECT_EQ(insure(100, {}), Code::invalid_outs_count);
    EXPECT_EQ(insure(100, {uint16(ReadCard("2c"))}), Code::not_exist_card);
    EXPECT_EQ(insure(terms.potChip / 30, {terms.outsLoseCardList[0]}), Code::overflow_max_chip);
    EXPECT_EQ(back.Ask<P_RIT_CONFIRM_RES>(P_RIT_CONFIRM_REQ()).errCd, Code::not_your_turn);
    EXPECT_EQ(back.Ask<P_Time_Chip_Use_RES>(P_Time_Chip_Use_REQ()).errCd, Code::time_chip_use_state);
    EXPECT_EQ(back.Ask<P_Bingo_Board_Reset_RES>(P_Bingo_Board_Reset_REQ()).errCd, Code::invalid_table_option);
    EXPECT_EQ(insure(100, terms.outsLoseCardList), Code::no_error);
    EXPECT_EQ(insure(100, terms.outsLoseCardList), Code::not_your_turn);
    EXPECT_EQ(evening.world.parts.Get<Refusals>().count, 7);
}

TEST(TableFeaturesTest, ATimeChipMakesTheTurnLonger) {
    Evening evening("table holdem 2");
    Guest& guest = *evening.guest;
    guest.Play();
    guest.WaitFor<P_Select_CMD>();
    EXPECT_EQ(guest.Ask<P_Time_Chip_Use_RES>(P_Time_Chip_Use_REQ()).ingame_time_chip_count, 2);
    evening.world.clock.Step(29s);
    EXPECT_EQ(TruthOf(evening.world, evening.number, kUser).turn, guest.seat);
    guest.arrived.clear();
    evening.world.clock.Step(1s);
    EXPECT_EQ(guest.arrived.at(0).As<P_Select_INFO>().seatIdx, guest.seat);
}

TEST(TableFeaturesTest, TheHistoryKeepsFoldedCardsSecretAndKnowsTheJackpotHand) {
    Evening evening("table holdem\nbring badbeat");
    evening.guest->Play();
    evening.Play(1);
    int open = 0;
    for (const auto& row : evening.guest->Last<P_Hnd_Hst_Stage_End_Info>().data.data_list)
        open += row.logCode == _e_game_log_code::hnd_hst_card_summary && row.str_2 != "b b";
    EXPECT_EQ(open, 2);

    evening.guest->user.session_key = "key";
    HttpRequest request{.method = "POST", .path = "/handhistory"};
    request.body =
        fmt::format("p=3&userNo={}&loginSessionKey=key&stage={}", kUser, evening.table().LastHand());
    const Json rows = engine::ReadJson(Answer(evening.world, request, "").body).at("list");
    const auto winner =
        std::find_if(rows.begin(), rows.end(), [](const Json& row) { return row["c_no"] == 250; });
    ASSERT_NE(winner, rows.end());
    EXPECT_EQ((*winner)["ui_no"], kUser);

    request.path = "/jackpothistory";
    request.headers["content-type"] = "application/json";
    request.body = Json{{"p", 3}, {"userNo", kUser}, {"loginSessionKey", "key"}, {"si_no", 101}}.dump();
    const Json winners = engine::ReadJson(Answer(evening.world, request, "").body).at("list");
    ASSERT_EQ(winners.size(), 2u) << "the user, and the house before";
    EXPECT_EQ(winners[0]["stage"], evening.table().LastHand());
}

TEST(TableFeaturesTest, ATableThatNobodyUsesIsRemoved) {
    Evening evening("table omaha");
    evening.guest->Play();
    evening.Play(1);
    evening.table().OnLeave(*evening.guest);
    evening.world.clock.Step(31min);
    EXPECT_EQ(evening.world.tables.At(evening.number), nullptr);
    EXPECT_EQ(AllChips(evening.world, _e_currency::gold), evening.chips);
}

}  // namespace
}  // namespace sandbox
