#pragma once

#include "net/session/under_way.h"
#include "tournament/info/pages/info_page.h"

namespace session {
struct TableDataInfo;
}

namespace tournament {

// Follows a seat that plays on without the player, of a tournament or a ring game: notes in its call what
// they still have there, and ends the call when they sit there no more.
class AbsentStack : public StreamView {
public:
    void SetTable(const session::TableDataInfo& way);  // before it becomes active
    bool IsAt(const session::TableDataInfo& way) const;

    void OnCreated() override;

private:
    bool Begin() override;
    void Req_End() override;
    void OnPlayers(const studio::QNVariant& bag);
    void OnRingPlayers(const studio::QNVariant& bag);
    template <class Player>
    void Find(const packets::List<Player>& players, packets::int64 Player::*chips);

    session::Wish seat_;
    packets::int32 tournament_ = 0, table_ = 0;  // 0: a ring game's
    EXPOSE(AbsentStack)
};

}  // namespace tournament
