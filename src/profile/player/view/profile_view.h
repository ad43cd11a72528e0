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
    bool IsOwn() const { return own_; }
    const UserSummary& Summary() const { return summary_; }
    engine::Event<const UserSummary&> SummaryCame;

    UserProfile_TopInfo& Top() const { return *_userProfile_TopInfo; }
    UserProfile_BottomInfo& Bottom() const { return *_userProfile_BottomInfo; }
    void SetLimitCount();

    void OnCreated() override;
    void OnHidden() override { loader_.Stop(); }

private:
    void OnOwnProfileChanged();
    void OnSummary(const UserSummary& summary);
    void OnClickLossLimit();
    void OnClickRetry() { ShowUser(user_, gcKey_); }

    engine::Ref<UserProfile_TopInfo> _userProfile_TopInfo;
    engine::Ref<UserProfile_BottomInfo> _userProfile_BottomInfo;
    engine::Ref<engine::Text> _textGold, _textPokerChip, _textTimeChip, _textlossLimitInfo;
    engine::Ref<engine::Widget> _goMoney, _goTimeChip, _goLossLimit, _goFailed;

    int64 user_ = 0;
    int64 gcKey_ = 0;
    bool own_ = true;
    UserSummary summary_;
    ProfileLoader loader_{this};
    EXPOSE(ProfileView, _userProfile_TopInfo, _userProfile_BottomInfo, _textGold, _textPokerChip, _textTimeChip,
           _textlossLimitInfo, _goMoney, _goTimeChip, _goLossLimit, _goFailed, OnClickLossLimit, OnClickRetry)
};

}  // namespace profile
