// Whole hands on the whole client. Whenever the sequencer rests, the screen must say what the sandbox knows.
#include <random>

#include "sandbox/server/user.h"
#include "tests/harness/play_test.h"
#include "tests/table/whole/player/comparison.h"
#include "tests/table/whole/player/random_player.h"
#include "tests/table/whole/player/referee.h"

namespace table {
namespace {

// Open has to come before PlayHands and before the end of the test, because it creates the referee
// that PlayHands and TearDown dereference.
class HandsTest : public harness::PlayTest {
protected:
    HandsTest() {
        player.habits = {.tables = 1, .calls_down = true, .wanders = false, .wants_offers = false};
    }

    void Open(const std::string& game, const std::string& scenario) {
        EnterLobby();
        Scenario(scenario);
        player.habits.games = {game};
        referee.emplace(Sandbox(), Player().number, [](const std::string& fault) { ADD_FAILURE() << fault; });
        // The referee looks first, so a frame is judged before the player's press can change it.
        // The player stays idle while comparing is switched off and while the awaited popup
        // stands, which leaves that popup to the test.
        after_each_frame = [this] {
            referee->AfterFrame();
            if (referee->compares && !Stands(awaited)) player.AfterFrame();
        };
    }
    void TearDown() override {
        // Without this, a run in which the referee found nothing to compare would pass.
        EXPECT_GT(referee->agreements, 0);
        PlayTest::TearDown();
    }

    // Until so many more results have been shown. `now_and_then` is called twice a second.
    void PlayHands(int count, const std::function<void()>& now_and_then = {}) {
        const int goal = referee->results + count;
        for (int ticks = 0; referee->results < goal && !HasFailure(); ++ticks) {
            // 600 ticks of half a second allow 300 seconds a hand, so five hands may take 1500.
            // Waiting done inside `now_and_then` comes on top. A failure, also one that the
            // referee reports, ends the loop early.
            ASSERT_LT(ticks, 600 * count) << "the table stands still";
            Wait(0.5);
            if (now_and_then) now_and_then();
        }
    }

    // Null means that nothing is awaited and gives false, so the player is then not held back. One
    // open table that shows the popup is enough.
    static bool Stands(const ui::PopupKind* popup) {
        return popup && std::ranges::any_of(OpenTables(), [&](const Stage& table) {
                   return table.popups->IsShowPopup(*popup);
               });
    }

    RandomPlayer player{Sandbox(), 1};
    std::optional<Referee> referee;
    const ui::PopupKind* awaited = nullptr;  // is left to the test
    std::mt19937 random{1};
};

TEST_F(HandsTest, AWatcherSeesHandAfterHand) {
    player.habits.sits = false;
    Open("holdem", "features off");
    PlayHands(5);
}

TEST_F(HandsTest, AllInsAndSidePots) {
    player.habits.calls_down = false;
    Open("holdem 9 ante", "features off\nhouse wild");
    PlayHands(12);
    // At least one of the twelve hands must have had a side pot, or the test has not met its
    // subject.
    EXPECT_GT(referee->most_pots, 1u);
}

class InterruptionsTest : public HandsTest, public testing::WithParamInterface<const char*> {};

TEST_P(InterruptionsTest, TheTableComesBack) {
    Open("holdem", "house wild");
    int interruptions = 0;
    PlayHands(8, [&] {
        // One tick in sixteen on average interrupts, which is about once in eight seconds of
        // ticks.
        if (random() % 16 != 0) return;
        ++interruptions;
        // This also stops the player, since the frame hook asks for the same flag. Two seconds
        // after the command the screen is compared again.
        referee->compares = false;
        Do(GetParam());
        Wait(2);
        referee->compares = true;
    });
    // Ten interruptions need some 160 ticks, so hands that pass too quickly fail here instead of
    // proving little.
    EXPECT_GE(interruptions, 10);
}

// A relay that ends alone closes its table. The seat is kept, and the player enters in mid-hand.
INSTANTIATE_TEST_SUITE_P(Each, InterruptionsTest,
                         testing::Values("sandbox drop links", "pause\nwait 3\nresume",
                                         "sandbox drop relays\npress btn_DualType_Right"));

struct Scene {
    std::string name, table;
    const ui::PopupKind* popup = nullptr;  // must come up
    std::string answer = {};               // the button to press; without one, the time runs out
    std::string sight = {};                // a widget that must come up
};
void PrintTo(const Scene& scene, std::ostream* out) { *out << scene.name << ' ' << scene.answer; }

class ScenesTest : public HandsTest, public testing::WithParamInterface<Scene> {};

TEST_P(ScenesTest, PlaysToItsEndAndTheNextHandToo) {
    const Scene& scene = GetParam();
    awaited = scene.popup;
    // "twice house" is watched without a seat; the other scenes are played.
    player.habits.sits = !scene.name.ends_with("house");
    Open(scene.table, "bring " + scene.name);
    // A scene with neither popup nor sight, such as straddle, counts as seen from the start and
    // has just to get through its three hands.
    bool seen = !scene.popup && scene.sight.empty();
    PlayHands(3, [&] {
        const bool offered = Stands(scene.popup);
        seen |= offered || (!scene.sight.empty() && Sees(scene.sight));
        // The button is tried again at the next tick if the popup still stands.
        if (offered && !scene.answer.empty()) Do("try " + scene.answer);
    });
    EXPECT_TRUE(seen);
}

namespace Popup = ui::PopupType;
INSTANTIATE_TEST_SUITE_P(Each, ScenesTest,
                         testing::ValuesIn(std::vector<Scene>{
                             {"propose", "holdem", &Popup::RunItMultiTime, "_btnRit2"},
                             {"thrice", "holdem", &Popup::RunItMultiTime, "_btnAccept"},
                             {"twice", "holdem", &Popup::RunItMultiTime},
                             {"twice house", "omaha", &Popup::WaitForProgress},
                             {"care", "holdem", &Popup::BadBeatCare, "_btnOK"},
                             {"care-loses", "holdem", &Popup::BadBeatCare, "_btnOK"},
                             {"care", "holdem", &Popup::BadBeatCare},
                             {"payout", "holdem", &Popup::AllinInsurance, "_btnBuyPremium"},
                             {"insurance", "holdem", &Popup::AllinInsurance, "_btnBuyPremium"},
                             {"insurance", "holdem", &Popup::AllinInsurance},
                             {"badbeat", "holdem", &Popup::BadBeatJackpotResultPopup, "_btnConfirm"},
                             {"straddle", "holdem"},
                             {"show", "holdem"},
                             {"timechip", "holdem"},
                             {"bingo", "aof 4", nullptr, "", "textCounter_bingoPrize"},
                             {"jackpot", "aof 4", &Popup::AOFJackPotPopup},
                             {"settle", "aof 4"},
                         }));

}  // namespace
}  // namespace table
