#pragma once

#include <string>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"

namespace ui {

// Something that a player gets or may win, as servers name it.
struct Reward {
    packets::_e_currency currency{};
    packets::int64 count = 0;  // money as it travels: gold and club chips in hundredths
    std::string name{};        // of a ticket, a coupon or a thing
};

// "1.5K", "Sunday ticket X 2", or the name of what has no amount.
std::string RewardText(const Reward& reward);
engine::Sprite RewardIcon(packets::_e_currency currency);  // empty for what has no sign

// A reward's sign and amount, in a row. In a layout: <RewardView name="..."/>, or a class of its own.
class RewardView : public engine::Component {
public:
    void Set(const Reward& reward);  // without an amount and a name it hides

protected:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _rewardCount;
    EXPOSE(RewardView, _icon, _rewardCount)
};

}  // namespace ui
