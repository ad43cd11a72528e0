/*
 * Shows what the messenger service knows of one player, in a panel and in a row that opens. Both
 * ask through AskForUser and drop an answer if _userNo has changed since the request. The panel
 * keeps the received history, so changing the game needs no new request, and it listens to
 * RelationChanged to keep its buttons right between loadings.
 */
#include "social/people/players/user_info_panel.h"

#include "commands/boxes.h"
#include "net/packets/shared/enums.h"
#include "social/model/messenger.h"
#include "ui/openers/people.h"

namespace social {
namespace {

using Game = UserInfo_Panel::E_GAME_TYPE;

// The service's code for each kind that the panel shows. Open-face Chinese has none.
constexpr std::pair<Game, int32> kGames[] = {{Game::NLH, 101}, {Game::PLO, 102}, {Game::TOURNEY, 201}};

// Gives the first line with the code of this kind, such as 102 for PLO, or null if the kind has no
// code or the player no such hands. The pointer leads into the given list and is good only as long
// as that list stays unchanged.
const UserInfo_GameHistory* HandsOf(const packets::List<UserInfo_GameHistory>& history, Game type) {
    for (const auto& [game, code] : kGames)
        for (const auto& line : history)
            if (game == type && line._svNum == code) return &line;
    return nullptr;
}

void AskForUser(int64 user, engine::Ref<engine::Tracked> owner,
                std::function<void(const UserInfo_UserData&)> show) {
    Ask(Messenger::UserInfo, With(user), owner, [show](const app::FormReply& reply) {
        // After a failed reply show isn't called, so the caller goes on displaying what it had.
        if (reply) show(reply.As<UserInfo_UserData>());
    });
}

}  // namespace

void UserInfo_Panel::OnCreated() {
    RelationChanged.Add(this, [this](int64 user, int relation) {
        if (user == _userNo) ShowButton(relation);
    });
}

void UserInfo_Panel::UpdateInfo(int64 userNo) {
    _userNo = userNo;
    // A hidden panel is only switched on, and OnShown does the loading. The number must be stored
    // before that, because Load reads it.
    if (IsActive()) return Load();
    GetObject().SetActive(true);
}

void UserInfo_Panel::OnShown() { Load(); }

void UserInfo_Panel::Load() {
    AskForUser(_userNo, this, [this, user = _userNo](const UserInfo_UserData& data) {
        if (user == _userNo) UpdateInfo(data);
    });
}

void UserInfo_Panel::UpdateInfo(const UserInfo_UserData& userData) {
    _textLevel->Set(fmt::format("LV {}", userData._level));
    _textNickName->Set(userData._nickName);
    _historyList = userData._historyList;
    // With Unknown here, the first press on any game differs from it and sets the texts.
    _gameType = Game::Unknown;
    // The position of a toggle is its E_GAME_TYPE. Number 2, OFC, has no code in kGames and so
    // stays hidden.
    for (size_t i = 0; i < _toggleGameHistory.size(); ++i)
        _toggleGameHistory[i]->Show(HandsOf(_historyList, Game(i)) != nullptr);
    // The first line of the history is the one shown at the start, so its toggle goes on: code 201
    // gives TOURNEY, toggle 3. With a code outside kGames no toggle is set, but the numbers still
    // appear.
    for (const auto& [game, code] : kGames)
        if (!_historyList.empty() && _historyList.front()._svNum == code)
            _toggleGameHistory.at(size_t(game))->SetSilent(true);
    SetHistoryString(_historyList.empty() ? nullptr : &_historyList.front());
    ShowButton(userData._relation);
}

void UserInfo_Panel::ShowButton(int relation) {
    // A blocked player can only be released. A relation that is none of the three shows no button
    // at all.
    const bool known = relation == kFollowed || relation == kStranger;
    _buttonFollow->Show(relation == kStranger);
    _buttonUnFollow->Show(relation == kFollowed);
    _buttonRelease->Show(relation == kBlocked);
    for (const auto& button : {_buttonBlock, _buttonMessage, _buttonTransfer}) button->Show(known);
}

void UserInfo_Panel::ShowGame(E_GAME_TYPE type) {
    // The exchange returns the former kind, so pressing the game already shown changes nothing.
    if (std::exchange(_gameType, type) != type) SetHistoryString(HandsOf(_historyList, type));
}

void UserInfo_Panel::SetHistoryString(const UserInfo_GameHistory* history) {
    _textWinPlayed->Set(history ? history->_strHandWinPlayed : "-");
    _textBiggestPot->Set(history ? history->_strBiggestPot : "-");
}

void UserInfo_Panel::Change(RelationStep step) { Post(step, _userNo); }
void UserInfo_Panel::OnClickMessage() { ui::ShowUserMessageDetailPopup(_userNo, 1); }
void UserInfo_Panel::OnClickTransfer() { commands::Tell("Under development"); }

// Only stores the number and picks the look. OnShown asks for the hands, so this has to be called
// before the row opens.
void FriendHistory::Set(int64 userNo, int relation) {
    _userNo = userNo;
    _goNormal->Show(relation == kStranger);
    _goFriend->Show(relation == kFollowed);
    _goBlacklist->Show(relation == kBlocked);
}

void FriendHistory::OnShown() {
    AskForUser(_userNo, this, [this, user = _userNo](const UserInfo_UserData& data) {
        if (user == _userNo) ShowHands(data);
    });
}

void FriendHistory::ShowHands(const UserInfo_UserData& user) {
    for (const UserInfo_GameHistory& line : user._historyList) {
        const bool tournament = line._svNum == 2;
        if (!tournament && line._svNum != 101) continue;
        (tournament ? _textMttHand : _textHoldemHand)->Set(line._strHandWinPlayed);
        (tournament ? _textMttBiggist : _textHoldemBiggist)->Set(line._strBiggestPot);
    }
}

}  // namespace social
