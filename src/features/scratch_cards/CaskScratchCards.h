/*
 * Ties the models for receiving and sending scratch cards to their dialogs. Both casks name the
 * same manifest, and both can build their model for onboarding, with one callback for whether it
 * should be shown and one for its completion. The one for sending can also be opened for a certain
 * player.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "features/scratch_cards/mavs/MavReceiveScratchCards.h"
#include "features/scratch_cards/mavs/MavSendScratchCards.h"
#include "features/scratch_cards/views/DialogScratchCards.h"
#include "server/server_objects/player_interface/Player.h"

namespace scratch_cards {

struct CaskReceiveScratchCards : CaskFor<MavReceiveScratchCards, DialogReceiveScratchCards>, ComponentOnboard {
  CaskReceiveScratchCards() : CaskFor({"features/scratch_cards/manifest"}) {}
  Ref<Mav> buildOnboardingMav(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                              const Callback<void()>& functionOnboardComplete) override {
    return make<MavReceiveScratchCards>(owner, functionShouldShow, functionOnboardComplete);
  }
};

struct CaskSendScratchCards : CaskFor<MavSendScratchCards, DialogSendScratchCards>,
                              ComponentMavWithPlayer,
                              ComponentOnboard {
  CaskSendScratchCards() : CaskFor({"features/scratch_cards/manifest"}) {}
  Ref<Mav> buildMavWithPlayer(Autocleaner* owner, Player* player) override {
    // Without a player the id is 0, the model's own default, with which no friend is meant to be
    // ticked beforehand.
    return make<MavSendScratchCards>(owner, player ? player->userid() : 0);
  }
  Ref<Mav> buildOnboardingMav(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                              const Callback<void()>& functionOnboardComplete) override {
    // Onboarding starts from no particular player, hence the 0 before the callbacks.
    return make<MavSendScratchCards>(owner, 0, functionShouldShow, functionOnboardComplete);
  }
};

}  // namespace scratch_cards
