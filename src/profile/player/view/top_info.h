#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"
#include "studio/variant.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace profile {

using packets::int32;
using packets::int64;

// Who a player is. Rank and points come as they are shown.
struct DefaultProfileInfo {
    std::string name;
    std::string profileURL;  // the picture's name
    int32 level = 0;
    std::string rank, point;
    int32 frame_id = 0, frame_lv = 0;
    packets::_e_client_label label{};
    std::string url;  // that goes with the label
    std::string country;

    static DefaultProfileInfo OfAccount();
};

// The top of every profile: portrait, name, level, rank and points, and what the service calls the player.
class UserProfile_TopInfo : public engine::Component {
public:
    void SetUserInfo(const DefaultProfileInfo& info);
    void ResetData();
    void SetEditable(bool editable);  // shows the buttons for name and picture

    void UpdateName(const std::string& name) { _text_name->Set(name); }
    void UpdatePlayerPortrait(const std::string& image, const std::string& country);
    void UpdateUserFrame(int32 frame_id, int32 frame_lv);
    void UpdateLevel(int32 level);
    void UpdateRank(const std::string& rank) { _text_rank->Set(rank); }
    // Hidden without any.
    void UpdatePoint(const std::string& point);
    // The name's colour, the badge, and the link of people who are known.
    void UpdateLabel(packets::_e_client_label label, const std::string& url);

    void OnCreated() override { ResetData(); }

private:
    void OnClickEditName();
    void OnClickChangeAvatar();
    void OnClickOpenUrl();

    engine::Ref<engine::Text> _text_name, _text_level, _text_rank, _text_point, _text_url;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Widget> _obj_url;
    engine::Ref<engine::Image> _img_label, _img_url;
    std::vector<engine::Ref<engine::Widget>> _btnEdit;
    std::string url_;
    EXPOSE(UserProfile_TopInfo, _text_name, _text_level, _text_rank, _text_point, _text_url, _playerPortrait,
           _obj_url, _img_label, _img_url, _btnEdit, OnClickEditName, OnClickChangeAvatar, OnClickOpenUrl)
};

}  // namespace profile
