// Profiles as the web tells them: who it is, how they play, and what others have noted about them.
#include <sstream>

#include "engine/data/dates.h"
#include "engine/data/numbers.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/profile/rankings/venues.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/people.h"
#include "sandbox/web/player_tags.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using packets::_e_currency;

// The common answer of the handlers below when Shown finds no player.
Json NobodyThere() { return {{"result", 1}}; }

// 0 is the one who asks.
User* Shown(User& user, const WebCall& call) {
    const int64_t number = call.Number("uno");
    if (number == 0) return &user;
    // Comes before the search, as it does wherever a player is looked up by a number that the
    // client sent.
    KnownPlayers(user.world);
    return user.world.FindUser(number);
}

// The same figure for the same player each time, up to `most`.
int Figure(const User& user, int salt, int most) {
    // Mixes the player's number with the salt and takes the remainder, so nothing has to be
    // stored. The unsigned type lets large products wrap without harm. For user 1, salt 2 and most
    // 99 the sum is 2,654,516,767; divided by 97 it is 27,366,152, and the answer is 52. `most`
    // must not be negative, and the same salt gives related figures.
    return int((uint64_t(user.number) * 2654435761u + uint64_t(salt) * 40503u) / 97 % uint64_t(most + 1));
}

// Not the players at the tables, whose stock is without end.
bool ShowsGold(const User& user) {
    // Of the other players, those with an odd number show their gold, so both cases occur and a
    // given player stays with one as long as the gold is below the bound.
    constexpr int64_t kMost = 1'000'000'000'000;
    return user.number % 2 == 1 && user.Has(_e_currency::gold).amount < kMost;
}

// The head of a profile. Many numbers go as text and others as numbers; the keys and their types
// are what the client reads, so a change of type here can break it.
Json Summary(User& user, const WebCall& call) {
    User* shown = Shown(user, call);
    if (!shown) return NobodyThere();
    const int64_t venue = shown->parts.Get<Membership>().venue;
    const Board race = BoardsOf(packets::_e_ranking_rank_type::_rake_race_).front();
    // Rank 0 stands for a player who is not on the board, and then no score is asked for.
    const uint32_t rank = RankOn(race, *shown);
    return {{"i", shown->picture},
            {"lv", shown->level},
            {"exp", std::to_string(Figure(*shown, 2, 99))},
            {"expn", "100"},
            {"rp", "12500"},
            {"uid", std::to_string(shown->number)},
            {"g", std::to_string(shown->Has(_e_currency::gold).amount)},
            {"userrank", std::to_string(rank)},
            {"point", std::to_string(rank ? ScoreAt(race, rank) : 0)},
            {"pub_no", std::to_string(venue)},
            {"pub_name", venue == 0 ? "" : "The Kettle Harbour"},  // the one that scenarios let players join
            {"pub_img", ""},
            {"frame_idx", shown->frame},
            {"frame_lv", shown->frame_level},
            {"pokerchip", std::to_string(shown->Has(_e_currency::poker_chip).amount)},
            {"st", LabelOf(*shown)},
            {"url", LabelOf(*shown) > 1 ? "https://example.com/" + std::to_string(shown->number) : ""},
            {"viewcoin", ShowsGold(*shown)},
            {"c", shown->country}};
}

// --- Games

