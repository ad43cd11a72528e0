/*
 * Offers a feature for sale, shows its price or the bet that unlocks it, and takes the player
 * through the purchase. Initialize hooks it to the machine, after which changes of state, balance
 * or bet lead to UpdateState, which works out from the machine's info what is visible. A press
 * goes from Click to the popup of AskPlayer and on to OnAnswer, which checks everything again
 * before it marks the purchase and raises onPurchase. A press that can't be granted ends in the
 * shake of TriggerTouchAction, or in onNeedMoreCoins when only coins are lacking.
 */
#include "slots/framework/bar/buy_feature_ui.h"

#include "app/text/term.h"
#include "engine/anim/tween.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/popups/buy_feature_popup.h"
#include "slots/framework/popups/popup_system.h"

namespace slots {

using engine::Tween;

void BuyFeatureUI::Initialize(const BuyFeatureOptions& buyFeatureOptions) {
    if (isInit) return;
    isInit = true;
    options = buyFeatureOptions;
    slotMachine = GetObject().GetAbove<MachineWins>();
    // Switching the object on can bring OnShown, which calls UpdateState because isInit is already
    // true. So slotMachine has to be found before this line.
    GetObject().SetActive(true);
    slotMachine->OnStateChange.Add(this, [this](const std::string&) { OnSlotmachineStateChange(); });
    slotMachine->OnBalanceSet.Add(this, [this] {
        // Changes of balance during a spin are passed over; the state change back to idle brings
        // the look up to date.
        if (slotMachine->CurrentState() == "IdleState") UpdateState();
    });
    slotMachine->OnTotalBetChange.Add(this, [this](int64) {
        UpdatePriceText();
        UdpateBetUpText();
        ClearTouchAction();
        UpdateState();
    });
    engine::Terms::Changed().Add(this, [this] {
        UpdatePriceText();
        UdpateBetUpText();
    });
    PopupSystem::Get()->AddCachedPopup<BuyFeaturePopup>(popupName);
    if (coinIcon && !options.coinIconTexture.Empty()) coinIcon->Set(options.coinIconTexture);
    // Has to be read before the first shake, since ClearTouchAction puts the object back here.
    if (normalRoot) restingPlace = normalRoot->AnchoredPosition();
    UpdatePriceText();
    UdpateBetUpText();
    UpdateState();
}

// --- What holds now

const BuyFeatureInfo* BuyFeatureUI::GetBuyFeatureInfo() const {
    return slotMachine->Info().GetBuyFeatureInfo(id);
}

// A fixed bet of 0 or more goes first, and 0 unlocks the feature at any bet. Otherwise the index
// picks one of the machine's bets: with five bets, 4 means the highest, and 5 gives the largest
// int64, which no real bet reaches, so the feature stays locked.
int64 BuyFeatureUI::GetTotalBetToUnlock() const {
    const SlotMachineInfo& info = slotMachine->Info();
    if (info.BuyFeatureUnlockBet >= 0) return info.BuyFeatureUnlockBet;
    if (info.BuyFeatureUnlockIndex >= info.GetTotalBetCount()) return std::numeric_limits<int64>::max();
    return info.GetTotalBet(info.BuyFeatureUnlockIndex);
}

bool BuyFeatureUI::IsUnlock() const { return slotMachine->GetCurrentTotalBet() >= GetTotalBetToUnlock(); }

bool BuyFeatureUI::HasEnoughCoins() const {
    const BuyFeatureInfo* info = GetBuyFeatureInfo();
    return info && slotMachine->Info().coins >= info->BuyFeaturePrice;
}

// Bars the purchase but not the display: a busy machine only gives the button its disabled look,
// while RunsFeature takes the whole offer away.
bool BuyFeatureUI::IsSlotMachineBusy() const {
    const SlotMachineInfo& info = slotMachine->Info();
    return slotMachine->CurrentState() != "IdleState" || info.IsFreespin || info.IsRespin ||
           info.IsLinkRespin || slotMachine->AutoSpin();
}

// Free spins or a link run, also the last spin of them, after which none is left.
bool BuyFeatureUI::RunsFeature() const {
    const SlotMachineInfo& info = slotMachine->Info();
    const ReelMode mode = slotMachine->CurrentReelMode();
    const std::string& state = slotMachine->CurrentState();
    // The reel mode covers the last spin. In HitState with mode Free the answer is true even if
    // IsFreespin is already false, and in IdleState the mode no longer counts.
    const bool isFree =
        mode == ReelMode::Free || mode == ReelMode::RespinOnFree || mode == ReelMode::LinkRespin;
    return info.IsFreespin || info.IsLinkRespin || state.starts_with("LinkFeature") ||
           (isFree && state != "IdleState");
}

// --- What it shows

std::string BuyFeatureUI::Written(int64 coins, const std::function<std::string(int64)>& writer) const {
    // The exchange comes first, so a writer from the options gets the converted amount too.
    const int64 shown = SlotMachineUtils::CurrencyExchange(coins);
    return writer ? writer(shown) : StringUtils::ToGeneralKMB(shown);
}

void BuyFeatureUI::UpdatePriceText() {
    const BuyFeatureInfo* info = GetBuyFeatureInfo();
    if (info && info->IsBuyFeatureOn)
        priceText->Set(Written(info->BuyFeaturePrice, options.coinDisplay.price));
}

void BuyFeatureUI::UdpateBetUpText() {
    const BuyFeatureInfo* info = GetBuyFeatureInfo();
    if (info && info->IsBuyFeatureOn)
        betUpCoinText->Set(
            app::FillTerm("slot_bar_buy_from", Written(GetTotalBetToUnlock(), options.coinDisplay.bet)));
}

void BuyFeatureUI::UpdateState() {
    if (!isInit || !root) return;
    const BuyFeatureInfo* info = GetBuyFeatureInfo();
    const bool offered = info && info->IsBuyFeatureOn && !RunsFeature();
    // Both text methods skip an offer that is off, so the texts may have missed a change of bet or
    // language. They are written anew before the offer is seen again.
    if (offered && !root->Active()) {
        UpdatePriceText();
        UdpateBetUpText();
    }
    root->SetActive(offered);
    if (!offered) return;
    if (normalRoot) normalRoot->SetActive(!isPurchased);
    if (activeRoot) activeRoot->SetActive(isPurchased);
    if (lockedRoot) lockedRoot->SetActive(!IsUnlock());
    if (priceRoot) priceRoot->SetActive(IsUnlock());
    // It takes a touch all the same, and then says that it can't be bought.
    purchaseButton->SetDisabledLook(!IsUnlock() || !HasEnoughCoins() || IsSlotMachineBusy());
}

void BuyFeatureUI::OnSlotmachineStateChange() {
    const std::string& state = slotMachine->CurrentState();
    // A purchase made in IdleState lives through SpinStartState and is cleared by the next idle
    // state or feature start. SpinStopState and HitState don't get past this line.
    if (state != "EnterState" && state != "IdleState" && !state.ends_with("StartState")) return;
    // The next spin was bought. Once its reels stand, the feature runs, also where one state plays all of it.
    if (state != "SpinStartState") isPurchased = false;
    ClearTouchAction();
    UpdateState();
}

// Takes back only the mark kept here; buyFeaturePurchased in the machine's info isn't touched.
void BuyFeatureUI::ResetPurchase() {
    isPurchased = false;
    UpdateState();
}

void BuyFeatureUI::OnShown() {
    Component::OnShown();
    if (isInit) UpdateState();
}

void BuyFeatureUI::OnHidden() {
    Component::OnHidden();
    // Otherwise the object could be left off its place in the middle of a shake.
    ClearTouchAction();
}

void BuyFeatureUI::OnDestroyed() {
    Component::OnDestroyed();
    // Removes only what Initialize added, and checks that the popup system is still there, as it
    // may go first.
    if (isInit && PopupSystem::Exists()) PopupSystem::Get()->RemoveCachedPopup(popupName);
}

// --- Buying

void BuyFeatureUI::Click() {
    const BuyFeatureInfo* info = GetBuyFeatureInfo();
    if (!info || isPurchased) return;
    // If this returns true, the press is put off, and Click later runs again from the top. The
    // price and all checks are then read for the bet that holds at that time.
    if (slotMachine->DoAfterBet([self = engine::Ref(this)] { self->Click(); })) return;
    // A locked feature or a busy machine leads straight to the shake. Too few coins lead to
    // onNeedMoreCoins if the host has set it, and to the shake if not.
    if (IsUnlock() && !IsSlotMachineBusy()) {
        if (HasEnoughCoins()) return AskPlayer(info->BuyFeaturePrice);
        if (options.onNeedMoreCoins) return options.onNeedMoreCoins();
    }
    TriggerTouchAction();
}

void BuyFeatureUI::AskPlayer(int64 price) {
    const engine::Ref<BuyFeatureUI> self = this;
    auto popup = PopupSystem::Get()->Open<BuyFeaturePopup>(popupName);
    popup.OnInitialize([self, price, id = id, how = options](BuyFeaturePopup& shown) {
        // The popup can outlast this button, so the answer is passed on only while the button
        // still exists.
        shown.Initialize(how, price, [self](bool buys) {
            if (self) self->OnAnswer(buys);
        });
        if (const auto title = shown.GetObject().GetBelow<GoldText>()) title->SetTitle("slot_bar_buy_" + id);
    });
    popup.SetBackgroundAlpha(0.8f).Cache();
}

// Auto play or a spin may have begun while the question stood.
void BuyFeatureUI::OnAnswer(bool buys) {
    if (!buys) return;
    if (IsSlotMachineBusy() || !IsUnlock() || !HasEnoughCoins()) return TriggerTouchAction();
    // Both marks are set before onPurchase is raised, so a listener already finds the purchase in
    // the machine's info.
    for (BuyFeatureInfo& info : slotMachine->Info().buyFeatureInfoList)
        if (info.BuyFeatureType == id) info.buyFeaturePurchased = true;
    isPurchased = true;
    UpdateState();
    onPurchase.Raise(id);
}

void BuyFeatureUI::TriggerTouchAction() {
    SoundSystem::PlayEffect(warningSFX);
    // Stops a shake that is still running, so quick presses don't pile up or start from a shifted
    // place.
    ClearTouchAction();
    if (!normalRoot) return;
    const auto shake = [this](double passed) {
        // A swing that dies away: 40 radians make a little over six swings, and the factor falls
        // from 1 to about 0.05. At 0.04 the shift is about 0.89 * 1.0 * 12, or 10.6 units, and at
        // the end less than half a unit.
        const double left = std::exp(-3 * passed) * std::sin(passed * 40);
        normalRoot->SetAnchoredPosition(restingPlace + engine::Vec2{float(left * 12), 0});
    };
    Animate(*normalRoot, Tween::Number(0, 1, shake),
            {.seconds = touchActionDuration, .ease = engine::Ease::Linear});
}

void BuyFeatureUI::ClearTouchAction() {
    // Before Initialize restingPlace hasn't been read, and being hidden at that time must not move
    // the object there.
    if (!normalRoot || !isInit) return;
    Tween::StopAll(*normalRoot);
    normalRoot->SetAnchoredPosition(restingPlace);
}

}  // namespace slots
