// What "./run --screen NAME" shows of these screens.
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "ui/popup/popup_sample.h"

namespace lobby {
namespace {

const ui::PopupSample table_count_sample("OpenMultiTablePopup", [] {
    Group group;
    group.si_no = app::Game::HO_NORMAL;
    group.group_name = "Harbour";
    group.sb = 10'000;
    group.bb = 20'000;
    ShowOpenMultiTablePopup(group);
});

}  // namespace
}  // namespace lobby
