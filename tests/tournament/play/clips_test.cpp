// Nothing waits for a clip that is missing, or that was stopped as it started.
#include "engine/anim/animation_set.h"
#include "engine/anim/animator_controller.h"
#include "engine/anim/clip_player.h"
#include "table/screen/table_popup_base.h"
#include "tests/harness/log/errors.h"
#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

namespace Popup = ui::PopupType;

// Takes the sets of clips away from all screens that are made while it lives.
class NoClips {
public:
    // Keeps the present set before putting null under its name, so that the destructor can restore
    // it for the tests that follow.
    NoClips() {
        for (const char* name : {"pick_box", "pick_prize", "table_bounty", "table_hand_banner", "table_modes",
                                 "table_notice", "table_seats", "table_turn_glow", "tournament_result"}) {
            sets_[name] = engine::AnimationSet::Find(name);
            engine::AnimationSet::Add(name, nullptr);
        }
        // Missing clips make the engine complain in these words, which here is expected and must
        // not fail the test.
        for (const char* complaint :
             {"has no state", "there is no such clip", "AnimationController gameObject"})
            harness::AllowError(complaint);
    }
    ~NoClips() {
        for (const auto& [name, set] : sets_) engine::AnimationSet::Add(name, set);
    }

private:
    std::map<std::string, std::shared_ptr<const engine::AnimationSet>> sets_;
};

// Stops what an AnimatorController plays by hiding it, and any other clip where it stands.
int StopClips(engine::World& client) {
    int stopped = 0;
    for (engine::Object* root : client.Roots()) {
        // Clips count when they were really playing. The controllers below count whenever they
        // exist, and just those under a table popup are touched.
        for (const auto& clip : root->GetAllBelow<engine::ClipPlayer>())
            if (clip && clip->Playing()) clip->Stop(), ++stopped;
        for (const auto& popup : root->GetAllBelow<table::TablePopupBase>())
            for (const auto& clip : popup->GetObject().GetAllBelow<engine::AnimatorController>())
                if (clip) clip->Stop(), ++stopped;
    }
    return stopped;
}

// The parameter picks the trouble: true takes the clips away, false lets them start and stops them
// after each frame.
class Clips : public testing::TestWithParam<bool> {
protected:
    Clips() {
        // Has to come before the entrant, whose screens look up their clips when they are made.
        // The order of the members also destroys the entrant first, while the clips are still
        // missing.
        if (GetParam()) without_.emplace();
        entrant_.emplace();
        entrant_->player.habits.calls_down = true;
        if (GetParam()) return;
        // The old hook is copied into the capture before it is replaced, and still runs first.
        entrant_->after_each_frame = [this, before = entrant_->after_each_frame] {
            before();
            stopped_ += StopClips(entrant_->Client());
        };
    }
    // Exactly one of the two must hold. A run that was to stop clips but never found one would
    // have proved nothing.
    ~Clips() override { EXPECT_NE(stopped_ > 0, GetParam()); }

    std::optional<NoClips> without_;
    std::optional<Entrant> entrant_;
    int stopped_ = 0;
};

TEST_P(Clips, ASpinAndGoGoesOn) {
    entrant_->Enter("spin multiple 10");
    ASSERT_TRUE(entrant_->Until([&] { return !entrant_->Shows(Popup::PickAndGoMatching); }, 30));
    ASSERT_TRUE(entrant_->PlayUntilItShows(Popup::SpinAndGoResult));
    entrant_->LeaveResult();
}

TEST_P(Clips, ATournamentGoesOn) {
    entrant_->Enter("27 bounty seats 6 late 0 stack 100000");
    // Asks for two more hands than at the call, since the first may already be under way: from 10
    // it waits for 12.
    const auto plays_on = [&] {
        return entrant_->Play(
            "a hand", [&, hands = entrant_->referee->hands] { return entrant_->referee->hands > hands + 1; },
            120);
    };
    ASSERT_TRUE(plays_on());
    entrant_->Scenario("tournament it break 60");
    ASSERT_TRUE(entrant_->Play(
        "the break", [&] { return entrant_->Table()->mTourIsBreakTime; }, 90));
    ASSERT_TRUE(plays_on());
    // Five players fit at one table of six seats, so the final table has to form.
    entrant_->Scenario("tournament it remain 5");
    ASSERT_TRUE(entrant_->Play(
        "the final table", [&] { return entrant_->Table()->mTourIsFinalTable; }, 120));
    ASSERT_TRUE(plays_on());
    // With one player left the tournament is over, and its result has to appear in spite of the
    // clips.
    entrant_->Scenario("tournament it remain 1");
    ASSERT_TRUE(entrant_->PlayUntilItShows(Popup::TournamentResult));
    entrant_->LeaveResult();
}

INSTANTIATE_TEST_SUITE_P(All, Clips, testing::Bool(),
                         [](const auto& test) { return test.param ? "Missing" : "Stopped"; });

}  // namespace
}  // namespace tournament
