#pragma once

#include <string>
#include <string_view>

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "app/startup/MavOnboard.h"
#include "core/broadcasting/Mvector.h"
#include "server/prize_wheel/SreqSpinPrizeWheel.h"

namespace scratch_cards {

using namespace app;

class MavReceiveScratchCards;

class MavReceivedScratchcard : public Mav {
 public:
  MavReceivedScratchcard(MavReceiveScratchCards* mavCards, std::string stName, int32_t coinAward);

  // The giver's.
  const std::string stName;
  const int32_t coinAward;
  // With which the names of its pictures go on: "red_", or nothing. Seven cards in a row all differ.
  const std::string_view stColor;
  PROPERTY(bool, fScratched)

  COMMAND(command_scratch)

 private:
  MavReceiveScratchCards* const m_mavCards;
};

// The cards that the player holds. The server pays each when it is spun, which is at once; the client when it is
// scratched, or at the latest when this ends.
class MavReceiveScratchCards : public MavOnboard {
 public:
  explicit MavReceiveScratchCards(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow = nullptr,
                                  const Callback<void()>& functionOnboardComplete = nullptr);

  // Without those that the server has refused.
  MvectorOf_RO<MavReceivedScratchcard>* rgmavScratchcard() const { return m_rgmavScratchcard; }
  // Every card has had its answer.
  PROPERTY(bool, fReady)
  PROPERTY(bool, fAllScratched)
  // Of the cards that are scratched.
  PROPERTY(double, coinTotal)
  const Trig trig_scratched = trigNext();
  MavReceivedScratchcard* mavScratchedLast() const { return m_mavScratchedLast; }

  // One after the other.
  COMMAND(command_scratchAll)
  COMMAND(command_checkAllScratched)

 private:
  friend class MavReceivedScratchcard;

  void onDispose() override;
  void addSamples();
  void onSpin(const Ref<Stake>& stake, const std::string& stName, const SretvalSpinPrizeWheel& sretval);
  void onNoAnswer(const Ref<Stake>& stake);
  void checkReady();
  void onScratched(MavReceivedScratchcard* mav);

  const Ref<MvectorOf<MavReceivedScratchcard>> m_rgmavScratchcard = make<MvectorOf<MavReceivedScratchcard>>(true);
  const Ref<Round> m_round = make<Round>(this, "Scratch Cards Received");
  MavReceivedScratchcard* m_mavScratchedLast = nullptr;
  double m_coinSamples = 0;  // which no server has paid
};

}  // namespace scratch_cards
