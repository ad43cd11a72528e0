#pragma once

#include "app/screens.h"
#include "engine/core/event.h"
#include "studio/singleton.h"

namespace app {

// Knows the screens that are alive now. Each sets itself when it starts; one that is gone, or of another kind
// than asked for, reads as missing:
//
//     if (auto lobby = GameUIManager::Instance()->GetLobby<PCLobbyMain>()) lobby->...
class GameUIManager : public studio::QNMonoSingleton<GameUIManager> {
public:
    template <class T = IntroScreen>
    engine::Ref<T> GetIntroUI() const {
        return dynamic_cast<T*>(mIntroController.Get());
    }
    template <class T = LobbyControllerScreen>
    engine::Ref<T> GetLobbyControllerUI() const {
        return dynamic_cast<T*>(mLobbyController.Get());
    }
    template <class T = GameTableScreen>
    engine::Ref<T> GetGameTableUI() const {
        return dynamic_cast<T*>(mGameTableController.Get());
    }
    template <class T = LobbyScreen>
    engine::Ref<T> GetLobby() const {
        return dynamic_cast<T*>(mLobby.Get());
    }
    void SetIntroUI(IntroScreen* screen) { mIntroController = screen; }
    void SetLobbyControllerUI(LobbyControllerScreen* screen) { mLobbyController = screen; }
    void SetGameTableUI(GameTableScreen* screen) { mGameTableController = screen; }
    void SetLobby(LobbyScreen* screen) { mLobby = screen; }

    void GotoMainLobby() const {
        if (mLobby) mLobby->GotoMainLobby();
    }

    engine::Event<> OnChangeResolution;  // at most once a frame
    void OnResized() override { OnChangeResolution.Raise(); }

private:
    engine::Ref<IntroScreen> mIntroController;
    engine::Ref<LobbyControllerScreen> mLobbyController;
    engine::Ref<GameTableScreen> mGameTableController;
    engine::Ref<LobbyScreen> mLobby;
};

}  // namespace app
