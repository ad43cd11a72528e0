#pragma once

#include "app/data_manager.h"
#include "engine/ui/ui.h"

namespace ui {

// For a panel that opens above a popup or the lobby: while it has the back key, nothing else closes by it.
//
//     void Panel::OnLateFrame() {  // late, so that the popups find the key taken in this frame
//         if (back_key_.WentDown()) Close();
//     }
class BackKey {
public:
    BackKey() = default;
    ~BackKey() { Release(); }
    BackKey(const BackKey&) = delete;
    BackKey& operator=(const BackKey&) = delete;

    void Take() { taken_ = app::DataManager::Instance()->IsShowTooltip = true; }
    void Release() {
        const auto data = app::DataManager::Instance();
        if (std::exchange(taken_, false) && data) data->IsShowTooltip = false;
    }
    bool IsTaken() const { return taken_; }
    bool WentDown() const { return taken_ && engine::Ui::Get().input.WentDown(engine::Key::Escape); }

private:
    bool taken_ = false;
};

}  // namespace ui
