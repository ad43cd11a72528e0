// The phone's three lists of tournaments. A host gives a page the filter and the selector that it shares with
// its neighbours; a page without them lists all that is played for gold.
#pragma once

#include "engine/lists/list_view.h"
#include "lobby/lists/rings/currency_type_selector.h"
#include "tournament/lists/parts/mtt_filter.h"
#include "tournament/lists/source/list_source.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

class MTT_ListPage : public engine::Component {
public:
    void Init(engine::Ref<MTT_Filter> filter, engine::Ref<lobby::CurrencyTypeSelector> selector);
    // A link has chosen the currency. The tags that it has chosen stay when the page opens.
    void SetisCalled_External(CurrencyType type);

    // Shows the page, and loads it unless it is on. `isForceEnable` turns the open list's switch on.
    void OnPage(bool isForceEnable = false);
    void OnClose();
    void UpdateInfo();  // loads again. The player's choices and the place in the list stay

    const ListEntries& Shown() const { return _list_show; }

    void OnCreated() override;
    void OnShown() override;

protected:
    explicit MTT_ListPage(ListType list) : list_(list) {}
    void Request(CurrencyType type);
    virtual ListEntries Choose(const ListEntries& all) const;

    engine::Ref<MTT_Filter> _filter;
    engine::Ref<lobby::CurrencyTypeSelector> _selector;
    CurrencyType _type = CurrencyType::COIN;
    bool isOn = false;

private:
    void OnList(bool complete);
    void UpdateList();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> loopListView_Main;
    engine::Ref<ui::ListStatus> _status;

    const ListType list_;
    ListSource source_{*this, [this](bool complete) { OnList(complete); }};
    ListEntries _list_show;
    bool isCalled_External = false;
    EXPOSE(MTT_ListPage, loopListView_Main, _status)
};

// Those that can be watched or joined.
class MTT_ListPage_Normal : public MTT_ListPage {
public:
    MTT_ListPage_Normal() : MTT_ListPage(ListType::Normal) {}

    using MTT_ListPage::UpdateInfo;
    // On a page without a filter: shows it, with only those that the ticket pays for.
    void UpdateInfo(const packets::P_Ticket_List_V2& ticketInfo);
    void RefreshList();  // loads again, with all tags

private:
    ListEntries Choose(const ListEntries& all) const override;

    std::optional<packets::P_Ticket_List_V2> ticket_;
    EXPOSE(MTT_ListPage_Normal)
};

class MTT_ListPage_My : public MTT_ListPage {
public:
    MTT_ListPage_My() : MTT_ListPage(ListType::My) {}
    EXPOSE(MTT_ListPage_My)
};

class MTT_ListPage_Result : public MTT_ListPage {
public:
    MTT_ListPage_Result() : MTT_ListPage(ListType::Result) {}
    EXPOSE(MTT_ListPage_Result)
};

}  // namespace tournament
