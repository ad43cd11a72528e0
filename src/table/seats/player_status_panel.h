#pragma once

#include "app/enums.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "table/model/seat_sides.h"
#include "table/model/types.h"
#include "table/seats/labels/player_action.h"
#include "table/seats/labels/player_bounty.h"
#include "table/seats/labels/player_hud.h"
#include "table/seats/labels/player_tag.h"

namespace table {

// The plate of a seat: name and stack, with the labels around it. A tap switches the whole table between
// chips and big blinds.
class PlayerStatusPanel : public engine::Component {
public:
    void Initialize(int64 gcKey, app::SeatRingType ringType, int32 seatIndex, bool isMySeat);
    void Reset();  // for the next hand
    void Clear();  // for the next table
    static UIDirection GetActionUIDiretion(app::SeatRingType ringType, int32 seatIndex);

    void SetNickName(const std::string& nickName);
    engine::Ref<engine::Text> GetNickName() const { return _textName; }
    engine::Color GetNickNameDefaultColor() const { return _defaultColorName; }
    void DisplayChips(int64 gcKey, int64 chips, bool isHideChips);
    void ShowChips(bool isShow) { _textChips->Show(isShow); }
    void Refresh(int64 gcKey, int64 chips);
    void DisplayState(const SeatPtr& seatInfo);
    void DisplayTag(int32 tag, bool isMySeat, bool isShowNote);
    void DisplayBounty(int64 bounty);
    void ShowBountyDetail(bool isShow);

    // No flag clears the label, and so does any while the panel is hidden. The label stays until the next
    // call, whatever the times.
    void DisplayActionText(packets::_e_select_flag flag, bool isPlayFx, float displayTime = 0,
                           float delay = 0);
    void SetActionText(packets::_e_select_flag flag, bool isPlayFx);

    // --- The name of the made hand
    void DisplayHand(packets::_e_pkhand hand, float delay = 0);
    void ShowHandText(bool isShow);
    void ToggleShowHandText(bool isShow);  // off while the cards are covered
    void ResetHandText();

    // --- The player's one statistic
    void SetUserInfo(UserPtr info);
    void ReadHudSettings();
    void UpdateUIHUD();

    void ToggleShowBBChip();

    // What is on the screen.
    const std::string& ShownName() const { return _textName->Get(); }
    const std::string& ShownChips() const { return _textChips->Get(); }
    std::string ShownAction() const;
    std::string ShownHand() const;

    void OnCreated() override;
    void OnShown() override { UpdateUIHUD(); }
    void OnHidden() override;

private:
    void ShowStatus(std::string_view term, engine::Color color);
    void ShowTooltip(bool isShow);
    engine::Routine CorDisplayHand(packets::_e_pkhand hand, float delay);

    engine::Ref<engine::Button> _btnBg;
    engine::Ref<engine::Text> _textName, _textChips, _textStatus, _textHand;
    engine::Ref<engine::Object> _textStatusBG, _textHandBG, _transformPotTooltipLink;
    engine::Ref<PlayerTag> _playerTag;
    engine::Ref<PlayerHUD> _playerHUD;
    engine::Ref<PlayerAction> _playerAction;
    engine::Ref<PlayerBounty> _playerBounty;
    engine::Color _defaultColorName{160, 160, 160};

    int64 mGCKey = -1;
    UserPtr mUserInfo;
    app::MoneyType mMoneyType = app::MoneyType::Gold;
    bool mIsTour = false;
    bool mIsMySeat = false;
    bool mIsShowHandText = true;
    int64 shown_chips_ = 0;     // none where the player hides them
    bool has_pointer_ = false;  // the bubble shows them in the other unit
    engine::RoutineSlot mCorDisplayHand;
    EXPOSE(PlayerStatusPanel, _btnBg, _textName, _textChips, _textStatus, _textHand, _textStatusBG,
           _textHandBG, _transformPotTooltipLink, _playerTag, _playerHUD, _playerAction, _playerBounty,
           _defaultColorName, ToggleShowBBChip)
};

}  // namespace table
