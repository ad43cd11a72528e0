#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace app {

namespace PopupType {
inline const ui::PopupKind Maintenance{
    54, "Maintenance", {.keeps_animation = true, .waits_for_no_spin = true}};
}

// Says when and why something is closed. Where that is the card room itself, its button and the back key end
// the program.
class MaintenancePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnBackKey() override { Leave(); }

private:
    void Leave();
    void OnClickOK() { Leave(); }
    void OnClickExchangeOK() { Leave(); }

    engine::Ref<engine::Text> _textMaintenanceTime, _textMaintenanceMsg, _textExchangeMsg;
    EXPOSE(MaintenancePopup, _textMaintenanceTime, _textMaintenanceMsg, _textExchangeMsg, OnClickOK,
           OnClickExchangeOK)
};

// With the first and last moment, in UTC, and a message.
template <class Path>
auto MaintenanceOpener(Path path) {
    return ui::Opener{PopupType::Maintenance, std::move(path), ui::key::Text("start"), ui::key::Text("end"),
                      ui::key::Text("msg")};
}
inline const auto ShowMaintenancePopup = MaintenanceOpener(
    ui::InSlotScene("popup_instantiate_layer_Maintenance_slot", "popup_instantiate_layer_Maintenance")
        .With("isExchange", 0));
inline const auto ShowExchangeMaintenancePopup =
    MaintenanceOpener(ui::PopupPath("ExchangeMaintenancePopup").With("isExchange", 1));
inline const auto ShowAdrewardMaintenancePopup =
    MaintenanceOpener(ui::PopupPath("AdrewardMaintenancePopup").With("isAdrewards", 1));
inline const auto ShowCoinTransferMaintenancePopup =
    MaintenanceOpener(ui::PopupPath("CoinTransfer/CoinTransferMaintenancePopup").With("isExchange", 1));

// To those who play: nothing goes on before it has been read.
void EndWithMaintenance(std::string start, std::string end, std::string message);

}  // namespace app
