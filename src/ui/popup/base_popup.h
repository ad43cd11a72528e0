#pragma once

#include <optional>

#include "engine/core/component.h"
#include "engine/ui/alpha_group.h"
#include "studio/variant.h"
#include "ui/popup/popup_action.h"
#include "ui/popup/popup_kind.h"

namespace ui {

// The base class of all popups. It keeps a popup's kind and parameters, plays its opening and closing
// animations, and fits it to the screen. A new popup derives from one of the three classes below:
//
//     InstantiatePopup   the usual one: PopupManager creates it when it is opened, and destroys it on closing
//     TablePopup         belongs to one poker table, which opens and closes it
//     AlwaysPopup        is part of its scene's layout, and is only shown and hidden
//
// A panel inside a popup may derive from this class directly, to get the animations, and hide with
// DisablePopup.
//
// Opening runs OnCreated, OnShown, SetParam and ShowPopup, in this order. So the parameters aren't there yet
// in the first two: override ShowPopup, read GetParam() there, and call the base. Opening a popup that is
// already open runs SetParam and ShowPopup again on the same object.
//
// Two names in a popup's layout have a meaning: `objRoot` is the content, which the animations move, and
// `objDontTouch` is the dim background. If the background is a Button, a click on it closes the popup, unless
// the layout sets _DontClose.
class BasePopupMonoBehaviour : public engine::Component {
public:
    // Starts the opening animation. An override returns false if there is nothing to show; a new popup is
    // then destroyed.
    virtual bool ShowPopup();
    // Plays the closing animation, and then removes the popup.
    virtual void ClosePopup();
    // Removes the popup inside this call, without an animation.
    virtual void ClosePopupImmediate();
    // Plays the closing animation, and then only deactivates the popup, so that it can be shown again.
    virtual void DisablePopup();
    // Fades the popup out. It stays active, and still counts as open.
    virtual void HidePopup();
    // Brings a hidden or deactivated popup back with its opening animation, without running ShowPopup.
    void ShowResumeAction();

    // Somebody waits for the answer: it ends with that, and isn't closed with others.
    virtual bool MustAnswer() const { return GetPopupType().traits.asks; }

    // --- Making room for play. A table's RoomForPlay decides when, and at a slot machine its scene.
    // Out of sight and out of reach, but it runs on, with its clock and what the player has typed. It comes
    // back with its opening animation.
    void StandAside(bool aside);
    // Whether the player can see it. One that stands aside is open and active, but not in sight.
    bool InSight() const { return IsActive() && GetObject().InSight(); }
    // Whether it takes the presses around it. Notices leave them, and the keys, to what they lie over.
    bool Covers() const;
    // The player opened it himself, by a press or a key; its content may have been loaded first.
    bool WasAskedFor() const { return asked_at_.has_value(); }
    std::optional<double> AskedAt() const { return asked_at_; }  // real time
    double SecondsOpen() const;                                  // of real time, since it was last opened
    // It was opened in the lobby, and waits there while a table is in front.
    bool IsOfLobby() const { return of_lobby_; }

    virtual bool IsInstantiatePopup() const { return false; }
    virtual bool IsAlwaysPopup() const { return false; }
    // Whether the back key (Escape on a PC) may close the popup. It may, until NoUseOnAosBack is called.
    virtual bool IsUseOnAosBack() const { return _bUseOnAosBack; }
    virtual void NoUseOnAosBack() { _bUseOnAosBack = false; }
    // What that key does. One that asks before it closes asks here, and not where the program closes it.
    virtual void OnBackKey() { ClosePopup(); }
    // True from the start of the closing animation on.
    virtual bool IsClose() const { return _bClosePopup; }
    // Popups stand aside when the player's turn comes at a table. One in whose field he is writing stays until
    // the clock's last seconds.
    bool IsInputFocus() const;

