#pragma once

#include <deque>
#include <random>

#include "engine/ui/testing.h"
#include "net/packets/lobby/slot/slots.h"
#include "sandbox/server/receiver.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/slot_game_player.h"
#include "tests/net/session/recording_host.h"

namespace slots {

namespace server = sandbox::slots;

// A machine with the client's real host on one side of the wire and the slot server on the other, on stepped
// time, and a player who presses what waits for a press.
//
// After entering and after every spin it compares what lies on the reels with the server's grids, and what
// coins are worth; at rest, win and balance.
class SlotStand : public testing::Test,
                  protected engine::TestScreen,
                  private session::RecordingHost,
                  private sandbox::Receiver {
protected:
    explicit SlotStand(int32 machine_number);
    ~SlotStand() override;

    // Also in the middle of whatever is played: the player finds it again.
    void Enter();
    void Step();
    void StepFor(double seconds);
    // Until the machine waits for its player with nothing in progress, or the player has been led out.
    void Finish();
    // With this feature, if nothing is in progress.
    void Spin(const std::string& feature = {});

    bool IsAtRest() const { return player->IsAtRest() && !server_play().IsInFeature(); }
    server::Play& server_play() const { return *play; }
    size_t Random(size_t end) { return random() % end; }

    SlotMachine* machine = nullptr;
    bool left = false;         // after a failure box
    double answer_time = 0.1;  // of the server, in seconds
    double watches = 0;        // so many seconds of each state, before the player presses anything
    // Changes the server's answers of some kinds on their way. Without a text none arrives.
    using Disturbance = std::function<void(packets::string& result, packets::_e_lcs_err_t& error)>;
    void Disturb(std::vector<packets::uint32> replies, Disturbance change);
    bool WasDisturbed() const { return disturbed > 0; }

    // While this is on, a spin of a feature waits with turning reels, and its request for `Release`.
    bool holds_feature_spins = false;
    bool HoldsSpin() const { return bool(held_spin); }
    void Release() {
        if (const auto request = std::exchange(held_spin, {})) request();
    }

private:
    static constexpr double kFrame = 1 / 30.0;

    engine::Routine Open();
    void BuyIn();
    void OnState(const std::string& state);
    // Of each grid that plays. What a link has left may have been cleared away when somebody comes back.
    void ExpectBoard(bool is_entry);
    void ExpectCells(const ReelGroup& group, const packets::EnterData& entry, const std::vector<int32>& syms,
                     bool is_entry);
    void ExpectCoin(const Symbol& symbol, const packets::EnterData& entry, int32 cell);
    void ExpectBooks();
    void ExpectJackpots();
    void PressSomething();

    // --- The wire
    void Relay(const packets::Packet& request, int64 key) override;
    void Send(const packets::Packet& reply) override;
    void Close() override {}
    template <class Reply>
    bool Deliver(const packets::Packet& reply);

    const int32 number;
    sandbox::World world_of_server{1, 0};
    sandbox::User& user{world_of_server.GetUser(1001)};
    server::Play* play;
    std::mt19937 random{1};
    engine::Ref<engine::Object> stage;
    engine::Ref<KRVSlotGameLoader> loader;
    engine::Ref<KRVSlotGamePlayer> player;
    std::deque<std::pair<double, std::function<void()>>> on_the_way;  // by game time
    Disturbance disturb;
    std::vector<packets::uint32> disturbed_replies;
    int32 disturbed = 0;
    std::function<void()> held_spin;
    double in_state = 0, next_press = 0;
    int32 spins_since_rest = 0;
    bool is_entering = false;
};

}  // namespace slots
