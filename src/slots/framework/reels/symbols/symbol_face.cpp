#include "slots/framework/reels/symbols/symbol_face.h"

#include <numbers>

#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/draw/styles.h"
#include "slots/framework/reels/symbols/symbol_picture.h"

namespace slots {
namespace {

using engine::Rect;
using engine::Styles;

constexpr float kLandTime = 0.35f, kVanishTime = 0.45f, kBreath = 0.9f;  // seconds
constexpr float kDim = 0.38f;

}  // namespace

void SymbolFace::SetKind(std::shared_ptr<const SymbolKind> look) {
    kind = std::move(look);
    pictureSize = {};
}

void SymbolFace::SetValue(const std::string& text) {
    value = text;
    valueWidth = -1;
}

void SymbolFace::Show(SymbolPose how) {
    shown = true;
    // The reel's bounce is shorter than the jump of what has landed.
    if (how == SymbolPose::Plain && pose == SymbolPose::Land && Age() < kLandTime) return;
    pose = how;
    since = engine::World::Get().clock.GameTime();
}

float SymbolFace::Age() const { return float(engine::World::Get().clock.GameTime() - since); }

void SymbolFace::OnDraw(engine::Canvas& canvas) {
    if (!shown || !kind || kind->blank) return;
    const Rect cell = DrawArea();
    const int32 rows = height > 0 ? height : kind->rows;
    const Rect area{cell.x, cell.y - cell.h * float(rows - 1), cell.w * float(kind->columns),
                    cell.h * float(rows)};
    if (!canvas.Sees(area)) return;

    float scale = 1, alpha = 1;
    switch (pose) {
        case SymbolPose::Plain:
            break;
        case SymbolPose::Lit:
            scale = 1 + 0.06f * std::sin(Age() / kBreath * 2 * std::numbers::pi_v<float>);
            break;
        case SymbolPose::Dim:
            alpha = kDim;
            break;
        case SymbolPose::Land:
            if (Age() < kLandTime)
                scale = 1 + 0.18f * std::sin(Age() / kLandTime * std::numbers::pi_v<float>);
            break;
        case SymbolPose::Held:
            break;
        case SymbolPose::Vanish:
            if (Age() >= kVanishTime) return;
            scale = 1 + 0.5f * Age() / kVanishTime;
            alpha = 1 - Age() / kVanishTime;
            break;
    }
    canvas.Save();
    if (pose == SymbolPose::Lit) canvas.DrawSurface(area.Grown(-2), Styles::SurfaceStyle("slot-hit"));
    if (pose == SymbolPose::Held) canvas.DrawSurface(area.Grown(-2), Styles::SurfaceStyle("slot-held"));
    if (alpha < 1) canvas.Fade(alpha);
    if (scale != 1) {
        const engine::Vec2 middle = area.Centre();
        canvas.Transform(engine::Affine::Translation(middle) * engine::Affine::Scale({scale, scale}) *
                         engine::Affine::Translation(middle * -1));
    }
    DrawPicture(canvas, area);
    if (!value.empty() || kind->coin) DrawValue(canvas, area);
    canvas.Restore();
}

void SymbolFace::DrawPicture(engine::Canvas& canvas, const Rect& area) {
    if (pictureSize != area.Size()) {
        pictureSize = area.Size();
        const SymbolPicture made = SymbolPicture::Of(kind, pictureSize);
        picture = made.plain;
        smear = made.smear;
    }
    const float reach = fast ? area.h * SymbolPicture::kSmear : 0;
    canvas.DrawSprite(fast ? smear : picture, {area.x, area.y - reach, area.w, area.h + 2 * reach});
}

// On a coin, or on the lower edge of another symbol.
void SymbolFace::DrawValue(engine::Canvas& canvas, const Rect& area) {
    if (valueWidth != area.w) {
        valueWidth = area.w;
        engine::TextStyle style = Styles::TextStyle(kind->coin ? "slot-coin" : "slot-value");
        style.size *= std::min(area.w, area.h) / 132;
        valueText = engine::TextLayout(value, style,
                                       {.width = area.w * 0.72f,
                                        .align = engine::TextAlign::Centre,
                                        .wrap = false,
                                        .smallest_size = style.size * 0.4f});
    }
    const engine::Vec2 size = valueText.Size();
    const float y = kind->coin ? area.Centre().y - size.y / 2 : area.Bottom() - size.y - area.h * 0.06f;
    canvas.DrawText(valueText, {area.Centre().x - area.w * 0.36f, y});
}

}  // namespace slots
