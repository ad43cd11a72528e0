#pragma once

#include <array>

#include "engine/lists/list_view.h"
#include "lobby/lists/rings/currency_type_selector.h"
#include "pc/lobby/tables/table_list_host.h"
#include "pc/lobby/tournaments/list_order.h"
#include "tournament/lists/parts/mtt_filter.h"
#include "tournament/lists/source/list_source.h"
#include "ui/widgets/parts/list_status.h"

namespace pc {

class MTT_InfoSection;

// The list of tournaments in one currency: filtered, or those that a ticket pays for. One is selected, and
// the information section shows it.
//
// The selection names a tournament, not a place: refreshing and sorting never put another one under the
// button that registers.
class MTT_ListSection : public engine::Component {
public:
    void SetInfoSection(engine::Ref<MTT_InfoSection> infoSection_);
    tournament::MTT_Filter& GetFilter() const { return *_filter; }
    lobby::CurrencyTypeSelector& GetSelector() const { return *_selector; }

    // Asks for the list of the selector's currency. The tournament is selected when it comes, and listed
    // whatever the filter says.
    void OnPage(int32_t tournamentID = 0);
    void UpdateInfo(const packets::P_Ticket_List_V2& ticket);  // the same for what this pays for
    void Refresh();  // the rows, their order and the place in the list stay meanwhile
    void Close();    // until one of the first two, changes of the filter ask for nothing

    const tournament::ListEntries& Entries() const { return _list_show; }               // as they are shown
    engine::Ref<engine::Object> GetListItemByTournamentID(int32_t tournamentID) const;  // while it is in view

    void OnCreated() override;
    void OnHidden() override { Forget(); }  // the section ends its own streams

private:
    void Open(bool poker_chips);
    void Forget();
    void OnList(bool complete);
    void OnFilter();
    void OnCurrency(CurrencyType selectType);
    void OnRegistrations();
    void Sort(tournament::SortKey key, bool idDescending);

    tournament::ListEntries Listed() const;
    void ShowList(bool reads_on = true);
    void TakePreselection();
    engine::Ref<engine::Object> OnGetItemByGameType(engine::ListView& listView, int index);
    void ShowBookmarks();

    int IndexOf(int32_t tournamentID) const;  // -1 where it isn't listed
    int32_t& Selected() { return selected_[source_.ForPokerChips()]; }
    void Select(int index);
    void OnFocuseInfoSection();
    void MoveToSelection();

    engine::Ref<tournament::MTT_Filter> _filter;
    engine::Ref<lobby::CurrencyTypeSelector> _selector;
    engine::Ref<tournament::MTT_Sorting> _sorting;
    engine::Ref<engine::ListView> loopListView;
    engine::Ref<ui::ListStatus> _status;
    engine::Ref<MTT_InfoSection> _infoSection;

    tournament::ListSource source_{*this, [this](bool complete) { OnList(complete); }};
    tournament::ListEntries _list_show;
    std::vector<ListOrder> sorts_;  // the player's, the latest last
    std::optional<packets::P_Ticket_List_V2> _ticketInfo;
    std::array<int32_t, 2> selected_{};  // for coins, and for poker chips
    int32_t _selected_tournamentID = 0;  // to select when the list comes
    int32_t unfiltered_ = 0;             // the same afterwards, until the player changes the filter
    bool isOn = false;
    EXPOSE(MTT_ListSection, _filter, _selector, _sorting, loopListView, _status)
};

}  // namespace pc
