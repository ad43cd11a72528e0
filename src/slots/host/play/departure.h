#pragma once

#include <functional>
#include <optional>

#include "net/packets/lobby/slot/slots.h"
#include "studio/singleton.h"

namespace slots {

// Tells the server that the player leaves a machine, again and again until it answers: only then is what was
// in the machine on his account. The scene may have gone long before. In the PC program, the lobby has it for
// its windows.
class Departure : public studio::QNMonoSingleton<Departure> {
public:
    using Reply = packets::P_SLOT_LEAVE_RES;
    using OnAnswer = std::function<void(const Reply*)>;  // null: it can't be read

    // What is asked already goes on, and only another one hears of it.
    void Begin(packets::P_SLOT_LEAVE_REQ request, OnAnswer answered);
    void TellInLobby();  // where his coins are, unless they are back by then
    void Pause();        // he asks for another machine
    void End();          // he is let in there, and that settles the play before

    void OnCreated() override;

private:
    void Ask();
    void AskAgainIn(double seconds);
    void OnReply(const Reply* reply);
    void OnLeft(bool is_told);
    engine::Routine TellThatCoinsAreBack();
    engine::Routine TellThatCoinsWait(packets::int64 poker_chips);

    std::optional<packets::P_SLOT_LEAVE_REQ> request_;  // while it is unanswered
    OnAnswer answered_;
    double since_ = 0;  // real time
    bool is_again_ = false;
    engine::RoutineSlot telling_;
    EXPOSE(Departure)
};

}  // namespace slots
