/*
 * Fills the people, chat and message popups with invented players, so that their layout can be
 * looked at without an answer from a server. Each sample opens its popup and then hands it data:
 * for the lists through a delayed fill that searches below the popup controller's object, for the
 * two chats through a direct call right after opening. People and conversations come from the same
 * table, so person 3 in a friend list is also the partner in conversation 3.
 */
#include "social/people/samples.h"
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "social/people/chat/friend_chat_popup.h"
#include "social/people/chat/user_message_detail_popup.h"
#include "social/people/conversations/conversation_list.h"
#include "social/people/friends/people_list.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace social {
namespace {

// Counts back from the current UTC time and cuts to whole seconds: 0.1 hours become 360 seconds,
// so the text names the moment six minutes ago. The samples therefore keep their age whenever they
// are shown.
std::string Ago(double hours) {
    const auto passed = std::chrono::seconds(int64(hours * 3600));
    return engine::DateText(app::GetCurrentUTCTime() - passed, "yyyy-MM-dd HH:mm:ss");
}

struct Sample {
    const char* name;
    const char* country;
    int level, label, relation, online, unread;
    double hours_ago;
    const char* text;
};
// The rows stretch the layout on purpose-made extremes: a very long nickname, several scripts, an
// emoji, 120 unread messages, markup and backslashes in a text, and one blocked player. A row's
// position gives its user number and picture, so a row put in the middle renumbers those after it.
constexpr Sample kPeople[] = {
    {"Riverstone", "KR", 42, 2, kFollowed, 1, 2, 0.1, "The Friday tournament starts at nine. Are you in?"},
    {"달빛사냥꾼의그림자", "KR", 17, 1, kFollowed, 0, 0, 9, "안녕하세요! 이따 테이블에서 봬요 😀"},
    {"夜の椿", "JP", 23, 1, kStranger, 0, 120, 30, "リバーまで分かりませんよ。"},
    {"竹林七賢", "TW", 61, 3, kFollowed, 1, 0, 80, "待會兒牌桌見！"},
    {"AVeryLongNickname_WithNumbers_2049", "GB", 188, 1, kStranger, 0, 0, 300,
     "<b>\"Quotes\"</b> & back\\slashes stay as they are"},
    {"Old Tom", "US", 34, 1, kBlocked, 0, 0, 2000, "…"},
};

ChatLog::Messages SampleMessages() {
    // The counter lives in the lambda, hence mutable. Any gold other than 0 turns the message into
    // a transfer: the third one below has 2'500'000 and an empty text.
    auto say = [number = 0](int own, double hours_ago, std::string text, int64 gold = 0) mutable {
        return UserMessageDetailInfo{
            ._seq = ++number,
            ._my = own,
            ._type = gold ? UserMessageDetailInfo::kTransfer : UserMessageDetailInfo::kText,
            ._chat = std::move(text),
            ._lastRecvTime = Ago(hours_ago),
            ._gold = gold};
    };
    // A braced list is evaluated from left to right, so the messages get the numbers 1 to 7 in the
    // order written here, which runs from the oldest, 50 hours ago, to the newest.
    return {say(0, 50, "That river card! I still can't believe it."),
            say(1, 49, "Sorry! Rematch tonight? 😀"),
            say(0, 30, "", 2'500'000),
            say(1, 29,
                "Thank you, that is very kind of you. I will pay it back as soon as "
                "I have won something, which may take a while."),
            say(0, 1, "안녕하세요! 이따 테이블에서 봬요. 저도 어제 같은 핸드를 폴드했어요."),
            say(1, 0.9, "<b>\"ok\"</b> \\o/"),
            say(0, 0.1, "The Friday tournament: www.example.com/friday")};
}

// The opener is captured by reference and called only when the sample is run, so it has to be an
// object that lives on, not one built for this call. The fill function is a plain pointer and is
// copied.
ui::PopupSample SampleOf(const char* screen, const ui::Opener<>& open, void (*fill)(engine::Object&)) {
    return {screen, [&open, fill] {
                commands::ClientHost::Instance();  // the popup asks, although nobody answers
                open();
                const auto popups = ui::PopupManager::Instance()->GetPopupController();
                // The lists are filled a moment after opening, and through the controller's
                // object, so the fill reaches every matching list below it and needn't know the
                // popup's class.
                popups->After(0.1, [popups, fill] { fill(popups->GetObject()); });
            }};
}

const ui::PopupSample people_samples[] = {
    SampleOf("FriendListPopup", ui::ShowFriendPopup, ShowSamplePeople),
    SampleOf("FriendSearchPopup", ui::ShowFriendSearchPopup, ShowSamplePeople),
    SampleOf("BlackListPopup", ui::ShowBlacklistPopup, ShowSamplePeople),
    SampleOf("UserListPopup", ui::ShowUserListPopup, ShowSamplePeople),
    SampleOf("UserMessagePopup", ui::ShowUserMessagePopup, ShowSampleConversations),
    {"FriendChatPopup",
     [] {
         commands::ClientHost::Instance();
         ui::ShowFriendChatPopup(std::make_shared<const UserListInfo>());
         // No delay here: the popup is looked up by its class as soon as the opener returns, so it
         // must exist by then. The partner is the first row of the table.
         ui::PopupManager::Instance()->Find<FriendChatPopup>()->ShowSample(SamplePeople().front(),
                                                                           SampleMessages());
     }},
    {"UserMessageDetailPopup",
     [] {
         commands::ClientHost::Instance();
         ui::ShowUserMessageDetailPopup(1, 2);
         const auto popup = ui::PopupManager::Instance()->Find<UserMessageDetailPopup>();
         popup->GetObject().GetBelow<ChatView>()->ShowSample({.user = 1}, SampleMessages());
     }},
    {"ProfileTagPopup", [] { commands::ClientHost::Instance(), ui::ShowTagPopup(7); }},
    {"ReportPopup", [] { ui::ShowReportPopup(7, "AVeryLongNickname_WithNumbers_2049"); }},
};

}  // namespace

