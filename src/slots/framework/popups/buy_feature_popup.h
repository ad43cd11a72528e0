#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// What a host may say about bought features. Each part may be missing.
struct BuyFeatureOptions {
    struct CoinDisplay {
        std::function<std::string(int64)> price, bet, popup;
    };
    CoinDisplay coinDisplay;
    engine::Sprite coinIconTexture;
    std::function<void()> onNeedMoreCoins;
};

// Sells a feature: answers whether the player buys it.
class BuyFeaturePopup : public PopupBackable {
public:
    void Initialize(const BuyFeatureOptions& buyFeatureOptions, int64 featurePrice,
                    std::function<void(bool)> onPurchase);
    void GoBack() override { Cancel(); }
    void OnCreated() override;

private:
    void UpdatePriceText();
    void Answer(bool buys);
    void Purchase();
    void Cancel() { Answer(false); }

    engine::Ref<engine::Text> priceText;
    engine::Ref<engine::Image> coinIcon;
    std::vector<std::string> purchaseSfxList;  // one of them by chance
    BuyFeatureOptions options;
    int64 price = 0;
    std::function<void(bool)> onResult;
    EXPOSE(BuyFeaturePopup, priceText, coinIcon, purchaseSfxList, Purchase, Cancel)
};

}  // namespace slots
