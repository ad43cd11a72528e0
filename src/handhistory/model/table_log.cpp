/*
 * Builds a Hand from the rows of the game server's log. Read sends a row by its log code to the
 * method for it; rows about a player go through About, which looks up the seat and notes the
 * position before the details are read. Sums of what came back from the pots and of the forced
 * bets are kept on the way and handed out after the last row. A hand that was run several times
 * has a result row for each run, and these add up in the same player.
 */
#include <map>

#include "handhistory/model/amounts.h"
#include "handhistory/model/hand_builder.h"
#include "handhistory/model/read_hand.h"

namespace handhistory {
namespace {

using TableRow = packets::P_Hnd_Hst_Data::_s_data;

// Looked up by subCode_2. A code that isn't here leaves the action with its default kind, which a
// straddle row then replaces.
constexpr std::pair<Sub, Action::Kind> kTableActions[] = {
    {Sub::action_blind_sb, Action::Kind::SmallBlind},
    {Sub::action_blind_bb, Action::Kind::BigBlind},
    {Sub::action_blind_post, Action::Kind::Post},
    {Sub::action_fold, Action::Kind::Fold},
    {Sub::action_check, Action::Kind::Check},
    {Sub::action_call, Action::Kind::Call},
    {Sub::action_bet, Action::Kind::Bet},
    {Sub::action_raise, Action::Kind::Raise},
    {Sub::action_allin, Action::Kind::AllIn},
};

// Two blanks in a row have an empty word between them.
std::vector<std::string> WordsOf(std::string_view text) {
    std::vector<std::string> words;
    // After the last word blank is npos, and npos + 1 is 0, so nothing is removed and the loop
    // ends. An empty text gives one empty word.
    for (size_t blank = 0; blank != text.npos; text.remove_prefix(blank + 1)) {
        blank = text.find(' ');
        words.emplace_back(text.substr(0, blank));
    }
    return words;
}

// "+1,500 150000 0": the change of the stack, what came back from the pots, and bad-beat care. Or the change
// alone.
struct ResultAmounts {
    explicit ResultAmounts(std::string_view text) {
        const std::vector<std::string> words = WordsOf(text);
        change = ReadHundredths(text);
        // Anything but three words leaves returned, care and won at their defaults, with only the
        // change read.
        if (words.size() != 3) return;
        returned = ReadAmount(words[1], AmountIn::Digits);
        care = ReadAmount(words[2], AmountIn::Digits);
        // With a dead small blind, the big one can win nothing but its own chips.
        const bool fold_win = words[0].starts_with('+') && ReadHundredths(words[0], AmountIn::Digits) == 0;
        // The plus sign decides when nothing was gained: "+0 0 0" is a win, "0 0 0" is not.
        won = fold_win || ReadHundredths(words[1], AmountIn::Digits) > 0;
    }

    int64 change = 0;              // in hundredths
    int64 returned = 0, care = 0;  // as sent
    bool won = false;
};

// Serves one hand, as its sums are not reset.
class TableLogReader : HandBuilder {
public:
    TableLogReader(int64 number, int32 game_type, int64 viewer) : HandBuilder(number, game_type, viewer) {}

    Hand Read(const packets::P_Hnd_Hst_Data& record) {
        for (const TableRow& row : record.data_list) Read(row);
        for (ActionUserInfo& player : hand_.players) player.win = WholeUnits(returned_[player.user_no]);
        // The marker's own pot may lack the antes or a straddle.
        hand_.rounds.front().pot = (antes_ + blinds_) / 100;
        return Finish();
    }

private:
    void Read(const TableRow& row) {
        switch (row.logCode) {
            case Log::hnd_hst_card_title:
            case Log::hnd_hst_ofc_title:
                return ReadTitle(row);
            case Log::hnd_hst_card_table_state:
                // The marker's text is split over two fields here, and the pot comes with the row
                // instead of being summed up. The result isn't needed, since the log code has
                // already sent the row here.
                PassMarker(row.subCode_1, row.str_1 + ' ' + row.str_2,
                           ReadAmount(row.str_3, AmountIn::Digits));
                return;
            case Log::hnd_hst_card_user_img_Info:
                return ReadLabels(row.str_1);
            case Log::hnd_hst_card_detail:
            case Log::hnd_hst_card_detail_straddle:
                return About(row, &TableLogReader::ReadAction);
            case Log::hnd_hst_card_detail_aii:
                return About(row, &TableLogReader::ReadInsurance);
            case Log::hnd_hst_card_detail_bcc:
                return About(row, &TableLogReader::ReadCare);
            case Log::hnd_hst_card_summary:
                return About(row, &TableLogReader::ReadResult);
            case Log::hnd_hst_card_summary_aii:
                return About(row, &TableLogReader::ReadInsuranceResult);
            case Log::hnd_hst_card_summary_rit_1:
            case Log::hnd_hst_card_summary_rit_2:
            case Log::hnd_hst_card_summary_rit_3:
                return About(row, &TableLogReader::ReadRunResult);
            case Log::hnd_hst_ofc_summary:
                return About(row, &TableLogReader::ReadOpenFaceResult);
            default:
                if (IsBadBeatShare(row.logCode)) About(row, &TableLogReader::ReadBadBeatShare);
        }
    }

