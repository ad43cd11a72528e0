#pragma once

#include "net/packets/game/play.h"
#include "table/input/action_controls.h"
#include "table/input/betting_controls.h"
#include "table/input/hot_key_guide_controller.h"
#include "table/input/join_controls.h"
#include "table/input/reserve_controls.h"
#include "table/input/show_card_button_group.h"

namespace table {

enum class InputController { None, Action, Betting, Reserve };

// The panel below a table: it decides which controls are seen, and lets one request through for each turn.
class NHPLOInputController : public engine::Component {
public:
    using ChangeType_t = packets::P_Change_User_Option_REQ::ChangeType_t;

    engine::Ref<ActionControls> _actionControls;
    engine::Ref<BettingControls> _bettingControls;
    engine::Ref<ReserveControls> _reserveControls;
    engine::Ref<JoinControls> _joinControls;
    engine::Ref<HotKeyGuideController> _hotKeyGuideController;
    bool mIsActionComplete = false;  // the server has answered this turn's request

    void SetGCKey(int64 gcKey);
    int64 GetGCKey() const { return mGCKey; }
    // For a new hand or table, or the same one sent anew. What is chosen ahead knows its own end.
    void Reset();
    // No controls; hiding also takes the single buttons away.
    void Show(bool isShow);

    // --- The turn
    void SetControls(InputController controlType);
    InputController GetInputController() const { return mControlType; }
    // Every select request goes through here. False, with nothing sent, when the turn has had its request.
    bool SendSelect(const SelectPtr& turn, packets::_e_bet_action action, packets::_e_select_flag flag,
                    int64 amount);
    bool IsAnswered(const SelectPtr& turn) const { return turn && turn == answered_; }
    bool IsTurnAnswered() const { return IsAnswered(_actionControls->GetInfo()); }
    bool HasFolded() const { return IsTurnAnswered() && answer_ == packets::_e_select_flag::CO_BTN_FOLD; }
    // By a choice made before the turn came, which then asks nothing of the player.
    bool IsAnsweredAhead() const { return is_ahead_ && IsTurnAnswered(); }
    // The server refused the request. While the turn lasts, the player may choose again, and what he had set
    // stands there. True if a choice made ahead had answered: he hasn't heard of that turn yet.
    bool OnSelectRefused();
    // Who presses "Raise" again, or after all, still means that, and not what has taken its place.
    bool HasJustPlayed() const;
    void RunActionHotKey(app::HotKeyType keyType);

    // --- Sitting out and joining
    void SetSitout(bool isOut);
    void SetToggle(ChangeType_t option, bool isOn);  // as the server confirmed it
    bool IsCheckedSitout() const;
    void SetCheckSitout(bool isOn);  // between hands, the player sits out at once
    void OnClickSitoutButton();      // asks for the opposite of IsCheckedSitout
    void OnClickComebackButton();
    void ShowComebackButton(bool isShow);
    void ShowWaitForBBButton(bool isShow, bool isOn);

    // --- After the hand
    void ShowRabbitHuntingButton(bool isShow);
    bool IsShowRabbitHuntingButton() const { return _btnRabbitHunt->Active(); }
    void ShowShowCardButton(bool isShow, int64 gcKey);
    bool IsShowShowCardButton() const;
    // Asks to show that hole card, or all for -1: once in a hand. False when nothing was sent.
    bool OnClickShowCard(int cardIdx);

    void OnLocalize();
    void CloseAllTablePopup();
    // A popup of the table lies over the controls: the keyboard is not theirs.
    bool IsCovered() const;

    void OnCreated() override;
    void OnSuspended() override;

private:
    void HideSingleButtons();
    void DropReservation();
    void OnHotKey(app::HotKeyType keyType);
    void SendAfterConfirmation();
    void ShowSent(bool isSent);
    bool ConfirmBet();  // false: nothing was asked
    void OnClickRabbitHuntButton();
    void OnClickLiveEventButton();
    void OnClickCheatButton();

    engine::Ref<ShowCardButtonGroup> _btnShowCard;
    engine::Ref<engine::Object> _btnRabbitHunt, _btnComeback, _btnCheat;
    engine::Ref<engine::Text> _textSitOutCnt;

    int64 mGCKey = 0;
    InputController mControlType = InputController::None;
    SelectPtr answered_;
    packets::_e_select_flag answer_{};  // to that turn
    bool is_ahead_ = false;             // the answer to that
    double turn_ended_at_ = 0;          // real time
    bool mIsShowCard = false;           // asked for in this hand

    EXPOSE(NHPLOInputController, _actionControls, _bettingControls, _reserveControls, _joinControls,
           _hotKeyGuideController, _btnShowCard, _btnRabbitHunt, _btnComeback, _btnCheat, _textSitOutCnt,
           OnClickComebackButton, OnClickRabbitHuntButton, OnClickLiveEventButton, OnClickCheatButton)
};

}  // namespace table
