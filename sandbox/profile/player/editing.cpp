// How players change what others see of them.
#include <fmt/format.h>

#include <filesystem>

#include "engine/data/numbers.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/people.h"
#include "sandbox/web/platform/html.h"
#include "sandbox/web/platform/phrases.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int kPriceOfAName = 30;  // diamonds
constexpr _e_lcs_err_t kNameTaken{-5602}, kTooFewDiamonds{-5614};

// Of the world: uploaded pictures by their names.
struct UploadedPictures {
    // The value is the content of the file itself, which Upload puts in and PlayerPicture gives
    // out.
    std::map<std::string, std::string> files;
};

// A change of the flag alone has neither a number nor a name.
P_Edit_Avatar_RES ChangeAvatar(User& user, const P_Edit_Avatar_REQ& request) {
    auto reply = Echo<P_Edit_Avatar_RES>(request);
    // The country is set at every request, so the client has to send the current one even when it
    // changes only the picture.
    user.country = request.country_code;
    // A number picks a ready picture: 7 gives "avata_007.png". Otherwise the name must be that of
    // an uploaded file. If neither holds the picture stays, and the reply names the one that now
    // stands.
    if (request.auto_img != 0)
        user.picture = fmt::format("avata_{:03}.png", request.auto_img);
    else if (user.world.parts.Get<UploadedPictures>().files.contains(request.img_name))
        user.picture = request.img_name;
    reply.change_img_name = user.picture;
    return reply;
}

// The client is told this price before the change and ChangeName charges by the same rule, so the
// two agree.
int PriceFor(User& user) { return user.parts.Get<ProfileBook>().renamed ? kPriceOfAName : 0; }

// Checks the name before taking diamonds, so a refused name costs nothing. The price is read
// before `renamed` is set; the other way round the first change would be charged.
P_Edit_NickName_RES ChangeName(User& user, const P_Edit_NickName_REQ& request) {
    auto reply = Echo<P_Edit_NickName_RES>(request);
    const auto known = KnownPlayers(user.world);
    const int price = PriceFor(user);
    if (std::ranges::any_of(known, [&](const User* other) { return other->nickname == request.nick_name; }))
        reply.errCd = kNameTaken;
    else if (!user.Add(_e_currency::jewel, -price))
        reply.errCd = kTooFewDiamonds;
    if (int(reply.errCd) != 0) return reply;
    // Success has two codes: one for a free change and another for a paid one.
    reply.errCd = price == 0 ? _e_lcs_err_t::no_error : _e_lcs_err_t::no_error_value_1;
    user.nickname = request.nick_name;
    user.parts.Get<ProfileBook>().renamed = true;
    // Read after the payment, so the client gets the new balance with its sequence.
    reply.jewel_balance = user.Has(_e_currency::jewel).amount;
    reply.jewel_seq = user.Has(_e_currency::jewel).sequence;
    return reply;
}

// --- Pictures

// A field of a form with files.
std::string_view PartOf(std::string_view body, std::string_view name) {
    // The content starts after the blank line that ends the field's headers. If the name is not
    // found, npos is carried through to the check below and the answer is empty.
    const size_t head = body.find(fmt::format("name=\"{}\"", name));
    const size_t begin = head == body.npos ? head : body.find("\r\n\r\n", head);
    if (begin == body.npos) return {};
    // The first line of the body is the boundary, so it need not be taken from the request's
    // headers.
    const std::string_view boundary = body.substr(0, body.find("\r\n"));
    const size_t end = body.find(boundary, begin);
    // Skips the four characters of the blank line and drops the line break before the boundary.
    // With begin at 100 and end at 150 the content is the 44 characters from 104 to 147.
    return body.substr(begin + 4, end - begin - 6);
}

// Stores a picture but does not put it on: the player wears it once ChangeAvatar is asked for the
// returned name. The form must carry the user's current session key.
Json Upload(const WebCall& call) {
    const std::string_view body = call.request.body;
    User* user = call.world.FindUser(engine::NumberOr0<int64_t>(PartOf(body, "userNo")));
    if (!user || user->session_key != PartOf(body, "loginSessionKey")) return {{"result", -1}};
    const std::string_view picture = PartOf(body, "image");
    // A JPEG file begins with these two bytes; anything else gets result 2 and uses up no version.
    if (!picture.starts_with("\xFF\xD8")) return {{"result", 2}};
    const int version = ++user->parts.Get<ProfileBook>().pictures;
    // The version makes each name new, so an earlier picture stays available under its old name.
    const std::string name = fmt::format("{}_{}.jpg", user->number, version);
    call.world.parts.Get<UploadedPictures>().files[name] = picture;
    return {{"result", 0}, {"ver", version}, {"name", name}};
}

