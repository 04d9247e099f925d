/*
 * Fetches the player's tournament entries, turns them into display texts and sums the coins won
 * since the results were last seen. The constructor of MavTournamentResults sends the request at
 * once. onResults then fills the row list and the new winnings before it sets fReady_, so a view
 * that waits for readiness finds both complete. How far the player has seen is kept in shared
 * storage as an end date, under a key that contains the user's id.
 */
#include "features/tournaments/mavs/MavTournamentResults.h"

#include <algorithm>

#include "app/place_navigation/model/DefGame.h"
#include "app/room_interface/PlaceController.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/Tourney.h"
#include "services/game_context/Systeminfo.h"
#include "services/localization/TimeHelper.h"
#include "services/storage/HelperSharedObject.h"

namespace tournaments {

MavTournamentDisplay::MavTournamentDisplay(Autocleaner* owner, const TourneyResult& result)
    : Mav(owner), stType(result.ktourneyslot->name) {
  stDate = TimeHelper::getMMDDYYYY(result.fPlayerCompleted() ? result.dateComplete : result.dateCreated);
  const DefGame* defGame = DefGame::fromGameid(result.gameid);
  stTournament = defGame ? defGame->nameDisplay() : FS("[Undefined]");

  // These two statuses are tested first, so they decide the text whatever fUnfinished says.
  if (result.ktourneystatus == Ktourneystatus::RanOutOfTime) {
    stRank = LS("qy.tournyresults.ran_out");
  } else if (result.ktourneystatus == Ktourneystatus::Refunded) {
    stRank = LS("qy.tournyresults.refunded2");
  } else if (result.fUnfinished()) {
    // Both sides are in milliseconds. With 59'999 left the row says it is closing, from 60'000 on
    // it shows the time. A negative rest counts as closing, too.
    double dtickLeft = result.dateEnd.milliseconds - Systeminfo::instance()->timeCurrent();
    stRank = dtickLeft < 60'000
                 ? LS("qy.tournyresults.closing")
                 : LS("qy.tournyresults.time_left", TimeHelper::formatTimeRemaining(dtickLeft, true, true, false));
  } else {
    stRankPlace = FS(text(result.rank, "/", result.cplayer));
    // A negative amount becomes 0, and 0 gets a text instead of coins. For 500 coins stWinnings
    // stays empty.
    dWinnings = std::max(result.coinWinnings.toNumber(), 0.);
    if (!dWinnings) stWinnings = LS("qy.tournyresults.try");
  }
}

MavTournamentResults::MavTournamentResults(Autocleaner* owner) : Mav(owner) {
  command_getMyTournaments();
}

void MavTournamentResults::command_getMyTournaments() {
  constexpr int32_t kcresultMax = 100;
  SreqMyTournaments(kcresultMax)
      .send(this, {this, &MavTournamentResults::onResults}, {this, &MavTournamentResults::fFailed_, true});
}

void MavTournamentResults::onResults(const SretvalMyTournaments& sretval) {
  // A failure that still brought some entries is shown like a success.
  if (!fSuccess(sretval.kserror) && sretval.rgtourneyResult.empty()) return fFailed_(true);
  // A repeated request replaces the old rows instead of adding to them.
  disposeMvectorMav(m_rgmavDisplay.get());
  for (const TourneyResult& result : sretval.rgtourneyResult) {
    m_rgmavDisplay->push(make<MavTournamentDisplay>(this, result));
  }
  findNewlyWon(sretval.rgtourneyResult);
  fReady_(true);
  // Prizes are paid together with the refunds.
  PlaceController::doCoinRefund();
}

void MavTournamentResults::findNewlyWon(const std::vector<TourneyResult>& rgtourneyResult) {
  KstorageKey key{text("tournamentResultsSeen_", Pcache::useridMe())};
  double dateSeen = HelperSharedObject::readNumber(key);
  // On a new device, old prizes aren't celebrated again.
  if (!dateSeen) dateSeen = Systeminfo::instance()->timeCurrent() - 7 * 86'400'000.;
  double dateLast = dateSeen;
  for (const TourneyResult& result : rgtourneyResult) {
    // The comparison excludes equality, so the entry that set the stored date isn't counted again.
    // If 1000 is stored and entries ended at 900, 1000 and 1500, just the last one counts and 1500
    // is stored.
    if (result.fUnfinished() || result.dateEnd.milliseconds <= dateSeen) continue;
    m_coinNewlyWon += std::max(result.coinWinnings.toNumber(), 0.);
    dateLast = std::max(dateLast, result.dateEnd.milliseconds);
  }
  if (dateLast > dateSeen) HelperSharedObject::write(key, dateLast, true);
}

}  // namespace tournaments
