/*
 * Checks buttons, switches, the combo box, tags and the click counter by pressing them as a player
 * would and reading callbacks, texts, colours and marks. The tests build a widget, add listeners
 * owned by the canvas, press objects by name and let the world's time run where it matters. Terms
 * and language are shared by the whole program, so the test that switches to Korean goes back to
 * English before it ends.
 */
#include "engine/anim/clip_player.h"
#include "engine/content/terms.h"
#include "engine/ui/container.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/buttons/button_ex.h"
#include "ui/widgets/buttons/combo_box.h"
#include "ui/widgets/buttons/hash_tag.h"
#include "ui/widgets/parts/small_parts.h"

namespace ui {
namespace {

using engine::Image;
using engine::Ref;
using testing::ElementsAre;

class ButtonsTest : public WidgetTest {};

TEST_F(ButtonsTest, ButtonTakesOneClickInTwoSeconds) {
    const Ref<ButtonEx> button = Build<ButtonEx>();
    int clicks = 0;
    button->Clicked.Add(&canvas, [&] { ++clicks; });
    const auto press = [&] {
        Press("ButtonEx");
        return clicks;
    };
    EXPECT_EQ(press(), 1);
    // At 1.9 seconds the press is ignored, at 2.1 it counts. The ignored press mustn't start the
    // wait anew, or the one at 2.1 would be lost too.
    world.StepFor(1.9);
    EXPECT_EQ(press(), 1);
    world.StepFor(0.2);
    EXPECT_EQ(press(), 2);
    // Hiding and showing ends the wait: the next press counts though no time has passed.
    button->Hide();
    button->Show();
    EXPECT_EQ(press(), 3);

    int all = 0;
    // A delay of 0 turns the wait off, so two presses in a row both count.
    Build<ButtonEx>("<ButtonEx name='always' buttonClickDelay='0'/>")->Clicked.Add(&canvas, [&] { ++all; });
    Press("always");
    Press("always");
    EXPECT_EQ(all, 2);
}

TEST_F(ButtonsTest, DisabledButtonGreysOutAndComesBack) {
    // Three images share one name and the middle one is destroyed below, so the button has to find
    // all of them and get along with a missing one. The different tints show whether each gets its
    // own colour back.
    const Ref<ButtonEx> button = Build<ButtonEx>(
        "<ButtonEx><Image name='_imageAdditional' tint='#010203'/><Image name='_imageAdditional'/>"
        "<Image name='_imageAdditional' tint='#040506'/></ButtonEx>");
    const std::vector<Ref<Image>> images = button->GetObject().GetAllBelow<Image>();
    images[1]->GetObject().Destroy();
    int clicks = 0;
    button->Clicked.Add(&canvas, [&] { ++clicks; });

    button->SetDisable(true);
    // The second call mustn't take the grey for the colour to return to, or the tints checked
    // below would stay grey.
    button->SetDisable(true);
    EXPECT_TRUE(button->IsDisable());
    EXPECT_EQ(images[0]->Tint(), images[2]->Tint());
    // A widget built from a layout that gives it no name is found as "UnderTest".
    Press("UnderTest");
    EXPECT_EQ(clicks, 0);

    button->SetDisable(false);
    EXPECT_EQ(images[0]->Tint(), (engine::Color{1, 2, 3}));
    EXPECT_EQ(images[2]->Tint(), (engine::Color{4, 5, 6}));
    Press("UnderTest");
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonsTest, SwitchFollowsEveryWayOfChanging) {
    const Ref<ActiveToggle> toggle = Build<ActiveToggle>();
    const engine::Object& knob = *toggle->GetObject().Find("knob");
    const auto knob_after = [&](double seconds) {
        world.StepFor(seconds);
        return knob.AnchoredPosition().x;
    };
    const float off = knob_after(0.1);
    toggle->SetSilent(true);
    const float on = knob_after(0.5);
    EXPECT_GT(on, off + 20);
    Press("ActiveToggle");
    // Equal and not just near: after half a second the knob has to rest exactly where it began.
    EXPECT_EQ(knob_after(0.5), off);
    // Shown again, it stands as it is.
    toggle->Hide();
    toggle->SetSilent(true);
    toggle->Show();
    // No time passes between Show and this check, so a change made while hidden must put the knob
    // in its place without a slide.
    EXPECT_EQ(knob.AnchoredPosition().x, on);

    const Ref<ToggleEx> hiding = Build<ToggleEx>("<ToggleEx><Node name='targetGraphic'/></ToggleEx>");
    const engine::Object& background = *hiding->GetObject().Find("targetGraphic");
    for (const bool on_now : {true, false}) {
        hiding->Set(on_now);
        world.Step(0.01);
        // The background is there only while the toggle is off.
        EXPECT_EQ(background.Active(), !on_now);
    }
}

TEST_F(ButtonsTest, ComboBoxSelectsTranslatesAndTurnsTheOrderRound) {
    // The first row names the columns, a key and then one for each language; each further row is a
    // term.
    engine::Terms::Merge("key,EN,KO\ncombo_a,Cash,현금\ncombo_b,Chips,칩", "test");
    ComboBox& box = *Build<ComboBox>("<ComboBox name='box' anchor='centre top' width='300'/>");
    int changes = 0;
    box._OnChangeValue.Add(&canvas, [&] { ++changes; });
    box.SetItem({"first", "second", "third"});
    // Takes the place of the first list and isn't added to it.
    box.SetItem({"combo_a", "combo_b"});
    EXPECT_THAT(box.Items(), ElementsAre("Cash", "Chips"));
    // With two entries 5 is out of range, and the index must read 0 afterwards.
    box.SetSelect(5);
    EXPECT_EQ(box.GetSelectIndex(), 0);

    // The first press opens the list, the second takes the entry. Taking the chosen entry again
    // turns the order round, while another entry starts with ascending order.
    const auto pick = [&](const char* entry) {
        Press("box");
        Press(entry);
        return box.GetSortOrder();
    };
    EXPECT_EQ(pick("Chips"), SortOrder::AscendingOrder);
    EXPECT_EQ(pick("Chips"), SortOrder::DescendingPower);
    EXPECT_EQ(pick("Cash"), SortOrder::AscendingOrder);
    // Three picks make three reports: SetItem and SetSelect above mustn't raise any, but picking
    // the same entry again must, as it changes the order.
    EXPECT_EQ(changes, 3);

    engine::Terms::SetLanguage("KO");
    box.RefreshText();
    EXPECT_EQ(box.GetSelectText(), "현금");
    // One of them is no term: all stay as they are.
    box.SetItem({"combo_a", "50%"});
    engine::Terms::SetLanguage("EN");
    box.RefreshText();
    // The first entry became Korean when the list was set. As "50%" can't be looked up, the
    // refresh leaves both alone, although combo_a has an English word.
    EXPECT_THAT(box.Items(), ElementsAre("현금", "50%"));
}

TEST_F(ButtonsTest, ComboBoxListsItsLayoutsEntriesWithMarkAndOrder) {
    engine::Terms::Merge("key,EN\ncombo_a,Cash", "test");
    // The list is split at the semicolon and the blank after it is dropped; combo_a is translated,
    // Chips is kept as written.
    ComboBox& box = *Build<ComboBox>(
        "<ComboBox name='box' anchor='centre top' width='300' _listItem='combo_a; Chips'>"
        "<Image name='_goArrow'/></ComboBox>");
    EXPECT_THAT(box.Items(), ElementsAre("Cash", "Chips"));
    Press("box");
    Press("Cash");
    Press("box");
    // Both entries have children of the same names, so the path starts with the entry. The picked
    // one carries the check and the down mark, the other keeps the up mark.
    EXPECT_TRUE(Shows("Cash/_goCheckImage") && Shows("Cash/_goDownImage"));
    EXPECT_FALSE(Shows("Chips/_goCheckImage"));
    EXPECT_TRUE(Shows("Chips/_goUpImage"));
}

TEST_F(ButtonsTest, ComboBoxCopiesItsOwnEntryAndShowsNoOrderUnlessItSorts) {
    // The box brings its own inactive entry, which is copied for each item. Of the nodes named
    // _imglist the first belongs to the first item and the second to the second, so "second" shows
    // under Two alone.
    Build<ComboBox>(
        "<ComboBox name='box' anchor='centre top' width='300' _listItem='One;Two'>"
        "<UserList_AscendingOrderCheck name='_goPrefabListItem' active='false'>"
        "<Node name='_imglist'/><Node name='_imglist'><Node name='second'/></Node>"
        "</UserList_AscendingOrderCheck></ComboBox>");
    Press("box");
    EXPECT_TRUE(Shows("Two/second"));
    EXPECT_FALSE(Shows("One/second") || Shows("One/_goUpImage") || Shows("One/_goDownImage"));
    Press("Two");
    EXPECT_EQ(Find("box").Get<ComboBox>()->GetSelectText(), "Two");
}

TEST_F(ButtonsTest, TagThatServesAsATabStaysLitWhenItIsTappedAgain) {
    const Ref<Item_tag> tag = Build<Item_tag>();
    const Ref<engine::Text> label = tag->GetObject().GetBelow<engine::Text>();
    tag->SetTagInfo({3, "Turbo", {}}, true, {});
    const engine::Color lit = label->GetColor();
    tag->Changed.RemoveAll();
    // Whatever the press made of the tag, this sets it on again. The second argument keeps the
    // change from being reported; otherwise a call from within Changed could come round again.
    tag->Changed.Add(&canvas, [&](bool) { tag->OnValueChanged(true, true); });
    Press("Item_tag");
    world.StepFor(0.1);
    EXPECT_EQ(label->GetColor(), lit);
    Press("Item_tag");
    tag->OnValueChanged(false, true);
    world.StepFor(0.1);
    // Shows that the comparison above can fail: once off, the tag does lose the lit colour.
    EXPECT_NE(label->GetColor(), lit);
}

TEST_F(ButtonsTest, TagReportsWhatThePlayerDoesAndNotHowItIsFilled) {
    const Ref<Item_tag> tag = Build<Item_tag>();
    std::vector<std::pair<int, bool>> reports;
    const auto report = [&](int id, bool on) { reports.emplace_back(id, on); };
    tag->SetTagInfo({3, "Turbo", {}}, true, report);
    // A list uses the chip again, for another tag.
    tag->SetTagInfo({4, "1^Bounty|4^바운티", {}}, false, report);
    EXPECT_TRUE(reports.empty());
    // The name holds one text for each language, parted by a bar, each after a number and a caret.
    // The English one is picked and gets the hash sign.
    EXPECT_EQ(TextOf("Item_tag"), "#Bounty");
    Press("Item_tag");
    EXPECT_THAT(reports, ElementsAre(std::pair(4, true)));
    EXPECT_TRUE(tag->IsOn());
    tag->OnValueChanged(false, true);
    EXPECT_FALSE(tag->IsOn());
    // Still the one report from the press: a change made by code with true as the second argument
    // is silent.
    EXPECT_EQ(reports.size(), 1u);
}

TEST_F(ButtonsTest, TagToggleIsAsWideAsItsWordAndCallsTheLastAction) {
    const Ref<TagToggle> tag = Build<TagToggle>("<Row><TagToggle name='tag'/></Row>");
    int first = 0, second = 0;
    tag->SetTagToggle(
        "Hold'em", [&](bool) { ++first; }, true);
    tag->SetTagToggle(
        "Hold'em", [&](bool) { ++second; }, false);
    // Run by hand, because no time passes before the size is read. The tag must then be its word's
    // width plus 32.
    engine::LayOut(canvas);
    const Ref<engine::Text> label = tag->GetObject().GetBelow<engine::Text>();
    EXPECT_NEAR(tag->GetObject().Size().x, label->PreferredSize().x + 32, 1);
    Press("tag");
    // Setting the tag again replaces the action; if the listeners piled up, both counts would be
    // 1.
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);
}

TEST_F(ButtonsTest, ClicksAreSingleThenDoubleThenNothing) {
    ClickController& clicks = *Build<ClickController>("<ClickController/>");
    std::string told;
    clicks.onSingleClick.Add(&canvas, [&] { told += "single "; });
    clicks.onDoubleClick.Add(&canvas, [&] { told += "double "; });
    // Three presses with no time between: the first is told as single at once, the second as
    // double, the third not at all. A double click is thus preceded by a single one.
    for (int i = 0; i < 3; ++i) Press("UnderTest");
    EXPECT_EQ(told, "single double ");
}

}  // namespace
}  // namespace ui
