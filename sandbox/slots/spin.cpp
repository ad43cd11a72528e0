/*
 * Builds one spin in three steps: the constructor picks strips and an empty grid, GoOn or a
 * feature draws, and Finish counts wins, applies multiplier and cap, and writes both the reply and
 * the state. result describes this spin alone, while state carries counters, extras and strips on
 * to the next. Grid cells are numbered row by row from the top left, and masks use the same
 * numbers as bits. strips may grow while the grid is shaped, so that what is shown can be found on
 * them. Finish has to come last and once, since it adds to running totals.
 */
#include "sandbox/slots/spin.h"

#include <algorithm>

namespace sandbox::slots {
namespace {

constexpr int32 kLinkFeature = 1;
constexpr int32 kMostDraws = 20'000;

int64 Bit(int32 column, int32 row, int32 columns) { return int64(1) << (row * columns + column); }

}  // namespace

Spin::Spin(const Machine& machine_, State& state_, int64 bet_, const List<int64>& jackpots_, bool is_paid_,
           std::mt19937_64& random_)
    : machine(machine_),
      state(state_),
      rows(machine_.rows),
      bet(bet_),
      jackpots(jackpots_),
      is_paid(is_paid_),
      random(random_) {
    // Read before GoOn takes this spin off, so the last free spin still runs on the free strips.
    const bool in_free_spins = state.free_remained > 0 && !machine.free_strips.empty();
    strips = in_free_spins ? machine.free_strips : machine.strips;
    SetRows(rows);
    result.reel_stops.resize(size_t(machine.columns));
    std::fill_n(state.extras.begin(), machine.fleeting_extras, 0);
    // Settled before GoOn, which clears respin on the last respin: that one still has to count.
    adds_up = IsFree() || state.respin == 2;
}

bool Spin::GoOn() {
    // The innermost goes first: a link or respin within free spins uses up none of them.
    if (state.link_respin > 0) {
        machine.link.go_on ? machine.link.go_on(*this) : GoOnLink();
        return true;
    }
    if (state.respins_left > 0) {
        if (--state.respins_left == 0) state.respin = 0;
        DrawUntil([&] { return FreeSpinsOfGrid() == 0; });
        return true;
    }
    // Counted here but drawn by the caller, so a feature can still shape a free spin.
    if (state.free_remained > 0) --state.free_remained;
    return false;
}

// --- The grid

void Spin::SetRows(int32 count) {
    rows = count;
    result.syms.assign(size_t(machine.columns * rows), 0);
}

void Spin::Draw() {
    for (int32 column = 0; column < machine.columns; ++column) {
        const Strip& strip = strips[size_t(column)];
        // Show picks again among the places of the drawn symbol, which leaves the stops equally
        // likely: with 3 places of 30, 3/30 times 1/3 is 1/30.
        Show(column, 0, strip[size_t(Roll(int32(strip.size())))]);
    }
    if (machine.hold) machine.hold(*this);
}

bool Spin::DrawUntil(const std::function<bool()>& test) {
    for (int32 i = 0; i < kMostDraws; ++i) {
        Draw();
        if (test()) return true;
    }
    return false;
}

bool Spin::Show(int32 column, int32 row, int32 symbol) {
    const Strip& strip = strips[size_t(column)];
    const size_t size = strip.size();
    std::vector<size_t> places;
    for (size_t i = 0; i < size; ++i)
        if (strip[i] == symbol) places.push_back(i);
    if (places.empty()) return false;
    // The stop is the strip's place in the top row; size is added because size_t can't go below 0.
    // Size 30, place 1 and row 2 give 29, which shows places 29, 0 and 1.
    const size_t stop = (places[size_t(Roll(int32(places.size())))] + size - size_t(row)) % size;
    result.reel_stops[size_t(column)] = int32(stop);
    for (int32 i = 0; i < rows; ++i)
        result.syms[size_t(i * machine.columns + column)] = strip[(stop + size_t(i)) % size];
    return true;
}

void Spin::Fill(int32 column, const std::vector<int32>& symbols) {
    Strip& strip = strips[size_t(column)];
    const auto place = std::search(strip.begin(), strip.end(), symbols.begin(), symbols.end());
    // Taken before insert, which may invalidate place. If the run isn't found, this is the old
    // length, just where the appended run begins.
    result.reel_stops[size_t(column)] = int32(place - strip.begin());
    if (place == strip.end()) strip.insert(strip.end(), symbols.begin(), symbols.end());
    for (int32 row = 0; row < rows; ++row)
        result.syms[size_t(row * machine.columns + column)] = symbols.at(size_t(row));
}

void Spin::Spread(int32 symbol, int32 count, int32 columns) {
    for (int32 column = 0; column < columns; ++column) {
        std::vector<int32> symbols = Column(column);
        // The remainder goes to the first columns: 7 over 5 make 2, 2, 1, 1, 1. From a random row
        // they run on past the bottom to the top.
        const int32 here = count / columns + (column < count % columns ? 1 : 0), first = Roll(rows);
        for (int32 i = 0; i < here; ++i) symbols[size_t((first + i) % rows)] = symbol;
        Fill(column, symbols);
    }
}

void Spin::Change(const std::function<int32(int32 column, int32 row, int32 symbol)>& to) {
    for (int32 column = 0; column < machine.columns; ++column) {
        const std::vector<int32> drawn = Column(column);
        std::vector<int32> symbols;
        for (int32 row = 0; row < rows; ++row) symbols.push_back(to(column, row, drawn[size_t(row)]));
        if (symbols != drawn) Fill(column, symbols);
    }
}

void Spin::NextGrid() {
    CountGrid();
    List<string> texts;
    for (const Strip& strip : strips) texts.push_back(StripText(strip));
    result.multi_result.push_back(
        {.syms = result.syms, .pays = std::exchange(result.pays, {}), .reels = texts});
    // IsFree rather than free_remained, which is already 0 in the last free spin.
    strips = IsFree() && !machine.free_strips.empty() ? machine.free_strips : machine.strips;
}

bool Spin::Raise(size_t extra, int64 limit, int64 by) {
    int64& value = Value(extra);
    const int64 before = std::exchange(value, std::min(value + by, limit));
    // True only for the step that reaches the limit: 4 raised by 3 with limit 5 answers true, the
    // next raise false.
    return before < limit && value == limit;
}

std::vector<int32> Spin::Column(int32 column) const {
    std::vector<int32> symbols;
    for (int32 row = 0; row < rows; ++row) symbols.push_back(At(column, row));
    return symbols;
}

int64 Spin::Mask(int32 symbol) const {
    int64 mask = 0;
    for (size_t i = 0; i < result.syms.size(); ++i)
        if (result.syms[i] == symbol) mask |= int64(1) << i;
    return mask;
}

// --- What it pays

SlotPay Spin::PayOf(int32 symbol, int32 length, int64 ways, int64 cells) const {
    const auto row = machine.pays.find(symbol);
    // Pays are in hundredths of the bet, by length: at bet 1000, {0, 0, 50} gives 500 for 3 alike.
    // What isn't in the table pays 0, and Wins drops it.
    const bool pays = row != machine.pays.end() && length > 0 && size_t(length) <= row->second.size();
    const int64 coins = pays ? row->second[size_t(length - 1)] * bet / 100 * ways : 0;
    const int32 times = coins > 0 && machine.multiply ? machine.multiply(*this, cells) : 1;
    return {.pos = cells, .ori = coins, .pay = coins * times, .mul = times};
}

SlotPay Spin::WinOfLine(const std::vector<int32>& line) const {
    int32 symbol = machine.wild, length = 0;
    int64 cells = 0;
    for (; length < machine.columns; ++length) {
        const int32 row = line[size_t(length)], here = CountedAt(length, row);
        // Wilds at the start join the first other symbol: wild, wild, A, A, B is 4 of A. Only a
        // line wholly of wilds pays by their own row.
        if (symbol == machine.wild) symbol = here;
        if (here != symbol && here != machine.wild) break;
        cells |= Bit(length, row, machine.columns);
    }
    return PayOf(symbol, length, 1, cells);
}

SlotPay Spin::WinOfWays(int32 symbol) const {
    int32 length = 0;
    int64 ways = 1, cells = 0;
    for (; length < machine.columns; ++length) {
        int64 here = 0;
        for (int32 row = 0; row < rows; ++row) {
            if (CountedAt(length, row) != symbol && CountedAt(length, row) != machine.wild) continue;
            ++here;
            cells |= Bit(length, row, machine.columns);
        }
        if (here == 0) break;
        // Matching cells multiply from reel to reel: 2, 1 and 3 of them make 6 ways of length 3.
        ways *= here;
    }
    return PayOf(symbol, length, ways, cells);
}

List<SlotPay> Spin::Wins() const {
    // CountedAt reads this copy, so it has to be filled before a line is judged; count_as can
    // change it without touching the grid that is shown.
    counted = result.syms;
    if (machine.count_as) machine.count_as(*this, counted);
    List<SlotPay> wins;
    for (size_t i = 0; i < machine.lines.size(); ++i) {
        if (std::ranges::max(machine.lines[i]) >= rows) continue;  // for taller grids
        wins.push_back(WinOfLine(machine.lines[i]));
        wins.back().line = int32(i) + 1;
    }
    if (machine.lines.empty())
        for (const auto& [symbol, pays] : machine.pays)
            wins.push_back(machine.pays_anywhere ? PayOf(symbol, Count(symbol), 1, Mask(symbol))
                                                 : WinOfWays(symbol));
    std::erase_if(wins, [](const SlotPay& win) { return win.pay == 0; });
    return wins;
}

int64 Spin::WinOfGrid() const {
    int64 sum = 0;
    for (const SlotPay& pay : Wins()) sum += pay.pay;
    return sum;
}

void Spin::AddPay(int64 coins, int32 feature, int64 cells) {
    result.pays.push_back({.pos = cells, .ori = coins, .pay = coins, .mul = 1, .feature = feature});
}

void Spin::WinJackpot(int32 grade, int64 cells, int32 feature) {
    AddPay(jackpots.at(size_t(grade)), feature, cells);
    result.pays.back().jp = grade;
}

// Many that chance has drawn, or else one that is full of a symbol.
void Spin::FindGrid(const std::function<bool()>& test) {
    if (DrawUntil(test)) return;
    for (const auto& [symbol, pays] : machine.pays) {
        for (int32 columns = machine.columns; columns > 0; --columns) {
            for (int32 column = 0; column < columns; ++column)
                Fill(column, std::vector<int32>(size_t(rows), symbol));
            if (test()) return;
        }
    }
}

void Spin::DrawWin(int64 total_bets) {
    const int64 least = total_bets * bet, most = least * 3 / 2;
    const auto wins = [&] {
        // Free spins, a link or a jackpot would come on top of the win in Finish, so grids that
        // could bring them are turned down.
        const bool starts_nothing = FreeSpinsOfGrid() == 0 && Count(machine.link.coin) < machine.link.coins;
        return WinOfGrid() > 0 && starts_nothing && Count(machine.jackpot_symbol) == 0;
    };
    if (!machine.multipliers.empty()) {
        // Here the grid itself has to win from 1 to 1.5 times the amount: 10 bets of 1000 take
        // 10000 to 15000.
        FindGrid([&] {
            const int64 win = WinOfGrid();
            return win >= least && win <= most && wins();
        });
        return;
    }
    DrawUntil(wins);
    const int64 win = WinOfGrid();
    // Rounded up: 10000 wanted and 3000 on the grid make 4 times, so 12000. The test for 0 keeps a
    // failed search from dividing by zero.
    const int64 times = win > 0 ? (least + win - 1) / win : 0;
    result.allwins_mul = times >= 2 ? int32(times) : 0;
}

// --- What follows

void Spin::StartFreeSpins(int32 count) {
    // Before free_total grows, since IsFree reads it; more free spins within free spins are no
    // start.
    result.free_start = !IsFree();
    state.free_total += count;
    state.free_remained += count;
}

void Spin::StartRespins(int32 type, int32 count) {
    result.respin_start = true;
    state.respin = type;
    state.respins_left = count;
}

void Spin::StartLink() {
    state.link_respin = 3;
    state.link_respin_cnt = 0;
    for (size_t i = 0; i < result.syms.size(); ++i) {
        constexpr int32 kValues[] = {50, 50, 100, 100, 200, 500};  // hundredths of the total bet
        const bool is_coin = result.syms[i] == machine.link.coin;
        // 0 marks an empty cell for GoOnLink, which rolls for new coins just there. A coin of 200
        // at bet 1000 is worth 2000.
        Value(machine.link.first_value + i) = is_coin ? kValues[Roll(6)] * bet / 100 : 0;
    }
}

void Spin::GoOnLink() {
    const Link& link = machine.link;
    // Finish then counts no lines on this grid; the link pays through PayLink at its end.
    counts_grid = false;
    for (Strip& strip : strips)
        strip = {link.blank, link.blank, link.coin, link.blank, link.blank, link.blank};
    bool is_new = false, is_full = true;
    for (int32 column = 0; column < machine.columns; ++column) {
        std::vector<int32> symbols;
        for (int32 row = 0; row < rows; ++row) {
            int64& value = Value(link.first_value + size_t(row * machine.columns + column));
            if (value == 0 && Roll(12) == 0) {
                value = (1 + Roll(5)) * bet / 2;
                is_new = true;
            }
            symbols.push_back(value > 0 ? link.coin : link.blank);
            is_full = is_full && value > 0;
        }
        Fill(column, symbols);
    }
    ++state.link_respin_cnt;
    // A new coin brings the count back to 3 and a full grid ends the link at once; otherwise 1
    // left falls to 0, and PayLink follows below.
    state.link_respin = is_full ? 0 : is_new ? 3 : state.link_respin - 1;
    if (state.link_respin == 0) PayLink();
}

void Spin::PayLink() {
    int64 sum = 0;
    for (size_t i = 0; i < result.syms.size(); ++i) sum += Value(machine.link.first_value + i);
    AddPay(sum, kLinkFeature, Mask(machine.link.coin));
    const bool is_full = Count(machine.link.coin) == int32(result.syms.size());
    if (is_full && !jackpots.empty()) WinJackpot(0, Mask(machine.link.coin), kLinkFeature);
}

// --- The end

int32 Spin::PickGrade() {
    if (jackpot_grade >= 0) return jackpot_grade;
    // Starts at the last grade and moves on with a chance of 1 in 5: four grades come with 80, 16,
    // 3.2 and 0.8 percent, grade 0 being the rarest.
    int32 grade = int32(jackpots.size()) - 1;
    while (grade > 0 && Roll(5) == 0) --grade;
    return grade;
}

int32 Spin::FreeSpinsOfGrid() const {
    // More scatters than the table has entries count as its last: with {0, 0, 10}, 5 scatters
    // bring 10 free spins and 2 bring none.
    const size_t scatters = std::min(size_t(Count(machine.scatter)), machine.free_spins.size());
    return scatters > 0 ? machine.free_spins[scatters - 1] : 0;
}

bool Spin::IsJackpot(const SlotPay& pay) const {
    const int64 cells = pay.pos & Mask(machine.jackpot_symbol);
    // The win has to consist of jackpot symbols alone, so a wild among them spoils it; below, it
    // also has to touch each reel.
    if (!is_paid || cells != pay.pos) return false;
    for (int32 column = 0; column < machine.columns; ++column) {
        int64 reel = 0;
        for (int32 row = 0; row < rows; ++row) reel |= Bit(column, row, machine.columns);
        if ((cells & reel) == 0) return false;
    }
    return true;
}

void Spin::CountGrid() {
    bool has_jackpot = false;  // one at a time: the client shows no more
    for (SlotPay& pay : Wins()) {
        if (!has_jackpot && IsJackpot(pay)) {
            has_jackpot = true;
            pay.jp = PickGrade();
            pay.ori = pay.pay = jackpots.at(size_t(pay.jp));
        }
        result.pays.push_back(pay);
    }
    if (!is_paid && !IsFree()) return;
    if (FreeSpinsOfGrid() > 0) {
        StartFreeSpins(FreeSpinsOfGrid());
    } else if (is_paid && !state.IsInFeature() && Count(machine.link.coin) >= machine.link.coins) {
        StartLink();
    }
}

// The record has all wins, and the first grid in its usual place, too.
void Spin::EndGrids() {
    if (result.multi_result.empty()) return;
    for (const MachineData& grid : result.multi_result)
        result.pays.insert(result.pays.end(), grid.pays.begin(), grid.pays.end());
    result.syms = result.multi_result.front().syms;
}

void Spin::Finish() {
    if (machine.shape) machine.shape(*this);
    if (!result.multi_result.empty())
        NextGrid();
    else if (counts_grid)
        CountGrid();
    EndGrids();

    int64 ordinary = 0, features = 0;
    for (const SlotPay& pay : result.pays) (pay.feature > 0 ? features : ordinary) += pay.pay;
    // The multiplier works on ordinary wins alone: 500 ordinary, 2000 from features and 3 times
    // make 3500.
    result.ori_earn = features + ordinary * std::max(result.allwins_mul, 1);
    result.max_win_cut = std::max<int64>(result.ori_earn - machine.highest_win * bet, 0);
    result.earn = result.pay = result.ori_earn - result.max_win_cut;
    result.bet = bet;
    result.rtp = 96;
    // The second test takes in the spin that has just begun respins of type 2, for which adds_up
    // was still false.
    if ((adds_up && !result.free_start) || state.respin == 2) state.free_coin += result.earn;
    // Before SaveState, which may clear free_total and with it IsFree.
    SendStrips();
    SaveState();
}

void Spin::SendStrips() {
    if (!result.multi_result.empty()) {
        state.reels.clear();  // each grid has brought its own; the next spin on one grid sends them anew
        return;
    }
    List<string> texts;
    for (const Strip& strip : strips) texts.push_back(StripText(strip));
    if (texts != state.reels) {
        result.reels = texts;
        for (size_t i = 0; i < std::min(texts.size(), state.reels.size()); ++i)
            if (texts[i] == state.reels[i]) result.reels[i].clear();  // the reel keeps its strip
        state.reels = texts;
    }
    if (result.free_start && next_strips.empty()) next_strips = machine.free_strips;
    if (!next_strips.empty()) {
        // Kept as what the client has from now on, so a next spin on just these strips sends none
        // again.
        state.reels.clear();
        for (const Strip& strip : next_strips) state.reels.push_back(StripText(strip));
        result.next_reels = state.reels;
    }
    // The client goes back to the strips from before the free spins by itself: be sure with the next spin.
    if (IsFree() && state.free_remained == 0) state.reels.clear();
}

void Spin::SaveState() {
    state.syms = result.syms;
    state.multi_result = result.multi_result;
    result.extras = state.extras;
    result.free_total = state.free_total;
    result.free_remained = state.free_remained;
    result.free_choice = state.free_choice;
    result.respin = state.respin;
    result.link_respin = state.link_respin;
    result.link_respin_cnt = state.link_respin_cnt;
    // That something is over has been told; free spins may go on after their link.
    if (state.link_respin == 0) state.link_respin_cnt = 0;
    // While a feature goes on, its totals stay. The result has its copies of the counters by now,
    // so the reply still tells them after they are cleared.
    if (state.IsInFeature()) return;
    state.free_total = 0;
    state.free_coin = 0;
    state.multi_result.clear();
}

}  // namespace sandbox::slots
