/*
 * Lays one PurchaseStep over a fixed set of widgets and answers its buttons. Show stores the step
 * before anything else, because ShowTexts reads it from there, then and again when the terms
 * change. The buttons run the step's own functions or, without one, raise Closes.
 */
#include "shop/store/buying/purchase_sheet.h"

namespace shop {
namespace {

// Of a step, only what it has takes room.
void SetOrHide(engine::Ref<engine::Text> text, const app::Words& words) {
    text->GetObject().SetActive(!words.Empty());
    text->Set(words.Text());
}

}  // namespace

void PurchaseSheet::Show(PurchaseStep step) {
    step_ = std::move(step);
    // The guard belongs to one step's OK button, so a new step has to free it for the next click.
    guard_.Clear();
    ShowTexts();

    const bool product = step_.picture.type != ShopTab::Unknown;
    _picture->GetObject().SetActive(product);
    if (product) _picture->Set(step_.picture);
    _goSign->SetActive(!product && !step_.sign.Empty());
    _imgSign->Set(step_.sign);

    _goCoupon->SetActive(!step_.coupons.empty());
    _listCoupon->SetItems(step_.coupons);
    _textCoupon_Money->Set(step_.coupon_bonus);
    _goLimits->SetActive(!step_.limits.empty());
    for (size_t i = 0; i < std::min(step_.limits.size(), _textLimit.size()); ++i)
        _textLimit[i]->Set(step_.limits[i]);
    _inputEmail->GetObject().SetActive(step_.asks_email);

    _imagePayIcon->GetObject().SetActive(!step_.price_icon.Empty());
    _imagePayIcon->Set(step_.price_icon);
    _buttonCancle->GetObject().SetActive(!step_.cancel.Empty());
}

void PurchaseSheet::ShowTexts() {
    SetOrHide(_textMainTitle, step_.title);
    SetOrHide(_textItemName, step_.name);
    SetOrHide(_textPurchaseString, step_.text);
    SetOrHide(_textPurchaseSubString, step_.note);
    _textPrice->Set(step_.price.empty() ? step_.confirm.Text() : step_.price);
    _textCancle->Set(step_.cancel.Text());
}

void PurchaseSheet::OnClickOk() {
    if (!guard_.Take()) return;
    // Show overwrites step_ and would destroy the function while it is still running, so a copy is
    // called.
    const auto confirm = step_.on_confirm;  // it may show the next step
    confirm ? confirm() : Closes.Raise();
}

void PurchaseSheet::OnClickClose() {
    const auto cancel = step_.on_cancel;
    cancel ? cancel() : Closes.Raise();
}

}  // namespace shop
