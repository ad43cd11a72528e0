#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "social/model/records.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// A text of a conversation. A press opens the web address in it.
class ChatItemInfo : public engine::Component {
public:
    void UpdateInfo(const std::string& message, const std::string& time, const std::string& avatar,
                    bool isOnline, std::string_view frame_name, packets::_e_client_label client_Label);

private:
    void OnClickMessage();

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Widget> _goOnline;
    engine::Ref<engine::Text> _textRecvTime, _textMessage;
    engine::Ref<engine::Image> _img_badge;
    engine::Ref<engine::Control> _btnMessage;
    std::string _strUrl;
    EXPOSE(ChatItemInfo, _playerPortrait, _goOnline, _textRecvTime, _textMessage, _img_badge, _btnMessage,
           OnClickMessage)
};

// The last address in the text, ready to be opened; empty where there is none. Only web pages count.
std::string UrlIn(std::string_view text);

// A gift of gold, on the side of who sent it.
class TransferChatItemInfo : public engine::Component {
public:
    void UpdateInfo(int64 gold, const std::string& message, const std::string& time, int64 userNo);

private:
    void OnClickTradeRecord();

    engine::Ref<engine::Text> _textRecvTime, _textMessage, _textGold;
    int64 _userNo = 0;
    EXPOSE(TransferChatItemInfo, _textRecvTime, _textMessage, _textGold, OnClickTradeRecord)
};

class gridItem_TransferChatItem : public engine::Component {
public:
    void UpdateInfo(const UserMessageDetailInfo& detailInfo, int64 userNo);

private:
    engine::Ref<TransferChatItemInfo> _myChatMessage, _anotherChatMessage;
    EXPOSE(gridItem_TransferChatItem, _myChatMessage, _anotherChatMessage)
};

}  // namespace social
