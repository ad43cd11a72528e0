#include "login/maintenance_popup.h"

#include "app/text/dates.h"
#include "app/text/term.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_sample.h"

namespace app {
namespace {

const ui::PopupClass<MaintenancePopup> maintenance_popup_row(PopupType::Maintenance);

constexpr const char *kFrom = "2026-03-14 02:00:00", *kUntil = "2026-03-14 06:30:00";
const ui::PopupSample maintenance_samples[] = {
    {"MaintenancePopup",
     [] {
         ShowMaintenancePopup(kFrom, kUntil,
                              "We are laying new felt. Your chips are safe, and so is your seat.");
     }},
    {"ExchangeMaintenancePopup",
     [] { ShowExchangeMaintenancePopup(kFrom, kUntil, "The vault is being counted."); }},
    {"CoinTransferMaintenancePopup",
     [] { ShowCoinTransferMaintenancePopup(kFrom, kUntil, "Gold can be sent again soon."); }},
    {"AdrewardMaintenancePopup",
     [] { ShowAdrewardMaintenancePopup(kFrom, kUntil, "New films are on their way."); }},
};

}  // namespace

bool MaintenancePopup::IsForAll() const {
    return GetParam().GetInt("isExchange") != 1 && GetParam().GetInt("isAdrewards") != 1;
}

bool MaintenancePopup::ShowPopup() {
    const auto start = engine::ReadDate(GetParam().GetString("start"));
    const auto end = engine::ReadDate(GetParam().GetString("end"));
    if (!start || !end) return false;
    const std::string message = GetParam().GetString("msg");
    const std::string from = GetTimeString_noSec(engine::ToLocal(*start));
    const std::string to = GetTimeString_noSec(engine::ToLocal(*end));
    if (ui::Host().Scene() == ui::SceneType::Slot) {
        _textMaintenanceMsg->SetRich(fmt::format("{}\n\n<color=#F4D21C>{}\n{} ~ {}</color>",
                                                 engine::Text::Literal(message),
                                                 engine::Terms::Text("maintenance_soon_end"), from, to));
    } else {
        _textMaintenanceTime->Set(from + " ~ " + to);
        _textMaintenanceMsg->Set(message);
        if (GetParam().GetInt("isExchange") == 1)
            _textExchangeMsg->Set(FillTerm("maintenance_target", engine::Terms::Text("maintenance_all")));
    }
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void MaintenancePopup::ClosePopup() {
    if (IsForAll()) ui::Host().Quit();
    InstantiatePopup::ClosePopup();
}

}  // namespace app
