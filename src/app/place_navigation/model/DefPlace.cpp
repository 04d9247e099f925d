/*
 * Resolves places from server names and deep links, and supplies their texts and the details of a
 * room request. A link is a prefix followed by the server name, so parsing strips the prefix and
 * uses the same lookup.
 */
#include "app/place_navigation/model/DefPlace.h"

#include "app/place_navigation/model/DefGame.h"
#include "server/gameserver/messages/Tag.h"

namespace app {

namespace defPlace_cpp {

constexpr std::string_view kDeeplink = "place/";

}  // namespace defPlace_cpp

const DefPlace* DefPlace::getByServerUrl(std::string_view url) {
  for (const DefPlace& defPlace : rows()) {
    if (defPlace.url == url) return defPlace;
  }
  return nullptr;
}

bool DefPlace::fHasPlaceDeeplink(std::string_view deeplink) {
  return deeplink.starts_with(defPlace_cpp::kDeeplink);
}

const DefPlace* DefPlace::parseDeeplink(std::string_view deeplink) {
  return fHasPlaceDeeplink(deeplink) ? getByServerUrl(deeplink.substr(defPlace_cpp::kDeeplink.size())) : nullptr;
}

FString DefPlace::nameUI() const {
  // Null both for a place without a known game and for one with several; the key is then built
  // from placeid. If the chosen key has no text, stName is shown.
  const DefGame* defGame = DefGame::fromDefPlace(this);
  std::string stkey = defGame ? text("game.name", defGame->gameid) : text("qy.place.", placeid);
  return LString::fKeyExists(stkey) ? LS(stkey) : FS(stName);
}

FString DefPlace::stDescription() const {
  return stkeyDescription.empty() ? FS(stLine) : LS(stkeyDescription);
}

// Without a game, the given options are dropped. The place itself isn't written.
MessageBody DefPlace::createRoomrequestDetails(const DefGame* defGame, const Gameconfig* gameconfig) const {
  MessageBody details = MessageBody::makeBody(Tag::kTagDetails);
  if (defGame) defGame->addToRoomrequest(details, gameconfig);
  return details;
}

}  // namespace app
