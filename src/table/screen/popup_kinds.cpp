/*
 * Ties each popup to the path it is opened from and to the keys its arguments travel under. Every
 * Show function hands its arguments to one constant Opener, which pairs them with its keys by
 * position. An argument that is added or moved must therefore change in the opener, the function
 * and its declaration alike.
 */
#include "table/screen/popup_kinds.h"

#include "net/packets/web/jackpots.h"
#include "ui/openers/general.h"
#include "ui/popup/opener.h"

namespace table {
namespace {

using namespace ui;
using packets::_e_si_no;
using JackpotUser = std::shared_ptr<const packets::JACKPOT_USER_INFO>;
using BadBeatUser = std::shared_ptr<const packets::BBJ_JACKPOT_USER_INFO>;

constexpr const char* kAofUser = "AOF/popup_instantiate_layer_AOF_JackpotUserDetail_Popup";

const Opener cheat{PopupType::Cheat, "popup_instantiate_layer_cheat", key::Long("gckey")};
const Opener settings{PopupType::InGameShortCutSetting, "popup_instantiate_layer_InGameShortCutSetting",
                      key::Number<_e_si_no>("Type")};
const Opener aof_help{PopupType::AOFHelpPopup, "AOF/popup_instantiate_layer_AOFHelp_Popup",
                      key::Boxed<RingGameList>("curGameType")};
const Opener bad_beat_help{PopupType::BadBeatJackpotHelpPopup, "popup_instantiate_layer_BBJHelp_Popup"};
const Opener aof_user{PopupType::AOFUserDetail, kAofUser, key::Number<_e_si_no>("sino"),
                      key::Boxed<JackpotUser>("info")};
// Same kind and path as aof_user, but with other keys: the popup gets a stage and a flag here, not
// a game and a ready record.
const Opener aof_hand{PopupType::AOFUserDetail, kAofUser, key::Int("stage"), key::Inverted("pokerchip")};
const Opener bad_beat_user{PopupType::BBJUserDetail, "popup_instantiate_layer_BBJ_JackpotUserDetail_Popup",
                           key::Number<_e_si_no>("sino"), key::Boxed<BadBeatUser>("info")};

}  // namespace

void ShowCheatPopup(int64 gcKey) { cheat(gcKey); }
void ShowIngameShortCutSettingPopup(_e_si_no game) { settings(game); }
void ShowAOFHelpPopup(RingGameList curGameType) { aof_help(curGameType); }
void ShowBBJHelpPopup() { bad_beat_help(); }
// The record is taken by value, so moving it on leaves the caller's own pointer intact.
void ShowAOFUserDetailPopup(_e_si_no game, JackpotUser info) { aof_user(game, std::move(info)); }
void ShowAOFUserDetailPopup(int32 stage, bool pokerchip) { aof_hand(stage, pokerchip); }
void ShowBBJUserDetailPopup(_e_si_no game, BadBeatUser info) { bad_beat_user(game, std::move(info)); }

}  // namespace table
