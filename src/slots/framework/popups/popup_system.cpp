/*
 * Shows requested popups as a stack and closes them again. Open puts a request into waiting; the
 * LoadPopups routine takes one at a time, enters it in shown, builds its layout or takes it from
 * the cache, initializes it and runs openAction. StartClosing and Close run the closing actions,
 * and Remove puts the popup back into the cache or destroys it. shown is sorted by order with the
 * top popup last, and the count and the dim panel follow it. Requests in a sequence also wait
 * until the one before them has closed.
 */
#include "slots/framework/popups/popup_system.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/surface.h"
#include "engine/ui/ui_canvas.h"
#include "ui/popup/popup_controller.h"

namespace slots {

using engine::Object;
using engine::Placement;
using engine::Ref;

namespace {

constexpr double kFade = 0.2;  // seconds

Ref<PopupSystem> known;

// Below the common boxes, which may have to tell that the connection is lost.
Object& MakePlace() {
    engine::World& world = engine::World::Get();
    Object* place = nullptr;
    if (const auto controller = world.FindFirst<ui::PopupController>()) {
        const Object& boxes = controller->GetObject();
        place = &boxes.Parent()->AddChild("PopupSystem", false);
        // Takes the index of the boxes, which move up by one: if they were at 2, the place gets 2
        // and they get 3.
        place->SetSiblingIndex(boxes.SiblingIndex());
    } else if (const auto canvases = engine::UiCanvas::AllShown(); !canvases.empty()) {
        place = &canvases.back()->GetObject().AddChild("PopupSystem", false);
    } else {
        place = &world.ServiceRoot()
                     .AddChild("PopupSystem canvas")
                     .Add<engine::UiCanvas>()
                     .GetObject()
                     .AddChild("PopupSystem", false);
    }
    place->SetPlace(Placement::Fill());
    return *place;
}

void Run(const std::function<void()>& action) {
    if (action) engine::RunGuarded("popup", action);
}

}  // namespace

// Makes the system on first use, but not while the world quits; then the result may be empty.
Ref<PopupSystem> PopupSystem::Get() {
    if (known || engine::World::Get().Quitting()) return known;
    Object& place = MakePlace();
    // Set before activation, so that a call of Get meanwhile finds this system and makes no second
    // one.
    known = &place.Add<PopupSystem>();
    place.SetActive(true);
    return known;
}

bool PopupSystem::Exists() { return bool(known); }

void PopupSystem::OnCreated() {
    // Inactive, so popups built or kept here stay hidden until Load moves them out.
    cachedRoot = &GetObject().AddChild("CachedRoot", false);
    cachedRoot->SetPlace(Placement::Fill());
    Object& panel = GetObject().AddChild("BackgroundPanel", false);
    panel.SetPlace(Placement::Fill());
    panel.Add<engine::Surface>().SetStyle("black");
    background = panel.Add<engine::AlphaGroup>();
    background->SetOpacity(0);
}

void PopupSystem::OnShown() { loading.Restart(*this, LoadPopups()); }

// --- Opening

void PopupSystem::Open(const Info& info) {
    if (shown.size() + waiting.size() < MAX_POPUP_COUNT) return waiting.push_back(info);
    engine::LogError("PopupSystem: too many popups for {}", info->name);
    // A refused request counts as closed at once, so WaitForClose ends; its actions do not run.
    info->hasStartedClosing = info->hasClosed = true;
}

void JoinSequence(const std::shared_ptr<PopupInfo>& info, int32 index) {
    // A refused request must not join: it never comes up in waiting and would block all behind it.
    if (index < 0 || info->useSequence || !known || info->hasClosed) return;
    info->useSequence = true;
    auto& sequence = known->sequence;
    // With three queued, index 1 makes it the second; the default index lies beyond the end and
    // appends.
    sequence.insert(sequence.begin() + std::min<ptrdiff_t>(index, std::ssize(sequence)), info);
}

engine::Routine PopupSystem::LoadPopups() {
    while (true) {
        while (waiting.empty()) co_await engine::NextFrame();
        const Info info = waiting.front();
        waiting.pop_front();
        if (!TakeTurn(info)) {
            // Not its turn: back to the end, then a frame's pause, without which this loop could
            // spin forever.
            waiting.push_back(info);
            co_await engine::NextFrame();
            continue;
        }
        Register(info);
        UpdateBackgroundPanel(info->delay > 0);
        if (info->delay > 0) co_await engine::Seconds(info->delay);
        if (!Load(info)) {
            Fail(info);
            continue;
        }
        co_await engine::NextFrame();
        UpdateBackgroundPanel();
        while (info->popup && !info->popup->GetObject().ActiveInTree()) co_await engine::NextFrame();
        // Set before openAction, so that a Close from there takes effect at once; until here Close
        // is only noted in closesOnceOpen.
        info->isLoadComplete = true;
        if (!info->popup) {  // it destroyed itself
            Fail(info);
            continue;
        }
        Run(info->openAction);
        // Each callback may close the popup, and Remove then empties info->popup; hence the
        // repeated checks.
        if (info->popup) onPopupOpen.Raise(*info->popup);
        if (info->popup && info->closesOnceOpen) Close(*info->popup);
    }
}

bool PopupSystem::TakeTurn(const Info& info) {
    if (!info->useSequence) return true;
    if (currentSequence || sequence.empty() || sequence.front() != info) return false;
    currentSequence = info;
    sequence.erase(sequence.begin());
    return true;
}

void PopupSystem::EndTurn(const Info& info) {
    if (currentSequence != info) return;
    currentSequence = nullptr;
    if (sequence.empty()) onSequeneceAllComplete.Raise();
}

// Among equals, the newest is on top.
void PopupSystem::Register(const Info& info) {
    // Keeps shown sorted: a new order 0 among 0, 0, 5 goes to index 2, below the 5.
    const auto above =
        std::ranges::find_if(shown, [&](const Info& other) { return other->order > info->order; });
    shown.insert(above, info);
    UpdateCount();
}

bool PopupSystem::Load(const Info& info) {
    Ref<PopupBehaviour> popup = info->useCache ? GetCachedPopup(info->name) : Ref<PopupBehaviour>();
    if (popup && Find(*popup)) Close(*popup);  // open already: it begins anew
    if (!popup) popup = Build(info->name, info->isKind, info->useCache);
    // OnInitialize casts without a check, so a popup of another kind must stop here.
    if (!popup || !info->isKind(*popup)) return false;
    // Known before initialize, so that a popup closing itself in there is found; PaytablePopup
    // does so without pages, and is closed once open.
    info->popup = popup;
    popup->GetObject().SetParent(GetObject(), engine::Keep::LocalPlace);
    popup->GetObject().SetActive(true);
    UpdateBackgroundPanel();
    if (info->initialize) engine::RunGuarded("popup", [&] { info->initialize(*popup); });
    return true;
}

Ref<PopupBehaviour> PopupSystem::Build(const std::string& name, bool (*isKind)(const PopupBehaviour&),
                                       bool keep) {
    const Ref<Object> built = engine::Layouts::Build(name, *cachedRoot);
    const Ref<PopupBehaviour> popup = built ? built->Get<PopupBehaviour>() : Ref<PopupBehaviour>();
    if (!popup || !isKind(*popup)) {
        engine::LogError("PopupSystem: there is no such popup as {}", name);
        if (built) built->Destroy();
        return {};
    }
    if (keep) cache[name] = popup;
    return popup;
}

void PopupSystem::Fail(const Info& info) {
    Remove(info);
    // The turn ends too, or the sequence would stand still.
    EndTurn(info);
    Run(info->errorAction);
    info->hasStartedClosing = info->hasClosed = true;
    Run(info->startClosingAction);
    Run(info->closeAction);
}

// --- Closing

void PopupSystem::StartClosing(PopupBehaviour& popup) {
    const Info info = Find(popup);
    if (!info) return;
    info->hasStartedClosing = true;
    Run(info->startClosingAction);
    onPopupStartClosing.Raise(popup);
}

void PopupSystem::Close(PopupBehaviour& popup, bool ignoreCloseAction) {
    const Info info = Find(popup);
    if (!info) {
        if (!popup.GetObject().IsBelow(*cachedRoot)) popup.GetObject().Destroy();
        return;
    }
    if (!info->isLoadComplete) {
        info->closesOnceOpen = true;
        return;
    }
    if (info->hasClosed) return;  // by its own close action
    EndTurn(info);
    if (!ignoreCloseAction) {
        info->hasStartedClosing = info->hasClosed = true;  // also if nobody told that it starts
        Run(info->closeAction);
        onPopupClose.Raise(popup);
    }
    Remove(info);
}

// Back into the cache, or away.
void PopupSystem::Remove(const Info& info) {
    // Emptied first, so a second Remove, as in Clear after Close, leaves the popup alone.
    if (const Ref<PopupBehaviour> popup = std::exchange(info->popup, {})) {
        if (GetCachedPopup(info->name) == popup)
            popup->GetObject().SetParent(*cachedRoot, engine::Keep::LocalPlace);
        else
            popup->GetObject().Destroy();
    }
    std::erase(shown, info);
    UpdateCount();
    UpdateBackgroundPanel();
}

void PopupSystem::Clear(bool clearSequence, bool ignoreCloseAction) {
    if (clearSequence) {
        currentSequence = nullptr;
        sequence.clear();
    }
    waiting.clear();
    while (!shown.empty()) {
        const Info info = shown.front();
        if (!ignoreCloseAction) info->popup ? StartClosing(*info->popup) : Run(info->startClosingAction);
        // One still loading is skipped, as Close would only note it; Remove below takes it away.
        if (info->popup && info->isLoadComplete) Close(*info->popup, ignoreCloseAction);
        Remove(info);
        if (!ignoreCloseAction) info->hasStartedClosing = info->hasClosed = true;  // also one on its way
    }
    // The loader may be in the middle of a request just removed, so it starts afresh.
    if (GetObject().ActiveInTree()) loading.Restart(*this, LoadPopups());
}

// --- Cache

Ref<PopupBehaviour> PopupSystem::GetCachedPopup(const std::string& name) const {
    const auto cached = cache.find(name);
    return cached == cache.end() ? Ref<PopupBehaviour>() : cached->second;
}

void PopupSystem::RemoveCachedPopup(const std::string& name) {
    const Ref<PopupBehaviour> popup = GetCachedPopup(name);
    // An open popup is left alone; without its cache entry, Remove later destroys it.
    if (popup && !Find(*popup)) popup->GetObject().Destroy();
    cache.erase(name);
}

// The name is copied, as erase destroys the key that a reference would point to.
void PopupSystem::RemoveAllCachedPopups() {
    while (!cache.empty()) RemoveCachedPopup(std::string(cache.begin()->first));
}

// --- What is open

PopupSystem::Info PopupSystem::Find(const PopupBehaviour& popup) const {
    for (const Info& info : shown)
        if (info->popup.Get() == &popup) return info;
    return {};
}

// True from Register on, so also during the delay, but not while the request is still in waiting.
bool PopupSystem::IsOpen(const std::string& name) const {
    return std::ranges::any_of(shown, [&](const Info& info) { return info->name == name; });
}

// False for all popups while the top request has none yet, as during its delay.
bool PopupSystem::IsOnTop(const PopupBehaviour& popup) const {
    return !shown.empty() && shown.back()->popup.Get() == &popup;
}

void PopupSystem::UpdateCount() {
    popupCount = int32(std::ranges::count_if(shown, [](const Info& info) { return !info->ignoreCount; }));
    onCountChanged.Raise(popupCount);
}

// --- The dim panel, right below the top popup. `clear` only stops touches.

void PopupSystem::UpdateBackgroundPanel(bool clear) {
    float alpha = 0;
    if (!shown.empty()) {
        const PopupInfo& top = *shown.back();
        alpha = clear ? 0 : top.bgAlpha;
        background->SetSolid(clear || top.bgRaycast);
        background->Show();
        // Moving each to the end in turn restores the order of shown: A, B, C become A, B, panel,
        // C.
        for (const Info& info : shown) {
            if (info.get() == &top) background->GetObject().SetAsLast();
            if (info->popup) info->popup->GetObject().SetAsLast();
        }
    } else if (!sequence.empty() || !background->GetObject().Active()) {
        return;  // it stays between the popups of a sequence
    }
    Animate(*background, engine::Tween::Fade(alpha), {.seconds = kFade, .done = [this] {
                                                          // Asked again, since a popup may have opened during
                                                          // the fade.
                                                          if (shown.empty() && sequence.empty())
                                                              background->Hide();
                                                      }});
}

void PopupSystem::BackgroundHideImmediate() { background->Hide(); }

}  // namespace slots
