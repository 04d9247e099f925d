#pragma once

#include <cstdint>
#include <vector>

namespace standin {

class Player;
class World;

// The simulated players who live in the hotel, with the ids 101 to 124. The first eight are every person's friends.
// Women have odd ids.
namespace residents {

constexpr int32_t kFirst = 101, kLast = 124, kLastFriend = 108;
// Friends up to here are online when a run starts, and so are all strangers but the last two.
constexpr int32_t kLastFriendOnline = 105;

constexpr int32_t kMember = 102, kElite = 103;
constexpr int32_t kOtherServer = 104;  // his suite is on the second server
constexpr int32_t kHidden = 108;       // online, and doesn't show it
constexpr int32_t kModerator = 109, kGuest = 110;
constexpr int32_t kBlocking = 111;  // has blocked every person
constexpr int32_t kPrivateSuite = 112;
constexpr int32_t kWife = 113, kHusband = 114;
constexpr int32_t kAsking = 117;  // has asked every person to be her friend
constexpr int32_t kPrivateProfile = 120, kProfileForFriends = 122;

std::vector<Player*> all(World& world);
// Another resident for each number, in turn.
constexpr int32_t neighbourOf(int32_t userid, int32_t number) {
  constexpr int32_t kCount = kLast - kFirst + 1;
  return kFirst + (userid - kFirst + 1 + number * 5 % (kCount - 1)) % kCount;
}
// One who is online and in no room, or none; with `fAnybody` a guest for the day will do.
Player* outsider(World& world, bool fAnybody);

}  // namespace residents

}  // namespace standin
