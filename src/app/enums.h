/*
 * Declares plain int enumerations, with nothing that acts on them.
 */
#pragma once

#include "net/packets/core/enumeration.h"

// Enumerations that many screens share.
namespace app {

// Numbers count up from 0 unless the first value says otherwise: with EN = 1, KO is 4, and with
// None = -1, Gold is 0. A value put in the middle renumbers those behind it, so check stored
// numbers, casts and comparisons by order first.
ENUM(SiteType, int, TQN, KRV, KRV_Global, China)
ENUM(BuildType, int, NONE, ONE_STORE)

ENUM(Language, int, EN = 1, TC, SC, KO, JP)
ENUM(MoneyType, int, None = -1, Gold, Club_Chip, Jewel, Tournament, Poker_Chip)

ENUM(GameType, int, NLH, PLO, OFC, SNG, PNG, NLH_SE, AOF, AOF_SE, PLO_SE, NONE)
ENUM(BettingType, int, None, NoLimit, PotLimit, FixedLimit, AllInOrFold)
ENUM(SeatRingType, int, None = -1, HeadsUp, ThreeMax, FourMax, SixMax, FullRing, HeadsUpAof, Max)
ENUM(RunItTwiceBoard, int, First, Second, Third, Max)
ENUM(Street, int, None, PreFlop, Flop, Turn, River)
ENUM(Action, int, None, Fold, Check, Call, Bet, Raise, Post, PostSB, PostBB, Muck, Show, Ante)
ENUM(PostType, int, SmallBlind, BigBlind, Ante)

ENUM(BOOKMARK_KIND, int, MTT, NLH, SNG, PNG, NLHCHIP, MTTCHIP, AOF, AOFCHIP, PLO, PLOCHIP)
ENUM(LOADING_STATE, int, INIT, LOADING, MTT_NOLIST, RINGGAME_NOLIST, SLOT_NOLIST, RANKING_NOLIST,
     RANKING_HISTORY_NOLIST, RANKING_NOINFO, EVENT_NOLIST, EVENT_HISTORY_NOLIST, NEWS_NOLIST, TV_NOLIST,
     COMPLETE)

}  // namespace app
