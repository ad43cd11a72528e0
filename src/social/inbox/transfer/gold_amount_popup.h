#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "lobby/home/gold_transfer.h"
#include "social/inbox/transfer/transfer_terms.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/texts/amount_field.h"

namespace social {

// What the popups share in which the player types an amount of gold to send. It closes when the gold is sent.
class GoldAmountPopup : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    bool ShowPopup() override;

protected:
    packets::int64 Amount() const { return amount_; }           // whole coins; 0: none that may be sent
    void Send(packets::int64 receiver, packets::int64 amount);  // as the player was shown them
    virtual void OnSent() {}

private:
    void OnConditions(const lobby::TransferQuestion& question, const lobby::TransferConditions& reply);
    void OnAnswer(const lobby::TransferConditions& reply, bool replied);
    void OnTransferEnded(const packets::P_Gold_Transfer_RES& reply);
    void OnValueChange();
    void UpdateTerms();
    void UpdateAmount();
    void ShowTexts();

    engine::Ref<ui::ChipsField> _inputGold;
    engine::Ref<engine::Text> _textMyGold, _textMinMax, _textTodayLeftGold;
    engine::Ref<engine::Button> _goNextButton;  // works for an amount that may be sent
    lobby::TransferConditions conditions_;      // null until they have come
    TransferTerms terms_;
    packets::int64 amount_ = 0;
    bool sending_ = false;
    EXPOSE(GoldAmountPopup, _inputGold, _textMyGold, _textMinMax, _textTodayLeftGold, _goNextButton)
};

}  // namespace social
