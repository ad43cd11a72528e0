#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "table/screen/table_popup_base.h"
#include "tournament/model/offer.h"

namespace tournament {

// What rebuy and add-on share: the price, the chips that it buys, what the player has, and a clock.
class ChipSalePopup : public table::TablePopupBase {
public:
    void OnCreated() override;

protected:
    struct Sale {
        const char* term;  // what it is called
        int64 price = 0, fee = 0, chips = 0;
        bool is_holdem_pub = false;  // a ticket of this name pays, and no money
        std::string ticket_name;
        int32 tickets = 0;
    };
    virtual void DrawSale() = 0;  // once more, with each change of the balance
    // For the table, which must be there.
    Quote QuoteFor(const Sale& sale, bool twice) const;
    Quote ShowSale(const Sale& sale, bool twice);
    // Closes the popup a second after its time is up. Nothing is sent: the server has its own deadline.
    void CountDown(int32 seconds);
    // When he confirms. False: pay nothing. While other chips are on their way, the popup stays.
    bool CloseToPay();

    engine::Ref<engine::Object> _btnConfirm;

private:
    void OnBalance(const studio::QNVariant&);

    engine::Ref<engine::Text> _textSale, _textBuyIn, _textAddChips, _textMoneyKind, _textCurrentChips,
        _textHoldemPubTicketName, _textRemainTime;
    std::vector<engine::Ref<engine::Image>> _imageChips;
    engine::Ref<engine::Object> _group_Buyin, _group_HoldemPub;
    EXPOSE(ChipSalePopup, _textSale, _textBuyIn, _textAddChips, _textMoneyKind, _textCurrentChips,
           _textHoldemPubTicketName, _textRemainTime, _imageChips, _group_Buyin, _group_HoldemPub,
           _btnConfirm)
};

}  // namespace tournament
