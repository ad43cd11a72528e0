#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace shop {

// The emblem of a VIP grade.
class VipBadge : public engine::Component {
public:
    void Set(int32_t grade, bool gray = false);

private:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::Text> _number;
    EXPOSE(VipBadge, _image, _number)
};

}  // namespace shop
