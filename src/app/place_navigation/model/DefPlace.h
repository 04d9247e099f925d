#pragma once

#include <vector>

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"
#include "server/gameserver/messages/MessageBody.h"

namespace app {

class DefGame;
class DefPlace;
class Gameconfig;
class Kcomponent;

using DefPlaces = std::vector<const DefPlace*>;

struct DefPlaceFields {
  int32_t placeid;
  // The component that shows the rooms of this place.
  const Kcomponent* kcomponent;
  // The name that the game server and deep links use.
  std::string_view url;
  std::string_view stName;
  // Whether its rooms are entered with a game.
  bool fGamePlace = false;
  std::string_view stLine = "Have fun!";
  // Whether the player goes from one of its games to the next without leaving the room.
  bool fSupportsGameSwitching = false;
  // The description and the pictures of a lobby that the games menu lists like a game.
  std::string_view stkeyDescription, txnameMenu, txnameScreenshot;
};

// A place of the world, or a kind of game room. Every room belongs to one.
class DefPlace : public TableRow<DefPlace, int32_t>, public DefPlaceFields, public HasNameUI {
 public:
  explicit DefPlace(const DefPlaceFields& fields) : TableRow(fields.placeid), DefPlaceFields(fields) {}

  // Null for an unknown name.
  static const DefPlace* getByServerUrl(std::string_view url);
  static const DefPlace* parseDeeplink(std::string_view deeplink);
  static bool fHasPlaceDeeplink(std::string_view deeplink);

  // That of its game, if it has only one. Names without a text are the same in all languages.
  FString nameUI() const override;
  FString stDescription() const;
  std::string toString() const override { return std::string(stName); }

  // The details of a room request: which game is wanted, with which options. Empty without a game.
  MessageBody createRoomrequestDetails(const DefGame* defGame = nullptr, const Gameconfig* gameconfig = nullptr) const;

 private:
  friend struct KplaceCorvella;
};

}  // namespace app
