#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "tournament/details/single_table/single_table_page.h"

namespace tournament {

// The blind levels of a single table. At that table, the present one is marked.
class SNG_BlindPanel : public SingleTablePage {
public:
    void OnCreated() override;

private:
    void Req_info() override;
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _looplist_Main;
    engine::Ref<engine::Text> _textAnte;
    packets::List<packets::_s_blind> _lists;
    EXPOSE(SNG_BlindPanel, _looplist_Main, _textAnte)
};
using SNGPopupBlindsTap = SNG_BlindPanel;

}  // namespace tournament
