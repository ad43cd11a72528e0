#pragma once

#include <functional>

#include "app/text/words.h"
#include "engine/ui/button.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "shop/store/goods/product_picture.h"

namespace shop {

// One step of a purchase: what it is about, and what the buttons do. What is empty isn't shown.
struct PurchaseStep {
    app::Words title, name, text, note;
    ListItemInfo picture;  // of type Unknown: none
    engine::Sprite sign;   // in place of the picture
    std::string price;     // on the button
    engine::Sprite price_icon;
    app::Words confirm;  // in place of a price
    app::Words cancel;

    std::vector<std::string> coupons;  // to choose from; the first is chosen
    std::string coupon_bonus;
    std::vector<std::string> limits;  // three amounts of a limit: all of it, what is used, what is left
    bool asks_email = false;

    std::function<void()> on_confirm, on_cancel;  // without one, the popup closes
};

// Shows any step.
class PurchaseSheet : public engine::Component {
public:
    void Show(PurchaseStep step);
    void SetCouponBonus(std::string_view text) { _textCoupon_Money->Set(text); }

    engine::Event<int>& CouponPicked() { return _listCoupon->Picked; }
    std::string Email() const { return _inputEmail ? _inputEmail->Get() : ""; }
    engine::Event<> Closes;

    void OnCreated() override { engine::Terms::Changed().Add(this, &PurchaseSheet::ShowTexts); }
    void OnHidden() override { guard_.Clear(); }

private:
    void ShowTexts();
    void OnClickOk();
    void OnClickClose();

    engine::Ref<engine::Text> _textMainTitle, _textItemName, _textPurchaseString, _textPurchaseSubString;
    engine::Ref<engine::Text> _textPrice, _textCancle, _textCoupon_Money;
    engine::Ref<ProductPicture> _picture;
    engine::Ref<engine::Image> _imgSign, _imagePayIcon;
    engine::Ref<engine::Object> _goCoupon, _goLimits, _goSign;
    engine::Ref<engine::DropDown> _listCoupon;
    std::vector<engine::Ref<engine::Text>> _textLimit;
    engine::Ref<engine::InputField> _inputEmail;
    engine::Ref<engine::Button> _buttonCancle, _buttonConfirm;
    PurchaseStep step_;
    engine::ClickGuard guard_;
    EXPOSE(PurchaseSheet, _textMainTitle, _textItemName, _textPurchaseString, _textPurchaseSubString,
           _textPrice, _textCancle, _textCoupon_Money, _picture, _imgSign, _imagePayIcon, _goCoupon,
           _goLimits, _goSign, _listCoupon, _textLimit, _inputEmail, _buttonCancle, _buttonConfirm, OnClickOk,
           OnClickClose)
};

}  // namespace shop
