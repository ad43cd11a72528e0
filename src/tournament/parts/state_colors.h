#pragma once

// Of the clocks beside a tournament's state.
namespace tournament::state_colors {

constexpr const char* kIdle = "#86968e";
constexpr const char* kPlain = "#f3eee2";
constexpr const char* kSoon = "#56c440";
constexpr const char* kInvited = "#4db2fa";
constexpr const char* kClosing = "#f0695f";
constexpr const char* kRunning = "#f5c744";
constexpr const char* kHeld = "#ff7f18";

}  // namespace tournament::state_colors
