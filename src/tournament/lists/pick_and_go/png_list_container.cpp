#include "tournament/lists/pick_and_go/png_list_container.h"

#include "engine/core/world.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/send.h"
#include "tournament/model/reply_gate.h"

namespace tournament {
namespace {

constexpr double kTablesPatience = 10;  // seconds after which an answer counts as lost

}  // namespace

void PNG_ListContainer::OnCreated() {
    TwoTabBlock::OnCreated();
    _sorting->Sorted.Add(this, [this](SortKey key, bool descending) {
        IsMyList() ? _listPage_InProgress->Sort(key, descending) : _listPage_Channel->Sort(key, descending);
    });
    _listPage_Channel->Selected.Add(this, [this](const packets::_s_png_data* channel) {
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
    _listPage_Channel->OnClose();  // it loads when it is shown
    _listPage_Channel->SetFocusedOptionNo(focused_PNGOptionNo);
    ShowOffers();
}

void PNG_ListContainer::UpdateList() {
    if (!IsActive()) return;
    PageOf(IsMyList()).SetActive(false);
    PageOf(IsMyList()).SetActive(true);
}

// An answer doesn't name its buy-in. They come in the order of the questions, so only the last one counts.
void PNG_ListContainer::Get_PNGTableInfo(std::optional<Wanted> wanted) {
    wanted_ = wanted;
    if (!wanted) return NothingSelected.Raise();
    if (engine::World::Get().clock.RealTime() - asked_at_ > kTablesPatience) unanswered_ = 0;
    asked_at_ = engine::World::Get().clock.RealTime();
    ++unanswered_;

    packets::P_PC_Ver_PNG_Table_Info_REQ request;
    request.buyin = wanted->buyIn;
    session::Send(request, this, [this](const packets::P_PC_Ver_PNG_Table_Info_RES* reply) {
        unanswered_ = std::max(unanswered_ - 1, 0);
        if (unanswered_ != 0 || !wanted_) return;
        if (!reply || !Accepted(*reply)) return TablesFailed.Raise();
        TablesArrived.Raise({reply->datas, wanted_->buyIn, wanted_->pngNumber, wanted_->tableNo,
                             IsMyList() ? &_listPage_InProgress->Games() : nullptr});
    });
}

}  // namespace tournament
