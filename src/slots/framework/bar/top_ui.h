#pragma once

#include <functional>

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "slots/framework/base/types.h"

namespace slots {

// The bar above a machine: the balance, and a small menu with paytable and sound.
class KRVSlotTopUI : public engine::Component {
public:
    void ShowCoins(int64 coin, float seconds);  // counts up or down for so long
    void OnCoinsChanged(int64 coin) { ShowCoins(coin, 0.5f); }
    void SetSound(bool onoff);
    void SetPayTable(engine::Ref<engine::Object> panel) { paytable = panel; }
    void SetPayTableAction(std::function<void()> action) { payTableAction = std::move(action); }
    bool CloseMenu();  // whether it was open
    bool SoundOn() const { return sound_on; }

    engine::Ref<engine::Object> balance;  // a press adds coins

    engine::Event<bool> SoundChanged;  // the host's sound system follows it

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnClickSound(bool on);
    void OnClickMenu();
    void OnClickMenuClose() { CloseMenu(); }
    void OnClickPayTable();

    engine::Ref<engine::Text> myCoin;
    engine::Ref<engine::Object> menu;
    engine::Ref<engine::Toggle> sound_btn;
    engine::Ref<engine::Object> paytable;
    std::function<void()> payTableAction;
    bool sound_on = true;
    EXPOSE(KRVSlotTopUI, balance, myCoin, menu, sound_btn, paytable, OnClickSound, OnClickMenu,
           OnClickMenuClose, OnClickPayTable)
};

}  // namespace slots
