#include "lobby/home/greetings.h"

#include "app/text/program.h"
#include "app/text/server_time.h"
#include "engine/data/numbers.h"
#include "engine/store/preferences.h"
#include "lobby/home/openings.h"
#include "lobby/home/partner_pages.h"

namespace lobby {
namespace {

using packets::_s_popuplist_info;
using packets::int32;
using packets::popuplist;

void ShowAllinMoney(const _s_popuplist_info& info) {
    ShowAllinMoneyPopup(std::make_shared<_s_popuplist_info>(info));
}

const struct {
    popuplist type;
    void (*show)(const _s_popuplist_info& info);
} kPopups[] = {
    {popuplist::gold_transfer,
     [](const auto& info) { ShowTransferNoticePopup(std::make_shared<_s_popuplist_info>(info)); }},
    {popuplist::daily_bonus, [](const auto& info) { ShowDailyBonusPopup(int32(info.balance)); }},
    {popuplist::ranking_board,
     [](const auto& info) { ShowRankingRewardPopup(std::make_shared<_s_popuplist_info>(info)); }},
    {popuplist::new_user_package_reward,
     [](const auto& info) { ShowNewUserPopup(info.nickname, info.tick_name, info.allin_cnt); }},
    {popuplist::vip_reward, [](const auto& info) { ShowVIPCurGradePopup(int32(info.balance)); }},
    {popuplist::vip_level_change,
     [](const auto& info) {
         ShowVIPChangeGradePopup(int32(info.balance), engine::NumberOr0<int32>(info.nickname));
     }},
    {popuplist::allin_reward_info, ShowAllinMoney},
    {popuplist::allin_reward_end, ShowAllinMoney},
};

}  // namespace

bool IsFirstToday(const std::string& key) {
    engine::Preferences& preferences = engine::StoredPreferences();
    const engine::UtcTime now = app::GetCurrentUTCTime();
    if (preferences.Has(key)) {
        const std::optional<engine::UtcTime> last = engine::ReadDate(preferences.GetText(key));
        if (!last || engine::DateText(*last, "yyyyMMdd") == engine::DateText(now, "yyyyMMdd")) return false;
    }
    preferences.SetText(key, engine::DateText(now, "MM/dd/yyyy HH:mm:ss"));
    return true;
}

void Greetings::Set(List list) {
    list_ = std::move(list);
    next_ = 0;
    ShowNext();
}

void Greetings::ShowNext() {
    if (!list_) return;
    while (next_ < list_->size()) {
        const _s_popuplist_info info = (*list_)[next_++];
        // The same news every time would tire the player.
        if (info.type == popuplist::allin_reward_end && !IsFirstToday("show_allinmoney_end")) continue;
        for (const auto& row : kPopups)
            if (row.type == info.type) return row.show(info);
        return;
    }
    if (!app::ThisRun::isBlock && IsFirstToday("show_promotion_webview_kr"))
        PartnerPages::ShowPromotionWebView();
}

}  // namespace lobby
