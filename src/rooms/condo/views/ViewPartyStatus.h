#pragma once

#include "app/model_view/SpriteView.h"

namespace rooms {

class MavCharmParty;

// Shows how many people are at a charm party and how many more it needs, above the button that invites the player's
// friends.
class ViewPartyStatus : public SpriteView {
 public:
  ViewPartyStatus(Autocleaner* owner, MavCharmParty* mav);

 private:
  void onPlayers();
  void onInvitationSent();

  const Ref<MavCharmParty> m_mav;
  Ref<LabelString> m_labelCount, m_labelPlayers, m_labelNeeded;
  Ref<Button> m_button;
};

}  // namespace rooms
