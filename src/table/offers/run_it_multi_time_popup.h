#pragma once

#include "net/packets/game/run_it_twice.h"
#include "table/offers/time_left_bar.h"
#include "table/screen/table_popup_base.h"

namespace table {

// Everybody is all in: one player proposes to deal the rest of the board more than once, the other one
// answers. When the time is over it closes without a word.
class RunItMultiTimePopup : public TablePopupBase {
public:
    enum class E_PANEL_TYPE { None = -1, Panel_Propose, Panel_Confirm, Panel_Progress };
    enum class RunItMultiProgressType { None = -1, Propose, Decision, Agree, Deny };

    // The player has bought `addTime` seconds. The server then has `remainTime` left.
    void AddTimeCount(uint16 addTime, uint16 remainTime);
    // The player has switched the offer off in the settings.
    void SetRitOff() { Close(); }
    // The negative answer of the open panel.
    void Close();

private:
    void OnCreated() override;
    bool Fill() override;
    void OnClosed() override;
    void StartCountdown(double remain);
    std::string NameAt(const char* seatKey) const;
    std::string ProgressText(RunItMultiProgressType progress) const;
    void Propose(packets::_e_rit ritTy);
    void Confirm(bool isAccept);

    void OnClickSkipButton() { Propose(packets::_e_rit::none); }
    void OnClickRit2Button() { Propose(packets::_e_rit::two_times); }
    void OnClickRit3Button() { Propose(packets::_e_rit::three_times); }
    void OnClickAcceptButton() { Confirm(true); }
    void OnClickCancelButton() { Confirm(false); }
    void OnClickRitOffButton();
    void OnClickBuyTime();

    engine::Ref<engine::Object> _goPropose, _goConfirm, _goProgress, _goOptions;
    engine::Ref<engine::Text> _textConfirmComment, _textProgressComment;
    engine::Ref<TimeLeftBar> _timeLeft;
    engine::Ref<engine::Button> _btnBuyTime;

    E_PANEL_TYPE mPanelType = E_PANEL_TYPE::None;
    packets::_e_rit mRitType{};
    double mTotalTime = 0;

    EXPOSE(RunItMultiTimePopup, _goPropose, _goConfirm, _goProgress, _goOptions, _textConfirmComment,
           _textProgressComment, _timeLeft, _btnBuyTime, OnClickSkipButton, OnClickRit2Button,
           OnClickRit3Button, OnClickAcceptButton, OnClickCancelButton, OnClickRitOffButton, OnClickBuyTime)
};

// Asks whether the offer shall be switched off for good. It closes with the offer above which it stands.
class RunItMultiTimeOFFPopup : public TablePopupBase {
private:
    bool Fill() override { return true; }
    void OnClick_Confirm();
    void OnClick_Cancel() { ClosePopup(); }
    EXPOSE(RunItMultiTimeOFFPopup, OnClick_Confirm, OnClick_Cancel)
};

// Refuses the offer at every table that shows one.
void SendSignal_RITOFF();

}  // namespace table
