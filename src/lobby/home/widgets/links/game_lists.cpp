/*
 * Links servers' codes for kinds of games with the popups that list them. One table serves both
 * directions: a code is looked up to get a LinkType, and a LinkType to get the popup's arguments.
 * A link is offered to the PC lobby's page first, and a popup opens only when that declines.
 */
#include "lobby/home/widgets/links/game_lists.h"

#include "app/config/game_config.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

constexpr int kNone = 0;

struct GameList {
    LinkType game;
    int table_code;       // as servers number the kind of its tables,
    int tournament_code;  // and the kind of its tournaments
    // In the popup of all games, where these two choose the list. Other games have a popup of their own.
    int tab = 0, list = 0;
    bool filtered = false;  // by tags
};
// The first matching row wins, so a code or a LinkType that stood in two rows would never reach
// the second.
constexpr GameList kLists[] = {
    {LinkType::NLH, 101, kNone, 0, 0, true},
    {LinkType::NLH_P, 103, kNone, 0, 5, true},
    {LinkType::PLO, 102, kNone, 1, 1, true},
    {LinkType::PLO_P, 106, kNone, 1, 8, true},
    {LinkType::AOF, 104, kNone, 3, 6, true},
    {LinkType::AOF_P, 105, kNone, 3, 7, true},
    {LinkType::PNG, 203, 3, 4, 4},
    {LinkType::SNG, kNone, 1, 5, 3},
    {LinkType::MTT, 201, 2},
    {LinkType::MTT_P, 204, 10},
    {LinkType::SLOT, 301, kNone},
};

template <class Test>
const GameList* Find(const Test& test) {
    const auto found = std::find_if(std::begin(kLists), std::end(kLists), test);
    return found == std::end(kLists) ? nullptr : found;
}
// Without the guard, code 0 would match the NLH row, whose tournament_code is kNone.
const GameList* FindByCode(int code) {
    if (code == kNone) return nullptr;
    return Find([&](const GameList& row) { return row.table_code == code || row.tournament_code == code; });
}

}  // namespace

// Known codes come from the table: 103 gives NLH_P, 10 gives MTT_P. Others are split at 100, so 7
// becomes MTT and 150 becomes NLH.
LinkType LinkTypeConverter(int code) {
    if (const GameList* row = FindByCode(code)) return row->game;
    return code < 100 ? LinkType::MTT : LinkType::NLH;
}

bool IsOffered(LinkType game) {
    return app::GameConfig::Current().isShowAOF || (game != LinkType::AOF && game != LinkType::AOF_P);
}

bool OpenGameList(LinkType game, bool focused, const std::string& tag) {
    const GameList* row = Find([&](const GameList& one) { return one.game == game; });
    // Kinds without a row, such as MTT_TAG or NONE, end here, before the PC page is asked.
    if (!row) return false;
    if (FollowToPcPage({Link::GameList, game, tag, {}})) return true;
    switch (game) {
        case LinkType::SLOT:
            ui::ShowSlotListPopup(tag);
            break;
        case LinkType::MTT:
            ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::NONE, 0);
            break;
        case LinkType::MTT_P:
            ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::POKERCHIP, 0);
            break;
        default:
            // Rows that aren't filtered, PNG and SNG here, drop the tag.
            ui::ShowMultiTablePopup(row->tab, row->list, 0, focused, row->filtered ? tag : "");
    }
    return true;
}

bool OpenGameList(int code) {
    constexpr int kClosed = 151;  // a game that isn't played any more
    // True although nothing opens: callers take false for an unknown code and log a warning.
    if (code == kClosed) return true;
    const GameList* row = FindByCode(code);
    const bool focused = row && row->game != LinkType::PLO;  // Omaha's list begins at its top
    return row && OpenGameList(row->game, focused);
}

void EnterPickAndGo(int32_t option, int64_t buy_in) {
    tournament::SpinAndGoManager::Instance()->_recommendChannelNo = option;
    OpenGameList(LinkType::PNG, false);
    ui::ShowSpinAndGoBuyinPopup(buy_in, option, false);
}

}  // namespace lobby
