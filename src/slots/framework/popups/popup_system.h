#pragma once

#include <algorithm>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/ui/alpha_group.h"
#include "slots/framework/popups/popup_object.h"

namespace slots {

// Opens, stacks, dims and closes the popups of slot machines. It lies in the machine's scene, above the
// machine and below the common boxes of ui::PopupManager, and goes with it.
//
// Requests are worked on one after another, in later frames.
class PopupSystem : public engine::Component {
public:
    static constexpr size_t MAX_POPUP_COUNT = 30000;

    // The one of this scene, made on first use. Nothing while the program quits.
    static engine::Ref<PopupSystem> Get();
    static bool Exists();

    // By the name of its layout. Refused, with a handle that has ended, when there are too many.
    template <class T>
    PopupObject<T> Open(const std::string& name) {
        auto info = std::make_shared<PopupInfo>();
        info->name = name;
        info->isKind = &IsKind<T>;
        Open(info);
        return PopupObject<T>(info);
    }

    // --- Closing. Popups call these: see PopupBehaviour::Close.
    void StartClosing(PopupBehaviour& popup);
    // One that is still opening closes as soon as it is open.
    void Close(PopupBehaviour& popup, bool ignoreCloseAction = false);
    // All, also those still asked for. Without close actions, nobody who waits for an end goes on.
    void Clear(bool clearSequence, bool ignoreCloseAction);

    // --- Popups kept for the next time
    template <class T>
    void AddCachedPopup(const std::string& name) {
        if (!ContainsCachedPopup(name)) Build(name, &IsKind<T>, true);
    }
    void RemoveCachedPopup(const std::string& name);  // one that is open goes when it closes
    void RemoveAllCachedPopups();
    bool ContainsCachedPopup(const std::string& name) const { return bool(GetCachedPopup(name)); }
    engine::Ref<PopupBehaviour> GetCachedPopup(const std::string& name) const;

    // --- What is open, or on its way
    int32 Count() const { return popupCount; }
    int32 GetSequceCount() const { return int32(sequence.size()); }
    bool IsOpen(const std::string& name) const;
    bool IsOnTop(const PopupBehaviour& popup) const;
    template <class T>
    bool IsOpen() const {
        return std::ranges::any_of(shown, [](const Info& info) { return IsShown<T>(*info); });
    }
    // The top one is a T; or the one below it, while the top one isn't seen yet.
    template <class T>
    bool IsPeek() const {
        if (shown.empty()) return false;
        const PopupInfo& top = *shown.back();
        if (IsShown<T>(top)) return true;
        const bool seen = top.popup && top.popup->GetObject().ActiveInTree();
        return !seen && shown.size() > 1 && IsShown<T>(*shown[shown.size() - 2]);
    }

    void BackgroundHideImmediate();

    // One win may have several popups, such as a feature's total and its grade. Only the first counts it up.
    // Answers whether the last one since the reels started told the same coins.
    bool TellsWinAgain(int64 coins) { return std::exchange(toldWin, coins) == coins; }
    void ForgetToldWin() { toldWin = 0; }

    engine::Event<int32> onCountChanged;  // also when it stayed the same
    engine::Event<PopupBehaviour&> onPopupOpen, onPopupStartClosing, onPopupClose;
    engine::Event<> onSequeneceAllComplete;

    void OnCreated() override;
    void OnShown() override;

private:
    friend void JoinSequence(const std::shared_ptr<PopupInfo>& info, int32 index);
    using Info = std::shared_ptr<PopupInfo>;

    template <class T>
    static bool IsKind(const PopupBehaviour& popup) {
        return dynamic_cast<const T*>(&popup);
    }
    template <class T>
    static bool IsShown(const PopupInfo& info) {
        return info.popup && IsKind<T>(*info.popup);
    }
    void Open(const Info& info);
    engine::Routine LoadPopups();
    bool TakeTurn(const Info& info);
    void EndTurn(const Info& info);
    void Register(const Info& info);
    Info Find(const PopupBehaviour& popup) const;
    bool Load(const Info& info);
    void Fail(const Info& info);
    void Remove(const Info& info);
    engine::Ref<PopupBehaviour> Build(const std::string& name, bool (*isKind)(const PopupBehaviour&),
                                      bool keep);
    void UpdateCount();
    void UpdateBackgroundPanel(bool clear = false);

    std::deque<Info> waiting;    // in the order of asking
    std::vector<Info> shown;     // or being fetched; the top one last
    std::vector<Info> sequence;  // that wait for their turn
    Info currentSequence;
    std::map<std::string, engine::Ref<PopupBehaviour>> cache;
    engine::Ref<engine::Object> cachedRoot;  // hides what isn't shown
    engine::Ref<engine::AlphaGroup> background;
    engine::RoutineSlot loading;
    int32 popupCount = 0;
    int64 toldWin = 0;
    EXPOSE(PopupSystem)
};

}  // namespace slots
