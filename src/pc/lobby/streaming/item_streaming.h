#pragma once

#include <functional>

#include "engine/ui/container.h"
#include "engine/ui/text.h"
#include "table/cards/card_base.h"
#include "table/seats/time_bank.h"

namespace pc {

// One table in the live popup: its number and name, the player's cards or why there are none, the time of
// their turn, and the switch that covers the cards in the table's window.
class item_Streaming : public engine::Component {
public:
    void SetCallBack(std::function<void()> click, std::function<void()> pointerLeave);
    // The key 0 takes the row out of use.
    void Show(int64_t gcKey);
    int64_t GetGCKey() const { return mGCKey; }
    void SetTableName(const std::string& name) { _textGameTitle->Set(name); }
    void SetCardOnOffToggle(bool isOn);
    bool GetToggleBtn() const { return mIsOn; }

    // A row that the player has clicked keeps its highlight until SetClick(false).
    void ShowSelect(bool isShow);
    void SetClick(bool isClick) { mIsClick = isClick; }

    void SetCard(const std::vector<uint16_t>& list);
    const std::vector<uint16_t>& GetCardList() const { return mCardList; }
    void ClearCard();
    void SetTime(uint16_t remainTime, double startTime);  // what was left then; 0 is now
    void ShowTimer(bool isShow);                          // only stops it

    void Reset();
    void SetView();
    void SetWait();
    void SetEx();  // waiting, unless it shows a hand
    void SetSitout(bool isSitout);
    bool IsSitout() const { return sits_out_; }

    void OnShown() override { SetView(); }

private:
    void ShowCard(bool isShow);
    void ShowIcon(const engine::Ref<engine::Object>& icon);  // and none of the others
    void OnClickPanel();
    void OnClickHandToggle();
    void OnPointerExit();

    engine::Ref<engine::Object> _goOn, _goSelect, _goTurn, _goIconView, _goIconWait, _goIconSitOut,
        _goToggleHand, _goToggleOn, _goToggleOff;
    engine::Ref<engine::Container> _horizonLayoutGroupCard;
    std::vector<engine::Ref<table::CardBase>> _holeCards;
    engine::Ref<engine::Text> _textNumber, _textGameTitle;
    engine::Ref<table::TimeBank> _timeBank;

    int64_t mGCKey = 0;
    bool mIsOn = true;
    bool mIsClick = false;
    bool sits_out_ = false;
    std::vector<uint16_t> mCardList;
    std::function<void()> on_click_, on_pointer_leave_;
    EXPOSE(item_Streaming, _goOn, _goSelect, _goTurn, _goIconView, _goIconWait, _goIconSitOut, _goToggleHand,
           _goToggleOn, _goToggleOff, _horizonLayoutGroupCard, _holeCards, _textNumber, _textGameTitle,
           _timeBank, OnClickPanel, OnClickHandToggle, OnPointerExit)
};

}  // namespace pc
