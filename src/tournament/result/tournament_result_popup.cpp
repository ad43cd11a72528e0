/*
 * Plays a tournament's result as a timed series of panels. Fill reads the boxed parameters, sets
 * the widgets of all the steps at once and only then starts the routine that walks through place,
 * rewards, changed rankings and summary. Every step goes through Enter, which stops the other
 * steps' animators, and through Play, which waits for a clip. _enableExit divides the run: before
 * the summary only skipping is answered, from the summary on only leaving or watching.
 */
#include "tournament/result/tournament_result_popup.h"

#include "app/sound/sound_manager.h"
#include "app/text/term.h"
#include "engine/core/world.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/currencies.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/parts/leave_table.h"
#include "tournament/result/prey_list.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

const ui::PopupClass<TournamentResultPopup> result_popup_row(ui::PopupType::TournamentResult);

constexpr int kSoundPodium = 81, kSoundPaid = 82, kSoundUnpaid = 83;
constexpr double kLongestClip = 5;  // seconds; a clip that has not ended by then counts as ended

void ShowReward(engine::Ref<engine::Image> image, engine::Ref<engine::Text> text,
                const ResultReward& reward) {
    image->Set(reward.atlas, reward.picture);
    text->Set(reward.text);
}

}  // namespace

void SetTrophy(engine::Ref<engine::Image> image, const packets::P_TGM_Reward_NOTI& notice, bool paid) {
    // Bubble protection goes before the place, whatever the rank. Otherwise a paid rank 2 gives
    // "result_trophy_02_new" and a paid rank 7 "result_medal_pass". A live event prize gets that
    // medal even at rank 1, and the lower bound keeps rank 0 from asking for a trophy picture.
    const bool podium = paid && !notice.is_live_event_prize && notice.rank >= 1 && notice.rank <= 3;
    image->Set("tournament-result", notice.is_bubble_protection ? "result_bubble"
                                    : podium ? fmt::format("result_trophy_0{}_new", notice.rank)
                                    : paid   ? "result_medal_pass"
                                             : "result_medal_fail");
}

bool TournamentResultPopup::Fill() {
    const auto notice = Boxed<table::TablePopupController::Reward>("RewardInfo");
    const auto ranks = Boxed<table::TablePopupController::Rank>("RankInfo");
    // Nothing has been changed yet at this point, so a missing box leaves the popup as it was.
    if (!notice || !ranks) return false;
    NoUseOnAosBack();
    const bool bounty = Boxed<bool>("IsBountyTounament");
    const ResultRewards rewards(*notice, bounty);
    // These fields are copied because the routine and the buttons still need them after Fill has
    // returned and its local notice is gone.
    _rank = notice->rank;
    _isMoneyIn = rewards.isMoneyIn;
    _rankChanged = !ranks->rank_change_info_list.empty();
    isMttEnd = notice->is_mtt_end;

    _goAbnormally->SetActive(notice->is_abnormally);
    _textAbnormally->SetTerm(bounty ? "abnormal_guide_bounty" : "abnormal_guide");
    const studio::QNVariant& bag = GetParam();
    for (const auto& player : _player)
        player->Set(bag.GetString("UserName"), bag.GetString("UserImageName"), bag.GetString("NationalFlag"),
                    notice->user_label);
    SetPlace(*notice, _isMoneyIn);
    SetRewards(rewards);
    // The summary says why a place outside the prizes was paid, or else takes leave.
    _textFail->Show(notice->is_bubble_protection || rewards.list.empty());
    _textFail->SetTerm(notice->is_bubble_protection ? "tournament_result_bubble" : "mtt_result_info");
    _preys->Set(*notice, bounty ? CurrencyOf(rewards.inPokerChips).money : app::MoneyType::None);
    for (const auto& changes : _rankChanges) changes->Set(*ranks);
    _goWinningHand->Set(notice->winning_hand);

    // A paid rank 2 plays 81, a paid rank 9 plays 82 and an unpaid place 83. Only the rank counts
    // here, so a live event prize at rank 1 has the podium sound although SetTrophy gives it a
    // medal.
    app::SoundManager::Instance()->PlaySound(!_isMoneyIn  ? kSoundUnpaid
                                             : _rank <= 3 ? kSoundPodium
                                                          : kSoundPaid);
    // Started last, since the steps read _isMoneyIn, _rankChanged and rewards_.
    mCorDoPlayAnimation.Restart(*this, CorSteps());
    return true;
}

void TournamentResultPopup::SetPlace(const packets::P_TGM_Reward_NOTI& notice, bool paid) {
    for (const auto& text : _textTournamentName) text->Set(notice.tournament_name);
    for (const auto& text : _textRank) text->Set(RankText(notice.rank));
    for (const auto& image : _imageTrophy) SetTrophy(image, notice, paid);
    // The cases come in the same order as in SetTrophy, so that the words and the picture agree.
    _textGreeting->SetTerm(notice.is_bubble_protection ? "tournament_result_bubble"
                           : paid                      ? "tournament_result_congratulations"
                                                       : "mtt_result_info");
}

