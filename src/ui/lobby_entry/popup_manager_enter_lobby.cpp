/*
 * Walks a table of greeting popups, one at a time, while the lobby's home page is in sight.
 * LobbyEntryPopups::Add puts the server's entries into the waiting list in DataManager and starts
 * the routine, or flags news for one that is running. For each row the routine finds the entry,
 * shows it, waits for the popup to close, forgets the entry and goes on to the next row or the one
 * the row names. Entries stay on the list until they are told, so a table or a lost link only
 * delays them. The last row clears what is left.
 */
#include <tuple>

#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/game_ui_manager.h"
#include "app/lives.h"
#include "app/text/game_labels.h"
#include "app/text/program.h"
#include "app/text/server_time.h"
#include "engine/data/numbers.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/messages/badge_broadcast_toast.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/stored_moments.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"

namespace ui {
namespace {

using app::DataManager;
using engine::NumberOr0;
using packets::_s_popuplist_info;
using packets::popuplist;
using Step = LobbyEntryPopups::Step;

constexpr double kBadgeSeconds = 2.5;

// Makes a copy for the popup to keep, so it depends neither on the routine's entry nor on the
// waiting list.
auto Shared(const _s_popuplist_info& info) { return std::make_shared<const _s_popuplist_info>(info); }

// --- What the steps do

void ShowPromotionOfTheDay(const _s_popuplist_info&) {
    if (!app::ThisRun::isBlock && IsFirstToday("show_promotion_webview_kr")) ShowPromotionWebView();
}

void ShowRakeBackGrades(const _s_popuplist_info&) {
    using packets::P_Rake_Reward_TP_Info_RES;
    // Works on a copy, because the waiting list has to keep its entries until the step forgets
    // them. The popup gets every change that waits, not just the latest one that the step was
    // called with.
    packets::List<_s_popuplist_info> changes = DataManager::Instance()->_lobbyPopupInfoList;
    std::erase_if(changes, [](const auto& info) { return info.type != popuplist::attendance_reward; });
    // The popup below doesn't wait for this reply; one with an error leaves the old grades in
    // place.
    session::Send(packets::P_Rake_Reward_TP_Info_REQ{}, PopupManager::Instance().Get(),
                  [](const P_Rake_Reward_TP_Info_RES& reply) {
                      if (int(reply.errCd) == 0) DataManager::Instance()->MyRake_Info = reply.data;
                  });
    ShowRakeBackChangeGradePopup(app::Make_Rakeback_Change_Info(changes));
}

// What rankings have brought.
void ShowRankAchievements(const _s_popuplist_info&) {
    const auto data = DataManager::Instance();
    RankAchievements won;
    for (const auto& achievement : data->list_achievementsData)
        for (const auto& rank : data->list_schedule_Rank_achievementData)
            if (rank.achievement_no > 0 && rank.achievement_no == achievement.achievement_no)
                won.push_back(rank);
    // No popup opens then, and the routine takes that as a reason to go on at once.
    if (won.empty()) return;
    // The toast comes first because the next line moves the list away.
    PopupManager::Instance()->ShowBroadcastToast(Badge_BroadcastToastInfo{0, won}, kBadgeSeconds);
    ShowFrameCollectPopup(std::move(won));
}

// What games have brought.
void ShowNewBadges(const _s_popuplist_info&) {
    if (!DataManager::Instance()->list_AchievementBadgeData.empty() && Host().Scene() != SceneType::GameRoom)
        PopupManager::Instance()->ShowBroadcastToast(Badge_BroadcastToastInfo{}, kBadgeSeconds);
    ShowFrameCollectPopup(0);
}

void ShowAllinMoney(const _s_popuplist_info& info) { ShowAllinMoneyPopup(Shared(info)); }

// The entry carries the product's number in allin_cnt and the end of the offer, in UTC, in tmp_1.
// A date that can't be read counts as closed, and the last moment itself is still open.
bool IsRevengeOpen(const _s_popuplist_info& info) {
    const Offer product = GetOfferItemInfo(NumberOr0<int32_t>(info.allin_cnt));
    const std::optional<engine::UtcTime> end = engine::ReadDate(info.tmp_1);
    return product && product->product_type == packets::_e_special_product_type::allin_offer && end &&
           app::GetCurrentUTCTime() <= *end;
}

// Once a day, and again while its offer can still be bought.
void ShowAllinMoneyEnd(const _s_popuplist_info& info) {
    if (IsFirstToday("show_allinmoney_end") || IsRevengeOpen(info)) ShowAllinMoney(info);
}

// The offer's type is a template argument because the table holds plain function pointers, which
// can't carry a value along.
template <OfferPopupType type>
void ShowOffer(const _s_popuplist_info& info) {
    ShowSpecialOfferPopup(type, info);
}

// --- Their order

struct Row {
    // The routine looks up rows by this and takes the first match, so a step belongs in the table
    // once.
    Step step;
    popuplist entry;  // of the server's list, without which nothing is shown; none: the step knows itself
    void (*show)(const _s_popuplist_info& entry);
    const PopupKind* popup = nullptr;   // may then be open, and the next step waits until it closes
    double delay = 0;                   // and these seconds more
    Step after{};                       // in place of the next step
    Step unopened{};                    // the same, when the entry was there but nothing has opened
    const PopupKind* result = nullptr;  // opens with the reply to what the popup has asked
};

// The order of the rows is the order of the popups, whatever the order in the enum. A row that
// names itself as its successor repeats until none of its entries is left: two gold transfers give
// two popups, then the daily bonus has its turn. SharkRoad has to stay last, because the routine
// ends there.
const Row kRows[] = {
    {Step::NewUser, popuplist::new_user_package_reward,
     [](const auto& info) { ShowNewUserPopup(info.nickname, info.tick_name, info.allin_cnt); },
     &PopupType::NewUserWelcome, 0.35},
    {Step::Promotion, popuplist::none, ShowPromotionOfTheDay},
    {Step::GoldTransfer, popuplist::gold_transfer,
     [](const auto& info) { ShowTransferNoticePopup(Shared(info)); }, &PopupType::TransferNotice, 0.35,
     Step::GoldTransfer},
    {.step = Step::Attendance,
     .entry = popuplist::daily_bonus,
     .show = [](const auto& info) { ShowDailyBonusPopup(int32_t(info.balance)); },
     .popup = &PopupType::DailyBonus,
     .delay = 0.35,
     .result = &PopupType::DailyBonusResult},
    {Step::Achievement, popuplist::none, ShowRankAchievements, &PopupType::FrameCollect, 0.35},
    {Step::RankingReward, popuplist::ranking_board,
     [](const auto& info) { ShowRankingRewardPopup(Shared(info)); }, &PopupType::RankingRewardPopup, 0.1,
     Step::RankingReward},
    {Step::Cube, popuplist::attendance_reward, ShowRakeBackGrades, &PopupType::LobbyRakeBackResult_Popup,
     0.35},
    {Step::Offer_Starter, popuplist::first_purchase, ShowOffer<OfferPopupType::Starter>,
     &PopupType::SpecialOffer_Starter, 0.35},
    {Step::Offer_DailyBonus, popuplist::daily_money, ShowOffer<OfferPopupType::DailyBonus>,
     &PopupType::SpecialOffer_DailyBonus, 0.35},
    {Step::Offer_DailyBonus2, popuplist::premium_daily_reward, ShowOffer<OfferPopupType::DailyBonus2>,
     &PopupType::SpecialOffer_DailyBonus, 0.35},
    {Step::Package_Event, popuplist::package_event, ShowOffer<OfferPopupType::PackageEvent>,
     &PopupType::SpecialOffer_PackageEvent, 0.1},
    {Step::VIP_Reward, popuplist::vip_reward,
     [](const auto& info) { ShowVIPCurGradePopup(int32_t(info.balance)); }, &PopupType::VIPCurGrade, 0.35},
    {Step::VIP_ChangeGrade, popuplist::vip_level_change,
     [](const auto& info) {
         // What a field holds depends on the type of the entry: here the nickname is read as a
         // number.
         ShowVIPChangeGradePopup(int32_t(info.balance), NumberOr0<int32_t>(info.nickname));
     },
     &PopupType::VIPChangeGrade, 0.35},
    {Step::ALLIn_RewardInfo, popuplist::allin_reward_info, ShowAllinMoney, &PopupType::AllinMoney, 0.35,
     Step::Offer_AllinGuard},
    {Step::ALLIn_RewardEnd, popuplist::allin_reward_end, ShowAllinMoneyEnd, &PopupType::AllinMoney, 0.35,
     Step::Offer_AllinGuard, Step::AchievementBadge},
    {Step::Offer_AllinGuard, popuplist::allin_guard, ShowOffer<OfferPopupType::AllinGuard>,
     &PopupType::SpecialOffer_AllinGuard, 0.1},
    {Step::AchievementBadge, popuplist::none, ShowNewBadges, &PopupType::FrameCollect, 0.35},
    {Step::SharkRoadOffer, popuplist::shark_road_special_product,
     [](const auto& info) { ShowSharkRoadOfferPopup(int32_t(info.balance), info.tmp_1); },
     &PopupType::SharkRoadOfferPopup, 0.1, Step::SharkRoadOffer},
    {Step::SharkRoad, popuplist::shark_road_mission, [](const auto&) { ShowSharkRoadNew_UserPopup(); }},
};

// The end of the table for steps that do nothing.
const Row* RowOf(Step step) {
    return std::find_if(std::begin(kRows), std::end(kRows), [&](const Row& row) { return row.step == step; });
}

// What of the server's list still waits for the player.
auto& Waiting() { return DataManager::Instance()->_lobbyPopupInfoList; }

// These are references, so the result must not outlive the entry. Two entries are the same when
// all of these fields are equal; a field that isn't listed here makes no difference between them.
auto Parts(const _s_popuplist_info& info) {
    return std::tie(info.type, info.balance, info.nickname, info.tick_name, info.allin_cnt, info.tmp_1,
                    info.tmp_2);
}

// Each has a popup of its own. Of anything else, the latest entry says how things stand.
bool IsToldSingly(popuplist type) {
    return type == popuplist::gold_transfer || type == popuplist::ranking_board ||
           type == popuplist::shark_road_special_product;
}

// Steps without an entry get an empty one, so they always run. Otherwise the oldest is taken if
// each is told singly, and the latest if not: of daily bonuses A and B it is B, of gold transfers
// A and B it is A.
std::optional<_s_popuplist_info> GetPopupInfo(popuplist type) {
    if (type == popuplist::none) return _s_popuplist_info();
    std::optional<_s_popuplist_info> found;
    for (const _s_popuplist_info& info : Waiting())
        if (info.type == type && !(found && IsToldSingly(type))) found = info;
    return found;
}

// Unless each has a popup of its own, the older ones go too. What has come since is still to be told.
void Forget(const _s_popuplist_info& info) {
    const auto told = std::ranges::find_if(Waiting(), [&](const auto& o) { return Parts(o) == Parts(info); });
    if (told == Waiting().end()) return;
    // With bonus A, a gift, bonus B and bonus C waiting, forgetting B removes A and B and leaves
    // the gift and C. For a kind that is told singly the range is just the one entry.
    const auto first = IsToldSingly(info.type) ? told : Waiting().begin();
    const auto is_older = [&](const auto& other) { return other.type == info.type; };
    Waiting().erase(std::remove_if(first, told + 1, is_older), told + 1);
}

// The server lists an offer as long as it can be bought, after each gift and on each link. One that the
// player has closed doesn't come again in this run.
class ClosedOffers : public studio::QNMonoSingleton<ClosedOffers> {
public:
    // The next player has closed nothing yet.
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { closed_.clear(); });
    }
    void Note(const _s_popuplist_info& info) {
        constexpr popuplist kOffers[] = {
            popuplist::first_purchase, popuplist::daily_money, popuplist::premium_daily_reward,
            popuplist::package_event,  popuplist::allin_guard, popuplist::shark_road_special_product};
        // Gifts and news aren't noted, so Add doesn't hold them back when they come again.
        if (std::ranges::count(kOffers, info.type)) closed_.push_back(info);
    }
    bool Has(const _s_popuplist_info& info) const {
        // All fields are compared, so the same kind of offer with another amount or date is shown
        // again.
        return std::ranges::any_of(closed_, [&](const auto& one) { return Parts(one) == Parts(info); });
    }

private:
    packets::List<_s_popuplist_info> closed_;
};

