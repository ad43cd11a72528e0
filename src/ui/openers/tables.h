/*
 * Names popup kinds and pairs some of them with layouts in Opener objects. A kind holds a number,
 * a name and, where needed, traits; an Opener adds the layout's path and the keys under which its
 * arguments reach the popup. A popup keeps only the address of its kind, so kinds must outlive
 * popups: as inline constants at namespace scope they are single objects for the whole program.
 */
#pragma once

#include "app/enums.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/shared/enums.h"
#include "ui/popup/opener.h"

// Around tables and slot machines: help, hand history, streaming. The tables' own are in table/popups.
namespace ui {

namespace PopupType {
// Other headers add kinds to this namespace too, always_boxes.h for one. A new name must be free
// in all of them, since two different inline constants of one name break the one-definition rule.
inline const PopupKind AddSlotChip{32, "AddSlotChip", {.waits_for_no_spin = true}};
inline const PopupKind SlotNumericInputPopup{33, "SlotNumericInputPopup"};
inline const PopupKind LobbyHandHistory{85, "LobbyHandHistory"};
inline const PopupKind HandHistoryDetail{86, "HandHistoryDetail"};
// Traits are named in the order of their declaration, as C++ demands; those left out keep their
// defaults.
inline const PopupKind HandHistorySeperate{
    87, "HandHistorySeperate", {.window_width = 480, .own_window = true}};
inline const PopupKind LiveOn{151, "LiveOn"};
inline const PopupKind LobbyLive{152, "LobbyLive", {.stays = true}};
inline const PopupKind PLOHeloPopup{190, "PLOHeloPopup"};
inline const PopupKind SlotHelpPopup{193, "SlotHelpPopup"};
inline const PopupKind StreamingHand{210, "StreamingHand", {.page = 120, .anywhere = true}};
inline const PopupKind StreamingHandClose{211, "StreamingHandClose", {.page = 130, .anywhere = true}};

// Their owners open these.
inline const PopupKind MissionAchievePopup_PC{5, "MissionAchievePopup_PC", {.above_all = true}};
inline const PopupKind GameSettingInGame{27, "GameSettingInGame"};
inline const PopupKind Profile_Explanation{42, "Profile_Explanation"};
inline const PopupKind MiniGame{99, "MiniGame"};
inline const PopupKind UsageRestrictionsOverPopup{
    107, "UsageRestrictionsOverPopup", {.waits_for_no_spin = true}};
inline const PopupKind RankingListPopup{121, "RankingListPopup"};
inline const PopupKind SpinAndGoLobby{157, "SpinAndGoLobby"};
inline const PopupKind SpinAndGoWaiting{163, "SpinAndGoWaiting"};
inline const PopupKind MTT_InfoPopup_InGame{184, "MTT_InfoPopup_InGame"};
inline const PopupKind Tournament_SNG_Detail_Information{185, "Tournament_SNG_Detail_Information"};
inline const PopupKind MissionHelpPopup{191, "MissionHelpPopup"};
inline const PopupKind TableList{220, "TableList", {.in_scene = true}};
}  // namespace PopupType

// --- Help
inline const Opener ShowPLOHelpPopup{PopupType::PLOHeloPopup, "popup_instantiate_layer_PLOHelp_Popup"};
inline const Opener ShowMissionHelpPopup{PopupType::PLOHeloPopup,
                                         "Mission/popup_instantiate_layer_MissionHelp_Popup"};

// --- Hand history
inline const Opener ShowLobbyHandHistoryPopup{PopupType::LobbyHandHistory, "Lobby/LobbyHandHistoryPopup"};
inline const Opener ShowHandHistorySeparatePopup{PopupType::HandHistorySeperate,
                                                 "popup_instantiate_fullscreen_HandHistory_H"};

// --- Slot machines
inline const Opener ShowAddSlotChipPopup{
    PopupType::AddSlotChip,  "popup_instantiate_fullscreen_SlotAddChipPopup",
    key::Long("usernumber"), key::Int("slotid"),
    key::Text("uuid"),       key::Boxed<std::function<void(int64_t)>>("callback")};
// Travels whole, as one boxed object under "info", so the callback and its numbers arrive
// together.
struct SlotNumericInput {
    std::function<void(int64_t)> CallbackChangedBettingValue;
    app::MoneyType MoneyType{};
    // Amounts that aren't set stay 0, so limits left out give a range from 0 to 0. Nothing is
    // adjusted here: whoever fills the struct keeps MinValue, CurValue and MaxValue in order.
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
// With a kind of its own, 211 beside 210, it can be open together with StreamingHand: open popups
// are found by their kind.
inline const Opener ShowStreamingHandClosePopup{PopupType::StreamingHandClose,
                                                "Streaming/StreamingHandClosePopup"};
inline const Opener ShowLiveOnPopup{PopupType::LiveOn, "Lobby/LiveOnPopup", key::Inverted("on")};
inline const Opener ShowLobbyLivePopup{PopupType::LobbyLive, "Lobby/PCLobbyLivePopup"};

}  // namespace ui
