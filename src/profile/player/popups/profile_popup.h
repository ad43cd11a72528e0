#pragma once

#include "profile/player/popups/player_memo.h"
#include "profile/player/popups/relation_buttons.h"
#include "profile/player/view/my_game_setting.h"
#include "profile/player/view/profile_view.h"
#include "ui/openers/people.h"
#include "ui/popup/base_popup.h"

namespace profile {

// Anybody's profile, one's own too. Opened from a table, it also tells how the player does there.
class ProfilePopup : public ui::InstantiatePopup {
public:
    using E_SCENE_TYPE = ui::enums::ProfilePopup::E_SCENE_TYPE;

    bool ShowPopup() override;

    int64 UserNo() const { return _userNo; }
    void DisplayTag(int32 tag);  // another one than before

    template <class Reply>
    void ShowTableReply(const Reply& reply) {
        if (_myGameSetting) _myGameSetting->Set_Info(reply);
    }

    void OnCreated() override;

private:
    bool InLobby() const { return _scenetype == E_SCENE_TYPE::Lobby; }
    bool ShowTable();
    void OnClickReport() { _relation->OnClickReport(); }
    void AskForCard();

    engine::Ref<ProfileView> _profile;
    engine::Ref<RelationButtons> _relation;
    engine::Ref<PlayerMemo> _memo;
    engine::Ref<engine::Object> _obj_other;
    engine::Ref<engine::Widget> _btnReport;

    E_SCENE_TYPE _scenetype = E_SCENE_TYPE::Lobby;
    int64 _userNo = 0;
    int64 _gcKey = 0;
    int request_ = 0;
    engine::Ref<MyGameSetting> _myGameSetting;  // while it was opened from a table
    EXPOSE(ProfilePopup, _profile, _relation, _memo, _obj_other, _btnReport, OnClickReport)
};

}  // namespace profile
