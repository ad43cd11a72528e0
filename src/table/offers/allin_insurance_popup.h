/*
 * Holds the state of an insurance offer: the offer as received, the index of the pot being
 * answered, and the cover chosen for that pot. The index and the cover have to change together,
 * which UpdateInfo sees to by building the cover from Pot().
 */
#pragma once

#include "engine/ui/slider.h"
#include "table/offers/insurance_rows.h"
#include "table/offers/time_left_bar.h"
#include "table/screen/table_popup_base.h"

namespace table {

// The offer to insure an all-in against its outs. The player answers pot by pot, in one time for all of them.
class AllinInsurancePopup : public TablePopupBase {
private:
    bool Fill() override;
    // Valid only after Fill has accepted an offer with at least one pot, and while _potIndex stays
    // below their number.
    const InsuranceCover::Pot& Pot() const { return _info->insurDataList[_potIndex]; }
    void UpdateInfo(const TableInfo& table);
    void UpdatePotInfo();
    void UpdateUserInfo(const TableInfo& table);
    void UpdateCardInfo();
    // The index counts in the order of cover_->Outs(), across both lists.
    void OnCheckCard(size_t out);
    void UpdataPremiumInfo();
    void Send(bool isBuy);
    void KeepPot();  // in case that its answer is refused
    void Answer(bool isBuy);

    void OnClickSkip() { Answer(false); }
    void OnClickBuyInsurance() { Answer(true); }
    // The value is the share of the highest premium, from 0 to 1.
    void OnChangeSlideValue(double value);

    CardRow _imageComCard;
    engine::Ref<engine::Object> _PotItemList, _UserItemList, _loopListViewOuts, _loopListViewChop,
        _goChopText;
    engine::Ref<engine::Text> _textOutsCount, _textPremium, _textBuyPremium, _textOdds, _textPayout,
        _textInvestment, _textMandatoryPremium;
    engine::Ref<engine::Slider> _sliderInvestment;
    engine::Ref<engine::Button> _btnBuyPremium;
    engine::Ref<TimeLeftBar> _timeLeft;

    std::shared_ptr<const packets::P_AII_Propose_CMD> _info;
    size_t _potIndex = 0;
    // Empty until the first UpdateInfo, and replaced for each pot, so no ticks or premium carry
    // over.
    std::optional<InsuranceCover> cover_;  // of that pot
    MoneyType _moneyType = MoneyType::Gold;

    EXPOSE(AllinInsurancePopup, _imageComCard, _PotItemList, _UserItemList, _loopListViewOuts,
           _loopListViewChop, _goChopText, _textOutsCount, _textPremium, _textBuyPremium, _textOdds,
           _textPayout, _textInvestment, _textMandatoryPremium, _sliderInvestment, _btnBuyPremium, _timeLeft,
           OnClickSkip, OnClickBuyInsurance, OnChangeSlideValue)
};

}  // namespace table
