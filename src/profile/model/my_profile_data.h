#pragma once

#include "net/packets/core/record.h"

namespace profile {

using packets::int32;
using packets::int64;

// How a player does in one kind of game, or at the slot machines. Percentages are whole, 0 to 100; amounts
// come as servers store them: gold in hundredths, everything else in whole units.
struct MyProfileData {
    int32 _siNum = 0;  // which game: see game_kinds.h
    int32 _hand = 0;
    int64 _biggest = 0;  // the biggest pot won
    int32 _winrate = 0;  // in tournaments: how many were won, of _wint
    int32 _wint = 0;
    int64 _total_prize = 0;
    int32 _besthand = 0;    // by the codes of app::GetHandString
    std::string _bestHand;  // "As Ks Qs Js Ts"
    int32 _vpip = 0, _per = 0, _cbet = 0, _3bet = 0, _wtsd = 0, _wmsd = 0;

    // All-in or fold: moves, and how many hands of each category went all in.
    int32 _aof_allin = 0, _aof_ats = 0, _aof_fold = 0, _aof_fta = 0;
    int32 _aof_hand_premium = 0, _aof_hand_pockets = 0, _aof_hand_high = 0, _aof_hand_suitedconnectors = 0,
          _aof_hand_suitedgappers = 0, _aof_hand_other = 0;
    int64 _aof_jackpot_prize = 0;
    int32 _aof_jackpot_cnt = 0;
    int64 _aof_bingo_prize = 0;
    int32 _aof_bingo_cnt = 0;

    int32 _slot_total_spin = 0;
    int64 _slot_total_prize = 0;
    int64 _slot_max_prize = 0;
    int32 _slot_jackpot_count = 0;

    int64 _nlh_badbit_jackpot_prize = 0, _plo_badbit_jackpot_prize = 0;
    int32 _nlh_badbit_jackpot_cnt = 0, _plo_badbit_jackpot_cnt = 0;

    // In place of FIELDS: the service has names of its own for them.
    bool Fields(packets::Archive& member) {
        return member("s", _siNum) && member("hand", _hand) && member("biggest", _biggest) &&
               member("winrate", _winrate) && member("wint", _wint) && member("tour_prize", _total_prize) &&
               member("bh", _besthand) && member("bhc", _bestHand) && member("vpip", _vpip) &&
               member("per", _per) && member("cbet", _cbet) && member("bet3", _3bet) &&
               member("wtsd", _wtsd) && member("wmsd", _wmsd) && member("aof_allin", _aof_allin) &&
               member("aof_ats", _aof_ats) && member("aof_fold", _aof_fold) && member("aof_fta", _aof_fta) &&
               member("aof_hand_premium", _aof_hand_premium) &&
               member("aof_hand_pockets", _aof_hand_pockets) && member("aof_hand_high", _aof_hand_high) &&
               member("aof_hand_suitedconnectors", _aof_hand_suitedconnectors) &&
               member("aof_hand_suitedgappers", _aof_hand_suitedgappers) &&
               member("aof_hand_other", _aof_hand_other) && member("aof_jackpot_prize", _aof_jackpot_prize) &&
               member("aof_jackpot_cnt", _aof_jackpot_cnt) && member("aof_bingo_prize", _aof_bingo_prize) &&
               member("aof_bingo_cnt", _aof_bingo_cnt) && member("total_spin_count", _slot_total_spin) &&
               member("total_acc_payout", _slot_total_prize) && member("max_payout", _slot_max_prize) &&
               member("jackpot_count", _slot_jackpot_count) &&
               member("nlh_jackpot_prize", _nlh_badbit_jackpot_prize) &&
               member("plo_jackpot_prize", _plo_badbit_jackpot_prize) &&
               member("nlh_jackpot_cnt", _nlh_badbit_jackpot_cnt) &&
               member("plo_jackpot_cnt", _plo_badbit_jackpot_cnt);
    }
};

}  // namespace profile
