#pragma once

#include <string_view>

#include "net/packets/game/records.h"

namespace table {

// In the order of CardDefine::Hands.
inline constexpr const char* kHandTerms[] = {
    "handrank_highcard",      "handrank_onepair",   "handrank_twopair",   "common_triple",
    "handrank_straight",      "handrank_flush",     "handrank_fullhouse", "handrank_4ofakind",
    "handrank_straightflush", "handrank_royalflush"};

// For labels that follow the language. Empty for a value that is no hand.
std::string_view HandTerm(packets::_e_pkhand hand);

}  // namespace table
