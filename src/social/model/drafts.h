#pragma once

#include <map>
#include <string>
#include <vector>

#include "net/packets/core/types.h"
#include "social/model/records.h"
#include "studio/hook.h"
#include "studio/singleton.h"

namespace packets {
struct P_Chatting_Send_RES;
}

namespace social {

// What a text belongs to that is half written, or on its way.
struct Draft {
    enum class Kind {
        Message,
        Note,
        ToSupport,
        TagName,
        SentMessage,
        CutOffMessage,
        Comment,         // under a video
        Answer,          // to a comment
        ChangedComment,  // of his own
        Report,
    };
    Kind kind{};
    // The number of the player whom it goes to or is about, of the video or comment, or the tag's colour.
    packets::int64 of = 0;
    packets::int64 sent = 0;  // when, in the server's ticks

    auto operator<=>(const Draft&) const = default;
};

// Of the PC program: a table's window may end before the text is sent, so the lobby keeps it, and tells the
// windows. Each does nothing in the other's process.
inline studio::Hook<void(const Draft& draft, const std::string& text)> TellLobbyOfDraft{
    "PCTableNetworkManager.Draft"};
inline studio::Hook<void(const Draft& draft, const std::string& text)> TellWindowsOfDraft{
    "PCLobbyNetworkManager.Draft"};

// What the player has begun to write about or to others, until it is saved or has arrived.
class Drafts : public studio::QNMonoSingleton<Drafts> {
public:
    std::map<Draft, std::string> texts;  // none is empty

    void OnCreated() override;

    std::string Get(const Draft& draft) const {
        const auto found = texts.find(draft);
        return found == texts.end() ? std::string() : found->second;
    }
    void Set(const Draft& draft, const std::string& text) {
        if (text.empty())
            texts.erase(draft);
        else
            texts[draft] = text;
    }
    // Also in the program's other windows.
    void Keep(const Draft& draft, const std::string& text) {
        Set(draft, text);
        TellLobbyOfDraft(draft, text);
        TellWindowsOfDraft(draft, text);
    }
    // The server has this text now. What was written since stays.
    void Saved(const Draft& draft, const std::string& text) {
        if (!text.empty() && Get(draft) == text) Keep(draft, {});
    }
    // For a field that shows what the server has.
    std::string GetOr(const Draft& draft, const std::string& saved) {
        Saved(draft, saved);
        const std::string text = Get(draft);
        return text.empty() ? saved : text;
    }

    // --- Messages to a player
    void Send(packets::int64 player, const std::string& text);
    void OnAnswer(const packets::P_Chatting_Send_RES& reply);
    // It is a draft again.
    engine::Event<packets::int64, const std::string&> Refused;
    // What a lost link has swallowed is a draft again, unless the server has it. Takes each page of messages
    // that the server tells, as it tells none twice. Answers whether there was any.
    bool TakeBack(packets::int64 player, const std::vector<UserMessageDetailInfo>& page);

private:
    void OnLinkBack();
    void GiveBack(packets::int64 player, const std::string& text);
    EXPOSE(Drafts)
};

}  // namespace social
