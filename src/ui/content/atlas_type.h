#pragma once

#include <cstdint>
#include <string_view>

namespace app {

// Every atlas that code asks for, with the name of its folder. The numbers are their places.
#define APP_ATLASES(ATLAS)                                      \
    ATLAS(Avata, "avatar")                                      \
    ATLAS(Card_Variation_0, "card_variation_0")                 \
    ATLAS(Card_Variation_1, "card_variation_1")                 \
    ATLAS(Card_Variation_2, "card_variation_2")                 \
    ATLAS(Card_Variation_3, "card_variation_3")                 \
    ATLAS(Card_Contraction, "card_contraction")                 \
    ATLAS(KRV_00_common, "00.common")                           \
    ATLAS(KRV_01_lobby, "001.lobby")                            \
    ATLAS(KRV_02_list_tournament, "002.list_tournament")        \
    ATLAS(KRV_03_list_ringgame, "003.list_ringgame")            \
    ATLAS(KRV_04_live, "004.live")                              \
    ATLAS(KRV_05_TV, "05.TV")                                   \
    ATLAS(KRV_06_inbox, "006.inbox")                            \
    ATLAS(KRV_07_friend_messages, "007.friend_messages")        \
    ATLAS(KRV_08_shop, "008.shop")                              \
    ATLAS(KRV_09_login, "009.login")                            \
    ATLAS(KRV_10_news, "010.news")                              \
    ATLAS(KRV_11_setting, "11.setting")                         \
    ATLAS(KRV_12_rankingboard, "12.rankingboard")               \
    ATLAS(KRV_13_handhistory, "013.handhistory")                \
    ATLAS(KRV_14_ingame, "014.ingame")                          \
    ATLAS(KRV_15_carddeck, "15.carddeck")                       \
    ATLAS(KRV_17_tournament_info, "017.tournament_info")        \
    ATLAS(KRV_18_pub, "018.pub")                                \
    ATLAS(KRV_19_config, "019.config")                          \
    ATLAS(KRV_20_mission, "020.mission")                        \
    ATLAS(KRV_21_newuser, "021.newuser")                        \
    ATLAS(KRV_22_ingame_popup, "022.ingame_popup")              \
    ATLAS(KRV_23_ranking, "023.Ranking")                        \
    ATLAS(KRV_24_achievement_badge, "024.achievement_badge")    \
    ATLAS(KRV_25_achievement_frame, "025.achievement_frame")    \
    ATLAS(KRV_26_achievement_trophy, "026.achievement_trophy")  \
    ATLAS(KRV_27_spinandgo, "027.spinandgo")                    \
    ATLAS(KRV_30_pickandgo, "030.pickandgo")                    \
    ATLAS(KRV_31_pc_ranking, "031.pc_ranking")                  \
    ATLAS(KRV_34_pc_index, "034.pc_inbox")                      \
    ATLAS(KRV_38_ingame_horizontal, "038.ingame_ui_horizontal") \
    ATLAS(KRV_40_pc_tableinfo, "040.pc_tableinfo")              \
    ATLAS(KRV_41_streaming_card, "041.streaming_card")          \
    ATLAS(KRV_43_help_aof, "043.help_aof")                      \
    ATLAS(KRV_44_rakeback, "044.rakeback")                      \
    ATLAS(KRV_45_slot, "045.slot")                              \
    ATLAS(KRV_46_slot_lobby, "046.slot_lobby")                  \
    ATLAS(KRV_99_national_flag, "099.national_flag")            \
    ATLAS(KRV_100_currency_icons, "100.currency_icons")         \
    ATLAS(KRV_200_localizeimage, "200.localizeimage")           \
    ATLAS(Club, "") /* has none */

#define APP_ATLAS_NAME(name, folder) name,
enum class AtlasType : int32_t { APP_ATLASES(APP_ATLAS_NAME) };
#undef APP_ATLAS_NAME

// Empty for a type without an atlas.
std::string_view AtlasTypeByFileName(AtlasType type);

}  // namespace app
