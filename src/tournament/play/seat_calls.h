#pragma once

#include <memory>

#include "engine/core/event.h"
#include "studio/singleton.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/play/absent_stack.h"
#include "tournament/play/seat_call_strip.h"

namespace packets {
struct P_MTT_Tour_Enter_CMD;
}

namespace tournament {

// The seats that wait for the player: in tournaments which have begun, and wherever he has left a seat that
// plays on, or hasn't gone back to it. Each stays until the table is open or he is out: in a strip on the
// home page and at the tables, elsewhere in a popup. They are kept in TournamentManager.
//
// The PC program opens the table by itself, and so does a phone if the server wants it.
class SeatCalls : public studio::QNMonoSingleton<SeatCalls> {
public:
    using Call = std::shared_ptr<const packets::P_MTT_Tour_Enter_CMD>;
    using SeatCall = TournamentManager::SeatCall;

    void Add(Call call);
    void Keep(session::TableDataInfo way);   // the player's seat there is still theirs
    void Forget(const session::Wish& seat);  // it is free again
    void PutOff(const session::Wish& seat);  // he has closed the popup
    void OnCalledOff(packets::int32 tournament) { called_off_ = tournament; }
    // Opens the table. A slot machine is left first, once it rests.
    void Take(const session::Wish& seat);
    void OnFrame() override;

    // What its call tells the player, wherever that is shown. At first, the state is that term.
    static std::string NameOf(const SeatCall& call);
    static std::string StateOf(const SeatCall& call, const char* at_first);

    void AddStrip(SeatCallStrip& strip);
    const session::Wish& Offered() const { return offered_; }  // what the popup asks about

    void OnCreated() override;

private:
    void Remove(const session::Wish& seat);
    void OnRefused(packets::int64 place);
    void OnSlotOpened();
    void OnSlotLeft();
    void TellOfEnd(const SeatCall& call);
    void OfferInPopup();
    void OpenWanted();
    bool MustFollow(const SeatCall& call) const;
    void FollowStacks();

    std::vector<engine::Ref<SeatCallStrip>> strips_;
    std::vector<engine::Ref<AbsentStack>> stacks_;
    std::vector<session::Wish> waiting_;  // for the player
    session::Wish offered_;
    std::string news_;  // the server's last message
    double news_came_at_ = 0;
    packets::int32 called_off_ = 0;  // the last tournament that was: its players aren't out
};

}  // namespace tournament
