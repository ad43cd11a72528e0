// The rows of the list of games, and of its list of days.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "handhistory/lobby/game_texts.h"

namespace handhistory {

// Row for one played game. UpdateInfo must come before a click can do anything, as it supplies
// both the record and the callback.
class Item_HandHistory : public engine::Component {
public:
    using Delegate_OnClickItem = std::function<void(const GameRecord&)>;
    void UpdateInfo(const GameRecord& data, Delegate_OnClickItem onCallback);

protected:
    // Virtual so that the PC's row can add to the click and then call this one.
    virtual void OnClickItem();

private:
    void ShowResult();

    engine::Ref<engine::Text> _textGameType, _textTitle, _textStake, _textTime, _textPlayCount, _textRank,
        _textChangeMoney, _textBountyChangeMoney;
    engine::Ref<engine::Image> _imageCurrency, _imageInsurance;
    engine::Ref<engine::Widget> _goPokerChip;
    std::string running_term_ = "handhistory_uptour";  // in place of a rank
    // A copy, so the row does not depend on the list of games that it was filled from.
    GameRecord _data;
    Delegate_OnClickItem _onCallBack;
    EXPOSE(Item_HandHistory, _textGameType, _textTitle, _textStake, _textTime, _textPlayCount, _textRank,
           _textChangeMoney, _textBountyChangeMoney, _imageCurrency, _imageInsurance, _goPokerChip,
           running_term_, OnClickItem)
};

// Differs from its base only in the sound of a click.
class Item_HandHistory_pc : public Item_HandHistory {
    void OnClickItem() override;
    EXPOSE(Item_HandHistory_pc)
};

// What a row of the list of days shows: the finished date text, and whether it is the day now
// chosen.
struct HandHistoryDateInfo {
    std::string _Date;
    bool _isCheck = false;
};

// The PC's differs only in its layout.
class Item_HandHistory_date : public engine::Component {
public:
    void UpdateInfo(const HandHistoryDateInfo& date, std::function<void()> onCallback);

private:
    void OnClickItem();

    engine::Ref<engine::Text> _textDate;
    engine::Ref<engine::Widget> _goCheck;
    // Takes no argument; the caller binds the index of the day into it.
    std::function<void()> _onCallBack;
    EXPOSE(Item_HandHistory_date, _textDate, _goCheck, OnClickItem)
};

}  // namespace handhistory
