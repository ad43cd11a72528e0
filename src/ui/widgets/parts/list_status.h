#pragma once

#include "engine/core/event.h"
#include "engine/ui/text.h"

namespace ui {

// What stands in place of a list's rows: that it loads, that it is empty, or that it failed, with a way on. A
// list that asks a server for its rows has one, so that none waits for ever or says nothing. In a layout,
// over the list: <ListStatus name="_status"/>, and <PcListStatus/> in the PC's lobby.
//
//     _status->RetryWanted.Add(this, &Lessons::Ask);
//
//     void Lessons::Ask() {
//         _status->ShowLoading(rows_.size());
//         asking_.Restart(*this, session::AskInTurn(request, [this](const P_Lessons_RES* reply) {
//             if (!reply || !Succeeded(reply->errCd)) return _status->ShowFailure(rows_.size());
//             ...
//             _status->ShowResult(rows_.size());
//         }));
//     }
class ListStatus : public engine::Component {
public:
    // Unless there are rows. It turns into the failure when nothing follows in ten seconds.
    void ShowLoading(size_t rows);
    void ShowFailure(size_t rows);  // unless there are rows
    void ShowResult(size_t rows);   // the text for an empty list, or nothing
    void ShowNothing() { Show(Shown::Nothing); }
    // By the player, or because a lost link is back and what was asked before it will never come.
    engine::Event<> RetryWanted;

    void OnCreated() override;
    void OnHidden() override { patience_.Stop(); }

private:
    enum class Shown { Nothing, Loading, Empty, Failure };
    void Show(Shown shown);
    engine::Routine GiveUp();
    void OnClickRetry() { RetryWanted.Raise(); }

    engine::Ref<engine::Text> text_NoList;
    engine::Ref<engine::Object> _goEmptyPicture, btn_retryList;
    std::string empty_ = "storagebox_nonetournament";  // a term
    Shown shown_ = Shown::Nothing;
    engine::RoutineSlot patience_;
    EXPOSE(ListStatus, text_NoList, _goEmptyPicture, btn_retryList, empty_, OnClickRetry)
};

}  // namespace ui
