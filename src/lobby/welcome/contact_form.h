#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "lobby/welcome/contact_message.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// What the two popups for messages to support share. The text stays until the message has arrived.
class ContactForm : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

protected:
    // Whether it can be sent.
    virtual void OnValueChangeInput() { _buttonSend->SetInteractable(!_inputContent->Get().empty()); }
    bool IsReport() const { return _type == ui::ContactUsType::IngameProfile; }
    bool HasAccount() const { return _type != ui::ContactUsType::Login; }
    // Of the kind that this popup was opened for. A newer one takes the place of one that isn't answered yet.
    void Send(ContactMessage message);

    engine::Ref<engine::Text> _textTitle;
    engine::Ref<engine::InputField> _inputEmail, _inputContent;
    engine::Ref<engine::Button> _buttonSend;

private:
    engine::Routine Deliver(engine::HttpRequest request);

    engine::Ref<engine::Object> _goEmail, _goNickname;
    engine::Ref<engine::Text> _textNickname;
    ui::ContactUsType _type = ui::ContactUsType::Shop;
    packets::int64 _userNumber = 0;
    engine::RoutineSlot sending_;
    EXPOSE(ContactForm, _textTitle, _inputEmail, _inputContent, _buttonSend, _goEmail, _goNickname,
           _textNickname, OnValueChangeInput)
};

}  // namespace lobby
