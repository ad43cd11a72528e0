/*
 * Drives ListView, its variant GridView and the TreeCounter through counts, jumps, drags and
 * snaps. A list asks its provider for a row by index, and the provider fetches one with NewRow,
 * fills it and returns it. The tests compare two things after each act: what is seen, as text from
 * Seen, and how often the provider was asked, from TakeCalls. The second matters as much as the
 * first, since a list should build only the rows it shows. RowProbe components on the rows tell
 * which object serves which index and when it was hidden.
 */
#include "engine/lists/list_view.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/lists/grid_view.h"
#include "engine/lists/tree_counter.h"
#include "engine/ui/container.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "engine/ui/text.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Shared by all probes, since rows come and go; the fixture empties it before each test.
std::vector<std::string> hooks;

class RowProbe : public Component {
public:
    // Set by MakeRow whenever a row is handed out, so a reused row reports its latest index.
    int index = -1;
    int marks = 0;  // a state that rows keep

    void OnHidden() override { hooks.push_back("hidden " + std::to_string(index)); }
    EXPOSE(RowProbe)
};

// A view 300 wide and 500 high, with rows 100 high.
class ListTest : public testing::Test, protected TestScreen {
protected:
    ListTest() { hooks.clear(); }

    template <class T = ListView>
    T& AddList(Vec2 size = {300, 500}) {
        Object& object = canvas.AddChild("list");
        object.SetSize(size);
        // Two templates that NewRow finds by name. They are in place before the list component is
        // added.
        for (const char* name : {"row", "other"}) {
            Object& row = object.AddChild(name, false);
            row.SetSize({200, 100});
            row.Add<RowProbe>();
        }
        list = &object.Add<T>();
        return static_cast<T&>(*list);
    }

    Ref<Object> MakeRow(ListView& view, int index) {
        // An empty reference tells the list that there is no such row.
        if (missing.contains(index)) return {};
        const Ref<Object> row = view.NewRow(index % 10 == 7 ? "other" : "row");
        row->Get<RowProbe>()->index = index;
        if (const auto length = lengths.find(index); length != lengths.end())
            row->SetSize(sideways ? Vec2{length->second, 100} : Vec2{200, length->second});
        else
            row->SetSize({sideways ? 100.f : 200.f, 100});
        return row;
    }
    ListView::Provider Provider() {
        return [this](ListView& view, int index) { return MakeRow(view, index); };
    }

    // The rows that are seen, and where the first one begins: "3..7 at -20".
    std::string Seen() const {
        std::string first, last;
        for (const auto& [index, row] : list->ShownRows()) {
            const Vec2 low = list->CornerInView(index, {0, 0}), high = list->CornerInView(index, {1, 1});
            // In the view, y is 0 at the top and falls downwards, so signs are turned: a second
            // row with its upper edge at -100 begins at 100.
            const float from = sideways ? low.x : -high.y, to = sideways ? high.x : -low.y;
            const float view = sideways ? list->ViewSize().x : list->ViewSize().y;
            EXPECT_TRUE(row->ActiveInTree());
            // Rows that show by less than 0.6 don't count, so rounding errors at the edges don't
            // change the text.
            if (to < 0.6f || from > view - 0.6f) continue;
            last = std::to_string(index);
            // The last row isn't known yet, so % holds its place until the end. Adding 0.f turns
            // -0 into 0, which would otherwise be printed as "-0".
            if (first.empty()) first = last + ".." + "%" + fmt::format(" at {:.0f}", std::round(from) + 0.f);
        }
        if (first.empty()) return "nothing";
        return first.replace(first.find('%'), 1, last);
    }
    // Calls since the last time it was asked; the exchange makes the present total the new start.
    int TakeCalls() { return list->ProviderCalls() - std::exchange(calls_before, list->ProviderCalls()); }

    ListView* list = nullptr;
    bool sideways = false;
    std::map<int, float> lengths;
    std::set<int> missing;
    int calls_before = 0;
};

