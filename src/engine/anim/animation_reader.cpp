#include "engine/anim/animation_reader.h"

#include "engine/base/log.h"

namespace engine {
namespace {

// Of states in which nothing moves.
const Clip kNoClip{.reports_end = false};

Value ReadValue(const char* text) {
    if (bool truth; ParseSetting(text, truth)) return truth;
    if (int64_t whole; ParseSetting(text, whole)) return whole;
    if (double fraction; ParseSetting(text, fraction)) return fraction;
    return std::string(text);
}

std::string_view Trim(std::string_view text) {
    const size_t first = text.find_first_not_of(' ');
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(' ') + 1 - first);
}

// Calls `each` for the trimmed parts, until one answers false.
template <class Each>
bool ForEachPart(std::string_view text, char separator, const Each& each) {
    while (!text.empty()) {
        const std::string_view part = text.substr(0, text.find(separator));
        text.remove_prefix(std::min(part.size() + 1, text.size()));
        if (!Trim(part).empty() && !each(Trim(part))) return false;
    }
    return true;
}

}  // namespace

std::shared_ptr<const AnimationSet> AnimationReader::Read() {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(xml_.data(), xml_.size());
    if (!result) {
        const auto line = 1 + std::count(xml_.begin(), xml_.begin() + result.offset, '\n');
        LogError("{}:{}: {}", file_, line, result.description());
        set_->good = false;
        return set_;
    }
    const pugi::xml_node root = document.document_element();
    for (const pugi::xml_node node : root.children("clip")) ReadClip(node);
    for (const pugi::xml_node node : root.children()) {
        const std::string_view kind = node.name();
        if (node.type() != pugi::node_element || kind == "clip") continue;
        if (kind == "states")
            ReadStates(node);
        else if (kind == "skin" || kind == "slot")
            ReadLook(node, kind == "slot");
        else
            Complain(node, fmt::format("<{}> is not known here", kind));
    }
    if (set_->states.empty())
        for (const auto& clip : set_->clips) set_->states.push_back({clip->name, clip.get()});
    return set_;
}

void AnimationReader::Complain(const pugi::xml_node& node, const std::string& what) {
    const auto end = xml_.begin() + std::max<ptrdiff_t>(node.offset_debug(), 0);
    LogError("{}:{}: {}", file_, 1 + std::count(xml_.begin(), end, '\n'), what);
    set_->good = false;
}

void AnimationReader::CheckAttributes(const pugi::xml_node& node,
                                      std::initializer_list<std::string_view> known) {
    for (const pugi::xml_attribute attribute : node.attributes())
        if (std::find(known.begin(), known.end(), attribute.name()) == known.end())
            Complain(node, fmt::format("<{}> has no {}", node.name(), attribute.name()));
}

// --- Clips

void AnimationReader::ReadClip(const pugi::xml_node& node) {
    CheckAttributes(node, {"name", "length", "loop", "end"});
    Clip clip;
    clip.loops = node.attribute("loop").as_bool();
    clip.reports_end = node.attribute("end").as_bool(true);
    for (const pugi::xml_node child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        if (std::string_view(child.name()) == "node")
            ReadTracks(child, clip);
        else if (std::string_view(child.name()) == "call")
            ReadCall(child, clip);
        else
            Complain(child, fmt::format("<{}> is not known in a clip", child.name()));
    }

    for (const Clip::Track& track : clip.tracks)
        clip.length = std::max<double>(clip.length, track.keys.Length());
    if (const pugi::xml_attribute length = node.attribute("length"))
        clip.length = std::max(length.as_double(), 0.0);
    for (Clip::Call& call : clip.calls) call.time = std::min(call.time, clip.length);
    std::stable_sort(clip.calls.begin(), clip.calls.end(), [](auto& a, auto& b) { return a.time < b.time; });

    const std::string_view names = node.attribute("name").value();
    if (names.empty()) Complain(node, "a clip needs a name");
    ForEachPart(names, ',', [&](std::string_view name) {
        if (set_->FindClip(name)) {
            Complain(node, fmt::format("there is another clip \"{}\"", name));
            return true;
        }
        clip.name = name;
        set_->clips.push_back(std::make_unique<Clip>(clip));
        return true;
    });
}

void AnimationReader::ReadTracks(const pugi::xml_node& node, Clip& clip) {
    const std::string name = node.attribute("name").value();
    for (const pugi::xml_attribute attribute : node.attributes()) {
        const std::string property = attribute.name();
        if (property == "name") continue;
        if (std::optional<KeyLine> keys = KeyLine::Parse(attribute.value()))
            clip.tracks.push_back({Target(name, property), std::move(*keys)});
        else
            Complain(node, fmt::format("{}=\"{}\" is not \"time: value, time: value\"", property,
                                       attribute.value()));
    }
}

size_t AnimationReader::Target(const std::string& node, const std::string& property) {
    auto& targets = set_->targets;
    const auto known = std::find_if(targets.begin(), targets.end(), [&](const AnimationSet::Target& target) {
        return target.node == node && target.property == property;
    });
    const auto index = static_cast<size_t>(known - targets.begin());
    if (known == targets.end()) targets.push_back({node, property});
    return index;
}

