/*
 * Lists what each group of tables would get from the jackpot of one game. UpdateInfo stores the
 * game, empties the list and sends a request; OnReply keeps the sum and the groups of that game,
 * and the list view then asks OnGetItemByIndex for its rows. The rows read _list_info and
 * _accumulate_prize, so both must be filled before the count is set.
 */
#include "lobby/lists/banners/quillpot_prize_info.h"

#include "app/text/amounts.h"
#include "app/text/errors.h"
#include "net/session/send.h"

namespace lobby {

void Item_QuillpotPrizeInfo::SetInfo(const packets::_s_group_jackpot_prize_info& group, int64_t accumulated) {
    _text_group->Set(group.group_name);
    _text_prize->Set(app::DisplayChipPirzeText(app::Calc_jackpot_prize(group.prize_rate, accumulated),
                                               app::GetMoneyType(group.si_no), true, false));
}

void AOF_QuillpotPrizeInfo_Container::OnCreated() {
    _looplistView->Init(0, this, &AOF_QuillpotPrizeInfo_Container::OnGetItemByIndex);
}

void AOF_QuillpotPrizeInfo_Container::UpdateInfo(packets::_e_si_no siNo) {
    GetObject().SetActive(true);
    // Set before the request goes out, because the request names no game and OnReply filters by
    // this field. The count of 0 takes away the rows of the game shown before while the reply is
    // awaited.
    _siNo = siNo;
    _looplistView->SetCount(0);
    GetQuillpotPrizeInfos();
}

void AOF_QuillpotPrizeInfo_Container::GetQuillpotPrizeInfos() {
    session::Send(packets::P_RingGame_Jackpot_Prize_Info_REQ(), this,
                  &AOF_QuillpotPrizeInfo_Container::OnReply);
}

// It also hears the replies that others asked for, so each one replaces the list.
void AOF_QuillpotPrizeInfo_Container::OnReply(const packets::P_RingGame_Jackpot_Prize_Info_RES& reply) {
    // On an error the sum and the list stay as they were.
    if (app::ShowError(reply.errCd, GetClass().Name())) return;
    for (const auto& sum : reply.accumulate_info_list)
        if (sum.si_no == _siNo) _accumulate_prize = sum.prize;
    _list_info = reply.group_info_list;
    std::erase_if(_list_info, [this](const auto& group) { return group.si_no != _siNo; });
    _looplistView->SetCount(int(_list_info.size()), false, true);
}

engine::Ref<engine::Object> AOF_QuillpotPrizeInfo_Container::OnGetItemByIndex(engine::ListView& list,
                                                                              int index) {
    const auto row = list.NewRow("Item_QuillpotPrizeInfo");
    // The index is not checked here: it is in range as long as the view's count equals the size of
    // _list_info.
    row->Get<Item_QuillpotPrizeInfo>()->SetInfo(_list_info[size_t(index)], _accumulate_prize);
    return row;
}

}  // namespace lobby
