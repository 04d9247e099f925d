/*
 * Declares three leaderboards, each pairing a model and a dialog with the manifests they need. The
 * second and third generations share MavLeaderboard and differ in the Generation passed to it, the
 * view and the manifests.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "app/model_view/Mav.h"
#include "features/leaderboard/classic/DialogLeaderboard.h"
#include "features/leaderboard/classic/MavLeaderboard.h"
#include "features/leaderboard/mavs/MavChoices.h"
#include "features/leaderboard/mavs/MavLeaderboard.h"
#include "features/leaderboard/views/ViewLeaderboard.h"

namespace leaderboard {

struct CaskLeaderboard3 : CaskFor<MavLeaderboard, DialogLeaderboardWith<ViewLeaderboard3>> {
  CaskLeaderboard3()
      : CaskFor({"features/leaderboard3/manifest", "features/leaderboard_new/manifest", "features/casino_maps/manifest",
                 "gamelogos/manifest"}) {}
  Ref<Mav> buildMav(Autocleaner* owner) override { return make<MavLeaderboard>(owner, &Generation::Third); }
};

struct CaskLeaderboard2 : CaskFor<MavLeaderboard, DialogLeaderboardWith<ViewLeaderboard2>> {
  CaskLeaderboard2()
      : CaskFor({"features/leaderboard_new/manifest", "features/casino_maps/manifest", "gamelogos/manifest"}) {}
  Ref<Mav> buildMav(Autocleaner* owner) override { return make<MavLeaderboard>(owner, &Generation::Second); }
};

// The classic board has a model class of its own, also called MavLeaderboard, and overrides no
// buildMav, so it relies on the one from CaskFor.
struct CaskLeaderboard : CaskFor<classic::MavLeaderboard, classic::DialogLeaderboard> {
  CaskLeaderboard() : CaskFor({"features/leaderboard/manifest"}) {}
};

}  // namespace leaderboard
