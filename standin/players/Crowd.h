#pragma once

#include <cstdint>
#include <string>

namespace standin {

class Player;
class World;

// Players who only exist to fill lists. Everything that a list shows about them is derived from their ids. They only
// get an account when somebody takes a closer look.
namespace crowd {

constexpr int32_t kFirst = 500'001, kLast = kFirst + 1199;

std::string nameOf(int32_t userid);
int32_t levelOf(int32_t userid);

}  // namespace crowd

// Like `world.find`, but also gives one of the crowd an account.
Player* findOrWake(World& world, int32_t userid);

}  // namespace standin
