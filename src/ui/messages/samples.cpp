// Messages with something in them: "./run --screen ToastMessage" and the like.
#include "app/data_manager.h"
#include "ui/messages/broadcast_toast.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace ui {
namespace {

engine::Ref<PopupManager> Popups() { return PopupManager::Instance(); }

// Serves any jackpot record that has these fields.
template <class Record>
Record Winner() {
    Record winner;
    winner.channel_name = "Hold'em 500 / 1,000";
    winner.nickname = "Riverstone";
    winner.img_name = "avata_003";
    winner.prize_currency = packets::_e_currency::poker_chip;
    // Chips are shown whole, so this reads 12,345,678. As money it would be divided down to
    // 123,456.
    winner.prize = 12'345'678;
    winner.flag = "KR";
    return winner;
}

// 500 is in kPictured and is also the highest multiplier, so this sample shows the coupon picture
// in the PC program and plays the special sound.
void ShowMultiplier() {
    packets::P_PNG_Multiple_INFO info;
    info.multiple = 500;
    for (const char* picture : {"avata_001", "avata_004", "avata_006"})
        info.list_data.push_back({.img_name = picture, .flag = "JP"});
    Popups()->ShowBroadcastToast(info, 2.5);
}

void ShowBadges() {
    app::DataManager& data = *app::DataManager::Instance();
    const char* const names[] = {"Full house",  "Early bird",  "Bluffer of the week",
                                 "Night shift", "Royal flush", "Three in a row",
                                 "Comeback"};
    // The counts run 1, 2, 5, 10, 17, 26, 37. Each number gets an achievement as well, because a
    // cell finds its title there.
    for (int i = 0; i < int(std::size(names)); ++i) {
        data.list_achievementsData.push_back({.achievement_no = i, .achievement_name = names[i]});
        data.list_AchievementBadgeData[1].push_back({.achievement_no = i, .badge_cnt = i * i + 1});
    }
    // With gcKey left at 0 the badges of all tables are taken, so those put under key 1 are found.
    // Showing them also adds them to the user's stored totals.
    Popups()->ShowBroadcastToast(Badge_BroadcastToastInfo{}, 2.5);
}

const std::string kNews = "The Sunday special begins in ten minutes. Late registration is open until 21:30.";

const PopupSample samples[] = {
    {"ToastMessage",
     [] {
         Popups()->ShowToastPopup("Nickname changed", 2.5, app::Toast::Icon::Check);
         Popups()->ShowBottomToastPopup("Connection restored", 20);
     }},
    {"ToastMessageLong",
     [] {
         Popups()->ShowToastPopup(
             "This table is full. You are on the waiting list and get the next free seat.", 2.5,
             app::Toast::Icon::Fail);
     }},
    {"JackpotBroadcastToast",
     [] {
         // A bad beat record makes the banner come in from the right, with the jackpot sound.
         Popups()->ShowBroadcastToast(Winner<packets::P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>(), 2.5);
     }},
    {"BottomToastMessage", [] { Popups()->ShowBottomToastPopup("Connection restored", 20); }},
    {"BroadcastToast", ShowMultiplier},
    {"PNG_BroadcastToast", ShowMultiplier},
    {"Badge_BroadcastToast", ShowBadges},
    {"SystemMsgPopup", [] { ShowSystemMessagePopup(kNews); }},
    {"IngameSystemMsgPopup",
     [] {
         // Made directly instead of through ShowIngameSystemMessagePopup, and placed under the
         // popup controller's parent.
         const auto popup = MakePopup(PopupType::SystemMsg, "Common/IngameSystemMessagePopup",
                                      *Popups()->GetPopupController()->GetParent(), PopupFamily::Table);
         // The popup reads its text under the name "msg" while it is being shown, so the parameter
         // has to be set before ShowPopup.
         popup->SetParam(studio::QNVariant().AppendString("msg", kNews));
         popup->ShowPopup();
     }},
};

}  // namespace
}  // namespace ui
