#pragma once

#include "table/screen/table_popup_base.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

// Asks whether the game shall be played as automatic all-ins, and shows the three answers, which the seats
// hold. A player who lets the time run out refuses.
class SpinAndGoAutoFlipAllInPopup : public table::TablePopupBase {
public:
    void RefreshUserList();
    bool IsAnswered() const override { return answered_; }

private:
    bool Fill() override;
    void SetResponseText(size_t slot, const table::SeatInfo* seat);
    void OnTimeOver();
    void Answer(bool yes);
    void OnClickAgree() { Answer(true); }
    void OnClickDisagree() { Answer(false); }

    engine::Ref<engine::Text> _textTitle, _textLeftTime;
    // One for each slot; the first is the player's own.
    std::vector<engine::Ref<ui::PlayerPortrait>> _playerPortrait;
    std::vector<engine::Ref<engine::Text>> _textPlayerResponse;
    std::vector<engine::Ref<engine::Image>> _imageResponse;

    bool answered_ = false;  // the seat learns of it only when the server repeats it
    EXPOSE(SpinAndGoAutoFlipAllInPopup, _textTitle, _textLeftTime, _playerPortrait, _textPlayerResponse,
           _imageResponse, OnClickAgree, OnClickDisagree)
};

}  // namespace tournament
