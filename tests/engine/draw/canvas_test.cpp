/*
 * Draws small scenes into a canvas in memory and looks at single pixels of the result. Drawn runs
 * a whole frame on a black ground and returns its picture; the tests choose pixels whose colour
 * can be worked out from the shapes, the transform and the blending. Coordinates in draw calls are
 * units, those in pictures are pixels, and the scale of the frame lies between them. The last two
 * tests are about textures kept from frame to frame.
 */
#include "engine/draw/canvas.h"

#include <gmock/gmock.h>

#include "engine/draw/texture_cache.h"
#include "tests/engine/draw/sheet.h"

namespace engine {
namespace {

constexpr Color kBlack{0, 0, 0, 255}, kRed{255, 0, 0, 255}, kBlue{0, 0, 255, 255};

// Colours come close to what was asked for; how close depends on rounding.
MATCHER_P(Near, color, "") {
    *result_listener << "is " << int{arg.r} << ' ' << int{arg.g} << ' ' << int{arg.b};
    // Each channel may be off by up to 3. Alpha isn't compared.
    return std::abs(arg.r - color.r) < 4 && std::abs(arg.g - color.g) < 4 && std::abs(arg.b - color.b) < 4;
}

class CanvasTest : public testing::Test {
protected:
    // The scale turns units into pixels: at 2, the unit 10 lies at pixel 20.
    Picture Drawn(const std::function<void(Canvas&)>& draw, float scale = 1) {
        canvas_->Begin(scale, kBlack);
        draw(*canvas_);
        canvas_->End();
        return canvas_->Shot();
    }

    static Sprite Halves() {  // red above blue
        Picture picture(40, 40);
        for (int y = 0; y < 40; ++y)
            for (int x = 0; x < 40; ++x) picture.SetPixel(x, y, y < 20 ? kRed : kBlue);
        return Sprite("halves", picture);
    }

