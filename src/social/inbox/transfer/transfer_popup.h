#pragma once

#include "social/inbox/transfer/gold_amount_popup.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// Sends gold to a known player, with a few words that arrive as a chat message.
class TransferPopup : public GoldAmountPopup {
public:
    bool ShowPopup() override;

private:
    void OnClickSend();
    void OnSent() override;

    engine::Ref<ui::PlayerPortrait> _portrait;
    engine::Ref<engine::Text> _textNickname;
    engine::Ref<engine::InputField> _inputMessage;
    std::string message_;
    EXPOSE(TransferPopup, _portrait, _textNickname, _inputMessage, OnClickSend)
};

}  // namespace social
