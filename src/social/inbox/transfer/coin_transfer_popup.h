#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "lobby/home/gold_transfer.h"
#include "social/inbox/transfer/coin_transfer_select_user.h"
#include "social/inbox/transfer/transfer_terms.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/texts/amount_field.h"

namespace social {

// Sends gold or poker chips to another player: how much, to whom, a last look, done. From a profile the
// receiver is given, from the lobby the player picks one.
class CoinTransferPopup : public ui::InstantiatePopup {
public:
    enum class E_TRANSFER_STATE {
        Unknown = -1,
        CoinTransfer,
        SelectUser,
        ConfirmTransfer,
        CompletedTransfer,
        MAX
    };

    void OnCreated() override;
    bool ShowPopup() override;
    void ClosePopup() override;
    void SetState(E_TRANSFER_STATE state);

    packets::int64 UserNo() const { return _receiverUserNo; }
    const TransferTerms& Terms() const { return terms_; }
    packets::int64 Amount() const { return amount_; }

private:
    using int64 = packets::int64;

    void OnAnyConditions(const lobby::TransferQuestion&, const lobby::TransferConditions& reply);
    void OnConditions(packets::_e_currency currency, const lobby::TransferConditions& reply);
    void OnTransferEnded(const packets::P_Gold_Transfer_RES& reply);
    void UpdateGoldTransferInfo(packets::_e_currency currency, const lobby::TransferConditions& reply);
    void UpdateTerms(packets::_e_currency currency);
    void AskConditions(packets::_e_currency currency);

    // --- The amount
    void OnBalance();
    void SetAmount(int64 amount);
    void TakeAmount(int64 amount);
    void UpdateSlider(double step);
    void UpdateInput();
    void UpdateEndInput();
    void OfferNext(bool can_be_sent);
    void ShowGuide();
    void ShowSummary();

    void OnClickCoinTransferNext();
    void OnClickNext();
    void OnClickCancle();
    void OnClickSearch() { SetState(E_TRANSFER_STATE::SelectUser); }
    void OnClickSearchConfirm();
    void OnClickAgain();
    void OnClickMin() { _slider->Set(_slider->Least()); }
    void OnClickMax() { _slider->Set(_slider->Most()); }
    void OnClickCurrencyToggleTab();

    std::vector<engine::Ref<engine::Object>> _objCoinTransfer;  // by state
    engine::Ref<CoinTransferSelectUser> _selectUser;
    engine::Ref<engine::Toggle> _toggleGold, _toggleChips;
    engine::Ref<engine::Slider> _slider;
    engine::Ref<ui::ChipsField> _input;
    engine::Ref<engine::Text> _textBalance, _textGuide, _textReceiver, _textFee, _textTotal, _textMin,
        _textMax;
    engine::Ref<engine::Object> _goPick;  // a receiver can be picked
    engine::Ref<engine::Button> _ButtonMinCoin, _ButtonMaxCoin, _ButtonSearch, _ButtonCoinTransferNext,
        _ButtonNext, _ButtonCancel;
    // Of the last look, and of the end.
    std::vector<engine::Ref<engine::Text>> _textSender, _textTo, _textAmount, _textSum;
    std::vector<engine::Ref<engine::Image>> _currencyIcons;

    E_TRANSFER_STATE _state = E_TRANSFER_STATE::Unknown;
    lobby::TransferConditions _goldTransferInfo;
    TransferTerms terms_;
    std::optional<packets::_e_currency> asked_;  // whose conditions are on their way
    int64 amount_ = 0;                           // as it will be sent, in whole coins or chips
    int64 _receiverUserNo = 0;
    std::string _receiverNickname;
    bool _isLobby = false;  // opened without a receiver
    bool _isAgain = false;
    bool _isPacketCall = true;  // closing asks for new conditions, for whoever opens it next
    EXPOSE(CoinTransferPopup, _objCoinTransfer, _selectUser, _toggleGold, _toggleChips, _slider, _input,
           _textBalance, _textGuide, _textReceiver, _textFee, _textTotal, _textMin, _textMax, _goPick,
           _ButtonMinCoin, _ButtonMaxCoin, _ButtonSearch, _ButtonCoinTransferNext, _ButtonNext, _ButtonCancel,
           _textSender, _textTo, _textAmount, _textSum, _currencyIcons, OnClickCoinTransferNext, OnClickNext,
           OnClickCancle, OnClickSearch, OnClickSearchConfirm, OnClickAgain, OnClickMin, OnClickMax,
           OnClickCurrencyToggleTab)
};

}  // namespace social
