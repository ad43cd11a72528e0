#pragma once

#include "engine/ui/image.h"

namespace lobby {

// A banner that leads to a web page or to a tournament.
class gridItem_Banner : public engine::Component {
public:
    void UpdateInfo(int index, int type, std::string link, const engine::Sprite& sprite);
    int GetIndex() const { return _index; }
    void OnClickBanner();

    // Of "English,traditional,simplified" the part for the player's language, and else the first.
    static std::string GetLocalizeItemName(const std::string& promotionId);
    static int GetGameType(std::string_view code);  // the server's number as a page of the older lists

private:
    engine::Ref<engine::Image> _imageBanner;
    int _index = 0, _type = -1;
    std::string _link;
    EXPOSE(gridItem_Banner, _imageBanner, OnClickBanner)
};

}  // namespace lobby
