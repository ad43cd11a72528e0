/*
 * Lets the player choose how many poker chips to take to the machine and trades them for coins
 * there. Slider, field, keypad and the two limit buttons all end in SetBettingValue, which caps
 * the amount and brings the other controls in line. OK hands the request to BuyIn, which outlives
 * the popup, and the popup closes at once. The answer comes back through the static OnBoughtIn,
 * which books the coins and the chips left. Until then KRVSlotMyInfo::isBuyingIn stays set.
 */
#include "slots/host/popups/add_slot_chip_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "commands/boxes.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/replies.h"
#include "slots/host/scene/krv_slot_scene.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"

namespace slots {
namespace {

using app::AccountManager;
using app::MoneyType;
using packets::_e_currency;

const ui::PopupClass<AddSlotChipPopup> add_chip_row(ui::PopupType::AddSlotChip);

std::string Chips(int64 chips) { return app::DisplayChipText(chips, MoneyType::Poker_Chip); }

// Takes the reply, which comes when the popup is gone.
class BuyIn : public engine::Component {
public:
    static BuyIn& Instance() {
        static engine::Ref<BuyIn> instance;
        // It hangs below the service root and not below the popup, which closes right after
        // sending. It is made at the first call, or again when the reference is found empty.
        if (!instance) instance = &engine::World::Get().ServiceRoot().AddChild("slot buy-in").Add<BuyIn>();
        return *instance;
    }
    void Send(packets::P_SLOT_BUYIN_REQ request, std::function<void(int64_t)> callback) {
        callback_ = std::move(callback);
        scene_ = engine::World::Get().FindFirst<KRVSlotScene>();
        // The scene covers the balance while this is set. An answer clears it, even a refusal, but
        // silence doesn't, as the chips are still unaccounted for.
        KRVSlotMyInfo::isBuyingIn = true;
        CancelCalls(kAnswer);  // he may have left the machine before without one
        After(
            kPatience, [this] { GiveUp(); }, engine::CallClock::Real, kAnswer);
        Ask(std::move(request), this, &BuyIn::OnReply);
    }

private:
    // Nobody knows where the chips are now. Leaving the machine brings them back to the account.
    void GiveUp() {
        if (scene_) TellEndTerm("slot_reconnect_error", ui::Answer(scene_.Get(), &KRVSlotScene::OnConfirm));
    }
    void OnReply(const packets::P_SLOT_BUYIN_RES* reply) {
        // The uuid tells one play from another. A stale reply is dropped before the timer is
        // cancelled, so the request that is still open keeps its time limit. A reply without a
        // uuid is taken as it is.
        if (reply && !reply->uuid.empty() && reply->uuid != KRVSlotMyInfo::UUID)
            return;  // of the play before
        CancelCalls(kAnswer);
        // No reply counts as silence, and isBuyingIn stays set.
        if (!reply) return GiveUp();
        KRVSlotMyInfo::isBuyingIn = false;
        AddSlotChipPopup::OnBoughtIn(reply, callback_);
    }

    inline static const std::string kAnswer = "answer";  // the name of a delayed call
    std::function<void(int64_t)> callback_;
    engine::Ref<KRVSlotScene> scene_;
    EXPOSE(BuyIn)
};

}  // namespace

void AddSlotChipPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    AccountManager::BalancesChanged.Add(this, &AddSlotChipPopup::OnBalance);
}

bool AddSlotChipPopup::ShowPopup() {
    TakeBalance();
    // The popup starts with all the chips of the account chosen.
    SetBettingValue(mMaxValue);
    return InstantiatePopup::ShowPopup();
}

// It never raises what the player is about to pay.
void AddSlotChipPopup::OnBalance() {
    // The event comes to a hidden popup too. Nothing is lost by skipping it, since ShowPopup takes
    // the balance anew.
    if (!IsActive()) return;
    TakeBalance();
    SetBettingValue(mBettingValue);
}

void AddSlotChipPopup::TakeBalance() {
    mMaxValue = AccountManager::Instance()->GetCurrency(_e_currency::poker_chip);
    _inputField->SetMost(mMaxValue);
    _textAvailableBalance->SetNumber(mMaxValue);
    _textMinBuyIn->Set(Chips(mMinValue));
    _textMaxBuyIn->Set(Chips(mMaxValue));
    // With one chip or none there is no range to slide over.
    _sliderBuyIn->SetInteractable(mMaxValue > mMinValue);
}

