/*
 * Tests the ring table through the packets its clients send and receive: seating, buying in,
 * betting, time limits, coming back and paying out. The fixture holds a world with a fixed seed
 * and one table with its features switched off, where house players fill some of the seats. A test
 * connects clients, may script the house with Plan or fix the cards with a scenario line, and
 * moves time by stepping the world's clock. One test lets random players loose for thousands of
 * hands; the others follow a single course and compare exact codes, amounts and moments.
 */
#include "sandbox/table/ring_table.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "sandbox/scenario/words.h"
#include "sandbox/table/house_players.h"
#include "tests/sandbox/table/bookkeeper.h"

namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;
using Flag = _e_select_flag;
using SeatState = _e_seat_state_t;
using State = _e_table_state_t;

constexpr int64 kUser = 1001;
constexpr uint64_t kSeed = 7;

// With adds set it takes a seat, or changes the state of one already held, as when sitting out.
// Without it the seat is given up.
P_Seat_REQ SeatRequest(bool adds, int seat, SeatState state = SeatState::SD_SITDOWN) {
    P_Seat_REQ request;
    request._byte_isAdd = adds;
    request._byte_seatIdx = int8(seat);
    request._byte_actSeatState = state;
    return request;
}

// The type cancel, sent with 0 chips, declines an offer to buy in.
P_Buyin_REQ BuyInRequest(int64 chips, _e_buyin_t type = _e_buyin_t::buyin) {
    P_Buyin_REQ request;
    request._byte_buyinTy = type;
    request._long_buyinCurrency = chips;
    return request;
}

// The state must be the one the table is in, or the move is refused. Fold, check and all-in leave
// the chips at 0.
P_Select_REQ SelectRequest(State state, Flag flag, int64 chips = 0) {
    P_Select_REQ request;
    request._uint_tableState = state;
    request._uint_btnFlags = flag;
    request._long_betChip = chips;
    return request;
}

// Does at once what it is asked, by random legal moves, and comes and goes as it likes.
class RandomPlayer : public TableClient {
public:
    // Seeded with the user number, so the players at one table move differently from each other
    // but each repeats itself from run to run.
    RandomPlayer(World& world, int64 user_number, int32 table)
        : TableClient(world, user_number, table), book(user_number), random_(uint64_t(user_number)) {}

    // False when nothing had arrived.
    bool Play() {
        // The caller steps the clock only when every player reports false, so that nobody is left
        // with an unanswered packet while time passes.
        if (arrived.empty()) return false;
        while (!arrived.empty()) {
            const Arrived packet = arrived.front();
            arrived.pop_front();
            book.Take(packet);
            AnswerByItself(packet);
            React(packet);
        }
        return true;
    }

    Bookkeeper book;

private:
    bool Happens(int percent) { return int(random_() % 100) < percent; }
    // Both ends are included: Between(0, 5) takes a remainder of 6 and gives 0 to 5. The upper end
    // must not lie below the lower one.
    int64 Between(int64 least, int64 most) { return least + int64(random_() % uint64_t(most - least + 1)); }

    void React(const Arrived& packet) {
        switch (packet.pid) {
            case P_Table_State_INFO::kPid:
                state_ = packet.As<P_Table_State_INFO>()._uint_tableState;
                // About one state change in fifty makes the player stand up, or try a random seat
                // that may be taken. Requests like this may be refused, so their codes aren't
                // checked.
                if (Happens(2)) Ask(SeatRequest(seat_ < 0, seat_ < 0 ? int(Between(0, 5)) : seat_));
                if (Happens(2)) Ask(BuyInRequest(Between(20'000, 500'000)));
                break;
            case P_Seat_RES::kPid: {
                const auto reply = packet.As<P_Seat_RES>();
                // The seat follows the table's reply and not the request, because a random seat
                // may be refused. ExpectSuccess depends on this value being right.
                if (Succeeded(reply._enum_errCd)) seat_ = reply._byte_isAddAction ? reply._seatIdx : -1;
                break;
            }
            case P_Buyin_CMD::kPid: {
                const auto offer = packet.As<P_Buyin_CMD>();
                Ask(BuyInRequest(Between(offer.min, offer.max)));
                break;
            }
            case P_Select_CMD::kPid:
                Ask(Move(packet.As<P_Select_CMD>()._rSelect));
                break;
            case P_Select_RES::kPid:
                ExpectSuccess(packet.As<P_Select_RES>()._errCd);
                break;
            case P_Blind_RES::kPid:
                ExpectSuccess(packet.As<P_Blind_RES>()._enum_errCd);
                break;
        }
    }

