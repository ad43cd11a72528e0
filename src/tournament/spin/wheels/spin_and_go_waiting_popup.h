#pragma once

#include "net/packets/game/pick_and_go.h"
#include "table/screen/table_popup_base.h"
#include "ui/widgets/motion/spin_wheel.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

// Another way to reveal a table's multiple than PickAndGoMatchingPopup: a wheel for each seat, whose numbers
// are multiplied.
class SpinAndGoWaitingPopup : public table::TablePopupBase {
public:
    void RefreshUserList();
    void SetSpin(const packets::P_TGM_PNG_Spin_INFO& info);
    // The slice on which that wheel shows the multiple.
    static int GetItemNumberByMultipleValue(int wheelIndex, int multiple, bool isJackpot);

private:
    bool Fill() override;
    void OnClosed() override { mCorDoStartSpin.Stop(); }
    engine::Routine DoStartSpin(packets::P_TGM_PNG_Spin_INFO info);
    void Highlight(size_t slot);
    void DisplayResult(const packets::P_TGM_PNG_Spin_INFO& info);
    void OnClickCancelRegist();

    // One for each slot; the first is the player's own.
    std::vector<engine::Ref<engine::Object>> _goActiveEffectImage, _goEmptyPlayerSlot;
    std::vector<engine::Ref<ui::PlayerPortrait>> _playerPortrait;
    std::vector<engine::Ref<engine::Text>> _textPlayerNickname, _textPlayerMultiple;
    std::vector<engine::Ref<ui::SpinWheel>> _spinWheel;
    std::vector<engine::Ref<engine::Text>> _textMultipleX;  // between the slots
    engine::Ref<engine::Text> _textTotalMultipleValue, _textPrize;
    engine::Ref<engine::Object> _goWating, _goResult;

    engine::RoutineSlot mCorDoStartSpin;
    EXPOSE(SpinAndGoWaitingPopup, _goActiveEffectImage, _goEmptyPlayerSlot, _playerPortrait,
           _textPlayerNickname, _textPlayerMultiple, _spinWheel, _textMultipleX, _textTotalMultipleValue,
           _textPrize, _goWating, _goResult, OnClickCancelRegist)
};

}  // namespace tournament
