#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/component.h"

namespace studio {

// Routines of one component that run one after the other. Each says DoneProc when it is through; that starts
// the next.
//
//     script.AddProc("deal", Deal(cards));
//     script.AddProc("show", ShowResult());
class ProcScript {
public:
    explicit ProcScript(engine::Component& target) : target_(target) {}

    void AddProc(std::string name, engine::Routine routine, std::string tag = {});
    // The target's exposed routine of that name. One that takes a parameter is added as a routine.
    void AddProc(std::string name, std::string tag = {});
    // Before the first one waiting under that name, or at the end.
    void InsertProc(std::string_view before, std::string name, engine::Routine routine);
    void DoneProc();

    void StopCurrentProc();
    void DeleteProc(std::string_view name);
    void DeleteProcWithTag(std::string_view tag);
    void DeleteAllProc();

    bool IsProcPending(std::string_view name) const;  // the running one doesn't count
    const std::string& CurrentProcName() const { return current_; }

    void OutputProcList() const;

    // Called if the running procedure is stopped, and forgotten when that ends in either way.
    std::function<void()> onStoppedTrigger;

private:
    struct Proc {
        std::string name, tag;
        std::optional<engine::Routine> routine;  // none: started by its name
    };
    void NextProc();

    engine::Ref<engine::Component> target_;
    std::deque<Proc> waiting_;
    std::string current_, current_tag_;
    bool busy_ = false;
    engine::RoutineHandle running_;
};

}  // namespace studio
