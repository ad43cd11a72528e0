/*
 * Draws a table picture of the fixed kind with the number pending under Key().
 */
#include "pc/lobby/settings/pc_table_select_controls.h"

#include "settings/options/pending.h"

namespace pc {

void PC_TableSelectControls::ShowPending() {
    _picture->Draw(settings::TablePicture::Kind(kind_), settings::PendingNumber(Key()));
}

}  // namespace pc
