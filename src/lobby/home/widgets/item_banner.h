#pragma once

#include "engine/ui/image.h"
#include "net/packets/core/types.h"

namespace lobby {

// One banner of the carousel.
class ItemBanner : public engine::Widget {
public:
    // `picture`: its address. `type`: the server's number for the kind of link.
    void Set(const std::string& picture, packets::uint8 type, std::string link);

    // Whether it leads to what this player can open.
    static bool IsOffered(packets::uint8 type, const std::string& link);

    void OnSized() override { FitPicture(); }

private:
    void FitPicture();
    void OnClickBanner();

    engine::Ref<engine::Image> _image;
    std::vector<engine::Ref<engine::Image>> _img_background;  // to the left and to the right of the picture
    packets::uint8 _type = 0;
    std::string _link;
    EXPOSE(ItemBanner, _image, _img_background, OnClickBanner)
};

}  // namespace lobby
