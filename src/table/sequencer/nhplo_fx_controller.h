#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "net/packets/game/play.h"
#include "table/sequencer/fx_controller.h"

namespace packets {
#define DECLARE_STEP(STATE, NUMBER, PACKET, ...) struct PACKET;
#define DECLARE_HELD(PACKET) struct PACKET;
TABLE_STEPS(DECLARE_STEP)
TABLE_HELD_PACKETS(DECLARE_HELD)
#undef DECLARE_STEP
#undef DECLARE_HELD
}  // namespace packets

namespace table {

class Stage;

// A table's sequencer. The server's packets come in bursts; it plays them one at a time, so that the table's
// record changes at the moment the player sees the change.
class NHPLOFXController : public FXController {
public:
    using LevelUpList = std::vector<packets::P_LEVEL_UP_INFO::LevelUpData>;

    // One entry point for each row of steps.h: Push_P_Ante_INFO(info, gcKey), and so on.
#define ENTRY_HELD(PACKET) void Push_##PACKET(std::shared_ptr<const packets::PACKET> info, int64 gcKey);
#define ENTRY_STEP(STATE, NUMBER, PACKET, ...) ENTRY_HELD(PACKET)
    TABLE_STEPS(ENTRY_STEP)
    TABLE_HELD_PACKETS(ENTRY_HELD)
#undef ENTRY_STEP
#undef ENTRY_HELD
    void Push_P_Quillpot_Prize_INFO(std::shared_ptr<const packets::P_Jackpot_Prize_INFO> info, int64 gcKey) {
        Push_P_Jackpot_Prize_INFO(std::move(info), gcKey);
    }

    // Asks for the step of a packet that has arrived, or for the replay of a hand that is run twice.
    void Request(FXState fxState, int64 gcKey);

    // Level-ups wait for the hand's result. DisplayLevelUp applies them once, and answers the seconds to
    // wait.
    void SetLevelUpInfo(int64 gcKey, LevelUpList levelUpInfoList);
    float DisplayLevelUp(const TablePtr& tableInfo);
    // The player's tournament result is still to be shown: the table must stay open.
    bool CheckExistResultInfo() const;

    // The hand's end has arrived, in one way or another, and isn't shown yet.
    bool IsHandEnding() const;

    void Clear() override;
    void SkipToPresent() override;

private:
    template <class Packet>
    struct Arrival {
        std::shared_ptr<const Packet> packet;
        double time = 0;  // real time
    };
    template <class Packet>
    using Queue = std::deque<Arrival<Packet>>;
    // The oldest; one without a packet when there is none.
    template <class Packet>
    static Arrival<Packet> Take(Queue<Packet>& queue) {
        if (queue.empty()) return {};
        Arrival<Packet> oldest = std::move(queue.front());
        queue.pop_front();
        return oldest;
    }
    enum class Needs { Nothing, Record, View };
    using Instant = void;
    using Timed = engine::Routine;

    bool IsThereWhoShows() const;  // of the cards that have come last
    static bool IsLasting(FXState fxState);
    void Drop(bool lasting_too);
    engine::Routine Step(FXState fxState, int64 gcKey) override;
    template <class Packet, class Pace>
    engine::Routine Play(Queue<Packet>& queue, Pace (NHPLOFXController::*step)(const Stage&, const Packet&),
                         const char* name, Needs needs, int64 gcKey);

#define QUEUE(PACKET) Queue<packets::PACKET> m##PACKET;
#define QUEUE_AND_STEP(STATE, NUMBER, PACKET, NEEDS, PACE) \
    QUEUE(PACKET) PACE Cor##PACKET(const Stage& stage, const packets::PACKET& info);
    TABLE_STEPS(QUEUE_AND_STEP)
    TABLE_HELD_PACKETS(QUEUE)
#undef QUEUE_AND_STEP
#undef QUEUE
    engine::Routine CorRit(int64 gcKey);
    static void SetLastPlayInfo(int64 gcKey);

    LevelUpList _levelUpInfo;
    bool between_hands_ = false;  // by what has arrived, shown or not
    // Requests to confirm running it twice, parked while the player decides on bad-beat care.
    std::deque<std::shared_ptr<const packets::P_RIT_CONFIRM_CMD>> mTempRitConfirmCmdQue;
    EXPOSE(NHPLOFXController)
};

}  // namespace table
