/*
 * Paints a kind of symbol into memory and makes two sprites of it, a sharp one and one smeared up
 * and down. SymbolPicture::Of looks into a cache shared by all callers and turns to Make when the
 * size or language is new. Make lets DrawSymbol paint in layout units on a canvas of finer pixels,
 * then has Smeared blur the result. Plate, coin, picture, letter and ribbon are painted in that
 * order, each over the one before.
 */
#include "slots/framework/reels/symbols/symbol_picture.h"

#include <map>

#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text.h"

namespace slots {
namespace {

using engine::Canvas;
using engine::Color;
using engine::Picture;
using engine::Rect;
using engine::Sprite;
using engine::Styles;
using engine::TextLayout;
using engine::TextStyle;
using engine::Vec2;

// The atlas "emoji" names its pictures by code point.
std::string CodePointOf(std::string_view emoji) {
    // Upper case hex without a prefix: a cherry, U+1F352, gives "1F352". Only the first character
    // counts, so a variation selector behind it has no effect.
    return fmt::format("{:X}", uint32_t(engine::TakeCharacter(emoji)));
}

Rect Middle(const Rect& area, Vec2 size) {
    const Vec2 centre = area.Centre();
    return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
}

void DrawCentred(Canvas& canvas, const TextLayout& layout, const Rect& area) {
    const Rect place = Middle(area, layout.Size());
    canvas.DrawText(layout, {place.x, place.y});
}

// Beyond that, emoji lose their edges. A symbol over many cells gets a halo round its picture instead.
constexpr float kLargestPicture = 170;

constexpr float kLetterInPicture = 0.42f;  // of its usual size

// `unit` is 1 for a cell of 132 units, the usual one on a phone.
void DrawRibbon(Canvas& canvas, const std::string& word, const Rect& area, float unit) {
    TextStyle style = Styles::TextStyle("slot-word");
    style.size *= unit;
    const TextLayout layout(engine::Terms::Text(word), style,
                            {.width = area.w - 16 * unit, .wrap = false, .smallest_size = style.size / 2});
    // The ribbon follows its word but stays inside the cell: at unit 1 and a width of 132, a word
    // 60 wide gets 84, and the widest, 116, gets 128 instead of 140.
    const Vec2 size{std::min(layout.Size().x + 24 * unit, area.w - 4 * unit), 29 * unit};
    const Rect ribbon{area.Centre().x - size.x / 2, area.Bottom() - size.y - 10 * unit, size.x, size.y};
    canvas.DrawSurface(ribbon, Styles::SurfaceStyle("slot-ribbon"));
    DrawCentred(canvas, layout, ribbon);
}

void DrawSymbol(Canvas& canvas, const SymbolKind& kind, const Rect& area) {
    // Taken from the shorter side, so a symbol of 132 by 396 still has unit 1, and its parts don't
    // grow with its rows.
    const float unit = std::min(area.w, area.h) / 132;
    // Picture and letter move up to make room for the ribbon. Plate and coin stay in the middle of
    // the whole area.
    const Rect above = kind.word.empty() ? area : Rect{area.x, area.y - 11 * unit, area.w, area.h};
    if (!kind.plate.empty()) canvas.DrawSurface(area.Grown(-5 * unit), Styles::SurfaceStyle(kind.plate));
    if (kind.coin && kind.picture.empty()) {
        const float size = 112 * unit * kind.scale;
        canvas.DrawSurface(Middle(area, {size, size}), Styles::SurfaceStyle("slot-coin"));
        canvas.DrawSurface(Middle(area, {size * 0.84f, size * 0.84f}), Styles::SurfaceStyle("slot-coin-rim"));
    }
    if (!kind.picture.empty()) {
        const Sprite sprite = FindPicture(kind.picture);
        const Vec2 native = sprite.NativeSize();
        const bool isEmoji = kind.picture.find('/') == std::string::npos;
        // An emoji of scale 1 in an area of 264 by 264 wants 200, is held at 170 and gets a halo
        // of 240. Pictures from other atlases take the size they want.
        const float wanted = 100 * unit * kind.scale,
                    size = isEmoji ? std::min(wanted, kLargestPicture) : wanted;
        if (size < wanted) {
            const float halo = wanted * 1.2f;
            canvas.DrawSurface(Middle(above, {halo, halo}), Styles::SurfaceStyle("slot-halo"));
        }
        // The longer side becomes `size` and the proportions stay. A sprite without height is
        // skipped.
        if (native.y > 0)
            canvas.DrawSprite(sprite, Middle(above, native * (size / std::max(native.x, native.y))));
    }
    if (!kind.letter.empty()) {
        TextStyle style = Styles::TextStyle("slot-letter");
        style.size *= unit * kind.scale * (kind.picture.empty() ? 1 : kLetterInPicture);
        style.shadow_offset = style.shadow_offset * unit;
        style.color = kind.color;
        DrawCentred(canvas, TextLayout(kind.letter, style), above);
    }
    if (!kind.word.empty()) DrawRibbon(canvas, kind.word, area, unit);
}

// As the eye sees it rush by: each pixel is the mean of those above and below it.
Picture Smeared(const Picture& sharp, int reach) {
    // Keeps a running sum for each column: every step adds the row that enters the window and
    // takes off the one that leaves, so the cost doesn't grow with the reach. Rows outside the
    // sharp picture count as transparent, which fades out both ends.
    Picture smeared(sharp.Width(), sharp.Height() + 2 * reach);
    for (int x = 0; x < sharp.Width(); ++x) {
        uint32_t sums[4] = {};
        const auto add = [&](int y, int sign) {
            if (y < 0 || y >= sharp.Height()) return;
            const uint32_t pixel = sharp.Row(y)[x];
            // A sign of -1 wraps round as unsigned, and so does the sum, which makes this an exact
            // subtraction.
            for (int i = 0; i < 4; ++i) sums[i] += uint32_t(sign) * (pixel >> (8 * i) & 255);
        };
        for (int y = 0; y < smeared.Height(); ++y) {
            add(y, 1);
            uint32_t pixel = 0;
            // Divides before it shifts. A mean is at most 255, so each channel stays in its own
            // byte. With reach 1, a lone pixel of 90 becomes 30 in three rows.
            for (int i = 0; i < 4; ++i) pixel |= sums[i] / uint32_t(2 * reach + 1) << (8 * i);
            smeared.Row(y)[x] = pixel;
            add(y - 2 * reach, -1);
        }
    }
    return smeared;
}

constexpr float kSharpness = 2;  // pixels for a unit: enough for the densest screens

SymbolPicture Make(const SymbolKind& kind, Vec2 size) {
    // At least one pixel each way, even for an area without size.
    const int width = std::max(int(size.x * kSharpness), 1), height = std::max(int(size.y * kSharpness), 1);
    const auto canvas = Canvas::InMemory(width, height);
    canvas->Begin(kSharpness, {0, 0, 0, 0});
    DrawSymbol(*canvas, kind, {0, 0, size.x, size.y});
    canvas->End();
    const Picture sharp = canvas->Shot();
    const std::string name = "symbol " + kind.ids.front();
    // The reach is counted in pixels here: a size of 132 by 132 gives 19.8 units and thus 39
    // pixels.
    return {Sprite(name, sharp),
            Sprite(name + " fast", Smeared(sharp, int(SymbolPicture::Smear(size) * kSharpness)))};
}

}  // namespace

Sprite FindPicture(const std::string& name) {
    const size_t slash = name.find('/');
    return slash == std::string::npos ? engine::Sprites::Find("emoji", CodePointOf(name))
                                      : engine::Sprites::Find(name.substr(0, slash), name.substr(slash + 1));
}

SymbolPicture SymbolPicture::Of(const std::shared_ptr<const SymbolKind>& kind, Vec2 size) {
    struct Kept {
        std::weak_ptr<const SymbolKind> kind;
        std::map<std::tuple<int, int, size_t>, SymbolPicture> made;  // by size and language
    };
    static std::map<const SymbolKind*, Kept> all;
    // Must come before the lookup: a new kind may lie at the address of one that is gone, and
    // would get its pictures.
    std::erase_if(all, [](const auto& entry) { return entry.second.kind.expired(); });
    Kept& kept = all[kind.get()];
    kept.kind = kind;
    // Fractions are cut off, so widths of 132.2 and 132.9 share a picture. The language counts
    // because the ribbon's word is translated.
    const std::tuple key{int(size.x), int(size.y), engine::Terms::CurrentIndex()};
    const auto found = kept.made.find(key);
    if (found != kept.made.end()) return found->second;
    // Callers got copies, so emptying the map takes nothing from faces that are on show.
    if (kept.made.size() > 8) kept.made.clear();  // a window that is being resized
    return kept.made.emplace(key, Make(*kind, size)).first->second;
}

}  // namespace slots
