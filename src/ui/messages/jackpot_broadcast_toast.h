/*
 * Declares the panel that shows a jackpot's winner and prize. SetInfo fills in the player and the
 * currency's icon but only keeps the amount, which OnFirstRun later hands to the counter.
 */
#pragma once

#include "engine/ui/text.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "ui/widgets/portraits/player_portrait.h"
#include "ui/widgets/texts/text_counter.h"

namespace ui {

// Somebody has won a jackpot: all-in or fold, or bad beat. The layout says which.
class JackpotBroadcastToast : public engine::Component {
public:
    bool SetInfo(const packets::P_RingGame_Jackpot_Winner_Prize_INFO& info);

    void OnFirstRun() override;

private:
    void SetPrize(packets::_e_currency currency, int64_t prize);

    // A layout may do without this one, as without _textcounter_Prize: both are checked before
    // use.
    engine::Ref<PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _text_channelName, _text_jackpotUserName;
    engine::Ref<engine::Image> _img_currencyIcon, _img_badge;
    engine::Ref<TextCounter> _textcounter_Prize;
    // Already in the unit shown, after the division that SetPrize does for money.
    int64_t prize_ = 0;
    EXPOSE(JackpotBroadcastToast, _playerPortrait, _text_channelName, _text_jackpotUserName,
           _img_currencyIcon, _img_badge, _textcounter_Prize)
};
using AOF_BroadcastToast = JackpotBroadcastToast;
using BBJ_BroadcastToast = JackpotBroadcastToast;

}  // namespace ui
