/*
 * Keeps a list of news entries and an index into it, and turns one entry at a time into a popup.
 * Set stores a list and calls ShowNext, which takes entries until one may be shown, hands it to
 * Show and returns. The table of kinds picks the opener. When the entries have run out, ShowNext
 * goes on to the promotion page.
 */
#include "lobby/home/greetings.h"

#include "app/text/program.h"
#include "engine/data/numbers.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/stored_moments.h"

namespace lobby {
namespace {

using packets::_s_popuplist_info;
using packets::int32;
using packets::popuplist;

void ShowAllinMoney(const _s_popuplist_info& info) {
    ui::ShowAllinMoneyPopup(std::make_shared<_s_popuplist_info>(info));
}

const struct {
    popuplist type;
    void (*show)(const _s_popuplist_info& info);
} kPopups[] = {
    {popuplist::gold_transfer,
     [](const auto& info) { ui::ShowTransferNoticePopup(std::make_shared<_s_popuplist_info>(info)); }},
    {popuplist::daily_bonus, [](const auto& info) { ui::ShowDailyBonusPopup(int32(info.balance)); }},
    {popuplist::ranking_board,
     [](const auto& info) { ui::ShowRankingRewardPopup(std::make_shared<_s_popuplist_info>(info)); }},
    {popuplist::new_user_package_reward,
     [](const auto& info) { ui::ShowNewUserPopup(info.nickname, info.tick_name, info.allin_cnt); }},
    {popuplist::vip_reward, [](const auto& info) { ui::ShowVIPCurGradePopup(int32(info.balance)); }},
    {popuplist::vip_level_change,
     [](const auto& info) {
         // This kind carries two numbers: one in balance, the other as text in the nickname field.
         ui::ShowVIPChangeGradePopup(int32(info.balance), engine::NumberOr0<int32>(info.nickname));
     }},
    {popuplist::allin_reward_info, ShowAllinMoney},
    {popuplist::allin_reward_end, ShowAllinMoney},
};

}  // namespace

void Greetings::Set(List list) {
    Hold(std::move(list));
    ShowNext();
}

void Greetings::ShowNext() {
    if (!list_) return;
    // Skipping an entry goes on to the next within the same call. The day is checked for
    // allin_reward_end alone, since the first half of the condition already lets other kinds
    // through.
    while (const std::optional<_s_popuplist_info> info = TakeNext()) {
        // The same news every time would tire the player.
        if (info->type != popuplist::allin_reward_end || ui::IsFirstToday("show_allinmoney_end"))
            return Show(*info);
    }
    if (!app::ThisRun::isBlock && ui::IsFirstToday("show_promotion_webview_kr")) ui::ShowPromotionWebView();
}

void Greetings::Hold(List list) {
    list_ = std::move(list);
    // A new list starts at its first entry, however far the former one had got.
    next_ = 0;
}

std::optional<_s_popuplist_info> Greetings::TakeNext() {
    if (!list_ || next_ >= list_->size()) return {};
    // The index moves only when an entry is given, so calls after the end keep returning nothing.
    return (*list_)[next_++];
}

void Greetings::Show(const _s_popuplist_info& info) {
    for (const auto& row : kPopups)
        if (row.type == info.type) return row.show(info);
}

}  // namespace lobby
