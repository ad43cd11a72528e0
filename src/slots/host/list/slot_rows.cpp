#include "slots/host/list/slot_rows.h"

#include <algorithm>
#include <array>

#include "app/config/game_config.h"
#include "slots/framework/base/look/skin.h"

namespace slots {

using packets::_e_slot_icon_type;
using packets::_e_slot_poster_type;
using packets::_s_slot_info;

namespace {

constexpr size_t kSmallPosters = 6;

bool IsShown(const _s_slot_info& machine, const std::vector<int32_t>& tags) {
    if (machine.slot_icon_type == _e_slot_icon_type::none ||
        machine.slot_poster_type == _e_slot_poster_type::none)
        return false;
    return tags.empty() || std::count(tags.begin(), tags.end(), int32_t(machine.slot_icon_type) - 1);
}

}  // namespace

std::vector<SlotListData> ArrangeMachines(const Machines& machines, const std::vector<int32_t>& tags) {
    std::vector<SlotListData> large, small;
    for (const _s_slot_info& machine : machines) {
        if (!IsShown(machine, tags)) continue;
        if (machine.slot_poster_type == _e_slot_poster_type::Special) {
            large.push_back({false, {machine}});
            continue;
        }
        if (small.empty() || small.back().slot_Infos.size() == kSmallPosters) small.push_back({true, {}});
        small.back().slot_Infos.push_back(machine);
    }
    const auto kind = [](const SlotListData& row) { return row.slot_Infos.front().slot_icon_type; };
    std::reverse(large.begin(), large.end());
    std::stable_sort(large.begin(), large.end(), [&](auto& a, auto& b) { return kind(a) < kind(b); });

    std::vector<SlotListData> rows;
    size_t next = 0;
    for (size_t i = 0; i < large.size(); ++i) {
        const bool ends_kind = i + 1 < large.size() && kind(large[i]) != kind(large[i + 1]);
        rows.push_back(large[i]);
        if (ends_kind && next < small.size()) rows.push_back(small[next++]);
    }
    rows.insert(rows.end(), small.begin() + ptrdiff_t(next), small.end());
    return rows;
}

void UpdateEventUI() {
    const bool christmas = app::GameConfig::Current().isSlot_ChristmasSkin;
    Skin::SetGlobalSkin(christmas ? SkinType::Christmas : SkinType::None);
}

int TagIndex(std::string_view tag) {
    constexpr std::array<std::string_view, 4> kTags{"new", "featured", "hot", "normal"};
    const auto found = std::find(kTags.begin(), kTags.end(), tag);
    return found == kTags.end() ? -1 : int(found - kTags.begin());
}

}  // namespace slots
