/*
 * Shows a known receiver from the popup's parameters and sends gold with a message. The base class
 * handles the amount and the transfer; here the message is checked, the player confirms, and the
 * chat goes out once the gold has been sent.
 */
#include "social/inbox/transfer/transfer_popup.h"

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/text/words.h"
#include "commands/boxes.h"
#include "social/model/messenger.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {

static const ui::PopupClass<TransferPopup> transfer_popup_row(ui::PopupType::Transfer);

bool TransferPopup::ShowPopup() {
    _textNickname->Set(GetParam().GetString("userNick"));
    _portrait->SetAvatar(GetParam().GetString("userImage"));
    _inputMessage->SetUnitLimit(app::GameConfig::Current().transferMessageMaxCount);
    return GoldAmountPopup::ShowPopup();
}

void TransferPopup::OnClickSend() {
    // An empty field gives the standard text. The message is kept in a member because OnSent needs
    // it after the transfer has ended.
    message_ = _inputMessage->Get().empty() ? engine::Terms::Text("transfer_message") : _inputMessage->Get();
    if (app::DataManager::Instance()->CheckBanString(message_)) return commands::TellTerm("bannedword_txt");
    const app::Words question =
        app::Say("transfer_pop", engine::NumberText(Amount(), "#,0"), _textNickname->Get());
    // The amount is captured with the question, so later typing can't change what the player
    // agrees to.
    const auto send = ui::Answer(this, [this, amount = Amount()](bool yes) {
        if (yes) Send(GetParam().GetLong("userNo"), amount);
    });
    commands::Ask(question, send, app::Say("common_sendout"));
}

void TransferPopup::OnSent() {
    Ask(Messenger::Send, With(GetParam().GetLong("userNo")) + app::FormFields{{"chat", message_}}, {}, {});
}

}  // namespace social
