#pragma once

#include "sandbox/slots/spin.h"

// Free spins whose scatters become wilds that stay: two machines play it.
namespace sandbox::slots {

constexpr int32 kFirstWild = 11, kLaterWild = 12, kScatterOfWilds = 13;

// For Machine::hold. New ones come from the strips of free spins.
void KeepWilds(Spin& spin);
// For Machine::board: who comes back before the first free spin finds the scatters turned.
List<int32> TurnedScatters(const EnterData& entry);
// For Machine::count_as: both kinds win alike.
void CountWildsAsOne(const Spin& spin, List<int32>& syms);

}  // namespace sandbox::slots
