#include "ui/messages/png_broadcast_toast.h"

#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "net/session/table_info_manager.h"
#include "ui/popup/popup_manager.h"

namespace ui {
namespace {

constexpr auto kGame = packets::_e_si_no::HO_TOURNEY;
constexpr int kHighestMultiple = 500;
constexpr int kHighestSound = 92;

}  // namespace

engine::Event<const packets::P_PNG_Multiple_INFO&>& PNG_BroadcastToast::WantedFromTable() {
    static engine::Event<const packets::P_PNG_Multiple_INFO&> event;
    return event;
}

bool PNG_BroadcastToast::SetInfo(const packets::P_PNG_Multiple_INFO& info) {
    info_ = info;
    DisplayPlayers(info.list_data);
    _textNotice->Set(app::FillTerm("krv_png_open_table", info.multiple));
    _textMultiple->Set(engine::FillText("x{0}", info.multiple));
    if (_goWatchDisableButton) _goWatchDisableButton->SetActive(IsTableOpened());
    if (info.multiple == kHighestMultiple) app::SoundManager::Instance()->PlaySound(kHighestSound);
    return true;
}

void PNG_BroadcastToast::DisplayPlayers(const packets::List<packets::_s_multiple_info_data>& players) {
    for (size_t i = 0; i < _playerPortrait.size(); ++i) {
        const bool taken = i < players.size();
        if (!_playerPortrait[i]) continue;
        _playerPortrait[i]->GetObject().SetActive(taken);
        if (!taken) continue;
        _playerPortrait[i]->Set(players[i].img_name, players[i].flag);
        if (i < _img_badges.size())
            app::SetHighlightPlayer(players[i].user_label, "#ffffff", nullptr, _img_badges[i]);
    }
}

bool PNG_BroadcastToast::IsTableOpened() const {
    return session::TableInfoManager::Instance()->IsExistTourNumbur(kGame, info_.tour_no);
}

// Once: the banner leaves soon, and a second tap would take a second place.
void PNG_BroadcastToast::OnClick() {
    if (app::ProcessRole::IsTable()) return WantedFromTable().Raise(info_);
    if (std::exchange(tapped_, true)) return;
    if (IsTableOpened())
        return PopupManager::Instance()->ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {},
                                                        engine::Terms::Text("multi_already_enter"));
    const packets::int32 place = session::TableInfoManager::Instance()->GetEmptyTableIndex();
    if (place < 0) return session::Host().ShowTableLimit();
    session::NetworkManager::Instance()->tables.SetTableDataInfo(place, {._connectGameType = kGame,
                                                                         ._tournamentNumber = info_.tour_no,
                                                                         ._tableNumber = info_.table_no,
                                                                         ._gsNo = info_.gs_no});
    packets::P_GS_Info_REQ request;
    request.reqDataList = {{info_.gs_no, place}};
    session::Send(request);
}

}  // namespace ui
