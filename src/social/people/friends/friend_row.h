#pragma once

#include "engine/ui/image.h"
#include "social/people/friends/people_list.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// One player in a list of friends, of blocked players, or of those met or found. It opens the chat or the
// profile, and changes what the player is to this one. While the list ticks, a press ticks the row.
class item_krvFriend : public PeopleRow {
public:
    void ShowIn(PeopleList& list, const UserListInfo& info, int index) override;

    void OnClickMsg();
    void OnClickProfile();
    void OnClickFollow() { Change(RelationStep::Follow); }
    void OnClickUnFollow() { Change(RelationStep::Unfollow); }
    void OnClickBlock() { Change(RelationStep::Block); }
    void OnClickRelease() { Change(RelationStep::Release); }
    void OnClickExtend() { ShowActions(!_goActions->GetObject().Active()); }

private:
    void ShowButtons();
    void ShowActions(bool shown);
    void Change(RelationStep step);

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textLevel, _textNick, _textLastLogin, _textMsgAlretCount;
    engine::Ref<engine::Image> _img_badge;
    engine::Ref<engine::Widget> _goOnline, _goMsgAlret, _goMessageOn, _goBlackList, _goDeleteCheck,
        _goDeleteCheckOn, _goButtons, _goActions, _btnFollow, _btnUnFollow, _btnBlock, _btnRelease,
        _btnExtend, _goSelected;

    engine::Ref<PeopleList> list_;
    UserListInfo _userinfo;
    int _index = -1;
    EXPOSE(item_krvFriend, _playerPortrait, _textLevel, _textNick, _textLastLogin, _textMsgAlretCount,
           _img_badge, _goOnline, _goMsgAlret, _goMessageOn, _goBlackList, _goDeleteCheck, _goDeleteCheckOn,
           _goButtons, _goActions, _btnFollow, _btnUnFollow, _btnBlock, _btnRelease, _btnExtend, _goSelected,
           OnClickMsg, OnClickProfile, OnClickFollow, OnClickUnFollow, OnClickBlock, OnClickRelease,
           OnClickExtend)
};

// "Online", or the day of the last login, on whatever shows a player.
void ShowLastLogin(engine::Ref<engine::Text> text, bool online, std::string_view last_login);
// "7", or "99+"; hidden for none.
void ShowUnread(engine::Ref<engine::Widget> badge, engine::Ref<engine::Text> text, int count);

}  // namespace social