std::vector<UserListInfo> SamplePeople() {
    std::vector<UserListInfo> people;
    // The size is read before the new entry goes in, so the first person gets number 1 and
    // avata_001.png, the sixth number 6 and avata_006.png.
    for (const Sample& one : kPeople)
        people.push_back({._userNo = int32(people.size() + 1),
                          ._level = one.level,
                          ._userNick = one.name,
                          ._countrycode = one.country,
                          ._imagePic = fmt::format("avata_{:03}.png", people.size() + 1),
                          ._relation = one.relation,
                          ._isOnline = one.online,
                          ._st = one.label,
                          ._newCount = one.unread,
                          ._lastLoginTime = Ago(one.hours_ago)});
    return people;
}

void ShowSamplePeople(engine::Object& screen) {
    for (const auto& list : screen.GetAllBelow<PeopleList>()) list->ShowSample(SamplePeople());
}

void ShowSampleConversations(engine::Object& screen) {
    std::vector<UserMessageInfo> conversations;
    // Chat and user number are the same here, and match the user numbers of SamplePeople. The
    // row's text becomes the last message, and its age the time of that message.
    for (const Sample& one : kPeople)
        conversations.push_back({._chatNo = int32(conversations.size() + 1),
                                 ._userNo = int32(conversations.size() + 1),
                                 ._newCount = one.unread,
                                 ._lastChat = one.text,
                                 ._lastRecvTime = Ago(one.hours_ago),
                                 ._imagePic = fmt::format("avata_{:03}.png", conversations.size() + 1),
                                 ._userNick = one.name,
                                 ._relation = one.relation,
                                 ._st = one.label,
                                 ._level = one.level,
                                 ._isOnline = one.online,
                                 ._country = one.country});
    for (const auto& list : screen.GetAllBelow<ConversationList>()) list->ShowSample(conversations);
}

}  // namespace social
