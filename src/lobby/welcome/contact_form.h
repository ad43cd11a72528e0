#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "lobby/welcome/contact_message.h"
#include "social/model/drafts.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// What the two popups for messages to support share. The text stays until the message has arrived.
class ContactForm : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    bool ShowPopup() override;

protected:
    void OnValueChangeInput();
    // Whether it can be sent; shows what is wrong with it.
    virtual bool CheckInput() { return !_inputContent->Get().empty(); }
    bool IsReport() const { return _type == ui::ContactUsType::IngameProfile; }
    bool HasAccount() const { return _type != ui::ContactUsType::Login; }
    // Of the kind that this popup was opened for. Until it is answered, however late, no other one can be
    // sent.
    void Send(ContactMessage message);

    engine::Ref<engine::Text> _textTitle;
    engine::Ref<engine::InputField> _inputEmail, _inputContent;
    engine::Ref<engine::Button> _buttonSend;

private:
    void OnAnswered(bool arrived);
    social::Draft Draft() const { return {social::Draft::Kind::ToSupport, _userNumber}; }

    engine::Ref<engine::Object> _goEmail, _goNickname;
    engine::Ref<engine::Text> _textNickname;
    ui::ContactUsType _type = ui::ContactUsType::Shop;
    packets::int64 _userNumber = 0;
    bool sends_ = false;
    EXPOSE(ContactForm, _textTitle, _inputEmail, _inputContent, _buttonSend, _goEmail, _goNickname,
           _textNickname, OnValueChangeInput)
};

}  // namespace lobby
