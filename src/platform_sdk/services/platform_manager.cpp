/*
 * Lets the player pick a picture and uploads it for themselves or for a club. Both public methods
 * go through Pick, which needs permission for pictures, opens the gallery and hands the result to
 * Send; ReadReply turns the server's answer into the Upload for the callback. Each kind has its
 * own Slot, whose number rises with each upload and when the manager is hidden, so that replies
 * nobody waits for any more are dropped.
 */
#include "platform_sdk/services/platform_manager.h"

#include "engine/data/json.h"
#include "engine/platform/device.h"
#include "engine/platform/gallery.h"
#include "net/session/session_host.h"
#include "platform_sdk/core/ov_utils.h"
#include "studio/debug.h"

namespace orvane {
namespace {

using engine::HttpRequest;
using engine::Permissions;
using engine::Picture;
using Picked = engine::Gallery::Picked;

constexpr int kSide = 240, kQuality = 75;
constexpr double kLongestWait = 10;  // seconds

HttpRequest Request(const std::string& url, std::optional<std::int32_t> club, const Picture& picture) {
    constexpr const char* kKind = "multipart/form-data";
    const session::ClientFacts facts = session::Host().Facts();
    HttpRequest::Fields fields = {{"p", club ? "1" : "2"},
                                  {"userNo", std::to_string(facts.user_number)},
                                  {"loginSessionKey", facts.session_key}};
    if (club) fields.emplace_back("club", std::to_string(*club));
    std::vector<HttpRequest::Section> sections;
    for (const auto& [name, value] : fields) sections.push_back({name, value, kKind, ""});
    sections.push_back({"image", picture.EncodeJpeg(kQuality), kKind, "image.png"});
    return HttpRequest::Multipart(url, sections);
}

PlatformManager::Upload ReadReply(const std::string& body, const Picture& picture, bool portrait) {
    PlatformManager::Upload upload{.picture = picture};
    const auto json = engine::ReadJson(body);
    const bool named = !engine::MemberText(json, "name").empty() && json.contains("ver");
    engine::TakeMember(json, "result", upload.result);
    // A portrait needs a name and a version to be of use, so a reply such as {"result": 0, "name":
    // "a"} becomes -1 for it. Other pictures keep the 0.
    if (upload.result == 0 && portrait && !named) upload.result = -1;
    studio::QNDebug::Log("PlatformManager", "resultCode = {}", upload.result);
    engine::TakeMember(json, "ver", upload.ver);
    engine::TakeMember(json, "name", upload.name);
    return upload;
}

}  // namespace

bool PlatformManager::UploadUserImage(const std::string& url, Done done) {
    return Pick(user_, url, std::nullopt, std::move(done));
}

bool PlatformManager::UploadClubImage(const std::string& url, std::int32_t club, Done done) {
    return Pick(club_, url, club, std::move(done));
}

// The return value says only whether the gallery was opened. On false the permission has been
// asked for, `done` is never called, and the player has to start again, since the answer to the
// question isn't acted on.
bool PlatformManager::Pick(Slot& slot, const std::string& url, std::optional<std::int32_t> club, Done done) {
    auto& permissions = engine::Platform<Permissions>();
    if (!permissions.Has(Permissions::Kind::Pictures)) {
        permissions.Ask(Permissions::Kind::Pictures, [](bool) {});
        slot.StopWaiting();
        return false;
    }
    slot.Wait();
    engine::Platform<engine::Gallery>().Pick(
        {.side = kSide, .square = true},
        [self = engine::Ref(this), &slot, url, club, done = std::move(done)](const Picked& picked) {
            // `slot` is a member of the manager, so it may be touched only once `self` is known to
            // be alive.
            if (!self) return;
            if (picked.picture.Empty())
                studio::QNDebug::Log("PlatformManager", "Get{}ImagePath is null", club ? "Club" : "User");
            if (picked.picture.Empty() || !self->IsActive()) {
                slot.StopWaiting();
                // A picture that can't be read is reported; when the player simply picks none, the
                // caller hears nothing.
                if (done && picked.unreadable) done({.unreadable = true});
                return;
            }
            // Only now: the player may have been logged in anew while picking.
            self->Send(slot, Request(url, club, picked.picture), picked.picture, done);
        });
    return true;
}

void PlatformManager::Send(Slot& slot, const HttpRequest& request, const Picture& picture, const Done& done) {
    slot.Wait();  // anew: picking may have taken longer than any wait
    // If one upload takes number 4 and the next 5, the reply to 4 no longer matches and is
    // dropped. It also leaves the overlay alone, which by then belongs to the newer upload.
    engine::TheHttp().Send(request, [self = engine::Ref(this), &slot, number = ++slot.number, picture,
                                     done](const engine::HttpReply& reply) {
        if (!self || slot.number != number) return;
        slot.StopWaiting();
        if (!reply.Succeeded()) OVUtils::OrvaneWarning("No picture uploaded: " + reply.error);
        // A failed request still reaches the callback, with a default Upload.
        const Upload upload = reply.Succeeded() ? ReadReply(reply.body, picture, slot.portrait) : Upload();
        if (done) done(upload);
    });
}

void PlatformManager::Slot::Wait() const {
    // Only a portrait slot shows the overlay and hides it; uploads in another slot run without
    // one.
    if (portrait) session::Notices->ShowWait(kLongestWait, true);
}
void PlatformManager::Slot::StopWaiting() const {
    if (portrait) session::Notices->HideWait();
}

// What is on its way may still arrive at the server; nobody hears of it.
void PlatformManager::OnHidden() {
    // Requests under way keep the number they captured, so the check in Send fails for them and
    // `done` isn't called.
    ++user_.number;
    ++club_.number;
}

}  // namespace orvane
