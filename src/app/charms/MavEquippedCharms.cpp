/*
 * Keeps the list of worn charms and brings the server in line with it. takeServersSlots fills the
 * list once the owned charms are loaded; after that equip, unequipMav and onStack change it. Each
 * of these then calls updateServer, which compares the slots with the charms' own equipped state
 * and sends the whole list if anything differs. They end with doAutoEquip, which fills one free
 * slot at a time. onServerUpdated settles the changes when no request is outstanding, and loads
 * the server's state again after a refusal.
 */
#include "app/charms/MavEquippedCharms.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "server/charm_interface/SreqTotems.h"
#include "services/storage/HelperSharedObject.h"

namespace app {

namespace mavEquippedCharms_cpp {

// The key under which this device remembers which charm is in which slot: a list of their ranks, such as " 7 3 4 ". The
// server only knows which charms are worn.
KstorageKey keySlots() {
  // With the user's id in the key, players who share a device each keep their own order.
  return {text("charmSlots", Pcache::useridMe())};
}

}  // namespace mavEquippedCharms_cpp

MavCharmEq::MavCharmEq(MavEquippedCharms* mavOwner, Ondeck* ondeck)
    : Mav(mavOwner), ondeck(ondeck), m_mavOwner(mavOwner) {}

void MavCharmEq::initCharm(Charm* charm) {
  // The timers belong to the bar, not to the slot, so the notice also counts as shown if the charm
  // leaves its slot before the time is up.
  if (charm->fNeedToShowGiftNotice()) after(m_mavOwner, 10000, {charm, &Charm::setGiftNoticeShown});
  if (charm->fNeedToShowDailySpecialNotice()) after(m_mavOwner, 5000, {charm, &Charm::setDailySpecialNoticeShown});
  charm_(charm);
}

Ref<Ondeck> MavCharmEq::toOndeck() const {
  if (!charm()) return ondeck;
  // Three pieces, or a single one at 0 %, get rank 0 and may come back from any stack. A single
  // piece at 40 % keeps its rank, so that this very piece returns.
  bool fAnyStack = charm()->def()->fFood() && (charm()->stackcharm() > 1 || charm()->percentFull() == 0);
  return make<Ondeck>(charm()->def(), fAnyStack ? 0 : charm()->rank, charm()->stackcharm());
}

void MavCharmEq::command_unequip() {
  // A slot is disposed when it leaves the list, but a view may still hold it and call its
  // commands.
  if (!fDisposed()) m_mavOwner->unequipMav(this);
}

void MavCharmEq::command_doCrackBonus() {
  if (charm() && charm()->fReadyToCrack()) charm()->doCrackBonus();
}

void MavCharmEq::command_revive() {
  if (!fDisposed() && charm() && charm()->fReadyToRevive()) m_mavOwner->functionReviveCharm(charm(), false);
}

void MavCharmEq::command_closeCharmgift() {
  if (charm()) charm()->setGiftNoticeShown();
}

void MavCharmEq::command_doCharmgift() {
  if (!charm() || !charm()->charmgift) return;
  command_closeCharmgift();
  Linkshell::instance().handleCharmgiftReturnTheFavor(charm()->charmgift);
}

MavEquippedCharms::MavEquippedCharms(Autocleaner* owner, const ReviveCharm& functionReviveCharm)
    : Mav(owner), functionReviveCharm(functionReviveCharm) {
  // CharmSlots::current holds a single bar, so the old one must be disposed before another is
  // made.
  Assert::check(!CharmSlots::current, "Why do we have a second instance?");
  CharmSlots::current = this;
  m_rgmavCharmEq->fDisposeElementsOnRemoval = true;
  CacheCharmsOwned::instance()->init(this, {this, &MavEquippedCharms::takeServersSlots});
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_fAutoEquipFood, {this, &MavEquippedCharms::doAutoEquip});
}

void MavEquippedCharms::onDispose() {
  // Disposing an older bar must not clear the pointer to a newer one.
  if (CharmSlots::current.get() == this) CharmSlots::current = nullptr;
  Mav::onDispose();
}

