/*
 * Draws one symbol from the state that its setters leave behind. At each draw the cell grows to
 * the area that the kind covers, the pose and its age give scale and opacity, and then frame,
 * picture, value and badge are laid over each other. The picture and the laid-out value are kept
 * between draws and renewed only when their size, language or text has changed. Setters therefore
 * just mark them as stale, and the work is done in OnDraw.
 */
#include "slots/framework/reels/symbols/symbol_face.h"

#include <numbers>

#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/draw/styles.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbols/symbol_picture.h"

namespace slots {
namespace {

using engine::Rect;
using engine::Styles;

constexpr float kLandTime = 0.35f, kVanishTime = 0.45f, kBreath = 0.9f;  // seconds
constexpr float kDim = 0.38f;

// Compares the whole value in lower case, so "grand" counts and "grand_5" doesn't. DrawValue also
// builds a style name from it.
bool IsJackpotName(const std::string& value) {
    return value == "grand" || value == "mega" || value == "major" || value == "minor" || value == "mini";
}

// What a symbol over several reels covers besides their cells.
float GapBetweenReels(const engine::Object& symbol) {
    // The gap between the first two reels stands for all of them: reels 132 wide at x 0 and 140
    // leave 8. Reels that overlap give 0, not a negative gap.
    const engine::Ref<ReelGroup> group = symbol.GetAbove<ReelGroup>();
    if (!group || group->Column() < 2) return 0;
    const engine::Object &first = group->GetReel(0)->GetObject(), &next = group->GetReel(1)->GetObject();
    return std::max(next.LocalPosition().x - first.LocalPosition().x - first.Size().x, 0.f);
}

}  // namespace

void SymbolFace::SetKind(std::shared_ptr<const SymbolKind> look) {
    kind = std::move(look);
    // No real area has this size, so the next draw fetches the picture of the new kind.
    pictureSize = {};
}

void SymbolFace::SetValue(const std::string& text) {
    value = text;
    // No area is that wide, so the next draw lays the text out again.
    valueWidth = -1;
}

void SymbolFace::SetBadge(const std::string& text) {
    badge =
        text.empty() ? engine::TextLayout() : engine::TextLayout(text, Styles::TextStyle("slot-badge"), {});
}

void SymbolFace::Show(SymbolPose how) {
    // Set before the early return, so that a hidden face reappears even when its pose stays as it
    // is.
    shown = true;
    // The reel's bounce is shorter than the jump of what has landed.
    if (how == SymbolPose::Plain && pose == SymbolPose::Land && Age() < kLandTime) return;
    pose = how;
    // Asking for the same pose again restarts it from age 0.
    since = engine::World::Get().clock.GameTime();
}

// Subtracted as doubles and only then narrowed: a float of the whole game time would grow too
// coarse for short animations.
float SymbolFace::Age() const { return float(engine::World::Get().clock.GameTime() - since); }

void SymbolFace::OnDraw(engine::Canvas& canvas) {
    if (unclipped)
        if (const auto reel = GetObject().GetAbove<BaseReel>()) reel->Unclip(canvas);
    if (!shown || !kind || kind->blank) return;
    const Rect cell = DrawArea();
    const int32 rows = height > 0 ? height : kind->rows;
    const float gaps = kind->columns > 1 ? GapBetweenReels(GetObject()) * float(kind->columns - 1) : 0;
    // The symbol's own cell is the lowest and leftmost one. With 3 rows, a cell at y 300 that is
    // 100 high gives an area from 100 to 400.
    const Rect area{cell.x, cell.y - cell.h * float(rows - 1), cell.w * float(kind->columns) + gaps,
                    cell.h * float(rows)};
    // Tests the whole area: a tall symbol may still be in sight when its own cell isn't.
    if (!canvas.Sees(area)) return;

    float scale = 1, alpha = 1;
    switch (pose) {
        case SymbolPose::Plain:
            break;
        case SymbolPose::Lit:
            // Swings between 0.94 and 1.06, once in 0.9 seconds.
            scale = 1 + 0.06f * std::sin(Age() / kBreath * 2 * std::numbers::pi_v<float>);
            break;
        case SymbolPose::Dim:
        case SymbolPose::HeldDim:
            alpha = kDim;
            break;
        case SymbolPose::Land:
            // Half a sine wave: 1.18 at its peak after 0.175 seconds, and back at 1 as the time
            // ends, so nothing jumps. The pose stays Land afterwards, drawn at rest.
            if (Age() < kLandTime)
                scale = 1 + 0.18f * std::sin(Age() / kLandTime * std::numbers::pi_v<float>);
            break;
        case SymbolPose::Held:
            break;
        case SymbolPose::Vanish:
            // Leaves before Save, so no Restore is owed. The symbol stays invisible until Show
            // gives it another pose. Halfway, at 0.225 seconds, it has scale 1.25 and opacity 0.5.
            if (Age() >= kVanishTime) return;
            scale = 1 + 0.5f * Age() / kVanishTime;
            alpha = 1 - Age() / kVanishTime;
            break;
    }
    canvas.Save();
    // Frames and ground come before Fade and the transform, so they keep their size and full
    // strength while the picture breathes or dims.
    if (pose == SymbolPose::Lit) canvas.DrawSurface(area.Grown(-2), Styles::SurfaceStyle("slot-hit"));
    if (pose == SymbolPose::Held || pose == SymbolPose::HeldDim)
        canvas.DrawSurface(area.Grown(-2), Styles::SurfaceStyle("slot-held"));
    if (held && pose == SymbolPose::Dim) DrawGround(canvas, area);
    if (alpha < 1) canvas.Fade(alpha);
    if (scale != 1) {
        // Scales about the middle of the area; without the two translations the symbol would drift
        // away from its cell.
        const engine::Vec2 middle = area.Centre();
        canvas.Transform(engine::Affine::Translation(middle) * engine::Affine::Scale({scale, scale}) *
                         engine::Affine::Translation(middle * -1));
    }
    DrawPicture(canvas, area);
    if ((!value.empty() || kind->coin) && blur < 0.5f) DrawValue(canvas, area);
    if (badge.Characters() > 0 && blur < 0.5f) DrawBadge(canvas, area);
    canvas.Restore();
}

// The reel's own symbol mustn't shine through. The panel that darkens lies over both.
void SymbolFace::DrawGround(engine::Canvas& canvas, const Rect& area) const {
    canvas.DrawSurface(area, Styles::SurfaceStyle("slot-held-dim"));
    if (const auto group = GetObject().GetAbove<ReelGroup>())
        canvas.DrawSurface(area, Styles::SurfaceStyle(group->Ground()));
}

void SymbolFace::DrawPicture(engine::Canvas& canvas, const Rect& area) {
    if (pictureSize != area.Size() || pictureLanguage != engine::Terms::CurrentIndex()) {
        pictureSize = area.Size();
        pictureLanguage = engine::Terms::CurrentIndex();
        const SymbolPicture made = SymbolPicture::Of(kind, pictureSize);
        picture = made.plain;
        smear = made.smear;
    }
    // In between, the sharp one lies in the smeared one.
    const auto draw = [&](const engine::Sprite& sprite, float reach, float share) {
        if (share > 0)
            canvas.DrawSprite(sprite, {area.x, area.y - reach, area.w, area.h + 2 * reach},
                              {.tint = engine::Color().WithAlpha(std::min(2 * share, 1.f))});
    };
    // At least one of the two is always opaque, so the symbol never turns see-through halfway:
    // blur 0.25 gives the smeared one 0.5 and the sharp one 1, blur 0.8 gives 1 and 0.4. The reach
    // must be the one that the smeared picture was made with, or it would look stretched.
    draw(smear, SymbolPicture::Smear(area.Size()), blur);
    draw(picture, 0, 1 - blur);
}

// On a coin, or on the lower edge of another symbol. A jackpot's name lies on a medal of its colour. What
// follows an underscore says how many bets a coin is worth: from 4 on the amount stands out.
void SymbolFace::DrawValue(engine::Canvas& canvas, const Rect& area) {
    const bool jackpot = kind->coin && IsJackpotName(value);
    const float unit = std::min(area.w, area.h) / 132;
    if (valueWidth != area.w) {
        valueWidth = area.w;
        // A coin's "250_5" shows "250" in the high style, as 5 is at least 4. Without an
        // underscore `end` is npos, and substr keeps the whole text. Symbols that aren't coins
        // keep their underscores.
        const size_t end = kind->coin ? value.find('_') : std::string::npos;
        const bool high = end != std::string::npos && std::atoi(value.c_str() + end + 1) >= 4;
        engine::TextStyle style = Styles::TextStyle(jackpot      ? "slot-coin-jackpot"
                                                    : high       ? "slot-coin-high"
                                                    : kind->coin ? "slot-coin"
                                                                 : "slot-value");
        style.size *= unit;
        std::string text = value.substr(0, end);
        if (jackpot)
            for (char& letter : text) letter = char(std::toupper(uint8_t(letter)));
        valueText = engine::TextLayout(text, style,
                                       {.width = area.w * 0.72f,
                                        .align = engine::TextAlign::Centre,
                                        .wrap = false,
                                        .smallest_size = style.size * 0.4f});
    }
    const engine::Vec2 size = valueText.Size(), middle = area.Centre();
    if (jackpot && kind->picture.empty()) {
        const float medal = 94 * unit * kind->scale;
        canvas.DrawSurface({middle.x - medal / 2, middle.y - medal / 2, medal, medal},
                           Styles::SurfaceStyle("slot-coin-" + value));
    }
    const float y = kind->coin ? middle.y - size.y / 2 : area.Bottom() - size.y - area.h * 0.06f;
    // Starts at the left edge of the text's box, in which the layout centres it: 0.36 is half of
    // the 0.72 above, and the two must change together.
    canvas.DrawText(valueText, {middle.x - area.w * 0.36f, y});
}

// At the upper right corner, larger than its text.
void SymbolFace::DrawBadge(engine::Canvas& canvas, const Rect& area) {
    const engine::Vec2 text = badge.Size();
    // Never narrower than high: a text of 6 by 20 gets a plate of 28 by 28, one of 30 by 20 gets
    // 50 by 28.
    const float height = text.y + 8, width = std::max(text.x + 20, height);
    const Rect plate{area.x + area.w - width - 2, area.y + 2, width, height};
    canvas.DrawSurface(plate, Styles::SurfaceStyle("slot-badge"));
    canvas.DrawText(badge, plate.Centre() - text * 0.5f);
}

}  // namespace slots
