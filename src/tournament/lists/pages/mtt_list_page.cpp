/*
 * Shows the tournaments of one list type and keeps them in step with the source, the filter and
 * the currency. Request starts a load, OnList takes its outcome, and UpdateList filters and sorts
 * the entries into _list_show, from which OnGetItemByIndex builds the rows. The list types share
 * this code and differ by their line in kPageKinds. The page for the open list also works without
 * a filter, for one ticket or for whatever has not ended.
 */
#include "tournament/lists/pages/mtt_list_page.h"

#include "engine/content/terms.h"
#include "tournament/lists/rows/item_mtt_info.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

// What sets a list type apart. The layout in row must carry the component that fill looks up on
// it.
struct PageKind {
    FilterRules rules;
    const char* switch_term;
    const char* row;
    void (*fill)(engine::Object& row, const mtt_list_totalInfo& entry, bool poker_chips);
};

// Makes a plain function out of a member function, so that row classes with differently named
// methods fit into one table.
template <class Row, auto kFill>
void FillRow(engine::Object& row, const mtt_list_totalInfo& entry, bool poker_chips) {
    (*row.Get<Row>().*kFill)(entry, poker_chips, {});
}

// In the order of ListType.
constexpr PageKind kPageKinds[] = {
    {FilterRules::Normal, "krv_buyin_can_tournament_list", "Item_MTT_NormalInfo",
     FillRow<Item_MTT_NormalInfo, &Item_MTT_NormalInfo::Set_MTT_Info>},
    {FilterRules::My, "krv_play_list_t", "Item_MTT_MyInfo",
     FillRow<Item_MTT_MyInfo, &Item_MTT_MyInfo::Set_MyMTT_Info>},
    {FilterRules::Result, "tournament_selftournament", "Item_MTT_ResultInfo",
     FillRow<Item_MTT_ResultInfo, &Item_MTT_ResultInfo::Set_ResultMTT_Info>}};

}  // namespace

void MTT_ListPage::OnCreated() {
    loopListView_Main->Init(0, this, &MTT_ListPage::OnGetItemByIndex);
    _status->RetryWanted.Add(this, [this] { UpdateInfo(); });
    engine::Terms::Changed().Add(this, [this] {
        loopListView_Main->RefreshShown();
        if (source_.HasList()) UpdateInfo();  // the server names them in the player's language
    });
    // The badges show them, and they decide what the server lists as the player's own.
    TournamentManager::Instance()->RegistrationsChanged.Add(this, [this] {
        // The player's own list has to be loaded again, as its members may have changed; for the
        // others it is enough to filter and sort again.
        if (source_.HasList()) list_ == ListType::My ? UpdateInfo() : UpdateList();
    });
}

void MTT_ListPage::Init(engine::Ref<MTT_Filter> filter, engine::Ref<lobby::CurrencyTypeSelector> selector) {
    _filter = filter;
    _selector = selector;
    const auto update = [this] {
        // A change before the first list needs no work, since UpdateList reads the filter when the
        // list arrives.
        if (source_.HasList()) UpdateList();
    };
    _filter->onFilter.Add(this, [update](const auto&, const auto&) { update(); });
    _filter->MeansChanged.Add(this, update);
}

void MTT_ListPage::SetisCalled_External(CurrencyType type) {
    isCalled_External = true;
    _selector->ManualChangeType(type);
}

// --- Showing and hiding

void MTT_ListPage::OnPage(bool isForceEnable) {
    GetObject().SetActive(true);
    // Without a filter the page loads coin tournaments, and only if it is not on already.
    if (!_filter) return isOn ? void() : Request(CurrencyType::COIN);

    _filter->SetBuyinAbleName(kPageKinds[int(list_)].switch_term);
    // The other lists always switch this off. The open list leaves it as it was, unless
    // isForceEnable turns it on.
    if (list_ != ListType::Normal || isForceEnable) _filter->SetBuyinAbleToggle(list_ == ListType::Normal);
    _selector->SetSelector([this](CurrencyType type) {
        Request(type);
        _filter->Update_TagList(type);
    });
    const CurrencyType type = _selector->GetSelectedType();
    // A page that is on with the same currency needs no new load, but the filter's label and the
    // selector's callback have been set by now.
    if (isOn && type == _type) return;
    Request(type);
    if (list_ == ListType::Normal && !isCalled_External)
        _filter->Update_TagList(type);
    else
        _filter->SetCurrencyType(type);
}

void MTT_ListPage::OnClose() {
    isCalled_External = false;
    isOn = false;
    source_.Close();
    GetObject().SetActive(false);
}

// Its host was hidden meanwhile, which has stopped the rows' clocks.
void MTT_ListPage::OnShown() {
    if (isOn) loopListView_Main->RefreshShown();
}

// --- The list

void MTT_ListPage::UpdateInfo() {
    if (IsActive()) Request(_type);
}

void MTT_ListPage::Request(CurrencyType type) {
    isOn = true;
    _type = type;
    source_.Load(list_, type == CurrencyType::POKERCHIP);
    // Rows stay in place while the source has a list; otherwise the old ones go and the loading
    // state shows.
    if (source_.HasList()) return;
    _list_show.clear();
    loopListView_Main->SetCount(0);
    _status->ShowLoading(0);
}

void MTT_ListPage::OnList(bool complete) {
    // A failure leaves _list_show alone, so the status learns how many rows are still on view.
    complete ? UpdateList() : _status->ShowFailure(_list_show.size());
}

ListEntries MTT_ListPage::Choose(const ListEntries& all) const {
    return Filtered(all, _filter->CurTournament_Filter(), _filter->CurTag_Filter(),
                    kPageKinds[int(list_)].rules, source_.ForPokerChips());
}

void MTT_ListPage::UpdateList() {
    _list_show = Choose(source_.Entries());
    SortForList(_list_show, list_);
    _status->ShowResult(_list_show.size());
    // Comes last, because the rows are built by index from _list_show, which must be final by
    // then.
    loopListView_Main->SetCount(int(_list_show.size()), false, true);
}

engine::Ref<engine::Object> MTT_ListPage::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= int(_list_show.size())) return {};
    const PageKind& kind = kPageKinds[int(list_)];
    const engine::Ref<engine::Object> row =
        list.NewRow(kind.row, _list_show[size_t(index)].data->tournament_id);
    if (!row) return {};
    row->SetName(kind.row + std::to_string(index));
    kind.fill(*row, _list_show[size_t(index)], _type == CurrencyType::POKERCHIP);
    return row;
}

// --- The open list

void MTT_ListPage_Normal::UpdateInfo(const packets::P_Ticket_List_V2& ticketInfo) {
    ticket_ = ticketInfo;
    OnClose();  // the rows are another ticket's
    // Undoes the hiding that OnClose has just done.
    GetObject().SetActive(true);
    if (_selector) _selector->GetObject().SetActive(false);
    Request(IsForPokerChips(ticketInfo) ? CurrencyType::POKERCHIP : CurrencyType::COIN);
}

void MTT_ListPage_Normal::RefreshList() {
    if (_filter) _filter->Update_TagList(_type);
    UpdateInfo();
}

ListEntries MTT_ListPage_Normal::Choose(const ListEntries& all) const {
    // A filter takes precedence over a ticket, and a ticket over the plain list of tournaments
    // that have not ended.
    if (_filter) return MTT_ListPage::Choose(all);
    if (ticket_) return ForTicket(all, *ticket_, FilterRules::Normal);
    ListEntries open = all;
    std::erase_if(open, [](const auto& entry) { return entry.data->state == packets::tour::_e_state::end; });
    return open;
}

}  // namespace tournament
