/*
 * Joins the prize, its multiple and the time attack button, so that a table handles them through
 * one component.
 */
#pragma once

#include "table/modes/png_time_attack.h"

namespace table {

// The prize and its multiple at a pick-and-go table.
class PngUI : public engine::Component {
public:
    // isStart decides only whether the multiple shows; the texts are written even when the panel
    // is hidden.
    void Show(bool isShow, bool isStart, int multiple, int64 prizeValue, bool isObserve);
    void ShowTimeAttack(bool isShow) { _timeAttack->GetObject().SetActive(isShow); }
    void UpdateUIPrize(int64 prizeValue);
    void UpdateUIMultiple(int multiple);
    void OnLocalize() { _timeAttack->OnLocalize(); }

private:
    engine::Ref<PngTimeAttack> _timeAttack;
    engine::Ref<engine::Text> _txPrizeValue, _txMultiple;
    EXPOSE(PngUI, _timeAttack, _txPrizeValue, _txMultiple)
};

}  // namespace table
