#pragma once

#include "engine/lists/snapping_carousel.h"
#include "engine/ui/image.h"
#include "net/packets/lobby/system/lobby.h"

namespace lobby {

// The operator's banners. They go on by themselves until the player stops them.
class LobbyBannerController : public engine::Widget {
public:
    // Asks for them anew, at most every five minutes.
    void RefreshBanner();

    void OnFirstRun() override;
    void OnSized() override { ShowControls(); }

private:
    void ShowControls();
    void GetBannerInfo();
    void SetBannerInfo(const packets::P_Banner_RES& reply);
    void ShowBanners();
    void OnClickLeft();
    void OnClickRight();
    void OnClickPlayBtn();

    engine::Ref<engine::SnappingCarousel> _simpleScroll;
    engine::Ref<engine::Object> _empty;     // in place of banners
    engine::Ref<engine::Object> _controls;  // for two banners and more, if there is room
    engine::Ref<engine::Image> _imagePlay;
    std::optional<double> _refreshTime;  // the last one, in real time
    packets::List<packets::P_Banner_RES::banner_info> _bannerList;
    EXPOSE(LobbyBannerController, _simpleScroll, _empty, _controls, _imagePlay, OnClickLeft, OnClickRight,
           OnClickPlayBtn)
};

}  // namespace lobby
