#pragma once

#include <string>
#include <vector>

#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots {

// How many respins are left, on a plate below the reels: <RespinCounter name="respins"/>
class RespinCounter : public engine::Component {
public:
    void Open(int32 count);
    void Close();
    void Use();                 // a respin begins
    void Refill();              // something was held; only the first one of a respin is told
    void Add(int32 count = 1);  // respins on top
    int32 Left() const { return left; }
    int32 Full() const { return full; }

    void OnCreated() override;

private:
    void Set(int32 count);
    void Show();
    void Tell(const std::string& sound, const char* trigger);

    int32 full = 3;
    std::string refillSound = "slot_respins", lastSound = "slot_last_respin";
    engine::Ref<engine::Text> text;
    std::vector<engine::Ref<engine::Object>> lamps;  // lit ones, for each respin that is left
    int32 left = 0;
    EXPOSE(RespinCounter, full, refillSound, lastSound, text, lamps)
};

}  // namespace slots