TEST_F(ListTest, KeepsItsContract) {
    ListView& l = AddList();
    // The steps build on each other, so their order matters: each starts from what the one before
    // left. Two examples: with row 10 set 30 below the top, row 9 begins at 30 - 100 = -70 and is
    // the only new one, hence one call. When 25 rows become 18, they end at 1800, so a view of 500
    // can begin at 1300 at most, with row 13.
    const struct {
        const char* what;
        std::function<void()> act;
        const char* seen;
        int asked;
    } steps[] = {
        {"a count before Init stays", [&] { l.SetCount(20), l.Init(0, Provider()); }, "0..4 at 0", 5},
        {"the same count does nothing", [&] { l.MoveTo(3), l.SetCount(20); }, "3..7 at 0", 3},
        {"unless forced", [&] { l.SetCount(20, true, true); }, "0..4 at 0", 5},
        {"a row goes to the top", [&] { l.MoveTo(10); }, "10..14 at 0", 5},
        {"or below it", [&] { l.MoveTo(10, 30); }, "9..14 at -70", 1},
        {"behind the last is the end", [&] { l.MoveTo(20); }, "15..19 at 0", 5},
        {"the last can't be at the top", [&] { l.MoveTo(19); }, "15..19 at 0", 0},
        {"below 0 is nowhere", [&] { l.MoveTo(-1); }, "15..19 at 0", 0},
        {"appending moves nothing", [&] { l.Append(5); }, "15..19 at 0", 0},
        {"refreshing asks once a row", [&] { l.RefreshShown(); }, "15..19 at 0", 5},
        {"fewer rows, same place", [&] { l.SetCount(18, false); }, "13..17 at 0", 5},
        {"more rows, same place", [&] { l.SetCount(30, false); }, "13..17 at 0", 5},
        {"a row grows",
         [&] {
             // Row 14 now reaches from 100 to 350 and row 16 from 450 to 550. Row 17 is pushed
             // out, and nothing new is needed.
             l.RowAt(14)->SetSize({200, 250}), l.RowSizeChanged(14);
         },
         "13..16 at 0", 0},
        {"and shrinks",
         [&] {
             // At 20 high, row 14 ends at 120 and row 17 at 420, so there is room for part of row
             // 18. Row 17 had left, so both are asked for.
             l.RowAt(14)->SetSize({200, 20}), l.RowSizeChanged(14);
         },
         "13..18 at 0", 2},
        {"the start", [&] { l.ResetToTop(); }, "0..4 at 0", 5},
        {"no rows", [&] { l.SetCount(0); }, "nothing", 0},
        {"nothing to move to", [&] { l.MoveTo(2); }, "nothing", 0},
        {"fewer than have room", [&] { l.SetCount(2), l.MoveTo(1); }, "0..1 at 0", 2},
        {"afresh", [&] { l.Init(7, Provider()); }, "0..4 at 0", 5},
        {"a high view has all rows",
         [&] {
             // Five of the seven rows are there already; the layout tells the list of its new
             // height, and it asks for the other two.
             l.GetObject().SetSize({300, 20000}), LayOut(canvas);
         },
         "0..6 at 0", 2},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(step.what);
        step.act();
        EXPECT_EQ(Seen(), step.seen);
        EXPECT_EQ(TakeCalls(), step.asked);
    }
}

// A view that has grown meanwhile wants more rows, but none that are gone.
TEST_F(ListTest, FewerRowsAreAskedForAtOnce) {
    ListView& l = AddList();
    int rows = 20;
    l.SetCount(rows);
    // Takes rows by reference, so each index is checked against the count of that moment.
    l.Init(0, [&](ListView& view, int index) {
        EXPECT_LT(index, rows);
        return MakeRow(view, index);
    });
    l.GetObject().SetSize({300, 900});
    // Lowered before SetCount, which may call the provider before it returns.
    rows = 2;
    l.SetCount(rows);
    EXPECT_TRUE(l.RowAt(1));
}

