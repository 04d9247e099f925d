#pragma once

#include <string>
#include <string_view>
#include <vector>
#include "server/gameserver/messages/MessageBody.h"

namespace leaderboard {

using namespace server;

enum class KfilterPlayer { FriendsOnly, Global };

// Which list is meant, by the server's numbers.
struct LeaderboardKey {
  static LeaderboardKey read(const MessageBody& msgbody);
  void write(MessageBody& msgbody) const;
  auto operator<=>(const LeaderboardKey&) const = default;

  int32_t dbcategory = 1, gameid = 0, dbvalueKleaderboard = 0, dbvalueKtimespan = 0, valueTimespan = 0;
  KfilterPlayer kfilter = KfilterPlayer::Global;
};

// A player's score, as pushes and result files contain it.
struct Scorer {
  static Scorer read(const MessageBody& msgbody);
  void write(MessageBody msgbody) const;

  int32_t userid = 0;
  double score = 0;
  std::string name, urlPlayer;
  int32_t versionImage = 0, dbvalueKleague = -1;
};

// Reads a result file. All numbers are big-endian. It begins with the version 1 and a count, of 32 bits each. Then
// follow for each player his id (32), score (64), name and picture folder (each as UTF-8 after a length of 16 bits),
// picture version (32) and league (32). Any further bytes are ignored. Throws for another version, and when rows are
// missing.
std::vector<Scorer> readResultFile(std::string_view bytes);
std::string writeResultFile(const std::vector<Scorer>& rgscorer);

// Sorts by score, the highest first. Equal scores are sorted by id.
void sortByScore(std::vector<Scorer>& rgscorer);

// The places that a board shows, counted from 0: the first three, and `cneighbour` on each side of the signed-in
// player. If he is near the top, as many places are shown from there.
std::vector<int32_t> placesShown(int32_t cplayer, int32_t placeMe, int32_t cneighbour);

}  // namespace leaderboard
