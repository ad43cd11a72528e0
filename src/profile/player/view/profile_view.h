#pragma once

#include "profile/model/profile_loader.h"
#include "profile/player/view/bottom_info.h"
#include "profile/player/view/top_info.h"

namespace profile {

// A player's profile, wherever one is shown: who it is, the money, the statistics. One's own follows every
// change of the account at once. Popups and pages only hold it.
class ProfileView : public engine::Component {
public:
    // User 0 is the signed-in player. gcKey: of the table that it was opened from.
    void ShowUser(int64 user, int64 gcKey = 0);
    bool IsOwn() const { return user_ == 0; }
    engine::Event<const UserSummary&> SummaryCame;

    // It loads, perhaps once more: whoever shows more of the player does the same.
    engine::Event<> Loading;
    void ShowFailure() { _goFailed->Show(); }

    // Another player's gold, in hundredths. It stays hidden unless the player lets this one see it.
    void ShowGold(bool shown) { _goMoney->Show(IsOwn() || shown); }
    void SetGold(int64 gold);

    UserProfile_TopInfo& Top() const { return *_userProfile_TopInfo; }
    UserProfile_BottomInfo& Bottom() const { return *_userProfile_BottomInfo; }
    void SetLimitCount();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void ShowOwn();
    void ShowBalances();
    void OnUpdateGold(const studio::QNVariant&) { ShowBalances(); }
    void OnSummary(const UserSummary& summary);
    void AskForLimit(bool quiet);
    void OnClickLossLimit();
    void OnClickToPubDetail();
    void OnClickRetry() { ShowUser(user_, gcKey_); }

    engine::Ref<UserProfile_TopInfo> _userProfile_TopInfo;
    engine::Ref<UserProfile_BottomInfo> _userProfile_BottomInfo;
    engine::Ref<engine::Text> _textGold, _textPokerChip, _textTimeChip, _textlossLimitInfo, _textLimit,
        _textLimitChanges, _textVenue;
    engine::Ref<engine::Control> _btn_lossLimit;
    engine::Ref<engine::Widget> _goMoney, _goChips, _goLossLimit, _goVenue, _goFailed;

    int64 user_ = 0;  // 0 for the signed-in player
    int64 gcKey_ = 0;
    bool stale_ = false;
    bool knows_limit_ = false;
    engine::RoutineSlot limit_, venue_;
    int64 _pubNo = 0;
    ProfileLoader loader_{this};
    EXPOSE(ProfileView, _userProfile_TopInfo, _userProfile_BottomInfo, _textGold, _textPokerChip,
           _textTimeChip, _textlossLimitInfo, _textLimit, _textLimitChanges, _btn_lossLimit, _textVenue,
           _goMoney, _goChips, _goLossLimit, _goVenue, _goFailed, OnClickLossLimit, OnClickToPubDetail,
           OnClickRetry)
};

}  // namespace profile
