/*
 * Runs the contact form that can carry a picture, for questions and for reports of a player.
 * ShowPopup settles the wording and which half of the categories can be chosen. From then on
 * _category holds the choice, which the toggles change and OnClickSend reads. A picture comes
 * later through a callback of the gallery and is kept in _ImageTexture until the message is sent.
 */
#include "lobby/welcome/contact_us_popup_krv.h"

#include "commands/boxes.h"
#include "engine/platform/device.h"
#include "studio/debug.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using engine::Gallery;
using engine::Permissions;

const ui::PopupClass<ContactUsPopup_KRV> contact_us_popup_krv_row(ui::PopupType::ContactUs,
                                                                  "Shop/popup_instantiate_layer_ContactUs");

// How long the loading display is asked to wait for the gallery's answer.
constexpr double kPickSeconds = 10;
constexpr int kPictureSide = 2048;  // the small print of a screenshot can still be read

}  // namespace

bool ContactUsPopup_KRV::ShowPopup() {
    const bool shown = ContactForm::ShowPopup();
    const auto* category = GetParam().GetObject<Category>("Category");
    // A report starts at Abusing whatever category was passed. Otherwise the passed one counts, or
    // Other if there is none.
    _category = IsReport() ? Category::Abusing : category ? *category : Category::Other;

    _textTitle->SetTerm(IsReport() ? "contactus_report" : "common_contactus_inquiry");
    _textBtn->SetTerm(IsReport() ? "contactus_report_send" : "common_contactus");
    _categoryType->SetTerm(IsReport() ? "contact_category_report" : "contact_category");
    if (_goReportAlert) _goReportAlert->SetActive(IsReport());
    // Abusing divides the toggles: a report shows those from it onwards, a question those before
    // it.
    for (size_t i = 0; i < _toggleCategory.size(); ++i)
        _toggleCategory[i]->GetObject().SetActive(IsReport() == (i >= size_t(Category::Abusing)));
    ShowCategories(false);
    ShowCategory();
    OnValueChangeInput();
    return shown;
}

// --- The category

void ContactUsPopup_KRV::ShowCategory() { _categoryName->SetTerm(RowOf(_category).term); }

void ContactUsPopup_KRV::ShowCategories(bool shown) {
    if (_goCategoryDropDown) _goCategoryDropDown->SetActive(shown);
}

void ContactUsPopup_KRV::OnClickCategory() {
    ShowCategories(true);
    // Set silently, because OnValueChangeToggle would close the list that was just opened.
    for (size_t i = 0; i < _toggleCategory.size(); ++i) _toggleCategory[i]->SetSilent(i == size_t(_category));
}

// None is on when the player chose the same again.
void ContactUsPopup_KRV::OnValueChangeToggle() {
    const auto chosen = std::find_if(_toggleCategory.begin(), _toggleCategory.end(),
                                     [](const auto& toggle) { return toggle->On(); });
    // The toggle's position is the category's number. With none on, the category stays as it was,
    // and the list closes all the same.
    if (chosen != _toggleCategory.end()) _category = Category(chosen - _toggleCategory.begin());
    ShowCategory();
    ShowCategories(false);
}

// --- The picture

void ContactUsPopup_KRV::OnClickScreenShot() {
    auto& permissions = engine::Platform<Permissions>();
    // Once it is granted, the player taps again.
    if (!permissions.Has(Permissions::Kind::Pictures))
        return permissions.Ask(Permissions::Kind::Pictures, [](bool) {});
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse(kPickSeconds);
    // The answer can come after the popup has gone, so the reference is tested before use. The
    // loading display is hidden first, in either case.
    engine::Platform<Gallery>().Pick({kPictureSide},
                                     [self = engine::Ref(this)](const Gallery::Picked& picked) {
                                         ui::PopupManager::Instance()->HideLoadingUI();
                                         if (self) self->Attach(picked);
                                     });
}

// An unreadable picture is reported to the player, an empty one only logged. Both leave an earlier
// picture and its name in place.
void ContactUsPopup_KRV::Attach(const Gallery::Picked& picked) {
    if (picked.unreadable) return commands::TellTerm("profile_picture_unreadable");
    if (picked.picture.Empty()) return studio::QNDebug::Log("ContactUsPopup_KRV", "GetImagePath is null");
    _ImageTexture = picked.picture;
    _imageName->Set(picked.name);
}

// --- Sending

void ContactUsPopup_KRV::OnClickSend() {
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    const std::string& email = _inputEmail->Get();
    // The device facts are appended to the player's text: "Help" with version 1.2 on system X
    // becomes "Help - (1.2) (X)". An empty address is sent as "-".
    Send({.category = RowOf(_category).code,
          .email = email.empty() ? "-" : email,
          .reason = fmt::format("{} - ({}) ({})", _inputContent->Get(), device.version, device.system),
          .picture = _ImageTexture});
}

}  // namespace lobby
