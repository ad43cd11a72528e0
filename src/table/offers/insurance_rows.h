// The rows and cells of the insurance popup.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "table/cards/card_row.h"
#include "table/model/card.h"
#include "table/offers/insurance_cover.h"

namespace table {

// Gives the plain numbers that ShowCards takes, in the order of the cards.
std::vector<int32> ValuesOf(const std::vector<Card>& cards);

// A cell for one out, used again whenever the lists are refilled. UpdateInfo and Tapped have to be
// set together, or a tap would reach the out shown before.
class gridItem_AII_OutsInfo : public engine::Component {
public:
    // isNoCheck is passed when the outs can only be insured together.
    void UpdateInfo(const InsuranceCover::Out& out, bool isNoCheck, int64 gcKey);
    std::function<void()> Tapped;

private:
    // Calls a copy: the popup fills this cell anew meanwhile.
    void OnClickCard() { std::invoke(std::function<void()>(Tapped)); }

    CardRow _imageCard;
    engine::Ref<engine::Object> _goCheck, _goDim;
    EXPOSE(gridItem_AII_OutsInfo, _imageCard, _goCheck, _goDim, OnClickCard)
};

// A row for one pot of the offer; the one being answered is marked as selected.
class gridItem_AII_PotInfo : public engine::Component {
public:
    void UpdateInfo(const InsuranceCover::Pot& pot, MoneyType money, bool selected);

private:
    engine::Ref<engine::Text> _textCaption, _textAmount;
    engine::Ref<engine::Object> _goSelect;
    EXPOSE(gridItem_AII_PotInfo, _textCaption, _textAmount, _goSelect)
};

// A row for one player in the all-in, with his hole cards, name and chance to win in hundredths of
// a percent.
class gridItem_AII_UserInfo : public engine::Component {
public:
    // The player's own row has no outs.
    void UpdateInfo(const SeatInfo& seat, int32 winProb10k, std::optional<int32> outsCnt);

private:
    engine::Ref<engine::Text> _textNickname, _textWinProb;
    CardRow _imageCard;
    // Which one is used depends on whether outs are given.
    engine::Color _myColor{255, 210, 0}, _otherColor{254, 63, 63};
    EXPOSE(gridItem_AII_UserInfo, _textNickname, _textWinProb, _imageCard, _myColor, _otherColor)
};

}  // namespace table
