// The player's balances, and what adds to them: bonuses, gifts and mail.
#include <map>

#include "app/account/account_manager.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "commands/lobby/balance_hooks.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/balance_asked.h"
#include "net/session/way_back.h"

namespace commands {
namespace {

using namespace packets;
using app::AccountManager;
using app::DataManager;
using app::SignalManager;

void ShowBalances() {
    SignalManager::Instance()->EmitUpdateGold();
    SetProfileCurrency();
}

// A balance whose answer is lost or refused would stay old until it changes once more. So the server is asked
// for all of them, until it tells them. In the PC program, the lobby does that for its windows.
class BalanceQuestions : public studio::QNMonoSingleton<BalanceQuestions> {
public:
    void OnCreated() override { app::PlayerGone.Add(this, &BalanceQuestions::End); }

    void OnAsked(_e_currency currency) {
        ++open_[currency];
        if (again_ == 0) Wait();
    }
    void OnAnswer(const P_Get_Balance_RES& reply) {
        if (!Succeeded(reply.errCd)) return;
        if (const auto asked = open_.find(reply.currency); asked != open_.end() && --asked->second == 0)
            open_.erase(asked);
        if (open_.empty()) End();
    }

private:
    static constexpr double kPatience = 10, kLongest = 60;  // seconds

    void Wait() {
        again_ = After(
            patience_, [this] { AskAgain(); }, engine::CallClock::Real);
    }
    void AskAgain() {
        // On the way back, or signed out, nobody would answer.
        if (session::WayBack::Instance()->GetState() != session::WayBack::State::linked) return Wait();
        again_ = 0;
        patience_ = std::min(2 * patience_, kLongest);
        open_.clear();
        session::SendQuietly(P_Get_Balance_REQ{});
    }
    void End() {
        CancelCall(std::exchange(again_, 0));
        open_.clear();
        patience_ = kPatience;
    }

    std::map<_e_currency, int> open_;
    engine::CallId again_ = 0;
    double patience_ = kPatience;
    EXPOSE(BalanceQuestions)
};

const studio::Receiver balance_asked(session::BalanceAsked, [](_e_currency currency) {
    if (!app::ProcessRole::IsChild()) BalanceQuestions::Instance()->OnAsked(currency);
});

// Only the currency that was asked for is filled in; none stands for all.
void StoreBalances(const P_Get_Balance_RES& reply) {
    const auto store = [&](_e_currency currency, int64 amount, int32 sequence) {
        if (reply.currency == _e_currency::none || reply.currency == currency)
            AccountManager::Instance()->SetCurrency(currency, amount, sequence);
    };
    const _s_balance& has = reply.data;
    store(_e_currency::gold, has.gold, has.gold_seq);
    store(_e_currency::poker_chip, has.poker_chip, has.poker_chip_seq);
    store(_e_currency::jewel, has.jewel, has.jewel_seq);
    store(_e_currency::ticket, has.ticket_cnt, has.ticket_cnt_seq);
    store(_e_currency::time_chip, has.time_chip, has.time_chip_seq);
    ShowBalances();
    if (has.reward_point != 0) SignalManager::Instance()->EmitGetRPCount(has.reward_point);
}

void AskForChangedBalances(const P_Balance_Update_Event_INFO& info) {
    for (const uint8 changed : info.updateCurrencyList) {
        P_Get_Balance_REQ request;
        request.currency = _e_currency(changed);
        if (request.currency != _e_currency::tq_chip) session::SendQuietly(request);
        // A balance counts tickets; only their list says what they pay for.
        if (request.currency == _e_currency::ticket) session::SendQuietly(P_TicketBox_REQ_V2{});
    }
}

void StorePartnerCash(const P_Get_Lumbra_Balance_RES& reply) {
    AccountManager::Instance()->SetCurrency(_e_currency::lum_bra_cash, reply.cash_shop);
    ShowBalances();
}

const Rows balance_rows{
    For<P_Get_Balance_RES>()
        .First([](const P_Get_Balance_RES& reply) { BalanceQuestions::Instance()->OnAnswer(reply); })
        .SilentErrors()
        .Does(StoreBalances),
    For<P_Balance_Update_Event_INFO>().Does(AskForChangedBalances),
    For<P_Get_Lumbra_Balance_RES>().SilentErrors().Does(StorePartnerCash),
    For<P_Exchange_Status_INFO>().Stores(&DataManager::exchangeState),
    For<P_Adreward_Status_INFO>().Stores(&DataManager::adrewardState).Does([] {
        UpdateAdrewardBtn();
        RefreshMessageCount();
    }),
    For<P_Rake_Reward_TP_Config_INFO>().Stores(&P_Rake_Reward_TP_Config_INFO::list_data,
                                               &DataManager::RakeBack_Info_List),
    For<P_Gift_Reload_INFO>().Does([] { session::SendQuietly(P_InBox_Cnt_REQ_V2()); }),
};

}  // namespace
}  // namespace commands
