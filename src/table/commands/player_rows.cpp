// The players at a table: what they say, call time, statistics, profiles, levels, badges and past hands.
#include "app/game_setting_manager.h"
#include "net/packets/game/features.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/commands/table_rows.h"
#include "table/model/table_info_manager.h"
#include "table/popups/community_popup.h"
#include "ui/openers/people.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using app::DataManager;
using app::GameSettingManager;
using Code = _e_gcs_err_t;

constexpr Code kPlayerHasLeft{-1701};

// --- Emoticons and phrases

void ShowEmoji(const Stage& stage, const P_Emoji_INFO& info) {
    // Nothing is drawn if the seat has no view or the player has switched emojis off.
    const auto drawn = stage.SeatView(info.senderSeat);
    if (!drawn || !GameSettingManager::Instance()->IsEmoji()) return;
    CommunityController& speech = *drawn->_communityController;
    // Init runs before either kind is shown. For another emojiTy it is the only thing that
    // happens.
    speech.Init();
    if (info.emojiTy == _e_emoji::chat_bubble) speech.ShowChatBubble(info.emojiIdx);
    if (info.emojiTy == _e_emoji::emoji) speech.ShowEmoticon(info.emojiIdx);
}

// The picker stays open with its error here, whereas a successful send closes it through
// ClosePicker.
void TellTooManyEmojis(const Stage& stage, const P_Emoji_RES&) {
    if (const auto picker = stage.popups->GetPopup<CommunityPopup>(ui::PopupType::Community))
        picker->ShowEmojiErrorUI();
}

void ClosePicker(const Stage& stage, const P_Emoji_RES&) {
    stage.popups->ClosePopup(ui::PopupType::Community);
}

// --- Call time

UserPtr UserOf(const SeatPtr& seat) { return seat ? seat->mUserInfo : nullptr; }

// Stopping always stores 0, whatever the seconds: false with 30 leaves a remaining time of 0.
void SetCallTime(UserInfo& user, bool runs, int64 seconds) {
    user._callTimeExcuted = runs;
    user.SetRemainCallTime(runs ? seconds : 0);
}

void StartMyCallTime(const Stage& stage, const P_Call_Time_Start_RES& reply) {
    const UserPtr me = UserOf(stage.table->GetMySeatInfo());
    // Without a seat there is no call time to keep, so the notice is dropped too.
    if (!me) return;
    SetCallTime(*me, true, reply.remainTime);
    ShowNotice(stage.gcKey, "game_noti_calltime_start", 2);
}

void StartCallTime(const Stage& stage, const P_Call_Time_Start_INFO& info) {
    const UserPtr user = UserOf(stage.RequireSeat(info.seatIdx));
    if (!user) return;
    SetCallTime(*user, true, info.remainTime);
    stage.RefreshSeat(info.seatIdx);
}

// The packet has two forms. With an empty list it only sets the player's own completion flag. With
// entries, it starts or stops the clock of each listed seat that has a user.
void UpdateCallTimes(const Stage& stage, const P_Call_Time_Data_INFO& info) {
    const UserPtr me = UserOf(stage.table->GetMySeatInfo());
    if (me && info.seatDataList.empty()) me->_callTimeComplete = info.is_call_time_end;
    for (const auto& entry : info.seatDataList) {
        const UserPtr user = UserOf(stage.RequireSeat(entry.seatIdx));
        if (!user) continue;
        SetCallTime(*user, !info.isEnd, entry.remainTime);
        // While time runs, the server's flag is copied for each listed user. At the end, only the
        // player's own flag is set, and those of the others keep their last value.
        if (!info.isEnd) user->_callTimeComplete = info.is_call_time_end;
        // This compares the objects, not their contents. If the player has no seat, me is null and
        // can't match, since user was checked above.
        if (info.isEnd && user == me) {
            user->_callTimeComplete = true;
            ShowNotice(stage.gcKey, "game_noti_calltime_end", 2);
        }
        stage.RefreshSeat(entry.seatIdx);
    }
}

// --- Statistics and profiles

// In single precision and cut, as the servers show it elsewhere.
int32 Percent(int32 count, int32 base) {
    // A base of 0 gives 0 instead of a division by zero. The fraction is cut, not rounded: 2 of 3
    // gives 66. The clamp turns negative results into 0 and keeps the cast within the range of
    // int32.
    return base > 0 ? int32(std::clamp(float(count) / float(base) * 100, 0.f, 1e6f)) : 0;
}

// The bases differ: some values are shares of the hands, others of the opportunities. WTSD_cnt_new
// is both a count and a base: with joinPot 50, WTSD 20 and WMSD 10, _wtsd is 40 and _wmsd is 50.
void SetStatistics(UserInfo& user, const _s_vpip_info& counts) {
    user._vpip = Percent(counts.VPIP_cnt_new, counts.hand_cnt);
    user._pfr = Percent(counts.PER_cnt_new, counts.hand_cnt);
    user._cbet = Percent(counts.CBet_cnt_new, counts.CBet_opertunity_cnt);
    user._3bet = Percent(counts.threeBet_cnt_new, counts.threeBet_opertunity_cnt);
    user._wmsd = Percent(counts.WMSD_cnt_new, counts.WTSD_cnt_new);
    user._wtsd = Percent(counts.WTSD_cnt_new, counts.joinPot_cnt_new);
    user._allIn = Percent(counts.allin_call_cnt, counts.hand_cnt);
    user._ats = Percent(counts.ATS_cnt, counts.ATS_opertunity_cnt);
    user._fold = Percent(counts.fold_cnt, counts.hand_cnt);
    user._fta = Percent(counts.bb_fold_cnt, counts.bb_fold_opertunity_cnt);
}

