/*
 * Shows the rake race of one game: its period, its total prize and the player's standing in a few
 * channels. SetBannerInfo filters the packet by game and passes the result to the setters, of
 * which SetRakeRaceList also keeps all channels for the panel. ShowPanel looks up that panel in
 * the page and hands it those channels. A click on the banner fetches the news with the number
 * kept from the packet.
 */
#include "lobby/lists/banners/rake_race_banner.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/dates.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/web/news.h"
#include "net/session/web_requests.h"
#include "ui/openers/rewards.h"

namespace lobby {
namespace {

using Race = packets::_s_general_ranking_simple_info;

// The term of the month brings its own separator.
std::string DayText(engine::UtcTime time) {
    const engine::DateParts day = engine::PartsOf(engine::ToLocal(time));
    return app::FillTerm("common_date_months", day.month) + app::FillTerm("ranking_date_days", day.day);
}

}  // namespace

void RakeRaceBanner::SetBannerInfo(const packets::P_GENERAL_Ranking_Simple_List_RES& packet,
                                   int rakeRaceGameType) {
    using Game = packets::_e_ranking_game_type;
    // Any value but NLH selects the PLO races.
    const Game game = rakeRaceGameType == NLH ? Game::_ring_nlh_ : Game::_ring_plo_;
    Races races = packet.ranking_simple_list;
    std::erase_if(races, [game](const Race& race) { return race.game_type != game; });

    Show();
    SetUserInfo();
    SetLabelInfo(races);
    SetRakeRaceInfo(races);
    SetRakeRaceList(races);
    // Taken from the unfiltered list, so a game without races still has a number for
    // OnClickBanner. An empty packet keeps the earlier one.
    if (!packet.ranking_simple_list.empty()) newsNo = int64_t(packet.ranking_simple_list.front().news_no);
}

void RakeRaceBanner::SetUserInfo() {
    const auto account = app::AccountManager::Instance();
    text_playername->Set(account->userName);
    portrait->SetAvatar(account->avatarImageName);
    portrait->SetFrame(account->frame_idx, account->frame_lv);
    portrait->DisplayNationalFlag(account->nationalFlag);
    portrait->SetUserBadge(account->userlabel, "#ffffff", text_playername);
}

void RakeRaceBanner::SetLabelInfo(const Races& races) {
    int64_t sum = 0;
    for (const Race& race : races) sum += int64_t(race.total_prize);
    // The sum runs over the channels of this game alone. With no prize at all the label is hidden,
    // though its text is still set.
    prize_label->SetActive(sum != 0);
    text_label->Set(app::FillTerm("krv_rakerace_label",
                                  app::DisplayChipPirzeText(sum, app::MoneyType::Gold, false, true)));
}

void RakeRaceBanner::SetRakeRaceInfo(const Races& races) {
    // The first race gives the dates for the whole banner, so there must be one. If either date
    // can't be read, the period is left blank.
    if (races.empty()) return;
    const auto start = engine::ReadDate(races.front().start_time),
               end = engine::ReadDate(races.front().end_time);
    text_period->Set(start && end ? "(" + DayText(*start) + " ~ " + DayText(*end) + ")" : "");
}

// The banner has room for a few channels: those where the player stands best.
void RakeRaceBanner::SetRakeRaceList(Races races) {
    // The list comes by value because it is sorted twice. The first order, by channel, is saved
    // for the panel before the second one replaces it.
    std::ranges::stable_sort(races, {}, &Race::channel_type);
    channels_ = races;
    // Rank 0 means unranked and must go last, so the key starts with that test: ranks 0, 5, 2
    // become 2, 5, 0. The sort is stable, so equal ranks stay in channel order.
    std::ranges::stable_sort(races, {},
                             [](const Race& race) { return std::pair(race.my_rank == 0, race.my_rank); });
    // Widgets without a race are hidden, as they may still show one from an earlier packet. The
    // button appears when some channels found no room: 5 races on 3 widgets show it, 3 races
    // don't.
    for (size_t i = 0; i < item_rankInfo.size(); ++i)
        i < races.size() ? item_rankInfo[i]->Set(races[i]) : item_rankInfo[i]->Hide();
    btn_more_info->SetActive(races.size() > item_rankInfo.size());
}

// Climbs from the banner's parent and takes the panel under the nearest ancestor that has one, as
// the panel lies in the page and not in the banner.
engine::Ref<RakeRaceRankPanel> RakeRaceBanner::Panel() const {
    for (const engine::Object* above = GetObject().Parent(); above; above = above->Parent())
        if (const auto panel = above->GetBelow<RakeRaceRankPanel>()) return panel;
    return {};
}

void RakeRaceBanner::ShowPanel() {
    panel_ = Panel();
    panel_->SetPanelInfo(channels_);
    const engine::Vec2 half = btn_more_info->Size() * 0.5f;
    // Turns a corner of the button into a point of the world: a size of 60 by 40 gives the local
    // point {30, -20}.
    panel_->Spawn_Panel(btn_more_info->ToWorld().Apply({half.x, -half.y}));
}

void RakeRaceBanner::OnClickBanner() {
    packets::KRV_NEWS_INFO_REQ request;
    request.newsNo = newsNo;
    news_request_.Restart(*this,
                          session::SendNewsPacketWebReq(request, [](const packets::KRV_NEWS_INFO_RES& news) {
                              // The popup gets its own copy, since the reply is lent to this
                              // callback by reference.
                              ui::ShowNewsInfoPopup(std::make_shared<const packets::KRV_NEWS_INFO_RES>(news));
                          }));
}

// The news must not pop up after the player has left. The panel is not part of the banner, so it
// has to be closed here too; panel_ is empty until ShowPanel has run.
void RakeRaceBanner::OnHidden() {
    news_request_.Stop();
    if (panel_) panel_->ClosePanel();
}

}  // namespace lobby
