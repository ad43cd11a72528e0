/*
 * Takes the id out of a video's link, builds the address of its preview picture from it, crops
 * that picture and shortens titles. The functions share no state and can be called in any order.
 */
#include "tv/model/video_links.h"

#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "engine/data/text.h"
#include "ui/widgets/pictures/texture_tools.h"

namespace tv {

std::string VideoIdOf(std::string_view link) {
    constexpr size_t kLength = 11;
    // The marks are tried in this order, each at its first place in the link. If what follows
    // isn't a valid id, the next mark gets its turn.
    for (const std::string_view before : {"?v=", "&v=", ".be/", "/embed/", "/shorts/", "/live/"}) {
        const size_t at = link.find(before);
        if (at == link.npos) continue;
        const std::string_view rest = link.substr(at + before.size());
        const std::string_view id = rest.substr(0, rest.find_first_of("?&/#"));
        // The limit of 128 keeps out letters that isalnum may accept in some locales, and the
        // unsigned parameter keeps bytes above 127 from reaching it as negative numbers.
        const auto plain = [](unsigned char c) {
            return c < 128 && (std::isalnum(c) || c == '-' || c == '_');
        };
        if (id.size() == kLength && std::ranges::all_of(id, plain)) return std::string(id);
    }
    return {};
}

std::string ThumbnailOf(const std::string& id) {
    const std::string host = app::DeploymentSetting("videos", "thumbnails");
    const std::string& images = app::GameConfig::Current().Images(app::ImageStore::banner);
    return (host.empty() ? images.substr(0, images.find('/', images.find("//") + 2)) : host) + "/vi/" + id +
           "/sddefault.jpg";
}

engine::Sprite WithoutBars(const engine::Sprite& thumbnail) {
    const engine::Vec2 size = thumbnail.NativeSize();
    const engine::Picture whole = thumbnail.Render(int(size.x), int(size.y));
    // At a width of 640, a 4:3 picture is 480 high. The 16:9 target has 360, which leaves 120 rows
    // for the bars.
    return engine::Sprite(thumbnail.Name(), ui::TextureTools::ResampleAndCrop(whole, 640, 360));
}

std::string ShortTitle(std::string_view title) {
    constexpr size_t kMost = 60;
    // The limit counts characters and not bytes, so titles in every script get the same length.
    if (engine::CountCharacters(title) <= kMost) return std::string(title);
    return engine::CutCharacters(title, kMost) + "...";
}

}  // namespace tv
