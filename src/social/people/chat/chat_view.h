#pragma once

#include "engine/lists/list_view.h"
#include "social/model/messenger.h"
#include "social/model/relations.h"
#include "social/people/chat/chat_log.h"

namespace social {

// A conversation as bubbles. It loads the last messages, earlier ones when it is pulled down, and newer ones
// as soon as the partner writes.
class ChatView : public engine::Component {
public:
    // How the partner's bubbles look. The service knows the latest picture.
    struct Partner {
        int64 user = 0;
        std::string picture, frame;
        bool online = false;
        int32 label = 0;
    };
    void Open(Partner partner);
    void Close();  // empty, and nothing on its way counts any more
    void Refresh();
    void ShowSample(Partner partner, const ChatLog::Messages& messages);

    const Partner& With() const { return partner_; }
    void SetOnline(bool online) { partner_.online = online; }
    bool Empty() const { return log_.All().empty(); }
    // As the player's own bubble, until the service sends it.
    void ShowOwn(std::string text);
    void DropOwn(const std::string& text);  // the service never will
    void DeleteAll();

    // Every page tells about the partner too: "nick", "img", "relation", "uid".
    engine::Event<const app::FormReply&> PartnerTold;
    engine::Event<const ChatLog::Messages&> LatestTold;  // up to now, as far as they weren't known
    engine::Event<> CountChanged;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { hidden_ = partner_.user != 0; }

private:
    enum class Wanted { Latest, Newer, Older };
    void AskFor(Wanted wanted);
    void OnPage(Wanted wanted, const app::FormReply& reply);
    void LoadOlder();
    void Retry() { Open(partner_); }
    void Redraw(std::optional<int> top);  // the message to begin with
    void ShowState(bool loading, bool failed);
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Widget> _goLoading, _goNoChat, _goFailed;
    int most_ = 1000;  // messages that are kept when earlier ones are loaded

    Partner partner_;
    ChatLog log_;
    bool hidden_ = false;  // since it was opened: nobody has told it of messages
    bool loading_older_ = false;
    int opened_ = 0;  // counts them: what another conversation brings is dropped
    int refreshed_ = 0;
    int spoken_ = 0;  // messages of the player's own
    EXPOSE(ChatView, _loopListView, _goLoading, _goNoChat, _goFailed, most_, Retry)
};

}  // namespace social
