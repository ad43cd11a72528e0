#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// The slot machines. Entering one gives the play its uuid, which everything after it carries. A bit is a
// credit of the machine: inplay_bit is its balance as the server gave it last, verify_coin the balance that
// the client shows. res_json holds the machine's own data.
namespace packets {

// Machines

ENUM(_e_slot_icon_type, uint8, none = 0, New = 1, Featured = 2, Hot = 3, Normal = 4)

ENUM(_e_slot_poster_type, uint8, none = 0, Basic = 1, Special = 2)

// slot_vertical: 1 is upright.
struct _s_slot_info {
    uint32 slot_id{};
    string slot_title;
    _e_slot_icon_type slot_icon_type{};
    _e_slot_poster_type slot_poster_type{};
    bool is_maintenance{};
    bool is_jackpot{};
    uint64 jackpot{};
    int32 slot_vertical{};
    FIELDS(slot_id, slot_title, slot_icon_type, slot_poster_type, is_maintenance, is_jackpot, jackpot,
           slot_vertical)
};

struct P_SLOT_INFO_LIST_REQ : BothWays<Request<106, 1201>> {
    uint64 user_no{};
    FIELDS(user_no)
};

struct P_SLOT_INFO_LIST_RES : BothWays<Reply<106, 1202>> {
    _e_lcs_err_t err{};
    uint32 last_play_slot_no{};
    List<_s_slot_info> slot_infos;
    FIELDS(err, last_play_slot_no, slot_infos)
};

// The list has changed: ask for it again.
struct P_SLOT_INFO_LIST_RENEWAL_INFO : BothWays<Push<106, 1218>> {
    int32 dummy{};
    FIELDS(dummy)
};

// One play

struct P_SLOT_ENTER_REQ : BothWays<Request<106, 1203>> {
    uint64 user_no{};
    uint32 slot_id{};
    FIELDS(user_no, slot_id)
};

struct P_SLOT_ENTER_RES : BothWays<Reply<106, 1204>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    uint64 inplay_bit{};
    string uuid;
    string res_json;
    FIELDS(err, user_no, slot_id, inplay_bit, uuid, res_json)
};

// Moves poker chips from the account into the machine.
struct P_SLOT_BUYIN_REQ : BothWays<Request<106, 1205>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 deposit_pokerchip{};
    FIELDS(user_no, slot_id, uuid, deposit_pokerchip)
};

struct P_SLOT_BUYIN_RES : BothWays<Reply<106, 1206>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 deposit_pokerchip{};
    uint64 inplay_bit{};
    uint64 after_pokerchip{};
    uint32 pokerchip_seq{};
    FIELDS(err, user_no, slot_id, uuid, deposit_pokerchip, inplay_bit, after_pokerchip, pokerchip_seq)
};

// Chooses the total bet of a spin.
struct P_SLOT_BET_REQ : BothWays<Request<106, 1207>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 inplay_bit{};
    uint64 bet_bit{};
    FIELDS(user_no, slot_id, uuid, inplay_bit, bet_bit)
};

struct P_SLOT_BET_RES : BothWays<Reply<106, 1208>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 inplay_bit{};
    uint64 bet_bit{};
    string res_json;
    FIELDS(err, user_no, slot_id, uuid, inplay_bit, bet_bit, res_json)
};

ENUM(_e_spin_mode_type, uint8, none = 0, Normal = 1, Quick = 2, Turbo = 3)

// buy names a feature that the player buys for buy_coin. bet_per_line is 0 where all ways pay. is_maxbet:
// the balance will not do for another spin. The cheat_ fields force a result on test servers.
struct P_SLOT_SPIN_REQ : BothWays<Request<106, 1209>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 inplay_bit{};
    uint64 bet_bit{};
    uint64 verify_coin{};
    string buy;
    uint64 buy_coin{};
    int32 cheat_id{};
    List<uint32> cheat_syms;
    uint64 select_line{};
    uint64 bet_per_line{};
    uint32 bet_per_line_index{};
    bool is_autospin{};
    _e_spin_mode_type spin_mode_type = _e_spin_mode_type::Normal;
    bool is_maxbet{};
    FIELDS(user_no, slot_id, uuid, inplay_bit, bet_bit, verify_coin, buy, buy_coin, cheat_id, cheat_syms,
           select_line, bet_per_line, bet_per_line_index, is_autospin, spin_mode_type, is_maxbet)
};

