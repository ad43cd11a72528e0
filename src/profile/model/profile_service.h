// The profile service: what the web API knows of a player. Every operation of it that asks about one player
// stands here; the tag's two belong to the popup that edits tags.
//
// The answer comes in a later frame, unless the owner has gone. It is null, or false, when there is none or
// the service refused.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "net/packets/shared/enums.h"
#include "profile/model/my_profile_data.h"

namespace profile {

// What one's own profile and the top of everybody's is made of.
struct UserSummary {
    std::string i;  // the picture's name
    int32 lv = 0;
    int64 exp = 0, expn = 0;  // experience, and what the level takes
    int64 rp = 0;             // reward points, in hundredths
    std::string uid;
    int64 g = 0;  // gold, in hundredths
    std::string userrank, point;
    int64 pub_no = 0;  // the player's venue
    std::string pub_name, pub_img;
    int32 frame_idx = 0, frame_lv = 0;
    int64 pokerchip = 0;
    packets::_e_client_label st{};
    std::string url;
    bool viewcoin = false;  // others may see the gold
    std::string c;          // country
    FIELDS(i, lv, exp, expn, rp, uid, g, userrank, point, pub_no, pub_name, pub_img, frame_idx, frame_lv,
           pokerchip, st, url, viewcoin, c)
};

// What the signed-in player sees of another one.
struct ProfileCard {
    std::string i;
    int32 tier = 0;  // the level
    std::string n;
    std::string login_dt;
    packets::_e_client_label st{};
    std::string url, country;
    bool viewcoin = false;
    int32 c = 0;     // the colour tag, 0 for none
    std::string ct;  // what the player calls that colour
    std::string t;   // the note, escaped: see UnescapeMemo
    int32 r = 0;     // 0 a stranger, 1 followed, 2 blocked
    FIELDS(i, tier, n, login_dt, st, url, country, viewcoin, c, ct, t, r)
};

// What games are played for, where statistics are kept apart by it. 12, club chips, is never asked for.
enum class RoomType { Gold = 11, Club = 12, PokerChip = 18 };

using Owner = engine::Ref<engine::Tracked>;
template <class Record>
using Answer = std::function<void(const Record*)>;

// --- User 0 is the signed-in player.
void GetUserSummary(int64 user, Owner owner, Answer<UserSummary> done);
void GetProfileCard(int64 user, packets::_e_si_no table, Owner owner, Answer<ProfileCard> done);
void GetGameStatistics(int64 user, RoomType room, Owner owner, Answer<std::vector<MyProfileData>> done);
void GetSlotStatistics(int64 user, Owner owner, Answer<MyProfileData> done);

// --- The player's own note on somebody. The service hands it back as an escaped text.
void SaveMemo(int64 user, const std::string& memo, Owner owner, std::function<void(bool saved)> done);
std::string EscapeMemo(std::string_view memo);
std::string UnescapeMemo(std::string_view text);

}  // namespace profile
