// What all these rows need.
#pragma once

#include <vector>

#include "app/text/amounts.h"
#include "engine/core/object.h"
#include "lobby/model/table_entry.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace lobby {

// A layout may leave any part out.
inline void ShowPart(const engine::Ref<engine::Object>& part, bool shown) {
    if (part) part->SetActive(shown);
}
inline void ShowOnly(const std::vector<engine::Ref<engine::Object>>& parts, int index) {
    for (int i = 0; i < int(parts.size()); ++i) ShowPart(parts[size_t(i)], i == index);
}
// The first part stands for the lowest bit.
inline void ShowByBits(const std::vector<engine::Ref<engine::Object>>& parts, int bits) {
    for (size_t i = 0; i < parts.size(); ++i) ShowPart(parts[i], bits >> i & 1);
}
// Of a part that hangs on one height of its parent. Its width goes on following its anchors.
inline void SetHeight(const engine::Ref<engine::Object>& part, float height) {
    if (!part) return;
    engine::Placement place = part->Place();
    place.size.y = height;
    part->SetPlace(place);
}

// Three dots lie over the button around `part` while the row's table is on its way.
template <class Part>
void CoverWhileComing(const engine::Ref<Part>& part, const packets::_s_list_info& row) {
    const auto button = part ? part->GetObject().template GetAbove<engine::Button>() : nullptr;
    if (button)
        ui::BusyCover::Attach(button->GetObject(),
                              [&row] { return IsUnderWay(session::Wish::Tournament(row.tournament_id)); });
}

inline std::string GoldText(int64_t gold) { return app::DisplayChipText(gold, app::MoneyType::Gold); }
inline std::string GoldUnitText(int64_t gold) { return app::DisplayChipUnitText(gold, app::MoneyType::Gold); }

}  // namespace lobby
