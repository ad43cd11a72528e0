/*
 * Draws the Ui once more, into a canvas in memory as large as the screen, and returns its shot.
 */
#include "engine/ui/screen_picture.h"

#include "engine/draw/canvas.h"
#include "engine/ui/ui.h"

namespace engine {

Picture ScreenPicture() {
    const Vec2 size = World::Get().ScreenSize();
    const auto canvas = Canvas::InMemory(static_cast<int>(size.x), static_cast<int>(size.y));
    canvas->Begin();
    Ui::Get().Draw(*canvas);
    canvas->End();
    return canvas->Shot();
}

}  // namespace engine
