#pragma once

#include "engine/core/event.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "ui/messages/player_picture.h"

namespace ui {

// A pick and go has drawn a high multiplier. A tap leads to its table.
class PNG_BroadcastToast : public engine::Component {
public:
    bool SetInfo(const packets::P_PNG_Multiple_INFO& info);

    // A table window of the PC program can't open another one: its link to the lobby listens.
    static engine::Event<const packets::P_PNG_Multiple_INFO&>& WantedFromTable();

private:
    void DisplayPlayers(const packets::List<packets::_s_multiple_info_data>& players);
    bool IsTableOpened() const;
    void OnClick();

    std::vector<engine::Ref<PlayerPicture>> _playerPortrait;
    std::vector<engine::Ref<engine::Image>> _img_badges;
    engine::Ref<engine::Text> _textNotice, _textMultiple;
    engine::Ref<engine::Object> _goWatchDisableButton;  // in place of the button, for an open table

    packets::P_PNG_Multiple_INFO info_;
    bool tapped_ = false;
    EXPOSE(PNG_BroadcastToast, _playerPortrait, _img_badges, _textNotice, _textMultiple,
           _goWatchDisableButton, OnClick)
};

}  // namespace ui
