/*
 * Writes small XML layouts into a temporary folder, builds them on a test screen and checks the
 * objects, the bound members and the messages that come out. Sample classes expose members and
 * methods by name; a build matches these with the names and calls in the layout, and their logs
 * show which calls arrived. Layouts are looked up in state shared by the whole program, so a file
 * must be written before it is built, and the fixture makes the layouts forget what they knew with
 * each file. Many tests compare the complete list of messages, so an additional one fails them as
 * much as a missing one.
 */
#include "engine/ui/layout.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/ui/container.h"
#include "engine/ui/image.h"
#include "engine/ui/plain_layouts.h"
#include "engine/ui/slider.h"
#include "engine/ui/testing.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// Has one of each kind of thing a layout can bind: texts, a button, a plain object, a list, a
// number and methods with and without an argument. Most layouts below leave some of them out on
// purpose.
class SamplePopup : public Component {
public:
    Ref<Text> mTextTitle, mTextGone;
    Ref<Button> mBtnOk;
    Ref<Object> _goWaiting;
    // A list takes every element of its name, where a single reference takes one.
    std::vector<Ref<Text>> mSeats;
    float step = 1;
    std::vector<std::string> log;

    // Records whether the title was there already: members have to be bound before OnCreated runs,
    // as a class may use them in it.
    void OnCreated() override { log.push_back(mTextTitle ? "created with title" : "created without title"); }
    void OnClickOk() { log.push_back("ok"); }
    void OnTab(int tab) { log.push_back("tab " + std::to_string(tab)); }
    void OnName(const std::string& name) { log.push_back("name " + name); }

    EXPOSE(SamplePopup, mTextTitle, mTextGone, mBtnOk, _goWaiting, mSeats, step, OnClickOk, OnTab, OnName)
};

// Shares the name mTextTitle with the popup, so that a row inside a popup shows whose title gets
// bound.
class SampleRow : public Component {
public:
    Ref<Text> mTextTitle;
    EXPOSE(SampleRow, mTextTitle)
};

// OnAnimationEnd is marked as needed: a layout in which nothing calls it is an error, as code
// would wait forever.
class SampleMachine : public Component {
public:
    void OnAnimationEnd() { ended = true; }
    bool ended = false;
    EXPOSE(SampleMachine, OnAnimationEnd)
    EXPOSE_NEEDED(OnAnimationEnd)
};

class LayoutTest : public testing::Test, protected TestScreen {
protected:
    LayoutTest() {
        Layouts::AddFolder(folder.Path());
        // Keeps provoked errors out of the written log; the listener below still gets them. The
        // switch outlives the test, so the destructor has to turn it back.
        SetLogWritten(false);
    }
    ~LayoutTest() override { SetLogWritten(true); }

    void Write(const std::string& name, std::string_view xml) {
        WriteFile(folder.Path() / (name + ".xml"), xml);
        // Several tests write the same name twice. Without this, the second build could still use
        // the first text.
        Layouts::Forget();
    }

    TempFolder folder;
    std::vector<std::string> logged;
    // Declared after the list it fills: members are destroyed in reverse order, so the handle goes
    // before the vector.
    std::shared_ptr<void> listening = ListenToLog([this](const LogEvent& e) { logged.push_back(e.text); });
};

TEST_F(LayoutTest, AnElementOfItsOwnLayoutIsTheClassAlsoInAFolder) {
    std::filesystem::create_directories(folder.Path() / "deep");
    // The root element has the name of the file itself. It must mean the class, since taking it
    // for the layout would have it contain itself without end.
    Write("deep/SamplePopup", "<SamplePopup><Text name='mSeats'/></SamplePopup>");
    EXPECT_EQ(Layouts::Build("deep/SamplePopup", canvas)->GetAllBelow<Text>().size(), 1u);
}

