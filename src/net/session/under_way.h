#pragma once

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "net/packets/core/types.h"
#include "net/packets/shared/enums.h"

namespace session {

using packets::int32;
using packets::int64;
class RelaySessions;
class ReservedOpenings;

// What the player wants, whichever button he pressed for it.
struct Wish {
    enum Kind : packets::uint8 {
        nothing,
        any_seat,
        table,
        tournament,
        sit_and_go,
        pick_and_go,
        seat,
        other_table,
        machine,
        order,
        time_chip,
        chips,
    };
    Kind kind = nothing;
    int64 what = 0, how = 0;
    bool operator==(const Wish&) const = default;

    static Wish AnySeat(packets::_e_si_no game, int64 option) { return {any_seat, int64(game), option}; }
    static Wish Table(packets::_e_si_no game, int32 number) { return {table, int64(game), number}; }
    static Wish Tournament(int32 number) { return {tournament, number}; }  // a place in it, or to watch it
    static Wish SitAndGo(int32 players, int64 buy_in) { return {sit_and_go, players, buy_in}; }
    static Wish PickAndGo(int32 option) { return {pick_and_go, option}; }
    static Wish Seat(int64 gc_key) { return {seat, gc_key}; }               // at this table, or chips for it
    static Wish OtherTable(int64 gc_key) { return {other_table, gc_key}; }  // in place of this one
    static Wish Machine(int32 number) { return {machine, number}; }
    static Wish Order(int64 product) { return {order, product}; }
    static Wish TimeChip(int64 gc_key) { return {time_chip, gc_key}; }  // or other time to decide there
    static Wish Chips(int64 gc_key) { return {chips, gc_key}; }         // paid for, for the seat there
};

// What is under way is under way once: from the press until it is there, refused, given up or lost.
//
//     if (!under_way.Begin(Wish::Order(product))) return;   where the request is sent
//     under_way.End(Wish::Order(product));                  where its answer is read, whatever it says
//
// A table on its way needs neither: that is its record in RelaySessions, which names the wish that led to it.
class UnderWay {
public:
    UnderWay(engine::Component& owner, const RelaySessions& tables, const ReservedOpenings& openings)
        : owner_(owner), tables_(tables), openings_(openings) {}

    // False if it is under way already: then send nothing. Without an end in so many seconds, the player is
    // told that the connection is slow, and may ask again; or `silent` does something better.
    bool Begin(const Wish& wish, double patience = 20, std::function<void()> silent = {});
    void End(const Wish& wish);
    void EndAll(Wish::Kind kind);      // for an answer that doesn't say which one it means
    bool Has(const Wish& wish) const;  // what its button shows (ui::BusyCover)
    // The request alone has no answer yet: no table that is on its way counts.
    bool IsAsked(const Wish& wish) const;

    void OnLinkDown();  // all of it is lost. The next sign-in says what has come of it

private:
    engine::Component& owner_;
    const RelaySessions& tables_;
    const ReservedOpenings& openings_;
    std::vector<Wish> asked_;
};

}  // namespace session
