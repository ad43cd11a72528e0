/*
 * Turns the described looks of a symbol into calls on its scene objects. Init looks up the object,
 * face, figure and animator once and the later calls use what it found, so it has to come first.
 * SetActive shows or hides an element, while Execute sets its drawing order and starts its clip. A
 * group passes these calls on to its elements, and what wasn't found is skipped.
 */
#include "slots/framework/reels/symbols/symbol_visuals.h"

#include "engine/core/object.h"

namespace slots {

std::string SymbolVisualInfo::ToText() const {
    return fmt::format("{} , {}", packets::ToText(visualType), index);
}

void SymbolVisualElement::Init(engine::Object& symbol) {
    root = target.empty() ? engine::Ref<engine::Object>(symbol) : symbol.Find(target);
    face = symbol.Get<SymbolFace>().Get();
    figure = root ? root->Get<engine::Figure>() : nullptr;
    animator = root ? root->Get<engine::Animator>() : nullptr;
}

void SymbolVisualElement::SetActive(bool value) {
    if (currentType == SymbolVisualElementType::Sprite) {
        if (!face) return;
        if (value)
            face->Show(pose);
        else
            face->HideFace();
    } else if (root && !target.empty()) {
        // With an empty target, root is the symbol's own object. It is left alone here, or one
        // look could switch off the whole symbol.
        root->SetActive(value);
    }
}

void SymbolVisualElement::Execute() {
    if (face) {
        // A sorting order of 3 with an additional -5 gives 0, not -2.
        face->GetObject().SetOrder(
            std::max(0, (changeSortingOrder ? sortingOrder : 0) + additionalSortingOrder));
        face->SetUnclipped(unclipped);
    }
    if (figure && currentType == SymbolVisualElementType::Spine) {
        figure->SetSpeed(timeScale);
        if (addAnimation)
            figure->AddClip(0, clip, loop);
        else
            figure->SetClip(0, clip, loop);
    } else if (animator && currentType == SymbolVisualElementType::Animator) {
        animator->ResetTriggers();
        animator->SetTrigger(clip);
    } else if (animator && currentType == SymbolVisualElementType::Timeline) {
        animator->Play(clip);
    }
}

bool SymbolVisualElement::EqualCurrentSkeletonAnimationName(const std::string& animation, int32 track) const {
    return figure && figure->CurrentClip(track) == animation;
}

bool SymbolVisualElement::IsSkeletonAnimationComplete(const std::string& animation, int32 track,
                                                      float progress) const {
    if (!figure) return false;
    // A clip that was replaced counts as complete. Of a 2 second clip, a progress of 0.5 is
    // reached after 1 second; a progress of 3 counts as 1.
    return figure->CurrentClip(track) != animation ||
           figure->ClipTime(track) >= std::min(progress, 1.f) * figure->ClipLength(track);
}

bool SymbolVisualElement::IsAnimationPlay(const std::string& animation) const {
    if (!animator) return false;
    if (!animation.empty() && animator->State() == animation) return animator->StateTime() < 1;
    // If the named state isn't the current one, a pending next state counts as playing, whatever
    // its name.
    return !animator->NextState().empty();
}

void SymbolVisualGroup::Init(engine::Object& symbol) {
    for (SymbolVisualElement& element : elements) element.Init(symbol);
}

void SymbolVisualGroup::SetActive(bool value) {
    for (SymbolVisualElement& element : elements) element.SetActive(value);
}

SymbolVisualElement* SymbolVisualGroup::Choose(int32 index) {
    // With one element, index 3 gives that element; with two it gives null, and the callers do
    // nothing.
    return elements.size() == 1 && index >= 1 ? &elements.front() : GetElement(index);
}

void SymbolVisualGroup::SetActive(bool value, int32 index) {
    if (SymbolVisualElement* element = Choose(index)) element->SetActive(value);
}

void SymbolVisualGroup::Execute(int32 index) {
    if (SymbolVisualElement* element = Choose(index)) element->Execute();
}

SymbolVisualElement* SymbolVisualGroup::GetElement(int32 index) {
    return index >= 0 && size_t(index) < elements.size() ? &elements[size_t(index)] : nullptr;
}

}  // namespace slots
