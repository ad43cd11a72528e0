/*
 * Fills a box that shows one entry at a time, the tournaments first and the rankings after them.
 * MakeGamelist starts a chain of two requests: the tournaments from the first reply travel along
 * in the callback of the second, and OnRanks joins both into one list. The button steps through
 * that list in a circle. ShowEntry takes an entry with a start time as a countdown and one without
 * as a rank, and both views stop the running countdown before they appear.
 */
#include "pc/lobby/tournaments/pc_lobby_rank_box.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/ui_util.h"
#include "engine/store/preferences.h"
#include "lobby/model/sorting.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/send.h"
#include "pc/lobby/shell/lobby_hooks.h"

namespace pc {
namespace {

const studio::Receiver rank_box_list(MakeGamelist, [] {
    const auto lobby = PCLobbyMain::Current();
    if (const auto box = lobby ? lobby->GetObject().GetBelow<PCLobbyRankBox>(true) : nullptr)
        box->MakeGamelist();
});

// Tournaments are stored with rank and score 0, rankings with start_time 0, so a reader can tell
// them apart as ShowEntry does.
void StoreRankList(const std::vector<PCLobbyRankBox::_rank_info>& list) {
    engine::Json target = engine::Json::array();
    for (const auto& entry : list)
        target.push_back({{"schedule_id", entry.schedule_id},
                          {"title", entry.title},
                          {"rank", entry.rank},
                          {"score", entry.score},
                          {"start_time", entry.start_time},
                          {"tour_Type", int(entry.tour_Type)}});
    engine::StoredPreferences().SetText("myranklistnew", engine::JsonText({{"target", target}}));
}

}  // namespace

// --- The list

void PCLobbyRankBox::OnCreated() {
    // Until replies come, rank 0 gives the opt-out text, the points read "(0 Pts)", and the empty
    // name falls back to common_toprank.
    SetUserTourmentRank(0, 0, {});
    // The server names the entries in the player's language.
    engine::Terms::Changed().Add(this, &PCLobbyRankBox::MakeGamelist);
}

void PCLobbyRankBox::MakeGamelist() {
    session::Send(packets::P_MTT_Lobby_Tour_List_REQ{}, this, &PCLobbyRankBox::OnTournaments);
}

void PCLobbyRankBox::OnTournaments(const packets::P_MTT_Lobby_Tour_List_RES& reply) {
    // A failure ends the chain: the ranks are not asked for, and the list and the display stay as
    // they were.
    if (!Succeeded(reply.errCd)) return;
    std::vector<_rank_info> tournaments;
    for (const auto& one : reply.datas)
        tournaments.push_back({.schedule_id = uint64_t(one.tour_no),
                               .title = one.tour_name,
                               .start_time = one.start_time,
                               .tour_Type = one.tour_type});
    lobby::SortBy(tournaments, &_rank_info::start_time);

    packets::P_GENERAL_My_Rank_List_REQ request;
    request.request_user_no = uint64_t(app::AccountManager::Instance()->userNumber);
    // The tournaments are captured by copy, since the local vector is gone when the reply comes.
    session::Send(request, this, [this, tournaments](const packets::P_GENERAL_My_Rank_List_RES& ranks) {
        OnRanks(tournaments, ranks);
    });
}

void PCLobbyRankBox::OnRanks(std::vector<_rank_info> tournaments,
                             const packets::P_GENERAL_My_Rank_List_RES& reply) {
    _rankingInfoList_new = std::move(tournaments);
    _rank_index = 0;
    const bool answered = Succeeded(reply.err);
    if (answered) {
        auto ranks = reply.my_rank_list;
        // The minus sorts game types in the opposite direction to channel and date types. The cast
        // comes first so that the negation is done on a signed value.
        lobby::SortBy(ranks, [](const auto& rank) {
            return std::tuple(-int64_t(rank.game_type), rank.channel_type, rank.date_type);
        });
        // Only four fields are given. start_time stays 0, which makes ShowEntry treat the entry as
        // a ranking.
        for (const auto& rank : ranks)
            _rankingInfoList_new.push_back({rank.schedule_id, rank.title, rank.rank, rank.score});
    }
    // Normally a second entry is needed to step to. After a failed reply an empty entry is shown,
    // so a single tournament is enough: 1 > 0 shows the button, and a click goes to (0 + 1) % 1 =
    // 0.
    _btn_nextRank->SetActive(_rankingInfoList_new.size() > (answered ? 1 : 0));
    // The empty entry has no start time, so it also sets the account's rank and points to 0. The
    // stored list is left alone.
    if (!answered || _rankingInfoList_new.empty()) return ShowEntry({});
    StoreRankList(_rankingInfoList_new);
    ShowEntry(_rankingInfoList_new.front());
}

void PCLobbyRankBox::OnClickNextTournament_Btn() {
    if (_rankingInfoList_new.empty()) return;
    // With three entries, index 2 goes to 3 % 3 = 0. The check above keeps the divisor from being
    // zero.
    _rank_index = (_rank_index + 1) % _rankingInfoList_new.size();
    ShowEntry(_rankingInfoList_new[_rank_index]);
}

// --- One entry

// The profile and the table windows show the ranking that was last shown here.
void PCLobbyRankBox::ShowEntry(const _rank_info& entry) {
    if (entry.start_time > 0) return SetUserTourmentInfo(entry.title, entry.start_time);
    app::AccountManager& account = *app::AccountManager::Instance();
    account.lobbyRankId = int64_t(entry.schedule_id);
    account.lobbyRank = entry.rank;
    account.userPoint = std::to_string(entry.score);
    account.userRank = std::to_string(entry.rank);
    SetUserTourmentRank(entry.rank, entry.score, entry.title);
}

void PCLobbyRankBox::SetUserTourmentRank(uint32_t rank, uint64_t point, const std::string& name) {
    constexpr uint64_t kLongestPoints = 99'999'999;
    UpdateTourmentBox(false);
    UpdateTourmentName(name);
    _text_tourment_rank->Set(app::FillTerm(rank == 0 ? "common_optout" : "lobbypopup_rank", rank));
    // 99,999,999 is still written out with separators; from 100,000,000 on, the points are
    // formatted as a Gold amount.
    const std::string points = point > kLongestPoints
                                   ? app::DisplayChipText(int64_t(point), app::MoneyType::Gold)
                                   : engine::FillText("{0:#,0}", point);
    _text_tourment_point->Set("(" + points + " Pts)");
}

void PCLobbyRankBox::SetUserTourmentInfo(const std::string& name, int32_t strattime) {
    UpdateTourmentBox(true);
    UpdateTourmentName(name);
    mCorDoUpdateTime.Restart(*this, DoUpdateTime(strattime));
}

void PCLobbyRankBox::UpdateTourmentBox(bool onoff) {
    // Both views pass through here, so the countdown of an earlier entry can't go on writing its
    // texts.
    mCorDoUpdateTime.Stop();
    _obj_tourbox->SetActive(onoff);
    _obj_rankbox->SetActive(!onoff);
}

void PCLobbyRankBox::UpdateTourmentName(const std::string& name) {
    _text_tourment_name->SetText(name.empty() ? engine::Terms::Text("common_toprank") : name);
}

engine::Routine PCLobbyRankBox::DoUpdateTime(int32_t startTime) {
    for (;; co_await engine::Seconds(0.1)) {
        // Worked out anew from the clock in each round, so delays don't add up. 90 seconds before
        // the start, left is 90 and counts down; 30 seconds after it, left is -30 and is shown as
        // 30, counting up under the other label. Exactly at the start, 0 already takes that label.
        const int64_t left = startTime - engine::UnixSeconds(app::GetCurrentUTCTime());
        _text_tourment_time_name->SetTerm(left > 0 ? "filter_title_timeleft" : "common_waytime");
        _text_tourment_time->Set(app::GetTimeStringDayHourMinSeconds_Digit(int32_t(std::abs(left))));
        _text_tourment_time->SetColor(app::UIUtil::ColorByHex(left > 0 ? "#f1bb00" : "#dadada"));
    }
}

}  // namespace pc
