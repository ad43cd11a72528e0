#pragma once

#include "profile/rankings/venues/item_pub_rank_info.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// A venue's results of one kind, by the week or the month: one at a time, the newest first.
class VenueResults : public engine::Component {
public:
    using Result = packets::_s_place_rank_detail_info;

    // The player's own venue also says how its prize was shared.
    void Set(const packets::P_PUB_Place_Detail_Info_RES& venue, VenueKind kind, bool own);

private:
    void Go(int steps);
    void OnClickPrebtn() { Go(-1); }
    void OnClickBackbtn() { Go(1); }
    void OnClickRewardbtn();

    engine::Ref<engine::Text> _resultTitle;
    engine::Ref<ItemPubRankInfo> _pubrankinfo;
    engine::Ref<engine::Widget> _preButton, _backButton, _rewardButton, _noResult;
    VenueRow venue_;
    std::vector<Result> results_;
    int index_ = 0;
    EXPOSE(VenueResults, _resultTitle, _pubrankinfo, _preButton, _backButton, _rewardButton, _noResult,
           OnClickPrebtn, OnClickBackbtn, OnClickRewardbtn)
};

// A venue: where it is, what it says of itself, and how it did.
class PubInfoPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void Set(const packets::P_PUB_Place_Detail_Info_RES& info);

    engine::Ref<engine::Text> _title, _addr, _phone, _intro;
    engine::Ref<ui::PubPortrait> _picture;
    engine::Ref<VenueResults> _month, _week;
    EXPOSE(PubInfoPopup, _title, _addr, _phone, _intro, _picture, _month, _week)
};

// One player's share of a venue's prize.
class ItemPlaceRewardInfo : public engine::Component {
public:
    void Set(const packets::_s_place_detail_info_past_history& item);

private:
    engine::Ref<engine::Text> _rank, _Name, _point, _money;
    EXPOSE(ItemPlaceRewardInfo, _rank, _Name, _point, _money)
};

// How a prize of the player's own venue went to its players.
class PlaceRewardPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ShowShares(
        const packets::List<packets::_s_place_detail_info_past_history>& shares);  // also for samples

    void OnCreated() override;

private:
    void Ask();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::Text> _text_main, _prize_text;
    engine::Ref<ui::PagedList> _shares;
    packets::uint64 schedule_ = 0;
    std::vector<packets::_s_place_detail_info_past_history> _historylist;
    engine::RoutineSlot loading_;
    EXPOSE(PlaceRewardPopup, _text_main, _prize_text, _shares)
};

}  // namespace rankings
