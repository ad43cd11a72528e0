#pragma once

#include <string>
#include <vector>

#include "ui/popup/base_popup.h"

namespace arrivals {

// What has opened since the news came, and whether the player has seen it. Each process of a PC has its own.
class Heard {
public:
    static Heard& Here();

    void Begin(std::vector<std::string> texts);  // which he must see, too
    void Look();                                 // often: a notice may be short
    std::string Covering() const;                // one that lies in sight and takes the presses around it
    std::string Unseen() const;
    void Close();  // he has read them all

private:
    struct Popup {
        engine::Ref<ui::BasePopupMonoBehaviour> popup;
        std::string name;
        bool seen = false;
    };
    std::vector<engine::Ref<ui::BasePopupMonoBehaviour>> before_;
    std::vector<Popup> since_;
    std::vector<std::string> texts_;
};

}  // namespace arrivals
