/*
 * Checks that a canvas which repaints only what changed ends with the same pixels as one that
 * repaints everything, and that the region it reports as changed is no larger than expected. The
 * long tests draw each frame twice: the canvas that gets Invalidate() first gives the wanted
 * result, the other may reuse its last frame. Scene supplies most frames from a seeded random
 * source. Changed() is read after End(), and PixelsOf() turns it into a number. The last test
 * leaves the canvas out and checks which scales RasterScales picks from frame to frame.
 */
#include <gmock/gmock.h>

#include <random>

#include "engine/draw/canvas.h"

namespace engine {
namespace {

constexpr int kWidth = 302, kHeight = 238;

// Things of every kind that the canvas draws, which come, go, move and change their order.
class Scene {
public:
    Scene() {
        for (int i = 0; i < 30; ++i) things_.push_back(NewThing());
    }

    // Makes one random change. The list starts with 30 things and an erase needs more than 20, so
    // it never gets empty and Below() never divides by zero.
    void Change() {
        const auto place = things_.begin() + Below(things_.size());
        // Turn and scale return to exactly 0 and 1 half of the time, so things at rest get drawn
        // as well as turned and scaled ones.
        const std::function<void()> changes[] = {
            [&] {
                place->at = place->at + Vec2{Between(-6, 6), Between(-6, 6)};
            },
            [&] { place->turn = Below(2) ? 0 : Between(-40, 40); },
            [&] { place->scale = Below(2) ? 1 : Between(0.4f, 2); },
            [&] { place->alpha = Between(0, 1); },
            [&] { place->part = Between(0, 1); },
            [&] { place->color = NewThing().color; },
            [&] { std::swap(*place, things_[Below(things_.size())]); },
            [&] { things_.insert(place, NewThing()); },
            [&] { things_.size() > 20 ? void(things_.erase(place)) : void(); },
        };
        // Runs just one of the nine entries, since an insert or erase makes place invalid for a
        // second one. With 20 things the last entry does nothing, so a call may leave the scene as
        // it was.
        changes[Below(std::size(changes))]();
    }

    // Unseen marks in front move all others to new places, so the canvas keeps none from the last frame.
    Picture DrawOn(Canvas& canvas, int unseen_marks = 0) const {
        canvas.Begin();
        for (int i = 0; i < unseen_marks; ++i) canvas.FillRect({0, 0, 1, 1}, {0, 0, 0, 0});
        DrawAllOn(canvas);
        canvas.End();
        return canvas.Shot();
    }
    // Draws in list order, later things over earlier ones. It has no Begin() or End() of its own,
    // so a caller can put two scenes and other marks into one frame.
    void DrawAllOn(Canvas& canvas) const {
        for (size_t i = 0; i < things_.size(); ++i) {
            if (i % 4 == 0) canvas.Save();  // a mask or clip holds for the rest of its four
            Draw(canvas, things_[i]);
            if (i % 4 == 3) canvas.Restore();
        }
        // Closes a last group that the loop left open. With 30 things that group holds only things
        // 28 and 29; with 28 things the loop has closed all seven groups itself.
        if (things_.size() % 4 != 0) canvas.Restore();
    }

private:
    // The field part runs from 0 to 1 and means something else for each kind: the size of a mask's
    // or surface's corners, how much of a sprite shows, the sweep of an arc, or the digits of a
    // text.
    struct Thing {
        size_t kind;
        Vec2 at, size;
        Color color;
        float turn = 0, scale = 1, alpha = 1, part = 1;
    };

