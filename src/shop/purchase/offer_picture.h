#pragma once

#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "shop/model/list_item_info.h"

namespace shop {

// What an offer looks like: its picture on a plate in the colour of its kind.
class OfferPicture : public engine::Surface {
public:
    void Set(const ListItemInfo& offer);

private:
    engine::Ref<engine::Image> _imageItem;
    EXPOSE(OfferPicture, _imageItem)
};

}  // namespace shop
