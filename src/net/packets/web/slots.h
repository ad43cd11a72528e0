#pragma once

#include "net/packets/web/request.h"

// What the slot server answers, as JSON inside its packets. `syms` is a grid, row by row from the top; a mask
// has a bit for each of its cells. `extras` belong to each machine. `reels` has a text for each reel: symbol
// ids with commas between them.
namespace packets {

// Values of a machine's own. A record without them says something else than one with an empty list: see
// SlotMachineInfo::SetExtras.
class Extras : public List<int64> {
public:
    Extras() = default;
    Extras(std::initializer_list<int64> values) : vector(values), given_(true) {}
    explicit Extras(List<int64> values) : vector(std::move(values)), given_(true) {}

    bool IsAbsent() const { return !given_ && empty(); }

private:
    friend struct TypeOf<Extras>;
    bool given_ = false;
};

// Travels as a list. Readers resize it only when the member is there.
template <>
struct TypeOf<Extras> {
    static constexpr Type value{
        .width = Width::list,
        .element = &TypeOf<int64>::value,
        .size = [](const void* all) { return static_cast<const Extras*>(all)->size(); },
        .resize =
            [](void* all, size_t size) {
                static_cast<Extras*>(all)->resize(size);
                static_cast<Extras*>(all)->given_ = true;
            },
        .at = [](void* all, size_t index) -> void* { return &(*static_cast<Extras*>(all))[index]; }};
};

// A win.
struct SlotPay : WebRecord {
    int32 line{};  // counts from 1
    int64 pos{};   // mask of the winning cells
    int64 ori{};   // before multipliers
    int64 pay{};
    int32 jp = -1;  // grade of the jackpot
    int32 mul{};
    int32 feature{};  // 0 is an ordinary win
    int32 r{};        // 1: from right to left
    FIELDS(line, pos, ori, pay, jp, mul, feature, r)
};

// One of several grids that a machine spins at once.
struct MachineData : WebRecord {
    List<int32> syms;
    List<SlotPay> pays;
    List<string> reels;
    List<string> next_reels;
    FIELDS(syms, pays, reels, next_reels)
};

struct DirectPayData : WebRecord {
    List<int32> syms;
    List<int64> pays;
    FIELDS(syms, pays)

    int64 GetPay(int32 symbol) const {
        const size_t place = size_t(std::find(syms.begin(), syms.end(), symbol) - syms.begin());
        return place < pays.size() ? pays[place] : 0;
    }
};

struct BuyDataItem : WebRecord {
    string feature;
    int64 coin{};
    FIELDS(feature, coin)
};

struct BuyData : WebRecord {
    int32 unlock{};  // index of the lowest total bet that may buy
    int64 unlock_bet = -1;
    List<BuyDataItem> list;
    FIELDS(unlock, unlock_bet, list)
};

struct EnterData : WebRecord {
    string error;
    string slotid;
    List<int32> paylines;
    List<int32> paylines2;
    List<int64> bets;
    List<int32> bet_extend_levels;
    List<int32> benefit_ranges;
    string multype;
    string allwins_multype;
    int32 free_remained{};
    int32 free_total{};
    int64 bet{};
    int32 free_choice{};
    int32 choice = -1;
    List<int32> syms;
    Extras extras;
    int32 respin{};
    int32 link_respin{};
    int32 link_respin_cnt{};
    int64 free_coin{};
    int64 free_pearl{};
    int64 free_ticket{};
    List<int32> vs;
    List<string> reels;
    List<string> next_reels;
    DirectPayData direct_pays;
    List<MachineData> multi_result;
    FIELDS(error, slotid, paylines, paylines2, bets, bet_extend_levels, benefit_ranges, multype,
           allwins_multype, free_remained, free_total, bet, free_choice, choice, syms, extras, respin,
           link_respin, link_respin_cnt, free_coin, free_pearl, free_ticket, vs, reels, next_reels,
           direct_pays, multi_result)
};

struct BetData : WebRecord {
    int64 bet{};
    List<int64> progs;
    List<int64> avg_progs;
    Extras extras;
    int32 unlock_level{};
    List<int32> syms;
    List<string> reels;
    List<MachineData> multi_result;
    BuyData buy;
    FIELDS(bet, progs, avg_progs, extras, unlock_level, syms, reels, multi_result, buy)
};

struct SpinData : WebRecord {
    int64 bet{};
    int64 ori_earn{};
    int64 earn{};
    int64 pay{};
    int64 coin{};  // the balance afterwards
    int64 max_win_cut{};
    int64 earn_pearl{};
    int64 pearl{};
    int64 earn_ticket{};
    int64 ticket{};
    int32 allwins_mul{};
    List<int64> progs;
    List<int64> avg_progs;
    Extras extras;
    List<int32> syms;
    List<SlotPay> pays;
    bool free_start{};
    int32 free_remained{};
    int32 free_total{};
    int32 respin{};
    bool respin_start{};
    int32 link_respin{};
    int32 link_respin_cnt{};
    int32 free_choice{};
    List<int32> vs;
    List<string> reels;
    List<string> next_reels;
    List<int32> reel_stops;
    int32 rtp{};
    BuyData buy;
    List<MachineData> multi_result;
    FIELDS(bet, ori_earn, earn, pay, coin, max_win_cut, earn_pearl, pearl, earn_ticket, ticket, allwins_mul,
           progs, avg_progs, extras, syms, pays, free_start, free_remained, free_total, respin, respin_start,
           link_respin, link_respin_cnt, free_choice, vs, reels, next_reels, reel_stops, rtp, buy,
           multi_result)

    const List<SlotPay>& GetPaysAt(size_t machine) const {
        return machine < multi_result.size() ? multi_result[machine].pays : pays;
    }
};

struct ChoiceData : WebRecord {
    string slotid;
    int32 ret{};
    int32 free_total{};
    Extras extras;
    int32 choice = -1;
    List<int32> vs;
    int64 coin{};
    FIELDS(slotid, ret, free_total, extras, choice, vs, coin)
};

struct SpecialData : WebRecord {
    string act;
    Extras extras;
    int64 coin{};
    FIELDS(act, extras, coin)
};

}  // namespace packets
