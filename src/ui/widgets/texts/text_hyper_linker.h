#pragma once
#include "engine/ui/button.h"

namespace ui {

// A button that opens a web address in the browser.
class TextHyperLinker : public engine::Button {
public:
    TextHyperLinker() { Clicked.Add(this, &TextHyperLinker::Open); }

private:
    void Open();
    std::string KoreaURL;
    EXPOSE(TextHyperLinker, KoreaURL)
};

}  // namespace ui
