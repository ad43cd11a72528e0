/*
 * Plays whole tournaments in a simulated world with scripted clients, and checks that what the
 * clients were shown, the tournament's books and the money all agree. An Event builds the world,
 * enters its clients by a scenario and moves them on together with the clock. PlayThrough drives
 * one tournament to its end and compares stacks at each step, while the Expect functions add up
 * prizes and results afterwards. The later tests each follow one situation: a cut link, an absent
 * player, onlookers, and leaving before the start. Time is the world's clock, so hours pass
 * without waiting, and random choices come from the seed.
 */
#include <fmt/format.h>

#include "net/packets/lobby/system/state.h"
#include "sandbox/scenario/words.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/refusals.h"
#include "sandbox/table/truth.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/sandbox/tournament/entrant.h"

namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Notice = tour::e_notice_type;

// A quick tournament with clients in it.
struct Event {
    // The order matters: money is read once the clients exist but before the scenario enters them,
    // so buy-ins count as part of the total that must come back. The scenario has to enter the
    // first client, or at(0) finds no tournament.
    Event(uint64_t seed, const std::string& words, int clients = 1) : world(seed, 1'700'000'000) {
        for (int i = 0; i < clients; ++i) entrants.emplace_back(world, 1001 + i);
        money = Money();
        Say("house quick\ntournament quick " + words);
        book = Schedule::Of(world).EnteredBy(entrants.front().user).at(0);
    }

    void Say(const std::string& words) { RunScenario(world, words, "test"); }
    // Both currencies are added together, so one total serves tournaments paid in either.
    int64_t Money() { return AllChips(world, _e_currency::gold) + AllChips(world, _e_currency::poker_chip); }
    Entrant& player() { return entrants.front(); }

    // As a client does after a login.
    static void ReturnToTable(Entrant& entrant) {
        // Does nothing for a client that is at a table or holds no seat. The seat is copied first,
        // so it stays valid even if connecting changes held_seats.
        if (entrant.IsAtTable() || entrant.user.held_seats.empty()) return;
        const P_CONN_LockList held = entrant.user.held_seats.begin()->second;
        entrant.Connect(held.gs_no, held.tableNo);
    }

