#include "sandbox/slots/spin.h"

// Eighty Eggs: keno. The player picks four to ten of eighty numbers; twenty are drawn. The last one is
// golden: if it was picked, all wins count twice. Now and then it wears a crown, and brings a jackpot, too.
// Three nests, if all of them are drawn, bring five free draws.
//
// Extras: the crown, which is a jackpot's grade and 1, or 0; what a forced win wants; the picks, or 0; the
// numbers in the order in which they are drawn; the nests, or 0 in free draws.
namespace sandbox::slots {
namespace {

constexpr int64 kNumbers = 80;
constexpr size_t kPicks = 10, kDrawn = 20, kNests = 3, kFewestPicks = 4;
constexpr size_t kCrown = 0, kWanted = 1, kFirstPick = 2, kFirstDrawn = kFirstPick + kPicks,
                 kFirstNest = kFirstDrawn + kDrawn, kValues = kFirstNest + kNests;
constexpr int32 kFreeDraws = 5, kJackpotFeature = 1;
// Twice the hits, one more with the golden egg, and one because 0 wants nothing; or one of these.
constexpr int64 kNestsWanted = 100, kGoldenWanted = 101;

// Hundredths of the total bet, by the number of picks and hits.
const std::map<size_t, std::map<size_t, int64>> kPays{
    {4, {{2, 130}, {3, 530}, {4, 3'200}}},
    {5, {{3, 320}, {4, 1'500}, {5, 15'000}}},
    {6, {{3, 120}, {4, 600}, {5, 4'000}, {6, 55'000}}},
    {7, {{3, 40}, {4, 270}, {5, 1'700}, {6, 14'500}, {7, 175'000}}},
    {8, {{4, 170}, {5, 820}, {6, 5'100}, {7, 42'500}, {8, 345'000}}},
    {9, {{4, 70}, {5, 350}, {6, 2'300}, {7, 15'000}, {8, 110'000}, {9, 350'000}}},
    {10, {{5, 270}, {6, 1'200}, {7, 7'500}, {8, 50'000}, {9, 230'000}, {10, 400'000}}}};

std::vector<int64> Picks(const Spin& spin) {
    const auto first = spin.state.extras.begin() + long(kFirstPick);
    std::vector<int64> picks(first, first + long(kPicks));
    std::erase(picks, 0);
    return picks;
}

// Any number that isn't among them.
int64 AnyBut(Spin& spin, const std::vector<int64>& taken) {
    for (;;)
        if (const int64 number = 1 + spin.Roll(int32(kNumbers)); std::ranges::count(taken, number) == 0)
            return number;
}

std::vector<int64> DrawNumbers(Spin& spin, std::vector<int64> sure, const std::vector<int64>& never) {
    std::vector<int64> taken = never;
    taken.insert(taken.end(), sure.begin(), sure.end());
    while (sure.size() < kDrawn) {
        sure.push_back(AnyBut(spin, taken));
        taken.push_back(sure.back());
    }
    for (size_t left = kDrawn; left > 1; --left)
        std::swap(sure[left - 1], sure[size_t(spin.Roll(int32(left)))]);
    return sure;
}

int64 PayOf(size_t picks, size_t hits) {
    const auto table = kPays.find(picks);
    if (table == kPays.end()) return 0;
    const auto pay = table->second.find(hits);
    return pay == table->second.end() ? 0 : pay->second;
}

void DrawEggs(Spin& spin) {
    const std::vector<int64> picks = Picks(spin);
    std::vector<int64> nests = picks, sure, never;
    while (nests.size() < picks.size() + kNests) nests.push_back(AnyBut(spin, nests));
    nests.erase(nests.begin(), nests.begin() + long(picks.size()));

    const int64 wanted = spin.Value(kWanted);
    const bool wants_hits = wanted > 0 && wanted < kNestsWanted;
    if (wanted == kNestsWanted) sure = nests;
    if (wanted == kGoldenWanted) sure = {picks[size_t(spin.Roll(int32(picks.size())))]};
    if (wants_hits) {
        const size_t hits = size_t(std::min<int64>((wanted - 1) / 2, int64(picks.size())));
        sure.assign(picks.begin(), picks.begin() + long(hits));
        never.assign(picks.begin() + long(hits), picks.end());
    }
    if (spin.IsFree()) nests.assign(kNests, 0);
    std::vector<int64> drawn = DrawNumbers(spin, sure, never);
    const bool is_golden = wanted == kGoldenWanted || (wants_hits && (wanted - 1) % 2 == 1);
    const auto fits = [&](int64 number) { return (std::ranges::count(picks, number) > 0) == is_golden; };
    if (is_golden || wants_hits) std::iter_swap(std::ranges::find_if(drawn, fits), drawn.end() - 1);
    std::copy(drawn.begin(), drawn.end(), spin.state.extras.begin() + long(kFirstDrawn));
    std::copy(nests.begin(), nests.end(), spin.state.extras.begin() + long(kFirstNest));

    const auto is_drawn = [&](int64 number) { return std::ranges::count(drawn, number) > 0; };
    const size_t hits = size_t(std::ranges::count_if(picks, is_drawn));
    if (const int64 pay = PayOf(picks.size(), hits)) spin.AddPay(pay * spin.bet / 100, 0, 0);
    const bool is_picked = std::ranges::count(picks, drawn.back()) > 0;
    spin.result.allwins_mul = is_picked ? 2 : 0;
    if (const int64 crown = spin.Value(kCrown); crown > 0 && is_picked)
        spin.WinJackpot(int32(crown) - 1, 0, kJackpotFeature);
    if (std::ranges::all_of(nests, is_drawn)) spin.StartFreeSpins(kFreeDraws);
}

// As few hits as pay so much, with or without the golden egg; or all of them.
template <int64 kTotalBets>
void WinAtLeast(Spin& spin) {
    const size_t picks = Picks(spin).size();
    const int64 least = std::max<int64>(kTotalBets * 100, 1), most = int64(picks) * 2 + 1;
    int64 wanted = 3;
    const auto pays = [&] { return PayOf(picks, size_t(wanted - 1) / 2) * ((wanted - 1) % 2 + 1); };
    while (wanted < most && pays() < least) ++wanted;
    spin.Value(kWanted) = wanted;
}

// The golden egg wears the crown of that jackpot, or of any.
template <int32 kGrade>
void Crown(Spin& spin) {
    const int32 chance = spin.Roll(100), any = chance == 0 ? 0 : chance < 10 ? 1 : 2;
    spin.Value(kCrown) = (kGrade < 0 ? any : kGrade) + 1;
}

template <int32 kGrade>
void WinJackpot(Spin& spin) {
    Crown<kGrade>(spin);
    spin.Value(kWanted) = kGoldenWanted;
}

bool Pick(State& state, const P_SLOT_SPECIAL_REQ& request, SpecialData& data) {
    const std::set<uint64> numbers(request.extras.begin(), request.extras.end());
    const bool is_good = request.act == "pick" && !state.IsInFeature() &&
                         numbers.size() == request.extras.size() && numbers.size() >= kFewestPicks &&
                         numbers.size() <= kPicks && *numbers.begin() >= 1 &&
                         *numbers.rbegin() <= uint64(kNumbers);
    if (!is_good) return false;
    const auto picks = state.extras.begin() + long(kFirstPick);
    std::fill(picks, state.extras.end(), 0);  // what was drawn for others tells nothing about these
    std::copy(request.extras.begin(), request.extras.end(), picks);
    data.extras = state.extras;
    return true;
}

const RegisterMachine machine1080({
    .id = 1080,
    .title = "Eighty Eggs",
    .columns = 0,
    .rows = 0,
    .jackpots = {500, 50, 10},
    .extras = Extras([] {
        List<int64> extras(kValues);
        std::ranges::copy(std::array<int64, 7>{7, 18, 23, 41, 56, 62, 75},
                          extras.begin() + long(kFirstPick));  // for somebody new
        return extras;
    }()),
    .fleeting_extras = kFirstPick,
    .features = {{"loss", 1, 0, [](Spin& spin) { spin.Value(kWanted) = 1; }},
                 {"win", 2, 0, WinAtLeast<0>},
                 {"mini", 3, 0, WinAtLeast<5>},
                 {"big", 4, 0, WinAtLeast<10>},
                 {"huge", 5, 0, WinAtLeast<30>},
                 {"mega", 6, 0, WinAtLeast<50>},
                 {"epic", 7, 0, WinAtLeast<100>},
                 {"free", 10, 0, [](Spin& spin) { spin.Value(kWanted) = kNestsWanted; }},
                 {"jackpot", 20, 0, WinJackpot<-1>},
                 {"jackpot0", 21, 0, WinJackpot<0>},
                 {"jackpot1", 22, 0, WinJackpot<1>},
                 {"jackpot2", 23, 0, WinJackpot<2>},
                 {"crown", 201, 100, Crown<-1>}},
    .shape = DrawEggs,
    .act = Pick,
});

}  // namespace
}  // namespace sandbox::slots
