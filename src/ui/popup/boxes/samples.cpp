// The boxes with something in them, for "./run --screen CommonPopup" and the like.
#include "ui/popup/boxes/always_boxes.h"
#include "ui/popup/boxes/common_popup_info.h"
#include "ui/popup/boxes/table_boxes.h"
#include "ui/popup/boxes/timed_boxes.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace ui {
namespace {

using BoxType = MessageBoxPopup::E_MESSAGEBOX_TYPE;
using studio::QNVariant;

engine::Ref<PopupManager> Popups() { return PopupManager::Instance(); }
// For a question that is given a callback although nobody uses the answer.
void Ignore(int) {}

// Makes the popup under the popup controller's parent, without going through a TableOpener. The
// bag has to be set before ShowPopup, which reads the type and the message from it.
void ShowAtTable(const PopupKind& kind, QNVariant bag) {
    const auto popup = MakePopup(kind, "", *Popups()->GetPopupController()->GetParent(), PopupFamily::Table);
    popup->SetParam(std::move(bag));
    popup->ShowPopup();
}

// Pairs the name of a screen with a function that opens it. The popup manager is looked up inside
// these functions, so building the array doesn't need one.
const PopupSample samples[] = {
    {"CommonPopup",
     [] {
         Popups()->ShowMessageBox(BoxType::YESNO, Ignore,
                                  "You are still in this hand. Leaving now folds your cards.",
                                  "Leave the table?", "Leave", "Stay", TextAnchor::Center);
     }},
    {"CommonPopupNotice",
     [] {
         Popups()->ShowMessageBox(BoxType::OK, {}, "The tournament starts at 20:00. Your seat is reserved.");
     }},
    {"CommonPopupLong",
     [] {
         // Forty lines numbered 1 to 40. Each ends in a line break, the last one too.
         std::string text;
         for (int i = 1; i <= 40; ++i)
             text += fmt::format("{}. Chips that are on the table stay there until the hand has ended.\n", i);
         // Fields that aren't named keep the defaults of Info: a single button, left-aligned text,
         // the Fade action and no callbacks.
         ShowCommonPopup({.title = "Rules of the house", .subTitle = "Changed today", .contents = text});
     }},
    {"CustomCommonPopup",
     [] {
         // The record goes under "common_info" and the amount under "custom", after the order of
         // the opener's keys.
         ShowCustomCommonPopup({.title = "Transfer", .contents = "The chips have arrived at Marlowe's."},
                               "12,500");
     }},
    {"CommonPopup_Info",
     [] {
         // The empty callback leaves the confirm button with nothing to do but close the popup.
         ShowCommonPopupInfo("News", "Sunday special",
                             "10,000,000 guaranteed. Satellites run all week, from 500 chips a seat.",
                             "2026-03-14", {});
     }},
    {"MessageBoxPopup",
     [] {
         // Filled by hand, so the keys must be spelled as MessageBoxPopup::ShowPopup reads them.
         // Without "Type" it would log an error and return false. No button texts are given, so
         // those labels stay as they are, and without a callback the answer goes nowhere.
         QNVariant bag;
         bag.AppendString("Object_path", "MessageBoxPopup")
             .AppendObject("Type", BoxType::YESNO)
             .AppendString("Title", "Connection lost")
             .AppendString("message", "Shall we try again?");
         Popups()->OpenPopup(PopupType::MessageBox, std::move(bag));
     }},
    {"SmallMessageBoxPopup", [] { ShowSmallMessageBox(0, "The blinds go up to 200 / 400.", 20); }},
    {"SystemMessagePopup", [] { ShowSystemMessage("Maintenance begins in ten minutes.", 20); }},
    {"TableMessageBoxPopup",
     [] {
         // With neither "gcKey" nor "callback" the box keeps the key 0 and closes without telling
         // anybody.
         ShowAtTable(PopupType::TableMessageBox,
                     QNVariant()
                         .AppendObject("Type", TableMessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO)
                         .AppendString("message", "Sit out from the next hand on?"));
     }},
    {"NoticeMessage",
     [] {
         // There is no "PlayTime", so CloseInTime sets no timer and the strip waits for its close
         // button, which comes after ten seconds.
         ShowAtTable(PopupType::NoticeMessage,
                     QNVariant()
                         .AppendObject("Type", NoticeMessage::Type::Normal)
                         .AppendString("message", "Hand for hand: 10 players left"));
     }},
    {"GiftBoxPopup", [] { Popups()->OpenPopup(PopupType::GiftBox, {}); }},
    {"NoticePopup", [] { Popups()->OpenPopup(PopupType::Notice, {}); }},
    {"MultiLoginPopup", [] { Popups()->OpenPopup(PopupType::MultiLogin, {}); }},
    {"PlaceholderPopup",
     [] {
         // Static, so that the kind lives on after the function has returned and a second run uses
         // the same one.
         static const PopupKind kind(99, "MiniGame");
         Popups()->OpenPopup(kind, QNVariant()
                                       .AppendString("Object_path", "Lobby/Nowhere")
                                       .AppendInt("index", 3)
                                       .AppendString("title", "Wheel of the day"));
     }},
    {"LoadingPopup", [] { Popups()->ShowForceLoading(); }},
};

}  // namespace
}  // namespace ui
