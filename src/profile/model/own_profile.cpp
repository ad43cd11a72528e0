/*
 * Copies the venue, frame, label, link and rank of a fetched summary into the account, and
 * separately announces changes by signal, event and PC window. Storing a summary tells nobody, so
 * a caller that wants screens to follow must call TellOwnProfileChanged after it.
 */
#include "profile/model/own_profile.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "commands/pc_windows.h"
#include "net/packets/lobby/shared/clubs.h"

namespace profile {

void TellOwnProfileChanged() {
    app::SignalManager::Instance()->EmitUpdateUserImage();
    OwnProfileChanged.Raise();
    if (commands::PcWindows* windows = commands::PcWindows::OfLobby()) windows->SendAccount();
}

void StoreOwnSummary(const UserSummary& summary) {
    const auto account = app::AccountManager::Instance();
    account->placeID = summary.pub_no;
    account->placeName = summary.pub_name;
    account->placeIconName = summary.pub_img;
    account->frame_idx = summary.frame_idx;
    // Without a frame the level is stored as 0, whatever came: frame_idx 0 with frame_lv 3 gives
    // 0.
    account->frame_lv = summary.frame_idx == 0 ? 0 : summary.frame_lv;
    account->userlabel = summary.st;
    account->url = summary.url;
    account->userRank = summary.userrank;
    account->userPoint = summary.point;

    // Who belongs to a venue has been recommended there.
    auto& recommendation = app::DataManager::Instance()->AgentRecommendInfo;
    if (summary.pub_no <= 0 || !recommendation) return;
    // The record is copied and the pointer exchanged, so whoever holds the old one sees no change.
    auto changed = std::make_shared<packets::_s_agent_recommend>(*recommendation);
    changed->recommend = 1;
    recommendation = changed;
}

}  // namespace profile
