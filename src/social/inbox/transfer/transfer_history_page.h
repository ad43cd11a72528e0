/*
 * Declares the inbox page of past transfers and the row it draws. The page owns the records; a row
 * gets one record at a time through Set and copies what it shows into its widgets.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/account.h"
#include "social/inbox/shell/inbox_page.h"
#include "social/inbox/shell/tag_choice.h"
#include "ui/widgets/parts/paged_list.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

class Item_Inbox_CoinTransferHistory : public engine::Component {
public:
    void Set(const packets::_s_transfer_history& record);

private:
    engine::Ref<ui::PlayerPortrait> _portrait;
    engine::Ref<engine::Text> _textNickname, _textAmount, _textFee, _textDate, _textTime;
    engine::Ref<engine::Image> _imageCurrency;
    EXPOSE(Item_Inbox_CoinTransferHistory, _portrait, _textNickname, _textAmount, _textFee, _textDate,
           _textTime, _imageCurrency)
};

// Gold and poker chips that went to and from other players.
class InBoxPage_TransferHistory : public InboxPage {
public:
    void OnCreated() override;
    void OnFirstRun() override;
    // Asks again for the chosen tag without emptying the list first.
    void Ask();

private:
    // Empties the list first, so that rows of the previous tag don't stand under the new one.
    void Load(int tag);
    void UpdateInfo(const packets::List<packets::_s_transfer_history>& list);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<TagChoice> _tagGroup;
    // What the list view draws from; its size and the number of rows shown must change together.
    packets::List<packets::_s_transfer_history> list_data;
    engine::RoutineSlot asking_;
    EXPOSE(InBoxPage_TransferHistory, _list, _tagGroup)
};

}  // namespace social
