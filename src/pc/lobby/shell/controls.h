// The controls behind content/layouts/pc/parts/ that need more than a style.
#pragma once

#include "engine/lists/scroll_view.h"
#include "engine/ui/container.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"

namespace pc {

// <PcTab>
class UnderlinedTab : public engine::Toggle {
public:
    void OnDraw(engine::Canvas& canvas) override;
    EXPOSE(UnderlinedTab)
};

// <PcSideTab>
class SideTab : public engine::Toggle {
public:
    void OnDraw(engine::Canvas& canvas) override;
    EXPOSE(SideTab)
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

// Keeps a list of equal rows, in all the room of its parent, so high that the last row isn't cut.
//
//     <Node weight="1" height="0"> <ListView class="WholeRows" .../> </Node>
class WholeRows : public engine::Component {
public:
    void OnLateFrame() override;
    EXPOSE(WholeRows)
};

// Keeps a pane so high that what scrolls in it doesn't end with a cut row, as long as it doesn't begin with
// one either. For pages that phones have too, and whose rows differ in height.
//
//     <Node weight="1" height="0"> <Node class="EndsWithRow"> ... </Node> </Node>
class EndsWithRow : public engine::Component {
public:
    void OnLateFrame() override;

private:
    void NoticeChanges();
    void Fit();

    engine::Ref<engine::ScrollView> view_;  // the one in use, if it is the only one
    engine::Vec2 room_, scrolled_;          // at the last look
    bool touched_ = true;                   // what it holds, before the last layout
    bool changed_ = false;
    EXPOSE(EndsWithRow)
};

// --- What a window of at least 1600 units has room for

bool IsWindowWide();

// Parts that only a wide window shows, or only a narrow one, and the height of the row that they stand in
// there.
//
//     <PcRow class="WideParts Button Row" height="54" wide_height="48"> ... <Text name="_wide"/> </PcRow>
class WideParts : public engine::Component {
public:
    void OnShown() override { Fit(); }
    void OnResized() override;

private:
    void Fit();

    std::vector<engine::Ref<engine::Object>> _wide, _narrow;
    float wide_height_ = 0;  // 0: the usual one
    float usual_height_ = 0;
    EXPOSE(WideParts, _wide, _narrow, wide_height_)
};

// Its children stand below each other, and two by two in a wide window.
class WideGrid : public engine::Grid {
public:
    void OnShown() override;
    void OnLateFrame() override { Fit(); }  // children come and go

private:
    void Fit();
    EXPOSE(WideGrid)
};

}  // namespace pc
