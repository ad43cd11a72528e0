#include "lobby/home/widgets/item_banner.h"

#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "ui/widgets/pictures/image_loader_utility.h"

namespace lobby {
namespace {

struct Target {
    Link category;
    LinkType type = LinkType::NONE;
};
// By the server's numbers, from 0.
constexpr Target kTargets[] = {
    {Link::GameList}, {Link::Url},      {Link::GameList},     {Link::Tournament, LinkType::MTT_No},
    {Link::Notice},   {Link::News},     {Link::Live},         {Link::TV},
    {Link::Tutorial}, {Link::Rakerace}, {Link::EventRanking}, {Link::Tournament, LinkType::MTT_TAG},
    {Link::Slot},
};

}  // namespace

void ItemBanner::Set(const std::string& picture, packets::uint8 type, std::string link) {
    _type = type;
    _link = std::move(link);
    if (picture.empty()) return;
    ui::ImageLoaderUtility::LoadImage(picture, _image, [this] {
        const engine::Sprite& loaded = _image->GetSprite();
        const engine::Vec2 size = loaded.NativeSize();
        _img_background->SetTint(loaded.Render(int(size.x), int(size.y)).Pixel(0, 0));
        _img_background->Show();
        FitPicture();
    });
}

// It fills the banner, and what is too much above and below is cut off by that.
void ItemBanner::FitPicture() {
    const engine::Vec2 picture = _image->GetSprite().NativeSize(), area = GetObject().Size();
    if (picture.x <= 0 || picture.y <= 0) return;
    engine::Placement place;
    place.size = picture * std::max(area.x / picture.x, area.y / picture.y);
    _image->GetObject().SetPlace(place);
}

void ItemBanner::OnClickBanner() {
    const Target& target = kTargets[_type < std::size(kTargets) ? _type : 0];
    LobbyLinkNavigator::Instance()->Navigate({target.category, target.type, _link, this});
}

}  // namespace lobby
