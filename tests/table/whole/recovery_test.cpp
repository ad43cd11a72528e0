// Whatever comes between client and table, and whenever, the screen comes back to the server's state.
#include "net/packets/core/declarations.h"
#include "net/packets/game/play.h"
#include "sandbox/server/tap.h"
#include "sandbox/server/world.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/poker_table.h"
#include "tests/table/whole/player/comparison.h"
#include "tests/table/whole/sitting/sitting.h"

namespace table {
namespace {

using packets::Packet;

struct Mishap {
    std::string name;
    std::string lines;   // of a tour
    bool loses_packets;  // those that the table sends from then on, until it notices
    bool watches = false;
};
void PrintTo(const Mishap& mishap, std::ostream* out) { *out << mishap.name; }

// A relay that ends alone closes its table. Who sat there is led back, and enters in mid-hand; a watcher presses
// "Play".
const Mishap kLink{"Link", "sandbox drop links\nwait 2", true};
const Mishap kMishaps[] = {
    kLink,
    {"Relay", "sandbox drop relays\npress btn_DualType_Right", true},
    {"Pause", "pause\nwait 3\nresume\nwait 0.5", false},
    {"Restart", "wait 0\nrestart\nexpect widget _btnMenu", true},
    {"Watcher", "sandbox drop relays\nwait 1", true, true},
};

class OneTable : public Sitting {
public:
    explicit OneTable(const std::string& scenario, bool sits = true) : Sitting(scenario) {
        player.habits = {
            .tables = 1, .games = {"holdem 4"}, .sits = sits, .calls_down = true, .wants_offers = false};
        Tap().to_table = [this](uint32_t id) { ++requests[packets::EntryName(id, true)]; };
        PlayUntil("the table", [] { return !OpenTables().empty(); });
        number_ = int32(OpenTables().at(0).table->mNumber);
    }
    ~OneTable() { Tap() = {}; }

    sandbox::Tap& Tap() { return Sandbox().parts.Get<sandbox::Tap>(); }
    sandbox::PokerTable& Server() { return static_cast<sandbox::PokerTable&>(*Sandbox().tables.At(number_)); }
    sandbox::TableTruth Truth() { return sandbox::TruthOf(Sandbox(), number_, Player().number); }

    void Suffer(const Mishap& mishap) {
        plays = referee->compares = false;
        Do(mishap.lines);
        plays = true;
        PlayUntil(
            "the table to come back",
            [&] { return !Server().ring().clients.empty() && !OpenTables().empty(); }, 15);
        Wait(0.5);
        referee->compares = true;
    }

    // Until the next hand has cards, and the screen has been found right once more.
    void PlayOn(int64_t hand) {
        PlayUntil(
            "the next hand", [&] { return Truth().hand > hand && Truth().turn >= 0; }, 120);
        PlayUntil(
            "a screen that is right",
            [&, before = referee->agreements] { return referee->agreements > before; }, 60);
    }

