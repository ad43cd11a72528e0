#include "platform_sdk/services/platform_manager.h"

#include "engine/data/json.h"
#include "engine/platform/device.h"
#include "engine/platform/gallery.h"
#include "net/session/session_host.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {
namespace {

using engine::HttpRequest;
using engine::Permissions;
using engine::Picture;

constexpr int kSide = 240, kQuality = 75;
constexpr double kLongestWait = 10;  // seconds

HttpRequest::Fields Fields(const char* kind) {
    const session::ClientFacts facts = session::Host().Facts();
    return {
        {"p", kind}, {"userNo", std::to_string(facts.user_number)}, {"loginSessionKey", facts.session_key}};
}

HttpRequest Request(const std::string& url, const HttpRequest::Fields& fields, const Picture& picture) {
    constexpr const char* kKind = "multipart/form-data";
    std::vector<HttpRequest::Section> sections;
    for (const auto& [name, value] : fields) sections.push_back({name, value, kKind, ""});
    sections.push_back({"image", picture.EncodeJpeg(kQuality), kKind, "image.png"});
    return HttpRequest::Multipart(url, sections);
}

PlatformManager::Upload ReadReply(const std::string& body, const Picture& picture) {
    PlatformManager::Upload upload{.picture = picture};
    const auto json = engine::Json::parse(body, nullptr, false);
    engine::TakeMember(json, "result", upload.result);
    engine::TakeMember(json, "ver", upload.ver);
    engine::TakeMember(json, "name", upload.name);
    return upload;
}

}  // namespace

bool PlatformManager::UploadUserImage(const std::string& url, Done done) {
    return Pick(user_, url, Fields("2"), std::move(done));
}

bool PlatformManager::UploadClubImage(const std::string& url, std::int32_t club, Done done) {
    HttpRequest::Fields fields = Fields("1");
    fields.emplace_back("club", std::to_string(club));
    return Pick(club_, url, fields, std::move(done));
}

bool PlatformManager::Pick(Slot& slot, const std::string& url, const HttpRequest::Fields& fields, Done done) {
    auto& permissions = engine::Platform<Permissions>();
    if (!permissions.Has(Permissions::Kind::Pictures)) {
        permissions.Ask(Permissions::Kind::Pictures, [](bool) {});
        slot.StopWaiting();
        return false;
    }
    slot.Wait();
    engine::Platform<engine::Gallery>().Pick(
        true, [self = engine::Ref(this), &slot, url, fields, done = std::move(done)](const Picture& picked) {
            if (!self) return;
            if (picked.Empty()) return slot.StopWaiting();
            const Picture picture = picked.Resampled(kSide, kSide);
            self->Send(slot, Request(url, fields, picture), picture, done);
        });
    return true;
}

void PlatformManager::Send(Slot& slot, const HttpRequest& request, const Picture& picture, const Done& done) {
    slot.Wait();  // anew: picking may have taken longer than any wait
    engine::TheHttp().Send(request, [self = engine::Ref(this), &slot, number = ++slot.number, picture,
                                     done](const engine::HttpReply& reply) {
        if (!self || slot.number != number) return;
        if (!reply.Succeeded()) return OVUtils::OrvaneWarning("No picture uploaded: " + reply.error);
        slot.StopWaiting();
        if (done) done(ReadReply(reply.body, picture));
    });
}

void PlatformManager::Slot::Wait() const {
    if (waits) session::Host().ShowWait(kLongestWait, true);
}
void PlatformManager::Slot::StopWaiting() const {
    if (waits) session::Host().HideWait();
}

// What is on its way may still arrive at the server; nobody hears of it.
void PlatformManager::OnHidden() {
    ++user_.number;
    ++club_.number;
}

}  // namespace orvane