void AnimationReader::ReadCall(const pugi::xml_node& node, Clip& clip) {
    CheckAttributes(node, {"at", "operation", "value"});
    Clip::Call call;
    call.time = std::max(node.attribute("at").as_double(), 0.0);
    call.operation = node.attribute("operation").value();
    if (call.operation.empty()) return Complain(node, "a call needs an operation");
    if (const pugi::xml_attribute value = node.attribute("value")) call.argument = ReadValue(value.value());
    clip.length = std::max(clip.length, call.time);
    clip.calls.push_back(std::move(call));
}

// --- States

void AnimationReader::ReadStates(const pugi::xml_node& node) {
    for (const pugi::xml_attribute attribute : node.attributes()) ReadParameter(node, attribute);
    // All names first: transitions may lead forward.
    for (const pugi::xml_node child : node.children("state")) {
        CheckAttributes(child, {"name", "clip", "speed"});
        const std::string name = child.attribute("name").value();
        const std::string clip_name = child.attribute("clip").as_string(name.c_str());
        const Clip* clip = set_->FindClip(clip_name);
        if (!clip && !clip_name.empty()) Complain(child, fmt::format("there is no clip \"{}\"", clip_name));
        set_->states.push_back({name, clip ? clip : &kNoClip, child.attribute("speed").as_double(1)});
    }
    size_t state = 0;
    for (const pugi::xml_node child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        if (std::string_view(child.name()) == "state")
            ReadTransitions(child, set_->states[state++].next);
        else if (std::string_view(child.name()) == "any")
            ReadTransitions(child, set_->from_any);
        else
            Complain(child, fmt::format("<{}> is not known among states", child.name()));
    }
}

void AnimationReader::ReadParameter(const pugi::xml_node& node, const pugi::xml_attribute& attribute) {
    using Kind = AnimationSet::ParameterKind;
    const Value start = ReadValue(attribute.value());
    AnimationSet::Parameter parameter{attribute.name(), Kind::Trigger, 0};
    if (const bool* truth = std::get_if<bool>(&start)) {
        parameter.kind = Kind::Bool;
        parameter.start = *truth;
    } else if (const int64_t* whole = std::get_if<int64_t>(&start)) {
        parameter.kind = Kind::Integer;
        parameter.start = static_cast<double>(*whole);
    } else if (const double* fraction = std::get_if<double>(&start)) {
        parameter.kind = Kind::Fraction;
        parameter.start = *fraction;
    } else if (std::string_view(attribute.value()) != "trigger") {
        return Complain(node,
                        fmt::format("{} should be \"trigger\", or the flag or number that it starts with",
                                    attribute.name()));
    }
    set_->parameters.push_back(std::move(parameter));
}

void AnimationReader::ReadTransitions(const pugi::xml_node& node,
                                      std::vector<AnimationSet::Transition>& into) {
    for (const pugi::xml_node child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        CheckAttributes(child, {"state", "when", "at"});
        const AnimationSet::State* to = set_->FindState(child.attribute("state").value());
        if (!to || std::string_view(child.name()) != "next") {
            Complain(child, "this should be <next state=\"...\">, with the name of a state");
            continue;
        }
        AnimationSet::Transition next;
        next.to = static_cast<size_t>(to - set_->states.data());
        const std::string_view when = child.attribute("when").value();
        next.at_end = when.empty() || std::string_view(child.attribute("at").value()) == "end";
        const bool readable = ForEachPart(
            when, ',', [&](std::string_view part) { return ReadCondition(part, next.when.emplace_back()); });
        if (readable)
            into.push_back(std::move(next));
        else
            Complain(child, fmt::format("when=\"{}\" can't be read", when));
    }
}

// "Open", "!Open", "Count > 3"
bool AnimationReader::ReadCondition(std::string_view text, AnimationSet::Condition& condition) const {
    using Test = AnimationSet::Condition::Test;
    constexpr std::pair<std::string_view, Test> kTests[] = {
        {"!=", Test::IsNot}, {"=", Test::Is}, {">", Test::Above}, {"<", Test::Below}};
    condition.test = text.starts_with('!') ? Test::NotSet : Test::Set;
    if (condition.test == Test::NotSet) text.remove_prefix(1);
    for (const auto& [sign, test] : kTests) {
        const size_t at = text.find(sign);
        if (at == text.npos) continue;
        if (!ParseSetting(Trim(text.substr(at + sign.size())), condition.number)) return false;
        condition.test = test;
        text = Trim(text.substr(0, at));
        break;
    }
    const auto& all = set_->parameters;
    const auto parameter = std::find_if(all.begin(), all.end(), [&](auto& p) { return p.name == text; });
    condition.parameter = static_cast<size_t>(parameter - all.begin());
    return parameter != all.end();
}

// --- Figures

void AnimationReader::ReadLook(const pugi::xml_node& node, bool is_slot) {
    CheckAttributes(node, {"name", "node", "set", "like", "to"});
    AnimationSet::Look look{{},
                            node.attribute("node").value(),
                            node.attribute("set").as_string("sprite"),
                            node.attribute("like").as_string("*"),
                            node.attribute("to").as_string("*")};
    ForEachPart(node.attribute("name").value(), ' ', [&](std::string_view name) {
        look.slots.emplace_back(name);
        return true;
    });
    if (look.slots.empty() == is_slot)
        return Complain(node, "a slot needs one name or more, and a skin has none");
    set_->looks.push_back(std::move(look));
}

}  // namespace engine
