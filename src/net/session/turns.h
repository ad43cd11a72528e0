#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/core/routine.h"
#include "net/packets/core/packet.h"

namespace session {

struct Manner {
    bool acts = false;   // it changes something at the server: never sent twice
    bool quiet = false;  // without the overlay
    double patience = 10;
};

// The order of all questions for one kind of reply. One is under way at a time: until its reply is there, its
// patience is at an end or the link is another one; not for long, if whoever asked has gone.
class Turns {
public:
    using Reply = std::shared_ptr<const packets::Packet>;

    explicit Turns(packets::uint32 reply) : reply_(reply) {}

    // See AskInTurn.
    engine::Routine Ask(std::shared_ptr<packets::Packet> question, packets::uint32 id,
                        std::function<void(const packets::Packet*)> take, Manner manner);

private:
    struct Asker;
    struct Answer {
        int came = 0;
        Reply reply;
    };

    bool IsTaken() const;
    bool IsFree() const;
    bool Owes(int about) const;
    bool IsOld(int named, int asked);
    void Begin(int about, const Asker& asker, const Manner& manner);
    void OnReply(Answer& answer, const Reply& reply, int asked);

    packets::uint32 reply_;  // its declared id
    int link_ = 0;           // on which the last question was asked
    bool unanswered_ = false;
    bool left_ = false;  // whoever asked has gone
    double patience_ = 0, asked_at_ = 0;
    const Asker* asker_ = nullptr;  // of the last question: only that one may end the turn
    int about_ = 0;                 // of the last question
    std::map<int, double> owed_;    // about what a reply is still to come, and until when it may
};

}  // namespace session
