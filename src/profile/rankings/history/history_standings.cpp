/*
 * Shows how one finished period of a ranking ended: the leaders, the other places, the player's
 * own line and the prizes. Given a period alone, Show empties the view and asks for the details;
 * given both, it fills the view at once. Set draws from info, playerInfo and rewardinfo, and runs
 * again when the prizes of a rake race arrive. Each request has its own slot, and Show_Empty stops
 * both.
 */
#include "profile/rankings/history/history_standings.h"

#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/content/terms.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/model/web_answer.h"
#include "profile/rankings/standings/board_picture.h"
#include "profile/rankings/standings/show_ranks.h"

namespace rankings {

using enum packets::_e_ranking_rank_type;

void HistoryStandings::OnCreated() {
    _rows->View().Init(0, this, &HistoryStandings::OnGetItemByIndex);
    // The copy is needed: Show takes a reference and empties info before reading it, so passing
    // info itself would ask for a blank period.
    _rows->PageWanted.Add(this, [this] { Show(Period(info)); });
}

void HistoryStandings::Show(const Period& period) {
    Show_Empty();
    // Stored after Show_Empty, which clears it. It then survives a failed request, so the list can
    // ask for the same period again.
    info = period;
    _rows->Restart();
    packets::KRV_RANKING_DETAIL_HISTORYLIST_REQ request;
    request.rankingHistoryNo = info.rhno;
    request.rankingNo = info.rno;
    const auto take = [this](const Detail* reply) {
        reply ? Show(Period(info), *reply) : _rows->ShowFailure();
    };
    detail_.Restart(*this, AskRankingService(request, take));
}

void HistoryStandings::Show_Empty(bool says_nobody) {
    // Both requests stop first, or a late answer would fill the view again.
    detail_.Stop();
    mCorKRV_RANKING_REWARD_HISTORYLIST_REQ.Stop();
    // The rows go before userRankInfoList is cleared, since they are built from it.
    ShowRanks(*_rows, 0, false, says_nobody);
    info = {};
    playerInfo = {};
    // Name and picture come from the account, so the player's own line isn't blank while the
    // details load.
    playerInfo.my_nickname = app::AccountManager::Instance()->userName;
    playerInfo.my_img = app::AccountManager::Instance()->avatarImageName;
    rewardinfo.reset();
    userRankInfoList.clear();
    _title->Clear();
    _Date->Clear();
    _rewardButton->Show(false);
    _rankingRewardPanel->GetObject().SetActive(false);
    for (const auto& row : _userRankInfoTop3) row->GetObject().SetActive(false);
    // Comes last, because it reads the playerInfo just reset.
    ShowOwn();
}

void HistoryStandings::Show(const Period& period, const Detail& detail) {
    info = period;
    playerInfo = detail;
    // Prizes belong to one period; keeping them would put the former period's amounts into these
    // lines.
    rewardinfo.reset();
    _title->Set(info.title + " " + engine::Terms::Text("common_history"));
    _Date->Set(PeriodText(info.start_time, info.end_time, {.pc = pc, .clock = true}));
    picture_ = LoadBoardPicture(detail.img_bg, _bg_img);
    const auto type = packets::_e_ranking_rank_type(info.rank_type);
    // Events offer no reward button.
    _rewardButton->Show(type != _mtt_event_ && type != _ring_event_);
    Set();
    // The lines of a rake race say what each player has won. Without an answer they are shown without it.
    if (type == _rake_race_) AskRewards(false);
}

void HistoryStandings::Set() {
    ShowOwn();
    const auto& list = playerInfo.list;
    // The top places are filled by position in the list, and those left over are hidden: with two
    // players the third goes.
    for (size_t i = 0; i < _userRankInfoTop3.size(); ++i) {
        _userRankInfoTop3[i]->GetObject().SetActive(i < list.size());
        if (i < list.size()) _userRankInfoTop3[i]->Set(Settoitem(list[i]), 0);
    }
    userRankInfoList.clear();
    // With top places, ranks from 4 on become rows: ten players ranked 1 to 10 give three places
    // and seven rows. Without them all ten are rows.
    const int leaders = _userRankInfoTop3.empty() ? 0 : 3;
    std::ranges::copy_if(list, std::back_inserter(userRankInfoList),
                         [leaders](const auto& entry) { return entry.rank > leaders; });
    // Asks whether the whole list is empty, not the rows: with just three players there are no
    // rows, yet somebody has played.
    ShowRanks(*_rows, userRankInfoList.size(), false, list.empty());
}

// The frame and label are those of today.
void HistoryStandings::ShowOwn() {
    const app::AccountManager& account = *app::AccountManager::Instance();
    Row own;
    own.user_no = packets::uint64(account.userNumber);
    own.nick_name = playerInfo.my_nickname;
    // A negative rank becomes 0 here, as the unsigned field would turn -1 into 4294967295.
    own.rank = packets::uint32(std::max(playerInfo.my_rank, 0));
    own.score = packets::uint64(playerInfo.my_point);
    own.img = playerInfo.my_img;
    own.frame_id = packets::uint32(account.frame_idx);
    own.frame_lv = packets::uint32(account.frame_lv);
    own.user_label = account.userlabel;
    own.flag = playerInfo.my_country;
    own.reward_value = PrizeOf(playerInfo.my_rank);
    _myRankInfo->Set(own, 0);
}

// Gives the gold won at a rank, or 0 for other kinds of ranking and until the prizes have come.
// Both ends of a range count: with 500 for ranks 4 to 10, rank 10 gets 500 and rank 11 gets 0. If
// several gold rewards cover a rank, the last one counts.
packets::uint64 HistoryStandings::PrizeOf(int rank) const {
    packets::uint64 prize = 0;
    if (packets::_e_ranking_rank_type(info.rank_type) != _rake_race_ || !rewardinfo) return prize;
    for (const auto& reward : rewardinfo->list)
        if (reward.rank_start <= rank && rank <= reward.rank_end &&
            reward.item_type == int(packets::_e_ranking_reward_item_type::_gold_))
            prize = packets::uint64(reward.value);
    return prize;
}

// Turns an entry of the answer into the row type that ItemUserRankInfo takes, adding the prize,
// which the entry itself doesn't carry.
HistoryStandings::Row HistoryStandings::Settoitem(const packets::HISTORYDETAIL_USER_Info& entry) const {
    Row row;
    row.user_no = packets::uint64(entry.uno);
    row.nick_name = entry.nickname;
    row.rank = packets::uint32(entry.rank);
    row.score = packets::uint64(entry.point);
    row.img = entry.img;
    row.frame_id = packets::uint32(entry.frame_id);
    row.frame_lv = packets::uint32(entry.frame_lv);
    row.user_label = packets::_e_client_label(entry.user_st);
    row.flag = entry.country;
    row.reward_value = PrizeOf(entry.rank);
    return row;
}

engine::Ref<engine::Object> HistoryStandings::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto& entry = userRankInfoList.at(size_t(index));
    const auto row = list.NewRow("ItemUserRankInfo");
    row->SetName("item_rank" + std::to_string(entry.rank));
    // The player's own rank is passed along on a PC; elsewhere the row gets 0.
    row->Get<ItemUserRankInfo>()->Set(Settoitem(entry), pc ? packets::uint32(playerInfo.my_rank) : 0);
    return row;
}

