/*
 * Checks that a group passes over sleeping items, and that a machine's symbols can be saved,
 * changed and restored.
 */
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

TEST_F(MachineTest, SleepingItemsAreLeftOut) {
    std::vector<MachineItem*> items;
    MachineItemGroup group;
    for (int i = 0; i < 3; ++i) {
        items.push_back(&world.ServiceRoot().AddChild("item").Add<MachineItem>());
        group.Add(*items.back());
        // Adding an item twice leaves it in the group once: six calls, a count of 3.
        group.Add(*items.back());
    }
    items[1]->Sleep();
    EXPECT_EQ(group.Count(), 3);
    EXPECT_EQ(group.EnabledCount(), 2);
    EXPECT_EQ(group.GetEnableItem(1), items[2]);
    EXPECT_EQ(group.GetEnableItem(2), nullptr);
    std::vector<std::pair<MachineItem*, int32>> called;
    group.ForEachWithIndex([&](MachineItem& item, int32 index) { called.emplace_back(&item, index); });
    // Indices run over the awake items only, so items[2] is called with 1 and not with its place
    // 2.
    EXPECT_EQ(called, (std::vector<std::pair<MachineItem*, int32>>{{items[0], 0}, {items[2], 1}}));
}

TEST_F(MachineTest, SavedSymbolsComeBackWithTheirValuesOnce) {
    MachineItem& item = machine->MainMachine();
    const std::vector<int32> before{1, 2, 3, 1, 1, 1, 3, 1, 2};
    item.ChangeSymbols(before);
    // Looks up the top left symbol anew at each call, because ChangeSymbols may put another symbol
    // object in that cell.
    const auto value = [&]() -> std::string& {
        return machine->MainReelGroup()->GetReel(0)->GetMainSymbol(2)->extraValue;
    };
    value() = "500";
    item.SaveSymbols(false, true);
    item.ChangeSymbols({3, 3, 3, 2, 2, 2, 1, 1, 1});
    EXPECT_EQ(Shown(), (std::vector<int32>{3, 3, 3, 2, 2, 2, 1, 1, 1}));
    item.ChangeSymbols({3, 3});  // too few: nothing happens
    item.LoadSymbols();
    EXPECT_EQ(Shown(), before);
    EXPECT_EQ(value(), "500");
    // The first load used up the saved values, so a second one leaves the symbol without its text.
    item.LoadSymbols();
    EXPECT_EQ(value(), "");
}

}  // namespace
}  // namespace slots
