/*
 * Turns each question about a player into one form post to the profile service and its reply into
 * a typed record. The public functions go through Ask, which adds the player's number, and mostly
 * through Reads, which hands the caller a pointer or null. Notes are escaped on the way out;
 * whoever shows one has to unescape it.
 */
#include "profile/model/profile_service.h"

#include "app/account/account_manager.h"
#include "app/config/form_post.h"
#include "engine/data/encoding.h"

namespace profile {
namespace {

using app::FormReply;

constexpr int kUserSummary = 2011, kProfileCard = 1001, kGameStatistics = 1012, kSlotStatistics = 13,
              kSaveMemo = 4;

void Ask(int operation, int64 user, app::FormFields fields, Owner owner, app::FormHandler handler) {
    fields.insert(fields.begin(), {"uno", std::to_string(user)});
    app::PostFormAsPlayer(app::WebService::profile, operation, std::move(fields), owner, std::move(handler));
}

// Adapts a typed callback to a form handler. The record lives on the handler's stack, so the
// callback must copy what it wants to keep.
template <class Record>
app::FormHandler Reads(Answer<Record> done) {
    return [done = std::move(done)](const FormReply& reply) {
        if (!reply) return done(nullptr);
        const auto record = reply.As<Record>();
        done(&record);
    };
}

}  // namespace

void GetUserSummary(int64 user, Owner owner, Answer<UserSummary> done) {
    Ask(kUserSummary, user, {}, owner, Reads(std::move(done)));
}

void GetProfileCard(int64 user, packets::_e_si_no table, Owner owner, Answer<ProfileCard> done) {
    Ask(kProfileCard, user, {{"si_no", std::to_string(int(table))}, {"club", "0"}, {"club2", "0"}}, owner,
        Reads(std::move(done)));
}

void GetGameStatistics(int64 user, RoomType room, Owner owner, Answer<std::vector<MyProfileData>> done) {
    Ask(kGameStatistics, user, {{"roomtype", std::to_string(int(room))}}, owner,
        [done = std::move(done)](const FormReply& reply) {
            const auto list = reply.List<MyProfileData>();
            // A good reply without entries gives a pointer to an empty list; null is kept for
            // failure.
            done(reply ? &list : nullptr);
        });
}

// This operation alone doesn't know 0 as the one who asks.
void GetSlotStatistics(int64 user, Owner owner, Answer<MyProfileData> done) {
    Ask(kSlotStatistics, user != 0 ? user : app::AccountManager::Instance()->userNumber, {}, owner,
        Reads(std::move(done)));
}

// Takes the note as plain text; escaping it before the call would escape it twice.
void SaveMemo(int64 user, const std::string& memo, Owner owner, std::function<void(bool)> done) {
    Ask(kSaveMemo, user, {{"tag", EscapeMemo(memo)}}, owner,
        [done = std::move(done)](const FormReply& reply) { done(bool(reply)); });
}

// Just what reading would otherwise turn into something else, or take for the end of the field.
std::string EscapeMemo(std::string_view memo) {
    // One pass over the letters, so the percent signs it adds aren't escaped again: "a+b=5%"
    // becomes "a%2bb%3d5%25".
    std::string text;
    for (const char letter : memo) {
        if (letter == '=')
            text += "%3d";
        else if (letter == '%')
            text += "%25";
        else if (letter == '+')
            text += "%2b";
        else
            text += letter;
    }
    return text;
}

std::string UnescapeMemo(std::string_view text) {
    std::string plain(text);
    // Must come before decoding: "a+b%2bc" becomes "a b+c", while the other way round the real
    // plus would turn into a space as well.
    std::ranges::replace(plain, '+', ' ');
    return engine::UrlDecode(plain);
}

}  // namespace profile
