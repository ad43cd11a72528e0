/*
 * Writes the table's number and gives it and its caption the same one of two colours.
 */
#include "table/modes/table_display_number.h"

namespace table {

void TableDisplayNumber::SetNumber(int number) { _textNumber->Set(std::to_string(number)); }

void TableDisplayNumber::SetHighlight(bool isOn) {
    for (const auto& text : {_textTable, _textNumber}) text->SetColor(isOn ? highlightColor : disableColor);
}

}  // namespace table
