#include "lobby/model/list_filters.h"

#include "engine/store/preferences.h"

namespace lobby::filters {
namespace {

// The first flag is the lowest bit.
uint8_t Bits(Game game, std::initializer_list<const char*> flags) {
    int bits = 0, place = 0;
    for (const char* flag : flags) bits |= IsOn(KeyOf(game, flag)) << place++;
    return uint8_t(bits);
}

}  // namespace

std::string KeyOf(Game game, const char* flag) {
    constexpr const char* kPrefixes[] = {"Nlh_", "Plo_", "Ofc_", "Sng_", "Mtt_"};
    return std::string(game > Game::Unknown && game < Game::MAX ? kPrefixes[int(game)] : "") + flag;
}

bool IsOn(const std::string& key) {
    const bool hides = key.ends_with("FullTable") || key.ends_with("EmptyTable");
    return engine::StoredPreferences().GetInteger(key, hides ? 0 : 1) == 1;
}

uint8_t GetHideFilter(Game game) { return uint8_t(1 << Bits(game, {"FullTable", "EmptyTable"})); }

uint8_t GetPlayerFilter(Game game) {
    if (game == Game::OFC) return Bits(game, {"3Table", "2Table"});
    return game == Game::NLH || game == Game::PLO ? Bits(game, {"9Table", "6Table"}) : 0;
}

uint8_t GetGameOptionFilter(Game game) {
    return game == Game::OFC ? Bits(game, {"Pineapple", "Progressive"}) : 0;
}

uint8_t GetGameTypeFilter(Game game) {
    return game == Game::SNG || game == Game::MTT ? Bits(game, {"Holdem", "Omaha"}) : 0;
}

uint8_t GetSNGBuyInFilter() { return Bits(Game::SNG, {"1to100", "101to500", "501to5000", "5000"}); }
uint8_t GetMTTBuyInFilter() { return Bits(Game::MTT, {"Freeroll", "1to500", "501to5000", "5000"}); }
uint8_t GetMTTNormalFilter() { return Bits(Game::MTT, {"Normal", "Satellites"}); }

}  // namespace lobby::filters
