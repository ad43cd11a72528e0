/*
 * Checks an expanding row, an object that hides by its settings, an object pool and a countdown.
 * Each test builds its part, drives it through its own methods or a press, and reads what is
 * active or handed out. The hiding test sets a flag of the whole program and leaves it false with
 * its last call; the countdown test sets the world's clock to a fixed moment first.
 */
#include "app/text/program.h"
#include "engine/data/dates.h"
#include "engine/ui/container.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/parts/countdown.h"
#include "ui/widgets/parts/editions.h"
#include "ui/widgets/parts/expanding_row.h"
#include "ui/widgets/parts/object_pool.h"

namespace ui {
namespace {

using engine::Object;
using engine::Ref;

class PartsTest : public WidgetTest {};

TEST_F(PartsTest, RowOpensByItsButtonAndNotByItsIndex) {
    auto& row = *Build<gridItem_ExpandBase>(
        "<gridItem_ExpandBase class='Column' anchor='centre top' width='400'>"
        "<Button name='_goExpandImage' height='100' click='OnClickExpandButton'/>"
        "<ScrollView name='_goExpandContent' active='false' height='10'/></gridItem_ExpandBase>");
    row.SetItemData(3);
    EXPECT_FALSE(row.IsExpanded());
    row.SetExpandHeight(240);
    EXPECT_EQ(row.GetExpandHeight(), 240);
    Press("_goExpandImage");
    // The same index again, as when a list refreshes, leaves the row open. Another index means the
    // row now serves another item, and closes it.
    row.SetItemData(3);
    engine::LayOut(canvas);
    EXPECT_TRUE(Shows("_goExpandContent"));
    EXPECT_EQ(Find("_goExpandContent").Size().y, 240);
    row.SetItemData(4);
    EXPECT_FALSE(Shows("_goExpandContent"));
}

TEST_F(PartsTest, ReviewersMissOnlyWhatIsMarkedForThem) {
    const auto stays = [&](bool review, const std::string& settings) {
        app::ThisRun::isBlock = review;
        const auto part = Build<ObjectHideBySymbol>("<ObjectHideBySymbol " + settings + "/>");
        world.Step(0.01);
        return part->GetObject().Active();
    };
    EXPECT_TRUE(stays(true, ""));
    EXPECT_TRUE(stays(true, "targetSymbol='KOREA'"));
    EXPECT_TRUE(stays(true, "onlyIOSVersion='false'"));
    // Hidden only when the run is a review and both settings are given; the other calls each lack
    // at least one of these.
    EXPECT_FALSE(stays(true, "targetSymbol='KOREA' onlyIOSVersion='false'"));
    EXPECT_TRUE(stays(false, "targetSymbol='KOREA' onlyIOSVersion='false'"));
}

TEST_F(PartsTest, PoolIsFilledInAdvanceAndKeepsItsLimit) {
    auto& pool = *Build<ObjectPool>("<ObjectPool goPrefab='TagToggle' targetAmount='2' willGrow='false'/>");
    const Ref<Object> first = pool.AllocPooledObject(), second = pool.AllocPooledObject();
    ASSERT_TRUE(first && second && first != second);
    // Both objects are out and willGrow is false, so nothing is handed out until one comes back.
    EXPECT_FALSE(pool.AllocPooledObject());
    pool.DeallocPooledObject(*second);
    EXPECT_FALSE(second->Active());
    EXPECT_EQ(pool.AllocPooledObject(), second);
    // With false the objects are taken back for further use; with true they are destroyed, and the
    // references to them turn empty.
    pool.ClearAllPooledObjects(false);
    EXPECT_TRUE(pool.AllocPooledObject());
    pool.ClearAllPooledObjects(true);
    EXPECT_FALSE(first || second);

    auto& slow =
        *Build<ObjectPool>("<ObjectPool class='ObjectPoolAdder' goPrefab='TagToggle' targetAmount='3'/>");
    // This pool fills itself bit by bit: one object after the first step, all three within a
    // second.
    world.Step(0.01);
    EXPECT_EQ(slow.GetObject().ChildCount(), 1u);
    world.StepFor(1);
    EXPECT_EQ(slow.GetObject().ChildCount(), 3u);
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(slow.AllocPooledObject()) << "it grows";
}

// Each answer of a late server names the old moment, and the screen is made anew for it.
TEST_F(PartsTest, AMomentThatHasPassedEndsACountdownSoonAndThenSeldom) {
    world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2026-05-05 12:00:00")));
    int ends = 0;
    engine::Component& owner = canvas.AddChild("owner").Add<engine::Widget>();
    // Keeps each Countdown until the test ends, because the next one is made inside the callback
    // of the last, which mustn't be destroyed during its own call.
    std::vector<std::unique_ptr<Countdown>> made;
    const std::function<void()> ask = [&] {
        // A limit, so that a countdown ending within the call would fail the test and not recurse
        // without end.
        if (made.size() > 100) return;
        made.push_back(std::make_unique<Countdown>(owner));
        made.back()->Until(
            "2026-05-05 11:59:00", [](int seconds) { EXPECT_EQ(seconds, 0); },
            [&] {
                ++ends;
                ask();
            });
    };
    ask();
    EXPECT_EQ(ends, 0) << "never within the call";
    world.StepFor(0.5);
    EXPECT_EQ(ends, 1);
    world.StepFor(60);
    // One end came in the first half second, so four to six fall in the next 60: one every 10 to
    // 15 seconds.
    EXPECT_GE(ends, 5);
    EXPECT_LE(ends, 7);
}

}  // namespace
}  // namespace ui
