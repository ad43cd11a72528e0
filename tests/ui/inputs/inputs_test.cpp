// Popups that ask for one value.
#include "engine/data/dates.h"
#include "tests/ui/popup/popup_test_screen.h"
#include "ui/inputs/input_description_popup.h"
#include "ui/inputs/lobby_sub_menu_popup.h"
#include "ui/inputs/time_select_popup.h"
#include "ui/widgets/buttons/user_list_ascending_order_check.h"

namespace ui {
namespace {

using namespace std::chrono;
using app::LocalTime;
using Condition = InputDescriptionPopup::EnableCondition;
using Texts = std::vector<std::string>;

// The text must be a readable wall time, since the result is dereferenced at once.
LocalTime At(std::string_view text) { return *engine::ReadWallTime(text); }

// Answers of both kinds, texts and times, end up in one list, so a test can check what was told
// and how often by comparing that list alone. The callbacks hold a pointer to the fixture and work
// only while it lives.
class InputsTest : public PopupTest {
protected:
    InputPopup::OnCloseInputPopup KeepText() {
        return [this](const std::string& text) { texts.push_back(text); };
    }
    OnConfirmTimeSelect KeepTime() {
        return [this](LocalTime time) { texts.push_back(engine::DateText(time, "yyyy-MM-dd HH:mm")); };
    }
    void Describe(Condition condition, int length = 0) {
        ShowInputDescriptionPopup("Title", "<b>Why</b>", "", "Hint", "", KeepText(),
                                  engine::InputField::Kind::Any, condition, length);
        world.StepFor(1);
    }
    // Replaces the whole content of the field, whereas Type adds to what is there.
    void Write(const std::string& text) { Find("_input").Get<engine::InputField>()->Set(text); }
    bool CanConfirm() { return Find("_buttonConfirm").Get<engine::Button>()->Enabled(); }
    bool IsOpen() { return Popups().IsShowInstantiatePopup(); }

    // The clock of the server.
    void SetNow(std::string_view local) {
        // The text is meant as local time and the clock counts in UTC, so it is converted before
        // it becomes ticks.
        world.clock.SetServerUtcTicks(engine::TicksSinceYear1(engine::FromLocal(At(local))));
    }
    void Calendar(std::optional<LocalTime> from) {
        ShowCalendarPopup(KeepTime(), from, "msg");
        world.StepFor(1);
    }
    // Cells know their day only as a number, but Press finds things by name, so the matching cell
    // is renamed first. Blank cells have day 0, so ask for 1 or more; a day that isn't in the
    // month shown renames nothing.
    void Pick(int day) {
        for (const auto& cell : Find("_toggleGroup").GetAllBelow<gridItem_Calendar>())
            if (cell->Day() == day) cell->GetObject().SetName("picked day");
        Press("picked day");
    }

    Texts texts;
};

TEST_F(InputsTest, ALineOfTextIsToldOnce) {
    ShowInputPopup("Title", "old", "Save", KeepText());
    world.StepFor(1);
    EXPECT_EQ(TextOf("btn_confirm"), "Save");
    // Typing continues the old text: "old" and "er" give "older". The Return key after the press
    // would be a second confirmation, and it must not add a second answer.
    Type("er", "_input");
    Press("btn_confirm");
    PressKey(engine::Key::Return);
    world.StepFor(1);
    EXPECT_EQ(texts, Texts{"older"});
    EXPECT_FALSE(IsOpen());
}

TEST_F(InputsTest, ConditionsHoldBackTheConfirmation) {
    // Length 6 counts characters and not bytes: "12345" and an accented letter take seven bytes
    // but are accepted as six characters. Condition::None ignores the length. Conditions combine
    // as flags and all of them must hold, so an address that passes as an email fails as soon as
    // special characters are barred too, because of its "@" and dot.
    const struct {
        Condition condition;
        int length;
        std::string text;
        bool accepted;
    } rows[] = {{Condition::None, 6, "a", true},
                {Condition::Length, 6, "12345", false},
                {Condition::Length, 6, "12345\xc3\xa9", true},
                {Condition::EmailFormat, 0, "kim", false},
                {Condition::EmailFormat, 0, "kim@example.com", true},
                {Condition::SpecialCharacter, 0, "a-b", false},
                {Condition::SpecialCharacter, 0, "ab", true},
                {Condition::EmailFormat | Condition::SpecialCharacter, 0, "kim@example.com", false}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.text);
        texts.clear();
        Describe(row.condition, row.length);
        Write(row.text);
        EXPECT_EQ(CanConfirm(), row.accepted);
        // This goes round the button, so a disabled button alone would not hold the answer back;
        // the popup has to check the condition here as well.
        Find("_input").Perform("OnClickConfirm");  // as Enter does
        EXPECT_EQ(texts, row.accepted ? Texts{row.text} : Texts());
        // A refused text leaves the popup open, and the next row needs a fresh one.
        Popups().CloseAllPopup();
        world.StepFor(1);
    }
}

TEST_F(InputsTest, LineEndsAndTheLastBlankAreTakenOutAndNothingIsNoAnswer) {
    Describe(Condition::None);
    EXPECT_TRUE(ShowsText("<b>Why</b>"));
    EXPECT_EQ(TextOf("_buttonConfirm"), engine::Terms::Text("common_confirm"));
    // With nothing entered the press tells nothing, and the popup stays open for the text that
    // follows.
    Press("_buttonConfirm");
    EXPECT_TRUE(texts.empty());
    EXPECT_TRUE(Shows("_textPlaceHolder"));
    Write("ab \r\n");
    EXPECT_FALSE(Shows("_textPlaceHolder"));
    world.StepFor(3);
    Press("_buttonConfirm");
    EXPECT_EQ(texts, Texts{"ab"});
}

TEST_F(InputsTest, TheCalendarShowsAMonth) {
    SetNow("2026-04-15 12:00");  // April began on a Wednesday
    Calendar({});
    // There are six weeks of seven cells, and each week begins on Sunday. A month that starts on a
    // Wednesday therefore has its first day in cell 3 and its 30th in cell 32; the cells around
    // them hold 0.
    const auto cells = Find("_toggleGroup").GetAllBelow<gridItem_Calendar>();
    ASSERT_EQ(cells.size(), 42u);
    EXPECT_EQ(cells[2]->Day(), 0);
    EXPECT_EQ(cells[3]->Day(), 1);
    EXPECT_EQ(cells[32]->Day(), 30);
    EXPECT_EQ(cells[33]->Day(), 0);
    // Four steps back from April cross the turn of the year: March, February, January, December
    // 2025.
    for (int i = 0; i < 4; ++i) Find("_toggleGroup").Perform("MonthPrev");
    EXPECT_EQ(TextOf("_textYear") + "/" + TextOf("_textMonth"), "2025/12");
    Pick(31);
    EXPECT_EQ(texts, Texts{"2025-12-31 00:00"});
}

TEST_F(InputsTest, APeriodHas30DaysAtMost) {
    SetNow("2026-04-15 12:00");
    // The calendar opens at the month of the clock, April, and not at that of the given start.
    // April 5 is 35 days after March 1 and is refused with a message while the calendar stays
    // open; March 20 is 19 days after it and is accepted.
    Calendar(At("2026-03-01"));
    Pick(5);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("serch_error_days")));
    EXPECT_TRUE(texts.empty());
    Find("_toggleGroup").Perform("MonthPrev");
    Pick(20);
    EXPECT_EQ(texts, Texts{"2026-03-20 00:00"});
    world.StepFor(1);
    EXPECT_FALSE(IsOpen());

    // April 10 lies before the start given here, so the start has become the later end of the
    // period.
    Calendar(At("2026-04-20"));
    Pick(10);  // the other end is told
    EXPECT_EQ(texts.back(), "2026-04-20 00:00");
}

