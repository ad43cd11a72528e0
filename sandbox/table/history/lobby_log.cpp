/*
 * Writes a played hand as the JSON log for the lobby, from the point of view of one user.
 * LobbyLogOf makes the head and LobbyLogWriter the list of rows, which follows the hand from the
 * stakes over blinds and betting rounds to showdown and winnings. Row makes each of them, About
 * adds the player it concerns, and callers fill in further columns through the reference they get
 * back. Which cards can be read is left to the PlayedHand, which is asked with the viewer.
 */
#include <fmt/format.h>

#include "engine/data/dates.h"
#include "sandbox/server/user.h"
#include "sandbox/table/history/played_hand.h"
#include "sandbox/table/scenes.h"

namespace sandbox {
namespace {

using namespace packets;
using engine::Json;

// Where gold is at stake, a hand's result, bad-beat care and bounties are in hundredths. All else is in whole
// units.
class LobbyLogWriter {
    using Log = _e_game_log_code;
    using Sub = _e_game_log_subcode;
    using Player = PlayedHand::Player;

public:
    LobbyLogWriter(const PlayedHand& hand, const User& viewer) : hand_(hand), viewer_(viewer) {}

    Json Write() {
        Row(hand_.antes.empty() ? Log::stage_start : Log::stage_start_ante,
            std::to_string(hand_.number))["str2"] = hand_.StakesText();
        // Seats count from 0 in the hand and from 1 in this text.
        Row(Log::stage_dealer_info, hand_.table_name)["str2"] = std::to_string(hand_.dealer + 1);
        for (const Player& player : hand_.players)
            About(player.seat, Log::stage_start_gamer_info, hand_.Money(player.start))["cs_no1"] =
                int(Sub::seat_1) + player.seat;
        // Blinds go ahead of the antes here, though the antes were paid first. Nothing gets out of
        // step, as these rows hold the amount paid and no stack.
        for (const auto& step : hand_.blinds) Action(step);
        for (const auto& step : hand_.antes) Action(step);
        for (size_t street = 0; street < hand_.rounds.size(); ++street) Round(street);
        Showdown();
        Summary();
        // Moves the rows out, so a writer can be used once.
        return std::move(rows_);
    }

private:
    // A row has all eight columns, null where unused. The reference is to the newest row; use it
    // up before the next one is added.
    Json& Row(Log code, const std::string& text) {
        rows_.push_back({{"ui_no", 0},
                         {"c_no", int(code)},
                         {"cs_no1", nullptr},
                         {"cs_no2", nullptr},
                         {"str1", text},
                         {"str2", nullptr},
                         {"str3", nullptr},
                         {"str4", nullptr}});
        return rows_.back();
    }

    Json& About(int seat, Log code, const std::string& second) {
        const User& user = *hand_.At(seat).user;
        Json& row = Row(code, user.nickname);
        row["ui_no"] = user.number;
        row["str2"] = second;
        return row;
    }

    void Marker(Sub street, const Cards& board) {
        Row(Log::subcode1_str1, CardsText(board))["cs_no1"] = int(street);
    }

    void Action(const PlayedHand::Step& step) {
        using enum _e_select_flag;
        // `at` throws for a flag that isn't listed, so a new kind of move needs its code here.
        static const std::map<_e_select_flag, Log> kCodes{{CO_BTN_ANTE, Log::ante_info},
                                                          {CO_BTN_SMALL, Log::small_blind_info},
                                                          {CO_BTN_BIG, Log::big_blind_info},
                                                          {CO_BTN_POST, Log::post_blind_info},
                                                          {CO_BTN_FOLD, Log::bet_fold_info},
                                                          {CO_BTN_CHECK, Log::bet_check_info},
                                                          {CO_BTN_CALL, Log::bet_call_info},
                                                          {CO_BTN_BET, Log::bet_bet_info},
                                                          {CO_BTN_RAISE, Log::bet_raise_info},
                                                          {CO_BTN_ALLIN, Log::bet_allin_info},
                                                          {CO_BTN_ALLIN_RAISE, Log::bet_allin_raise_info}};
        // A straddle comes with the empty flag that PlayedHand gives it. It has no entry in the
        // table and must be told apart before the lookup.
        const Log straddle = hand_.notes.straddle.all_in ? Log::straddle_no_look_all_in_1 : Log::straddle;
        const bool free = step.flag == CO_BTN_FOLD || step.flag == CO_BTN_CHECK;
        Json& row = About(step.seat, step.flag == _e_select_flag{} ? straddle : kCodes.at(step.flag),
                          free ? "" : hand_.Money(step.chips));
        // Time chips stand in the third text after a fold or a check, and in the fourth after a
        // move with an amount.
        row[free ? "str3" : "str4"] = std::to_string(step.time_chips);
    }

