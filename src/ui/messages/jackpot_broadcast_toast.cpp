/*
 * Fills a jackpot banner from the winner's record: portrait, names, badge, currency icon and
 * amount. The amount reaches the counter in a second step, when the panel first runs, so SetInfo
 * must have come before OnFirstRun.
 */
#include "ui/messages/jackpot_broadcast_toast.h"

#include "app/text/players.h"

namespace ui {

bool JackpotBroadcastToast::SetInfo(const packets::P_RingGame_Jackpot_Winner_Prize_INFO& info) {
    if (_playerPortrait) {
        _playerPortrait->SetAvatar(info.img_name);
        _playerPortrait->DisplayNationalFlag(info.flag);
    }
    _text_channelName->Set(info.channel_name);
    _text_jackpotUserName->Set(info.nickname);
    app::SetHighlightPlayer_TMP(info.user_label, "#DADADA", _text_jackpotUserName, _img_badge);
    SetPrize(info.prize_currency, info.prize);
    return true;
}

// Money comes in hundredths, poker chips whole.
void JackpotBroadcastToast::SetPrize(packets::_e_currency currency, int64_t prize) {
    using packets::_e_currency;
    const bool chips = currency == _e_currency::poker_chip || currency == _e_currency::poker_chip_ticket;
    _img_currencyIcon->Set("100.currency_icons", chips ? "icon_pokerchip" : "icon_coin");
    // Whole-number division drops the hundredths: 12,345 in money becomes 123, while 12,345 chips
    // stay as they are.
    prize_ = chips ? prize : prize / 100;
}

// A banner waits inactive in the queue, where its counter can't count.
void JackpotBroadcastToast::OnFirstRun() {
    if (_textcounter_Prize) _textcounter_Prize->SetValue(prize_);
}

}  // namespace ui
