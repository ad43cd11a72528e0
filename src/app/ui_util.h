#pragma once

#include <string>
#include <string_view>

#include "app/enums.h"
#include "engine/ui/image.h"
#include "net/packets/shared/enums.h"

namespace app {

// What screens do again and again, and no widget does by itself. Where an object is missing, nothing happens.
struct UIUtil {
    // "#ffad00" and back. A text that is none gives white.
    static engine::Color ColorByHex(std::string_view text);
    static std::string HexByColor(engine::Color color);

    // The two-character sequences \n and \r become line ends.
    static std::string CheckEscapeSequence(std::string text);

    // The icon of the money that is played for.
    static void SetChipImage(MoneyType money, engine::Ref<engine::Image> image);
    static void SetChipImage(MoneyType money, packets::_e_si_no game, engine::Ref<engine::Image> image);

    // Whole units. With its children: of the widest or highest among them.
    static int GetObjectWidth(engine::Ref<engine::Object> object, bool with_children);
    static int GetObjectHeight(engine::Ref<engine::Object> object, bool with_children);

    // Below the parent, centred, in its size.
    static void SetAndStretchToParentSize_FixedCenter(engine::Object& object, engine::Object& parent);
};

}  // namespace app
