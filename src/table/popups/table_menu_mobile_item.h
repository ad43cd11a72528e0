/*
 * Holds the type text by which the menu finds an entry and picks its action; an entry whose text
 * is no known type gets no action, and a click on it does nothing.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace table {

// One entry of a table's menu.
class TableMenuMobileItem : public engine::Component {
public:
    const std::string& TypeName() const { return type_; }
    void SetData(std::function<void()> action) { mOnClickItem = std::move(action); }
    void Set(std::string_view term, std::string_view icon);
    void SetDisable(bool isDisable);

private:
    void OnClick();

    std::string type_;
    engine::Ref<engine::Image> _imgIcon;
    engine::Ref<engine::Text> _textMsg;
    std::function<void()> mOnClickItem;
    EXPOSE(TableMenuMobileItem, type_, _imgIcon, _textMsg, OnClick)
};

}  // namespace table
