/*
 * Draws the VIP grades as a scrolling track. VipItem keeps the player's purchases and rank, the
 * list asks PointAt for each row, and that works out a State which VipPoint only displays.
 */
#include "shop/store/vip/vip_item.h"

#include "app/data_manager.h"
#include "app/text/term.h"
#include "shop/model/list_item_info.h"
#include "shop/model/vip_grades.h"

namespace shop {

void VipPoint::Set(const State& state) {
    _vipPoint->Set(state.grade, !state.reached);
    _vipMoneyText->Set(state.start <= 0 ? engine::Terms::Text("common_alladd")
                                        : app::FillTerm("vip_above_payment", DollarText(state.start)));
    _vipLine->SetActive(!state.last);
    _vipLineFilled->SetShown(state.shown);
    // Money of -1 means that the player isn't marked at this grade.
    _rect_vipMoney->SetActive(state.money >= 0);
    engine::Placement mark = _rect_vipMoney->Place();  // above the end of the filled line
    mark.pivot.x = 0.5f;
    // With a line that starts at 10 and is 200 wide, a share of 0.5 puts the mark at 110.
    mark.position.x = _vipLine->Place().position.x + state.shown * _vipLine->Place().size.x;
    _rect_vipMoney->SetPlace(mark);
    _userMoneyText->Set(app::FillTerm("krv_profile_loss_limit", DollarText(state.money)));
}

void VipItem::OnCreated() { _points->Init(0, this, &VipItem::PointAt); }

void VipItem::Set(int64_t money, int32_t rank) {
    money_ = money;
    rank_ = rank;
    const auto& grades = app::DataManager::Instance()->Vip_level_info_list;
    _points->SetCount(int(grades.size()), true, true);
    // Ranks count from 1 and rows from 0, so this starts one grade before the player's: rank 3
    // moves to row 1.
    _points->MoveTo(std::max(0, rank - 2));
}

engine::Ref<engine::Object> VipItem::PointAt(engine::ListView& list, int index) {
    const auto& grade = app::DataManager::Instance()->Vip_level_info_list.at(size_t(index));
    VipPoint::State state{.grade = grade.lv, .start = grade.start_purchase, .reached = grade.lv <= rank_};
    state.last = grade.lv == LastGrade();
    const int64_t width = grade.end_purchase - grade.start_purchase;
    // Grades below the player's are full and those above stay empty. At 12,050 in a grade from
    // 1,000 to 20,000 the share is 11,050 / 19,000, about 0.58. A grade without width stays at 0,
    // which avoids a division by zero.
    if (grade.lv < rank_)
        state.shown = 1;
    else if (grade.lv == rank_ && width > 0)
        state.shown = std::clamp(float(money_ - grade.start_purchase) / float(width), 0.f, 1.f);
    if (grade.lv == rank_) state.money = money_;
    const auto point = list.NewRow("VipPoint");
    point->Get<VipPoint>()->Set(state);
    return point;
}

}  // namespace shop
