#pragma once
#include <memory>

#include "engine/draw/canvas.h"
#include "engine/ui/ui.h"

struct SDL_Window;

namespace client {

// The program's window on the desktop. In each frame of the world it feeds input to the screens, and draws
// them unless nobody can see it.
class Window : public engine::Tracked {
public:
    // As large as that in pixels, or of the same shape where the monitor is smaller. Throws
    // std::runtime_error where no window can be had.
    Window(engine::World& world, engine::Ui& ui, engine::Vec2 size);

private:
    void SetIcon();
    void TakeSize();
    void TakeEvents();
    void TakeWindowEvent(int event);
    void Draw();

    engine::World& world_;
    engine::Ui& ui_;
    std::shared_ptr<SDL_Window> window_;
    std::unique_ptr<engine::Canvas> canvas_;  // goes before its window
    float pixels_per_point_ = 1;
};

}  // namespace client