TEST_F(LayoutTest, BindsNamesSettingsAndEvents) {
    // The root is a plain Column; the class comes from the name of the file. The inner Column has
    // a class of its own, so the "Row" title belongs to that one and doesn't replace the popup's
    // "Title".
    Write("SamplePopup", R"xml(<Column step="0.25">
        <Text name="mTextTitle" text="Title" style="title"/>
        <Column class="SampleRow"><Text name="mTextTitle" text="Row"/></Column>
        <Text name="mSeats" text="1"/><Text name="mSeats" text="2"/>
        <Node name="_goWaiting" active="false"/>
        <Button name="mBtnOk" text="OK" click="OnClickOk; OnTab(3)"/>
        <Toggle name="tab" height="50" change="OnTab"/>
        <Button name="named" text="Name" click="OnName('a b')"/>
    </Column>)xml");
    const Ref<SamplePopup> popup = Layouts::Build<SamplePopup>(canvas);
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->step, 0.25f);
    EXPECT_EQ(popup->mTextTitle->Get(), "Title");
    EXPECT_EQ(popup->GetObject().GetBelow<SampleRow>()->mTextTitle->Get(), "Row");
    EXPECT_EQ(popup->mSeats.size(), 2u);
    EXPECT_FALSE(popup->_goWaiting->Active());
    // No element has this name, yet using the member must not crash. A screen with a gap in its
    // layout goes on working.
    popup->mTextGone->Set("nobody sees this");

    Press("mBtnOk");
    Press("tab");
    Press("named");
    // One click runs both calls in the order written. The toggle names OnTab without an argument
    // and so passes its own state, which arrives as 1.
    EXPECT_THAT(popup->log, ElementsAre("created with title", "ok", "tab 3", "tab 1", "name a b"));

    // What a layout left out is told once.
    Layouts::Build("SamplePopup", canvas);
    EXPECT_THAT(logged, ElementsAre(HasSubstr("SamplePopup.mTextGone")));
    EXPECT_EQ(Layouts::LeftUnbound().at(0).member, "mTextGone");

    // A copy calls the copy's component.
    popup->log.clear();
    // The copy's button has to find the copy's component. If it kept the original's, the click
    // would show up in the log just cleared.
    Object& copy = popup->GetObject().Clone(canvas);
    copy.Get<SamplePopup>()->mBtnOk->Click();
    EXPECT_THAT(popup->log, ElementsAre());
    EXPECT_THAT(copy.Get<SamplePopup>()->log, Contains("ok"));
}

TEST_F(LayoutTest, WhatIsMissingIsToldOnceUnlessTheLayoutSaysSo) {
    Write("SampleRow", "<Column><Text name='title'/></Column>");
    Write("Page", "<Column><SampleRow/><SampleRow/></Column>");
    Layouts::Build("Page", canvas);
    // Both rows lack the title, but one message is enough. It names the page that uses the row.
    EXPECT_THAT(logged, ElementsAre("Page.xml:1 has no SampleRow.mTextTitle"));

    logged.clear();
    // With lacks, a layout declares the gap as intended, and nothing is reported.
    Write("SampleRow", "<Column lacks='mTextTitle'><Text name='title'/></Column>");
    Write("SamplePopup",
          "<SampleRow class='SamplePopup' lacks='mTextTitle mTextGone mBtnOk _goWaiting mSeats'/>");
    Layouts::Build("Page", canvas);
    Layouts::Build("SamplePopup", canvas);
    EXPECT_THAT(logged, ElementsAre());

    // A name in lacks that the class doesn't have is reported itself; otherwise a typing error
    // there would hide nothing and go unnoticed.
    Write("SampleRow", "<Column lacks='mTextTitel'><Text name='mTextTitle'/></Column>");
    Layouts::Build("SampleRow", canvas);
    EXPECT_THAT(logged, ElementsAre(HasSubstr("mTextTitel")));
}

TEST_F(LayoutTest, GivesPlacesSizesAndColours) {
    Write("Page", R"xml(<Node width="300" height="500">
        <Text name="wraps" width="200" anchor="top" text="so long that it takes more than one line"/>
        <Text name="fills" anchor="top" inset="50 0" text="so long that it takes more than one line"/>
        <Text name="line" anchor="left top" text="so long that it takes more than one line"/>
        <Column inset="10">
            <Image name="badge" ignored="true" anchor="right top" size="40 30" tint="brass 50%"/>
            <GridView height="100"/>
            <Slider from="10" to="20"/>
        </Column>
    </Node>)xml");
    const Ref<Object> page = Layouts::Build("Page", canvas);
    LayOut(canvas);
    const float line = page->Find("line")->Size().y;
    // Text with a given width grows downwards. An inset of 50 on both sides of 300 leaves 200, the
    // width of "wraps", so both break alike; "line" has no width and stays on one line.
    EXPECT_GT(page->Find("wraps")->Size().y, 1.5f * line);
    EXPECT_EQ(page->Find("fills")->Size(), page->Find("wraps")->Size());
    const Ref<Object> badge = page->Find("badge");
    EXPECT_EQ(badge->Size(), (Vec2{40, 30}));
    // The column is 300 - 2 * 10 by 500 - 2 * 10, that is 280 by 480. Counted from its middle, the
    // upper right corner is at half of that, {140, 240}.
    EXPECT_EQ(badge->LocalPosition(), (Vec2{140, 240})) << "of its upper right corner";
    EXPECT_EQ(badge->Get<Image>()->Tint(), Styles::Color("brass").WithAlpha(0.5f));
    EXPECT_EQ(page->GetBelow<Slider>()->Value(), 10);
    EXPECT_THAT(logged, ElementsAre());
}

