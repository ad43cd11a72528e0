/*
 * Announces a high multiplier and leads to its table. SetInfo keeps the record for a later tap and
 * fills either the PC's parts, with the coupon picture and the effect, or the phone's, with the
 * players and the multiplier as text. OnClick then hands the table over to the lobby's process, or
 * finds a free place for it and asks for the server's data itself.
 */
#include "ui/messages/png_broadcast_toast.h"

#include "app/game_setting_manager.h"
#include "app/open_tables.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "app/text/players.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "ui/popup/popup_host.h"

namespace ui {
namespace {

constexpr auto kGame = packets::_e_si_no::HO_TOURNEY;
constexpr int kHighestMultiple = 500;
constexpr int kHighestSound = 92;
constexpr int kPictured[] = {50, 100, 200, 500};
constexpr double kSecondsBetweenTaps = 2;

}  // namespace

// mIsTableOpened is looked up just in the phone branch. In the PC program it stays false, and
// OnClick relies on its own check of the open tables.
bool PNG_BroadcastToast::SetInfo(const packets::P_PNG_Multiple_INFO& info) {
    info_ = info;
    const bool pc = app::GetPlatform() == packets::_e_platform::pc;
    _goCoupon->SetActive(pc);
    _goMultiple->SetActive(!pc);
    _goPlayers->SetActive(!pc);
    _textNotice->Set(app::FillTerm("krv_png_open_table", info.multiple));
    if (pc) {
        SetFXPosition();
        SetMultipleImage(info.multiple);
    } else {
        DisplayPlayers(info.list_data);
        _textMultiple->Set(engine::FillText("x{0}", info.multiple));
        mIsTableOpened = app::CheckOpenedTable(kGame, info.table_no, info.tour_no, false);
        _goWatchDisableButton->SetActive(mIsTableOpened);
    }
    if (info.multiple == kHighestMultiple) app::SoundManager::Instance()->PlaySound(kHighestSound);
    return true;
}

void PNG_BroadcastToast::DisplayPlayers(const packets::List<packets::_s_multiple_info_data>& players) {
    // The layout sets the number of places: with three portraits, two players leave the third
    // switched off, and of four players the last is left out. A missing portrait skips its badge
    // too.
    for (size_t i = 0; i < _playerPortrait.size(); ++i) {
        const bool taken = i < players.size();
        if (!_playerPortrait[i]) continue;
        _playerPortrait[i]->GetObject().SetActive(taken);
        if (!taken) continue;
        _playerPortrait[i]->SetAvatar(players[i].img_name);
        _playerPortrait[i]->SetFrame(players[i].frame_idx, players[i].frame_lv);
        _playerPortrait[i]->DisplayNationalFlag(players[i].flag);
        if (i < _img_badges.size())
            app::SetHighlightPlayer_TMP(players[i].user_label, "#ffffff", nullptr, _img_badges[i]);
    }
}

// Other multipliers keep the layout's picture, which has no number.
void PNG_BroadcastToast::SetMultipleImage(int multiple) {
    // 100 gives "Png_Ingame_InfoIcon_Coupon_100_Pc", while 25 isn't in kPictured and changes
    // nothing.
    if (std::ranges::count(kPictured, multiple) > 0)
        _multipleImage->Set("027.spinandgo", engine::FillText("Png_Ingame_InfoIcon_Coupon_{0}_Pc", multiple));
}

void PNG_BroadcastToast::SetFXPosition() {
    using app::ProcessRole;
    // Stays empty in a multi-client process that is neither table nor lobby. _goFX then keeps its
    // parent and only moves to that parent's origin.
    engine::Ref<engine::Object> anchor;
    if (!ProcessRole::isMultiClient)
        anchor = Host().Scene() == SceneType::GameRoom ? _tmMobileInGame : _tmMobileLobby;
    else if (ProcessRole::IsTable())
        anchor = app::GameSettingManager::IsHorizontalMode() ? _tmPCInGame : _tmMobileInGame;
    else if (ProcessRole::IsLobby())
        anchor = _tmPCLobby;
    if (anchor) _goFX->SetParent(*anchor, engine::Keep::LocalPlace);
    _goFX->SetLocalPosition({});
}

// After a refusal mIsLoading stays set, so that the player isn't told the same twice.
void PNG_BroadcastToast::OnClick() {
    if (app::ProcessRole::IsTable())
        return AskLobbyToOpenTable(kGame, info_.gs_no, info_.tour_no, info_.table_no);
    // exchange sets the flag and answers its old value, so a second tap stops here while the first
    // is under way. For an open table the flag isn't touched.
    if (mIsTableOpened || std::exchange(mIsLoading, true)) return;
    const packets::int32 place = app::GetEmptyTableIndex(false, true);
    if (place < 0 || app::CheckOpenedTable(kGame, info_.table_no, info_.tour_no, true)) return;
    // The request names just server and place, so the tournament and table numbers are kept under
    // that place before it goes out.
    session::NetworkManager::Instance()->tables.SetTableDataInfo(place, {._connectGameType = kGame,
                                                                         ._tournamentNumber = info_.tour_no,
                                                                         ._tableNumber = info_.table_no,
                                                                         ._gsNo = info_.gs_no});
    packets::P_GS_Info_REQ request;
    request.reqDataList = {{info_.gs_no, place}};
    session::Send(request);
    // Reached only when a request was sent.
    After(kSecondsBetweenTaps, [this] { mIsLoading = false; });
}

}  // namespace ui
