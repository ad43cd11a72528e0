/*
 * Turns a finished hand into the rows of a log as one viewer may see it. TableLogOf makes a writer
 * for the hand and the viewer, and Write appends the rows in order: title, antes and blinds, the
 * streets, showdown, results, prizes, labels. The helpers all append to the same list, so the
 * order of calls is the order of the log. The writer holds only references and gives its rows away
 * at the end, so it serves for a single call.
 */
#include <fmt/format.h>

#include "engine/data/dates.h"
#include "sandbox/server/user.h"
#include "sandbox/table/history/played_hand.h"
#include "sandbox/table/scenes.h"

namespace sandbox {
namespace {

using namespace packets;

// Where gold is at stake, what a result row says about winnings is in hundredths. All else is in whole units.
class TableLogWriter {
    using Row = P_Hnd_Hst_Data::_s_data;
    using Log = _e_game_log_code;
    using Sub = _e_game_log_subcode;
    using Player = PlayedHand::Player;

public:
    TableLogWriter(const PlayedHand& hand, const User& viewer) : hand_(hand), viewer_(viewer) {}

    std::vector<Row> Write() {
        // The hole cards of the first player tell the game, so the hand needs at least one player.
        const bool omaha = hand_.players.front().cards.size() == 4;
        const auto time = engine::ToKorea(engine::FromUnixSeconds(hand_.time));
        rows_.push_back({Log::hnd_hst_card_title,
                         omaha ? Sub::game_limit_om_pot_limit : Sub::game_limit_ho_no_limit,
                         {},
                         engine::DateText(time, "yyyy-MM-dd HH:mm:ss"),
                         hand_.StakesText(),
                         std::to_string(hand_.table_number)});
        for (const auto& step : hand_.antes) Action(step);
        for (const auto& step : hand_.blinds) Action(step);
        for (size_t street = 0; street < hand_.rounds.size(); ++street) Round(street);
        // Both closing markers repeat the board and the starting pot of the last street that was
        // dealt, so there must be at least one.
        Marker(Sub::table_state_show, hand_.rounds.back());
        Results();
        Marker(Sub::table_state_end, hand_.rounds.back());
        // This compares the numbers of the codes: a prize gets a row of its own only if its kind
        // comes before jackpot_hand in the enum.
        for (const HandNotes::Prize& prize : hand_.notes.prizes)
            if (prize.kind < Log::jackpot_hand)
                About(prize.seat, prize.kind).str_2 = hand_.Money(prize.chips);
        rows_.push_back({Log::hnd_hst_card_user_img_Info, {}, {}, hand_.LabelsText()});
        return std::move(rows_);
    }

private:
    // Appends a row about a player and returns it for the caller to fill in. The reference holds
    // only until the next row is appended, as the vector may move. The " y" or " n" after the
    // nickname says whether this player is the viewer. Users are compared by address, so the
    // viewer has to be the same object that the player points to, and the player's user must be
    // set by now.
    Row& About(int seat, Log code, Sub what = {}) {
        const Player& player = hand_.At(seat);
        return rows_.emplace_back(
            Row{.logCode = code,
                .subCode_1 = player.position,
                .subCode_2 = what,
                .str_1 = player.user->nickname + (player.user == &viewer_ ? " y" : " n"),
                .user_no = player.user->number});
    }

    void Action(const PlayedHand::Step& step) {
        using enum _e_select_flag;
        // Both kinds of all-in are logged alike. A flag that isn't listed makes at() throw.
        static const std::map<_e_select_flag, Sub> kActions{
            {CO_BTN_ANTE, Sub::action_ante},        {CO_BTN_SMALL, Sub::action_blind_sb},
            {CO_BTN_BIG, Sub::action_blind_bb},     {CO_BTN_POST, Sub::action_blind_post},
            {CO_BTN_FOLD, Sub::action_fold},        {CO_BTN_CHECK, Sub::action_check},
            {CO_BTN_CALL, Sub::action_call},        {CO_BTN_BET, Sub::action_bet},
            {CO_BTN_RAISE, Sub::action_raise},      {CO_BTN_ALLIN, Sub::action_allin},
            {CO_BTN_ALLIN_RAISE, Sub::action_allin}};
        // A straddle carries no flag and would not be found in the map, so it has to be handled
        // before the lookup.
        if (step.flag == _e_select_flag{}) {
            Row& row = About(step.seat, Log::hnd_hst_card_detail_straddle);
            row.str_2 = hand_.notes.straddle.all_in ? "no_look_allin" : "straddle";
            row.str_3 = hand_.Money(step.chips);
            return;
        }
        Row& row = About(step.seat, Log::hnd_hst_card_detail, kActions.at(step.flag));
        row.str_2 = hand_.Money(step.chips);
        row.str_3 = hand_.Money(step.stack);
        row.str_4 = std::to_string(step.time_chips);
    }

    void Marker(Sub street, const PlayedHand::Round& round) {
        rows_.push_back(
            {Log::hnd_hst_card_table_state, street, {}, CardsText(round.board), "", hand_.Money(round.pot)});
    }