TEST_F(ListTest, RowsKeepTheirStateAndAreHiddenWhenTheyLeave) {
    ListView& l = AddList();
    l.Init(100, Provider());
    const Ref<Object> second = l.RowAt(1);
    second->Get<RowProbe>()->marks = 5;
    l.RefreshShown();
    // The same object serves the index again, so its state and references to it survive a refresh.
    EXPECT_EQ(l.RowAt(1), second);
    EXPECT_THAT(hooks, IsEmpty());  // a refresh hides nothing

    l.MoveTo(50);
    EXPECT_EQ(hooks.size(), 5u);
    // All five rows left, but their objects came back for rows 50 to 54. The sum finds the marks
    // whichever row got them.
    int kept = 0;
    for (const auto& [index, row] : l.ShownRows()) kept += row->Get<RowProbe>()->marks;
    EXPECT_EQ(kept, 5);
    hooks.clear();
    // Only 50 and 51 leave; 52 to 54 overlap and must not be hidden in between.
    l.MoveTo(52);
    EXPECT_THAT(hooks, ElementsAre("hidden 50", "hidden 51"));
    // A copy shows the same, and can become a list of its own.
    const Ref<ListView> copy = l.GetObject().Clone(canvas).Get<ListView>();
    // The rows are copied with the list. After Init the copy must have three rows of its own and
    // none left over from those.
    EXPECT_EQ(copy->GetObject().GetAllBelow<RowProbe>().size(), l.ShownRows().size());
    copy->Init(3, Provider());
    EXPECT_EQ(copy->GetObject().GetAllBelow<RowProbe>().size(), 3u);

    // Templates don't mix: row 57 is another one.
    l.MoveTo(55);
    EXPECT_TRUE(l.RowAt(57)->Name().starts_with("other"));
}

TEST_F(ListTest, RowsThatTheProviderHasNotAreSkipped) {
    ListView& l = AddList();
    missing = {0, 2, 3};
    l.Init(10, Provider());
    // Rows 1, 4, 5, 6 and 7 fill the 500 without gaps for the missing ones.
    EXPECT_EQ(Seen(), "1..7 at 0");
    missing.clear();
    l.RefreshShown();
    EXPECT_EQ(Seen(), "0..4 at 0");

    // Asking comes to an end, and what a provider asks of its list comes afterwards.
    l.Init(-1, [](ListView&, int) { return Ref<Object>(); });
    EXPECT_LT(TakeCalls(), 200);
    l.Init(5, [this](ListView& view, int index) {
        // Changes the count in the midst of being asked. It takes effect once the list is done, so
        // the world steps before the check.
        if (view.Count() == 5) view.SetCount(3);
        view.NewRow("other");  // not returned, so it isn't shown
        return MakeRow(view, index);
    });
    world.Step(0.01);
    EXPECT_EQ(Seen(), "0..2 at 0");
    EXPECT_EQ(l.GetObject().GetAllBelow<RowProbe>().size(), 3u);
}

TEST_F(ListTest, RowsHaveRoomBehindThem) {
    Object& object = AddList().GetObject();
    LayOut(canvas);
    object.Get<ListView>()->Init(0, [this](ListView& view, int index) {
        const Ref<Object> row = MakeRow(view, index);
        // The padding belongs to the row, so it must hold whether row 1 is the last one or not.
        if (index == 1) row->Get<ListRow>()->SetPadding(30);
        return row;
    });
    for (const int count : {3, 2}) {
        list->SetCount(count);
        EXPECT_EQ(list->CornerInView(1, {0, 1}).y, -100);
        // A row 200 wide stands in the middle of 300, from 50 to 250. Its own height stays 100.
        EXPECT_EQ(list->CornerInView(1, {1, 0}), (Vec2{250, -200}));
    }
    list->SetCount(3);
    // Row 1 ends at -200, and its 30 of padding come before row 2.
    EXPECT_EQ(list->CornerInView(2, {0, 1}).y, -230);
}

TEST_F(ListTest, AHiddenListBuildsWhenItIsShown) {
    ListView& l = AddList();
    l.Hide();
    // While hidden, the list only keeps what it is told. Showing it then asks once for the five
    // rows that all these calls lead to, not once for each call.
    l.Init(50, Provider());
    l.SetCount(40);
    l.MoveTo(10);
    l.RefreshShown();
    EXPECT_EQ(TakeCalls(), 0);
    l.Show();
    EXPECT_EQ(TakeCalls(), 5);
    EXPECT_EQ(Seen(), "10..14 at 0");
}

