/*
 * Runs a player's game at a machine, from coins brought in to chips paid out again. Open names the
 * visit and SetBet chooses the bet; TakeSpin then checks a request, lets a Spin work on state_,
 * and books cost and winnings in coins. Choose and Act hand what happens between spins to the
 * machine's own functions. state_ outlasts visits and carries a feature from spin to spin, while
 * the counters that make jackpots grow belong to the world and so are shared by its players. A
 * refused request leaves the coins as they are.
 */
#include "sandbox/slots/play.h"

#include <fmt/format.h>

#include "sandbox/server/world.h"
#include "sandbox/slots/spin.h"

namespace sandbox::slots {
namespace {

// An index into TotalBets(), not an amount: purchases open at its third entry, so that list needs
// at least three.
constexpr size_t kLowestBetToBuy = 2;

// Whoever comes back sees the last grid, though other strips may be in force by now.
void ShowGridOnStrips(EnterData& entry) {
    const size_t reels = entry.reels.size();
    for (size_t reel = 0; reel < reels; ++reel) {
        Strip column;
        // The grid is stored row by row, so a reel's cells lie `reels` apart: with 5 reels and 15
        // cells, reel 1 reads cells 1, 6 and 11.
        for (size_t cell = reel; cell < entry.syms.size(); cell += reels) column.push_back(entry.syms[cell]);
        string& strip = entry.reels[reel];
        // The outer commas keep 1 from matching inside 11, and the doubled strip finds runs across
        // its end: 3,1 is in 1,2,3,1,2,3 though not in 1,2,3.
        const string circle = "," + strip + "," + strip + ",", shown = StripText(column);
        // Twice: results may still lie across its old end.
        if (circle.find("," + shown + ",") == string::npos) strip += "," + strip + "," + shown;
    }
}

bool IsTotalBet(int64 bet) { return std::ranges::count(TotalBets(), bet) > 0; }

}  // namespace

Play::Play(User& user_, const Machine& machine_)
    : user(user_),
      machine(machine_),
      last_seen_(user.world.clock.Now()),
      random_(user.world.seed ^ uint64_t(user.number) << 20 ^ uint64_t(machine.id)) {
    state_.slotid = std::to_string(machine.id);
    state_.bets = TotalBets();
    state_.extras = machine.extras;
    state_.benefit_ranges = machine.benefit_ranges;
    state_.direct_pays = machine.direct_pays;
    for (const auto& rows : machine.lines) {
        uint32_t mask = 0;
        // One bit for each cell, counted like the grid: with 5 columns, a line along row 1 sets
        // bits 5 to 9, which makes 992. The mask has room for 32 cells.
        for (size_t column = 0; column < rows.size(); ++column)
            mask |= 1u << (rows[column] * machine.columns + int32(column));
        // What reaches beyond the usual rows counts on taller grids only.
        if (std::ranges::max(rows) < machine.rows) state_.paylines.push_back(int32(mask));
        state_.paylines2.push_back(int32(mask));
    }
    if (state_.paylines2.size() == state_.paylines.size()) state_.paylines2.clear();
    for (const Strip& strip : machine.strips) state_.reels.push_back(StripText(strip));
    for (int32 row = 0; row < machine.rows; ++row)
        for (const Strip& strip : machine.strips) state_.syms.push_back(strip[size_t(row)]);
}

EnterData Play::Entry() const {
    EnterData entry = state_;
    // SendStrips empties the kept reels after spins on several grids and once free spins end; the
    // machine's ordinary strips stand in. Only the copy changes, since SendStrips compares
    // state_.reels with the next spin's strips.
    if (entry.reels.empty())
        for (const Strip& strip : machine.strips) entry.reels.push_back(StripText(strip));
    ShowGridOnStrips(entry);
    return entry;
}

List<int64> Play::AverageJackpots() const {
    return AverageBet() > 0 ? Jackpots(AverageBet()) : List<int64>();
}

List<int64> Play::Jackpots(int64 bet) const {
    const auto& since = user.world.parts.Get<SlotHall>().spins_since_jackpot[machine.id];
    List<int64> amounts;
    for (size_t grade = 0; grade < machine.jackpots.size(); ++grade) {
        // Before the first spin the counters may be missing and count as 0. A spin adds a fiftieth
        // of the bet: bet 1000, a factor of 20 and 100 spins make 20000 + 2000.
        const int64 spins = grade < since.size() ? since[grade] : 0;
        amounts.push_back(bet * machine.jackpots[grade] + bet * spins / 50);
    }
    return amounts;
}

BuyData Play::Offers() const {
    BuyData offers{.unlock = kLowestBetToBuy, .unlock_bet = TotalBets()[kLowestBetToBuy]};
    for (const auto& [feature, price] : machine.offers)
        offers.list.push_back({.feature = feature, .coin = price * state_.bet});
    return offers;
}

void Play::ChangeBet(int64 total_bet) {
    // Saved before loading, so choosing the present bet again changes nothing. Only the ranges in
    // extras_of_bet, without their end, belong to a bet; other extras go along to the next one.
    state_.extras_of_bets[state_.bet] = state_.extras;
    state_.bet = total_bet;
    const Extras& next = state_.extras_of_bets.try_emplace(total_bet, machine.extras).first->second;
    for (const auto& [from, to] : machine.extras_of_bet)
        std::copy(next.begin() + long(from), next.begin() + long(to), state_.extras.begin() + long(from));
}

BetData Play::SetBet(int64 total_bet) {
    if (IsTotalBet(total_bet) && !IsInFeature()) ChangeBet(total_bet);
    BetData data;
    if (!machine.extras_of_bet.empty()) data.extras = state_.extras;
    data.bet = state_.bet;
    data.progs = Jackpots(state_.bet);
    data.avg_progs = AverageJackpots();
    data.buy = Offers();
    return data;
}

const Feature* Play::ChooseFeature(const P_SLOT_SPIN_REQ& request, bool is_paid) {
    auto& planned = user.world.parts.Get<SlotHall>().next_features;
    if (!planned.empty()) {
        const std::string name = planned.front();
        planned.pop_front();
        return FindFeature(machine, name);
    }
    if (request.cheat_id > 0) return FindFeature(machine, request.cheat_id);
    if (!request.buy.empty()) return FindFeature(machine, request.buy);
    if (!is_paid) return nullptr;
    for (const auto* features : {&machine.features, &CommonFeatures()}) {
        // Features roll one after another and the first hit ends it: behind one with one_in 10, a
        // second such feature comes in about 9 of 100 spins. With one_in 0, chance never brings
        // it.
        for (const Feature& feature : *features)
            if (feature.one_in > 0 && random_() % uint64_t(feature.one_in) == 0)
                return FindFeature(machine, feature.name);  // the machine's own way to it comes first
    }
    return nullptr;
}

P_SLOT_SPIN_REQ Play::NewSpin() const {
    P_SLOT_SPIN_REQ request;
    request.bet_bit = uint64(BetOfSpin());
    return request;
}

std::optional<SpinData> Play::TakeSpin(const P_SLOT_SPIN_REQ& request) {
    // Read before GoOn counts down what is in progress, or the last spin of a feature could look
    // like a paid one.
    const bool is_paid = !IsInFeature();
    const int64 bet = BetOfSpin();
    if (int64(request.bet_bit) != bet) return {};
    int64 cost = is_paid ? state_.bet : 0;
    if (!request.buy.empty()) {
        const auto offers = Offers().list;
        const auto offer = std::ranges::find(offers, request.buy, &BuyDataItem::feature);
        if (!is_paid || offer == offers.end() || state_.bet < TotalBets()[kLowestBetToBuy]) return {};
        cost = offer->coin;
    }
    if (state_.free_choice > 0 || state_.bet == 0 || coins < cost) return {};

    CountTime();
    // Spin keeps a reference to this list, so it has to outlive the spin.
    const List<int64> jackpots = Jackpots(bet);
    const bool in_link = state_.link_respin > 0;  // what lies on its cells stays
    Spin spin(machine, state_, bet, jackpots, is_paid, random_);
    if (!spin.GoOn()) {
        const Feature* feature = ChooseFeature(request, is_paid);
        feature ? feature->start(spin) : spin.Draw();
    }
    if (!in_link && request.cheat_syms.size() == spin.result.syms.size())
        spin.Change([&](int32 column, int32 row, int32) {
            return int32(request.cheat_syms[size_t(row * machine.columns + column)]);
        });
    spin.Finish();

    auto& since = user.world.parts.Get<SlotHall>().spins_since_jackpot[machine.id];
    since.resize(machine.jackpots.size());
    // Count for all grades first, then reset the won ones, so that these start at 0. The reply
    // calls Jackpots afterwards and shows the fallen amounts.
    for (int32& spins : since) ++spins;
    for (const SlotPay& pay : spin.result.pays)
        if (pay.jp >= 0) since[size_t(pay.jp)] = 0;
    for (const int32 grade : spin.won_grades) since[size_t(grade)] = 0;
    coins += spin.result.earn - cost;
    spin.result.coin = coins;
    spin.result.progs = Jackpots(state_.bet);
    spin.result.avg_progs = AverageJackpots();
    spin.result.buy = Offers();
    return std::move(spin.result);
}

std::optional<ChoiceData> Play::Choose(const P_SLOT_CHOICE_REQ& request) {
    ChoiceData data;
    data.slotid = state_.slotid;
    data.choice = request.choice;
    data.coin = coins;
    if (state_.free_choice == 0 || !machine.choose || !machine.choose(state_, request, data)) return {};
    state_.free_choice = 0;
    state_.choice = request.choice;
    state_.free_total = state_.free_remained = data.free_total;
    return data;
}

std::optional<SpecialData> Play::Act(const P_SLOT_SPECIAL_REQ& request) {
    SpecialData data;
    data.act = request.act;
    data.coin = coins;
    if (!machine.act || !machine.act(state_, request, data)) return {};
    coins = data.coin;  // an action may pay
    // Emptied while it is read, so a jackpot won by an action resets its counter once. TakeSpin
    // gives the counters their size; at() throws beyond it.
    for (const int32 won : std::exchange(state_.won_jackpots, {}))
        user.world.parts.Get<SlotHall>().spins_since_jackpot[machine.id].at(size_t(won)) = 0;
    return data;
}

void Play::Open() {
    uuid = fmt::format("{:016x}{:08x}", random_(), uint32(user.number));
    CountTime();
    if (machine.enter) machine.enter(state_);
}

void Play::CountTime() {
    const Clock::Duration now = user.world.clock.Now();
    state_.idle = (now - std::exchange(last_seen_, now)).count();
}

bool Play::BuyIn(uint64 poker_chips) {
    const int64 has = user.Has(_e_currency::poker_chip).amount;
    if (poker_chips < 1 || poker_chips > uint64(has)) return false;
    user.Add(_e_currency::poker_chip, -int64(poker_chips));
    coins += int64(poker_chips) * kCoinsOfPokerChip;
    return true;
}

void Play::CashOut() {
    // Rounded down: 12345 coins make 12 chips, and 345 coins stay.
    user.Add(_e_currency::poker_chip, coins / kCoinsOfPokerChip);
    coins %= kCoinsOfPokerChip;
    // Without a name, Find gives null for this play until Open names it anew.
    uuid.clear();
}

Play* Plays::Find(int64 machine, std::string_view uuid) {
    const auto play = all.find(int32(machine));
    return play != all.end() && !uuid.empty() && play->second.uuid == uuid ? &play->second : nullptr;
}

Play& PlayAt(User& user, const Machine& machine) {
    return user.parts.Get<Plays>().all.try_emplace(machine.id, user, machine).first->second;
}

}  // namespace sandbox::slots
