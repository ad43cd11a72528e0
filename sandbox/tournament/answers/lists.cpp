// The lists of scheduled tournaments.
#include "net/packets/lobby/tournament/lists.h"

#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "sandbox/lobby/after_login.h"
#include "sandbox/tournament/answers/in_language.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/programme.h"

namespace sandbox {
namespace {

using namespace packets;
using Tournaments = std::vector<Tournament*>;

constexpr size_t kRowsInAPart = 25, kBookmarksInAPart = 2;

// Gives OnOffer the signature that WholeList expects of its choose argument, which takes a user
// and not a world.
Tournaments OpenOnes(User& user) { return OnOffer(user.world); }

Tournaments OwnOnes(User& user) {
    Tournaments own = Schedule::Of(user.world).EnteredBy(user);
    // Single-table games are dropped, so the user's own lists and OwnNextOnes show scheduled play
    // only.
    std::erase_if(own, [](const Tournament* one) { return one->terms.IsSingleTable(); });
    return own;
}

Tournaments FinishedOnes(User& user) {
    Tournaments all = Schedule::Of(user.world).All(Schedule::Kind::Scheduled);
    // Leaves out what isn't over yet, and also stages that stop at a level, even finished ones.
    // The sort below puts the latest end first and keeps the schedule's order among equal ends.
    std::erase_if(all, [](const Tournament* one) { return !one->IsOver() || one->terms.stop_level; });
    std::ranges::stable_sort(all, std::greater(), &Tournament::end);
    return all;
}

// Even a short list comes in two parts, as a client has to cope with that.
template <class Request, class Reply, class Row>
auto WholeList(_e_currency currency, Tournaments (*choose)(User&), Row (*row_of)(const Tournament&)) {
    // Captures by copy, because the handler runs long after this function has returned.
    return Answer<Request>([=](User& user, const Request&) {
        Tournaments all = choose(user);
        std::erase_if(all, [&](const Tournament* one) { return one->terms.currency != currency; });
        // Half the rows, rounded up, but at most 25. With 7 rows the parts hold 4 and 3; with 60
        // they hold 25, 25 and 10. A single row comes in one part, and an empty list as one empty
        // part.
        const size_t in_a_part = std::min(kRowsInAPart, (all.size() + 1) / 2);
        Reply part;
        for (const Tournament* tournament : all) {
            // A full part leaves only when another row is waiting. So the final part still lies
            // here after the loop and can take the end mark, and it is empty only if the whole
            // list is.
            if (part.datas.size() == in_a_part) user.Send(std::exchange(part, {}));
            part.datas.push_back(InLanguageOf(user, row_of(*tournament)));
        }
        // The reply types name their end mark in two ways; the one that exists is picked at
        // compile time.
        if constexpr (requires { part.last; }) {
            part.last = true;
        } else {
            part.result_list_last = true;
        }
        user.Send(part);
    });
}

// choose(user, request)
template <class Request, class Reply, class Push, class Choose>
auto WindowedList(Choose choose) {
    return Answer<Request>([choose](User& user, const Request& request) {
        // The reply is empty and only confirms; the rows come in the pushes of the view started
        // next.
        user.Send(Reply());
        // A list has no tournament number, hence the 0. The request is copied into the view, and
        // choose runs again for each push, so the rows follow the schedule while filter and window
        // stay as asked.
        Views::Start<Push>(user, 0, [&user, request, choose] {
            Push push;
            for (const Tournament* one : WindowOf(request, push, choose(user, request), kGeneralRowsInAFrame))
                push.datas.push_back(InLanguageOf(user, GeneralRow(*one, user)));
            // Has to come after WindowOf, which is handed the push before total_cnt is read. It
            // tests the total and not the rows, so a window without rows doesn't by itself count
            // as an empty list.
            if constexpr (requires { push.is_view_none; }) push.is_view_none = push.total_cnt == 0;
            return push;
        });
    });
}

Tournaments OlderList(User& user, const P_MTT_Lists_Start_REQ& request) {
    constexpr uint8 kOwn = 2, kResults = 3;
    // A filter other than these two values gives the tournaments on offer.
    Tournaments all = request.mtt_filter == kOwn       ? OwnOnes(user)
                      : request.mtt_filter == kResults ? FinishedOnes(user)
                                                       : OpenOnes(user);
    std::erase_if(all, [&](const Tournament* one) {
        const TournamentTerms& terms = one->terms;
        const int64_t coins = terms.buy_in / 100;
        // Each price band is one bit, so a request can ask for several. A buy-in of 50'000 is 500
        // coins and falls in band 2, while 50'100 is 501 coins and falls in band 4. Division
        // rounds down, so anything under 100 counts as free.
        const int band = coins == 0 ? 1 : coins <= 500 ? 2 : coins <= 5'000 ? 4 : 8;
        // A row has to match a bit in each of the three masks, so a mask of 0 empties the list.
        // Tournaments for poker chips are dropped whatever the masks say.
        return terms.ForPokerChips() || !(request.buy_in & band) ||
               !(request.mtt_type & (terms.prize_ticket ? 2 : 1)) ||
               !(request.tour_game_type & (terms.omaha ? 2 : 1));
    });
    return all;
}

Tournaments Featured(World& world) {
    Tournaments all = OnOffer(world);
    std::erase_if(all, [](const Tournament* one) {
        // Both tests are needed: a started tournament may still take late entries, and one that
        // hasn't started may not take any.
        return one->terms.featured == 0 || one->HasStarted() || !one->TakesEntries();
    });
    return all;
}

Tournaments Recommended(User& user, const P_MTT_Recommended_REQ&) {
    Tournaments all = Featured(user.world);
    std::erase_if(all, [](const Tournament* one) { return one->terms.ForPokerChips(); });
    return all;
}

Tournaments Tagged(User& user, const P_MTT_Tour_Tag_Start_REQ& request) {
    Tournaments all = OpenOnes(user);
    std::erase_if(all, [&](const Tournament* one) {
        // One shared tag is enough: tags 3 and 7 match a request for 7 and 9. An empty request
        // finds nothing, so the list is empty too.
        return std::ranges::find_first_of(one->terms.tags, request.tag_list) == one->terms.tags.end();
    });
    return all;
}

P_MTT_KRV_PC_Ver_Top_Lists_Start_RES TopList(User& user, const P_MTT_KRV_PC_Ver_Top_Lists_Start_REQ&) {
    Tournaments featured = Featured(user.world);
    // Replaces the order by start time that Featured takes over from OnOffer.
    std::ranges::sort(featured, {}, &Tournament::number);
    P_MTT_KRV_PC_Ver_Top_Lists_Start_RES reply;
    for (const Tournament* one : featured)
        reply.datas.push_back({InLanguageOf(user, OpenRow(*one)), Say(user, one->terms.memo),
                               one->terms.Game(), one->terms.Type()});
    return reply;
}

void Bookmarks(User& user, const P_PC_Ver_MTT_BookMark_REQ& request) {
    P_PC_Ver_MTT_BookMark_RES part;
    for (const Tournament* one : OpenOnes(user)) {
        // Walks the tournaments on offer and not the requested numbers, so finished ones fall out,
        // a number asked for twice gives one row, and the order is by start.
        if (std::ranges::count(request.tour_list, one->number) == 0) continue;
        if (part.datas.size() == kBookmarksInAPart) user.Send(std::exchange(part, {}));
        part.datas.push_back({InLanguageOf(user, OpenRow(*one)), one->terms.Type()});
    }
    part.last = true;
    user.Send(part);
}

P_MTT_Lobby_Tour_List_RES OwnNextOnes(User& user, const P_MTT_Lobby_Tour_List_REQ&) {
    P_MTT_Lobby_Tour_List_RES reply;
    for (const Tournament* one : OwnOnes(user))
        if (!one->HasStarted())
            reply.datas.push_back(
                {one->number, int32(one->start()), Say(user, one->terms.name), one->terms.Type()});
    return reply;
}

// For a tournament that is gone the row stays empty, and the client opens its list instead.
P_MTT_Lobby_Banner_RES BehindBanner(User& user, const P_MTT_Lobby_Banner_REQ& request) {
    auto reply = Echo<P_MTT_Lobby_Banner_RES>(request);
    if (const Tournament* one = Schedule::Of(user.world).Find(request.tour_no))
        reply.data = InLanguageOf(user, GeneralRow(*one, user));
    return reply;
}

// The stages of a tournament go by the number of its final.
P_MTT_Tour_Struct_RES Stages(User& user, const P_MTT_Tour_Struct_REQ& request) {
    auto reply = Echo<P_MTT_Tour_Struct_RES>(request);
    const Tournament* final = Schedule::Of(user.world).Find(request.tour_struct_no);
    if (!final) return reply;
    // The final is recognised by its address, so the list of stages has to hold the very object
    // that Find returns. A tournament without stages gives an empty list.
    for (const Tournament* stage : final->stages)
        reply.list_data.push_back({stage->number, stage->start(), stage->Pool(), stage->terms.buy_in,
                                   stage->terms.fee, Say(user, stage->terms.name), stage == final,
                                   StageDepth(*stage)});
    return reply;
}

P_MTT_Tour_Struct_Info_RES OneStage(User& user, const P_MTT_Tour_Struct_Info_REQ& request) {
    auto [reply, stage] = ReplyAbout<P_MTT_Tour_Struct_Info_RES>(user, request);
    if (stage) reply.list_info = InLanguageOf(user, GeneralRow(*stage, user));
    return reply;
}

// Sent without a request, once a user has logged in. List rows carry only tag ids, and this gives
// the client the names for them.
void SendRegistrationsAndTags(User& user) {
    user.Send(RegistrationsOf(user));
    user.Send(P_Tour_TagIcon_INFO());
    P_Tour_TagIdName_INFO tags;
    for (const TagName& tag : TagNames()) tags.datas.push_back({tag.id, tag.name, tag.currency});
    user.Send(tags);
}

const AfterLogin lists_login(SendRegistrationsAndTags);

constexpr auto kForGold = _e_currency::gold, kForChips = _e_currency::poker_chip;

// Gold and poker-chip lists use the same choosers and rows and differ only in the currency that
// WholeList keeps. A windowed list and its end row have to name the same push type, since that is
// how Views::End finds the view.
const Answers<User> lists_rows{
    WholeList<P_MTT_KRV_Lists_Start_REQ, P_MTT_KRV_Lists_Start_RES>(kForGold, OpenOnes, OpenRow),
    WholeList<P_MTT_KRV_MY_Lists_Start_REQ, P_MTT_KRV_MY_Lists_Start_RES>(kForGold, OwnOnes, OwnRow),
    WholeList<P_MTT_KRV_Result_Lists_Start_REQ, P_MTT_KRV_Result_Lists_Start_RES>(kForGold, FinishedOnes,
                                                                                  ResultRow),
    WholeList<P_MTT_KRV_Poker_Chip_Lists_Start_REQ, P_MTT_KRV_Poker_Chip_Lists_Start_RES>(kForChips, OpenOnes,
                                                                                          OpenRow),
    WholeList<P_MTT_KRV_Poker_Chip_MY_Lists_Start_REQ, P_MTT_KRV_Poker_Chip_MY_Lists_Start_RES>(
        kForChips, OwnOnes, OwnRow),
    WholeList<P_MTT_KRV_Poker_Chip_Result_Lists_Start_REQ, P_MTT_KRV_Poker_Chip_Result_Lists_Start_RES>(
        kForChips, FinishedOnes, ResultRow),

    WindowedList<P_MTT_Lists_Start_REQ, P_MTT_Lists_Start_RES, P_MTT_Lists_Change_INFO>(OlderList),
    EndOfList<P_MTT_Lists_End_REQ, P_MTT_Lists_End_RES, P_MTT_Lists_Change_INFO>(),
    WindowedList<P_MTT_Recommended_REQ, P_MTT_Recommended_RES, P_MTT_Recommended_Change_INFO>(Recommended),
    EndOfList<P_MTT_Recommended_End_REQ, P_MTT_Recommended_End_RES, P_MTT_Recommended_Change_INFO>(),
    WindowedList<P_MTT_Tour_Tag_Start_REQ, P_MTT_Tour_Tag_Start_RES, P_MTT_Tour_Tag_Change_Info>(Tagged),
    EndOfList<P_MTT_Tour_Tag_Start_End_REQ, P_MTT_Tour_Tag_Start_End_RES, P_MTT_Tour_Tag_Change_Info>(),

    Answer<P_MTT_KRV_PC_Ver_Top_Lists_Start_REQ>(TopList),
    Answer<P_PC_Ver_MTT_BookMark_REQ>(Bookmarks),
    Answer<P_MTT_Lobby_Tour_List_REQ>(OwnNextOnes),
    Answer<P_MTT_Lobby_Banner_REQ>(BehindBanner),
    Answer<P_MTT_Tour_Struct_REQ>(Stages),
    Answer<P_MTT_Tour_Struct_Info_REQ>(OneStage),
};

}  // namespace
}  // namespace sandbox
