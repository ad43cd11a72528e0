// Where banners, popups and commands lead in the PC lobby.
#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "lobby/home/widgets/links/link.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "ui/openers/shop.h"

namespace pc {
namespace {

using lobby::Link;
using lobby::LinkType;
using Currency = PCLobbyMain::Currency;

// Who is sent to the freerolls has no gold for anything else. The server may name their tag in its own
// language or in the player's.
void ShowTag(PCLobbyMain& lobby, const std::string& tag, Currency currency) {
    const bool freerolls = tag == engine::Terms::Text("filter_freeroll");
    // For freerolls the player's own word is joined to the two fixed ones, separated by commas, so
    // that any of the three can match. Other tags go on unchanged.
    lobby.OnTournamentPageByTag(freerolls ? "freeroll,프리롤," + tag : tag, freerolls, currency);
}

bool ShowGames(PCLobbyMain& lobby, LinkType game, const std::string& data) {
    using enum LinkType;
    // The kinds that end in _P are played for chips; everything else counts as coins.
    const bool chips = game == NLH_P || game == PLO_P || game == AOF_P || game == MTT_P ||
                       game == MTT_TAG_P || game == MTT_No_P;
    const Currency currency = chips ? Currency::POKERCHIP : Currency::COIN;
    // Only these two kinds carry a tournament's number. Data that isn't a number becomes 0, which
    // leads to the general tournament page below.
    const int tournament = game == MTT_No || game == MTT_No_P ? engine::NumberOr0<int32_t>(data) : 0;
    // Answering false tells the caller that the link was not followed.
    if (game == NONE) return false;
    if (game == NLH || game == NLH_P)
        lobby.Focused_TableList_Holdem(0, currency);
    else if (game == PLO || game == PLO_P)
        lobby.Focused_TableList_Omaha(0, currency);
    else if (game == AOF || game == AOF_P)
        lobby.Focused_TableList_Aof(0, currency);
    else if (game == PNG)
        lobby.OnClick_TableList_Png();
    else if (game == SNG)
        lobby.OnClick_TableList_Sng();
    else if (game == SLOT)
        lobby.OnClick_TableList_SLOT();
    else if (game == MTT_TAG || game == MTT_TAG_P)
        ShowTag(lobby, data, currency);
    else if (tournament > 0)
        lobby.OnTournamentPageByTournamentID(tournament, currency, true);
    else
        lobby.OnTournamentPage(currency);
    return true;
}

// Answers whether the PC lobby took the link. Without a lobby it takes none.
bool Follow(const lobby::LinkData& link) {
    const auto lobby = PCLobbyMain::Current();
    if (!lobby) return false;
    switch (link.LinkCategory) {
        case Link::GameList:
        case Link::Tournament:
        case Link::Notice:
            return ShowGames(*lobby, link.LinkType, link.AdditionalData);
        case Link::Slot:
            // The category alone decides here; the link's own type and data are not read.
            return ShowGames(*lobby, LinkType::SLOT, {});
        case Link::News:
            lobby->ShowNewsByNewsNum(engine::NumberOr0<int32_t>(link.AdditionalData));
            return true;
        case Link::Live:
            lobby->OnClick_LiveEvent();
            return true;
        case Link::TV:
        case Link::Tutorial:
            // Tutorials have no page of their own and open the TV tab.
            lobby->ShowNewsByType(PCLobbyMain::PCNEWS_TOGGLE_TYPE::TV);
            return true;
        case Link::Rakerace:
        case Link::EventRanking:
            lobby->OnClick_Rank();
            return true;
        case Link::Url:
            // Web addresses are not handled here, so the answer is false, as for a category
            // without a case.
            break;
    }
    return false;
}

// Both receivers attach to their hooks during static initialization and look up the lobby at each
// call, so they need none to exist yet.
const studio::Receiver links(lobby::FollowToPcPage, Follow);
const studio::Receiver shop(ui::ShowShopPage, [](PCLobbyMain::ShopTab tab) {
    // The shop request gives no answer, so without a lobby it simply does nothing.
    if (const auto lobby = PCLobbyMain::Current()) lobby->ShowShopByType(tab);
});

}  // namespace
}  // namespace pc