// --- Rewards

void HistoryStandings::AskRewards(bool open) {
    packets::KRV_RANKING_REWARD_HISTORYLIST_REQ request;
    request.rankingHistoryNo = info.rhno;
    request.rankingNo = info.rno;
    const auto take = [this, open](const Prizes* prizes) {
        // After a failed click the panel stays closed and rewardinfo unset, so the next click asks
        // again.
        if (!prizes) return;
        rewardinfo = *prizes;
        // The lines are redrawn after rewardinfo is stored, because PrizeOf reads it.
        if (packets::_e_ranking_rank_type(info.rank_type) == _rake_race_) Set();
        if (open) OpenRewards();
    };
    // A click during the quiet request of a rake race replaces it; the new answer then fills the
    // lines and opens the panel as well.
    mCorKRV_RANKING_REWARD_HISTORYLIST_REQ.Restart(*this, AskRankingService(request, take));
}

void HistoryStandings::OnClickReward() {
    if (_rankingRewardPanel->GetObject().Active()) return;
    // Prizes that have already come are reused until another period is shown.
    rewardinfo ? OpenRewards() : AskRewards(true);
}

// rewardinfo must hold a value here; both callers make sure of it.
void HistoryStandings::OpenRewards() {
    app::SoundManager::Instance()->PlaySound(37);
    _rankingRewardPanel->Show(*rewardinfo, info);
}

}  // namespace rankings
