#pragma once

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "games/lottery/server/SreqLottery.h"

namespace lottery {

class MavRoomLottery;

// A line in the list of winnings: a ticket, or the sum of many small wins.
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
  // The drawn numbers, with the ultraball last.
  const Numbers rgWinningNumbers;
  // The number of winning tickets, before small wins were merged into one line.
  const uint32_t cWinningSoloTickets;
  const Ref<MvectorOf<MavWinningsTicket>> rgWinningSoloTickets = make<MvectorOf<MavWinningsTicket>>(true);

  // The model of the dialog with the winnings. Setting a new one opens the dialog.
  PROPERTY(Ref<Mav>, mavDialogShowWinnings)
  PROPERTY(bool, fClaimWinnings)

  COMMAND(command_showWinningsDialog)
  COMMAND(command_claimWinnings)
  COMMAND(command_loadNextLottery)
  // Credits the winnings, after they have been claimed. Returns how many milliseconds the coins are counted up.
  int32_t creditWinnings();

 private:
  void onClaimed(const SretvalClaimWinnings& sretval);
  void onNoAnswer();

  MavRoomLottery* const m_mavRoom;  // the owner
  const Long m_idLottery, m_coinWon;
  const Ref<Round> m_round = make<Round>(this, "Lottery Winnings");
};

}  // namespace lottery
