#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/anim/figure.h"
#include "slots/framework/reels/symbol_visual_type.h"
#include "slots/framework/reels/symbols/symbol_face.h"

namespace slots {

// GO switches a part of the symbol's own layout, Sprite shows the symbol's picture in one of its ways, the
// others also play something.
ENUM(SymbolVisualElementType, int, GO = 0, Sprite = 1, Spine = 2, Animator = 3, Timeline = 4)

// One look of a symbol.
struct SymbolVisualElement {
    SymbolVisualElementType currentType = SymbolVisualElementType::Sprite;
    SymbolPose pose = SymbolPose::Plain;  // Sprite
    std::string target;                   // the part's name; empty: the symbol's own object
    std::string clip;                     // the figure's clip, the animator's trigger or the timeline's state
    bool loop = false;
    bool addAnimation = false;  // Spine: after the clip that plays, not in its place
    float timeScale = 1;
    bool changeSortingOrder = false;
    int32 sortingOrder = 0;  // above 0: in front of its neighbours
    int32 additionalSortingOrder = 0;
    bool unclipped = false;  // may reach out of the reel's window

    void Init(engine::Object& symbol);
    void SetActive(bool value);
    void Execute();

    engine::Ref<engine::Object> RootGameObject() const { return root; }
    // Whether the figure plays that clip now.
    bool EqualCurrentSkeletonAnimationName(const std::string& animation, int32 track = 0) const;
    // It doesn't play it any more, or has come that far. False without a figure.
    bool IsSkeletonAnimationComplete(const std::string& animation, int32 track = 0, float progress = 1) const;
    bool IsAnimationPlay(const std::string& animation) const;  // of the animator

private:
    engine::Ref<engine::Object> root;
    engine::Ref<engine::Figure> figure;
    engine::Ref<engine::Animator> animator;
    SymbolFace* face = nullptr;
};

// The looks of one type.
struct SymbolVisualGroup {
    SymbolVisualType visualType = SymbolVisualType::Idle;
    std::vector<SymbolVisualElement> elements;
    bool overlap = false;  // stays on when the next one is shown

    void Init(engine::Object& symbol);
    void SetActive(bool value);
    // An index past the end means the only element, if there is just one.
    void SetActive(bool value, int32 index);
    void Execute(int32 index);
    SymbolVisualElement* GetElement(int32 index);  // exactly that one

private:
    SymbolVisualElement* Choose(int32 index);
};

}  // namespace slots
