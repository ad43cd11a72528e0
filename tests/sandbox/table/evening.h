// One table of the sandbox, and a guest who plays there without a client.
#pragma once

#include <gtest/gtest.h>

#include "net/packets/game/features.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/run_it_twice.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/scenario/words.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/ring_table.h"
#include "sandbox/table/truth.h"
#include "tests/sandbox/table/table_client.h"

namespace sandbox::evening {

using namespace packets;
using namespace std::chrono_literals;
using Flag = _e_select_flag;

inline constexpr int64 kPlayer = 1001;

// Sits down, plays, and takes, refuses or ignores every offer. It follows the stacks as a client does, by
// adding to them what it is told.
class Guest : public TableClient {
public:
    // Seats the guest while it is being built, so the table must have a free seat. The option is
    // kept by reference and has to outlive the guest.
    Guest(World& world, int32 table, const Tables::Option& option)
        : TableClient(world, kPlayer, table), option_(option) {
        P_Seat_REQ request;
        request._byte_isAdd = 1;
        request._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
        const auto taken = TruthOf(world, table, kPlayer).seats;
        while (taken.contains(request._byte_seatIdx)) ++request._byte_seatIdx;
        seat = request._byte_seatIdx;
        Ask(request);
    }

    // Runs until the queue is empty, including what the guest's own answers bring in. Each packet
    // is copied and popped first, since an answer may add to the queue. FollowStacks comes before
    // React, which reads the guest's own stack.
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

    // The first three must stay at 0 to 2, because Reply draws one of them as a remainder of 3.
    enum Mood { Takes, Refuses, Ignores, Any } mood = Takes;
    int seat;
    std::map<int, int64> stacks;
    std::map<uint32, Arrived> last;  // of each kind
    // Holds the mood that was acted on, so under Any it gets what was drawn, never Any itself.
    std::set<std::pair<uint32, Mood>> answered;

private:
    template <class Packet, class Function>
    static void On(const Arrived& packet, Function function) {
        if (packet.pid == Packet::kPid) function(packet.As<Packet>());
    }

    // Table data and buy-ins set a stack outright, while the other packets move it by a
    // difference. A difference that is missed or counted twice stays until the next outright
    // value, and Evening::Play finds it by comparing with the table.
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
        // A seat may win several pots, so its shares are summed first. A non-zero bbc_Chip takes
        // the place of that sum: shares of 300 and 100 add 400, but with a bbc_Chip of 350 only
        // 350 are added.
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

    // Under Any each reply draws its own mood. An ignored offer is recorded too, although nothing
    // is sent, so a test can tell that it came up.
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
        // Under Any this takes 0 to max - min - 1 off the maximum: between 800'000 and 2'000'000
        // it asks for 800'001 to 2'000'000. The remainder needs max to be greater than min.
        On<P_Buyin_CMD>(packet, [&](auto offer) {
            P_Buyin_REQ request;
            request._byte_buyinTy = _e_buyin_t::buyin;
            request._long_buyinCurrency =
                offer.max - (mood == Any ? int64(random_() % uint64(offer.max - offer.min)) : 0);
            Ask(request);
        });
        // Does not go through Reply, so straddles are missing from answered, and only Any leaves
        // some of them unanswered. The all-in amount is sent when the straddle button isn't
        // active, and otherwise one time in four.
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
                    // A pot of 400'000 gives a premium of 10'000. The payout test works out the
                    // same fortieth, so the two must change together.
                    request.premium = pot.potChip / 40;
                    request.excludeCardValList =
                        pot.outsLoseCardList.empty() ? pot.outsChopCardList : pot.outsLoseCardList;
                });
            }
        });
        // Relies on FollowStacks having added the winnings of this very packet. With 2'600'000
        // against a maximum of 2'000'000 it sends 600'000; at or below the maximum it sends
        // nothing.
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
        // The list runs from the mildest move to the boldest, so back() is the boldest one
        // offered. The offer must hold at least one of these flags, or there is nothing to pick.
        std::vector<Flag> flags;
        for (const Flag flag : {Flag::CO_BTN_FOLD, Flag::CO_BTN_CHECK, Flag::CO_BTN_CALL, Flag::CO_BTN_BET,
                                Flag::CO_BTN_RAISE, Flag::CO_BTN_ALLIN, Flag::CO_BTN_ALLIN_RAISE})
            if (Has(offer._int_btnFlags, flag)) flags.push_back(flag);
        P_Select_REQ request;
        request._uint_tableState = state_;
        request._uint_btnFlags =
            mood == Any && random_() % 2 ? flags[random_() % flags.size()] : flags.back();
        // Apart from a call, every move carries the largest raise, so a bet or raise goes straight
        // to the limit.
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
    // The scenario needs its table line, because the option is dereferenced. The guest's money is
    // added before the chips are counted, and the guest sits down after that, so a buy-in only
    // moves chips within the sum.
    explicit Evening(const std::string& scenario) {
        RunScenario(world, "house quick\n" + scenario, "test");
        number = world.tables.Find(*world.parts.Get<NextTable>().option, {});
        for (const auto currency : {_e_currency::gold, _e_currency::poker_chip})
            world.GetUser(kPlayer).Add(currency, 100'000'000'000);
        chips = AllChips(world, table().currency());
        guest = std::make_unique<Guest>(world, number, table().option());
    }

    PokerTable& table() { return static_cast<PokerTable&>(*world.tables.At(number)); }

    // Until so many more hands have ended.
    void Play(int hands) {
        // Goes on past the target while a hand still runs, so it ends between hands. A step is 900
        // ms and each hand may take 400 of them, six minutes of the world's time. A failed ASSERT
        // leaves only this method, so a caller that must stop as well has to check for it.
        const int64 last = table().LastHand() + hands;
        for (int steps = 0; table().LastHand() < last || table().HandRuns(); ++steps) {
            ASSERT_LT(steps, 400 * hands) << "hand " << table().LastHand() << " hangs";
            world.clock.Step(900ms);
            std::string news;
            // Has to be read before the guest plays, because playing empties the queue.
            for (const Arrived& packet : guest->arrived) news += " " + EntryName(packet.pid, false);
            guest->Play();
            ASSERT_EQ(AllChips(world, table().currency()), chips)
                << "hand " << table().LastHand() << ":" << news;
            const TableTruth truth = TruthOf(world, number, kPlayer);
            for (const auto& [index, seat] : truth.seats) ASSERT_GE(seat.stack, 0) << "seat " << index;
            // Blinds that nobody can call come back before the cards are dealt.
            if (truth.posting || (truth.turn < 0 && !truth.over)) continue;
            for (const auto& [index, seat] : truth.seats)
                ASSERT_EQ(guest->stacks[index], seat.stack) << "seat " << index << " in hand " << truth.hand;
        }
        // Nothing here resets the count, so a refusal provoked before this call fails it too.
        EXPECT_EQ(world.parts.Get<Refusals>().count, 0) << world.parts.Get<Refusals>().last;
    }

    // Declared before the guest so that it is destroyed after it, since the guest refers to it.
    World world{7, 1'700'000'000};
    int32 number;
    int64 chips;
    std::unique_ptr<Guest> guest;
};

}  // namespace sandbox::evening
