#pragma once

#include "app/enums.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/shared/enums.h"
#include "net/packets/web/jackpots.h"
#include "ui/popup/opener.h"

// Tables and slot machines: help, jackpots, hand history, streaming, and what the tables themselves open.
namespace ui {

namespace PopupType {
inline const PopupKind AddSlotChip{32, "AddSlotChip"};
inline const PopupKind SlotNumericInputPopup{33, "SlotNumericInputPopup"};
inline const PopupKind LobbyHandHistory{85, "LobbyHandHistory"};
inline const PopupKind HandHistoryDetail{86, "HandHistoryDetail"};
inline const PopupKind HandHistorySeperate{
    87, "HandHistorySeperate", {.window_width = 480, .own_window = true}};
inline const PopupKind Cheat{101, "Cheat"};
inline const PopupKind LiveOn{151, "LiveOn"};
inline const PopupKind LobbyLive{152, "LobbyLive"};
inline const PopupKind AOFHelpPopup{170, "AOFHelpPopup"};
inline const PopupKind AOFUserDetail{171, "AOFUserDetail"};
inline const PopupKind PLOHeloPopup{190, "PLOHeloPopup"};
inline const PopupKind SlotHelpPopup{193, "SlotHelpPopup"};
inline const PopupKind InGameShortCutSetting{194, "InGameShortCutSetting", {.from_below_at_table = true}};
inline const PopupKind BadBeatJackpotHelpPopup{195, "BadBeatJackpotHelpPopup"};
inline const PopupKind BBJUserDetail{196, "BBJUserDetail"};
inline const PopupKind StreamingHand{210, "StreamingHand"};
inline const PopupKind StreamingHandClose{211, "StreamingHandClose"};

// Their owners open these, most of them by the controller of a table.
inline const PopupKind MissionAchievePopup_PC{5, "MissionAchievePopup_PC"};
inline const PopupKind Tournament_ConfirmInGame{13, "Tournament_ConfirmInGame"};
inline const PopupKind GameSettingInGame{27, "GameSettingInGame"};
inline const PopupKind Community{35, "Community"};
inline const PopupKind TimeChip{36, "TimeChip"};
inline const PopupKind Profile_Explanation{42, "Profile_Explanation"};
inline const PopupKind BuyIn{59, "BuyIn"};
inline const PopupKind ChipDown{60, "ChipDown"};
inline const PopupKind HandMade{61, "HandMade"};
inline const PopupKind TableMenu{62, "TableMenu"};
inline const PopupKind TableNotice{63, "TableNotice"};
inline const PopupKind SitAndGoInfoInGame{65, "SitAndGoInfoInGame"};
inline const PopupKind TournamentInfoInGame{66, "TournamentInfoInGame", {.own_window = true}};
inline const PopupKind TournamentStartNotice{69, "TournamentStartNotice"};
inline const PopupKind TournamentPrize{70, "TournamentPrize"};
inline const PopupKind TournamentResult{71, "TournamentResult"};
inline const PopupKind TournamentHandForHand{72, "TournamentHandForHand"};
inline const PopupKind TournamentBreakTime{73, "TournamentBreakTime"};
inline const PopupKind TournamentAddOn{74, "TournamentAddOn"};
inline const PopupKind TournamentRebuy{75, "TournamentRebuy"};
inline const PopupKind TournamentFinish{76, "TournamentFinish"};
inline const PopupKind RunItMultiTime{78, "RunItMultiTime"};
inline const PopupKind RunItMultiTimeOFF{79, "RunItMultiTimeOFF"};
inline const PopupKind AllinInsurance{80, "AllinInsurance"};
inline const PopupKind BadBeatCare{81, "BadBeatCare"};
inline const PopupKind WaitForProgress{82, "WaitForProgress"};
inline const PopupKind Straddle{83, "Straddle"};
inline const PopupKind HandHistory{84, "HandHistory"};
inline const PopupKind MiniGame{99, "MiniGame"};
inline const PopupKind UsageRestrictionsOverPopup{107, "UsageRestrictionsOverPopup"};
inline const PopupKind NumericInputPopup{118, "NumericInputPopup"};
inline const PopupKind RankingListPopup{121, "RankingListPopup"};
inline const PopupKind SpinAndGoLobby{157, "SpinAndGoLobby"};
inline const PopupKind SpinAndGoWaiting{163, "SpinAndGoWaiting"};
inline const PopupKind PickAndGoMatching{164, "PickAndGoMatching"};
inline const PopupKind SpinAndGoAutoFlipAllIn{165, "SpinAndGoAutoFlipAllIn"};
inline const PopupKind SpinAndGoResult{167, "SpinAndGoResult"};
inline const PopupKind AOFBingoPopup{168, "AOFBingoPopup"};
inline const PopupKind AOFJackPotPopup{169, "AOFJackPotPopup"};
inline const PopupKind BadBeatJackpotPopup{172, "BadBeatJackpotPopup"};
inline const PopupKind BadBeatJackpotResultPopup{173, "BadBeatJackpotResultPopup"};
inline const PopupKind PiggyJackpotPopup{174, "PiggyJackpotPopup"};
inline const PopupKind TableExit{175, "TableExit"};
inline const PopupKind Sitout{176, "Sitout"};
inline const PopupKind Layout{177, "Layout"};
inline const PopupKind MTT_InfoPopup_InGame{184, "MTT_InfoPopup_InGame"};
inline const PopupKind Tournament_SNG_Detail_Information{185, "Tournament_SNG_Detail_Information"};
inline const PopupKind InGameTableSetting{186, "InGameTableSetting"};
inline const PopupKind BettingConfirmPopup{187, "BettingConfirmPopup"};
inline const PopupKind MissionHelpPopup{191, "MissionHelpPopup"};
inline const PopupKind TableList{220, "TableList"};
}  // namespace PopupType

// --- Settings and help
inline const Opener ShowCheatPopup{PopupType::Cheat, "popup_instantiate_layer_cheat", key::Long("gckey")};
inline const Opener ShowIngameShortCutSettingPopup{PopupType::InGameShortCutSetting,
                                                   "popup_instantiate_layer_InGameShortCutSetting",
                                                   key::Number<packets::_e_si_no>("Type")};
enum class RingGameList { NLH, PLO, NLH_SE, PLO_SE, AOF, AOF_SE };
inline const Opener ShowAOFHelpPopup{PopupType::AOFHelpPopup, "AOF/popup_instantiate_layer_AOFHelp_Popup",
                                     key::Boxed<RingGameList>("curGameType")};
inline const Opener ShowPLOHelpPopup{PopupType::PLOHeloPopup, "popup_instantiate_layer_PLOHelp_Popup"};
inline const Opener ShowMissionHelpPopup{PopupType::PLOHeloPopup,
                                         "Mission/popup_instantiate_layer_MissionHelp_Popup"};
inline const Opener ShowBBJHelpPopup{PopupType::BadBeatJackpotHelpPopup,
                                     "popup_instantiate_layer_BBJHelp_Popup"};

// --- Who has won a jackpot
inline const Openers ShowAOFUserDetailPopup{
    Opener{PopupType::AOFUserDetail, "AOF/popup_instantiate_layer_AOF_JackpotUserDetail_Popup",
           key::Number<packets::_e_si_no>("sino"),
           key::Boxed<std::shared_ptr<const packets::JACKPOT_USER_INFO>>("info")},
    Opener{PopupType::AOFUserDetail, "AOF/popup_instantiate_layer_AOF_JackpotUserDetail_Popup",
           key::Int("stage"), key::Inverted("pokerchip")}};
inline const Opener ShowBBJUserDetailPopup{
    PopupType::BBJUserDetail, "popup_instantiate_layer_BBJ_JackpotUserDetail_Popup",
    key::Number<packets::_e_si_no>("sino"),
    key::Boxed<std::shared_ptr<const packets::BBJ_JACKPOT_USER_INFO>>("info")};

// --- Hand history
inline const Opener ShowLobbyHandHistoryPopup{PopupType::LobbyHandHistory, "Lobby/LobbyHandHistoryPopup"};
inline const Opener ShowHandHistorySeparatePopup{PopupType::HandHistorySeperate,
                                                 "popup_instantiate_fullscreen_HandHistory_H"};
inline const Opener ShowHandHistoryDetailPopup{
    PopupType::HandHistoryDetail,
    "Lobby/HandHistoryDetail",
    key::Boxed<std::shared_ptr<const packets::_s_game_history_depth_2_data>>("data"),
    key::Text("title"),
    key::Int("type"),
    key::Boxed<packets::_e_si_no>("si_no"),
    key::Boxed<packets::_e_currency>("currency"),
    key::Int("multiple"),
    key::Flag("isBounty"),
    key::Long("badbeatjackpotMoney")};

// --- Slot machines
inline const Opener ShowAddSlotChipPopup{
    PopupType::AddSlotChip,  "popup_instantiate_fullscreen_SlotAddChipPopup",
    key::Long("usernumber"), key::Int("slotid"),
    key::Text("uuid"),       key::Boxed<std::function<void(int64_t)>>("callback")};
struct SlotNumericInput {
    std::function<void(int64_t)> CallbackChangedBettingValue;
    app::MoneyType MoneyType{};
    int64_t MinValue = 0;
    int64_t MaxValue = 0;
    int64_t CurValue = 0;
    int64_t BigBlind = 0;
    int64_t UserChips = 0;
};
inline const Opener ShowSlotNumericInputPopup{PopupType::SlotNumericInputPopup,
                                              "popup_instantiate_layer_SlotNumericInputPopup",
                                              key::Boxed<SlotNumericInput>("info")};
void ShowSlotHelpPopup();

// --- Showing games to an audience
inline const Opener ShowStreamingHandPopup{PopupType::StreamingHand, "Streaming/StreamingHandPopup"};
inline const Opener ShowStreamingHandClosePopup{PopupType::StreamingHandClose,
                                                "Streaming/StreamingHandClosePopup"};
inline const Opener ShowLiveOnPopup{PopupType::LiveOn, "Lobby/LiveOnPopup", key::Inverted("on")};
inline const Opener ShowLobbyLivePopup{PopupType::LobbyLive, "Lobby/PCLobbyLivePopup"};

}  // namespace ui
