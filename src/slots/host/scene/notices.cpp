// What the server says about the play while it runs. A busy machine is told when it comes to rest.
#include "app/signal_manager.h"
#include "app/text/loss_limit.h"
#include "commands/boxes.h"
#include "login/maintenance_popup.h"
#include "net/session/way_back.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/replies.h"
#include "slots/host/scene/krv_slot_scene.h"
#include "ui/popup/boxes/common_popup.h"
#include "ui/popup/popup_controller.h"

namespace slots {

using packets::_e_loss_limit_type;

// Somebody waits for the answer. A box with one button has none to give.
static bool IsQuestion(const ui::InstantiatePopup& popup) {
    const auto* box = dynamic_cast<const ui::CommonPopup*>(&popup);
    const auto buttons = box ? box->GetUIController() : nullptr;
    return popup.MustAnswer() &&
           !(buttons && buttons->GetInfo()._layoutType == ui::CommonPopup::ButtonLayoutType::SingleType);
}

// Not what the player has asked for or is asked.
static bool IsNews(const ui::InstantiatePopup& popup) {
    return !popup.WasAskedFor() && !IsQuestion(popup) && !popup.GetPopupType().traits.waits_for_no_spin;
}

// Behind it, free spins would play on unseen. So it waits for rest, as the machine's own notices do.
void KRVSlotScene::LetNewsWait() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    const SlotMachine* machine = _player->Machine();
    const auto way_back = session::WayBack::Instance();
    const bool is_cut_off = way_back->IsUnderWay() || way_back->HasEnded();
    const bool plays =
        machine && !KRVSlotMyInfo::isOver && !is_cut_off && (!_player->IsAtRest() || machine->AutoSpin());
    if (!popups) return;
    for (const auto& popup : popups->GetInstantiatePopupList())
        if (popup && IsNews(*popup)) popup->StandAside(plays);
}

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
        TellEndTerm(deleted ? "slot_del_error_play" : "slot_maintenance_txt",
                    ui::Answer(this, [this] { OnConfirm(); }));
    });
}

void KRVSlotScene::Slot_Loss_Limit_Info(const packets::P_SLOT_LOSS_LIMIT_INFO& info) {
    if (info.loss_limit_type != _e_loss_limit_type::Excess &&
        info.loss_limit_type != _e_loss_limit_type::mirandel_Excess)
        return;
    std::string text = app::LossLimitReached(info.loss_std, info.loss_limite_block_end_date);
    _player->TellAtRest(PlayNotice::LossLimit, [this, text = std::move(text)] {
        TellEnd(text, ui::Answer(this, [this] { OnConfirm(); }),
                engine::Terms::Text("krv_regulation_access_title"));
    });
}

void KRVSlotScene::OnMaintenance(const studio::QNVariant& bag) {
    maintenance = [start = bag.GetString("starttime"), end = bag.GetString("endtime"),
                   text = bag.GetString("info")] { app::EndWithMaintenance(start, end, text); };
    _player->TellAtRest(PlayNotice::Maintenance, [this] { TellMaintenance(); });
}

// At the latest when the machine is left.
void KRVSlotScene::TellMaintenance() {
    if (const auto tell = std::exchange(maintenance, {})) tell();
}

// In a window of the PC program: the lobby has lost the machine.
void KRVSlotScene::OnServerClosed() {
    TellEndTerm("slot_del_error_play", ui::Answer(this, [this] { OnConfirm2(); }));
}

}  // namespace slots
