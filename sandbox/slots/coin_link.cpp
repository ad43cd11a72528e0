/*
 * Plays a whole coin link within one spin and writes each coin into the spin's extras. Play lands
 * the big coin, if any, then the coins already there, and then rolls respins until three in a row
 * bring nothing or enough coins are held. All coins and jackpots go into one sum, which is paid
 * once at the end. ValueOfLinkCoin reads the same groups of four back from a stored entry.
 */
#include "sandbox/slots/coin_link.h"

namespace sandbox::slots {
namespace {

constexpr int32 kRespins = 3, kMostBesideBig = 7;

class CoinLinkPlay {
public:
    CoinLinkPlay(Spin& spin, const CoinLink& link)
        : spin_(spin), link_(link), has_coin_(spin.result.syms.size()), next_(link.first_extra) {}

    void Play() {
        const int32 cells = int32(has_coin_.size()), most = link_.has_big ? kMostBesideBig : cells;
        if (link_.has_big) LandBig();
        for (int32 cell = 0; cell < cells; ++cell)
            if (spin_.result.syms[size_t(cell)] == link_.coin && !IsBelowBig(cell)) Land(0, cell);
        // Land doesn't look whether a cell is taken, so these must not be cells that already hold
        // a coin: it would count and pay twice.
        for (const int32 cell : link_.more) Land(0, cell);
        // Respins count from 1, as 0 marks the coins that were there at the start. With coins in
        // respins 1 and 3 and none after, the link ends with respin 6.
        for (int32 respin = 1, left = kRespins; left > 0 && held_ < most; ++respin) {
            const int32 before = held_, one_in = held_ + 1 < cells ? 18 : 4;  // the last cell is hot
            for (int32 cell = 0; cell < cells; ++cell)
                if (!has_coin_[size_t(cell)] && spin_.Roll(one_in) == 0) Land(respin, cell);
            left = held_ > before ? kRespins : left - 1;
        }
        // Before AddPay, as Win adds the grand jackpot to the sum.
        if (held_ == cells) Add(0, link_.cell_of_grand, Win(0), 0);
        spin_.AddPay(sum_, link_.feature, spin_.Mask(link_.coin));
    }

private:
    // In the spin it covers the three middle columns, in the link only one.
    bool IsBelowBig(int32 cell) const {
        const int32 columns = spin_.machine.columns, column = cell % columns;
        return link_.has_big && column > 0 && column < columns - 1;
    }
    void LandBig() {
        const int32 columns = spin_.machine.columns, bets = 4 + spin_.Roll(9);
        // The whole column is taken, so no respin lands there, but held_ stays as it is: the big
        // coin isn't one of the seven beside it.
        for (int32 cell = columns / 2; cell < int32(has_coin_.size()); cell += columns)
            has_coin_[size_t(cell)] = true;
        sum_ += bets * spin_.bet;
        Add(0, columns / 2, bets, -1);
    }
    void Land(int32 respin, int32 cell) {
        constexpr int32 kBets[] = {1, 1, 1, 1, 2, 2, 2, 3, 4, 5};
        has_coin_[size_t(cell)] = true;
        ++held_;
        // The value written is in coins for a jackpot, but in total bets for a plain coin, whose
        // grade is -1.
        if (const int32 grade = PickJackpot(); grade > 0) return Add(respin, cell, Win(grade), grade);
        const int32 bets = kBets[spin_.Roll(10)];
        sum_ += bets * spin_.bet;
        Add(respin, cell, bets, -1);
    }
    // Each at most once, as they begin anew once they are won. 0: a coin with a value.
    int32 PickJackpot() {
        constexpr int32 kOneIn[] = {0, 400, 120, 40};  // major, minor, mini
        // A grade that has been won already falls through to the smaller ones.
        for (int32 grade = 1; grade <= 3; ++grade)
            if (spin_.Roll(kOneIn[grade]) == 0 && std::ranges::count(spin_.won_grades, grade) == 0)
                return grade;
        return 0;
    }
    int64 Win(int32 grade) {
        spin_.won_grades.push_back(grade);
        // Throws where the spin has no such jackpot, so a link needs all four grades, with the
        // grand one at 0.
        sum_ += spin_.jackpots.at(size_t(grade));
        return spin_.jackpots.at(size_t(grade));
    }
    void Add(int64 respin, int64 cell, int64 value, int64 grade) {
        for (const int64 value_of_coin : {respin, cell, value, grade}) spin_.Value(next_++) = value_of_coin;
    }

    Spin& spin_;
    const CoinLink& link_;
    std::vector<bool> has_coin_;
    int32 held_ = 0;
    size_t next_;
    int64 sum_ = 0;
};

}  // namespace

void PlayCoinLink(Spin& spin, const CoinLink& link) { CoinLinkPlay(spin, link).Play(); }

int64 ValueOfLinkCoin(const EnterData& entry, int32 cell, size_t first_extra) {
    for (size_t i = first_extra; i + 3 < entry.extras.size(); i += CoinLink::kValuesOfCoin) {
        const int64 respin = entry.extras[i], value = entry.extras[i + 2], grade = entry.extras[i + 3];
        // Passes over coins of later respins, other cells, unused groups of zeros and the grand
        // jackpot, which has no cell.
        if (respin != 0 || entry.extras[i + 1] != cell || value == 0 || grade == 0) continue;
        // Grade 1 becomes -2, since -1 stands for the grand one. A plain coin of 3 at a bet of
        // 1,000 gives 3,000.
        return grade > 0 ? -1 - grade : value * entry.bet;
    }
    return 0;
}

}  // namespace sandbox::slots