// Only the last part of the path counts, and it is looked up among the uploads in memory, not on
// disk.
HttpReply PlayerPicture(const WebCall& call) {
    const auto& files = call.world.parts.Get<UploadedPictures>().files;
    const auto file = files.find(std::filesystem::path(call.parts.back()).filename().string());
    return file == files.end() ? HttpReply{.status = 404}
                               : HttpReply{.kind = "image/jpeg", .body = file->second};
}

// --- The loss limit. The game asks for it once the player is back.

constexpr int kMostLimitChanges = 2;
// Gold per change. The page writes the same sum as "5M", so the two must be changed together.
constexpr int64_t kLimitStep = 5'000'000;

// Goes through the users and compares the PlayerId of each, as the page has only that text. Null
// if none fits.
User* PlayerOn(const WebCall& call) {
    const std::string id = call.Parameter("pid");
    for (const auto& [number, user] : call.world.users())
        if (PlayerId(number) == id) return call.world.FindUser(number);
    return nullptr;
}

HttpReply LossLimitPage(const WebCall& call) {
    // The phrase is chosen at run time, so fmt cannot check it beforehand: a wording with more
    // places than there are values would throw. Escaping comes last and covers the values too.
    const auto phrase = [&](const char* english, auto... values) {
        return Escaped(fmt::format(fmt::runtime(Say(call, english)), values...));
    };
    User* player = PlayerOn(call);
    // Without a player the count is taken as used up, so the page offers only the way out.
    const int changes = player ? player->parts.Get<ProfileBook>().limit_changes : kMostLimitChanges;
    const bool has_limit = changes > 0;
    const std::string raise = fmt::format(
        R"(<p>{}</p><a id="raise" class="next" href="{}/partner/loss-limit/raise?pid={}&{}">{}</a>)",
        phrase(has_limit ? "Raise it by {} gold?" : "Set it to {} gold?", "5M"), call.root,
        call.Parameter("pid"), Onward(call), phrase(has_limit ? "Raise it" : "Set it"));
    return HtmlPage(
        Say(call, "Daily loss limit"),
        fmt::format(R"({}<a id="leave" href="{}">{}</a>)", changes < kMostLimitChanges ? raise : "",
                    Escaped(WayBack(call, "orvane://close")), phrase("Leave it")));
}

// Each visit counts as one change, up to two; further visits lead to the same redirect and change
// nothing.
HttpReply RaiseLossLimit(const WebCall& call) {
    if (User* player = PlayerOn(call)) {
        int& changes = player->parts.Get<ProfileBook>().limit_changes;
        changes = std::min(changes + 1, kMostLimitChanges);
    }
    return {.status = 303, .location = WayBack(call, "orvane://success")};
}

const Answers<User> editing_rows{
    Answer<P_Edit_Avatar_REQ>(ChangeAvatar),
    Answer<P_Edit_NickName_Before_REQ>([](User& user, const auto&) {
        P_Edit_NickName_Before_RES reply;
        reply.jewel_cnt = PriceFor(user);
        return reply;
    }),
    Answer<P_Edit_NickName_REQ>(ChangeName),
    Answer<P_Setting_Day_Loss_Limit_REQ>([](User& user, const auto&) {
        P_Setting_Day_Loss_Limit_RES reply;
        reply.cnt = user.parts.Get<ProfileBook>().limit_changes;
        // The limit is not stored but follows from the count: one change gives 5,000,000 and two
        // give 10,000,000.
        reply.loss_std = kLimitStep * reply.cnt;
        return reply;
    }),
};
const Routes editing_routes{Page("POST /blob", Upload), Page("GET *-user/*", PlayerPicture),
                            ReturningPage("GET /partner/loss-limit", LossLimitPage),
                            ReturningPage("GET /partner/loss-limit/raise", RaiseLossLimit)};

}  // namespace
}  // namespace sandbox
