// The letters that the service sends to a player, or a club to its members.
#pragma once

#include "app/config/form_post.h"
#include "net/packets/core/declarations.h"

namespace social {

struct InBoxMessage : packets::WebRecord {
    packets::int32 number{};
    std::string nickname;  // the sender's; empty for the service
    packets::int32 new_{};
    packets::int32 notificationID{};  // not 0: the service's own code, whose title and text aren't shown
    std::string title;
    std::string date;  // UTC

    bool Fields(packets::Archive& archive) {
        return archive("num", number) && archive("sender", nickname) && archive("new", new_) &&
               archive("c", notificationID) && archive("t", title) && archive("dt", date);
    }
};

// What an opened one says.
struct NoticeContent : packets::WebRecord {
    packets::int32 c{};
    std::string sender, t, b;

    bool Fields(packets::Archive& archive) {
        return archive("c", c) && archive("sender", sender) && archive("t", t) && archive("b", b);
    }
};

using NoticeOwner = engine::Ref<engine::Tracked>;
void ListNotices(NoticeOwner owner, std::function<void(const app::FormReply&)> done);
// The server marks it as read, and the badges follow.
void OpenNotice(int number, bool of_club, NoticeOwner owner, std::function<void(const NoticeContent&)> done);
// 0 deletes all that were read.
void DeleteNotice(int number, NoticeOwner owner, std::function<void()> done);

// The service has no name of its own.
std::string SenderOf(const std::string& nickname);

}  // namespace social
