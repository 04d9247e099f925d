/*
 * Leads the player through one bet. command_bet picks the game and its outcomes, showNextStep asks
 * one question after the other and then for the stake, and submit sends the entry. The room's
 * current prompt serves as the state: chooseAnswer, checkStillOpen and submit act only if its kind
 * fits. Outcomes and answers belong to the bet in hand and are dropped by resetBetState whenever
 * it ends, for whatever reason.
 */
#include "games/live_betting/mavs/MavBet.h"

#include "app/room_interface/Round.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/HelperNumber.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace live_betting {

MavBet::MavBet(MavRoomLiveBetting* room)
    : Mav(room), m_room(room), m_round(make<Round>(this, "Live Betting Bet Placed")) {}

MavBet::~MavBet() = default;

// The cap applies to the whole game, so earlier stakes count against it. With a cap of 600 and 450
// wagered, 150 are left. The result stays at 0 if more was wagered than the present balance would
// allow.
double MavBet::coinsLeft(const LiveGame& game) const {
  double cap = LiveBettingCommon::getMaxBet(Pcache::playerMe()->coinBalance(), m_room->terms().coinMin);
  return std::max(0.0, cap - m_room->cache().getCoinsWageredForGame(game));
}

bool MavBet::fHasCurrentBet() const {
  LiveGame* game = m_room->livegameForBetting();
  return game && m_room->cache().fHasEntry(*game, game->getPeriodForBetting());
}

bool MavBet::fCanBetOnGame() const {
  LiveGame* game = m_room->livegameForBetting();
  // What is left must cover the smallest stake: with 50 left and a minimum of 100 there is no
  // further bet.
  return game && coinsLeft(*game) >= m_room->terms().coinMin;
}

// On failure this shows the notice itself, so callers only have to stop.
bool MavBet::checkCanPay() {
  if (Pcache::playerMe()->coinBalance() >= m_room->terms().coinMin) return true;
  Linkshell::instance().showNoticeCoins(LiveBettingCommon::st("not_enough_coins"),
                                        LiveBettingCommon::st("buy_more_coins"));
  return false;
}

void MavBet::command_bet() {
  LiveGame* game = m_room->livegameForBetting();
  if (!game || m_room->fHasDialogs()) return;
  std::vector<Outcome> outcomes;
  // These sports have no outcomes to choose from. The list stays empty, and submit then takes the
  // period from the game.
  if (LiveBettingCommon::fOnlyLightningBets(game->ksport)) {
    if (!game->fInProgress()) return m_room->showPrompt({Prompt::Notice, LiveBettingCommon::st("nfl.pre_game")});
    if (fHasCurrentBet()) return;
  } else {
    outcomes = m_room->cache().getOpenOutcomesForGame(*game);
    // An outcome without a question can't be shown, and chooseAnswer reads the question without a
    // test, so one such outcome is enough to stop the bet.
    if (outcomes.empty() || std::ranges::any_of(outcomes, [](const Outcome& each) { return !each.question; }))
      return m_room->showPrompt({Prompt::Error, LiveBettingCommon::st("no_questions_dialog")});
  }
  if (!fCanBetOnGame()) {
    double cap = LiveBettingCommon::getMaxBet(Pcache::playerMe()->coinBalance(), m_room->terms().coinMin);
    return m_room->showPrompt({Prompt::Error, LiveBettingCommon::st("prevent_bet", HelperNumber::format(cap),
                                                                    SportsCommon::stPeriodForSport(game->ksport))});
  }
  if (!checkCanPay()) return;
  // The reset clears m_rgoutcome, so it has to come before the new values are stored.
  resetBetState();
  m_livegame = game;
  m_rgoutcome = outcomes;
  showNextStep();
}

void MavBet::showNextStep() {
  // The balance is tested again, since it may have fallen while the questions were being answered.
  if (iOutcome() == cOutcome()) return checkCanPay() ? m_room->showPrompt({Prompt::Stake}) : command_abandon();
  m_room->cache().fHasOutcome(outcome().id) ? m_room->showPrompt({Prompt::Question}) : showInvalidOutcomeDialog();
}

void MavBet::chooseAnswer(int32_t ianswer) {
  // A tap can arrive after the prompt has changed or while an overlay covers it. It must not add
  // an answer then, because each answer moves the bet on by one outcome.
  if (m_room->prompt().kind != Prompt::Question || overlay() != Overlay::None ||
      ianswer >= std::ssize(outcome().question->rganswer))
    return;
  m_rganswer.push_back(outcome().question->rganswer[ianswer]);
  m_fSuppressAutoRemovingOutcome = false;
  showNextStep();
}

void MavBet::checkStillOpen() {
  Prompt::Kind kind = m_room->prompt().kind;
  if (kind != Prompt::Question && kind != Prompt::Stake) return;
  // The game is looked up again by its ID, so that the following steps work with what the cache
  // holds now and not with an older object.
  LiveGame* game = m_room->cache().getGameByID(m_livegame->id);
  if (!game || game->fDone()) {
    resetBetState();
    return m_room->showPrompt({Prompt::Error, LiveBettingCommon::st("invalid_questions")});
  }
  m_livegame = game;
  // At the stake step the questions are all answered and there is no current outcome to test.
  if (kind == Prompt::Question && !m_fSuppressAutoRemovingOutcome && !m_room->cache().fHasOutcome(outcome().id))
    showInvalidOutcomeDialog();
}

