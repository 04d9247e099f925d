#pragma once

#include <set>

#include "server/charm_interface/Charm.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"

namespace server {

struct SretvalCharmAutoEquip;

// The next thing to be worn when a slot is free: the charm with that rank or, if rank is 0, that many of a kind from
// any stack.
struct Ondeck : virtual Object {
  Ondeck(DefCharm* def, int32_t rank, int32_t stackcharm) : def(def), rank(rank), stackcharm(stackcharm) {}

  const Ref<DefCharm> def;
  const int32_t rank, stackcharm;
};

// The signed-in player's charms. The list is kept up to date as they are bought, given, split and sold.
class CacheCharmsOwned : public Cache<CacheCharmsOwned>, public BroadcastBase {
 public:
  using Got = ServerList<Charm>::Got;

  // Loads the settings for automatic equipping, and then the charms.
  void init(Autocleaner* autocleaner, const Got& functionComplete);
  // Calls back with the list. The server is asked if the list isn't loaded or an update is forced, and also if it could
  // join loose food into stacks.
  void getCharms(Autocleaner* autocleaner, bool fForceUpdateFromServer, bool fRequestAllFood,
                 const Got& functionCallback);
  MvectorCharm_RO* rgcharmOwned() const { return m_rgcharmOwned; }
  bool fCurrentlyRequestingCharms() const { return m_cload > 0; }

  // The number of charms owned. The list may lack some pieces of food.
  PROPERTY(int32_t, ccharmOwned)
  const std::set<int32_t>& rgitemidDoNotAutoEquip() const { return m_rgitemidDoNotAutoEquip; }
  int32_t stackcharmDefault() const { return m_stackcharmDefault; }

  // The most valuable food or gift that may be put on automatically, or null. One that failed isn't tried again until
  // there are more of its kind, or the list is loaded anew.
  Ref<Ondeck> getNextAutoEquip() const;
  void addAutoEquipFailure(Ondeck* ondeck) { m_rgondeckFailed.push_back(ondeck); }
  // Finds a charm with exactly that stack size, or splits one off a larger stack, preferably `charmStackSource`. The
  // callback comes later; the charm may be null.
  void getStack(Autocleaner* autocleaner, Ondeck* ondeck, Charm* charmStackSource, const Charm::Got& functionComplete);

  void addCharm(Charm* charm);
  void removeCharm(Charm* charm);

 private:
  using Reply = CancellableCallback<MvectorCharm_RO*>;
  using Found = CancellableCallback<Charm*>;

  void onDispose() override;
  void onSettings(Reply* reply, const SretvalCharmAutoEquip& sretval);
  void load(Reply* reply, bool fRequestAllFood, bool fAgain = false);
  void onCharms(Reply* reply, const Sretval& sretval);
  bool fStacksNeeded() const;
  void findStack(Found* found, Ondeck* ondeck, Charm* charmStackSource);

  const Ref<ServerList<Charm>> m_rgcharmOwned = make<ServerList<Charm>>();
  std::set<int32_t> m_rgitemidDoNotAutoEquip;
  std::vector<Ref<Ondeck>> m_rgondeckFailed;
  int32_t m_stackcharmDefault = 1, m_cload = 0;
};

}  // namespace server
