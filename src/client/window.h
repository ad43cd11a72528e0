#pragma once
#include <memory>

#include "client/sdl_desktop.h"
#include "engine/draw/canvas.h"
#include "engine/input/composer.h"
#include "engine/ui/ui.h"

struct SDL_Window;
union SDL_Event;

namespace client {

// The program's window on the desktop. In each frame of the world it feeds input to the screens, and draws
// them unless nobody can see it.
class Window : public engine::Tracked {
public:
    enum class Kind {
        Plain,  // with the system's frame
        Pc,     // hidden until a WindowComponent has placed it, which also draws its frame
    };

    // As large as that in pixels, or of the same shape where the monitor is smaller. Throws
    // std::runtime_error where no window can be had.
    Window(engine::World& world, engine::Ui& ui, engine::Vec2 size, Kind kind);

    pc::Desktop& GetDesktop() { return *desktop_; }  // of the kind Pc

private:
    void SetIcon();
    void TakeSize();
    void FollowScreen();
    void TakeEvents();
    void TakeEvent(const SDL_Event& event);
    void AskForText();
    void OnComeForward();
    void TakeWindowEvent(int event);
    void TellComponent(const SDL_Event& event);
    void Draw();

    engine::World& world_;
    engine::Ui& ui_;
    std::shared_ptr<SDL_Window> window_;
    std::unique_ptr<engine::Canvas> canvas_;  // goes before its window
    std::optional<SdlDesktop> desktop_;
    std::optional<pc::Point> cursor_;  // on the desktop, in the last frame
    bool pointer_moves_ = false;       // since then
    float pixels_per_point_ = 1;
    engine::Vec2 taken_;                        // the screen's size, as the window last said
    std::optional<engine::Composer> composer_;  // on X11; elsewhere SDL speaks with the input method
};

}  // namespace client
