#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "lobby/older/common/live_event_scroller.h"
#include "lobby/older/shell/tournament_scroll.h"

namespace lobby {

// The older lobby's home page: a shortcut to each ring game, and the recommended tournaments.
class LobbyMainController : public TournamentScroll {
public:
    void StartUpdateList() override;
    void UpdateShortCutData();
    void CheckLiveEvent();

    void OnCreated() override;
    void OnShown() override { guard_.Clear(); }

private:
    void Ask(int start, int end) override;
    void End() override;
    void slot_OnUpdateRecommendMTT(const studio::QNVariant& bag);
    void Enter(packets::_e_si_no game);
    void OnClickGotoHoldem() { Enter(packets::_e_si_no::HO_NORMAL); }
    void OnClickGotoOmaha() { Enter(packets::_e_si_no::OM_NORMAL); }
    void OnClickGotoAoF();
    void OnClickMenu();

    engine::Ref<engine::Text> _textHoldemBuyIn, _textHoldemStake, _textOmahaBuyIn, _textOmahaStake;
    engine::Ref<LiveEventScroller> _scrLiveEvent;  // the list below it takes the room that is left
    engine::ClickGuard guard_;
    EXPOSE(LobbyMainController, _textHoldemBuyIn, _textHoldemStake, _textOmahaBuyIn, _textOmahaStake,
           _scrLiveEvent, OnClickGotoHoldem, OnClickGotoOmaha, OnClickGotoAoF, OnClickMenu)
};

}  // namespace lobby