TEST_F(InputsTest, ATimeThatHasPassedIsRefused) {
    SetNow("2026-12-31 22:10");
    ShowTimeSelectPopup(KeepTime(), app::GetCurrentTime(), TimeSelectPopup::Type::EditTournamentStartTime);
    world.StepFor(1);
    EXPECT_TRUE(CanConfirm());
    EXPECT_FALSE(Shows("_goInvalidTime"));
    // At 22:10 the hour 21 has passed today, which disables the button and shows the warning.
    // Moving the day wheel on by one makes the same hour valid, as it is then 21:00 on January 1
    // of the next year.
    Find("hour").Get<InfiniWheel>()->Select(21);
    EXPECT_FALSE(CanConfirm());
    EXPECT_TRUE(Shows("_goInvalidTime"));
    Find("dayWheel").Get<InfiniWheel>()->Select(1);
    EXPECT_TRUE(CanConfirm());
    Press("_buttonConfirm");
    EXPECT_EQ(texts, Texts{"2027-01-01 21:00"});

    // Late in the evening the next hour is tomorrow's.
    ShowTimeSelectPopup(KeepTime(), At("2026-12-31 23:30"), TimeSelectPopup::Type::SetTournamentStartTime);
    world.StepFor(3);
    Press("_buttonConfirm");
    // 23:30 moves on to the next full hour, which changes the day, the month and the year at once.
    EXPECT_EQ(texts.back(), "2027-01-01 00:00");
}

TEST_F(InputsTest, TheSubMenuLeadsOn) {
    ShowSubMenuPopup();
    world.StepFor(1);
    // This entry leads only to a notice, while the one pressed last replaces the menu with another
    // popup.
    Press("btn_transfer");
    world.StepFor(1);
    EXPECT_TRUE(ShowsText("Under development"));
    Press("btn_single");
    world.StepFor(1);
    Press("btn_users");
    world.StepFor(1);
    // The menu itself has gone, yet something is still open: the popup it led to.
    EXPECT_FALSE(Get(PopupType::LobbySubMenu));
    EXPECT_TRUE(IsOpen());
}

TEST_F(InputsTest, AnEntryToSortByTellsItsOrder) {
    const auto entry = engine::Layouts::Build<UserList_AscendingOrderCheck>(canvas);
    std::pair<int, SortOrder> told;
    entry->Set(
        3, "Level",
        [&](int index, SortOrder order) {
            told = {index, order};
        },
        SortOrder::AscendingOrder);
    // The first click tells the order that the entry was given and doesn't turn it round, so
    // ascending stays ascending and the arrow points up.
    entry->Perform("OnClick");
    EXPECT_EQ(told, std::pair(3, SortOrder::AscendingOrder));
    EXPECT_TRUE(Shows("_goUpImage"));
    EXPECT_FALSE(Shows("_goDownImage"));
    entry->SetCheckMark(true);
    EXPECT_TRUE(Shows("_goCheckImage"));
    EXPECT_EQ(Find("_text").Get<engine::Text>()->GetColor(), engine::Styles::Color("brass"));
}

}  // namespace
}  // namespace ui