// Runs at the last row whether or not that had anything to show. Clearing the list also drops
// entries whose type has no row.
void End() {
    session::SendQuietly(packets::P_Mission_Shark_List_REQ{});
    Waiting().clear();
}

bool IsHomeInSight() {
    const auto lobby = app::GameUIManager::Instance()->GetLobby();
    return Host().Scene() == SceneType::Lobby && lobby && lobby->IsHomeInSight();
}

}  // namespace

void PopupManager::ShowEnterLobbyPopup(LobbyEnterPopupType step, double delay) {
    // The delay counts for the first step only; after that the routine sets its own.
    mCorDoShowEnterLobbyPopup.Restart(*this, DoShowEnterLobbyPopup(step, delay));
}

engine::Routine PopupManager::DoShowEnterLobbyPopup(LobbyEnterPopupType step, double delay) {
    // One that closes doesn't count. Of some kinds there are several.
    const auto is_open = [this](const PopupKind* kind) {
        const auto open = Open();
        return kind && std::any_of(open.begin(), open.end(), [&](const auto& popup) {
                   return popup->GetPopupType() == *kind && !popup->IsClose();
               });
    };
    // The lambdas below hold this by reference, so they speak of the current row even after it has
    // moved on.
    const Row* row = RowOf(step);
    const auto is_shown = [&] {
        // Between the question and its result there may be a moment with only the loading sign.
        // Without this the step would count as closed and the next popup would come in between.
        const auto is_answered = [&] {  // with the result, or a box that tells why there is none
            return is_open(row->result) || is_open(&PopupType::CommonPopup) || IsShowLoadingUI();
        };
        return is_open(row->popup) || (row->result && is_answered());
    };
    // Unknown means the next row. A step that has no row leads to the end of the table and so ends
    // the loop.
    const auto go_on = [&](Step other) { row = other == Step::Unknown ? row + 1 : RowOf(other); };
    Step& skips_to = LobbyEntryPopups::_lobbyPopupStepInfo;
    while (row != std::end(kRows)) {
        if (delay > 0) co_await engine::Seconds(delay);
        delay = 0.1;
        // Once the page is back, a second passes and the test is made again, as it may be covered
        // by then. The row stays the same.
        if (!IsHomeInSight()) {
            co_await engine::Until(IsHomeInSight);
            delay = 1;
            continue;
        }
        // Read only here, between two popups, so news never breaks into one that is open. Rows
        // already told have no entry left and are passed over, while those that need no entry run
        // again.
        if (std::exchange(LobbyEntryPopups::has_news_, false)) row = std::begin(kRows);

        const std::optional<_s_popuplist_info> entry = GetPopupInfo(row->entry);
        // Cleared before the popup opens, so a jump that an earlier one asked for can't be taken
        // for this one's.
        skips_to = Step::Unknown;
        if (entry) row->show(*entry);
        // Comes before the test for an open popup, since this row names none and would otherwise
        // run off the table without the clean-up in End.
        if (row->step == Step::SharkRoad) co_return End();
        // Nothing to show, nothing opened, or a row that doesn't wait. The entry is forgotten all
        // the same, or it would come up again at each new start.
        if (!entry || !is_open(row->popup)) {
            if (entry) Forget(*entry);
            // Without an entry it is simply the next row: with no allin_reward_end the guard offer
            // gets its turn, but an end that opened nothing skips it.
            go_on(entry ? row->unopened : Step::Unknown);
            continue;
        }

        // Keeps what was seen at the last look while the popup was still up, because once it has
        // closed the link may be back already.
        bool link_was_lost = false;
        const auto is_closed = [&] {
            if (!is_shown()) return true;
            link_was_lost = session::NetworkManager::Instance()->_relogin;
            return false;
        };
        // Another day has another bonus.
        const auto is_outdated = [&] {
            // Compares the latest entry on the list with the one on show. Only rows with a result
            // do this, and only while the question itself is open, so a result isn't cut short.
            return row->result && is_open(row->popup) && Parts(*GetPopupInfo(row->entry)) != Parts(*entry);
        };
        while (!is_closed() && !is_outdated()) {
            co_await engine::Until([&] { return is_closed() || is_outdated(); });
            // After the pause the outer condition looks again: if a result or a box has opened
            // meanwhile, the wait starts over.
            co_await engine::Seconds(row->delay);
        }
        if (is_outdated()) {
            // The row stays, so the next round shows the new entry in its place. Nothing is
            // forgotten here; that happens once the new one is closed.
            ClosePopup(*row->popup);
            delay = row->delay;
            continue;
        }
        // A table has closed it, or the way back from a lost link, and not the player.
        if (Host().Scene() != SceneType::Lobby || link_was_lost) continue;
        // From here on the popup counts as closed by the player, which is why an offer is noted
        // only now.
        ClosedOffers::Instance()->Note(*entry);
        if (row->result)  // whichever day's it was, the server has given what there was
            std::erase_if(Waiting(), [&](const auto& other) { return other.type == row->entry; });
        else
            Forget(*entry);
        // The row's own delay has already passed in the wait above.
        delay = 0;
        // A jump that was asked for while the popup was open goes before the one in the table.
        go_on(skips_to == Step::Unknown ? row->after : skips_to);
    }
}

