/*
 * Declares the helpers that turn an amount into text and an icon for what a tournament is played
 * for, and the component that shows its rules. The component is fed by two calls: UpdateInfo takes
 * the full detail together with the subject and the bubble flag, and UpdateChangeInfo takes just
 * the smaller update record. Rebuy and add-on have a private step of their own, which needs the
 * subject as well.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "tournament/info/pages/info_host.h"

namespace tournament {

// An amount in what the tournament is played for, and its icon.
std::string PriceText(const InfoSubject& subject, int64 amount);
engine::Sprite PriceIcon(const InfoSubject& subject);

// The rules of a tournament, line by line. It stays hidden until it has them.
class Mtt_GameInfo : public engine::Component {
public:
    void UpdateInfo(const packets::P_MTT_Lobby_Detail_Data& info, const InfoSubject& subject,
                    bool bubble_protection);
    void UpdateChangeInfo(const packets::P_MTT_Lobby_Detail_Update_Data& info);

private:
    void ShowRebuyAndAddOn(const packets::P_MTT_Lobby_Detail_Data& info, const InfoSubject& subject);
    // The tooltip has no timer here: it stays up from this call until OnClickTooltipUP hides it.
    void OnClickTooltipDown() { _goBubbleTooltip->Show(); }
    void OnClickTooltipUP() { _goBubbleTooltip->Hide(); }

    engine::Ref<engine::Text> _textTournyMemo, _textStartChip, _textGameType, _textMinPlayer,
        _textCurrentLevel, _textBlindUp, _textBreakTime, _textRe_entryCount, _textReBuy, _textReBuyCount,
        _textAddOn, _textAddOnCount;
    engine::Ref<engine::Image> _imageReBuyCurrency, _imageAddOnCurrency;
    engine::Ref<engine::Widget> _goMemo, _goReEntry, _goReBuyNotAvailable, _goAddOnNotAvailable,
        _goBubbleProtection, _goBubbleTooltip;
    EXPOSE(Mtt_GameInfo, _textTournyMemo, _textStartChip, _textGameType, _textMinPlayer, _textCurrentLevel,
           _textBlindUp, _textBreakTime, _textRe_entryCount, _textReBuy, _textReBuyCount, _textAddOn,
           _textAddOnCount, _imageReBuyCurrency, _imageAddOnCurrency, _goMemo, _goReEntry,
           _goReBuyNotAvailable, _goAddOnNotAvailable, _goBubbleProtection, _goBubbleTooltip,
           OnClickTooltipDown, OnClickTooltipUP)
};

}  // namespace tournament
