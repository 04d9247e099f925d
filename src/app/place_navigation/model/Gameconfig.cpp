/*
 * Holds the choices for video poker and poker tables, writes the options of a game into a room
 * request, and reads those of poker back. Options with a bet size let it write its own fields, and
 * video poker adds its variant after them. Poker packs two choices into one number, which reading
 * has to take apart again.
 */
#include "app/place_navigation/model/Gameconfig.h"

#include "app/place_navigation/model/DefGame.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"

namespace app {

const Kvideopoker Kvideopoker::DeucesWild{1, "Deuces Wild"};
const Kvideopoker Kvideopoker::JacksOrBetter{2, "Jacks or Better"};
const Kvideopoker Kvideopoker::DoubleBonus{3, "Double Bonus"};

// With the speeds 0 and 3, the blinds 10 to 12 give the distinct table ids 10 to 15. A blind with
// id 13 would clash with Small at Turbo, 10 + 3.
const Kpokerblind Kpokerblind::Small{10, "50/100"};
const Kpokerblind Kpokerblind::Medium{11, "500/1000"};
const Kpokerblind Kpokerblind::Large{12, "5000/10000"};

const Kpokerspeed Kpokerspeed::Normal{0, "Normal"};
const Kpokerspeed Kpokerspeed::Turbo{3, "Turbo"};

const Kvideopoker* Kvideopoker::fromId(int32_t id) {
  if (const Kvideopoker* kvideopoker = find(id)) return kvideopoker;
  Output::error("Kvideopoker", "Cannot find kvideopoker for id: ", id);
  return DeucesWild;
}

void GameconfigQuimble::addToRoomRequest(MessageBody& details) const {
  // The same tag carries text here and a number for video poker, so a reader must know the game
  // first.
  details.addString(Tag::kTagCustomGame1, idIsland);
}

Ref<GameconfigPoker> GameconfigPoker::mkFromMsgbodyDetails(const MessageBody& details) {
  int32_t idTable = details.getInteger(Tag::kTagCustomGame8);
  // The field may be absent, which counts as not private.
  bool fPrivateGame = details.fHasField(Tag::kTagCustomGame26) && details.getBoolean(Tag::kTagCustomGame26);
  for (const Kpokerblind& kpokerblind : Kpokerblind::rows()) {
    for (const Kpokerspeed& kpokerspeed : Kpokerspeed::rows()) {
      // The first pair whose sum fits is taken: table 14 is Medium, 11, with Turbo, 3.
      if (kpokerblind.id + kpokerspeed.id == idTable)
        return make<GameconfigPoker>(kpokerblind, kpokerspeed, fPrivateGame);
    }
  }
  Assert::check(false, "Cannot determine blinds for table id: ", idTable);
  return make<GameconfigPoker>(Kpokerblind::Small, Kpokerspeed::Normal, fPrivateGame);
}

void GameconfigPoker::addToRoomRequest(MessageBody& details) const {
  details.addInteger(Tag::kTagCustomGame8, idTable());
  details.addBoolean(Tag::kTagCustomGame26, fPrivateGame);
}

// Compares addresses, so betsize must point into the game's own rgbetsize; an equal copy wouldn't
// count as the lowest.
GameconfigSimple::GameconfigSimple(const DefGame* defGame, const Betsize* betsize)
    : betsize(betsize), m_fBetsizeLowest(betsize == defGame->betsizeLowest()) {}

FString GameconfigSimple::stError(const Bettor& bettor) const {
  // The lowest bet size requires no level, so that nobody is kept out of a game by his level alone.
  if (m_fBetsizeLowest && bettor.coinBalance >= betsize->coinBalanceRequired) return {};
  // Also reached at the lowest bet size if the balance is too small.
  return betsize->stNotAvailableError(bettor);
}

void GameconfigSimple::addToRoomRequest(MessageBody& details) const {
  betsize->addToRoomrequest(details);
}

void GameconfigVideoPoker::addToRoomRequest(MessageBody& details) const {
  GameconfigSimple::addToRoomRequest(details);
  details.addInteger(Tag::kTagCustomGame1, kvideopoker->id);
}

}  // namespace app
