// Requests for the games that a player has played lately, and for those that they might like.

#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "standin/Feature.h"

namespace standin {
namespace recommended_cpp {

constexpr std::size_t kRecent = 8, kFeatured = 4, kPopular = 8, kRecommended = 4;

struct Recent {
  std::vector<int32_t> rggameid;
  STORED_AS("recommended recent", rggameid)
};

void played(Player& player, int32_t gameid) {
  std::vector<int32_t>& rggameid = player.state<Recent>().rggameid;
  std::erase(rggameid, gameid);
  rggameid.insert(rggameid.begin(), gameid);
  rggameid.resize(std::min(rggameid.size(), kRecent));
}

void entered(Room&, Player& player) {
  MessageBody details = player.requestRoom().getChildByTag(Tag::kTagDetails);
  if (details.fHasField(Tag::kDBGameID)) played(player, details.getInteger(Tag::kDBGameID));
}

// Recommends games. The player's taste isn't known, so machines from all over the list are taken. Ratings are ranks,
// and 1 is the best.
void recommendedGames(Call& call) {
  call.ok();
  for (int32_t gameid : call.player.state<Recent>().rggameid) {
    call.answer.createChild(Tag::kDBRecentlyPlayed).addInteger(Tag::kDBGameID, gameid);
  }
  app::DefGames machines = app::KgameCorvella::Slots::rgdefAll();
  std::erase_if(machines, [](const app::DefGame* defGame) { return defGame->fFuture || defGame->fComingSoon; });
  auto gameidAt = [&](std::size_t i) { return machines[i % machines.size()]->gameid; };

  MessageBody body = call.answer.createChild(Tag::kDBRecommendations);
  for (std::size_t i = 0; i < kFeatured; ++i) body.createChild(Tag::kDBNew).addInteger(Tag::kDBGameID, gameidAt(i * 6));
  for (std::size_t rank = 1; rank <= kPopular; ++rank) {
    MessageBody child = body.createChild(Tag::kDBTotalPopularity);
    child.addInteger(Tag::kDBGameID, gameidAt(rank * 5));
    child.addLong(Tag::kDBRating, Long::fromInt64(rank));
  }
  for (std::size_t i = 0; i < machines.size(); ++i) {
    for (std::size_t rank = 1; rank <= kRecommended; ++rank) {
      MessageBody child = body.createChild(Tag::kDBGameRecommendationEntries);
      child.addInteger(Tag::kDBPlayingGame, gameidAt(i));
      child.addInteger(Tag::kDBRecommendedGame, gameidAt(i + rank * 7));
      child.addLong(Tag::kDBRating, Long::fromInt64(rank));
    }
  }
}

const Feature feature{
    info(MsgTag::kTagMessageRecommendedGames, &recommendedGames),
    onEnter(&entered),
    // Bets are noted too, since a player can change between machines without leaving the room.
    onBet([](Player& player, int32_t gameid, int64_t) { played(player, gameid); }),
};

}  // namespace recommended_cpp
}  // namespace standin
