#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "studio/variant.h"
#include "tournament/model/offer.h"

namespace tournament {

// Shows what an entry costs, with the switches for a ticket and for a double entry. All that it shows comes
// from one Quote, and the button buys that Quote.
class OfferPanel : public engine::Component {
public:
    void OnClickRegister();
    void OnValueChangeTicket() { Update(); }
    void OnValueChangeDoubleBuyin() { Update(); }
    int32 Tournament() const { return offer_.table.tournament; }
    int32 GetTourStartTime() const { return offer_.start_time; }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnFrame() override;

protected:
    struct Particulars {
        std::string name;
        std::string ticket_name;  // of a hold'em pub's tournament
        bool bubble_protection = false;
        bool eliminates_sit_outs = false;
        // What a table knows better than the lobby.
        const char* title = "common_register";          // unless it is a re-entry
        std::optional<std::pair<int, int>> re_entries;  // used and allowed
        std::optional<int32> tickets;
        // Why nobody can enter any more, as a term; null while one can.
        std::function<const char*()> closed = {};
    };
    // Switches both options off, and asks the server for a ticket where one may pay.
    void ShowOffer(const Offer& offer, Particulars particulars);
    virtual void Buy() = 0;
    virtual bool MayDouble(const Means& means) const = 0;  // the switch is there

    Offer offer_;
    Quote quote_;

private:
    // The answer may be lost with the link, or while the panel makes room for the player's turn.
    void AskForTickets();
    const char* ClosedTerm() const { return particulars_.closed ? particulars_.closed() : nullptr; }
    engine::Routine AwaitTickets();
    void StopWaiting();
    void slot_OnGetBuyInTicket(const studio::QNVariant& bag);
    void OnBalance(const studio::QNVariant&) { Update(); }
    void Update();
    void ShowOptions(const Means& means);
    void ShowQuote(const Means& means);
    void ShowReEntryCount();

    engine::Ref<engine::Text> _textTitle, _textSubTitle, _textBuyinFee, _textBuyinChip, _textStartChip,
        _textAvailabelCurrencyType, _textAvailabelChip, _textReEntryBuyin, _textDoubleBuyin, _textNoTicket,
        _textCharge, _textTickets, _textLack;
    engine::Ref<engine::Image> _imageCurrency, _img_icon_Chip, _img_icon_Ticket;
    engine::Ref<engine::Object> _goBuyin, _goBalance, _goReEntryCount, _goTicket, _goDoubleBuyin, _goCharge,
        _goTicketBuyin, _goBubbleProtection, _goSitOutEliminate, _goOKButton, _goTicketsUnknown;
    engine::Ref<engine::Toggle> _toggleUseTicket, _toggleDoubleRebuy;

    Particulars particulars_;
    std::optional<int32> tickets_;  // once the server has said
    bool awaits_tickets_ = false;   // nothing is paid before that: a ticket may do in place of gold
    engine::RoutineSlot patience_;
    const char* closed_ = nullptr;  // as it is shown
    bool bought_ = false;
    engine::ClickGuard guard_;
    EXPOSE(OfferPanel, _textTitle, _textSubTitle, _textBuyinFee, _textBuyinChip, _textStartChip,
           _textAvailabelCurrencyType, _textAvailabelChip, _textReEntryBuyin, _textDoubleBuyin, _textNoTicket,
           _textCharge, _textTickets, _textLack, _imageCurrency, _img_icon_Chip, _img_icon_Ticket, _goBuyin,
           _goBalance, _goReEntryCount, _goTicket, _goDoubleBuyin, _goCharge, _goTicketBuyin,
           _goBubbleProtection, _goSitOutEliminate, _goOKButton, _goTicketsUnknown, _toggleUseTicket,
           _toggleDoubleRebuy, AskForTickets, OnClickRegister, OnValueChangeTicket, OnValueChangeDoubleBuyin)
};

}  // namespace tournament
