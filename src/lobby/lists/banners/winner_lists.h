// The lists of those who have won a jackpot, which come from the jackpot-history service.
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"
#include "net/packets/web/jackpots.h"

namespace lobby {

// What both lists share: one request at a time, and saying that they load, are empty or have failed.
class JackpotWinnerList : public engine::Component {
public:
    // Asks for what comes next: the first page, or the one after those that have arrived.
    virtual void RefreshJackpotUserList() = 0;

    void OnCreated() override;
    void OnHidden() override { request_.Stop(); }

protected:
    void Restart(packets::_e_si_no game);
    // The request's callback ends with ShowRows. A request that ends without it has failed.
    void Load(engine::Routine request);
    void ShowRows(size_t count);
    bool IsLoading() const { return state_ == State::Loading; }
    virtual engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index) = 0;

    enum class State { Loading, Loaded, Failed };
    State state_ = State::Loaded;
    engine::Ref<engine::ListView> _loopListView;
    packets::_e_si_no _curSiNo = packets::_e_si_no::HO_AOF;

private:
    engine::Routine Await(engine::Routine request);
    void SetState(State state);

    engine::Ref<engine::Object> _obj_loading, _obj_noList, _obj_failed;
    engine::RoutineSlot request_;
    EXPOSE(JackpotWinnerList, _loopListView, _obj_loading, _obj_noList, _obj_failed, RefreshJackpotUserList)
};

// Twenty at a time. Pulling the list past its end, or turning the wheel there, loads the next ones.
class AOF_JackpotUserList_Container : public JackpotWinnerList {
public:
    void OnPage(packets::_e_si_no curSiNo, int search_type);
    void RefreshJackpotUserList() override;

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnReply(const packets::KRV_JACKPOT_USER_LIST_RES& reply);
    void MarkNewest();
    void LoadMore();
    bool IsPulledFarEnough() const;
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index) override;

    engine::Ref<engine::Text> _text_more;
    std::vector<packets::JACKPOT_USER_INFO> _userinfo_list;
    int _page = 0;  // the last one that has arrived
    bool has_more_ = false;
    int _search_type = 1;
    int newIndex = 0;  // the order number of the win that is marked as new
    EXPOSE(AOF_JackpotUserList_Container, _text_more)
};

// All in one request.
class BBJ_JackpotUserList_Container : public JackpotWinnerList {
public:
    void OnPage(packets::_e_si_no curSiNo);
    void RefreshJackpotUserList() override;

private:
    void MarkNewest();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index) override;

    std::vector<packets::BBJ_JACKPOT_USER_INFO> _userinfo_list;
    std::optional<int> new_stage_;
    EXPOSE(BBJ_JackpotUserList_Container)
};

}  // namespace lobby