void MavEquippedCharms::takeServersSlots() {
  std::vector<Ref<MavCharmEq>> rgmav;
  for (Charm* charm : *CacheCharmsOwned::instance()->rgcharmOwned()) {
    if (!charm->fEquipped()) continue;
    rgmav.push_back(make<MavCharmEq>(this, make<Ondeck>(charm->def(), charm->rank, charm->stackcharm()).get()));
    rgmav.back()->initCharm(charm);
  }
  std::string stSlots = HelperSharedObject::readString(mavEquippedCharms_cpp::keySlots());
  // Sorts by where the rank stands in the stored text: in " 7 3 4 " rank 7 is found at 0, rank 3
  // at 2 and rank 4 at 4. The spaces keep 3 from matching inside 13. A rank that isn't found
  // yields npos, the largest value, and so goes last; the stable sort leaves such charms in the
  // order of the cache.
  std::ranges::stable_sort(rgmav, {},
                           [&](MavCharmEq* mav) { return stSlots.find(text(" ", mav->charm()->rank, " ")); });
  Assert::check(rgmav.size() <= ccharmMaxEquip, "How did this happen?");
  m_rgondeck->removeAll();
  m_rgmavCharmEq->replaceAll(rgmav);
  // Filling the slots again after a refusal would only try the same food, and be refused again.
  if (!std::exchange(m_fLoaded, true)) doAutoEquip();
}

void MavEquippedCharms::equip(Charm* charm) {
  // A charm can't be put on before the slots are known: the server would be told that nothing else is worn.
  if (!m_fLoaded) return CacheCharmsOwned::instance()->getCharms(this, false, false, {charm, &Charm::equip});
  // A charm that is put on must leave the queue, or it would later come back for a second slot.
  // The loop runs over a copy because it removes entries.
  for (Ondeck* ondeck : m_rgondeck->vectorClone()) {
    if (ondeck->rank == charm->rank) m_rgondeck->remove(ondeck);
  }
  addSlot(make<Ondeck>(charm->def(), charm->stackcharm() > 1 ? 0 : charm->rank, charm->stackcharmEquip()).get(),
          Kequip::Normal, charm);
  // A slot whose stack is still being split has no charm yet and isn't sent. onStack sends another
  // update when the stack is there.
  updateServer();
  doAutoEquip();
}

// Fills a slot. If the entry has a rank, `charm` has that rank. Otherwise it is the stack from which a piece is best
// taken.
void MavEquippedCharms::addSlot(Ondeck* ondeck, Kequip kequip, Charm* charm) {
  auto mav = make<MavCharmEq>(this, ondeck);
  if (ondeck->rank) {
    mav->initCharm(charm);
  } else {
    CacheCharmsOwned::instance()->getStack(mav, ondeck, charm, {this, &MavEquippedCharms::onStack, mav, kequip});
  }
  // Listeners are held off until the overflow is gone, so they don't see a fifth slot. What drops
  // out at the end goes to the front of the queue and is the first to return.
  m_rgmavCharmEq->pauseDispatch();
  m_rgmavCharmEq->insert(mav, kequip == Kequip::FromOndeck ? m_rgmavCharmEq->length() : 0);
  while (m_rgmavCharmEq->length() > ccharmMaxEquip) m_rgondeck->unshift(m_rgmavCharmEq->pop()->toOndeck());
  m_rgmavCharmEq->resumeDispatch();
}

void MavEquippedCharms::onStack(MavCharmEq* mav, Kequip kequip, Charm* charm) {
  if (!charm) {
    // Must be noted before unequipMav, which calls doAutoEquip and so asks for the next food at
    // once.
    if (kequip == Kequip::AutoEquip) CacheCharmsOwned::instance()->addAutoEquipFailure(mav->ondeck);
    return unequipMav(mav);
  }
  mav->initCharm(charm);
  updateServer();
  doAutoEquip();
}

