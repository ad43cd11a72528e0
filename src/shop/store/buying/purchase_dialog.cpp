#include "shop/store/buying/purchase_dialog.h"

#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "commands/boxes.h"
#include "lobby/model/after_login.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "ui/popup/popup_host.h"

namespace shop {
namespace {

constexpr double kLongestAnswer = 10;  // seconds, as long as the waiting overlay stays
constexpr const char* kAnswer = "answer";

}  // namespace

void PurchaseDialog::OnCreated() {
    InstantiatePopup::OnCreated();
    _sheet->Closes.Add(this, [this] { ClosePopup(); });
    lobby::AfterEachLogin(*this, [this] { OnNoAnswer(); });
}

bool PurchaseDialog::ShowPopup() {
    DimLobbyOnly(objDontTouch);
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void DimLobbyOnly(engine::Ref<engine::Object> ground) {
    if (!ground) return;
    const bool lobby = ui::Host().Scene() == ui::SceneType::Lobby;
    ground->Get<engine::Surface>()->SetStyle(lobby ? "shade" : "shop-clear");
}

void PurchaseDialog::ShowResult(PurchaseStep step) {
    waiting_ = false;
    step.on_confirm = [this] {
        ClosePopup();
        app::SoundManager::Instance()->PlaySound(17);
    };
    Show(std::move(step));
}

void PurchaseDialog::ClosePopup() {
    if (const auto callback = std::exchange(_confirmCallback, {})) callback();
    InstantiatePopup::ClosePopup();
}

void PurchaseDialog::WaitForAnswer() {
    waiting_ = true;
    CancelCalls(kAnswer);
    // A phone connects again then. The PC program goes on with the same link.
    if (app::ProcessRole::isMultiClient)
        After(kLongestAnswer, [this] { OnNoAnswer(); }, engine::CallClock::Real, kAnswer);
}

void PurchaseDialog::OnNoAnswer() {
    if (!std::exchange(waiting_, false)) return;
    ClosePopup();
    session::SendQuietly(packets::P_Get_Balance_REQ{});
    commands::TellTerm("shop_order_unknown");
}

}  // namespace shop
