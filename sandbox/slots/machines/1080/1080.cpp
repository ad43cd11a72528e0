#include "sandbox/slots/spin.h"

// Eighty Eggs: keno. The player picks four to ten of eighty numbers; twenty are drawn. The last one is
// golden: if it was picked, all wins count twice. Three nests, if all of them are drawn, bring five free
// draws.
//
// Extras: the picks, or 0; the numbers in the order in which they are drawn; the nests; the hits that a
// forced win wants.
namespace sandbox::slots {
namespace {

constexpr int64 kNumbers = 80;
constexpr size_t kPicks = 10, kDrawn = 20, kNests = 3, kFewestPicks = 4;
constexpr size_t kFirstDrawn = kPicks, kFirstNest = kFirstDrawn + kDrawn, kWanted = kFirstNest + kNests,
                 kValues = kWanted + 1;
constexpr int32 kFreeDraws = 5, kNestsWanted = 100;

// Hundredths of the total bet, by the number of picks and hits.
const std::map<size_t, std::map<size_t, int64>> kPays{
    {4, {{2, 120}, {3, 450}, {4, 6'000}}},
    {5, {{3, 310}, {4, 1'500}, {5, 26'100}}},
    {6, {{3, 140}, {4, 660}, {5, 4'500}, {6, 63'400}}},
    {7, {{3, 50}, {4, 300}, {5, 1'900}, {6, 15'900}, {7, 195'900}}},
    {8, {{4, 190}, {5, 930}, {6, 5'800}, {7, 48'500}, {8, 391'800}}},
    {9, {{4, 80}, {5, 420}, {6, 2'800}, {7, 18'700}, {8, 139'900}, {9, 419'800}}},
    {10, {{5, 240}, {6, 1'500}, {7, 8'900}, {8, 60'600}, {9, 279'800}, {10, 466'400}}}};

std::vector<int64> Picks(const Spin& spin) {
    std::vector<int64> picks(spin.state.extras.begin(), spin.state.extras.begin() + long(kPicks));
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

    const int64 wanted = std::exchange(spin.Value(kWanted), 0);
    const bool is_forced = wanted != 0 && wanted != kNestsWanted;
    if (wanted == kNestsWanted) sure = nests;
    if (is_forced) {
        const size_t hits = size_t(std::min<int64>((wanted - 1) / 2, int64(picks.size())));
        sure.assign(picks.begin(), picks.begin() + long(hits));
        never.assign(picks.begin() + long(hits), picks.end());
    }
    std::vector<int64> drawn = DrawNumbers(spin, sure, never);
    const bool is_golden = is_forced && (wanted - 1) % 2 == 1;
    const auto fits = [&](int64 number) { return (std::ranges::count(picks, number) > 0) == is_golden; };
    if (is_forced) std::iter_swap(std::ranges::find_if(drawn, fits), drawn.end() - 1);
    std::copy(drawn.begin(), drawn.end(), spin.state.extras.begin() + long(kFirstDrawn));
    std::copy(nests.begin(), nests.end(), spin.state.extras.begin() + long(kFirstNest));

    const auto is_drawn = [&](int64 number) { return std::ranges::count(drawn, number) > 0; };
    const size_t hits = size_t(std::ranges::count_if(picks, is_drawn));
    if (const int64 pay = PayOf(picks.size(), hits)) spin.AddPay(pay * spin.bet / 100, 0, 0);
    spin.result.allwins_mul = std::ranges::count(picks, drawn.back()) > 0 ? 2 : 0;
    if (!spin.IsFree() && std::ranges::all_of(nests, is_drawn)) spin.StartFreeSpins(kFreeDraws);
}

// As few hits as pay so much, with or without the golden egg; or all of them.
template <int64 kTotalBets>
void WinAtLeast(Spin& spin) {
    const size_t picks = Picks(spin).size();
    const int64 least = std::max<int64>(kTotalBets * 100, 1), most = int64(picks) * 2 + 1;
    int64 wanted = 3;  // twice the hits, one more with the golden egg, and one because 0 wants nothing
    const auto pays = [&] { return PayOf(picks, size_t(wanted - 1) / 2) * ((wanted - 1) % 2 + 1); };
    while (wanted < most && pays() < least) ++wanted;
    spin.Value(kWanted) = wanted;
}

bool Pick(State& state, const P_SLOT_SPECIAL_REQ& request, SpecialData& data) {
    const std::set<uint64> numbers(request.extras.begin(), request.extras.end());
    const bool is_good = request.act == "pick" && !state.IsInFeature() &&
                         numbers.size() == request.extras.size() && numbers.size() >= kFewestPicks &&
                         numbers.size() <= kPicks && *numbers.begin() >= 1 &&
                         *numbers.rbegin() <= uint64(kNumbers);
    if (!is_good) return false;
    std::fill_n(state.extras.begin(), kPicks, 0);
    std::copy(request.extras.begin(), request.extras.end(), state.extras.begin());
    data.extras = state.extras;
    return true;
}

const RegisterMachine machine1080({
    .id = 1080,
    .title = "Eighty Eggs",
    .columns = 0,
    .rows = 0,
    .extras = Extras([] {
        List<int64> extras(kValues);
        std::ranges::copy(std::array<int64, 7>{7, 18, 23, 41, 56, 62, 75},
                          extras.begin());  // for somebody new
        return extras;
    }()),
    .features = {{"loss", 1, 0, [](Spin& spin) { spin.Value(kWanted) = 1; }},
                 {"win", 2, 0, WinAtLeast<0>},
                 {"mini", 3, 0, WinAtLeast<5>},
                 {"big", 4, 0, WinAtLeast<10>},
                 {"huge", 5, 0, WinAtLeast<30>},
                 {"mega", 6, 0, WinAtLeast<50>},
                 {"epic", 7, 0, WinAtLeast<100>},
                 {"free", 10, 0, [](Spin& spin) { spin.Value(kWanted) = kNestsWanted; }}},
    .shape = DrawEggs,
    .act = Pick,
});

}  // namespace
}  // namespace sandbox::slots
