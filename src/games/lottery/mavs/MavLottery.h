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

// The numbers that the player is choosing.
class MavDialogLottoOverview : public Mav {
 public:
  explicit MavDialogLottoOverview(MavLottery* mavLottery);

  MavLottery* const mavLottery;  // the owner
  const Trig trig_picked = trigNext();
  bool fPicked(int32_t number, bool fUltraball) const;

  // A fifth normal number takes the place of the first.
  void toggle(int32_t number, bool fUltraball);
  COMMAND(command_quickPick)
  // The first has his numbers; what he has left open, and the others, are picked by chance.
  void buy(int32_t cticket);

 private:
  void onTickets();

  Numbers m_normals;
  int32_t m_ultraball = 0;
};

// The open lottery, and the player's tickets in it.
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

  // The server has said how many tickets he has.
  PROPERTY(bool, fReady)
  // What has gone wrong; what the player waits for. None, mostly.
  PROPERTY(FString, stError)
  PROPERTY(FString, stWaiting)
  // Each is made anew when its dialog is to be opened.
  PROPERTY(Ref<Mav>, mavDialogRules)
  PROPERTY(Ref<MavDialogLottoOverview>, mavDialogLottoOverview)
  const Ref<MvectorOf<MavLottoTicket>> rgMavLottoTickets = make<MvectorOf<MavLottoTicket>>(true);

  bool fHaveTickets() const { return m_fHaveTickets; }
  uint32_t cTickets() const;
  // Until the drawing, by the server's clock.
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
  const double m_secondsEnd;
  uint32_t m_cTickets = 0;
  bool m_fCounted = false, m_fHaveTickets = false, m_fLoadingTickets = false;
  bool m_fOverviewAwaited = false;
};

}  // namespace lottery
