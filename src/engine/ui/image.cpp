/*
 * Draws a sprite that comes from a name in the layout or from a call of Set. OnFilled turns the
 * name into a picture, whose native size then drives the wishes for width and height and the
 * proportions in OnDraw.
 */
#include "engine/ui/image.h"

#include "engine/draw/canvas.h"

namespace engine {
namespace {

// PrintSetting uses the enum's value as an index here, so the order must match SpriteLook::Fill.
constexpr std::string_view kFills[] = {"right", "left", "down", "up", "clockwise", "counterclockwise"};

}  // namespace

bool ParseSetting(std::string_view text, SpriteLook::Fill& setting) {
    return ParseName(text, kFills, setting);
}

std::string PrintSetting(SpriteLook::Fill setting) {
    return std::string(kFills[static_cast<size_t>(setting)]);
}

void Image::Set(Sprite sprite) {
    if (picture_ == sprite) return;
    const bool resized = picture_.NativeSize() != sprite.NativeSize();
    picture_ = std::move(sprite);
    // Otherwise a later OnFilled would bring the layout's picture back.
    sprite_.clear();
    if (resized) GetObject().TouchLayout();
}

void Image::Set(std::string_view atlas, std::string_view name) { Set(Sprites::Find(atlas, name)); }

void Image::OnFilled() {
    if (sprite_.empty()) return;
    const size_t slash = sprite_.find('/');
    if (slash == sprite_.npos)
        Set("icons", sprite_);
    else
        Set(sprite_.substr(0, slash), sprite_.substr(slash + 1));
}

void Image::OnCopied(const Component& from) {
    // The name can't stand in for the picture, as Set has cleared it.
    picture_ = static_cast<const Image&>(from).picture_;
    Widget::OnCopied(from);
}

std::optional<Wish> Image::WantsWidth() {
    if (picture_.Empty()) return {};
    return Wish{picture_.NativeSize().x, picture_.NativeSize().x};
}

std::optional<Wish> Image::WantsHeight(float width) {
    const Vec2 native = picture_.NativeSize();
    if (native.x <= 0) return {};
    // Without a border, 200 by 100 at width 50 gives height 25.
    const float height = picture_.Border() == Vec2{} ? native.y * width / native.x : native.y;
    return Wish{height, height};
}

void Image::OnDraw(Canvas& canvas) {
    Rect area = DrawArea();
    if (!stretched_ && picture_.Border() == Vec2{} && !picture_.Empty()) {
        const Vec2 native = picture_.NativeSize();
        // A picture of 100 by 50 in 200 by 200 gets scale 2 and is centred, with 50 free above and
        // below.
        const float scale = std::min(area.w / native.x, area.h / native.y);
        const Vec2 size = native * scale;
        area = {area.x + (area.w - size.x) / 2, area.y + (area.h - size.y) / 2, size.x, size.y};
    }
    canvas.DrawSprite(picture_, area, {tint_, grey_, fill_, shown_, corner_, glow_});
}

}  // namespace engine
