/*
 * Remembers what input fields held when the player last typed in them, and later compares this
 * with what they hold now. Note replaces the focused field's entry with its present text, and
 * TakeLost names the first entry that no longer matches. A report empties the whole list, so one
 * loss is told once.
 */
#include "tests/harness/typed_texts.h"

#include <fmt/format.h>

#include "engine/ui/input_field.h"
#include "engine/ui/ui.h"
#include "login/scene_manager.h"
#include "table/screen/holdem_game_table.h"
#include "ui/popup/base_popup.h"

namespace harness {
namespace {

// An amount at a table ends with the turn or the offer.
bool IsOfTable(const engine::InputField& field) {
    return field.GetObject().GetAbove<table::HoldemGameTable>() ||
           field.GetObject().GetAbove<ui::TablePopup>();
}

engine::InputField* Focused() {
    return dynamic_cast<engine::InputField*>(engine::Ui::Get().input.Focus().Get());
}

// Whatever closes these saves what stands in them.
bool SavesItself(const engine::InputField& field) {
    const std::string& name = field.GetObject().Name();
    return name == "_memoInput" || name == "_InputTagText";
}

bool IsSignedIn() {
    const ui::SceneType scene = app::SceneManager::Instance()->GetCurrentSceneType();
    return scene == ui::SceneType::Lobby || scene == ui::SceneType::GameRoom;
}

}  // namespace

TypedTexts& TypedTexts::Here() {
    static TypedTexts texts;
    return texts;
}

void TypedTexts::Begin() {
    std::erase_if(typed_, [](const Typed& typed) { return typed.field == Focused(); });
}

void TypedTexts::Note() {
    engine::InputField* field = Focused();
    if (!field || field->Get().empty() || !IsSignedIn() || IsOfTable(*field) || SavesItself(*field)) return;
    Begin();
    const auto popup = field->GetObject().GetAbove<ui::BasePopupMonoBehaviour>();
    typed_.push_back({field,
                      fmt::format("{}/{}", popup ? popup->GetClass().Name() : "", field->GetObject().Name()),
                      field->Get()});
}

void TypedTexts::Forget() { typed_.clear(); }

std::string TypedTexts::TakeLost() {
    if (typed_.empty()) return {};
    if (!IsSignedIn()) return Forget(), std::string();
    // The noted text has to stand at the end of the field. After "hi" was noted, "hello hi" still
    // passes, while "hi there", an empty field or a field that is gone counts as lost.
    for (const Typed& typed : typed_) {
        // A message that a lost link has swallowed comes back in front of it.
        if (typed.field && typed.field->Get().ends_with(typed.text)) continue;
        // The message is built before Forget, because typed refers into the list that Forget
        // clears.
        std::string lost = fmt::format("\"{}\" in {}", typed.text, typed.name);
        Forget();
        return lost;
    }
    return {};
}

}  // namespace harness