// Which piece of its result a reply to a spin carries; start_end is the whole.
ENUM(_e_state, int32, none = 0, start = 1, proceeding = 2, end = 3, start_end = 4)

struct P_SLOT_SPIN_RES : BothWays<Reply<106, 1210>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 inplay_bit{};
    uint64 bet_bit{};
    uint64 verify_coin{};
    string buy;
    uint64 buy_coin{};
    uint64 after_bit{};
    string res_json;
    _e_state state{};
    FIELDS(err, user_no, slot_id, uuid, inplay_bit, bet_bit, verify_coin, buy, buy_coin, after_bit, res_json,
           state)
};

// The player has picked an option that the machine offered.
struct P_SLOT_CHOICE_REQ : BothWays<Request<106, 1211>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    int32 choice = -1;
    uint64 inplay_bit{};
    uint64 verify_coin{};
    int32 cheat_id{};
    FIELDS(user_no, slot_id, uuid, choice, inplay_bit, verify_coin, cheat_id)
};

struct P_SLOT_CHOICE_RES : BothWays<Reply<106, 1212>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    int32 choice = -1;
    uint64 inplay_bit{};
    uint64 verify_coin{};
    uint64 after_bit{};
    string res_json;
    FIELDS(err, user_no, slot_id, uuid, choice, inplay_bit, verify_coin, after_bit, res_json)
};

// An action of the machine's own.
struct P_SLOT_SPECIAL_REQ : BothWays<Request<106, 1213>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    string act;
    uint64 inplay_bit{};
    uint64 verify_coin{};
    List<uint64> extras;
    int32 cheat_id{};
    FIELDS(user_no, slot_id, uuid, act, inplay_bit, verify_coin, extras, cheat_id)
};

struct P_SLOT_SPECIAL_RES : BothWays<Reply<106, 1214>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    string act;
    uint64 inplay_bit{};
    uint64 verify_coin{};
    uint64 after_bit{};
    string res_json;
    FIELDS(err, user_no, slot_id, uuid, act, inplay_bit, verify_coin, after_bit, res_json)
};

struct P_SLOT_LEAVE_REQ : BothWays<Request<106, 1215>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    FIELDS(user_no, slot_id, uuid)
};

struct P_SLOT_LEAVE_RES : BothWays<Reply<106, 1216>> {
    _e_lcs_err_t err{};
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    uint64 after_pokerchip{};
    uint32 pokerchip_seq{};
    FIELDS(err, user_no, slot_id, uuid, after_pokerchip, pokerchip_seq)
};

ENUM(_e_un_proceed_msg_type, uint8, none = 0, Delete = 1, Maintenance = 2)

// The play cannot go on.
struct P_SLOT_UN_PROCEED_INFO : BothWays<Push<106, 1217>> {
    uint64 user_no{};
    uint32 slot_id{};
    string uuid;
    _e_un_proceed_msg_type msg_type{};
    FIELDS(user_no, slot_id, uuid, msg_type)
};

// Loss limit

struct P_SLOT_LOSS_LIMIT_REQ : BothWays<Request<106, 1219>> {
    uint64 user_no{};
    FIELDS(user_no)
};

struct P_SLOT_LOSS_LIMIT_RES : BothWays<Reply<106, 1220>> {
    _e_loss_limit_type loss_limit_type{};
    int64 loss_std{};
    string loss_limite_block_end_date;
    FIELDS(loss_limit_type, loss_std, loss_limite_block_end_date)
};

struct P_SLOT_LOSS_LIMIT_INFO : BothWays<SameFields<P_SLOT_LOSS_LIMIT_RES, Push<106, 1221>>> {};

}  // namespace packets
