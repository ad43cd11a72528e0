/*
 * Takes the player from a mission to the place where it can be done. One table pairs a rule with a
 * link and a game, and both public functions look it up through WayTo, so a rule that
 * LeadsSomewhere accepts also has a target in GoToGame.
 */
#include "missions/board/go_to_game.h"

#include "app/process_role.h"
#include "commands/boxes.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "table/model/table_info_manager.h"

namespace missions {
namespace {

using enum packets::_e_mission_rule;
using lobby::Link;
using lobby::LinkType;

const struct Way {
    packets::_e_mission_rule rule;
    Link link;
    LinkType game;
} kWays[] = {{NLH, Link::GameList, LinkType::NLH}, {PLO, Link::GameList, LinkType::PLO},
             {AOF, Link::GameList, LinkType::AOF}, {PNG, Link::GameList, LinkType::PNG},
             {sng, Link::GameList, LinkType::SNG}, {mtt, Link::GameList, LinkType::MTT},
             {live, Link::Live, LinkType::NONE},   {tv, Link::TV, LinkType::NONE}};

// Null for a rule without a row, such as etc.
const Way* WayTo(packets::_e_mission_rule rule) {
    const auto way = std::ranges::find(kWays, rule, &Way::rule);
    return way == std::end(kWays) ? nullptr : way;
}

}  // namespace

bool LeadsSomewhere(packets::_e_mission_rule rule) { return WayTo(rule) != nullptr; }

void GoToGame(packets::_e_mission_rule rule) {
    const Way* way = WayTo(rule);
    if (!way) return;
    const auto tables = table::TableInfoManager::Instance();
    // The MTT list counts as a lobby page. With one table open outside the multi client, mtt is
    // refused with the lobby message, while NLH goes on unless IsExistTableFull answers true.
    const bool opens_a_table = way->link == Link::GameList && way->game != LinkType::MTT;
    if (!app::ProcessRole::isMultiClient) {
        if (opens_a_table && tables->IsExistTableFull())
            return commands::TellTerm("krv_mission_error_mutitable");
        if (!opens_a_table && tables->GetTableCount() > 0)
            return commands::TellTerm("krv_mission_error_lobby");
    }
    if (way->link == Link::GameList)
        lobby::OpenGameList(way->game, false);
    else
        lobby::LobbyLinkNavigator::Instance()->Navigate({way->link, way->game, {}, {}});
}

}  // namespace missions
