/*
 * Plays recorded tournament hands frame by frame and measures how long they take and which board
 * cards they show. The fixture fetches hand 5 from the sandbox, unpacks it into records_ and
 * builds the player. Each test then hands over these records with a speed of its choice.
 */
#include "app/text/amounts.h"
#include "engine/ui/layout.h"
#include "handhistory/model/replay_parser.h"
#include "handhistory/replay/replay_player.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace handhistory {
namespace {

class ReplayTest : public harness::PlayTest {
protected:
    static constexpr uint32_t kTournament = 9006;

    ReplayTest() {
        EnterLobby();
        player_ = engine::Layouts::Build<ReplayPlayer>(
            ui::PopupManager::Instance()->GetPopupController()->GetObject());
        std::string error;
        EXPECT_TRUE(replay_parser::unpacking(TextOfHand(5), kTournament, 5, records_, error)) << error;
    }

    // Asks the sandbox's /tv route directly with the player's session key and returns the
    // replay_log member of the JSON answer.
    std::string TextOfHand(int hand) {
        sandbox::HttpRequest request{.method = "POST", .path = "/tv"};
        request.headers["content-type"] = "application/json";
        request.body = engine::Json{
            {"p", 17},
            {"userNo", Player().number},
            {"loginSessionKey", Player().session_key},
            {"tiNo", kTournament},
            {"hNo", hand}}.dump();
        return engine::MemberText(engine::ReadJson(sandbox::Answer(Sandbox(), request, "").body),
                                  "replay_log");
    }
    // The hand's length at speed 1. The first record must be a table_info and the last a summary,
    // or std::get throws.
    double Length() const {
        return double(std::get<summary>(records_.back()).timestamp -
                      std::get<table_info>(records_.front()).timestamp);
    }
    double SecondsToEnd() {
        int frames = 0;
        for (; player_->IsPlaying(); ++frames) Frame();
        return double(frames) / kFramesPerSecond;
    }
    size_t BoardCards() {
        size_t shown = 0;
        player_->GetObject().Walk([&](engine::Object& object) {
            shown += object.Name() == "_comCard" && object.Active();
            // False lets the walk go on to the other cards; the count has to reach 5.
            return false;
        });
        return shown;
    }

    engine::Ref<ReplayPlayer> player_;
    std::vector<ReplayRecord> records_;
};

TEST_F(ReplayTest, AFinalTablePlaysAtAnySpeed) {
    final_entrant entrants;
    std::string error;
    ASSERT_TRUE(replay_parser::unpacking(TextOfHand(0), kTournament, entrants, error));
    EXPECT_EQ(entrants.stage_nos, std::vector<uint64_t>({5, 9}));

    for (const int speed : {1, 2, 8}) {
        player_->SetReplayData(records_, speed);
        std::set<size_t> boards;
        after_each_frame = [&] { boards.insert(BoardCards()); };
        EXPECT_NEAR(SecondsToEnd(), Length() / speed, 0.2);
        // The callback refers to boards, which ends with this round of the loop.
        after_each_frame = {};
        EXPECT_EQ(boards, std::set<size_t>({0, 3, 4, 5}));
    }
    for (const auto& user : std::get<summary>(records_.back()).users)
        Do("expect text " + app::GetChipsUnit(int64_t(user.after_chips)));
}

TEST_F(ReplayTest, AnotherSpeedSkipsNothingAndStopStops) {
    player_->SetReplayData(records_, 1);
    Wait(10);
    player_->SetSpeed(4);
    // Ten seconds have played at speed 1, so the rest takes a quarter of Length() - 10.
    EXPECT_NEAR(SecondsToEnd(), (Length() - 10) / 4, 0.2);

    player_->SetReplayData(records_, 8);
    Wait(0.5);
    player_->Stop();
    // Waits as long as the whole hand takes at speed 8, so a replay that went on would have had
    // time to show board cards.
    Wait(Length() / 8);
    EXPECT_EQ(BoardCards(), 0u);
}

}  // namespace
}  // namespace handhistory
