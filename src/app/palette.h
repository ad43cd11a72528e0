#pragma once

#include "engine/base/geometry.h"

// The colours that screens name. Some differ from their names: they are what players know.
namespace app {

inline constexpr engine::Color COMMON_BLUE_COLOR{57, 164, 255};
inline constexpr engine::Color COMMON_SKY_COLOR{0, 255, 216};
inline constexpr engine::Color COMMON_GREEN_COLOR{119, 253, 60};
inline constexpr engine::Color COMMON_YELLOW_COLOR{255, 255, 120};
inline constexpr engine::Color COMMON_RED_COLOR{255, 100, 0};
inline constexpr engine::Color COMMON_DISABLE_COLOR{37, 37, 38};
inline constexpr engine::Color TABLE_BLUE_COLOR{3, 93, 194};
inline constexpr engine::Color TABLE_RED_COLOR{188, 40, 42};
inline constexpr engine::Color NAME_TEXT_COLOR{255, 255, 120};
inline constexpr engine::Color ACTION_TEXT_COLOR{0, 105, 208};
inline constexpr engine::Color ACTION_BET_COLOR{119, 253, 60};
inline constexpr engine::Color ACTION_RAISE_COLOR{251, 253, 60};
inline constexpr engine::Color ACTION_FOLD_COLOR{116, 116, 116};
inline constexpr engine::Color ACTION_CHECK_COLOR{57, 164, 255};
inline constexpr engine::Color ACTION_CALL_COLOR{0, 255, 216};
inline constexpr engine::Color ACTION_ALL_IN_COLOR{252, 146, 32};
inline constexpr engine::Color ACTION_BLIND_COLOR_KRV{165, 171, 248};
inline constexpr engine::Color ACTION_BET_COLOR_KRV{251, 198, 100};
inline constexpr engine::Color ACTION_RAISE_COLOR_KRV{251, 198, 100};
inline constexpr engine::Color ACTION_FOLD_COLOR_KRV{92, 98, 106};
inline constexpr engine::Color ACTION_CHECK_COLOR_KRV{92, 241, 96};
inline constexpr engine::Color ACTION_CALL_COLOR_KRV{92, 241, 96};
inline constexpr engine::Color ACTION_ALL_IN_COLOR_KRV{251, 66, 78};
inline constexpr engine::Color STATE_CHIP_COLOR{255, 205, 221};
inline constexpr engine::Color STATE_WAIT_FOR_BB_COLOR{107, 244, 107};
inline constexpr engine::Color STATE_SITTING_OUT_COLOR{218, 218, 218};
inline constexpr engine::Color STATE_DISCONNECT_COLOR{255, 0, 0};
inline constexpr engine::Color CLUB_COLOR{100, 14, 13};
inline constexpr engine::Color UNION_COLOR{96, 50, 12};
inline constexpr engine::Color GAME_TYPE_NLH_COLOR{119, 253, 60};
inline constexpr engine::Color GAME_TYPE_OFC_COLOR{255, 255, 120};
inline constexpr engine::Color GAME_TYPE_PLO_COLOR{57, 164, 255};
inline constexpr engine::Color OFC_USE_CARD_COLOR{0, 0, 0};
inline constexpr engine::Color OFC_UNUSED_CARD_COLOR{255, 255, 255};
inline constexpr engine::Color TIME_GAUGE_COLOR_YELLOW{255, 214, 0};
inline constexpr engine::Color TIME_GAUGE_COLOR_ORANGE{240, 115, 0};
inline constexpr engine::Color TIME_GAUGE_COLOR_RED{217, 36, 0};
inline constexpr engine::Color EQUITY_WIN_COLOR{0, 201, 43};
inline constexpr engine::Color EQUITY_LOSS_COLOR{241, 187, 0};
inline constexpr engine::Color EQUITY_TIE_COLOR{255, 255, 255};
inline constexpr engine::Color TABLELIST_GAMGTYPE_HOLDEM_COLOR{119, 253, 60};
inline constexpr engine::Color TABLELIST_GAMGTYPE_OMAHA_COLOR{57, 164, 255};
inline constexpr engine::Color TABLELIST_GAMGTYPE_AOF_COLOR{0, 255, 216};
inline constexpr engine::Color TABLELIST_GAMGTYPE_OFC_COLOR{255, 255, 120};
inline constexpr engine::Color TABLELIST_GAMGTYPE_CLUBGAME_COLOR{255, 255, 255};
inline constexpr engine::Color TOURNAMENT_LIST_BUTTON_REGISTER{0, 98, 255};
inline constexpr engine::Color TOURNAMENT_LIST_BUTTON_OBSERVE{1, 197, 137};
inline constexpr engine::Color TOURNAMENT_LIST_BUTTON_LATEREG{245, 226, 73};
inline constexpr engine::Color TOURNAMENT_LIST_BUTTON_CANCEL{229, 74, 74};
inline constexpr engine::Color TAG_DEFAULT{255, 255, 255};
inline constexpr engine::Color TAG_RED{255, 0, 0};
inline constexpr engine::Color TAG_YELLOW{255, 204, 0};
inline constexpr engine::Color TAG_ORANGE{255, 126, 0};
inline constexpr engine::Color TAG_PINK{255, 0, 168};
inline constexpr engine::Color TAG_BLUE{0, 29, 255};
inline constexpr engine::Color TAG_SKY{0, 255, 252};
inline constexpr engine::Color TAG_YELLOWGREEN{119, 231, 37};
inline constexpr engine::Color TAG_GREEN{255, 189, 215};
inline constexpr engine::Color TAG_PUPPLE{127, 0, 255};
inline constexpr engine::Color TAG_INDIGO{127, 0, 255};
inline constexpr engine::Color HANDHISTORY_MYDATA{255, 198, 0};
inline constexpr engine::Color HANDHISTORY_OTHERDATA{255, 255, 255};
inline constexpr engine::Color HANDHISTORY_PLUSMONEY{0, 255, 156};
inline constexpr engine::Color HANDHISTORY_MINUSMONEY{0, 0, 0};
inline constexpr engine::Color MULTITABLE_LIVE{255, 255, 255};
inline constexpr engine::Color MULTITABLE_MADE{180, 180, 180};
inline constexpr engine::Color MULTITABLE_MAKING{103, 103, 103};

}  // namespace app
