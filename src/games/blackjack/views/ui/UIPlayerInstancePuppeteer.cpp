/*
 * Shows one seat of the table. UIMain calls setData for each state, which keeps the state and the
 * player and updates name, bet, time bar and cards from them; setResult later uses that player to
 * decide what to stamp. A bet that has grown sends a chip to the betting place, and a win sends
 * chips back. Timer updates reach every seat and are filtered by seat number.
 */
#include "games/blackjack/views/ui/UIPlayerInstancePuppeteer.h"

#include "display/text_rendering/Label.h"
#include "gamekit/tables/Chips.h"
#include "gamekit/tables/Countdown.h"
#include "gamekit/tables/NamePlate.h"
#include "games/blackjack/controllers/BlackjackCore.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/PlayerInterface.h"

namespace blackjack::classic {

namespace uiPlayerInstancePuppeteer_cpp {
// The winnings need one time for each flying chip, as throwWinnings indexes both alike. The chips
// start together, and the last one lands first.
constexpr int32_t kDtickStake = 500, kDtickWinnings[] = {850, 600, 350};
}

using Layout = BlackjackLayout;

// The stack gets the mat's position as its place, except that the player's own seat, position 0,
// passes kCseat.
UIPlayerInstancePuppeteer::UIPlayerInstancePuppeteer(BlackjackCore* core, PlayerInterface* puppet, DealQueue* queue)
    : SubscriberBase(core),
      puppet(puppet),
      cardStack(make<UICardStackPuppeteer>(this, puppet->spriteCardHolder,
                                           puppet->position == 0 ? kCseat : puppet->position, queue, core->sounds)),
      m_core(core) {
  puppet->setVisible(false);
  core->timerupdate.add({this, &UIPlayerInstancePuppeteer::onTimerUpdate});
}

void UIPlayerInstancePuppeteer::setData(BlackjackState* state, const Player* player) {
  // Read before m_player is replaced, so that the cards are cleared only when a seat has just
  // become empty.
  bool fWasTaken = m_player;
  m_currentState = state;
  m_player = player;
  puppet->setVisible(player);
  puppet->setResult();

  int32_t totalBet = player ? player->currentTotalBet : 0;
  // Only a rise throws a chip: from 100 to 200 does, while the same bet in the next state, or a
  // fall to 0, doesn't.
  if (totalBet > std::exchange(m_previousTotalBet, totalBet)) throwStake();
  if (totalBet == 0) puppet->showBet(false);
  puppet->labelCurrentBet->setValue(totalBet);
  if (!player) return fWasTaken ? cardStack->setData({}) : void();

  bool fInTurn = state->currentSeat == player->currentSeat;
  puppet->floatingPlayerName->setPlayer(player->playerID, player->playerName);
  puppet->floatingPlayerName->bar()->setVisible(fInTurn);
  // A new turn starts with a full bar.
  if (state->containsTurnMessage) puppet->floatingPlayerName->bar()->setShare(1);
  if (fInTurn) m_core->spotlightActivated.fire(player->playerID);
  // -1 means that no hand of this seat is being played.
  cardStack->activeHandIndex = fInTurn ? state->currentHandIndex : -1;
  cardStack->setData(player->playerHands);
}

void UIPlayerInstancePuppeteer::setResult(const BlackjackResultItem& result) {
  // Someone who only waits had no part in the round, so his seat is cleared rather than stamped as
  // a push.
  if (!m_player || m_player->gameStatus == kStatusWaiting) {
    puppet->showBet(false);
    puppet->setResult();
  } else if (result.playerTake > 0) {
    throwWinnings();
    puppet->setResult(PlayerInterface::RESULT_WIN, result.playerTake);
  } else {
    m_core->sounds->play(result.playerTake < 0 ? SoundBlackjack::ksoundLose : SoundBlackjack::ksoundPush);
    puppet->setResult(result.playerTake < 0 ? PlayerInterface::RESULT_LOSE : PlayerInterface::RESULT_PUSH);
  }
}

// Time

void UIPlayerInstancePuppeteer::hideTimeout() {
  puppet->floatingPlayerName->bar()->setVisible(false);
}

void UIPlayerInstancePuppeteer::onTimerUpdate(double percent, int32_t seat) {
  // The core counts the time used, the bar the time left: 0.25 becomes 0.75. The seat is the
  // server's number, not the position on the screen.
  if (m_player && m_player->currentSeat == seat) onTimeLeft(1 - percent);
}

void UIPlayerInstancePuppeteer::onTimeLeft(double share) {
  puppet->floatingPlayerName->bar()->setShare(share);
}

// Chips

void UIPlayerInstancePuppeteer::throwStake() {
  puppet->imgChipsFlying[0]->setVisible(true);
  throwObject(*puppet, puppet->imgChipsFlying[0], Layout::PLAYER_BANK_COIN.at(), Layout::PLAYER_BET_COIN.at(),
              uiPlayerInstancePuppeteer_cpp::kDtickStake, {this, &UIPlayerInstancePuppeteer::onStakeLanded});
}

void UIPlayerInstancePuppeteer::onStakeLanded() {
  puppet->imgChipsFlying[0]->setVisible(false);
  // The bet may have been reset while the chip was in the air. Showing it now would undo what
  // setData has hidden.
  if (m_previousTotalBet == 0) return;
  puppet->showBet(true);
  m_core->sounds->play(SoundBlackjack::ksoundChip);
}

void UIPlayerInstancePuppeteer::throwWinnings() {
  // Each chip hides itself on landing, and onWinningsLanded is called once per chip.
  auto land = [](UIPlayerInstancePuppeteer* seat, DisplayObject* chip) {
    chip->setVisible(false);
    seat->onWinningsLanded();
  };
  for (std::size_t ichip = 0; ichip < std::size(puppet->imgChipsFlying); ++ichip) {
    DisplayObject* chip = puppet->imgChipsFlying[ichip];
    chip->setVisible(true);
    throwObject(*puppet, chip, Layout::PLAYER_BET_COIN.at(), Layout::PLAYER_BANK_COIN.at(),
                uiPlayerInstancePuppeteer_cpp::kDtickWinnings[ichip], {this, land, chip});
  }
}

}  // namespace blackjack::classic
