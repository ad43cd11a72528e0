/*
 * Declares a table popup that presents a finished tournament panel by panel, and the function that
 * picks its trophy picture. Fill prepares all widgets, after which a single routine moves from
 * step to step and records the current one in _animationType. The click handlers and OnFrame run
 * beside that routine and share its flags with it.
 */
#pragma once

#include "engine/anim/animator_controller.h"
#include "table/screen/table_popup_base.h"
#include "tournament/result/result_parts.h"
#include "tournament/result/rewards.h"

namespace tournament {

class PreyList;

// How a tournament or a sit-and-go ended for the player. It shows the place, each reward, the rankings that
// changed, and last all of it together with the buttons.
class TournamentResultPopup : public table::TablePopupBase {
public:
    // The _Fail values use the same animators and clips as Step1 and Step4 but stand for an unpaid
    // place. Step2 needs no such twin, since it is entered only when there was a prize.
    enum class AnimationType { Step1, Step1_Fail, Step2, Step3, Step4, Step4_Fail };

    AnimationType GetAnimationType() const { return _animationType; }
    void OnClickSkip();
    void OnClickExit();
    void OnClickObserve();

    void OnFrame() override;

private:
    using Animator = engine::Ref<engine::AnimatorController>;

    bool Fill() override;
    void SetPlace(const packets::P_TGM_Reward_NOTI& notice, bool paid);
    void SetRewards(const ResultRewards& rewards);
    bool CanObserve() const;

    engine::Routine CorSteps();
    engine::Routine CorRewards();
    engine::Routine CorSummary();
    engine::Routine Play(Animator animator, const char* clip);
    void Enter(AnimationType step, Animator animator);

    // _animatorStep2Icon is no step of its own: it plays within step 2, once for each reward.
    Animator _animatorStep1, _animatorStep2, _animatorStep2Icon, _animatorStep3, _animatorStep4;
    std::vector<engine::Ref<ResultPlayer>> _player;
    std::vector<engine::Ref<ResultRankChanges>> _rankChanges;
    // _textResultReward, _imageResultReward and _goResultReward belong together by index, one
    // entry for each reward slot. In the name, rank and trophy lists all entries show the same
    // value.
    std::vector<engine::Ref<engine::Text>> _textTournamentName, _textRank, _textResultReward;
    std::vector<engine::Ref<engine::Image>> _imageTrophy, _imageResultReward;
    std::vector<engine::Ref<engine::Object>> _goResultReward;
    engine::Ref<engine::Text> _textGreeting, _textFail, _textAbnormally, _textReward,
        _textResultRewardBountyWinCoin, _textResultRewardBountyPreyCoin;
    engine::Ref<engine::Image> _imageReward;
    engine::Ref<engine::Object> _goAbnormally, _goBountyParts, _goSkip, _goConfirmButton, _goObserveButton;
    engine::Ref<PreyList> _preys;
    engine::Ref<ResultHand> _goWinningHand;

    // In the order in which CorRewards shows them.
    std::vector<ResultReward> rewards_;
    AnimationType _animationType{};
    int32 _rank = 0;
    bool _isMoneyIn = false, _rankChanged = false, isMttEnd = false, _enableExit = false;
    // Holds the one run in progress; restarting it with another routine is how a skip drops the
    // remaining steps.
    engine::RoutineSlot mCorDoPlayAnimation;

    EXPOSE(TournamentResultPopup, _animatorStep1, _animatorStep2, _animatorStep2Icon, _animatorStep3,
           _animatorStep4, _player, _rankChanges, _textTournamentName, _textRank, _textResultReward,
           _imageTrophy, _imageResultReward, _goResultReward, _textGreeting, _textFail, _textAbnormally,
           _textReward, _textResultRewardBountyWinCoin, _textResultRewardBountyPreyCoin, _imageReward,
           _goAbnormally, _goBountyParts, _goSkip, _goConfirmButton, _goObserveButton, _preys, _goWinningHand,
           OnClickSkip, OnClickExit, OnClickObserve)
};

// The trophy or medal of a place.
void SetTrophy(engine::Ref<engine::Image> image, const packets::P_TGM_Reward_NOTI& notice, bool paid);

}  // namespace tournament
