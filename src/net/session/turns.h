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
// patience is at an end or the link is another one; not for long, if whoever asked has gone. A question that
// was given up may still be answered: that reply is owed, and must be taken for no other question's.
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

    struct Question {
        const Asker* asker = nullptr;  // only that one may end the turn
        int about = 0;
        int link = 0;
        double asked_at = 0, patience = 0;
        bool unanswered = false;
        bool left = false;  // whoever asked has gone
    };

    bool IsTaken() const;
    bool IsFree() const;
    void NoteOwed();
    bool Owes(int about) const;
    bool IsOld(int named, int asked);
    void OnReply(Answer& answer, const Reply& reply, int asked);

    packets::uint32 reply_;  // its declared id
    Question last_;
    std::map<int, double> owed_;  // about what, and until when it may come
};

}  // namespace session
