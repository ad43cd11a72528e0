/*
 * Fills and closes the popup that tells the player what is shut and for how long. The openers put
 * the times, the message and a flag into the popup's parameters; ShowPopup turns them into text,
 * and Leave reads the flags again to choose between closing the popup and quitting the program.
 * EndWithMaintenance hands the popup to the session's way back as the reason for its end.
 */
#include "login/maintenance_popup.h"

#include "app/text/dates.h"
#include "app/text/term.h"
#include "net/session/way_back.h"
#include "ui/popup/lasting.h"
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

// Empty if the times can't be read.
std::string ClosedTime(const std::string& from, const std::string& until) {
    // The times come in UTC and are shown in local time: at UTC+1, 02:00 to 06:30 reads as 03:00
    // to 07:30. One unreadable end empties the whole line, so half a span is never shown.
    const auto start = engine::ReadDate(from), end = engine::ReadDate(until);
    if (!start || !end) return "";
    return GetTimeString_noSec(engine::ToLocal(*start)) + " ~ " + GetTimeString_noSec(engine::ToLocal(*end));
}

}  // namespace

bool MaintenancePopup::ShowPopup() {
    const std::string message = GetParam().GetString("msg");
    const std::string time = ClosedTime(GetParam().GetString("start"), GetParam().GetString("end"));
    if (ui::Host().Scene() == ui::SceneType::Slot) {
        // Here one text field holds everything. The message goes in as a literal because the field
        // is set as rich text, and just the colour tags written here are meant as markup.
        _textMaintenanceMsg->SetRich(fmt::format("{}\n\n<color=#F4D21C>{}\n{}</color>",
                                                 engine::Text::Literal(message),
                                                 engine::Terms::Text("maintenance_soon_end"), time));
    } else {
        _textMaintenanceTime->Set(time);
        _textMaintenanceMsg->Set(message);
        // Holds for the coin transfer popup as well, which is opened with isExchange 1. The other
        // kinds leave _textExchangeMsg alone.
        if (GetParam().GetInt("isExchange") == 1)
            _textExchangeMsg->Set(FillTerm("maintenance_target", engine::Terms::Text("maintenance_all")));
    }
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void MaintenancePopup::Leave() {
    // ShowMaintenancePopup passes isExchange 0 and no isAdrewards, so leaving it quits. An opener
    // for a partial closure has to set one of the two flags to 1, or its button ends the program.
    const bool is_for_all = GetParam().GetInt("isExchange") != 1 && GetParam().GetInt("isAdrewards") != 1;
    is_for_all ? ui::Host().Quit() : ClosePopup();
}

void EndWithMaintenance(std::string start, std::string end, std::string message) {
    const auto way_back = session::WayBack::Instance();
    if (!way_back) return;  // the program ends already
    way_back->End(session::WayBack::Why::maintenance,
                  ui::Lasting(PopupType::Maintenance, [=] { ShowMaintenancePopup(start, end, message); }));
}

}  // namespace app
