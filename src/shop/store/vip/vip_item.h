#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "shop/store/vip/vip_badge.h"

namespace shop {

// One grade on the track: from how much a month it applies, and how far the player is on the way to the next.
class VipPoint : public engine::Component {
public:
    struct State {
        int32_t grade = 1;
        int64_t start = 0;
        bool reached = false;
        float shown = 0;  // of the line to the next one, 0 to 1
        bool last = false;
        int64_t money = -1;  // the player's, where it is marked
    };
    void Set(const State& state);

private:
    engine::Ref<VipBadge> _vipPoint;
    engine::Ref<engine::Text> _vipMoneyText, _userMoneyText;
    engine::Ref<engine::Object> _vipLine, _rect_vipMoney;
    engine::Ref<engine::Image> _vipLineFilled;
    EXPOSE(VipPoint, _vipPoint, _vipMoneyText, _userMoneyText, _vipLine, _rect_vipMoney, _vipLineFilled)
};

// All grades in a row that scrolls, with the player's purchases of this month marked on it.
class VipItem : public engine::Component {
public:
    void Set(int64_t money, int32_t rank);

    void OnCreated() override;

private:
    engine::Ref<engine::Object> PointAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _points;
    int64_t money_ = 0;
    int32_t rank_ = 1;
    EXPOSE(VipItem, _points)
};

}  // namespace shop
