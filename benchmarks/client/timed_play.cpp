/*
 * Plays the client frame by frame and notes the thread's processor time for each one. Client work
 * passes through run_client, which adds its time to a running sum. When a frame ends, the drawing
 * is added if there is a canvas, and the sum moves into frames_ms. The table helpers press buttons
 * between such frames, so a caller alternates them with frames.
 */
#include "benchmarks/client/timed_play.h"

#include "benchmarks/bench.h"
#include "engine/draw/canvas.h"
#include "engine/ui/ui.h"
#include "table/input/action_controls.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"

namespace bench {

using namespace table;

TimedPlay::TimedPlay(Drawing drawing) : Playthrough("bench") {
    engine::SetLogWritten(false);
    EnterLobby();
    if (drawing == Drawing::ByProcessor) canvas_ = engine::Canvas::InMemory(720, 1280);
    run_client = [this](const auto& part) {
        const double start = ThreadMs();
        part();
        // Added, not assigned: one frame can consist of several parts, and the drawing in
        // FinishFrame is one more.
        frame_ms_ += ThreadMs() - start;
    };
    after_each_frame = [this] { FinishFrame(); };
    Frame();  // a window would have shown the page by now
    frames_ms.clear();
    changed_frames = 0;
}

TimedPlay::~TimedPlay() = default;

void TimedPlay::FinishFrame() {
    if (canvas_)
        run_client([this] {
            canvas_->Begin();
            engine::Ui::Get().Draw(*canvas_);
            canvas_->End();
        });
    if (canvas_ && !canvas_->Changed().Empty()) ++changed_frames;
    // Hands over the sum and sets it back to zero for the next frame.
    frames_ms.push_back(std::exchange(frame_ms_, 0));
}

int64_t TimedPlay::SitDown(const std::string& kind) {
    const engine::Ref<GameTableController> pool = GameTableController::Current();
    Scenario("table " + kind);
    // With a table already in front, the way to the next one leads back through the lobby.
    if (pool->IsShow()) Do("press _btnMenu\npress Lobby");
    Press("enterGameButton");
    Until([&] { return Sees("_btnEmptyState") || Sees("_btnOK"); });
    if (!Until([&] { return Sees("_btnOK"); }, 2)) Press("_btnEmptyState");
    Press("_btnOK");
    return TableInfoManager::Instance()->GetTableInfo(pool->GetShowTableIndex())->mGCKey;
}

void TimedPlay::CallDown() {
    using enum packets::_e_select_flag;
    const auto tables = TableInfoManager::Instance();
    for (const int32 number : tables->GetTableNumberList()) {
        const int64 key = tables->GetTableInfoByTableNumber(number)->mGCKey;
        for (const auto& button :
             TableCommonFuction::GetTablePopupController(key)->GetObject().GetAllBelow<engine::Button>())
            if (button && button->GetObject().Name() == "_btnOK") run_client([&] { button->Click(); });
        const auto panel = TableCommonFuction::GetInputController(key);
        if (!panel || !panel->_actionControls->IsShowButtons()) continue;
        // The cheapest action comes first, and the break leaves it at one per table: all-in is
        // pressed only when neither check nor call has a button.
        for (const auto flag : {CO_BTN_CHECK, CO_BTN_CALL, CO_BTN_ALLIN}) {
            const auto button = panel->_actionControls->GetActionButton(flag);
            if (!button) continue;
            // Clicked outside a frame, so the time counts toward the frame that finishes next.
            run_client([&] { button->OnClick(); });
            break;
        }
    }
}

}  // namespace bench
