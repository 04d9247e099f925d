#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "features/profile/messages/Boxmsg.h"
#include "server/gameserver/messages/Kserror.h"

namespace server {
class MessageBody;
struct Sretval;
}  // namespace server

namespace profile {

using namespace app;

using Boxmsgs = std::vector<Ref<Boxmsg>>;

// The messages of one player and category, the newest first. They are loaded in pages, as they are needed.
//
// The first answer names the newest id so far. Later pages leave out what is newer, so their positions hold whatever
// mail comes in; that mail stands in a list of its own, in front of them. Answers come in the order of the requests, so
// a page and a deletion reach the cache in the order in which the server saw them. Should the server's total still be
// another than the cache's, the cache forgets what it holds and takes that total.
class CacheBoxmsg : public SubscriberAndBroadcastBase {
 public:
  // Longer lists are cut to this length.
  static constexpr int32_t cboxmsgTotalMax = 20'000;

  // Tell all caches that the server has confirmed a deletion, that it hasn't, or that a message was read.
  static void notifyAllCacheOfDelete(Boxmsg* boxmsg);
  static void notifyAllCacheOfFailedDelete(Boxmsg* boxmsg, Kserror kserror);
  static void notifyAllCacheOfRead(Boxmsg* boxmsg);

  CacheBoxmsg(Autocleaner* owner, int32_t userid, const Kboxmsg* kboxmsg, int32_t cboxmsgPageMax);

  const int32_t userid;
  // How many messages there are, and how many are unread. Valid after the server's first answer.
  PROPERTY(int32_t, cboxmsgTotal)
  PROPERTY(int32_t, cboxmsgUnread)

  // Called when positions change: a message was added at the top, all have changed, or the one at a position was
  // removed.
  Callback<void()> functionAdded, functionReset;
  Callback<void(int32_t iboxmsg, Boxmsg* boxmsg)> functionRemoved;
  Callback<void(Kserror kserror)> functionDeleteFailed;

  // Gets the messages of a range of positions. Calls back later with those that are there by then, up to the first one
  // that hasn't been loaded.
  using GotRange = Callback<void(bool fSuccess, const Boxmsgs& rgboxmsg)>;
  void requestRange(Autocleaner* owner, int32_t iboxmsgFirst, int32_t cboxmsg, const GotRange& functionCallback);
  // Null unless the message has been loaded.
  Boxmsg* requestFromCacheOnly(int32_t iboxmsg) const;
  // Posts a comment to the wall of the cache's player, where it is added at the top.
  void postComment(Autocleaner* owner, const std::string& st, const Callback<void(Kserror)>& functionCallback);

 protected:
  void onDispose() override;

 private:
  struct Range {
    int32_t iboxmsgFirst, cboxmsg;
    Ref<CancellableCallback<bool, const Boxmsgs&>> reply;
  };

  static std::vector<Ref<CacheBoxmsg>> rgcacheListing(const Boxmsg* boxmsg);
  void send(int32_t iboxmsgFirst, int32_t cboxmsg, std::optional<Emailid> emailidNewest,
            const Callback<void(const Sretval&)>& functionCallback, const Callback<void()>& functionNoAnswer);
  void onPage(const Range& range, const Sretval& sretval);
  void handOver(const Range& range, bool fSuccess);
  void fetchNewer();
  void onNewer(const Sretval& sretval);
  void onPosted(CancellableCallback<Kserror>* reply, const Sretval& sretval);
  void addNewer(Boxmsg* boxmsg);
  int32_t positionOf(const Boxmsg* boxmsg) const;
  void remove(Boxmsg* boxmsg);
  void countUnread(int32_t cboxmsg);
  int32_t size() const { return int32_t(m_rgboxmsg.size()); }

  const Kboxmsg* const m_kboxmsg;
  const int32_t m_cboxmsgPageMax;
  std::optional<Emailid> m_emailidNewest;
  // The messages by position; null for those that haven't been loaded. The first `m_cboxmsgNewer` are newer than
  // `m_emailidNewest`.
  Boxmsgs m_rgboxmsg;
  int32_t m_cboxmsgNewer = 0;

  inline static std::vector<CacheBoxmsg*> s_rgcache;
};

}  // namespace profile
