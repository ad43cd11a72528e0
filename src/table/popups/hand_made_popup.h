#pragma once

#include "engine/ui/text.h"
#include "table/cards/card_base.h"
#include "table/screen/table_popup_base.h"

namespace table {

// The player's best five cards and their name, with the own ones raised. It follows the board.
class HandMadePopup : public TablePopupBase {
public:
    void UpdateUI(int32 boardIndex, int32 communityOpenCount, float delayTime);

    void OnCreated() override;

private:
    bool Fill() override;
    void OnUpdateHandMade(const studio::QNVariant& vParam);
    void OnChangedStreamingMode() { ClosePopup(); }
    engine::Routine Update(int32 boardIndex, int32 communityOpenCount, float delayTime);
    bool IsMyHand(int32 card) const;

    engine::Ref<engine::Text> _textHand;
    engine::Ref<engine::Object> _goNoHand, _goHand;
    std::vector<engine::Ref<CardBase>> _cardList;
    std::vector<engine::Ref<engine::Object>> _cardEffects;
    engine::RoutineSlot update_;
    EXPOSE(HandMadePopup, _textHand, _goNoHand, _goHand, _cardList, _cardEffects)
};

}  // namespace table