void MavEquippedCharms::unequip(Charm* charm) {
  for (MavCharmEq* mav : m_rgmavCharmEq->vectorClone()) {
    if (mav->charm() == charm) return unequipMav(mav);
  }
}

void MavEquippedCharms::unequipMav(MavCharmEq* mav) {
  m_rgmavCharmEq->remove(mav);
  while (!fFull() && m_rgondeck->length() > 0) {
    Ref<Ondeck> ondeck = m_rgondeck->shift();
    Ref<Charm> charm = Charm::getCharmFromMap(ondeck->rank);
    // An entry whose charm has gone, or can't be worn any more, is dropped, and the next one gets
    // its chance. Rank 0 stands for food from any stack, which addSlot looks for.
    if (!ondeck->rank || (charm && charm->fCanBeEquipped())) addSlot(ondeck, Kequip::FromOndeck, charm);
  }
  updateServer();
  doAutoEquip();
}

void MavEquippedCharms::doAutoEquip() {
  if (!m_fLoaded || fFull()) return;
  for (MavCharmEq* mav : *m_rgmavCharmEq) {
    // While a stack is being searched for, no other is started. onStack calls this method again
    // when the search ends.
    if (!mav->charm()) return;
  }
  if (Ref<Ondeck> ondeck = CacheCharmsOwned::instance()->getNextAutoEquip())
    addSlot(ondeck, Kequip::AutoEquip, nullptr);
}

// An update is also sent when it only undoes one that the server hasn't answered: the server has taken that one.
void MavEquippedCharms::updateServer() {
  std::vector<Ref<Charm>> rgcharmWorn;
  for (MavCharmEq* mav : *m_rgmavCharmEq) {
    if (mav->charm()) rgcharmWorn.push_back(mav->charm());
  }
  std::size_t cpendingBefore = m_rgcharmPending.size();
  for (Charm* charm : CacheCharmsOwned::instance()->rgcharmOwned()->vectorClone()) {
    bool fWorn = std::count(rgcharmWorn.begin(), rgcharmWorn.end(), charm);
    if (fWorn == charm->fEquipped()) continue;
    m_rgcharmPending.push_back(charm);
    // Marked at once, so that the player sees the change. The charm stays on the pending list
    // until the last outstanding request is answered.
    charm->setEquipped(fWorn);
  }
  if (m_rgcharmPending.size() == cpendingBefore) return;
  std::string stSlots = " ";
  for (const Charm* charm : rgcharmWorn) stSlots += text(charm->rank, " ");
  HelperSharedObject::write(mavEquippedCharms_cpp::keySlots(), stSlots);
  ++m_cupdate;
  // A failed request calls the same method with an empty Sretval. It has no message body and so
  // counts as refused.
  SreqSetActiveTotems(rgcharmWorn)
      .send(this, {this, &MavEquippedCharms::onServerUpdated}, {this, &MavEquippedCharms::onServerUpdated, Sretval()});
}

// Each request lists all worn charms, so only the last answer decides whether the slots are right.
void MavEquippedCharms::onServerUpdated(const Sretval& sretval) {
  bool fTaken = sretval.msgbody && !fRefused(sretval.msgbody);
  if (fTaken) {
    // The request's rows are the charms that the server has now accepted as worn, and only these
    // may get a hatch bonus.
    for (const MessageBody& row : sretval.msgbodyRequest.getChildren()) {
      if (Ref<Charm> charm = Charm::getCharmFromMap(row.getInteger(Tag::kDBRank))) charm->doHatchBonusIfDue();
    }
  }
  // With two requests under way the first answer lowers the count to 1 and stops here, even if it
  // was a refusal.
  if (--m_cupdate > 0) return;
  // The list is emptied before the charms are told, so a change made during the loop starts a new
  // list.
  for (Charm* charm : std::exchange(m_rgcharmPending, {})) charm->finalizePendingEquipChange();
  if (!fTaken) CacheCharmsOwned::instance()->getCharms(this, true, false, {this, &MavEquippedCharms::takeServersSlots});
}

}  // namespace app
