#pragma once

#include "table/chips/chips.h"
#include "table/model/amounts.h"

namespace table {

// A pot on the felt, with its chips and its amount: that of one run of the board, the main pot, or a side
// pot.
class RunItMultiPot : public engine::Component {
public:
    void SetPot(int64 gcKey, int64 potValue, MoneyType moneyType, bool stackAnimation = false);
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    bool IsShow() const { return GetObject().Active(); }
    void Reset();
    void OnLocalize() { _txPot->Set(ChipText(gc_key_, mPotValue, money_)); }
    engine::Ref<engine::Object> GetChipLink() const { return _chips->GetObject(); }
    void ShowNumber(bool isShow) {  // the chips stay
        ground_->SetActive(isShow);
        _txPot->Show(isShow);
    }
    int64 GetPot() const { return mPotValue; }
    std::string ShownText() const { return IsShow() ? _txPot->Get() : ""; }

private:
    engine::Ref<Chips> _chips;
    engine::Ref<engine::Text> _txPot;
    engine::Ref<engine::Object> ground_;
    engine::Ref<PotTooltipArea> _potTooltip;

    int64 gc_key_ = 0;
    int64 mPotValue = 0;
    MoneyType money_ = MoneyType::Gold;
    EXPOSE(RunItMultiPot, _chips, _txPot, ground_, _potTooltip)
};

}  // namespace table
