#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/gifts/CacheItemgift.h"

namespace profile {

using namespace app;

class MavInboxLazy;
class MavItemgift;
class MavProfilePage;

// The comments on a player's wall, and the comment that is being typed. Two comments in a row may be sent to one wall.
// After that the player must wait half a minute, even if he opens the profile again.
class MavProfileComments : public Mav {
 public:
  static constexpr int32_t ccharCommentMax = 300;

  explicit MavProfileComments(MavProfilePage* page);

  MavInboxLazy* mavInbox() const { return m_mavInbox; }
  PROPERTY_RW(std::string, stCommentToSend)
  PROPERTY(bool, fShowCommentSpamError)

  COMMAND(command_sendComment)
  COMMAND(command_clearCommentSpamError)
  COMMAND(command_setTestComment)

 private:
  void onPosted(const std::string& stComment, Kserror kserror);
  void showFailure(Kserror kserror);

  MavProfilePage* const m_page;
  Ref<MavInboxLazy> m_mavInbox;
};

// The gifts that a player has received, the newest first.
class MavReceivedGifts : public Mav {
 public:
  static constexpr int32_t citemgiftToLoadInitially = 10;

  explicit MavReceivedGifts(MavProfilePage* page);

  // Null until they have come.
  PROPERTY(Ref<MvectorOf<MavItemgift>>, rgmavItemgift)
  PROPERTY(bool, fLoadFailed)
  PROPERTY(bool, fViewAll)
  ACCESSOR(int32_t, citemgiftTotalOwned)
  // Whether there are more gifts, and none are being loaded.
  bool fCanLoadMore() const;

  COMMAND(command_refresh)
  COMMAND(command_loadMore)
  COMMAND(command_viewAll)
  COMMAND(command_viewSubset)

 private:
  void onGifts(MvectorItemgift_RO* rgitemgift);
  Ref<MavItemgift> mkMav(Itemgift* itemgift);

  MavProfilePage* const m_page;
  int32_t m_citemgiftRequested = citemgiftToLoadInitially;
  Ref<Cancellable> m_request;
  Ref<MvectorItemgift_RO> m_rgitemgift;
};

class MavItemgift : public Mav, public Keyable {
 public:
  MavItemgift(Autocleaner* owner, Itemgift* itemgift, MavProfilePage* page);

  const Ref<Itemgift> itemgift;
  Value key() const override;
  COMMAND(command_gotoGiver)

 private:
  MavProfilePage* const m_page;
};

}  // namespace profile
