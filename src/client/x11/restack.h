#pragma once
#include <vector>

#include "pc/desktop/screen_geometry.h"

struct SDL_Window;

namespace client {

// Puts the window above all others and leaves the keyboard where it is, which SDL has no call for. False on a
// desktop other than X11.
bool RestackOnX11(SDL_Window* window);
// To the front with the keyboard. SDL's own request is refused after a key press in the window in use.
void ActivateOnX11(SDL_Window* window);
// Before the window is first shown: it then comes without the keyboard.
void KeepFromKeyboardOnX11(SDL_Window* window);
// Below the window that has the keyboard. Desktops show a new one on top, even if it doesn't ask for that.
void GoBehindOnX11(SDL_Window* window);
// SDL lets go of the mouse once another window gets the keyboard, and may never hear that the button was
// released: the window would follow the pointer, and the next click be lost. Tells SDL of it.
void EndLostPressOnX11(SDL_Window* window);
// SDL tells of a loss 0.2 s later, in case the keyboard comes back.
bool HasKeyboardOnX11(SDL_Window* window);
// Whether a key is held that SDL hasn't heard of: when a window gets the keyboard, it asks for the modifiers
// alone.
bool HoldsForeignKeyOnX11(SDL_Window* window);
// Those in use, as they are now, the primary one first. SDL also lists what is switched off, and keeps the
// place and size that each had when the program started. Empty on another desktop.
std::vector<pc::MONITORINFOEX> MonitorsOnX11(SDL_Window* window);
// See engine::desktop_scale. Elsewhere SDL counts in an ordinary monitor's pixels by itself.
float ScaleOnX11();

}  // namespace client
