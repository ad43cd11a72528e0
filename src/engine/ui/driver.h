// Uses what is shown as a player would, by the names of its objects: for tests and scripts.
//
//   driver.Press("mBtnOk");
//   driver.Press("row3/mBtnJoin");      the button of that name somewhere below "row3"
//   EXPECT_EQ(driver.TextOf("mTextTitle"), "Shop");
//
// What can't be done throws a std::runtime_error that says why.
#pragma once
#include <string>
#include <string_view>

#include "engine/ui/ui.h"

namespace engine {

class UiDriver {
public:
    UiDriver(World& world, Ui& ui) : world_(world), ui_(ui) {}

    void Press(std::string_view name);
    // Types into the field of that name, or into whatever has the focus.
    void Type(std::string_view text, std::string_view name = {});
    void PressKey(Key key);
    void Drag(std::string_view name, Vec2 by);  // in layout units, y upwards
    void Wheel(std::string_view name, float notches);

    // The active object of that name, if possible one that a pointer can reach.
    Object& Find(std::string_view name);
    bool Shows(std::string_view name);
    // All texts on the object, from the top of the tree downwards.
    std::string TextOf(std::string_view name);
    // Whether such a text stands anywhere on the screen.
    bool ShowsText(std::string_view text);

private:
    std::vector<Object*> FindAll(std::string_view name);
    bool Reaches(const Object& object) const;
    Vec2 PixelOf(const Object& object) const;
    void Feed(PointerEvent::Kind kind, Vec2 pixel, Vec2 wheel = {});

    World& world_;
    Ui& ui_;
};

}  // namespace engine
