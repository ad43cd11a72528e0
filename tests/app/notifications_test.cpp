/*
 * Follows signals and delegates from the managers to a listening component. Signals pack their
 * arguments into a bag of named values, which the listener keeps for inspection; delegates carry
 * no values but can be delayed. Both managers are shared instances, and the listeners live on
 * objects of the test's world.
 */
#include "app/delegate_manager.h"
#include "app/signal_manager.h"
#include "net/packets/game/play.h"
#include "net/packets/lobby/tournament/details.h"
#include "tests/app/player_test.h"

namespace app {
namespace {

using studio::QNVariant;

using NotificationsTest = PlayerTest;

struct Screen : engine::Component {
    std::vector<QNVariant> bags;
    std::string calls;
    void OnSignal(const QNVariant& bag) { bags.push_back(bag); }
    void OnTurn() { calls += "turn "; }
    void OnEnd() { calls += "end "; }
};

TEST_F(NotificationsTest, SignalsCarryTheirValues) {
    auto signals = SignalManager::Instance();
    signals->EmitUpdateGold();  // nobody listens

    engine::Object& object = world.ServiceRoot().AddChild("screen");
    auto& screen = object.Add<Screen>();
    // GetRPCount stands in the list twice on purpose, to show that the same listener and method
    // are registered once.
    for (const ESignal id :
         {ESignal::GetRPCount, ESignal::GetRPCount, ESignal::UpdateHandMade, ESignal::AiiCheckCard,
          ESignal::StreamingTimeInfo, ESignal::GetTournamentDetailUpdate})
        signals->AddListener(id, &screen, &Screen::OnSignal);

    // Five thousand million doesn't fit into 32 bits, so a value cut short on the way would show.
    signals->EmitGetRPCount(5'000'000'000);
    ASSERT_EQ(screen.bags.size(), 1u) << "added twice, called once";
    EXPECT_EQ(screen.bags[0].GetLong("rewardPoint"), 5'000'000'000);
    EXPECT_EQ(screen.bags[0].GetString("signalName"), "GetRPCount");

    signals->EmitUpdateHandMade(1, 3, 0.4567f);
    // Seconds become whole thousandths by cutting, not rounding: 0.4567 gives 456.7 and then 456.
    EXPECT_EQ(screen.bags[1].GetInt("delaytime"), 456);
    signals->EmitAiiCheckCard(2, true, false);
    EXPECT_TRUE(screen.bags[2].GetFlag("isOuts"));
    // The fallback is true, so false can only come from a value that is really in the bag.
    EXPECT_FALSE(screen.bags[2].GetFlag("check", true));
    signals->EmitStreamingTimeInfo(7, packets::P_Time_INFO{});
    EXPECT_TRUE(screen.bags[3].GetObject<packets::P_Time_INFO>("time_info"));
    signals->EmitGetTournamentDetailUpdate(packets::P_MTT_Detail_Info_RES{});
    EXPECT_TRUE(screen.bags[4].GetObject<packets::P_MTT_Detail_Info_RES>("info_res"));

    // Once its object is destroyed the listener must not be called, and screen must not be used
    // below this line.
    object.Destroy();
    signals->EmitGetRPCount(1);
}

TEST_F(NotificationsTest, DelayedOnesComeByTheRealClock) {
    auto delegates = DelegateManager::Instance();
    auto& screen = world.ServiceRoot().AddChild("screen").Add<Screen>();
    delegates->AddListener(eDelegateEnum::UpdateMyTurn, &screen, &Screen::OnTurn);
    delegates->AddListener(eDelegateEnum::UpdateEndGame, &screen, &Screen::OnEnd);

    // Game time stands still from here, yet the delays run on. After 0.4 seconds neither is due;
    // after 2.4 both are, and within that one step they come in the order they were asked for,
    // though 0.5 ends before 1.
    world.clock.SetScale(0);
    delegates->Emit(eDelegateEnum::UpdateMyTurn, 1);
    delegates->Emit(eDelegateEnum::UpdateEndGame, 0.5);
    EXPECT_EQ(screen.calls, "");
    world.Step(0.4);
    EXPECT_EQ(screen.calls, "");
    world.Step(2);
    EXPECT_EQ(screen.calls, "turn end ") << "in the order of asking";
    world.Step(2);
    EXPECT_EQ(screen.calls, "turn end ");
    // Without a delay the call comes at once, with no step of the world.
    delegates->Emit(eDelegateEnum::UpdateMyTurn);
    EXPECT_EQ(screen.calls, "turn end turn ");
}

}  // namespace
}  // namespace app
