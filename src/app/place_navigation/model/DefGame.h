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

// The class of a game's options.
enum class Kgameconfig { Plain, Poker, Quimble, Simple, VideoPoker, Slots };

struct DefGameFields {
  int32_t gameid;
  // None for a milestone, which is not played and only groups achievements.
  const DefPlace* defPlace = nullptr;
  std::string txfolder;
  std::optional<Leaderboard> leaderboard;
  std::vector<Betsize> rgbetsize;
  // What the server and deep links call it. Not all games have such a name.
  std::string_view url;
  Kgameconfig kgameconfig = rgbetsize.empty() ? Kgameconfig::Plain : Kgameconfig::Simple;
  // Who joins a room whose bet size is beyond him plays at his own.
  bool fAllowPlayersAtDifferentBetSizes = true;
  int32_t levelUnlock = 1;
  int32_t dbvalueGametype = 0;
  bool fMembersOnly = false;
  bool fComingSoon = false;
  // Unknown while the future flag is off.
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

  // None where nothing matches, and for a place of several games.
  static const DefGame* fromGameid(int32_t gameid);
  static const DefGame* fromServerUrl(std::string_view url);
  static const DefGame* fromDefPlace(const DefPlace* defPlace);

  bool fKnown() const;
  FString nameDisplay() const { return LS(text("game.name", gameid)); }
  FString stDescription() const { return LS(text("game.desc_long", gameid)); }
  std::string toString() const override { return nameDisplay().toString(); }

  // It is played at a bet size, and can't be entered without options.
  bool fMustSelectOption() const { return !rgbetsize.empty(); }
  const Betsize* betsizeLowest() const { return Betsize::getLowestBetsize(rgbetsize); }
  // The highest that the player may choose, or else the lowest.
  const Betsize* betsizeDefault(const Bettor& bettor = Bettor::me()) const;
  // 0 without bet sizes.
  double coinBalanceRequiredToPlay() const;
  double coinMinBetSize() const;

  Ref<Gameconfig> buildGameconfigDefault(const Bettor& bettor = Bettor::me()) const;
  // For joining a room that the server describes.
  Ref<Gameconfig> buildGameconfigFromMsgbodyDetails(const MessageBody& details,
                                                    const Bettor& bettor = Bettor::me()) const;
  // With one of its bet sizes, and the defaults for all else.
  Ref<Gameconfig> buildGameconfig(const Betsize* betsize) const;
  void addToRoomrequest(MessageBody& details, const Gameconfig* gameconfig = nullptr) const;
};

}  // namespace app
