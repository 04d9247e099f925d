#include "games/dodadu/mavs/MavGameState.h"

#include "core/debugging/Output.h"
#include "games/dodadu/server/SreqDodadu.h"
#include "services/tweening/Tweener.h"

namespace dodadu {

void MavDie::command_toggle() {
  m_functionSelect(this, !fSelected());
}

void MavScore::addToMessage(MessageBody& msg) const {
  MessageBody score = msg.createChild(TagDodadu::Score);
  score.addInteger(Tag::kTagScore, points);
  for (const MavDie* die : rgDice) writeDice(score, {die->dieValue()});
}

MavGameState::MavGameState(Autocleaner* owner, int32_t userID) : Mav(owner), userID(userID) {
  m_rgDice->autocleaner(this);
  m_rgScoresThisRoll->autocleaner(this);
  m_rgScoresThisRoll->fDisposeElementsOnRemoval = true;
  for (int slot = 0; slot < NUM_DICE; ++slot)
    m_rgDice->push(make<MavDie>(this, MavDie::Asked{this, &MavGameState::onSelect}));
}

void MavGameState::receivedStartNewGame(const SretvalDodaduStartNewGame& sretval) {
  apply({KwatusiGameAction::StartRound, sretval.roundCurrent, sretval.score, 0, sretval.dice});
  uiState(KwatusiUIState::Rolling);
  fire(trig_moved);
}

void MavGameState::receivedUpdateFromSretval(const SretvalDodaduGameAction& sretval) {
  apply(sretval);
  if (sretval.action == KwatusiGameAction::BankAndEndRound) {
    fHasPlayableDice_(false);
    uiState(roundCurrent() == TOTAL_NUM_ROUNDS ? KwatusiUIState::GameOver : KwatusiUIState::ReadyForNextRound);
  } else {
    uiState(KwatusiUIState::Rolling);
  }
  fire(trig_moved);
}

void MavGameState::receivedUpdateFromServerpush(const ServerpushDodaduRoomUpdate& spush) {
  Assert::check(spush.userID == userID, "User IDs do not match");
  apply(spush.move);
  selectAllPlayableDice();
  fire(trig_moved);
}

void MavGameState::receivedInsurance(const SretvalDodaduGameAction& sretval) {
  pointsBanked_(sretval.scoreBanked);
  m_pointsBeforeRoll = sretval.scoreUnbanked;
  publishSelection();
}

void MavGameState::selectAllPlayableDice() {
  m_roll.selectAll();
  publishSelection();
  fHasPlayableDice_(!m_roll.scores().empty());
  if (!fHasPlayableDice()) return uiState(KwatusiUIState::Busted);
  uiState(m_roll.fStraight() ? KwatusiUIState::Dodadu : KwatusiUIState::SelectingHolds);
}

void MavGameState::apply(const DataMove& move) {
  if (m_tweenerPoints) m_tweenerPoints->dispose();
  m_pointsBeforeRoll = move.scoreUnbanked;
  m_roll = Roll(move.dice);
  actionTaken_(move.action);
  roundCurrent_(move.round);
  pointsBanked_(move.scoreBanked);
  pointsUnbanked_(move.scoreUnbanked);
  pointsUnbankedDisplay_(move.scoreUnbanked);
  for (int slot = 0; slot < NUM_DICE; ++slot) {
    MavDie* die = m_rgDice->getAt(slot);
    bool fRolled = slot < int(move.dice.size());
    die->fSelected(false);
    if (fRolled) die->dieValue(move.dice[slot]);
    die->fOnHold(!fRolled);
  }
  m_rgScoresThisRoll->removeAll();
}

void MavGameState::onSelect(MavDie* die, bool fSelect) {
  Assert::check(!die->fOnHold(), "Player is trying to change the select state of a held die.");
  if (!fChoosing()) return;
  int slot = m_rgDice->indexOf(die);
  if (fSelect) {
    m_roll.select(slot);
  } else {
    m_roll.deselect(slot);
  }
  publishSelection();
}

void MavGameState::publishSelection() {
  for (int slot = 0; slot < NUM_DICE; ++slot) m_rgDice->getAt(slot)->fSelected(m_roll.fSelected(slot));
  std::vector<Ref<MavScore>> rgscore;
  for (const Roll::Score& score : m_roll.scores()) {
    std::vector<Ref<MavDie>> rgdie;
    for (int slot : score.slots) rgdie.push_back(m_rgDice->getAt(slot));
    rgscore.push_back(make<MavScore>(this, rgdie, score.points));
  }
  m_rgScoresThisRoll->replaceAll(rgscore);
  slidePoints(m_pointsBeforeRoll + m_roll.points());
}

void MavGameState::slidePoints(int32_t points) {
  constexpr int32_t kDtickSlide = 500;
  if (points == pointsUnbanked()) return;
  Easing easing = points > pointsUnbanked() ? &EasingCubic::easeIn : &EasingCubic::easeOut;
  pointsUnbanked_(points);
  if (m_tweenerPoints) m_tweenerPoints->dispose();
  m_tweenerPoints = Tweener::mk(this, this, kDtickSlide, easing)->tweenTo("pointsUnbankedDisplay", points)->start();
}

}  // namespace dodadu
