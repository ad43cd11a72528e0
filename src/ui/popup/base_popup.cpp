/*
 * Runs a popup's life from opening to removal. ShowPopup notes the opening, fits the popup to its
 * parent, stops what still plays and starts the animations; ClosePopup plays them backwards and
 * ends in Remove, which derived classes redirect to their owner. DisablePopup and HidePopup stop
 * short of Remove, so ShowResumeAction can bring the popup back. The flag _bClosePopup ties these
 * together: it is set before a close starts, and NoteOpening reads it to tell a new opening from a
 * refresh.
 */
#include "ui/popup/base_popup.h"

#include "app/game_ui_manager.h"
#include "app/sound/sound_manager.h"
#include "app/ui_util.h"
#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/ui.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {

using engine::Object;
using engine::Ref;
using Type = PopupAction::ActionType;

void BasePopupMonoBehaviour::OnCreated() {
    objRoot = FindPart("objRoot");
    objDontTouch = FindPart("objDontTouch");
    // Both parts are looked up before this return, because the animations need them even if a
    // click may not close the popup.
    if (_DontClose || !objDontTouch) return;
    if (const Ref<engine::Button> ground = objDontTouch->Get<engine::Button>())
        ground->Clicked.Add(this, [this] {
            // The kind is asked at the click and not at creation, so one set later by SetPopupType
            // counts.
            if (!PopupManager::IsSeparatePopup(GetPopupType())) ClosePopup();
        });
}

// Its own, not that of a panel inside it.
Ref<Object> BasePopupMonoBehaviour::FindPart(std::string_view name) {
    Ref<Object> found;
    GetObject().Walk([&](Object& object) {
        if (object.Name() == name && object.GetAbove<BasePopupMonoBehaviour>() == this) found = object;
        return bool(found);
    });
    return found;
}

void BasePopupMonoBehaviour::OnShown() {
    if (auto screens = app::GameUIManager::Instance())
        screens->OnChangeResolution.Add(this, &BasePopupMonoBehaviour::OnChangeResolution);
}

void BasePopupMonoBehaviour::OnHidden() {
    // A refit that still waits would otherwise go on for a popup that is hidden.
    mCorDelayAfterFitSize.Stop();
    if (auto screens = app::GameUIManager::Instance())
        screens->OnChangeResolution.Remove(this, &BasePopupMonoBehaviour::OnChangeResolution);
    // It doesn't hear of it when the screen turns meanwhile, as from a film to a table.
    if (root_fills_ && objRoot) objRoot->SetPlace(engine::Placement::Fill());
}

const PopupKind& BasePopupMonoBehaviour::GetPopupType() const { return kind_ ? *kind_ : KindOf(*this); }

bool BasePopupMonoBehaviour::ShowPopup() {
    NoteOpening();
    InitAnchor();
    GetObject().SetActive(true);
    const PopupAction action(GetObject());
    // A close may still be playing on these, at whose end the popup would be removed.
    StandStill();
    if (!Animates()) return true;
    if (actionType == Type::Custom)
        OnShow_CustomPopupAction();
    else
        action.OpenPopupAction(Content(), actionType, [this] { OnAfter_OpenAnimationPlayComlete(); });
    // The ground fades in beside custom content too. It reports no end, so
    // OnAfter_OpenAnimationPlayComlete runs once, for the content.
    action.OpenPopupAction(objDontTouch, Type::Fade);
    return true;
}

void BasePopupMonoBehaviour::ClosePopup() {
    _bClosePopup = true;
    if (!Animates()) {
        GetObject().SetActive(false);
        return Remove();
    }
    // A custom close must be done when its hook returns: Remove follows at once, and
    // OnAfter_CloseAnimationPlayComlete isn't called.
    if (actionType == Type::Custom) {
        OnClose_CustomPopupAction();
        return Remove();
    }
    PlayClose([this] {
        GetObject().SetActive(false);
        Remove();
        OnAfter_CloseAnimationPlayComlete();
    });
}

void BasePopupMonoBehaviour::PlayClose(PopupAction::Done done) {
    const PopupAction action(GetObject());
    // Only one of the two animations gets the callback, or the popup would be removed twice. After
    // StayInTurn, for example, the ground is inactive, so the content carries it.
    const bool has_ground = objDontTouch && objDontTouch->Active();
    // No content takes longer than the ground.
    action.ClosePopupAction(Content(), actionType, has_ground ? PopupAction::Done() : done);
    if (has_ground) action.ClosePopupAction(objDontTouch, Type::Fade, std::move(done));
}

