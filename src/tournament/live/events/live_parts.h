// The parts that all screens of live events are made of.
#pragma once

#include "app/config/game_config.h"
#include "engine/content/web_pictures.h"
#include "engine/lists/scroll_view.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "tournament/live/events/live_service.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

// A picture from one of the stores. It stays hidden until it has arrived.
class Item_LiveEventInfoImage : public engine::Component {
public:
    void Set(const std::string& imageName, app::ImageStore store = app::ImageStore::live);

private:
    engine::Ref<engine::Image> _imageBack;
    engine::WebPictures::Load load_;
    EXPOSE(Item_LiveEventInfoImage, _imageBack)
};

// Announced, in progress or finished. Hidden for a state that isn't known.
class LiveSituation : public engine::Component {
public:
    void Set(int state);

private:
    engine::Ref<engine::Text> _textSituation;
    EXPOSE(LiveSituation, _textSituation)
};

// One event in a list.
class Item_LiveEventMain : public engine::Component {
public:
    // With `choose` the row is one of a list in which one is selected, and has no buttons of its own.
    void UpdateInfo(const LiveEventMainInfo& info, std::function<void()> choose = {}, bool selected = false);
    void OnClickMainItem();
    void OnClickMainInfo();
    void OnClickMainMTTList();

private:
    engine::Ref<engine::Text> _textTitle, _textDate;
    engine::Ref<LiveSituation> _situation;
    engine::Ref<engine::Object> _goSatellitebtn, _goInfoButton, _goSelected;
    LiveEventMainInfo _info;
    std::function<void()> choose_;
    EXPOSE(Item_LiveEventMain, _textTitle, _textDate, _situation, _goSatellitebtn, _goInfoButton, _goSelected,
           OnClickMainItem, OnClickMainInfo, OnClickMainMTTList)
};

// An event's picture and text, fetched each time it is shown or given another event.
class LiveEvent_InfoTab : public engine::Component {
public:
    void SetGroupNo(int eventNo);
    void Show(const LiveEventDescription& description);

    void OnCreated() override { _status->RetryWanted.Add(this, &LiveEvent_InfoTab::Fetch); }
    void OnShown() override { Fetch(); }

private:
    void Fetch();

    engine::Ref<engine::ScrollView> _ScrollRect;
    engine::Ref<Item_LiveEventInfoImage> _loadImage;
    engine::Ref<engine::Text> _textEventInfo;
    engine::Ref<ui::ListStatus> _status;
    int _groupNo = 0;
    engine::RoutineSlot mCorDoGetMainEventInfo;
    EXPOSE(LiveEvent_InfoTab, _ScrollRect, _loadImage, _textEventInfo, _status)
};

// Title, days, state and description of an event, with the way to its satellites.
class MainEventPane : public engine::Component {
public:
    void Show(int eventNo, const std::string& title, const std::string& period, const std::string& tag,
              int state);
    engine::Event<const std::string& /*tag*/, const std::string& /*title*/> SatellitesWanted;

private:
    void OnClickGotoSatellite() { SatellitesWanted.Raise(_tag, _title); }

    engine::Ref<engine::Text> _textTitle, _textPeriod;
    engine::Ref<LiveSituation> _situation;
    engine::Ref<LiveEvent_InfoTab> _description;
    engine::Ref<engine::Object> _goSatellitebtn;
    std::string _title, _tag;
    EXPOSE(MainEventPane, _textTitle, _textPeriod, _situation, _description, _goSatellitebtn,
           OnClickGotoSatellite)
};

}  // namespace tournament
