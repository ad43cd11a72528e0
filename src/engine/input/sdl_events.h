// What the window system reports, handed to the widgets.
#pragma once
#include "engine/ui/input.h"

union SDL_Event;

namespace engine {

// What has come since the last frame, up to the second key that goes down: the rest waits for the next frame.
// So whoever asks in each frame what went down hears of every key, in order. A text field takes each event by
// itself, and nothing waits while the player is `typing`: slow frames would fall further and further behind.
// Each is handed over at once: what the window system adds to an event lasts only until the next one.
void TakeSdlEvents(bool typing, const std::function<void(const SDL_Event&)>& take);

// Keys, pointer, wheel, fingers and typed text. `pixels_per_point` is more than 1 where the system counts the
// pointer's place in larger units than the window has pixels. Answers whether it was input at all.
bool FeedSdlEvent(UiInput& input, const SDL_Event& event, Vec2 window_pixels, float pixels_per_point);

// Ours for one of SDL's key codes; None for those that we have no number for.
Key KeyOfSdl(int sdl_key_code);

}  // namespace engine
