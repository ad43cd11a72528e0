#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

class MultiBtnCard;
class TimeBank;

// One table at a glance: the player's cards or why there are none, and the time of their turn.
class MultiTableButton : public engine::Component {
public:
    enum class State { AddTable, Viewer, SitOut, ShowTable, TimeCount };

    bool mIsTournyFinalTable = false;

    void ShowMultiButton(const TablePtr& tableInfo);  // hides it without one
    void HideMultiButton() { GetObject().SetActive(false); }
    void RefreshMultiButton(const TablePtr& tableInfo = {});
    void Reset();

    void SetState(State state);
    State GetState() const { return mState; }
    void SetTime(int seconds, float spent);  // what is left of the turn now, and what has gone
    void ShowTimer(bool isShow);             // only stops it
    void ShowQuestion(double left);          // seconds to answer an offer; 0 without one. For each frame
    void ShowResult(bool is_there);          // it waits to be read. For each frame
    void SetCard(const std::vector<int32>& cardList);
    void ShowCard(bool isShow);

    void ShowTable(bool isShow);  // its table is the one in front
    bool IsShowTable() const { return mIsShowTable; }
    void SetTableName(const std::string& text) { _textTableName->Set(text); }
    void ShowHighlight(bool isShow);
    void Glow(double seconds);  // its table has come by itself
    void SetGCKey(int64 gcKey) { mGCKey = gcKey; }
    int GetButtonIndex() const { return _ButtonIndex; }
    int GetTableIndex() const;  // -1 without a table

    void OnCreated() override;
    void OnHidden() override { Reset(); }

private:
    enum class Face { Plus, View, Wait, SitOut, BlindAllIn, Cards, Result };
    void SetFace(Face face);
    SeatPtr MySeat() const;
    void OnClick();
    void OnClickAddTableButton();
    void OnPointerEnter() { Hover(true); }
    void OnPointerExit() { Hover(false); }
    void Hover(bool over);

    engine::Ref<engine::AlphaGroup> _canvasGroup;
    engine::Ref<engine::Object> glow_, _goLight, _goHighlightRect, _goHoldemHoleCard, _goOmahaHoleCard,
        _goIconView, _goIconWait, _goIconSitOut, _goIconBlindAllIn, _goIconPlus, icon_result_, _goTurn;
    std::vector<engine::Ref<MultiBtnCard>> _holdemHoleCard, _omahaHoleCard;
    engine::Ref<engine::Text> _textTableName;
    engine::Ref<TimeBank> _timeBank;
    int _ButtonIndex = -1;  // its slot

    TablePtr mTableInfo;
    int64 mGCKey = 0;
    int mRemainTime = 0;
    double mStartTime = 0;
    double question_ends_ = 0;  // real time. 0: the timer, if it runs, is a turn's
    State mState = State::AddTable;
    bool mIsShowTable = false;
    size_t card_count_ = 0;  // of the last full hand
    bool blind_ = false;     // the player hasn't looked at it
    bool has_result_ = false;

    EXPOSE(MultiTableButton, glow_, _goLight, _goHighlightRect, _goHoldemHoleCard, _goOmahaHoleCard,
           _goIconView, _goIconWait, _goIconSitOut, _goIconBlindAllIn, _goIconPlus, icon_result_, _goTurn,
           _textTableName, _ButtonIndex, OnClick, OnClickAddTableButton, OnPointerEnter, OnPointerExit)
};

}  // namespace table
