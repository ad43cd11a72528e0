// What the header tells the player about themselves.
#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "lobby/home/hero_alert.h"
#include "lobby/home/lobby_user_profile.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

class HeroAlertTest : public LobbyTest {
protected:
    // Lets the greeting of the first opening run out and then wipes the stored preferences, so
    // that each test starts as if nothing had been told today. The grade ends two days after the
    // clock's noon of 2024-05-05.
    HeroAlertTest() {
        Open();
        ui::ShowLobbyPopup();
        world.StepFor(11);  // the greeting of this day
        engine::StoredPreferences().DeleteAll();
        Data().RakeBack_Info_List.resize(1);
        Data().RakeBack_Info_List[0].no = 1;
        SetGrade(80, "2024-05-07 12:00:00");
    }
    // The full amount is 100 points, so the player's points are the percentage. Both entries carry
    // the number 1, which ties the player's grade to its row in the list.
    void SetGrade(int percent, std::string end) {
        Data().RakeBack_Info_List[0].rake_point = 100;
        Data().MyRake_Info.no = 1;
        Data().MyRake_Info.rake_point = percent;
        Data().MyRake_Info.end_dt = std::move(end);
    }
    void Start() { Popups().Find<LobbyPopup>()->GetObject().GetBelow<HeroAlert>(true)->StartHeroAlert(true); }
    std::string Shown() {
        // Gives the first of the parts that is in sight, so a greeting hides a grade shown at the
        // same time.
        for (const char* part : {"nicknameObject", "rankUpObject", "rankDownObject"})
            if (Shows(part)) return part;
        return "nothing";
    }
};

// With 80 percent the grade goes up. The greeting is over within 11 seconds and the grade within
// 10 more; a second start on the same day finds both already told.
TEST_F(HeroAlertTest, AGreetingAndThenTheGradeOnceADay) {
    Start();
    EXPECT_EQ(Shown(), "nicknameObject");
    EXPECT_TRUE(ShowsText("Good to see you, Kim!"));
    world.StepFor(11);
    EXPECT_EQ(Shown(), "rankUpObject");
    world.StepFor(10);
    EXPECT_EQ(Shown(), "nothing");
    Start();
    EXPECT_EQ(Shown(), "nothing");
}

TEST_F(HeroAlertTest, TheGreetingMakesRoomForTheGrade) {
    Start();
    // Stopping the greeting brings the grade at once, without waiting for the greeting's time to
    // pass.
    Popups().Find<LobbyPopup>()->GetObject().GetBelow<HeroAlert>(true)->StopNicknameRoutine();
    EXPECT_EQ(Shown(), "rankUpObject");
}

// With the home page; what is due next comes when the player is back.
TEST_F(HeroAlertTest, AnotherPageEndsTheGreeting) {
    Start();
    EXPECT_EQ(Shown(), "nicknameObject");
    Popups().ClosePopup(ui::PopupType::LobbyMainPopup);
    world.StepFor(1);
    EXPECT_EQ(Shown(), "nothing");
    // Start() isn't called again: opening the home page is enough for the grade to follow.
    ui::ShowLobbyPopup();
    EXPECT_EQ(Shown(), "rankUpObject");
}

TEST_F(HeroAlertTest, TheGradeIsToldInItsLastDays) {
    // The limits lie at 80 percent for up and 30 for down, so 79 and 31 show nothing. The clock
    // stands shortly after noon on 2024-05-05: an end at 12:10 on the 8th is more than three days
    // off, 11:59 is just within them. "soon" is no date and shows nothing. The row that does show
    // something comes last, because a grade once told is silent for the rest of the day.
    const struct {
        int percent;
        const char* end;
        const char* shown;
    } rows[] = {{79, "2024-05-07 12:00:00", "nothing"},
                {31, "2024-05-07 12:00:00", "nothing"},
                {90, "2024-05-08 12:10:00", "nothing"},
                {90, "soon", "nothing"},
                {30, "2024-05-08 11:59:00", "rankDownObject"}};
    Start();
    // Long enough for greeting and grade to pass. Then just the mark of the grade is deleted,
    // under a key that ends in the user number, so the rows meet no greeting.
    world.StepFor(25);
    engine::StoredPreferences().Delete("RankLastLogin1001");
    for (const auto& row : rows) {
        SetGrade(row.percent, row.end);
        Start();
        EXPECT_EQ(Shown(), row.shown) << row.percent << " until " << row.end;
    }
}

TEST_F(LobbyTest, TheTournamentsBoxOfTheProfile) {
    // A layout with just the parts that the profile's tournament box uses. Its folder must be
    // added before the layout can be built by name.
    engine::WriteFile(folder.Path() / "TournamentBox.xml", R"(<Node class="LobbyUserProfile">
        <Text name="_text_tourment_rank"/><Text name="_text_tourment_point"/>
        <AreaMarqueeText name="_text_tourment_name"/><Node name="_img_up"/><Node name="_img_down"/>
        <Node name="_obj_tourbox"><Text name="_text_tourment_time_name"/><Text name="_text_tourment_time"/></Node>
    </Node>)");
    engine::Layouts::AddFolder(folder.Path());
    const auto profile = engine::Layouts::Build("TournamentBox", canvas)->Get<LobbyUserProfile>();
    profile->UpdateTourmentRank(12);
    EXPECT_EQ(TextOf("_text_tourment_rank"), "12" + engine::Terms::Text("rank_up_place"));
    // The first places have a text of their own, while 12 is the number followed by a common
    // ending.
    profile->UpdateTourmentRank(2);
    EXPECT_EQ(TextOf("_text_tourment_rank"), engine::Terms::Text("common_number_two"));
    profile->UpdateTourmentPoint(12'345'678);
    EXPECT_EQ(TextOf("_text_tourment_point"), "(12,345,678 Pts)");
    profile->UpdateTourmentPoint(123'456'700);
    EXPECT_EQ(TextOf("_text_tourment_point"), "(1.2M Pts)");
    profile->UpdateTourmentUpDown(-1);
    EXPECT_TRUE(Shows("_img_down"));
    EXPECT_FALSE(Shows("_img_up"));

    // A moment, whatever the zone: the time until it runs down and then counts up.
    const int64 now = engine::UnixSeconds(engine::FromTicksSinceYear1(world.clock.UtcTicks()));
    profile->UpdateTourmentBox(true);
    profile->UpdateTourmentTime(int32(now + 60));
    const std::string before = TextOf("_obj_tourbox");
    // The moment was 60 seconds ahead, so after 95 it lies 35 seconds back. The check looks for
    // "00 : 3" and leaves the last digit open, so a second more or less doesn't matter.
    world.StepFor(95);
    EXPECT_NE(TextOf("_obj_tourbox"), before);
    EXPECT_THAT(TextOf("_obj_tourbox"), testing::HasSubstr(engine::Terms::Text("common_waytime")));
    EXPECT_THAT(TextOf("_obj_tourbox"), testing::HasSubstr("00 : 3"));
}

}  // namespace
}  // namespace lobby
