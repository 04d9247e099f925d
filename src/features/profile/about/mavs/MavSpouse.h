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
  // Of the signed-in player's own.
  COMMAND(command_divorce)

 private:
  MavSpouse* const m_mavSpouse;
};

// A proposal that waits for the answer of the page's player.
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

// The marriage of the page's player, the proposals that he has received, and proposing to him.
class MavSpouse : public Mav {
 public:
  explicit MavSpouse(MavProfilePage* page);

  MavProfilePage* const page;
  PROPERTY(Ref<MavMarriage>, mavMarriage)
  MvectorOf_RO<MavProposal>* rgmavProposal() const { return m_rgmavProposal; }
  // The list has come; or it hasn't.
  PROPERTY(bool, fReceivedMarriage)
  PROPERTY(bool, fLoadFailed)
  PROPERTY(bool, fShowProposals)
  PROPERTY(bool, fVerifyingSendProposal)
  PROPERTY(FString, stSendProposalError)
  // The ring is on offer.
  PROPERTY(bool, fShowRing)
  // The server is being asked for a change.
  PROPERTY(bool, fTalkingToServer)

  // The signed-in player has proposed to him.
  bool fProposalFromMe() const;

  COMMAND(command_load)
  COMMAND(command_viewProposals)
  COMMAND(command_hideProposals)
  // Offers the ring, unless the signed-in player is married.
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
  // What hears of the end of a request.
  Callback<void(Kserror)> beginRequest();
  void endRequest(Kserror kserror);

  const Ref<Round> m_round;
  Ref<MvectorMarriage_RO> m_rgmarriage;
  const Ref<MvectorOf<MavProposal>> m_rgmavProposal = make<MvectorOf<MavProposal>>(true);
};

}  // namespace profile
