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

// The wall of the page's player, and the comment that is being typed. Two comments in a row may go to one wall; the
// next has to wait half a minute, however often the profile is opened meanwhile.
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

// The gifts that the page's player has been given, the newest first.
class MavReceivedGifts : public Mav {
 public:
  static constexpr int32_t citemgiftToLoadInitially = 10;

  explicit MavReceivedGifts(MavProfilePage* page);

  // None until they have come.
  PROPERTY(Ref<MvectorOf<MavItemgift>>, rgmavItemgift)
  PROPERTY(bool, fViewAll)
  ACCESSOR(int32_t, citemgiftTotalOwned)
  // There are more, and none are on their way.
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
