#pragma once

#include "engine/lists/swipe_pager.h"
#include "profile/model/profile_service.h"
#include "profile/player/view/detail_info.h"
#include "profile/player/view/top_info.h"
#include "ui/popup/base_popup.h"

namespace profile {

// The card that the older lobby opens: experience, money, and the figures of one game at a time, in the
// lobby's games or a club's.
class LobbyProfilePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void SetCurrency();

    void OnCreated() override;

private:
    void ChangeNickname();
    void UpdateInfo(const UserSummary& summary);
    void UpdateGameInfo();
    void AskForGames(RoomType room);
    void OnClickGame(int64_t game);
    void OnClickRoom(int64_t room) { AskForGames(RoomType(room)); }

    engine::Ref<UserProfile_TopInfo> _top;
    engine::Ref<engine::Text> _textUID, _textGold, _textJewel, _textExp, _textRP;
    engine::Ref<engine::Image> _imageLevelGauge;
    engine::Ref<UserProfile_DetailInfo> _gameInfo;
    int _curGameType = 0;
    RoomType _roomType = RoomType::Gold;
    engine::Ref<engine::Object> _btnQuestionMark;
    std::optional<std::vector<MyProfileData>> _dataList;  // once it has come
    int request_ = 0;
    EXPOSE(LobbyProfilePopup, _top, _textUID, _textGold, _textJewel, _textExp, _textRP, _imageLevelGauge,
           _gameInfo, _btnQuestionMark, OnClickGame, OnClickRoom)
};

}  // namespace profile
