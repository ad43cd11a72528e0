#pragma once

#include <string>

#include "slots/machines/1052/slot_machine_info_1052.h"

namespace slots::machine1052 {

// The coins of High Tide by their symbols: 11 to 16 carry an amount, 17 to 21 a jackpot from the grand one
// down. 22 to 32 are the same, but they stay for some spins, and so does the wheel 33; the wheel 34 doesn't.
class LinkSymbolManager1052 {
public:
    explicit LinkSymbolManager1052(const SlotMachineInfo1052& machine) : info(machine) {}

    static bool IsSticky(const std::string& id);
    static bool IsWheelType(const std::string& id) { return id == "33" || id == "34"; }
    // At the present bet: an amount, a jackpot or a wheel. 0 for what is no coin.
    int64 GetValue(const std::string& id) const;
    // The coin that shows this value, with a badge or without one.
    std::string GetLinkSymbolInfo(int64 value, bool isSticky) const;
    // "1.5K", "mini". A wheel shows nothing by itself.
    static std::string ValueText(int64 value);

private:
    const SlotMachineInfo1052& info;
};

}  // namespace slots::machine1052
