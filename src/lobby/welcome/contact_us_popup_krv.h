/*
 * Declares the contact form with a picture, whose state between taps is the chosen category and
 * the attached picture. It keeps the base's CheckInput, so some text is enough to send and the
 * address isn't checked.
 */
#pragma once

#include "engine/platform/gallery.h"
#include "engine/ui/toggle.h"
#include "lobby/welcome/contact_form.h"

namespace lobby {

// Writes to support or reports another player, with a picture if wanted.
class ContactUsPopup_KRV : public ContactForm {
public:
    using Category = ui::ContactUsCategory_KRV;

    bool ShowPopup() override;

private:
    void ShowCategory();
    void OnClickCategory();
    void OnClickCloseCategory() { ShowCategories(false); }
    void ShowCategories(bool shown);
    void OnValueChangeToggle();
    void OnClickScreenShot();
    // Called with the gallery's answer, not directly by the tap.
    void Attach(const engine::Gallery::Picked& picked);
    void OnClickSend();

    engine::Ref<engine::Object> _goCategoryDropDown, _goReportAlert;
    engine::Ref<engine::Text> _categoryType, _categoryName, _imageName, _textBtn;
    std::vector<engine::Ref<engine::Toggle>> _toggleCategory;  // by the categories' numbers
    Category _category = Category::Other;
    // Empty until one is attached, and then ToRequest chooses a form instead of the upload.
    engine::Picture _ImageTexture;
    EXPOSE(ContactUsPopup_KRV, _goCategoryDropDown, _goReportAlert, _categoryType, _categoryName, _imageName,
           _textBtn, _toggleCategory, OnClickCategory, OnClickCloseCategory, OnValueChangeToggle,
           OnClickScreenShot, OnClickSend)
};

}  // namespace lobby
