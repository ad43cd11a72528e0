#include "sandbox/slots/spin.h"

// For tests, once upright and once lying across: five reels, all ways pay, and every kind of feature that the
// framework knows. Free spins are played on two grids at once.
//
// Symbols: 1 dragon (jackpots; stands in threes, for big symbols), 2 to 4 pictures, 5 to 8 letters, 9
// scatter, 10 wild, 11 coin, 12 blank (respins of the link), 21 long dragon.
namespace sandbox::slots {
namespace {

enum Value9001 : size_t {
    kNudges = 0,      // rows that each reel stops short of its place, and moves on afterwards
    kWheelWedge = 5,  // 1 to 8; 0: no wheel
    kPicksLeft = 6,   // of the special action "pick"
    kTumbles = 7,     // that the present win has led to
    kCoinValues = 8,  // of each cell
    kCount = 8 + 15,
};
constexpr int32 kLong = 21;  // three cells high
constexpr int32 kWheelFeature = 2, kPickFeature = 3;
constexpr int32 kWedges[] = {5, 10, 8, 20, 5, 15, 8, 50};  // total bets

// Three of a kind below one another on three neighbouring reels.
void ShowBigSymbol(Spin& spin) {
    spin.Draw();
    for (int32 column = 1; column <= 3; ++column) spin.Fill(column, {1, 1, 1});
}

// A whole one, parts of two in one column, and either end of one.
void ShowLongSymbols(Spin& spin) {
    for (const size_t column : {0, 2, 3, 4}) spin.strips[column] = ReadStrip("4 21x3 8 21x3 5 2 6 7 3");
    spin.Draw();
    spin.Show(0, -1, 4);
    spin.Show(2, 1, 8);
    spin.Show(3, 2, 5);
    spin.Show(4, 1, 4);
}

void Nudge(Spin& spin) {
    spin.Draw();
    for (const int32 column : {1, 2}) {
        spin.Fill(column, {10, 10, 10});
        spin.Value(kNudges + size_t(column)) = 1 + spin.Roll(2);
    }
}

void TurnWheel(Spin& spin) {
    spin.DrawWin(1);
    const int32 wedge = spin.Roll(8);
    spin.Value(kWheelWedge) = wedge + 1;
    spin.AddPay(kWedges[wedge] * spin.bet, kWheelFeature, 0);
}

void StartPicks(Spin& spin) {
    spin.DrawWin(1);
    spin.Value(kPicksLeft) = 3;
    spin.AddPay(12 * spin.bet, kPickFeature, 0);
}

void OfferChoice(Spin& spin) {
    spin.DrawWin(1);
    spin.state.free_choice = 3;
}

void StartTumbling(Spin& spin) {
    spin.DrawWin(1);
    spin.result.allwins_mul = 0;
    spin.Value(kTumbles) = 1;
    spin.StartRespins(1, 1);
}

// The cells that won vanish, what stood above them falls, and new symbols follow as long as that wins again.
void Tumble(Spin& spin) {
    const Machine& machine = spin.machine;
    const std::vector<int32> before = spin.result.syms = spin.state.syms;
    int64 won = 0;
    for (const SlotPay& pay : spin.Wins()) won |= pay.pos;
    for (int32 column = 0; column < machine.columns; ++column) {
        std::vector<int32> symbols;
        for (int32 row = 0; row < machine.rows; ++row) {
            const int32 cell = row * machine.columns + column;
            if (!(won >> cell & 1)) symbols.push_back(before[size_t(cell)]);
        }
        while (symbols.size() < size_t(machine.rows)) symbols.insert(symbols.begin(), 2 + spin.Roll(7));
        spin.Fill(column, symbols);
    }
    if (spin.WinOfGrid() == 0) return;
    ++spin.Value(kTumbles);
    spin.state.respin = 1;
    spin.state.respins_left = 1;
}

void Shape9001(Spin& spin) {
    const bool tumbles = spin.Value(kTumbles) > 0;
    if (tumbles && !spin.is_paid) Tumble(spin);
    if (spin.state.respins_left == 0) spin.Value(kTumbles) = 0;
    if (!spin.IsFree() || spin.is_paid) return;
    spin.NextGrid();
    spin.DrawUntil([&] { return spin.Count(spin.machine.scatter) == 0; });
}

bool Choose9001(State&, const P_SLOT_CHOICE_REQ& request, ChoiceData& data) {
    constexpr int32 kFreeSpins[] = {5, 8, 12};
    if (request.choice < 0 || request.choice >= 3) return false;
    data.free_total = kFreeSpins[request.choice];
    data.extras = {5, 8, 12};
    return true;
}

bool Pick9001(State& state, const P_SLOT_SPECIAL_REQ& request, SpecialData& data) {
    int64& left = state.extras.at(kPicksLeft);
    if (request.act != "pick" || left == 0) return false;
    data.extras = {--left, 2 + 2 * left};  // what remains, and the total bets under this card
    return true;
}

Machine TestDragon() {
    return {
        .id = 9001,
        .title = "Test Dragon",
        .is_listed = false,
        .strips = {ReadStrip("5 2 7 1x3 6 8 3 5 9 4 8 6 11 7 2 5 8 3 6 4 7 11 5 8 6"),
                   ReadStrip("6 3 8 10 5 7 1x3 4 6 9 8 2 7 5 11 3 8 6 4 7 10x3 5 8 2 6"),
                   ReadStrip("7 4 5 8 1x3 2 6 9 3 7 5 10 8 4 6 11 7 5 3 8 10x3 2 6 7 5"),
                   ReadStrip("8 2 6 5 3 1x3 7 9 4 8 6 10 5 2 7 11 8 3 6 4 5 7 8 6 2"),
                   ReadStrip("5 3 7 8 2 6 1x3 4 5 9 7 8 11 6 3 5 2 8 7 4 6 11 5 8 7")},
        .free_strips = {ReadStrip("5 2 7 1x3 6 8 3 9 4 8 6 7 2 5 3 4"),
                        ReadStrip("6 3 10 5 1x3 4 10 9 8 2 7 3 10 4"),
                        ReadStrip("7 4 10 8 1x3 2 10 9 3 5 10 8 4 6"),
                        ReadStrip("8 2 10 5 3 1x3 7 9 4 10 6 5 2 7"),
                        ReadStrip("5 3 7 8 2 6 1x3 4 5 9 7 8 6 3")},
        .pays = {{1, {0, 0, 20, 50, 120}},
                 {2, {0, 0, 12, 35, 80}},
                 {3, {0, 0, 10, 30, 70}},
                 {4, {0, 0, 8, 25, 60}},
                 {5, {0, 0, 3, 10, 25}},
                 {6, {0, 0, 3, 10, 25}},
                 {7, {0, 0, 3, 8, 20}},
                 {8, {0, 0, 3, 8, 20}}},
        .wild = 10,
        .scatter = 9,
        .free_spins = {0, 0, 5, 8, 12},
        .jackpot_symbol = 1,
        .jackpots = {2'000, 500, 100, 50, 20},
        .highest_win = 1'000,
        .extras = Extras(List<int64>(kCount)),
        .fleeting_extras = kPicksLeft,
        .link = {.coin = 11, .blank = 12, .first_value = kCoinValues},
        .features = {{"longsymbols", 101, 60, ShowLongSymbols},
                     {"bigsymbol", 102, 120, ShowBigSymbol},
                     {"nudge", 103, 60, Nudge},
                     {"wheel", 104, 250, TurnWheel},
                     {"pick", 105, 250, StartPicks},
                     {"choice", 106, 300, OfferChoice},
                     {"tumble", 107, 40, StartTumbling},
                     {"respin", 108, 80, [](Spin& spin) { spin.DrawWin(1), spin.StartRespins(1, 1); }},
                     {"respins", 109, 120, [](Spin& spin) { spin.DrawWin(1), spin.StartRespins(2, 3); }}},
        .offers = {{"free", 60}, {"link", 80}},
        .shape = Shape9001,
        .choose = Choose9001,
        .act = Pick9001,
    };
}

Machine LyingDragon() {
    Machine machine = TestDragon();
    machine.id = 9002;
    machine.title = "Lying Dragon";
    machine.upright = false;
    return machine;
}

const RegisterMachine machine9001(TestDragon()), machine9002(LyingDragon());

}  // namespace
}  // namespace sandbox::slots