    static void Draw(Canvas& canvas, const Thing& thing) {
        const Rect area{0, 0, thing.size.x, thing.size.y}, window{thing.at.x - 90, thing.at.y - 90, 200, 180};
        // Masks and clips return before the Save() below. Inside it, the Restore() at the end
        // would drop them before they touched another thing. Their window follows the thing's
        // place but not its turn or scale.
        if (thing.kind == 0) return canvas.Mask(window, 60 * thing.part);
        if (thing.kind == 1) return canvas.Clip(window);
        canvas.Save();
        canvas.Transform(Affine::Translation(thing.at) * Affine::Rotation(thing.turn) *
                         Affine::Scale({thing.scale, thing.scale}));
        canvas.Fade(thing.alpha);
        const Sprite chip = Sprites::Find("chips", "red");
        const SurfaceStyle box{.from = thing.color,
                               .radius = 12 * thing.part,
                               .shadow = {0, 0, 0, 200},
                               .shadow_y = 4,
                               .shadow_blur = 9};
        const TextStyle letters{
            .size = 22, .color = thing.color, .outline = {0, 0, 0, 255}, .outline_width = 2};
        const MeshPoint points[] = {
            {{0, 0}, {0, 0}, {}}, {{area.w, 9}, {1, 0}, thing.color}, {{5, area.h}, {0, thing.part}, {}}};
        const uint16_t triangle[] = {0, 1, 2};
        const std::function<void()> kinds[] = {
            [&] { canvas.FillRect(area, thing.color); },
            [&] { canvas.DrawSurface(area, box); },
            [&] {
                canvas.DrawSprite(chip, area,
                                  {.tint = thing.color, .shown = thing.part, .glow = thing.at.x < 99});
            },
            [&] {
                canvas.DrawSprite(chip, area, {.fill = SpriteLook::Fill::Clockwise, .shown = thing.part});
            },
            [&] { canvas.DrawText(TextLayout(fmt::format("Åjf {:.2f}", thing.part), letters), {}); },
            [&] { canvas.DrawArc({}, area.w / 2, 0, 360 * thing.part, 5, thing.color); },
            [&] { canvas.DrawMesh(chip, points, triangle); },
        };
        // Kinds 0 and 1 have returned above. The 21 kinds from 2 to 22 fall on the seven entries
        // three times each, so every entry is equally likely; a new entry should come with a new
        // limit in NewThing().
        kinds[thing.kind % std::size(kinds)]();
        canvas.Restore();
    }

    Thing NewThing() {
        const auto channel = [&] { return static_cast<uint8_t>(Below(256)); };
        // Values in braces are evaluated from left to right, so the random numbers go to the
        // fields in a fixed order. The alpha of 230 lets what lies behind a thing shine through.
        return {Below(23),
                {Between(-20, kWidth), Between(-20, kHeight)},
                {Between(8, 90), Between(8, 70)},
                {channel(), channel(), channel(), 230}};
    }
    size_t Below(size_t end) { return random_() % end; }
    float Between(float low, float high) { return std::uniform_real_distribution(low, high)(random_); }

