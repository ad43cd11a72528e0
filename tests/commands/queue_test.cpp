// The queues and the rows: what runs when, in which order, and what an error stops.
#include "commands/command_row.h"
#include "tests/commands/command_test.h"
#include "tests/harness/log/errors.h"

namespace packets {

// `number` tells one packet from another in the notes. The types below share these fields, but
// each has an id and a row of its own, so they differ just in how they are treated.
struct TestReply : Reply<100, 61000> {
    int32 number{};
    _e_lcs_err_t errCd{};
    FIELDS(number, errCd)
};
struct TestSilent : SameFields<TestReply, Reply<100, 61001>> {};
struct TestForced : SameFields<TestReply, Reply<100, 61002>> {};
struct TestTable : Push<21, 61003> {
    int32 number{};
    FIELDS(number)
};
struct TestUrgent : SameFields<TestTable, Push<21, 61004>> {};

// Set up with the program's static objects, as are `receipts` and `rows` below, so the packets are
// known before a test begins.
const Register declared{Declare<TestReply>(), Declare<TestSilent>(), Declare<TestForced>(),
                        Declare<TestTable>(), Declare<TestUrgent>()};

}  // namespace packets

namespace commands {
namespace {

using session::On;
const session::Receipts receipts{On<TestReply>(), On<TestSilent>(), On<TestForced>(), On<TestTable>(),
                                 On<TestUrgent>()};

Names ran;
// The handlers below write here, so one list shows what ran, in which order and what was left out.
void Note(const char* what, int number) { ran.push_back(fmt::format("{} {}", what, number)); }

// For TestReply, AtOnce runs on arrival, even with an error. In the queue, First ends the matter
// when it returns true, here for number 99. An error goes to the handler of its own code,
// otherwise to OnError, and a success runs both Does in the order they're written.
const Rows rows{
    For<TestReply>()
        .AtOnce([](const TestReply& info) { Note("at once", info.number); })
        .First([](const TestReply& info) { return info.number == 99; })
        .On(-5000, [](const TestReply& info) { Note("own", info.number); })
        .OnError([](const TestReply& info) { Note("error", info.number); })
        .Does([](const TestReply& info) { Note("work", info.number); })
        .Does([](const std::shared_ptr<const TestReply>& info) { Note("more", info->number); }),
    For<TestSilent>().SilentErrors().Does([] { Note("silent", 0); }),
    For<TestForced>().IgnoresErrors().Does([] { Note("forced", 0); }),
    For<TestTable>().Does([](const TestTable& info, int64 gc_key) {
        Note(gc_key == 3 ? "table 3" : "table", info.number);
        // 13 removes the queues of its table while one of their commands is still running, and 14
        // throws. ACommandMayFailOrEndItsTable uses both.
        if (info.number == 13) CommandManager::Instance()->RemoveGSCommandContainer(gc_key);
        if (info.number == 14) throw std::runtime_error("a fault in a command");
    }),
    For<TestUrgent>().Direct().Does([](const TestTable& info) { Note("urgent", info.number); }),
};

class QueueTest : public CommandTest {
protected:
    QueueTest() { ran.clear(); }
    Names Ran() { return std::exchange(ran, {}); }
    // The comma runs the frame first and then returns what it noted.
    Names RunFrame() { return Frame(), Ran(); }

