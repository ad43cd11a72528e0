// The panels of the carousels for tournaments, missions and videos.
#pragma once

#include "engine/ui/image.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/widgets/pictures/web_image_loader.h"
#include "ui/widgets/texts/marquee.h"

namespace pc {

// Turns one server record into one panel: a carousel builds the panel and passes the record to
// Set. Set may come again on the same panel, as it does when mission progress is followed, so it
// writes over what was shown. Clicks work from the fields that Set stored, and need it to have run
// first.
class ItemPCbottomTourny : public engine::Component {
public:
    void Set(const packets::_s_pc_ver_lobby_mtt_info& info);
    void OnClickTourny();

    // Starts the count anew from the stored record.
    void OnShown() override { SetTimer(); }

private:
    void SetTimer();
    engine::Routine CountTime();
    // Decides both the icon and the currency of the page that a click opens.
    bool ForPokerChips() const;

    engine::Ref<engine::Text> _TextTitle, _TextDesc, _TexttimeLang, _Texttime;
    engine::Ref<engine::Image> _goPokerChip;
    packets::_s_pc_ver_lobby_mtt_info _info;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(ItemPCbottomTourny, _TextTitle, _TextDesc, _TexttimeLang, _Texttime, _goPokerChip, OnClickTourny)
};

class ItemPCbottomMission : public engine::Component {
public:
    void Set(const packets::_s_user_mission_pc_info& info);
    // Lets PCLobbyMission match a new record to the panel that already shows its kind.
    packets::_e_mission_type Type() const { return type_; }
    void OnClickMission();

private:
    engine::Ref<engine::Text> _TextTitle, _TextDesc, _TextProgress, _TextCount;
    engine::Ref<engine::Image> _imageGauge;
    packets::_e_mission_type type_{};
    EXPOSE(ItemPCbottomMission, _TextTitle, _TextDesc, _TextProgress, _TextCount, _imageGauge, OnClickMission)
};

class ItemPCbottomTv : public engine::Component {
public:
    void Set(const packets::_s_videotv_pc_data& info);
    // Opens the video in the system's browser, and tells the service that it was seen.
    void OnClickPlay();

private:
    void OnPointerEnter() { _imagePlay->Set("010.news", "btn_playon"); }
    void OnPointerExit() { _imagePlay->Set("010.news", "btn_play"); }

    engine::Ref<ui::AreaMarqueeText_Loop> _areaMarquee_title;
    engine::Ref<engine::Text> _Text_Tag;
    engine::Ref<engine::Image> _imagePlay;
    engine::Ref<ui::WebImageLoader> _imageLoader;
    // Kept for the click. The thumbnail's id is read from it too.
    std::string link_;
    EXPOSE(ItemPCbottomTv, _areaMarquee_title, _Text_Tag, _imagePlay, _imageLoader, OnClickPlay,
           OnPointerEnter, OnPointerExit)
};

}  // namespace pc
