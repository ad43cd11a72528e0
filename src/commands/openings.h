/*
 * Gives commands one callable object for each popup that they open. An opener joins a popup kind
 * to a layout and to the keys under which its arguments reach the popup, so the order of the keys
 * is the order of the arguments. Where InSlotScene is used, there are two layouts, the slot
 * scene's first. All of these are inline constants, so every source file that includes them shares
 * the same objects.
 */
#pragma once

#include "app/rake_back_change.h"
#include "ui/popup/opener.h"

// The popups that commands open.
namespace commands {

enum class BlockType { Account, Club };
enum class EmailType { VerificationSuccess, LinkedState, UnlinkedAndChange };
enum class ReconnectType { GetWebConfig, isLsConnectedReconnecting, Reconnecting, Success, Fail };

namespace PopupType {
// The openers below take these kinds while they are being initialised, so the kinds have to stand
// above them.
inline const ui::PopupKind SystemMsg{4, "SystemMsg", {.stays = true, .aside = true}};
inline const ui::PopupKind Email{29, "Email"};
inline const ui::PopupKind EmailVerification{30, "EmailVerification"};
inline const ui::PopupKind Block{31, "Block"};
inline const ui::PopupKind Reconnect{43, "Reconnect", {.keeps_animation = true}};
inline const ui::PopupKind UsageRestrictionsPopup{106, "UsageRestrictionsPopup"};
inline const ui::PopupKind LobbyRakeBackResult_Popup{
    138, "LobbyRakeBackResult_Popup", {.keeps_animation = true}};
}  // namespace PopupType

inline const ui::Opener ShowSystemMessagePopup{
    PopupType::SystemMsg, ui::InSlotScene("Common/SlotSystemMessagePopup", "Common/SystemMessagePopup"),
    ui::key::Text("msg")};
// "Type" is a key of several openers, with another enum boxed in each. The popup has to unbox the
// one that its own opener names.
inline const ui::Opener ShowEmailPopup{PopupType::Email, "popup_instantiate_layer_Email",
                                       ui::key::Boxed<EmailType>("Type"), ui::key::Text("Email")};
inline const ui::Opener ShowEmailVerificationPopup{PopupType::EmailVerification,
                                                   "popup_instantiate_layer_EmailVerification"};
// The popup finds its values by these exact strings, so a key can only be changed together with
// the code that reads it.
inline const ui::Opener ShowBlockPopup{
    PopupType::Block,
    ui::InSlotScene("popup_instantiate_layer_Block_Popup_slot", "popup_instantiate_layer_Block_Popup"),
    ui::key::Boxed<BlockType>("Type"),
    ui::key::Int("Duraion"),
    ui::key::Text("ReleaseDate"),
    ui::key::Flag("ShowContactUs")};
inline const ui::Opener ShowReconnectPopup{
    PopupType::Reconnect,
    ui::InSlotScene("popup_instantiate_layer_Reconnect_slot", "popup_instantiate_layer_Reconnect"),
    ui::key::Boxed<ReconnectType>("Type")};
inline const ui::Opener ShowUsageRestrictionsPopup{PopupType::UsageRestrictionsPopup,
                                                   "Limit/popup_instantiate_layer_UsageRestrictionsPopup"};
inline const ui::Opener ShowRakeBackChangeGradePopup{PopupType::LobbyRakeBackResult_Popup,
                                                     "rakeback/popup_instantiate_layer_RakeBackResultPopup",
                                                     ui::key::Boxed<app::RakeBack_Change_Info>("info")};

}  // namespace commands
