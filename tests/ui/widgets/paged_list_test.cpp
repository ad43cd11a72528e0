// A PagedList whose rows come from a server that hands out three at a time.
#include "net/session/way_back.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/parts/paged_rows.h"

namespace ui {
namespace {

using packets::int64;
using testing::ElementsAre;
using testing::IsEmpty;

// Joins a PagedList and PagedRows to a pretended server. The constructor loads the first page and
// waits for it, so each test begins with rows 1 to 3 and with page 1 noted in asked.
class PagedListTest : public WidgetTest {
protected:
    PagedListTest()
        : list(*Build<PagedList>("<PagedList><ListView name='_loopListView' size='300 100'/></PagedList>")) {
        list.View().Init(0, [](engine::ListView& view, int) { return view.NewRow("TagToggle"); });
        // Each row serves as its own key, by which a row that is already there can be told from a
        // new one.
        rows.Bind(
            list, &list, [](const int64& row) { return row; },
            [this](int page, std::function<void(PagedRows<int64>::Page)> take) { return Ask(page, take); });
        rows.Load();
        world.StepFor(0.3);
    }
    // Notes the page at once and answers after 0.1 seconds. If fails is set by then, it ends
    // without calling take, like an answer that never comes.
    engine::Routine Ask(int page, std::function<void(PagedRows<int64>::Page)> take) {
        asked.push_back(page);
        co_await engine::Seconds(0.1);
        if (fails) co_return;
        // Pages count from 1: page 3 of seven rows runs from 6 to 7 and is marked as the last.
        // Both ends are held to the size, so a page beyond the end is empty.
        const auto first = std::min<size_t>(size_t(page - 1) * 3, server.size());
        const auto last = std::min<size_t>(first + 3, server.size());
        take({{server.begin() + long(first), server.begin() + long(last)}, last == server.size()});
    }
    void Pull() {
        list.Perform("LoadMore");
        world.StepFor(0.3);
    }
    // Empties the record as it hands it over, so the next check sees only what was asked since.
    std::vector<int> Asked() { return std::exchange(asked, {}); }

    std::vector<int64> server{1, 2, 3, 4, 5, 6, 7};
    bool fails = false;
    std::vector<int> asked;
    PagedList& list;
    PagedRows<int64> rows;
};

TEST_F(PagedListTest, AnotherPlayersComingsAndGoingsDoubleNoRow) {
    // The new row pushes the others back by one. Page 2 is now 3, 4, 5, of which 3 is there
    // already and is left out; page 3 is 6, 7.
    server.insert(server.begin(), 0);
    Pull();
    EXPECT_THAT(rows.rows, ElementsAre(1, 2, 3, 4, 5));
    Pull();
    EXPECT_THAT(rows.rows, ElementsAre(1, 2, 3, 4, 5, 6, 7));
    EXPECT_FALSE(list.HasMore());
    EXPECT_THAT(Asked(), ElementsAre(1, 2, 3));
}

TEST_F(PagedListTest, RowsAndPlaceStayWhileItIsRenewed) {
    Pull();
    list.View().MoveTo(4);
    Asked();

    // Hidden it asks for nothing, however often the link is lost. Shown again, once.
    list.GetObject().SetActive(false);
    server.erase(server.begin());
    session::WayBack::Instance()->Restored.Raise();
    world.StepFor(1);
    EXPECT_THAT(Asked(), IsEmpty());
    list.GetObject().SetActive(true);
    // The first answer is only just due, so the six old rows must still stand and the place in the
    // list be kept.
    world.StepFor(0.1);
    EXPECT_EQ(list.View().Count(), 6);
    EXPECT_TRUE(list.View().RowAt(4));
    world.StepFor(1);
    EXPECT_THAT(rows.rows, ElementsAre(2, 3, 4, 5, 6, 7));
    EXPECT_TRUE(list.View().RowAt(4));
    // Two pages had been loaded, so the renewal asks for those two, once, although the list was
    // both shown again and told of the restored link.
    EXPECT_THAT(Asked(), ElementsAre(1, 2));

    session::WayBack::Instance()->Restored.Raise();
    world.StepFor(1);
    EXPECT_THAT(Asked(), ElementsAre(1, 2));
}

TEST_F(PagedListTest, ARenewalThatWasCutOffIsMadeUpFor) {
    Pull();
    Asked();
    server.erase(server.begin());
    fails = true;
    session::WayBack::Instance()->Restored.Raise();
    world.StepFor(0.5);
    EXPECT_THAT(rows.rows, ElementsAre(1, 2, 3, 4, 5, 6));
    fails = false;
    Asked();
    // After the broken renewal a pull doesn't go on with page 3. It starts over from page 1, since
    // the old rows no longer fit the server's pages.
    Pull();
    world.StepFor(0.5);
    EXPECT_THAT(rows.rows, ElementsAre(2, 3, 4, 5, 6, 7));
    EXPECT_THAT(Asked(), ElementsAre(1, 2));
}

TEST_F(PagedListTest, WhatIsLoadedAnewIsntRenewedToo) {
    Asked();
    list.GetObject().SetActive(false);
    list.GetObject().SetActive(true);
    // Unlike a renewal, Load empties the rows at once. It also stands in for the renewal that
    // showing the list might start, so page 1 is asked for once.
    rows.Load();
    EXPECT_THAT(rows.rows, IsEmpty());
    world.StepFor(1);
    EXPECT_THAT(Asked(), ElementsAre(1));
}

TEST_F(PagedListTest, WhileAllIsInSightItGoesOnByItselfAndSaysSo) {
    list.View().GetObject().SetSize({300, 1000});
    rows.Load();
    // Three rows don't fill a height of 1000, so the next page is asked for without a pull. At
    // 0.15 seconds the first answer is in and the second is on its way.
    world.StepFor(0.15);
    EXPECT_EQ(list.View().Count(), 3);
    EXPECT_TRUE(list.IsLoading());
    world.StepFor(0.5);
    EXPECT_EQ(list.View().Count(), 7);
    EXPECT_FALSE(list.IsLoading());
}

TEST_F(PagedListTest, ItDoesntWaitForEver) {
    list.GetObject().SetActive(true);
    list.Restart();
    // The list gives up waiting between 14 and 16 seconds after Restart, but rows that come later
    // are still taken.
    world.StepFor(14);
    EXPECT_TRUE(list.IsLoading());
    world.StepFor(2);
    EXPECT_FALSE(list.IsLoading());
    list.ShowRows(3, false);
    EXPECT_EQ(list.View().Count(), 3) << "better late than never";
}

}  // namespace
}  // namespace ui
