#pragma once

#include <optional>

#include "engine/core/ref.h"
#include "table/model/want.h"

namespace ui {
class BasePopupMonoBehaviour;
class InstantiatePopup;
}  // namespace ui

namespace table {

class GameTable;
class GameTableController;
class HoldemGameTable;

// What may lie over a table. One that has to be seen is seen: while it has the player's turn, asks him
// something or plays out his all-in, whatever lies over it stands aside, whenever it has opened, and comes
// back a second after nobody needs him there. Nothing else decides that.
class RoomForPlay {
public:
    using Front = engine::Ref<HoldemGameTable>;

    explicit RoomForPlay(const GameTableController& tables) : tables_(tables) {}

    void Make(const Front& front);     // in each frame, for the table in front, if there is one
    void ReturnAfter(double seconds);  // unless he is needed there again
    void ClosePagesOfTables() const;   // he goes to the lobby

private:
    void NoteNeed(const Front& front, const Want& want);
    bool MayLieOver(const ui::BasePopupMonoBehaviour& popup, const Want& want) const;
    bool IsInUse(const ui::BasePopupMonoBehaviour& popup, const Want& want) const;
    std::optional<double> AskedAt(const ui::BasePopupMonoBehaviour& popup) const;
    engine::Ref<GameTable> TableToLeave(const ui::BasePopupMonoBehaviour& popup) const;
    bool BelongsElsewhere(const ui::InstantiatePopup& popup, const Front& front) const;
    void LetLobbySleep(const Front& front) const;

    const GameTableController& tables_;
    Front seen_;             // in front in the last frame
    bool had_turn_ = false;  // there, in the last frame
    // Real times: since when it has to be seen, and from when on popups may come back.
    double needed_since_ = 0, returns_at_ = 0;
    double left_lobby_at_ = 0;
};

}  // namespace table
