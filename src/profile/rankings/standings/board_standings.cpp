/*
 * Loads a ranking's standings page by page and keeps the fetched rows in a window from which the
 * list draws its lines. Show notes what is wanted, Set clears the view and asks for the first
 * page, and OnFirstPage fills heading, rows and buttons. Later pages come through SetSize_Req and
 * OnPage, either because the list came to rest or because a button jumps to a rank. An id of 0
 * means that nothing is chosen, and since Show_Empty sets it so, whoever reloads has to put the id
 * back.
 */
#include "profile/rankings/standings/board_standings.h"

#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/server_time.h"
#include "net/session/ask_in_turn.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/standings/board_picture.h"
#include "profile/rankings/standings/show_ranks.h"

namespace rankings {

using packets::uint32;

// The list starts without rows. PageWanted leads back to Set, which is also how a failed first
// page is asked for again.
void BoardStandings::OnCreated() {
    engine::ListView& list = _rows->View();
    list.Init(0, this, &BoardStandings::OnGetItemByIndex);
    moves_.Watch(*this, list);
    _rows->PageWanted.Add(this, &BoardStandings::Set);
}

// What was asked before it was hidden came to nothing.
void BoardStandings::OnShown() {
    if (id != 0) Set();
}

void BoardStandings::Show(packets::int64 id_, uint32 rank_) {
    id = id_;
    rank = rank_;
    // While inactive it only notes the two values, and OnShown asks with them later.
    if (IsActive()) Set();
}

// Stops all three requests before it clears anything, so that a late reply can't fill the emptied
// view. An empty reply passed to ShowHead clears the heading by the usual path.
void BoardStandings::Show_Empty(bool says_nobody) {
    id = 0;
    for (auto* asked : {&page_, &leaders_, &rewards_}) asked->Stop();
    _rankingRewardPanel->GetObject().SetActive(false);
    ShowRanks(*_rows, 0, false, says_nobody);
    window_ = StandingsWindow(!_userRankInfoTop3.empty());
    playerInfo = {};
    ShowHead({});
    for (const auto& row : _userRankInfoTop3) row->GetObject().SetActive(false);
    CheckBtn();
}

// `start` is the number of ranks to skip, so 0 begins with the first. The slot decides which
// request is replaced: pages, leaders and rewards each have their own and don't cancel one
// another.
void BoardStandings::Ask(uint32 start, packets::uint16 size, void (BoardStandings::*take)(const Reply*),
                         engine::RoutineSlot& slot) {
    packets::P_GENERAL_Ranking_Info_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    request.schedule_id = packets::uint64(id);
    request.start_index = start;
    request.size = size;
    slot.Restart(*this,
                 session::AskInTurn(request, [this, take](const Reply* reply) { (this->*take)(reply); }));
}

// --- The first page

void BoardStandings::Set() {
    // Show_Empty sets the id to 0, and Ask needs it again.
    const packets::int64 wanted = id;
    Show_Empty();
    id = wanted;
    moves_.Clear();
    _rows->Restart();
    Ask(StandingsWindow::StartFor(rank).skipped, StandingsWindow::kPage, &BoardStandings::OnFirstPage, page_);
}

void BoardStandings::OnFirstPage(const Reply* reply) {
    if (!reply || !Succeeded(reply->err)) return ShowFailure();
    ShowHead(*reply);
    window_.Merge(reply->rank_list);
    ShowRows(!reply->rank_list.empty());
    // Moving the list has to wait until ShowRows has given it its rows.
    if (rank > 0) _rows->View().MoveTo(StandingsWindow::StartFor(rank).top);
    CheckBtn();
    if (!_userRankInfoTop3.empty()) Get_TopRank();
}

// OnFirstPage may itself ask for the leaders. That request is stopped before OnTopRank, or its
// reply would replace the sample's first three.
void BoardStandings::ShowSample(const Reply& reply) {
    Show_Empty();
    OnFirstPage(&reply);
    leaders_.Stop();
    OnTopRank(&reply);
}

void BoardStandings::ShowHead(const Reply& reply) {
    using enum packets::_e_ranking_rank_type;
    playerInfo = reply;
    // The rows live in window_. What stays here is the own rank for marking and jumping, and the
    // period for the reward panel.
    playerInfo.rank_list.clear();
    const auto start = engine::ReadDate(reply.start_time), end = engine::ReadDate(reply.end_time);
    const engine::UtcTime now = app::GetCurrentUTCTime();
    // The start itself doesn't count as running, the end does. A date that can't be read makes the
    // ranking count as not running.
    IsCurrent = start && end && *start < now && now <= *end;
    _title->Set(reply.title);
    _Date->Set(PeriodText(reply.start_time, reply.end_time, {.pc = pc, .clock = true}));
    _rewardButton->Show(reply.rank_type != _none_ && reply.rank_type != _mtt_event_ &&
                        reply.rank_type != _ring_event_);
    picture_ = LoadBoardPicture(reply.img_rb2, _bg_img);
}

void BoardStandings::ShowFailure() {
    // The id outlives the clearing, so that Set has something to ask for when the list wants its
    // page again.
    const packets::int64 wanted = id;
    Show_Empty();
    id = wanted;
    _rows->Restart();  // so that it can be asked for again
    _rows->ShowFailure();
}

// --- The first three

void BoardStandings::Get_TopRank() { Ask(0, 3, &BoardStandings::OnTopRank, leaders_); }

void BoardStandings::OnTopRank(const Reply* reply) {
    // A failed reply counts as no leaders and hides all their rows. With only two ranked players
    // the third row is hidden.
    const size_t count = reply && Succeeded(reply->err) ? reply->rank_list.size() : 0;
    for (size_t i = 0; i < _userRankInfoTop3.size(); ++i) {
        _userRankInfoTop3[i]->GetObject().SetActive(i < count);
        if (i < count) _userRankInfoTop3[i]->Set(reply->rank_list[i], 0);
    }
}

// --- Further pages

void BoardStandings::SetSize_Req(uint32 start, std::optional<uint32> to_top) {
    // A page under way is left to finish, and a further wish is dropped, even one from a button.
    // Restarting would also mix up to_top_, which belongs to the request that is running.
    if (page_.Running()) return;
    to_top_ = to_top;
    _rows->View().Stop();
    Ask(start, StandingsWindow::kPage, &BoardStandings::OnPage, page_);
}

// A page that fails changes nothing: the player can go on with the rows that are there.
void BoardStandings::OnPage(const Reply* reply) {
    if (!reply || !Succeeded(reply->err) || reply->rank_list.empty()) return;
    playerInfo.my_rank = reply->my_rank;
    // The view is measured before the merge, since new rows may shift the indexes. The anchor is
    // therefore a rank: if 41 is the first in view, IndexOf finds 41 again wherever it now stands,
    // and the offset puts it back at the same height. A jump uses its own rank and no offset.
    const auto shown = _rows->View().ShownRows();
    const int first = shown.empty() ? 0 : shown.front().index;
    const uint32 top = to_top_ ? *to_top_ : shown.empty() ? 0 : window_.Rows()[size_t(first)].rank;
    const float offset = to_top_ ? 0 : -_rows->View().CornerInView(first, {0, 1}).y;
    window_.Merge(reply->rank_list);
    ShowRows(true);
    _rows->View().MoveTo(window_.IndexOf(top), offset);
    CheckBtn();
    if (!_userRankInfoTop3.empty()) Get_TopRank();
}

void BoardStandings::OnFrame() {
    if (!moves_.Rests()) return;
    // Cleared at once, so that one movement asks for at most one page.
    moves_.Clear();
    CheckBtn();
    const auto shown = _rows->View().ShownRows();
    if (shown.empty()) return;
    if (const auto start = window_.After(size_t(shown.front().index), size_t(shown.back().index)))
        SetSize_Req(*start);
}

void BoardStandings::OnClickToMyRank() {
    const StandingsWindow::Start jump = window_.JumpTo(playerInfo.my_rank);
    // `skipped` says where the page begins, and `top` goes along as the rank that OnPage brings to
    // the upper edge.
    SetSize_Req(jump.skipped, uint32(jump.top));
}

// --- Rows and buttons

void BoardStandings::ShowRows(bool anybody) { ShowRanks(*_rows, window_.Rows().size(), false, !anybody); }

// The index counts rows in the window, which may begin far down the ranking, so the rank comes
// from the entry.
engine::Ref<engine::Object> BoardStandings::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto& entry = window_.Rows().at(size_t(index));
    const auto row = list.NewRow("ItemUserRankInfo");
    row->SetName("item_rank" + std::to_string(entry.rank));
    row->Get<ItemUserRankInfo>()->Set(entry, playerInfo.my_rank);
    return row;
}

