/*
 * Takes one game's list from the first request to the drawn rows. Load() empties the page and
 * Ask() requests the jackpots; their reply leads to CheckRakeRace(), and its reply in turn makes
 * _grouplists request the groups through Req_GameList(). Pushes arrive in OnUpdateGameList(), and
 * ShowList() filters, sorts and draws what they leave in _grouplists. A watching routine moves
 * things along or reports a failure when replies stay away. The flags opened_, asked_ and
 * follows_jackpots_ decide whether a late event still counts.
 */
#include "lobby/lists/rings/ring_page.h"

#include <algorithm>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/game_labels.h"
#include "engine/ui/container.h"
#include "lobby/model/group_feed.h"
#include "lobby/model/sorting.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/send.h"
#include "ui/openers/tables.h"

namespace lobby {
namespace {

using app::ESignal;
using app::SignalManager;

// Seconds. The groups don't wait longer for the replies that fill the banners, and are asked for once more
// before the list counts as failed.
constexpr double kBannersPatience = 2, kFirstPatience = 3, kListPatience = 7;

}  // namespace

void RingPage::OnCreated() {
    _selector->SetSelector([this](CurrencyType type) { ChangeCurrency(type); });
    if (_filter) _filter->onFilter.Add(this, &RingPage::OnFilter);
    if (_bbjackpotBanner)
        _bbjackpotBanner->callback_JackpotUserList = [this] { onClick_bbjBannerUserListBtn(); };
    if (_aofJackpotUserBanner)
        _aofJackpotUserBanner->callback_JackpotUserList = [this] { onClick_aofJackpotUserListBtn(); };
    _loopListView->Init(
        0, [this](engine::ListView& list, int index) { return OnGetTableByGameType(list, index); });
    GroupFeed::Instance()->Refused.Add(this, &RingPage::OnRefused);
}

void RingPage::OnShown() {
    const auto signals = SignalManager::Instance();
    signals->AddListener(ESignal::UpdateGroupListInfo, this, &RingPage::OnUpdateGameList);
    signals->AddListener(ESignal::AofJackpotPrizeInfo, this, &RingPage::slot_OnUpdateQuillpotPrize);
    if (!opened_) return;  // hidden with its host, and not closed, it keeps its rows
    // A list already on show is only brought up to date and keeps its rows meanwhile; from any
    // other state the page starts over empty.
    state_ == State::Shown ? Ask() : Load();
}

void RingPage::OnHidden() {
    const auto signals = SignalManager::Instance();
    if (!signals || !GroupFeed::Exists()) return;  // the program ends
    signals->RemoveListener(ESignal::UpdateGroupListInfo, this, &RingPage::OnUpdateGameList);
    signals->RemoveListener(ESignal::AofJackpotPrizeInfo, this, &RingPage::slot_OnUpdateQuillpotPrize);
    GroupFeed::Instance()->End(this);
    if (GetService().IsAllInOrFold()) app::GameSettingManager::Instance()->StopRepeatAOFPrizeUpdate();
}

void RingPage::Open(GameType game, int tag) {
    // Lowered while the page is switched on, so that an OnShown() set off by SetActive() only adds
    // its listeners. Otherwise it would load there, and Load() below would do so a second time.
    opened_ = false;
    _selectedGameType = game;
    _currencyType = _selector->GetSelectedType();
    GetObject().SetActive(true);
    opened_ = true;
    if (btn_PLOHelp) btn_PLOHelp->SetActive(game == GameType::PLO);
    Load();
    if (_filter) _filter->Update_TagList(GetSi_No(), tag);
}

void RingPage::OnClose() {
    opened_ = false;
    GetObject().SetActive(false);
}

void RingPage::Renew() {
    // A different stored currency means a full load. With the same one the jackpots aren't asked
    // for again, and the rows stay until the new groups come.
    if (_selector->GetSelectedType() != _currencyType)
        return ChangeCurrency(_selector->GetCurrentSelectedType());
    if (IsActive()) CheckRakeRace();
}

void RingPage::ChangeCurrency(CurrencyType type) {
    // Without this, choosing the current currency again would empty the list and repeat the
    // requests.
    if (type == _currencyType) return;
    // Must be set before the lines below, since GetService() and GetSi_No() work from it.
    _currencyType = type;
    if (GetService().IsAllInOrFold()) app::DataManager::Instance()->aof_focused_si_no = GetSi_No();
    OnCurrencyChanged();
    Load();
}

// --- The three requests

// The old rows and banners go at once: under the new currency's head, a tap would lead to the wrong table.
void RingPage::Load() {
    // Makes the first ShowList() after this scroll to the recommended group again.
    isInit = false;
    _accumulate_prize = 0;
    _simplelist.clear();
    _bbjackpotBanner->Hide();
    _aofJackpotUserBanner->Hide();
    _rakeRaceBanner->Hide();
    _grouplists.Clear();
    _show_grouplists.clear();
    SetState(State::Loading);
    OnListChanged();
    // A hidden page is only emptied. If it is still open when it is next shown, OnShown() finds a
    // state other than Shown and loads then.
    if (IsActive()) Ask();
}

void RingPage::Ask() {
    // Until Req_GameList() raises this again, pushes and refusals are ignored.
    asked_ = false;
    // Takes back an earlier OnChangeNextPage(), so that jackpot replies renew the list again.
    follows_jackpots_ = true;
    session::Send(packets::P_RingGame_Jackpot_Prize_Info_REQ());
    if (GetService().IsAllInOrFold()) app::GameSettingManager::Instance()->StartRepeatAOFPrizeUpdate();
    watch_.Restart(*this, WatchLoading());
}

engine::Routine RingPage::WatchLoading() {
    // The waits add up: after 2 seconds the groups are asked for without the banners, after 5 once
    // more if still loading, and after 12 the list counts as failed. A push that comes later still
    // shows the list, as ShowList() doesn't look at the old state.
    co_await engine::RealSeconds(kBannersPatience);
    if (!asked_ && follows_jackpots_) _grouplists.AskAgain();
    co_await engine::RealSeconds(kFirstPatience);
    if (state_ == State::Loading && follows_jackpots_) _grouplists.AskAgain();
    co_await engine::RealSeconds(kListPatience);
    if (state_ == State::Loading) SetState(State::Failed);
}

void RingPage::slot_OnUpdateQuillpotPrize(const studio::QNVariant& bag) {
    if (const auto* info = bag.GetObject<packets::P_RingGame_Jackpot_Prize_Info_RES>("info")) {
        // If the reply has no entry for this service, the last amount stays, which is 0 after
        // Load().
        for (const auto& jackpot : info->accumulate_info_list)
            if (jackpot.si_no == GetSi_No()) _accumulate_prize = jackpot.prize;
        if (!GetService().IsAllInOrFold()) {
            if (_bbjackpotBanner) _bbjackpotBanner->SetBannerInfo(*info, GetSi_No());
        } else if (_aofJackpotUserBanner) {
            _aofJackpotUserBanner->SetBannerInfo(*info, GetSi_No());
        }
    }
    // Stands outside the block above, so that a signal without a packet still leads on to the
    // groups.
    if (follows_jackpots_) CheckRakeRace();
}

void RingPage::CheckRakeRace() {
    if (!GetService().HasRakeRaces()) return _grouplists.AskAgain();
    packets::P_GENERAL_Ranking_Simple_List_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    request.rank_type = packets::_e_ranking_rank_type::_rake_race_;
    session::Send(request, this, [this](const packets::P_GENERAL_Ranking_Simple_List_RES* reply) {
        // The player may have gone on to another page or currency, whose list must not be displaced.
        if (!IsActive() || !follows_jackpots_ || !GetService().HasRakeRaces()) return;
        // Without a reply the earlier races stay as they are, and the groups are asked for all the
        // same, so the list doesn't depend on this banner.
        if (reply) TakeRakeRaces(*reply);
        _grouplists.AskAgain();
    });
}

void RingPage::TakeRakeRaces(const packets::P_GENERAL_Ranking_Simple_List_RES& reply) {
    _simplelist.clear();
    // An error reply is treated like one without races: the list stays empty and the banner is
    // hidden. The race's game and the service are of different types and are matched by number.
    if (reply.err == packets::_e_lcs_err_t::no_error)
        for (const auto& race : reply.ranking_simple_list)
            if (int(race.game_type) == int(GetSi_No())) _simplelist.push_back(race);
    if (_simplelist.empty()) return _rakeRaceBanner->Hide();
    if (_rakeRaceBanner)
        _rakeRaceBanner->SetBannerInfo(
            reply, _selectedGameType == GameType::PLO ? RakeRaceBanner::PLO : RakeRaceBanner::NLH);
}

void RingPage::Req_GameList(int start, int end) {
    // Raised before Start(), since a push or refusal that came during the call would be dropped
    // otherwise.
    asked_ = true;
    GroupFeed::Instance()->Start(this, GetSi_No(), start, OnRequest(end));
}

// --- The list

void RingPage::OnUpdateGameList(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_RingGame_Group_Change_INFO>("list");
    // Until the new service has been asked for, the old one's pushes go on.
    if (!push || !asked_ || !GroupFeed::Instance()->IsFor(this, *push)) return;
    OnBeforePush();
    if (_filter)
        _grouplists.Replace(push->s_idx, push->e_idx, push->total_cnt, push->add_list);
    else
        _grouplists.Take(push->s_idx, push->e_idx, push->total_cnt, push->add_list);
    ShowList();
}

void RingPage::OnFilter(const Tag_Filter::Selection&) {
    // While loading or after a failure there is nothing to filter. The new choice isn't lost, as
    // ShowList() reads the filter afresh at the next push.
    if (state_ == State::Shown || state_ == State::Empty) ShowList();
}

void RingPage::OnRefused(app::Game service) {
    // Fails the page only while it waits for its first list. Rows already on show, or a list found
    // empty, survive a refusal.
    if (state_ == State::Loading && asked_ && service == GetSi_No()) SetState(State::Failed);
}

void RingPage::ShowList() {
    _show_grouplists.clear();
    for (const auto& [position, group] : _grouplists.Rows())
        if (group.si_no == GetSi_No() && (!_filter || PassesTags(group, _filter->CurTag_Filter())))
            _show_grouplists.push_back(group);
    SortBy(_show_grouplists, &Group::sort_datetime);
    SetState(_show_grouplists.empty() ? State::Empty : State::Shown);
    OnListChanged();
    // std::exchange sets the flag and answers its old value, so the first list after Load() is
    // scrolled and later pushes leave the player's place alone. It comes after OnListChanged(),
    // because the rows must be counted before the list can move to one.
    if (!std::exchange(isInit, true)) ScrollToRecommended();
}

void RingPage::DrawRows() { _loopListView->SetCount(int(_show_grouplists.size()), false, true); }

// With one row above it, so that the player sees that there are lower stakes.
void RingPage::ScrollToRecommended() {
    const auto found = std::find_if(_show_grouplists.begin(), _show_grouplists.end(),
                                    [this](const Group& group) { return ComesIntoSight(group); });
    // A match at index 5 scrolls to 4. A match at 0, or none at all, gives -1 below, which
    // std::max turns into 0.
    const int index = found == _show_grouplists.end() ? 0 : int(found - _show_grouplists.begin());
    engine::LayOut(GetObject());  // the banners may have come in this very frame
    _loopListView->MoveTo(std::max(index - 1, 0));
}

// The pointer leads into _show_grouplists and is good only until the next push or change of tags
// rebuilds it. Copy the group to keep it longer.
const Group* RingPage::GroupAt(int index) const {
    return index >= 0 && index < int(_show_grouplists.size()) ? &_show_grouplists[index] : nullptr;
}

RowOptions RingPage::OptionsOf(const Group& group) {
    // The braces fill RowOptions by position, so their order must match its fields. The service's
    // whole prize goes along, and the row works out its own share.
    return {IsRecommended(group), GetIconIndex(_simplelist, group), _accumulate_prize,
            [this](const Group& chosen) { OnClickGroupItem(chosen); }};
}

int64_t RingPage::JackpotOf(const Group& group) const {
    return app::Calc_jackpot_prize(group.jackpot_prize_rate, _accumulate_prize);
}

void RingPage::SetState(State state) {
    using enum app::LOADING_STATE;
    state_ = state;
    app::SetState_Loading(state == State::Shown   ? COMPLETE
                          : state == State::Empty ? RINGGAME_NOLIST
                                                  : LOADING,
                          _text_loadState);
    // Has to follow SetState_Loading(), which is given LOADING for a failure too and could
    // otherwise put its own text over this one.
    if (state == State::Failed) _text_loadState->SetTerm("ringlist_failed");
    if (btn_retry) btn_retry->SetActive(state == State::Failed);
}

void RingPage::OnClickPLOHelp() { ui::ShowPLOHelpPopup(); }

}  // namespace lobby