// Fills the summary's reward slots and keeps the list, from which CorRewards later shows the same
// rewards one at a time.
void TournamentResultPopup::SetRewards(const ResultRewards& rewards) {
    rewards_ = rewards.list;
    for (size_t i = 0; i < _goResultReward.size(); ++i) {
        _goResultReward[i]->SetActive(i < rewards_.size());
        // With three slots and two rewards, slots 0 and 1 are filled and slot 2 is hidden. Rewards
        // beyond the last slot are left out here but still have their turn in CorRewards. The
        // image and text lists must reach as far as the filled slots, because at() throws past the
        // end.
        if (i < rewards_.size()) ShowReward(_imageResultReward.at(i), _textResultReward.at(i), rewards_[i]);
    }
    _goBountyParts->SetActive(rewards.bountyPrize > 0);
    _textResultRewardBountyWinCoin->Set(rewards.MoneyText(rewards.placePrize));
    _textResultRewardBountyPreyCoin->Set(rewards.MoneyText(rewards.bountyPrize));
}

// --- The steps

engine::Routine TournamentResultPopup::CorSteps() {
    // Must come before Enter, which decides by this flag whether the skip button is shown.
    _enableExit = false;
    Enter(_isMoneyIn ? AnimationType::Step1 : AnimationType::Step1_Fail, _animatorStep1);
    co_await Play(_animatorStep1, "FX_TournamentResult_Step_1");
    // An unpaid place has no reward step, and without changed rankings step 3 falls away too. The
    // shortest run is therefore Step1_Fail followed by Step4_Fail.
    if (_isMoneyIn) co_await CorRewards();
    if (_rankChanged) {
        Enter(AnimationType::Step3, _animatorStep3);
        co_await Play(_animatorStep3, "FX_TournamentResult_In");
        co_await Play(_animatorStep3, "FX_TournamentResult_Step_3");
        co_await Play(_animatorStep3, "FX_TournamentResult_Out");
    }
    co_await CorSummary();
}

engine::Routine TournamentResultPopup::CorRewards() {
    Enter(AnimationType::Step2, _animatorStep2);
    // Enter does not stop this animator, so a reward clip left over from an interrupted run is
    // ended here.
    _animatorStep2Icon->Stop();
    co_await Play(_animatorStep2, "FX_TournamentResult_In");
    for (size_t i = 0; i < rewards_.size(); ++i) {
        // One image and one text serve for all rewards and are refilled before each clip. Three
        // rewards mean pauses of 3 × 0.5 + 1 = 2.5 seconds besides the clips.
        ShowReward(_imageReward, _textReward, rewards_[i]);
        co_await Play(_animatorStep2Icon, "FX_TournamentResult_Step_2_Text_1");
        co_await engine::Seconds(0.5);
    }
    co_await engine::Seconds(1);
    co_await Play(_animatorStep2, "FX_TournamentResult_Out");
}

engine::Routine TournamentResultPopup::CorSummary() {
    // Reached from the end of CorSteps or straight from the skip button, so it may not rely on
    // anything the earlier steps did. The flag is set before Enter so that the skip button
    // disappears.
    _enableExit = true;
    Enter(_isMoneyIn ? AnimationType::Step4 : AnimationType::Step4_Fail, _animatorStep4);
    co_await Play(_animatorStep4, "FX_TournamentResult_Step_4");
    _goConfirmButton->SetActive(true);
    _goObserveButton->SetActive(CanObserve());
}

// Switches to one step. The two final buttons are hidden each time, and CorSummary brings them
// back after its clip. The caller sets _enableExit beforehand and plays the clip itself.
void TournamentResultPopup::Enter(AnimationType step, Animator animator) {
    _animationType = step;
    for (const Animator& other : {_animatorStep1, _animatorStep2, _animatorStep3, _animatorStep4})
        if (other != animator) other->Stop();
    _goSkip->SetActive(!_enableExit);
    _goConfirmButton->SetActive(false);
    _goObserveButton->SetActive(false);
}

// Waits until the clip reports its end, the animator is no longer active, or the time limit has
// passed. Without the last two, a clip that never reports would keep the player from reaching the
// summary, where leaving becomes possible.
engine::Routine TournamentResultPopup::Play(Animator animator, const char* clip) {
    // Shared with the callback, which may still come after the wait was given up. A plain local of
    // the routine could be gone by then.
    const auto ended = std::make_shared<bool>(false);
    animator->Play(clip, [ended] { *ended = true; });
    const auto& clock = engine::World::Get().clock;
    const double latest = clock.RealTime() + kLongestClip;
    while (!*ended && animator->IsActive() && clock.RealTime() < latest) co_await engine::NextFrame();
}

// --- The buttons

void TournamentResultPopup::OnClickSkip() {
    // Replaces the running steps with the summary alone. Once the summary has begun, further
    // clicks are ignored, or each would start it again.
    if (!_enableExit) mCorDoPlayAnimation.Restart(*this, CorSummary());
}

bool TournamentResultPopup::CanObserve() const {
    const table::TablePtr table = Table();
    // Rank 3 leaves two players to watch, while after rank 2 only the winner remains. The end of
    // the tournament is looked up both in the table, which can change later, and in the notice as
    // it arrived.
    return table && !table->mTourIsEnd && !isMttEnd && _rank > 2;
}

// The tournament may end while the result is being read.
void TournamentResultPopup::OnFrame() {
    // This only ever hides the button; showing it is left to CorSummary, so it cannot appear
    // during the earlier steps.
    if (_goObserveButton->Active() && !CanObserve()) _goObserveButton->SetActive(false);
}

void TournamentResultPopup::OnClickObserve() {
    // The test comes before CloseAnswered, so a click that is too late leaves the popup open and
    // the player can still use the exit.
    if (CanObserve() && CloseAnswered()) KeepWatching(mGCKey);
}

void TournamentResultPopup::OnClickExit() {
    if (_enableExit && CloseAnswered()) LeaveTable(mGCKey);
}

}  // namespace tournament
