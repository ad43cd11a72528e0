/*
 * Adapts the host's page calls to a single list page, which gets its filter and selector once, on
 * creation. Opening activates the object before the page, and closing goes the other way round.
 * The static row at the end registers the class for the tournaments' place.
 */
#include "lobby/lists/hosts/multi_table_page.h"
#include "tournament/lists/pages/mtt_list_page.h"

namespace tournament {

// The open tournaments as a page of the phone's lists of games.
class MTT_ListTab : public engine::Component, public lobby::MultiTablePage {
public:
    void OpenPage(const lobby::ListOpening& opening) override {
        GetObject().SetActive(true);
        // The currency is set before OnPage, so that the page opens on it.
        if (opening.focused && opening.currency != CurrencyType::NONE)
            _selector->ManualChangeType(opening.currency);
        _page_normal->OnPage();
    }
    void ClosePage() override {
        _page_normal->OnClose();
        GetObject().SetActive(false);
    }
    void RefreshPage(lobby::ListPage) override { _page_normal->UpdateInfo(); }

    void OnCreated() override { _page_normal->Init(_filter, _selector); }

private:
    engine::Ref<MTT_Filter> _filter;
    engine::Ref<lobby::CurrencyTypeSelector> _selector;
    engine::Ref<MTT_ListPage_Normal> _page_normal;
    EXPOSE(MTT_ListTab, _filter, _selector, _page_normal)
};
static const lobby::MultiTablePageClass<MTT_ListTab> mtt_list_tab_row(lobby::ListPage::Tournaments);

}  // namespace tournament
