#pragma once

#include <string>
#include <string_view>
#include <vector>
#include "server/gameserver/messages/MessageBody.h"

namespace leaderboard {

using namespace server;

enum class KfilterPlayer { FriendsOnly, Global };

// Which list is meant, in the numbers that go over the wire.
struct LeaderboardKey {
  static LeaderboardKey read(const MessageBody& msgbody);
  void write(MessageBody& msgbody) const;
  auto operator<=>(const LeaderboardKey&) const = default;

  int32_t dbcategory = 1, gameid = 0, dbvalueKleaderboard = 0, dbvalueKtimespan = 0, valueTimespan = 0;
  KfilterPlayer kfilter = KfilterPlayer::Global;
};

// A player's score, as notifications and result files tell it.
struct Scorer {
  static Scorer read(const MessageBody& msgbody);
  void write(MessageBody msgbody) const;

  int32_t userid = 0;
  double score = 0;
  std::string name, urlPlayer;
  int32_t versionImage = 0, dbvalueKleague = -1;
};

// Big-endian: the version 1 and a count, of 32 bits each; then for each player his id (32), score (64), name and
// picture folder (UTF-8 behind a length of 16 bits), picture version (32) and league (32). What follows is ignored.
// Reading throws for another version, and when the rows aren't all there.
std::vector<Scorer> readResultFile(std::string_view bytes);
std::string writeResultFile(const std::vector<Scorer>& rgscorer);

// The highest score first; equal ones by their ids.
void sortByScore(std::vector<Scorer>& rgscorer);

// The places, from 0, that a board of so many players shows to the one in that place: the first three, and so many on
// each side of him; or as many from the top, if he is among those.
std::vector<int32_t> placesShown(int32_t cplayer, int32_t placeMe, int32_t cneighbour);

}  // namespace leaderboard
