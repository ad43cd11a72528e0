// What the server says about the play while it runs. A busy machine is told when it comes to rest.
#include "app/signal_manager.h"
#include "app/text/loss_limit.h"
#include "commands/boxes.h"
#include "login/maintenance_popup.h"
#include "slots/host/play/my_info.h"
#include "slots/host/scene/krv_slot_scene.h"

namespace slots {

using packets::_e_loss_limit_type;

void KRVSlotScene::OnUnproceed(const studio::QNVariant& bag) {
    if (const auto* info = bag.GetObject<packets::P_SLOT_UN_PROCEED_INFO>("info")) Slot_Unproceed_Info(*info);
}

void KRVSlotScene::OnLossLimit(const studio::QNVariant& bag) {
    if (const auto* info = bag.GetObject<packets::P_SLOT_LOSS_LIMIT_INFO>("info"))
        Slot_Loss_Limit_Info(*info);
}

void KRVSlotScene::Slot_Unproceed_Info(const packets::P_SLOT_UN_PROCEED_INFO& info) {
    if (int32(info.slot_id) != KRVSlotMyInfo::SlotNumber() ||
        int64(info.user_no) != KRVSlotMyInfo::USERNUMBER || info.uuid != KRVSlotMyInfo::UUID)
        return;
    const bool deleted = info.msg_type == packets::_e_un_proceed_msg_type::Delete;
    _player->TellAtRest(PlayNotice::Ended, [this, deleted] {
        commands::TellTerm(deleted ? "slot_del_error_play" : "slot_maintenance_txt",
                           ui::Answer(this, [this] { OnConfirm(); }));
    });
}

void KRVSlotScene::Slot_Loss_Limit_Info(const packets::P_SLOT_LOSS_LIMIT_INFO& info) {
    if (info.loss_limit_type != _e_loss_limit_type::Excess &&
        info.loss_limit_type != _e_loss_limit_type::mirandel_Excess)
        return;
    std::string text = app::LossLimitReached(info.loss_std, info.loss_limite_block_end_date);
    _player->TellAtRest(PlayNotice::LossLimit, [this, text = std::move(text)] {
        commands::Tell(text, ui::Answer(this, [this] { OnConfirm(); }),
                       engine::Terms::Text("krv_regulation_access_title"));
    });
}

void KRVSlotScene::OnMaintenance(const studio::QNVariant& bag) {
    _player->TellAtRest(PlayNotice::Maintenance,
                        [start = bag.GetString("starttime"), end = bag.GetString("endtime"),
                         text = bag.GetString("info")] { app::ShowMaintenancePopup(start, end, text); });
}

// In a window of the PC program: the lobby has lost the machine.
void KRVSlotScene::OnServerClosed() {
    commands::TellTerm("slot_del_error_play", ui::Answer(this, [this] { OnConfirm2(); }));
}

}  // namespace slots
