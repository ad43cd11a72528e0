/*
 * Checks the order in which winning lines light up after a win, using the notes that PlainMachine
 * takes when its hit routines are called.
 */
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

class WinningLinesTest : public MachineTest {
protected:
    // What was hit within that time after a win of two lines.
    std::vector<std::string> Hits(double seconds) {
        SpinData result = Result(200);
        result.pays.push_back(result.pays[0]);
        result.pays[0].pay = result.pays[1].pay = 100;
        result.pays[1].line = 2;
        Play(result);
        machine->hits.clear();
        machine->StartSpin();
        StepTo("HitNormalState");
        world.StepFor(seconds);
        return machine->hits;
    }
};

using Notes = std::vector<std::string>;

TEST_F(WinningLinesTest, RepeatUntilTheNextSpin) {
    // One round is all lines together and then each by itself; after 9.5 seconds the second round
    // has reached its first line.
    EXPECT_EQ(Hits(9.5), (Notes{"all", "line 0", "line 1", "all", "line 0"}));
    EXPECT_TRUE(machine->IsRepeatWinningLinesOn());
    Spin();
    StepTo("SpinUpdateState");
    EXPECT_FALSE(machine->IsRepeatWinningLinesOn());
}

TEST_F(WinningLinesTest, LinesWithoutAPauseDontHoldUpTheFrame) {
    machine->repeatWinningLines = WinningLinesRepeatType::SingleLine;
    machine->skipRepeatWinningSingleLineWithoutPos = true;
    // With no time per hit the loop must still let frames pass, or StepFor would not return.
    machine->hitAnimationTime = 0;
    EXPECT_GT(Hits(1).size(), 10u);
}

TEST_F(WinningLinesTest, IgnoredFeaturesAreNotHit) {
    machine->paylineIgnoreType = PaylineIgnoreType::Normal;
    // The win still leads to HitNormalState, but no line is lit and no repeat starts.
    EXPECT_EQ(Hits(5), Notes{});
    EXPECT_FALSE(machine->IsRepeatWinningLinesOn());
}

}  // namespace
}  // namespace slots
