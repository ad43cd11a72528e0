/*
 * Declares a tab that subscribes to tournaments by tag while visible and draws them from a
 * windowed list.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "lobby/model/windowed_list.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "studio/variant.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

// The online tournaments that carry one of an event's tags. It is subscribed to them while it is shown.
class LiveEvent_SatelliteTab : public engine::Component {
public:
    void SetTagListNo(std::string_view Tag);

    void OnCreated() override;
    void OnShown() override { Open(); }
    void OnHidden() override { Close(); }

private:
    void Open();
    void Close();
    void Request(int start, int end);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _mLoopListView;
    engine::Ref<ui::ListStatus> _status;
    // Parsed from the tag text and sent with each start request; if it is empty, Open does not
    // subscribe.
    packets::List<int32_t> _tagList;
    // Set by Open and cleared by Close, so that an end request is sent only after an opening that
    // subscribed.
    bool subscribed_ = false;
    lobby::WindowedList<packets::_s_list_info> _liveEventlists{
        *this, {.size = 40, .step = 10, .rest = 0.5}, [this](int start, int end) { Request(start, end); }};
    EXPOSE(LiveEvent_SatelliteTab, _mLoopListView, _status)
};

}  // namespace tournament
