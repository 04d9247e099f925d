#pragma once

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/DefPlace.h"

namespace app {

struct GamecatFields {
  // The category's key in the document that orders the games menu. It is also a part of its name's key.
  std::string_view nameSortKey;
  std::string_view txnameIcon;
  // The games of the category in their order. Which there are depends on the flag for features in development.
  DefGames (*rgdefGame)();
  // Lobbies that stand for a game. They are listed after the games.
  DefPlaces rgdefPlace;
  bool fShowRecommendedGames = false;
  bool fShowBetSize = true;
};

// A category of the games menu. `Gamecat::rows()` gives them in the menu's order.
class Gamecat : public TableRow<Gamecat>, public GamecatFields, public HasNameUI {
 public:
  explicit Gamecat(GamecatFields fields) : TableRow(fields.nameSortKey), GamecatFields(std::move(fields)) {}

  // Null for a game that no category lists.
  static const Gamecat* getForGame(const DefGame* defGame);

  FString nameUI() const override { return LS(text("qy.games_menu.category.", nameSortKey)); }
  bool fLists(const DefGame* defGame) const;
};

struct KgamecatCorvella {
  static const Gamecat Slots, VideoPoker, Bingo, Blackjack, Solitaire, Sports, Poker, MoreGames;
};

}  // namespace app
