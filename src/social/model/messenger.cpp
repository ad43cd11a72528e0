/*
 * Sends requests to the messenger service, puts their form fields together, reads message rows
 * from the replies and spreads word of news. A caller joins field lists with operator+ and passes
 * them to Ask, either with a handler or as a routine that waits for the answer. ToWire replaces
 * the quotation marks in what players write; MessagesOf and ConversationsOf bring them back.
 */
#include "social/model/messenger.h"

#include "app/account/account_manager.h"
#include "app/text/texts.h"

namespace social {
namespace {

constexpr std::string_view kQuotationMark = "潓";

// The pointer to member names the field that holds the player's text, so both kinds of rows share
// this loop.
template <class Row>
std::vector<Row> WithTexts(const app::FormReply& reply, std::string Row::*text) {
    std::vector<Row> rows = reply.List<Row>();
    for (Row& row : rows) row.*text = app::GetReplaceQuotationMarks(std::move(row.*text));
    return rows;
}

}  // namespace

void Ask(Messenger operation, app::FormFields fields, engine::Ref<engine::Tracked> owner,
         app::FormHandler handler) {
    app::PostFormAsPlayer(app::WebService::user, int(operation), std::move(fields), std::move(owner),
                          std::move(handler));
}

engine::Routine Ask(Messenger operation, app::FormFields fields, app::FormHandler take) {
    // Shared by the routine and the handler, so a reply that comes after the routine is gone still
    // writes to live memory.
    const auto answer = std::make_shared<std::optional<app::FormReply>>();
    Ask(operation, std::move(fields), app::AccountManager::Instance().Get(),
        [answer](const app::FormReply& reply) { *answer = reply; });
    co_await engine::Until([&answer] { return answer->has_value(); });
    take(**answer);
}

app::FormFields With(int64 user) { return {{"uno", std::to_string(user)}}; }

app::FormFields Page(int rows, int page) {
    return {{"page_rows", std::to_string(rows)}, {"page", std::to_string(page)}};
}

app::FormFields ByName(std::string keyword) {
    return {{"sort1", "N"}, {"sort2", "A"}, {"search", std::move(keyword)}};
}

std::string NumberList(const std::vector<int32>& numbers) {
    std::string text;
    for (const int32 number : numbers) text += std::to_string(number) + ',';
    return text;
}

app::FormFields operator+(app::FormFields fields, const app::FormFields& more) {
    fields.insert(fields.end(), more.begin(), more.end());
    return fields;
}

std::string ToWire(std::string text) {
    // Steps over the whole replacement, which is longer than one byte, so the search goes on
    // behind it.
    for (size_t at = 0; (at = text.find('"', at)) != text.npos; at += kQuotationMark.size())
        text.replace(at, 1, kQuotationMark);
    return text;
}

std::vector<UserMessageDetailInfo> MessagesOf(const app::FormReply& reply) {
    return WithTexts(reply, &UserMessageDetailInfo::_chat);
}

std::vector<UserMessageInfo> ConversationsOf(const app::FormReply& reply) {
    return WithTexts(reply, &UserMessageInfo::_lastChat);
}

bool TellOfNews(int64 from) {
    bool seen = false;
    // Listeners set seen through the reference and must do so during Raise, as it refers to a
    // local.
    NewsCame.Raise({from, seen});
    return seen;
}

}  // namespace social
