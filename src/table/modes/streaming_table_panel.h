#pragma once

#include "engine/ui/text.h"
#include "table/cards/card_base.h"
#include "table/model/live_hand_state.h"

namespace table {

// Shows the player's cards outside the part of the window that is streamed. Without cards, a line says what
// the player is doing.
class StreamingTablePanel : public engine::Component {
public:
    bool mIsOn = false;  // the cards on the table are covered

    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void SetCard(const std::vector<int32>& values);
    void SetCard(const SeatInfo& seat);  // its hole cards
    void ClearCard();
    void RefreshCard();
    // isAdd false shows the cards even while the player sits out.
    void ShowCard(bool show, bool isAdd);
    void SetState(LiveHandState state, bool isAddAction);
    void SetHandText(std::string_view term) {
        _textHand->Clear();
        _textHand->SetTerm(term);
    }
    void StreammingHandProtecterToggle(bool isOn);
    bool IsStreammingHandProtecterToggleON() const { return mIsOn; }

    void OnClickOnOffButton();
    void OnClickHideTabButton();

    void OnShown() override { FollowWindow(); }
    void OnLateFrame() override { FollowWindow(); }

private:
    void FollowWindow();
    TablePtr Table() const;
    void SetDesign(CardBase& card) const;
    void CoverBingo(const TableInfo& table, bool cover);
    engine::Routine CorShowBingoHits();

    std::vector<engine::Ref<CardBase>> mHoleCards;
    engine::Ref<engine::Object> _goOn, _goOff;
    engine::Ref<engine::Text> _textHand, _textState;

    std::vector<int32> mCardList;
    LiveHandState mState = LiveHandState::Wait;
    engine::RoutineSlot bingo_;
    EXPOSE(StreamingTablePanel, mHoleCards, _goOn, _goOff, _textHand, _textState, OnClickOnOffButton,
           OnClickHideTabButton)
};

}  // namespace table
