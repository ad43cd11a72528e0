#pragma once

#include "table/screen/table_popup_base.h"
#include "tournament/result/result_parts.h"

namespace packets {
struct P_TGM_Reward_NOTI;
}

namespace tournament {

// The end of a spin-and-go for the player: place, prize, the last hand and the points for the time attack.
// The table stays open behind it, whatever becomes of its session, until one of its buttons is pressed.
class SpinAndGoResultPopup : public table::TablePopupBase {
private:
    using Reward = packets::P_TGM_Reward_NOTI;

    bool Fill() override;
    void DisplayRank(int rank);
    void DisplayReward();
    void DisplayTimeAttack();
    engine::Routine DoUpdateTimeAttakTime();
    void DisplayRetryPrice();

    void OnClickExit();
    void OnClickSpinAndGoRetry();
    void OnClickTimeAttackShortcut();

    engine::Ref<ResultPlayer> _player;
    engine::Ref<ResultHand> _goWinningHand;
    engine::Ref<engine::Image> _imageTrophy, _sliderTimeAttack;
    engine::Ref<engine::Text> _textTournamentName, _textRankRibon, _textSpinAndGoReward,
        _textSpinAndGoMultiple, _textTimeAttackLeftTime, _textTimeAttackPoint, _textTimeAttackRankingPoint,
        _textRetryPrice;
    engine::Ref<engine::Widget> _goRetryGold, _goRetryTicket;
    engine::Ref<engine::Object> _goSpinAndGoRetryButton, _goSpinAndGoMoneyIn, _goSpinAndGoFail,
        _goTimeAttackProgress, _goTimeAttackReady;

    std::shared_ptr<const Reward> reward_;
    engine::RoutineSlot mCorDoUpdateTimeAttakTime;
    EXPOSE(SpinAndGoResultPopup, _player, _imageTrophy, _sliderTimeAttack, _textTournamentName,
           _textRankRibon, _textSpinAndGoReward, _textSpinAndGoMultiple, _textTimeAttackLeftTime,
           _textTimeAttackPoint, _textTimeAttackRankingPoint, _goWinningHand, _goSpinAndGoRetryButton,
           _goSpinAndGoMoneyIn, _goSpinAndGoFail, _goTimeAttackProgress, _goTimeAttackReady, _textRetryPrice,
           _goRetryGold, _goRetryTicket, OnClickExit, OnClickSpinAndGoRetry, OnClickTimeAttackShortcut)
};

}  // namespace tournament
