/*
 * Fills the panels of the notice line and decides where a press on each leads. SetData stores the
 * notice and prepares the panel, Refresh brings it up to date when it comes into view, and
 * GotoLink hands the result of GetLink to the navigator. Jackpots ask the server for their amount,
 * news look up their headline by number, and plain notices show the text they came with.
 * last_prizes outlives the panels, so a new jackpot panel can start from the amount seen last.
 */
#include "lobby/home/widgets/notice_panels.h"

#include "app/game_kind.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "net/packets/web/news.h"
#include "net/session/send.h"
#include "net/session/web_requests.h"

namespace lobby {

using packets::_e_si_no;

// Each visit to the home page makes the panels anew.
static std::map<_e_si_no, packets::int64> last_prizes;

void ItemPanel::GotoLink() { LobbyLinkNavigator::Instance()->Navigate(GetLink()); }

// --- Jackpots

void ItemPanel_Jackpot::SetData(const packets::_s_lobby_notice& notice) {
    ItemPanel::SetData(notice);
    _sino = _e_si_no(notice.notice_detaail);
    const bool all_in_or_fold = NoticeType(notice.notice_type) == NoticeType::AOF;
    if (all_in_or_fold) {
        // An all-in or fold notice may name another kind: HO_NORMAL becomes HO_AOF, and whatever
        // is neither of these two becomes HO_AOF_SECOND.
        const bool gold = _sino == _e_si_no::HO_AOF || _sino == _e_si_no::HO_NORMAL;
        _sino = gold ? _e_si_no::HO_AOF : _e_si_no::HO_AOF_SECOND;
    }
    detailText->SetTerm(all_in_or_fold ? "main_lobby_jackpot_aof" : "main_lobby_jackpot_bbj");
    icon->Set("001.lobby", app::IsTableCurrencyPokerChip(_sino) ? "jackpot_pokerchip" : "jackpot_coin");
    // A kind not met before is entered as 0, which counts as unknown and leaves the counter alone.
    if (const packets::int64 known = last_prizes[_sino]; known != 0) _textCount_jackpot->SetValue(known);
}

void ItemPanel_Jackpot::Refresh() {
    session::Send(packets::P_RingGame_Jackpot_Prize_Info_REQ(), this, &ItemPanel_Jackpot::ShowPrize);
}

void ItemPanel_Jackpot::ShowPrize(const packets::P_RingGame_Jackpot_Prize_Info_RES& reply) {
    for (const auto& jackpot : reply.accumulate_info_list) {
        if (jackpot.si_no != _sino) continue;
        constexpr packets::int64 kCents = 100;  // gold comes in hundredths
        // Gold of 96'310'240'000 is shown as 963'102'400; chips stay as they come.
        const packets::int64 prize =
            app::IsTableCurrencyPokerChip(_sino) ? jackpot.prize : jackpot.prize / kCents;
        last_prizes[_sino] = prize;
        return prize == 0 ? _textCount_jackpot->SetForcedChageToStringValue("-")
                          : _textCount_jackpot->SetValue(prize);
    }
}

LinkData ItemPanel_Jackpot::GetLink() { return {Link::Notice, LinkTypeConverter(int(_sino)), {}, {}}; }

// --- News

engine::Routine ItemPanel_News::Ask() {
    std::optional<std::string> title;
    const auto read = [this, &title](const packets::KRV_NEWS_RES& news) {
        // An answer sets a title even if the item isn't in it. The title stays unset only when no
        // answer was read, and then the panel asks again later.
        title = engine::Terms::Text("home_news_gone");
        for (const packets::KRV_NEWS_Info& item : news.list)
            if (item.nno == notice_.notice_detaail && !item.title.empty()) title = item.title;
    };
    co_await session::SendNewsPacketWebReq(packets::KRV_NEWS_LIST_REQ(), read);
    is_there_ = title.has_value();
    _areaMarquee->SetText(title ? *title : engine::Terms::Text("home_news_failed"));
}

LinkData ItemPanel_News::GetLink() {
    return {Link::News, LinkType::NONE, std::to_string(notice_.notice_detaail), this};
}

// --- Texts

void ItemPanel_Notice::SetData(const packets::_s_lobby_notice& notice) {
    ItemPanel::SetData(notice);
    Refresh();
}

LinkData ItemPanel_Notice::GetLink() {
    enum NoticeLink { None, GameList, TournamentNum, News, Live };
    const std::string target = std::to_string(notice_.notice_detaail);
    switch (notice_.notice_text_link) {
        case TournamentNum:
            return {Link::Tournament, LinkType::MTT_No, target, this};
        case News:
            return {Link::News, LinkType::NONE, target, this};
        case Live:
            return {Link::Live, LinkType::NONE, {}, this};
        // None and values outside the enum are treated as a list of games too.
        default:
            return {Link::GameList, LinkTypeConverter(notice_.notice_text_link_type), target, this};
    }
}

}  // namespace lobby
