#pragma once

#include "engine/ui/drop_down.h"
#include "lobby/welcome/contact_form.h"

namespace lobby {

// The plainer form: without pictures, but it looks at the e-mail address.
class ContactUsPopup : public ContactForm {
public:
    bool ShowPopup() override;

private:
    void OnChangeValueCategoryDropdown();
    bool CheckInput() override;
    void OnClickSend();

    engine::Ref<engine::Text> _textErrorEmail;
    engine::Ref<engine::Object> _textReportWarning;
    engine::Ref<engine::DropDown> _dropdownCategory;
    EXPOSE(ContactUsPopup, _textErrorEmail, _textReportWarning, _dropdownCategory,
           OnChangeValueCategoryDropdown, OnClickSend)
};

}  // namespace lobby
