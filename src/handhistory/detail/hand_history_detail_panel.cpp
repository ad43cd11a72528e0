/*
 * Passes the selected hand to the HandSheet found below this panel's object, which draws it or is
 * cleared.
 */
#include "handhistory/detail/hand_history_detail_panel.h"

#include "handhistory/detail/hand_sheet.h"

namespace handhistory {

void HandHistoryDetailPanel::SetDetailPanel(const HandOfGame& shown) { Sheet()->Draw(shown); }

void HandHistoryDetailPanel::Clear() { Sheet()->Clear(); }

engine::Ref<HandSheet> HandHistoryDetailPanel::Sheet() const { return GetObject().GetBelow<HandSheet>(true); }

}  // namespace handhistory
