/*
 * Declares a row that keeps one packet and derives its button and clock from it. SetItemInfo
 * starts everything; from then on the routine begun by OnShown redraws the clock from the stored
 * packet. The button's state is kept apart from the packet, because the passing of time can change
 * it too.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace lobby {

// One tournament, with a running clock and one button that does what the player can do about it now.
class gridItem_TournamentListItem : public engine::Component {
public:
    // What the button does at a click. Unknown holds only until a state has been chosen for the
    // row.
    enum class E_STATE_TYPE {
        Unknown = -1,
        View,
        Register,
        Observe,
        Late_Reg,
        Cancel,
        Enter,
        Finish,
        Pause,
        Invitational,
        Max
    };

    void SetItemInfo(const packets::_s_list_info& item_);
    void ShowPlaceholder();  // shows its ground only, and leads nowhere
    // May change without a new SetItemInfo, when the late registration runs out on the clock.
    E_STATE_TYPE GetState() const { return _tournyState; }

    void OnClickRegister();
    void OnClickInformation();

    void OnCreated() override;
    // Each showing starts the clock's routine anew in the same slot.
    void OnShown() override { mCorDoUpdateTime.Restart(*this, DoUpdateTime()); }
    void OnHidden() override { guard_.Clear(); }

private:
    // The values index kTimeLooks, so a new or moved one needs the same change there.
    enum class Tint { Blue, Green, Red, Grey };

    // Later days of a tournament over several days can't be bought into, unless the packet says
    // so.
    bool IsByInvitation() const { return _itemData.is_multi_day_tour && !_itemData.is_multi_day_buyin; }
    int64_t SecondsToStart() const;
    bool TakesLateEntries() const;
    void ShowFigures();
    void ChooseButton();
    // The only place that writes _tournyState, so the state and the button's words can't drift
    // apart.
    void SetButton(E_STATE_TYPE state, const char* term);
    void SetTimeText();
    // A null caption hides the caption's text; the value is shown in any case.
    void ShowTime(Tint tint, const char* caption, const std::string& value);
    engine::Routine DoUpdateTime();

    engine::Ref<engine::Object> _goContent, _goGoldBack, _goSilverBack, _goCopperBack, _goResult,
        _goAbnormally;
    std::vector<engine::Ref<engine::Object>> _img_prize_icon;
    std::vector<engine::Ref<engine::Object>> _goIcon;  // add-on, rebuy, bounty, turbo, hyper-turbo
    engine::Ref<engine::Button> _goBubbleIcon, _btnRegistering;
    engine::Ref<engine::Text> _textTitle, _textBuyInText, _textBuyIn, _textUserCount, _textPrizePool;
    engine::Ref<engine::Text> _textReMainTime, _text_ReMainTime_state, _textNickName;
    engine::Ref<engine::Surface> _img_state_icon;
    engine::Ref<ui::PlayerPortrait> _imageWinnerPic;

    packets::_s_list_info _itemData;
    // DoUpdateTime leaves the row alone while this is Unknown.
    E_STATE_TYPE _tournyState = E_STATE_TYPE::Unknown;
    engine::ClickGuard guard_;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(gridItem_TournamentListItem, _goContent, _goGoldBack, _goSilverBack, _goCopperBack, _goResult,
           _goAbnormally, _img_prize_icon, _goIcon, _goBubbleIcon, _btnRegistering, _textTitle,
           _textBuyInText, _textBuyIn, _textUserCount, _textPrizePool, _textReMainTime,
           _text_ReMainTime_state, _textNickName, _img_state_icon, _imageWinnerPic, OnClickRegister,
           OnClickInformation)
};

}  // namespace lobby
