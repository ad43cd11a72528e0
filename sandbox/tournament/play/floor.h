#pragma once

#include <list>
#include <set>

#include "sandbox/server/game_server.h"
#include "sandbox/tournament/play/guest.h"
#include "sandbox/tournament/play/wheel.h"
#include "sandbox/tournament/rules/tournament.h"

namespace sandbox {

// One tournament as clients meet it. They connect to the floor and not to a table, so it can move them. It
// opens a table with real cards wherever a client has a seat or looks on, and leaves the others to the clock.
class Floor : public Table {
public:
    Floor(World& world, Tournament& book);

    World& world() const { return world_; }
    Tournament& book() const { return book_; }
    Wheel* wheel() { return wheel_ ? &*wheel_ : nullptr; }  // of a pick-and-go
    Guest& GuestOf(const Watcher& watcher);

    void OnEnter(Watcher& watcher, const packets::P_Connect_REQ& request) override;
    Outcome OnPacket(Watcher& watcher, const Packet& packet) override;
    void OnLeave(Watcher& watcher) override;
    void OnLost(Watcher& watcher) override;

    // Brings tables and clients into line with the books: every second, after each hand, and after a request.
    void Arrange();
    void OnDone(Entry& entry);
    void OnGone(const Entry& entry);
    // Gives up its tables, unless a client is here or has yet to come for its result.
    bool Close();

    // For the tables
    bool HasBegun() const;  // the countdown or the wheel is over
    int SecondsToFirstHand() const;
    bool Deals() const { return book_.IsRunning() && HasBegun() && book_.BreakLeft() == 0; }
    bool FinalTableIsNew() const;
    bool IsMoving() const { return moving_; }
    void CatchUp(Watcher& watcher);
    void TellLevel(const TournamentTable& table);
    // On the bubble all tables begin each hand together. Each plays one a round.
    int Round() const { return round_; }

private:
    TournamentTable& TableAt(int index);
    TournamentTable* TableOf(const Entry& entry) const;
    Guest* Follower(const Entry& entry);
    int32_t HeldSeatKey() const;

    void Call(const Entry& entry);
    void SeatEverybody();
    void Lead(Guest& guest);
    void Move(Guest& guest, TournamentTable& table);
    void TellResult(Guest& guest);
    void TellResultsInLobby();
    void Settle(Entry& entry);
    void BeginRound();
    void TidyUp();

    World& world_;
    Tournament& book_;
    const Tables::Option option_;
    std::optional<Wheel> wheel_;
    std::map<int, TournamentTable*> tables_;  // the world owns them
    std::list<Guest> guests_;
    std::set<const Entry*> called_;
    std::set<const Entry*> cut_off_;  // their clients went without saying so
    // Done, and their clients haven't had the result. After that time the lobby tells them.
    std::map<Entry*, int64_t> owed_;
    int64_t last_with_tables_ = 0;  // when there last were several
    bool moving_ = false;
    int round_ = 0;
    int64_t round_lasts_until_ = 0;
    Timer tidying_;
};

}  // namespace sandbox
