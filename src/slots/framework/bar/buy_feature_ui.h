/*
 * Declares a button component that offers a feature for coins, with separate objects for its
 * normal, active and locked looks. Initialize hands over the options and comes once, while state,
 * price and bet text each have an update method of their own. Listeners learn of a purchase
 * through an event that carries a string.
 */
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "slots/framework/base/types.h"
#include "slots/framework/popups/buy_feature_popup.h"

namespace slots {

// Forward declarations are enough, because the class below holds only a Ref and a pointer to these
// types.
class MachineWins;
struct BuyFeatureInfo;

// The button that sells a feature beside the reels. The machine finds all of them below it.
class BuyFeatureUI : public engine::Component {
public:
    void Initialize(const BuyFeatureOptions& buyFeatureOptions);  // once
    void UpdateState();
    void UpdatePriceText();
    void UdpateBetUpText();
    void Click();
    void ResetPurchase();
    void ClearTouchAction();

    const std::string& ID() const { return id; }
    const BuyFeatureInfo* GetBuyFeatureInfo() const;
    bool IsUnlock() const;
    bool HasEnoughCoins() const;
    bool IsSlotMachineBusy() const;
    bool RunsFeature() const;
    int64 GetTotalBetToUnlock() const;

    engine::Event<const std::string&> onPurchase;

    void OnShown() override;
    void OnHidden() override;
    void OnDestroyed() override;

private:
    // The writer passed in decides how the coins become text, so the form of the number is up to
    // the caller.
    std::string Written(int64 coins, const std::function<std::string(int64)>& writer) const;
    void OnSlotmachineStateChange();
    void OnAnswer(bool buys);
    void AskPlayer(int64 price);
    void TriggerTouchAction();

    engine::Ref<engine::Object> root;        // all of it
    engine::Ref<engine::Object> normalRoot;  // before a purchase
    engine::Ref<engine::Object> activeRoot;  // after it, until the feature runs
    engine::Ref<engine::Object> lockedRoot;  // the bet is too low
    engine::Ref<engine::Object> priceRoot;
    engine::Ref<engine::Button> purchaseButton;
    engine::Ref<engine::Image> coinIcon;
    engine::Ref<engine::Text> priceText, betUpCoinText;
    std::string id = "free", popupName = "BuyFeaturePopup";
    std::string warningSFX = "error";
    float touchActionDuration = 2;

    // Both flags start as false: a new button counts as neither set up nor bought.
    bool isInit = false, isPurchased = false;
    BuyFeatureOptions options;
    engine::Ref<MachineWins> slotMachine;
    engine::Vec2 restingPlace;
    EXPOSE(BuyFeatureUI, root, normalRoot, activeRoot, lockedRoot, priceRoot, purchaseButton, coinIcon,
           priceText, betUpCoinText, id, popupName, warningSFX, touchActionDuration, Click)
};

}  // namespace slots
