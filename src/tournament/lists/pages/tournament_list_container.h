#pragma once

#include "engine/lists/list_view.h"
#include "lobby/model/windowed_list.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "studio/variant.h"

namespace tournament {

// The older list of tournaments: the first forty, which the server pushes. No screen shows it.
class TournamentListContainer : public engine::Component {
public:
    void ShowList();
    void HideList() { GetObject().SetActive(false); }
    void Req_TournamentList() { _tournylists.AskAgain(); }
    int UpdateListMTT(const studio::QNVariant& vParam);  // how many are held now; 0 if it was no such push

    void OnCreated() override;
    void OnHidden() override;

private:
    void Ask(int start, int end);
    void OnSignal(const studio::QNVariant& vParam);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> loopListView_Main;
    lobby::WindowedList<packets::_s_list_info> _tournylists{
        *this, {.size = 40}, [this](int start, int end) { Ask(start, end); }};
    bool subscribed_ = false;
    EXPOSE(TournamentListContainer, loopListView_Main, ShowList)
};

}  // namespace tournament
