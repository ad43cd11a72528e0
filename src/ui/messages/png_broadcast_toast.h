#pragma once

#include "engine/ui/text.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "studio/hook.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace ui {

// A table window of the PC program can't open another table, so it asks the lobby's process.
inline studio::Hook<void(packets::_e_si_no game, packets::int32 server, packets::int32 tournament,
                         packets::int32 table)>
    AskLobbyToOpenTable{"PCTableNetworkManager.Send_P_Table_Open_REQ_PC"};

// A pick and go has drawn a high multiplier. A tap leads to its table. Phones show its players, the PC
// program shows the multiplier's picture.
class PNG_BroadcastToast : public engine::Component {
public:
    bool SetInfo(const packets::P_PNG_Multiple_INFO& info);

private:
    void DisplayPlayers(const packets::List<packets::_s_multiple_info_data>& players);
    void SetMultipleImage(int multiple);
    void SetFXPosition();
    void OnClick();

    engine::Ref<engine::Text> _textNotice;
    // On phones
    engine::Ref<engine::Object> _goPlayers, _goMultiple;
    std::vector<engine::Ref<PlayerPortrait>> _playerPortrait;
    std::vector<engine::Ref<engine::Image>> _img_badges;
    engine::Ref<engine::Text> _textMultiple;
    engine::Ref<engine::Object> _goWatchDisableButton;  // in place of the button, for an open table
    // In the PC program
    engine::Ref<engine::Object> _goCoupon;
    engine::Ref<engine::Image> _multipleImage;
    engine::Ref<engine::Object> _goFX;
    engine::Ref<engine::Object> _tmMobileLobby, _tmMobileInGame, _tmPCLobby, _tmPCInGame;  // places for _goFX

    packets::P_PNG_Multiple_INFO info_;
    bool mIsTableOpened = false;
    bool mIsLoading = false;  // taps are ignored
    EXPOSE(PNG_BroadcastToast, _textNotice, _goPlayers, _goMultiple, _playerPortrait, _img_badges,
           _textMultiple, _goWatchDisableButton, _goCoupon, _multipleImage, _goFX, _tmMobileLobby,
           _tmMobileInGame, _tmPCLobby, _tmPCInGame, OnClick)
};

}  // namespace ui