Json Game(const User& user, int code, bool tournament) {
    // From 40 to 9,040. Prizes, wins and jackpots below are worked out from this one number, so
    // they grow together and stay the same at each request.
    const int hands = 40 + Figure(user, code, 9000);
    // Gives a value from least to most, both included: percent(1, 8, 24) is 8 plus a figure up to
    // 16. The salts here stay below 31, so no two pairs of game and salt coincide. A new figure
    // needs a salt of its own in that range.
    const auto percent = [&](int salt, int least, int most) {
        return least + Figure(user, code * 31 + salt, most - least);
    };
    // Tournaments get their win rate and number of wins from the hands, so 8,000 hands give 20 and
    // 133. For ring games the rate is a figure of its own and the wins are 0.
    return {{"s", code},
            {"hand", hands},
            {"biggest", std::to_string(int64_t(hands) * 7'300)},
            {"winrate", tournament ? hands / 400 : percent(1, 8, 24)},
            {"wint", tournament ? hands / 60 : 0},
            {"tour_prize", std::to_string(int64_t(hands) * 41'000)},
            {"bh", code % 2 == 0 ? 11002 : 11004},
            {"bhc", code % 2 == 0 ? "9h 8h 7h 6h 5h" : "Ks Kd Kc 4s 4h"},
            {"vpip", percent(2, 18, 48)},
            {"per", percent(3, 8, 26)},
            {"cbet", percent(4, 35, 80)},
            {"bet3", percent(5, 2, 14)},
            {"wtsd", percent(6, 20, 38)},
            {"wmsd", percent(7, 40, 60)},
            {"aof_allin", percent(8, 20, 45)},
            {"aof_ats", percent(9, 10, 40)},
            {"aof_fold", percent(10, 50, 75)},
            {"aof_fta", percent(11, 5, 30)},
            {"aof_hand_premium", 12 + code % 5},
            {"aof_hand_pockets", 19},
            {"aof_hand_high", 33},
            {"aof_hand_suitedconnectors", 14},
            {"aof_hand_suitedgappers", 9},
            {"aof_hand_other", 7},
            {"aof_jackpot_prize", std::to_string(hands % 3 * 4'200'000)},
            {"aof_jackpot_cnt", hands % 3},
            {"aof_bingo_prize", std::to_string(hands % 7 * 350'000)},
            {"aof_bingo_cnt", hands % 7},
            {"nlh_jackpot_prize", std::to_string(hands % 2 * 90'000'000)},
            {"nlh_jackpot_cnt", hands % 2},
            {"plo_jackpot_prize", "0"},
            {"plo_jackpot_cnt", 0}};
}

// Lists the player's games of one kind: those for poker chips if roomtype is that currency,
// otherwise the rest.
Json Games(User& user, const WebCall& call) {
    const User* shown = Shown(user, call);
    if (!shown) return NobodyThere();
    constexpr struct {
        // The code also salts the figures, so changing it changes what players show for that game.
        int code;
        bool tournament, chips;
    } kGames[] = {{101, false, false}, {102, false, false}, {104, false, false}, {1, true, false},
                  {2, true, false},    {3, true, false},    {202, true, false},  {103, false, true},
                  {105, false, true},  {106, false, true},  {10, true, true},    {205, true, true}};
    Json list = Json::array();
    // A game is left out when its figure from 0 to 9 is 0. This depends on player and code alone,
    // so the same games are missing each time.
    for (const auto& game : kGames)
        if (game.chips == (call.Number("roomtype") == int(_e_currency::poker_chip)) &&
            Figure(*shown, game.code, 9) > 0)
            list.push_back(Game(*shown, game.code, game.tournament));
    return {{"list", list}};
}

// The totals follow from the number of spins: 12,000 spins give payouts of 11,520,000 and two
// jackpots.
Json Slots(User& user, const WebCall& call) {
    const User* shown = Shown(user, call);
    if (!shown) return NobodyThere();
    const int spins = Figure(*shown, 13, 20'000);
    return {{"total_spin_count", std::to_string(spins)},
            {"total_acc_payout", std::to_string(int64_t(spins) * 960)},
            {"max_payout", std::to_string(int64_t(spins) * 37)},
            {"jackpot_count", std::to_string(spins / 5'000)}};
}

// --- What the player thinks of others

std::string TagName(const ProfileBook& book, int tag) {
    // Looks the tag up without adding it, as the book may be read only. A tag without a name gives
    // an empty text.
    const auto name = book.tag_names.find(tag);
    return name == book.tag_names.end() ? "" : name->second;
}

// Scenarios can mark players for everybody.
ProfileBook::Mark MarkOf(User& user, int64_t number) {
    // The user's own tag comes first, and the one set for everybody fills in only where the own
    // tag is 0. The note is always the user's own. The answer is a copy, so a common tag is not
    // written into the user's book and disappears when the scenario's mark does.
    const auto& own = user.parts.Get<ProfileBook>().marks;
    const auto& all = user.world.parts.Get<PlayerTags>().tags;
    const auto found = own.find(number);
    ProfileBook::Mark mark = found == own.end() ? ProfileBook::Mark() : found->second;
    if (mark.tag == 0 && all.contains(number)) mark.tag = all.at(number);
    return mark;
}

// Mixes two people: picture, level and name are those of the player shown, while tag, note and
// bond are what the asking user holds about that player. The tag's name also comes from the
// asker's book, even when the tag itself was set for everybody.
Json Card(User& user, const WebCall& call) {
    const User* shown = Shown(user, call);
    if (!shown) return NobodyThere();
    const auto& book = user.parts.Get<ProfileBook>();
    const ProfileBook::Mark mark = MarkOf(user, shown->number);
    return {
        {"i", shown->picture},
        {"tier", shown->level},
        {"n", shown->nickname},
        {"h", ""},
        {"b", ""},
        {"clubnm", ""},
        {"uid", std::to_string(shown->number)},
        {"login_dt", engine::DateText(engine::FromUnixSeconds(LastLoginOf(*shown)), "yyyy-MM-dd HH:mm:ss")},
        {"st", LabelOf(*shown)},
        {"url", LabelOf(*shown) > 1 ? "https://example.com/" + std::to_string(shown->number) : ""},
        {"country", shown->country},
        {"viewcoin", ShowsGold(*shown)},
        {"c", mark.tag},
        {"ct", TagName(book, mark.tag)},
        {"t", mark.note},
        {"r", int(BondsOf(user).With(shown->number))}};
}

Json SaveNote(User& user, const WebCall& call) {
    // Makes the mark if there is none yet and replaces only the note; a tag given earlier stays.
    // SaveTag does the reverse.
    user.parts.Get<ProfileBook>().marks[call.Number("uno")].note = call.Text("tag");
    return Json::object();
}

// Gives the current tag as "c" and the names of tags 1 to 9 as "c1t" to "c9t", the same keys under
// which SaveTag reads the names back.
Json TagNames(User& user, const WebCall& call) {
    const auto& book = user.parts.Get<ProfileBook>();
    Json reply{{"c", MarkOf(user, call.Number("uno")).tag}};
    for (int tag = 1; tag <= 9; ++tag) reply["c" + std::to_string(tag) + "t"] = TagName(book, tag);
    return reply;
}

Json SaveTag(User& user, const WebCall& call) {
    auto& book = user.parts.Get<ProfileBook>();
    book.marks[call.Number("uno")].tag = int(call.Number("color"));
    // The nine names are replaced at every save, not just the one of the chosen tag, so the client
    // has to send them all. They belong to the user and serve for every player marked.
    for (int tag = 1; tag <= 9; ++tag) book.tag_names[tag] = call.Text("c" + std::to_string(tag) + "t");
    return Json::object();
}

// At a table: of several players at once, "7,1001".
Json Tags(User& user, const WebCall& call) {
    Json list = Json::array();
    // Splits the list at the commas: "7,1001" gives two players. Each number goes back as the text
    // that came in, so the client can match it to its seat.
    std::istringstream numbers(call.Text("unostr"));
    for (std::string word; std::getline(numbers, word, ',');) {
        const ProfileBook::Mark mark = MarkOf(user, engine::NumberOr0<int64_t>(word));
        const bool note = !mark.note.empty();
        // Players with neither tag nor note are left out. "n" says only whether there is a note;
        // its text comes with Card.
        if (mark.tag != 0 || note) list.push_back({{"u", word}, {"c", mark.tag}, {"n", int(note)}});
    }
    return {{"list", list}};
}

const Routes profile_routes{
    UserService("/profile", 2011, Summary),
    UserService("/profile", 1001, Card),
    UserService("/profile", 1012, Games),
    UserService("/profile", 13, Slots),
    UserService("/profile", 4, SaveNote),
    UserService("/profile", 5, [](User&, const WebCall&) -> Json { return Json::object(); }),  // a report
    UserService("/profile", 1002, TagNames),
    UserService("/profile", 1003, SaveTag),
    UserService("/profile", 1006, Tags),
};

}  // namespace
}  // namespace sandbox
