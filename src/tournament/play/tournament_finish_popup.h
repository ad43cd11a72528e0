/*
 * Everything this popup shows or demands follows from one stored reward: its bounty picks the
 * first page, and its entry counts decide whether a re-entry is offered and so whether the player
 * has to answer.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "table/screen/table_popup_base.h"
#include "table/screen/table_popup_controller.h"

namespace tournament {

// For a player who is out while places aren't settled yet: the bounties won, then the offer of a re-entry.
class TournamentFinishPopup : public table::TablePopupBase {
public:
    void OnClickNext() { ShowReEntryPage(); }
    void OnClickConfirm();
    void OnClickWatching();
    void OnClickToLobby();
    void OnClickClose() { OnClickToLobby(); }
    // The order matters: IsReEntry reads through _info, which is empty until Fill has set it.
    bool MustAnswer() const override { return _info && IsReEntry() && !IsAnswered(); }
    // Back means watching, unlike OnClickClose, which leaves for the lobby.
    void OnBackKey() override { OnClickWatching(); }

private:
    bool Fill() override;
    void ShowBountyPage();
    void ShowReEntryPage();
    void ShowPage(engine::Ref<engine::Object> page);
    // With re_entry_cnt 2, the entries 1 and 2 can each be followed by another, but entry 3 can't.
    // The caller must make sure that _info is set.
    bool IsReEntry() const { return _info->entry_no <= _info->re_entry_cnt; }

    engine::Ref<engine::Object> _goEnableReEntry, _goDisableReEntry, _goCheckBountyMoney, group_ReEntry,
        group_HoldemPub;
    engine::Ref<engine::Image> _imageCurrency, _imageBountyCurrency;
    engine::Ref<engine::Text> _textBuyInFee, _textReEntryCount, text_HoldemPubTicketName, _text_TotalMoney;
    table::TablePopupController::Reward _info;
    EXPOSE(TournamentFinishPopup, _goEnableReEntry, _goDisableReEntry, _goCheckBountyMoney, group_ReEntry,
           group_HoldemPub, _imageCurrency, _imageBountyCurrency, _textBuyInFee, _textReEntryCount,
           text_HoldemPubTicketName, _text_TotalMoney, OnClickNext, OnClickConfirm, OnClickWatching,
           OnClickToLobby, OnClickClose)
};

}  // namespace tournament
