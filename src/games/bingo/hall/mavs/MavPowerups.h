#pragma once

#include <deque>

#include "core/helpers/Delayer.h"
#include "games/bingo/hall/mavs/PlayerCards.h"

namespace bingo::hall {

struct SretvalUsePowerup;

// The power-ups of a round, and the meter that hands them out. Correct daubs fill the meter. It is locked from a claim
// until the power-up has taken effect.
class MavPowerups : public Mav {
 public:
  static constexpr int32_t kFull = 100, kDtickFlight = 600;

  MavPowerups(Autocleaner* owner, BingoStatics* hall, PlayerCards* cards);

  // Begins a new round, with an empty meter.
  void updatePowerupQueue(const std::vector<Kpowerups>& rgPowerupQueue);

  Kpowerups getCurrentPowerup() const { return m_queue.empty() ? Kpowerups::NoPowerup : m_queue.front(); }
  int32_t targetPercent() const { return m_targetPercent; }
  bool fLocked() const { return m_fLocked; }
  bool fReady() const { return !m_fLocked && m_targetPercent == kFull && !m_queue.empty() && fOfUse(); }
  // False once all cards have won. The power-ups that are left then stay the player's.
  bool fOfUse() const { return !m_cards->fAllWon(); }
  // Tells whether the player claims a full meter by hand; otherwise that happens at once. The choice is kept on the
  // device.
  static bool fManualPowerups();
  Event<> changed;

  COMMAND(command_claim)
  COMMAND(command_toggleManual)

 private:
  void onDaubSuccess(int32_t powerLevel);
  void use();
  void onUsePowerup(const SretvalUsePowerup& sretval);
  void onFailed();
  void onDoneUsePowerup(const std::vector<Cardslot>& rgCardslot);

  const Ref<BingoStatics> m_hall;
  const Ref<PlayerCards> m_cards;
  std::deque<Kpowerups> m_queue;
  int32_t m_cused = 0, m_cfree = 0;
  int32_t m_targetPercent = 1;
  bool m_fLocked = false;
  Timer m_timerFlight{this};
};

}  // namespace bingo::hall
