#pragma once

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "base/Event.h"
#include "games/bingo/hall/mavs/KsoundBingo.h"
#include "games/bingo/hall/model/GameState.h"

namespace bingo::hall {

using namespace app;

struct Kbingo {
  static const Kbingo Classic, ZaverIruvid;
  static const Kbingo& fromGameID(int32_t gameid) { return gameid == ZaverIruvid.gameid ? ZaverIruvid : Classic; }

  // The folders in which pictures are looked up: the theme's, the one of both halls, and the standard one.
  std::vector<std::string> rgfolderOfPictures() const;

  int32_t gameid;
  const char* stFolder;
};

// What all parts of the hall share during a visit.
class BingoStatics : public Mav {
 public:
  BingoStatics(Autocleaner* owner, const Kbingo& kbingo, double coinsPerCard);

  const Kbingo& kbingoCurrent;
  bool fClassic() const { return &kbingoCurrent == &Kbingo::Classic; }
  bool fPowerupsEnabled() const { return !fClassic(); }

  const double coinsPerCard;
  // The account of the visit. Cards are charged to it as they come into play, also while the player is on his way out.
  const Ref<Round> round;
  const Ref<KsoundBingo> sounds = make<KsoundBingo>(this, fClassic());

  GameState gamestate;
  // The called balls by which the player's cards are judged.
  Balls rgbingvalCalled;
  // True while the player sits out a round.
  bool fGameAlreadyStarted = false;
  // True while a card celebrates. The lobby waits for that.
  bool fAnimating = false;
  double coinsOfSquares = 0;
  // What the player has won in this round, or in the last one while the next is awaited.
  double coinWonRound() const;
  int32_t tableidPlayer() const;

  Event<Kpowerups, const FString&> toasted;
  void showNewPowerupsToast(const PowerupInventory& inventory);
  void showToastPowerupRedeem(Kpowerups kpowerup);
  void showTotalCoinsToast(double coins);
};

}  // namespace bingo::hall
