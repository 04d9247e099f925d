#pragma once

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "core/display_strings/FString.h"
#include "games/lottery/server/SreqLottery.h"

namespace lottery {

class MavLottery;

class MavLottoTicket : public Mav {
 public:
  MavLottoTicket(Autocleaner* owner, Long id, Long packed) : Mav(owner), id(id), numbers(unpack(packed)) {}
  static std::vector<Ref<MavLottoTicket>> mkMavsFromLongs(Autocleaner* owner, const std::vector<Long>& rgTicketIds,
                                                          const std::vector<Long>& rgLottoNumbers);
  const Long id;
  const Numbers numbers;
};

// The dialog with the player's tickets, and the numbers that he is choosing for the next one.
class MavDialogLottoOverview : public Mav {
 public:
  explicit MavDialogLottoOverview(MavLottery* mavLottery);

  MavLottery* const mavLottery;  // the owner
  const Trig trig_picked = trigNext();
  bool fPicked(int32_t number, bool fUltraball) const;

  // Selects a number, or deselects it. A fifth normal number replaces the first one.
  void toggle(int32_t number, bool fUltraball);
  COMMAND(command_quickPick)
  // Buys tickets. The first has the chosen numbers. Missing numbers, and those of all other tickets, are picked by
  // chance.
  void buy(int32_t cticket);

 private:
  void onTickets();

  Numbers m_normals;
  int32_t m_ultraball = 0;
};

// The open lottery, whose numbers haven't been drawn, and the player's tickets in it.
class MavLottery : public Mav {
 public:
  static constexpr int32_t GEM_COST_PER_TICKET = kGemsPerTicket;
  MavLottery(Autocleaner* owner, const SretvalGetActiveLottery& sretval);

  const Long idLottery;
  const uint32_t coinJackpot;
  const int32_t gemJackpot;
  const Date dateEnd;
  const std::vector<LottoRule> rgLottoRules;
  const bool fActive;

  // True once the server has told how many tickets the player has.
  PROPERTY(bool, fReady)
  // An error to show, and what the player is waiting for. Mostly both are empty.
  PROPERTY(FString, stError)
  PROPERTY(FString, stWaiting)
  // The models of the dialogs. Setting a new one opens its dialog.
  PROPERTY(Ref<Mav>, mavDialogRules)
  PROPERTY(Ref<MavDialogLottoOverview>, mavDialogLottoOverview)
  const Ref<MvectorOf<MavLottoTicket>> rgMavLottoTickets = make<MvectorOf<MavLottoTicket>>(true);

  bool fHaveTickets() const { return m_fHaveTickets; }
  uint32_t cTickets() const;
  // The time until the drawing, by the server's clock.
  double secondsLeft() const;

  COMMAND(command_clearError)
  COMMAND(command_showRulesDialog)
  COMMAND(command_showLottoOverviewDialog)
  void command_buyTickets(const std::vector<Numbers>& tickets);

 private:
  void onSummary(const SretvalGetSummary& sretval);
  void onNoSummary();
  void command_getTickets();
  void onTickets(const SretvalGetTickets& sretval);
  void onNoTickets();
  void endLoading();
  void openOverview();
  void onBought(const SretvalBuyLotteryTickets& sretval);
  void onNoPurchase();
  void addRgMavTickets(const SretvalGetTickets& sretval);

  const Ref<Round> m_round = make<Round>(this, "Lottery Tickets");
  uint32_t m_cTickets = 0;
  bool m_fCounted = false, m_fHaveTickets = false, m_fLoadingTickets = false;
  bool m_fOverviewAwaited = false;
};

}  // namespace lottery
