#pragma once

#include <cstdint>
#include <string>

namespace standin {

class Player;
class World;

// Players who only fill lists. All that a list shows of one follows from the id; they get an account only when
// somebody takes a closer look.
namespace crowd {

constexpr int32_t kFirst = 500'001, kLast = kFirst + 1199;

std::string nameOf(int32_t userid);
int32_t levelOf(int32_t userid);

}  // namespace crowd

// As `world.find`, but one of the crowd is given their account.
Player* findOrWake(World& world, int32_t userid);

}  // namespace standin