TEST_F(LayoutTest, WhatAContainerIgnoresLiesWhereItsLayoutSays) {
    Write("Page", "<Row size='300 50'/>");
    Write("Cover", "<Image ignored='true' inset='10'/>");
    const Ref<Object> page = Layouts::Build("Page", canvas);
    const Ref<Object> cover = Layouts::Build("Cover", *page);
    LayOut(canvas);
    // The row doesn't arrange an ignored child, so the inset applies: 300 - 20 by 50 - 20.
    EXPECT_EQ(cover->Size(), (Vec2{280, 30}));
}

TEST_F(LayoutTest, LayoutsArePartsOfOthers) {
    // "title" has no default and "icon" falls back to "back". What a user of the part puts inside
    // it goes into the element marked as content, here "rest".
    Write("TitleBar", R"(<Row parameters="title icon=back" height="72">
        <Text name="title" text="{title}"/><Text if="{icon}" name="icon" text="{icon}"/><Row name="rest" content="true"/>
    </Row>)");
    Write("ShopBar", R"(<TitleBar title="Shop"/>)");
    Write("Page", R"(<Column><ShopBar name="bar" spacing="7"><Text name="more" text="more"/></ShopBar>
        <TitleBar name="bare" icon=""/><Node><TitleBar name="small" size="56"/></Node></Column>)");
    const Ref<Object> page = Layouts::Build("Page", canvas);
    EXPECT_EQ(TextOf("bar"), "Shop back more");
    // The spacing passes through two layers, from ShopBar to TitleBar to the Row at its root.
    EXPECT_EQ(page->Find("bar")->Get<Row>()->Spacing().x, 7);
    EXPECT_EQ(page->Find("more")->Parent()->Name(), "rest");
    // An empty icon makes the condition fail, so its text isn't built, and a title that nobody
    // gave is empty without a message.
    EXPECT_EQ(TextOf("bare"), "");
    EXPECT_EQ(page->Find("small")->Size(), (Vec2{56, 56}));
    EXPECT_THAT(logged, ElementsAre());
}

TEST_F(LayoutTest, APartBringsItsClassAlong) {
    Write("SampleRow", "<Column><Text name='mTextTitle' text='row'/></Column>");
    Write("Page", "<Column><SampleRow name='first'/></Column>");
    const Ref<Object> page = Layouts::Build("Page", canvas);
    EXPECT_EQ(page->Find("first")->Get<SampleRow>()->mTextTitle->Get(), "row");
}

TEST_F(LayoutTest, APartMayBeginWithAnotherPart) {
    Write("Frame", "<Column padding='10'/>");
    // The root is another layout instead of a plain element. The class still comes from the outer
    // file, so SampleRow is added to what Frame builds.
    Write("SampleRow", "<Frame><Text name='mTextTitle' text='row'/></Frame>");
    Write("Page", "<Column><SampleRow name='first'/></Column>");
    const Ref<Object> page = Layouts::Build("Page", canvas);
    EXPECT_EQ(page->Find("first")->Get<SampleRow>()->mTextTitle->Get(), "row");
}

TEST_F(LayoutTest, ARowCallsThePageAroundIt) {
    harness::ExpectError("has OnNothing");
    Write("SamplePopup", "<Column><Text name='mTextTitle'/></Column>");
    // The row has no class of its own, so its calls are looked up in the objects around it. The
    // unknown one is reported, and the one before it still works.
    Write("Row", "<Button name='row' height='50' click='OnTab(7); OnNothing'/>");
    const Ref<SamplePopup> popup = Layouts::Build<SamplePopup>(canvas);
    // The popup's own missing members have been reported by now and would disturb the exact
    // comparison.
    logged.clear();
    Layouts::Build("Row", popup->GetObject());
    EXPECT_THAT(logged, ElementsAre(HasSubstr("OnNothing")));
    Press("row");
    EXPECT_EQ(popup->log.back(), "tab 7");
}

TEST_F(LayoutTest, ErrorsNameFileAndLineAndLeaveAUsableScreen) {
    harness::ExpectError("SamplePopup.xml:");
    Write("SamplePopup",
          "<Column>\n<Text name='mTextTitle' colour='red'/>\n<Nonsense/>\n<Slider value='much'/>"
          "\n<Text name='mBtnOk'/></Column>");
    EXPECT_TRUE(Layouts::Build("SamplePopup", canvas));
    // The last one is an element of the wrong kind, a Text for a Button member. Missing members
    // are told besides, which is why more messages are allowed.
    EXPECT_THAT(logged,
                testing::IsSupersetOf({HasSubstr("SamplePopup.xml:2: "), HasSubstr("SamplePopup.xml:3: "),
                                       HasSubstr("SamplePopup.xml:4: "), HasSubstr("mBtnOk")}));

    logged.clear();
    // This isn't well-formed, so nothing of it can be used. The class then gets the same automatic
    // layout as one without a file.
    Write("SamplePopup", "<Column>\n<Text></Column>");
    EXPECT_TRUE(Layouts::Build<SamplePopup>(canvas)->mBtnOk);  // the automatic one
    EXPECT_THAT(logged, Contains(HasSubstr("SamplePopup.xml:2")));
}

