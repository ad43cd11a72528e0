#pragma once

#include "net/packets/core/enumeration.h"
#include "net/packets/core/types.h"

// Enumerations that packets of several segments carry.
namespace packets {

// The game kind of a game-server table. 1xx are ring games, 2xx tournaments.
ENUM(_e_si_no, uint16, none = 0, HO_NORMAL = 101, OM_NORMAL = 102, HO_SECOND = 103, HO_AOF = 104,
     HO_AOF_SECOND = 105, OM_SECOND = 106, HO_TOURNEY = 201, OM_TOURNEY = 202, HO_TOURNEY_PNG = 203,
     HO_TOURNEY_SECOND = 204, OM_TOURNEY_SECOND = 205, GNG_SLOT_SECOND = 301)

// How fast a tournament's blind levels rise.
ENUM(_e_bliend_up_speed, int32, none = 0, normal = 1, turbo = 2, hyper_turbo = 3)

// The betting limit of a table.
ENUM(_e_game_limit, uint8, none = 0, normal = 1, no_limit = 2, pot_limit = 3)

// The game variant of a table.
ENUM(_e_game_option, uint8, none = 0, normal = 1, allin_or_fold = 2, progressive = 3)

// The currency or kind of an amount, prize or price.
ENUM(_e_currency, uint8, none = 0, gold = 11, tq_chip = 12, ticket = 13, merchandise = 14, jewel = 15,
     reword_point = 16, lum_bra_cash = 17, poker_chip = 18, poker_chip_ticket = 19, time_chip = 20,
     coupon = 90)

// The label shown with a player.
ENUM(_e_client_label, uint8, none = 0, _e_client_labelregular = 1, _e_client_labelTeamPro = 2,
     _e_client_labelAmbassador = 3, _e_client_labelPartners = 4, _e_client_labelInfluencer = 5,
     _e_client_labelStreamer = 6)

// The state of a player's loss limit.
ENUM(_e_loss_limit_type, int32, none = 0, Access = 1, arrival = 2, Excess = 3, mirandel_Excess = 4)

// The period of a mission.
ENUM(_e_mission_type, uint8, none = 0, daily = 1, weekly = 2, special = 3)

// Which play counts for a mission.
ENUM(_e_mission_rule, uint8, none = 0, NLH = 101, PLO = 102, AOF = 103, PNG = 104, OFC = 151, mtt = 2,
     sng = 3, live = 4, tv = 5, etc = 6)

// The client's operating system and distribution.
ENUM(_e_os_t, uint8, none = 0, android = 11, android_APK = 12, ios = 21, ios_enterprise = 22, pc = 31,
     web = 41)

// The client platform or store.
ENUM(_e_platform, uint8, none = 0, android = 1, ios = 2, pc = 3, web = 4, android_apk = 11,
     ios_enterprise = 12, one_store = 21, pc_cocos = 22, currency_transfer = 99)

// The category of a ranking.
ENUM(_e_ranking_rank_type, uint8, _none_ = 0, _ring_nlh_ = 1, _mtt_ = 2, _mtt_event_ = 3, _ring_event_ = 4,
     _rake_race_ = 5, _ring_plo_ = 6)

// The kind of a ranking reward.
ENUM(_e_ranking_reward_item_type, uint8, _none_ = 0, _trophy_ = 1, _medal_ = 2, _badge_ = 3, _frame_ = 4,
     _gold_ = 11, _ticket_ = 13)

// What a pop-up of the lobby shows.
ENUM(popuplist, uint8, none = 0, gold_transfer = 1, daily_bonus = 2, ranking_board = 3,
     new_user_package_reward = 4, attendance_reward = 5, vip_reward = 6, vip_level_change = 7,
     first_purchase = 8, allin_guard = 9, daily_money = 10, premium_daily_reward = 11, package_event = 12,
     shark_road_special_product = 13, allin_reward_info = 20, allin_reward_end = 21, shark_road_mission = 200)

namespace tour {

// The kind of tournament.
ENUM(_e_tour_type, uint8, none = 0, sng_game = 1, mtt_game = 2, png_game = 3, mtt_game_poker_chip = 10)

// A tournament's state.
ENUM(_e_state, uint8, none = 0, view = 1, reg = 2, play = 3, end = 4, crash = 5, unjoin = 6, stop = 7,
     pause = 8, wait = 12, max = 13)

// Late registration: open for a time, or up to a blind level.
ENUM(_e_lr_state, uint8, none = 0, time = 1, blind = 2, end = 3)

}  // namespace tour

}  // namespace packets
