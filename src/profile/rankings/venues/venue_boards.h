/*
 * Declares the cards of the venue rankings and the list that holds them. VenueBoards asks for the
 * rankings, keeps them in boards_ and fills an ItemPubInfo from one of them when the list wants a
 * row.
 */
#pragma once

#include "engine/core/routine.h"
#include "engine/ui/surface.h"
#include "net/packets/lobby/ranking/venues.h"
#include "ui/widgets/parts/paged_list.h"
#include "ui/widgets/portraits/pub_portrait.h"

namespace rankings {

// A ranking of venues that runs, with the venue that leads it.
class ItemPubInfo : public engine::Component {
public:
    void Set(const packets::_s_ranking_info& info);

private:
    bool IsOfVenues() const;
    void OnClickDetail();
    void OnClickHistory();
    void OnClickPlace();

    engine::Ref<engine::Surface> _ground;
    engine::Ref<engine::Text> _text_name, _text_rankname, _text_price, _text_pubname, _text_punpoint;
    engine::Ref<ui::PubPortrait> _img_pub;
    // A copy of what Set was given, so the clicks work without the list's data.
    packets::_s_ranking_info info_;
    engine::RoutineSlot detail_;
    EXPOSE(ItemPubInfo, _ground, _text_name, _text_rankname, _text_price, _text_pubname, _text_punpoint,
           _img_pub, OnClickDetail, OnClickHistory, OnClickPlace)
};

// Show loads from the server, while ShowBoards alone fills the list from the rankings given to it.
class VenueBoards : public engine::Component {
public:
    void Show();
    void ShowBoards(const packets::List<packets::_s_ranking_info>& boards);  // also for samples

    void OnCreated() override;

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _boards;
    std::vector<packets::_s_ranking_info> boards_;
    engine::RoutineSlot loading_;
    EXPOSE(VenueBoards, _boards)
};

}  // namespace rankings
