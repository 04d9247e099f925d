#pragma once

#include <optional>
#include <vector>

#include "app/place_navigation/model/Betsize.h"
#include "app/place_navigation/model/Leaderboard.h"

namespace app {

class DefGame;
class DefPlace;
class Gameconfig;

using DefGames = std::vector<const DefGame*>;

// Which class the options of a game have.
enum class Kgameconfig { Plain, Poker, Quimble, Simple, VideoPoker, Slots };

struct DefGameFields {
  int32_t gameid;
  // The place where the game is played. Null for a milestone, which only groups achievements.
  const DefPlace* defPlace = nullptr;
  std::string txfolder;
  std::optional<Leaderboard> leaderboard;
  std::vector<Betsize> rgbetsize;
  // The name that the server and deep links use. Not all games have one.
  std::string_view url;
  Kgameconfig kgameconfig = rgbetsize.empty() ? Kgameconfig::Plain : Kgameconfig::Simple;
  // A player who joins a room whose bet size is beyond him may play at a size of his own.
  bool fAllowPlayersAtDifferentBetSizes = true;
  int32_t levelUnlock = 1;
  int32_t dbvalueGametype = 0;
  bool fMembersOnly = false;
  bool fComingSoon = false;
  // Whether the game exists only while the flag for features in development is on.
  bool fFuture = false;
  std::string txnameLogo = txfolder + "/logo";
  std::string txnameMenu = txfolder + "/menu";
  std::string txnameScreenshot = txfolder + "/screenshot";  // empty where there is none
  std::string txnameAchievement = txfolder + "/achievement";
};

// A game that can be entered, listed, or have achievements. The rows stand in `KgameCorvella`.
class DefGame : public TableRow<DefGame, int32_t>, public DefGameFields {
 public:
  explicit DefGame(DefGameFields fields) : TableRow(fields.gameid), DefGameFields(std::move(fields)) {}

  // Null for an unknown id, and for a place of several games.
  static const DefGame* fromGameid(int32_t gameid);
  static const DefGame* fromServerUrl(std::string_view url);
  static const DefGame* fromDefPlace(const DefPlace* defPlace);

  bool fKnown() const;
  FString nameDisplay() const { return LS(text("game.name", gameid)); }
  FString stDescription() const { return LS(text("game.desc_long", gameid)); }
  std::string toString() const override { return nameDisplay().toString(); }

  // Whether the game is played at a bet size, and can't be entered without options.
  bool fMustSelectOption() const { return !rgbetsize.empty(); }
  const Betsize* betsizeLowest() const { return Betsize::getLowestBetsize(rgbetsize); }
  // The highest bet size that the player may choose, or else the lowest.
  const Betsize* betsizeDefault(const Bettor& bettor = Bettor::me()) const;
  // The balance that its lowest bet size requires, or 0 without bet sizes.
  double coinBalanceRequiredToPlay() const;
  double coinMinBetSize() const;

  Ref<Gameconfig> buildGameconfigDefault(const Bettor& bettor = Bettor::me()) const;
  // Builds the options for joining a room that the server describes.
  Ref<Gameconfig> buildGameconfigFromMsgbodyDetails(const MessageBody& details,
                                                    const Bettor& bettor = Bettor::me()) const;
  // Builds the options with one of the game's bet sizes, and the defaults for all else.
  Ref<Gameconfig> buildGameconfig(const Betsize* betsize) const;
  void addToRoomrequest(MessageBody& details, const Gameconfig* gameconfig = nullptr) const;
};

}  // namespace app
