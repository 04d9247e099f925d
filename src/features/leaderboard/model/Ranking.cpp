/*
 * Converts leaderboard keys and scores between messages, result files and structs, and decides the
 * order and the choice of the rows that a board shows. Messages are read by tag but files purely
 * by position, so reader and writer must change together, along with the version.
 * `CacheLeaderboard` sorts the scores first and then asks for the places, which are indexes into
 * the sorted scores.
 */
#include "features/leaderboard/model/Ranking.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/ByteWriter.h"
#include "server/gameserver/messages/Tag.h"

namespace leaderboard {
namespace ranking_cpp {

constexpr int32_t kVersionOfFile = 1;

}

LeaderboardKey LeaderboardKey::read(const MessageBody& msgbody) {
  // The values are assigned by position, in the order in which the struct declares its members.
  // Five of the six come from integers, so a swap would compile. The cache compares whole keys,
  // and a push with one differing field finds no list.
  return {msgbody.getInteger(Tag::kDBCategory),
          msgbody.getInteger(Tag::kDBGameID),
          msgbody.getInteger(Tag::kDBKind),
          msgbody.getInteger(Tag::kDBType),
          msgbody.getInteger(Tag::kDBValue),
          msgbody.getBoolean(Tag::kDBFriends) ? KfilterPlayer::FriendsOnly : KfilterPlayer::Global};
}

void LeaderboardKey::write(MessageBody& msgbody) const {
  msgbody.addInteger(Tag::kDBCategory, dbcategory);
  msgbody.addInteger(Tag::kDBKind, dbvalueKleaderboard);
  msgbody.addInteger(Tag::kDBType, dbvalueKtimespan);
  msgbody.addInteger(Tag::kDBValue, valueTimespan);
  msgbody.addInteger(Tag::kDBGameID, gameid);
  msgbody.addBoolean(Tag::kDBFriends, kfilter == KfilterPlayer::FriendsOnly);
}

Scorer Scorer::read(const MessageBody& msgbody) {
  return {msgbody.getInteger(Tag::kDBUserId),       msgbody.getLong(Tag::kDBScore).toNumber(),
          msgbody.getString(Tag::kDBName),          msgbody.getString(Tag::kDBThumbnailURL),
          msgbody.getInteger(Tag::kDBImageVersion), msgbody.getInteger(Tag::kDBLeague)};
}

void Scorer::write(MessageBody msgbody) const {
  msgbody.addInteger(Tag::kDBUserId, userid);
  msgbody.addLong(Tag::kDBScore, Long::fromNumber(score));
  msgbody.addString(Tag::kDBName, name);
  msgbody.addString(Tag::kDBThumbnailURL, urlPlayer);
  msgbody.addInteger(Tag::kDBImageVersion, versionImage);
  msgbody.addInteger(Tag::kDBLeague, dbvalueKleague);
}

std::vector<Scorer> readResultFile(std::string_view bytes) {
  using ranking_cpp::kVersionOfFile;
  platform::ByteReader reader(bytes);
  if (int32_t version = reader.int32(); version != kVersionOfFile) {
    throw Error("Server/client version mismatch. Server: ", version, ", client: ", kVersionOfFile);
  }
  std::vector<Scorer> rgscorer;
  for (int32_t crow = reader.int32(); crow > 0 && !reader.fFailed(); --crow) {
    // Braces guarantee evaluation from left to right, which arguments in parentheses don't; the
    // reads depend on it.
    rgscorer.push_back({reader.int32(), double(reader.int64()), std::string(reader.text()), std::string(reader.text()),
                        reader.int32(), reader.int32()});
  }
  // The row that broke off has already been added, so the number counts from 1: a file that ends
  // within the second row reports 2.
  if (reader.fFailed()) throw Error("EOF error reading data: the file ends in row ", rgscorer.size());
  return rgscorer;
}

std::string writeResultFile(const std::vector<Scorer>& rgscorer) {
  platform::ByteWriter writer;
  writer.int32(ranking_cpp::kVersionOfFile);
  writer.int32(std::ssize(rgscorer));
  for (const Scorer& scorer : rgscorer) {
    writer.int32(scorer.userid);
    // Any fraction of the score is dropped here.
    writer.int64(int64_t(scorer.score));
    writer.text(scorer.name);
    writer.text(scorer.urlPlayer);
    writer.int32(scorer.versionImage);
    writer.int32(scorer.dbvalueKleague);
  }
  return writer.take();
}

void sortByScore(std::vector<Scorer>& rgscorer) {
  std::ranges::sort(rgscorer, [](const Scorer& a, const Scorer& b) {
    // `std::ranges::sort` isn't stable. Without the id, players with equal scores could change
    // places from one load to the next.
    return a.score != b.score ? a.score > b.score : a.userid < b.userid;
  });
}

std::vector<int32_t> placesShown(int32_t cplayer, int32_t placeMe, int32_t cneighbour) {
  constexpr int32_t kctop = 3;
  // With 3 neighbours the middle is at least 6. A player at place 1 gets places 0 to 9; one at
  // place 20 gets 0 to 2 and 17 to 23, or only up to 21 if there are 22 players.
  int32_t placeMiddle = std::max(placeMe, kctop + cneighbour);
  std::vector<int32_t> rgplace;
  for (int32_t place = 0; place < cplayer && place <= placeMiddle + cneighbour; ++place) {
    if (place < kctop || place >= placeMiddle - cneighbour) rgplace.push_back(place);
  }
  return rgplace;
}

}  // namespace leaderboard
