#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "core/helpers/Delayer.h"
#include "features/profile/messages/CacheBoxmsg.h"
#include "server/gameserver/messages/Kserror.h"

namespace server {
class Player;
}

namespace profile {

using namespace app;

class Boxmsg;
class Kboxmsg;
class MavBoxmsg;

// What the owner of a list does with its messages. Each function may be null.
struct FunctionsBoxmsg {
  Callback<void(MavBoxmsg*mav)> open, close, reply;
};

// A message, as a row of a list or opened.
class MavBoxmsg : public Mav {
 public:
  MavBoxmsg(Autocleaner* owner, Boxmsg* boxmsg, const Kboxmsg* kboxmsg, bool fSelected,
            const FunctionsBoxmsg& functions);

  const Ref<Boxmsg> boxmsg;
  // The category of the list that contains it.
  const Kboxmsg* const kboxmsg;
  PROPERTY(bool, fSelected)

  COMMAND(command_delete)
  COMMAND(command_toggleStar)
  COMMAND(command_star)
  COMMAND(command_unstar)
  COMMAND(command_markAsRead)
  COMMAND(command_open)
  COMMAND(command_close)
  COMMAND(command_reply)
  COMMAND(command_select)
  COMMAND(command_unselect)
  // Accept or deny the request in the message. Then the message is deleted and closed.
  COMMAND(command_acceptRequest)
  COMMAND(command_denyRequest)
  COMMAND(command_navigateToSender)
  // Closes the profile, and then does what the button of the message's type says.
  COMMAND(command_follow)

 private:
  void onSender(Player* player);

  const FunctionsBoxmsg m_functions;
};
using MavBoxmsgs = std::vector<Ref<MavBoxmsg>>;

// A list of messages in which only the rows in view have a Mav. The selection is kept separately.
class MavInboxLazy : public Mav {
 public:
  MavInboxLazy(Autocleaner* owner, int32_t userid, const Kboxmsg* kboxmsg,
               const Callback<void(MavInboxLazy*)>& functionSetCurrentInbox = nullptr,
               const FunctionsBoxmsg& functions = {});

  const Kboxmsg* const kboxmsg;
  int32_t userid() const { return m_cacheBoxmsg->userid; }
  // Whether the counts are known.
  PROPERTY(bool, fInitialized)
  PROPERTY(int32_t, cboxmsgTotal)
  PROPERTY(int32_t, cboxmsgUnread)
  PROPERTY(int32_t, cboxmsgSelected)
  PROPERTY(Ref<MvectorOf<MavBoxmsg>>, rgmavBoxmsgTest)
  // Whether a page has failed to load.
  PROPERTY(bool, fLoadFailed)

  // Called for the list's view: a row was added at the top, for a comment or new mail; all rows have changed; or one
  // was removed.
  Callback<void()> functionCommentPosted, functionReset;
  Callback<void(int32_t imav)> functionDeleted;
  // Called for the list's owner.
  Callback<void(Kserror kserror)> functionDeleteFailed;

  // Null unless the message has been loaded.
  MavBoxmsg* requestFromServerCacheOnly(int32_t imav);
  // Loads some messages. When it calls back they are available, unless they have moved meanwhile or the load has
  // failed.
  void requestRange(Autocleaner* owner, int32_t imavFirst, int32_t cmav, const Callback<void()>& functionComplete);
  // Called by a row when it no longer shows the message.
  void disposeMav(MavBoxmsg* mavBoxmsg);
  void postComment(const std::string& stCommentToSend, const Callback<void(Kserror)>& functionComplete);

  COMMAND(command_setCurrent)
  COMMAND(command_deleteSelected)
  COMMAND(command_retry)
  COMMAND(command_testGetMessages)

 private:
  void onRange(CancellableCallback<>* reply, bool fSuccess, const Boxmsgs&);
  void onFirstAnswer();
  void onCounts();
  void onRemoved(int32_t iboxmsg, Boxmsg* boxmsg);
  void onSelectionChanged(MavBoxmsg* mavBoxmsg);
  void setSelected(Boxmsg* boxmsg, bool fSelected);

  const Callback<void(MavInboxLazy*)> m_functionSetCurrentInbox;
  const FunctionsBoxmsg m_functions;
  const Ref<CacheBoxmsg> m_cacheBoxmsg;
  std::map<Boxmsg*, Ref<MavBoxmsg>> m_mp_boxmsg_mav;
  Boxmsgs m_rgboxmsgSelected;
};

}  // namespace profile
