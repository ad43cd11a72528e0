/*
 * Turns the record of a played game into the texts for its kind, stakes, rank, title and result.
 * The functions keep no state and branch on game_type: 101 to 106 are ring games, and the small
 * numbers named below are the other kinds. ResultOf also picks the tone by which a row chooses its
 * color and icon.
 */
#include "handhistory/lobby/game_texts.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "handhistory/model/amounts.h"

namespace handhistory {
namespace {

using app::FillTerm;
using app::GetChipsUnit;
using engine::Terms;
using packets::_e_currency;
using packets::int64;

constexpr int kSitAndGo = 1, kTournament = 2, kPickAndGo = 3, kChipTournament = 10;

// Several types share a term: 101 and 103, 102 and 106, 104 and 105. A type that is not listed
// gets an empty text from KindText.
constexpr std::pair<int, const char*> kKindTerms[] = {
    {kSitAndGo, "common_sng"},
    {kTournament, "common_tournament"},
    {kPickAndGo, "common_png"},
    {kChipTournament, "common_tournament"},
    {101, "common_nlh"},
    {102, "common_tap_omaha"},
    {103, "common_nlh"},
    {104, "lobbytitle_list_sub_aof"},
    {105, "lobbytitle_list_sub_aof"},
    {106, "common_tap_omaha"},
};

// Formats the two halves of a text such as "100/200" separately. With no slash, or more than one
// as in "50/100/200", the text is returned as it came.
std::string BlindsText(std::string_view stakes) {
    if (std::ranges::count(stakes, '/') != 1) return std::string(stakes);
    const size_t slash = stakes.find('/');
    return GetChipsUnit(ReadAmount(stakes.substr(0, slash), AmountIn::Digits)) + '/' +
           GetChipsUnit(ReadAmount(stakes.substr(slash + 1), AmountIn::Digits));
}

// Adds the money to the ticket's name. Below 1, or in a currency that is neither gold nor chips,
// the name stands alone. Tickets count as gold here.
std::string TicketText(const GameRecord& game, int64 money) {
    const bool gold = game.currency == _e_currency::gold || game.currency == _e_currency::ticket;
    const bool chips =
        game.currency == _e_currency::poker_chip || game.currency == _e_currency::poker_chip_ticket;
    if (money < 1 || !(gold || chips)) return game.str_info;
    return game.str_info + " + " + FillTerm(gold ? "common_int_coin" : "4005_title", GetChipsUnit(money));
}

}  // namespace

bool IsRingGame(const GameRecord& game) { return game.game_type >= 101 && game.game_type <= 106; }

std::string KindText(const GameRecord& game) {
    for (const auto& [type, term] : kKindTerms)
        if (type == game.game_type) return Terms::Text(term);
    return {};
}

std::string StakeText(const GameRecord& game) {
    if (IsRingGame(game)) return game.table_nm.empty() ? "" : BlindsText(game.stake_info);
    if (game.game_type != kPickAndGo) return {};
    return FillTerm(game.png_is_allin ? "handhistory_blindallin" : "handhistory_bae", game.png_multiple);
}

// Only the two tournament types know the running state, a rank of -1, and the suffix for
// mtt_block.
std::string RankText(const GameRecord& game, const char* running_term) {
    if (IsRingGame(game)) return "-";
    const std::string place = FillTerm("handhistory_netc", game.rank);
    if (game.game_type == kSitAndGo || game.game_type == kPickAndGo) return place;
    if (game.game_type != kTournament && game.game_type != kChipTournament) return {};
    if (game.rank == -1) return Terms::Text(running_term);
    return game.mtt_block ? place + Terms::Text("krv_sitout_block_histroy_result") : place;
}

std::string TitleText(const GameRecord& game) {
    if (IsRingGame(game)) return fmt::format("{} ({})", game.table_nm, BlindsText(game.stake_info));
    if (game.game_type != kPickAndGo) return game.table_nm;
    return fmt::format("{} {}x{}", Terms::Text("common_png"), game.table_nm, game.png_multiple);
}

GameResult ResultOf(const GameRecord& game) {
    using Tone = GameResult::Tone;
    // Amounts in poker_chip are taken as they are, others are divided by 100. Each part is cut to
    // whole units by itself: a winloss of 12345 and a jackpot of 5000 in gold give 123 + 50 = 173.
    const int64 unit = game.currency == _e_currency::poker_chip ? 1 : 100;
    const int64 total = game.winloss / unit + std::max<int64>(game.bad_beat_jackpot_prize, 0) / unit;
    const int64 bounty = game.is_bounty_tour ? game.bounty_winloss / unit : 0;
    const auto parts = [&](int64 prize) {
        return FillTerm("handhistory_reward_bounty", GetChipsUnit(prize), GetChipsUnit(bounty));
    };

    if (total < 0) return {'-' + GetChipsUnit(-total), Tone::Lost};
    if (game.game_type == 101 || game.game_type == 103) return {GetChipsUnit(total), Tone::Won};
    // A prize with a name shows the total beside that name, so the bounty line gives the prize as
    // 0.
    if (!game.str_info.empty()) return {TicketText(game, total), Tone::Won, bounty != 0 ? parts(0) : ""};
    if (total == 0 && bounty == 0) return {"-"};
    // In a bounty tournament with gold, a winloss of 50000 and a bounty of 20000 give 700 as the
    // text, and 500 and 200 as its parts.
    return {GetChipsUnit(total + bounty), Tone::Won, game.is_bounty_tour ? parts(total) : ""};
}

}  // namespace handhistory
