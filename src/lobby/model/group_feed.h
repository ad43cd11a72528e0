#pragma once

#include "app/game_kind.h"
#include "engine/core/event.h"
#include "lobby/model/one_feed.h"
#include "studio/singleton.h"

namespace packets {
struct P_RingGame_Group_Change_INFO;
struct P_RingGame_Group_Info_Start_RES;
}  // namespace packets

namespace lobby {

// The lobby server pushes the groups of one service at a time: those of the list that lies on top. The pushes
// come as ESignal::UpdateGroupListInfo and don't say whose they are; this does.
class GroupFeed : public studio::QNMonoSingleton<GroupFeed> {
public:
    void Start(engine::Tracked* reader, app::Game service, int start, int end);
    void End(const engine::Tracked* reader);
    // False for what was still under way when the reader, or another one, asked for a different service.
    bool IsFor(const engine::Tracked* reader, const packets::P_RingGame_Group_Change_INFO& push) const;

    engine::Event<app::Game> Refused;

    // --- For the commands
    void OnStarted(const packets::P_RingGame_Group_Info_Start_RES& reply);

    void OnCreated() override;

private:
    void Send(app::Game service, int start, int end);

    OneFeed readers_;
    app::Game wanted_{};
    app::Game confirmed_{};  // by the server's last reply
    EXPOSE(GroupFeed)
};

}  // namespace lobby
