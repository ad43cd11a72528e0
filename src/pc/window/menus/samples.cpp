/*
 * Registers three samples that open a table window's menus. Each brings the table or the desktop
 * into the state its menu needs, then shows the menu by the table's key.
 */
#include "pc/desktop/made_up_desktop.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/table_popup_controller.h"

namespace pc {
namespace {

using table::TableInfo;
using table::TablePopupSample;
using Popups = table::TablePopupController;

const TablePopupSample sitout("SitoutPopup", [](Popups& popups, TableInfo& table) {
    table.mPcIsSitout = true;
    popups.ShowSitoutPopup(table.mGCKey);
});

const TablePopupSample leave("TableExitPopup", [](Popups& popups, TableInfo& table) {
    // TableExitPopup::Refresh reads this flag, so the line for this table gets its check mark.
    table.mPcIsExitAfterHandEnd = true;
    popups.ShowTableExitPopup(table.mGCKey);
});

const TablePopupSample layouts("TableLayoutPopup", [](Popups& popups, TableInfo& table) {
    MadeUpDesktop desktop;
    MadeUpWindowHost host;
    // Declared last, so it ends before the desktop and host it refers to.
    const DesktopScope scope(desktop, host);  // a sample has no window to ask for saved layouts
    popups.ShowTableLayoutPopup(table.mGCKey);
});

}  // namespace
}  // namespace pc
