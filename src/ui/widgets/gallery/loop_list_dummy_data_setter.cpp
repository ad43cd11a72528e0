/*
 * Starts the list with createItemCount rows of one template; an empty template name leaves it
 * unstarted.
 */
#include "ui/widgets/gallery/loop_list_dummy_data_setter.h"

namespace ui {

void LoopList_DummyDataSetter::OnFirstRun() {
    if (row_.empty()) return;
    loopList_Main->Init(createItemCount,
                        [row = row_](engine::ListView& list, int) { return list.NewRow(row); });
}

}  // namespace ui
