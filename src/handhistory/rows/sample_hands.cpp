/*
 * Makes up hands whose figures add up, for drawing the history screens. SampleAllIn builds one
 * complete hand, and MakeSampleHand starts from it and changes only what the chosen case needs, so
 * a change to the base hand reaches every case.
 */
#include "handhistory/rows/sample_hands.h"

#include "app/signal_manager.h"
#include "app/text/hands.h"
#include "net/packets/lobby/shared/account.h"

namespace handhistory {
namespace {

using app::GetCardIndex;
using Did = Action::Kind;

constexpr int32 kSampleFlush = 11005, kSampleTrips = 11007;

// A set against a flush draw, all in on the flop.
Hand SampleAllIn() {
    Hand hand;
    hand.number = 84'210'336;
    hand.game_type = int32(packets::_e_si_no::HO_NORMAL);
    hand.viewer = 1;
    hand.time = engine::ReadDate("2025-03-14 12:08:45");
    hand.small_blind = 100;
    hand.big_blind = 200;
    hand.table_number = "7";
    hand.players = {{1, "Marlowe", 1001, {}, "KR", GetCardIndex("Ah Kh")},
                    {2, "Wolfgang the Bold", 1002, {}, "JP"},
                    {3, "Sable", 1003, packets::_e_client_label(2), "KR", GetCardIndex("9s 9d")},
                    {4, "Nadia", 1009, {}, "JP"}};
    hand.antes = 200;
    hand.blinds = {{2, Did::SmallBlind, 100}, {3, Did::BigBlind, 200}, {4, Did::Straddle, 400}};
    hand.board = GetCardIndex("9h 4h Qc 2s 7h");
    // The pots follow from the actions: antes of 200 and blinds of 100, 200 and 400 make 900, the
    // raise of 1200 and the call of 1000 make 3100, and the flop's 2000, 18,750 and 16,750 bring
    // it to 40,600.
    hand.rounds = {
        {{true, 900, {}, {{1, Did::Raise, 1200}, {2, Did::Fold}, {3, Did::Call, 1000}, {4, Did::Fold}}},
         {true,
          3100,
          GetCardIndex("9h 4h Qc"),
          {{3, Did::Check}, {1, Did::Bet, 2000}, {3, Did::AllIn, 18'750}, {1, Did::Call, 16'750, 2}},
          {{3, false, 74'44}}},
         {true, 40'600, GetCardIndex("9h 4h Qc 2s")},
         {true, 40'600, hand.board}}};
    hand.showdown = {3, 1};
    ActionUserInfo& own = hand.players.front();
    own.won = true;
    own.win = 40'600;
    // The 40,600 won less 20,000 paid in: 50 of the antes, 1200 before the flop and 18,750 on it.
    own.change = 20'600;
    own.made = {kSampleFlush, "A"};
    return hand;
}

}  // namespace

Hand MakeSampleHand(SampleHand which) {
    Hand hand = SampleAllIn();
    hand.number += int(which);
    ActionUserInfo& own = hand.players.front();
    switch (which) {
        case SampleHand::AllIn:
            hand.players[2].insurance = Insurance{.premium = 2500, .payout = 8000};
            break;
        case SampleHand::RunTwice:
            // Both runs share the flop, where the all-in came, and each pays half of 40,600. User
            // 1 wins just the first, so 20,300 less the 20,000 paid in leaves a change of 300.
            hand.runs = {{hand.board, {{1, 20'300, own.made}}},
                         {GetCardIndex("9h 4h Qc 5d Jc"), {{3, 20'300, {kSampleTrips, "9"}}}}};
            own.win = 20'300;
            own.change = 300;
            break;
        case SampleHand::BadBeatJackpot:
            using Role = BadBeatShare::Role;
            // The bad-beat row shows one amount for all Rest shares, so these two are equal.
            hand.bad_beat_jackpot = {{3, Role::Winner, 4'280'000},
                                     {1, Role::Opponent, 2'140'000},
                                     {2, Role::Rest, 428'000},
                                     {4, Role::Rest, 428'000}};
            break;
        case SampleHand::AllInOrFold:
            // ShowdownTypeOf goes by the game type, so the jackpot and bingo amounts need this to
            // be seen.
            hand.game_type = int32(packets::_e_si_no::HO_AOF);
            own.jackpot = 1'250'000;
            own.bingo = 6000;
            break;
    }
    return hand;
}

void SendSamplePortraits() {
    app::SignalManager::Instance()->EmitGetUserImg(packets::List<packets::_s_user_img_data>{
        {0, 1, "avata_01"}, {1, 2, "avata_02"}, {2, 3, "avata_03"}, {3, 4, "avata_04"}});
}

}  // namespace handhistory
