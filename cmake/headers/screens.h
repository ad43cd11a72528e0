// Screens and their commands. Only headers that seldom change belong here.
#pragma once
#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "components.h"
#include "engine/anim/tween.h"
#include "engine/lists/list_view.h"
#include "net/session/send.h"
#include "studio/debug.h"
#include "studio/hook.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

// As InstantiateForScreens in components.h.
template <class... Managers>
inline void InstantiateManagers() {
    (Managers::Instance()->GetObject(), ...);
}
// Naming the templates here is enough, since compiling this body instantiates them. A widget or
// manager joins by being added to a list: the first looks up the component through a Ref, the
// second needs a static Instance() whose result has GetObject().
inline void InstantiateForPopups() {
    InstantiateWidgets<engine::ListView, engine::ScrollView>();
    InstantiateManagers<app::AccountManager, app::DataManager, app::SignalManager, app::SoundManager,
                        ui::PopupManager>();
}