void AddSlotChipPopup::SetBettingValue(int64 value) {
    // Capped from above only. With no chips, or an emptied field, the amount is 0 and OK is
    // disabled.
    mBettingValue = std::min(value, mMaxValue);
    _btnOK->SetInteractable(mBettingValue > 0);
    _inputField->SetSilent(engine::FillText("{0:#,##0}", mBettingValue));
    _textAmountValue->SetNumber(mBettingValue * kCoinsPerChip);
    // Without a range this would divide by zero. With 1 to 101 chips and 51 chosen, the slider
    // stands at 50 / 100 = 0.5.
    if (mMaxValue > mMinValue)
        _sliderBuyIn->SetSilent(double(mBettingValue - mMinValue) / double(mMaxValue - mMinValue));
}

void AddSlotChipPopup::OnChangedValueSlider(double position) {
    // The reverse of the position set in SetBettingValue, cut down to whole chips: with 1 to 101
    // chips, 0.255 gives 25 + 1 = 26. The right end gives exactly the maximum.
    SetBettingValue(int64(double(mMaxValue - mMinValue) * position) + mMinValue);
}

// What is no number, or more than there is, is taken back.
void AddSlotChipPopup::OnChangedValueInputField(std::string text) {
    std::erase(text, ',');
    // Commas go first, since SetBettingValue writes them into the field itself. An empty field
    // counts as 0, so that the player can clear it and type afresh. With 500 chips and 20 chosen,
    // "1,2" becomes 12, while "600" or "x" puts 20 back.
    const auto typed = text.empty() ? std::optional<int64>(0) : engine::ReadNumber<int64>(text);
    SetBettingValue(typed && *typed <= mMaxValue ? *typed : mBettingValue);
}

void AddSlotChipPopup::OnClickKeyPad() {
    ui::SlotNumericInput info;
    info.CallbackChangedBettingValue = ui::Answer(this, [this](int64_t value) { SetBettingValue(value); });
    info.MoneyType = MoneyType::Poker_Chip;
    info.MinValue = mMinValue;
    info.MaxValue = mMaxValue;
    info.CurValue = mBettingValue;
    ui::ShowSlotNumericInputPopup(info);
}

void AddSlotChipPopup::OnClickOKButton() {
    if (mBettingValue <= 0) return;
    packets::P_SLOT_BUYIN_REQ request;
    request.user_no = packets::uint64(GetParam().GetLong("usernumber"));
    request.slot_id = packets::uint32(GetParam().GetInt("slotid"));
    request.uuid = GetParam().GetString("uuid");
    request.deposit_pokerchip = packets::uint64(mBettingValue);
    // The callback is optional. It is handed on as a copy, as the answer comes after the popup has
    // closed.
    const auto* callback = GetParam().GetObject<std::function<void(int64_t)>>("callback");
    BuyIn::Instance().Send(std::move(request), callback ? *callback : nullptr);
    ClosePopup();
}

void AddSlotChipPopup::OnBoughtIn(const packets::P_SLOT_BUYIN_RES* reply,
                                  const std::function<void(int64_t)>& callback) {
    // After a refusal coins and chips stay as they were, and the callback isn't called.
    if (commands::IsError(reply->err, "P_SLOT_BUYIN_RES")) return;
    // A spin may be on its way, whose win the machine hasn't added yet.
    const int64 added =
        int64(reply->inplay_bit) - std::exchange(KRVSlotMyInfo::serverCoin, int64(reply->inplay_bit));
    // The difference is added instead of setting the server's figure. If the server had 50,000
    // with a win of 5,000 that the machine still shows as 45,000, and now says 80,000, the player
    // sees 45,000 + 30,000 = 75,000 until the win is added.
    KRVSlotMyInfo::SetCoin(KRVSlotMyInfo::Coin() + added);
    AccountManager::Instance()->SetCurrency(_e_currency::poker_chip, int64(reply->after_pokerchip),
                                            int32(reply->pokerchip_seq));
    if (!app::ProcessRole::isMultiClient) session::Send(packets::P_Get_Balance_REQ());
    if (callback) callback(KRVSlotMyInfo::Coin());
}

}  // namespace slots
