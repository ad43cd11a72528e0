#pragma once
#include "engine/ui/widget.h"

namespace engine {

// Cuts off what children draw outside the object's area. Pointers miss it there as well.
class Mask : public Widget {
public:
    void OnCreated() override { GetObject().SetSorts(); }
    void OnDraw(Canvas& canvas) override;

private:
    float corner_ = 0;  // radius
    EXPOSE(Mask, corner_)
};

}  // namespace engine
