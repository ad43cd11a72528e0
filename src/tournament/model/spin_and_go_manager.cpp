#include "tournament/model/spin_and_go_manager.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "commands/boxes.h"
#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "tournament/model/currencies.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/reply_gate.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

using namespace packets;

TopSpinerTotalData::TopSpinerTotalData() {
    user_1_frame_idx = user_2_frame_idx = user_3_frame_idx = -1;
    user_1_frame_lv = user_2_frame_lv = user_3_frame_lv = -1;
}

TopSpinerTotalData::TopSpinerTotalData(const _s_png_top_spiner_live_data& live)
    : _s_png_top_spiner_live_data(live), isLive(true) {}

TopSpinerTotalData::TopSpinerTotalData(const _s_png_top_spiner_end_data& ended) : TopSpinerTotalData() {
    tour_no = ended.tour_no;
    mutiple = ended.mutiple;
    buyin = ended.buyin;
    total_reward = ended.total_reward;
    end_time = ended.end_time;
    is_rank2_rank3_same = ended.is_rank2_rank3_same;
    datas = ended.datas;
    const auto take = [&](size_t place, std::string& flag, _e_client_label& label) {
        if (place >= datas.size()) return;
        flag = datas[place].flag;
        label = datas[place].user_label;
    };
    take(0, user_1_flag, user_1_label);
    take(1, user_2_flag, user_2_label);
    take(2, user_3_flag, user_3_label);
}

void SpinAndGoManager::OnCreated() {
    // The options' names come in the player's language.
    engine::Terms::Changed().Add(this, [this] { _needNewSchedule = true; });
    app::PlayerGone.Add(this, [this] {
        _registList.clear();
        _refundList.clear();
        SetTimeAttack({});
        start_unanswered_ = false;
        StopRetrying();
    });
    session::WayBack::Instance()->Restored.Add(this, [this] {
        RetryOnNewLink();
        if (ui::Host().Scene() != ui::SceneType::Lobby) AskForTimeAttack(true);  // the lobby asks itself
    });
}

void SpinAndGoManager::OnLinkLost() {
    mCorDoRetry.Stop();
    if (link_lost_at_ == 0) link_lost_at_ = engine::World::Get().clock.RealTime();  // else once more
    _registList.clear();
    list_questions_.clear();
    ticket_questions_.clear();
    bought_.clear();
    CloseQuestions();  // the next sign-in leads to what he has bought
}

// On the way back, his games go on. Who comes through the intro begins anew.
void SpinAndGoManager::OnSignedIn() {
    if (link_lost_at_ == 0 || session::WayBack::Instance()->IsUnderWay()) return;
    link_lost_at_ = 0;
    StopRetrying();
}

// --- Options

void SpinAndGoManager::GetSpinAndGoList(engine::Ref<engine::Component> owner,
                                        std::function<void(const Options&)> callBack) {
    if (!_spinAndGoList.empty() && !_needNewSchedule) {
        if (callBack) callBack(_spinAndGoList);
        return;
    }
    if (callBack) list_questions_.push_back({std::move(owner), std::move(callBack)});
    session::Send(P_PNG_Lists_Start_REQ{}, this, &SpinAndGoManager::OnOptions);
}

// The first reply answers all who wait.
void SpinAndGoManager::OnOptions(const P_PNG_Lists_Start_RES& reply) {
    const std::vector<ListQuestion> questions = std::exchange(list_questions_, {});
    if (!Accepted(reply)) return;
    _spinAndGoList = reply.list_data;
    _topSpinerTopDataList = reply.list_top_data;
    _topSpinerWeeklyList.assign(reply.weekly.rbegin(), reply.weekly.rend());
    _topSpinerMonthlyList.assign(reply.monthly.rbegin(), reply.monthly.rend());
    _needNewSchedule = false;
    for (const ListQuestion& question : questions)
        if (question.owner) engine::RunGuarded("options", [&] { question.answer(reply.list_data); });
}

void SpinAndGoManager::UpdateRecommendation() {
    const int64 gold = app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold);
    const auto* section =
        app::DataManager::Instance()->GetRecommendOption(packets::_e_si_no::HO_TOURNEY, gold, true);
    if (section) _recommendChannelNo = section->png_option_no;
}

