/*
 * Keeps the signed-in player's charms in step with the server and picks from them what to equip.
 * `init` fetches the settings and then the list; later calls to `getCharms` use the loaded list
 * unless a reload is needed. `m_cload` counts the loads under way, and `findStack` waits until it
 * is 0 before it touches a stack. `getNextAutoEquip` proposes a kind and an amount, `getStack`
 * turns such a proposal into a real charm, and reported failures keep a proposal from coming back
 * at once.
 */
#include "server/charm_interface/CacheCharmsOwned.h"

#include <algorithm>

#include "server/charm_interface/SreqTotems.h"

namespace server {

void CacheCharmsOwned::onDispose() {
  Cache::onDispose();
  BroadcastBase::onDispose();
}

void CacheCharmsOwned::init(Autocleaner* autocleaner, const Got& functionComplete) {
  auto reply = make<Reply>(autocleaner, functionComplete);
  // If the settings don't come, the charms are loaded all the same and the default settings stay.
  SreqCharmAutoEquip().send(this, {this, &CacheCharmsOwned::onSettings, reply},
                            {this, &CacheCharmsOwned::load, reply, false, false});
}

void CacheCharmsOwned::onSettings(Reply* reply, const SretvalCharmAutoEquip& sretval) {
  m_rgitemidDoNotAutoEquip = {sretval.rgitemidDoNotAutoEquip.begin(), sretval.rgitemidDoNotAutoEquip.end()};
  // At least 1, even if the maximum is 0; a default of 5 with a maximum of 3 gives 3.
  m_stackcharmDefault = std::max(1, std::min(sretval.stackcharmDefault, sretval.stackcharmMax));
  load(reply, false);
}

void CacheCharmsOwned::getCharms(Autocleaner* autocleaner, bool fForceUpdateFromServer, bool fRequestAllFood,
                                 const Got& functionCallback) {
  auto reply = make<Reply>(autocleaner, functionCallback);
  if (fForceUpdateFromServer || !m_rgcharmOwned->fLoaded() || fStacksNeeded()) return load(reply, fRequestAllFood);
  reply->doCallbackNextFrame(m_rgcharmOwned);
}

bool CacheCharmsOwned::fStacksNeeded() const {
  if (!Pcache::playerMe()->fCharmStackingEnabled()) return false;
  std::set<int32_t> rgitemid;
  for (Charm* charm : *m_rgcharmOwned) {
    // `insert` reports false for an item seen before, so two mergeable charms of one kind are
    // enough to ask the server to join them.
    if (charm->fCanBeMergedIntoStack() && !rgitemid.insert(charm->def()->itemid).second) return true;
  }
  return false;
}

// An answer that doesn't come is asked for once more: it may be what another lost answer has to be made good with.
void CacheCharmsOwned::load(Reply* reply, bool fRequestAllFood, bool fAgain) {
  ++m_cload;
  auto onNoAnswer = [](CacheCharmsOwned* self, Reply* reply, bool fRequestAllFood, bool fAgain) {
    // After the second silence an empty answer goes through `onCharms`, which lowers the count and
    // calls back with the list as it was.
    if (fAgain) return self->onCharms(reply, Sretval());
    // `load` counts itself again, so this attempt's count is taken back first. Otherwise the count
    // would stay above 0 and `findStack` would wait forever.
    --self->m_cload;
    self->load(reply, fRequestAllFood, true);
  };
  SreqGetTotems(true, fRequestAllFood, true)
      .send(this, {this, &CacheCharmsOwned::onCharms, reply}, {this, onNoAnswer, reply, fRequestAllFood, fAgain});
}

void CacheCharmsOwned::onCharms(Reply* reply, const Sretval& sretval) {
  --m_cload;
  if (sretval.msgbody && !fRefused(sretval.msgbody)) {
    std::vector<Ref<Charm>> rgcharm = Charm::parseCharmsFromMessage(sretval.msgbody);
    Charm::sortByStatusAndValue(rgcharm);
    m_rgondeckFailed.clear();
    m_rgcharmOwned->load(rgcharm);
    // The server's number is used instead of the list's length, since the list may be incomplete.
    ccharmOwned_(sretval.msgbody.getInteger(Tag::kDBCount));
  }
  reply->doCallback(m_rgcharmOwned);
}

void CacheCharmsOwned::addCharm(Charm* charm) {
  // Before the first load there is no list to add to, and a charm that is already in it must not
  // be counted twice.
  if (!m_rgcharmOwned->fLoaded() || m_rgcharmOwned->fContains(charm)) return;
  // Charms whose crack bonus is paid go to the end, others to the front.
  m_rgcharmOwned->insert(charm, charm->fCrackBonusPaid() ? m_rgcharmOwned->length() : 0);
  ccharmOwned_(ccharmOwned() + 1);
  // A failure with 3 pieces is forgotten when a stack of 3 or more arrives; a stack of 2 changes
  // nothing.
  std::erase_if(m_rgondeckFailed, [&](Ondeck* failed) {
    return failed->def == charm->def() && failed->stackcharm <= charm->stackcharm();
  });
}

void CacheCharmsOwned::removeCharm(Charm* charm) {
  if (m_rgcharmOwned->remove(charm)) ccharmOwned_(ccharmOwned() - 1);
}

Ref<Ondeck> CacheCharmsOwned::getNextAutoEquip() const {
  // Widened before multiplying, since price times amount might not fit into 32 bits.
  auto worth = [](Charm* charm) { return int64_t(charm->def()->gemBuyPrice) * charm->stackcharmEquip(); };
  Charm* best = nullptr;
  for (Charm* charm : *m_rgcharmOwned) {
    DefCharm* def = charm->def();
    if (!def->fAutoDelete() || !def->fAutoEquipEnabled() || !charm->fCanBeEquipped() || charm->percentFull() >= 100)
      continue;
    bool fFailed = std::ranges::any_of(m_rgondeckFailed, [&](Ondeck* failed) {
      // A failure with 3 pieces also rules out 2 of that kind, but not 4.
      return failed->def == def && failed->stackcharm >= charm->stackcharmEquip();
    });
    // Of equally valuable charms the first in the list wins.
    if (!fFailed && (!best || worth(charm) > worth(best))) best = charm;
  }
  return best ? make<Ondeck>(best->def(), 0, best->stackcharmEquip()) : nullptr;
}

void CacheCharmsOwned::getStack(Autocleaner* autocleaner, Ondeck* ondeck, Charm* charmStackSource,
                                const Charm::Got& functionComplete) {
  after(this, 1,
        {this, &CacheCharmsOwned::findStack, make<Found>(autocleaner, functionComplete), ondeck, charmStackSource});
}

// No stack is split while charms are being loaded, since the server may be joining stacks.
void CacheCharmsOwned::findStack(Found* found, Ondeck* ondeck, Charm* charmStackSource) {
  // Checked on each round, so a cancelled search ends instead of waiting on.
  if (found->fCancelled()) return;
  if (fCurrentlyRequestingCharms()) {
    after(this, 1, {this, &CacheCharmsOwned::findStack, found, ondeck, charmStackSource});
    return;
  }
  // The preferred source ranks 2, a stack of exactly the right size 1, a larger one 0. For 3
  // pieces from stacks of 5 and 3, the stack of 3 is taken whole; if the stack of 5 is the
  // preferred source, 3 are split off it.
  auto fit = [&](Charm* charm) { return charm == charmStackSource ? 2 : charm->stackcharm() == ondeck->stackcharm; };
  Charm* source = nullptr;
  for (Charm* charm : *m_rgcharmOwned) {
    if (charm->def() != ondeck->def || !charm->fCanBeEquipped() || charm->stackcharm() < ondeck->stackcharm) continue;
    if (!source || fit(charm) > fit(source)) source = charm;
  }
  // Null, when no stack is large enough, and an exact match both go back as they are, without a
  // split.
  if (!source || source->stackcharm() == ondeck->stackcharm) return found->doCallback(source);
  source->splitStack(ondeck->stackcharm, {found, &Found::doCallback});
}

}  // namespace server
