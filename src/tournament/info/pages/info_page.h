#pragma once

#include "engine/core/component.h"
#include "engine/lists/swipe_pager.h"
#include "net/session/send.h"
#include "studio/variant.h"
#include "tournament/info/pages/info_host.h"
#include "ui/widgets/parts/list_status.h"

namespace session {
struct Arrival;
}

namespace tournament {

// The server forgets its streams with the link. They can be started again when this has come.
bool IsAcceptedLogin(const session::Arrival& arrival);

// Something that follows one of the lobby server's streams while it is shown: it starts the stream when it
// appears, starts it again after a reconnect and in another language, and ends it when it is hidden. A
// ListStatus named _status in its layout says when nothing comes, and lets the player start it once more.
class StreamView : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    // Starts the stream from its beginning. Answers false when there is nothing to show yet.
    virtual bool Begin() = 0;
    virtual void Req_End() {}
    // Asks again for what the server has forgotten with the link, or tells in another language now.
    virtual void Resume() { Begin(); }
    bool Streaming() const { return streaming_; }
    void Came();  // something of it, and the view shows that now

    // The record under that key of a signal's bag, if it is about this tournament and the stream runs.
    template <class Record>
    const Record* RecordOf(const studio::QNVariant& bag, const char* key, int32 tournament) const {
        const Record* record = bag.GetObject<Record>(key);
        return streaming_ && record && record->tour_no == tournament ? record : nullptr;
    }

private:
    void Start();

    engine::Ref<ui::ListStatus> _status;
    bool streaming_ = false;
    EXPOSE(StreamView, _status)
};

// One of a tournament's five pages. They fill their parent, from 540 to 720 units wide, and begin hidden.
class InfoPage : public StreamView {
public:
    // Hides the page: it shows the host's tournament from its next OnPage on. The host lies above the page.
    void Init(const InfoHost& host);
    void OnPage() { GetObject().SetActive(true); }
    void Close() { GetObject().SetActive(false); }

    void OnFrame() override;

    // Each StreamView is shown when the pager sets off for it, and hidden when the pager has reached another.
    static void FollowPager(engine::SwipePager& pager);

protected:
    virtual void Req_info() = 0;
    virtual void Forget() {}      // what it knows of the host's former tournament
    virtual void OnProgress() {}  // the host's level or state is another one
    InfoSubject Subject() const { return host_ ? host_->Subject() : InfoSubject(); }

    // The overlay would take a list that has rows from under the player's finger.
    template <class Request>
    void AskForRows(Request request, int start, int end, bool has_rows) const {
        request.tour_no = tournamentID;
        request.s_idx = start;
        request.e_idx = end;
        has_rows ? session::SendQuietly(request) : session::Send(request);
    }
    template <class EndRequest>
    void EndStream() const {
        EndRequest request;
        request.tour_no = tournamentID;
        session::SendQuietly(request);
    }

    int32 tournamentID = -1;  // whose stream was started last

private:
    bool Begin() final;

    const InfoHost* host_ = nullptr;
    std::pair<int32, State> progress_{-1, State::Unknown};
    EXPOSE(InfoPage)
};

}  // namespace tournament
