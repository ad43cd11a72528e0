// The rows of the three lists of tournaments. With RowLinks they are the PC lobby's.
#pragma once

#include "tournament/lists/rows/item_base_mtt_public.h"
#include "tournament/lists/source/list_entry.h"
#include "tournament/parts/mtt_state.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

// Who has won a tournament. In a layout: <TournamentWinner name="_obj_ResultRoot"/>.
class TournamentWinner : public engine::Component {
public:
    template <class Record>
    void Set(const Record& record) {
        Show(record.win_nick, record.win_img, record.win_user_flag, record.win_user_label);
    }

private:
    void Show(const std::string& name, const std::string& picture, const std::string& flag,
              packets::_e_client_label label);

    engine::Ref<ui::PlayerPortrait> _playerPortrate_WinnerPic;
    engine::Ref<engine::Text> _textNickname;
    engine::Ref<engine::Image> _img_badge;
    EXPOSE(TournamentWinner, _playerPortrate_WinnerPic, _textNickname, _img_badge)
};

// A row with a badge of its state, and a button that does what can be done in that state.
class ItemBase_MTT_State : public ItemBase_MTT_Public {
public:
    State GetState() const { return _mtt_State->CurTournyState(); }
    // While it runs and takes no more entries, the players who are left; else those who are registered.
    void SetPlayerCount(packets::tour::_e_state localState = {});
    void OnClickRegister();
    void OnDoubleClick() { OnClickRegister(); }
    void OnClickRow();  // for the Button on the row's own object: it selects, and its second click acts

    void OnCreated() override;

protected:
    void ShowState(packets::uint8 tour_color);
    bool IsIdle() const override;

    engine::Ref<MTT_State> _mtt_State;
    engine::Ref<engine::Image> _img_recommendIcon;

private:
    bool Act();  // false where the state offers nothing
    EXPOSE(ItemBase_MTT_State, _mtt_State, _img_recommendIcon, OnClickRegister, OnClickRow)
};

class Item_MTT_NormalInfo : public ItemBase_MTT_State {
public:
    // Also one of the player's own that isn't over.
    void Set_MTT_Info(const mtt_list_totalInfo& entry, bool is2ndCurrencyTourn, RowLinks links = {});
    void UpdateUserCount(const packets::_s_mtt_krv_lobby_detail_update_data& update_data);

    EXPOSE(Item_MTT_NormalInfo)
};

// It shows the winner once the tournament is over.
class Item_MTT_MyInfo : public ItemBase_MTT_State {
public:
    void Set_MyMTT_Info(const mtt_list_totalInfo& entry, bool is2ndCurrency, RowLinks links = {});

private:
    engine::Ref<TournamentWinner> _obj_ResultRoot;
    engine::Ref<engine::Object> _btn_register;
    EXPOSE(Item_MTT_MyInfo, _obj_ResultRoot, _btn_register)
};

class Item_MTT_ResultInfo : public ItemBase_MTT_Public {
public:
    // Also one of the player's own that is over.
    void Set_ResultMTT_Info(const mtt_list_totalInfo& entry, bool is2ndCurrencyTourna, RowLinks links = {});

private:
    engine::Ref<TournamentWinner> _obj_ResultRoot;
    EXPOSE(Item_MTT_ResultInfo, _obj_ResultRoot)
};

// The PC lobby's row, for entries of any list. Its layout may leave the result out.
class Item_MTT_TotalInfo : public engine::Component {
public:
    void Set_MTT_Info(const mtt_list_totalInfo& totalinfo, bool is2ndCurrencyTourn, RowLinks links);
    void SetSelected(int selectedIndex) { Shown().SetSelected(selectedIndex); }
    ItemBase_MTT_Public& Shown() const;

private:
    engine::Ref<Item_MTT_NormalInfo> item_normal;
    engine::Ref<Item_MTT_ResultInfo> item_result;
    engine::Ref<engine::Object> _img_background;  // shown in every second row
    bool is_result_ = false;
    EXPOSE(Item_MTT_TotalInfo, item_normal, item_result, _img_background)
};

}  // namespace tournament