    // GoogleTest makes a new fixture for each test, so no test sees the canvas of another.
    std::unique_ptr<Canvas> canvas_ = Canvas::InMemory(100, 100);
};

TEST_F(CanvasTest, SurfacesHaveRoundCornersLinesAndGradients) {
    const SurfaceStyle style{
        .from = kRed, .to = kBlue, .radius = 999, .line = {255, 255, 255, 255}, .line_width = 4};
    const Picture shot = Drawn([&](Canvas& canvas) { canvas.DrawSurface({10, 10, 40, 40}, style); }, 2);
    EXPECT_THAT(shot.Pixel(22, 22), Near(kBlack));  // corner
    EXPECT_THAT(shot.Pixel(60, 23), Near(Color{255, 255, 255}));
    EXPECT_THAT(shot.Pixel(60, 60), Near(Color{128, 0, 128}));
    EXPECT_GT(shot.Pixel(60, 32).r, 200);
    EXPECT_GT(shot.Pixel(60, 88).b, 200);
}

TEST_F(CanvasTest, MovesFadesAndClipsHoldUntilRestored) {
    const Picture shot = Drawn([](Canvas& canvas) {
        canvas.Save();
        // The turn takes the point (x, y) to the pixel (50 - y, 50 + x). The pixel (45, 55) is
        // thus the point (5, 5), and (45, 75) is (25, 5), which the clip of 20 units cuts off.
        canvas.Transform(Affine::Translation({50, 50}) * Affine::Rotation(90));
        canvas.Fade(0.5f);
        canvas.Clip({0, 0, 20, 20});
        EXPECT_TRUE(canvas.Sees({5, 5, 5, 5}));
        EXPECT_FALSE(canvas.Sees({30, 0, 5, 5}));
        canvas.FillRect({0, 0, 30, 10}, kRed);
        canvas.Restore();
        // After Restore neither the move, the fade nor the clip is left: the blue is at the corner
        // of the canvas and in full strength.
        canvas.FillRect({0, 0, 10, 10}, kBlue);
    });
    EXPECT_THAT(shot.Pixel(45, 55), Near(Color{128, 0, 0}));
    EXPECT_THAT(shot.Pixel(45, 75), Near(kBlack));  // clipped
    EXPECT_THAT(shot.Pixel(55, 55), Near(kBlack));
    EXPECT_THAT(shot.Pixel(5, 5), Near(kBlue));
}

TEST_F(CanvasTest, AClipKeepsTheWholePanelThatFillsIt) {
    const Rect area{2, 2, 21, 21};  // 1.6 to 18.4 pixels, drawn from 2 to 19
    const Picture shot = Drawn(
        [&](Canvas& canvas) {
            canvas.Clip(area);
            canvas.DrawSurface(area, {.from = kRed, .to = kRed, .line = kBlue, .line_width = 1});
        },
        0.8f);
    EXPECT_THAT(shot.Pixel(17, 10), Near(kRed));
    // The clip ends at 18.4, within pixel 18. That pixel holds the panel's right line and must not
    // be lost to the clip.
    EXPECT_THAT(shot.Pixel(18, 10), Near(kBlue));
    EXPECT_THAT(shot.Pixel(10, 18), Near(kBlue));
}

TEST_F(CanvasTest, MasksCutRoundCornersOutOfAllBelowThem) {
    const Picture shot = Drawn([](Canvas& canvas) {
        canvas.Save();
        canvas.Mask({10, 10, 80, 80}, 40);
        canvas.FillRect({0, 0, 100, 100}, kRed);
        canvas.Save();
        // A circle of radius 10 within one of radius 40. The pixel (41, 41) is about 12 from the
        // centre, so the inner mask keeps the blue away and the red below stays.
        canvas.Mask({40, 40, 20, 20}, 10);
        canvas.FillRect({0, 0, 100, 100}, kBlue);
        canvas.Restore();
        canvas.Restore();
    });
    EXPECT_THAT(shot.Pixel(14, 14), Near(kBlack));
    EXPECT_THAT(shot.Pixel(50, 14), Near(kRed));
    EXPECT_THAT(shot.Pixel(41, 41), Near(kRed));
    EXPECT_THAT(shot.Pixel(50, 50), Near(kBlue));

    const Picture faded = Drawn([](Canvas& canvas) {
        // The right 40 units, from 50 to 90, fade to nothing. The middle of pixel 70 is 19.5 units
        // from the edge: 19.5 / 40 of 255 is 124.
        canvas.Mask({10, 10, 80, 80}, 0, {.left = 0, .right = 40});
        canvas.FillRect({0, 0, 100, 100}, kRed);
    });
    EXPECT_THAT(faded.Pixel(10, 50), Near(kRed));
    EXPECT_THAT(faded.Pixel(49, 50), Near(kRed));
    EXPECT_THAT(faded.Pixel(70, 50), Near(Color{124, 0, 0}));
    EXPECT_THAT(faded.Pixel(89, 50), Near(kBlack));
}

TEST_F(CanvasTest, SpritesAreShownInPartTintedGreyOrMirrored) {
    struct Case {
        SpriteLook look;
        Vec2 scale;
        Color upper_left, lower_right;
    };
    using Fill = SpriteLook::Fill;
    // Blue looks darker than red, so the same conversion gives it only 28.
    const Color grey{77, 77, 77};  // as light as red looks
    // The sprite covers pixels 30 to 70, so the two samples lie in its red upper left and its blue
    // lower right. Half a fill to the right shows the left half, half a fill upwards the lower
    // one. Clockwise starts at the top and shows the right half first, counter-clockwise the left.
    // A tint multiplies the channels: blue times 0 is black.
    const Case cases[] = {
        {{}, {1, 1}, kRed, kBlue},
        {{}, {1, -1}, kBlue, kRed},
        {{.tint = {128, 255, 0}}, {1, 1}, {128, 0, 0}, kBlack},
        {{.grey = true}, {1, 1}, grey, {28, 28, 28}},
        {{.fill = Fill::Right, .shown = 0.5f}, {1, 1}, kRed, kBlack},
        {{.fill = Fill::Up, .shown = 0.5f}, {1, 1}, kBlack, kBlue},
        {{.fill = Fill::Clockwise, .shown = 0.5f}, {1, 1}, kBlack, kBlue},
        {{.fill = Fill::CounterClockwise, .shown = 0.5f}, {1, 1}, kRed, kBlack},
        {{.shown = 0}, {1, 1}, kBlack, kBlack},
    };
    const Sprite sprite = Halves();
    for (const Case& c : cases) {
        const Picture shot = Drawn([&](Canvas& canvas) {
            // The sprite lies around the origin, so a negative scale mirrors it in place instead
            // of moving it away.
            canvas.Transform(Affine::Translation({50, 50}) * Affine::Scale(c.scale));
            canvas.DrawSprite(sprite, {-20, -20, 40, 40}, c.look);
        });
        // The index comes from the address, so c has to stay a reference into the array.
        const size_t number = &c - cases;
        EXPECT_THAT(shot.Pixel(40, 40), Near(c.upper_left)) << number;
        EXPECT_THAT(shot.Pixel(60, 60), Near(c.lower_right)) << number;
    }
}

TEST_F(CanvasTest, GlowAddsLightAlsoThroughMasksAndStopsAtWhite) {
    const Sprite sprite = Halves();
    // With glow the colour is added to what is below: 100 + 200 stops at 255, and 20 + 60 is 80.
    // The fade halves only the added light: 100 + 100 is 200, and 20 + 30 is 50.
    const SurfaceStyle light{.from = {200, 60, 0}, .to = {200, 60, 0}, .glow = 1};
    const Picture shot = Drawn([&](Canvas& canvas) {
        canvas.FillRect({0, 0, 100, 100}, {100, 20, 10});
        // The tint comes first: red becomes 100 and is added to the 100 below.
        canvas.DrawSprite(sprite, {0, 0, 40, 40}, {.tint = {100, 255, 255}, .glow = true});
        canvas.Save();
        canvas.Mask({50, 0, 50, 100}, 10);
        canvas.DrawSurface({50, 10, 50, 40}, light);
        canvas.Fade(0.5f);
        canvas.DrawSurface({50, 60, 50, 30}, light);
        canvas.Restore();
    });
    EXPECT_THAT(shot.Pixel(20, 10), Near(Color{200, 20, 10}));
    EXPECT_THAT(shot.Pixel(20, 30), Near(Color{100, 20, 255}));
    EXPECT_THAT(shot.Pixel(75, 30), Near(Color{255, 80, 10}));
    EXPECT_THAT(shot.Pixel(75, 75), Near(Color{200, 50, 10}));
}

TEST_F(CanvasTest, LinesAreDrawnAsFarAsTheyAreShown) {
    // The line is 160 units long and three quarters are 120: the whole upper side and 40 units
    // down, to y = 50. With a width of 6 it ends 3 units from its middle, well before y = 16.
    const Vec2 corner[] = {{10, 10}, {90, 10}, {90, 90}};
    const Picture shot = Drawn([&](Canvas& canvas) { canvas.DrawLine(corner, 6, kRed, 0.75f); });
    EXPECT_THAT(shot.Pixel(50, 10), Near(kRed));
    EXPECT_THAT(shot.Pixel(90, 40), Near(kRed));
    EXPECT_THAT(shot.Pixel(90, 60), Near(kBlack));
    EXPECT_THAT(shot.Pixel(50, 16), Near(kBlack));
}

TEST_F(CanvasTest, MeshesCoverEachPixelOnce) {
    const MeshPoint points[] = {{{10, 10}, {}, {255, 0, 0, 128}},
                                {{81, 17}, {}, {255, 0, 0, 128}},
                                {{90, 90}, {}, {255, 0, 0, 128}},
                                {{13, 83}, {}, {255, 0, 0, 128}}};
    // The two triangles share the edge from point 0 to point 2 and run in opposite directions;
    // both must be filled. The one with the missing point is left out.
    const uint16_t triangles[] = {0, 1, 2, 0, 3, 2, 1, 2, 99};  // the last one names a missing point
    const Picture shot = Drawn([&](Canvas& canvas) { canvas.DrawMesh({}, points, triangles); });
    // These pixels lie along the shared edge. With half-transparent red, a pixel covered twice
    // would have about 191 instead of 128, and a gap would be black.
    for (int i = 15; i < 85; ++i) EXPECT_THAT(shot.Pixel(i, i), Near(Color{128, 0, 0})) << i;
}

TEST_F(CanvasTest, LettersAppearInTheirColour) {
    TextStyle style{.size = 60, .weight = 900, .color = kRed};
    const Picture shot = Drawn([&](Canvas& canvas) { canvas.DrawText(TextLayout("I", style), {10, 0}); });
    int red = 0;
    // One row through the stem of the letter. Only full red counts, so the soft edges are left out
    // and the sum is close to the width of the stem.
    for (int x = 0; x < 100; ++x) red += shot.Pixel(x, 42) == kRed;
    EXPECT_GT(red, 8);
    EXPECT_LT(red, 20);
}

TEST(CanvasFrame, LooksTheSameFromTheCache) {
    auto canvas = Canvas::InMemory(720, 1280);
    // The first round has to draw everything, the second finds it in the cache of the same canvas.
    std::array<std::string, 2> shots;
    for (std::string& shot : shots) {
        canvas->Invalidate();
        canvas->Begin();
        DrawSheet(*canvas);
        canvas->End();
        shot = canvas->Shot().EncodePng();
    }
    // Compared as a bool, since EXPECT_EQ would print both PNG files on failure.
    EXPECT_TRUE(shots[0] == shots[1]);
    // For people to look at.
    if (const char* path = std::getenv("SHEET")) canvas->Shot().SavePng(path);
}

TEST(TextureCache, KeepsToItsLimitAndToWhatTheFrameNeeds) {
    const std::unique_ptr<DrawDevice> device = MakeMemoryDevice(10, 10);
    // The limit is 1,048,576 bytes: two pictures of 360,000 fit, a third doesn't. Each frame below
    // asks for a new key, so older ones have to make room.
    TextureCache cache(*device, 1 << 20);
    const auto draw = [] { return Raster{Picture(300, 300)}; };  // 360,000 bytes
    for (uint64_t i = 0; i < 100; ++i) {
        cache.NextFrame();
        cache.Get({i, 0}, draw);
        EXPECT_LE(cache.Bytes(), 1u << 20);
    }
    cache.NextFrame();
    std::set<DrawDevice::Texture> textures;
    // Five pictures need 1,800,000 bytes, more than the limit, but all belong to the current frame
    // and may not be dropped before it ends.
    for (uint64_t i = 0; i < 5; ++i) textures.insert(cache.Get({i, 0}, draw).texture);
    // Every key must still be there, so the function that draws only reports a failure. The set
    // then shows that the five keys have five different textures.
    for (uint64_t i = 0; i < 5; ++i)
        textures.insert(
            cache.Get({i, 0}, [] { return ADD_FAILURE() << "drawn twice in a frame", Raster(); }).texture);
    EXPECT_EQ(textures.size(), 5u);
}

}  // namespace
}  // namespace engine