    // Who has just stood up may still answer what was asked before.
    void ExpectSuccess(Code code) { EXPECT_EQ(code, seat_ < 0 ? Code::not_your_turn : Code::no_error); }

    // Tries every bit until the shift drops the last one and the flag becomes 0. Any bit set in
    // the offer counts as a legal move, and at least one must be set.
    P_Select_REQ Move(const P_Select& offer) {
        std::vector<Flag> flags;
        for (uint32 flag = 1; flag; flag <<= 1)
            if (Has(offer._int_btnFlags, Flag(flag))) flags.push_back(Flag(flag));
        const Flag flag = flags[random_() % flags.size()];
        if (flag == Flag::CO_BTN_CALL) return SelectRequest(state_, flag, offer._long_betChip);
        if (flag != Flag::CO_BTN_BET && flag != Flag::CO_BTN_RAISE) return SelectRequest(state_, flag);
        // The smallest allowed amount is whichever of the two fields is larger. From there 12
        // moves in 100 go to the maximum, and the rest stay within twice the least: with 40'000
        // and a maximum of 60'000 the amount lies between 40'000 and 60'000.
        const int64 least = std::max(offer._long_betChip, offer._long_raiseChip);
        const int64 most = offer._long_maxRaiseChip;
        return SelectRequest(state_, flag, Happens(12) ? most : Between(least, std::min(2 * least, most)));
    }

    std::mt19937_64 random_;
    State state_{};
    // Negative while the player holds no seat.
    int seat_ = -1;
};

// Each test gets its own world. The world must be declared before number, whose initial value
// comes from running a scenario in it and finding a table there.
class RingTableTest : public testing::Test {
protected:
    int32 FindTable(World& in) {
        RunScenario(in, "features off", "test");
        return in.tables.Find(in.options.front()._gameOptionNo, {});
    }
    RingTable& table() { return static_cast<RingTable&>(*world.tables.At(number)); }
    int64 Gold(int64 user) { return world.GetUser(user).Has(_e_currency::gold).amount; }

    // With a million, where the first hand's big blind will be.
    void SitDown(TableClient& client) {
        // The replies aren't checked here and stay in the client's queue, so a test that looks for
        // a later packet of the same kind has to clear them first.
        client.Ask(SeatRequest(true, 2));
        client.Ask(BuyInRequest(1'000'000));
    }
    // The next moves of one house player, or of all.
    void Plan(std::string_view moves, int only_seat = -1) {
        // Turns the moves into a scenario line for the player's name, so Plan("fold", 3) scripts
        // whoever of the house sits in seat 3. Seats without a house player are passed over.
        for (const Seat& seat : table().ring().seats) {
            if (seat.house && (only_seat < 0 || seat.index == only_seat))
                RunScenario(world, fmt::format("player {} {}", seat.house->name, moves), "test");
        }
    }

