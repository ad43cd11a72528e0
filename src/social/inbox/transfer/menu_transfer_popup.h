#pragma once

#include "social/inbox/transfer/coin_transfer_select_user.h"
#include "social/inbox/transfer/gold_amount_popup.h"
#include "social/inbox/transfer/transfer_desk.h"

namespace social {

// Sends gold to a player whose nickname is typed, or picked from a list. The server looks the name up first.
class MenuTransferPopup : public GoldAmountPopup {
public:
    void ShowSendGold(TransferUserInfo info);
    void SetNicknameErrorMsg(std::string_view text) { _textNickCheckErrorMsg->Set(text); }

private:
    void OnClickNext();
    void OnClickConfirm() { Send(receiver_.user_no_, shown_amount_); }
    void OnClickBack() { _goSendGold->SetActive(false); }
    void OnClickRecord();
    void OnClickFollowerList() { _selectUser->GetObject().SetActive(true); }
    void OnClickSearchConfirm();
    void OnClickSearchCancel() { _selectUser->GetObject().SetActive(false); }

    engine::Ref<engine::InputField> _inputNickname;
    engine::Ref<engine::Text> _textNickCheckErrorMsg, _textReceiver, _textGold;
    engine::Ref<engine::Object> _goSendGold;  // the last look
    engine::Ref<CoinTransferSelectUser> _selectUser;
    std::string asked_nickname_;  // whom the server looks for
    TransferUserInfo receiver_;
    packets::int64 shown_amount_ = 0;
    EXPOSE(MenuTransferPopup, _inputNickname, _textNickCheckErrorMsg, _textReceiver, _textGold, _goSendGold,
           _selectUser, OnClickNext, OnClickConfirm, OnClickBack, OnClickRecord, OnClickFollowerList,
           OnClickSearchConfirm, OnClickSearchCancel)
};

}  // namespace social