TEST_F(LayoutTest, ALayoutMustCallWhatCodeWaitsFor) {
    harness::ExpectError("nothing calls SampleMachine");
    Write("SampleMachine", "<Column/>");
    Layouts::Build("SampleMachine", canvas);
    EXPECT_THAT(logged, Contains(HasSubstr("OnAnimationEnd")));
    // The automatic layout can: it has a button for everything.
    Press("OnAnimationEnd");
    EXPECT_TRUE(canvas.GetBelow<SampleMachine>()->ended);

    logged.clear();
    // Now the layout does its duty, and it is used as written: "end" is found, which the automatic
    // one wouldn't have.
    Write("SampleMachine", "<Column><Button name='end' height='50' click='OnAnimationEnd'/></Column>");
    EXPECT_TRUE(Layouts::Build("SampleMachine", canvas)->Find("end"));
    EXPECT_THAT(logged, ElementsAre());
}

TEST_F(LayoutTest, AClassWithoutALayoutShowsAllItExposes) {
    const Ref<SamplePopup> popup = Layouts::Build<SamplePopup>(canvas);
    EXPECT_TRUE(popup->mTextTitle && popup->mTextGone && popup->mBtnOk && popup->_goWaiting);
    // A list gets more than one element, so that it can be seen as a list.
    EXPECT_GT(popup->mSeats.size(), 1u);
    Press("mBtnOk");  // by its name it belongs to OnClickOk
    // The automatic button has no value to pass, so the number arrives as 0.
    Press("OnTab");
    EXPECT_THAT(popup->log, ElementsAre("created with title", "ok", "tab 0"));
    EXPECT_THAT(logged, ElementsAre());
}

TEST_F(LayoutTest, FindsLayoutsByNameFolderAndVariant) {
    harness::ExpectError("There is no layout or component");
    Write("Lobby", "<Text text='phone'/>");
    Write("pc/Lobby", "<Text text='pc'/>");
    Write("table/Felt", "<Text text='upright'/>");
    Write("pc/table/Felt", "<Text text='lying'/>");
    Write("pc/Wide", "<Text text='wide'/>");
    const auto text = [&](std::string_view name) { return Layouts::Build(name, canvas)->Get<Text>()->Get(); };
    // "Wide" is found although it exists only for the PC and no variant is set: another variant's
    // layout is better than none.
    EXPECT_EQ(text("Lobby") + text("pc/Lobby") + text("Wide"), "phonepcwide");
    EXPECT_EQ(text("Felt"), "upright") << "although pc stands before table in the alphabet";
    Layouts::SetVariant("pc");
    EXPECT_EQ(text("Lobby") + text("Felt"), "pclying");
    // A phone's popup in the PC's lobby keeps its own parts, also those that are built later.
    Write("Popup", "<Node><Node name='rows'/><Lobby name='part'/></Node>");
    Object& stage = canvas.AddChild("stage");
    // Everything built below this object keeps to the plain layouts despite the variant, however
    // deep and however late.
    stage.Add<PlainLayouts>();
    const Ref<Object> popup = Layouts::Build("Popup", stage);
    EXPECT_EQ(popup->Find("part")->Get<Text>()->Get(), "phone");
    EXPECT_EQ(Layouts::Build("Lobby", *popup->Find("rows"))->Get<Text>()->Get(), "phone");
    EXPECT_EQ(Layouts::Build("Wide", stage)->Get<Text>()->Get(), "wide") << "phones have none";
    // The variant is shared by the program and would change what later tests build.
    Layouts::SetVariant("");

    EXPECT_FALSE(Layouts::Build("SamplePopop", canvas));
    EXPECT_THAT(Layouts::Nearest("samplepopop"), Contains("SamplePopup"));
    EXPECT_EQ(Layouts::Nearest("Loby", 1), std::vector<std::string>{"Lobby"});

    int calls = 0;
    for (const char* name : {"Wide", "Nothing"})
        Layouts::BuildLater(name, canvas, [&](const Ref<Object>& built) { calls += built ? 10 : 1; });
    EXPECT_EQ(calls, 0);
    // A layout built later calls back on a later step, not inside the call, and also when it
    // fails. 11 is 10 for "Wide" and 1 for "Nothing", so each has answered once.
    world.Step(0.1);
    EXPECT_EQ(calls, 11);
}

}  // namespace
}  // namespace engine
