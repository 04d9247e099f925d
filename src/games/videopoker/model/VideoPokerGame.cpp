/*
 * Maps the numbers and variants that stand for a pay table to one of three fixed tables, and
 * builds text keys and picture paths for a game. Both lookups return pointers to the static tables
 * and never copies, because payouts are worked out by comparing a table's address.
 */
#include "games/videopoker/model/VideoPokerGame.h"

#include "app/place_navigation/model/Gameconfig.h"
#include "base/Text.h"
#include "services/game_context/Plat.h"

namespace videopoker {

const VideoPokerGameType VideoPokerGameType::kJacksOrBetter{2, "jacks", "ic_jacks"};
const VideoPokerGameType VideoPokerGameType::kDeucesWild{3, "deuces", "ic_deuce"};
const VideoPokerGameType VideoPokerGameType::kDoubleDouble{4, "double", "ic_double"};

const VideoPokerGameType* VideoPokerGameType::fromType(int32_t type) {
  for (const VideoPokerGameType* row : {&kJacksOrBetter, &kDeucesWild, &kDoubleDouble}) {
    if (row->type == type) return row;
  }
  return nullptr;
}

// A variant that is neither of the two named ones, null included, gets deuces wild, so the result
// is never null, unlike that of `fromType`.
const VideoPokerGameType* VideoPokerGameType::fromVariant(const Kvideopoker* kvideopoker) {
  if (kvideopoker == Kvideopoker::JacksOrBetter) return &kJacksOrBetter;
  return kvideopoker == Kvideopoker::DoubleBonus ? &kDoubleDouble : &kDeucesWild;
}

FString VideoPokerGameType::name() const {
  return LS(text("qy.videopoker.game.", stkey, ".name"));
}

FString VideoPokerGameType::description() const {
  return LS(text("qy.videopoker.game.", stkey, ".description"));
}

// The pig's pictures are the exception to `stkey()`, which is "porker" there.
std::string VideoPokerGame::txname(std::string_view name) const {
  return text("games/video_poker/poker_", fPorker() ? "pig" : stkey(), "/", name);
}

std::string VideoPokerGame::txnameShared(std::string_view name) {
  return text("games/video_poker/poker_shared/", name);
}

FString VideoPokerGame::stInstructions() const {
  return LS(text("qy.videopoker.", stkey(), ".bonusgame.instructions", Plat::fMobile() ? ".mobile" : ""));
}

}  // namespace videopoker
