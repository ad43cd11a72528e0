/*
 * Writes hit counts into the rows that contain a symbol; ClearAll takes them and the different
 * sign back.
 */
#include "slots/machines/1085/quick_hit_hud_1085.h"

namespace slots::machine1085 {

void QuickHitItem1085::SetMultiple(int32 count) {
    multiple->Set(std::to_string(count));
    // This is how the 0 from ClearAll takes the number away.
    multiple->Show(count > 0);
}

void QuickHitHUD1085::Hit(const std::string& symbolID, int32 count) {
    for (const auto& item : itemList)
        if (item->ContainsSymbolID(symbolID)) item->SetMultiple(count);
}

void QuickHitHUD1085::ClearAll() {
    for (const auto& item : itemList) item->SetMultiple(0);
    different->SetActive(false);
}

}  // namespace slots::machine1085
