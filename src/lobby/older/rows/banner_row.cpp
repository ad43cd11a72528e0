/*
 * Shows a banner and acts on a click according to its type: a web page is opened, while a
 * tournament is asked for from the server. The two static helpers read texts that the server
 * sends, a name in several languages and a game code.
 */
#include "lobby/older/rows/banner_row.h"

#include <sstream>

#include "app/game_setting_manager.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/send.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace lobby {

void gridItem_Banner::UpdateInfo(int index, int type, std::string link, const engine::Sprite& sprite) {
    _index = index;
    _type = type;
    _link = std::move(link);
    _imageBanner->Set(sprite);
    _imageBanner->Show(!sprite.Empty());
}

void gridItem_Banner::OnClickBanner() {
    constexpr int kWebPage = 1, kTournament = 3;
    if (_type == kWebPage)
        return orvane::OVWebView::ShowWebView(_link, {.ShowFullScreen = false}, [](orvane::WebState) {});
    packets::P_MTT_Lobby_Banner_REQ request;
    // For a tournament the link is its number as text, so "1" asks for tournament 1. Text that
    // isn't a number gives 0, and nothing is sent.
    request.tour_no = engine::NumberOr0<int32_t>(_link);
    if (_type == kTournament && request.tour_no != 0) session::Send(request);
}

std::string gridItem_Banner::GetLocalizeItemName(const std::string& promotionId) {
    std::vector<std::string> parts;
    // The added comma closes the last part, so even an empty text yields one part and parts[0]
    // exists.
    std::istringstream list(promotionId + ",");
    for (std::string part; std::getline(list, part, ',');) parts.push_back(part);
    // Languages count from 1. A language of 0 would wrap to a huge place, fail the test below and
    // take the first part.
    const size_t place = size_t(app::GameSettingManager::Instance()->GetLanguage()) - 1;
    return parts[parts.size() == 3 && place < 3 ? place : 0];
}

int gridItem_Banner::GetGameType(std::string_view code) {
    constexpr std::string_view kCodes[] = {"101", "102", "151", "1", "2"};
    // The position is the page: "1" gives 3, and an unknown code gives 0, the same as "101".
    const auto found = std::ranges::find(kCodes, code);
    return found == std::end(kCodes) ? 0 : int(found - kCodes);
}

}  // namespace lobby
