#pragma once

#include "engine/ui/toggle.h"
#include "profile/player/popups/relation_buttons.h"
#include "social/model/records.h"
#include "ui/widgets/parts/countdown.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace profile {

// Another player in short, for a window of the PC program: hands of each kind of game, the call time at a
// table, and what can be done. ProfilePopup has taken its place, so no screen shows it.
class PC_MiniProfile : public engine::Component {
public:
    enum class E_GAME_TYPE { NLH, PLO, OFC, SNG, MTT, MAX };

    void ShowPopup(int64 userNo);
    void UpdateInfo(const social::UserInfo_UserData& userData);
    void SetCallTime(int64 gcKey);  // of the table where the player sits

private:
    void OnClickGame(int type);
    void SetHistoryString(const social::UserInfo_GameHistory* history);

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textLevel, _textNickName, _textUID, _textHandWinPlayedText, _textWinPlayed,
        _textBiggest, _textBiggestPot, _textCallTime;
    std::vector<engine::Ref<engine::Toggle>> _toggleGameHistory;
    engine::Ref<RelationButtons> _relation;

    packets::List<social::UserInfo_GameHistory> _historyList;
    int64 _userNo = 0;
    ui::Countdown call_time_{*this};
    EXPOSE(PC_MiniProfile, _playerPortrait, _textLevel, _textNickName, _textUID, _textHandWinPlayedText,
           _textWinPlayed, _textBiggest, _textBiggestPot, _textCallTime, _toggleGameHistory, _relation,
           OnClickGame)
};

}  // namespace profile
