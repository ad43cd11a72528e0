#pragma once

#include "engine/ui/text.h"

namespace table {

// The number by which an audience knows the table.
class TableDisplayNumber : public engine::Component {
public:
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void SetNumber(int number);
    void SetHighlight(bool isOn);

private:
    engine::Ref<engine::Text> _textTable, _textNumber;
    engine::Color highlightColor{255, 198, 0, 255};
    engine::Color disableColor{129, 129, 129, 255};
    EXPOSE(TableDisplayNumber, _textTable, _textNumber, highlightColor, disableColor)
};

}  // namespace table