int64 SpinAndGoManager::GetBuyin(int32 pngNo) const {
    const auto found = std::ranges::find(_spinAndGoList, pngNo, &_s_png_data::png_option_no);
    return found == _spinAndGoList.end() ? 0 : found->buyin;
}

// --- Buying in

void SpinAndGoManager::SendBuyin(int32 png_option_no, int32 cnt, bool is_insurance, bool is_ticket) {
    if (!HasRoomForTable() || !AwaitCall(png_option_no)) return;
    const auto popup = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SpinAndGoBuyin);
    if (TakePaidSeat(png_option_no)) {
        if (popup) popup->ClosePopup();
        return;
    }
    bought_.insert(bought_.end(), size_t(std::max(cnt, 1)), png_option_no);
    P_PNG_Buyin_REQ request;
    request.png_option_no = png_option_no;
    request.cnt = cnt;
    request.is_insurance = is_insurance;
    request.is_ticket = is_ticket;
    unanswered_ = popup;
    session::Send(request, this, [this, popup, png_option_no](const P_PNG_Buyin_RES& reply) {
        unanswered_ = nullptr;
        if (!Accepted(reply)) return OnBuyinRefused(png_option_no);
        if (popup) popup->ClosePopup();
        session::SendQuietly(P_Get_Balance_REQ{});
    });
}

bool SpinAndGoManager::AwaitCall(int32 option) {
    constexpr double kUntilCalled = 60;
    return session::NetworkManager::Instance()->under_way.Begin(
        session::Wish::PickAndGo(option), kUntilCalled, [this, option] { OnNoCall(option); });
}

// Whose table has refused him. He goes there, and isn't sold another one.
bool SpinAndGoManager::TakePaidSeat(int32 option) {
    const auto wish = session::Wish::PickAndGo(option);
    for (TournamentManager::SeatCall& call : TournamentManager::Instance()->mEnterTourInfo) {
        if (call.way.wish != wish) continue;
        call.offered = false;  // he is asked again if the table doesn't come
        return call.wanted = call.keeps_wish = true;
    }
    return false;
}

// He has paid, and the call to his seat may be lost for good. The next sign-in leads there, but it cuts his
// other tables: so he is asked. Until then, nothing is bought in its place.
void SpinAndGoManager::OnNoCall(int32 option) {
    AwaitCall(option);
    if (late_) return;
    const auto answered = [](bool yes) {
        if (yes) session::NetworkManager::Instance()->ReconnectDisconnect();
    };
    late_ = commands::Ask(app::Say("krv_ran_check"), answered, app::Say("krv_delay_conect"),
                          app::Say("krv_retrys"));
}

void SpinAndGoManager::CloseQuestions() {
    for (auto* popup : {&unanswered_, &late_})
        if (const auto open = std::exchange(*popup, {})) open->ClosePopup();
}

void SpinAndGoManager::OnBuyinRefused(int32 option) {
    const auto network = session::NetworkManager::Instance();
    std::erase(bought_, option);
    std::erase_if(retries_, [=](const Again& again) { return again.option == option; });  // he has read why
    network->under_way.End(session::Wish::PickAndGo(option));
    network->openings.ClearReserveTableDataInfo();
}

// Calls don't name their option, but they come in the order of buying. The answer to that may have got lost.
session::Wish SpinAndGoManager::TakeBought() {
    CloseQuestions();
    if (bought_.empty()) return {};
    session::SendQuietly(P_Get_Balance_REQ{});
    const session::Wish wish = session::Wish::PickAndGo(bought_.front());
    bought_.pop_front();
    return wish;
}

void SpinAndGoManager::CheckTicket(int32 option, engine::Ref<engine::Component> owner,
                                   std::function<void(int32)> answer) {
    ticket_questions_.push_back({option, std::move(owner), std::move(answer)});
    P_PNG_Buyin_Ticket_Check_REQ request;
    request.option_no = option;
    session::Send(request, this, &SpinAndGoManager::OnTicketCheck);
}

// It answers all who wait for this option: of several replies, some may be lost.
void SpinAndGoManager::OnTicketCheck(const P_PNG_Buyin_Ticket_Check_RES& reply) {
    if (!Accepted(reply)) return;
    for (TicketQuestion& question : std::exchange(ticket_questions_, {})) {
        if (question.option != reply.option_no)
            ticket_questions_.push_back(std::move(question));
        else if (question.owner)
            question.answer(reply.result);
    }
}

