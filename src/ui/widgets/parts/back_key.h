#pragma once

#include <vector>

#include "app/data_manager.h"
#include "engine/core/world.h"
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
    // The press is then used up: whoever had the key before doesn't get it in the same frame.
    bool WentDown() const {
        if (holders_.empty() || holders_.back() != this) return false;
        if (!engine::Ui::Get().input.WentDown(engine::Key::Escape)) return false;
        const double now = engine::World::Get().clock.RealTime();
        return std::exchange(used_at_, now) != now;
    }

private:
    static void Tell() {
        if (const auto data = app::DataManager::Instance()) data->IsShowTooltip = !holders_.empty();
    }

    inline static std::vector<const BackKey*> holders_;
    inline static double used_at_ = -1;
};

}  // namespace ui
