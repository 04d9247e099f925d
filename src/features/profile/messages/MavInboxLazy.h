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

// What the owner of a list does with its messages. Each may be none.
struct FunctionsBoxmsg {
  Callback<void(MavBoxmsg*mav)> open, close, reply;
};

// A message as a row of a list, or opened.
class MavBoxmsg : public Mav {
 public:
  MavBoxmsg(Autocleaner* owner, Boxmsg* boxmsg, const Kboxmsg* kboxmsg, bool fSelected,
            const FunctionsBoxmsg& functions);

  const Ref<Boxmsg> boxmsg;
  // Of its list.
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
  // Both delete and close the message.
  COMMAND(command_acceptRequest)
  COMMAND(command_denyRequest)
  COMMAND(command_navigateToSender)
  // What the button of its type does, after the profile has closed.
  COMMAND(command_follow)

 private:
  void onSender(Player* player);

  const FunctionsBoxmsg m_functions;
};
using MavBoxmsgs = std::vector<Ref<MavBoxmsg>>;

// A list of messages of which only the rows in view have a Mav. The selection outlives those.
class MavInboxLazy : public Mav {
 public:
  MavInboxLazy(Autocleaner* owner, int32_t userid, const Kboxmsg* kboxmsg,
               const Callback<void(MavInboxLazy*)>& functionSetCurrentInbox = nullptr,
               const FunctionsBoxmsg& functions = {});

  const Kboxmsg* const kboxmsg;
  int32_t userid() const { return m_cacheBoxmsg->userid; }
  // The counts are known.
  PROPERTY(bool, fInitialized)
  PROPERTY(int32_t, cboxmsgTotal)
  PROPERTY(int32_t, cboxmsgUnread)
  PROPERTY(int32_t, cboxmsgSelected)
  PROPERTY(Ref<MvectorOf<MavBoxmsg>>, rgmavBoxmsgTest)
  // A page hasn't come.
  PROPERTY(bool, fLoadFailed)

  // For the list's view: a row is added at the top, for a comment or for new mail; one goes; all are others.
  Callback<void()> functionCommentPosted, functionReset;
  Callback<void(int32_t imav)> functionDeleted;
  // For its owner.
  Callback<void(Kserror kserror)> functionDeleteFailed;

  // None unless the message is at hand.
  MavBoxmsg* requestFromServerCacheOnly(int32_t imav);
  // When it calls back, the messages are at hand, unless they have moved meanwhile or the load has failed.
  void requestRange(Autocleaner* owner, int32_t imavFirst, int32_t cmav, const Callback<void()>& functionComplete);
  // A row gives back what it no longer shows.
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
