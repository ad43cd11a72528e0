/*
 * Fills the pages shown to a player who is out and carries out his choice. Fill keeps the reward
 * and starts with the bounty page if the prize is at least 1, otherwise with the re-entry page,
 * which appears with or without an offer. Confirming, watching and leaving each go on only if
 * CloseAnswered succeeds.
 */
#include "tournament/play/tournament_finish_popup.h"

#include "app/sound/sound_manager.h"
#include "commands/boxes.h"
#include "studio/debug.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "tournament/model/currencies.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/parts/leave_table.h"
#include "tournament/result/prey_list.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentFinishPopup> tournament_finish_row(ui::PopupType::TournamentFinish);

bool TournamentFinishPopup::Fill() {
    _info = Boxed<table::TablePopupController::Reward>("Rewardinfo");
    if (!_info) {
        studio::QNDebug::LogErr("TournamentFinishPopup", "ShowPopup - Rewardinfo is null");
        return false;
    }
    _info->bounty_prize < 1 ? ShowReEntryPage() : ShowBountyPage();
    return true;
}

void TournamentFinishPopup::ShowPage(engine::Ref<engine::Object> page) {
    // Only a page from this list can be shown; passing any other object would hide all three.
    for (const auto& each : {_goEnableReEntry, _goDisableReEntry, _goCheckBountyMoney})
        each->SetActive(each == page);
    app::SoundManager::Instance()->PlaySound(14);
}

void TournamentFinishPopup::ShowBountyPage() {
    ShowPage(_goCheckBountyMoney);
    // The currency below comes from a plain yes or no about poker chips, so it would mislead for a
    // bounty that isn't money only. In that case the amount is left empty, the icon is hidden and
    // the prey list gets MoneyType::None.
    const bool known = IsMoneyOnly(int(_info->bounty_type));
    const Currency& money = CurrencyOf(_info->bounty_type == packets::_e_currency::poker_chip);
    _text_TotalMoney->Set(known ? money.Text(_info->bounty_prize) : "");
    _imageBountyCurrency->Set(money.Icon());
    _imageBountyCurrency->Show(known);
    if (const auto preys = GetObject().GetBelow<PreyList>())
        preys->Set(*_info, known ? money.money : app::MoneyType::None);
}

void TournamentFinishPopup::ShowReEntryPage() {
    const table::TablePtr table = Table();
    if (!table || !IsReEntry()) return ShowPage(_goDisableReEntry);
    ShowPage(_goEnableReEntry);
    group_ReEntry->SetActive(!_info->is_holdem_pub);
    group_HoldemPub->SetActive(_info->is_holdem_pub);
    text_HoldemPubTicketName->Set(_info->holdem_pub_ticket_name);
    text_HoldemPubTicketName->SetStyle(_info->holdem_pub_ticket_cnt < 1 ? "offer-lacking" : "offer-value");

    const Currency& money = CurrencyOf(table->mSiNumber);
    _textBuyInFee->Set(fmt::format("{}+{}", money.Text(_info->buyin), money.Text(_info->fee)));
    // The first entry isn't a re-entry, so one is taken off: entry_no 2 with re_entry_cnt 3 shows
    // (1/3).
    _textReEntryCount->Set(fmt::format("({}/{})", _info->entry_no - 1, int(_info->re_entry_cnt)));
    _imageCurrency->Set(int(_info->buyin_type) == int(money.ticket) ? money.TicketIcon() : money.Icon());
}

void TournamentFinishPopup::OnClickConfirm() {
    const table::TablePtr table = Table();
    // This comes before CloseAnswered, so that the popup stays open after the message and the
    // player can still watch or leave.
    if (table && table->mTourIsLateRegistrationEnd) return void(commands::TellTerm("re_entry_timeover"));
    // The controller is fetched while the popup is still open, as it is needed after the closing.
    const auto popups = Controller();
    if (!CloseAnswered()) return;
    popups->ShowTournamentConfirmInGamePopup(
        mGCKey, _info->buyin, _info->fee, _info->start_game_chip, _info->isEnableDoubleBuyin, IsReEntry(),
        _info->entry_no - 1, _info->re_entry_cnt, _info->is_bubble_protection_tour, _info->buyin_type, _info);
}

void TournamentFinishPopup::OnClickWatching() {
    if (CloseAnswered()) KeepWatching(mGCKey);
}

void TournamentFinishPopup::OnClickToLobby() {
    if (CloseAnswered()) LeaveTable(mGCKey, false);
}

}  // namespace tournament
