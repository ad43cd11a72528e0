// The four carousels of the home view. Each asks the lobby server for its list, and has a panel for each
// entry.
#pragma once

#include "engine/lists/snapping_carousel.h"
#include "ui/widgets/parts/list_status.h"

namespace pc {

class LobbyCarousel : public engine::Component {
public:
    void OnCreated() override;

protected:
    // Asks for the list, and shows it on panels of that class.
    template <class Panel, class Request, class Reply, class Entries>
    void Load(const Request& request, Entries Reply::*entries);

private:
    void ShowPanels();

    engine::Ref<engine::SnappingCarousel> _simpleScroll;
    engine::Ref<engine::Widget> _pagination;
    engine::Ref<ui::ListStatus> _status;
    int count_ = 0;
    std::function<void()> ask_;  // for the list that was asked for last
    std::function<void(engine::Object& parent, int entry)> add_panel_;
    engine::RoutineSlot asking_;
    EXPOSE(LobbyCarousel, _simpleScroll, _pagination, _status)
};

class PCLobbyTourny : public LobbyCarousel {
public:
    void RefreshTournyInfo();
    void OnClickGotoTourny();
    void OnFirstRun() override { RefreshTournyInfo(); }
    EXPOSE(PCLobbyTourny, OnClickGotoTourny)
};

class PCLobbyMission : public LobbyCarousel {
public:
    void RefreshMissionInfo();
    void OnFirstRun() override;
    EXPOSE(PCLobbyMission)

private:
    void FollowProgress();
    engine::RoutineSlot following_;
};

class PCLobbyShop : public LobbyCarousel {
public:
    void GetShopInfo();
    void RefreshShopInfo();
    void OnClickGotoShop();
    // Reloads. While the server goes on listing that offer, only once a minute.
    void OnOfferExpired(const std::string& offer);

private:
    std::map<std::string, double> reloaded_at_;
    EXPOSE(PCLobbyShop, OnClickGotoShop)
};

class PCLobbyTV : public LobbyCarousel {
public:
    void GetTVInfo();
    void OnClickGotoTV();
    EXPOSE(PCLobbyTV, OnClickGotoTV)
};

}  // namespace pc
