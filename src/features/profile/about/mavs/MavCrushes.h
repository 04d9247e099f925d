#pragma once

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/profile/about/mavs/HelperCrushes.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace app;

class MavCrushes;
class MavProfilePage;

// A heart, with the player who gave it and the one who holds it.
class MavCrush : public Mav {
 public:
  MavCrush(MavCrushes* mavCrushes, Player* playerFrom, Player* playerTo);

  // `playerTo` is null if the heart is free.
  const Ref<Player> playerFrom, playerTo;
  // Gives the heart back, if the signed-in player holds it.
  COMMAND(command_remove)

 private:
  MavCrushes* const m_mavCrushes;
};

// Asks before the signed-in player gives his heart away, and sends the request.
class MavSendCrush : public Mav {
 public:
  MavSendCrush(MavCrushes* mavCrushes, const Callback<void()>& functionClose);

  // The question. It names the player who would lose the heart.
  ACCESSOR(FString, stQuestion)
  COMMAND(command_confirm)
  COMMAND(command_cancel)

 private:
  void onAnswer(Kserror kserror);

  MavCrushes* const m_mavCrushes;
  const Callback<void()> m_functionClose;
};

// Who holds the heart of the page's player, and whose hearts he holds.
class MavCrushes : public Mav {
 public:
  explicit MavCrushes(MavProfilePage* page);

  MavProfilePage* const page;
  Player* playerProfileViewing() const;
  // All three are set together. `playerCrushSentFromMe`, who holds the signed-in player's heart, is null while that is
  // free.
  PROPERTY(Ref<Player>, playerCrushSentFromMe)
  PROPERTY(Ref<MavCrush>, mavCrushSent)
  PROPERTY(Ref<MvectorOf<MavCrush>>, rgmavCrushReceived)
  PROPERTY(Ref<MavSendCrush>, mavSendCrush)
  PROPERTY(FString, stRemoveCrushResult)
  PROPERTY(bool, fShowAll)
  PROPERTY(bool, fLoadFailed)

  bool fCrushReceivedBy(const Player* player) const { return findFrom(player); }

  COMMAND(command_load)
  COMMAND(command_sendCrush)
  COMMAND(command_removeMyCrush)
  COMMAND(command_clearRemoveCrushResult)
  COMMAND(command_showAll)
  COMMAND(command_showSubset)

 private:
  friend class MavCrush;
  friend class MavSendCrush;

  void onMine(const HelperCrushes::Hearts& hearts);
  void onHis(const HelperCrushes::Hearts& hearts);
  void onNewMail();
  void onMineNow(const HelperCrushes::Hearts& hearts);
  MavCrush* findFrom(const Player* player) const;
  void notifyCrushSent();
  void onMyCrushRemoved(Kserror kserror);
  void notifyRemoveCrushOnMe(MavCrush* mavCrush);
  void onCrushOnMeRemoved(MavCrush* mavCrush, Kserror kserror);

  HelperCrushes::Hearts m_heartsMine;
};

}  // namespace profile
