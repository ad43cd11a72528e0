/*
 * Shows one player's profile and keeps it current. ShowUser() clears what was there, draws what
 * the account already knows if the profile is the player's own, and starts the loader, whose
 * summary goes to OnSummary() and whose game records go to the lower half. stale_ means that a
 * redraw is owed; OnShown() makes up for it. gcKey_ is the table from which the profile was
 * opened, and any value but 0 turns off editing, the loss limit button and the way to the venue.
 */
#include "profile/player/view/profile_view.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/errors.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "engine/draw/styles.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "profile/model/own_profile.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace profile {
namespace {

using app::AccountManager;
using packets::_e_currency;

constexpr int kHoldemGameCode = 1005;

std::string Whole(int64 amount) { return engine::NumberText(amount, "#,##0"); }

// Text that holds no number, 0 and negative numbers all read as unranked.
std::string RankText(const std::string& rank) {
    const auto number = engine::ReadNumber<int32>(rank);
    return number.value_or(0) > 0 ? app::GetOrdinalSuffix(*number, false, true)
                                  : engine::Terms::Text("krv_profile_unrank");
}

}  // namespace

void ProfileView::OnCreated() {
    OwnProfileChanged.Add(this, &ProfileView::ShowOwn);
    session::WayBack::Instance()->Restored.Add(this, &ProfileView::ShowOwn);  // the login brings it anew
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGold, this, &ProfileView::OnUpdateGold);
    // Texts already filled in keep their old wording, so the whole profile is shown again. A view
    // that isn't active puts this off until OnShown().
    engine::Terms::Changed().Add(this, [this] {
        if (IsActive())
            ShowUser(user_, gcKey_);
        else
            stale_ = true;
    });
}

// A table hides what lies over it whenever it is the player's turn. Meanwhile answers may have been missed,
// and the player's own figures change with every hand. Whoever shows the view again may do so for another
// player.
void ProfileView::OnHidden() { stale_ = loader_.Stop() || IsOwn(); }
// Waits for After(0) and then tests stale_ again, because whoever shows the view may call
// ShowUser() right afterwards. That call clears the flag, and the player isn't loaded twice.
void ProfileView::OnShown() {
    if (!stale_) return;
    After(0, [this] {
        if (stale_) ShowUser(user_, gcKey_);
    });
}

// The way in for every player, and also for showing the present one again. Clearing comes before
// loading, so nothing of the last player stays while the answers are on their way.
void ProfileView::ShowUser(int64 user, int64 gcKey) {
    const int64 own = AccountManager::Instance()->userNumber;
    // The player's own number is kept as 0. Passing user_ back in, as OnShown() does, therefore
    // gives the same profile again.
    user_ = user == own ? 0 : user;
    gcKey_ = gcKey;
    stale_ = false;
    Top().ResetData();
    Top().SetEditable(IsOwn() && gcKey == 0);
    // Empty records take the last player's figures off the pages until the loader delivers.
    Bottom().SetInfo({});
    _goFailed->Hide();
    _goVenue->Hide();
    _goChips->Show(IsOwn());
    // A window of the PC program can't ask, and its lobby shows the limit.
    const bool has_limit = IsOwn() && !app::ProcessRole::IsTable() && !app::ProcessRole::IsPopup();
    _goLossLimit->Show(has_limit);
    _btn_lossLimit->SetInteractable(gcKey == 0);
    if (has_limit) AskForLimit(true);
    ShowGold(false);
    ShowOwn();
    // The account's balances fill the gap until the summary comes; for somebody else this does
    // nothing.
    ShowBalances();
    loader_.Load(user_, {.summary = [this](const UserSummary& summary) { OnSummary(summary); },
                         .games = [this](const GameRecords& games) { Bottom().SetInfo(games); },
                         .failed = [this] { ShowFailure(); }});
    // Unlike the loader, which gets 0 for the player's own profile, the achievements need the real
    // number: the lower half compares it with the account's to tell whose badges they are.
    Bottom().SetAchievementsTargetUserNo(IsOwn() ? own : user, gcKey);
    Loading.Raise();
}

void ProfileView::OnSummary(const UserSummary& summary) {
    // Kept for OnClickToPubDetail(), which asks for the venue by this number.
    _pubNo = summary.pub_no;
    SetGold(summary.g);
    _textVenue->Set(summary.pub_name);
    // Both the number and the name are needed, or the venue stays hidden as ShowUser() left it.
    _goVenue->Show(summary.pub_no > 0 && !summary.pub_name.empty());
    _goVenue->SetTakesInput(gcKey_ == 0);
    SummaryCame.Raise(summary);
    if (IsOwn()) {
        // Level and country are then taken from the summary itself, over what the account gives.
        // An empty country leaves the account's in place.
        StoreOwnSummary(summary);
        DefaultProfileInfo info = DefaultProfileInfo::OfAccount();
        info.level = summary.lv;
        if (!summary.c.empty()) info.country = summary.c;
        _textPokerChip->Set(Whole(summary.pokerchip));
        return Top().SetUserInfo(info);
    }
    Top().UpdateLabel(summary.st, summary.url);
    Top().UpdatePlayerPortrait(summary.i, summary.c);
    Top().UpdateUserFrame(summary.frame_idx, summary.frame_lv);
    Top().UpdateLevel(summary.lv);
    Top().UpdateRank(RankText(summary.userrank));
    // Missing points and "0" both appear as a dash.
    const bool none = summary.point.empty() || summary.point == "0";
    Top().UpdatePoint(app::FillTerm("krv_profile_pts", none ? "-" : summary.point));
}

