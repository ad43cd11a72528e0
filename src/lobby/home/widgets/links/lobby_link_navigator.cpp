/*
 * Turns a tapped link into a popup, a page, a request or a call to the lobby. Navigate offers the
 * link to the PC lobby first and otherwise picks a handler by its category. The handlers read
 * AdditionalData in their own way: as a server's code, a tag, a number or an address. An article
 * or a single slot machine is fetched on behalf of the link's Owner, and without one nothing
 * happens.
 */
#include "lobby/home/widgets/links/lobby_link_navigator.h"

#include "app/game_ui_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/data/numbers.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "lobby/home/widgets/links/slot_entry.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/web_requests.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/openers/games.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using packets::int32;

// May be empty, which is why the handlers test it before they use it.
engine::Ref<LobbyBase> Shell() { return app::GameUIManager::Instance()->GetLobby<LobbyBase>(); }

// With LinkType::NONE the data is a server's code, so "203" opens the list of pick and go. With
// another type it is a tag, and having one also makes the list begin focused.
void OpenGames(const LinkData& link) {
    const auto code = engine::ReadNumber<int32>(link.AdditionalData);
    const bool by_code = link.LinkType == LinkType::NONE;
    // A code that can't be read leaves nothing to look up, so the link ends without the warning
    // below.
    if (by_code && !code) return;
    const bool known = by_code
                           ? OpenGameList(*code)
                           : OpenGameList(link.LinkType, !link.AdditionalData.empty(), link.AdditionalData);
    if (!known) engine::LogWarning("Unhandled mobile game type");
}

void OpenNoticedGames(const LinkData& link) {
    if (!OpenGameList(link.LinkType, true)) engine::LogWarning("Unhandled NoticeType");
}

void OpenTournament(int32 number) {
    // NumberOr0 gives 0 for data without a number, so such a link leads to the list of all
    // tournaments instead of sending a request.
    if (number < 1) return ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::NONE, 0);
    packets::P_MTT_Lobby_Banner_REQ request;
    request.tour_no = number;
    session::Send(request);
}

void OpenTournaments(const LinkData& link) {
    switch (link.LinkType) {
        case LinkType::MTT:
            return ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::COIN, 0);
        case LinkType::MTT_P:
            return ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::POKERCHIP, 0);
        // The text as first argument picks another way of opening the same popup, one that filters
        // by tag instead of by currency.
        case LinkType::MTT_TAG:
            return ui::ShowTournamentListPopup(link.AdditionalData, false, 0);
        case LinkType::MTT_No:
        case LinkType::MTT_No_P:
            return OpenTournament(engine::NumberOr0<int32>(link.AdditionalData));
        default:
            break;
    }
}

void OpenSlot(const LinkData& link) {
    const auto number = engine::ReadNumber<packets::uint32>(link.AdditionalData);
    // Data that isn't a number is taken for a tag: "17" goes to that machine, "hot" to the list
    // filtered by it.
    if (!number) return ui::ShowSlotListPopup(link.AdditionalData);
    if (link.Owner) EnterSlot(*link.Owner, *number);
}

void OpenLiveEvents(const LinkData&) {
    app::SoundManager::Instance()->PlaySound(0);
    const auto shell = Shell();
    if (!shell) return;
    shell->NonselectButton();
    ui::ShowLiveEventPopup();
}

// TV and tutorials go through the same method of the lobby and differ only in the number passed, 1
// or 2.
void OpenTv(const LinkData&) {
    if (const auto shell = Shell()) shell->OnAlramButtonClicked(1);
}
void OpenTutorials(const LinkData&) {
    if (const auto shell = Shell()) shell->OnAlramButtonClicked(2);
}
void OpenRankings(const LinkData&) {
    if (const auto shell = Shell()) shell->OnRankingButtonClicked(0);
}

void OpenPage(const LinkData& link) {
    if (link.AdditionalData.empty()) return engine::LogError("Invalid URL link");
    // The delegate ignores the page's states, as nothing here waits for them.
    orvane::OVWebView::ShowWebView(link.AdditionalData, {.ShowFullScreen = false},
                                   orvane::WebViewDelegate([](orvane::WebState) {}));
}

// The number is taken by value, because the routine goes on after the call that made it has
// returned. The wait can end without an article; `came` tells the two cases apart. The callback
// refers to that variable in the routine's frame, so it must not be called after the routine has
// ended.
engine::Routine ShowArticle(packets::int64 number) {
    packets::KRV_NEWS_INFO_REQ request;
    request.newsNo = number;
    bool came = false;
    const auto show = [&came](const packets::KRV_NEWS_INFO_RES& article) {
        came = true;
        // The popup shares ownership of a copy and so doesn't depend on how long the reply lives.
        ui::ShowNewsInfoPopup(std::make_shared<packets::KRV_NEWS_INFO_RES>(article));
    };
    co_await session::SendNewsPacketWebReq(request, show);
    if (!came) ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tv_news_failed"));
}

}  // namespace

void LobbyLinkNavigator::OpenNews(const LinkData& link) {
    const auto number = engine::ReadNumber<packets::int64>(link.AdditionalData);
    if (!number) return engine::LogError("Invalid news number");
    // All news links share this one slot, so starting an article takes the place of the one
    // before.
    if (link.Owner) news_.Restart(*link.Owner, ShowArticle(*number));
}

void LobbyLinkNavigator::Navigate(const LinkData& link) {
    // For lists of games the hook may be asked twice: here with the link as it came, and in
    // OpenGameList with the game that was found. A link with code "203" comes first as NONE and
    // then as PNG.
    if (FollowToPcPage(link)) return;
    switch (link.LinkCategory) {
        case Link::GameList:
            return OpenGames(link);
        case Link::Tournament:
            return OpenTournaments(link);
        case Link::Slot:
            return OpenSlot(link);
        case Link::Notice:
            return OpenNoticedGames(link);
        case Link::News:
            return OpenNews(link);
        case Link::Live:
            return OpenLiveEvents(link);
        case Link::TV:
            return OpenTv(link);
        case Link::Tutorial:
            return OpenTutorials(link);
        case Link::Rakerace:
        case Link::EventRanking:
            return OpenRankings(link);
        case Link::Url:
            return OpenPage(link);
    }
}

}  // namespace lobby
