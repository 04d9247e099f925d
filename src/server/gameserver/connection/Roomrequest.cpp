/*
 * Writes the wanted place into an outgoing message, once it is clear that a condo has an owner.
 */
#include "server/gameserver/connection/Roomrequest.h"

#include "base/Error.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Tag.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"

namespace server {

void Roomrequest::check() const {
  // The word may stand anywhere in the place name, so "condo2" with owner 0 throws, while "casino"
  // with owner 0 passes.
  if (urlPlace.find("condo") != urlPlace.npos && !useridOwner) throw Error("Invalid Condo owner ID=0");
}

void Roomrequest::addToMessage(MessageBody& msg) const {
  // Must come first: a refused request then leaves `msg` without a single new field.
  check();
  msg.addString(Tag::kTagType, toString(Ksocket::Town));
  msg.addInteger(Tag::kTagRole, getRole(Ksocket::Town));
  msg.addInteger(Tag::kDBPort, URLs::portGameServer());
  msg.addString(Tag::kDBHost, URLs::stGameServer());
  msg.addString(Tag::kTagEnvironment, Kenv::current()->stUrl());
  msg.addString(Tag::kTagPlaceName, urlPlace);
  msg.addString(Tag::kTagGameName, urlPlace);
  msg.addInteger(Tag::kTagPerson, useridOwner);
  if (useridGoTo > 0) msg.addInteger(Tag::kTagGoTo, useridGoTo);
  if (useridGroupWith > 0) msg.addInteger(Tag::kTagGroup, useridGroupWith);
  if (partyid) msg.addLong(Tag::kTagMeeting, *partyid);
  if (msgbodyDetails) msg.addChild(msgbodyDetails);
}

}  // namespace server