    std::map<std::string, int> requests;  // how often the table has got each

private:
    int32 number_ = 0;
};

// The player, with the shortest stack and the best cards, is all-in before the flop. Two others bet on for a
// side pot, and the third folds.
void PlanTheHand(OneTable& table, bool with_player) {
    const std::vector<std::string> kCards{"Ks Kh", "Qs Qh", "7c 2d"};
    const int64 raise = table.Server().option()._minBuyinChip + table.Server().stakes.big_blind * 2;
    const std::vector<std::string> kMoves{fmt::format("raise {} allin", raise), "call call call call",
                                          "fold"};
    std::string cards = "cards", moves;
    size_t next = 0;
    for (const sandbox::Seat& seat : table.Server().ring().seats) {
        cards += seat.house    ? fmt::format(" {} {}", seat.index, kCards[next])
                 : with_player ? fmt::format(" {} As Ah", seat.index)
                               : "";
        if (seat.house) moves += fmt::format("\nplayer {} {}", seat.house->name, kMoves[next++]);
    }
    table.Scenario(cards + " board 3d 8c 9h 4s Jd" + moves);
}

struct Outcome {
    int packets = 0;  // that the table sent during the hand, up to the mishap
    std::map<std::string, int> requests;
    int64_t stack = 0;
    size_t pots = 0;
};

// The mishap comes when the client has got so many packets of the hand. None for 0.
Outcome PlayTheHand(const Mishap& mishap, int point) {
    Outcome outcome;
    OneTable table("features off\nhouse quick", !mishap.watches);
    const auto is_ready = [&] {
        const sandbox::Seat* seat = table.Server().ring().SeatOf(table.Player());
        return table.Truth().hand != 0 && (mishap.watches || (seat && seat->chips > 0));
    };
    table.PlayUntil("a seat", is_ready);
    PlanTheHand(table, !mishap.watches);
    const int64_t hand = table.Truth().hand + 1;

    int unread = 0;  // the client takes one in a frame
    bool struck = false;
    table.Tap().from_table = [&](const Packet& packet) -> const Packet* {
        if (struck || table.Server().LastHand() != hand) return &packet;
        if (point > 0 && outcome.packets == point) return mishap.loses_packets ? nullptr : &packet;
        if (outcome.packets++ == 0) table.requests.clear();
        ++unread;
        return &packet;
    };
    table.after_each_frame = [&, play = table.after_each_frame] {
        play();
        const sandbox::TableTruth truth = table.Truth();
        if (truth.hand != hand) return;
        outcome.requests = table.requests;
        if (truth.own_seat >= 0) outcome.stack = truth.seats.at(truth.own_seat).stack;
    };
    if (point > 0) {
        // One frame after the last one was read, its command has run.
        table.PlayUntil("the point", [&] {
            unread = std::max(unread - 1, outcome.packets == point ? -1 : 0);
            return unread < 0;
        });
        struck = true;
        table.Suffer(mishap);
    }

    table.PlayUntil("the end of the hand", [&] { return table.Server().LastHand() > hand; });
    outcome.pots = table.referee->most_pots;
    table.PlayOn(hand);
    table.GoHome();
    return outcome;
}

class RecoveryTest : public testing::TestWithParam<Mishap> {};

TEST_P(RecoveryTest, AtEveryPacketOfAHand) {
    const Outcome plain = PlayTheHand(GetParam(), 0);
    ASSERT_GT(plain.packets, 40);
    if (!GetParam().watches) ASSERT_GT(plain.pots, 1u);
    const int step = InFull() ? 1 : 17;
    const int first = NumberFromEnvironment("TABLE_POINT", InFull() ? 1 : int(GetParam().name.size()));
    for (int point = first; point <= plain.packets && !HasFailure(); point += step) {
        SCOPED_TRACE(fmt::format("after packet {} of {}", point, plain.packets));
        Outcome outcome = PlayTheHand(GetParam(), point);
        EXPECT_EQ(outcome.stack, plain.stack) << "the player has lost a turn";
        for (const char* name :
             {"Select_REQ", "Blind_REQ", "Buyin_REQ", "Seat_REQ", "Stage_End_Complete_REQ"})
            EXPECT_LE(outcome.requests[name], Outcome(plain).requests[name]) << name;
    }
}

INSTANTIATE_TEST_SUITE_P(Each, RecoveryTest, testing::ValuesIn(kMishaps), testing::PrintToStringParamName());

struct Offer {
    std::string scene;
    const ui::PopupKind* popup;
    std::string answer;  // the request
};
void PrintTo(const Offer& offer, std::ostream* out) { *out << offer.scene; }

class OfferRecoveryTest : public testing::TestWithParam<Offer> {};

// The offer stands again, and can be taken or left to run out.
TEST_P(OfferRecoveryTest, InsideTheCountdown) {
    const Offer& offer = GetParam();
    const auto stands = [&] {
        return !OpenTables().empty() && OpenTables()[0].popups->IsShowPopup(*offer.popup);
    };
    for (const Mishap& mishap : std::span(kMishaps).first(InFull() ? 3 : 1)) {
        for (const bool answers : {true, false}) {
            SCOPED_TRACE(mishap.name + (answers ? ", then taken" : ", then left alone"));
            OneTable table("house quick\nbring " + offer.scene);
            table.player.habits.answers = false;
            ASSERT_TRUE(table.PlayUntil("the offer", stands));
            const int64_t hand = table.Truth().hand;
            table.requests.clear();
            table.Suffer(mishap);
            ASSERT_TRUE(table.PlayUntil("the offer to stand again", stands, 3));
            table.player.habits.answers = answers;
            table.PlayUntil(
                "the offer to go", [&] { return !stands(); }, 60);
            table.Wait(0.1);
            if (answers) EXPECT_GE(table.requests[offer.answer], 1);
            table.PlayOn(hand);
            table.GoHome();
        }
    }
}

namespace Popup = ui::PopupType;
INSTANTIATE_TEST_SUITE_P(Each, OfferRecoveryTest,
                         testing::Values(Offer{"propose", &Popup::RunItMultiTime, "RIT_PROPOSE_REQ"},
                                         Offer{"twice", &Popup::RunItMultiTime, "RIT_CONFIRM_REQ"},
                                         Offer{"care", &Popup::BadBeatCare, "Bad_Beat_Care_REQ"},
                                         Offer{"insurance", &Popup::AllinInsurance, "AII_Propose_REQ"},
                                         Offer{"straddle", &Popup::Straddle, "Straddle_REQ"}),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace table
