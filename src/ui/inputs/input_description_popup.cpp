/*
 * Keeps the confirm button in step with what is typed and hands an acceptable text to the caller.
 * ShowPopup sets the texts and the conditions; later changes of the input go through
 * CheckEnableConfirmButton, and OnClickConfirm asks the same IsAcceptable once more before it
 * answers. The callback stays in place after an answer, so a text that was refused can be sent
 * again from the same popup.
 */
#include "ui/inputs/input_description_popup.h"

#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "ui/popup/popup_class.h"

namespace ui {
namespace {

const PopupClass<InputDescriptionPopup> input_description_popup_row(PopupType::InputDescription);

// A key that is missing gives an empty value: no callback, no condition, or the field kind whose
// value is 0.
template <class T>
T Read(const studio::QNVariant& bag, const char* key) {
    const T* value = bag.GetObject<T>(key);
    return value ? *value : T{};
}

}  // namespace

bool InputDescriptionPopup::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    _textTitle->Set(bag.GetString("title"));
    _textDescription->Set(bag.GetString("description"));
    _textPlaceHolder->Set(bag.GetString("placeholder"));
    const std::string button = bag.GetString("buttonText");
    _textButton->Set(button.empty() ? engine::Terms::Text("common_confirm") : button);
    _onCloseInputPopup = Read<OnCloseInputPopup>(bag, "callback");
    _input->SetKind(Read<engine::InputField::Kind>(bag, "contentType"));
    _enableCondition = Read<EnableCondition>(bag, "EnableCondition");
    _conditionParam = bag.GetInt("ConditionParam");
    if (const std::string text = bag.GetString("inputText"); !text.empty()) _input->Set(text);
    // Reads both the field and the conditions, so it has to come after they are set.
    CheckEnableConfirmButton();
    PlayOpenSound();
    const bool shown = InstantiatePopup::ShowPopup();
    _input->Focus();
    return shown;
}

bool InputDescriptionPopup::IsExistEnableCondition(EnableCondition condition) const {
    return app::IsExist(int(_enableCondition), int(condition));
}

bool InputDescriptionPopup::IsAcceptable() const {
    const std::string text = app::TypedWord(_input);
    const auto wanted = [this](EnableCondition condition) { return IsExistEnableCondition(condition); };
    // Each flag that is set is a further demand, and all have to be met. With Length and a
    // parameter of 12, eleven characters are refused.
    if (wanted(EnableCondition::Length) && int(engine::CountCharacters(text)) < _conditionParam) return false;
    if (wanted(EnableCondition::EmailFormat) && !app::IsEmailFormat(text)) return false;
    return !wanted(EnableCondition::SpecialCharacter) || !app::CheckSpecialCharacter(text, true);
}

void InputDescriptionPopup::CheckEnableConfirmButton() {
    const bool acceptable = IsAcceptable();
    _buttonConfirm->SetDisable(!acceptable);
    if (_goConfirm) _goConfirm->SetActive(acceptable);
    // The placeholder and the clear button go by the raw input, whether or not the text is
    // acceptable.
    _textPlaceHolder->Show(_input->Get().empty());
    _buttonClear->Show(!_input->Get().empty());
}

// Enter comes here, too, whatever the button says. Whoever has asked closes the popup once the text has done
// its work: one that is refused can be mended.
void InputDescriptionPopup::OnClickConfirm() {
    std::string text = app::TypedWord(_input);
    std::erase_if(text, [](char letter) { return letter == '\r' || letter == '\n'; });
    // A text of nothing but line breaks is empty by now and isn't answered.
    if (text.empty() || !_onCloseInputPopup || !IsAcceptable()) return;
    _onCloseInputPopup(text);
}

}  // namespace ui