void SpinAndGoManager::ReserveRetryInfo(int32 pngOptionNo, bool isUseInsurance, bool isUseTicket) {
    if (pngOptionNo == 0) return;
    retries_.push_back({pngOptionNo, isUseInsurance, isUseTicket});
    if (!IsRetrying()) mCorDoRetry.Restart(*this, DoRetries());
}

// After a while he no longer expects it.
void SpinAndGoManager::RetryOnNewLink() {
    constexpr double kStillExpected = 30;
    const double lost_at = std::exchange(link_lost_at_, 0);
    if (!session::WayBack::Instance()->HasPlayer()) StopRetrying();  // it has led to the intro
    if (retries_.empty()) return;
    if (engine::World::Get().clock.RealTime() - lost_at > kStillExpected)
        for (Again& game : retries_) game.asks = true;
    mCorDoRetry.Restart(*this, DoRetries());
}

void SpinAndGoManager::StopRetrying() {
    mCorDoRetry.Stop();
    retries_.clear();
}

int64 SpinAndGoManager::RetryPrice(int32 option, bool insurance, bool ticket) const {
    return engine::CappedProduct(GetBuyin(option), int(!ticket) + int(insurance));
}

bool SpinAndGoManager::IsComing(const Again& game) {
    return session::NetworkManager::Instance()->under_way.Has(session::Wish::PickAndGo(game.option));
}

engine::Routine SpinAndGoManager::DoRetries() {
    for (;;) {
        // Its refusal ends those that wait for it.
        co_await engine::Until([&] { return retries_.empty() || !IsComing(retries_.front()); });
        if (retries_.empty()) co_return;
        const Again next = retries_.front();
        co_await DoRetry(next);
        if (!IsComing(next)) retries_.clear();  // nothing was bought, and he knows why
    }
}

// If the app was started anew during the game, the price may not be known yet. Without an answer nothing is
// bought, nor later, when the player no longer expects it.
engine::Routine SpinAndGoManager::DoRetry(Again wanted) {
    constexpr double kLongestAnswer = 3;
    const auto& clock = engine::World::Get().clock;
    double end = clock.RealTime() + kLongestAnswer;
    if (_spinAndGoList.empty()) GetSpinAndGoList(this, {});
    co_await engine::Seconds(1);
    co_await engine::Until([&] { return !_spinAndGoList.empty() || clock.RealTime() > end; });
    const auto tickets = std::make_shared<std::optional<int32>>();  // the answer may outlive this routine
    if (wanted.ticket && GetBuyin(wanted.option) > 0) {
        CheckTicket(wanted.option, this, [tickets](int32 held) { *tickets = held; });
        end = clock.RealTime() + kLongestAnswer;
        co_await engine::Until([&] { return tickets->has_value() || clock.RealTime() > end; });
    }
    // After a lost link, the game before may be on its way after all. And a refusal ends those like it.
    if (retries_.empty() || retries_.front() != wanted || IsComing(wanted)) co_return;
    retries_.pop_front();
    Retry(wanted, *tickets);
}

void SpinAndGoManager::Retry(const Again& wanted, std::optional<int32> tickets) {
    const auto [option, insurance, ticket, asks] = wanted;
    const int64 buyin = GetBuyin(option);
    const auto show_list = [] {
        constexpr int kPage = 4;  // of the list of games
        ui::ShowMultiTablePopup(kPage, int(app::GameType::PNG), 0, 0, "");
    };
    // Price or tickets are unknown, or it isn't offered any more.
    if (buyin <= 0 || (ticket && !tickets)) return show_list();
    const bool enough_gold = CurrencyOf(false).Balance() >= RetryPrice(option, insurance, ticket);
    if (enough_gold && !asks && (!ticket || *tickets != 0)) return SendBuyin(option, 1, insurance, ticket);
    if (ticket) show_list();
    ui::ShowSpinAndGoBuyinPopup(buyin, option, false);
}

// --- The player's games

void SpinAndGoManager::AddRegistList(int32 tourID) {
    if (tourID != 0 && !IsRegist(tourID)) _registList.push_back(tourID);
}

