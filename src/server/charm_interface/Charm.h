#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "core/broadcasting/Triggers.h"
#include "core/helpers/Delayer.h"
#include "server/charm_interface/DefCharm.h"
#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

class Charm;
struct ServerpushGiftReceived;
struct Sretval;
struct SretvalSellItems;

// Coins that a charm has earned, and how it stands afterwards.
struct Charmpayout {
  int32_t rank;
  double coin;
  int32_t percentAfterPayout, stackcharmAfterPayout;
  bool fPayImmediately;  // not only once the game has shown its result
};

// A way to revive a cracked charm: as it was, or as a better one.
struct Revive {
  int32_t itemid, gemCost;
  const Kstarrate* kstarrate;

  // Among options sorted by their cost: the next better one for experienced players, or else the same. May be none.
  static const Revive* getRecommendedRevive(const Kstarrate* starrateCurrent, const std::vector<Revive>& rgrevive);
};

// The slots in which charms are worn. They are the shell's.
class CharmSlots : public virtual Object {
 public:
  inline static Weak<CharmSlots> current;

  virtual void equip(Charm* charm) = 0;
  virtual void unequip(Charm* charm) = 0;
};

// A charm that the signed-in player owns: one object a rank. While it is worn it fills with every bet, and pays.
//
// The server books what a charm pays when it tells of it; the client, when it shows it. Requests that cost or bring
// something have no owner, so that their answers are booked whichever screen has closed.
class Charm : public BroadcastBase, public Triggering {
 public:
  using Got = Callback<void(Charm* charm)>;

  // Of the children kDBItems. Only a charm that is new to the client takes the gift's origin.
  static std::vector<Ref<Charm>> parseCharmsFromMessage(const MessageBody& msgbody, Charmgift* charmgift = nullptr);
  static Ref<Charm> getCharmFromMap(int32_t rank);
  // Worn ones first, then those that aren't cracked, the dearer, the newer.
  static void sortByStatusAndValue(std::vector<Ref<Charm>>& rgcharm);
  // Fetch charms that the player was given, and put them on. The callback gets each as often as it was named.
  static void processGiftMessage(Autocleaner* autocleaner, const ServerpushGiftReceived& serverpush,
                                 const Got& functionCallback = nullptr);
  static void processGiftOrPartyCharms(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                                       const std::vector<int32_t>& rgrank, Charmgift* charmgift, bool fDailySpecial,
                                       const Got& functionCallback = nullptr);

  Charm(int32_t rank, Charmgift* charmgift, bool fDailySpecial);

  const int32_t rank;
  const Ref<Charmgift> charmgift;  // may be none
  // Who listens shows `coinLastPayout` and adds it to the player's balance. Without a listener the charm does that.
  const Trig trig_payout = trigNext();

  // A revive may change these two.
  PROPERTY(Ref<DefCharm>, def)
  PROPERTY(const Kstarrate*, kstarrate)
  // For how many pieces of food it stands.
  PROPERTY(int32_t, stackcharm, 1)
  PROPERTY(int32_t, percentFull)
  // As the slots show it, which the server may not have confirmed yet.
  PROPERTY(bool, fEquipped)
  PROPERTY(bool, fEquipChangePending)
  PROPERTY(bool, fDiscarded)
  PROPERTY(bool, fDiscardInProgress)
  PROPERTY(bool, fCrackBonusInProcess)
  PROPERTY(bool, fCrackBonusPaid)
  PROPERTY(bool, fReviveInProgress)
  PROPERTY(double, coinLastPayout)
  PROPERTY(bool, fNeedToShowGiftNotice)
  PROPERTY(bool, fNeedToShowDailySpecialNotice)
  // The cheapest first.
  const std::vector<Revive>& rgrevive() const { return m_rgrevive; }
  int32_t coinHatchBonus() const { return m_coinHatchBonus; }
  // The hatch bonus is paid once the server has confirmed that it is worn.
  bool fNeedsToShowHatchBonus = false;

  // How many of a stack are put on at once.
  int32_t stackcharmEquip() const;
  bool fCanBeMergedIntoStack() const {
    return def()->fFood() && !fEquipped() && (percentFull() == 0 || stackcharm() > 1);
  }
  bool fCanBeEquipped() const { return !fEquipped() && !fDiscarded() && !fDiscardInProgress() && !fCrackBonusPaid(); }
  bool fCanBeSplit() const { return !fEquipped() && stackcharm() > 1; }
  bool fReadyToCrack() const {
    return def()->fHasCrackBonus() && percentFull() >= 100 && !fCrackBonusPaid() && !fCrackBonusInProcess();
  }
  bool fReadyToRevive() const { return def()->fReviveSupported() && fCrackBonusPaid(); }
  bool fReadyToAutoDelete() const {
    return def()->fAutoDelete() && percentFull() >= 100 && !fDiscarded() && !fDiscardInProgress();
  }

  void equip();
  void unequip();
  // Sells it; one with a crack bonus only once that is paid. A refusal leaves it with the player.
  void discard();
  // The callback gets the new stack, or none.
  void splitStack(int32_t stackcharmDest, const Got& functionComplete);
  void doPayout(const Charmpayout& charmpayout);
  void doCrackBonus();
  // Pays the gems; then it is empty, is worn, and pays its hatch bonus.
  void doRevive(Autocleaner* autocleaner, const Revive& revive, const Callback<void(Kserror)>& functionComplete);

  void setGiftNoticeShown() { fNeedToShowGiftNotice_(false); }
  void setDailySpecialNoticeShown() { fNeedToShowDailySpecialNotice_(false); }

  // For the slots: what they show; that the server has put it on; that it has answered all that it was told.
  void setEquipped(bool fEquipped);
  void doHatchBonusIfDue();
  void finalizePendingEquipChange() { fEquipChangePending_(false); }

 private:
  using Revived = CancellableCallback<Kserror>;

  static Ref<Charm> createOrUpdateCharm(const MessageBody& record, int32_t rank, Charmgift* charmgift,
                                        bool fDailySpecial);
  void onDispose() override;
  void setPercentFull(int32_t percent);
  void showPayout(double coin);
  void autoDelete();
  void onSold(const SretvalSellItems& sretval);
  void onSaleKnown();
  void onSplit(int32_t stackcharmDest, const KeptCallback<void(Charm*)>& functionComplete, const Sretval& sretval);
  void onCracked(const Sretval& sretval);
  void onCrackKnown();
  void onRevived(Revived* reply, const Revive& revive, const Sretval& sretval);
  void onReviveKnown(Revived* reply);
  void endRevive(Revived* reply, Kserror kserror, int32_t coinHatch);

  std::vector<Revive> m_rgrevive;
  int32_t m_coinHatchBonus = 0;
};

using MvectorCharm_RO = MvectorOf_RO<Charm>;

}  // namespace server
