/*
 * Joins two lists and a sort bar to one request for tables. A selection on either page ends in
 * Get_PNGTableInfo, which drops the request under way and then asks anew or raises
 * NothingSelected. The answer goes to the host as an event, together with what was asked for. A
 * change of tab clears the tables first, and the page that is then shown brings its own selection.
 */
#include "tournament/lists/pick_and_go/png_list_container.h"

#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/ask_in_turn.h"
#include "tournament/model/reply_gate.h"

namespace tournament {

void PNG_ListContainer::OnCreated() {
    TwoTabBlock::OnCreated();
    _sorting->Sorted.Add(this, [this](SortKey key, bool descending) {
        IsMyList() ? _listPage_InProgress->Sort(key, descending) : _listPage_Channel->Sort(key, descending);
    });
    _listPage_Channel->Selected.Add(this, [this](const packets::_s_png_data* channel) {
        // A channel is wanted by its option number and a game by its table number, with the other
        // left at 0, so the host can tell which of them was selected.
        Get_PNGTableInfo(channel ? std::optional(Wanted{channel->buyin, channel->png_option_no, 0})
                                 : std::nullopt);
    });
    _listPage_InProgress->Selected.Add(this, [this](const packets::_s_list_info* game) {
        Get_PNGTableInfo(game ? std::optional(Wanted{game->buyin, 0, game->table_no}) : std::nullopt);
    });
    _listPage_Channel->Chosen.Add(this, [this] { Chosen.Raise(); });
    TabChosen.Add(this, [this] {
        Get_PNGTableInfo(std::nullopt);
        Chosen.Raise();
    });
}

engine::Object& PNG_ListContainer::PageOf(bool mine) const {
    return mine ? _listPage_InProgress->GetObject() : _listPage_Channel->GetObject();
}

void PNG_ListContainer::ForgetSort() {
    _sorting->Reset();
    _listPage_Channel->ForgetSort();
    _listPage_InProgress->ForgetSort();
}

void PNG_ListContainer::OnPage(int32 focused_PNGOptionNo) {
    // Closed first, so that ShowOffers really turns it on and it loads. The focus has to be set
    // before that, since the coming list uses it up.
    _listPage_Channel->OnClose();  // it loads when it is shown
    _listPage_Channel->SetFocusedOptionNo(focused_PNGOptionNo);
    ShowOffers();
}

void PNG_ListContainer::UpdateList() {
    if (!IsActive()) return;
    // Off and on again, because a page loads on being shown.
    PageOf(IsMyList()).SetActive(false);
    PageOf(IsMyList()).SetActive(true);
}

void PNG_ListContainer::Get_PNGTableInfo(std::optional<Wanted> wanted) {
    // Stopped before anything else, so that no answer for the former selection follows
    // NothingSelected or mixes with the new tables.
    asking_.Stop();
    if (!wanted) return NothingSelected.Raise();
    packets::P_PC_Ver_PNG_Table_Info_REQ request;
    request.buyin = wanted->buyIn;
    const auto take = [this, wanted = *wanted](const packets::P_PC_Ver_PNG_Table_Info_RES* reply) {
        if (!reply || !Accepted(*reply)) return TablesFailed.Raise();
        TablesArrived.Raise({reply->datas, wanted.buyIn, wanted.pngNumber, wanted.tableNo,
                             IsMyList() ? &_listPage_InProgress->Games() : nullptr});
    };
    asking_.Restart(*this, session::AskInTurn(request, take));
}

}  // namespace tournament
