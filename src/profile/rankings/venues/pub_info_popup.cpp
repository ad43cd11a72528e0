/*
 * Shows a venue's page and, for the player's own venue, how a prize was shared among its players.
 * PubInfoPopup takes the finished reply from its parameters and hands it to two VenueResults, one
 * for months and one for weeks, each of which keeps the results of its kind and steps through
 * them. The reward button there passes the current result on to PlaceRewardPopup, which uses its
 * schedule id to ask the server for the shares and lists them.
 */
#include "profile/rankings/venues/pub_info_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/errors.h"
#include "engine/content/terms.h"
#include "net/session/ask_in_turn.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/venues/venue_detail.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace rankings {

static const ui::PopupClass<PubInfoPopup> pub_info_row(ui::PopupType::PubInfoPopup);
static const ui::PopupClass<PlaceRewardPopup> place_reward_row(ui::PopupType::PlaceRewardPopup);

// --- Results

void VenueResults::Set(const packets::P_PUB_Place_Detail_Info_RES& venue, VenueKind kind, bool own) {
    // The parts that are the same for each result; Go copies this row and fills in rank, points
    // and prize.
    venue_ = {false, venue.pub_user_no, 0, 0, venue.icon, venue.pub_name, venue.pub_addr};
    results_.clear();
    std::ranges::copy_if(venue.rank_infos, std::back_inserter(results_),
                         [kind](const Result& result) { return result.type == kind; });
    _rewardButton->Show(own && !results_.empty());
    _noResult->Show(results_.empty());
    _pubrankinfo->GetObject().SetActive(!results_.empty());
    index_ = 0;
    // Zero steps draw the first result, or the empty state, and set the arrows.
    Go(0);
}

void VenueResults::Go(int steps) {
    const int last = int(results_.size()) - 1;
    // With no results last is -1, and std::clamp needs an upper bound not below the lower one,
    // hence the std::max. With three results, a step on from index 2 clamps 3 back to 2.
    index_ = std::clamp(index_ + steps, 0, std::max(last, 0));
    _preButton->Show(index_ > 0);
    _backButton->Show(index_ < last);
    _resultTitle->Set(results_.empty() ? "" : results_[size_t(index_)].title);
    if (results_.empty()) return;
    const Result& result = results_[size_t(index_)];
    VenueRow row = venue_;
    row.rank = result.rank;
    row.point = result.point;
    row.prize = result.prize;
    _pubrankinfo->SetResult(row);
}

void VenueResults::OnClickRewardbtn() {
    // The popup gets its own copy, so it does not depend on results_, which Set refills.
    if (!results_.empty()) ui::ShowPlaceRewardPopup(std::make_shared<const Result>(results_[size_t(index_)]));
}

// --- The venue

bool PubInfoPopup::ShowPopup() {
    const auto* info =
        GetParam().GetObject<std::shared_ptr<const packets::P_PUB_Place_Detail_Info_RES>>("info");
    if (!info) return false;
    Set(**info);
    return InstantiatePopup::ShowPopup();
}

void PubInfoPopup::Set(const packets::P_PUB_Place_Detail_Info_RES& info) {
    using engine::Terms;
    const bool own = packets::int64(info.pub_user_no) == app::AccountManager::Instance()->placeID;
    _title->Set(info.pub_name);
    _addr->Set(Terms::Text("krv_locations") + " " + info.pub_addr + " " + info.pub_addr_detail);
    _phone->Set(Terms::Text("krv_qna") + " " + info.phone);
    _intro->Set(info.introduction);
    SetVenuePicture(_picture, packets::int64(info.pub_user_no), info.img);
    _month->Set(info, VenueKind::place_month, own);
    _week->Set(info, VenueKind::place_week, own);
}

// --- How a prize was shared

void ItemPlaceRewardInfo::Set(const packets::_s_place_detail_info_past_history& item) {
    constexpr engine::Color kOwn{231, 196, 0}, kOthers{255, 225, 225};
    const bool own = packets::int64(item.user_no) == app::AccountManager::Instance()->userNumber;
    for (const auto& text : {_rank, _Name, _point, _money}) text->SetColor(own ? kOwn : kOthers);
    _rank->Set(std::to_string(item.rank));
    _Name->Set(item.nick_name);
    _point->Set(item.point ? PointsText(item.point) : "-");
    _money->SetNumber(packets::int64(item.prize));
}

void PlaceRewardPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _shares->View().Init(0, this, &PlaceRewardPopup::OnGetItemByIndex);
    _shares->PageWanted.Add(this, &PlaceRewardPopup::Ask);
}

bool PlaceRewardPopup::ShowPopup() {
    const auto* info =
        GetParam().GetObject<std::shared_ptr<const packets::_s_place_rank_detail_info>>("info");
    if (!info) return false;
    // Ask reads schedule_, so it has to be stored before the call below.
    schedule_ = (*info)->schedule_id;
    _text_main->Set((*info)->title);
    _prize_text->Set(app::DisplayChipText(packets::int64((*info)->prize), app::MoneyType::None));
    _shares->Restart();
    Ask();
    return InstantiatePopup::ShowPopup();
}

// Asks for the shares of the account's own venue, whatever venue the result came from; this fits
// the reward button, which VenueResults shows for the own venue alone.
void PlaceRewardPopup::Ask() {
    const app::AccountManager& account = *app::AccountManager::Instance();
    packets::P_PUB_Place_Detail_Info_Past_History_REQ request;
    request.request_user_no = packets::uint64(account.userNumber);
    request.pub_user_no = packets::uint64(account.placeID);
    request.schedule_id = schedule_;
    const auto take = [this](const packets::P_PUB_Place_Detail_Info_Past_History_RES* reply) {
        if (reply && Succeeded(reply->err)) return ShowShares(reply->history_list);
        // A refusal also shows its error; a reply that is absent only marks the list as failed.
        if (reply) app::ShowError(reply->err, "PlaceRewardPopup");
        _shares->ShowFailure();
    };
    loading_.Restart(*this, session::AskInTurn(request, take));
}

void PlaceRewardPopup::ShowShares(const packets::List<packets::_s_place_detail_info_past_history>& shares) {
    // Stored before ShowRows, because the list fetches its rows from here by index. The request
    // names no page, so a reply replaces the rows instead of adding to them.
    _historylist = shares;
    _shares->ShowRows(_historylist.size(), false);
}

engine::Ref<engine::Object> PlaceRewardPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("ItemPlaceRewardInfo");
    row->SetName("item_share" + std::to_string(index));
    row->Get<ItemPlaceRewardInfo>()->Set(_historylist.at(size_t(index)));
    return row;
}

}  // namespace rankings
