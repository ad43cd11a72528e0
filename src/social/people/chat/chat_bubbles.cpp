/*
 * Fills the bubbles of a conversation: texts, which open a web address when pressed, and gifts of
 * gold, which open the record of transfers with that player. UpdateInfo stores what a later press
 * needs, the address or the player's number, so it has to run before the press handlers are of
 * use. For a gift, gridItem_TransferChatItem picks the side and passes the data on.
 */
#include "social/people/chat/chat_bubbles.h"

#include "app/text/amounts.h"
#include "app/text/players.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "social/people/conversations/user_message_popup.h"
#include "ui/openers/people.h"

namespace social {
namespace {

// A time that can't be read leaves the label empty.
std::string BubbleTime(const std::string& sent) {
    const auto time = engine::ReadDate(sent);
    return time ? MessageTimeText(*time) : "";
}

std::string WithoutReturns(std::string text) {
    std::erase(text, '\r');
    return text;
}

}  // namespace

std::string UrlIn(std::string_view text) {
    std::string url;
    while (!text.empty()) {
        // Up to the next blank or line break, or all that is left when find_first_of gives npos.
        const std::string_view piece = text.substr(0, text.find_first_of(" \n"));
        // The extra 1 drops the separator. The last piece has none, so min keeps remove_prefix
        // within the text.
        text.remove_prefix(std::min(piece.size() + 1, text.size()));
        // npos is the largest size_t, so min picks the one that was found, or the earlier of two:
        // npos and 1 give 1, and the letter in front is cut off.
        if (const size_t at = std::min(piece.find("http://"), piece.find("https://")); at != piece.npos)
            url = piece.substr(at);
        else if (piece.starts_with("www."))  // "awww..." is none
            url = "http://" + std::string(piece);
    }
    // Nobody types these into an address.
    const auto is_strange = [](char letter) { return uint8_t(letter) < ' ' || letter == '\x7f'; };
    // A single control character drops the address, and an earlier one in the text isn't used
    // instead.
    return std::ranges::any_of(url, is_strange) ? "" : url;
}

void ChatItemInfo::UpdateInfo(const std::string& message, const std::string& time, const std::string& avatar,
                              bool isOnline, std::string_view frame_name,
                              packets::_e_client_label client_Label) {
    // The portrait is optional in a bubble; the other parts are required.
    if (_playerPortrait) {
        _playerPortrait->SetAvatar(avatar);
        _playerPortrait->SetFrame(frame_name);
    }
    _goOnline->Show(isOnline);
    _textMessage->Set(WithoutReturns(message));
    // Comes before the colour and the button, as both depend on whether there is an address.
    _strUrl = UrlIn(message);
    _textMessage->SetColor(engine::Styles::Color(_strUrl.empty() ? "ivory" : "#9fd0f2"));
    _btnMessage->SetTakesInput(!_strUrl.empty());
    _textRecvTime->Set(BubbleTime(time));
    app::SetHighlightPlayer_TMP(client_Label, "#ffffff", {}, _img_badge);
}

void ChatItemInfo::OnClickMessage() {
    if (!_strUrl.empty())
        orvane::OVWebView::ShowWebView(_strUrl, {}, orvane::WebViewDelegate([](orvane::WebState) {}));
}

void TransferChatItemInfo::UpdateInfo(int64 gold, const std::string& message, const std::string& time,
                                      int64 userNo) {
    _userNo = userNo;
    _textGold->Set(app::DisplayChipText(gold, app::MoneyType::Gold));
    _textMessage->Set(message);
    _textMessage->Show(!message.empty());
    _textRecvTime->Set(BubbleTime(time));
}

void TransferChatItemInfo::OnClickTradeRecord() { ui::ShowTransferRecordPopup(_userNo); }

void gridItem_TransferChatItem::UpdateInfo(const UserMessageDetailInfo& detailInfo, int64 userNo) {
    // With another value both sides stay as they were.
    if (detailInfo._my != 0 && detailInfo._my != 1) return;
    const bool own = detailInfo._my == 1;
    _myChatMessage->GetObject().SetActive(own);
    _anotherChatMessage->GetObject().SetActive(!own);
    (own ? _myChatMessage : _anotherChatMessage)
        ->UpdateInfo(detailInfo._gold, detailInfo._chat, detailInfo._lastRecvTime, userNo);
}

}  // namespace social
