/*
 * Registers samples of the streaming popups, filled with made-up tables. The live popup is built
 * through its public calls alone, in the order that real use needs: open, rebuild, then change
 * single rows. Between them the rows show two and four cards, a running timer, a highlight, a
 * sit-out and a plain view.
 */
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "table/model/card.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_sample.h"

namespace pc {
namespace {

std::vector<uint16_t> Hand(std::initializer_list<const char*> names) {
    std::vector<uint16_t> values;
    for (const char* name : names) values.push_back(uint16_t(table::Card(name).Value()));
    return values;
}

const ui::PopupSample live("LobbyLivePopup", [] {
    ui::ShowLobbyLivePopup();
    const auto popup = LobbyLivePopup::Find();
    // Rebuild comes first, since the calls below skip keys without a row. Keys and display numbers
    // differ from the third table on: key 5 is the fourth row.
    popup->Rebuild({{1, 1, "Hold'em 100 / 200"},
                    {2, 2, "Omaha 500 / 1,000"},
                    {3, 4, "Sunday Night Major, 2,000,000 guaranteed"},
                    {4, 5, "Hold'em 1,000 / 2,000"},
                    {5, 6, "All-in or fold 200 / 400"}});
    popup->SetCard(1, Hand({"As", "Kh"}));
    popup->SetTime(1, 18, 0);
    popup->SetCard(2, Hand({"Qd", "Qc", "Js", "9d"}));
    popup->SetCardOnOffToggle(2, false);
    popup->ShowSelect(2, true);
    popup->SetState(5, LiveHandState::Sitout, false, true);
    popup->SetState(6, LiveHandState::View, false, false);
    popup->SetIngameTabToggle(true);
    // ShowPopup leaves the popup transparent, so the sample has to bring it up.
    popup->OnClickMaximize();
});

const ui::PopupSample on("LiveOnPopup", [] { ui::ShowLiveOnPopup(true); });
const ui::PopupSample end("StreamingHandClosePopup", [] { ui::ShowStreamingHandClosePopup(); });

}  // namespace
}  // namespace pc
