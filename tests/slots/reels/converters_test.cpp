/*
 * Checks the converters that rewrite strips and results so that symbols of several cells stay
 * whole and blanks keep their turns. The first tests call the conversion directly on strips and
 * columns of one-letter ids. The later ones mostly spin a single reel with varied timing and look
 * at neighbouring cells after each frame, as a fault may show only while the reel moves. The tests
 * raise the machine's events themselves, after the group has started and before it is told where
 * to stop.
 */
#include "slots/framework/converters/long_symbols.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

// Every character becomes an id of its own: "ALB" gives "A", "L" and "B".
std::vector<std::string> Letters(const std::string& text) {
    std::vector<std::string> ids;
    for (const char letter : text) ids.emplace_back(1, letter);
    return ids;
}

std::string Joined(const std::vector<std::string>& ids) {
    std::string text;
    for (const std::string& id : ids) text += id;
    return text;
}

TEST(LongSymbols, AreAHeadAndEmptyCells) {
    // A strip has the head first and its empty cells after it; a column is read from the top and
    // has the head last. A run of the symbol in a strip counts as cells to be shared out in
    // threes, so "LLLLLL" becomes two symbols, "LEELEE". In a column, "LLA" keeps its head and
    // gives "ELA", but the two at the end of "ALL" have theirs further down and give "AEE".
    const LongSymbols symbols{.longID = "L", .emptyID = "E", .height = 3};
    for (const auto& [before, after] : std::map<std::string, std::string>{
             {"ALBC", "ALEEBC"}, {"LLL", "LEE"}, {"ALLB", "ALEEB"}, {"ABL", "ABLEE"}, {"LLLLLL", "LEELEE"}}) {
        ReelStrip strip;
        strip.Setup(Letters(before));
        for (int again = 0; again < 3; ++again) symbols.ConvertStrip(strip, true);  // once is enough
        std::string text;
        for (int32 i = 0; i < strip.Length(); ++i) text += strip.GetID(i);
        EXPECT_EQ(text, after) << before;
    }
    // Results, from the top. The head is the lowest cell, or lies below the window.
    for (const auto& [before, after] : std::map<std::string, std::string>{{"LLA", "ELA"},
                                                                          {"ALL", "AEE"},
                                                                          {"LLL", "EEL"},
                                                                          {"ABC", "ABC"},
                                                                          {"LAB", "LAB"},
                                                                          {"LAL", "LAE"},
                                                                          {"LLAL", "ELAE"},
                                                                          {"LLLAL", "EELAE"}})
        EXPECT_EQ(Joined(symbols.ConvertColumn(Letters(before))), after) << before;
    EXPECT_TRUE(symbols.ConvertColumn({}).empty());
}

TEST(LongSymbols, DontLengthenTheStripFromSpinToSpin) {
    const LongSymbols symbols{.longID = "L", .emptyID = "E", .height = 3};
    ReelStripHelper helper;
    ReelStrip strip;
    strip.Setup(Letters("ALBCA"));
    // The loops below make 8000 searches. The switch isn't tied to this scope, so it has to be set
    // back after them.
    engine::SetLogWritten(false);
    int32 longest = 0;
    for (int spin = 0; spin < 1000; ++spin) {
        strip.ForgetResults();
        for (const std::string result : {"BAL", "LAB", "ALL", "ABC"}) {
            helper.FindStopIndexOnReelStrip(strip,
                                            Letters(result));  // the machine's search, then the converter's
            symbols.ConvertStrip(strip, true);
            helper.FindStopIndexOnReelStrip(strip, symbols.ConvertColumn(Letters(result)));
        }
        longest = std::max(longest, strip.Length());
    }
    engine::SetLogWritten(true);
    // The strip begins with five cells and may take on more for a result. Staying below 60 over
    // 4000 results shows that the additions don't pile up.
    EXPECT_LT(longest, 60);
}

// Below a machine that only tells of its states.
class ConverterTest : public testing::Test, protected TestReels {
protected:
    void BuildWith(const std::string& converter) { Build("columns='1' rows='3' " + converter); }
    void SetStrip(const std::vector<std::string>& ids) { At(0).Strip().Setup(ids); }

    // Base classes are built before members, so the canvas is ready here, and the machine exists
    // before a test builds its group.
    SlotMachine& machine = canvas.Add<SlotMachine>();
};

TEST_F(ConverterTest, ALongSymbolIsCompletedBeforeTheStop) {
    BuildWith(
        "class='LongSymbolConverter' longSymbolID='21' emptySymbolID='100' symbolHeight='3' reelIndexes='0'");
    // Thirteen cells with two heads that lack their empty cells. Completing both adds two cells
    // each, which gives the limit of 17 below.
    SetStrip({"2", "3", "21", "4", "5", "6", "2", "3", "21", "4", "5", "6", "7"});
    for (int spin = 0; spin < 30; ++spin) {
        group->StartSpin();
        machine.OnStateChange.Raise("SpinStartState");
        // The wait grows from 0.3 to about 0.8 seconds over the spins, so the stop comes at
        // different points of the movement.
        world.StepFor(0.3 + 0.017 * spin);
        // The stop index counts cells of the strip as it was sent. Once both symbols are
        // completed, cell 9 lies at 13, so an index that isn't carried over would stop at the
        // wrong place.
        const int32 stop = 9 + spin % 4;  // behind the second long symbol
        group->StopSpin({{0, 0, stop, 0}});
        bool whole = true;
        int32 length = 0;
        // At most 500 frames, a little over eight seconds, so a reel that never stops can't hang
        // the test.
        for (int i = 0; i < 500 && group->IsBusy(); ++i) {
            world.Step(1.0 / 60);
            length = std::max(length, At(0).Strip().Length());
            // A head with a cell above it has its empty ones there.
            for (size_t k = 0; k + 1 < At(0).Symbols().size(); ++k)
                if (At(0).Symbols()[k]->symbolID == "21") whole &= At(0).Symbols()[k + 1]->symbolID == "100";
        }
        EXPECT_TRUE(whole) << spin;
        EXPECT_LE(length, 17);
    }
}

