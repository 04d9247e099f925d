#pragma once

#include <set>

#include "server/server_objects/Cache.h"

namespace server {

struct ServerpushBlocked;
struct Sretval;

// The players whom the signed-in player has blocked, and those who have blocked him. It updates the `Player` records.
class CachePlayerBlocking : public Cache<CachePlayerBlocking> {
 public:
  // Only `Pcache` calls this, once.
  void init();

  bool fBlockedByMe(int32_t userid) const { return m_rguseridBlockedByMe.contains(userid); }
  bool fBlockingMe(int32_t userid) const { return m_rguseridBlockingMe.contains(userid); }
  void setBlocking(int32_t userid, bool fBlock, bool fSendToServer = true);

 private:
  void askForBlocks();
  void askAgain();
  void onBlocks(const Sretval& sretval);
  void onBlocked(const ServerpushBlocked& serverpush);
  static void change(std::set<int32_t>& rguserid, int32_t userid, bool fListed);

  std::set<int32_t> m_rguseridBlockedByMe, m_rguseridBlockingMe;
};

}  // namespace server