    World world{kSeed, 1'700'000'000};
    const int32 number = FindTable(world);
};

TEST_F(RingTableTest, ThreeThousandHandsOfRandomMovesAddUp) {
    RandomPlayer first(world, kUser, number), second(world, kUser + 1, number),
        watcher(world, kUser + 2, number);
    // Every purse that chips can flow into must be listed, those of the house players included, or
    // the sum would seem to change when one of them buys in or leaves.
    std::vector<int64> users{kUser, kUser + 1, kUser + 2};
    for (const int64 user : users) world.GetUser(user).Add(_e_currency::gold, 100'000'000'000);
    for (const HousePlayer& player : HousePlayers()) users.push_back(player.user_number);
    const auto all_chips = [&] {
        int64 chips = table().Chips();
        for (const int64 user : users) chips += Gold(user);
        return chips;
    };

    // Taken after the gifts of gold above, which would otherwise count as chips from nowhere.
    const int64 before = all_chips();
    while (watcher.book.hands < 3'000 && !HasFailure()) {
        // As soon as one player has done something the round starts again, since its answers may
        // have sent packets to the others. The sum is checked and time moves only once all three
        // are idle.
        if (first.Play() || second.Play() || watcher.Play()) continue;
        ASSERT_EQ(all_chips(), before);
        world.clock.Step(200ms);
        // The first half of the hands is played without an ante, the second with one of 5'000.
        table().stakes.ante = watcher.book.hands < 1'500 ? 0 : 5'000;
    }
    // These guard against a run that adds up only because little happened in it.
    EXPECT_GT(watcher.book.showdowns, 500);
    EXPECT_GT(watcher.book.run_outs, 50);
    EXPECT_GT(watcher.book.side_pots, 50);
}

TEST_F(RingTableTest, OpensAndSeatsInTheOrderThatClientsNeed) {
    TableClient client(world, kUser, number);
    const auto arrived = [&] {
        std::vector<std::string> names;
        // Empties the queue while reading it, so each expectation below sees just the packets that
        // its own request caused.
        for (const Arrived& packet : std::exchange(client.arrived, {}))
            names.push_back(EntryName(packet.pid, false));
        return names;
    };
    using Names = std::vector<std::string>;
    const int64 gold = Gold(kUser);
    EXPECT_EQ(arrived(), (Names{"Table_Enter_Start_INFO", "Option_INFO", "Play_Option_INFO",
                                "Table_Data_INFO", "Table_Enter_Complete_INFO"}));
    client.Ask(SeatRequest(true, 2));
    EXPECT_EQ(arrived(), (Names{"Seat_RES", "Seat_INFO", "Buyin_CMD"}));
    client.Ask(BuyInRequest(800'000));
    EXPECT_EQ(arrived(), (Names{"Buyin_RES", "Buyin_INFO"}));
    client.Ask(SeatRequest(true, 2, SeatState::SD_SITOUT));
    EXPECT_EQ(arrived(), (Names{"Seat_RES", "Seat_INFO"}));
    client.Ask(SeatRequest(false, 2));
    EXPECT_EQ(arrived(), (Names{"Seat_RES", "Seat_INFO"}));
    // No time has passed and no hand was played, so the whole 800'000 must be back.
    EXPECT_EQ(Gold(kUser), gold);
}

TEST_F(RingTableTest, RefusesWithTheRightCode) {
    TableClient client(world, kUser, number), poor(world, kUser + 1, number);
    // Brings the purse to 799'999, one chip short of the smallest buy-in.
    poor.user.Add(_e_currency::gold, 799'999 - Gold(kUser + 1));
    const auto seat = [&](TableClient& who, const P_Seat_REQ& request) {
        return who.Ask<P_Seat_RES>(request)._enum_errCd;
    };
    const auto buy = [&](int64 chips) { return client.Ask<P_Buyin_RES>(BuyInRequest(chips))._enum_errCd; };
    const auto select = [&](TableClient& who, const P_Select_REQ& request) {
        return who.Ask<P_Select_RES>(request)._errCd;
    };
    const auto shown = [&](int64 hand) {
        P_Stage_End_Complete_REQ request;
        request._stageNo = hand;
        return client.Ask<P_Stage_End_Complete_RES>(request)._errCd;
    };

    // The order of the checks matters from here on, because the right code depends on what the
    // client already holds: first no seat, then a seat without chips, then chips, then a turn in a
    // hand.
    EXPECT_EQ(select(client, SelectRequest(State::CO_STATE_NONE, Flag::CO_BTN_FOLD)), Code::not_your_turn);
    EXPECT_EQ(shown(table().LastHand()), Code::no_error) << "before the first hand";
    EXPECT_EQ(shown(table().LastHand() + 1), Code::mismatch_stage_no);
    EXPECT_EQ(seat(client, SeatRequest(true, 2, SeatState::SD_SITOUT)), Code::not_sitdown);
    // The seats run from 0 to 5, and seat 0 belongs to the house.
    EXPECT_EQ(seat(client, SeatRequest(true, 6)), Code::invalid_seat_idx);
    EXPECT_EQ(seat(client, SeatRequest(true, 0)), Code::not_empty_seat);
    EXPECT_EQ(seat(client, SeatRequest(true, 2, SeatState::SD_SITPLAY)), Code::invalid_seat_state);
    EXPECT_EQ(seat(poor, SeatRequest(true, 2)), Code::buyin_balance_lack);
    EXPECT_EQ(buy(800'000), Code::not_sitdown);

    EXPECT_EQ(seat(client, SeatRequest(true, 2)), Code::no_error);
    EXPECT_EQ(seat(client, SeatRequest(true, 5)), Code::already_sitdown);
    EXPECT_EQ(seat(client, SeatRequest(false, 5)), Code::invalid_current_seat_idx);
    EXPECT_EQ(seat(client, SeatRequest(false, 2, SeatState::SD_SITOUT)), Code::invalid_seat_state);
    // A first buy-in must lie between 800'000 and 2'000'000. Later ones need at least 20'000 and
    // may only fill the stack: on top of 800'000, 1'200'001 is one too many and 1'200'000 just
    // fits.
    EXPECT_EQ(buy(799'999), Code::buyin_insufficient_chip);
    EXPECT_EQ(buy(2'000'001), Code::buyin_overflow_chip);
    EXPECT_EQ(buy(800'000), Code::no_error);
    EXPECT_EQ(buy(19'999), Code::buyin_insufficient_add_chip);
    EXPECT_EQ(buy(1'200'001), Code::buyin_overflow_chip);
    EXPECT_EQ(buy(1'200'000), Code::no_error);

    // Gives the client a bet to face, which is why a check is refused below.
    Plan("raise 100000");
    const auto offer = client.WaitFor<P_Select_CMD>();
    // The limits are read from the offer so that the wrong amounts miss them by a single chip.
    const int64 call = offer._rSelect._long_betChip, least = offer._rSelect._long_raiseChip;
    const State state = State::CO_STATE_BET_FIRST;
    EXPECT_EQ(select(poor, SelectRequest(state, Flag::CO_BTN_FOLD)), Code::not_your_turn);
    EXPECT_EQ(select(client, SelectRequest(State::CO_STATE_BET_SECOND, Flag::CO_BTN_FOLD)),
              Code::not_match_table_state);
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_CHECK)), Code::invalid_btn_flag);
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_CALL, call + 1)), Code::invalid_btn_flag);
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_RAISE, least - 1)), Code::invalid_btn_flag);
    // One more than the whole stack of 2'000'000 bought above.
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_RAISE, 2'000'001)), Code::invalid_btn_flag);
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_FOLD | Flag::CO_BTN_CALL)),
              Code::invalid_btn_flag);
    EXPECT_EQ(seat(client, SeatRequest(true, 2, SeatState::SD_SITOUT)), Code::cant_sitout);
    // None of the refused moves may have used up the turn, so a correct raise still goes through.
    // After it the turn is over and even a fold is refused.
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_RAISE, least)), Code::no_error);
    EXPECT_EQ(select(client, SelectRequest(state, Flag::CO_BTN_FOLD)), Code::not_your_turn);
}

