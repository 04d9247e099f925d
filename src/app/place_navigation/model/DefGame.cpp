/*
 * Looks up games by id, server name or place, and turns a chosen bet size or a room described by
 * the server into options. The three lookups treat a game in development as missing while its flag
 * is off, so callers get null for it. For a room request, the game writes its own fields and lets
 * the options add theirs.
 */
#include "app/place_navigation/model/DefGame.h"

#include <algorithm>

#include "app/place_navigation/model/Gameconfig.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"

namespace app {

bool DefGame::fKnown() const {
  return !fFuture || Future::fEnabled();
}

const DefGame* DefGame::fromGameid(int32_t gameid) {
  const DefGame* defGame = find(gameid);
  return defGame && defGame->fKnown() ? defGame : nullptr;
}

const DefGame* DefGame::fromServerUrl(std::string_view url) {
  for (const DefGame& defGame : rows()) {
    // Games without a server name have an empty url, so an empty query would otherwise match one
    // of them.
    if (!url.empty() && defGame.url == url && defGame.fKnown()) return defGame;
  }
  return nullptr;
}

const DefGame* DefGame::fromDefPlace(const DefPlace* defPlace) {
  const DefGame* found = nullptr;
  for (const DefGame& defGame : rows()) {
    if (defGame.defPlace != defPlace || !defGame.fKnown()) continue;
    // A second known game makes the place ambiguous, so the result is null and not the first
    // match. Speed21PixiePanic and Speed21SurfsUp share a place, for example.
    if (found) return nullptr;
    found = defGame;
  }
  return found;
}

const Betsize* DefGame::betsizeDefault(const Bettor& bettor) const {
  const Betsize* highest = Betsize::getHighestForMe(rgbetsize, bettor);
  return highest ? highest : betsizeLowest();
}

double DefGame::coinBalanceRequiredToPlay() const {
  return rgbetsize.empty() ? 0 : betsizeLowest()->coinBalanceRequired;
}

double DefGame::coinMinBetSize() const {
  // Compares by coinMin, so the order of rgbetsize doesn't matter. The check for an empty list
  // keeps the end iterator from being dereferenced.
  return rgbetsize.empty() ? 0 : std::ranges::min_element(rgbetsize, {}, &Betsize::coinMin)->coinMin;
}

Ref<Gameconfig> DefGame::buildGameconfig(const Betsize* betsize) const {
  switch (kgameconfig) {
    case Kgameconfig::Plain:
      break;
    case Kgameconfig::Poker:
      return make<GameconfigPoker>();
    case Kgameconfig::Quimble:
      return make<GameconfigQuimble>();
    case Kgameconfig::Simple:
      return make<GameconfigSimple>(this, betsize);
    case Kgameconfig::VideoPoker:
      return make<GameconfigVideoPoker>(this, betsize);
    case Kgameconfig::Slots:
      return make<GameconfigSlots>(this, betsize);
  }
  return make<Gameconfig>();
}

Ref<Gameconfig> DefGame::buildGameconfigDefault(const Bettor& bettor) const {
  return buildGameconfig(betsizeDefault(bettor));
}

Ref<Gameconfig> DefGame::buildGameconfigFromMsgbodyDetails(const MessageBody& details, const Bettor& bettor) const {
  // Poker and Quimble come first because their rows have no bet sizes: fMustSelectOption is false
  // for them, and they would end up with a plain Gameconfig.
  if (kgameconfig == Kgameconfig::Poker) return GameconfigPoker::mkFromMsgbodyDetails(details);
  if (kgameconfig == Kgameconfig::Quimble) return make<GameconfigQuimble>(details.getString(Tag::kTagCustomGame1));
  if (!fMustSelectOption()) return make<Gameconfig>();

  const Betsize* betsize = Betsize::fromMsgbodyDetails(rgbetsize, fAllowPlayersAtDifferentBetSizes, details, bettor);
  // If the field is absent, buildGameconfig makes the options and the variant is DeucesWild.
  if (kgameconfig == Kgameconfig::VideoPoker && details.fHasField(Tag::kTagCustomGame1))
    return make<GameconfigVideoPoker>(this, betsize, Kvideopoker::fromId(details.getInteger(Tag::kTagCustomGame1)));
  return buildGameconfig(betsize);
}

void DefGame::addToRoomrequest(MessageBody& details, const Gameconfig* gameconfig) const {
  if (!url.empty()) details.addString(Tag::kTagGameName, url);
  if (dbvalueGametype > 0) details.addInteger(Tag::kDBGameType, dbvalueGametype);
  if (gameconfig) gameconfig->addToRoomRequest(details);
  // Runs after the options have written their fields and before the id is added, since the id's
  // own field would trip it.
  Assert::check(!details.fHasField(Tag::kDBGameID),
                "Trying to add game-id but it looks like this field is already in use.");
  details.addInteger(Tag::kDBGameID, gameid);
}

}  // namespace app
