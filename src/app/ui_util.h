#pragma once

#include <span>
#include <string>
#include <string_view>

#include "app/enums.h"
#include "engine/ui/image.h"
#include "net/packets/shared/enums.h"

namespace engine {
class AlphaGroup;
class Button;
class Text;
class Toggle;
}  // namespace engine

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
    static void SetObjectWidth(engine::Ref<engine::Object> object, int width);
    static void SetObjectHeight(engine::Ref<engine::Object> object, int height);
    static void SetObjectLocalPos(engine::Ref<engine::Object> object, int x, int y);

    // --- Sizes that follow a text. Inside a Row or Column they do so by themselves.
    static float GetTextWidth(engine::Ref<engine::Text> text);  // in one line
    static void ResizeTextByStringLength(engine::Ref<engine::Text> text);
    static void ResizeTextHeightByStringLength(engine::Ref<engine::Text> text);
    // So much wider than the text. With a height of 0 it keeps its own.
    static void ResizeTextBackgroundWidth_TMP(engine::Ref<engine::Widget> background,
                                              engine::Ref<engine::Text> text, float offset, float height = 0);
    // Sets the words, and puts the icon behind the text's area, which begins at their parent's pivot.
    static void SetTextFitAndFollowIconPos(std::string_view words, engine::Ref<engine::Text> text,
                                           engine::Ref<engine::Image> icon, float gap);

    // --- Controls
    static void ResetToggle(std::span<const engine::Ref<engine::Toggle>> toggles,
                            int index);  // only it is on
    static void SetButtonText(engine::Ref<engine::Button> button, std::string_view text);
    static void DisableButton(engine::Ref<engine::Button> button, bool disable);
    static void DisableText(engine::Ref<engine::Text> text, bool disable);  // grey or white
    static void DisableCanvasGroup(engine::Ref<engine::AlphaGroup> group, bool disable,
                                   float disabled_opacity);

    // A copy of the template, at the parent's pivot, neither turned nor scaled.
    static engine::Object& AddItem(engine::Object& parent, const engine::Object& item_template);
    // Below the parent, centred, in its size.
    static void SetAndStretchToParentSize_FixedCenter(engine::Object& object, engine::Object& parent);
};

}  // namespace app
