#include "table/commands/way_back.h"

#include "app/lives.h"
#include "commands/boxes.h"
#include "lobby/model/return_to_tables.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "studio/singleton.h"
#include "table/model/lost_link.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_controller.h"

namespace table {
namespace {

using session::Loss;
using session::TableDataInfo;

std::optional<int64> KeyOf(const TableDataInfo& table) {
    const int32 tournament = table._tournamentNumber;
    if (tournament == 0) return session::NetworkManager::Instance()->tables.OtherKeyOf(table, 0);
    return PcLobby ? PcLobby->FindTournamentTable(tournament)
                   : TableInfoManager::Instance()->GetGCKeyByTourNumber(tournament);
}

// It is still open if the server didn't let him leave. And a tournament's call may have brought him there.
void GoBack(const TableDataInfo& table) {
    if (!IsPlayerAt(table)) return OpenAgain(table);
    if (const auto key = KeyOf(table)) session::TableViews->GoToTable(*key);
}

// Several may go at once. One question speaks for all of them, and its "yes" leads back to each.
class LostTables : public studio::QNMonoSingleton<LostTables> {
public:
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] {
            lost_.clear();
            CloseQuestion();
        });
    }

    void Add(TableDataInfo way, Loss loss, bool may_sit) {
        // No two boxes about the same seat.
        const auto seat = session::Wish::Tournament(way._tournamentNumber);
        if (auto* call = tournament::TournamentManager::Instance()->FindSeatCall(seat)) call->offered = true;
        lost_.push_back({std::move(way), loss, may_sit});
        CloseQuestion();
    }

    // There is nothing left to ask once he is there. At first the lost table is still closing. After a lost
    // link, the server names the seats that he still has.
    void OnFrame() override {
        if (lost_.empty()) return;
        std::erase_if(lost_, [](Lost& table) {
            const bool is_there = IsPlayerAt(table.way);
            table.has_closed |= !is_there;
            const bool is_named = table.way.has_seat && table.link != session::NetworkManager::link_number;
            return is_named || (table.has_closed && is_there);
        });
        // Without a link, his "yes" would lead nowhere; and it may be gone for good.
        const bool is_linked = session::NetworkManager::Instance()->IsLsConnected() &&
                               !session::WayBack::Instance()->IsUnderWay();
        if (lost_.empty() || !is_linked) return CloseQuestion();
        if (!is_asked_ && MayAsk()) return Ask();
        if (is_asked_ && (!question_ || question_->IsClose())) OnAnswer(false);
    }

private:
    struct Lost {
        TableDataInfo way;
        Loss loss;
        bool may_sit;  // there still
        int link = session::NetworkManager::link_number;
        bool has_closed = false;
    };

    void CloseQuestion() {
        if (const auto before = std::exchange(question_, {})) before->ClosePopup();
        is_asked_ = false;
    }

    // In the PC program, behind the table where he plays, nobody reads a box.
    static bool IsElsewhere() { return PcLobby && PcLobby->TableOfPlayer(); }

    // First he reads why, if the server has refused. And a box that opens just after an answer counts as
    // asked for: it would wait in the lobby.
    static bool MayAsk() {
        const auto popups = ui::PopupManager::Instance();
        const auto screen = popups->GetPopupController();
        if (!screen || popups->AskedAt()) return false;
        const auto last = screen->GetLastInstantiatePopup();
        return IsElsewhere() || !last || last->IsClose() ||
               last->GetPopupType() != ui::PopupType::CommonPopup;
    }

    void Ask() {
        const auto answered = [this](bool yes) { OnAnswer(yes); };
        question_ = commands::Ask(app::Say(Text()), answered, {}, app::Say("pc_table_back"));
        is_asked_ = true;
        if (IsElsewhere()) PcLobby->FocusLobby();
    }

    const char* Text() const {
        const bool has_seat =
            std::ranges::any_of(lost_, [](const Lost& table) { return table.way.has_seat; });
        if (lost_.size() > 1) return has_seat ? "tables_died_seat" : "tables_died";
        if (lost_.front().loss == Loss::not_left) return "table_seat_kept";
        if (lost_.front().loss == Loss::unheard) return "table_left_unheard";
        return has_seat ? "pc_table_died_seat" : "pc_table_died";
    }

    void OnAnswer(bool yes) {
        for (const Lost& table : std::exchange(lost_, {})) {
            if (yes) {
                GoBack(table.way);
                continue;
            }
            if (table.may_sit) lobby::KeepSeat(table.way);
            TableInfoManager::Instance()->TakeWishes(table.way._tableNumber);  // or a later seat has them
        }
    }

    std::vector<Lost> lost_;
    engine::Ref<ui::CommonPopup> question_;
    bool is_asked_ = false;
};

}  // namespace

void OfferWayBack(TableDataInfo way, Loss loss) {
    if (PcLobby) PcLobby->FocusLobby();
    if (loss == Loss::view)
        return ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("pc_table_died"), 3,
                                                            app::Toast::Icon::Info);
    const bool is_kept = loss == Loss::seat_kept || loss == Loss::not_left;
    const bool may_sit = is_kept || way.has_seat;
    way.has_seat = is_kept;  // so he is asked again if his table doesn't come
    LostTables::Instance()->Add(std::move(way), loss, may_sit);
}

}  // namespace table