    // Time moves first, then each client in turn answers what that has caused. A client without a
    // lobby is not brought back to its table, which is how a test keeps one away.
    void Step() {
        world.clock.Step(500ms);
        for (Entrant& entrant : entrants) {
            if (entrant.user.lobby) ReturnToTable(entrant);
            entrant.Play();
        }
    }
    // Gives up after 20,000 steps of half a second, about 2 hours and 47 minutes of world time, or
    // at the first failed expectation. The condition is asked before each step and once more for
    // the result, so a condition with side effects must bear being asked twice in a row.
    bool Until(const std::function<bool()>& done) {
        for (int step = 0; step < 20'000 && !done() && !testing::Test::HasFailure(); ++step) Step();
        return done();
    }

    // Declared before the entrants, so that it is built before them and outlives them.
    World world;
    // A list, because tests keep references to entrants while adding more.
    std::list<Entrant> entrants;
    // Belongs to the schedule, which forgets a tournament some time after its end; the pointer is
    // no good from then on.
    Tournament* book;
    int64_t money;
};

// The client's stacks are compared with the table's, and the table's with the books. Nothing is
// compared during a hand, when bets are on their way, nor before the start or after the end.
void ExpectClientAndBooksAgree(Event& event, Entrant& entrant) {
    entrant.Play();  // what the other clients' requests have caused
    const TableTruth truth = TruthOf(event.world, entrant.table_number, entrant.user.number);
    if (!entrant.IsAtTable() || (truth.hand && !truth.over) || !event.book->IsRunning()) return;
    std::map<int, int64_t> stacks;
    for (const auto& [seat, player] : truth.seats) {
        stacks[seat] = player.stack;
        // A finished hand may still lie on the table. Then the client is compared with the table
        // alone, and the books wait until there is no hand.
        if (truth.hand) continue;
        EXPECT_EQ(player.stack, event.book->LastEntryOf(event.world.GetUser(player.user))->stack);
    }
    EXPECT_EQ(entrant.stacks, stacks);
}

void ExpectEverythingPaid(Event& event) {
    int64_t prizes = 0, bounties = 0;
    for (const Entry& entry : event.book->entries()) {
        // A ticket counts with the value of its kind, so satellites add up to their pool like the
        // others.
        prizes += entry.prize.money + (entry.prize.ticket ? TicketKindOf(entry.prize.ticket)->value : 0);
        bounties += entry.bounties_won;
    }
    EXPECT_EQ(prizes, event.book->Pool());
    EXPECT_EQ(bounties, event.book->BountyPool());
    EXPECT_EQ(event.Money(), event.money);
}

// Here owned_before is what the player had before paying for the first entry. Entries of one user
// are numbered from 1, so the number of the last one is also how many results must have come, and
// result number - 1 belongs to entry number.
void ExpectOneResultForEachEntry(Event& event, const Entrant& entrant, int64_t owned_before) {
    const TournamentTerms& terms = event.book->terms;
    const Entry& last = *event.book->LastEntryOf(entrant.user);
    ASSERT_EQ(int(entrant.results.size()), last.number);
    int64_t owned = owned_before;
    for (const Entry& entry : event.book->entries()) {
        if (entry.user != &entrant.user) continue;
        // With a stake of 110, a buy-in of 100, one rebuy and a prize of 300, the player is up by
        // 300 - 110 - 100 = 90. A ticket won is not money and stays out of this sum.
        owned += entry.prize.money + entry.bounties_won - entry.stake.money -
                 (entry.rebuys + entry.add_ons) * terms.buy_in;
        const P_TGM_Reward_NOTI& result = entrant.results[size_t(entry.number - 1)];
        EXPECT_EQ(result.bounty_prize + result.win_bounty_prize, entry.bounties_won);
        if (terms.late_levels) continue;  // the place may not have been known yet
        EXPECT_EQ(result.rank, entry.place);
        EXPECT_EQ(result.first_amount, entry.prize.ticket ? 1 : entry.prize.money);
    }
    EXPECT_EQ(entrant.user.Has(terms.currency).amount, owned);
    EXPECT_TRUE(entrant.user.held_seats.empty());
}

// Now and then a link is cut, though never with a result that the client has just shown.
void PlayThrough(Event& event) {
    // Seeded like the world, so a failing seed cuts the same links when it is run again.
    std::mt19937_64 random(event.world.seed);
    Tournament& book = *event.book;
    ASSERT_TRUE(event.Until([&] {
        int64_t chips = 0;
        // Entries that are out are added as well. Chips move between stacks but must always sum to
        // what was bought.
        for (const Entry& entry : book.entries()) chips += entry.stack;
        EXPECT_EQ(chips, book.ChipsBought());
        for (Entrant& entrant : event.entrants) {
            if (!entrant.IsAtTable()) continue;
            ExpectClientAndBooksAgree(event, entrant);
            // As many results as the latest entry's number means that this entry has had its own.
            // After a second entry with one result the player is in again.
            const bool is_out = int(entrant.results.size()) == book.LastEntryOf(entrant.user)->number;
            if (is_out && entrant.results.back().rank == 0 && book.TakesEntries()) {
                // A rank of 0 comes while the place is still open. Entering again raises the entry
                // number, so the next look takes this player as in.
                EXPECT_TRUE(Succeeded(book.Enter(entrant.user, StakeFor(book.terms, 1, false))));
                entrant.Leave();
                entrant.Connect(book.number);
            } else if (!is_out && random() % 300 == 0) {
                // Time passes without the client playing, so the link is cut before it has caught
                // up. The next Step brings it back to its seat.
                event.world.clock.Step(500ms);
                entrant.Close();
            }
        }
        return book.IsOver();
    }));
    for (int step = 0; step < 100; ++step) event.Step();  // a result is kept until it has been read
}

TEST(TournamentPlay, EveryKindIsPlayedToItsEndAndEverythingAddsUp) {
    constexpr struct {
        const char* words;
        int most_clients;
    } kKinds[] = {{"2", 2},
                  {"27 seats 9", 3},
                  {"20 seats 3 bounty", 4},
                  {"13 rebuy addon", 3},
                  {"14 reentry bounty", 3},
                  {"9 seats 4 omaha chips rebuy reentry bounty", 2},
                  {"12 satellite", 1},
                  {"sng 2", 1},
                  {"sng 9 omaha", 2},
                  {"spin", 1},
                  {"spin multiple 10", 2}};
    std::map<uint32_t, int> seen;
    std::map<Notice, int> notices;
    for (uint64_t seed = 1; seed <= 66 && !HasFailure(); ++seed) {
        // Each of the 11 kinds gets six seeds, and their number of clients goes round up to the
        // kind's most. Seed 13 takes index 2, "20 seats 3 bounty", with 1 + 1 % 4 = 2 clients.
        const auto& kind = kKinds[seed % std::size(kKinds)];
        SCOPED_TRACE(fmt::format("seed {}: {}", seed, kind.words));
        const int clients = 1 + int(seed / std::size(kKinds)) % kind.most_clients;
        Event event(seed, fmt::format("{} level 30", kind.words), clients);
        // A user who has entered nothing shows what each client had before paying.
        const int64_t newcomers_money = User(event.world, 1).Has(event.book->terms.currency).amount;
        event.player().careful = seed % 2 == 0;
        PlayThrough(event);
        ExpectEverythingPaid(event);
        EXPECT_EQ(event.world.parts.Get<Refusals>().last, "");
        for (Entrant& entrant : event.entrants) {
            if (entrant.IsAtTable()) entrant.Leave();
            ExpectOneResultForEachEntry(event, entrant, newcomers_money);
            EXPECT_EQ(entrant.lobby.seen[P_MTT_Tour_Enter_CMD::kPid], 1);
            // Merging keeps the first count for a key and doesn't add later ones, so afterwards
            // only the presence of a key means anything.
            seen.merge(entrant.seen);
            notices.merge(entrant.notices);
        }
    }
    // Guards the coverage of the runs: without it, a packet that never came in any seed would go
    // unnoticed.
    for (const uint32_t pid :
         {P_Ante_INFO::kPid, P_TGM_Rebuy_INFO::kPid, P_TGM_Addon_INFO::kPid, P_TGM_Break_Time_Info_RES::kPid,
          P_TGM_Bounty_Chip_Info::kPid, P_TGM_Enter_Final_Table_INFO::kPid, P_TGM_PNG_AorF_INFO::kPid})
        EXPECT_TRUE(seen.contains(pid)) << EntryName(pid, false);
    for (const Notice notice :
         {Notice::game_start, Notice::HFH_start, Notice::HFH_end, Notice::LR_end, Notice::table_move,
          Notice::Rebuy_end, Notice::game_end, Notice::in_the_money})
        EXPECT_TRUE(notices.contains(notice)) << int(notice);
}

TEST(TournamentPlay, ACutLinkLosesNeitherTheRebuyNorTheResult) {
    Event event(3, "6 rebuy level 600");
    Entrant& player = event.player();
    player.careful = true;
    // The rebuy question stays unanswered, so it is still open when the link is cut.
    player.ignores = [](uint32_t pid) { return pid == P_TGM_Rebuy_CMD::kPid; };
    const Entry& entry = *event.book->LastEntryOf(player.user);
    ASSERT_TRUE(event.Until([&] { return player.Saw<P_Select_CMD>() > 0; }));
    event.Say("tournament it bust");
    ASSERT_TRUE(event.Until([&] { return entry.stack == 0; }));

    player.Close();
    event.world.clock.Step(10s);
    // Forgets the question seen before the cut, so the count below is of the one asked again after
    // the return.
    player.seen.clear();
    event.Step();
    EXPECT_EQ(player.Saw<P_TGM_Rebuy_CMD>(), 1);
    EXPECT_TRUE(entry.IsIn());

    // Away when the time runs out, and until long after the end.
    player.Close();
    // Without a lobby Step can't bring the client back.
    player.user.lobby = nullptr;
    event.world.clock.Step(1min);
    EXPECT_FALSE(entry.IsIn());
    event.Say("tournament it ends");
    event.world.clock.Step(7h);
    player.user.lobby = &player.lobby;
    event.Step();
    ASSERT_EQ(player.results.size(), 1u);
    EXPECT_EQ(player.results[0].rank, entry.place);

    // Read now, since the tournament is forgotten once its last reader has left.
    const int32_t number = event.book->number;
    player.Leave();
    event.world.clock.Step(2s);
    EXPECT_EQ(Schedule::Of(event.world).Find(number), nullptr);
    EXPECT_TRUE(event.world.tables.All().empty());
}

TEST(TournamentPlay, WhoNeverComesIsBlindedOutAndToldInTheLobby) {
    Event event(4, "8 level 20");
    // Steps the clock itself and not the event, whose Step would take the client to its table.
    for (int minute = 0; minute < 60 && !event.book->IsOver(); ++minute) event.world.clock.Step(1min);
    EXPECT_TRUE(event.book->IsOver());
    EXPECT_EQ(event.player().lobby.seen[P_System_Message_INFO::kPid], 1);
    EXPECT_TRUE(event.player().user.held_seats.empty());
    ExpectEverythingPaid(event);
}

TEST(TournamentPlay, CardsAreDealtOnlyWhereSomebodySitsOrLooksOn) {
    Event event(5, "27 seats 9 level 600");
    event.player().careful = true;
    ASSERT_TRUE(event.Until([&] { return event.player().IsAtTable(); }));
    EXPECT_EQ(event.world.tables.All().size(), 1u);

    Entrant& spectator = event.entrants.emplace_back(event.world, 1002);
    // Table numbers are the tournament's number times 100 plus 1 to 3 here. This picks the next
    // one round: 1 gives 2, 2 gives 3, and 3 gives 1.
    const int32_t other = event.book->number * 100 + event.player().table_number % 100 % 3 + 1;
    spectator.Connect(event.book->number, other);
    ASSERT_TRUE(event.Until([&] { return spectator.Saw<P_Result_INFO>() > 0; }));
    EXPECT_EQ(spectator.table_number, other);
    EXPECT_EQ(spectator.Saw<P_Select_CMD>(), 0);
    spectator.Leave();
    EXPECT_TRUE(event.Until([&] { return event.world.tables.All().size() == 1; }));

    // The player looks on elsewhere, until all come together.
    Entrant& second_look = event.entrants.emplace_back(event.world, 1001);
    // This second client of the same user answers nothing but the stage number, so it never acts
    // in the player's place.
    second_look.ignores = [](uint32_t pid) { return pid != P_Stage_Number_INFO::kPid; };
    second_look.Connect(event.book->number, other);
    second_look.user.lobby = nullptr;  // or it would keep coming back
    event.Step();
    EXPECT_EQ(second_look.table_number, other);
    // Four players fit at one table of nine, so the table looked at is closed and its onlooker has
    // to go.
    event.Say("tournament it remain 4");
    EXPECT_TRUE(event.Until([&] { return !second_look.IsAtTable(); }));
    EXPECT_TRUE(event.player().IsAtTable());
}

TEST(TournamentPlay, ASitAndGoIsEnteredAndLeftAtItsTableUntilItStarts) {
    Event event(6, "sng 6 starts 600");
    Entrant& player = event.player();
    // The scenario has already paid the entry, so a refund shows as this amount plus the price.
    const int64_t after_paying = player.user.Has(_e_currency::gold).amount;
    ASSERT_TRUE(event.Until([&] { return player.IsAtTable(); }));
    player.Ask(P_Registration_Cancel_REQ());
    EXPECT_EQ(player.user.Has(_e_currency::gold).amount, after_paying + event.book->terms.Price());
    EXPECT_EQ(TruthOf(event.world, player.table_number, player.user.number).own_seat, -1);
    EXPECT_TRUE(player.user.held_seats.empty());

    player.Ask(P_Registration_REQ());
    ASSERT_TRUE(event.Until([&] { return player.Saw<P_Select_CMD>() > 0; }));
    EXPECT_LT(event.world.clock.Now(), 1min);
    // Once cards are dealt, cancelling gives nothing back.
    player.Ask(P_Registration_Cancel_REQ());
    EXPECT_EQ(player.user.Has(_e_currency::gold).amount, after_paying);
}

}  // namespace
}  // namespace sandbox
