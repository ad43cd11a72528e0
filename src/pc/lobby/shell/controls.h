// The controls behind content/layouts/pc/parts/ that need more than a style.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/toggle.h"

namespace pc {

// <PcTab>
class UnderlinedTab : public engine::Toggle {
public:
    void OnDraw(engine::Canvas& canvas) override;
    EXPOSE(UnderlinedTab)
};

// <PcSortHead>: shows which way its column is sorted. The list does the sorting.
class SortHead : public engine::Button {
public:
    enum class Order { None, Ascending, Descending };
    void SetOrder(Order order);
    Order GetOrder() const { return order_; }

protected:
    std::string_view Look() const override;

private:
    engine::Ref<engine::Image> arrow;
    Order order_ = Order::None;
    EXPOSE(SortHead, arrow)
};

}  // namespace pc
