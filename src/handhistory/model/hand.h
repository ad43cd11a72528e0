// One played hand, whichever log told it. All amounts are whole units, ready for HandHistoryChipText.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/dates.h"
#include "net/packets/shared/enums.h"

namespace handhistory {

using packets::int32;
using packets::int64;

// Card values. One that wasn't shown is app::kHiddenCard; there is nothing above it.
using Cards = std::vector<packets::uint16>;

inline constexpr size_t kMostPlayers = 9, kMostHoleCards = 4, kBoardCards = 5, kMostRuns = 3;

enum class Street { PreFlop, Flop, Turn, River };

struct MadeHand {
    int32 code = 0;  // of _e_game_log_subcode; 0 when the log names none
    std::string top_cards;

    std::string Text() const;  // "Flush (A)", in the player's language
    bool operator==(const MadeHand&) const = default;
};

// Only a table's log tells of it. Outs and odds are as it writes them.
struct Insurance {
    int64 premium = 0, mandatory = 0, payout = 0;
    std::string outs, odds;

    bool operator==(const Insurance&) const = default;
};

struct Action {
    enum class Kind {
        Other,  // the log names the player, and nothing that has a word
        SmallBlind,
        BigBlind,
        Post,
        Straddle,
        NoLookAllIn,
        Fold,
        Check,
        Call,
        Bet,
        Raise,
        AllIn,  // among the blinds: an ante that took the whole stack
        Insurance,
    };

    int64 user_no = 0;
    Kind kind = Kind::Other;
    int64 amount = 0;
    int32 time_chips = 0;
    Insurance insurance;

    bool IsBlind() const { return kind >= Kind::SmallBlind && kind <= Kind::NoLookAllIn; }
    bool HasAmount() const { return kind != Kind::Other && kind != Kind::Fold && kind != Kind::Check; }
    bool operator==(const Action&) const = default;
};

// The answer to an offer of bad-beat care.
struct CareDecision {
    int64 user_no = 0;
    bool accepted = false;
    int32 win_rate = 0;  // in hundredths of a percent

    bool operator==(const CareDecision&) const = default;
};

struct BettingRound {
    bool dealt = false;
    int64 pot = 0;  // at its start
    Cards board;
    std::vector<Action> actions;
    std::vector<CareDecision> care;  // on the flop and the turn only

    bool operator==(const BettingRound&) const = default;
};

// One board of a hand that was run more than once.
struct Run {
    struct Win {
        int64 user_no = 0;
        int64 amount = 0;
        MadeHand made;

        bool operator==(const Win&) const = default;
    };

    Cards board;
    std::vector<Win> wins;

    const Win* WinOf(int64 user_no) const;  // null for who lost it
    bool operator==(const Run&) const = default;
};

struct BadBeatShare {
    enum class Role { Winner, Opponent, Rest };

    int64 user_no = 0;
    Role role = Role::Rest;
    int64 amount = 0;

    bool operator==(const BadBeatShare&) const = default;
};

struct OpenFaceResult {
    Cards placed;
    std::vector<std::string> scores;
    bool foul = false, fantasy = false, next_fantasy = false;

    bool operator==(const OpenFaceResult&) const = default;
};

struct ActionUserInfo {
    int64 user_no = 0;
    std::string nickname;
    int32 position = 0;  // for app::SetPosition
    packets::_e_client_label label{};
    std::string nation;  // two letters, or empty
    Cards cards;         // empty when the log has none
    bool folded = false;

    bool won = false;
    int64 win = 0;  // from all pots and runs
    MadeHand made;  // the lobby's log names only the hands of winners
    int64 care = 0, jackpot = 0, bingo = 0, bounty = 0;

    // What the lobby's log has for the viewer only: the gain or loss of the whole hand.
    std::optional<int64> change;
    std::optional<Insurance> insurance;
    std::optional<OpenFaceResult> open_face;

    bool operator==(const ActionUserInfo&) const = default;
};

struct Hand {
    int64 number = 0;
    int32 game_type = 0;  // of a game's record, or a table's _e_si_no
    int64 viewer = 0;     // the user number that it was read for
    std::optional<engine::UtcTime> time;
    // The log makes no sense. Nothing below is filled then.
    bool broken = false;

    int64 small_blind = 0, big_blind = 0;
    std::string table_number, tournament_number;  // in a table's log
    std::string buy_in;                           // in the lobby's log of a sit-and-go or pick-and-go
    bool omaha = false;

    // Every user number below is one of theirs.
    std::vector<ActionUserInfo> players;
    int64 antes = 0;
    std::vector<Action> blinds;
    std::array<BettingRound, 4> rounds;
    Cards board;                                 // the first run's
    std::vector<int64> showdown;                 // who was left at the end: a single one shows no cards
    std::vector<Run> runs;                       // empty unless there was more than one
    std::vector<BadBeatShare> bad_beat_jackpot;  // winners, then opponents, then the rest
    bool viewer_was_cared_for = false;           // the viewer's gain comes from bad-beat care

    const BettingRound& On(Street street) const { return rounds[size_t(street)]; }
    std::optional<Street> LastStreet() const;
    const ActionUserInfo* Find(int64 user_no) const;
    const ActionUserInfo* Own() const { return Find(viewer); }  // null in a hand that the viewer only watched
    int64 BadBeatJackpotOf(int64 user_no) const;
    std::string GetAllUserNum() const;  // "12,345", as the request for portraits takes them

    // Where the players of the showdown opened their cards. Nothing unless they did before the river.
    std::optional<Street> CardsOpenedOn() const;
    // Their chances at that moment in hundredths of a percent, in the order of `showdown`. Empty when there
    // are none, or cards are hidden or lie twice. Worked out at the first call, which takes milliseconds.
    const std::vector<int32>& WinRates() const;

private:
    mutable std::optional<std::vector<int32>> win_rates_;
};

// The best five of a hand and a whole board. Empty when cards are missing or hidden.
Cards BestFive(const Cards& hole, const Cards& board);

}  // namespace handhistory
