/*
 * Ties the room together: server pushes go into the cache, the open bet is checked against them,
 * and `refresh` then brings everything that depends on the state up to date. `command_start`
 * subscribes and asks for the initial data, whose answer brings the terms, the tutorials seen and
 * the upcoming games. Selection is by sport, with a game id remembered for each, so a game that
 * leaves the cache simply counts as not selected. One dialog is shown at a time, and one more may
 * wait behind it.
 */
#include "games/live_betting/mavs/MavRoomLiveBetting.h"

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Systeminfo.h"

namespace live_betting {

MavRoomLiveBetting::MavRoomLiveBetting(Autocleaner* owner, Room* room)
    : MavRoomSocial(owner, room),
      mavBet(make<MavBet>(this)),
      mavLightning(make<MavLightning>(this)),
      mavEntries(make<MavEntries>(this)) {}

template <class Push>
void MavRoomLiveBetting::passToCache(void (CacheManager::*take)(const Fields&)) {
  auto onPush = [](MavRoomLiveBetting* self, void (CacheManager::*take)(const Fields&), const Push& push) {
    (self->m_cache.*take)({push.msgbody});
    // Runs after the cache has the new data and before the refresh, so a bet that has just closed
    // is ended before the view is told.
    self->mavBet->checkStillOpen();
    self->refresh();
  };
  subscribeServerpush<Push>({this, onPush, take});
}

void MavRoomLiveBetting::command_start() {
  // A second start does nothing, which prevents double subscriptions and a second cleaning timer.
  if (std::exchange(m_fStarted, true)) return;
  passToCache<ServerpushSportsTeams>(&CacheManager::takeTeams);
  passToCache<ServerpushValidQuestions>(&CacheManager::takeQuestions);
  passToCache<ServerpushOpenOutcomes>(&CacheManager::takeOutcomes);
  passToCache<ServerpushInProgressEntryInfo>(&CacheManager::takeEntries);
  passToCache<ServerpushOnFireGamesUpdated>(&CacheManager::takeOnFire);
  subscribeServerpush<ServerpushGamesUpdated>({this, &MavRoomLiveBetting::onGamesUpdated});
  subscribeServerpush<ServerpushEntryUpdateCount>({mavEntries.get(), &MavEntries::onEntryUpdateCount});
  subscribeServerpush<ServerpushResolvedLightningBets>({mavLightning.get(), &MavLightning::onResolved});
  // Sent after the subscriptions, so that pushes that follow the request find their handlers.
  SreqClientInitialized().send(this, {this, &MavRoomLiveBetting::onReceivedClientInitialized},
                               {this, &MavRoomLiveBetting::onStartFailed});
  removeOldGames();
}

void MavRoomLiveBetting::onReceivedClientInitialized(const SretvalClientInitialized& sretval) {
  // Taken before the check, so the terms are set from a failed answer too.
  m_terms = sretval.terms;
  if (!sretval.fSuccess()) return onStartFailed();
  m_bitmaskTutorial = sretval.bitmaskTutorial;
  m_rgupcomingGameDetails = sretval.rgupcomingGameDetails();
  // Gives a tab to sports that have only upcoming games so far.
  for (const UpcomingGameDetails& game : m_rgupcomingGameDetails) addValidSport(game.ksport);
  // Returns before the welcome, which therefore stays unseen and can appear on a later visit.
  if (!sretval.fHasGames) return showPrompt({Prompt::Notice, stNoGames()});
  if (fSeenTutorial(TUTORIAL_FIRST_TIME)) return refresh();
  constexpr std::string_view kTitle = "Zintaro";
  showPrompt({Prompt::Welcome, LiveBettingCommon::st("tutorial.welcome", kTitle), FS(kTitle)});
}

void MavRoomLiveBetting::onStartFailed() {
  showPrompt({Prompt::Error, LiveBettingCommon::st("unexpected")});
}

FString MavRoomLiveBetting::stNoGames() const {
  if (m_rgupcomingGameDetails.empty()) return LiveBettingCommon::st("no_games_dialog");
  // One upcoming game gets the singular text, two or more the plural, followed by one line for
  // each matchup.
  FString stNext = m_rgupcomingGameDetails.size() == 1 ? LiveBettingCommon::st("next_game_message")
                                                       : LiveBettingCommon::st("next_games_plural_message");
  std::string st = text(LiveBettingCommon::st("no_games_message").toString(), ' ', stNext.toString());
  for (const UpcomingGameDetails& game : m_rgupcomingGameDetails) st += text('\n', game.stMatchup());
  return FS(st);
}

// Takes over games. If none is selected yet, that is the first one, unless a later one is in an earlier period.
void MavRoomLiveBetting::onGamesUpdated(const ServerpushGamesUpdated& push) {
  LiveGame* candidate = nullptr;
  std::vector<Ref<LiveGame>> games = m_cache.takeGames({push.msgbody});
  for (LiveGame* game : games) {
    addValidSport(game->ksport);
    // The strict comparison keeps the earlier of two equals. With A in period 3, then B and C both
    // in progress in period 2, B is chosen.
    if (!candidate || (game->fInProgress() && game->iperiod < candidate->iperiod)) candidate = game;
  }
  mavBet->checkStillOpen();
  // `selectGame` ends in a refresh as well, so the view hears of the push either way.
  candidate && !livegameShown() ? selectGame(candidate->id) : refresh();
}

void MavRoomLiveBetting::addValidSport(const KSport* ksport) {
  if (!LiveBettingCommon::fOffered(ksport) || std::ranges::count(m_rgksport, ksport)) return;
  m_rgksport.push_back(ksport);
  if (!m_ksport) m_ksport = ksport;
}

void MavRoomLiveBetting::removeOldGames() {
  constexpr int32_t tickRemoveDoneGamesCheck = 60'000;
  m_cache.removeOldGames(Systeminfo::instance()->dateCurrent());
  // Selecting the same sport again matters if the game shown was just removed: `livegameShown` is
  // then null, and the sport's first remaining game takes its place.
  selectSport(m_ksport);
  after(this, tickRemoveDoneGamesCheck, {this, &MavRoomLiveBetting::removeOldGames});
}

void MavRoomLiveBetting::refresh() {
  // A waiting message goes first, so that the steps below see it as an open dialog and hold back.
  // `showPrompt` calls `refresh` again, but by then the waiting slot is empty, so this happens
  // once.
  if (m_promptWaiting && m_prompt.kind == Prompt::None)
    return showPrompt(*std::exchange(m_promptWaiting, std::nullopt));
  mavLightning->update();
  mavEntries->offerTicket();
  fire(trig_changed);
}

void MavRoomLiveBetting::selectSport(const KSport* ksport) {
  m_ksport = ksport;
  std::vector<LiveGame*> games = m_cache.getGamesForSport(ksport);
  // Returns to the game last shown for this sport if the cache still has it. Otherwise the first
  // in the cache's order is selected.
  livegameShown() || games.empty() ? refresh() : selectGame(games[0]->id);
}

void MavRoomLiveBetting::selectGame(Long id) {
  LiveGame* game = m_cache.getGameByID(id);
  // An unknown id leaves the selection as it was.
  if (!game) return;
  m_ksport = game->ksport;
  m_mp_ksport_idGame[m_ksport] = id;
  // Row 1 is the home team and row 0 the away team.
  Output::debug(this, "Scoreboard added for game ID: ", id.toInt64(), ". Home team: ", game->home.stidTeam, " (",
                m_cache.stAlias(*game, 1), "). Away team: ", game->away.stidTeam, " (", m_cache.stAlias(*game, 0),
                ").");
  refresh();
}

LiveGame* MavRoomLiveBetting::livegameShown() const {
  auto found = m_mp_ksport_idGame.find(m_ksport);
  return found == m_mp_ksport_idGame.end() ? nullptr : m_cache.getGameByID(found->second);
}

LiveGame* MavRoomLiveBetting::livegameForBetting() const {
  LiveGame* game = livegameShown();
  return game && !game->fDone() ? game : nullptr;
}

const UpcomingGameDetails* MavRoomLiveBetting::getUpcomingGameDetails() const {
  Date now = Systeminfo::instance()->dateCurrent();
  // Takes the first match in the order the server sent. Games whose start has passed are skipped.
  auto found = std::ranges::find_if(m_rgupcomingGameDetails, [&](const UpcomingGameDetails& game) {
    return game.ksport == m_ksport && now < game.date;
  });
  return found == m_rgupcomingGameDetails.end() ? nullptr : &*found;
}

void MavRoomLiveBetting::showPrompt(const Prompt& prompt) {
  m_prompt = prompt;
  fire(trig_prompt);
  // Closing a dialog means showing an empty prompt, and this refresh then brings up the message
  // that waits, if there is one.
  refresh();
}

void MavRoomLiveBetting::showWhenFree(const Prompt& prompt) {
  // There is one slot, so a second message replaces one that is still waiting.
  m_promptWaiting = prompt;
  refresh();
}

void MavRoomLiveBetting::command_closePrompt() {
  // The welcome counts as seen when it is closed, not when it appears.
  if (m_prompt.kind == Prompt::Welcome) setTutorialSeen(TUTORIAL_FIRST_TIME);
  showPrompt({});
}

void MavRoomLiveBetting::command_showHelp() {
  fHelpShown_(true);
}

void MavRoomLiveBetting::command_hideHelp() {
  fHelpShown_(false);
  refresh();
}

void MavRoomLiveBetting::setTutorialSeen(Tutorial tutorial) {
  // Adds the bit and sends the whole mask. If 01 was seen and 10 is new, 11 is sent.
  SreqUpdateTutorialState(m_bitmaskTutorial |= tutorial).send();
}

void MavRoomLiveBetting::playRandomDanceMove() {
  auto onMoves = [](MavRoomLiveBetting*, MvectorActionitem_RO* rgactionitem) {
    std::vector<Actionitem*> moves;
    for (Actionitem* actionitem : *rgactionitem) {
      if (actionitem->fDancemove) moves.push_back(actionitem);
    }
    // A player without dance moves gets no animation.
    if (!moves.empty()) Linkshell::instance().doAvatarAnimation(moves[randomIndex(moves.size())]);
  };
  CacheActionitem::instance()->getDancemoves(this, Pcache::useridMe(), {this, onMoves});
}

}  // namespace live_betting
