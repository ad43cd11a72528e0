/*
 * Offers a feature at a price and passes the player's answer to a callback. Initialize stores the
 * offer and writes the price, which is written again when the terms change. Purchase and Cancel
 * both end in Answer, which calls back and then closes.
 */
#include "slots/framework/popups/buy_feature_popup.h"

#include "engine/content/terms.h"
#include "engine/data/random.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

void BuyFeaturePopup::OnCreated() {
    PopupBackable::OnCreated();
    engine::Terms::Changed().Add(this, [this] { UpdatePriceText(); });
}

void BuyFeaturePopup::Initialize(const BuyFeatureOptions& buyFeatureOptions, int64 featurePrice,
                                 std::function<void(bool)> onPurchase) {
    options = buyFeatureOptions;
    price = featurePrice;
    onResult = std::move(onPurchase);
    if (coinIcon && !options.coinIconTexture.Empty()) coinIcon->Set(options.coinIconTexture);
    UpdatePriceText();
}

void BuyFeaturePopup::UpdatePriceText() {
    if (!priceText) return;
    const int64 shown = SlotMachineUtils::CurrencyExchange(price);
    const auto& write = options.coinDisplay.popup;
    priceText->Set(write ? write(shown) : StringUtils::ToGeneralKMB(shown));
}

void BuyFeaturePopup::Purchase() {
    const auto& clips = purchaseSfxList;
    // Only while an answer is still due, so a second press makes no sound.
    if (onResult && !clips.empty()) PlaySound(clips[size_t(engine::RandomInteger(0, std::ssize(clips)))]);
    Answer(true);
}

// Once: the buttons stay in sight while the popup closes.
void BuyFeaturePopup::Answer(bool buys) {
    // The callback leaves the member before it runs, so a further press, even during the call,
    // finds nothing to answer.
    const auto answer = std::exchange(onResult, {});
    if (!answer) return;
    answer(buys);
    Close();
}

}  // namespace slots
