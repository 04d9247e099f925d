#pragma once

#include "core/data_structures/Kenum.h"
#include "core/data_structures/Long.h"
#include "core/display_strings/HasNameUI.h"

namespace server {

// A kind of e-mail that the player can switch on and off. Each is one bit in the player's record.
class Kemailnotify : public Kenum<Kemailnotify>, public HasNameUI {
 public:
  static const Kemailnotify Gift, MemberAds, FriendRequest, FriendAdded, HeartReceived, CommentPosted, InboxMessage,
      CoinGiftMessage, ProposalReceived;

  int32_t dbvalue() const { return valueBase(); }
  FString nameUI() const override { return LS(m_stkey); }
  bool getEnabled(Long bitfield) const { return bitfield.extractBits(dbvalue() - 1, 1); }
  Long setEnabledInNewLong(Long bitfield, bool fEnabled) const {
    return Long::setBit(bitfield, dbvalue() - 1, fEnabled);
  }

 private:
  Kemailnotify(int32_t dbvalue, std::string_view stkey) : Kenum(dbvalue), m_stkey(stkey) {}

  const std::string_view m_stkey;
};

}  // namespace server