void BasePopupMonoBehaviour::ClosePopupImmediate() {
    _bClosePopup = true;
    GetObject().SetActive(false);
    Remove();
}

void BasePopupMonoBehaviour::DisablePopup() {
    _bClosePopup = true;
    if (!Animates()) return GetObject().SetActive(false);
    // Nothing follows the hook here, so a custom popup has to deactivate itself in it.
    if (actionType == Type::Custom) return OnClose_CustomPopupAction();
    PlayClose([this] {
        GetObject().SetActive(false);
        OnAfter_CloseAnimationPlayComlete();
    });
}

// Leaves _bClosePopup alone, so IsClose doesn't change. The ground vanishes at once while the
// content fades.
void BasePopupMonoBehaviour::HidePopup() {
    PopupAction(GetObject()).ClosePopupAction(Content(), Type::Fade);
    SetGroundOpacity(0);
}

void BasePopupMonoBehaviour::ShowResumeAction() {
    GetObject().SetActive(true);
    // Clears what a fade or a half-played close left on the content, before the opening plays
    // again.
    PopupAction::ShowAtOnce(Content(), actionType);
    if (actionType == Type::Custom)
        OnShow_CustomPopupAction();
    else
        PopupAction(GetObject()).OpenPopupAction(Content(), actionType, [this] {
            OnAfter_OpenAnimationPlayComlete();
        });
    SetGroundOpacity(1);
}

// One that code refreshes stays as it is: the player knows it already.
void BasePopupMonoBehaviour::NoteOpening() {
    const std::optional<double> asked_at = PopupManager::Instance()->AskedAt();
    // An opening time of 0 means never opened. If the program refreshes at 130 s what opened at
    // 100 s, SecondsOpen gives 30; if the player asked for it, the count starts again from 0.
    if (opened_at_ != 0 && !IsClose() && !asked_at) return;
    GetObject().SetOutOfSight(false);
    asked_at_ = asked_at;
    of_lobby_ = Host().Scene() == SceneType::Lobby;
    opened_at_ = engine::World::Get().clock.RealTime();
}

double BasePopupMonoBehaviour::SecondsOpen() const {
    return engine::World::Get().clock.RealTime() - opened_at_;
}

void BasePopupMonoBehaviour::StandAside(bool aside) {
    Object& own = GetObject();
    // A repeated call must change nothing: it would renew asked_at_ and play the opening again.
    if (own.OutOfSight() == aside) return;
    own.SetOutOfSight(aside);
    if (aside) return;
    // Otherwise the next thing that needs him would send it away for good.
    if (asked_at_) asked_at_ = engine::World::Get().clock.RealTime();
    if (IsActive() && !IsClose()) ShowResumeAction();
}

void BasePopupMonoBehaviour::StayInTurn() {
    isIgnoreCloseIfMyTurn = true;
    if (objDontTouch) objDontTouch->SetActive(false);
}

bool BasePopupMonoBehaviour::IsInputFocus() const {
    const Ref<engine::Widget> field = engine::Ui::Get().input.Writes();
    return field && field->GetObject().IsBelow(GetObject());
}

// A notice lies in one corner at most, and no more than one is hidden by something else.
bool BasePopupMonoBehaviour::Covers() const {
    if (!InSight() || !GetObject().Parent()) return false;
    const Object& parent = *GetObject().Parent();
    const engine::Rect area = parent.Area();
    const auto reaches = [&](float x, float y) {
        const engine::Vec2 at{area.x + x * area.w, area.y + y * area.h};
        const Ref<Object> hit = engine::Ui::Get().input.HitTest(parent.ToWorld().Apply(at));
        return hit && hit->IsBelow(GetObject());
    };
    // The probes lie 2% inside the corners: in a parent of 1000 by 600, at 20 and 980 across, 12
    // and 588 down.
    constexpr float kEdge = 0.02f;
    // One free diagonal is enough. A notice over one corner of a full-size popup spoils the
    // diagonal through that corner, and the other still proves the cover. The notice itself
    // reaches one corner, so it completes neither.
    return (reaches(kEdge, kEdge) && reaches(1 - kEdge, 1 - kEdge)) ||
           (reaches(kEdge, 1 - kEdge) && reaches(1 - kEdge, kEdge));
}

// A full-screen popup replaces what lies below it once it covers it.
void BasePopupMonoBehaviour::OnAfter_OpenAnimationPlayComlete() {
    if (!GetPopupType().IsFullScreen()) return;
    if (auto controller = PopupManager::Instance()->GetPopupController())
        controller->RemoveInstantiatePopup(dynamic_cast<InstantiatePopup*>(this));
}

