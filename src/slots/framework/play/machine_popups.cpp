/*
 * Opens the popups of a slot machine and hands them their values. SetupPopups registers the common
 * ones under names from GetPopupNameForOrientation, and the openers ask the same method for a name
 * if the caller gives none. An opener is a routine: it opens the popup, leaves a callback that
 * fills it in, and resumes its caller after the popup closes. Most figures come from Info() inside
 * that callback, so the round's data must still stand when it runs. The paytable is different: it
 * is looked up in the slot preset, and nobody waits for it.
 */
#include "slots/framework/play/machine_popups.h"

#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "slots/framework/base/slot_machine_localization.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/popups/big_win_popup.h"
#include "slots/framework/popups/choice_popup.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/message_popup.h"
#include "slots/framework/popups/paytable_popup.h"
#include "slots/framework/popups/popup_names.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/popups/slot_notification_view.h"

namespace slots {

using engine::Layouts;
using engine::Ref;
using engine::Routine;

// The machine's own layout goes before orientation. With ID 1052, "GrandJackpot" becomes
// "GrandJackpot1052" if that layout exists, and only then is "GrandJackpot1052_Portrait" tried. If
// this twin is absent, an upright machine gets its own "GrandJackpot1052" and not a common
// portrait layout.
std::string MachinePopups::GetPopupNameForOrientation(const std::string& landscapePopupName) const {
    const std::string own = landscapePopupName + Info().ID;
    const std::string name = Layouts::Exists(own) ? own : landscapePopupName, twin = name + "_Portrait";
    const bool upright = Orientation() == SlotOrientationType::Portrait;
    return upright && Layouts::Exists(twin) ? twin : name;
}

// Names are settled for the orientation at the time of this call. Jackpot, choice and paytable
// popups are not registered here; their openers just open them by name.
void MachinePopups::SetupPopups() {
    PopupSystem& popups = *PopupSystem::Get();
    // The four grades share one popup type and differ only in layout, so a new grade needs a name
    // here and a branch in OpenBigWinPopup.
    for (const char* win : {POPUP_NAME_BIGWIN, POPUP_NAME_HUGEWIN, POPUP_NAME_MEGAWIN, POPUP_NAME_EPICWIN})
        popups.AddCachedPopup<BigWinPopup>(GetPopupNameForOrientation(win));
    popups.AddCachedPopup<FreeSpinPopup>(GetPopupNameForOrientation(POPUP_NAME_FREE));
    popups.AddCachedPopup<ExtraSpinPopup>(GetPopupNameForOrientation(POPUP_NAME_EXTRA));
    popups.AddCachedPopup<ResultWinPopup>(GetPopupNameForOrientation(POPUP_NAME_RESULT_WIN));
    popups.AddCachedPopup<ResultLosePopup>(GetPopupNameForOrientation(POPUP_NAME_RESULT_LOSE));
    popups.AddCachedPopup<MessagePopup>(GetPopupNameForOrientation(POPUP_MESSAGE));
}

void MachinePopups::RemovePopups() {
    // Without a popup system there is nothing to clear, so this may be called after it has gone.
    if (!PopupSystem::Exists()) return;
    PopupSystem::Get()->Clear(true, true);  // the next machine doesn't inherit them
    PopupSystem::Get()->RemoveAllCachedPopups();
}

// --- Openers. A popup may ask for its values after the machine has gone, hence `self`.

std::function<void()> MachinePopups::ShareCallback() {
    // useShare is read when a popup is opened. Changing it later doesn't affect a popup that
    // already has its callback.
    if (!useShare) return {};
    return [self = Ref<MachinePopups>(this)] { self->OnShare.Raise(); };
}

Routine MachinePopups::OpenBigWinPopup(WinGrade grade, int64 winCoins) {
    // A grade other than Epic, Mega or Huge falls through to the big win layout, so a caller must
    // sort out smaller wins beforehand, as HitByGrade does.
    const char* const name = grade == WinGrade::Epic   ? POPUP_NAME_EPICWIN
                             : grade == WinGrade::Mega ? POPUP_NAME_MEGAWIN
                             : grade == WinGrade::Huge ? POPUP_NAME_HUGEWIN
                                                       : POPUP_NAME_BIGWIN;
    // A plain big win never vibrates, even with useVibrate on; only grades above it do.
    const bool vibrate = useVibrate && grade > WinGrade::Big;
    auto popup = PopupSystem::Get()->Open<BigWinPopup>(GetPopupNameForOrientation(name));
    // Coins, vibration and sharing are fixed when the opener is called. Whether the popup closes
    // by itself or may be skipped is asked of the machine only when the popup initializes.
    popup.OnInitialize([=, self = Ref<MachinePopups>(this), share = ShareCallback()](BigWinPopup& p) {
        p.Initialize(winCoins, self->ClosesByItself(), share, vibrate, self->IsWinPopupSkip());
    });
    co_await popup.Cache().WaitForClose();
}

// Name and alpha are for machines with a jackpot popup of their own.
Routine MachinePopups::OpenJackpotPopup(int32 /*jackpotGrade*/, int64 winCoins, std::string /*name*/,
                                        float /*alpha*/) {
    // The jackpot grade has no influence here: all grades share one layout, and vibration depends
    // on useVibrate alone. A machine that wants them to differ overrides this method.
    auto popup = PopupSystem::Get()->Open<JackpotPopup>(GetPopupNameForOrientation(POPUP_NAME_JACKPOT));
    popup.OnInitialize([=, self = Ref<MachinePopups>(this), share = ShareCallback()](JackpotPopup& p) {
        p.Initialize(winCoins, self->ClosesByItself(), share, self->useVibrate, self->IsWinPopupSkip());
    });
    co_await popup.WaitForClose();
}

Routine MachinePopups::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    // A count given by the caller wins, even 0; only an absent one falls back to the total. With a
    // total of 12, passing 5 shows 5 and passing nothing shows 12.
    const int32 count = freeSpinCount.value_or(Info().FreespinTotalCount);
    if (name.empty()) name = GetPopupNameForOrientation(POPUP_NAME_FREE);
    auto popup = PopupSystem::Get()->Open<FreeSpinPopup>(name);
    popup.OnInitialize([count, self = Ref<MachinePopups>(this)](FreeSpinPopup& p) {
        // The machine's fanfare must be in place before Initialize, and an empty one leaves the
        // popup's own sound as it is.
        if (!self->freespinFanfare.empty()) p.beginSound = self->freespinFanfare;
        p.Initialize(count, self->ClosesByItself(), self->useVibrate, self->muteBgmWhenFreeSpinPopupOpens);
    });
    co_await popup.Cache().WaitForClose();
}

