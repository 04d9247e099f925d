#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"

namespace server {

class MessageBody;

class Kloyalty : public Kenum<Kloyalty> {
 public:
  static const Kloyalty PartyPass, DailySpin, BonusGems, VIPForLife, EliteForLife, LeaderboardLeague;

  static const Kloyalty* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  static const Kloyalty* fromNameIdentifier(std::string_view nameIdentifier);
  int32_t dbvalue() const { return valueBase(); }

  const std::string_view nameIdentifier;
  const std::string_view txnameIconFantasySuites, txnameIconPopup;  // empty for the league reward

 private:
  Kloyalty(int32_t dbvalue, std::string_view nameIdentifier, std::string_view txnameSmall, std::string_view txnameLarge)
      : Kenum(dbvalue),
        nameIdentifier(nameIdentifier),
        txnameIconFantasySuites(txnameSmall),
        txnameIconPopup(txnameLarge) {}
};

class Loyalty;
using MvectorLoyalty = MvectorOf<Loyalty>;
using MvectorLoyalty_RO = MvectorOf_RO<Loyalty>;

// A loyalty reward: a lasting benefit that the player has, or that a hotel floor gives.
class Loyalty : public BroadcastBase {
 public:
  // Reads a reward of the signed-in player. There is one object for each kind, which later messages update.
  static Ref<Loyalty> readFromMessage(const MessageBody& msgbody);
  // Reads a hotel floor's reward, such as "dailyspin(50)"; null if the text has another form.
  static Ref<Loyalty> createFromString(std::string_view stLoyalty);
  static Loyalty* getByKloyalty(const MvectorLoyalty_RO* rgloyalty, const Kloyalty* kloyalty);

  Loyalty(const Kloyalty* kloyalty, int32_t level);

  const Kloyalty* const kloyalty;
  // The reward's level; for the daily spin, its factor.
  PROPERTY(double, value)

 private:
  void setLevel(int32_t level);
};

}  // namespace server
