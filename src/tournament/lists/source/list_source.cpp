#include "tournament/lists/source/list_source.h"

#include <map>

#include "engine/core/world.h"
#include "lobby/model/after_login.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/send.h"
#include "studio/singleton.h"
#include "tournament/model/reply_gate.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

constexpr double kListPatience = 10;  // seconds for a list, and between two of its pieces

void NoteBackgrounds(const ListEntries& open) {
    packets::List<packets::_s_mtt_list_info> records;
    for (const mtt_list_totalInfo& entry : open) records.push_back(*entry.listInfo_normal);
    TournamentManager::Instance()->Init_MTT_BG_FileName_Dic(records);
}

}  // namespace

// Pieces don't say which request they answer, and the session has one handler for each kind of reply. But the
// pieces of one list come in a row. So they are joined here, whoever asked, and all readers get whole lists.
class ListFeed : public studio::QNMonoSingleton<ListFeed> {
public:
    using Kind = ListSource::Kind;

    // Quietly: without the waiting overlay, and nobody is told of a refusal.
    void Ask(Kind kind, bool quietly);
    engine::Event<Kind, const ListEntries*> Finished;  // null when it failed

    void OnCreated() override {
        lobby::AfterEachLogin(*this, [this] { joining_.clear(); });
    }

private:
    struct Joining {
        ListEntries entries;
        bool broken = false;  // a piece is missing, so the rest is no list
        double last_piece = 0;
        bool quietly = false;
    };
    template <class Request, class Reply>
    void Fetch(Kind kind);
    template <class Reply>
    void Take(Kind kind, const Reply* piece);

    std::map<Kind, Joining> joining_;
    EXPOSE(ListFeed)
};

void ListFeed::Ask(Kind kind, bool quietly) {
    using namespace packets;
    static constexpr void (ListFeed::*kFetches[3][2])(Kind) = {
        {&ListFeed::Fetch<P_MTT_KRV_Lists_Start_REQ, P_MTT_KRV_Lists_Start_RES>,
         &ListFeed::Fetch<P_MTT_KRV_Poker_Chip_Lists_Start_REQ, P_MTT_KRV_Poker_Chip_Lists_Start_RES>},
        {&ListFeed::Fetch<P_MTT_KRV_MY_Lists_Start_REQ, P_MTT_KRV_MY_Lists_Start_RES>,
         &ListFeed::Fetch<P_MTT_KRV_Poker_Chip_MY_Lists_Start_REQ, P_MTT_KRV_Poker_Chip_MY_Lists_Start_RES>},
        {&ListFeed::Fetch<P_MTT_KRV_Result_Lists_Start_REQ, P_MTT_KRV_Result_Lists_Start_RES>,
         &ListFeed::Fetch<P_MTT_KRV_Poker_Chip_Result_Lists_Start_REQ,
                          P_MTT_KRV_Poker_Chip_Result_Lists_Start_RES>}};

    // The end of such a list won't come any more.
    Joining& joining = joining_[kind];
    if (joining.broken || engine::World::Get().clock.RealTime() - joining.last_piece >= kListPatience)
        joining = {};
    joining.quietly = quietly;
    (this->*kFetches[int(kind.list)][kind.poker_chips])(kind);
}

template <class Request, class Reply>
void ListFeed::Fetch(Kind kind) {
    Request request;
    if constexpr (requires { request.mtt_list; })
        request.mtt_list = TournamentManager::Instance()->GetRegistTourNoList();
    const auto take = [this, kind](const Reply* piece) { Take(kind, piece); };
    session::Send(request, this, take, joining_[kind].quietly);
}

template <class Reply>
void ListFeed::Take(Kind kind, const Reply* piece) {
    const auto is_last = [](const auto& reply) {
        if constexpr (requires { reply.last; })
            return reply.last;
        else
            return reply.result_list_last;
    };
    Joining& joining = joining_[kind];
    const bool last = piece && is_last(*piece);
    if (joining.broken) {
        joining.broken = !last;
        return;
    }
    if (!piece || !(joining.quietly ? Succeeded(piece->errCd) : Accepted(*piece))) {
        joining = {.broken = !last};
        return Finished.Raise(kind, nullptr);
    }
    joining.last_piece = engine::World::Get().clock.RealTime();
    for (const auto& record : piece->datas) joining.entries.emplace_back(record);
    if (!last) return;
    const ListEntries whole = std::exchange(joining.entries, {});
    if (kind.list == ListType::Normal) NoteBackgrounds(whole);
    Finished.Raise(kind, &whole);
}

// --- A reader

void ListSource::Load(ListType list, bool poker_chips, bool quietly) {
    const Kind kind{list, poker_chips};
    if (wanted_ != kind) Close();
    const bool refreshes = has_list_;  // of which he sees nothing
    wanted_ = kind;
    Listen();
    StopWaiting();
    const auto give_up = [this] {
        patience_ = 0;
        done_(false);
    };
    patience_ = owner_.After(kListPatience, give_up, engine::CallClock::Real);
    ListFeed::Instance()->Ask(kind, quietly || refreshes);
}

void ListSource::Close() {
    StopWaiting();
    wanted_.reset();
    entries_.clear();
    has_list_ = false;
}

void ListSource::Listen() {
    if (std::exchange(listens_, true)) return;
    ListFeed::Instance()->Finished.Add(&owner_, [this](Kind kind, const ListEntries* entries) {
        if (kind == wanted_) Finish(entries);
    });
    // The login's own command has to run first: it brings the player's registrations.
    lobby::AfterEachLogin(owner_, [this] {
        owner_.After(0.5, [this] {
            if (wanted_) Load(wanted_->list, wanted_->poker_chips);
        });
    });
}

void ListSource::Finish(const ListEntries* entries) {
    if (!entries && !IsLoading()) return;  // another screen's request
    StopWaiting();
    if (entries) {
        entries_ = *entries;
        has_list_ = true;
    }
    done_(entries != nullptr);
}

void ListSource::StopWaiting() {
    if (patience_) owner_.CancelCall(std::exchange(patience_, 0));
}

}  // namespace tournament
