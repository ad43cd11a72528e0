// The rows that close a hand.
#pragma once

#include <vector>

#include "handhistory/rows/card_line.h"
#include "handhistory/rows/street_row.h"

namespace handhistory {

enum class HISTORY_SHOWDOWN_TYPE { LOSE, LOSE_BBC, COMMON, AOF, BOUNTY, WIN_BBC, RIT };

HISTORY_SHOWDOWN_TYPE ShowdownTypeOf(const Hand& hand, const ActionUserInfo& player);
bool IsAllInOrFold(const Hand& hand);

// One of several boards, as it went for one player.
class item_HandHistory_rit_detail : public engine::Widget {
public:
    void UpateInfo(const ShownHand& shown, size_t run, int64 user_no);

private:
    engine::Ref<engine::Text> _textRitCnt, _textWinLose, _textWinLossJokbo, _textWinPot;
    engine::Ref<CardLine> _comCard;
    EXPOSE(item_HandHistory_rit_detail, _textRitCnt, _textWinLose, _textWinLossJokbo, _textWinPot, _comCard)
};

// A player who was left at the end, with all that they won.
class Item_HandHistory_showdown : public PlayerRow {
public:
    void OnClickJackpotInfo();

private:
    void Draw(const ShownHand& shown, const StreetEntry& entry, const ActionUserInfo& player) override;
    void DrawRuns(const ShownHand& shown, int64 user_no);

    engine::Ref<CardLine> _handCard, _comCard;
    engine::Ref<engine::Object> _ObjCommon, _ObjAOF, _ObjInsurance, _ObjRIT;
    engine::Ref<engine::Text> _textHand, _textWinMoney, _textJackpotMoney, _textBingoMoney, _textBountyTitle,
        _textBountyMoney, _textBadBeatMoney, _textPremium, _textPayout;
    int64 _JackpotMoney = 0;
    int64 _handNumber = 0;
    bool _isPokerChip = false;
    EXPOSE(Item_HandHistory_showdown, _handCard, _comCard, _ObjCommon, _ObjAOF, _ObjInsurance, _ObjRIT,
           _textHand, _textWinMoney, _textJackpotMoney, _textBingoMoney, _textBountyTitle, _textBountyMoney,
           _textBadBeatMoney, _textPremium, _textPayout, OnClickJackpotInfo)
};

// One of those who were paid from the bad-beat jackpot.
class BadBeatPayee : public engine::Widget {
public:
    void Draw(const ShownHand& shown, const BadBeatShare& share);

private:
    engine::Ref<PlayerLine> _player;
    engine::Ref<engine::Text> _textMainTitle, _textMainMoney;
    EXPOSE(BadBeatPayee, _player, _textMainTitle, _textMainMoney)
};

// The two main parties of a bad-beat jackpot, and the rest of the table, who all get the same.
class Item_HandHistory_showdown_bbj : public StreetRow {
public:
    void UpdateInfo(const ShownHand& shown, const StreetEntry& entry) override;

private:
    engine::Ref<engine::Object> _obj_main, _obj_rest_of_player;
    engine::Ref<engine::Surface> _imgRestofplayerBubble;
    engine::Ref<engine::Text> _textRestofplayerMoney;
    EXPOSE(Item_HandHistory_showdown_bbj, _obj_main, _obj_rest_of_player, _imgRestofplayerBubble,
           _textRestofplayerMoney)
};

}  // namespace handhistory
