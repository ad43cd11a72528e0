/*
 * Declares a list row that shows one player and, when pressed, hands that player back to whoever
 * filled it.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "social/model/records.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// A player to send something to.
class item_transferUser : public engine::Component {
public:
    using OnClick = std::function<void(const UserListInfo&)>;
    // A press doesn't move the tick by itself: the owner has to call this again with the new
    // chosen.
    void UpdateInfo(const UserListInfo& user, bool chosen, OnClick on_click);

private:
    // Needs an UpdateInfo with a callable on_click first, as calling an empty std::function
    // throws.
    void OnClickFriend() { on_click_(user_); }

    engine::Ref<ui::PlayerPortrait> _portrait;
    engine::Ref<engine::Text> _textNickname, _textLevel, _textLastLogin;
    engine::Ref<engine::Image> _imageBadge;
    engine::Ref<engine::Object> _goOnline, _goCheckOn, _goCheckOff;
    UserListInfo user_;
    OnClick on_click_;
    EXPOSE(item_transferUser, _portrait, _textNickname, _textLevel, _textLastLogin, _imageBadge, _goOnline,
           _goCheckOn, _goCheckOff, OnClickFriend)
};

}  // namespace social