// Two gifts may be alike. Anything else is told again by each list, until the player has seen it.
void LobbyEntryPopups::Add(const packets::P_PupUpList_RES& news) {
    // Raised before the list is looked at, so listeners hear of an empty one as well.
    Came.Raise();
    for (const _s_popuplist_info& info : news.data_list) {
        if (ClosedOffers::Instance()->Has(info)) continue;
        const bool waits =
            std::ranges::any_of(Waiting(), [&](const auto& old) { return Parts(old) == Parts(info); });
        // An entry that is equal to one still waiting is dropped, so a list sent twice gives one
        // daily bonus. Two equal gold transfers both stay and are told one after the other.
        if (!waits || info.type == popuplist::gold_transfer) Waiting().push_back(info);
    }
    const auto popups = PopupManager::Instance();
    // A running routine isn't started anew, as that would lose its wait for the open popup.
    // Otherwise it begins at the first row, even with an empty list, because some steps need no
    // entry.
    if (popups->IsGreeting())
        has_news_ = true;
    else
        popups->ShowEnterLobbyPopup(Step::NewUser);
}

void ShowPromotionWebView() {
    using orvane::OVWebView;
    using orvane::WebViewLocaleCode;
    const std::map<app::Language, WebViewLocaleCode> locales{{app::Language::TC, WebViewLocaleCode::zh_TW},
                                                             {app::Language::SC, WebViewLocaleCode::zh_CN},
                                                             {app::Language::KO, WebViewLocaleCode::ko_KR},
                                                             {app::Language::JP, WebViewLocaleCode::ja_JP}};
    const auto locale = locales.find(app::GameSettingManager::Instance()->GetLanguage());
    // Languages that aren't in the map get the English page. The locale is set before the page is
    // asked for.
    OVWebView::SetWebViewLocale(locale == locales.end() ? WebViewLocaleCode::en_US : locale->second);
    OVWebView::ShowPromotion([](orvane::WebState) {}, {.ShowFullScreen = false});
}

}  // namespace ui
