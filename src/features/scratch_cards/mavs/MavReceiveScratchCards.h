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

  // The name of the friend who sent the card.
  const std::string stName;
  const int32_t coinAward;
  // The part of its textures' names that stands for the colour: "red_", or nothing. Seven cards in a row all differ.
  const std::string_view stColor;
  PROPERTY(bool, fScratched)

  COMMAND(command_scratch)

 private:
  MavReceiveScratchCards* const m_mavCards;
};

// The scratch cards that the player has received. The server is asked to play them all at once, and pays them then. The
// client adds a card's coins to the balance when it is scratched, or at the latest when this object is disposed.
class MavReceiveScratchCards : public MavOnboard {
 public:
  explicit MavReceiveScratchCards(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow = nullptr,
                                  const Callback<void()>& functionOnboardComplete = nullptr);

  // The cards, without those that the server has refused.
  MvectorOf_RO<MavReceivedScratchcard>* rgmavScratchcard() const { return m_rgmavScratchcard; }
  // Whether every card has been answered.
  PROPERTY(bool, fReady)
  PROPERTY(bool, fAllScratched)
  // The coins of the cards that have been scratched.
  PROPERTY(double, coinTotal)
  const Trig trig_scratched = trigNext();
  MavReceivedScratchcard* mavScratchedLast() const { return m_mavScratchedLast; }

  // Scratches all cards, one after the other.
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
  double m_coinSamples = 0;  // coins of sample cards, which no server has paid
};

}  // namespace scratch_cards
