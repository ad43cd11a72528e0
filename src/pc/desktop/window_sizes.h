// How large the windows are, in pixels, which are smaller on a desktop with a scale. What takes no
// orientation asks the settings for it.
#pragma once
#include "app/constants.h"
#include "pc/desktop/window.h"

namespace pc::GlobalFunctionPC {

// What is so long on an ordinary monitor.
int32_t Scaled(int32_t length);
inline PixelSize Scaled(PixelSize size) { return {Scaled(size.width), Scaled(size.height)}; }
inline int32_t StreamingBarHeight() { return Scaled(app::Table_Streaming_Bar_Height); }

struct WindowSizes {
    PixelSize usual, smallest, largest;
};

// Zeros for a popup.
WindowSizes SizesOf(WindowRole type, bool isHorizontal);
// Zeros for a slot too.
WindowSizes GetWindowMinMax(WindowRole type, bool isHorizontal);

inline bool IsHorizontalMode() { return CurrentWindowHost().Settings().IsHorizontalMode; }
inline WindowSizes TableSizes(bool isHorizontal = IsHorizontalMode()) {
    return SizesOf(WindowRole::Table, isHorizontal);
}
// Whether a stored size can be a table's. Tiles may be half as large as what a player's hand can make.
bool IsTableSize(PixelSize size);
// A table's usual size, with room for the streaming bar while that is shown.
PixelSize UsualTableSizeWithBar();

inline int32_t GetDefaultWindowWidth(bool isHorizontal = IsHorizontalMode()) {
    return TableSizes(isHorizontal).usual.width;
}
inline int32_t GetDefaultWindowHeight(bool isHorizontal = IsHorizontalMode()) {
    return TableSizes(isHorizontal).usual.height;
}
inline int32_t GetMinWindowWidth() { return TableSizes().smallest.width; }
inline int32_t GetMinWindowHeight() { return TableSizes().smallest.height; }
inline int32_t GetMaxWindowWidth() { return TableSizes().largest.width; }
inline int32_t GetMaxWindowHeight() { return TableSizes().largest.height; }
inline int32_t GetDefaultLobbyWindowWidth() {
    return SizesOf(WindowRole::Lobby, IsHorizontalMode()).usual.width;
}
inline int32_t GetDefaultLobbyWindowHeight() {
    return SizesOf(WindowRole::Lobby, IsHorizontalMode()).usual.height;
}
inline int32_t GetLandscapeSlotWindowWidth() { return SizesOf(WindowRole::Slot, true).usual.width; }
inline int32_t GetLandscapeSlotWindowHeight() { return SizesOf(WindowRole::Slot, true).usual.height; }
inline int32_t GetPortraitSlotWindowWidth() { return SizesOf(WindowRole::Slot, false).usual.width; }
inline int32_t GetPortraitSlotWindowHeight() { return SizesOf(WindowRole::Slot, false).usual.height; }

float GetAspectRatio(bool isHorizontal, bool isStreamingMode, bool isSlot);
float GetAspectRatio(bool isStreamingMode, bool isSlot);
void SetTableDefaultAspectRatio(Window& wnd, bool isHorizontal, bool isStreaming);

// The largest size of a table or the lobby comes from the monitor and the window's ratio: set that first.
void SetMinMax(Window& wnd, WindowRole type, bool isHorizontal, bool isStreaming);

// Of a new table or slot window: the usual size, or what fits the work area of the monitor that `wnd` is on.
int32_t GetInitWindowWidth(const Window& wnd, bool isHorizontal, bool isStreaming, bool isSlotGame);
int32_t GetInitWindowHeight(const Window& wnd, bool isHorizontal, bool isStreaming, bool isSlotGame);

}  // namespace pc::GlobalFunctionPC
