#pragma once

#include "engine/anim/animator.h"
#include "table/cards/card_base.h"

namespace table {

// One cell of the bingo board at an all-in-or-fold table.
class BingoCard : public CardBase {
public:
    void Init();
    void DisplayBingoCard(int32 cardValue);
    void SetBingo(bool isOn);
    void SetHighlight(bool isOn) { _goHighlight->SetActive(isOn); }
    void ClearBingo() { _goBingo->SetActive(false); }
    bool IsBingo() const { return _goBingo->Active(); }  // it is stamped

    void PlayAnimationBingo();  // stamps it, once
    void PlayAnimationHit() { _animatorBingo->Play("FX_AofUI_bingocard_hit"); }
    void PlayAnimationNoHit() { _animatorBingo->Play("FX_AofUI_bingocard_nohit"); }
    void PlayAnimationBingoCom();  // it is part of a full line

private:
    engine::Ref<engine::Object> _goHighlight, _goBingo;
    engine::Ref<engine::Animator> _animatorBingo;
    EXPOSE(BingoCard, _goHighlight, _goBingo, _animatorBingo)
};

}  // namespace table
