#include "login/scene_manager.h"

namespace app {

// A picture of the splash scene that goes at once and leads on to the intro. Only layouts name it.
class SplashScreen : public engine::Component {
public:
    void OnCreated() override {
        GetObject().SetActive(false);
        SceneManager::Instance()->ChangeScene(ui::SceneType::Intro);
    }
    EXPOSE(SplashScreen)
};

}  // namespace app
