/*
 * Turns the server's answer about a drawn lottery into a model with a list of winnings, and runs
 * the claim for them. A claim goes through m_round. If the server pays, or has paid before,
 * fClaimWinnings is set. After another answer, or none, a new dialog opens so that the player can
 * try again. Crediting is a separate step, which has to come after the claim.
 */
#include "games/lottery/mavs/MavLotteryDraw.h"

#include <algorithm>

#include "app/room_interface/Unanswered.h"
#include "core/debugging/Output.h"
#include "games/lottery/mavs/MavRoomLottery.h"

namespace lottery {

MavLotteryDraw::MavLotteryDraw(MavRoomLottery* mavRoom, const SretvalCheckForWinners& sretval)
    : Mav(mavRoom),
      dateEnd(sretval.dateEnd),
      coinWon(sretval.coinWon.toUint()),
      gemWon(sretval.gemWon),
      rgWinningNumbers(sretval.rgWinningNumbers),
      cWinningSoloTickets(uint32_t(sretval.rgWinningSoloTickets.size())),
      m_mavRoom(mavRoom),
      m_idLottery(sretval.idLottery),
      m_coinWon(sretval.coinWon) {
  // From twenty tickets on, small wins share a line, so this list can be shorter than
  // cWinningSoloTickets.
  for (const WinningTicket& line : foldSmallWins(sretval.rgWinningSoloTickets)) {
    rgWinningSoloTickets->push(make<MavWinningsTicket>(this, line));
  }
}

void MavLotteryDraw::command_showWinningsDialog() {
  mavDialogShowWinnings_(make<Mav>(this));
}

void MavLotteryDraw::command_claimWinnings() {
  // A second claim mustn't start while one is under way or after one has succeeded, since closing
  // the dialog also ends up here.
  if (fDisposed() || fClaimWinnings() || m_round->fWaiting()) return;
  // Nothing is staked. The coins go back as the Long that came, not as the 32-bit coinWon.
  m_round->bet({}, SreqClaimWinnings(m_idLottery, gemWon, m_coinWon), {this, &MavLotteryDraw::onClaimed},
               {this, &MavLotteryDraw::onNoAnswer});
}

// Winnings that have been paid before, perhaps with an answer that was lost, count as claimed too.
void MavLotteryDraw::onClaimed(const SretvalClaimWinnings& sretval) {
  using enum Kserror;
  if (sretval.kserror == Success || sretval.kserror == AlreadyHas) return fClaimWinnings_(true);
  // These refusals are expected. Others are logged too, but the player sees the same in both
  // cases.
  if (!std::ranges::count(std::array{UnexpectedError, NotPossible, WrongType, InvalidPrice}, sretval.kserror)) {
    Output::error(this, "Can't understand server response for SretvalClaimWinnings ", toString(sretval.kserror));
  }
  command_showWinningsDialog();
  showRefusal(this, sretval.kserror);
}

void MavLotteryDraw::onNoAnswer() {
  command_showWinningsDialog();
  showNoAnswer(this);
}

int32_t MavLotteryDraw::creditWinnings() {
  constexpr uint32_t kDtickCoinsMost = 10'000, kDtickGems = 2000;
  // Half a millisecond per coin: 5,000 coins take 2,500, and from 20,000 coins on it stays at
  // 10,000.
  auto dtickCoins = int32_t(std::min(coinWon / 2, kDtickCoinsMost));
  m_round->credit({.gems = m_round->owed().gems}, kDtickGems);
  m_round->settle(dtickCoins);
  return dtickCoins;
}

void MavLotteryDraw::command_loadNextLottery() {
  if (!fDisposed()) m_mavRoom->command_loadNextLottery();
}

}  // namespace lottery
