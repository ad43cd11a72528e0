#include "engine/ui/widget.h"

#include "engine/base/log.h"

namespace engine {
Rect Widget::DrawArea() const {
    const Vec2 size = GetObject().Size(), pivot = GetObject().Place().pivot;
    return {-pivot.x * size.x, (pivot.y - 1) * size.y, size.x, size.y};
}

Rect Widget::HitArea() const {
    const Rect area = GetObject().Area();
    return {area.x - hit_padding_.left, area.y - hit_padding_.bottom, area.w + hit_padding_.Width(),
            area.h + hit_padding_.Height()};
}

void Widget::OnCopied(const Component& from) {
    // What the layout bound to the template's parts belongs to the copy's own ones, or to what the copy is
    // put into.
    for (Binding binding : static_cast<const Widget&>(from).bindings_) {
        binding.target = nullptr;
        Bind(std::move(binding));
    }
    OnFilled();
}

bool Widget::Bind(Binding binding) {
    const bool bound = BindEvent(binding.event, [this, binding](const Value& value) {
        Object& from = binding.target ? binding.target->GetObject() : GetObject();
        if (!from.Perform(binding.operation, binding.constant ? *binding.constant : value))
            LogError("{}: nothing above has {}", GetObject().Name(), binding.operation);
    });
    if (bound) bindings_.push_back(std::move(binding));
    return bound;
}

}  // namespace engine
