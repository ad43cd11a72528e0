/*
 * Turns a tournament entry into an offer and sends the registration for it. The popup takes the
 * entry from its parameters and gives it to the panel, whose two UpdateInfo forms bring ordinary
 * and club entries to the same ShowOffer. Buy works from the stored offer and quote, and closing
 * the popup updates the tournament list.
 */
#include "tournament/registration/tournament_confirm_popup.h"

#include "tournament/model/mtt_list_info.h"
#include "tournament/model/tournament_state.h"
#include "tournament/parts/open_screens.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

const ui::PopupClass<TournamentConfirmPopup> tournament_confirm_row(ui::PopupType::Tournament_Confirm);

}  // namespace

void Confirm_RegistPanel::UpdateInfo(const packets::_s_list_info& info, bool isReEntry) {
    // The lambda holds an MTT_ListInfo of its own, built once here, and asks WhyClosed anew at
    // each call.
    ShowOffer(OfferOf(info, isReEntry),
              {.name = info.name,
               .bubble_protection = info.is_bubble_protection,
               .closed = [entry = MTT_ListInfo(info, false, false)] { return WhyClosed(entry); }});
}

void Confirm_RegistPanel::UpdateInfo(int32 clubNumber, const packets::_s_club_list_info& info,
                                     bool isReEntry) {
    ShowOffer(OfferOf(info, clubNumber, isReEntry), {.name = info.name});
}

bool Confirm_RegistPanel::MayDouble(const Means& means) const {
    // Prices the offer afresh with both flags set; quote_, which Buy uses, stays as it is.
    return QuoteOf(offer_, means, {.twice = true, .ticket = true}).Payable();
}

void Confirm_RegistPanel::Buy() {
    // When Register returns false, the popup stays open.
    if (Register(offer_, quote_)) ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Tournament_Confirm);
}

bool TournamentConfirmPopup::ShowPopup() {
    PlayOpenSound();
    return ConfirmationPopup::ShowPopup();
}

void TournamentConfirmPopup::ShowOffer(bool isReEntry) {
    const studio::QNVariant& bag = GetParam();
    // The parameter can be there and still hold a null pointer, so both levels are tested.
    // tour_data goes before club_tour_data; with neither, the panel isn't filled.
    if (const auto* entry = bag.GetObject<ui::TournamentEntry>("tour_data"); entry && *entry)
        _goRegistPanel->UpdateInfo(**entry, isReEntry);
    else if (const auto* club = bag.GetObject<ui::ClubTournamentEntry>("club_tour_data"); club && *club)
        _goRegistPanel->UpdateInfo(bag.GetInt("club_number"), **club, isReEntry);
}

void TournamentConfirmPopup::OnClosing() { UpdateTournamentList(); }

}  // namespace tournament
