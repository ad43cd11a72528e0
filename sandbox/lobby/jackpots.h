#pragma once

#include <map>

#include "net/packets/lobby/shared/ring_lists.h"

namespace sandbox {

// Of the world: what the jackpot of each kind of ring game holds.
struct JackpotPools {
    static constexpr int kRate = 50;  // of a pool that one win takes, in ten-thousandths

    std::map<packets::_e_si_no, int64_t> pools{
        {packets::_e_si_no::HO_NORMAL, 96'310'240'000}, {packets::_e_si_no::OM_NORMAL, 41'207'500'000},
        {packets::_e_si_no::HO_AOF, 18'422'075'000},    {packets::_e_si_no::HO_SECOND, 523'180'000},
        {packets::_e_si_no::OM_SECOND, 274'906'000},    {packets::_e_si_no::HO_AOF_SECOND, 118'340'000},
    };

    int64_t TakePrize(packets::_e_si_no kind) {
        const int64_t prize = pools[kind] * kRate / 10'000;
        pools[kind] -= prize;
        return prize;
    }
};

}  // namespace sandbox
