#pragma once

#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "app/profile_communication/KtabProfile.h"
#include "core/helpers/Delayer.h"
#include "features/profile/about/mavs/MavProfileAbout.h"
#include "features/profile/about/views/ViewProfileAbout.h"
#include "features/profile/achievements/MavProfileAchievements.h"
#include "features/profile/achievements/ViewProfileAchievements.h"
#include "features/profile/album/MavProfileAlbum.h"
#include "features/profile/album/ViewProfileAlbum.h"
#include "features/profile/friends/MavProfileFriends.h"
#include "features/profile/friends/ViewProfileFriends.h"
#include "features/profile/inbox/MavPrivateInbox.h"
#include "features/profile/inbox/ViewPrivateInbox.h"
#include "features/profile/inventory/MavProfileInventory.h"
#include "features/profile/inventory/ViewProfileInventory.h"
#include "features/profile/looks/MavProfileLooks.h"
#include "features/profile/looks/ViewProfileLooks.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace app;

// The entry class of the dialog. Its view chooses its own size, and is ready once there is a player to show. If he
// can't be loaded, there is no view.
class CaskProfileShell : public ComponentMav, public ComponentMavProfile, public ComponentView {
 public:
  Ref<Mav> buildMav(Autocleaner* owner) override;
  Ref<Mav> buildMavProfile(Autocleaner* owner, Player* player, const KtabProfile* ktab) override;
  Ref<Cancellable> buildView(Autocleaner* owner, Mav* mav, double width, double height,
                             const Built& functionCallback) override;
};

// The entry class of a tab. Its view is ready on a later frame. It doesn't wait for its pictures, since many are those
// of players.
template <class M, class V>
class CaskProfilePage : public ComponentMav, public ComponentView {
 public:
  Ref<Mav> buildMav(Autocleaner* owner) override { return make<M>(owner); }
  Ref<Cancellable> buildView(Autocleaner* owner, Mav* mav, double width, double height,
                             const Built& functionCallback) override {
    return whenReady(owner, {this, &CaskProfilePage::build, owner, mav, width, height, functionCallback});
  }

 protected:
  virtual Ref<Cancellable> whenReady(Autocleaner*, const Callback<void()>& function) {
    return Delayer::nextFrame(function);
  }

 private:
  void build(Autocleaner* owner, Mav* mav, double width, double height, const Built& functionCallback) {
    functionCallback(make<V>(owner, static_cast<M*>(mav), width, height).get());
  }
};

using CaskProfileAbout = CaskProfilePage<MavProfileAbout, ViewProfileAbout>;
using CaskProfileFriends = CaskProfilePage<MavProfileFriends, ViewProfileFriends>;
using CaskProfileAlbum = CaskProfilePage<MavProfileAlbum, ViewProfileAlbum>;
using CaskProfileInbox = CaskProfilePage<MavPrivateInbox, ViewPrivateInbox>;
using CaskProfileInventory = CaskProfilePage<MavProfileInventory, ViewProfileInventory>;
using CaskProfileLooks = CaskProfilePage<MavProfileLooks, ViewProfileLooks>;

class CaskProfileAchievements : public CaskProfilePage<MavProfileAchievements, ViewProfileAchievements> {
 protected:
  Ref<Cancellable> whenReady(Autocleaner* owner, const Callback<void()>& function) override;
};

}  // namespace profile
