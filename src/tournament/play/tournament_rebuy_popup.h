#pragma once

#include "engine/ui/toggle.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/play/chip_sale_popup.h"

namespace tournament {

// Sells chips to a player who has lost all, against the clock, or to one who is still playing.
class TournamentRebuyPopup : public ChipSalePopup, public table::UpdatablePopup {
public:
    void RefreshRebuyUI(const packets::P_TGM_Rebuy_CMD& offer);
    void OnChangedDoubleBuyIn() { DisplayRebuyUI(); }
    void OnClickConfirm();
    void OnClickCancel();
    // A key that was meant for something else must not end his tournament.
    bool IsUseOnAosBack() const override { return !IsBusted() && ChipSalePopup::IsUseOnAosBack(); }

private:
    using Offered = std::shared_ptr<const packets::P_TGM_Rebuy_CMD>;

    bool Fill() override;
    void Update(const studio::QNVariant& bag) override;
    void DrawSale() override { DisplayRebuyUI(); }
    void DisplayRebuyUI();
    bool IsBusted() const;
    void Answer(packets::_e_mtt_rebuy_type type);

    engine::Ref<engine::Text> _textRebuyCount, _textRebuyInfoText, _textNotDoubleBuyIn;
    engine::Ref<engine::Toggle> _toggleDoubleBuyIn;
    engine::Ref<engine::Object> _goDoubleBuyin, _goRemainTime;
    packets::P_TGM_Rebuy_CMD offer_;
    EXPOSE(TournamentRebuyPopup, _textRebuyCount, _textRebuyInfoText, _textNotDoubleBuyIn, _toggleDoubleBuyIn,
           _goDoubleBuyin, _goRemainTime, OnChangedDoubleBuyIn, OnClickConfirm, OnClickCancel)
};

}  // namespace tournament
