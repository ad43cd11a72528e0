#include "engine/input/composer.h"

#include <SDL_events.h>

#include "engine/input/sdl_events.h"
#include "engine/ui/input_field.h"

namespace engine {
namespace {

// Others are no key of ours, or only change the meaning of the next one.
bool MeansSomething(int sdl_key) {
    const Key key = KeyOfSdl(sdl_key);
    return key != Key::None && key < Key::NumLock;
}

// Of those that type a character; X11 and SDL have the same numbers for them.
Key KeyOfSymbol(uint32_t symbol) {
    return symbol >= ' ' && symbol <= '~' ? KeyOfSdl(std::tolower(int(symbol))) : Key::None;
}

}  // namespace

Composer::~Composer() {
    if (active_) Platform<InputMethod>().End();
}

void Composer::Follow() {
    InputMethod& method = Platform<InputMethod>();
    InputField* field = InputField::InUse();
    if (field && (!World::Get().Focused() || !field->MayCompose())) field = nullptr;
    if (active_ && (!field || field_ != field)) {
        if (field_) field_->EndComposing();
        active_ = false;
        method.End();
    } else if (active_ && !field->Composing() && std::exchange(composes_, false)) {
        method.Restart();  // a press in the field has ended it
    }
    if (field && !active_) Begin(*field);
    method.Poll();
}

void Composer::Begin(InputField& field) {
    field_ = &field;
    active_ = true;
    composes_ = false;
    const auto composed = [this](const InputMethod::Composed& text) {
        // It breaks off when another window gets the keyboard, and we may hear of that before we hear why.
        if (composes_ && text.text.empty() && !has_keyboard_()) return;
        composes_ = !text.text.empty();
        input_.Feed(TextEvent{text.text, true, text.clause_begin, text.clause_end, text.caret});
    };
    const auto typed = [this](const std::string& text) {
        composes_ = false;
        input_.Feed(TextEvent{text});
        // While keys don't count, as just after a table has come back, what he has composed stays.
        if (field_) field_->EndComposing();
    };
    Platform<InputMethod>().Begin({composed, typed});
}

void Composer::Judge(const std::optional<InputMethod::Key>& key) {
    // Before its texts, which come while it judges. X may write "ㅌ".
    const Key struck = active_ && key && key->down ? KeyOfSymbol(key->symbol) : Key::None;
    if (struck != Key::None) input_.Strike(struck);
    takes_ = active_ && key && Platform<InputMethod>().Takes(*key);
}

bool Composer::HasTaken(const SDL_Event& event) {
    const int key = event.key.keysym.sym;
    if (event.type == SDL_KEYUP) return taken_.erase(key) > 0;
    if (event.type != SDL_KEYDOWN && event.type != SDL_TEXTINPUT) return false;
    if (takes_) {
        if (event.type == SDL_KEYDOWN && !event.key.repeat) taken_.insert(key);
        return true;
    }
    // It has no use for this key, or doesn't answer: the key has its own meaning, behind what is composed.
    if (active_ && field_ && (event.type == SDL_TEXTINPUT || MeansSomething(key))) field_->EndComposing();
    return false;
}

}  // namespace engine
