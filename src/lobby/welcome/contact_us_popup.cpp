/*
 * Fills the plainer contact form and checks it before sending. The dropdown lists the categories
 * in enum order, so the selected position serves as the category's number throughout: for the
 * warning, and for the code in the message.
 */
#include "lobby/welcome/contact_us_popup.h"

#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

using ui::ContactUsCategory;

const ui::PopupClass<ContactUsPopup> contact_us_popup_row(ui::PopupType::ContactUs,
                                                          "popup_instantiate_layer_ContactUs");

// The other form knows more of them, in the same order.
const ContactCategory& RowAt(int index) { return RowOf(ui::ContactUsCategory_KRV(index)); }

}  // namespace

bool ContactUsPopup::ShowPopup() {
    const bool shown = ContactForm::ShowPopup();
    _textTitle->SetTerm(IsReport() ? "contactus_report" : "common_contactus");
    std::vector<std::string> categories;
    // Stops at Other, so the reporting categories that follow in the table aren't offered.
    for (int i = 0; i <= int(ContactUsCategory::Other); ++i)
        categories.push_back(engine::Terms::Text(RowAt(i).term));
    _dropdownCategory->SetItems(std::move(categories));
    const auto* category = GetParam().GetObject<ContactUsCategory>("Category");
    // Other is selected when the popup was opened without a category.
    _dropdownCategory->Select(int(category ? *category : ContactUsCategory::Other));
    OnChangeValueCategoryDropdown();
    OnValueChangeInput();
    return shown;
}

void ContactUsPopup::OnChangeValueCategoryDropdown() {
    if (_textReportWarning)
        _textReportWarning->SetActive(_dropdownCategory->Selected() == int(ContactUsCategory::Other));
}

// An empty address shows no error, yet without an account it still blocks sending. With an account
// the text alone decides: "abc" as address shows the error but doesn't block.
bool ContactUsPopup::CheckInput() {
    const std::string& email = _inputEmail->Get();
    const bool valid = app::IsEmailFormat(email);
    _textErrorEmail->Show(!email.empty() && !valid);
    return !_inputContent->Get().empty() && (HasAccount() || valid);
}

void ContactUsPopup::OnClickSend() {
    Send({.category = RowAt(_dropdownCategory->Selected()).code,
          .email = _inputEmail->Get(),
          .reason = _inputContent->Get()});
}

}  // namespace lobby
