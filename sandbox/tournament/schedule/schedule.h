#pragma once

#include <memory>
#include <random>

#include "sandbox/server/clock.h"
#include "sandbox/tournament/rules/tournament.h"

namespace sandbox {

class World;
struct Series;

// All tournaments of a world. Those of a kind begin to exist, with their past, when somebody first looks for
// that kind. From then on the next of a series is announced when the one before it starts.
//
// Old ones are forgotten, so keep a number and not a pointer.
class Schedule {
public:
    using Kind = TournamentTerms::Kind;

    static Schedule& Of(World& world);

    std::vector<Tournament*> All(Kind kind);  // in the order of their numbers
    Tournament* Find(int32_t number);
    std::vector<Tournament*> EnteredBy(const User& user) const;

    // One more, outside the programme.
    Tournament& Add(const TournamentTerms& terms, int64_t start);
    std::mt19937_64& random() { return random_; }

private:
    // One run of a series.
    struct Edition {
        const Series* series;  // none once the next is announced
        int64_t start;
        std::vector<std::unique_ptr<Tournament>> stages;
    };

    void Open(Kind kind);
    Edition& Announce(const Series& series, int64_t start, int64_t now);
    void CatchUp(Edition& edition, int64_t from);
    void Advance(Edition& edition, int64_t utc);
    void Tick();

    World* world_ = nullptr;
    std::mt19937_64 random_;
    std::list<Edition> editions_;
    std::map<int32_t, Tournament*> by_number_;
    bool opened_[3] = {};
    int32_t last_number_ = 9000;
    Timer timer_;
};

}  // namespace sandbox
