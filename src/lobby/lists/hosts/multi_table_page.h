// The pages of the phone's lists of games. A page says in its own .cpp where it belongs:
//
//     const MultiTablePageClass<RingGameListPage> holdem(ListPage::Holdem), omaha(ListPage::Omaha);
#pragma once

#include "engine/ui/layout.h"
#include "studio/hook.h"
#include "ui/openers/enums.h"

namespace lobby {

// From left to right.
enum class ListPage { Holdem, Omaha, Tournaments, AllInOrFold, SpinAndGo, SitAndGo };
inline constexpr int kListPages = 6;

struct ListOpening {
    using Currency = ui::enums::CurrencyTypeSelector::TYPE;

    ListPage page = ListPage::Holdem;
    int tag = -1;  // the place in the page's row of tags that a link has chosen
    Currency currency = Currency::NONE;
    bool focused = false;  // the currency holds over the one that the player chose last
};

// What a page's component implements. It is built inactive, when the player first comes to it, and fills
// what it is given.
class MultiTablePage {
public:
    // Shows itself, and asks for its list.
    virtual void OpenPage(const ListOpening& opening) = 0;
    // Another page is about to be opened; this one is still in view while it slides away.
    virtual void LeavePage() {}
    // Ends its list, and hides itself.
    virtual void ClosePage() = 0;
    virtual void RefreshPage(ListPage page) { OpenPage({page}); }

protected:
    ~MultiTablePage() = default;
};

// In the order of ListPage. Where one isn't connected, the player reads that the page is not available.
using PageBuilder = studio::Hook<MultiTablePage*(engine::Object& parent)>;
inline PageBuilder kPageBuilders[kListPages]{
    PageBuilder("MultiTablePopup.HoldemPage"),     PageBuilder("MultiTablePopup.OmahaPage"),
    PageBuilder("MultiTablePopup.TournamentPage"), PageBuilder("MultiTablePopup.AllInOrFoldPage"),
    PageBuilder("MultiTablePopup.SpinAndGoPage"),  PageBuilder("MultiTablePopup.SitAndGoPage")};

template <class T>
struct MultiTablePageClass : studio::Receiver {
    explicit MultiTablePageClass(ListPage page)
        : Receiver(kPageBuilders[int(page)], [](engine::Object& parent) -> MultiTablePage* {
              return engine::Layouts::Build<T>(parent, false).Get();
          }) {}
};

}  // namespace lobby
