#pragma once
#include <string>
#include <string_view>

#include "engine/ui/widget.h"

namespace engine {

// The coloured ground of a panel, pill or control: a named style of content/styles/.
class Surface : public Widget {
public:
    Surface() { solid_ = true; }

    void SetStyle(std::string_view style) { style_ = style; }
    const std::string& Style() const { return style_; }

    void OnDraw(Canvas& canvas) override;

protected:
    // Picks the variant of the style: "hover", "pressed", "selected", "disabled".
    virtual std::string_view Look() const { return {}; }

    std::string style_;
    EXPOSE(Surface, style_)
};

}  // namespace engine