    // A fixed seed repeats the same scene in each run, and two new scenes start out equal. The
    // standard fixes the numbers of mt19937 but not how uniform_real_distribution uses them, so
    // another standard library may give other scenes.
    std::mt19937 random_{7};
    std::vector<Thing> things_;
};

// Adds up the areas of the region's rectangles, with right and bottom exclusive. The sum is a
// count of pixels only as long as the rectangles don't overlap.
int PixelsOf(const Region& region) {
    int count = 0;
    region.ForEach(region.Frame(),
                   [&](const PixelRect& r) { count += (r.right - r.left) * (r.bottom - r.top); });
    return count;
}

TEST(ChangedParts, GiveTheSamePixelsAsDrawingItAll) {
    // Both canvases see the same frames, so they rasterise at the same scales.
    const auto partial = Canvas::InMemory(kWidth, kHeight), whole = Canvas::InMemory(kWidth, kHeight);
    Scene scene;
    constexpr int kFrames = 600;
    int drawn = 0;
    for (int frame = 0; frame < kFrames; ++frame) {
        // Makes 0, 1, 2 or 3 changes, so every fourth frame repeats the scene of the one before.
        for (int i = 0; i < frame % 4; ++i) scene.Change();
        whole->Invalidate();
        // Odd frames put 200 unseen marks in front, on the whole canvas only. The scene doesn't
        // change between the two drawings, so any difference comes from what the partial canvas
        // kept.
        const Picture wanted = scene.DrawOn(*whole, frame % 2 * 200), got = scene.DrawOn(*partial);
        drawn += PixelsOf(partial->Changed());
        for (int y = 0; y < kHeight; ++y)
            for (int x = 0; x < kWidth; ++x)
                ASSERT_EQ(got.Row(y)[x], wanted.Row(y)[x]) << "frame " << frame << " at " << x << ", " << y;
    }
    // The average must stay below a third of 302 x 238 pixels, which is 23958. Without this check
    // a canvas that repaints everything would pass, too.
    EXPECT_LT(drawn / kFrames, kWidth * kHeight / 3) << "most of a frame is left as it is";
}

TEST(ChangedParts, AreOnlyTheLettersThatATextChanges) {
    const auto canvas = Canvas::InMemory(kWidth, kHeight);
    const auto changed = [&](const std::string& text) {
        canvas->Begin();
        canvas->DrawText(TextLayout(text, {.size = 30}), {20, 20});
        canvas->End();
        return PixelsOf(canvas->Changed());
    };
    // Only sets the frame that the next one is compared with; its own count is of no use.
    changed("Starts in 12:58");
    // The two calls run in this order, and each is compared with the text before it: first only 8
    // becomes 9, then "Starts in" becomes "Stands at" while the time stays.
    const int last_letter = changed("Starts in 12:59"), others = changed("Stands at 12:59");
    EXPECT_GT(last_letter, 0);
    EXPECT_LT(last_letter * 3, others);
}

TEST(ChangedParts, IncludeLettersThatAClipUncovers) {
    const auto canvas = Canvas::InMemory(kWidth, kHeight);
    const auto changed = [&](float height) {
        canvas->Begin();
        canvas->Clip({0, 0, kWidth, height});
        // The text is the same in both frames and only the clip grows, from 60 to the full height.
        // "Text" stands on the fifth line, which the first clip cuts off.
        canvas->DrawText(TextLayout("Title\n\n\n\nText", {.size = 20}), {20, 20});
        canvas->End();
        return PixelsOf(canvas->Changed());
    };
    changed(60);
    EXPECT_GT(changed(kHeight), 0);
}

TEST(ChangedParts, StandOnAGroundThatIsPaintedOnce) {
    const auto partial = Canvas::InMemory(kWidth, kHeight), whole = Canvas::InMemory(kWidth, kHeight);
    Scene behind, before;
    for (int frame = 0; frame < 400; ++frame) {
        const auto draw = [&](Canvas& canvas) {
            canvas.Begin(1, {9, 60, 30});
            canvas.Save();
            // Holds for frames 61 to 89 of every 90, so the ground gets and loses a mask while its
            // things may stay the same.
            if (frame % 90 > 60) canvas.Mask({10, 10, 250, 200}, 30);
            behind.DrawAllOn(canvas);
            if (frame % 40 > 30) canvas.FillRect({60, 60, 20, 20}, {0, 0, 200, 100});
            canvas.Restore();
            // Covers the whole frame in a colour that differs from the last frame's, as the cast
            // only wraps from 255 to 0. So what lies in front changes everywhere in each frame,
            // while the ground behind often doesn't.
            canvas.FillRect({0, 0, kWidth, kHeight}, {static_cast<uint8_t>(frame), 0, 0, 40});
            before.DrawAllOn(canvas);
            canvas.End();
            return canvas.Shot();
        };
        if (frame % 3 == 0) before.Change();
        if (frame % 7 == 0) behind.Change();
        whole->Invalidate();
        const Picture wanted = draw(*whole), got = draw(*partial);
        for (int y = 0; y < kHeight; ++y)
            ASSERT_TRUE(std::equal(got.Row(y), got.Row(y) + kWidth, wanted.Row(y))) << frame << " at " << y;
    }
}

TEST(ChangedParts, AreNoneInAFrameLikeTheLastOne) {
    const auto canvas = Canvas::InMemory(kWidth, kHeight);
    const Scene scene;
    scene.DrawOn(*canvas);
    scene.DrawOn(*canvas);
    EXPECT_TRUE(canvas->Changed().Empty());
    canvas->Invalidate();
    scene.DrawOn(*canvas);
    EXPECT_EQ(PixelsOf(canvas->Changed()), kWidth * kHeight);
}

TEST(ChangedParts, AreNoneBehindWhatFillsTheFrame) {
    const auto canvas = Canvas::InMemory(kWidth, kHeight);
    // Draws two frames in which only the red mark moves, from x = 10 to 11, and tells whether the
    // second one changed. The first frame takes up the change of page since the last call.
    const auto changes = [&](const SurfaceStyle& page, float inset) {
        for (int frame = 0; frame < 2; ++frame) {
            canvas->Begin();
            canvas->Save();
            canvas->Mask({5, 5, 90, 90}, 8);
            canvas->FillRect({10.0f + frame, 10, 20, 20}, {255, 0, 0});
            canvas->Restore();
            canvas->DrawSurface(Rect{0, 0, kWidth, kHeight}.Grown(-inset), page);
            canvas->DrawSurface({50, 50, 30, 30}, {.from = {0, 0, 255}, .to = {0, 0, 255}, .radius = 5});
            canvas->End();
        }
        return !canvas->Changed().Empty();
    };
    const Color green{0, 60, 0}, glass{0, 60, 0, 250};
    EXPECT_FALSE(changes({.from = green, .to = green}, 0));
    EXPECT_EQ(canvas->Shot().Pixel(15, 15), green);
    // The mark lies under the page in these cases as well, but the page no longer hides the whole
    // frame: it leaves an edge of 2, has an alpha of 250 at one end, or has round corners.
    EXPECT_TRUE(changes({.from = green, .to = green}, 2));
    EXPECT_TRUE(changes({.from = green, .to = glass}, 0));
    EXPECT_TRUE(changes({.from = green, .to = green, .radius = 9}, 0));
}

TEST(ChangedParts, LeaveOutWhatLiesBetweenOneMarkThatGoesAndOneThatComes) {
    const auto canvas = Canvas::InMemory(kWidth, kHeight);
    for (const bool first : {true, false}) {
        canvas->Begin();
        if (first) canvas->FillRect({0, 0, 10, 10}, {255, 0, 0});
        canvas->FillRect({0, 0, kWidth, kHeight}, {0, 0, 255, 100});
        if (!first) canvas->FillRect({60, 50, 10, 10}, {255, 0, 0});
        canvas->End();
    }
    // Two marks of 10 x 10 make 200. One rectangle around both would have 70 x 60 = 4200 pixels,
    // and the blue sheet, which moves from second to first place in the order, must not count.
    EXPECT_EQ(PixelsOf(canvas->Changed()), 200);
}

TEST(RasterScales, AreExactAtRestAndFewInMotion) {
    RasterScales scales;
    scales.NextFrame(1);
    EXPECT_FLOAT_EQ(scales.For(Affine::Scale({0.8f, 0.8f})), 0.8f) << "a screenshot has only one frame";

    // The second card has the scale that the first one had a frame before.
    const auto card = [](float x, int age) {
        const float scale = 0.6f + 0.05f * age;
        return Affine::Translation({x, 0}) * Affine::Scale({scale, scale});
    };
    const auto next_frame = [&] {
        scales.NextFrame(1);
        scales.For({});  // the ground
    };
    next_frame();
    for (int frame = 1; frame <= 12; ++frame) {
        next_frame();
        // In frame 2 the first card has 0.7 and the second 0.65, which was the first one's scale
        // in frame 1. Taking that for a card at rest would give 0.65 instead of 1.
        EXPECT_EQ(scales.For(card(0, frame)), 1);
        EXPECT_EQ(scales.For(card(50, frame - 1)), 1);
    }
    for (const float x : {0, 7}) {
        // Age 12 gives 0.6 + 0.05 * 12 = 1.2, the scale that the first card had in the last frame.
        // Only the place differs when x becomes 7.
        next_frame();
        EXPECT_FLOAT_EQ(scales.For(card(x, 12)), 1.2f) << "it rests, and then moves without growing";
    }

    // Another scene, and then a window that is being sized.
    const auto ground_at = [&](float scale) {
        scales.NextFrame(1);
        return scales.For(Affine::Scale({scale, scale}));
    };
    next_frame();
    // The jump from 1 to 0.7 gets its exact scale at once. Steps of 0.02 count as motion and give
    // 1, until 0.76 comes a second time.
    EXPECT_FLOAT_EQ(ground_at(0.7f), 0.7f);
    for (const float scale : {0.72f, 0.74f, 0.76f}) EXPECT_EQ(ground_at(scale), 1);
    EXPECT_FLOAT_EQ(ground_at(0.76f), 0.76f);
}

}  // namespace
}  // namespace engine
