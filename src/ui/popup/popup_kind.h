#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace ui {

// What is special about a kind of popup. Most are as it stands here.
struct PopupTraits {
    // A page: it fills the screen, and takes the place of all that lies below it. Pages stand side by side,
    // and each slides in from where it stands: this is its place, from the left. 0: it is none.
    int page = 0;
    bool anywhere = false;   // a page that also opens elsewhere, and doesn't stand for one of the lobby's own
    bool in_scene = false;   // stands in its scene, hidden or shown; others are made when they are opened
    bool above_all = false;  // drawn over the other popups
    bool always_new = false;       // each opening makes one more; others show the open one again
    bool keeps_animation = false;  // its layout's, also over a full-screen popup
    bool stays = false;            // when a full-screen popup closes what lies below it
    bool aside = false;            // a system message: no turn, back key or other popup concerns it
    bool asks = false;  // at a table: ends with its answer, its time or the table, and nothing else
    // Also comes while a slot machine plays: it has its own clock, or ends the play.
    bool waits_for_no_spin = false;
    bool on_top = false;      // lifted over the others by ShowPopupOnTop
    bool from_right = false;  // a full-screen popup that slides in from there, whatever it follows
    bool from_below_at_table = false;
    int window_width = 1024;  // units, in a window of its own
    bool own_window = false;  // on PC, when popups aren't shown inside
};

// A kind of popup: its fixed number, which is stored and sent, and its name. Each is declared once, in the
// header of the popup or of its family, and is then named like a value:
//
//     namespace ui::PopupType {
//     inline const PopupKind Reconnect{43, "Reconnect", {.keeps_animation = true}};
//     }
//     ...
//     PopupManager::Instance()->ClosePopup(PopupType::Reconnect);
//
// What a popup is like, its traits say. New kinds count from 300. Two kinds with one number would pass for
// the same, so the program doesn't start with them.
class PopupKind {
public:
    PopupKind(int number, std::string_view name, PopupTraits traits = {});
    ~PopupKind();
    PopupKind(const PopupKind&) = delete;
    PopupKind& operator=(const PopupKind&) = delete;

    const int number;
    const std::string name;
    const PopupTraits traits;

    bool IsInstantiate() const { return number > 0 && !traits.in_scene; }
    bool IsAlways() const { return traits.in_scene; }
    bool IsFullScreen() const { return traits.page > 0; }

    friend bool operator==(const PopupKind& a, const PopupKind& b) { return a.number == b.number; }

    static std::vector<const PopupKind*> All();  // by number
};

namespace PopupType {
inline const PopupKind Unknown{0, "Unknown"};
}

}  // namespace ui
