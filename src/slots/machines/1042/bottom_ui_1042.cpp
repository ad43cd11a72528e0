/*
 * Fills in the title for the given count before the panel opens.
 */
#include "slots/machines/1042/bottom_ui_1042.h"

#include "slots/framework/base/look/term_text.h"

namespace slots::machine1042 {

void BottomUI1042::SetNum(int32 count) {
    ShowTerm(*titleObject, "slot_1042_prizes", count);
    Open();
}

}  // namespace slots::machine1042