// Also runs on events that may come while somebody else's profile is open, hence the check.
void ProfileView::ShowOwn() {
    if (!IsOwn()) return;
    Top().SetUserInfo(DefaultProfileInfo::OfAccount());
    SetLimitCount();
}

// --- Money

void ProfileView::SetGold(int64 gold) { _textGold->Set(Whole(gold / 100)); }

void ProfileView::ShowBalances() {
    if (!IsOwn()) return;
    const auto account = AccountManager::Instance();
    // Gold is held in hundredths and SetGold() drops the fraction: 1234567 is shown as 12,345.
    SetGold(account->GetCurrency(_e_currency::gold));
    _textPokerChip->Set(Whole(account->GetCurrency(_e_currency::poker_chip)));
    _textTimeChip->Set(Whole(account->GetCurrency(_e_currency::time_chip)));
}

// --- The venue to which the player belongs

void ProfileView::OnClickToPubDetail() {
    packets::P_PUB_Place_Detail_Info_REQ request;
    request.request_user_no = packets::uint64(AccountManager::Instance()->userNumber);
    request.pub_user_no = packets::uint64(_pubNo);
    const auto show = [](const packets::P_PUB_Place_Detail_Info_RES* venue) {
        // No reply, an error that was already shown and any other failure all leave the profile
        // open.
        if (!venue || app::ShowError(venue->err, "ProfilePopup") || !Succeeded(venue->err)) return;
        // The popup gets a copy of its own, made before the profile closes, so it doesn't depend
        // on how long the reply lives.
        const auto shown = std::make_shared<const packets::P_PUB_Place_Detail_Info_RES>(*venue);
        ui::PopupManager::Instance()->ClosePopup(ui::PopupType::ProfilePopup);
        ui::ShowPubInfoPopup(shown);
    };
    venue_.Restart(*this, session::AskInTurn(request, show));
}

// --- The daily loss limit, which can be changed twice

void ProfileView::AskForLimit(bool quiet) {
    const auto take = [this](const packets::P_Setting_Day_Loss_Limit_RES* reply) {
        // A failed request leaves the limit as it was shown before.
        if (!reply || !Succeeded(reply->errCd)) return;
        knows_limit_ = true;
        // The figures are read from DataManager, not from this reply, so they must have been
        // stored there by the time this runs.
        SetLimitCount();
    };
    limit_.Restart(*this,
                   session::AskInTurn(packets::P_Setting_Day_Loss_Limit_REQ(), take, {.quiet = quiet}));
}

void ProfileView::SetLimitCount() {
    const auto data = app::DataManager::Instance();
    // A limit that hasn't been learned yet is a dash, while a known limit of 0 means there is
    // none.
    const std::string limit = !knows_limit_ ? "-"
                              : data->_limitChangeMoney == 0
                                  ? engine::Terms::Text("profile_limit_none")
                                  : app::DisplayChipText(data->_limitChangeMoney, app::MoneyType::None);
    // After one change this adds " (1/2)"; an unknown limit gets no count.
    const std::string changes = knows_limit_ ? fmt::format(" ({}/2)", data->_limitChangeCount) : "";
    _textlossLimitInfo->Set(app::FillTerm("profile_loss_limit", limit + changes));
    _textLimit->Set(limit);
    _textLimitChanges->Set(knows_limit_ ? app::FillTerm("profile_limit_changes", data->_limitChangeCount)
                                        : "");
    // Dimmed when opened from a table, where ShowUser() also disables the button.
    _textlossLimitInfo->SetColor(engine::Styles::Color(gcKey_ == 0 ? "soft" : "dim"));
}

void ProfileView::OnClickLossLimit() {
    // The page is opened only after a yes. The view is held through self and tested before use,
    // since it may be gone when the page reports back.
    commands::Ask(app::Say("common_certify"), [self = engine::Ref(this)](bool yes) {
        if (!yes) return;
        // Whatever the page has done, the server knows the limit that holds now.
        orvane::OVWebView::ShowLimitLose(kHoldemGameCode, AccountManager::Instance()->playfabID,
                                         [self](orvane::WebState) {
                                             if (self) self->AskForLimit(false);
                                         });
    });
}

}  // namespace profile
