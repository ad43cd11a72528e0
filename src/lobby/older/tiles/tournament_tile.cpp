/*
 * Shows tournament tags in a list, each with a picture from the web, and opens the tournaments of
 * the tapped one. The tile fills itself from the manager shortly after its start, or from a list
 * handed in. It sorts the tags and sets the count, and the scroll then asks for rows by index. A
 * row stays blank until its picture has loaded.
 */
#include "lobby/older/tiles/tournament_tile.h"

#include "app/config/game_config.h"
#include "app/game_setting_manager.h"
#include "lobby/model/sorting.h"
#include "platform_sdk/services/web_load_texture_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"

namespace lobby {

// The new load takes the place of the old one, so a late picture never reaches a row that was filled again.
void Item_TagIcon::SetTagIcon(const packets::_s_tour_tagicon& info_tagIcon) {
    // Kept as a copy, since both the later picture and a tap need it.
    _info_tagIcon = info_tagIcon;
    _text_tagName_value->Clear();
    _img_CustomTag->Hide();
    load_ = orvane::WebLoadTextureManager::Instance()->LoadTextrueByKey(
        info_tagIcon.img_file_name, app::GameConfig::Current().Images(app::ImageStore::tagicon),
        [this](const engine::Sprite& picture, const std::string&) { ShowPicture(picture); });
}

void Item_TagIcon::ShowPicture(const engine::Sprite& picture) {
    // An empty picture leaves the row blank, without its name.
    if (picture.Empty()) return;
    // Languages count from 1 and titles from 0, so language 2 takes title 1. A language of 0 wraps
    // to a huge number and fails the check below.
    const size_t language = size_t(app::GameSettingManager::Instance()->GetLanguage()) - 1;
    if (language < _info_tagIcon.title.size()) _text_tagName_value->Set(_info_tagIcon.title[language]);
    _img_CustomTag->Set(picture);
    _img_CustomTag->Show();
}

void Item_TagIcon::OnClick_TagIcon() {
    ui::ShowTournamentListPopup(std::make_shared<const packets::_s_tour_tagicon>(_info_tagIcon), false, 0);
}

void MainItem_Tournament::Initialize() {
    loopListView_Main->Init(0, [this](engine::ListView& list, int index) {
        const engine::Ref<engine::Object> row = list.NewRow("Item_TagIcon");
        row->SetName("Item_TagIcon" + std::to_string(index));
        // The index relies on the count set in Update_TagIcons, after the list was replaced and
        // sorted; at() throws beyond the end.
        row->Get<Item_TagIcon>()->SetTagIcon(_list_tagIcon.at(size_t(index)));
        return row;
    });
    After(0.5, [this] { Update_TagIcons(); });
}

void MainItem_Tournament::Update_TagIcons() {
    Update_TagIcons(tournament::TournamentManager::Instance()->TagIconList());
}

void MainItem_Tournament::Update_TagIcons(packets::List<packets::_s_tour_tagicon> tagIconList) {
    _list_tagIcon = std::move(tagIconList);
    // Must come before SetCount, which may ask for rows at once.
    SortBy(_list_tagIcon, &packets::_s_tour_tagicon::no);
    text_NoList->Show(_list_tagIcon.empty());
    loopListView_Main->SetCount(int(_list_tagIcon.size()), true, true);
}

void MainItem_Tournament::OnClick_Play() {
    ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::NONE, 0);
}

}  // namespace lobby
