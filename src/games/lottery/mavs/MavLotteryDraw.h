#pragma once

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "games/lottery/server/SreqLottery.h"

namespace lottery {

class MavRoomLottery;

// A line of the winnings: a ticket, or the sum of many small ones.
class MavWinningsTicket : public Mav {
 public:
  MavWinningsTicket(Autocleaner* owner, const WinningTicket& line)
      : Mav(owner),
        numbers(unpack(line.numbers)),
        cSmallWins(line.cSmallWins),
        coinsWon(line.coins),
        gemsWon(line.gems) {}

  const Numbers numbers;
  const int32_t cSmallWins;
  const uint32_t coinsWon, gemsWon;
};

// A lottery that has been drawn, and what the player has won in it.
class MavLotteryDraw : public Mav {
 public:
  MavLotteryDraw(MavRoomLottery* mavRoom, const SretvalCheckForWinners& sretval);

  const Date dateEnd;
  const uint32_t coinWon, gemWon;
  // The last is the ultraball.
  const Numbers rgWinningNumbers;
  // Before the small ones were folded.
  const uint32_t cWinningSoloTickets;
  const Ref<MvectorOf<MavWinningsTicket>> rgWinningSoloTickets = make<MvectorOf<MavWinningsTicket>>(true);

  // Made anew when the dialog is to be opened.
  PROPERTY(Ref<Mav>, mavDialogShowWinnings)
  PROPERTY(bool, fClaimWinnings)

  COMMAND(command_showWinningsDialog)
  COMMAND(command_claimWinnings)
  COMMAND(command_loadNextLottery)
  // Once they are claimed. Tells for how many milliseconds the coins count up.
  int32_t creditWinnings();

 private:
  void onClaimed(const SretvalClaimWinnings& sretval);
  void onNoAnswer();

  MavRoomLottery* const m_mavRoom;  // the owner
  const Long m_idLottery, m_coinWon;
  const Ref<Round> m_round = make<Round>(this, "Lottery Winnings");
};

}  // namespace lottery
