#pragma once
#include <pugixml.hpp>

#include "engine/anim/animation_set.h"

namespace engine {

// Reads one file of animations. What it can't use is logged with file and line, and left out.
class AnimationReader {
public:
    AnimationReader(const std::string& xml, std::string file) : xml_(xml), file_(std::move(file)) {}
    std::shared_ptr<const AnimationSet> Read();

private:
    void Complain(const pugi::xml_node& node, const std::string& what);
    void CheckAttributes(const pugi::xml_node& node, std::initializer_list<std::string_view> known);

    void ReadClip(const pugi::xml_node& node);
    void ReadTracks(const pugi::xml_node& node, Clip& clip);
    void ReadCall(const pugi::xml_node& node, Clip& clip);
    void ReadStates(const pugi::xml_node& node);
    void ReadParameter(const pugi::xml_node& node, const pugi::xml_attribute& attribute);
    void ReadTransitions(const pugi::xml_node& node, std::vector<AnimationSet::Transition>& into);
    bool ReadCondition(std::string_view text, AnimationSet::Condition& condition) const;
    void ReadLook(const pugi::xml_node& node, bool is_slot);
    size_t Target(const std::string& node, const std::string& property);

    const std::string& xml_;
    const std::string file_;
    std::shared_ptr<AnimationSet> set_ = std::make_shared<AnimationSet>();
};

}  // namespace engine
