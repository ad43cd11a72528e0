#pragma once
#include "engine/draw/marks.h"
#include "engine/ui/mask.h"

namespace engine {

// A mask at whose left and right side the content fades out: it goes on there.
class SoftSides : public Mask {
public:
    SideFade fade;
    void OnDraw(Canvas& canvas) override;
    EXPOSE(SoftSides)
};

}  // namespace engine
