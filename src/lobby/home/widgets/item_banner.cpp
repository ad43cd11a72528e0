/*
 * Shows a banner's picture, continues its edges to both sides and follows its link on a click. Set
 * stores the link and starts loading; once the picture is there, its outermost columns become the
 * two backgrounds and FitPicture places all three. A change of size places them again. The click
 * and IsOffered read the server's number through the same table.
 */
#include "lobby/home/widgets/item_banner.h"

#include "engine/data/numbers.h"
#include "lobby/home/widgets/links/game_lists.h"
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

// The table ends at 12, so 13 and above fall back to entry 0, a list of games.
const Target& TargetOf(packets::uint8 type) { return kTargets[type < std::size(kTargets) ? type : 0]; }

}  // namespace

bool ItemBanner::IsOffered(packets::uint8 type, const std::string& link) {
    // Only lists of games can be closed to a player; other kinds pass. `lobby::` is needed to
    // reach the free function, as the member's own name hides it.
    return TargetOf(type).category != Link::GameList ||
           lobby::IsOffered(LinkTypeConverter(engine::NumberOr0<packets::int32>(link)));
}

void ItemBanner::Set(const std::string& picture, packets::uint8 type, std::string link) {
    _type = type;
    _link = std::move(link);
    // The type and link are already stored, so a banner without a picture still leads to its
    // target.
    if (picture.empty()) return;
    ui::ImageLoaderUtility::LoadImage(picture, _image, [this] {
        const engine::Sprite& loaded = _image->GetSprite();
        const engine::Vec2 size = loaded.NativeSize();
        // `right` is the index of the last column: for a picture 800 wide it is 799, and the full
        // 800 are rendered below.
        const int right = int(size.x) - 1, height = int(size.y);
        const engine::Picture pixels = loaded.Render(right + 1, height);
        _img_background.front()->Set({loaded.Name() + " left", pixels.Cropped(0, 0, 1, height)});
        _img_background.back()->Set({loaded.Name() + " right", pixels.Cropped(right, 0, 1, height)});
        FitPicture();
    });
}

// It fills the banner, which cuts off what is too much above and below, but never the words in its middle: in
// a very wide banner its outermost pixels go on to both sides.
void ItemBanner::FitPicture() {
    const engine::Vec2 picture = _image->GetSprite().NativeSize(), area = GetObject().Size();
    // The size may be set before a picture has come, and the scales below divide by the picture's
    // sides.
    if (picture.x <= 0 || picture.y <= 0) return;
    constexpr float kLeastSeen = 0.66f;  // of the height
    const float scale = std::max(area.x / picture.x, area.y / picture.y);
    engine::Placement place;
    // A picture of 720 by 240 in an area of 1440 by 240 would need scale 2 to fill it, leaving
    // half its height in sight. The limit is 1 / 0.66, about 1.52, so it becomes about 1091 by
    // 364, and the edge columns fill the rest.
    place.size = picture * std::min(scale, area.y / picture.y / kLeastSeen);
    _image->GetObject().SetPlace(place);
    const engine::Vec2 height{0, place.size.y};
    // Both get the picture's height, so that their rows line up with its own.
    _img_background.front()->GetObject().SetPlace({.anchor_min = {0, 0.5f}, .size = height});
    _img_background.back()->GetObject().SetPlace({.anchor_max = {1, 0.5f}, .size = height});
}

void ItemBanner::OnClickBanner() {
    const Target& target = TargetOf(_type);
    LobbyLinkNavigator::Instance()->Navigate({target.category, target.type, _link, this});
}

}  // namespace lobby
