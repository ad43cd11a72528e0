#pragma once

#include "app/enums.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace pc {

using RecommendedSection = packets::P_RingGame_Recommend_Config_INFO::Reco_Data::Section_Data;

// One row of the bookmark bar.
struct BookmarkInfo {
    app::BOOKMARK_KIND _kind = app::BOOKMARK_KIND::NLH;
    std::string _key;
    std::string _tick;                   // when it was made; "0" if that isn't known
    packets::_s_mtt_list_info _mttInfo;  // of tournaments
    RecommendedSection _info;            // of all other kinds

    static BookmarkInfo FromEntry(app::BOOKMARK_KIND kind, std::string_view entry);
};

// What is the same for all bookmarks of a kind.
struct BookmarkKind {
    enum class Game { Tournament, SitAndGo, PickAndGo, Holdem, Omaha, AllInOrFold };

    app::BOOKMARK_KIND kind;
    Game game;
    bool poker_chips;
    const char* term;

    static const BookmarkKind& Of(app::BOOKMARK_KIND kind);
    static std::span<const BookmarkKind> All();
    // Null when the configuration doesn't offer it, or the key is no number.
    const RecommendedSection* FindSection(std::string_view key) const;
};

}  // namespace pc
