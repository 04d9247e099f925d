#pragma once

#include <set>

#include "server/charm_interface/Charm.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"

namespace server {

struct SretvalCharmAutoEquip;

// What is to be worn once a slot is free: the charm of a rank or, with rank 0, so many of a kind, from whichever stack.
struct Ondeck : virtual Object {
  Ondeck(DefCharm* def, int32_t rank, int32_t stackcharm) : def(def), rank(rank), stackcharm(stackcharm) {}

  const Ref<DefCharm> def;
  const int32_t rank, stackcharm;
};

// The signed-in player's charms. The list stays current as they are bought, given, split and sold.
class CacheCharmsOwned : public Cache<CacheCharmsOwned>, public BroadcastBase {
 public:
  using Got = ServerList<Charm>::Got;

  // Fetches the settings of automatic equipping, and then the charms.
  void init(Autocleaner* autocleaner, const Got& functionComplete);
  // The server is asked also when food lies apart that it would join into a stack.
  void getCharms(Autocleaner* autocleaner, bool fForceUpdateFromServer, bool fRequestAllFood,
                 const Got& functionCallback);
  MvectorCharm_RO* rgcharmOwned() const { return m_rgcharmOwned; }
  bool fCurrentlyRequestingCharms() const { return m_cload > 0; }

  // The server may list fewer pieces of food than there are.
  PROPERTY(int32_t, ccharmOwned)
  const std::set<int32_t>& rgitemidDoNotAutoEquip() const { return m_rgitemidDoNotAutoEquip; }
  int32_t stackcharmDefault() const { return m_stackcharmDefault; }

  // The food or gift that is worth most, or none. One that couldn't be put on isn't tried again until more of its kind
  // have come, or the list is loaded anew.
  Ref<Ondeck> getNextAutoEquip() const;
  void addAutoEquipFailure(Ondeck* ondeck) { m_rgondeckFailed.push_back(ondeck); }
  // Finds a charm of just so many, or splits one off a stack, for preference off the given one. The callback comes
  // later, and may get none.
  void getStack(Autocleaner* autocleaner, Ondeck* ondeck, Charm* charmStackSource, const Charm::Got& functionComplete);

  void addCharm(Charm* charm);
  void removeCharm(Charm* charm);

 private:
  using Reply = CancellableCallback<MvectorCharm_RO*>;
  using Found = CancellableCallback<Charm*>;

  void onDispose() override;
  void onSettings(Reply* reply, const SretvalCharmAutoEquip& sretval);
  void load(Reply* reply, bool fRequestAllFood);
  void onCharms(Reply* reply, const Sretval& sretval);
  bool fStacksNeeded() const;
  void findStack(Found* found, Ondeck* ondeck, Charm* charmStackSource);

  const Ref<ServerList<Charm>> m_rgcharmOwned = make<ServerList<Charm>>();
  std::set<int32_t> m_rgitemidDoNotAutoEquip;
  std::vector<Ref<Ondeck>> m_rgondeckFailed;
  int32_t m_stackcharmDefault = 1, m_cload = 0;
};

}  // namespace server
