/*
 * Two components that show another player's hands, each holding the number of the player it stands
 * for. That number is set first and read when the component is shown, and answers from the service
 * are checked against it.
 */
#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "social/model/relations.h"

namespace social {

// Another player in short: level, name, hands of each kind of game, and what can be done. It loads each time
// it is shown.
class UserInfo_Panel : public engine::Component {
public:
    // The values are also positions in _toggleGameHistory and the numbers that OnClickGame casts,
    // so a changed order has to be carried over to both.
    enum class E_GAME_TYPE { Unknown = -1, NLH, PLO, OFC, TOURNEY, MAX };

    // The overload with a number asks the service; the one with data displays the answer.
    void UpdateInfo(int64 userNo);
    void UpdateInfo(const UserInfo_UserData& userData);

    void OnCreated() override;
    void OnShown() override;

private:
    void Load();
    void ShowButton(int relation);
    void ShowGame(E_GAME_TYPE type);
    void SetHistoryString(const UserInfo_GameHistory* history);
    // Posts the step and leaves the buttons alone. They change when RelationChanged reports the
    // new relation.
    void Change(RelationStep step);

    void OnClickFollow() { Change(RelationStep::Follow); }
    void OnClickUnFollow() { Change(RelationStep::Unfollow); }
    void OnClickBlock() { Change(RelationStep::Block); }
    void OnClickRelease() { Change(RelationStep::Release); }
    void OnClickMessage();
    void OnClickTransfer();
    void OnClickClose() { GetObject().SetActive(false); }
    void OnClickGame(int type) { ShowGame(E_GAME_TYPE(type)); }

    engine::Ref<engine::Text> _textLevel, _textNickName, _textWinPlayed, _textBiggestPot;
    engine::Ref<engine::Widget> _buttonRelease, _buttonFollow, _buttonUnFollow, _buttonBlock, _buttonMessage,
        _buttonTransfer;
    std::vector<engine::Ref<engine::Toggle>> _toggleGameHistory;

    // From the last answer; ShowGame looks up its lines here.
    packets::List<UserInfo_GameHistory> _historyList;
    // Stays Unknown after loading until a game is pressed, even though the first line of the
    // history is already displayed.
    E_GAME_TYPE _gameType = E_GAME_TYPE::Unknown;
    int64 _userNo = 0;
    EXPOSE(UserInfo_Panel, _textLevel, _textNickName, _textWinPlayed, _textBiggestPot, _buttonRelease,
           _buttonFollow, _buttonUnFollow, _buttonBlock, _buttonMessage, _buttonTransfer, _toggleGameHistory,
           OnClickFollow, OnClickUnFollow, OnClickBlock, OnClickRelease, OnClickMessage, OnClickTransfer,
           OnClickClose, OnClickGame)
};

// The hands of a friend, for a row that opens.
class FriendHistory : public engine::Component {
public:
    // To be called before the component is shown, since OnShown asks for the player stored here.
    void Set(int64 userNo, int relation);
    void OnShown() override;

private:
    void ShowHands(const UserInfo_UserData& user);

    engine::Ref<engine::Text> _textHoldemHand, _textHoldemBiggist, _textMttHand, _textMttBiggist;
    engine::Ref<engine::Widget> _goNormal, _goFriend, _goBlacklist;
    int64 _userNo = 0;
    EXPOSE(FriendHistory, _textHoldemHand, _textHoldemBiggist, _textMttHand, _textMttBiggist, _goNormal,
           _goFriend, _goBlacklist)
};

}  // namespace social
