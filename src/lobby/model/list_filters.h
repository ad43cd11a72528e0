#pragma once

#include <cstdint>
#include <string>

// The filters that the server applies to the older lists. The player's choices are stored flags; each
// function answers one byte of a start request.
namespace lobby::filters {

enum class Game { Unknown = -1, NLH, PLO, OFC, SNG, MTT, MAX };

// "Nlh_FullTable" for NLH and "FullTable".
std::string KeyOf(Game game, const char* flag);
// A flag that was never stored is on, unless it hides tables.
bool IsOn(const std::string& key);

uint8_t GetHideFilter(Game game);  // one of four values, where the others are sets of bits
uint8_t GetPlayerFilter(Game game);
uint8_t GetGameOptionFilter(Game game);
uint8_t GetGameTypeFilter(Game game);
uint8_t GetSNGBuyInFilter();
uint8_t GetMTTBuyInFilter();
uint8_t GetMTTNormalFilter();

}  // namespace lobby::filters
