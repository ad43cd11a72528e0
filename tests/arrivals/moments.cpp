/*
 * Writes down the situations in which news may arrive, each as lines to play from the lobby, the
 * button the player is about to press and what he does next. The ways to a table build on each
 * other: taking a seat leads to the buy-in question, answering it to the player's turn, and from
 * there to raising and going all-in.
 */
#include "tests/arrivals/moments.h"

namespace arrivals {
namespace {

// To a table of the phone or, in a window of its own, of the PC.
std::string OpenTable(bool pc) {
    return pc ? "press _btnTableList_holdem\npress _btn_enterGroup\nwindow 1\n" : "press enterGameButton\n";
}

constexpr const char* kQuestion = R"(until _btnOK
  try _btnEmptyState
  wait 0.5
end
)";
// Answers the question that ends the way to a seat, then waits until he can fold, which means that
// it is his turn.
constexpr const char* kTurn = R"(press _btnOK
until fold/_actionBtns
  try _toggleDirectJoin
  wait 0.2
end
)";

}  // namespace

std::vector<Moment> AllMoments(bool pc) {
    const std::string sit = "sandbox features off\nsandbox table holdem 6\n" + OpenTable(pc) + kQuestion;
    const std::string turn = sit + kTurn;
    // Only the phone needs a press to bring up the amount; on the PC the lines go on without it.
    const std::string amount = pc ? "" : "press raise/_actionBtns\n";
    std::vector<Moment> moments{
        {"turn", turn, "fold/_actionBtns", "press fold/_actionBtns\n"},
        {"raise", turn + amount, "_confirmBtn", "press _confirmBtn\n"},
        {"buy-in", sit, "_btnOK", "press _btnOK\nexpect no widget _btnOK\n"},
        {"all-in",
         "sandbox house wild\n" + turn + amount + "drag _stackSlider 600 0\npress _confirmBtn\nwait 0.5\n",
         "", ""},
    };
    // The PC is tried only at the table. The moments below are for the phone alone.
    if (pc) return moments;
    moments.push_back({"message",
                       "press _btn_Menu\npress _btn_Friend\npress item_krvFriend0/_btnMessage\n"
                       "press _inputField\ntype Half a sen\n",
                       "_btnCloseChat", "press _btnCloseChat\n", true, true});
    moments.push_back({"tournament's page",
                       "press tile_mtt\npress Item_MTT_NormalInfo0/btn_info\nexpect widget btn_regist\n",
                       "btn_regist", "press btn_regist\n", false, true});
    // No button is named, as in the all-in: he only watches the spins, so any popup that covers
    // them is a fault.
    moments.push_back({"free spins",
                       "sandbox slot list 1008\nsandbox give poker_chip 20000\npress tile_slot\n"
                       "press root_poster\nexpect widget spinButton\nexpect no widget loadingScreen\n"
                       "press myCoin\npress _btnOK\nexpect no widget _btnOK\nwait 1\nsandbox slot free\n"
                       "press spinButton\nwait 6\n",
                       "", ""});
    return moments;
}

}  // namespace arrivals
