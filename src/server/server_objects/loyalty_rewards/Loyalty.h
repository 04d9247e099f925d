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
  const std::string_view txnameIconFantasySuites, txnameIconPopup;  // empty for the league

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

// A lasting benefit that the player has, or that a hotel floor grants.
class Loyalty : public BroadcastBase {
 public:
  // The player's: there is one of each kind, which follows later messages.
  static Ref<Loyalty> readFromMessage(const MessageBody& msgbody);
  // A floor's, from "dailyspin(50)"; none for what isn't written so.
  static Ref<Loyalty> createFromString(std::string_view stLoyalty);
  static Loyalty* getByKloyalty(const MvectorLoyalty_RO* rgloyalty, const Kloyalty* kloyalty);

  Loyalty(const Kloyalty* kloyalty, int32_t level);

  const Kloyalty* const kloyalty;
  // Its level; of the daily spin, the factor.
  PROPERTY(double, value)

 private:
  void setLevel(int32_t level);
};

}  // namespace server
