#pragma once

namespace sandbox {

class User;
class World;

// The players without a client who fill the tournaments. They have accounts like everybody else.
constexpr int kInhabitants = 180;
User& Inhabitant(World& world, int index);  // any index: it wraps round
bool IsInhabitant(const User& user);

}  // namespace sandbox
