// The seven days of the login bonus, and what the player has got of it.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "engine/data/json.h"
#include "engine/ui/button.h"
#include "login/web_list.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "ui/openers/general.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/rewards/reward_view.h"

namespace missions {
namespace {

using app::DataManager;
using packets::_e_currency;

constexpr int kBonusDays = 7;

// What each day brings, as the device keeps it.
std::vector<ui::Reward> BonusCalendar() {
    // The stored text is parsed anew on each call. Content that is no array, such as none at all,
    // gives an empty calendar, so callers must check the size before they take a day.
    std::vector<ui::Reward> rewards;
    const engine::Json days = engine::ReadJson(app::kDailybonus.Content());
    if (!days.is_array()) return rewards;
    for (const engine::Json& day : days) {
        int64_t currency = 0, count = 0;
        engine::TakeMember(day, "currency", currency);
        engine::TakeMember(day, "cnt", count);
        rewards.push_back(
            {_e_currency(currency), count, app::GetParseLocalizeText(engine::MemberText(day, "ticket"))});
    }
    return rewards;
}

class DailyBonusDay : public engine::Component {
public:
    // Days before today are marked complete, today is selected, and later ones get neither mark:
    // with today at 3, days 1 and 2 are complete and 3 is selected. A null reward draws an empty
    // one.
    void Set(int day, int today, const ui::Reward* reward) {
        _textDayUI->Set(app::FillTerm("missions_day", day));
        _goSelectUI->SetActive(day == today);
        _goCompleteUI->SetActive(day < today);
        _textReword->Set(reward ? *reward : ui::Reward());
    }

private:
    engine::Ref<engine::Object> _goSelectUI, _goCompleteUI;
    engine::Ref<engine::Text> _textDayUI;
    engine::Ref<ui::RewardView> _textReword;
    EXPOSE(DailyBonusDay, _goSelectUI, _goCompleteUI, _textDayUI, _textReword)
};

// Shows the seven days and sends the request to collect. The answer does not come back here but to
// daily_bonus_rows below, which closes this popup and opens the result, or calls OnRefused.
class DailyBonusPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        // Kept in DataManager and not in the popup, because the result popup needs the day after
        // this one has closed.
        DataManager::Instance()->DailyBonusCount = GetParam().GetInt("daycount");
        guard_.Clear();
        UpdataInfo();
        // The days are drawn above from the copy on the device and once more when the load calls
        // back, so the popup need not wait for it.
        app::kDailybonus.Load(0, this, [this](auto) { UpdataInfo(); });
        app::SoundManager::Instance()->PlaySound(14);
        return InstantiatePopup::ShowPopup();
    }
    void OnRefused() { guard_.Clear(); }

private:
    void UpdataInfo() {
        const auto rewards = BonusCalendar();
        const int today = DataManager::Instance()->DailyBonusCount;
        // The layout may hold fewer rows than seven, and the calendar may be shorter than the
        // rows. With 7 rows and 5 rewards, days 6 and 7 are given a null reward.
        const int last = std::min(int(days.size()), kBonusDays);
        for (int day = 1; day <= last; ++day)
            days[size_t(day - 1)]->Set(day, today,
                                       size_t(day) <= rewards.size() ? &rewards[size_t(day - 1)] : nullptr);
    }

    // The reply's row opens the result. Until then the bonus is still to be had.
    void OnClickCollect() {
        // Taking the guard holds back further clicks, so a double tap sends one request. A refusal
        // or the next showing frees it again.
        if (guard_.Take()) session::Send(packets::P_Dailybonus_Collect_REQ{});
    }

    std::vector<engine::Ref<DailyBonusDay>> days;
    engine::ClickGuard guard_;
    EXPOSE(DailyBonusPopup, days, OnClickCollect)
};

class DailyBonusResultPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        ui::Reward reward{_e_currency(GetParam().GetInt("currency")), GetParam().GetInt("currency_cnt")};
        const auto rewards = BonusCalendar();
        // DailyBonusCount starts at 1, so day 1 is element 0. A count of 0 gives -1, which as
        // size_t is the largest value there is; it fails the size check below, and the reward
        // keeps no name.
        const size_t today = size_t(DataManager::Instance()->DailyBonusCount - 1);
        // The parameters hold a currency and an amount but no ticket name, so the name comes from
        // the calendar.
        if (reward.currency == _e_currency::ticket && today < rewards.size())
            reward.name = rewards[today].name;
        _textCount->Set(reward);
        for (const int sound : {12, 14}) app::SoundManager::Instance()->PlaySound(sound);
        return InstantiatePopup::ShowPopup();
    }

    void ClosePopup() override {
        // Keeps a repeated close from sending the signal and asking the question twice.
        if (IsClose()) return;
        InstantiatePopup::ClosePopup();
        app::SignalManager::Instance()->EmitUpdateGold();
        const auto account = app::AccountManager::Instance();
        // Someone who has just signed up with a user ID is asked about verifying a mail address.
        // The question waits for the close, so it does not cover the reward.
        if (account->isNewCreatedUserID && account->accountType == app::AccountType::UserID)
            commands::Ask(app::Say("mail_verification_ingame"), [](bool yes) {
                if (yes) ui::ShowEmailVerificationPopup();
            });
    }

private:
    engine::Ref<ui::RewardView> _textCount;
    EXPOSE(DailyBonusResultPopup, _textCount)
};

const ui::PopupClass<DailyBonusPopup> daily_bonus_row(ui::PopupType::DailyBonus);
const ui::PopupClass<DailyBonusResultPopup> daily_bonus_result_row(ui::PopupType::DailyBonusResult);

// Shared by the success and by the refusal of a bonus that was already collected.
void CloseBonus() { ui::PopupManager::Instance()->ClosePopup(ui::PopupType::DailyBonus); }

const commands::Rows daily_bonus_rows{
    commands::For<packets::P_Dailybonus_Collect_RES>()
        .OnError([](const packets::P_Dailybonus_Collect_RES& reply) {
            const auto popup = ui::PopupManager::Instance()->Find<DailyBonusPopup>();
            // The popup may be gone by the time the reply arrives. If it is still there, it must
            // accept clicks again, since most refusals leave it open for another try.
            if (popup) popup->OnRefused();
            if (reply.errCd != packets::_e_lcs_err_t::mission_reward_already_collect) return;
            CloseBonus();
            session::SendQuietly(packets::P_Get_Balance_REQ{});  // the answer that told it was lost
        })
        .Does(CloseBonus)
        .Does([](const packets::P_Dailybonus_Collect_RES& reply) {
            const auto& gained = reply.data;
            // The account takes the new balance before the result opens, so it is up to date when
            // that popup's closing sends the gold signal. The popup itself is told the gain, not
            // the balance.
            app::AccountManager::Instance()->SetCurrency(gained.currency, gained.balance, gained.seq);
            ui::ShowDailyBonusResultPopup(gained.currency, gained.add_currency_cnt);
        })};

}  // namespace
}  // namespace missions
