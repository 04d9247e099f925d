#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"

namespace server {
struct SretvalPartyBouncer;
}

namespace party_bouncer {

using namespace app;

// The entrance to a party that charges a fee. The player agrees to the fee or goes to the lobby; if he does neither for
// a while, he is sent there. Nothing is paid here: the fee is due when the gifts are handed out.
class MavPartyBouncer : public Mav {
 public:
  MavPartyBouncer(Autocleaner* owner, const SretvalPartyBouncer& sretval);
  // Makes a sample, for when a developer runs the component alone.
  explicit MavPartyBouncer(Autocleaner* owner);

  // `fEntranceFee` tells whether the party charges a fee, `fFeeDue` whether the player can come in if he agrees to it.
  const bool fEntranceFee, fFeeDue;
  const int32_t gemEntryFee, gemPartyPassTotal;
  int32_t gemTotalPrice() const;
  bool fCanPayWithPasses() const { return gemPartyPassTotal >= gemEntryFee; }

  PROPERTY(FString, stBouncerTalk)
  // Empty if there is no error.
  PROPERTY(std::string, stkeyError)
  // Set while the agreement is on its way to the server.
  PROPERTY(bool, fWaiting)
  const Trig trig_admitted = trigNext();

  COMMAND(command_agreeToPay)
  COMMAND(command_cancel)
  COMMAND(command_resetError)

 private:
  bool checkIfPlayerHasEnoughGems();
  void armAutoBounce();
  void onAgreed(const SretvalPartyBouncer& sretval);
  void fail(const std::string& stkey);

  Timer m_autoBounce{this};
};

}  // namespace party_bouncer
