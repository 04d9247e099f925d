#pragma once

#include <string>
#include <vector>

#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "features/profile/dialog/MavComponentTab.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Player.h"

namespace app {
class Kcomponent;
class KtabProfile;
class Mav;
}  // namespace app
namespace server {
struct ServerpushRelationship;
struct SretvalFindFriend;
}  // namespace server

namespace profile {

using namespace app;

class MavProfile;

// A tab of the profile dialog.
class MavComponentTabProfile : public MavComponentTab {
 public:
  MavComponentTabProfile(Autocleaner* owner, MavProfile* mavProfile, const Kcomponent* kcomponent,
                         const KtabProfile* ktab, Kviewkeep kviewkeep);

  const KtabProfile* const ktab;
  // Whether the signed-in player is the one who is shown.
  bool fOwn() const;

 protected:
  void initMavPage(Mav* mavPage) override;

 private:
  MavProfile* const m_mavProfile;
};

// The model of the profile dialog: the player who is shown, his tabs, the search and the way back. Before it leaves a
// page on which clothes were changed, it sends them to the server, and has new pictures taken of that page's avatar.
class MavProfile : public MavComponentTabContainer {
 public:
  MavProfile(Autocleaner* owner, Player* player, const KtabProfile* ktabDefault);

  // Null until the first player has loaded. All three change together.
  PROPERTY(Ref<PlayerFull>, player)
  PROPERTY(Krelation, krelation, Krelation::Unknown)
  PROPERTY(bool, fPrivate)
  PROPERTY_RW(std::string, stPlayerSearch)
  PROPERTY(bool, fClothingAndImageSyncInProgress)
  // Why a player couldn't be loaded, or why the server has refused the clothes.
  PROPERTY(FString, stError)

  COMMAND(command_playerSearch)
  COMMAND(command_goBack)
  COMMAND(command_blockPlayer)
  COMMAND(command_unblockPlayer)
  COMMAND(command_refresh)
  COMMAND(command_clearError)
  COMMAND(command_setTestPlayerSearch)

  void setCurrentPlayer(PlayerFull* player);
  void setKrelation(Krelation krelation);
  // Asks the current page whether it can be left. Without a page the answer is yes.
  void checkLeaveCurrentTab(Autocleaner* owner, const MavProfilePage::Leave& functionCallback);
  // Sends changed clothes, and uploads new pictures. Calls back at once if there is nothing to send.
  void syncClothingAndImages(Autocleaner* owner, bool fNeedToUpdateServerImages,
                             const Callback<void()>& functionComplete);

 protected:
  void requestTab(MavComponentTab* mavTab) override;

 private:
  MavProfilePage* page() const;
  void leavePage(const Callback<void()>& functionLeft);
  void onRelation(PlayerFull* playerNew, Krelation krelationNew);
  void showPlayer(PlayerFull* playerNew, Krelation krelationNew);
  void onNewFriend(const ServerpushRelationship& serverpush);
  void chooseTabs();
  void onFound(const SretvalFindFriend& sretval);
  void onPlayerFound(PlayerFull* playerFound);
  void onStatusesSynced(bool fNeedToUpdateServerImages, bool fChangesSent);
  void endSync();

  std::vector<Ref<MavComponentTabProfile>> m_rgmavTabAll;
  const KtabProfile* m_ktabDefault;
  Ref<Cancellable> m_search, m_fetchPlayer;
  Ref<CancellableCallback<>> m_synced;
  Timer m_timerPictures{this};
};

}  // namespace profile
