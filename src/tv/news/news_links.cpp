/*
 * Leads from an article's button to a web page, the tournaments, the games or the live events.
 * FollowButton chooses by the button's type and passes on the number or text that the target
 * needs. Targets inside the app are first offered to FollowToPcPage; a popup or the lobby takes
 * over only where that returns false.
 */
#include "tv/news/news_links.h"

#include "app/game_ui_manager.h"
#include "app/web_page.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/widgets/links/link.h"
#include "ui/openers/games.h"
#include "ui/openers/rewards.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_manager.h"

namespace tv {
namespace {

using lobby::Link;
using lobby::LinkType;
using Currency = ui::enums::CurrencyTypeSelector::TYPE;

// An article's button_type is compared with these values, so they must not be renumbered.
// HasButton also needs the four real targets to stay in one run, from 1 to 4.
enum Button { kNone, kWebPage, kTournaments, kGames, kLiveEvents };

// Every currency but POKERCHIP, NONE included, leads to the MTT page. The popup gets the currency
// as it came.
void OpenTournaments(Currency currency) {
    const LinkType type = currency == Currency::POKERCHIP ? LinkType::MTT_P : LinkType::MTT;
    if (!lobby::FollowToPcPage({Link::GameList, type, "", {}}))
        ui::ShowTournamentListPopup(false, currency, 0);
}

// The numbers 2, 10 and 301 have targets of their own and return early; the others are looked up
// in the table. Number 103, for one, tries the page for NLH_P and otherwise opens the popup at
// page 0, game 5, focused. A number found nowhere does nothing.
void OpenGames(packets::int32 number) {
    // The page and game of the popup with all games.
    constexpr struct {
        packets::int32 number;
        LinkType type;
        int page, game;
        bool focused;
    } kGameLists[] = {
        {1, LinkType::SNG, 5, 3, false},    {3, LinkType::PNG, 4, 4, false},
        {101, LinkType::NLH, 0, 0, true},   {102, LinkType::PLO, 1, 1, true},
        {103, LinkType::NLH_P, 0, 5, true}, {104, LinkType::PLO_P, 1, 8, false},
        {105, LinkType::AOF_P, 3, 7, true}, {151, LinkType::NLH, 0, 2, true},
    };
    if (number == 2) return OpenTournaments(Currency::COIN);
    if (number == 10) return OpenTournaments(Currency::POKERCHIP);
    if (number == 301) {
        if (!lobby::FollowToPcPage({Link::GameList, LinkType::SLOT, "", {}})) ui::ShowSlotListPopup("");
        return;
    }
    // There is no break, so the numbers in the table have to stay unique; a double could open two
    // popups.
    for (const auto& list : kGameLists)
        if (list.number == number && !lobby::FollowToPcPage({Link::GameList, list.type, "", {}}))
            ui::ShowMultiTablePopup(list.page, list.game, 0, list.focused, "");
}

void OpenLiveEvents() {
    // The news close before anything else, whichever way the live events then open.
    if (const auto news = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::NewsListPopup))
        news->ClosePopupImmediate();
    if (lobby::FollowToPcPage({Link::Live, LinkType::NONE, "", {}})) return;
    const auto lobby = app::GameUIManager::Instance()->GetLobby<lobby::LobbyBase>();
    // Outside a lobby nothing happens, and an open popup isn't opened a second time.
    if (lobby && !lobby::LobbyBase::IsOpen(ui::PopupType::LiveEventPopup)) lobby->OnClick_Liveevent();
}

}  // namespace

bool HasButton(const Article& article) {
    // The same range that FollowButton handles: a type of 0 or 5 shows no button and would lead
    // nowhere. A new target has to be added in both.
    return article.button_type >= kWebPage && article.button_type <= kLiveEvents;
}

void FollowButton(const Article& article) {
    switch (article.button_type) {
        case kWebPage:
            app::OpenWebPage(article.link_text);
            break;
        case kTournaments:
            // The sub value is text, so it is compared as text. All but "11" and "18", an empty
            // one included, open the tournaments without a currency.
            OpenTournaments(article.link_sub_value == "11"   ? Currency::COIN
                            : article.link_sub_value == "18" ? Currency::POKERCHIP
                                                             : Currency::NONE);
            break;
        case kGames:
            OpenGames(article.link_no);
            break;
        case kLiveEvents:
            OpenLiveEvents();
            break;
        default:
            break;
    }
}

}  // namespace tv
