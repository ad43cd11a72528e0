#pragma once

#include <map>
#include <memory>

namespace sandbox {

class Floor;
class Tournament;
class World;
struct Entry;

// Of the world: the floors of those tournaments that a client plays in or has come to see.
class Floors {
public:
    Floors();
    ~Floors();
    static Floors& Of(World& world);

    // Null unless the tournament has tables that a client can go to.
    Floor* Open(int32_t tournament);

    // For the schedule
    void Advance(Tournament& tournament);
    void OnDone(Tournament& tournament, Entry& entry);
    void OnGone(const Tournament& tournament, const Entry& entry);
    // Before a tournament is forgotten. False while a client still needs it.
    bool Release(const Tournament& tournament);

private:
    Floor* Find(const Tournament& tournament) const;
    Floor& Get(Tournament& tournament);

    World* world_ = nullptr;
    std::map<int32_t, std::unique_ptr<Floor>> floors_;
};

}  // namespace sandbox
