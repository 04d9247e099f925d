/*
 * Chooses the lightning question to offer and plays a queue of correct answers, one at a time. The
 * room calls `update` on its refreshes, and each pass first keeps, withdraws or picks a question,
 * then tries the next celebration. A celebration waits until no question is on offer, and blocks
 * the following one until `command_callShown`. Answering and dismissing both end in
 * `command_dismiss`, which remembers the question so that it isn't offered again.
 */
#include "games/live_betting/mavs/MavLightning.h"

#include <iterator>

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"

namespace live_betting {

MavLightning::MavLightning(MavRoomLiveBetting* room) : Mav(room), m_room(room) {}

void MavLightning::update() {
  updateOffer();
  celebrateNext();
}

void MavLightning::updateOffer() {
  const LiveGame* game = m_room->livegameForBetting();
  if (!game || m_room->prompt().kind != Prompt::None) return offer(std::nullopt);
  std::vector<Outcome> open;
  // Without an entry on the current period the list stays empty, which also withdraws a question
  // that is on offer.
  if (m_room->cache().fHasEntry(*game, game->iperiod)) open = m_room->cache().getLightningOutcomesForGame(*game);
  if (m_outcome) {
    // A question held by a tutorial outlives its closing, but not a change of the selected game or
    // the loss of the last entry in progress.
    bool fKept = m_fSuppressAutoRemovingOutcome && m_outcome->idLiveGame == game->id &&
                 !m_room->cache().rgInProgressEntries().empty();
    if (fKept || std::ranges::count(open, m_outcome->id, &Outcome::id)) return;
    offer(std::nullopt);
  }
  // Takes the first question that is neither answered nor dismissed. If 4 has been bet on and 6
  // was dismissed, 8 is next.
  auto next = std::ranges::find_if(
      open, [&](const Outcome& each) { return !each.fBeenBetOn && !m_rgIgnoredLightningBetId.contains(each.id); });
  if (next == open.end() || m_room->fHasDialogs()) return;
  Output::debug(this, "Showing lightning bet for id: ", next->id.toInt64(), ", for game id: ", game->id.toInt64());
  offer(*next);
}

void MavLightning::offer(const std::optional<Outcome>& outcome) {
  if (!outcome && !m_outcome) return;
  m_outcome = outcome;
  // The hold applies to one question only, so each change of the offer ends it.
  m_fSuppressAutoRemovingOutcome = false;
  fire(trig_outcome);
}

void MavLightning::answer(KAnswer kanswer) {
  if (!m_outcome) return;
  auto onNoAnswer = [](MavLightning* self) { self->tell(LiveBettingCommon::st("lightning_bet.UnexpectedError")); };
  // Has to be sent before `command_dismiss`, which clears `m_outcome`. The question disappears at
  // once, without waiting for the server.
  SreqLightningBetAnswered(m_outcome->id, m_outcome->question->getAnswer(kanswer)->id)
      .send(this, {this, &MavLightning::onReceivedBetLightningBet}, {this, onNoAnswer});
  command_dismiss();
}

void MavLightning::command_dismiss() {
  constexpr int32_t tickLightningBetCheckRate = 2500;
  if (!m_outcome) return;
  // The server may still list the question as open, so without this the next `update` would offer
  // it again.
  m_rgIgnoredLightningBetId.insert(m_outcome->id);
  m_timerNext.start(tickLightningBetCheckRate, {this, &MavLightning::update});
  offer(std::nullopt);
  // The question that was just removed may have been holding back a celebration.
  celebrateNext();
}

void MavLightning::onReceivedBetLightningBet(const SretvalLiveBetting& sretval) {
  if (sretval.fSuccess()) Linkshell::instance().doCharmPayouts();
  if (sretval.kserror == Kserror::UnexpectedError) tell(LiveBettingCommon::st("lightning_bet.UnexpectedError"));
  if (sretval.kserror == Kserror::TooFew) tell(LiveBettingCommon::st("lightning_bet.TooFew"));
  if (sretval.kserror == Kserror::TooLate)
    tell(LiveBettingCommon::st("lightning_bet.TooLate"), LiveBettingCommon::st("lightning_bet.TooLate.header"));
}

void MavLightning::tell(const FString& stMessage, const FString& stHeader) {
  // The answer may arrive while another dialog is up, so the message waits for its turn instead of
  // replacing it.
  m_room->showWhenFree({Prompt::Error, stMessage, stHeader});
}

void MavLightning::onResolved(const ServerpushResolvedLightningBets& push) {
  std::ranges::copy(push.rgCorrectLightningBet(), std::back_inserter(m_rgCorrectLightningBet));
  celebrateNext();
}

void MavLightning::celebrateNext() {
  const LiveGame* game = m_room->livegameForBetting();
  // Celebrations for a game other than the selected one are dropped, not saved for later. Without
  // a game to bet on, the whole queue goes.
  std::erase_if(m_rgCorrectLightningBet,
                [&](const CorrectLightningBet& call) { return !game || call.idGame != game->id; });
  if (m_rgCorrectLightningBet.empty() || m_stCalled || m_outcome || m_room->fHasDialogs()) return;
  m_stCalled = m_rgCorrectLightningBet.front().stMessage;
  m_rgCorrectLightningBet.pop_front();
  fire(trig_called);
  m_room->playRandomDanceMove();
}

void MavLightning::command_callShown() {
  m_stCalled = {};
  fire(trig_called);
  celebrateNext();
}

}  // namespace live_betting
