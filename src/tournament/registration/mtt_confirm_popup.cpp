/*
 * Feeds the offer panel from the lobby's tournament list and sends what the player buys there. The
 * base popup's ShowPopup calls ShowOffer for the confirm panel, which passes the list entry and
 * its details on to UpdateInfo. Buying goes through the lobby's registration, or through the
 * table's own window for a re-entry on the PC.
 */
#include "tournament/registration/mtt_confirm_popup.h"

#include "pc/link/messages/tournaments.h"
#include "table/model/pc_tables.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/tournament_state.h"
#include "tournament/parts/open_screens.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

const ui::PopupClass<MTT_ConfirmPopup> mtt_confirm_row(ui::PopupType::MTT_ConfirmPopup);

}  // namespace

void MTT_Confirm_Regist::UpdateInfo(const packets::_s_mtt_krv_lobby_detail_base_data& detail_data,
                                    std::shared_ptr<const MTT_ListInfo> listInfo, bool isReEntry) {
    ShowOffer(OfferOf(*listInfo, detail_data, isReEntry),
              {.name = listInfo->data->name,
               .ticket_name = detail_data.buyin_ticket_name.empty() ? listInfo->buyin_ticket_name
                                                                    : detail_data.buyin_ticket_name,
               .bubble_protection = detail_data.is_bubble_protection,
               .eliminates_sit_outs = detail_data.mtt_sit_out_block_lv > 0,
               .closed = [listInfo] { return WhyClosed(*listInfo); }});
}

// A club's offer passes as well, since OfferPanel::Update gives it the largest int64 as its
// balance.
bool MTT_Confirm_Regist::MayDouble(const Means& means) const {
    return offer_.is_holdem_pub || means.balance >= offer_.Cost();
}

void MTT_Confirm_Regist::Buy() {
    // No window, or -1 in its place, leads to the ordinary registration.
    const std::optional<int64> window = offer_.re_entry && table::PcLobby
                                            ? table::PcLobby->FindTournamentTable(offer_.table.tournament)
                                            : std::nullopt;
    if (!window || *window == -1) return void(Register(offer_, quote_));
    // This path doesn't go through Register, so MayRegister is asked before the request leaves.
    if (!MayRegister(offer_.table.tournament)) return;
    Send_P_ReEntry_LobbyToTable_REQ_PC(
        {*window, packets::_e_currency(offer_.buyin_type), quote_.entries, quote_.tickets > 0});
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::MTT_ConfirmPopup);
}

bool MTT_ConfirmPopup::ShowPopup() {
    const auto* refresh = GetParam().GetObject<ui::OnRefresh>("onRefresh");
    if (refresh && !_callback_onRefresh) _callback_onRefresh = *refresh;
    return ConfirmationPopup::ShowPopup();
}

void MTT_ConfirmPopup::ShowOffer(bool isReEntry) {
    using Detail = std::shared_ptr<const packets::_s_mtt_krv_lobby_detail_base_data>;
    const auto* entry = GetParam().GetObject<ui::TournamentListInfo>("MTT_ListInfo");
    const auto* detail = GetParam().GetObject<Detail>("detail_data");
    // If the entry or the details are missing or null, the panel keeps the offer it had.
    if (entry && *entry && detail && *detail) _goRegistPanel->UpdateInfo(**detail, *entry, isReEntry);
}

void MTT_ConfirmPopup::OnClosing() {
    UpdateInfoPopup();
    // Closing the offer itself leaves the opener's list alone. The callback isn't cleared after a
    // call, so it also serves later openings.
    if (_callback_onRefresh && PanelType() != E_PANEL_TYPE::Panel_Confirm) _callback_onRefresh();
}

}  // namespace tournament
