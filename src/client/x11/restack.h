#pragma once

struct SDL_Window;

namespace client {

// Puts the window above all others and leaves the keyboard where it is, which SDL has no call for. False on a
// desktop other than X11.
bool RestackOnX11(SDL_Window* window);

}  // namespace client
