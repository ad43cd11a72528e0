/*
 * Lists the venue rankings as cards and opens their details. VenueBoards::Show asks for the
 * rankings, ShowBoards stores the reply, and the list then has an ItemPubInfo filled for an index,
 * which keeps its own info_ for the clicks that come later.
 */
#include "profile/rankings/venues/venue_boards.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "net/session/ask_in_turn.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/model/venue_rows.h"
#include "profile/rankings/venues/venue_detail.h"
#include "ui/openers/people.h"

namespace rankings {

void ItemPubInfo::Set(const packets::_s_ranking_info& info) {
    info_ = info;
    const bool week = IsWeekly(info.type);
    _ground->SetStyle(week ? "rank-card-blue" : "rank-card-violet");
    _text_name->SetTerm(week ? "ranking_krvweekrank" : "ranking_krvmonthrank");
    _text_rankname->Set(info.title);
    _text_price->Set(app::DisplayChipText(packets::int64(info.total_prize), app::MoneyType::None));
    _text_pubname->Set(info.name);
    _text_punpoint->Set(VenuePointsText(info.point));
    SetVenuePicture(_img_pub, packets::int64(info.pub_user_no), info.image);
}

// Guards the clicks: a card whose info_ has the kind none, or one that ranks players, opens
// neither the ranking nor its history.
bool ItemPubInfo::IsOfVenues() const { return info_.type != VenueKind::none && !RanksPlayers(info_.type); }

void ItemPubInfo::OnClickDetail() {
    using namespace ui::enums::PubRankPopup;
    if (IsOfVenues())
        ui::ShowPubRankingInfoPopup(IsWeekly(info_.type) ? TIME_TOGGLE_TYPE::WEEK : TIME_TOGGLE_TYPE::MONTH,
                                    RANK_TOGGLE_TYPE::PLACE, packets::int64(info_.schedule_id), 0);
}

void ItemPubInfo::OnClickHistory() {
    // The popup is told 1 for weekly and 2 for monthly.
    if (IsOfVenues()) ui::ShowPlaceHistoryPopup(IsWeekly(info_.type) ? 1 : 2);
}

// Unlike the other clicks this one does not check the kind, as it needs only the venue's number.
void ItemPubInfo::OnClickPlace() { detail_.Restart(*this, ShowVenue(packets::int64(info_.pub_user_no))); }

void VenueBoards::OnCreated() {
    _boards->View().Init(0, this, &VenueBoards::OnGetItemByIndex);
    _boards->PageWanted.Add(this, &VenueBoards::Show);
}

// Also the handler of PageWanted, so a call starts the list over and asks for the whole set again.
void VenueBoards::Show() {
    _boards->Restart();
    packets::P_PUB_Ranking_List_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    const auto take = [this](const packets::P_PUB_Ranking_List_RES* reply) {
        const bool taken = reply && Succeeded(reply->err);
        taken ? ShowBoards(reply->ranking_list) : _boards->ShowFailure();
    };
    loading_.Restart(*this, session::AskInTurn(request, take));
}

void VenueBoards::ShowBoards(const packets::List<packets::_s_ranking_info>& boards) {
    // Copied before ShowRows, because OnGetItemByIndex reads boards_ by index.
    boards_ = boards;
    _boards->ShowRows(boards_.size(), false);
}

engine::Ref<engine::Object> VenueBoards::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("ItemPubInfo");
    row->SetName("item_venues" + std::to_string(index));
    row->Get<ItemPubInfo>()->Set(boards_.at(size_t(index)));
    return row;
}

}  // namespace rankings
