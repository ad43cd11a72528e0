/*
 * Sorts screens by their shape and places objects accordingly. CalcAspect turns sizes into rounded
 * ratios, on which the matching rests. ResolutionTransform notes its object's own place and scale
 * in OnCreated, and runs UpdateElement again whenever OnFrame sees another ratio. UpdateElement
 * tries the presets in order, then a point between two places, and hands the outcome to Place.
 */
#include "slots/framework/stage/screen/resolution.h"

#include <sstream>

#include "engine/core/world.h"

namespace slots {

using engine::Vec2;

namespace {

// Only the ratio of size counts, so pixels and plain proportions can stand side by side.
// GetResolutionType takes the first fit from either end of the table, so a new row must keep the
// order.
struct Shape {
    ResolutionType type;
    Vec2 size;
};
// From the widest down.
constexpr Shape kShapes[] = {
    {ResolutionType::L_IPHONE_X, {2436, 1125}},
    {ResolutionType::L_IPHONE, {1334, 750}},
    {ResolutionType::L_16_9, {16, 9}},
    {ResolutionType::L_16_10, {16, 10}},
    {ResolutionType::L_3_2, {3, 2}},
    {ResolutionType::L_4_3, {4, 3}},
    {ResolutionType::L_6_5, {6, 5}},
    {ResolutionType::P_6_5, {5, 6}},
    {ResolutionType::P_4_3, {3, 4}},
    {ResolutionType::P_3_2, {2, 3}},
    {ResolutionType::P_16_10, {10, 16}},
    {ResolutionType::P_16_9, {9, 16}},
    {ResolutionType::P_IPHONE, {750, 1334}},
    {ResolutionType::P_IPHONE_X, {1125, 2436}},
};

}  // namespace

// Rounding lets ratios be compared with ==: 1920 x 1080 and 16 x 9 both give 1.7778.
float CalcAspect(Vec2 size) { return size.y == 0 ? 0 : std::nearbyint(size.x / size.y / 0.0001f) * 0.0001f; }

float GetAspectFrom(ResolutionType type) {
    for (const Shape& shape : kShapes)
        if (shape.type == type) return CalcAspect(shape.size);
    // UNKNOWN has no row and so gets 0, which callers must not divide by.
    return 0;
}

// Lying screens count as the widest shape that they reach, upright ones as the tallest.
ResolutionType GetResolutionType(Vec2 size) {
    if (size.x <= 0 || size.y <= 0) return ResolutionType::UNKNOWN;
    const float aspect = CalcAspect(size);
    if (aspect >= 1) {
        // A screen of 1920 x 1080 has 1.7778, misses L_IPHONE with 1.7787 and becomes L_16_9.
        // L_6_5 takes whatever is left down to a square, though its own ratio is 1.2.
        for (const Shape& shape : kShapes)
            if (aspect >= CalcAspect(shape.size) || shape.type == ResolutionType::L_6_5) return shape.type;
    }
    // From the tallest up: 1080 x 1920 has 0.5625, is too wide for P_IPHONE with 0.5622 and
    // becomes P_16_9. P_6_5 takes the rest, such as 0.9.
    for (size_t i = std::size(kShapes); i-- > 0;)
        if (aspect <= CalcAspect(kShapes[i].size) || kShapes[i].type == ResolutionType::P_6_5)
            return kShapes[i].type;
    return ResolutionType::UNKNOWN;
}

bool TransformPreset::IsMatchedCondition(float aspect) const {
    // Both sides went through CalcAspect, without which Equal would hardly ever fit.
    const float own = GetAspectFrom(resolution);
    switch (compareType) {
        case ComparisonType::Greater:
            return aspect > own;
        case ComparisonType::Less:
            return aspect < own;
        case ComparisonType::Equal:
            return aspect == own;
        case ComparisonType::GreaterOrEqual:
            return aspect >= own;
        case ComparisonType::LessOrEqual:
            return aspect <= own;
    }
    return false;
}

// Rows are gathered in read first, so presets keeps its old content if one row fails. Each row
// needs all five words, and what follows them is ignored. Empty text is valid and empties presets.
bool ParseSetting(std::string_view text, std::vector<TransformPreset>& presets) {
    std::vector<TransformPreset> read;
    std::istringstream rows{std::string(text)};
    for (std::string row; std::getline(rows, row, ';');) {
        std::istringstream words(row);
        std::string comparison, shape;
        TransformPreset& preset = read.emplace_back();
        words >> comparison >> shape >> preset.localPos.x >> preset.localPos.y >> preset.localScale;
        const auto compare_type = packets::FromText<ComparisonType>(comparison);
        const auto type = packets::FromText<ResolutionType>(shape);
        if (!words || !compare_type || !type) return false;
        preset.compareType = *compare_type;
        preset.resolution = *type;
    }
    presets = std::move(read);
    return true;
}

// ParseSetting can read this back: the space after a semicolon is skipped there as the gap before
// a word.
std::string PrintSetting(const std::vector<TransformPreset>& presets) {
    std::string text;
    for (const TransformPreset& preset : presets)
        text += fmt::format("{}{} {} {} {} {}", text.empty() ? "" : "; ", packets::ToText(preset.compareType),
                            packets::ToText(preset.resolution), preset.localPos.x, preset.localPos.y,
                            preset.localScale);
    return text;
}

// --- ResolutionTransform

void ResolutionTransform::OnCreated() {
    // Must be noted before UpdateElement moves the object, since each later placement starts from
    // these values and not from the last one.
    originalLocalPos = GetObject().AnchoredPosition();
    originalLocalScale = GetObject().Scale();
    UpdateElement();
}

void ResolutionTransform::OnFrame() {
    // The ratio is compared, not the size, so a screen that grows in proportion changes nothing.
    if (CalcAspect(engine::World::Get().ScreenSize()) != currentAspect) UpdateElement();
}

// The position replaces the old one, while the scale is a factor on the original scale, so
// repeated calls don't pile up.
void ResolutionTransform::Place(Vec2 position, float scale) {
    if (useLocalPos) GetObject().SetAnchoredPosition(position);
    if (useLocalScale) GetObject().SetScale(originalLocalScale * scale);
}

void ResolutionTransform::UpdateElement() {
    currentAspect = CalcAspect(engine::World::Get().ScreenSize());
    const float reference = GetAspectFrom(referenceResolution);
    // With P_16_9 as reference (0.5625), a 3:4 screen (0.75) gives a scale of 1.3333. A reference
    // without a ratio leaves the scale as it was.
    if (presets.empty()) return Place(originalLocalPos, reference > 0 ? currentAspect / reference : 1);
    // The first fit wins, so a narrow condition has to stand before a wider one that includes it.
    for (const TransformPreset& preset : presets)
        if (preset.IsMatchedCondition(currentAspect)) return Place(preset.localPos, preset.localScale);
    const TransformPreset* nearest = useInterpolation ? FindNearestPreset(currentAspect) : nullptr;
    if (!nearest) return Place(originalLocalPos, 1);
    const float far = GetAspectFrom(nearest->resolution);
    // How far the screen is on its way from the reference to the preset. From 0.5625 towards P_4_3
    // at 0.75, a 3:5 screen (0.6) is at 0.0375 / 0.1875 = 0.2; a preset scale of 0.8 then gives
    // 0.96. Beyond the preset the clamp holds it at 1, and equal ratios would divide by zero.
    const float part =
        far == reference ? 0 : std::clamp((currentAspect - reference) / (far - reference), 0.f, 1.f);
    Place(originalLocalPos + (nearest->localPos - originalLocalPos) * part,
          1 + (nearest->localScale - 1) * part);
}

// The first one for a wider shape than the reference if the screen is wider, else for a narrower one.
const TransformPreset* ResolutionTransform::FindNearestPreset(float aspect) const {
    // Compares enum values, where lower means wider, and takes the first in the list's order
    // whatever its compareType. A screen just like the reference takes the narrower side, which
    // does no harm, as its part comes to 0.
    const bool wider = aspect > GetAspectFrom(referenceResolution);
    for (const TransformPreset& preset : presets)
        if (wider ? preset.resolution < referenceResolution : preset.resolution > referenceResolution)
            return &preset;
    return nullptr;
}

}  // namespace slots
