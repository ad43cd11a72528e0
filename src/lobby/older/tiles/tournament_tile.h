#pragma once

#include "engine/content/web_pictures.h"
#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "lobby/home/area_object.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace lobby {

// Leads to the tournaments of one tag. It shows itself when its picture has come.
class Item_TagIcon : public engine::Component {
public:
    void SetTagIcon(const packets::_s_tour_tagicon& info_tagIcon);

private:
    void ShowPicture(const engine::Sprite& picture);
    void OnClick_TagIcon();

    engine::Ref<engine::Image> _img_CustomTag;
    engine::Ref<engine::Text> _text_tagName_value;
    packets::_s_tour_tagicon _info_tagIcon;
    engine::WebPictures::Load load_;
    EXPOSE(Item_TagIcon, _img_CustomTag, _text_tagName_value, OnClick_TagIcon)
};

// The tile of tournaments: their tags, and the way to all of them.
class MainItem_Tournament : public AreaObject {
public:
    void Update_TagIcons(packets::List<packets::_s_tour_tagicon> tagIconList);
    void Update_TagIcons();  // with those of the TournamentManager

    void Initialize() override;

private:
    void OnClick_Play();

    engine::Ref<engine::ListView> loopListView_Main;
    engine::Ref<engine::Text> text_NoList;
    packets::List<packets::_s_tour_tagicon> _list_tagIcon;
    EXPOSE(MainItem_Tournament, loopListView_Main, text_NoList, OnClick_Play)
};

}  // namespace lobby
