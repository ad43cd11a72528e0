#pragma once

#include <random>

// Tournaments that nobody watches need no cards: the clock says how many players are left, and chance who.
namespace sandbox {

class Tournament;
class World;

constexpr int kSecondsOfRound = 5;

// As many inhabitants enter as should have by that time.
void SignUpInhabitants(World& world, Tournament& tournament, int64_t utc);
// Until there are so many entries, or no inhabitant is left.
void FillUp(World& world, Tournament& tournament, int entries);

// A few pots change hands, and who is due is knocked out.
void PlayRound(Tournament& tournament, std::mt19937_64& random);
void PlayToTheEnd(Tournament& tournament, std::mt19937_64& random);

}  // namespace sandbox
