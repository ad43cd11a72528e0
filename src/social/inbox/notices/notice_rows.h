#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "social/inbox/notices/notice_service.h"
#include "ui/widgets/parts/expanding_row.h"

namespace social {

// A notice that opens in its place.
class Item_Inbox_Message : public ui::gridItem_ExpandBase {
public:
    void UpdateInfo(int itemIndex, const InBoxMessage& notice, std::function<void(int number)> on_read);

private:
    void OnClickOpen();
    void OnClickDelete();
    void SetOpen(bool is_new);

    engine::Ref<engine::Text> _textTitle, _textDate, _textFrom, text_contens;
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Object> _goNew;
    InBoxMessage notice_;
    std::function<void(int number)> on_read_;
    EXPOSE(Item_Inbox_Message, _textTitle, _textDate, _textFrom, text_contens, _icon, _goNew, OnClickOpen,
           OnClickDelete)
};

// A smaller row, which opens its notice in a popup. Lists of clubs use it too.
class gridItem_Inbox_MessageItem : public engine::Component {
public:
    void Set(const InBoxMessage& notice);

private:
    void OnClick();
    void SetOpen(bool is_new);

    engine::Ref<engine::Text> _textTitle, _textDate, _textFrom;
    engine::Ref<engine::Image> _icon;
    bool isLobbyInbox = true;  // else a club's
    InBoxMessage notice_;
    EXPOSE(gridItem_Inbox_MessageItem, _textTitle, _textDate, _textFrom, _icon, isLobbyInbox, OnClick)
};

}  // namespace social
