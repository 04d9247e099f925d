#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace server {

class Kparty : public Kenum<Kparty>, public HasNameUI {
 public:
  static const Kparty Unknown, GeneralEvent, Wedding, Charm, MatchUp, Admin;
  static const Kparty* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  FString nameUI() const override { return LS(m_stkeyName); }
  const bool fHostCharmBonus;

 private:
  Kparty(int32_t dbvalue, bool fHostCharmBonus, std::string_view stkeyName)
      : Kenum(dbvalue), fHostCharmBonus(fHostCharmBonus), m_stkeyName(stkeyName) {}
  const std::string_view m_stkeyName;
};

// The room to which the bouncer sends a player who wants to enter.
class Kpartyroom : public Kenum<Kpartyroom> {
 public:
  static const Kpartyroom Main, NoHostYet, Overflow, PartyOver, NoPartyScheduled;
  static const Kpartyroom* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

 private:
  using Kenum::Kenum;
};

// The themes with which a suite can be decorated.
class Kpartyset : public Kenum<Kpartyset> {
 public:
  static const Kpartyset None, Holiday, Girls_Night, Red_Carpet, Rock_Star, Stag_Party, Toga, Sock_Hop, Celebrity_Party;
  static const Kpartyset* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  const int32_t levelUnlocked;
  const std::string_view txname;
  const std::string_view name;        // the key of the name
  const std::string_view foldername;  // the art's folder, below that of each hotel floor

 private:
  Kpartyset(int32_t dbvalue, int32_t levelUnlocked, std::string_view txname, std::string_view name,
            std::string_view foldername)
      : Kenum(dbvalue), levelUnlocked(levelUnlocked), txname(txname), name(name), foldername(foldername) {}
};

}  // namespace server
