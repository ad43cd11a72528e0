#pragma once

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "studio/singleton.h"

namespace packets {
struct P_Rake_Reward_TP_Info_RES;
}

namespace lobby {

// What happens each time the lobby becomes the current scene: the home page comes to the front, the player's
// tables are rejoined, and the server is asked for what the lobby shows.
class LobbyEntry : public studio::QNMonoSingleton<LobbyEntry> {
public:
    void SetSceneLobbyState();
    // The balance, and then all the other requests.
    void CheckUppProcess();
    void AfterUppProcess();
    static void PlayLobbyMusic();     // or stops it, as the settings say
    static void TellOfLostMachine();  // once, and only who was cut off from one
    void GetPubInfo();                // the player's venue

    // What the player has earned for the next rake-back. `done` hears whether the reply could be read.
    void AskForRakeReward(std::function<void(bool)> done = {});
    // The same, but it waits until somebody else asks.
    void OnNextRakeReward(std::function<void(bool)> done) { rake_reward_waits_.push_back(std::move(done)); }

    void OnCreated() override;

private:
    void AskForOffers(bool quiet);
    void AskForLobbyInfo(bool quiet);
    void AwaitGreetings(double patience = 15);
    void AskForNews();
    void CheckPubNotify();

    std::vector<std::function<void(bool)>> rake_reward_waits_;
    engine::RoutineSlot news_, own_venue_;
    engine::CallId greetings_ = 0;
    EXPOSE(LobbyEntry)
};

// New messages of friends were counted.
inline engine::Event<> FriendMessagesCounted;

}  // namespace lobby