    template <class P = TestTable>
    static P Numbered(int number) {
        P packet;
        packet.number = number;
        return packet;
    }
    void Table(int number, int64 gc_key = 2) { Arrive(Numbered(number), gc_key); }
    Names Reply(int32 code, int number = 1) {
        auto packet = Numbered<TestReply>(number);
        packet.errCd = _e_lcs_err_t(code);
        Receive(packet);
        // The note of the arrival must be there whatever the code. It's taken off, so that the
        // tests compare just what ran from the queue.
        EXPECT_EQ(ran.front(), fmt::format("at once {}", number));
        ran.erase(ran.begin());
        return Ran();
    }
    CommandManager& commands = *CommandManager::Instance();
};

TEST_F(QueueTest, ABurstRunsInOrderAndLosesNothing) {
    constexpr int kOneByOne = 25, kAll = 90;
    Names rest;
    for (int i = 0; i < kAll; ++i) {
        Arrive(Numbered<TestReply>(i));
        // The first 25 packets are checked frame by frame. The other 65 make two notes each, 130
        // in all, kept here in the order they must run.
        if (i >= kOneByOne) rest.insert(rest.end(), {fmt::format("work {}", i), fmt::format("more {}", i)});
    }
    // Drops the 90 "at once" notes, which were written on arrival.
    Ran();
    for (int i = 0; i < kOneByOne; ++i) {
        world.clock.SetUtcTicks(200 - i);  // somebody sets the device's clock back
        const std::string number = std::to_string(i);
        ASSERT_THAT(RunFrame(), ElementsAre("work " + number, "more " + number));
    }
    world.StepFor(0.2);  // what has waited for half a second comes at once
    EXPECT_EQ(Ran(), rest);
}

// -2109 is one of the codes about which the player isn't told.
TEST_F(QueueTest, AnErrorIsNeverTakenForSuccess) {
    // Success isn't 0 alone: 1 and 2 do the work too, while negative codes don't.
    for (const int32 success : {0, 1, 2}) EXPECT_THAT(Reply(success), ElementsAre("work 1", "more 1"));
    for (const int32 error : {-2109, -2001}) EXPECT_THAT(Reply(error), ElementsAre("error 1"));
    EXPECT_THAT(Reply(-5000), ElementsAre("own 1"));
    EXPECT_THAT(Reply(0, 99), IsEmpty());

    for (const int32 code : {0, 1, -2001}) {
        TestSilent silent;
        TestForced forced;
        silent.errCd = forced.errCd = _e_lcs_err_t(code);
        Receive(silent);
        Receive(forced);
        // With -2001 the silent row does nothing and tells nothing, while the row that ignores
        // errors works as usual.
        EXPECT_THAT(Ran(), code >= 0 ? Names({"silent 0", "forced 0"}) : Names({"forced 0"}));
    }
}

TEST_F(QueueTest, ATablesQueuesBeginWithItsConnection) {
    // Without queues for table 2 the packet is lost, not kept: it doesn't turn up after they are
    // added.
    Table(1);
    EXPECT_THAT(RunFrame(), IsEmpty());
    commands.AddGSCommandContainer(2);
    Table(2);
    Table(3);
    commands.AddGSCommandContainer(2);  // keeps what waits
    EXPECT_THAT(RunFrame(), ElementsAre("table 2"));
    EXPECT_THAT(RunFrame(), ElementsAre("table 3"));

    Frame();
    Table(4);
    // Takes the queues away along with what's in them, so packet 5, which comes afterwards, is
    // lost as well.
    commands.ClearGSCommand();
    Table(5);
    EXPECT_THAT(RunFrame(), IsEmpty());
}

TEST_F(QueueTest, AFrameTakesOneOfEachKind) {
    commands.AddGSCommandContainer(2);
    commands.AddGSCommandContainer(3);
    // Pushed first but due a second later, it must not hold up the packets behind it.
    Command late(std::make_shared<TestTable>(Numbered(50)), 2);
    late.AddDelaySeconds(1);
    commands.Push(late);
    Table(1);
    Table(2);
    Table(3, 3);
    Arrive(Numbered<TestUrgent>(7), 2);
    // One frame runs one urgent command, though it came last, and one from each table. Packet 2 is
    // the second of its table and waits for the next frame.
    EXPECT_THAT(RunFrame(), ElementsAre("urgent 7", "table 1", "table 3 3"));
    EXPECT_THAT(RunFrame(), ElementsAre("table 2"));

    // At scale 0 nothing runs, but the delay goes on: a single frame at scale 1 is enough to bring
    // number 50.
    world.clock.SetScale(0);
    world.StepFor(1);
    EXPECT_THAT(Ran(), IsEmpty());
    world.clock.SetScale(1);
    EXPECT_THAT(RunFrame(), ElementsAre("table 50"));
}

TEST_F(QueueTest, ACommandMayFailOrEndItsTable) {
    harness::ExpectError("a fault in a command");
    commands.AddGSCommandContainer(2);
    // The error in 14 costs no more than its own command, so 13 runs in the next frame. That one
    // ends the table, and 1, still waiting behind it, is dropped.
    for (const int number : {14, 13, 1}) Table(number);
    EXPECT_THAT(RunFrame(), ElementsAre("table 14"));
    EXPECT_THAT(RunFrame(), ElementsAre("table 13"));
    EXPECT_THAT(RunFrame(), IsEmpty());
}

TEST_F(QueueTest, WhatWaitsCanBeFoundAndSkipped) {
    commands.AddGSCommandContainer(2);
    Table(1);
    Table(2);
    EXPECT_TRUE(commands.FindCommandType<TestTable>(2));
    EXPECT_FALSE(commands.FindCommandType<TestUrgent>(2));
    // Skipping stops at the first packet of the type and keeps it. No TestReply is waiting, so the
    // second call finds nowhere to stop and empties the queue.
    commands.SkipAtCommandType<TestTable>(2);
    EXPECT_TRUE(commands.FindCommandType<TestTable>(2));
    commands.SkipAtCommandType<TestReply>(2);
    EXPECT_FALSE(commands.FindCommandType<TestTable>(2));

    // Urgent packets wait in a queue of their own, which ClearDirect empties.
    Arrive(Numbered<TestUrgent>(1), 2);
    commands.ClearDirect(2);
    EXPECT_THAT(RunFrame(), IsEmpty());
}

// Keeps what the lobby hands over and sends, while `ready` lets the test decide when the table's
// window can take packets.
struct OneWindow : PcWindows {
    bool ready = false;
    std::vector<Command> waiting;
    Names sent;

