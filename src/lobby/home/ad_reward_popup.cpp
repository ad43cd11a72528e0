/*
 * Lets the player watch a rewarded advert and keeps count of those seen. A click asks for the
 * allowance, loads an advert, shows it and waits for its reward state; each step starts in the
 * answer to the one before. The answers may come after the popup is gone, so each holds a Ref and
 * tests it before use. _isClick blocks clicks while the first count is unknown and for a while
 * after each accepted click.
 */
#include "lobby/home/ad_reward_popup.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/lobby/login_hooks.h"
#include "lobby/home/partner_pages.h"
#include "studio/debug.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

using orvane::AdInfo;
using orvane::AdShowState;
using orvane::ErrorCode;
using orvane::OVAds;
using studio::QNDebug;
using Text = const std::string&;

const ui::PopupClass<GlobalAdRewardPopup> ad_reward_popup_row(ui::PopupType::AdReward);

constexpr int kMaxCount = 20;
constexpr int64_t kMaxReward = 60'000'000;

const std::string& Unit() { return PartnerPages::GetSettings().ad_unit; }

const studio::Receiver initialize_ads(commands::InitializeAds, [] {
    OVAds::Initialize([](bool worked, Text message) {
        QNDebug::Log("Ads.Initialize", "{}", worked ? "isSuccess" : message);
    });
});

}  // namespace

bool GlobalAdRewardPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    text_viewCount->Clear();
    text_maxReward->Set(app::DisplayChipText(kMaxReward, app::MoneyType::Gold));
    text_viewMaxCount->Set(app::FillTerm("krv_video_reward_count", kMaxCount));
    _isClick = true;
    OVAds::GetAdInfo(Unit(), [self = engine::Ref(this)](const AdInfo* info, Text) {
        if (!self) return;
        // The service tells what is left, the popup shows what was seen: 17 remaining of 20 makes
        // 3. Without an answer the former count stays.
        if (info) self->_seenCount = kMaxCount - info->RemainingCount;
        self->ShowCount();
        self->_isClick = false;
    });
    return true;
}

void GlobalAdRewardPopup::OnHidden() {
    InstantiatePopup::OnHidden();
    // Stops the delayed work, so that no message or refresh comes from a hidden popup. A stopped
    // ResetClick leaves _isClick set, which ShowPopup sets anew anyway.
    for (engine::RoutineSlot* slot : {&mCorDoRefreshRewardInfo, &mCorDoResetClick, &mCorWaitAfterOpenMessage})
        Clear(*slot);
}

void GlobalAdRewardPopup::ShowCount() { text_viewCount->SetNumber(_seenCount); }

void GlobalAdRewardPopup::OnClick_AdConfirm() {
    // Tests and sets in one step: a click during another one ends here.
    if (std::exchange(_isClick, true)) return;
    // Started before the limit is tested, so that a refused click frees the button too. The time
    // since the click decides, not the outcome of the advert.
    mCorDoResetClick.Restart(*this, ResetClick());
    if (_seenCount >= kMaxCount) return commands::TellTerm("krv_video_result_over");
    OVAds::GetAdInfo(Unit(), [self = engine::Ref(this)](const AdInfo* info, Text message) {
        if (!info) QNDebug::Log("Ads.GetUserAdInfo", "{}", message);
        if (self) self->Load(info);
    });
}

void GlobalAdRewardPopup::Load(const AdInfo* info) {
    if (!info || !info->AdAvailable) {
        // These two reasons get a message of their own; no answer, or another reason, gives the
        // general error.
        const bool limited = info && (info->ReasonCode == ErrorCode::RequestTooFast ||
                                      info->ReasonCode == ErrorCode::ReachedMaxRequest);
        return Report(limited ? "krv_video_result_1" : "krv_live_charge_error");
    }
    OVAds::LoadRewardedAds(Unit(), [self = engine::Ref(this)](bool loaded, Text message) {
        if (!self) return;
        if (loaded)
            return OVAds::ShowRewardedAds([self](AdShowState state, Text) {
                if (self) self->OnAdState(state);
            });
        QNDebug::Log("Ads.LoadRewardedAd:", "{}", message);
        self->Report("krv_live_charge_error");
    });
}

void GlobalAdRewardPopup::OnAdState(AdShowState state) {
    if (state == AdShowState::ContentFailed) return Report("krv_live_charge_error");
    // Opening, closing and the other states change nothing: the count rises at the reward alone.
    if (state != AdShowState::Reward) return;
    Report("krv_video_result_end");
    ++_seenCount;
    mCorDoRefreshRewardInfo.Restart(*this, RefreshLater());
}

engine::Routine GlobalAdRewardPopup::ResetClick() {
    co_await engine::Seconds(2.5);
    _isClick = false;
}

engine::Routine GlobalAdRewardPopup::RefreshLater() {
    co_await engine::Seconds(2.5);
    RefreshRewardInfo();
}

// The service learns of a reward later than we do: its count may still be lower.
void GlobalAdRewardPopup::RefreshRewardInfo() {
    OVAds::GetAdInfo(Unit(), [self = engine::Ref(this)](const AdInfo* info, Text message) {
        if (!info) return QNDebug::Log("Ads.GetUserAdInfo", "{}", message);
        if (!self) return;
        // The larger count wins: with 4 seen here and 17 remaining there, which makes 3, it stays
        // 4.
        self->_seenCount = std::max(self->_seenCount, kMaxCount - info->RemainingCount);
        self->ShowCount();
    });
}

// The term is taken by value, because the routine goes on after its caller has returned. Another
// Report within the wait replaces this message, as both use one slot.
engine::Routine GlobalAdRewardPopup::OpenMessage(std::string term) {
    co_await engine::Seconds(0.3);
    commands::TellTerm(term);
}

}  // namespace lobby
