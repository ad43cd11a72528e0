/*
 * Describes a five-reel machine by data alone and leaves its behaviour to the hooks of
 * sticky_wilds.h. KeepWilds is the hold hook, CountWildsAsOne decides what the symbols count as,
 * and TurnedScatters supplies the board. There are no extras, features or shape hook here, so a
 * change to how the wilds behave belongs in that header.
 */
#include "sandbox/slots/sticky_wilds.h"

// Cat Stays: balls of yarn unwind into cats, who stay until the free spins end. Free spins can be bought.
//
// Symbols: 1 to 5 the room, 6 to 10 letters, 11 the first cats, 12 later ones, 13 yarn.
namespace sandbox::slots {
namespace {

// The two sets of strips differ in their special symbols. The ordinary ones have 13 on every reel
// and 11 on the middle three. The free ones have neither, just a single 12 on each of the middle
// three, so no scatter is drawn from them. The arrives_as entry pairs the later wild with the
// scatter it arrives as. Three scatters give 5 free spins, four give 8 and five give 10.
const RegisterMachine machine1101({
    .id = 1101,
    .title = "Cat Stays",
    .strips =
        {ReadStrip("8 10 9 2 8 4 3 10 9 6 1 7 5 13 7 8 3 8 2 4 6 10 9 7 10 3 10 5 6 9 2 9 8 6 1 5 4 7"),
         ReadStrip(
             "3 9 2 10 1 7 9 8 2 8 10 2 10 11 6 3 4 9 6 11 8 6 10 13 6 8 5 7 9 5 10 9 8 7 4 7 4 13 5 3 1"),
         ReadStrip("8 3 1 9 5 10 5 2 9 10 8 10 8 4 7 2 11 4 2 6 7 11 6 13 9 5 7 6 7 3 9 10 8 1 6 9 8 4 3 10"),
         ReadStrip(
             "9 10 4 9 2 10 9 7 8 13 10 8 11 5 1 13 3 6 4 9 1 7 3 6 10 11 8 6 10 2 7 3 5 9 4 6 8 2 5 7 8"),
         ReadStrip("7 6 7 4 7 5 6 9 2 1 3 10 8 4 9 8 13 9 6 7 10 1 6 8 5 3 4 9 2 10 8 10 9 10 8 2 3 5")},
    .free_strips = {ReadStrip("5 6 2 1 9 3 8 4 7 10 6 3 5 1 7 6 9 8 7 5 4 9 7 9 8 1 10 7 6 2 6 10 9 8 5 3 10 "
                              "4 10 6 10 8 7 4 2 9 8 9 3 7 10 8 6 10 9 8"),
                    ReadStrip("2 7 4 6 8 10 4 10 9 5 4 6 2 5 9 8 9 8 3 7 3 1 6 10 8 7 9 5 6 9 6 3 8 7 8 9 7 "
                              "10 9 1 10 7 8 10 9 6 2 7 3 8 4 1 12 10 6 5 10"),
                    ReadStrip("7 6 8 10 1 4 8 10 1 10 6 8 10 3 9 7 8 1 2 8 2 9 10 8 7 9 4 9 12 3 5 4 9 8 4 3 "
                              "6 8 6 9 10 9 7 6 7 9 2 10 7 6 3 5 7 10 5 6 5"),
                    ReadStrip("6 8 3 10 4 6 10 4 10 8 12 5 8 3 4 9 5 3 8 9 7 4 8 9 1 6 7 10 3 9 7 1 7 5 2 7 "
                              "10 9 8 9 2 9 6 9 1 8 2 10 8 6 10 7 6 10 6 7 5"),
                    ReadStrip("6 9 7 2 1 4 9 7 4 10 3 7 5 8 10 8 10 7 6 3 9 1 10 9 7 5 2 6 9 7 3 10 7 9 8 10 "
                              "1 8 5 6 4 8 10 2 6 9 8 6 5 4 8 6 3 10 8 9")},
    .pays = {{11, {0, 0, 480, 2'300, 9'500}},
             {1, {0, 0, 380, 1'300, 5'200}},
             {2, {0, 0, 340, 1'000, 4'200}},
             {3, {0, 0, 280, 850, 3'200}},
             {4, {0, 0, 250, 760, 2'700}},
             {5, {0, 0, 250, 760, 2'700}},
             {6, {0, 0, 120, 440, 1'700}},
             {7, {0, 0, 120, 440, 1'700}},
             {8, {0, 0, 85, 270, 1'000}},
             {9, {0, 0, 85, 270, 1'000}},
             {10, {0, 0, 66, 220, 850}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kFirstWild,
    .scatter = kScatterOfWilds,
    .free_spins = {0, 0, 5, 8, 10},
    .offers = {{"free", 45}},
    .hold = KeepWilds,
    .count_as = CountWildsAsOne,
    .board = TurnedScatters,
    .arrives_as = {{kLaterWild, kScatterOfWilds}},
});

}  // namespace
}  // namespace sandbox::slots
