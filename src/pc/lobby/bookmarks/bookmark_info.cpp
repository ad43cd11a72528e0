/*
 * Splits stored bookmark entries into key and time, and keeps one table with the game, currency
 * and label of each bookmark kind. The rows and the click handling look kinds up here instead of
 * switching over them.
 */
#include "pc/lobby/bookmarks/bookmark_info.h"

#include "lobby/model/recommendations.h"

namespace pc {
namespace {

using Game = BookmarkKind::Game;
using enum app::BOOKMARK_KIND;

// In the order of the kinds.
constexpr BookmarkKind kKinds[] = {{MTT, Game::Tournament, false, "common_tournament"},
                                   {NLH, Game::Holdem, false, "common_nlh"},
                                   {SNG, Game::SitAndGo, false, "common_sng"},
                                   {PNG, Game::PickAndGo, false, "common_png"},
                                   {NLHCHIP, Game::Holdem, true, "common_nlh"},
                                   {MTTCHIP, Game::Tournament, true, "common_tournament"},
                                   {AOF, Game::AllInOrFold, false, "lobbytitle_list_sub_aof"},
                                   {AOFCHIP, Game::AllInOrFold, true, "lobbytitle_list_sub_aof"},
                                   {PLO, Game::Omaha, false, "common_plo"},
                                   {PLOCHIP, Game::Omaha, true, "common_plo"}};

}  // namespace

// Cuts at the last underscore, so a key may contain some itself: "12_34_567" gives the key "12_34"
// and the tick "567". Without an underscore the whole entry is the key and the tick is "0".
BookmarkInfo BookmarkInfo::FromEntry(app::BOOKMARK_KIND kind, std::string_view entry) {
    const size_t cut = entry.rfind('_');
    BookmarkInfo info;
    info._kind = kind;
    info._key = entry.substr(0, cut);
    info._tick = cut == entry.npos ? "0" : entry.substr(cut + 1);
    return info;
}

// Uses the enum value as the index without a check, so kKinds needs a row for each kind, at the
// place of its value.
const BookmarkKind& BookmarkKind::Of(app::BOOKMARK_KIND kind) { return kKinds[int(kind)]; }
std::span<const BookmarkKind> BookmarkKind::All() { return kKinds; }

const RecommendedSection* BookmarkKind::FindSection(std::string_view key) const {
    return lobby::FindRecommendation(kind, key);
}

}  // namespace pc