    // This log has no rows for the seats: a player is there from the first row about them. Behind the
    // nickname stands a mark for the viewer's rows, which the user number tells as well.
    void About(const TableRow& row, void (TableLogReader::*read)(const TableRow&, ActionUserInfo&)) {
        // The nickname ends at the first blank; without one, the whole text is taken.
        ActionUserInfo* player =
            Seat(row.user_no, std::string_view(row.str_1).substr(0, row.str_1.find(' ')));
        if (!player) return;
        // Relies on the position codes standing from btn to co in the enumeration. Another code
        // here leaves the position as it was.
        if (row.subCode_1 >= Sub::seat_pos_btn && row.subCode_1 <= Sub::seat_pos_co)
            player->position = int32(row.subCode_1);
        (this->*read)(row, *player);
    }

    void ReadTitle(const TableRow& row) {
        hand_.time = engine::ReadDate(row.str_1, engine::Zone::Korea);
        ReadStakes(row.str_2);
        hand_.table_number = row.str_3;
        hand_.tournament_number = row.str_4;
    }

    void ReadAction(const TableRow& row, ActionUserInfo&) {
        // An ante goes only into the sum for the first pot and isn't listed as an action.
        if (row.subCode_2 == Sub::action_ante)
            return Add(antes_, ReadHundredths(row.str_2, AmountIn::Digits));
        Action action{row.user_no};
        for (const auto& [code, kind] : kTableActions)
            if (code == row.subCode_2) action.kind = kind;
        if (action.HasAmount()) action.amount = ReadAmount(row.str_2);

        const bool straddle = row.logCode == Log::hnd_hst_card_detail_straddle;
        if (straddle) {
            // A straddle row has its amount in str_3 and may have words in str_2, so the kind and
            // amount from above are replaced.
            const bool no_look = row.str_2.find("no_look_allin") != row.str_2.npos;
            action.kind = no_look ? Action::Kind::NoLookAllIn : Action::Kind::Straddle;
            action.amount = ReadAmount(row.str_3);
        } else {
            action.time_chips = TimeChipsIn(row.str_4);
        }
        if (action.IsBlind()) {
            hand_.blinds.push_back(action);
            // Taken from the same field as the amount, but in hundredths: 50 and 150 make a first
            // pot of 2, where dividing each first would give 1.
            Add(blinds_, ReadHundredths(straddle ? row.str_3 : row.str_2));
        }
        AddAction(action);
    }

    void ReadInsurance(const TableRow& row, ActionUserInfo&) {
        const Insurance terms{.premium = ReadAmount(row.str_2),
                              .mandatory = ReadAmount(row.str_5),
                              .outs = row.str_3,
                              .odds = row.str_4};
        AddAction({row.user_no, Action::Kind::Insurance, terms.premium, 0, terms});
    }

    void ReadCare(const TableRow& row, ActionUserInfo&) {
        // Any text but exactly "accept" counts as declined.
        AddCareDecision(row.user_no, row.str_2 == "accept", row.str_3);
    }

    void ReadInsuranceResult(const TableRow& row, ActionUserInfo& player) {
        player.insurance = {.premium = ReadAmount(row.str_2), .payout = ReadAmount(row.str_3)};
    }

