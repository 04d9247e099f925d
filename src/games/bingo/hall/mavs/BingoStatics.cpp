#include "games/bingo/hall/mavs/BingoStatics.h"

#include "app/room_interface/Visit.h"
#include "core/helpers/HelperNumber.h"
#include "games/bingo/hall/server/SreqBingo.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace bingo::hall {
namespace bingoStatics_cpp {

struct VisitBingo : Visit {
  explicit VisitBingo(double coinsPerCard) : Visit("Bingo place bet"), coinsPerCard(coinsPerCard) {
    subscribeServerpush<ServerpushCardsInPlay>({this, &VisitBingo::onCardsInPlay});
  }
  void onCardsInPlay(const ServerpushCardsInPlay& serverpush) {
    round->owe({-coinsPerCard * double(serverpush.cards.rgcardid.size())});
  }

  const double coinsPerCard;
};

}  // namespace bingoStatics_cpp

const Kbingo Kbingo::Classic{525, "vuvivizorive"}, Kbingo::ZaverIruvid{527, "zaveriruvid"};

std::vector<std::string> Kbingo::rgfolderOfPictures() const {
  return {text("games/bingo/", stFolder), "games/bingo/shared", "games/bingo/defaults"};
}

BingoStatics::BingoStatics(Autocleaner* owner, const Kbingo& kbingo, double coinsPerCard)
    : Mav(owner),
      kbingoCurrent(kbingo),
      coinsPerCard(coinsPerCard),
      round(make<bingoStatics_cpp::VisitBingo>(coinsPerCard)->round) {}

double BingoStatics::coinWonRound() const {
  double coins = coinsOfSquares;
  for (const Bingplayer& winner : gamestate.rgbingplayerWinner) {
    if (winner.userid == Pcache::useridMe()) coins += winner.coins;
  }
  return coins;
}

int32_t BingoStatics::tableidPlayer() const {
  return gamestate.bingtables.getTableidFromUserid(Pcache::useridMe());
}

void BingoStatics::showNewPowerupsToast(const PowerupInventory& inventory) {
  for (int32_t dbvalue = 1; dbvalue < kKindsOfPowerup; ++dbvalue) {
    Kpowerups kpowerup = fromValue(dbvalue);
    int32_t count = inventory.getNumPowerups(kpowerup);
    if (count <= 0) continue;
    toasted.fire(kpowerup, FS(text("+", count, " ", fstName(kpowerup).toString(), " ",
                                   LS(count > 1 ? "qy.bingo.power_ups" : "qy.bingo.power_up").toString())));
  }
}

void BingoStatics::showToastPowerupRedeem(Kpowerups kpowerup) {
  toasted.fire(kpowerup, LS("qy.bingo.power_up_redeemed", fstName(kpowerup)));
}

void BingoStatics::showTotalCoinsToast(double coins) {
  toasted.fire(Kpowerups::CoinSquares, LS("qy.bingo.coins_from_power_up", HelperNumber::format(coins)));
}

}  // namespace bingo::hall