bool SpinAndGoManager::IsRegist(int32 tourID) const { return std::ranges::count(_registList, tourID) > 0; }

int64 SpinAndGoManager::GetRefund(int64 gcKey) const {
    const auto found = _refundList.find(gcKey);
    return found == _refundList.end() ? 0 : found->second;
}

// --- Time attack

void SpinAndGoManager::AskForTimeAttack(bool quiet) {
    const auto take = [this, quiet, settles = start_unanswered_](const P_PNG_Time_Attack_Info_RES* reply) {
        if (!reply || (quiet ? !Succeeded(reply->errCd) : !Accepted(*reply))) return;
        if (settles) start_unanswered_ = false;
        SetTimeAttack(reply->time_attack_info);
        _timeAttackList = reply->time_attack_datas;
        _timeAttackRankPointList = reply->time_attack_rankpoint_datas;
        app::SignalManager::Instance()->EmitSngTimeAttack();
        BroadcastSpinAndGoInfo();
    };
    time_attack_question_.Restart(*this,
                                  session::AskInTurn(P_PNG_Time_Attack_Info_REQ{}, take, {.quiet = quiet}));
}

// Other tournaments' results come the same way, and know no target.
void SpinAndGoManager::OnGameEnded(int32 points, int32 target) {
    if (target <= 0) return;
    _currentPoint = points;
    _rankPoint = target;
    if (!app::ProcessRole::IsChild()) AskForTimeAttack(true);
}

// The server's clock may be a little behind this one, or its answer get lost.
engine::Routine SpinAndGoManager::AskAtItsEnd() {
    constexpr double kBetweenQuestions = 10;
    for (;; co_await engine::RealSeconds(kBetweenQuestions - 1)) {
        do co_await engine::RealSeconds(1);
        while (app::GetLeftSecondByUTCTimeString(_endTime) >= 0);
        AskForTimeAttack(true);
    }
}

void SpinAndGoManager::SendStartTimeAttack(int32 timeAttackUniqueNumber) {
    // What the press before has started may run. Another start would give it up.
    if (std::exchange(start_unanswered_, true)) return NetworkProcessTimeAttackInfo();
    P_PNG_Time_Attack_Start_REQ request;
    request.time_attack_unique_no = timeAttackUniqueNumber;
    const auto take = [this](const P_PNG_Time_Attack_Start_RES* reply) {
        if (reply) start_unanswered_ = false;
        if (reply && Accepted(*reply)) SetTimeAttack(reply->time_attack_info);
        NetworkProcessTimeAttackInfo();  // also after a refusal: it may have been won meanwhile
    };
    time_attack_start_.Restart(*this, session::AskInTurn(request, take, {.acts = true}));
}

void SpinAndGoManager::SetTimeAttack(const _s_png_time_attack_info& info) {
    _timeAttackUniqueNumber = info.time_attack_unique_no;
    _currentPoint = info.cur_point;
    _rankPoint = info.rank_point;
    _state = info.state;
    _endTime = info.end_time;
    _checkStartTime = float(engine::World::Get().clock.RealTime());
    if (_state != Running || app::ProcessRole::IsChild())
        time_attack_clock_.Stop();
    else if (!time_attack_clock_.Running())
        time_attack_clock_.Restart(*this, AskAtItsEnd());
}

void SpinAndGoManager::BroadcastSpinAndGoInfo() {
    if (app::ProcessRole::IsLobby()) BroadCast_P_SpinAndGo_INFO_PC();
}

_s_png_time_attack_data SpinAndGoManager::Offered(int32 number) const {
    const auto found =
        std::ranges::find(_timeAttackList, number, &_s_png_time_attack_data::time_attack_unique_no);
    return found == _timeAttackList.end() ? _s_png_time_attack_data{} : *found;
}

std::string SpinAndGoManager::DisplayRankingPoint(int64 point) {
    const int64 hundredths = std::abs(point % 100);
    const std::string whole = (point < 0 ? "-" : "") + engine::NumberText(std::abs(point / 100), "N0");
    if (hundredths == 0) return whole;
    return hundredths % 10 == 0 ? fmt::format("{}.{}", whole, hundredths / 10)
                                : fmt::format("{}.{:02}", whole, hundredths);
}

}  // namespace tournament
