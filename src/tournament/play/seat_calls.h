#pragma once

#include <memory>

#include "engine/core/event.h"
#include "net/packets/shared/enums.h"
#include "studio/singleton.h"
#include "tournament/play/seat_call_strip.h"

namespace packets {
struct P_MTT_Tour_Enter_CMD;
}

namespace table {
struct TableInfo;
}

namespace tournament {

// The calls to seats that wait in tournaments which have begun. Each stays until the table is open or the
// player is out: in a strip on the home page and at the tables, elsewhere in a popup. They are kept in
// TournamentManager.
//
// The PC program opens the table by itself, and so does a phone if the server wants it.
class SeatCalls : public studio::QNMonoSingleton<SeatCalls> {
public:
    using Call = std::shared_ptr<const packets::P_MTT_Tour_Enter_CMD>;

    void Add(Call call);
    void Keep(const table::TableInfo& left);  // the player's seat there is still theirs
    // Opens the table. A slot machine is left first, once it rests.
    void Take(packets::int32 tournament);
    void OnFrame() override;

    void AddStrip(SeatCallStrip& strip);
    packets::int32 Offered() const { return offered_; }  // the tournament that the popup asks about

    void OnCreated() override;

private:
    void OnRefused(packets::int64 place);
    void OfferInPopup();
    void OpenWanted();

    std::vector<engine::Ref<SeatCallStrip>> strips_;
    packets::int32 shown_ = 0;  // the tournament of the oldest call that waits for the player
    packets::int32 offered_ = 0;
};

}  // namespace tournament
