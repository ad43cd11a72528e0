// The detail's pushes, and its reply where no page has asked with a handler.
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/info/popup/mtt_info_popup.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

void FillSeparatePopup(const packets::P_MTT_KRV_Detail_Info_RES& reply) {
    if (const auto popup = ui::PopupManager::Instance()->Find<MTT_InfoSeperatePopup>())
        popup->SetDetailInfo(reply);
}

void TellOfFigures(const packets::P_MTT_KRV_Detail_Change_INFO& push) {
    app::SignalManager::Instance()->EmitGetMttDetailInfoUpdateData(push);
}

const commands::Rows detail_rows{
    commands::For<packets::P_MTT_KRV_Detail_Info_RES>().IgnoresErrors().Does(FillSeparatePopup),
    commands::For<packets::P_MTT_KRV_Detail_Change_INFO>().Does(TellOfFigures),
};

}  // namespace
}  // namespace tournament
