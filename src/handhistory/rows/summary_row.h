#pragma once

#include <functional>
#include <vector>

#include "engine/lists/snapping_carousel.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "handhistory/rows/card_line.h"

namespace handhistory {

enum class HISTORY_SUMMARY_TYPE { Unknown = -1, RING, AOF, MTT, BOUNTY, RIT_INGAME, RIT_LOBBY };

// `bounty`: the hand is one of a bounty tournament.
HISTORY_SUMMARY_TYPE LobbySummaryType(const Hand& hand, bool bounty);
HISTORY_SUMMARY_TYPE TableSummaryType(const Hand& hand, bool bounty);

// One board of a hand that was run more than once, as it went for the viewer.
class item_HandHistory_rit : public engine::Widget {
public:
    void UpateInfo(const Hand& hand, size_t run);
    void OnOffSelect(bool isSelect);

private:
    engine::Ref<engine::Text> _textRitCnt, _textWinLossJokbo;
    engine::Ref<engine::Surface> _imgRitCnt_back;
    engine::Ref<CardLine> _handCard, _comCard;
    EXPOSE(item_HandHistory_rit, _textRitCnt, _textWinLossJokbo, _imgRitCnt_back, _handCard, _comCard)
};

// A hand at a glance, from the viewer's side. It is as high as its content: several boards take more room.
class Item_HandHistory_summary : public engine::Component {
public:
    using Delegate_OnClickItem = std::function<void(int32 index)>;

    void UpdateInfoLobby(const Hand& hand, HISTORY_SUMMARY_TYPE type, int32 index, bool isDisplayBB,
                         Delegate_OnClickItem onCallback = {});
    void UpdateInfoIngame(const Hand& hand, HISTORY_SUMMARY_TYPE type, bool isDisplayBB);
    // For a picture: all boards stand below each other, in place of the carousel.
    void OnOffScreenShotObj(bool is);

    void OnClickItem();
    void OnClickLeft() { _simpleScrollRitIngame->Previous(); }
    void OnClickRight() { _simpleScrollRitIngame->Next(); }

protected:
    std::vector<engine::Ref<item_HandHistory_rit>> _itemRit;

private:
    void Draw(const Hand& hand, HISTORY_SUMMARY_TYPE type, bool isDisplayBB);
    void DrawResult(const Hand& hand, const ActionUserInfo& own, bool isDisplayBB);
    void DrawExtras(const Hand& hand, const ActionUserInfo& own, bool isDisplayBB);
    void DrawCards(const Hand& hand, const ActionUserInfo& own);
    void DrawRuns(const Hand& hand);

    engine::Ref<engine::Text> _textHandNumber, _textWinLose, _textJokbo, _textTimeTitle, _textTime,
        _textChangeMoney, _textCoinType, _textNoHand;
    engine::Ref<engine::Text> _textJackpot, _textBingo, _textBountyTitle, _textBounty, _textBadBeatJackpot;
    engine::Ref<engine::Object> _goMain, _goResult, _goExtras, _goRitLobby, _goRitIngame;
    engine::Ref<CardLine> _handCard, _comCard;
    engine::Ref<engine::SnappingCarousel> _simpleScrollRitIngame;
    std::vector<engine::Ref<item_HandHistory_rit>> _item_HandHistory_rit;  // the carousel's panels

    HISTORY_SUMMARY_TYPE _summaryType = HISTORY_SUMMARY_TYPE::Unknown;
    int32 _index = -1;
    Delegate_OnClickItem _onCallBack;
    EXPOSE(Item_HandHistory_summary, _textHandNumber, _textWinLose, _textJokbo, _textTimeTitle, _textTime,
           _textChangeMoney, _textCoinType, _textNoHand, _textJackpot, _textBingo, _textBountyTitle,
           _textBounty, _textBadBeatJackpot, _goMain, _goResult, _goExtras, _goRitLobby, _goRitIngame,
           _handCard, _comCard, _simpleScrollRitIngame, _itemRit, _item_HandHistory_rit, OnClickItem,
           OnClickLeft, OnClickRight)
};

// The same in the PC lobby's list, where one row is the selected one. It wants 380 units of width.
class Item_HandHistory_summary_pc : public Item_HandHistory_summary {
public:
    void OnOffSelect(bool isSelect);

private:
    EXPOSE(Item_HandHistory_summary_pc)
};

}  // namespace handhistory
