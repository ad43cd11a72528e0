#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "studio/variant.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

// The tournaments that one ticket pays for. The server keeps them up to date while the panel is shown.
class TournamentTicketBoxDetailPanel : public engine::Component {
public:
    void SetTicketDetailList(bool satellite, int32_t ticketNo);  // and shows the panel

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Ask();
    void OnTournaments(const studio::QNVariant& bag);
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopList_main;
    engine::Ref<engine::Text> _textTitle;
    engine::Ref<engine::Object> _goNoDataText;
    engine::Ref<ui::ListStatus> _status;
    packets::List<packets::_s_list_info> _tournylists;
    int32_t _ticketNum = 0;
    EXPOSE(TournamentTicketBoxDetailPanel, _loopList_main, _textTitle, _goNoDataText, _status)
};

}  // namespace tournament
