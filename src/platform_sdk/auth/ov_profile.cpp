#include "platform_sdk/auth/ov_profile.h"

#include <fmt/format.h>

#include "engine/base/files.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/core/secrets.h"

namespace orvane {
namespace {

using engine::Json;
using Form = std::vector<engine::HttpRequest::Section>;

constexpr ErrorCode kProfile = ErrorCode::ERROR_ORVANE_CLIENT_PROFILE;
constexpr std::int32_t kAndroid = 1;
constexpr size_t kLargestFile = 10'000'000;  // bytes
enum : std::int32_t { kNoPicture = -101, kDone = 1 };

constexpr RestCall kImages{.method = "POST", .path = "/Brennick/Profiles/api/ProfilesImageSend"};

// This service has replies of its own kind.
ProfileResult Read(const engine::HttpReply& reply) {
    const Json json = engine::ReadJson(reply.body);
    std::int32_t number = 0;
    const bool readable = json.contains("resultNo") && engine::TakeMember(json, "resultNo", number);
    if (readable && number != kDone && number != kNoPicture)
        return {number, MaskSecrets(engine::MemberText(json, "resultMessage"))};
    if (!readable || !engine::Is2xx(reply.status)) {
        const std::string why = fmt::format("exception: no result, result: {}, {}", reply.status,
                                            reply.body.empty() ? reply.error : MaskSecrets(reply.body));
        OVUtils::OrvaneError(why);
        return {std::int32_t(ErrorCode::ParsingError), why};
    }
    ProfileResult result;
    if (number == kDone) result.ProfileUrl = engine::MemberText(json, "resultData");
    return result;
}

void Ask(Form image, Callback<ProfileResult> done) {
    if (!OV::IsLoggedIn())
        return Answer<ProfileResult>(done, {kProfile, 0, ErrorCode::LoginBeforeCallThisFunction});
    const UserInfo& user = *OV::Instance().UserInfo;
    Form form = {{"titleId", OVUtils::OrvaneSettings().TitleId, "", ""}, {"pid", user.pid, "", ""}};
    std::ranges::move(image, std::back_inserter(form));
    OrvaneHttp::SendOrvaneRequest(
        {.method = "POST",
         .url = AddressOf(kImages),
         .headers = {{"Authorization", "Bearer " + user.AccessToken}},
         .form = std::move(form)},
        [done = std::move(done)](const engine::HttpReply& reply) { Answer(done, Read(reply)); });
}

}  // namespace

void OVProfile::SetProfileImage(Callback<ProfileResult> done) {
    if (!OV::IsLoggedIn())
        return Answer<ProfileResult>(done, {kProfile, 0, ErrorCode::LoginBeforeCallThisFunction});
    OVUtils::GetImageFromGallery(true, [done = std::move(done)](const GalleryResult& picked) {
        if (!picked.IsSuccess()) return Answer(done, FailureAs<ProfileResult>(picked));
        SaveProfileImage(picked.ImagePath, done);
        std::error_code error;
        std::filesystem::remove(picked.ImagePath, error);  // a copy; the player's own file stays
    });
}

void OVProfile::SaveProfileImage(const std::string& path, Callback<ProfileResult> done) {
    const auto refuse = [&](const char* problem) {
        Answer<ProfileResult>(done, {kProfile, kAndroid, ErrorCode::InvalidParameter, problem});
    };
    if (path.empty()) return refuse("file path empty");
    auto bytes = engine::ReadFile(path);
    if (!bytes) return refuse("file not found");
    if (bytes->size() > kLargestFile) return refuse("file size over");
    // Of the name alone: the player's folders are none of the service's business.
    const std::string name = std::filesystem::path(path).filename();
    const std::string extension = name.substr(name.rfind('.') + 1);
    Ask({{"clientExtension", extension, "", ""},
         {"image", std::move(*bytes), "application/octet-stream", "image.dat"}},
        std::move(done));
}

void OVProfile::LoadProfileUrl(Callback<ProfileResult> done) {
    Ask({{"image", "", "", ""}}, std::move(done));
}

}  // namespace orvane