    const PopupKind& GetPopupType() const;
    void SetPopupType(const PopupKind& kind) { kind_ = &kind; }
    const studio::QNVariant& GetParam() const { return _vParam; }
    void SetParam(studio::QNVariant bag) { _vParam = std::move(bag); }
    // A popup that was opened later has a higher index. The back key closes the one with the highest.
    int64_t GetIndex() const { return _index; }
    void SetIndex(int64_t index) { _index = index; }
    // Whether a table closes this popup when it closes all of its popups.
    bool IsCloseAllPopup() const { return _closeAllPopup; }
    void SetCloseAllPopup(bool close) { _closeAllPopup = close; }
    // Set by the layout, or by who opens it: a table leaves this popup open when the player's turn comes.
    bool IsIgnoreCloseIfMyTurn() const { return isIgnoreCloseIfMyTurn; }
    // The same, and he plays on around it.
    void StayInTurn();
    // Set by the layout: the popup is a page inside the lobby, and leaves the lobby's menu visible.
    bool IsMainLobbyRoot() const { return isMainLobbyRoot; }
    void SetPopupActionType(PopupAction::ActionType type) { actionType = type; }
    // The size of the content, in whole layout units.
    void GetPopupSize(int& width, int& height, bool include_children = true) const;

    // Fits the popup to the screen again, shortly after the screen's size has changed.
    void OnChangeResolution();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    // Called in place of the standard animations when actionType is Custom.
    virtual void OnShow_CustomPopupAction() {}
    virtual void OnClose_CustomPopupAction() {}
    // Called when an animation has ended. They are not called for a popup that opens or closes without one.
    virtual void OnAfter_OpenAnimationPlayComlete();
    virtual void OnAfter_CloseAnimationPlayComlete();
    // The last step of closing: hands the popup to PopupManager, which unregisters and destroys it.
    virtual void Remove();
    // Stops a running animation, and shows content and background fully, in their final places.
    void StandStill();
    // Plays the usual opening sound. The base doesn't call it: a popup that wants it does so in ShowPopup.
    static void PlayOpenSound();

    PopupAction::ActionType actionType = PopupAction::ActionType::Fade;
    // 0 switches the animations off. Any other value switches them on; actionType decides their length.
    float actionTime = 0.25f;
    // OnCreated finds these two by name. They aren't in EXPOSE, or automatic layouts would draw them. Without
    // an objRoot the animations move the whole popup.
    engine::Ref<engine::Object> objRoot;
    engine::Ref<engine::Object> objDontTouch;
    bool _DontClose = false;
    bool _bClosePopup = false;

private:
    void NoteOpening();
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
    bool root_fills_ = false;  // the layout stretches objRoot over the whole popup
    std::optional<double> asked_at_;
    bool of_lobby_ = false;
    double opened_at_ = 0;  // real time
    engine::RoutineSlot mCorDelayAfterFitSize;

    EXPOSE(BasePopupMonoBehaviour, actionType, actionTime, isIgnoreCloseIfMyTurn, isMainLobbyRoot, _DontClose,
           _DontChangeResolution, ClosePopup)
};

// A popup that is created when it is opened and destroyed when it is closed. While it is open, PopupManager
// finds it by its kind.
class InstantiatePopup : public BasePopupMonoBehaviour {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    void ClosePopupImmediate() override;
    bool IsInstantiatePopup() const override { return true; }
    // Replaces the parameters and runs ShowPopup again.
    void Refresh(studio::QNVariant bag);

private:
    bool _isClose = false;  // closing has started, so a second ClosePopup does nothing
    EXPOSE(InstantiatePopup)
};

// A popup that is part of its scene's layout, as a child of the AlwaysPopupController. Closing only hides it.
class AlwaysPopup : public BasePopupMonoBehaviour {
public:
    bool ShowPopup() override;
    bool IsAlwaysPopup() const override { return true; }

private:
    EXPOSE(AlwaysPopup)
};

class TablePopup;
// Does for the popups of one table what PopupManager does for all others. The table's TablePopupController
// implements it.
class TablePopupOwner : public engine::Component {
public:
    virtual bool OpenPopup(const PopupKind& kind, studio::QNVariant bag) = 0;
    virtual bool ClosePopup(engine::Ref<TablePopup> popup) = 0;
};

// A popup of one table. Its table's controller opens and removes it, so each table can have its own.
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
