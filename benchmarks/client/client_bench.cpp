// What the frames of the whole client cost. A run that doesn't play what it is meant to measure throws.
#include <numeric>

#include "benchmarks/bench.h"
#include "benchmarks/client/timed_play.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/user_info.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/nhplo_fx_controller.h"

namespace bench {
namespace {

using namespace table;
using Drawing = TimedPlay::Drawing;
using State = FXController::FXState;

constexpr size_t kSecond = TimedPlay::kFramesPerSecond;

void Require(bool holds, const char* what) {
    if (!holds) throw std::runtime_error(what);
}

double Sum(const std::vector<double>& values) { return std::accumulate(values.begin(), values.end(), 0.0); }

TableInfo& TableOf(int64 key) { return *TableInfoManager::Instance()->GetTableInfoByGCKey(key); }
State StateOf(int64 key) { return TableCommonFuction::GetFXController(key)->GetState(); }

// The player looks at the tables twice a second.
void PlayFrame(TimedPlay& play) {
    if (play.frames_ms.size() % (kSecond / 2) == 0) play.CallDown();
    play.Frame();
}

MEASURE("lobby.idle_percent") {
    constexpr double kSeconds = 30;
    TimedPlay play(Drawing::ByProcessor);
    play.Wait(kSeconds);
    Require(play.changed_frames > kSecond, "nothing moves on the home page");
    return 100 * Sum(play.frames_ms) / (kSeconds * 1000);
}

// Five minutes at four tables of six.
MEASURE("table.four_ms") {
    TimedPlay play(Drawing::None);
    play.Scenario("features off\nhouse quick\ngive gold 1000000000");
    std::map<int64, std::set<int64>> hands;  // by table
    for (const char* kind : {"holdem 6", "omaha 6", "holdem 6 ante", "omaha 6 ante"})
        hands[play.SitDown(kind)];
    play.frames_ms.clear();
    while (play.frames_ms.size() < 300 * kSecond) {
        PlayFrame(play);
        for (auto& [key, numbers] : hands) numbers.insert(TableOf(key).mHandNumber);
    }
    Require(hands.size() == 4, "four tables aren't open");
    for (const auto& [key, numbers] : hands)
        Require(numbers.size() > 3 && TableOf(key).IsMyPlayerInTable(), "a table isn't played");
    return Sum(play.frames_ms) / play.frames_ms.size();
}

// The frames of deals and pay-outs in the first ten hands at a table of nine, with all that is drawn for the
// first time. Cards and chips fly on after their step, so the half second after it counts too.
const std::vector<double>& DealsAndPayOuts() {
    static const std::vector<double> sorted = [] {
        TimedPlay play(Drawing::ByProcessor);
        play.Scenario("features off\nhouse quick\ngive gold 1000000000");
        const int64 key = play.SitDown("holdem 9");
        std::vector<double> counted;
        size_t counts_until = 0;
        State before = State::Waiting;
        for (int pay_outs = 0; pay_outs < 10 || play.frames_ms.size() < counts_until;) {
            Require(play.frames_ms.size() < 1800 * kSecond, "ten hands aren't played");
            PlayFrame(play);
            const State state = StateOf(key);
            if (state == State::HoleCardDealing || state == State::CommunityCardDealing ||
                state == State::Rusult)
                counts_until = play.frames_ms.size() + kSecond / 2;
            if (play.frames_ms.size() <= counts_until) counted.push_back(play.frames_ms.back());
            if (std::exchange(before, state) == State::Rusult && state != State::Rusult) ++pay_outs;
        }
        std::ranges::sort(counted);
        return counted;
    }();
    return sorted;
}

MEASURE("table.drawn_ms") { return DealsAndPayOuts()[DealsAndPayOuts().size() * 99 / 100]; }
MEASURE("table.drawn_worst_ms") { return DealsAndPayOuts().back(); }

// The worst frame, drawing included, from the first open hand to the pay-out. Win rates and outs come from
// the server; the client ranks its own hand at each street, and shows them.
MEASURE("table.odds_ms") {
    TimedPlay play(Drawing::ByProcessor);
    play.Scenario("house quick refuses");
    const int64 key = play.SitDown("omaha 3");
    const TableInfo& table = TableOf(key);
    for (const SeatPtr& seat : table.mSeatInfoList)
        if (!seat->mIsMySeat && !seat->IsEmpty())
            for (int raise = 0; raise < 20; ++raise)
                play.Scenario("player " + seat->mUserInfo->_nickName + " allin");
    const auto all_in = [&] {
        return table.mIsShowdown && table.GetCommunityCards(0).empty() &&
               std::ranges::count_if(table.mSeatInfoList, &SeatInfo::IsCardOpen) == 3;
    };
    size_t from = 0;
    for (bool seen = false; !seen || StateOf(key) != State::Rusult; seen |= all_in()) {
        Require(play.frames_ms.size() < 600 * kSecond, "three players aren't all in before the flop");
        if (!seen && !table.mIsShowdown) from = play.frames_ms.size();
        PlayFrame(play);
    }
    return *std::max_element(play.frames_ms.begin() + from, play.frames_ms.end());
}

}  // namespace
}  // namespace bench
