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
    const session::ClientFacts facts = session::Host().Facts();
    return PickAndSend(
        user_, url,
        {{"p", "2"}, {"userNo", std::to_string(facts.user_number)}, {"loginSessionKey", facts.session_key}},
        std::move(done));
}

bool PlatformManager::UploadClubImage(const std::string& url, std::int32_t club, Done done) {
    const session::ClientFacts facts = session::Host().Facts();
    return PickAndSend(club_, url,
                       {{"p", "1"},
                        {"userNo", std::to_string(facts.user_number)},
                        {"loginSessionKey", facts.session_key},
                        {"club", std::to_string(club)}},
                       std::move(done));
}

bool PlatformManager::PickAndSend(Slot& slot, const std::string& url, const HttpRequest::Fields& fields,
                                  Done done) {
    auto& permissions = engine::Platform<Permissions>();
    if (!permissions.Has(Permissions::Kind::Pictures)) {
        permissions.Ask(Permissions::Kind::Pictures, [](bool) {});
        if (slot.waits) session::Host().HideWait();
        return false;
    }
    const auto wait = [&slot] {
        if (slot.waits) session::Host().ShowWait(kLongestWait, true);
    };
    const auto stop_waiting = [&slot] {
        if (slot.waits) session::Host().HideWait();
    };
    const auto send = [=, &slot, done = std::move(done)](const Picture& picture) {
        wait();  // picking may have taken longer than any wait
        engine::TheHttp().Send(
            Request(url, fields, picture),
            [=, self = engine::Ref(this), &slot, number = ++slot.number](const engine::HttpReply& reply) {
                if (!self || slot.number != number) return;
                if (!reply.Succeeded()) return OVUtils::OrvaneWarning("No picture uploaded: " + reply.error);
                stop_waiting();
                if (done) done(ReadReply(reply.body, picture));
            });
    };
    wait();
    engine::Platform<engine::Gallery>().Pick(
        true, [self = engine::Ref(this), stop_waiting, send](const Picture& picked) {
            if (!self) return;
            if (picked.Empty()) return stop_waiting();
            send(picked.Resampled(kSide, kSide));
        });
    return true;
}

// What is on its way may still arrive at the server; nobody hears of it.
void PlatformManager::OnHidden() {
    ++user_.number;
    ++club_.number;
}

}  // namespace orvane
