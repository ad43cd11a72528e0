#pragma once

#include "table/screen/table_popup_base.h"
#include "tournament/registration/offer_panel.h"

namespace tournament {

// The offer inside that popup, which does the buying.
class InGameOfferPanel : public OfferPanel {
public:
    using OfferPanel::Particulars;
    using OfferPanel::ShowOffer;

private:
    void Buy() override;
    bool MayDouble(const Means& means) const override;
    EXPOSE(InGameOfferPanel)
};

// Confirms a seat at the sit-and-go that the player watches, or a re-entry at the table that the player was
// thrown out of.
class TournamentConfirmInGamePopup : public table::TablePopupBase {
public:
    void Confirm(const Quote& quote);
    void OnClickCancel();  // of a re-entry: leaves the table

    void OnCreated() override;
    void OnFrame() override;

private:
    bool Fill() override;
    void OnRefused(packets::int64 gcKey);
    void AwaitAnswer();
    engine::Routine DoRegistrationREQ();

    engine::Ref<InGameOfferPanel> _offerPanel;
    bool _isReEntry = false;
    bool is_buying_ = false;  // the re-entry; closed, it waits for the answer
    engine::RoutineSlot mCorDoRegistrationREQ;
    EXPOSE(TournamentConfirmInGamePopup, _offerPanel, OnClickCancel)
};

}  // namespace tournament
