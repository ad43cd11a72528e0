/*
 * Checks that fade, tint and fill tweens reach real widgets on a canvas, reading the results back
 * through the widgets' own getters. Without a duration the tweens apply inside Animate, so no
 * frame is stepped.
 */
#include "engine/anim/tween.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/testing.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Tweens know widgets only by the names of their settings.
TEST(WidgetTweenTest, TweensReachWhatWidgetsShow) {
    TestScreen screen;
    Object& object = screen.canvas.AddChild("object");
    const AlphaGroup& group = object.Add<AlphaGroup>();
    const Image& image = object.Add<Image>();
    Animate(object, Tween::Fade(0.25f), {});
    Animate(object, Tween::Tint({1, 2, 3, 4}), {});
    Animate(object, Tween::Fill(0.5f), {});
    EXPECT_EQ(group.Opacity(), 0.25f);
    EXPECT_EQ(image.Tint(), (Color{1, 2, 3, 4}));
    EXPECT_EQ(image.Shown(), 0.5f);
    int ends = 0;
    // An empty Ref stands for the absent widget; done still runs, so a caller waiting for it isn't
    // stuck.
    Animate(*Ref<Image>(), Tween::Scale(2), {.seconds = 1, .done = [&] { ends++; }});
    EXPECT_EQ(ends, 1) << "on a widget that the layout left out, it is over at once";
}

}  // namespace
}  // namespace engine
