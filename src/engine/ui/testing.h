// For tests: a world with a screen that nobody draws.
//
//   class ShopTest : public testing::Test, protected engine::TestScreen {};
//
//   TEST_F(ShopTest, BuysWhatIsPressed) {
//       Layouts::Build("ShopPopup", canvas);
//       Press("mBtnBuy");
//       EXPECT_EQ(TextOf("mTextState"), "Bought");
//   }
#pragma once
#include "engine/core/world.h"
#include "engine/ui/driver.h"
#include "engine/ui/ui.h"
#include "engine/ui/ui_canvas.h"

namespace engine {

struct TestWorld {
    World world;
    Ui ui{world};
};

struct TestScreen : TestWorld, UiDriver {
    explicit TestScreen(Vec2 size = {720, 1280})
        : UiDriver(world, ui), canvas((world.SetScreenSize(size), world.ServiceRoot().AddChild("canvas"))) {
        canvas.Add<UiCanvas>().SetReference(size, UiCanvas::Fit::Expand);
    }

    Object& canvas;
};

}  // namespace engine
