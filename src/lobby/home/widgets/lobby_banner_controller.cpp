/*
 * Fetches the operator's banners and builds a page of the carousel for those that are valid now
 * and offered. Answers pass through SetBannerInfo, which keeps the last good list, and then
 * ShowBanners. Because the list is kept, a change of language only rebuilds the pages and asks no
 * server. ShowControls depends on both the pages and the widget's size, so it runs after either
 * changes.
 */
#include "lobby/home/widgets/lobby_banner_controller.h"

#include "app/config/game_config.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "lobby/home/widgets/item_banner.h"
#include "lobby/home/widgets/pages.h"
#include "net/session/send.h"
#include "net/session/way_back.h"

namespace lobby {
namespace {

using packets::P_Banner_RES;

constexpr int kPageSound = 37;

// The start belongs to the period and the end doesn't, so a banner that ends at 12:00 and one that
// starts then never show together. A date that can't be read hides the banner.
bool IsValid(const P_Banner_RES::banner_info& banner) {
    const auto start = engine::ReadDate(banner.start_date), end = engine::ReadDate(banner.end_date);
    const engine::UtcTime now = app::GetCurrentUTCTime();
    return start && end && *start <= now && now < *end;
}

// In the player's language, or else in the first there is.
std::string PictureOf(const P_Banner_RES::banner_info& banner) {
    const P_Banner_RES::banner_img_info* best = nullptr;
    // The first picture is taken in any case, and one in the player's language replaces it. `lang`
    // is one above the program's index: index 1 looks for 2.
    for (const auto& picture : banner.banner_image_infos)
        if (!best || picture.lang == engine::Terms::CurrentIndex() + 1) best = &picture;
    return best ? app::GameConfig::Current().Images(app::ImageStore::banner) + best->img : "";
}

}  // namespace

void LobbyBannerController::OnFirstRun() {
    engine::Terms::Changed().Add(this,
                                 &LobbyBannerController::ShowBanners);  // each language has its pictures
    // The link may have taken the first answer with it.
    session::WayBack::Instance()->Restored.Add(this, [this] {
        if (_bannerList.empty()) GetBannerInfo();
    });
    GetBannerInfo();
}

void LobbyBannerController::RefreshBanner() {
    constexpr double kPause = 300;  // seconds
    const double now = engine::World::Get().clock.RealTime();
    // The first call passes, as no time is set yet. After one at second 1000, calls are dropped
    // until 1300. The time is noted when asking, so a failed answer has to wait as well.
    if (_refreshTime && now < *_refreshTime + kPause) return;
    _refreshTime = now;
    GetBannerInfo();
}

void LobbyBannerController::GetBannerInfo() {
    packets::P_Banner_REQ request;
    request.site = app::GetSite();
    session::Send(request, this, &LobbyBannerController::SetBannerInfo);
}

void LobbyBannerController::SetBannerInfo(const P_Banner_RES& reply) {
    // A failed answer leaves the banners shown so far in place.
    if (!Succeeded(reply.errCd)) return;
    _bannerList = reply.banner_infos;
    ShowBanners();
}

void LobbyBannerController::ShowBanners() {
    // The whole list is built anew, so pages left from before would appear twice.
    RemovePages(*_simpleScroll);
    for (const auto& banner : _bannerList) {
        if (!IsValid(banner) || !ItemBanner::IsOffered(banner.linktype, banner.link)) continue;
        const auto page = engine::Layouts::Build<ItemBanner>(_simpleScroll->GetObject());
        page->Set(PictureOf(banner), banner.linktype, banner.link);
    }
    _simpleScroll->Rebuild();
    // Back to the first page, since the old position may lie beyond the new number of pages.
    _simpleScroll->GoTo(0);
    const int count = _simpleScroll->PageCount();
    // A single page has nowhere to be swiped to.
    _simpleScroll->SetTakesInput(count > 1);
    _empty->SetActive(count == 0);
    ShowControls();
}

void LobbyBannerController::ShowControls() {
    constexpr float kRoom = 200;  // below that they would lie over the pictures' texts
    _controls->SetActive(_simpleScroll->PageCount() > 1 && GetObject().Size().y >= kRoom);
}

void LobbyBannerController::OnClickLeft() {
    app::SoundManager::Instance()->PlaySound(kPageSound);
    _simpleScroll->Previous();
}

void LobbyBannerController::OnClickRight() {
    app::SoundManager::Instance()->PlaySound(kPageSound);
    _simpleScroll->Next();
}

void LobbyBannerController::OnClickPlayBtn() {
    const bool plays = !_simpleScroll->AutoAdvances();
    _simpleScroll->SetAutoAdvance(plays);
    // The picture shows what the next tap does: pause while the pages advance, play while they
    // stand.
    _imagePlay->Set("001.lobby", plays ? "navi_pause" : "navi_play");
}

}  // namespace lobby
