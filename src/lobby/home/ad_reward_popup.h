#pragma once

#include "engine/ui/text.h"
#include "platform_sdk/ads/ov_ads.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {
namespace PopupType {
inline const PopupKind AdReward{153, "AdReward"};
}
inline const Opener ShowAdRewardPopup{PopupType::AdReward, "Lobby/GlobalAdReward"};
}  // namespace ui

namespace lobby {

// Gold for watching adverts, so often a day. The server grants it; this only shows the advert and counts.
class GlobalAdRewardPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnHidden() override;

private:
    void OnClick_AdConfirm();
    void Load(const orvane::AdInfo* info);
    void OnAdState(orvane::AdShowState state);
    void RefreshRewardInfo();
    void ShowCount();
    engine::Routine ResetClick();
    engine::Routine RefreshLater();
    engine::Routine OpenMessage(std::string term);
    void Report(const char* term) { mCorWaitAfterOpenMessage.Restart(*this, OpenMessage(term)); }

    engine::Ref<engine::Text> text_viewCount, text_viewMaxCount, text_maxReward;
    int _seenCount = 0;
    bool _isClick = true;  // a click is being handled, or the count isn't known yet
    engine::RoutineSlot mCorDoRefreshRewardInfo, mCorDoResetClick, mCorWaitAfterOpenMessage;
    EXPOSE(GlobalAdRewardPopup, text_viewCount, text_viewMaxCount, text_maxReward, OnClick_AdConfirm)
};

}  // namespace lobby