    void Round(size_t street) {
        const PlayedHand::Round& round = hand_.rounds[street];
        Marker(kStreetMarkers[street], round.board);
        for (const Player& player : hand_.players)
            if (street == 0) About(player.seat, Log::deal_pocket_info, hand_.CardsFor(viewer_, player));
        for (const auto& step : round.steps) Action(step);
        if (round.uncalled)
            About(round.uncalled->seat, Log::return_info_1, hand_.Money(round.uncalled->chips));
        // The answers to bad-beat care follow the betting of their street. A chance is kept in
        // hundredths: 1205 becomes 12.05, the format keeping the zero.
        for (const HandNotes::Care& care : hand_.notes.care) {
            if (care.street != Hand::Street(street)) continue;
            About(care.seat, care.accepted ? Log::bbc_accept : Log::bbc_decline,
                  fmt::format("{}.{:02}", care.chance / 100, care.chance % 100));
        }
    }

    void Showdown() {
        Marker(Sub::table_state_show, hand_.runs.front().board);
        for (const Player& player : hand_.players) {
            if (player.folded) continue;
            // A hand that wasn't shown gets another code, and its cards are covered unless they
            // are the viewer's own.
            About(player.seat, player.shown ? Log::show_card_info : Log::str_N,
                  hand_.CardsFor(viewer_, player));
            if (player.won > 0) About(player.seat, Log::showdown_show_info_4, hand_.Money(player.won));
        }
        Marker(Sub::table_state_end, hand_.runs.front().board);
    }

    void Summary() {
        for (size_t run = 0; run < hand_.runs.size(); ++run) Run(run);
        for (const Player& player : hand_.players) {
            if (player.care > 0) About(player.seat, Log::showdown_bbc_show_info, std::to_string(player.care));
            // In a tournament this row comes for every player, folded or not, with a minus before
            // a loss.
            if (hand_.IsTournament()) About(player.seat, Log(151), hand_.Money(player.Gain()));
        }
        // A bounty goes out as the bare number, other prizes through Money: for gold, 123456 is
        // "123456" as a bounty and "1,234.56" otherwise.
        for (const auto& [seat, kind, chips] : hand_.notes.prizes)
            About(seat, kind, kind == Log::bounty_winner ? std::to_string(chips) : hand_.Money(chips));
        Row(Log::user_img_Info, hand_.LabelsText());
    }

    void Run(size_t index) {
        const Hand::Run& run = hand_.runs[index];
        const bool several = hand_.runs.size() > 1;
        if (several) Row(Log::rit_result_pot_rake_info, std::to_string(index + 1));
        if (!run.board.empty()) Row(Log::board_card_info, CardsText(run.board));
        for (const Player& player : hand_.players) {
            // Players without a share in this board get no row.
            const auto share = std::ranges::find(run.shares, player.seat, &Hand::Share::seat);
            if (share == run.shares.end()) continue;
            const auto [made, top] = hand_.MadeFor(viewer_, player, run.board);
            Json& row = About(player.seat, Log::showdown_win_info_1, hand_.CardsFor(viewer_, player));
            row["cs_no2"] = int(made);
            // With a single board the row tells all that the player won. With several, `won` would
            // count the other boards in, so the share takes its place.
            row["str3"] = hand_.Money(several ? share->chips : player.won);
            row["str4"] = top;
        }
    }

    const PlayedHand& hand_;
    const User& viewer_;
    Json rows_ = Json::array();
};

}  // namespace

Json LobbyLogOf(const PlayedHand& hand, const User& viewer) {
    Json log{{hand.IsTournament() ? "stage" : "handno", hand.number % kLobbyHandNumbers},
             {"dt", engine::DateText(engine::FromUnixSeconds(hand.time), "yyyy-MM-dd HH:mm:ss")}};
    if (!hand.IsTournament()) {
        // The viewer must have played in the hand and is found by address, so it has to be the
        // very User object that the hand points to.
        const auto& own = *std::ranges::find(hand.players, &viewer, &PlayedHand::Player::user);
        log["winloss"] = std::to_string(own.Gain());
        log["rit_cnt"] = hand.runs.size();
        log["channel_name"] = hand.table_name;
        log["bbc_action"] = int(own.care > 0);
    }
    log["list"] = LobbyLogWriter(hand, viewer).Write();
    return log;
}

}  // namespace sandbox
