// VIP grades, and the coupons that they bring.
#include "sandbox/shop/store/vip.h"

#include "engine/data/dates.h"
#include "net/packets/lobby/system/profile.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/payments.h"

namespace sandbox {
namespace {

using namespace packets;

// Each user has this grade, whatever was bought. It fits the 12,050 that PurchasesThisMonth starts
// from, as grade 3 runs from 5,000 to 20,000.
constexpr int32_t kGrade = 3;
constexpr int64_t kDay = 86'400;

// Negative days give a date in the past, as for the used coupon in Vip::Of.
std::string Date(User& user, int days) {
    return engine::DateText(engine::FromUnixSeconds(user.world.clock.Utc() + days * kDay),
                            "yyyy-MM-dd HH:mm:ss");
}

// One string carries the name in five languages, each as number^text with | between them. Grades()
// takes only this name and passes an empty expiry.
_s_vip_coupon_info Coupon(int64_t number, int64_t percent, std::string expires) {
    return {.no = number,
            .coupon_name = fmt::format(
                "1^{0}% more gold|2^金幣加贈 {0}%|3^金币加赠 {0}%|4^골드 {0}% 추가|5^ゴールド{0}%アップ",
                percent),
            .expire_dt = std::move(expires),
            .percent_value = percent};
}

// Eleven grades. Each takes about half as much again, and from the second on brings gold and coupons.
List<_s_vip_level_info> Grades() {
    // Twelve bounds for eleven grades: each ends where the next one starts, so one more grade
    // needs a further bound here as well as a longer loop.
    constexpr int64_t kFrom[] = {0,       1'000,   5'000,     20'000,    50'000,    100'000,
                                 200'000, 500'000, 1'000'000, 2'000'000, 5'000'000, 1'000'000'000};
    List<_s_vip_level_info> grades;
    for (int32_t lv = 1; lv <= 11; ++lv) {
        _s_vip_level_info& grade = grades.emplace_back();
        grade.lv = lv;
        grade.start_purchase = kFrom[lv - 1];
        grade.end_purchase = kFrom[lv];
        if (lv == 1) continue;
        // Grows with the square of the grade: 20,000,000 at grade 2, 605,000,000 at grade 11.
        grade.reward_info_list.push_back({_e_currency::gold, int64_t(lv) * lv * 5'000'000, 0, ""});
        // Grades 2 and 3 get the 5 and 10 percent coupons, and from grade 4 on the 20 percent one
        // too. 1 + lv / 4 is 1 at first, 2 from grade 4 and 3 from grade 8.
        for (const int64_t percent : {int64_t(5), int64_t(10), int64_t(20)})
            if (lv * 5 >= percent)
                grade.reward_info_list.push_back(
                    {_e_currency::coupon, percent, 1 + lv / 4, Coupon(0, percent, "").coupon_name});
    }
    return grades;
}

const Answers<User> vip_rows{
    Answer<P_VIP_Info_REQ>([](User& user, const auto&) {
        P_VIP_Info_RES reply;
        reply.vip_level_info_list = Grades();
        reply.vip_user_info = {.lv = VipGrade(user), .cur_accum_purchase = PurchasesThisMonth(user)};
        return reply;
    }),
    Answer<P_VIP_User_Coupon_List_REQ>([](User& user, const auto&) {
        P_VIP_User_Coupon_List_RES reply;
        reply.coupon_info_list = Vip::Of(user).coupons;
        return reply;
    }),
};

}  // namespace

int32_t VipGrade(User&) { return kGrade; }

int64_t PurchasesThisMonth(User& user) {
    int64_t sum = 12'050;  // before the sandbox began
    // The world holds the orders of all users together, hence the check of the user's number.
    for (const auto& [id, order] : Payments::Of(user.world).orders())
        if (order.user == user.number && order.state == Payments::Order::State::delivered)
            sum += order.product.price;
    return sum;
}

Vip& Vip::Of(User& user) {
    Vip& vip = user.parts.Get<Vip>();
    // Filled on first use. An emptied list would be filled anew, so used coupons are marked and
    // stay in it.
    if (!vip.coupons.empty()) return vip;
    vip.coupons = {Coupon(1, 5, Date(user, 12)), Coupon(2, 10, Date(user, 20)), Coupon(3, 10, Date(user, 9))};
    // The third coupon counts as used two days ago, so FindCoupon(3) gives null.
    vip.coupons.back().use_dt = Date(user, -2);
    vip.coupons.back().use_product_name = "1^Ocean deck|2^海洋牌組|3^海洋牌组|4^오션 덱|5^オーシャンデッキ";
    return vip;
}

// Doesn't fill the list, so get the Vip from Of. The pointer goes into the vector and is void once
// coupons is replaced or grows.
_s_vip_coupon_info* Vip::FindCoupon(int64_t number) {
    for (auto& coupon : coupons)
        if (coupon.no == number && coupon.use_dt.empty()) return &coupon;
    return nullptr;
}

}  // namespace sandbox