void UpdateStatistics(const Stage& stage, const P_VPIP_INFO& info) {
    for (const _s_vpip_info& counts : info.datas) {
        if (const UserPtr user = UserOf(stage.Seat(counts.seat_idx))) SetStatistics(*user, counts);
        stage.RefreshSeat(counts.seat_idx);
    }
}

void TellPlayerHasLeft() {
    commands::TellTerm("table_leave_already",
                       [] { ui::PopupManager::Instance()->ClosePopup(ui::PopupType::ProfilePopup); });
}

// P is deduced from the hook, so the rows below name only the page. The lambda may hold the hook
// by reference because the hooks passed in are inline variables that live as long as the program.
template <class P>
commands::Row ForProfile(studio::Hook<void(const P&)>& page) {
    return For<P>().On(kPlayerHasLeft, TellPlayerHasLeft).Does([&page](const P& reply) { page(reply); });
}

// --- Levels and badges. Badges and frames are shown once the player has left the table.

void KeepLevelUps(const P_LEVEL_UP_INFO& info, int64 gcKey) {
    // Without a sequencer the level-ups aren't kept for showing, but each is still tracked below.
    if (const auto sequencer = GetFXController(gcKey)) sequencer->SetLevelUpInfo(gcKey, info.data_list);
    for (const auto& entry : info.data_list) orvane::TrackingManager::Tracking_levelup(entry.afterLevel);
}

void KeepBadges(const P_Achievement_info& info, int64 gcKey) {
    for (const _s_achievement_badge_data& earned : info.list_data) {
        // The index creates an empty list for a table's first badge. The list is searched anew for
        // each entry, so a badge that comes twice in one packet is merged as well.
        auto& kept = DataManager::Instance()->list_AchievementBadgeData[gcKey];
        const auto known =
            std::ranges::find(kept, earned.achievement_no, &_s_achievement_badge_data::achievement_no);
        if (known == kept.end()) {
            kept.push_back(earned);
        } else {
            // The count is what was earned since, so it adds up. The total is already a sum and is
            // replaced: a kept 2 of 5 and a new 1 of 6 become 3 of 6.
            known->badge_cnt += earned.badge_cnt;
            known->badge_total_cnt = earned.badge_total_cnt;
        }
    }
}

void KeepFrame(const P_Achievement_frame_info& info, int64 gcKey) {
    // Frames aren't merged as badges are: the same achievement coming twice leaves two entries, in
    // order of arrival.
    DataManager::Instance()->list_AchievementFrameData[gcKey].push_back(
        {info.achievement_no, info.badge_total_cnt, info.frame_level});
}

// --- Past hands. The PC program's lobby process keeps a copy, for windows that show only the history.

template <class P>
void KeepHand(const P& info, int64 gcKey) {
    // If the table is already gone, the hand is dropped here.
    if (const TablePtr table = GetTableInfo(gcKey)) table->AddHandHistoryList(info.data);
}

void KeepListedHandInLobby(const P_Hnd_Hst_List_INFO& info, int64 gcKey) {
    TableInfoManager::Instance()->AddHandHistoryList(gcKey, info.data);
}

void KeepEndedHandInLobby(const P_Hnd_Hst_Stage_End_Info& info, int64 gcKey) {
    // The ended hand is skipped while IsShowInSide is on. KeepListedHandInLobby has no such
    // condition.
    if (!GameSettingManager::Instance()->IsShowInSide())
        TableInfoManager::Instance()->AddHandHistoryList(gcKey, info.data);
}

void ShowHistory(const Stage& stage, const P_Hnd_Hst_List_INFO& info) {
    // The history may come in several packets. The earlier ones are only stored by KeepHand, and
    // the last one ends the wait and opens the popup.
    if (!info.isListEnd) return;
    commands::HideWait();
    stage.popups->ShowHandHistoryPopup(stage.gcKey);
}

// In the history list's row, KeepHand stands before ShowHistory so that the last part is stored
// when the popup opens. A refused request brings no list, so its own row ends the wait.
const Rows player_rows{
    For<P_Emoji_INFO>().Does(AtTable(ShowEmoji)),
    For<P_Emoji_RES>()
        .On(Code::not_sitdown)
        .On(Code::emoji_overflow_send_count, AtTable(TellTooManyEmojis))
        .Does(AtTable(ClosePicker)),

    For<P_Call_Time_Start_RES>().Does(AtTable(StartMyCallTime)),
    For<P_Call_Time_Start_INFO>().Does(AtTable(StartCallTime)),
    For<P_Call_Time_Data_INFO>().Does(AtTable(UpdateCallTimes)),

    For<P_VPIP_INFO>().Does(AtTable(UpdateStatistics)),
    ForProfile(MyGameSetting_NHL),
    ForProfile(MyGameSetting_SNG),
    ForProfile(MyGameSetting_MTT),
    ForProfile(MyGameSetting_PNG),
    ForProfile(MyGameSetting_AOF),

    For<P_LEVEL_UP_INFO>().Does(KeepLevelUps),
    For<P_Achievement_info>().NotForWindow().Does(KeepBadges),
    For<P_Achievement_frame_info>().NotForWindow().Does(KeepFrame),

    For<P_Hnd_Hst_List_RES>().OnError(commands::HideWait),
    For<P_Hnd_Hst_List_INFO>()
        .InLobby(KeepListedHandInLobby)
        .Does(KeepHand<P_Hnd_Hst_List_INFO>)
        .Does(AtTable(ShowHistory)),
    For<P_Hnd_Hst_Stage_End_Info>().InLobby(KeepEndedHandInLobby).Does(KeepHand<P_Hnd_Hst_Stage_End_Info>),
};

}  // namespace
}  // namespace table
