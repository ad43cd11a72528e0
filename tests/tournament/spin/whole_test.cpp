#include <gtest/gtest.h>

#include "table/screen/popup_kinds.h"
#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

// With the referee, who compares the screen with the server at every rest.
TEST(SpinAndGoes, ArePlayedToTheirEndByTheRandomPlayer) {
    constexpr int kMultiples[] = {2, 3, 10, 500};
    Entrant entrant;
    for (int game = 0; game < (table::InFull() ? 100 : 4) && entrant.GoesOn(); ++game) {
        SCOPED_TRACE(game);
        entrant.Enter(fmt::format("spin multiple {}", kMultiples[game % 4]));
        ASSERT_TRUE(entrant.Until([&] { return !entrant.Shows(ui::PopupType::PickAndGoMatching); }, 30));
        ASSERT_TRUE(entrant.PlayUntilItShows(ui::PopupType::SpinAndGoResult));
        entrant.LeaveResult();
    }
}

}  // namespace
}  // namespace tournament
