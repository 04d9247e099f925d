#pragma once

#include <cstdint>
#include <optional>
#include <vector>

namespace standin {

class Player;
class World;

// The simulated players who live in the hotel. They have the ids 101 to 124; women have odd ones. The first eight are
// friends of every person.
namespace residents {

constexpr int32_t kFirst = 101, kLast = 124, kLastFriend = 108;
// At the start of a run, the friends up to this id are online, and so are all strangers except the last two.
constexpr int32_t kLastFriendOnline = 105;

constexpr int32_t kMember = 102, kElite = 103;
constexpr int32_t kOtherServer = 104;  // his suite is on the second server
constexpr int32_t kHidden = 108;       // online, but doesn't show it
constexpr int32_t kModerator = 109, kGuest = 110;
constexpr int32_t kBlocking = 111;  // has blocked every person
constexpr int32_t kPrivateSuite = 112;
constexpr int32_t kWife = 113, kHusband = 114;
constexpr int32_t kAsking = 117;  // has asked every person to be her friend
constexpr int32_t kPrivateProfile = 120, kProfileForFriends = 122;

std::vector<Player*> all(World& world);
// Another resident, for each `number` a different one.
constexpr int32_t neighbourOf(int32_t userid, int32_t number) {
  constexpr int32_t kCount = kLast - kFirst + 1;
  return kFirst + (userid - kFirst + 1 + number * 5 % (kCount - 1)) % kCount;
}
// The residents who are online and in no room.
std::vector<Player*> outsiders(World& world);
// Another simulated player, who is here for today only; none if all are busy.
Player* dayGuest(World& world, std::optional<bool> fMale = {});
// A resident who is online and in no room, or none. With `fAnybody` it may be a guest of the day instead.
Player* outsider(World& world, bool fAnybody);

}  // namespace residents

}  // namespace standin