Routine MachinePopups::OpenExtraSpinPopup(std::string name) {
    if (name.empty()) name = GetPopupNameForOrientation(POPUP_NAME_EXTRA);
    auto popup = PopupSystem::Get()->Open<ExtraSpinPopup>(name);
    popup.OnInitialize([self = Ref<MachinePopups>(this)](ExtraSpinPopup& p) {
        p.Initialize(self->Info().ExtraSpinCount, self->muteBgmWhenExtraPopupOpens);
    });
    co_await popup.Cache().WaitForClose();
}

Routine MachinePopups::OpenResultWinPopup(std::string name, float alpha) {
    if (name.empty()) name = GetPopupNameForOrientation(POPUP_NAME_RESULT_WIN);
    auto popup = PopupSystem::Get()->Open<ResultWinPopup>(name);
    popup.OnInitialize([self = Ref<MachinePopups>(this), share = ShareCallback()](ResultWinPopup& p) {
        // Both values are read as the popup initializes, so the totals of the free games must not
        // be reset before then.
        p.Initialize(self->Info().TotalWinCoins, self->ClosesByItself(), share);
        p.SetSpinCount(self->Info().FreespinTotalCount);
    });
    co_await popup.SetBackgroundAlpha(alpha).Cache().WaitForClose();
}

Routine MachinePopups::OpenResultLosePopup(std::string name) {
    if (name.empty()) name = GetPopupNameForOrientation(POPUP_NAME_RESULT_LOSE);
    auto popup = PopupSystem::Get()->Open<ResultLosePopup>(name);
    popup.OnInitialize([self = Ref<MachinePopups>(this)](ResultLosePopup& p) {
        p.Initialize(self->Info().TotalWinCoins, self->ClosesByItself());
    });
    co_await popup.Cache().WaitForClose();
}

Routine MachinePopups::OpenChoicePopup(std::string name) {
    if (name.empty()) name = GetPopupNameForOrientation(POPUP_NAME_CHOICE);
    auto popup = PopupSystem::Get()->Open<ChoicePopup>(name);
    popup.OnInitialize([self = Ref<MachinePopups>(this)](ChoicePopup& p) {
        // The popup doesn't raise the host's event itself. The index goes through SetChoiceIndex,
        // which decides whether a choice is still open.
        p.Initialize([self](int32 index) { self->SetChoiceIndex(index); }, self->holdType == HoldType::Off,
                     self->useVibrate);
    });
    co_await popup.Cache().WaitForClose();
}

