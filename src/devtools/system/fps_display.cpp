#include "app/config/game_config.h"
#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/text.h"

namespace devtools {

// The lobby server, and the frame's length as a moving mean: "LS:127.0.0.1 Port:8080 16.7 ms (60 fps)".
class FPSDisplay : public engine::Component {
public:
    void OnFrame() override {
        constexpr float kNewest = 0.1f;  // the weight of the last frame
        deltaTime += (engine::World::Get().clock.GameStep() - deltaTime) * kNewest;
        const app::GameConfig& config = app::GameConfig::Current();
        if (deltaTime > 0)
            line->Set(engine::FillText("LS:{0} Port:{1} {2:0.0} ms ({3:0.} fps)", config.lsIp, config.lsPort,
                                       deltaTime * 1000, 1 / deltaTime));
    }

private:
    float deltaTime = 0;  // seconds
    engine::Ref<engine::Text> line;
    EXPOSE(FPSDisplay, line)
};

}  // namespace devtools
