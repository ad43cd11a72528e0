#pragma once

#include <functional>
#include <optional>
#include <string>

#include "slots/framework/popups/popup_system.h"

namespace slots {

class SlotMachine;

struct Announcement {
    std::string popup;          // its layout
    float background = 0.75f;   // how dark
    bool isRare = false;        // it isn't kept for the next time
    bool untilClosing = false;  // goes on as the popup starts to close, for a transition that covers it
};

// Announces a feature, and waits: a layout with a FeaturePopup, or with a count a FreeSpinPopup. It closes by
// itself unless the player holds features.
//
//     co_await Announce(*this, {"LinkStartPopup1052"});
//     co_await Announce(*this, {"Popup_Link1057"}, respins);
engine::Routine Announce(SlotMachine& machine, Announcement what, std::optional<int32> count = {});

// What a feature has won: a layout with a ResultWinPopup.
engine::Routine AnnounceWin(SlotMachine& machine, Announcement what, int64 coins,
                            std::function<void()> share = {});

// Any other popup. Hand it SlotMachine::ClosesByItself().
//
//     co_await Announce<ResultWinPopup>({"LinkResultPopup1052"}, [=](ResultWinPopup& popup) { ... });
template <class T>
engine::Routine Announce(Announcement what, std::function<void(T&)> initialize) {
    auto popup = PopupSystem::Get()->Open<T>(what.popup);
    popup.OnInitialize(std::move(initialize)).SetBackgroundAlpha(what.background);
    if (!what.isRare) popup.Cache();
    if (what.untilClosing)
        co_await popup.WaitForStartClosing();
    else
        co_await popup.WaitForClose();
}

}  // namespace slots
