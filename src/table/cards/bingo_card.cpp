/*
 * Shows a bingo cell's card picture and its bingo stamp. Whether _goBingo is active is the only
 * record of the stamp, so hiding that object also clears the state.
 */
#include "table/cards/bingo_card.h"

#include "table/cards/table_sounds.h"

namespace table {

void BingoCard::Init() {
    _imageCard->Clear();
    _goHighlight->SetActive(false);
    _goBingo->SetActive(false);
    _animatorBingo->Play("Idle");
}

void BingoCard::DisplayBingoCard(int32 cardValue) {
    SetCard(cardValue);
    if (!CardDefine::IsFaceValue(cardValue)) return _imageCard->Clear();
    const std::string face = CardDefine::GetCardFrontImageFileName(cardValue);
    // Cuts the design suffix off the name, as the bingo pictures have one design.
    _imageCard->Set("014.ingame", "bingo_card_" + face.substr(0, face.find("_variation")));
}

// False changes nothing; Init or ClearBingo takes the stamp away.
void BingoCard::SetBingo(bool isOn) {
    if (isOn) PlayAnimationBingo();
}

void BingoCard::PlayAnimationBingo() {
    if (IsBingo()) return;
    Play(TableSound::Bingo);
    _goBingo->SetActive(true);
    _animatorBingo->Play("FX_AofUI_bingocard_bingo");
}

// Has no IsBingo check, so it also runs on a cell that is already stamped.
void BingoCard::PlayAnimationBingoCom() {
    _goBingo->SetActive(true);
    _animatorBingo->Play("FX_AofUI_bingocard_bingo_last");
}

}  // namespace table
