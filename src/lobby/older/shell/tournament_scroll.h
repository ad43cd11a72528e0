/*
 * Declares the base of scrolling tournament lists. A derived panel supplies Ask and End for its
 * requests and hands its pushes to Take, which updates the entries and then the rows. One flag
 * tells whether the list runs, and it gates pushes, repeated stops and the question after a login.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "lobby/older/common/list_notice.h"
#include "lobby/older/common/subscriptions.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace lobby {

// A list of tournaments, one in a row, that the server pushes from StartUpdateList to StopUpdateList.
class TournamentScroll : public engine::Component {
public:
    virtual void StartUpdateList();
    void StopUpdateList();
    bool IsUpdateList() const { return _isUpdateList; }
    const WindowedList<packets::_s_list_info>& Entries() const { return _lists; }

    void OnCreated() override;
    void OnHidden() override { StopUpdateList(); }

protected:
    virtual void Ask(int start, int end) = 0;
    virtual void End() = 0;
    virtual engine::Ref<engine::Object> MakeRow(engine::ListView& list, const packets::_s_list_info* entry);

    template <class Push>
    void Take(const studio::QNVariant& bag) {
        // The bag must hold a Push under this key, or nothing happens.
        const Push* push = bag.GetObject<Push>("change_Info");
        // Listeners stay registered after a stop, so a late push can still arrive.
        if (!push || !_isUpdateList) return;
        _lists.Take(push->s_idx, push->e_idx, push->total_cnt, push->datas);
        ShowRows();
    }
    void StartAnew();  // with no rows

    engine::Ref<engine::ListView> _scroll;

private:
    void ShowRows();
    engine::Ref<engine::Object> OnFillItem(engine::ListView& list, int index);

    engine::Ref<engine::Text> _goNoTournamentText;
    ListNotice notice_;
    // Ask is looked up when the list calls it, so the request is the derived panel's.
    WindowedList<packets::_s_list_info> _lists{*this, kOlderWindow,
                                               [this](int start, int end) { Ask(start, end); }};
    bool _isUpdateList = false;
    EXPOSE(TournamentScroll, _scroll, _goNoTournamentText)
};

}  // namespace lobby
