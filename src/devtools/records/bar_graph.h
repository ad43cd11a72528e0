#pragma once

#include <vector>

#include "engine/ui/widget.h"
#include "slots/framework/core/spin_record.h"

namespace devtools {

// One bar for each spin, coloured by its kind, around a line in the middle.
class BarGraph : public engine::Widget {
public:
    struct Bar {
        float height = 0;  // a part of the whole
        slots::SpinRecord::SpinType type = slots::SpinRecord::SpinType::Base;
    };
    void OnDraw(engine::Canvas& canvas) override;

    std::vector<Bar> bars;  // from the right
    int places = 1;         // that the width has room for

private:
    EXPOSE(BarGraph)
};

}  // namespace devtools
