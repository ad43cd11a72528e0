#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "net/packets/core/wire.h"
#include "tests/net/session/recording_host.h"

namespace packets {

struct NumberReply : Reply<100, 60300> {
    int32 number{};
    FIELDS(number)
};
struct NumberAsk : Request<100, 60301> {
    int32 number{};
    FIELDS(number)
};
struct OrderReply : Reply<100, 60302> {
    int32 product_num{}, result{};
    int32 About() const { return product_num; }
    FIELDS(product_num, result)
};
struct Order : Request<100, 60303> {
    int32 product_num{};
    int32 About() const { return product_num; }
    FIELDS(product_num)
};
const Register declared_replies{Declare<NumberReply>(), Declare<OrderReply>()};

}  // namespace packets

namespace session {
namespace {

using namespace packets;

int asked = 0;
const Receipts answer_receipts{On<NumberReply>(), On<OrderReply>()};
const RequestRules question_rules{
    By<NumberAsk>("NumberAsk").Reply<NumberReply>().Then([](const NumberAsk&, int64) { ++asked; }),
    By<Order>("Order").Reply<OrderReply>()};

struct AskInTurnTest : testing::Test {
    engine::World world;
    RecordingHost host;
    std::string got;  // the replies that the askers were given; "-" stands for none

    void SetUp() override {
        asked = 0;
        TurnsOf<NumberReply>() = Turns(NumberReply::kPid);
        TurnsOf<OrderReply>() = Turns(OrderReply::kPid);
        ++NetworkManager::link_number;
    }

    void Wait(double seconds) {
        for (; seconds > 0; seconds -= 0.1) world.Step(0.1);
    }
    template <class Reply>
    void Arrive(Reply reply) {
        OtherEnd sender(reply);
        transport::ByteList bytes;
        sender.write(bytes, nullptr);
        NetworkManager::Instance()->dispatcher.Dispatch(kLobby, 100, uint16(Reply::kPid),
                                                        transport::PacketObject::Received(bytes, nullptr));
    }
    void Say(int number, double then = 0.3) {
        NumberReply reply;
        reply.number = number;
        Arrive(reply);
        Wait(then);
    }
    void Buy(int product, double patience) {
        Order order;
        order.product_num = product;
        const auto take = [this](const OrderReply* reply) {
            got += reply ? std::to_string(reply->result) : "-";
        };
        NetworkManager::Instance()->Start(AskInTurn(order, take, {.acts = true}));
        Wait(patience);
    }
    void Sell(int product, int result) {
        OrderReply reply;
        reply.product_num = product;
        reply.result = result;
        Arrive(reply);
        Wait(0.3);
    }
    void Ask(double patience, Manner manner = {}) {
        const auto take = [this](const NumberReply* reply) {
            got += reply ? std::to_string(reply->number) : "-";
        };
        NetworkManager::Instance()->Start(AskInTurn(NumberAsk(), take, manner));
        Wait(patience);
    }
    std::string Got() { return std::exchange(got, {}); }
};

TEST_F(AskInTurnTest, OneAfterTheOther) {
    Ask(0);
    Ask(0.2);
    EXPECT_EQ(asked, 1);
    Say(1);
    EXPECT_EQ(asked, 2);
    Say(2);
    EXPECT_EQ(Got(), "12");
}

TEST_F(AskInTurnTest, ALateReplyAnswersNoOtherQuestion) {
    Ask(11);
    EXPECT_EQ(Got(), "-");
    Say(3);  // before anybody asks again
    EXPECT_EQ(Got(), "");
    Ask(0.2);
    Say(4);
    EXPECT_EQ(Got(), "4");

    Ask(11);
    asked = 0;
    Ask(0.2);
    Say(5);  // behind the next question, which is asked twice for that reason
    Say(6);
    EXPECT_EQ(Got(), "-6");
    EXPECT_EQ(asked, 2);
    Say(7);  // the one reply too many
    Ask(0.2);
    Say(8);
    EXPECT_EQ(Got(), "8");
}

// A press between a reply and the next frame.
TEST_F(AskInTurnTest, AReplyDoesNotEndTheTurnOfWhoAsksRightAfterIt) {
    Ask(0.2);
    Say(1, 0);
    Ask(0.2);
    EXPECT_EQ(Got(), "1");
    Say(2);
    EXPECT_EQ(Got(), "2");
}

TEST_F(AskInTurnTest, WhoHasGoneDoesNotKeepTheNextOneWaiting) {
    engine::RoutineSlot first;
    first.Restart(*NetworkManager::Instance(), AskInTurn(NumberAsk(), [](const NumberReply*) { FAIL(); }));
    Wait(0.2);
    first.Stop();
    Ask(2.2);
    EXPECT_EQ(asked, 2);
    Say(1);  // late, for the one who has gone
    Say(2);
    EXPECT_EQ(Got(), "2");
}

TEST_F(AskInTurnTest, WhatActsIsSentOnce) {
    const Manner acts{.acts = true};
    Ask(11, acts);
    asked = 0;
    Ask(0.2, acts);
    Say(1);
    EXPECT_EQ(Got(), "-");
    Say(2);
    EXPECT_EQ(Got(), "2");
    EXPECT_EQ(asked, 1);

    // The old reply is lost for good: the only one that comes is this question's.
    Wait(61);
    Ask(11, acts);
    Ask(0.2, acts);
    Say(3);
    Wait(11);
    EXPECT_EQ(Got(), "-3");
}

// Their replies name the product; who refuses may name none.
TEST_F(AskInTurnTest, ALateReplyIsTakenForNoOtherOrder) {
    Buy(7, 11);
    Buy(8, 0.2);
    Sell(0, 1);  // whose, nobody knows
    Sell(7, 2);
    Sell(8, 3);
    EXPECT_EQ(Got(), "-3");
    Buy(8, 0.2);
    Sell(0, 4);  // no other order is open
    EXPECT_EQ(Got(), "4");

    Buy(7, 11);
    Buy(7, 0.2);  // the same again
    Sell(7, 5);
    EXPECT_EQ(Got(), "-");
    Sell(0, 6);
    EXPECT_EQ(Got(), "6");
    Buy(7, 0.2);  // both replies have come, so nobody waits for another
    Sell(7, 7);
    EXPECT_EQ(Got(), "7");

    Buy(7, 11);
    Buy(7, 0.2);
    Buy(7, 0.2);  // waits until both have come
    for (const int result : {1, 2, 3}) Sell(7, result);
    EXPECT_EQ(Got(), "-23");

    Buy(7, 11);
    Buy(8, 11);  // two that are owed
    Buy(7, 0.2);
    Sell(7, 1);
    EXPECT_EQ(Got(), "--");
    Sell(7, 2);
    EXPECT_EQ(Got(), "2");
    Buy(8, 0.2);
    for (const int result : {3, 4}) Sell(8, result);
    EXPECT_EQ(Got(), "4");

    Buy(7, 11);
    Buy(7, 0.2);
    Sell(7, 8);
    ++NetworkManager::link_number;  // nobody knows whose it was
    Wait(0.2);
    EXPECT_EQ(Got(), "--");
}

TEST_F(AskInTurnTest, ANewLinkEndsTheWaitAndOwesNothing) {
    Ask(11);
    Ask(1);
    ++NetworkManager::link_number;
    Wait(0.2);
    EXPECT_EQ(Got(), "--");
    for (const int number : {8, 9}) {
        Ask(0.2);
        Say(number);
        EXPECT_EQ(Got(), std::to_string(number));
    }
}

}  // namespace
}  // namespace session
