#include "features/tournaments/mavs/MavEnterTournamentGame.h"

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/Outcome.h"
#include "app/room_interface/PlaceController.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/Tourney.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "services/localization/TimeHelper.h"

namespace tournaments {
namespace mavEnterTournamentGame_cpp {

Tourney* firstOpen() {
  const TourneyMan::Tourneys& rgtourney = TourneyMan::instance()->getRgTourney();
  if (rgtourney.empty()) throw Error("No tournament is open");
  return rgtourney.front();
}

FString stRefusal(Kserror kserror) {
  switch (kserror) {
    case Kserror::TooSoon:
      return LS("qy.tourney.error.soon");
    case Kserror::TooLate:
      return LS("qy.tourney.error.closed");
    case Kserror::Full:
      return LS("qy.tourney.error.full");
    default:
      return LS("qy.tourney.error.unknown");
  }
}

}  // namespace mavEnterTournamentGame_cpp

MavEnterTournamentGame::MavEnterTournamentGame(Autocleaner* owner, Tourney* tourneyGiven)
    : Mav(owner), tourney(tourneyGiven ? tourneyGiven : mavEnterTournamentGame_cpp::firstOpen()) {
  for (const Tourneyprize& prize : tourney->rgtourneyprize) m_rgmavPrize->push(make<MavTournamentPrize>(this, prize));
  update();
}

void MavEnterTournamentGame::update() {
  double dtickLeft = tourney->getMillisecondsLeft();
  fCanEnter_(dtickLeft > 0 && !m_round->fWaiting());
  if (tourney->ktourneystatus == Ktourneystatus::Refunded) return stTimeLeft_(LS("qy.enter.tourny.refunded"));
  if (tourney->ktourneystatus == Ktourneystatus::RanOutOfTime || dtickLeft <= 0) {
    return stTimeLeft_(LS("qy.enter.tourny.ran_out"));
  }
  stTimeLeft_(FS(text(TimeHelper::formatTimeRemaining(dtickLeft, false, true, true), "\r",
                      LS("qy.enter.tourny.left_to_complete").toString())));
  m_timerSecond.start(1000, {this, &MavEnterTournamentGame::update});
}

void MavEnterTournamentGame::command_enter() {
  if (!fCanEnter()) return;
  stError_({});
  const DefGame* defGame = DefGame::fromGameid(tourney->gameid);
  if (!defGame || defGame->kgameconfig != Kgameconfig::Slots) return stError_(LS("qy.tourney.error.game"));

  Ref<Stake> stake = m_round->take({});
  SreqEnterTournament(*tourney).send(nullptr, {this, &MavEnterTournamentGame::onAnswer, stake},
                                     {this, &MavEnterTournamentGame::onNoAnswer, stake});
  update();
}

void MavEnterTournamentGame::onAnswer(const Ref<Stake>& stake, const SretvalEnterTournament& sretval) {
  Output::debug(this, "Player ", Pcache::useridMe(), " entered tournament ", tourney->id.toString(), " : ",
                fSuccess(sretval.kserror));
  // A player who has already paid the fee can enter again for free, even if he has no coins left.
  bool fStarted = tourney->fPartialComplete(), fBroke = sretval.kserror == Kserror::InsufficientMoney;
  bool fEntered = fSuccess(sretval.kserror) || (fBroke && fStarted);
  if (fEntered) {
    stake->decide(Outcome::won({.coins = fStarted ? 0 : -tourney->coinEntry.toNumber()}));
    m_round->settle();
    tourney->fPartialComplete(true);
  } else {
    stake->decide(Outcome::refused());
  }

  if (fDisposed()) return;
  if (fEntered) return gotoMachine();
  update();
  if (fBroke) return Linkshell::instance().showNoticeCoins({}, LS("qy.tourney.error.no_coin"));
  stError_(mavEnterTournamentGame_cpp::stRefusal(sretval.kserror));
}

// Only a new list tells whether the player has entered and paid. The dialog is closed, since a second try from it could
// book the fee twice.
void MavEnterTournamentGame::onNoAnswer(const Ref<Stake>& stake) {
  stake->decide(Outcome::unknown());
  if (fDisposed()) return;
  m_timerSecond.cancel();
  stError_(LS("qy.tourney.error.lost"));
  Linkshell::instance().command_closeChooseTournamentGame();
}

void MavEnterTournamentGame::gotoMachine() {
  const DefGame* defGame = DefGame::fromGameid(tourney->gameid);
  Ref<Gameconfig> gameconfig = defGame->buildGameconfigDefault();
  static_cast<GameconfigSlots&>(*gameconfig).tourney = tourney;
  PlaceController::switchPlace(KplaceCorvella::SlotMachine, defGame, gameconfig);
  fReadyToClose_(true);
  Linkshell::instance().command_closeChooseTournamentGame();
}

}  // namespace tournaments
