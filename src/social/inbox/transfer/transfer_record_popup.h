/*
 * Declares the popup of gold records, the record as it is read from a reply, and the row that
 * shows it. The popup holds the records and hands them to rows one by one.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/core/declarations.h"
#include "social/inbox/shell/tag_choice.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/paged_list.h"

namespace social {

struct TransferRecordnfo : packets::WebRecord {
    std::string _userNick;
    // Compared with the values of E_SORT_TYPE to tell received gold from sent.
    packets::int32 _type{};
    // Carries no direction of its own; the row puts the sign in front according to _type.
    packets::int64 _gold{};
    std::string _time;  // UTC

    // Stops at the first field that fails, so the ones after it keep their defaults.
    bool Fields(packets::Archive& archive) {
        return archive("nick", _userNick) && archive("t", _type) && archive("i", _gold) &&
               archive("dt", _time);
    }
};

class gridItem_transferRecord : public engine::Component {
public:
    void UpdateInfo(const TransferRecordnfo& record);

private:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _textNickname, _textType, _textGold, _textDate;
    EXPOSE(gridItem_transferRecord, _icon, _textNickname, _textType, _textGold, _textDate)
};

// The gold that went between the player and another one, or all others.
class TransferRecordPopup : public ui::InstantiatePopup {
public:
    enum E_SORT_TYPE { All, Send, Received };  // as the server numbers them

    void OnCreated() override;
    bool ShowPopup() override;

private:
    void Fetch();
    engine::Ref<engine::Object> OnFillItem(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<TagChoice> _tags;
    std::vector<TransferRecordnfo> _recordList;
    // Number of the latest question; a reply that carries an older one is dropped.
    int asked_ = 0;
    EXPOSE(TransferRecordPopup, _list, _tags)
};

}  // namespace social
