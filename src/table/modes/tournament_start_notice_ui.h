#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/game/tournament.h"
#include "table/modes/tournament_overlay.h"

namespace table {

// Counts down to a tournament's start, or to the end of the wait for more players.
class TournamentStartNoticeUI : public TournamentOverlay {
public:
    void Show(bool isShow, int64 gcKey, std::shared_ptr<const packets::P_TGM_GameStart_NOTI> info);
    void UpdateUI(bool isWait);
    void UpdateUIText();
    void SetTimer(int sec);

    void OnHidden() override { mIsShow = false; }

private:
    engine::Routine CorCountdown();
    engine::Routine CorToast();

    engine::Ref<engine::Image> _imgTimeBar;
    engine::Ref<engine::Text> _txtTimer, _txtNormal, _txtWait, _txtWaitInfo, _txtBlindInfo;
    engine::Color mWaitColor{255, 127, 24, 255};

    int mRemainTime = 0;
    double mStartTime = 0;
    bool mIsShow = false;  // it has come in, and isn't leaving
    packets::tour::_e_state mCurrstate{};
    engine::RoutineSlot countdown_, toast_;
    EXPOSE(TournamentStartNoticeUI, _imgTimeBar, _txtTimer, _txtNormal, _txtWait, _txtWaitInfo, _txtBlindInfo,
           mWaitColor)
};

}  // namespace table