TEST_F(ListTest, FollowsFingersAndReportsEnds) {
    ListView& l = AddList();
    std::vector<Edge> edges;
    l.BoundaryReached.Add(&l, [&](Edge edge) { edges.push_back(edge); });
    l.Init(8, Provider());
    TakeCalls();
    Drag("list", {0, 130});
    // 130 up puts row 1 at 100 - 130 = -30. Rows 5 and 6 come into view, hence two calls.
    EXPECT_EQ(Seen(), "1..6 at -30");
    EXPECT_EQ(TakeCalls(), 2);
    EXPECT_THAT(edges, IsEmpty());
    // Eight rows are 800 high, so the list can move by 300. This drag wants to reach 430, which is
    // 130 past the end.
    Drag("list", {0, 300});
    EXPECT_THAT(edges, ElementsAre(Edge::Bottom));
    const float pulled = l.PulledPast(Edge::Bottom);
    EXPECT_GT(pulled, 30);
    EXPECT_LT(pulled, 130);  // it resists
    // The gap under the last row is the same pull, measured from the row's lower edge.
    EXPECT_NEAR(l.CornerInView(7, {0, 0}).y + l.ViewSize().y, pulled, 0.1);
    l.RowSizeChanged(7);  // as screens do at the end of a drag; the pull stays
    EXPECT_NEAR(l.PulledPast(Edge::Bottom), pulled, 0.1);
    world.StepFor(1);
    EXPECT_EQ(Seen(), "3..7 at 0");
    EXPECT_EQ(l.Position(), (Vec2{0, 0}));
    l.Append(1);
    // Nine rows end at 400. 300 + 150 passes that, so the end is reported anew for the new drag.
    Drag("list", {0, 150});
    EXPECT_THAT(edges, ElementsAre(Edge::Bottom, Edge::Bottom));

    // Where everything has room, a pull at an end counts.
    edges.clear();
    l.SetCount(2);
    Drag("list", {0, 50});
    world.StepFor(1);
    EXPECT_THAT(edges, ElementsAre(Edge::Bottom));
}

TEST_F(ListTest, TheWheelAndFlicksRunOn) {
    ListView& l = AddList();
    l.Init(1000, Provider());
    Wheel("list", -2);
    world.StepFor(1);
    // Two notches move the content by 180, so row 1 begins 80 above the view.
    EXPECT_EQ(Seen(), "1..6 at -80");
    l.SetVelocity({0, 2000});
    world.StepFor(0.2);
    EXPECT_LT(l.Velocity().y, 1500);
    EXPECT_GT(l.Velocity().y, 1000);
    world.StepFor(5);
    // Exactly zero: a list that crept on for ever would never come to rest.
    EXPECT_EQ(l.Velocity(), (Vec2{}));
    EXPECT_LT(TakeCalls(), 25);
    // However far it ran, the content keeps only about as many objects as the view needs, because
    // rows that leave are used again.
    EXPECT_LT(l.GetObject().Find("content")->ChildCount(), 12u);

    l.SetPosition({0, 0.5f});
    // Half of the hidden 100000 - 500 is 49750, which lies in row 497, and that row goes to the
    // top. The few calls show that rows jumped over are not asked for.
    EXPECT_EQ(Seen(), "497..501 at 0");
    EXPECT_LT(TakeCalls(), 10);
}

TEST_F(ListTest, GridsHaveShortLastLines) {
    GridView& grid = AddList<GridView>();
    grid.Init(7, Provider());
    EXPECT_EQ(TakeCalls(), 7);
    // Three stand in a line, with their middles at 50, 150 and 250. 5 = 1 * 3 + 2 is the third of
    // the second line, and 6 begins the third line.
    EXPECT_EQ(grid.CornerInView(5, {0.5f, 1}), (Vec2{250, -100}));
    EXPECT_EQ(grid.CornerInView(6, {0.5f, 1}), (Vec2{50, -200}));
    const Ref<Object> last = grid.RowAt(6);
    grid.Append(2);
    // Appended ones fill the short line up; those already there are neither asked for again nor
    // replaced.
    EXPECT_EQ(TakeCalls(), 2);
    EXPECT_EQ(grid.RowAt(6), last);
    EXPECT_EQ(grid.CornerInView(8, {0.5f, 1}), (Vec2{250, -200}));
}

