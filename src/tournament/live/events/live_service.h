// What the lobby server and the event web service say about live events.
#pragma once

#include <functional>

#include <string>
#include <vector>

#include "engine/content/terms.h"
#include "engine/core/routine.h"
#include "net/packets/core/types.h"

namespace tournament {

struct LiveEventLanguageInfo {
    int _languageNo = 0;
    std::string _title, _period, _img0;  // the period is "2024-03-01~2024-03-05", in Korea
};

// One event of a league.
struct LiveEventMainInfo {
    enum State { kAnnounced = 1, kInProgress, kFinished, kUndefined };

    int _liveEventNo = 0;
    int _state = 0;
    std::string _tag;  // of its satellites: "12,7"
    std::vector<LiveEventLanguageInfo> _lang;

    // In the player's language, or else in Korean, or else in the first there is.
    LiveEventLanguageInfo Texts() const;
};
// By their first days.
void SortLiveEventList(std::vector<LiveEventMainInfo>& events);

struct LiveEventDescription {
    std::string image, text;
};

struct LeaderBoardInfo {
    int _rank = 0;
    std::string _nickName, _flag, _point;
    int _currency = 0;
    std::string _value;
};
struct LeaderBoard {
    std::string start, end;  // UTC
    LeaderBoardInfo own;
    std::vector<LeaderBoardInfo> list;
    int stakes = 0;  // of a rake race: 1 to 4, the lowest first
};

// Of a list with a text for each language. One that is too short gives its first, one too long nothing.
template <class Text>
std::string InPlayersLanguage(const packets::List<Text>& texts) {
    if (texts.empty() || texts.size() > engine::Terms::kLanguages.size()) return {};
    const size_t place = engine::Terms::CurrentIndex();
    return texts[place < texts.size() ? place : 0];
}
// "12, 7,x,12" gives 12 and 7.
packets::List<int32_t> TagNumbers(std::string_view tags);

// The services answer only a player who is signed in, so nothing is asked without one.
bool IsSignedIn();
// The reply comes as the signal GetLiveEventGroupList.
void RequestLeagues();

// Each is a routine of whoever asks, and calls back only if all went well. The screen is blocked meanwhile
// where `blocks` says so.
engine::Routine DoGetMainEventList(int groupNo, bool blocks,
                                   std::function<void(std::vector<LiveEventMainInfo>)> done);
engine::Routine DoGetMainEventInfo(int eventNo, std::function<void(const LiveEventDescription&)> done);
engine::Routine DoGetLeaderBoardList(int tlbNo, std::function<void(LeaderBoard)> done);
// The running one, for the stakes of a table.
engine::Routine DoGetRakeRace(int eventNo, int smallBlind, std::function<void(LeaderBoard)> done);

}  // namespace tournament
