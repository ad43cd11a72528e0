#include "lobby/model/recommendations.h"

#include "app/account/account_manager.h"
#include "app/bookmarks.h"
#include "app/data_manager.h"
#include "commands/boxes.h"
#include "engine/data/numbers.h"
#include "lobby/model/services.h"

namespace lobby {
namespace {

bool HasKey(const Recommendation& section, app::BOOKMARK_KIND kind, int64_t key) {
    if (kind == app::BOOKMARK_KIND::SNG) return !section.is_png && section.min_buyin == key;
    if (kind == app::BOOKMARK_KIND::PNG) return section.is_png && section.png_option_no == key;
    return section.game_option_No == key;
}

bool IsOfKind(app::Game game, app::BOOKMARK_KIND kind) {
    if (kind == app::BOOKMARK_KIND::SNG || kind == app::BOOKMARK_KIND::PNG)
        return game == app::Game::HO_TOURNEY;
    return ServiceOf(game).bookmark == kind;
}

}  // namespace

const Recommendation* RecommendedFor(packets::_e_si_no game, bool pick_and_go) {
    const int64_t gold = app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold);
    return app::DataManager::Instance()->GetRecommendOption(game, gold, pick_and_go);
}

const Recommendation* FindRecommendation(app::BOOKMARK_KIND kind, std::string_view key) {
    const auto number = engine::ReadNumber<int64_t>(key);
    if (!number) return nullptr;
    for (const auto& offered : app::DataManager::Instance()->RecommendOptions) {
        if (!IsOfKind(offered.si_no, kind)) continue;
        for (const Recommendation& section : offered.sectionDataList)
            if (HasKey(section, kind, *number)) return &section;
        break;
    }
    return nullptr;
}

bool ToggleBookmark(app::BOOKMARK_KIND kind, const std::string& key) {
    const auto bookmarks = app::Bookmarks::Instance();
    if (bookmarks->isBookMaked(kind, key))
        bookmarks->Remove_BookMarkData(kind, key);
    else if (bookmarks->isMaxBookMarkCount())
        return false;
    else if (FindRecommendation(kind, key))
        bookmarks->RegistBookMarkData(kind, key);
    else
        commands::TellTerm("pc_pavorite_error");
    return bookmarks->isBookMaked(kind, key);
}

}  // namespace lobby
