/*
 * Holds three popups about VIP grades: the player's current one, a change from one to another, and
 * a guide to all of them. The first two take their grades from the popup's parameters, while
 * rewards and guide rows come from the shared grade list. Where that list is drawn, what is known
 * appears first and VipInfoChanged draws it again when news arrives.
 */
#include "shop/store/vip/vip_popups.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "lobby/home/lobby_base.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "shop/model/list_item_info.h"
#include "shop/model/vip_grades.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/rewards/reward_view.h"

namespace shop {
namespace {

const ui::PopupClass<VIPCurGradePopup> cur_grade_class(ui::PopupType::VIPCurGrade);
const ui::PopupClass<VIPChangeGradePopup> change_grade_class(ui::PopupType::VIPChangeGrade);
const ui::PopupClass<VipInfoPopup> vip_guide_class(ui::PopupType::VipInfoPopup);

using packets::_e_currency;

// The popup isn't touched after it has closed. ClosePopup is virtual, so leaving the current grade
// this way also asks for the balance. In the horizontal lobby the shop opens at its VIP tab;
// otherwise the lobby's own button handler does it, and without a lobby the popup just closes.
void GoToVipShop(ui::InstantiatePopup& popup) {
    popup.ClosePopup();
    if (app::ProcessRole::isLobbyHorizontal)
        return ui::ShowLobbyShopPopup(ui::enums::ShopPopup::E_TAB_TYPE::VIP);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<lobby::LobbyBase>())
        lobby->OnClick_VipShopButton();
}

// "20% x1, 10% x2"
std::string CouponText(const packets::_s_vip_level_info& grade) {
    // A copy, as the filtering and sorting below must not change the shared grade list.
    auto rewards = grade.reward_info_list;
    std::erase_if(rewards, [](const auto& reward) { return reward.currency != _e_currency::coupon; });
    // The highest percentage comes first, and equal ones keep the order of the list.
    std::ranges::stable_sort(rewards, std::greater(), &packets::_s_vip_level_reward_info::value);
    std::string text;
    // The comma goes before each entry but the first: 10% and 20% coupons end up as "20% ..., 10%
    // ...".
    for (const auto& reward : rewards)
        text += (text.empty() ? "" : ", ") + fmt::format("{}% ", reward.value) +
                app::FillTerm("common_piece", reward.coupon_cnt);
    return text.empty() ? "-" : text;
}

}  // namespace

// --- The player's grade

void VIPCurGradePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    // The answer to the request in ShowPopup arrives through this event, so the rewards may be
    // drawn twice for one opening.
    VipInfoChanged.Add(this, &VIPCurGradePopup::DrawRewards);
}

bool VIPCurGradePopup::ShowPopup() {
    const int32_t level = GetParam().GetInt("level");
    _imageVIPLevel->Set(level);
    _textGrade->Set(app::FillTerm("vip_cur_grade", level));
    DrawRewards();
    AskForVipInfo();
    return InstantiatePopup::ShowPopup();
}

// Empties the container before filling it, so that drawing again doesn't pile up rows. If the
// grade isn't in the list yet, it stays empty until the next change.
void VIPCurGradePopup::DrawRewards() {
    while (_root_rewardInfo->ChildCount() > 0) _root_rewardInfo->Child(0).Destroy();
    const auto* grade = FindGrade(GetParam().GetInt("level"));
    if (!grade) return;
    for (const auto& reward : grade->reward_info_list) {
        // Other currencies are left out, as there are row layouts for gold and coupons only.
        if (reward.currency != _e_currency::gold && reward.currency != _e_currency::coupon) continue;
        const bool coupon = reward.currency == _e_currency::coupon;
        const auto row =
            engine::Layouts::Build(coupon ? "Item_vipCoupon" : "Item_vipcoin", *_root_rewardInfo);
        // For a coupon, value is the percentage, so the amount shown is the number of coupons; for
        // gold it is the value itself.
        row->Get<ui::RewardView>()->Set({reward.currency, coupon ? reward.coupon_cnt : reward.value,
                                         app::GetParseLocalizeText(reward.coupon_name)});
    }
}

void VIPCurGradePopup::OnClickVipShop() { GoToVipShop(*this); }

void VIPCurGradePopup::ClosePopup() {
    // Checked before the base class closes, so that closing again doesn't send another request.
    if (!IsClose()) session::Send(packets::P_Get_Balance_REQ{});  // the reward is in it
    InstantiatePopup::ClosePopup();
}

// --- A change

bool VIPChangeGradePopup::ShowPopup() {
    const int32_t level = GetParam().GetInt("level"), next = GetParam().GetInt("nextlevel");
    const bool up = level < next;
    // The old grade is drawn gray, the new one in its normal look.
    _imageLevel->Set(level, true);
    _imageNextLevel->Set(next);
    _goUP->SetActive(up);
    _goDOWN->SetActive(!up);
    _nextLevelText->Set(app::FillTerm(up ? "vip_grade_change_pop_up" : "vip_grade_change_pop_down", next));
    return InstantiatePopup::ShowPopup();
}

void VIPChangeGradePopup::OnClickVipShop() { GoToVipShop(*this); }

// --- The guide

void Vipinfo_item::UpdateInfo(const packets::_s_vip_level_info& grade) {
    _imgVip_number->Set(grade.lv);
    // A grade that starts at 0 has no minimum to name, so it gets a fixed text.
    _textVip_money->Set(grade.start_purchase <= 0
                            ? engine::Terms::Text("common_alladd")
                            : app::FillTerm("vip_above_payment", DollarText(grade.start_purchase)));
    const int64_t gold = SumOf(grade, _e_currency::gold);
    _textVip_bonuscoin->Set(gold < 1 ? "-" : app::DisplayChipText(gold, app::MoneyType::Gold));
    _textVip_couponinfo->Set(CouponText(grade));
}

// Connects the list, the news about grades and the status view. A failure passes on the highest
// known grade, which is 0 while there is none, and a retry runs the same Ask as the first attempt.
void VipInfoPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _loopListView_vipinfo->Init(0, this, &VipInfoPopup::GradeAt);
    VipInfoChanged.Add(this, &VipInfoPopup::Redraw);
    VipInfoFailed.Add(this, [this] { _status->ShowFailure(size_t(LastGrade())); });
    _status->RetryWanted.Add(this, &VipInfoPopup::Ask);
}

void VipInfoPopup::Ask() {
    _status->ShowLoading(0);
    AskForVipInfo();
}

bool VipInfoPopup::ShowPopup() {
    Redraw();
    // The server is asked only if no grades are known; otherwise the guide makes do with those it
    // has.
    if (LastGrade() == 0) Ask();
    return InstantiatePopup::ShowPopup();
}

void VipInfoPopup::Redraw() {
    // Without grades the status stays, so an empty list doesn't wipe out a loading or failure
    // notice.
    if (LastGrade() != 0) _status->ShowNothing();
    _loopListView_vipinfo->SetCount(int(app::DataManager::Instance()->Vip_level_info_list.size()), true,
                                    true);
}

engine::Ref<engine::Object> VipInfoPopup::GradeAt(engine::ListView& list, int index) {
    const auto& grades = app::DataManager::Instance()->Vip_level_info_list;
    const auto row = list.NewRow("Vipinfo_item");
    // Rows run from the highest grade down: with three grades, row 0 takes entry 2 and row 2 takes
    // entry 0. The row count must match the list, as at() throws outside it.
    row->Get<Vipinfo_item>()->UpdateInfo(grades.at(grades.size() - 1 - size_t(index)));
    return row;
}

}  // namespace shop
