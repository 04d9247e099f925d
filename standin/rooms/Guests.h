#pragma once

#include <string>

#include "standin/Room.h"

// The residents who keep people company in clubs and suites.
namespace standin {

bool fSuite(const Room& room);

// Fired when the first person enters a room. Handlers may let residents enter, and change the number of those who are
// added after that.
inline Hook<Room&, int64_t&> onGather;

// The message by which others in a room hear a short text.
Message echo(const Player& sender, std::string_view st, std::string_view url = {});

}  // namespace standin
