#pragma once

#include "net/packets/game/rebuy_and_addon.h"
#include "tournament/play/chip_sale_popup.h"

namespace tournament {

// Sells the add-on, on the terms that the server has just named.
class TournamentAddOnPopup : public ChipSalePopup {
public:
    void OnClickConfirm();

private:
    bool Fill() override;
    void DrawSale() override { ShowSale(sale_, false); }

    Sale sale_{};
    engine::Ref<engine::Text> _textTotalBuyIns, _textAverageStack;
    packets::_e_mtt_addon_type _addOnType{};
    EXPOSE(TournamentAddOnPopup, _textTotalBuyIns, _textAverageStack, OnClickConfirm)
};

}  // namespace tournament