    // The index in rounds serves both as the marker's index and as the Hand::Street that notes are
    // matched by. Care and insurance rows follow all the moves of their street, whenever they came
    // up in it.
    void Round(size_t street) {
        Marker(kStreetMarkers[street], hand_.rounds[street]);
        for (const auto& step : hand_.rounds[street].steps) Action(step);
        for (const HandNotes::Care& care : hand_.notes.care) {
            if (care.street != Hand::Street(street)) continue;
            Row& row = About(care.seat, Log::hnd_hst_card_detail_bcc);
            row.str_2 = care.accepted ? "accept" : "decline";
            // The chance is kept in hundredths. 1205 becomes 12.05; without the padding it would
            // read 12.5.
            row.str_3 = fmt::format("{}.{:02}", care.chance / 100, care.chance % 100);
        }
        for (const HandNotes::Policy& policy : hand_.notes.policies) {
            if (policy.street != Hand::Street(street)) continue;
            Row& row = About(policy.seat, Log::hnd_hst_card_detail_aii);
            row.str_2 = hand_.Money(policy.premium);
            row.str_3 = std::to_string(policy.outs);
            // The odds are in tenths, so 25 becomes 2.5, and the single digit needs no padding.
            row.str_4 = fmt::format("{}.{}", policy.odds / 10, policy.odds % 10);
            row.str_5 = hand_.Money(policy.mandatory);
        }
    }

    // The made hand and the cards are asked for on behalf of the viewer, so the row holds no more
    // than PlayedHand lets that viewer see.
    Row& Result(const Player& player, Log code, const Cards& board, int64 won, int64 gain) {
        const auto [made, top] = hand_.MadeFor(viewer_, player, board);
        Row& row = About(player.seat, code, made);
        row.str_2 = hand_.CardsFor(viewer_, player);
        row.str_3 = CardsText(board);
        // Clients read hundredths here also in a tournament that is played for gold.
        if (hand_.IsTournament() && !hand_.IsForPokerChips()) won *= 100;
        // Three values split by spaces: the gain as Money writes it, with a plus only above zero,
        // then the winnings as a bare number, then the care.
        row.str_4 = fmt::format("{}{} {} {}", gain > 0 ? "+" : "", hand_.Money(gain), won, player.care);
        row.str_5 = top;
        return row;
    }

    // Who stayed in while the board was run more than once gets a row for each run. The others,
    // folded players among them, get one summary with the first board.
    void Results() {
        for (const Player& player : hand_.players) {
            if (!player.folded && hand_.runs.size() > 1) {
                RunResults(player);
                continue;
            }
            Row& row = Result(player, Log::hnd_hst_card_summary, hand_.runs.front().board, player.won,
                              player.Gain());
            row.str_6 = std::to_string(hand_.PrizeOf(player.seat, Log::jackpot_winner));
            row.str_7 = std::to_string(hand_.PrizeOf(player.seat, Log::bingo_winner));
            // Without a bounty the field stays empty, while the jackpot and bingo fields say 0.
            if (const int64 bounty = hand_.PrizeOf(player.seat, Log::bounty_winner))
                row.str_8 = std::to_string(bounty);
            InsuranceResult(player);
        }
    }

    void RunResults(const Player& player) {
        const int64 runs = std::ssize(hand_.runs);
        for (int64 i = 0; i < runs; ++i) {
            const Hand::Run& run = hand_.runs[size_t(i)];
            // A run lists only the seats that have a share in it; a seat that isn't found won
            // nothing there.
            const auto share = std::ranges::find(run.shares, player.seat, &Hand::Share::seat);
            const int64 won = share == run.shares.end() ? 0 : share->chips;
            // Splits what the player paid over the runs, the odd chips going to the first ones, so
            // that the parts add up: 100 over three runs is 34, 33 and 33.
            const int64 paid = player.paid / runs + (i < player.paid % runs);
            // The code is counted up from that of the first run, so the codes of the runs must
            // follow one another in the enum.
            Result(player, Log(int(Log::hnd_hst_card_summary_rit_1) + i), run.board, won, won - paid);
        }
    }

    // Adds up the premiums of all streets into one row. A player who paid none gets no row.
    void InsuranceResult(const Player& player) {
        int64 premium = 0;
        for (const HandNotes::Policy& policy : hand_.notes.policies)
            premium += policy.seat == player.seat ? policy.premium : 0;
        if (premium == 0) return;
        Row& row = About(player.seat, Log::hnd_hst_card_summary_aii);
        row.str_2 = hand_.Money(premium);
        row.str_3 = hand_.Money(player.granted);
    }

    const PlayedHand& hand_;
    const User& viewer_;
    std::vector<Row> rows_;
};

}  // namespace

P_Hnd_Hst_Data TableLogOf(const PlayedHand& hand, const User& viewer) {
    return {hand.number, TableLogWriter(hand, viewer).Write()};
}

}  // namespace sandbox