void MachinePopups::SetChoiceIndex(int32 index) {
    // A choice counts only while the server's data says that one is due. An index that comes at
    // any other time is dropped without notice.
    if (Info().IsFreeChoiceStart) OnChoice.Raise(index);
}

engine::Routine MachinePopups::OpenMaxWinPopup() {
    // The state is noted before the popup opens, so it is on record while the message is still
    // showing.
    AddExecutedState("MaxWinState");
    co_await OpenMessagePopup(localization->GetTitleOfMaxWin(),
                              localization->GetMaxWinComplete(Info().MaxWinCoins),
                              localization->GetMaxWinOkButton(), false);
}

Routine MachinePopups::OpenMessagePopup(std::string title, std::string message, std::string button,
                                        bool pauseSystem) {
    constexpr int kOrder = 1000;
    // The pause is set before opening and lifted after closing, both under the same flag.
    // OpenMaxWinPopup passes false and so leaves the pause state untouched.
    if (pauseSystem) SetSystemPause(true);
    auto popup = PopupSystem::Get()->Open<MessagePopup>(GetPopupNameForOrientation(POPUP_MESSAGE));
    popup.OnInitialize([=](MessagePopup& p) { p.Initialize(title, message, button); });
    co_await popup.SetOrder(kOrder).SetBackgroundAlpha(0.5f).Cache().WaitForClose();
    if (pauseSystem) SetSystemPause(false);
}

void MachinePopups::SetupSlotNotificationView() {
    // The layout may be missing; then the machine simply runs without this view.
    slotNotificationView = Layouts::Build<SlotNotificationView>(GetObject());
    if (slotNotificationView) slotNotificationView->Initialize();
}

void MachinePopups::SetSystemPause(bool isPause) {
    // Being static, this has no machine of its own and takes the first one found in the world.
    // Without a machine nothing is paused, popups included.
    const Ref<MachinePopups> machine = engine::World::Get().FindFirst<MachinePopups>();
    if (!machine) return;
    machine->isSystemPause = isPause;
    // Popups live under the popup system's object and not under the machine, so both trees must be
    // told. Components are called by method name, so renaming a SetSystemPause handler would
    // silently cut it off.
    for (engine::Object* root : {&machine->GetObject(), &PopupSystem::Get()->GetObject()})
        for (const auto& component : root->GetAllBelow<engine::Component>(true))
            if (component) component->Perform("SetSystemPause", isPause);
}

// --- Paytable

static const PaytableInfo* FindPaytable(const SlotPreset* preset, PaytableType type) {
    // The lounge has no table of its own and reads the general one. A missing preset, a missing
    // table and a table with no pages all give null, so callers need just one test.
    if (type == PaytableType::A1_Lounge) type = PaytableType::General;
    const PaytableInfo* info = preset ? preset->FindPaytable(type) : nullptr;
    return info && info->GetCount() > 0 ? info : nullptr;
}

bool MachinePopups::ContainsPaytable(PaytableType type) const { return FindPaytable(slotPreset.get(), type); }

bool MachinePopups::ContainsPaytableAny() const {
    // The lounge needs no test here, since FindPaytable turns it into General.
    return ContainsPaytable(PaytableType::General) || ContainsPaytable(PaytableType::A1_Lobby);
}

void MachinePopups::OpenPaytable(PaytableType type) {
    const PaytableInfo* info = FindPaytable(slotPreset.get(), type);
    // A missing table is logged, then replaced by the general one. If General was asked for in the
    // first place, there is nothing left to try and no popup opens.
    if (!info) engine::LogInfo("Paytable ({0}) is not exist", packets::ToText(type));
    if (!info && type != PaytableType::General) {
        engine::LogInfo("Paytable type changed to General");
        info = FindPaytable(slotPreset.get(), PaytableType::General);
        if (!info) engine::LogInfo("General Paytable is not exist.");
    }
    if (!info) return;
    constexpr int kOrder = 900;
    // `info` points into the preset, so the callback holds `preset` too, though it never reads it:
    // this keeps the table alive until the popup initializes. Paylines and row count are copied
    // now and don't follow later changes.
    PopupSystem::Get()
        ->Open<PaytablePopup>(GetPopupNameForOrientation(POPUP_PAYTABLE))
        .OnInitialize([info, preset = slotPreset, lines = PaytableLines{Info().paylines, Info().ReelRow}](
                          PaytablePopup& popup) { popup.Initialize(*info, lines); })
        .SetOrder(kOrder)
        .SetBackgroundAlpha(0.7f)
        .Cache();
}

}  // namespace slots
