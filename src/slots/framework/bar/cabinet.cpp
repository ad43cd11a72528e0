/*
 * Draws and fits what surrounds the reels. On each frame the cabinet first sizes frame and scenery
 * and then spreads the sky, and both steps change nothing while the measurements stay the same.
 * Scenery, gold title and hero paint themselves within their draw area: as a mesh with fading
 * edges, as text in bands of colour, and as a picture scaled to fit. The title keeps its text
 * layout between draws until its size, title or language changes.
 */
#include "slots/framework/bar/cabinet.h"

#include "engine/anim/tween.h"
#include "engine/content/terms.h"
#include "engine/draw/canvas.h"
#include "engine/draw/sprite.h"
#include "engine/draw/styles.h"
#include "engine/ui/ui_canvas.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/reels/symbols/symbol_picture.h"

namespace slots {

using engine::Color;
using engine::Vec2;

void SlotGauge::Set(int64_t value, int64_t total, bool immediately) {
    ShowTerm(*gaugeText, "slot_bar_of", value, total);
    // A total of zero or less gives an empty bar instead of a division by zero, and a value above
    // the total a full one.
    const float part = total > 0 ? std::clamp(float(value) / float(total), 0.f, 1.f) : 0;
    // The width never drops below the bar's own height. With 300 of room and a height of 20, "7 of
    // 10" gives 210, but "0 of 10" still gives 20.
    const float room = gaugeFilled->Parent()->Size().x, height = gaugeFilled->Size().y;
    Animate(*gaugeFilled, engine::Tween::Size({std::max(part * room, height), height}),
            {.seconds = immediately ? 0 : duration, .ease = engine::Ease::OutQuad});
}

void Cabinet::SetSky(const std::string& name) {
    if (!sky) return;
    // The style is remembered before the first change. Taking it again on a later call would store
    // a feature's sky as the cabinet's own.
    if (ownSky.empty()) ownSky = sky->Style();
    sky->SetStyle(name.empty() ? ownSky : "slot-sky-" + name);
}

// Half of what a taller screen has more goes to the reels, or of what a notch takes away.
void Cabinet::Fit() {
    if (!frame) return;
    const Vec2 room{GetObject().Size().x, frame->Parent()->Size().y};
    // The exchange stores the new room and returns the old one, so the work below runs only when a
    // measurement has changed.
    if (std::exchange(fitted, room) == room) return;
    // With the default fields, a room of 934 has 100 more than usual and the frame grows from 476
    // to 526. At 1234 half the surplus would give 676, so the upper limit of 640 holds.
    const float more = room.y - usualRoom, height = std::min(frameHeights.x + more / 2, frameHeights.y);
    frame->SetSize({frame->Size().x, height});
    if (!scenery) return;
    // From side to side, and down to behind the frame.
    const float lower = more - (height - frameHeights.x);
    // One scale serves both directions, so the larger of the two needs wins: the full width, or
    // the height plus what the frame has left over.
    scenery->SetScale(std::max(room.x / scenery->Size().x, 1 + lower / scenery->Size().y));
}

// Over the whole screen, also where a notch keeps everything else away.
void Cabinet::SpreadSky() {
    const engine::Ref<engine::UiCanvas> canvas = GetObject().GetAbove<engine::UiCanvas>();
    if (!sky || !canvas) return;
    const engine::Object& screen = canvas->GetObject();
    engine::Placement place = engine::Placement::Fill();
    place.size = screen.Size() - GetObject().Size();
    // The screen's centre goes through world space into this object's own space, so the offset
    // stays right where the cabinet is moved or scaled.
    place.position = GetObject().ToWorld().Inverse().Apply(screen.ToWorld().Apply(screen.Area().Centre())) -
                     GetObject().Area().Centre();
    const engine::Placement& now = sky->GetObject().Place();
    if (now.size != place.size || now.position != place.position) sky->GetObject().SetPlace(place);
}

// --- Scenery

// Each part has corners of its own: an upright rectangle of one colour is drawn fastest.
void Scenery::OnDraw(engine::Canvas& canvas) {
    if (GetSprite().Empty()) return;
    const engine::Rect area = DrawArea();
    // Three edges each way make four cells. With the default fades the rows lie at 0, 0.8 and 1,
    // so the upper 80% is opaque, the rest fades out, and the left column has no width.
    const float columns[]{0, fades.x, 1}, rows[]{0, 1 - fades.y, 1};
    std::vector<engine::MeshPoint> points;
    const auto add = [&](int column, int row) {
        const engine::Vec2 part{columns[column], rows[row]};
        const bool gone = (column == 0 && fades.x > 0) || (row == 2 && fades.y > 0);
        Color color = Tint();
        if (gone) color.a = 0;
        points.push_back({engine::Vec2{area.x, area.y} + area.Size() * part, part, color});
    };
    std::vector<uint16_t> triangles;
    for (const int row : {0, 1})
        for (const int column : {0, 1}) {
            // Must be read before the four points are added: the triangles count from the cell's
            // first point, and add follows the same order round the corners.
            const auto first = uint16_t(points.size());
            for (const uint16_t corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
            add(column, row), add(column + 1, row), add(column + 1, row + 1), add(column, row + 1);
        }
    canvas.DrawMesh(GetSprite(), points, triangles);
}

// --- GoldText

void GoldText::OnCreated() { engine::Terms::Changed().Add(this, &GoldText::OnLanguageChanged); }

void GoldText::OnDraw(engine::Canvas& canvas) {
    constexpr int kBands = 28;  // enough that no edge between them shows
    const engine::Rect area = DrawArea();
    // SetTitle and a change of language clear laidOutFor, which makes the sizes differ here and
    // the text be laid out again.
    if (laidOutFor != area.Size()) {
        laidOutFor = area.Size();
        engine::TextStyle style = engine::Styles::TextStyle("slot-title");
        std::string text = app::TextOfTerm(title).value_or(title);
        // Only plain Latin letters are raised. The bytes of other UTF-8 characters lie outside
        // this range and stay whole.
        for (char& letter : text)
            if (letter >= 'a' && letter <= 'z') letter = char(letter - 'a' + 'A');
        layout = engine::TextLayout(text, style,
                                    {.width = area.w,
                                     .align = engine::TextAlign::Centre,
                                     .wrap = false,
                                     .smallest_size = style.size * 0.4f});
    }
    const Vec2 size = layout.Size();
    const Vec2 at{area.x, area.Centre().y - size.y / 2};
    canvas.DrawText(layout, {at.x, at.y + 4}, {0, 0, 0, 150});
    const Color light{255, 240, 199}, dark{204, 154, 58};
    const auto mix = [](uint8_t a, uint8_t b, float part) {
        return uint8_t(float(a) + (float(b) - float(a)) * part);
    };
    // The shading spans the middle 68% of the text's height. At a height of 100 it starts 16 down,
    // and each band is about 2.4 high.
    const float top = at.y + size.y * 0.16f, band = size.y * 0.68f / kBands;
    canvas.Save();
    canvas.Clip({area.x - 8, at.y, area.w + 16, size.y});
    engine::Canvas::Place place = canvas.Here();
    // Kept aside because the loop overwrites the clip's bottom; the last band needs the full one
    // again to reach the foot of the letters.
    const int bottom = place.clip.bottom;
    for (int i = 0; i < kBands; ++i) {
        const float part = float(i) / (kBands - 1);
        // Each band ends where the next one begins: a letter's edge that is drawn twice gets notches.
        const float end = place.matrix.Apply({at.x, top + band * float(i + 1)}).y;
        place.clip.bottom = i + 1 == kBands ? bottom : std::min(int(std::lround(end)), bottom);
        canvas.GoTo(place);
        canvas.DrawText(layout, at,
                        {mix(light.r, dark.r, part), mix(light.g, dark.g, part), mix(light.b, dark.b, part)});
        // The next band starts on the very pixel row where this one ended. The first band also
        // covers all that lies above the shading.
        place.clip.top = std::max(place.clip.top, place.clip.bottom);
    }
    canvas.Restore();
}

// --- Hero

void Hero::OnDraw(engine::Canvas& canvas) {
    if (picture.empty()) return;
    const engine::Sprite sprite = FindPicture(picture);
    const Vec2 native = sprite.NativeSize();
    if (native.y <= 0) return;
    const engine::Rect area = DrawArea();
    // The smaller ratio keeps the whole picture in view: 200 by 100 in an area of 300 by 300
    // becomes 300 by 150, centred.
    const float scale = std::min(area.w / native.x, area.h / native.y);
    const Vec2 size = native * scale, middle = area.Centre();
    canvas.DrawSprite(sprite, {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y});
}

}  // namespace slots
