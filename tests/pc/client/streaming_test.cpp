/*
 * Checks the lobby's popup of live tables and the strip of table buttons without any link or
 * window process. The helpers put cards into StreamingManager and emit signals that carry a
 * table's key, and the popup's rows pick these up. First then reads the top row back as the names
 * of its active parts. Rebuild replaces the list of rows, so several tests call it after a signal
 * to see what a row still knows.
 */
#include <gmock/gmock.h>

#include "app/process_role.h"
#include "app/signal_manager.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "net/packets/game/play.h"
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "pc/window/streaming/streaming_hand_popup.h"
#include "table/model/card.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using app::ESignal;
using app::SignalManager;
using enum LiveHandState;

class LivePopupTest : public testing::Test, protected engine::TestScreen {
protected:
    // The role and the PopupController layout are in place before the popup is shown. Rows are
    // given as number, key and name, so the top row is the table with key 5.
    LivePopupTest() {
        app::ProcessRole::Set(session::Role::lobby);
        engine::Layouts::Build("PopupController", canvas);
        ui::ShowLobbyLivePopup();
        popup = LobbyLivePopup::Find();
        popup->Rebuild({{1, 5, "Harbour"}, {2, 7, "Lantern"}});
        popup->OnClickMaximize();
        world.StepFor(0.5);
    }
    ~LivePopupTest() override { world.Quit(); }

    // The signal carries only the key, so the cards must already be in the manager when it is
    // emitted.
    static void Deal(int64_t key) {
        StreamingManager::Instance()->AddCardList(
            key, {uint16_t(table::Card("As").Value()), uint16_t(table::Card("Kh").Value())});
        SignalManager::Instance()->Emit(ESignal::StreamingHandInfo, "gckey", key);
    }
    static void Turn(int64_t key, uint16_t seconds) {
        packets::P_Time_INFO time;
        time._rTD._ushort_timeCount = seconds;
        SignalManager::Instance()->EmitStreamingTimeInfo(key, time);
    }
    static void Report(int64_t key, LiveHandState state, bool add = false) {
        SignalManager::Instance()->EmitStreamingState(key, int(state), add);
    }
    // What the first row shows.
    std::string First() {
        // The names are joined in the order of this list, so cards on the player's turn always
        // read "_holeCards_goTurn".
        engine::Object& row = popup->GetObject().GetBelow<item_Streaming>()->GetObject();
        std::string shown;
        for (const char* part : {"_holeCards", "_goIconView", "_goIconWait", "_goIconSitOut", "_goTurn"})
            if (row.Find(part)->Active()) shown += part;
        return shown;
    }

    engine::Ref<LobbyLivePopup> popup;
};

TEST_F(LivePopupTest, ARowFollowsTheHand) {
    Deal(5);
    Turn(5, 15);
    EXPECT_EQ(First(), "_holeCards_goTurn");
    // Key 7 is in the second row and key 9 in none, so neither report may touch the first row.
    Report(7, View);
    Report(9, View);
    Report(5, ActionEnd);
    EXPECT_EQ(First(), "_holeCards");
    StreamingManager::Instance()->RemoveCardList(5);
    Report(5, StageEnd);
    EXPECT_EQ(First(), "_goIconWait");

    // Sitting out outlasts both the end of the stage and a rebuild; it ends only with a Sitout
    // report whose add is false.
    Report(5, Sitout, true);
    Report(5, StageEnd);
    popup->Rebuild({{1, 5, "Harbour"}});
    EXPECT_EQ(First(), "_goIconSitOut");
    Report(5, Sitout, false);
    EXPECT_EQ(First(), "_goIconWait");
}

TEST_F(LivePopupTest, ATableThatMovesUpTakesItsHandAndTimeAlong) {
    Report(7, StageEnd);
    Deal(7);
    Turn(7, 15);
    world.StepFor(5);
    StreamingManager::Instance()->RemoveStreamingTable(5);
    popup->Rebuild({{1, 7, "Lantern"}});
    // 5.1 of the 15 seconds have now passed, so 9.9 are left and the row shows 00:10: the move did
    // not restart the count.
    world.StepFor(0.1);
    EXPECT_EQ(First(), "_holeCards_goTurn");
    EXPECT_EQ(TextOf("_textLeftTime"), "00:10");
    EXPECT_FALSE(ShowsText("Harbour"));

    Report(7, ActionEnd);
    // Rebuilding must not bring back a turn that has ended, though the cards stay.
    popup->Rebuild({{1, 7, "Lantern"}});
    EXPECT_EQ(First(), "_holeCards") << "the turn is over";
    // Wait takes the cards off the row without a call to RemoveCardList.
    Report(7, Wait);
    popup->Rebuild({{1, 7, "Lantern"}});
    EXPECT_EQ(First(), "_goIconWait") << "the player has folded";
    popup->Rebuild({});
    EXPECT_TRUE(Shows("_goNoList"));
}

TEST_F(LivePopupTest, TheStripOfButtonsIsSortedByKey) {
    ui::ShowStreamingHandPopup();
    const auto strip = ui::PopupManager::Instance()->Find<StreamingHandPopup>();
    strip->SetTableList({5, 2, 7});
    // Sorted, the keys are 2, 5, 7, and places count from one, so key 5 is at 2. Three tables use
    // buttons 1 to 3, and button 4 stays inactive.
    EXPECT_EQ(strip->GetTableIndexByGCKey(5), 2);
    EXPECT_TRUE(strip->GetMultiTableButton(3)->IsActive());
    EXPECT_FALSE(strip->GetMultiTableButton(4)->IsActive());
}

}  // namespace
}  // namespace pc
