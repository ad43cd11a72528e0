#pragma once

#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

class BettingControls;
class MultiBtnCard;

// The plate of a table that has taken the place of another by itself.
class TableArrival : public engine::Component {
public:
    static constexpr double kTime = 1.5;
    void Play(const TableInfo& table);

    void OnHidden() override { plate_->SetActive(false); }

private:
    const BettingControls& Amounts() const;
    engine::Routine Show(bool were_open);

    engine::Ref<engine::Object> plate_, above_buttons_, over_name_;
    engine::Ref<engine::Text> name_;
    std::vector<engine::Ref<MultiBtnCard>> cards_;
    engine::RoutineSlot showing_;
    EXPOSE(TableArrival, plate_, above_buttons_, over_name_, name_, cards_)
};

}  // namespace table
