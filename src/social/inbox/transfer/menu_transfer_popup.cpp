/*
 * Sends gold in two steps: a nickname is checked by the server, then a last look shows receiver
 * and amount for confirmation. OnClickNext sends the nickname, ShowSendGold takes the player that
 * was found and fixes what will be sent, and the confirm button passes exactly that to the base
 * class.
 */
#include "social/inbox/transfer/menu_transfer_popup.h"

#include "app/config/game_config.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "engine/data/text.h"
#include "engine/data/text_pattern.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/send.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {

static const ui::PopupClass<MenuTransferPopup> menu_transfer_row(ui::PopupType::Transfer_Menu);

void MenuTransferPopup::OnClickNext() {
    _textNickCheckErrorMsg->Clear();
    packets::P_Gold_Transfer_NickName_Check_REQ request;
    // Kept apart from the field, whose text may change before the reply is shown.
    request.nick_name = asked_nickname_ = app::TypedWord(_inputNickname);
    if (int(engine::CountCharacters(request.nick_name)) < app::GameConfig::Current().nicknameCheckminimum)
        return commands::TellTerm("search_error_character");
    session::Send(request);
}

// What is shown here is sent, whatever stands in the fields by then.
void MenuTransferPopup::ShowSendGold(TransferUserInfo info) {
    receiver_ = std::move(info);
    receiver_.nickname = asked_nickname_;
    shown_amount_ = Amount();
    // The amount may have stopped being allowed since the name was sent, for instance through a
    // new balance. The last look then stays shut.
    if (shown_amount_ == 0) return;
    _textReceiver->Set(receiver_.nickname);
    _textGold->Set(engine::NumberText(shown_amount_, "#,0"));
    _goSendGold->SetActive(true);
}

void MenuTransferPopup::OnClickRecord() { ui::ShowTransferRecordPopup(0); }

void MenuTransferPopup::OnClickSearchConfirm() {
    // Must come before the picker is hidden, because hiding clears its choice and with it the
    // nickname.
    _inputNickname->Set(_selectUser->ReceiverNickname());
    OnClickSearchCancel();
}

}  // namespace social