    void Send(const Packet& packet, int64 gc_key) override {
        sent.push_back(fmt::format("{} to {}", packet.low, gc_key));
    }
    bool IsSendableToTable(int64) const override { return ready; }
    void PushCommand(const Command& command) override { waiting.push_back(command); }
    bool Route(const commands::Command&) override { return false; }
    int32 OpenTables() const override { return 0; }
    void SendAccount() override {}
    void SendTournaments() override {}
    void CloseAllSlotTable() override {}
};

TEST_F(QueueTest, InThePcLobbyATablesPacketsGoToItsWindow) {
    OneWindow windows;
    PcWindows::SetOfLobby(&windows);
    commands.AddGSCommandContainer(2);
    Table(1);
    Frame();
    // While the window isn't ready, the command is handed over to wait: it's neither sent nor run
    // in the lobby.
    ASSERT_EQ(windows.waiting.size(), 1u);
    EXPECT_THAT(windows.sent, IsEmpty());
    // `ready` is still false here, so it's the argument that has the packet sent and not put back
    // to wait.
    windows.waiting[0].RunCommand(true);  // now it's there
    windows.ready = true;
    Table(2);
    Frame();
    EXPECT_THAT(windows.sent, ElementsAre("61003 to 2", "61003 to 2"));
    EXPECT_THAT(Ran(), IsEmpty());

    // `windows` is a local of this test, so the pointer also has to be cleared before it goes.
    PcWindows::SetOfLobby(nullptr);  // in the window itself
    // Run directly, without a queue for table 3. With no lobby windows set, the row does its work
    // here.
    Command(std::make_shared<TestTable>(Numbered(1)), 3).RunCommand();
    EXPECT_THAT(Ran(), ElementsAre("table 3 1"));
}

}  // namespace
}  // namespace commands
