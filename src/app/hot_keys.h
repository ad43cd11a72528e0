#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/core/event.h"
#include "engine/ui/key.h"
#include "net/packets/core/enumeration.h"
#include "studio/hook.h"
#include "studio/singleton.h"

namespace app {

ENUM(HotKeyType, int, None, HotKeyOnOff, BettingButton1, BettingButton2, BettingButton3, BettingButton4,
     CheckCall, Fold, Raise, RaiseAllin, Allin, BettingPlus, BettingMinus, InputFocus, NextFocus, PrevFocus,
     DefaultWindowSize, CascadeSort, TileSort, Exit, ExitAfterHandEnd, ExitAfterHandEndAllTable, Sitout,
     SitoutAllTable, Comeback, ComebackAllTable, AddUnit1, AddUnit2, AddUnit3, Max)

ENUM(eNumericPad, int, None, Number1, Number2, Number3, Number4, Number5, Number6, Number7, Number8, Number9,
     Number0, Number00, NumberDot, NumberK, NumberM, NumberB, Clear, BackSpace)

struct Hotkey {
    engine::Key firstKey{};  // Shift, Control, Alt or the like, on either side of the keyboard; or None
    engine::Key secondKey{};
    friend bool operator==(const Hotkey&, const Hotkey&) = default;
};

// While a popup takes all presses, the keys are its own too.
inline studio::Hook<bool()> DoesPopupCover{"BasePopupMonoBehaviour.Covers"};

// Lets a table window of the PC program be played from the keyboard. Once a frame the first binding that
// fires is raised as Pressed; without one, digits and the like go to the amount that is being typed.
//
// Without a modifier, digits and Escape belong to the amounts and fire nothing.
class HotKeyManager : public studio::QNMonoSingleton<HotKeyManager> {
public:
    using HotKeyDic = std::map<HotKeyType, Hotkey>;

    // The default bindings, the first time.
    void Load();
    void AddHotKey(HotKeyType type, engine::Key firstKey, engine::Key secondKey) {
        mHotKeyDic[type] = {firstKey, secondKey};
    }
    void RemoveHotKey(HotKeyType type) { mHotKeyDic.erase(type); }
    const Hotkey* GetHotKey(HotKeyType type) const;
    const HotKeyDic& GetHotKeyDic() const { return mHotKeyDic; }
    void SetHotKeyDic(HotKeyDic bindings);
    bool IsRegistedHotKey(engine::Key firstKey, engine::Key secondKey) const;
    static bool IsFixedHotKey(engine::Key firstKey, engine::Key secondKey);

    // "Ctrl + F", or short, in two lines. Empty without a binding.
    std::string GetHotKeyText(HotKeyType type, bool short_form) const;
    static std::string TextOf(const Hotkey& hotkey, bool short_form);

    // Table and window act on what is theirs. What needs a seat or an open table comes only with one.
    engine::Event<HotKeyType> Pressed;
    engine::Event<eNumericPad> OnEventInputNumericDelegate;
    engine::Event<> Changed;  // other bindings: the guide shows them

    // What went down in this frame, if it belongs to amounts. Tables needn't ask.
    void SendNumericKey();

    // The keys are for what he writes, or were a second ago: a field, an amount, or a hot key that is being
    // set. Then none may go to another window of the PC program.
    bool IsWriting() const;
    bool mIsSetting = false;  // the next key becomes a hot key

    void OnCreated() override;

private:
    void Poll();
    void PollOnPhone();
    bool Plays(engine::Key key) const;
    void NoteWriting();
    void SendNumber(eNumericPad number);
    void NoteChords();
    bool Fires(HotKeyType type, const Hotkey& hotkey) const;
    bool Act(HotKeyType type);

    HotKeyDic mHotKeyDic;
    std::set<HotKeyType> mBegunChords;  // their key went down while the modifier was held
    bool mIsLoaded = false;
    double mWritesUntil = 0;  // real time
};

// As the settings and the guide write it: "Ctrl", "F", "Num7".
std::string KeyName(engine::Key key);

}  // namespace app
