/*
 * Gathers compile-time constants for cards, paging, animation, windows, sprites and scenes, with
 * no code that runs. Being inline constexpr, each is one object for the whole program however many
 * files include it, and its value can serve as an array size or in other constant expressions. The
 * values are independent of each other in the code: where two of them agree or stand in a ratio,
 * nothing but care keeps it so when one is changed.
 */
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

// Fixed values that many screens share. Times are seconds, sizes pixels.
namespace app {

// --- Limits and counts
inline constexpr int CARD_DECK_DEFALUT = 500;  // used by who chose none
inline constexpr int CARD_DECK_BOUNTY = 506;
inline constexpr int COUNT_TROPHY_ALL_COUNT = 6;
inline constexpr int COUNT_MEDAL_ALL_COUNT = 14;
inline constexpr int COUNT_BADGE_ALL_COUNT = 17;
inline constexpr int COUNT_FRAME_ALL_COUNT = 13;
inline constexpr int MAX_CHANNEL_BGM = 1;
inline constexpr int MAX_CHANNEL_SFX = 5;
inline constexpr int MAX_CHANNEL_LOOP = 4;
inline constexpr int MAX_CLUB_COUNT = 5;
inline constexpr int MAX_TABLECOUNT = 4;
inline constexpr int MAX_TABLECOUNT_PC = 8;
// Both bounds count big blinds, not chips: at a big blind of 50 they come to 1000 and 5000.
inline constexpr int MINIMUM_BUY_IN_BIG_BLIND = 20;
inline constexpr int MAXIMUM_BUY_IN_BIG_BLIND = 100;
inline constexpr int MAX_RUN_IT_MUTIPLE_TIME = 3;
inline constexpr int MAX_TABLE_LAYOUT_COUNT = 4;
// Twice the 20 of MAX_PAGE_SHOW_ITEM_COUNT, so a change to one alone alters how many shown pages a
// request covers.
inline constexpr int MAX_PAGE_REQ_ITEM_COUNT = 40;
inline constexpr int MAX_PAGE_SHOW_ITEM_COUNT = 20;
inline constexpr int MAX_PAGE_SHOW_CHECK_COUNT = 10;
inline constexpr int MAX_GIFT_PAGE_REQ_ITEM_COUNT = 100;
inline constexpr int ACTION_BUTTON_COUNT = 3;
inline constexpr int BETTING_BUTTON_COUNT = 4;
// Unsigned and 16 bits wide, unlike its int neighbours; in arithmetic with them it is promoted to
// int.
inline constexpr uint16_t TIME_BANK = 15;
// As in hold'em: three cards of the flop, then the turn and the river.
inline constexpr int COMMUNITY_CARD_COUNT = 5;

// --- Times
inline constexpr float MAX_RESPONSE_WAIT_TIME = 10;
inline constexpr float ACTION_TIME = 13;
inline constexpr float DISCONNECT_TIME = 20;
inline constexpr float BUY_IN_TIME_LIMIT = 10;
inline constexpr float BUY_IN_POPUP_DELAY = 6;
inline constexpr float TABLE_SLIDE_TIME = 0.3f;
inline constexpr float TABLE_SLIDE_RATE = 650;
// The same number as Width_Max of Table_Window_Horizontal, though the code doesn't tie the two
// together.
inline constexpr float TABLE_SLIDE_RATE_HORIZONTAL = 1024;
inline constexpr float ACTION_TEXT_DISPLAY_TIME = 1.5f;
inline constexpr float EMOTICON_DISPLAY_TIME = 1.5f;
inline constexpr float HOLE_CARD_ANIMATION_TIME = 0.325f;
inline constexpr float HOLE_CARD_ANIMATION_DELAY = 0.05f;
// Half of HOLE_CARD_ANIMATION_DELAY.
inline constexpr float HOLE_CARD_RENEWAL_ANIMATION_DELAY = 0.025f;
inline constexpr float FLOP_CARD_ANIMATION_TIME = 0.3f;
inline constexpr float FLOP_CARD_ANIMATION_DELAY = 0.5f;
inline constexpr float COMMUNITY_CARD_DEALING_ANIMATION_TIME = 0.25f;
inline constexpr float COMMUNITY_CARD_ANIMATION_TIME = 0.3f;
inline constexpr float ALL_BETTING_CHIPS_MOVE_TO_POT_DELAY = 1;
inline constexpr float OFC_CARD_ANIMATION_TIME = 0.15f;
inline constexpr float FOLD_ANIMATION_TIME = 0.3f;
inline constexpr float ANTE_CHIP_DISPLAY_TIME = 1;
// Zero means no wait; it stays a named value so that a delay can be set here.
inline constexpr float BLIND_CHIP_ANIMATION_DELAY = 0;
inline constexpr float CHIP_MOVE_TO_POT_ANIMATION_TIME = 0.8f;
inline constexpr float CHIP_MOVE_TO_PLAYER_ANIMATION_TIME = 1;
inline constexpr float CHIP_MOVE_TO_PLAYER_ANIMATION_TIME_2 = 0.25f;
inline constexpr float CHIP_BETTING_MOVE_ANIMATION_TIME = 0.3f;
inline constexpr float ACQUIRED_CHIPS_ANIMATION_TIME = 1.5f;
inline constexpr float WIN_DISPLAY_TIME = 2.5f;
inline constexpr float RUNITMULTI_WIN_DISPLAY_TIME = 1.7f;
inline constexpr float DEALER_BUTTON_MOVE_TIME = 0.8f;
inline constexpr float MOVE_TABLE_ANIMATION_TIME = 3.1f;
inline constexpr float HAND_DISPLAY_TIME = 1;
inline constexpr float WINNER_DISPLAY_TIME = 1;
inline constexpr float ACQUIRED_CHIPS_DISPLAY_TIME = 1;

// --- Windows
struct WindowLimits {
    // The initialisers below rely on this order: both minimums first, then both maximums, each as
    // width and height.
    int Width_Min, Height_Min, Width_Max, Height_Max;
};
// Both ends keep nearly the same upright shape, about 9:16: 337 / 600 is 0.562 and 621 / 1107 is
// 0.561.
inline constexpr WindowLimits Table_Window{337, 600, 621, 1107};
// Minimum and maximum are equal, which leaves a single size.
inline constexpr WindowLimits Lobby_Window{550, 980, 550, 980};
// Both ends are 4:3, so a new bound should keep that ratio if the shape is to stay the same at
// either limit.
inline constexpr WindowLimits Table_Window_Horizontal{400, 300, 1024, 768};
inline constexpr WindowLimits Lobby_Window_Horizontal{930, 600, 2640, 1700};
// 16:9 at both ends; the portrait limits are these with width and height exchanged.
inline constexpr WindowLimits Slot_Window_Landscape{640, 360, 1280, 720};
inline constexpr WindowLimits Slot_Window_Portrait{360, 640, 720, 1280};
// With the height below, exactly half of the maximum of Lobby_Window_Horizontal: 2640 / 2 and 1700
// / 2.
inline constexpr int Build_Window_Width_Min_Horizontal = 1320;
inline constexpr int Build_Window_Height_Min_Horizontal = 850;
inline constexpr int Launcher_Width = 480;
inline constexpr int Launcher_Height = 300;
inline constexpr int Slot_Window_Caption_Height = 25;
inline constexpr int Cascade_Offset = 40;
inline constexpr int Table_Streaming_Bar_Height = 50;
inline constexpr float DefaultResolutionWidth = 720;
inline constexpr float DefaultResolutionHeight = 1280;

// --- Names
inline constexpr const char* ICON_SPRITE_NAME_COIN = "icon_coin";
inline constexpr const char* ICON_SPRITE_NAME_TICKET = "mission_ticket";
// This sprite also serves ICON_SPRITE_InGAME_GOLD_CHIP, while ICON_SPRITE_InGAME_TQ_CHIP has
// another one. The names are not interchangeable, and replacing the picture itself changes both
// users of it.
inline constexpr const char* ICON_SPRITE_NAME_TQ_CHIP = "icon_red_chip_01";
inline constexpr const char* ICON_SPRITE_NAME_POKER_CHIP = "icon_pokerchip";
inline constexpr const char* ICON_SPRITE_NAME_TOURNY_CHIP = "icon_tournamentchip";
inline constexpr const char* ICON_SPRITE_InGAME_GOLD_CHIP = "icon_red_chip_01";
inline constexpr const char* ICON_SPRITE_InGAME_TQ_CHIP = "popup_icon_clubchip";
// Counted from 0 while the sprites count from 1: index 0 is "grade_back1".
inline constexpr std::array HAND_BG_SPRITE{"grade_back1", "grade_back2", "grade_back3", "grade_back4"};

// These are plain pointers, so == between two of them compares addresses; compare them as
// std::string_view to compare the text.
inline constexpr const char* TAG_DEFAULT_IMAGE = "tagicon_gray";
inline constexpr const char* TAG_RED_IMAGE = "tagicon_red";
inline constexpr const char* TAG_YELLOW_IMAGE = "tagicon_yellow";
inline constexpr const char* TAG_GREEN_IMAGE = "tagicon_green";
inline constexpr const char* TAG_BLUE_IMAGE = "tagicon_blue";
inline constexpr const char* TAG_PUPPLE_IMAGE = "tagicon_purple";
inline constexpr const char* TAG_PINK_IMAGE = "tagicon_pink";
inline constexpr const char* TAG_ORANGE_IMAGE = "tagicon_orange";
// The sprite is the sky blue one, so the picture can't be derived from the constant's name.
inline constexpr const char* TAG_INDIGO_IMAGE = "tagicon_skyblue";
// The first is that of untagged entries.
inline constexpr std::array TAG_ICON{"",       "tag_01", "tag_02", "tag_03", "tag_04",
                                     "tag_05", "tag_06", "tag_07", "tag_08", "tag_09"};

// The first three scenes share a prefix and the others have none, so a scene's name can't be put
// together from a prefix and a word.
inline constexpr const char* _StringSplashScene = "Velmora_Splash";
inline constexpr const char* _StringIntroScene = "Velmora_Intro";
inline constexpr const char* _StringLobbyScene = "Velmora_Lobby";
inline constexpr const char* _StringMultiClientLobbyScene = "PCLobby";
inline constexpr const char* _StringMultiClientLobbySceneHorizontal = "PCLobbyHorizontal";
inline constexpr const char* _StringSlotScene = "SlotScene";
inline constexpr const char* _StringSlotSceneEnd = "SlotSceneEnd";

}  // namespace app
