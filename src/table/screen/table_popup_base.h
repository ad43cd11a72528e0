#pragma once

#include "table/model/types.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/countdown.h"

namespace table {

class TablePopupController;

// What the popups of a table share: the way to their table, a countdown, and a close that happens once.
// A closed popup is kept and opened again, so Fill must set everything that an earlier opening changed.
class TablePopupBase : public ui::TablePopup {
public:
    bool ShowPopup() final;
    void ClosePopup() final;
    void ClosePopupImmediate() final;

    // Seconds until the question is answered without the player; infinity while no clock runs.
    double TimeToAnswer() const;
    // What stays open after the answer asks nothing more.
    virtual bool IsAnswered() const { return false; }
    void GoOnWith(double seconds) { countdown_.Skip(countdown_.Left() - seconds); }
    bool MustAnswer() const override { return TablePopup::MustAnswer() && !IsAnswered(); }
    // On a PC each question has its "no" on Escape. A phone's back key is too easily touched for some.
    bool IsUseOnAosBack() const override;
    void OnBackKey() override;  // presses the "no" of a question

    void OnSuspended() override;
    void OnResumed() override;

protected:
    // Reads the parameters and draws; mGCKey is set already. False: there is nothing to show.
    virtual bool Fill() = 0;
    // Once for each opening, whoever closed it, as the close begins. The countdown has stopped.
    virtual void OnClosed() {}
    // For a press that sends the player's answer: closes without OnClosed. False when the popup was closing
    // already, and nothing may be sent any more.
    bool CloseAnswered();

    // Each is empty once the table, or the player's seat at it, is gone.
    TablePtr Table() const;
    SeatPtr MySeat() const;
    int64 MyStack() const;  // with the chips that are bought for the next hand; 0 without a seat
    engine::Ref<TablePopupController> Controller() const;

    // A parameter, or the default where it is missing.
    int64 Number(const char* key, int64 absent = 0) const;
    template <class T>
    T Boxed(const char* key, T absent = {}) const {
        const T* value = GetParam().template GetObject<T>(key);
        return value ? *value : absent;
    }

    int64 mGCKey = 0;
    ui::Countdown countdown_{*this};  // stops with the close; a suspension counts as time passed

private:
    bool BeginClose();

    bool open_ = false;
    int64 suspended_at_ = 0;  // UTC ticks
    EXPOSE(TablePopupBase)
};

}  // namespace table
