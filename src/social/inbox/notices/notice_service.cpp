/*
 * Lists, opens and deletes notices by posting forms to the web service. Replies come back through
 * the caller's `done`, which OpenNotice and DeleteNotice call only on success. These two then ask
 * the lobby server to count again, which updates the badges.
 */
#include "social/inbox/notices/notice_service.h"

#include "engine/content/terms.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/send.h"

namespace social {
namespace {

enum Operation { kList = 11, kOpen = 12, kDelete = 13 };

void CountAgain() { session::SendQuietly(packets::P_InBox_Cnt_REQ_V2()); }

}  // namespace

void ListNotices(NoticeOwner owner, std::function<void(const app::FormReply&)> done) {
    app::PostFormAsPlayer(app::WebService::inbox, kList, {{"page_rows", "100"}, {"page", "1"}}, owner,
                          std::move(done));
}

void OpenNotice(int number, bool of_club, NoticeOwner owner, std::function<void(const NoticeContent&)> done) {
    app::PostFormAsPlayer(of_club ? app::WebService::club : app::WebService::inbox, kOpen,
                          {{"num", std::to_string(number)}}, owner, [=](const app::FormReply& reply) {
                              // Without a reply `done` isn't called, so the caller's notice stays
                              // marked as new.
                              if (!reply) return;
                              auto content = reply.As<NoticeContent>();
                              // A coded notice loses its title and text here but keeps its sender,
                              // so callers must cope with an empty `b`.
                              if (content.c != 0) content.t = content.b = "";
                              done(content);
                              // Only the inbox's own notices lead to a new count; a club's don't.
                              if (!of_club) CountAgain();
                          });
}

void DeleteNotice(int number, NoticeOwner owner, std::function<void()> done) {
    app::PostFormAsPlayer(app::WebService::inbox, kDelete, {{"num", std::to_string(number)}}, owner,
                          [=](const app::FormReply& reply) {
                              if (!reply) return;
                              done();
                              CountAgain();
                          });
}

std::string SenderOf(const std::string& nickname) {
    return nickname.empty() ? engine::Terms::Text("common_tqnpoker") : nickname;
}

}  // namespace social
