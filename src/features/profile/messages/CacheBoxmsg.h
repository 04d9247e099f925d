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

// One player's messages of one category, the newest first, of which only those are fetched that are asked for.
//
// The first answer names the newest id so far. Later pages leave out what is newer, so their positions hold whatever
// mail comes in; that mail stands in a list of its own, in front of them. Answers come in the order of the requests, so
// a page and a deletion reach the cache in the order in which the server saw them. Should the server's total still be
// another than the cache's, the cache forgets what it holds and takes that total.
class CacheBoxmsg : public SubscriberAndBroadcastBase {
 public:
  // No list is taken to be longer.
  static constexpr int32_t cboxmsgTotalMax = 20'000;

  // After the server has confirmed a deletion; when it hasn't; and after a message was read.
  static void notifyAllCacheOfDelete(Boxmsg* boxmsg);
  static void notifyAllCacheOfFailedDelete(Boxmsg* boxmsg, Kserror kserror);
  static void notifyAllCacheOfRead(Boxmsg* boxmsg);

  CacheBoxmsg(Autocleaner* owner, int32_t userid, const Kboxmsg* kboxmsg, int32_t cboxmsgPageMax);

  const int32_t userid;
  // From the first answer on.
  PROPERTY(int32_t, cboxmsgTotal)
  PROPERTY(int32_t, cboxmsgUnread)

  // How positions change: a message has come to the top, the one at a position has gone, all are others.
  Callback<void()> functionAdded, functionReset;
  Callback<void(int32_t iboxmsg, Boxmsg* boxmsg)> functionRemoved;
  Callback<void(Kserror kserror)> functionDeleteFailed;

  // Calls back later, with the messages that stand there by then, up to the first that isn't at hand.
  using GotRange = Callback<void(bool fSuccess, const Boxmsgs& rgboxmsg)>;
  void requestRange(Autocleaner* owner, int32_t iboxmsgFirst, int32_t cboxmsg, const GotRange& functionCallback);
  // None unless it is at hand.
  Boxmsg* requestFromCacheOnly(int32_t iboxmsg) const;
  // Onto the wall of the cache's player, where it then stands first.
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
  // By position; none for what hasn't been fetched. The first so many are newer than that id.
  Boxmsgs m_rgboxmsg;
  int32_t m_cboxmsgNewer = 0;

  inline static std::vector<CacheBoxmsg*> s_rgcache;
};

}  // namespace profile
