// Everything that is shown and touched, joined to the frames of a world:
//
//   World world;
//   Ui ui(world);
//   ...
//   ui.input.Feed(event);      in the frame's input step
//   ui.Draw(*canvas);          in its drawing step, between Begin and End
#pragma once
#include "engine/core/world.h"
#include "engine/ui/input.h"

namespace engine {

class Canvas;
class Picture;

class Ui : public Tracked {
public:
    explicit Ui(World& world);
    ~Ui();
    // The newest one.
    static Ui& Get();

    UiInput input;

    void Draw(Canvas& canvas);
    // One object with all below it, alone and in its present state; it may be larger than the screen, and
    // needs no canvas. To keep a copy of several parts, stack their copies in a Column below
    // World::Detached().
    static Picture DrawAlone(Object& object, float pixels_per_unit = 1);

private:
    void LayOutAll();

    World& world_;
    Ui* previous_;
};

}  // namespace engine
