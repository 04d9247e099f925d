#pragma once

#include <string>
#include <string_view>

#include "games/blackjack/model/BlackjackGameCore.h"
#include "platform/formats/Xml.h"

// The classic table speaks XML: batches of `message` elements, each with a `type` and its values as child elements.
namespace blackjack::classic {

using platform::Xml;

// One decision of a player: only its own number isn't 0. A bet during play is a double, and an insurance of -1
// declines.
struct Decision {
  int32_t bet = 0, stand = 0, hit = 0, insurance = 0, split = 0;
};

struct BlackjackMessaging {
  static constexpr std::string_view LOGIN = "login", TABLE = "table", SEATS_AVAILABLE = "seatsAvailable",
                                    PLAYER_STATUS = "playerStatus", PLAYER_ACTION = "playerAction", ROUND = "round",
                                    TURN = "turn", YOUR_CARDS = "yourCards", COMMUNITY_CARDS = "communityCards",
                                    VALID_TURNS = "validTurns", SHOWDOWN = "showdown", RESULT = "result",
                                    PLAYER_LEFT = "playerLeft", TURN_TIMEOUT = "turnTimeout",
                                    OTHER_PLAYERS = "OtherPlayers", AUTO_TURN_INFO = "autoTurnInfo", ERROR = "error",
                                    OUT_OF_CHIPS = "outOfChips", OUT_OF_COINS = "outOfCoins";

  // Messages that the client sends.
  static std::string requestTableInformation(int32_t sessionID, std::string_view tableID);
  static std::string playerBuyIn(std::string_view playerName, std::string_view tableID, int32_t sessionID,
                                 int32_t seat);
  static std::string sendPlayerAction(int32_t sessionID, std::string_view tableID, const Decision& decision);
  static std::string reBuyIn(int32_t sessionID, std::string_view tableID);
  static std::string sendPlayerTimeout(int32_t sessionID, std::string_view tableID);

  // Splits a batch into messages, in the order in which to read them: players' actions first. A text that isn't XML has
  // none.
  static std::vector<Xml> messagesOf(std::string_view stBatch);

  // Reads a value. What is missing or unreadable gives 0, or false.
  static int32_t integer(const Xml& element);
  static bool flag(const Xml& element);
  static std::vector<int32_t> integers(const Xml& parent, std::string_view stName);

  // Reads hands of cards. An impossible card lies face down, and hands beyond the fourth are left out.
  static std::vector<int32_t> parseCards(const Xml& parent);
  static std::vector<Hand> parseHands(const Xml& parent);
  static PlayerData parsePlayerStatusMessage(const Xml& message);
  static BlackjackStatus parsePlayerActionMessage(const Xml& message);
  static ValidTurns parseValidTurnsMessage(const Xml& message);
  static AutoTurnInfo parseAutoTurnInfo(const Xml& message);
  static Showdown parseShowdownMessage(const Xml& message);
  static BlackjackResultItem parseResultMessage(const Xml& message);
};

}  // namespace blackjack::classic