TEST_F(RingTableTest, ASeatWithoutChipsIsGivenUp) {
    TableClient client(world, kUser, number);
    const auto sits = [&] { return client.user.held_seats.contains(number); };
    // Looks at the next seat packet only: it must take away this user's seat, and the user must no
    // longer hold it. A seat packet left over from sitting down would make it false.
    const auto stood_up = [&] {
        const auto info = client.WaitFor<P_Seat_INFO>();
        return !info._byte_isAddAction && info._userData.userNo == kUser && !sits();
    };

    client.Ask<P_Seat_RES>(SeatRequest(true, 2));
    client.WaitFor<P_Buyin_CMD>();
    EXPECT_TRUE(sits());
    client.Ask<P_Buyin_RES>(BuyInRequest(0, _e_buyin_t::cancel));
    EXPECT_TRUE(stood_up()) << "declined";

    client.Ask<P_Seat_RES>(SeatRequest(true, 2));
    client.WaitFor<P_Buyin_CMD>();
    // An unanswered offer lasts 30 seconds: after 29 the seat is still held, one second later it
    // is gone. The queue is cleared in between so that only the last second is looked at.
    world.clock.Step(29s);
    EXPECT_TRUE(sits());
    client.arrived.clear();
    world.clock.Step(1s);
    EXPECT_TRUE(stood_up()) << "out of time";

    client.Ask<P_Seat_RES>(SeatRequest(true, 2));
    client.WaitFor<P_Buyin_CMD>();
    client.Ask<P_Buyin_RES>(BuyInRequest(1'000'000));
    // Once chips are bought, a cancel changes nothing: the stack comes back as it was and the seat
    // is kept.
    EXPECT_EQ(client.Ask<P_Buyin_RES>(BuyInRequest(0, _e_buyin_t::cancel))._long_userChip, 1'000'000);
    EXPECT_TRUE(sits()) << "declined too late";
}