    void ReadBadBeatShare(const TableRow& row, ActionUserInfo&) {
        AddBadBeatShare(row.logCode, row.user_no, row.str_2);
    }

    // What the result of a whole hand and that of one run have in common.
    ResultAmounts ReadCardsAndAmounts(const TableRow& row, ActionUserInfo& player) {
        const ResultAmounts amounts(row.str_4);
        // Once folded, a player stays folded, whatever later run rows say; the tests below depend
        // on it.
        player.folded |= row.subCode_2 == Sub::hand_fold;
        if (!row.str_2.empty()) player.cards = ReadCards(row.str_2, kMostHoleCards);
        // A winning row sets the hand, a losing one only while the player hasn't won yet. So after
        // a won first run, a lost second run doesn't replace the winning hand.
        if (!player.folded && (amounts.won || !player.won)) player.made = {int32(row.subCode_2), row.str_5};
        player.won |= amounts.won && !player.folded;
        if (in_showdown_ && !player.folded) AddToShowdown(row.user_no);
        return amounts;
    }

    void ReadResult(const TableRow& row, ActionUserInfo& player) {
        const ResultAmounts amounts = ReadCardsAndAmounts(row, player);
        // Only a longer board replaces the stored one, so a row that shows fewer cards can't cut
        // it short.
        if (const Cards board = ReadCards(row.str_3, kBoardCards); board.size() > hand_.board.size())
            hand_.board = board;
        // Assigned, while ReadRunResult adds: this row tells the result of the whole hand.
        returned_[row.user_no] = amounts.returned;
        player.change = amounts.change / 100;
        player.care = WholeUnits(amounts.care);
        player.jackpot = WholeUnits(ReadAmount(row.str_6));
        player.bingo = WholeUnits(ReadAmount(row.str_7));
        player.bounty = WholeUnits(ReadAmount(row.str_8));
        if (row.user_no == hand_.viewer) hand_.viewer_was_cared_for = amounts.care > 0;
    }

    void ReadRunResult(const TableRow& row, ActionUserInfo& player) {
        // The run codes must follow each other: rit_1 gives 0 and rit_3 gives 2.
        const auto run = size_t(int(row.logCode) - int(Log::hnd_hst_card_summary_rit_1));
        const ResultAmounts amounts = ReadCardsAndAmounts(row, player);
        if (!row.str_3.empty()) RunAt(run).board = ReadCards(row.str_3, kBoardCards);
        Add(returned_[row.user_no], amounts.returned);
        Add(run_changes_[row.user_no], amounts.change);
        // The sum is divided, not its parts: two runs of +150 hundredths each make 3, not 2.
        player.change = run_changes_[row.user_no] / 100;
        // Here a run counts as won if something came back from the pots, whatever the sign of the
        // change.
        if (amounts.returned > 0)
            AddRunWin(run, {row.user_no, WholeUnits(amounts.returned), {int32(row.subCode_2), row.str_5}});
    }

    void ReadOpenFaceResult(const TableRow& row, ActionUserInfo& player) {
        constexpr size_t kPlacedCards = 17;  // with those that were thrown away
        const std::vector<std::string> fantasy = WordsOf(row.str_5);
        const auto says_yes = [&](size_t i) {
            // A missing word means no, so an empty text gives false for both flags.
            return i < fantasy.size() && fantasy[i].find('1') != std::string::npos;
        };
        // Read as a plain amount, not in hundredths, so nothing is divided here.
        player.change = ReadAmount(row.str_2);
        player.open_face = {ReadCards(row.str_3, kPlacedCards), WordsOf(row.str_4),
                            row.subCode_2 == Sub::ofc_hand_foul, says_yes(0), says_yes(1)};
        if (in_showdown_) AddToShowdown(row.user_no);
    }

    std::map<int64, int64> returned_;  // by user, as sent
    // In hundredths, so that fractions add up
    std::map<int64, int64> run_changes_;
    int64 blinds_ = 0;
};

}  // namespace

Hand ReadTableHand(const packets::P_Hnd_Hst_Data& record, int32 game_type, int64 viewer) {
    return TableLogReader(record.stage_no, game_type, viewer).Read(record);
}

}  // namespace handhistory
