// Which table is in front when several wait for the player, on the whole client against the sandbox.
#include "engine/ui/driver.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/view/game_table_controller.h"
#include "table/view/holdem_game_table.h"
#include "table/view/resume_shield.h"
#include "table/view/table_lookups.h"
#include "table/view/table_popup_controller.h"
#include "tests/harness/play_test.h"

namespace table {
namespace {

class FrontTest : public harness::PlayTest {
protected:
    void SetUp() override {
        EnterLobby();
        Scenario("features off");
        pool = GameTableController::Current();
        for (int slot = 1; slot <= 2; ++slot) {
            Scenario(slot == 1 ? "table holdem 6" : "table omaha 6");
            Press("enterGameButton");
            ASSERT_TRUE(Until([&] { return pool->GetOpenedTableCount() == slot && Sees("_btnEmptyState"); }));
            Press("_btnEmptyState");
            Press("_btnOK");
            Wait(2);  // "Play" takes no second press so soon
            if (slot == 1) Do("press _btnMenu\npress Lobby");
        }
    }

    static HoldemGameTable& View(int slot) { return *TableCommonFuction::GetHoldemGameTable(slot); }
    HoldemGameTable& Shown() { return View(pool->GetShowTableIndex()); }
    HoldemGameTable& Other() { return View(3 - pool->GetShowTableIndex()); }
    // As a turn begins and ends, without waiting for the cards.
    static void SetTurn(HoldemGameTable& table, bool on) {
        table._inputController->SetControls(on ? InputController::Action : InputController::None);
    }

    engine::Ref<GameTableController> pool;
};

TEST_F(FrontTest, NoTurnIsForgottenAndNoPressCrossesOver) {
    struct {
        bool waits = false, seen = false;
    } turns[3];
    int seen = 0, arrivals = 0, lonely_frames = 0, front = pool->GetShowTableIndex();
    const auto frame = [&] {
        const int now = pool->GetShowTableIndex();
        if (now != front && now > 0) {
            EXPECT_FALSE(front > 0 && turns[front].waits && View(front).IsAction())
                << "the player was deciding";
            ++arrivals;
            View(now)._shield->OnTableSent();  // the server's answer to something else ends nothing
            Do("try call/_actionBtns");
            EXPECT_FALSE(View(now)._inputController->IsAnswered(
                View(now)._inputController->_actionControls->GetInfo()))
                << "that press was meant for the other table";
        }
        front = now;
        bool lonely = false;
        for (int slot = 1; slot <= 2; ++slot) {
            const bool waits = View(slot).IsAction();
            if (waits && !turns[slot].waits) turns[slot].seen = false;
            turns[slot].waits = waits;
            if (waits && front == slot && !std::exchange(turns[slot].seen, true)) ++seen;
            lonely |= waits && !turns[slot].seen && !(front > 0 && View(front).KeepsFront());
        }
        lonely_frames = lonely ? lonely_frames + 1 : 0;
        EXPECT_LT(lonely_frames, 30) << "a table waits unseen, and nothing keeps it back";
        // Every other turn is missed.
        if (front > 0 && turns[front].seen && seen % 2)
            Do("try call/_actionBtns\ntry _btnComeback\ntry _btnOK");
        return (seen >= 12 && arrivals >= 4) || HasFailure();
    };
    EXPECT_TRUE(Until(frame, 1800)) << seen << " turns, " << arrivals << " arrivals";
}

TEST_F(FrontTest, ATableComesOnceAndNeverOverAnotherQuestion) {
    HoldemGameTable &first = Shown(), &second = Other();
    Scenario("link silent");  // the running hands would end the turns
    Wait(1);
    const auto shown = [&] {
        Wait(0.1);
        return &Shown();
    };
    SetTurn(first, false);
    first._tablePopupController->ShowBuyinPopup(first.GetGCKey(), BuyInType::AddChips, 0, 0, 0);
    SetTurn(second, true);
    EXPECT_EQ(shown(), &first) << "the player is choosing an amount";
    first._tablePopupController->ClosePopup(ui::PopupType::BuyIn);
    EXPECT_EQ(shown(), &second);
    Wait(0.5);

    SetTurn(second, true);
    pool->SelectNeighbour(first.mTableIndex - second.mTableIndex);
    Wait(0.5);
    SetTurn(first, false);
    EXPECT_EQ(shown(), &first) << "who leaves a waiting table isn't pulled back";
    SetTurn(second, false);
    Frame();
    SetTurn(second, true);
    EXPECT_EQ(shown(), &second) << "but its next turn is another one";

    EXPECT_TRUE(Sees("plate_"));
    SetTurn(second, false);
    Wait(0.1);
    EXPECT_FALSE(Sees("plate_")) << "its turn is over";

    const auto turn = std::make_shared<packets::P_Select_CMD>();
    first._inputController->SendSelect(turn, packets::_e_bet_action::ReserveBtn,
                                       packets::_e_select_flag::CO_BTN_FOLD, 0);
    first._inputController->_actionControls->Set(first.GetGCKey(), turn);
    SetTurn(first, true);
    EXPECT_EQ(shown(), &second) << "that turn was answered ahead";
}

}  // namespace
}  // namespace table
