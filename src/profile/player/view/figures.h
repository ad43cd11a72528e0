#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "engine/ui/container.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

// What statistics are drawn with.
namespace profile {

// A caption and its value: <StatLine name="_lines"/>
class StatLine : public engine::Widget {
public:
    void Set(const char* term, const std::string& value);

private:
    engine::Ref<engine::Text> _caption, _value;
    EXPOSE(StatLine, _caption, _value)
};

// A percentage in a ring, perhaps with what it means: <PercentRing name="_gauges"/>
class PercentRing : public engine::Widget {
public:
    // What can't be a percentage counts as 0, which is dim.
    void Set(const char* term, int percent);

private:
    engine::Ref<engine::Text> _caption, _value, _note;
    engine::Ref<engine::Image> _gauge;
    EXPOSE(PercentRing, _caption, _value, _note, _gauge)
};

// A component whose layout has as many lines and rings as its richest form needs. Those that are left over
// hide.
class StatisticsBlock : public engine::Component {
public:
    struct Line {
        const char* term;
        std::string value;
    };
    struct Percent {
        const char* term;
        int value;
    };

protected:
    void ShowLines(const std::vector<Line>& lines);
    void ShowPercents(std::initializer_list<Percent> percents);

private:
    std::vector<engine::Ref<StatLine>> _lines;
    std::vector<engine::Ref<PercentRing>> _gauges;
    EXPOSE(StatisticsBlock, _lines, _gauges)
};

// Shares of a whole in whole percents. They add up to 100 wherever one of them can take the difference: the
// last one, or else the largest.
std::vector<int> SharesOf(const std::vector<int>& counts);

}  // namespace profile
