#include "tournament/play/tournament_enter_popup.h"

#include "net/packets/lobby/tournament/registration.h"
#include "table/model/table_common.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentEnterPopup> tournament_enter_row(ui::PopupType::TournamentEnter);

bool TournamentEnterPopup::ShowPopup() {
    _textTourName->Set(GetParam().GetString("tourname"));
    if (!InstantiatePopup::ShowPopup()) return false;
    mCorDoUpdateClose.Restart(*this, CorDoUpdateClose());
    return true;
}

engine::Routine TournamentEnterPopup::CorDoUpdateClose() {
    co_await engine::Seconds(9.5);
    ClosePopup();
}

void TournamentEnterPopup::OnClickEnter() {
    if (IsClose()) return;
    const auto call = TournamentManager::Instance()->mEnterTourInfo;
    if (call && !IsTableOpen(call->tour_no)) {
        const int32 place = table::TableCommonFuction::GetEmptyTableIndex(true, true);
        if (place < 0) return;
        OpenTable(place, {call->si_no, call->gs_no, call->tour_no, call->table_no});
    }
    ClosePopup();
}

}  // namespace tournament
