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

// The coins that a charm has earned, and its state afterwards.
struct Charmpayout {
  int32_t rank;
  double coin;
  int32_t percentAfterPayout, stackcharmAfterPayout;
  bool fPayImmediately;  // pay now, and not when the game has shown its result
};

// A way to revive a cracked charm, with the same or a better star rating.
struct Revive {
  int32_t itemid, gemCost;
  const Kstarrate* kstarrate;

  // Returns the next better option for experienced players, or else the one that restores the present rating; may be
  // null. The options must be sorted by cost.
  static const Revive* getRecommendedRevive(const Kstarrate* starrateCurrent, const std::vector<Revive>& rgrevive);
};

// The slots in which charms are worn. The shell implements them.
class CharmSlots : public virtual Object {
 public:
  inline static Weak<CharmSlots> current;

  virtual void equip(Charm* charm) = 0;
  virtual void unequip(Charm* charm) = 0;
};

// A charm that the signed-in player owns; there is one object for each rank (its number in the inventory). While it is
// worn, it fills with every bet, and pays coins.
//
// The server books a charm's payout when it reports it, the client when it shows it. Requests that cost or bring
// something have no owner, so that their answers are booked even if the screen has closed.
class Charm : public BroadcastBase, public Triggering {
 public:
  using Got = Callback<void(Charm* charm)>;

  // Reads the children kDBItems. The origin in `charmgift` is set only for charms that are new to the client.
  static std::vector<Ref<Charm>> parseCharmsFromMessage(const MessageBody& msgbody, Charmgift* charmgift = nullptr);
  static Ref<Charm> getCharmFromMap(int32_t rank);
  // Sorts worn charms first, then uncracked ones, then by price and by age, newest first.
  static void sortByStatusAndValue(std::vector<Ref<Charm>>& rgcharm);
  // These two load charms that the player was given, and put them on. The callback is called for each charm, as often
  // as it is in the message.
  static void processGiftMessage(Autocleaner* autocleaner, const ServerpushGiftReceived& serverpush,
                                 const Got& functionCallback = nullptr);
  static void processGiftOrPartyCharms(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                                       const std::vector<int32_t>& rgrank, Charmgift* charmgift, bool fDailySpecial,
                                       const Got& functionCallback = nullptr);

  Charm(int32_t rank, Charmgift* charmgift, bool fDailySpecial);

  const int32_t rank;
  const Ref<Charmgift> charmgift;  // null if it was no gift
  // Fires for each payout. A listener must show `coinLastPayout` and add it to the player's balance. If there is none,
  // the charm adds it.
  const Trig trig_payout = trigNext();

  // Reviving may change these two.
  PROPERTY(Ref<DefCharm>, def)
  PROPERTY(const Kstarrate*, kstarrate)
  // How many pieces of food the charm stands for.
  PROPERTY(int32_t, stackcharm, 1)
  PROPERTY(int32_t, percentFull)
  // Whether the slots show the charm. The server may not have confirmed it yet.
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
  // Sorted by cost, the cheapest first.
  const std::vector<Revive>& rgrevive() const { return m_rgrevive; }
  int32_t coinHatchBonus() const { return m_coinHatchBonus; }
  // Whether a hatch bonus is still due, which is paid once the server has confirmed that the charm is worn.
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
  // Sells the charm. One with a crack bonus must be cracked before. If the server refuses, the player keeps it.
  void discard();
  // The callback gets the new stack, or null.
  void splitStack(int32_t stackcharmDest, const Got& functionComplete);
  void doPayout(const Charmpayout& charmpayout);
  void doCrackBonus();
  // Costs gems. The charm is then empty, is put on, and pays its hatch bonus.
  void doRevive(Autocleaner* autocleaner, const Revive& revive, const Callback<void(Kserror)>& functionComplete);

  void setGiftNoticeShown() { fNeedToShowGiftNotice_(false); }
  void setDailySpecialNoticeShown() { fNeedToShowDailySpecialNotice_(false); }

  // The slots call these three: when they show or remove the charm; when the server has confirmed that it is worn; and
  // when the server has answered all requests.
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
