/*
 * Registers a five-reel machine without logic of its own: keeping, counting and showing the wilds
 * is left to shared functions handed over as hooks. What sets it apart lies in the strips. The
 * paid ones carry 13 on each reel and 11 on the three middle reels. The free ones carry 12 on the
 * middle reels and no 13, while arrives_as pairs the later wild with the scatter.
 */
#include "sandbox/slots/sticky_wilds.h"

// Bumpy Landing: saucers that land become pilots who stay until the free spins end.
//
// Symbols: 1 to 5 the sky, 6 to 10 letters, 11 the first pilots, 12 later ones, 13 saucer.
namespace sandbox::slots {
namespace {

// The constructor of this static object does the registering, so no call names it. Designated
// initializers must keep the order in which the struct declares its fields. A row of pays is
// indexed by the number of symbols less one: three of symbol 11 give 520, five give 10'300. 12 and
// 13 have no row, so they can earn on a line only by being counted as another symbol.
const RegisterMachine machine1004({
    .id = 1004,
    .title = "Bumpy Landing",
    .strips =
        {ReadStrip("7 10 5 3 4 10 2 7 10 9 5 2 9 4 9 8 7 1 5 8 10 6 13 3 9 8 3 1 7 6 4 8 6 8 9 10 6"),
         ReadStrip(
             "10 6 1 3 8 9 4 2 5 10 11 6 13 10 9 8 7 8 3 1 13 9 6 7 10 7 6 11 9 4 8 3 4 5 8 2 9 10 7 5"),
         ReadStrip("4 5 10 1 9 2 3 4 10 7 10 1 6 5 8 6 4 10 13 9 11 5 9 6 8 3 7 8 7 8 3 11 9 8 6 9 7 2 10"),
         ReadStrip(
             "11 10 2 1 13 4 9 8 3 9 8 7 5 9 11 10 9 6 13 6 10 2 6 4 6 7 1 3 8 5 7 10 8 4 9 3 8 7 5 10"),
         ReadStrip("8 7 6 8 10 13 2 3 9 8 10 9 8 4 10 5 3 2 3 5 4 6 4 7 6 8 9 1 7 1 7 9 10 6 9 10 5")},
    .free_strips = {ReadStrip("8 3 9 10 2 4 9 8 9 6 10 9 4 8 10 9 7 5 6 1 8 5 6 10 4 8 3 5 10 4 8 7 8 9 7 8 "
                              "7 3 6 9 1 2 3 10 5 6 10 2 7 6 10 6 7 9 1 7"),
                    ReadStrip("5 8 5 10 1 6 10 3 1 9 3 9 8 9 10 6 10 1 7 3 9 4 7 5 4 7 9 8 9 10 2 7 9 7 10 8 "
                              "9 4 7 5 2 6 10 7 10 8 6 12 8 6 4 8 6 3 6 2 8"),
                    ReadStrip("6 12 10 8 9 2 8 10 9 5 10 8 9 8 6 10 7 10 2 3 4 3 4 6 4 10 7 5 1 9 4 6 10 8 "
                              "10 8 1 5 9 7 8 7 6 5 9 7 9 6 7 3 6 7 3 8 9 2 1"),
                    ReadStrip("4 7 8 6 2 7 9 10 7 5 6 9 2 6 10 4 6 8 1 10 3 1 10 7 9 8 9 10 12 3 4 10 6 9 3 "
                              "7 5 8 7 4 2 5 10 8 10 9 8 5 7 8 1 8 3 6 9 6 9"),
                    ReadStrip("4 8 9 6 10 9 7 5 6 8 7 1 4 10 2 8 6 7 4 8 3 10 3 9 1 6 10 8 7 8 9 7 1 2 9 3 5 "
                              "10 7 9 10 5 10 8 6 5 3 9 6 9 10 7 4 8 2 6")},
    .pays = {{11, {0, 0, 520, 2'600, 10'300}},
             {1, {0, 0, 390, 1'300, 5'200}},
             {2, {0, 0, 340, 1'000, 4'100}},
             {3, {0, 0, 260, 770, 3'100}},
             {4, {0, 0, 210, 690, 2'600}},
             {5, {0, 0, 210, 690, 2'600}},
             {6, {0, 0, 110, 390, 1'500}},
             {7, {0, 0, 110, 390, 1'500}},
             {8, {0, 0, 77, 240, 950}},
             {9, {0, 0, 77, 240, 950}},
             {10, {0, 0, 60, 200, 770}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kFirstWild,
    .scatter = kScatterOfWilds,
    .free_spins = {0, 0, 5, 8, 10},
    .hold = KeepWilds,
    .count_as = CountWildsAsOne,
    .board = TurnedScatters,
    .arrives_as = {{kLaterWild, kScatterOfWilds}},
});

}  // namespace
}  // namespace sandbox::slots
