#pragma once

#include <string>

#include "standin/Room.h"

// The residents who keep a person company in clubs and suites.
namespace standin {

bool fSuite(const Room& room);

// The first person has come. Whoever is to be there before him enters now, and may change how many are made up with
// others.
inline Hook<Room&, int64_t&> onGather;

// What the others in a room hear of a short text.
Message echo(const Player& sender, std::string_view st, std::string_view url = {});

}  // namespace standin
