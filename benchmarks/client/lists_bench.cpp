// What it costs to scroll the real list of ring games, when it is far longer than any server makes it.
#include <algorithm>

#include "app/signal_manager.h"
#include "benchmarks/bench.h"
#include "benchmarks/client/timed_play.h"
#include "lobby/lists/rings/ring_game_list_page.h"
#include "net/packets/lobby/ring/lists.h"

namespace bench {
namespace {

constexpr int kFlings = 12;
constexpr float kSpeed = 5000;  // layout units a second: about 36 rows

// No packet holds so many, so they are handed over where a packet's command does.
void PushGroups(const std::vector<lobby::Group> real, int count) {
    packets::P_RingGame_Group_Change_INFO push;
    push.e_idx = push.total_cnt = count;
    for (int i = 0; i < count; ++i) {
        lobby::Group& group = push.add_list.emplace_back(real[i % real.size()]);
        group.game_option_No = i + 1;
        group.sort_datetime = std::to_string(1'000'000 + i);
        group.group_user_cnt = i % 997;
        group.group_table_cnt = i % 89;
    }
    app::SignalManager::Instance()->EmitUpdateGroupListInfo(push);
}

// The 99th percentile of the drawn frames, while the list is flung up and down at places all over its length.
double ScrollMs(int rows) {
    TimedPlay play(TimedPlay::Drawing::ByProcessor);
    play.Press("tile_holdem");
    if (!play.Until([&] { return play.Sees("obj_btn_SelectEnter"); }))
        throw std::runtime_error("there is no list");
    play.Wait(2);
    play.Scenario("reply RingGame_Group_Change_INFO always never");
    const auto list = play.Screen().Find("_loopListView").Get<engine::ListView>();
    PushGroups(list->GetObject().GetAbove<lobby::RingGameListPage>()->Groups(), rows);

    const int built = list->ProviderCalls();
    play.frames_ms.clear();
    for (int fling = 0; fling < kFlings; ++fling) {
        list->MoveTo(rows / (kFlings + 1) * (fling + 1));
        list->SetVelocity({0, fling % 2 == 0 ? kSpeed : -kSpeed});
        play.Wait(1);
    }
    if (list->Count() != rows || list->ProviderCalls() - built < kFlings * 15)
        throw std::runtime_error("the long list wasn't scrolled");
    std::sort(play.frames_ms.begin(), play.frames_ms.end());
    return play.frames_ms[play.frames_ms.size() * 99 / 100];
}

MEASURE("lists.scroll_ms") { return ScrollMs(10'000); }
MEASURE("lists.scroll_100k_ms") { return ScrollMs(100'000); }

}  // namespace
}  // namespace bench
