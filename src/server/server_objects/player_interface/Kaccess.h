#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace server {

// The players who may enter a player's suite, see his profile and the like.
class Kaccess : public Kenum<Kaccess>, public HasNameUI {
 public:
  // The servers don't know `VIPOnly`, which is a choice in the party filter.
  static const Kaccess None, BestFriends, Friends, FriendsOfFriends, Everybody, VIPOnly;

  static const Kaccess* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const;
  FString nameUI() const override { return LS(m_stkey); }

 private:
  Kaccess(int32_t dbvalue, std::string_view stkey) : Kenum(dbvalue), m_stkey(stkey) {}

  const std::string_view m_stkey;
};

}  // namespace server