TEST_F(RingTableTest, ChipsBoughtDuringAHandComeAfterIt) {
    TableClient client(world, kUser, number);
    SitDown(client);
    client.WaitFor<P_Select_CMD>();
    const int64 gold = Gold(kUser);
    const auto reply = client.Ask<P_Buyin_RES>(BuyInRequest(500'000));
    EXPECT_EQ(reply._enum_errCd, Code::no_error);
    // The request is accepted, but the gold is taken only when the chips reach the stack after the
    // hand.
    EXPECT_EQ(Gold(kUser), gold);
    // The blind has already left the stack, and a fold costs nothing more, so this is what remains
    // when the hand ends.
    const int64 chips = table().ring().seats[2].chips;
    client.Ask(SelectRequest(State::CO_STATE_BET_FIRST, Flag::CO_BTN_FOLD));
    EXPECT_EQ(client.WaitFor<P_Buyin_INFO>().userChip, chips + 500'000);
    EXPECT_EQ(Gold(kUser), gold - 500'000);
}

// While the bet lies in the pot there is room for more than after winning it back.
TEST_F(RingTableTest, ChipsBoughtDuringAWonHandFillTheStackUp) {
    constexpr int64 kMost = 2'000'000;
    // From half a stack some room is left after the win, so part of the request is filled. From a
    // full one the win alone goes over the maximum, so nothing may be added or charged.
    for (const int64 stack : {kMost / 2, kMost}) {
        TableClient client(world, kUser, number);
        client.Ask(SeatRequest(true, 2));
        client.Ask(BuyInRequest(stack));
        const auto offer = client.WaitFor<P_Select_CMD>();
        // Scripted only now that the client's turn has come, so that the folds answer its raise
        // and it wins the pot.
        Plan("fold");
        client.Ask(
            SelectRequest(State::CO_STATE_BET_FIRST, Flag::CO_BTN_RAISE, offer._rSelect._long_raiseChip));
        // Read after the raise, while the bet is off the stack. Say 100'000 of a million lies in
        // the pot: the room is 1'100'000. If a pot of 130'000 is won, the stack is 1'030'000 and
        // only 970'000 are added.
        const int64 gold = Gold(kUser), room = kMost - table().ring().seats[2].chips;
        // Drops the packet of the first buy-in, which WaitFor would otherwise find instead of the
        // later one.
        client.arrived.clear();
        EXPECT_EQ(client.Ask<P_Buyin_RES>(BuyInRequest(room))._enum_errCd, Code::no_error);
        const auto info = client.WaitFor<P_Buyin_INFO>();
        const int64 added = gold - Gold(kUser);
        if (stack < kMost) {
            EXPECT_EQ(info.errCd, Code::no_error);
            EXPECT_EQ(info.userChip, kMost);
            EXPECT_EQ(info.changeChip, added);
            EXPECT_LT(added, room);
        } else {
            EXPECT_EQ(info.errCd, Code::buyin_overflow_chip);
            EXPECT_GT(info.userChip, kMost);
            EXPECT_EQ(added, 0);
        }
        // Gives seat 2 back so that the next round can take it again.
        client.Ask(SeatRequest(false, 2));
    }
}

TEST_F(RingTableTest, WhenTimeRunsOutThePlayerChecksOrFolds) {
    TableClient client(world, kUser, number);
    SitDown(client);
    // When the others only call there is nothing to pay, so running out of time checks. After a
    // raise it folds.
    for (const auto& [moves, expected] :
         {std::pair("call", Flag::CO_BTN_CHECK), {"raise 100000", Flag::CO_BTN_FOLD}}) {
        Plan(moves);
        client.WaitFor<P_Select_CMD>();
        client.arrived.clear();
        // A turn lasts 15 seconds: nothing may come in the first 14.9, and the move follows in the
        // last tenth.
        world.clock.Step(14'900ms);
        EXPECT_TRUE(client.arrived.empty());
        world.clock.Step(100ms);
        const auto move = client.WaitFor<P_Select_INFO>();
        EXPECT_EQ(move.seatIdx, 2);
        EXPECT_EQ(move.rSelect._int_btnFlags, expected);
    }
}

TEST_F(RingTableTest, WaitsForTheResultToBeShownButNotForEver) {
    TableClient slow(world, kUser, number), away(world, kUser + 1, number);
    // A client in the background isn't waited for. Later the table goes on when only the other
    // client has confirmed, which shows it.
    away.Ask(P_App_GS_BackGround_REQ());
    // Hand numbers are the table's number times a million plus a count, so the remainder is how
    // many hands this table has begun.
    const auto hands = [&] { return table().LastHand() % 1'000'000; };
    while (!(table().hand() && table().hand()->IsShown())) world.clock.Step(100ms);
    // Nobody confirms the first result. The table still waits after 29 seconds and has started the
    // next hand by 32.
    world.clock.Step(29s);
    EXPECT_EQ(hands(), 1);
    world.clock.Step(3s);
    EXPECT_EQ(hands(), 2);

    while (!table().hand()->IsShown()) world.clock.Step(100ms);
    slow.arrived.clear();
    P_Stage_End_Complete_REQ shown;
    shown._stageNo = table().LastHand();
    slow.Ask(shown);
    // With the confirmation the next hand starts within a second instead of after the long wait.
    world.clock.Step(1s);
    EXPECT_EQ(hands(), 3);
}

// The client sees what it would have seen, and is asked again.
TEST_F(RingTableTest, AClientThatComesBackInTheMiddleOfAHandPlaysOn) {
    RunScenario(world, "cards 2 As Ah", "test");
    auto client = std::make_unique<TableClient>(world, kUser, number);
    TableClient watcher(world, kUser + 1, number);
    SitDown(*client);
    const auto offer = client->WaitFor<P_Select_CMD>();
    client->Close();
    world.clock.Step(5s);

    // The same picture must come after a new connection, a return from the background and a plain
    // request for the table data: the client's own cards open, the others blank, and the offer
    // sent again after it.
    const auto expect_own_turn = [&](const P_Table_Data_INFO& table, int seconds_left) {
        EXPECT_EQ(table.tableState, State::CO_STATE_BET_FIRST);
        EXPECT_EQ(table.rTD._byte_seatIdx, 2);
        EXPECT_EQ(table.rTD._ushort_timeCount, seconds_left);
        for (const auto& seat : table.seatDataList) {
            const bool own = seat.byte_seatIdx == 2;
            // Cards are numbered by suit in the order clubs, diamonds, hearts, spades, 13 to each,
            // with the ace first. The ace of spades is 3 * 13 + 0 = 39 and the ace of hearts 26.
            const List<uint16> cards = own ? List<uint16>{39, 26} : List<uint16>{CARD_BLANK, CARD_BLANK};
            EXPECT_EQ(seat.rPCard._list_cardVal, cards);
            EXPECT_TRUE(Has(seat.uint_seatState, SeatState::SD_SITPLAY));
            if (own) {
                EXPECT_EQ(seat.handResultHi, _e_pkhand::CX_PKHAND_ONEPAIR);
            }
        }
        EXPECT_EQ(client->WaitFor<P_Select_CMD>()._long_betPotChip, offer._long_betPotChip);
    };
    client = std::make_unique<TableClient>(world, kUser, number);
    EXPECT_TRUE(client->WaitFor<P_Table_Enter_Start_INFO>().bool_isReconnect);
    // Of the 15 seconds for a turn 5 passed while the client was away. Another 2.5 in the
    // background leave 7.5, which is reported as 8.
    expect_own_turn(client->WaitFor<P_Table_Data_INFO>(), 10);

    client->Ask(P_App_GS_BackGround_REQ());
    world.clock.Step(2'500ms);
    client->Ask(P_App_GS_Front_REQ());
    expect_own_turn(client->WaitFor<P_Table_Data_INFO>(), 8);
    client->Ask<P_App_Req_Table_Data_Info_RES>(P_App_Req_Table_Data_Info_REQ());
    expect_own_turn(client->WaitFor<P_Table_Data_INFO>(), 8);
}

TEST_F(RingTableTest, WhoDoesNotComeBackGivesUpTheSeat) {
    const int64 gold = Gold(kUser);
    auto client = std::make_unique<TableClient>(world, kUser, number);
    // Asks the world and not the client, because the client is closed and replaced along the way.
    const auto sits = [&] { return world.GetUser(kUser).held_seats.contains(number); };
    SitDown(*client);
    client->Close();
    world.clock.Step(2min);
    EXPECT_TRUE(sits());
    client = std::make_unique<TableClient>(world, kUser, number);
    // Together with the time away this makes four minutes, which is enough to lose the seat when
    // nobody returns, as the end of the test shows.
    world.clock.Step(2min);
    EXPECT_TRUE(sits()) << "back in time";
    const int64 chips = table().ring().seats[2].chips;
    client->Close();
    world.clock.Step(4min);
    EXPECT_FALSE(sits());
    // The exact sum isn't known, since blinds may still be paid after the client has gone. No more
    // than the stack at that moment may come back, and something must.
    EXPECT_LE(Gold(kUser), gold - 1'000'000 + chips);
    EXPECT_GT(Gold(kUser), gold - 1'000'000);
}

TEST_F(RingTableTest, WhoStandsUpInAHandFoldsAndGetsTheRestBack) {
    TableClient client(world, kUser, number), watcher(world, kUser + 1, number);
    const int64 gold = Gold(kUser);
    SitDown(client);
    client.WaitFor<P_Select_CMD>();
    client.Ask(SelectRequest(State::CO_STATE_BET_FIRST, Flag::CO_BTN_CALL, 20'000));
    const int64 chips = table().ring().seats[2].chips;
    EXPECT_LT(chips, 1'000'000);
    world.tables.At(number)->OnLeave(client);
    // The remaining stack is paid out at once, while the chips already bet stay in the pot.
    EXPECT_EQ(Gold(kUser), gold - 1'000'000 + chips) << "the others still play";
    // Waits for the result and two more changes of state, to show that the end of the hand neither
    // pays the user again nor takes anything more.
    watcher.WaitFor<P_Result_INFO>();
    watcher.WaitFor<P_Table_State_INFO>();
    watcher.WaitFor<P_Table_State_INFO>();
    EXPECT_EQ(Gold(kUser), gold - 1'000'000 + chips);
    EXPECT_FALSE(client.user.held_seats.contains(number));
}

TEST_F(RingTableTest, AllInBeforeTheFlopWithChosenCards) {
    RunScenario(world, "cards 2 Ac Ad 0 Kc Kd board Ah Kh 2c 7d 9s", "test");
    Plan("allin", 0);
    for (const int seat : {1, 3, 4}) Plan("fold", seat);
    TableClient client(world, kUser, number);
    world.clock.Step(5s);  // seat 2 isn't in the first hand, so all this is for the second
    SitDown(client);
    const P_Select offer = client.WaitFor<P_Select_CMD>()._rSelect;
    // Seat 0 has put in more than the client's stack, so it can't raise or merely call.
    EXPECT_EQ(offer._int_btnFlags, Flag::CO_BTN_FOLD | Flag::CO_BTN_ALLIN);
    EXPECT_EQ(offer._long_betChip, 990'000) << "the small blind is paid";
    client.Ask(SelectRequest(State::CO_STATE_BET_FIRST, Flag::CO_BTN_ALLIN));

    const auto bets = client.WaitFor<P_ChipTable_INFO>();
    // Both players have a million in the pot, and the big blind who folded left 20'000. What seat
    // 0 bet beyond that comes back to it, as the only return.
    EXPECT_EQ(bets._rPot._long_totalPot, 2'020'000);
    ASSERT_EQ(bets.returnDataList.size(), 1u);
    EXPECT_EQ(bets.returnDataList[0].returnSeatIdx, 0);
    // The hands are shown in seat order, so the first packet is seat 0 with the kings and the
    // second seat 2 with the aces.
    const auto kings = client.WaitFor<P_PCard_Show_INFO>(), aces = client.WaitFor<P_PCard_Show_INFO>();
    EXPECT_EQ(aces.pcard._list_cardVal, (List<uint16>{0, 13}));
    // In ten-thousandths, so this is 81 to 83 percent.
    EXPECT_NEAR(aces.winProb10k, 8'200, 100);
    EXPECT_TRUE(aces.winProbTop && !kings.winProbTop);
    EXPECT_EQ(client.WaitFor<P_BCard_INFO>()._list_bCardList.size(), 3u);
    // The flop gives both players three of a kind, which leaves the kings only the last king to
    // win with.
    EXPECT_GT(client.WaitFor<P_Win_Prob_INFO>().seatDataList[1].winProb10k, 9'500);

    const auto result = client.WaitFor<P_Result_INFO>();
    EXPECT_EQ(result.rBCard._list_cardVal, (List<uint16>{26, 38, 1, 19, 47}));
    const auto winner = std::ranges::find(result.resultList, 2, &RESULT_DATA::seatIdx);
    EXPECT_EQ(winner->returnHiChip, 2'020'000);
    EXPECT_EQ(winner->rCardHand._uint_handResultHi, _e_pkhand::CX_PKHAND_THREECARD);
    EXPECT_EQ(winner->rCardHand._uint_pcard_in_handResultHi, _e_pcard_in_hand::PIH_TWO);
    List<uint8> positions = winner->rCardHand.CardHiPos;
    // Sorted because the order of the positions isn't part of what is tested. Positions 0 and 1
    // are the player's own cards and 2 to 6 the board, so 2, 3 and 6 are the ace, the king and the
    // nine: three aces with king and nine.
    std::ranges::sort(positions);
    EXPECT_EQ(positions, (List<uint8>{0, 1, 2, 3, 6}));
}

TEST_F(RingTableTest, ScenariosNameWhatTheyDontUnderstand) {
    // Among them are a card given twice, cards without a seat, a rank that doesn't exist, five
    // cards for one seat, an unknown player, and a known player with no move or an unknown one.
    for (const char* line : {"cards 2 As As", "cards As", "cards 2 1s", "cards 2 As Ah Ad Ac 2c",
                             "table bridge", "table omaha 5", "bring luck", "house sad", "player Nobody fold",
                             "player Pebble", "player Pebble jump"})
        EXPECT_THROW(RunScenario(world, line, "test"), ScenarioError) << line;
}

TEST_F(RingTableTest, EveryHandCanBeDealtAgain) {
    // Plays 50 hands in the given world and appends the stacks after each to the text, so that
    // whole runs can be compared as one string.
    const auto play = [&](World& in, std::string& all) {
        TableClient client(in, kUser, FindTable(in));
        for (int hand = 1; hand <= 50; ++hand) {
            const auto result = client.WaitFor<P_Result_INFO>();
            // The deck depends on nothing but the world's seed and the number of the hand, so it
            // can be built here without the table.
            Deck deck(SeedOfHand(in.seed, client.table_number * int64{1'000'000} + hand));
            // Two cards for each player in the result come off the deck before the board, so with
            // five players the board starts at the eleventh card. No card is skipped between the
            // streets.
            for (size_t i = 0; i < 2 * result.resultList.size(); ++i) deck.Deal();
            for (const uint16 card : result.rBCard._list_cardVal) EXPECT_EQ(card, deck.Deal());
            for (const RESULT_DATA& player : result.resultList) all += std::to_string(player.userChip) + " ";
        }
    };
    // The house players repeat themselves too.
    World again(kSeed, 0), other(kSeed + 1, 0);
    // The second world shares the seed but not the other argument with the fixture's, and must
    // still give the same stacks. The third differs by one in the seed and must not.
    std::string first, second, third;
    play(world, first);
    play(again, second);
    play(other, third);
    EXPECT_EQ(first, second);
    EXPECT_NE(first, third);
}

}  // namespace
}  // namespace sandbox
