/*
 * Runs queued routines one at a time. Adding one starts it at once if nothing is busy; otherwise
 * it waits until DoneProc or a stop frees the place. A routine that ends without calling DoneProc
 * leaves busy_ set, and the queue stands still.
 */
#include "studio/proc_script.h"

#include "engine/base/log.h"

namespace studio {

void ProcScript::AddProc(std::string name, engine::Routine routine, std::string tag) {
    waiting_.push_back({std::move(name), std::move(tag), std::move(routine)});
    NextProc();
}

void ProcScript::AddProc(std::string name, std::string tag) {
    waiting_.push_back({std::move(name), std::move(tag), std::nullopt});
    NextProc();
}

void ProcScript::InsertProc(std::string_view before, std::string name, engine::Routine routine) {
    const auto place =
        std::find_if(waiting_.begin(), waiting_.end(), [&](const Proc& proc) { return proc.name == before; });
    waiting_.insert(place, {std::move(name), {}, std::move(routine)});
    NextProc();
}

void ProcScript::NextProc() {
    if (busy_ || waiting_.empty()) return;
    // The entry leaves the queue and the state is set before the start, because the routine may
    // call DoneProc while it is being started, which comes back into this method.
    Proc next = std::move(waiting_.front());
    waiting_.pop_front();
    busy_ = true;
    current_ = next.name;
    current_tag_ = next.tag;
    // It may be through, and the next one running, before this returns.
    const engine::RoutineHandle started =
        next.routine ? target_->Start(std::move(*next.routine), next.name) : target_->StartRoutine(next.name);
    // If A is through during its own start, DoneProc has already started B and stored B's handle;
    // A's must not replace it.
    if (started.Running() && !running_.Running()) running_ = started;
}

void ProcScript::DoneProc() {
    busy_ = false;
    running_ = {};
    onStoppedTrigger = {};
    current_.clear();
    current_tag_.clear();
    NextProc();
}

void ProcScript::StopCurrentProc() {
    if (!busy_) return;
    OutputProcList();
    // Emptied before the call, so the trigger runs once even if it stops the procedure again
    // itself.
    if (const auto stopped = std::exchange(onStoppedTrigger, {})) stopped();
    running_.Stop();
    DoneProc();
}

void ProcScript::DeleteProc(std::string_view name) {
    // Waiting ones go first, since stopping the current one starts the next, which might bear the
    // same name.
    std::erase_if(waiting_, [&](const Proc& proc) { return proc.name == name; });
    if (current_ == name) StopCurrentProc();
}

void ProcScript::DeleteProcWithTag(std::string_view tag) {
    // An empty tag matches all those added without one.
    std::erase_if(waiting_, [&](const Proc& proc) { return proc.tag == tag; });
    if (current_tag_ == tag) StopCurrentProc();
}

void ProcScript::DeleteAllProc() {
    waiting_.clear();
    StopCurrentProc();
}

bool ProcScript::IsProcPending(std::string_view name) const {
    return std::any_of(waiting_.begin(), waiting_.end(), [&](const Proc& proc) { return proc.name == name; });
}

void ProcScript::OutputProcList() const {
    engine::LogWarning("ProcList(CurrentProc) :: {}", current_);
    for (const Proc& proc : waiting_) engine::LogWarning("ProcList(in list) :: {}", proc.name);
}

}  // namespace studio
