/*
 * Offers a rebuy, to a busted player against a countdown or during play without one, and sends his
 * answer. Fill and Update both lead to RefreshRebuyUI, which stores the offer; DisplayRebuyUI then
 * prices it by the double toggle and decides which controls are shown. Confirming and cancelling
 * work from the stored offer_, so an update also changes what a later press sends.
 */
#include "tournament/play/tournament_rebuy_popup.h"

#include "app/sound/sound_manager.h"
#include "engine/content/terms.h"
#include "engine/ui/ui.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "ui/popup/popup_class.h"

namespace tournament {

using RebuyType = packets::_e_mtt_rebuy_type;

static const ui::PopupClass<TournamentRebuyPopup> tournament_rebuy_row(ui::PopupType::TournamentRebuy);

bool TournamentRebuyPopup::Fill() {
    const Offered offer = Boxed<Offered>("rebuy_info");
    if (!offer || !Table()) return false;
    NoUseOnAosBack();
    app::SoundManager::Instance()->PlaySound(14);
    // Each showing starts with a single buy-in. Update doesn't do this, so a double that the
    // player has chosen survives a new offer as long as it is still possible.
    _toggleDoubleBuyIn->SetSilent(false);
    RefreshRebuyUI(*offer);
    return true;
}

void TournamentRebuyPopup::Update(const studio::QNVariant& bag) {
    // If the bag has no offer, or a null one, the old offer stays, and the popup is still renewed
    // and shown.
    if (const auto* offer = bag.GetObject<Offered>("rebuy_info"); offer && *offer) RefreshRebuyUI(**offer);
    engine::Ui::Get().input.Renew(&GetObject());  // "Cancel" may end his tournament now
    GetObject().SetActive(true);                  // it may have made room for the player's last turn
}

bool TournamentRebuyPopup::IsBusted() const {
    return offer_.rebuy_ty == RebuyType::end_rebuy_single || offer_.rebuy_ty == RebuyType::end_rebuy_double;
}

void TournamentRebuyPopup::RefreshRebuyUI(const packets::P_TGM_Rebuy_CMD& offer) {
    offer_ = offer;
    _goRemainTime->SetActive(IsBusted());
    IsBusted() ? CountDown(offer.end_rebuy_remain_times) : countdown_.Stop();
    // A maximum of 0 means that there is no limit. With rebuy_cnt 2, a maximum of 5 gives (2/5),
    // while 0 puts the term for unlimited in place of the 5.
    const std::string most = offer.rebuy_max_cnt == 0 ? engine::Terms::Text("clubgame_unlimited")
                                                      : std::to_string(offer.rebuy_max_cnt);
    _textRebuyCount->Set(fmt::format("({}/{})", offer.rebuy_cnt, most));
    DisplayRebuyUI();
}

void TournamentRebuyPopup::DisplayRebuyUI() {
    if (!Table()) return;
    const Sale sale{"common_rebuy",
                    offer_.rebuy_currency,
                    offer_.fee,
                    offer_.add_chips,
                    offer_.is_holdem_pub,
                    offer_.holdem_pub_rebuy_ticket_name,
                    offer_.holdem_pub_rebuy_ticket_cnt};
    const bool has_double = offer_.rebuy_ty == RebuyType::end_rebuy_double;
    const bool may_double = has_double && offer_.is_double_buyin && QuoteFor(sale, true).Payable();
    // The toggle is about to be hidden, and ShowSale reads it further down. Left on, it would
    // price a double that the player can't have and can no longer switch off.
    if (!may_double) _toggleDoubleBuyIn->SetSilent(false);
    _goDoubleBuyin->SetActive(IsBusted());
    _toggleDoubleBuyIn->Show(may_double);
    _textNotDoubleBuyIn->Show(!may_double);
    _textNotDoubleBuyIn->SetTerm(!has_double              ? "game_buyin_popup_notaviailble"
                                 : offer_.is_double_buyin ? "common_noghgold"
                                                          : "rebuy_double_limit");

    // The two flags say what the player's limits allow.
    const bool allowed = offer_.is_holdem_pub || offer_.is_single_buyin || !IsBusted() ||
                         (has_double && offer_.is_double_buyin);
    // Being able to pay isn't enough. For a busted player without a pub offer, the limits count
    // too: end_rebuy_single with is_single_buyin false hides the button, however much he has.
    _btnConfirm->SetActive(ShowSale(sale, _toggleDoubleBuyIn->On()).Payable() && allowed);
    _textRebuyInfoText->SetTerm(!offer_.is_single_buyin && !offer_.is_holdem_pub ? "mtt_rubey_limit_txt"
                                : IsBusted()                                     ? "rebuy_busted"
                                                                                 : "rebuy_in_play");
}

void TournamentRebuyPopup::Answer(RebuyType type) {
    packets::P_TGM_Rebuy_REQ request;
    request.rebuy_ty = Table()->mTourRebuyType = type;
    session::SendTo(mGCKey, request);
}

void TournamentRebuyPopup::OnClickConfirm() {
    if (!CloseToPay()) return;
    // An offer of a double is answered as a single one if the toggle is off. The other types go
    // back to the server as they came.
    const bool halved = offer_.rebuy_ty == RebuyType::end_rebuy_double && !_toggleDoubleBuyIn->On();
    Answer(halved ? RebuyType::end_rebuy_single : offer_.rebuy_ty);
}

void TournamentRebuyPopup::OnClickCancel() {
    if (!CloseAnswered() || !Table()) return;
    Table()->mTourLastRebuy = {};
    // Only a busted player's refusal is sent to the server. During play nothing is sent; the table
    // view shows its rebuy button instead, provided that the player has a seat.
    if (IsBusted()) return Answer(RebuyType::none);
    const auto view = table::TableCommonFuction::GetHoldemGameTable(mGCKey);
    if (view && MySeat()) view->ShowRebuyButton(true);
}

}  // namespace tournament
