#pragma once

#include "engine/core/event.h"
#include "engine/ui/text.h"

namespace tournament {

// What stands in place of a list's rows: that it loads, that it is empty, or that it failed, with a way on.
// In a layout: <ListStatus name="_status"/>, over the list.
class ListStatus : public engine::Component {
public:
    // Unless there are rows. It turns into the failure when nothing follows in ten seconds.
    void ShowLoading(size_t rows);
    void ShowFailure(size_t rows);  // unless there are rows
    void ShowResult(size_t rows);   // the text for an empty list, or nothing
    engine::Event<> RetryWanted;

    void OnHidden() override { patience_.Stop(); }

private:
    enum class Shown { Nothing, Loading, Empty, Failure };
    void Show(Shown shown);
    engine::Routine GiveUp();
    void OnClickRetry() { RetryWanted.Raise(); }

    engine::Ref<engine::Text> text_NoList;
    engine::Ref<engine::Object> _goEmptyPicture, btn_retryList;
    std::string empty_ = "storagebox_nonetournament";  // a term
    engine::RoutineSlot patience_;
    EXPOSE(ListStatus, text_NoList, _goEmptyPicture, btn_retryList, empty_, OnClickRetry)
};

}  // namespace tournament
