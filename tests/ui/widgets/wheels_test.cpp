/*
 * These tests turn the wheel pickers by selecting rows or dragging, and compare the rows around
 * the centre, the chosen index and the events told. The endless wheel wraps around its list, while
 * the finite one has empty rows beyond its ends. The date and time pickers are made of such
 * wheels, so a test may turn a single one and read the combined result.
 */
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/wheels/wheel_pickers.h"

namespace ui {
namespace {

using namespace std::chrono;
using engine::Ref;
using testing::ElementsAre;

class WheelsTest : public WidgetTest {
protected:
    template <class T>
    Ref<T> Wheel(const std::string& name) {
        const Ref<T> wheel = Build<T>("<" + name + " name='wheel' anchor='centre middle' size='200 280'/>");
        wheel->SetData({"0", "1", "2", "3", "4", "5"});
        return wheel;
    }
    // Joins the texts of the rows within 130 of the centre, with "-" for an empty one. Five rows
    // lie that near, so the third character is the selection.
    static std::string Places(const InfiniWheel& wheel) {
        std::string places;
        for (const auto& shown : wheel.ShownRows()) {
            const float away = std::abs(wheel.DistanceFromCentre(shown.index));
            if (away > 130) continue;
            const std::string text = shown.row->GetBelow<engine::Text>()->Get();
            places += text.empty() ? "-" : text;
        }
        return places;
    }
};

TEST_F(WheelsTest, PutsTheSelectionInTheMiddle) {
    const Ref<InfiniWheel> endless = Wheel<InfiniWheel>("InfiniWheel");
    EXPECT_EQ(Places(*endless), "45012");
    // One before the first is the last: -1 shows 5 in the middle.
    endless->Select(-1);
    EXPECT_EQ(Places(*endless), "34501");
    endless->SetData({"a", "b"});
    // Counted as -1 or as 5, the old place falls on the second of two entries.
    EXPECT_EQ(endless->CurrentValue(), "b");

    const Ref<FiniWheel> finite = Wheel<FiniWheel>("FiniWheel");
    EXPECT_EQ(Places(*finite), "--012");
    finite->Select(5);
    EXPECT_EQ(Places(*finite), "345--");
    finite->Select(3);
    EXPECT_EQ(Places(*finite), "12345");
}

TEST_F(WheelsTest, FingersTurnItAndItComesToRestOnAChoice) {
    const Ref<FiniWheel> wheel = Wheel<FiniWheel>("FiniWheel");
    std::vector<int> told;
    wheel->ValueChange.Add(&canvas, [&](int index) { told.push_back(index); });
    Drag("wheel", {0, 70});
    world.StepFor(2);
    ASSERT_FALSE(told.empty());
    // The last event has to name the row on which the wheel finally rests, not one that it passed.
    EXPECT_EQ(told.back(), wheel->SelectedItem());
    EXPECT_GT(wheel->SelectedItem(), 0);
    EXPECT_NEAR(wheel->DistanceFromCentre(wheel->Nearest()), 0, 1);
    // Much further the other way, the wheel stops at its first row.
    Drag("wheel", {0, -600});
    world.StepFor(3);
    EXPECT_EQ(wheel->SelectedItem(), 0);
}

TEST_F(WheelsTest, DateIsAlwaysARealOne) {
    const Ref<WheelDatePicker> picker = Build<WheelDatePicker>();
    int told = 0;
    picker->ValueChange.Add(&canvas, [&] { ++told; });
    picker->SetDate(year(2024) / 2 / 29);
    // One event, though a new date can turn several wheels.
    EXPECT_EQ(told, 1);
    EXPECT_EQ(picker->date(), year(2024) / 2 / 29);
    picker->year->Select(picker->year->SelectedItem() + 1);
    // 2025 has no 29 February, so the day falls back to the 28th.
    EXPECT_EQ(picker->date(), year(2025) / 2 / 28);
    picker->SetDate(year(2025) / 1 / 31);
    EXPECT_EQ(picker->date(), year(2025) / 1 / 31);
    // Months count from 0, so 3 is April, and the 31st becomes the 30th.
    picker->month->Select(3);
    EXPECT_EQ(picker->date(), year(2025) / 4 / 30);
}

TEST_F(WheelsTest, TimeIsToldOnce) {
    const Ref<WheelTimePicker> picker = Build<WheelTimePicker>();
    int told = 0;
    picker->ValueChange.Add(&canvas, [&] { ++told; });
    picker->SetTime(hours(20) + minutes(5));
    EXPECT_EQ(told, 1);
    // The wheels hold texts of two digits, hence "05".
    EXPECT_EQ(picker->hour->CurrentValue() + picker->minute->CurrentValue(), "2005");
    picker->minute->Select(59);
    EXPECT_EQ(picker->time(), hours(20) + minutes(59));
}

}  // namespace
}  // namespace ui
