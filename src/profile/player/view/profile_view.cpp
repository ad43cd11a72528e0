#include "profile/player/view/profile_view.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/send.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "profile/model/own_profile.h"

namespace profile {
namespace {

using app::AccountManager;
using packets::_e_currency;

constexpr int kHoldemGameCode = 1005;

std::string Whole(int64 amount) { return engine::NumberText(amount, "#,##0"); }

std::string RankText(const std::string& rank) {
    const auto number = engine::ReadNumber<int32>(rank);
    return number.value_or(0) > 0 ? app::GetOrdinalSuffix(*number, false, true)
                                  : engine::Terms::Text("krv_profile_unrank");
}

}  // namespace

void ProfileView::OnCreated() {
    OwnProfileChanged.Add(this, &ProfileView::OnOwnProfileChanged);
    engine::Terms::Changed().Add(this, [this] {
        if (own_ && IsActive()) ShowUser(user_, gcKey_);
    });
}

void ProfileView::ShowUser(int64 user, int64 gcKey) {
    const auto account = AccountManager::Instance();
    user_ = user;
    gcKey_ = gcKey;
    own_ = user == 0 || user == account->userNumber;
    summary_ = {};
    Top().ResetData();
    Top().SetEditable(own_ && gcKey == 0);
    Bottom().SetInfo({});
    _goFailed->Hide();
    _goMoney->Show(own_);
    _goTimeChip->Show(own_);
    _goLossLimit->Show(own_ && gcKey == 0);
    if (own_) {
        Top().SetUserInfo(DefaultProfileInfo::OfAccount());
        SetLimitCount();
        _textGold->Set(Whole(account->GetCurrency(_e_currency::gold) / 100));
        _textPokerChip->Set(Whole(account->GetCurrency(_e_currency::poker_chip)));
        _textTimeChip->Set(Whole(account->GetCurrency(_e_currency::time_chip)));
    }
    loader_.Load(own_ ? 0 : user, {.summary = [this](const UserSummary& summary) { OnSummary(summary); },
                                   .games = [this](const GameRecords& games) { Bottom().SetInfo(games); },
                                   .failed = [this] { _goFailed->Show(); }});
    Bottom().SetAchievementsTargetUserNo(own_ ? account->userNumber : user, gcKey);
}

void ProfileView::OnSummary(const UserSummary& summary) {
    summary_ = summary;
    _textGold->Set(Whole(summary.g / 100));
    _textPokerChip->Set(Whole(summary.pokerchip));
    if (own_) {
        StoreOwnSummary(summary);
        DefaultProfileInfo info = DefaultProfileInfo::OfAccount();
        info.level = summary.lv;
        if (!summary.c.empty()) info.country = summary.c;
        Top().SetUserInfo(info);
    } else {
        Top().UpdateLabel(summary.st, summary.url);
        Top().UpdatePlayerPortrait(summary.i, summary.c);
        Top().UpdateUserFrame(summary.frame_idx, summary.frame_lv);
        Top().UpdateLevel(summary.lv);
        Top().UpdateRank(RankText(summary.userrank));
        const bool none = summary.point.empty() || summary.point == "0";
        Top().UpdatePoint(app::FillTerm("krv_profile_pts", none ? "-" : summary.point));
        _goMoney->Show(summary.viewcoin);
    }
    SummaryCame.Raise(summary);
}

void ProfileView::OnOwnProfileChanged() {
    if (!own_) return;
    Top().SetUserInfo(DefaultProfileInfo::OfAccount());
    SetLimitCount();
}

// --- The daily loss limit, which can be changed twice

void ProfileView::SetLimitCount() {
    const auto data = app::DataManager::Instance();
    _textlossLimitInfo->Set(app::FillTerm("profile_loss_limit",
                                          app::DisplayChipText(data->_limitChangeMoney, app::MoneyType::None) +
                                              fmt::format(" ({}/2)", data->_limitChangeCount)));
}

void ProfileView::OnClickLossLimit() {
    commands::Ask(engine::Terms::Text("common_certify"), [](bool yes) {
        if (!yes) return;
        // Whatever the page has done, the server knows the limit that holds now.
        orvane::OVWebView::ShowLimitLose(
            kHoldemGameCode, AccountManager::Instance()->playfabID,
            [](orvane::WebState) { session::Send(packets::P_Setting_Day_Loss_Limit_REQ{}); });
    });
}

}  // namespace profile
