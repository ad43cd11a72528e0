/*
 * Joins the list and the information section into one screen and gives other code its ways to open
 * it. The list has to know the section before a selection can be shown, so OnCreated connects
 * them. Opening calls ask for a new list, while UpdatePage only refreshes the present one. The
 * refresh timer lives from OnShown to OnHidden.
 */
#pragma once

#include "pc/lobby/tables/table_list_host.h"
#include "pc/lobby/tournaments/mtt_info_section.h"
#include "pc/lobby/tournaments/mtt_list_section.h"

namespace pc {

// The screen of tournaments: the list, and the selected one beside it. While it is shown, it asks for the
// list every minute.
class TableListPage_Tournament : public TournamentListHost {
public:
    // The number of the focus is taken as a tournament's ID; with 0, no particular one is asked
    // for. The buy-in toggle is turned off.
    void OnPage(const ListFocus& focus) override {
        OnPageWithTournamentID(focus.number, focus.currency, false);
    }
    // Empty tags replace those that an earlier opening left in the filter.
    void OnPageFocuse(CurrencyType type_, bool onBuyinAble) override { Open(type_, onBuyinAble, {}); }
    void OnPageWithTournamentID(int32_t tournamentID, CurrencyType type_, bool onBuyinAble) override;
    void OnPageWithTagIconInfo(const packets::_s_tour_tagicon& _info_tagIcon, CurrencyType type_,
                               bool onBuyinAble) override;
    void OnPageWithTag(const std::string& tag_, CurrencyType type_, bool onBuyinAble) override;
    void OnPageWithTicketInfo(const packets::P_Ticket_List_V2& info_);  // in the ticket's currency
    void UpdatePage() override { _mtt_listSection->Refresh(); }

    MTT_ListSection& GetListSection() const { return *_mtt_listSection; }
    MTT_InfoSection& GetInfoSection() const { return *_mtt_infoSection; }

    void OnCreated() override { _mtt_listSection->SetInfoSection(_mtt_infoSection); }
    void OnShown() override;
    void OnHidden() override { CancelCall(refresh_); }

private:
    // The tags and the toggle are set on each call, so a caller passes the whole filter state that
    // it wants there.
    void Open(CurrencyType type, bool onBuyinAble, const tournament::TagIds& tags, int32_t tournamentID = 0);

    engine::Ref<MTT_ListSection> _mtt_listSection;
    engine::Ref<MTT_InfoSection> _mtt_infoSection;
    engine::CallId refresh_ = 0;
    EXPOSE(TableListPage_Tournament, _mtt_listSection, _mtt_infoSection)
};

}  // namespace pc
