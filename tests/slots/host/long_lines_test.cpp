/*
 * Plays one machine for up to twelve spins and checks after every step spent in a state whose name
 * starts with "Hit" that any symbol showing its substitute visual for Hit lies on a position of
 * some win.
 */
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "tests/slots/host/slot_stand.h"

namespace slots {
namespace {

class LongLinesTest : public SlotStand {
protected:
    LongLinesTest() : SlotStand(1074) { Enter(); }

    // Each win lists its hit rows by column, and at() throws if a win has fewer columns than the
    // one asked for.
    bool Wins(int32 column, int32 row) const {
        return std::ranges::any_of(machine->Info().GetSpinResult().totalWinInfoList, [&](const WinInfo* win) {
            return std::ranges::count(win->hitSymbolPositions.at(size_t(column)), row) > 0;
        });
    }
    // Answers how many there are.
    int CheckLongerShows() const {
        int count = 0;
        const ReelGroup& reels = *machine->MainReelGroup();
        for (int32 column = 0; column < reels.Column(); ++column)
            for (int32 row = 0; row < reels.Row(); ++row) {
                const auto symbol = reels.GetReel(column)->GetMainSymbol(row);
                if (!symbol->ContainsSubstituteVisual({SymbolVisualType::Hit, 0})) continue;
                EXPECT_TRUE(Wins(column, row)) << column << ", " << row;
                ++count;
            }
        return count;
    }
};

TEST_F(LongLinesTest, OnlyTheirOwnSymbolsHaveTheLongerShow) {
    int seen = 0;
    for (int spin = 0; spin < 12 && !HasFailure(); ++spin) {
        Finish();
        Spin("mega");
        do {
            Step();
            if (machine->CurrentState().starts_with("Hit")) seen += CheckLongerShows();
        } while (!IsAtRest() && !HasFailure());
    }
    // Without this the test would pass even if the longer show never came up.
    EXPECT_GT(seen, 0);
}

}  // namespace
}  // namespace slots
