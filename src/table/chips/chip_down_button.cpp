/*
 * Changes the button's look alone, through the base class's SetDisabledLook.
 */
#include "table/chips/chip_down_button.h"

namespace table {

void ChipDownButton::SetDisable(bool isDisable) { SetDisabledLook(isDisable); }

}  // namespace table
