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

// The base of what each tab shows. Its tab makes it, and calls `initBase` and `initPage` at once; the view comes a
// frame later, and says "Loading..." until the page calls `setInitialized`. A page never changes its player: it ends
// when its tab is hidden, and when the dialog shows somebody else or learns of a new blocking or privacy.
class MavProfilePage : public Mav {
 public:
  using SetPlayer = Callback<void(PlayerFull* player)>;
  using SetKrelation = Callback<void(Krelation krelation)>;
  using Leave = Callback<void(bool fOkayToLeave, bool fNeedToUpdateServerImages)>;

  static bool checkPrivateProfile(const PlayerFull* player, Krelation krelation);
  // Of others the latest record is asked for, since they may have changed what they show, and to whom.
  static Ref<Cancellable> fetchPlayer(Autocleaner* owner, int32_t userid, const SetPlayer& functionCallback);

  explicit MavProfilePage(Autocleaner* owner) : Mav(owner) {}

  PROPERTY(Ref<PlayerFull>, player)
  // Of the signed-in player towards that one.
  PROPERTY(Krelation, krelation, Krelation::Unknown)
  PROPERTY(bool, fPrivate)
  PROPERTY(bool, fInitialized)
  // What it is to show hasn't come. Retrying asks for a new page.
  PROPERTY(bool, fLoadFailed)
  const Trig trig_retry = trigNext();
  COMMAND(command_retry)
  // Why something that the player did has come to nothing.
  PROPERTY(FString, stError)
  COMMAND(command_clearError)

  // The avatar that its view shows, if any. The view sets it.
  Weak<Avatarmgr> avatarmgr;
  Avatarmgr* getAvatarmgr() const;

  void initBase(PlayerFull* player, Krelation krelation, const SetPlayer& functionSetPlayer,
                const SetKrelation& functionSetKrelation);
  virtual void initPage() {}
  void takeKrelation(Krelation krelation);
  bool fOwn() const;

  // Both have the dialog show somebody else.
  void gotoPlayer(PlayerFull* player);
  void gotoUser(int32_t userid) { fetchPlayer(this, userid, {this, &MavProfilePage::gotoPlayer}); }
  // Asked before the dialog closes, and answered on the next frame.
  virtual Ref<Cancellable> checkLeaveTab(Autocleaner* owner, const Leave& functionCallback);

  // For the page's own models.
  void setLoadFailed() { fLoadFailed_(true); }
  void showError(const FString& st) { stError_(st); }

 protected:
  void setInitialized() { fInitialized_(true); }
  // The page may be gone afterwards.
  void setKrelation(Krelation krelation);
  static Ref<Cancellable> allowLeaving(Autocleaner* owner, const Leave& functionCallback,
                                       bool fNeedToUpdateServerImages);

 private:
  SetPlayer m_functionSetPlayer;
  SetKrelation m_functionSetKrelation;
};

// Whether a list that a cache has handed over has ever come from the server.
template <class T>
bool fListLoaded(MvectorOf_RO<T>* rgvalue) {
  auto* list = dynamic_cast<ServerList<T>*>(rgvalue);
  return list && list->fLoaded();
}

}  // namespace profile
