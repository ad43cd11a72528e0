#pragma once

#include <vector>

#include "app/data_manager.h"
#include "engine/ui/ui.h"

namespace ui {

// For a panel that opens above a popup or the lobby: while it has the back key, nothing else closes by it. Of
// several that have it, the last one that took it is asked.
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

    void Take() {
        if (!IsTaken()) holders_.push_back(this);
        Tell();
    }
    void Release() {
        if (std::erase(holders_, this)) Tell();
    }
    void Hold(bool is_wanted) { is_wanted ? Take() : Release(); }
    bool IsTaken() const { return std::ranges::count(holders_, this) > 0; }
    // Whoever asks takes it.
    bool WentDown() const {
        return IsTaken() && holders_.back() == this && engine::Ui::Get().input.Take(engine::Key::Escape);
    }

private:
    static void Tell() {
        if (const auto data = app::DataManager::Instance()) data->IsShowTooltip = !holders_.empty();
    }

    inline static std::vector<const BackKey*> holders_;
};

}  // namespace ui
