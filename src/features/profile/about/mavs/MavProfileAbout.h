#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "features/profile/about/mavs/MavEditProfile.h"
#include "features/profile/messages/MavSendInboxMessage.h"
#include "features/profile/shared/MavProfilePage.h"

namespace app {
class MavMenu;
}
namespace server {
class Player;
}

namespace profile {

using namespace app;

class MavCrushes;
class MavProfileComments;
class MavReceivedGifts;
class MavSpouse;

// Asks before a friendship ends, and ends it.
class MavRemoveFriend : public Mav {
 public:
  MavRemoveFriend(Autocleaner* owner, Player* playerFriend, const Callback<void()>& functionComplete);

  const Ref<Player> playerFriend;
  COMMAND(command_confirm)
  COMMAND(command_cancel)

 private:
  const Callback<void()> m_functionComplete;
};

// The first tab: who the player is, and what can be done with him. It is empty for a blocked player.
class MavProfileAbout : public MavProfilePage {
 public:
  explicit MavProfileAbout(Autocleaner* owner);

  void initPage() override;

  // The next four are null for a private profile.
  MavProfileComments* mavComments() const { return m_mavComments; }
  MavSpouse* mavSpouse() const { return m_mavSpouse; }
  MavCrushes* mavCrushes() const { return m_mavCrushes; }
  MavReceivedGifts* mavReceivedGifts() const { return m_mavReceivedGifts; }
  MavMenu* mavMenuMore() const { return m_mavMenuMore; }

  PROPERTY(Ref<MavSendInboxMessage>, mavSendInboxMessage)
  PROPERTY(Ref<MavEditProfile>, mavEditProfile)
  PROPERTY(Ref<MavRemoveFriend>, mavRemoveFriend)
  PROPERTY(FString, stBlockOrReportPlayerError)
  PROPERTY(FString, stVisitSuiteError)
  // Fires when the player must confirm `command_forceDisconnect`.
  const Trig trig_askForceDisconnect = trigNext();

  COMMAND(command_visitSuite)
  COMMAND(command_clearVisitSuiteError)
  COMMAND(command_addFriend)
  COMMAND(command_sendGift)
  COMMAND(command_openWishlist)
  COMMAND(command_sendInboxMessage)
  COMMAND(command_editProfile)
  COMMAND(command_editProfileClose)
  COMMAND(command_removeFriend)
  COMMAND(command_blockPlayer)
  COMMAND(command_reportPlayer)
  COMMAND(command_clearBlockOrReportPlayerError)
  COMMAND(command_askForceDisconnect)
  COMMAND(command_forceDisconnect)

 private:
  void endSendInboxMessage();
  void endRemoveFriend();

  Ref<MavProfileComments> m_mavComments;
  Ref<MavSpouse> m_mavSpouse;
  Ref<MavCrushes> m_mavCrushes;
  Ref<MavReceivedGifts> m_mavReceivedGifts;
  Ref<MavMenu> m_mavMenuMore;
};

}  // namespace profile
