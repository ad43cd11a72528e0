/*
 * Lists popups that belong to no single part of the game, each as a PopupKind and one or more
 * openers that tie it to a layout and keys. An opener takes its arguments in the order of its
 * keys. The enums beside the openers are the types that those keys box, so a popup has to read a
 * value back as the same enum. Options such as waits_for_no_spin are set on the kind and hold for
 * all of its openers.
 */
#pragma once

#include "ui/popup/opener.h"

// Popups of every screen: help, settings, the account, and what keeps the player out.
namespace ui {

namespace PopupType {
inline const PopupKind QrImage{23, "QrImage"};
inline const PopupKind GameInfo{24, "GameInfo"};
inline const PopupKind ContactUs{28, "ContactUs", {.stays = true, .on_top = true}};
inline const PopupKind Email{29, "Email"};
inline const PopupKind EmailVerification{30, "EmailVerification"};
inline const PopupKind Block{31, "Block", {.waits_for_no_spin = true}};
inline const PopupKind Reconnect{43, "Reconnect", {.keeps_animation = true, .waits_for_no_spin = true}};
inline const PopupKind ForgotPassword{57, "ForgotPassword"};
inline const PopupKind SignUp{58, "SignUp"};
inline const PopupKind TutorialPopup{77, "TutorialPopup"};
inline const PopupKind UppPopUp{105, "UppPopUp", {.keeps_animation = true, .on_top = true}};
inline const PopupKind UsageRestrictionsPopup{106, "UsageRestrictionsPopup", {.waits_for_no_spin = true}};
inline const PopupKind AccountClose{178, "AccountClose"};
inline const PopupKind GameEndPopup{182, "GameEndPopup", {.waits_for_no_spin = true}};
inline const PopupKind InGameShortCutSetting{194, "InGameShortCutSetting", {.from_below_at_table = true}};
inline const PopupKind LobbyMainPopup{199, "LobbyMainPopup", {.page = 10}};
// Options that aren't named keep their defaults, and C++ wants the named ones in the order in
// which their type declares them. Both setting openers below share this kind, so all four hold for
// either layout.
inline const PopupKind GameSetting{
    208, "GameSetting", {.page = 100, .anywhere = true, .from_right = true, .from_below_at_table = true}};
}  // namespace PopupType

inline const Opener ShowLobbyPopup{PopupType::LobbyMainPopup, "Lobby/Base/NewLobbyPopup"};  // the home page

// --- Help and settings
enum class TutorialType { Tutorial, Club, ClubDetail };
inline const Opener ShowTutorialPopup{PopupType::TutorialPopup,
                                      "Tutorial/popup_instantiate_fullscreen_Tutorial",
                                      key::Boxed<TutorialType>("tutorialType"), key::Int("clubPage")};
inline const Opener ShowGameInfoPopup{PopupType::GameInfo, "popup_instantiate_layer_GameInfo"};
inline const Opener ShowGameSettingPopup{PopupType::GameSetting, "popup_instantiate_layer_GameSetting_new"};
// Same kind as the row above with another layout, so code that looks for the popup by GameSetting
// can't tell the two apart.
inline const Opener ShowGameSettingInGamePopup{PopupType::GameSetting,
                                               "popup_instantiate_layer_InGameSetting_new"};
inline const Opener ShowGameEndPopup{PopupType::GameEndPopup, "Common/GameEndPopup_H",
                                     key::Inverted("exist")};

// Its older form knows fewer reasons.
enum class ContactUsCategory { Billing, Connectivity, Game, Feedback, Other };
// The first five have the same numbers as in ContactUsCategory, 0 to 4, and the added reasons go
// on from 5 with Abusing. New ones at the end keep that so.
enum class ContactUsCategory_KRV {
    Billing,
    Connectivity,
    Game,
    Feedback,
    Other,
    Abusing,
    WrongNick,
    WrongPhoto,
    Swearing,
    OtherAccuse
};
// Counts from 1: Login is 1 and GameSetting 4. A value-initialized ContactUsType is 0 and
// therefore none of them.
enum class ContactUsType { Login = 1, Shop, IngameProfile, GameSetting };
// The category's type alone chooses the layout, as the other three arguments are the same. Scoped
// enums don't convert into each other, so Billing of one enum can't open the other's form.
inline const Openers ShowContactUsPopup{
    Opener{PopupType::ContactUs, "popup_instantiate_layer_ContactUs",
           key::Boxed<ContactUsCategory>("Category"), key::Boxed<ContactUsType>("Type"),
           key::Text("Nickname"), key::Long("UserNumber")},
    Opener{PopupType::ContactUs, "Shop/popup_instantiate_layer_ContactUs",
           key::Boxed<ContactUsCategory_KRV>("Category"), key::Boxed<ContactUsType>("Type"),
           key::Text("Nickname"), key::Long("UserNumber")}};

// --- The account
inline const Opener ShowQRPopup{PopupType::QrImage, "popup_instantiate_layer_QR", key::Text("uid")};
inline const Opener ShowSignUpPopup{PopupType::SignUp, "popup_instantiate_fullscreen_SignUp"};
inline const Opener ShowForgotPasswordPopup{PopupType::ForgotPassword,
                                            "popup_instantiate_fullscreen_ForgotPassword"};
inline const Opener ShowAccountClosePopup{PopupType::AccountClose, "popup_instantiate_layer_AccountClose"};

enum class EmailType { VerificationSuccess, LinkedState, UnlinkedAndChange };
inline const Opener ShowEmailPopup{PopupType::Email, "popup_instantiate_layer_Email",
                                   key::Boxed<EmailType>("Type"), key::Text("Email")};
inline const Opener ShowEmailVerificationPopup{PopupType::EmailVerification,
                                               "popup_instantiate_layer_EmailVerification"};

// --- What keeps the player out
enum class BlockType { Account, Club };
// Keys are matched by their exact text, so renaming one, such as Duraion, means changing the popup
// that reads it too. The slot scene has a layout of its own with the same keys.
inline const Opener ShowBlockPopup{
    PopupType::Block,
    InSlotScene("popup_instantiate_layer_Block_Popup_slot", "popup_instantiate_layer_Block_Popup"),
    key::Boxed<BlockType>("Type"),
    key::Int("Duraion"),
    key::Text("ReleaseDate"),
    key::Flag("ShowContactUs")};

enum class ReconnectType { GetWebConfig, isLsConnectedReconnecting, Reconnecting, Success, Fail };
inline const Opener ShowReconnectPopup{
    PopupType::Reconnect,
    InSlotScene("popup_instantiate_layer_Reconnect_slot", "popup_instantiate_layer_Reconnect"),
    key::Boxed<ReconnectType>("Type")};

// MonthLimit is boxed as uint8_t, so the popup has to ask for uint8_t and not int, and the value
// ends at 255. The four numbers before it are plain integers, and two that are swapped still
// compile.
inline const Opener ShowUppPopup{PopupType::UppPopUp,
                                 "Limit/UppPopup",
                                 key::Int("Step"),
                                 key::Int("Hour"),
                                 key::Int("Min"),
                                 key::Int("Money"),
                                 key::Boxed<uint8_t>("MonthLimit"),
                                 key::Text("GameTime")};
inline const Opener ShowUsageRestrictionsPopup{PopupType::UsageRestrictionsPopup,
                                               "Limit/popup_instantiate_layer_UsageRestrictionsPopup"};

}  // namespace ui
