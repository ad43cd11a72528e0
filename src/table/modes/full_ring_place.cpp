#include "engine/core/component.h"
#include "table/model/table_info.h"
#include "table/screen/game_table.h"

namespace table {

// A second place for a panel that lies where a table of nine has seats, and one of three.
class FullRingPlace : public engine::Component {
public:
    void OnCreated() override { usual_at_ = GetObject().AnchoredPosition(); }

    // Each time: the screen of a table is used again for others.
    void OnShown() override {
        const auto view = GetObject().GetAbove<GameTable>();
        const TablePtr table = view ? view->GetTableInfo() : nullptr;
        using enum app::SeatRingType;
        const bool full = table && (table->mRingType == FullRing || table->mRingType == ThreeMax);
        GetObject().SetAnchoredPosition(full ? fullRingAt : usual_at_);
        GetObject().SetScale(full ? fullRingScale : 1);
    }

private:
    engine::Vec2 fullRingAt;
    float fullRingScale = 1;
    engine::Vec2 usual_at_;
    EXPOSE(FullRingPlace, fullRingAt, fullRingScale)
};

}  // namespace table
