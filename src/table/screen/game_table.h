#pragma once

#include <functional>

#include "engine/ui/alpha_group.h"
#include "table/model/types.h"
#include "ui/popup/popup_kind.h"
#include "ui/widgets/motion/ui_tweener.h"

namespace table {

class TablePopupController;

// What the pool knows of a table's screen. A table that isn't shown is transparent, and plays on.
class GameTable : public engine::Component {
public:
    using SlideType = ui::UITweener::Type;

    engine::Ref<TablePopupController> _tablePopupController;
    int64 mGCKey = 0;
    int32 mTableIndex = 0;        // its slot, from 1
    bool mIsMoveTable = false;    // the move to another table of a tournament is being shown
    bool mComesByItself = false;  // on its way to the front, and not called there by the player

    int64 GetGCKey() const { return mGCKey; }
    int32 GetIndex() const { return mTableIndex; }
    virtual TablePtr GetTableInfo() const { return {}; }  // none while the screen waits in the pool

    void Show(bool isShow);
    bool IsShow() const;  // in a window of its own: that has the focus
    // Only then do the program's popups belong to this table. Behind the lobby they are its pages. A window
    // has a single table, with the focus or without.
    bool IsInFront() const;
    void SetSelect(bool select, SlideType slide);
    void OnSlidIn();  // also of one that is there at once
    bool IsSelected() const { return mIsSelectedTable; }
    bool IsSliding() const { return mIsSlideAnimating; }
    bool IsPopupOpened() const;
    bool IsPopupOpened(const ui::PopupKind& kind) const;

    virtual void Clear();    // for the next table
    virtual void Reset() {}  // for the next hand
    virtual void UpdateUIInGameOption(bool /*isChanged*/) {}
    virtual void OnLocalize() {}

    void OnCreated() override;

protected:
    void Slide(engine::Object& target, SlideType type, float playTime, std::function<void()> callback);

private:
    void Draw();

    engine::Ref<engine::AlphaGroup> _canvasGroup;
    bool is_shown_ = false;
    bool mIsSelectedTable = false;
    bool mIsSlideAnimating = false;
    EXPOSE(GameTable)
};

}  // namespace table
