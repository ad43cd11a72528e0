#pragma once

#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "slots/framework/bar/top_ui.h"
#include "slots/framework/core/machine_events.h"
#include "slots/host/play/slot_game_player.h"
#include "studio/hook.h"
#include "studio/variant.h"

namespace slots {

// The machine stands in its scene. Developers' builds put their tools over it.
inline studio::Hook<void(engine::Object& scene)> MachineReady{"KRVSlotScene.MachineReady"};

// The scene of one slot machine: it enters the play, shows the machine, and leads back to the lobby. On a
// phone that is another scene of the same program, in the PC program the end of this window.
class KRVSlotScene : public engine::Component {
public:
    void OnCreated() override;
    void OnFirstRun() override { Start(Open()); }
    void OnShown() override;
    void OnFrame() override;
    void OnLateFrame() override { LetNewsWait(); }
    void OnHidden() override;
    void OnDestroyed() override;

    // --- Leaving (leaving.cpp)
    void ClickToLobby();
    void GiveWay();     // to a table that waits: stops auto play, and leaves a feature at once
    void OnConfirm();   // after a failure: tells the server, and goes whatever it answers
    void OnConfirm2();  // without asking the server
    void OnServerClosed();
    static void FallSilent();  // in a window that is about to end

    // --- Notices (notices.cpp)
    void Slot_Unproceed_Info(const packets::P_SLOT_UN_PROCEED_INFO& info);
    void Slot_Loss_Limit_Info(const packets::P_SLOT_LOSS_LIMIT_INFO& info);

private:
    engine::Routine Open();
    engine::Routine LeaveAfterSpin();
    void OnLoadProgress(float progress);
    void OnLoadFailed(packets::_e_lcs_err_t error);
    void PlaySlotGame();
    void OnTotalBetChange(int64 totalBet);
    void OnUiActive(bool isOn, OutsideUIType type, bool animation);
    void ClickToAdd();
    void ClickToPaytable();
    engine::Routine ShowEnterHelp();
    // A popup hides a hint, unless this is what keeps the player from leaving.
    enum class HintPlace { AtBet, BelowPopups, AboveAll };
    void ShowHint(const std::string& text, HintPlace place = HintPlace::BelowPopups);
    engine::Routine HideHint(HintPlace place);

    void OnUnproceed(const studio::QNVariant& bag);
    void OnLossLimit(const studio::QNVariant& bag);
    void OnMaintenance(const studio::QNVariant& bag);
    void TellMaintenance();
    void LetNewsWait();
    void OnLeaveSignal(const studio::QNVariant&) { ClickToLobby(); }
    bool GoBack();  // by the back key; whether there was anything to do

    using OnAnswer = void (KRVSlotScene::*)(const packets::P_SLOT_LEAVE_RES*);
    void AskToLeave(OnAnswer answered, double patience = kPatience);
    void SendLeave(OnAnswer answered);
    void OnLeft(const packets::P_SLOT_LEAVE_RES* reply);
    void OnLeftAfterFailure(const packets::P_SLOT_LEAVE_RES* reply);
    void OnLeftForTable(const packets::P_SLOT_LEAVE_RES* reply);
    void TellNoAnswer();
    bool TakeBalance(const packets::P_SLOT_LEAVE_RES* reply);
    void ChangeLobbyScene();

    engine::Ref<engine::Object> slotMachineRoot, go_blockimage, go_help, go_bet_help;
    engine::Ref<engine::Object> go_paytable_help;  // moves into the machine's bar
    engine::Ref<engine::Surface> loadingScreen;
    engine::Ref<engine::Image> gauage, poster;
    engine::Ref<engine::Text> gauage_parsent, text_title, text_help, text_bet_help;
    engine::Ref<KRVSlotTopUI> topui;

    engine::Ref<KRVSlotGameLoader> loader;
    engine::Ref<KRVSlotGamePlayer> _player;
    engine::RoutineSlot givingWay, hidingHint;
    std::function<void()> maintenance;  // tells of it, and hasn't yet
    double askedToLeave = -10;          // real time
    bool isToLobbySuccess = false, isGivenUp = false, isLeaving = false;
    EXPOSE(KRVSlotScene, slotMachineRoot, loadingScreen, go_blockimage, go_help, go_bet_help,
           go_paytable_help, gauage, poster, gauage_parsent, text_title, text_help, text_bet_help, topui,
           ClickToLobby, ClickToAdd, ClickToPaytable)
};

}  // namespace slots