TEST_F(ListTest, EndlessListsSnap) {
    // Set before Init, as MakeRow and Seen measure along x from here on.
    sideways = true;
    ListView& l = AddList({500, 100});
    std::vector<std::string> log;
    l.NearestChanged.Add(&l, [&](int index) { log.push_back("nearest " + std::to_string(index)); });
    l.SnapFinished.Add(&l, [&](int index) { log.push_back("finished " + std::to_string(index)); });
    l.SetSnaps(true);
    l.SetDirection(ScrollView::Direction::Horizontal);
    // A count of -1 means no end in either direction, so indexes may be negative.
    l.Init(-1, Provider());
    world.Step(0.01);
    EXPECT_EQ(Seen(), "0..4 at 0");
    l.SnapTo(-1);
    world.StepFor(2);
    // The middle of the view is at 250. Row -1 comes to stand from 200 to 300, so row -3 begins at
    // 0.
    EXPECT_EQ(Seen(), "-3..1 at 0");
    EXPECT_THAT(std::exchange(log, {}),
                ElementsAre("nearest 2", "nearest 1", "nearest 0", "nearest -1", "finished -1"));
    EXPECT_NEAR(l.DistanceFromCentre(1), 200, 0.1);

    // 70 is more than half a row, so row 0 is now nearer to the middle than row -1 and the snap
    // goes on to it.
    Drag("list", {-70, 0});
    world.StepFor(2);
    EXPECT_THAT(std::exchange(log, {}), ElementsAre("nearest 0", "finished 0"));
    l.SnapTo(700);
    // Jumps straight to the target, so none of the rows in between are reported as nearest.
    l.FinishSnap();
    EXPECT_EQ(Seen(), "698..702 at 0");
    Wheel("list", -1);
    world.StepFor(2);
    EXPECT_THAT(log, ElementsAre("nearest 700", "finished 700", "nearest 701", "finished 701"));
}

TEST_F(ListTest, LayoutsAreTemplatesToo) {
    const TempFolder folder;
    WriteFile(folder.Path() / "ChatRow.xml", "<Column padding='10'><Text name='text'/></Column>");
    Layouts::AddFolder(folder.Path());
    std::string texts[] = {"short", std::string(200, 'w')};
    // High enough for both rows, since RowAt is asked for each of them below.
    AddList({300, 3000}).Init(2, [&](ListView& view, int index) {
        // No child has this name: the row is made from the layout file ChatRow.xml.
        const Ref<Object> row = view.NewRow("ChatRow");
        row->Find("text")->Get<Text>()->Set(texts[index]);
        return row;
    });
    const auto height = [&](int index) { return list->RowAt(index)->Size().y; };
    const float low = height(0), high = height(1);
    EXPECT_EQ(list->RowAt(0)->Size().x, 300);
    EXPECT_GT(high, 3 * low);
    std::swap(texts[0], texts[1]);
    list->RefreshShown();
    // The reused row is measured again after its text changed, and doesn't keep its former height.
    EXPECT_EQ(height(0), high);
    list->RowAt(0)->Find("text")->Get<Text>()->Set("short");
    // The list has to be told of a change made behind its back; only then does row 1 move up to
    // the new end of row 0.
    list->RowSizeChanged(0);
    EXPECT_EQ(height(0), low);
    EXPECT_EQ(list->CornerInView(1, {0, 1}).y, -low);

    // In a narrower view, texts wrap earlier.
    list->GetObject().SetSize({200, 3000});
    list->RowAt(1)->Find("text")->Get<Text>()->Set(std::string(200, 'w'));
    LayOut(canvas);
    EXPECT_GT(height(1), high);
    list->RowAt(1)->SetSize({200, 333});  // a size that code gives stays
    list->RowSizeChanged(1);
    // The provider sets the short text again here, yet the height isn't taken from the text any
    // more.
    list->RefreshShown();
    EXPECT_EQ(height(1), 333);
}

TEST(TreeCounterTest, FindsGroupsAndChildren) {
    using Place = TreeCounter::Place;
    TreeCounter counter;
    counter.Add(2);
    counter.Add(3, false);
    counter.Add(0);
    counter.Add(1);
    // Each group has a row of its own, and its children count only while it is expanded: 3 + 1 + 1
    // + 2 = 7.
    EXPECT_EQ(counter.Rows(), 7);
    std::vector<Place> places;
    // Begins one before the first row and ends one behind the last; both give an empty Place. A
    // child of -1 stands for the group's own row.
    for (int row = -1; row <= 7; ++row) places.push_back(counter.Find(row));
    EXPECT_THAT(places, ElementsAre(Place{}, Place{0, -1}, Place{0, 0}, Place{0, 1}, Place{1, -1},
                                    Place{2, -1}, Place{3, -1}, Place{3, 0}, Place{}));
    counter.SetExpanded(1, true);
    // With its three children open, group 1 has row 3 and they have rows 4 to 6.
    EXPECT_EQ(counter.Find(5), (Place{1, 1}));
}

}  // namespace
}  // namespace engine
