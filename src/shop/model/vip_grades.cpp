/*
 * Stores the VIP grades and coupons that the server sends, and works out what a grade pays and
 * which grade a sum of purchases earns. A good answer to AskForVipInfo is sorted, stored and
 * announced by an event, and then the coupons are asked for. The lookups read the stored lists and
 * rely on the grades standing in rising order of lv.
 */
#include "shop/model/vip_grades.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "net/packets/lobby/system/profile.h"
#include "net/session/send.h"

namespace shop {
namespace {

using packets::_e_currency;
using packets::_s_vip_coupon_info;
using packets::_s_vip_level_info;

// Refers to the stored list, which StoreInfo replaces: don't keep a pointer from FindGrade beyond
// the next answer.
const packets::List<_s_vip_level_info>& Grades() { return app::DataManager::Instance()->Vip_level_info_list; }

// Screens show what they have when a list fails, so these tell no errors.
void StoreInfo(const packets::P_VIP_Info_RES* reply) {
    if (!reply || !Succeeded(reply->errCd)) return VipInfoFailed.Raise();
    auto grades = reply->vip_level_info_list;
    std::ranges::stable_sort(grades, {}, &_s_vip_level_info::lv);
    app::DataManager::Instance()->Vip_level_info_list = std::move(grades);
    app::AccountManager::Instance()->vip_user_info = reply->vip_user_info;
    VipInfoChanged.Raise();
    AskForCoupons();
}

void StoreCoupons(const packets::P_VIP_User_Coupon_List_RES* reply) {
    if (!reply || !Succeeded(reply->errCd)) return CouponsFailed.Raise();
    app::DataManager::Instance()->Coupon_info_list = reply->coupon_info_list;
    CouponsChanged.Raise();
}

}  // namespace

// The answers belong to nobody's screen.
void AskForVipInfo() {
    session::Send(packets::P_VIP_Info_REQ{}, app::DataManager::Instance().Get(),
                  [](const packets::P_VIP_Info_RES* reply) { StoreInfo(reply); });
}
void AskForCoupons() {
    session::Send(packets::P_VIP_User_Coupon_List_REQ{}, app::DataManager::Instance().Get(),
                  [](const packets::P_VIP_User_Coupon_List_RES* reply) { StoreCoupons(reply); });
}

// Rewards of the same currency add up. Coupons count by coupon_cnt instead of value, so rewards of
// 2 and 1 coupons give 3.
int64_t SumOf(const _s_vip_level_info& grade, _e_currency kind) {
    int64_t sum = 0;
    for (const auto& reward : grade.reward_info_list)
        if (reward.currency == kind) sum += kind == _e_currency::coupon ? reward.coupon_cnt : reward.value;
    return sum;
}

int64_t MonthlyReward(int32_t grade, _e_currency kind) {
    const auto* info = FindGrade(grade);
    return info ? SumOf(*info, kind) : 0;
}

const _s_vip_level_info* FindGrade(int32_t grade) {
    const auto found = std::ranges::find(Grades(), grade, &_s_vip_level_info::lv);
    return found == Grades().end() ? nullptr : &*found;
}

int32_t LastGrade() { return Grades().empty() ? 0 : Grades().back().lv; }

int32_t GradeFor(int64_t purchases) {
    // The last grade has no upper bound, whatever its end_purchase says. The others include their
    // start but not their end: with grades from 0 to 100 and from 100 on, 99 earns the first and
    // 100 the second.
    if (!Grades().empty() && purchases >= Grades().back().start_purchase) return Grades().back().lv;
    for (const auto& grade : Grades())
        if (grade.start_purchase <= purchases && purchases < grade.end_purchase) return grade.lv;
    // Also the answer while no grades are known, where LastGrade gives 0.
    return 1;
}

packets::List<_s_vip_coupon_info> AllCoupons() {
    auto coupons = app::DataManager::Instance()->Coupon_info_list;
    std::ranges::stable_sort(coupons, {}, [](const _s_vip_coupon_info& coupon) {
        // False sorts before true, so unused coupons lead, and the minus puts higher percentages
        // first: unused 10, used 50 and unused 30 become 30, 10, 50.
        return std::pair(!coupon.use_dt.empty(), -coupon.percent_value);
    });
    return coupons;
}

packets::List<_s_vip_coupon_info> UnusedCoupons() {
    auto coupons = AllCoupons();
    std::erase_if(coupons, [](const _s_vip_coupon_info& coupon) { return !coupon.use_dt.empty(); });
    return coupons;
}

}  // namespace shop
