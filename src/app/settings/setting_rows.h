/*
 * Lists the player's settings in one table that other code expands with macros of its own.
 * GameSettings makes a field and an accessor from each row, and the list of document members makes
 * the writer, the reader and the fallback from the same row, so a new row is enough to add a
 * setting. The missing and rule columns are bare names that need a meaning only where an expansion
 * uses them; GameSettings ignores both. Two places in the order matter: "card_setting" comes
 * before the rows that follow it, and "auto_chip_down" marks where the bet presets go in.
 */
#pragma once

#include "app/enums.h"
#include "net/packets/core/enumeration.h"

namespace app {

// The document stores the numbers of these enumerations, so a member put in the middle would
// change what stored settings mean: "trtableimage" starts at 1, which is Red, and "aoftable" at 3,
// Purple. TableType also indexes the list of styles in ClothStyle and must keep its order; None is
// 7, beyond the seven styles, and gets the first one. Variation counts from 1, and another card
// face also needs a higher kLastFace where the members are read. The voices leave a gap between
// their two groups because the random choice puts the number together from hundreds and units.
ENUM(BgmType, int, Random, Bgm1, Bgm2, None)
ENUM(VoiceType, int, M_Voice1 = 100, M_Voice2, M_Voice3, M_Voice4, M_Voice5, M_Voice6, W_Voice1 = 200,
     W_Voice2, W_Voice3, W_Voice4, W_Voice5, W_Voice6)
ENUM(HudType, int, None, VPIP, PFR, CBET, ThreeBET, WMSD, WTSD)
ENUM(HudType_Aof, int, None, ALLIN, ATS, FOLD, FTA)
ENUM(TableType, int, Blue, Red, Green, Purple, MarinBlue, ForestGreen, Gray, None)
ENUM(BTableType, int, BT1, BT2, BT3, None)
ENUM(Variation, int, Variation_0 = 1, Variation_1, Variation_2, Max = 5)  // the card faces

}  // namespace app