void BasePopupMonoBehaviour::OnAfter_CloseAnimationPlayComlete() {
    PopupManager::Instance()->SetBackKeyBlocked(false);
}

void BasePopupMonoBehaviour::Remove() { PopupManager::Instance()->ClosePopup(this); }

void BasePopupMonoBehaviour::StandStill() {
    PopupAction::ShowAtOnce(Content(), actionType);
    if (objDontTouch) PopupAction::ShowAtOnce(*objDontTouch, Type::Fade);
}

void BasePopupMonoBehaviour::PlayOpenSound() { app::SoundManager::Instance()->PlaySound(14); }

Object& BasePopupMonoBehaviour::Content() const { return objRoot ? *objRoot : GetObject(); }

void BasePopupMonoBehaviour::SetGroundOpacity(float opacity) {
    if (!objDontTouch) return;
    if (const Ref<engine::AlphaGroup> group = objDontTouch->Get<engine::AlphaGroup>())
        group->SetOpacity(opacity);
}

void BasePopupMonoBehaviour::GetPopupSize(int& width, int& height, bool include_children) const {
    width = app::UIUtil::GetObjectWidth(Content(), include_children);
    height = app::UIUtil::GetObjectHeight(Content(), include_children);
}

void BasePopupMonoBehaviour::OnChangeResolution() {
    // Each change restarts the wait, so a window being dragged is fitted once, after the last
    // change.
    if (!_DontChangeResolution) mCorDelayAfterFitSize.Restart(*this, CorDelayAfterFitSize());
}

engine::Routine BasePopupMonoBehaviour::CorDelayAfterFitSize() {
    co_await engine::RealSeconds(0.2);
    // The root must stretch again first, to follow the new size; InitAnchor then fixes it anew.
    if (root_fills_ && objRoot) objRoot->SetPlace(engine::Placement::Fill());
    co_await engine::RealSeconds(0.1);
    InitAnchor();
}

// Content that fills the popup gets a fixed size, so that it keeps its shape while it moves.
void BasePopupMonoBehaviour::InitAnchor() {
    Object& own = GetObject();
    if (!own.Parent() || PopupManager::IsSeparatePopup(GetPopupType())) return;
    engine::Placement place = engine::Placement::Fill();
    place.scale = own.Scale();
    // For a parent 1000 wide and a scale of 0.8 this adds 250: 1250 times 0.8 is 1000 again. The
    // scale must not be 0.
    place.size = own.Parent()->Size() * (1 / place.scale.x - 1);  // it covers its parent in any scale
    own.SetPlace(place);

    if (!objRoot) return;
    const engine::Placement& root = objRoot->Place();
    // Remembered in a member, because the placement set below is centred and no longer shows that
    // the layout stretched it.
    if (root.anchor_min == engine::Vec2{0, 0} && root.anchor_max == engine::Vec2{1, 1}) root_fills_ = true;
    if (!root_fills_) return;
    engine::Placement centred;
    // Read after SetPlace above, so that it is the size just fitted.
    centred.size = own.Size();
    objRoot->SetPlace(centred);
}

bool InstantiatePopup::ShowPopup() {
    // Opened again while it was closing: it stays.
    if (std::exchange(_isClose, false)) _bClosePopup = false;
    return BasePopupMonoBehaviour::ShowPopup();
}

void InstantiatePopup::ClosePopup() {
    if (!std::exchange(_isClose, true)) BasePopupMonoBehaviour::ClosePopup();
}

// Shares its flag with ClosePopup: during a closing animation this does nothing, and the
// animation's end removes the popup.
void InstantiatePopup::ClosePopupImmediate() {
    if (!std::exchange(_isClose, true)) BasePopupMonoBehaviour::ClosePopupImmediate();
}

void InstantiatePopup::Refresh(studio::QNVariant bag) {
    SetParam(std::move(bag));
    ShowPopup();
}

// Doesn't call the base, so there is no animation and no fitting, and AskedAt and SecondsOpen
// don't learn of the opening.
bool AlwaysPopup::ShowPopup() {
    _bClosePopup = false;
    GetObject().SetActive(true);
    StandStill();
    return true;
}

bool TablePopup::ShowPopup() {
    BasePopupMonoBehaviour::ShowPopup();
    // Cleared after the base call, since NoteOpening in there must still see that the popup was
    // closed.
    _bClosePopup = false;
    return true;
}

// Without a controller the popup goes the usual way, through PopupManager.
void TablePopup::Remove() {
    if (_tablePopupController)
        _tablePopupController->ClosePopup(this);
    else
        BasePopupMonoBehaviour::Remove();
}

}  // namespace ui
