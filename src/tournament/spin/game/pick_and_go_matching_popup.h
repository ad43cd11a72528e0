#pragma once

#include "net/packets/game/pick_and_go.h"
#include "table/screen/table_popup_base.h"
#include "tournament/spin/game/pick_and_go_box.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

// Covers a pick-and-go table until its game begins: who has joined, then the pick of the multiple and the
// prize. At the end it tells the server that the player has seen them.
class PickAndGoMatchingPopup : public table::TablePopupBase {
public:
    void RefreshUserList();
    void SetSpin(const packets::P_TGM_PNG_Spin_INFO& info);

    void OnCreated() override;

private:
    bool Fill() override;
    void OnClosed() override;

    void DisplayMyPlayer(const table::SeatInfo& seat);
    void DisplayTableInfo(const table::SeatInfo& seat);
    void SetStartChips(int64_t chips);
    engine::Routine DoPick(packets::P_TGM_PNG_Spin_INFO info);
    engine::Routine StartSpin();
    engine::Routine DisplayPrize(int64_t prize);
    void PlayBoxSound(int soundIndex) const;
    void OnClickCancelRegist();

    // One for each slot; the first is the player's own.
    std::vector<engine::Ref<engine::Object>> _goEmptyPlayerSlot;
    std::vector<engine::Ref<ui::PlayerPortrait>> _playerPortrait;
    std::vector<engine::Ref<engine::Text>> _textPlayerNickname;
    engine::Ref<engine::Image> _img_mybadge;
    engine::Ref<engine::Text> _textInfo, _textState, _textPrize;
    engine::Ref<PickAndGoBox> _pickbox;
    engine::Ref<engine::AnimatorController> _aniResultPopup;
    engine::Ref<engine::Object> _goWating;

    int _multipleTotal = 0;  // 0 until the server has announced it
    bool _isResult = false;  // the card is out
    engine::RoutineSlot mCorDoStartSpin;
    EXPOSE(PickAndGoMatchingPopup, _goEmptyPlayerSlot, _playerPortrait, _textPlayerNickname, _img_mybadge,
           _textInfo, _textState, _textPrize, _pickbox, _aniResultPopup, _goWating, OnClickCancelRegist)
};

}  // namespace tournament
