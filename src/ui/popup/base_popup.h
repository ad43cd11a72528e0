#pragma once

#include "engine/core/component.h"
#include "engine/ui/alpha_group.h"
#include "studio/variant.h"
#include "ui/popup/popup_action.h"
#include "ui/popup/popup_kind.h"

namespace ui {

// What all popups share: their kind and parameters, and how they are shown, closed and fitted to the screen.
// Popups derive from InstantiatePopup, TablePopup or AlwaysPopup; panels inside them may derive from this
// itself, and hide with DisablePopup.
//
// A popup is created and shown, gets its parameters, and then ShowPopup runs: override it to read them. It
// runs again, with new parameters, when the popup is opened while it is open.
//
// Its layout may name two objects: `objRoot`, the content that moves when it opens and closes, and
// `objDontTouch`, the dim ground behind it. A press on the ground closes the popup, if that is a Button and
// _DontClose isn't set.
class BasePopupMonoBehaviour : public engine::Component {
public:
    // False: it has nothing to show, and is destroyed.
    virtual bool ShowPopup();
    // With its animation; then it is removed.
    virtual void ClosePopup();
    virtual void ClosePopupImmediate();
    // Hides it with its animation, but keeps it.
    virtual void DisablePopup();
    // Makes it invisible; nothing else changes.
    virtual void HidePopup();
    // Shows a paused popup again.
    void ShowResumeAction();

    virtual bool IsInstantiatePopup() const { return false; }
    virtual bool IsAlwaysPopup() const { return false; }
    // Whether the back key may close it.
    virtual bool IsUseOnAosBack() const { return _bUseOnAosBack; }
    virtual void NoUseOnAosBack() { _bUseOnAosBack = false; }
    // Closing or closed.
    virtual bool IsClose() const { return _bClosePopup; }
    // While the player is typing, the popup isn't taken away when it is their turn.
    virtual bool IsInputFocus() const { return false; }

    const PopupKind& GetPopupType() const;
    void SetPopupType(const PopupKind& kind) { kind_ = &kind; }
    const studio::QNVariant& GetParam() const { return _vParam; }
    void SetParam(studio::QNVariant bag) { _vParam = std::move(bag); }
    int64_t GetIndex() const { return _index; }  // higher: opened later
    void SetIndex(int64_t index) { _index = index; }
    bool IsCloseAllPopup() const { return _closeAllPopup; }
    void SetCloseAllPopup(bool close) { _closeAllPopup = close; }
    bool IsIgnoreCloseIfMyTurn() const { return isIgnoreCloseIfMyTurn; }
    bool IsMainLobbyRoot() const { return isMainLobbyRoot; }
    void SetPopupActionType(PopupAction::ActionType type) { actionType = type; }
    // Of its content, in whole units.
    void GetPopupSize(int& width, int& height, bool include_children = true) const;

    void OnChangeResolution();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    // For the kind Custom: the popup moves its content by itself.
    virtual void OnShow_CustomPopupAction() {}
    virtual void OnClose_CustomPopupAction() {}
    // These come only when there was an animation.
    virtual void OnAfter_OpenAnimationPlayComlete();
    virtual void OnAfter_CloseAnimationPlayComlete();
    // Where a closed popup goes.
    virtual void Remove();
    // Ends what plays, and shows everything in its place.
    void StandStill();
    // Most popups are heard when they open.
    static void PlayOpenSound();

    PopupAction::ActionType actionType = PopupAction::ActionType::Fade;
    float actionTime = 0.25f;  // 0: no animation. Otherwise the kind says how long it takes.
    // Found by their names, so that automatic layouts don't show them. Without content of its own, the whole
    // popup moves.
    engine::Ref<engine::Object> objRoot;
    engine::Ref<engine::Object> objDontTouch;
    bool _DontClose = false;
    bool _bClosePopup = false;

private:
    bool Animates() const { return actionType != PopupAction::ActionType::NONE && actionTime > 0; }
    engine::Ref<engine::Object> FindPart(std::string_view name);
    engine::Object& Content() const;
    void PlayClose(PopupAction::Done done);
    void SetGroundOpacity(float opacity);
    void InitAnchor();
    engine::Routine CorDelayAfterFitSize();

    const PopupKind* kind_ = nullptr;
    studio::QNVariant _vParam;
    int64_t _index = -1;
    bool _closeAllPopup = true;
    bool _bUseOnAosBack = true;
    bool isIgnoreCloseIfMyTurn = false;
    bool isMainLobbyRoot = false;
    bool _DontChangeResolution = false;
    bool root_fills_ = false;  // the popup, as its layout says
    engine::RoutineSlot mCorDelayAfterFitSize;

    EXPOSE(BasePopupMonoBehaviour, actionType, actionTime, isIgnoreCloseIfMyTurn, isMainLobbyRoot, _DontClose,
           _DontChangeResolution, ClosePopup)
};

// Made when it is opened, destroyed when it is closed. PopupManager knows it by its kind.
class InstantiatePopup : public BasePopupMonoBehaviour {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    void ClosePopupImmediate() override;
    bool IsInstantiatePopup() const override { return true; }
    // Shows it again with other parameters.
    void Refresh(studio::QNVariant bag);

private:
    bool _isClose = false;  // a close has started
    EXPOSE(InstantiatePopup)
};

// Stands in its scene below an AlwaysPopupController, and is only shown and hidden.
class AlwaysPopup : public BasePopupMonoBehaviour {
public:
    bool ShowPopup() override;
    bool IsAlwaysPopup() const override { return true; }

private:
    EXPOSE(AlwaysPopup)
};

class TablePopup;
// Opens and keeps the popups of one table. A closed one comes back to it.
class TablePopupOwner : public engine::Component {
public:
    virtual bool OpenPopup(const PopupKind& kind, studio::QNVariant bag) = 0;
    virtual bool ClosePopup(engine::Ref<TablePopup> popup) = 0;
};

// Belongs to one table.
class TablePopup : public BasePopupMonoBehaviour {
public:
    bool ShowPopup() override;
    void SetTablePopupController(engine::Ref<TablePopupOwner> owner) { _tablePopupController = owner; }
    engine::Ref<TablePopupOwner> GetTablePopupController() const { return _tablePopupController; }

protected:
    void Remove() override;

private:
    engine::Ref<TablePopupOwner> _tablePopupController;
    EXPOSE(TablePopup)
};

}  // namespace ui