void MavBet::showInvalidOutcomeDialog() {
  const KSport* ksport = m_livegame->ksport;
  FString st = LiveBettingCommon::st("invalid_questions");
  // The outcome's period has already begun. If both are 3, the text names period 3 and, as the
  // last one before it, 3 - 1 = 2.
  if (m_livegame->fBegun() && outcome().iperiod <= m_livegame->iperiod) {
    st = LiveBettingCommon::st(
        "missed_outcome_cutoff", SportsCommon::stFullPeriodDescription(outcome().iperiod, ksport),
        SportsCommon::stFullPeriodDescription(m_livegame->iperiod - 1, ksport), SportsCommon::stPeriodForSport(ksport));
  }
  // This has to wait until the text is ready, because outcome() needs the list that is cleared
  // here.
  resetBetState();
  m_room->showPrompt({Prompt::Error, st});
}

Terms MavBet::termsOffered() const {
  Terms terms = m_room->terms();
  // The smallest of the three wins: with a limit of 500, 150 left for the game and a balance of
  // 20'000, the offer ends at 150.
  terms.coinMax = std::min({terms.coinMax, coinsLeft(*m_livegame), Pcache::playerMe()->coinBalance()});
  return terms;
}

double MavBet::coinProposed() const {
  // The last stake is raised to the minimum first and then cut to the maximum. Between 100 and
  // 600, a last stake of 50 becomes 100 and one of 900 becomes 600.
  return std::min(std::max(m_coinLastBetAmount, m_room->terms().coinMin), termsOffered().coinMax);
}

FString MavBet::stMaxBetExceeded() const {
  std::string stPeriod = SportsCommon::stPeriodForSport(m_livegame->ksport);
  return LiveBettingCommon::st("max_bet_exceeded", HelperNumber::format(coinsLeft(*m_livegame)), stPeriod, stPeriod);
}

void MavBet::submit(double coinBet) {
  if (m_room->prompt().kind != Prompt::Stake || overlay() != Overlay::None) return;
  // The stake prompt stays open under the overlay, so the player can go back and enter less.
  if (coinBet > coinsLeft(*m_livegame)) return overlay_(Overlay::TooMuch);
  m_coinLastBetAmount = coinBet;
  int32_t iperiod = m_rgoutcome.empty() ? m_livegame->iperiod : m_rgoutcome[0].iperiod;
  m_round->bet({coinBet}, SreqSubmitEntry(m_rgoutcome, m_rganswer, *m_livegame, coinBet),
               {this, &MavBet::onReceivedSubmitEntryResponse,
                SportsCommon::stFullPeriodDescription(iperiod, m_livegame->ksport)},
               {this, &MavBet::onNoAnswer});
  // The request above is built from the outcomes and answers, so they are cleared only after it.
  resetBetState();
  m_room->showPrompt({Prompt::Submitting, LiveBettingCommon::st("submitting_entry")});
}

void MavBet::onReceivedSubmitEntryResponse(const std::string& stPeriod, const SretvalSubmitEntry& sretval) {
  m_round->settle();
  if (sretval.fSuccess())
    return m_room->showPrompt({Prompt::Submitted, LiveBettingCommon::st("entry_submitted", stPeriod)});
  // The server can refuse a stake that passed the test in submit. The player then gets a text with
  // the amount left, not an error number.
  if (sretval.kserror == Kserror::MaxNumberOfListings) return m_room->showPrompt({Prompt::Error, stMaxBetExceeded()});
  m_room->showPrompt({Prompt::Refused, LiveBettingCommon::st("entry_error", sretval.stErrorMessage(m_livegame->ksport),
                                                             int32_t(sretval.kserror))});
}

// Without an answer nobody knows here whether the entry was accepted, so the text differs from
// that of a refusal.
void MavBet::onNoAnswer() {
  m_round->settle();
  m_room->showPrompt({Prompt::Error, LiveBettingCommon::st("entry_unconfirmed")});
}

void MavBet::command_askToQuit() {
  overlay_(Overlay::Quit);
}

void MavBet::command_abandon() {
  resetBetState();
  m_room->showPrompt({});
}

// Only the overlay goes. The prompt and the answers given so far remain, unlike in
// command_abandon.
void MavBet::command_resume() {
  overlay_(Overlay::None);
}

// m_livegame and m_coinLastBetAmount are kept on purpose: the answer to a sent entry still needs
// the game, and coinProposed starts from the last stake.
void MavBet::resetBetState() {
  m_rgoutcome.clear();
  m_rganswer.clear();
  m_fSuppressAutoRemovingOutcome = false;
  overlay_(Overlay::None);
}

}  // namespace live_betting
