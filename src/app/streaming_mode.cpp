/*
 * Turns the streaming mode of this process on or off and passes it on: to the lobby at once, to a
 * table through a routine that waits until the table is there and announces the change after the
 * screen has taken it.
 */
#include "app/streaming_mode.h"

#include "app/delegate_manager.h"
#include "app/game_ui_manager.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "app/table_facts.h"

namespace app {

void StreamingMode::OnCreated() {
    PlayerGone.Add(this, [this] { SetStreamingMode(false); });
}

void StreamingMode::SetStreamingMode(bool on) {
    if (on == _isStreamingMode) return;
    _isStreamingMode = on;
    // Restart ends a toggle that is still waiting, so the last choice wins.
    if (ProcessRole::IsTable()) toggle_.Restart(*this, DoToggleTableStreamingMode(on));
    if (!ProcessRole::IsLobby()) return;
    _isShowStreamingBar = on;
    if (auto lobby = GameUIManager::Instance()->GetLobby()) lobby->OnStreamingMode(on);
}

// The window may have been told before its table is there.
engine::Routine StreamingMode::DoToggleTableStreamingMode(bool on) {
    // Asked anew after each wait, as the screen may have gone meanwhile.
    const auto screen = [] { return GameUIManager::Instance()->GetGameTableUI(); };
    if (screen()) screen()->ShowStreamingBar(false);

    while (!AskWindowTable()) co_await engine::Seconds(0.5);
    if (!screen() || !screen()->ToggleStreamingMode(AskWindowTable()->gc_key, on)) co_return;

    co_await engine::Seconds(0.5);
    if (screen()) screen()->ShowStreamingBar(_isShowStreamingBar);
    DelegateManager::Instance()->Emit(eDelegateEnum::ChangedStreamingMode);
}

}  // namespace app