// The last grid may come from another strip than the one in force, which has no more of the symbol.
TEST_F(ConverterTest, ALongSymbolAtTheBottomGoesOnBelowTheWindow) {
    Build("columns='1' rows='3'");
    const int32 hidden = At(0).SubSymbolsHalfLength();
    // Without a cell below the window there would be no place for the head.
    ASSERT_GT(hidden, 0);
    At(0).ChangeMainSymbol(0, "21");
    // The height is chosen so that a symbol reaching up to the lowest visible row has its head in
    // the very lowest cell. With one hidden cell the height is 2: cell 0 gets the head and the
    // visible row the empty one.
    const LongSymbols symbols{.longID = "21", .emptyID = "100", .height = hidden + 1};
    symbols.ConvertSymbols(At(0));
    EXPECT_EQ(At(0).GetSymbol(0)->symbolID, "21");
    EXPECT_EQ(At(0).GetMainSymbol(0)->symbolID, "100");
}

TEST_F(ConverterTest, BlanksAndSymbolsTakeTurns) {
    for (const std::string converter :
         {"class='BlankConverter' blankSymbolID='12'",
          "class='ReelConverter' isBlank='true' blankSymbolID='12' convertType='None'"}) {
        BuildWith(converter);
        // Symbols have the even places and blanks the odd ones.
        SetStrip({"2", "12", "3", "12", "4", "12", "5", "12", "6", "12", "7", "12"});
        At(0).Strip().Jump(0);
        for (int32 spin = 0; spin < 12; ++spin) {
            group->StartSpin();
            world.StepFor(0.31 + 0.021 * spin);
            // The index is even and odd by turns, so the jump leads now to a symbol and now to a
            // blank, whatever the reel shows at that moment.
            At(0).Strip().Jump(spin * 5);  // as the machine does with a new strip
            machine.OnJumpReelStripChange.Raise(At(0));
            world.StepFor(0.1);
            group->StopSpin({{0, 0, spin, 0}});
            bool alternate = true;
            for (int i = 0; i < 500 && group->IsBusy(); ++i) {
                world.Step(1.0 / 60);
                const auto& symbols = At(0).Symbols();
                if (spin > 0)  // the first one began with other symbols
                    for (size_t k = 0; k + 1 < symbols.size(); ++k)
                        alternate &= (symbols[k]->symbolID == "12") != (symbols[k + 1]->symbolID == "12");
            }
            EXPECT_TRUE(alternate) << converter << spin;
            EXPECT_EQ(Rows(0), StripFrom(0, spin)) << converter << spin;
        }
        // The next settings need a group of their own.
        group->GetObject().Destroy();
    }
}

TEST_F(ConverterTest, RunsAreNeverCutAndStopsStayRight) {
    // Three cells of "2", of "3" or "4", or of the long symbol 21.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {"convertType='Stack' stackSymbolID='2'",
         {"5", "2", "2", "2", "6", "7", "2", "2", "2", "8", "5", "6", "7"}},
        {"convertType='Group' groupingSymbolIDs='3,4'",
         {"5", "3", "4", "3", "6", "7", "4", "4", "3", "8", "5", "6", "7"}},
        {"convertType='Long' longSymbolID='21' emptySymbolID='100'",
         {"5", "21", "100", "100", "6", "7", "21", "100", "100", "8", "5", "6", "7"}}};
    const std::set<std::string> runs{"2", "3", "4", "21", "100"};
    for (const auto& [settings, strip] : cases) {
        BuildWith("class='ReelConverter' reelIndexes='0' count='3' randomIds='5,6' " + settings);
        SetStrip(strip);
        // 39 spins are three rounds of the 13 places, each time with another wait before the jump.
        for (int32 spin = 0; spin < 39; ++spin) {
            group->StartSpin();
            world.StepFor(0.5 + 0.013 * spin);
            At(0).Strip().Jump(spin * 5);  // as the machine does with a new strip
            machine.OnJumpReelStripChange.Raise(At(0));
            world.StepFor(0.4);
            group->StopSpin({{0, 0, spin % 13, 0}});
            for (int i = 0; i < 500 && group->IsBusy(); ++i) {
                world.Step(1.0 / 60);
                const auto& symbols = At(0).Symbols();
                // A run that touches neither end is seen as a whole.
                for (size_t from = 1, to; from < symbols.size(); from = to + 1) {
                    // Runs to the first cell that belongs to no run. The outer loop then goes on
                    // behind that cell.
                    for (to = from; to < symbols.size() && runs.count(symbols[to]->symbolID);) ++to;
                    // False when the window begins inside a run: with "2", "2", "5" at its start
                    // the first "2" may have more before it, so its length proves nothing. Two
                    // runs side by side count as six cells, hence the check for a multiple of
                    // three.
                    const bool begins = !runs.count(symbols[from - 1]->symbolID);
                    if (begins && to < symbols.size())
                        EXPECT_EQ((to - from) % 3, 0u) << settings << spin << " " << i;
                }
            }
            EXPECT_EQ(Rows(0), StripFrom(0, spin % 13)) << settings << spin;
        }
        group->GetObject().Destroy();
    }
}

}  // namespace
}  // namespace slots
