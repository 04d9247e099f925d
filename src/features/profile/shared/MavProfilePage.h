#pragma once

#include "app/model_view/Mav.h"
#include "avatar/views/Avatarmgr.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace avatar;

// The base of the models of the profile's tabs. The tab makes the page, and calls `initBase` and `initPage` at once;
// the view comes a frame later, and says "Loading..." until the page calls `setInitialized`. A page never changes its
// player: it ends when its tab is hidden, and when the dialog shows somebody else or learns of a new blocking or
// privacy.
class MavProfilePage : public Mav {
 public:
  using SetPlayer = Callback<void(PlayerFull* player)>;
  using SetKrelation = Callback<void(Krelation krelation)>;
  using Leave = Callback<void(bool fOkayToLeave, bool fNeedToUpdateServerImages)>;

  static bool checkPrivateProfile(const PlayerFull* player, Krelation krelation);
  // Gets a player's record. For other players it is always loaded again, since they may have changed what they show,
  // and to whom.
  static Ref<Cancellable> fetchPlayer(Autocleaner* owner, int32_t userid, const SetPlayer& functionCallback);

  explicit MavProfilePage(Autocleaner* owner) : Mav(owner) {}

  PROPERTY(Ref<PlayerFull>, player)
  // The signed-in player's relation to the shown one.
  PROPERTY(Krelation, krelation, Krelation::Unknown)
  PROPERTY(bool, fPrivate)
  PROPERTY(bool, fInitialized)
  // Whether the page's data has failed to load. Retrying asks for a new page.
  PROPERTY(bool, fLoadFailed)
  const Trig trig_retry = trigNext();
  COMMAND(command_retry)
  // Why an action of the player has failed.
  PROPERTY(FString, stError)
  COMMAND(command_clearError)

  // The avatar that the page shows, if any. Set by the view.
  Weak<Avatarmgr> avatarmgr;
  Avatarmgr* getAvatarmgr() const;

  void initBase(PlayerFull* player, Krelation krelation, const SetPlayer& functionSetPlayer,
                const SetKrelation& functionSetKrelation);
  virtual void initPage() {}
  void takeKrelation(Krelation krelation);
  bool fOwn() const;

  // Make the dialog show another player.
  void gotoPlayer(PlayerFull* player);
  void gotoUser(int32_t userid) { fetchPlayer(this, userid, {this, &MavProfilePage::gotoPlayer}); }
  // Asks whether the page can be left. Called before the dialog closes; the answer comes on the next frame.
  virtual Ref<Cancellable> checkLeaveTab(Autocleaner* owner, const Leave& functionCallback);

  // Called by the models that belong to the page.
  void setLoadFailed() { fLoadFailed_(true); }
  void showError(const FString& st) { stError_(st); }

 protected:
  void setInitialized() { fInitialized_(true); }
  // Changes the relation. The page may be disposed by this.
  void setKrelation(Krelation krelation);
  static Ref<Cancellable> allowLeaving(Autocleaner* owner, const Leave& functionCallback,
                                       bool fNeedToUpdateServerImages);

 private:
  SetPlayer m_functionSetPlayer;
  SetKrelation m_functionSetKrelation;
};

}  // namespace profile