void BoardStandings::CheckBtn() {
    const auto shown = _rows->View().ShownRows();
    const bool leaders_apart = !_userRankInfoTop3.empty();
    const uint32 own = playerInfo.my_rank;
    const auto rank_of = [this](const auto& row) { return window_.Rows()[size_t(row.index)].rank; };
    // Where the leaders stand apart, the button waits until the first row in view is beyond rank
    // 9; otherwise rank 2 is enough.
    _toTopButton->Show(!shown.empty() && rank_of(shown.front()) > (leaders_apart ? 9 : 1));
    // With ranks 21 to 30 in view, an own rank of 57 shows the button and 25 hides it. An own rank
    // of 0 hides it as well, and so do 1 to 3 where the leaders have their own rows.
    _tomyrankButton->Show(!shown.empty() && own > (leaders_apart ? 3 : 0) &&
                          (own < rank_of(shown.front()) || own > rank_of(shown.back())));
}

// --- Rewards

void BoardStandings::OnClickReward() {
    // Nothing is asked while the panel is open or a reply is awaited, so repeated clicks don't
    // open it twice.
    if (_rankingRewardPanel->GetObject().Active() || rewards_.Running()) return;
    packets::P_GENERAL_Ranking_Prize_List_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    request.schedule_id = packets::uint64(id);
    const auto show = [this](const packets::P_GENERAL_Ranking_Prize_List_RES* prizes) {
        // On failure the panel stays closed and the next click can ask again.
        if (!prizes || !Succeeded(prizes->err)) return;
        app::SoundManager::Instance()->PlaySound(37);
        _rankingRewardPanel->Show(*prizes, playerInfo, IsCurrent);
    };
    rewards_.Restart(*this, session::AskInTurn(request, show));
}

}  // namespace rankings
