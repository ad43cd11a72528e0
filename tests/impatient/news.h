#pragma once

#include <set>
#include <string>
#include <vector>

namespace harness {
class Playthrough;
}

namespace impatient {

// What he is told in boxes, toasts and notices, here and in all windows.
class News {
public:
    explicit News(harness::Playthrough& play) : play_(play) {}
    void Begin();  // what stands there already is no news
    void Look();

    const std::vector<std::string>& Told() const { return told_; }

private:
    std::vector<std::string> InSight() const;

    harness::Playthrough& play_;
    std::set<std::string> known_;
    std::vector<std::string> told_;
};

}  // namespace impatient