// The members of the settings document, in its order. The bet presets stand before "auto_chip_down". Each row
// makes an accessor of the settings. `first` is the value until a document has been loaded, `missing` what
// one without the member means.
//
// Missing: a number; kKept stays as it was; kLikeCards follows "card_setting"; kOnPhones is true on phones
// only; kAnyMusic and kAnyVoice draw lots.
//
// Rule: kPlain; kSeen is something that tables show and must refresh; kCards allows only the faces that there
// are, others mean the missing value or the first face; kOwn is written, but never taken from a document.
//
//  ROW(key, type, accessor, first, missing, rule)
#define SETTING_ROWS(ROW)                                                            \
    ROW("language", Language, GetLanguage, 1, 1, kPlain)                             \
    ROW("notification", bool, IsNotification, 1, 1, kPlain)                          \
    ROW("bgm", bool, IsBGM, 1, 1, kPlain)                                            \
    ROW("sound_effect", bool, IsSoundEffect, 1, 1, kPlain)                           \
    ROW("vibration", bool, IsVibration, 1, 1, kPlain)                                \
    ROW("auto_rebuy", bool, IsAutoRebuy, 1, 1, kPlain)                               \
    ROW("run_it_multi_time", bool, IsShowRIT, 1, 1, kPlain)                          \
    ROW("all_in_insurance", bool, IsAllInInsurance, 1, 1, kPlain)                    \
    ROW("rabbit_hunting", bool, IsRabbitHunting, 1, 1, kPlain)                       \
    ROW("emoji", bool, IsEmoji, 1, 1, kPlain)                                        \
    ROW("card_setting", Variation, GetCardSetting, 1, 1, kCards)                     \
    ROW("card_p", Variation, GetCard_PSetting, 1, kLikeCards, kCards)                \
    ROW("card_s", Variation, GetCard_SSetting, 1, kLikeCards, kCards)                \
    ROW("card_a", Variation, GetCard_ASetting, 1, kLikeCards, kCards)                \
    ROW("card_t", Variation, GetCard_TSetting, 1, kLikeCards, kCards)                \
    ROW("card_t_b", Variation, GetCard_T_BSetting, 2, 2, kCards)                     \
    ROW("card_o", Variation, GetCard_OSetting, 1, kLikeCards, kCards)                \
    ROW("card_to", Variation, GetCard_TOSetting, 1, kLikeCards, kCards)              \
    ROW("card_tob", Variation, GetCard_TOBSetting, 2, 2, kCards)                     \
    ROW("auto_switch_table", bool, IsAutoSwitchTable, 1, kOnPhones, kPlain)          \
    ROW("nightnotification", bool, IsNightNotification, 1, 1, kPlain)                \
    ROW("friendvsnotification", bool, IsFriendNotification, 1, 1, kPlain)            \
    ROW("auto_rebuy_slider_value", int, GetAutoRebuySliderValue, 30, 30, kPlain)     \
    ROW("aof_autorebuy", int, GetAOF_AutoRebuySliderValue, 100, 100, kPlain)         \
    ROW("aof_rebuy", bool, IsAOF_AutoRebuy, 1, 1, kPlain)                            \
    ROW("sound_effect_slider_value", int, GetsoundEffectSliderValue, 30, 30, kPlain) \
    ROW("stradle", bool, IsStradle, 0, 0, kPlain)                                    \
    ROW("hand_o", bool, IsOmahaHandEffect, 1, 1, kPlain)                             \
    ROW("bgm_n", bool, IsBGM_New, 0, 0, kPlain)                                      \
    ROW("voice", bool, IsVoice, 0, 0, kPlain)                                        \
    ROW("bgm_value", int, GetsoundBgmSliderValue, 30, 30, kPlain)                    \
    ROW("voice_value", int, GetsoundVoiceSliderValue, 100, 100, kPlain)              \
    ROW("bgm_ty", BgmType, GetBgmType, 1, kAnyMusic, kPlain)                         \
    ROW("voice_ty", VoiceType, GetVoiceType, 100, kAnyVoice, kPlain)                 \
    ROW("hud_tr", HudType, GetTrHudType, 0, 0, kSeen)                                \
    ROW("hud_type", HudType, GetHudType, 0, 0, kSeen)                                \
    ROW("hud_aof", HudType_Aof, GetAofHudType, 0, 0, kSeen)                          \
    ROW("show_bb_chip", bool, IsShowBBChip, 0, 0, kSeen)                             \
    ROW("show_tr_bb_chip", bool, IsShowTrBBChip, 0, 0, kSeen)                        \
    ROW("chip_aof", bool, IsShowAofBBChip, 0, 0, kSeen)                              \
    ROW("tableimage", TableType, GetTableImageIndex, 0, 0, kSeen)                    \
    ROW("trtableimage", TableType, GetTrTableImageIndex, 1, 1, kSeen)                \
    ROW("aoftable", TableType, GetAofTableImageIndex, 3, 3, kSeen)                   \
    ROW("btable", BTableType, GetTrBTableImageIndex, 0, 0, kSeen)                    \
    ROW("rankeffect", bool, IsShowRankEffect, 1, 1, kPlain)                          \
    ROW("viewcoin_n", bool, IsShowCoin, 0, 0, kPlain)                                \
    ROW("viewflag", bool, IsShowFlag, 0, 0, kSeen)                                   \
    ROW("cd", bool, IsChipDown, 0, 0, kPlain)                                        \
    ROW("cdnum", int, GetChipDownSliderValue, 7, 7, kPlain)                          \
    ROW("r_enterchk", bool, IsShowRingGameEnterCheck, 1, 1, kPlain)                  \
    ROW("t_enterchk", bool, IsShowTournamentGameEnterCheck, 1, 1, kPlain)            \
    ROW("aof_enterchk", bool, IsShowAofGameEnterCheck, 1, 1, kPlain)                 \
    ROW("showinside", bool, IsShowInSide, 1, kKept, kOwn)                            \
    ROW("verticaltable", bool, IsVerticalTable, 0, 0, kPlain)                        \
    ROW("tilesort", bool, IsTileSort, 1, 1, kPlain)                                  \
    ROW("tablehighlight", bool, IsTableHighlight, 1, 1, kPlain)                      \
    ROW("hotkeyonoff", bool, IsHotkeyOnOff, 1, 1, kPlain)                            \
    ROW("showhotkey", bool, IsShowHotkey, 1, 1, kPlain)                              \
    ROW("autologin", bool, IsAutoLogin, 0, kKept, kOwn)                              \
    ROW("smsnotification", bool, IsSMSNotification, 1, 1, kPlain)                    \
    ROW("auto_chip_down", bool, IsAutoChipDown, 0, 0, kPlain)                        \
    ROW("auto_chip_down_value", int, GetAutoChipDownSliderValue, 30, 30, kPlain)
