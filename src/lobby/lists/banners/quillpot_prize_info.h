#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/ring/jackpots.h"

namespace lobby {

// One group of tables, and its share of the jackpot.
class Item_QuillpotPrizeInfo : public engine::Component {
public:
    void SetInfo(const packets::_s_group_jackpot_prize_info& group, int64_t accumulated);

private:
    engine::Ref<engine::Text> _text_group, _text_prize;
    EXPOSE(Item_QuillpotPrizeInfo, _text_group, _text_prize)
};

// What the all-in-or-fold jackpot pays in each group of tables. No screen holds it.
class AOF_QuillpotPrizeInfo_Container : public engine::Component {
public:
    void UpdateInfo(packets::_e_si_no siNo);
    void GetQuillpotPrizeInfos();
    void OnClose() { GetObject().SetActive(false); }

    void OnCreated() override;

private:
    void OnReply(const packets::P_RingGame_Jackpot_Prize_Info_RES& reply);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _looplistView;
    packets::_e_si_no _siNo = packets::_e_si_no::HO_AOF;
    int64_t _accumulate_prize = 0;
    std::vector<packets::_s_group_jackpot_prize_info> _list_info;
    EXPOSE(AOF_QuillpotPrizeInfo_Container, _looplistView)
};

}  // namespace lobby
