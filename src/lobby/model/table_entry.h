#pragma once

#include "engine/core/component.h"
#include "net/packets/game/connection.h"
#include "net/session/under_way.h"

namespace packets {
struct _s_p_group_view_data;
}

// The ways to a table, for every tile and row that leads to one, on phone and PC. Each takes a free place for
// one more table, or tells the player that there is none. While the same is under way, they do nothing.
namespace lobby {

using packets::int32;
using packets::int64;
using FreeChannel = packets::_e_poker_chip_free_channel_type;

// Before a question that leads to a table. Tells the player when the answer is no.
bool HasFreePlace();

// What the button that leads there shows (ui::BusyCover).
bool IsUnderWay(const session::Wish& wish);

// Any table with a free seat. The PC program lets three tables wait for their windows, and drops a fourth.
void EnterRingGame(packets::_e_si_no game, int32 option, FreeChannel channel = FreeChannel::none);
// The same, and it knows whether the group is the free channel.
void EnterGroup(const packets::_s_p_group_view_data& group);
// So many tables, one after the other. False when the places ran out at once; those before it still open.
bool EnterGroup(const packets::_s_p_group_view_data& group, int tables);

// The next one for so many players. The owner waits for the answer.
void EnterSitAndGo(engine::Component& owner, int32 players, int64 buy_in);

// A table that is known. One that is open already isn't opened again.
struct KnownTable {
    packets::_e_si_no game = packets::_e_si_no::HO_TOURNEY;
    int32 game_server = 0;
    int32 tournament = 0;  // 0 at a ring game
    int32 table = 0;
    int32 club = 0;
    bool has_seat = false;  // he has paid for one there
};
bool EnterTable(const KnownTable& table);
// Its two steps, for who has a place already: the second makes the first, and asks for the game server.
void NoteTable(int32 place, const KnownTable& table);
void OpenTable(int32 place, const KnownTable& table);
// One of the free channel, which the server is asked about first. On the PC only.
void EnterFreeChannelTable(packets::_e_si_no game, int32 option, int32 table);

}  // namespace lobby
