// In the place of the outside platform where the videos lie: what it says about them, their preview pictures,
// and a film.
#include <functional>

#include "engine/base/files.h"
#include "sandbox/server/world.h"
#include "sandbox/tv/film.h"
#include "sandbox/tv/videos.h"
#include "sandbox/web/platform/html.h"
#include "sandbox/web/platform/phrases.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

// The same id gives the same look in every run. The sum may overflow, as unsigned numbers just
// wrap. uint8_t keeps the result the same where char is signed. "a" gives 7 * 31 + 97 = 314.
uint32_t LookOf(const std::string& id) {
    uint32_t look = 7;
    for (const char letter : id) look = look * 31 + uint8_t(letter);
    return look;
}

// 4:3, with black bars.
HttpReply Thumbnail(const WebCall& call) {
    const std::string& id = call.parts[0];
    const VideoRow* video = FindVideo(id);
    if (!video) return {.status = 404};
    const auto drawn = engine::ReadFile(engine::ContentFolder() / "art/lobby-banners" / (video->id + ".png"));
    if (drawn) return {.kind = "image/png", .body = *drawn};
    // 640 by 480. The film is 360 high, so it starts at 60 and leaves 60 below.
    engine::Picture picture(kFilmWidth, kFilmWidth * 3 / 4);
    picture.Paste(FilmPicture(LookOf(id), 3), 0, (picture.Height() - kFilmHeight) / 2);
    return {.kind = "image/jpeg", .body = picture.EncodeJpeg()};
}

HttpReply Details(const WebCall& call) {
    const VideoRow* video = FindVideo(call.parts[0]);
    // A listed video whose id starts with "missing" is unknown here, while its preview picture is
    // still served.
    if (!video || video->id.starts_with("missing")) return {.status = 404};
    return ToReply(Json{{"title", TitleIn(LanguageNumberOf(call), *video)},
                        {"views", LookOf(video->id) % 900'000},
                        {"uploaded", "2023-07-04T09:30:00+09:00"},
                        {"seconds", kFilmSeconds}});
}

// The id isn't looked up, so an unknown one gets streams too. Only "boards.avi" passes IsFilm, and
// the other addresses end in a 404 from Film.
HttpReply Streams(const WebCall& call) {
    const std::string film = call.root + "/film/";
    const auto stream = [](const std::string& address, int height, bool picture, bool sound) -> Json {
        return {{"address", address}, {"height", height}, {"picture", picture}, {"sound", sound}};
    };
    // The best picture has no sound, as is usual there.
    const bool silent = call.parts[0].starts_with("silence");
    // An id that starts with "silence" loses its one playable stream: "gone.avi" takes the place
    // of the film.
    return ToReply(Json::array({stream(film + "picture-only.avi", 1080, true, false),
                                stream(film + (silent ? "gone.avi" : "boards.avi"), kFilmHeight, true, true),
                                stream(film + "small.avi", 144, true, true)}));
}

// Always hands over the whole film. When a player asks for a later part, Connection::Write cuts it
// out.
HttpReply Film(const WebCall& call) {
    if (!IsFilm(call.request.path)) return {.status = 404};
    return {.kind = "video/x-msvideo", .body = FilmFile()};
}

// The game plays the film. A browser gets the picture, and what it is.
HttpReply Watch(const WebCall& call) {
    // The id comes in as PageOfVideo writes it into the link.
    const VideoRow* video = FindVideo(call.Parameter("v"));
    if (!video) return HtmlPage(Say(call, "Videos"), "", 404);
    return HtmlPage(video->title,
                    fmt::format(R"(<img src="/vi/{}/sddefault.jpg" alt="" width="100%"><p>{}</p>)", video->id,
                                Say(call, "This is a test server. Nothing here is worth anything.")));
}

const Routes platform_routes{Page("GET /watch", Watch), Page("GET /vi/*/sddefault.jpg", Thumbnail),
                             Page("GET /videos/*/streams", Streams), Page("GET /videos/*", Details),
                             Page("GET /film/*", Film)};

}  // namespace
}  // namespace sandbox
