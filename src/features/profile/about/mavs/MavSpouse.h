#pragma once

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/marriage/Marriage.h"

namespace app {
class Round;
}

namespace profile {

using namespace app;

class MavProfilePage;
class MavSpouse;

class MavMarriage : public Mav {
 public:
  MavMarriage(MavSpouse* mavSpouse, Marriage* marriage);

  const Ref<Marriage> marriage;
  // Ends the marriage, if it is the signed-in player's own.
  COMMAND(command_divorce)

 private:
  MavSpouse* const m_mavSpouse;
};

// A proposal that the shown player has yet to answer.
class MavProposal : public Mav {
 public:
  MavProposal(MavSpouse* mavSpouse, Marriage* marriage);

  const Ref<Marriage> marriage;
  COMMAND(command_accept)
  COMMAND(command_reject)

 private:
  void onRejected();

  MavSpouse* const m_mavSpouse;
};

// The marriage of the shown player, the proposals that he has received, and the command to propose to him.
class MavSpouse : public Mav {
 public:
  explicit MavSpouse(MavProfilePage* page);

  MavProfilePage* const page;
  PROPERTY(Ref<MavMarriage>, mavMarriage)
  MvectorOf_RO<MavProposal>* rgmavProposal() const { return m_rgmavProposal; }
  // Set when the list has come, or has failed to load.
  PROPERTY(bool, fReceivedMarriage)
  PROPERTY(bool, fLoadFailed)
  PROPERTY(bool, fShowProposals)
  PROPERTY(bool, fVerifyingSendProposal)
  PROPERTY(FString, stSendProposalError)
  // Whether the ring is offered for sale.
  PROPERTY(bool, fShowRing)
  // Set while a request is under way.
  PROPERTY(bool, fTalkingToServer)

  // Whether the signed-in player has proposed to the shown one, or the other way round.
  bool fProposalFromMe() const;
  PROPERTY(bool, fProposalToMe)

  COMMAND(command_load)
  // Shows the proposals that the signed-in player has received, for which it may have to go to his own profile.
  COMMAND(command_viewProposals)
  COMMAND(command_hideProposals)
  // Offers the ring to propose with, unless the signed-in player is married.
  COMMAND(command_sendProposal)
  COMMAND(command_clearSendProposalError)
  COMMAND(command_buyRing)
  COMMAND(command_hideRing)

 private:
  friend class MavMarriage;
  friend class MavProposal;

  void onList(MvectorMarriage_RO* rgmarriage);
  void updateMarriage();
  void updateProposals();
  void onMyList(MvectorMarriage_RO* rgmarriage);
  // Begins a request, and returns the callback for its end.
  Callback<void(Kserror)> beginRequest();
  void endRequest(Kserror kserror);

  const Ref<Round> m_round;
  Ref<MvectorMarriage_RO> m_rgmarriage;
  const Ref<MvectorOf<MavProposal>> m_rgmavProposal = make<MvectorOf<MavProposal>>(true);
};

}  // namespace profile
