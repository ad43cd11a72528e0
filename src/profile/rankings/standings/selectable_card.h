#pragma once

#include <functional>

#include "engine/ui/widget.h"

namespace rankings {

// A card that opens something, or that is one of a list in which one is selected. The others are dimmed
// there, except below the pointer.
class SelectableCard : public engine::Component {
protected:
    // Without `choose` it stands for itself.
    void SetChoice(std::function<void()> choose, bool selected) {
        choose_ = std::move(choose);
        selected_ = selected;
        _check->Show(selected);
        OnPointerExit();
    }
    // False where the card has to open something itself.
    bool Choose() const {
        const auto choose = choose_;
        if (choose) choose();
        return bool(choose);
    }

private:
    void OnPointerEnter() { _dim->Show(false); }
    void OnPointerExit() { _dim->Show(choose_ && !selected_); }

    engine::Ref<engine::Widget> _check, _dim;
    std::function<void()> choose_;
    bool selected_ = false;
    EXPOSE(SelectableCard, _check, _dim, OnPointerEnter, OnPointerExit)
};

}  // namespace rankings
