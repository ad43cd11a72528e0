/*
 * Fills the VIP page from the account, the grade list and the coupons. Show and the coupon button
 * send requests, and the answers come back as events that clear the status views and run Set_info,
 * which redraws the whole page from the shared data. Because it reads everything afresh, it also
 * serves when the page is shown or the language changes.
 */
#include "shop/store/vip/vip_tab.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "shop/model/list_item_info.h"
#include "shop/model/vip_grades.h"
#include "shop/store/vip/coupon_row.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using packets::_e_currency;

// "5.1 00:00 ~ 5.31 23:59": the month in which purchases are counted, here.
std::string MonthText() {
    using namespace std::chrono;
    const year_month_day today(floor<days>(app::GetCurrentTime()));
    // The calendar finds the last day itself, so February ends on 28 or 29 as the year requires.
    const year_month_day last(today.year() / today.month() / std::chrono::last);
    const unsigned month = unsigned(today.month());
    return fmt::format("{0}.1 00:00 ~ {0}.{1} 23:59", month, unsigned(last.day()));
}

// What is missing to the grade above, if there is one.
std::string NextGradeText(int32_t grade, int64_t purchases) {
    if (grade == LastGrade()) return engine::Terms::Text("vip_not_payment");
    const auto* next = FindGrade(grade + 1);
    // With 12,050 bought and a next grade from 20,000, this shows 7,950. If the list lacks that
    // grade, it shows 0.
    return app::FillTerm("shop_need_extrapay", grade + 1,
                         DollarText(next ? next->start_purchase - purchases : 0));
}

}  // namespace

void Vip_Tab::OnCreated() {
    _loopListView_CouponInfo->Init(0, this, &Vip_Tab::CouponAt);
    VipInfoChanged.Add(this, [this] {
        _gradeStatus->ShowNothing();
        Set_info();
    });
    VipInfoFailed.Add(this, [this] { _gradeStatus->ShowFailure(size_t(LastGrade())); });
    _gradeStatus->RetryWanted.Add(this, &Vip_Tab::AskForGrade);
    // Set_info refills _my_VipCoupon, so the check for an empty list has to follow it. Only an
    // answer brings up the notice that there are no coupons.
    CouponsChanged.Add(this, [this] {
        _couponStatus->ShowNothing();
        Set_info();
        _goNoCoupon->SetActive(_my_VipCoupon.empty());
    });
    CouponsFailed.Add(this, [this] { _couponStatus->ShowFailure(_my_VipCoupon.size()); });
    _couponStatus->RetryWanted.Add(this, &Vip_Tab::AskForTheseCoupons);
    engine::Terms::Changed().Add(this, &Vip_Tab::Set_info);
}

void Vip_Tab::Show() {
    // The coupon panel is closed so that the page starts with the grade.
    _objCoupon_Popup->SetActive(false);
    AskForGrade();
}

void Vip_Tab::AskForGrade() {
    _gradeStatus->ShowLoading(size_t(LastGrade()));
    AskForVipInfo();
}

void Vip_Tab::Set_info() {
    DrawCoupons();
    // A highest grade of 0 means that the list hasn't arrived; the parts that need it are hidden
    // and the status view takes their place.
    const bool known = LastGrade() > 0;
    const auto& user = app::AccountManager::Instance()->vip_user_info;
    _img_myVipRank->GetObject().SetOutOfSight(!known);
    _img_myVipRank->Set(known ? user.lv : 1);
    const int64_t gold = MonthlyReward(user.lv, _e_currency::gold);
    const int64_t coupons = MonthlyReward(user.lv, _e_currency::coupon);
    _text_myVipCoin->Set(!known     ? "-"
                         : gold < 1 ? engine::Terms::Text("vip_coin_lv1")
                                    : app::DisplayChipText(gold, app::MoneyType::Gold));
    // Unused coupons against those the grade gives each month, as in "1 / 3".
    _text_myVipCoupon->Set(coupons < 1 ? "-" : fmt::format("{} / {}", UnusedCoupons().size(), coupons));
    _text_time1->Set(MonthText());
    _text_NextVipRank->GetObject().SetActive(known);
    _text_NextVip_Info->GetObject().SetActive(known);
    _goMonth->SetActive(known);
    _gradeStatus->GetObject().SetActive(!known);
    // What follows compares the purchases with the grade list and makes no sense without it.
    if (!known) return;
    // The grade earned by the purchases so far can differ from user.lv, which decides the badge
    // and rewards above.
    const int32_t earned = GradeFor(user.cur_accum_purchase);
    _text_NextVipRank->Set(app::FillTerm("shop_nextgrade_vip", earned));
    _text_NextVip_Info->Set(NextGradeText(earned, user.cur_accum_purchase));
    _vipItem->Set(user.cur_accum_purchase, earned);
}

void Vip_Tab::DrawCoupons() {
    // CouponAt reads this copy by index, so it is replaced together with the row count.
    _my_VipCoupon = AllCoupons();
    _loopListView_CouponInfo->SetCount(int(_my_VipCoupon.size()), true, true);
    // This only hides the notice. An empty list may just mean that no answer has come yet.
    if (!_my_VipCoupon.empty()) _goNoCoupon->SetActive(false);
}

engine::Ref<engine::Object> Vip_Tab::CouponAt(engine::ListView& list, int index) {
    const auto row = list.NewRow("CouponInfo_item");
    row->Get<CouponInfo_item>()->UpdateInfo(_my_VipCoupon.at(size_t(index)));
    return row;
}

void Vip_Tab::OnClickVipInfo() { ui::ShowVipInfoPopup(); }

// Those that are known are shown at once, and exchanged when the server has answered.
void Vip_Tab::OnClickCouponInfo() {
    _objCoupon_Popup->SetActive(true);
    AskForTheseCoupons();
}

void Vip_Tab::AskForTheseCoupons() {
    // Hidden while the request runs, so that it doesn't stand beside the loading view.
    _goNoCoupon->SetActive(false);
    _couponStatus->ShowLoading(_my_VipCoupon.size());
    AskForCoupons();
}

}  // namespace shop
