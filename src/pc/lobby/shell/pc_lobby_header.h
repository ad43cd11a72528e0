#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace pc {

// Who the player is and what they have: balances, name, portrait, and the label of known players with the
// link to their page.
class PCLobbyHeader : public engine::Component {
public:
    void WebCall_GetUserInfos();
    void SetUserInfo(bool isSetFrame);
    void UpdateGold();  // and poker chips
    void UpdateDiamond(int64_t diamond_) { _textDia->SetNumber(diamond_); }
    void UpdateBalances();
    void UpdateNickname();
    void UpdateUserPortrait();
    void UpdateUserFrame();

    void OnCreated() override;
    void OnHidden() override { ++request_; }

private:
    void UpdateNameColor(int label_);
    void ShowSetLabel(int st_);
    void UpdateUrl(int label_, const std::string& url_);
    void OnClickOpenUrl();

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textNickname, _textCoin, _textPokerChip, _textDia, _text_url;
    engine::Ref<engine::Image> _obj_Team_me, _obj_Ambassador_me, _obj_Partners_me, _obj_Influencer_me,
        _obj_Streamer_me, _img_url, _img_line;
    engine::Ref<engine::Button> _obj_url;
    int request_ = 0;  // the only one whose answer counts
    EXPOSE(PCLobbyHeader, _playerPortrait, _textNickname, _textCoin, _textPokerChip, _textDia, _text_url,
           _obj_Team_me, _obj_Ambassador_me, _obj_Partners_me, _obj_Influencer_me, _obj_Streamer_me, _img_url,
           _img_line, _obj_url, OnClickOpenUrl)
};

}  // namespace pc
